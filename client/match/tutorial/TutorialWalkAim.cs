namespace Game;

/// <summary>Marks where the player is to go, and knows when he has come there.</summary>
[HookOrder(HookOrders.FacesCamera)]
public partial class TutorialWalkAim : Component
{
    private const float largeScale = 3;

    // Above the top of its target, and above the sign that items have over them
    private const float headHeight = 0.45f, itemHeight = 2.2f;

    // Towards the camera, out of leaves and the like
    private const float pull = 2;

    /// <summary>The mark on the ground.</summary>
    [Saved] public Transform eff;

    /// <summary>Points at the goal from above, in one size for all.</summary>
    [Saved] public Transform head;

    private float height;

    /// <param name="scaleUp">For something big.</param>
    /// <param name="standing">Height of the person at the target. Used when the target has no collider.</param>
    public void SetTarget(Transform target, bool scaleUp, float standing = 0)
    {
        if (target == null)
        {
            eff.LocalScale = Vector3.One;
            return;
        }
        Transform.SetParent(target, keepWorld: false);
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        Transform.LocalScale = Vector3.One;
        Owner.ActiveSelf = true;
        eff.LocalScale = target.LocalScale * (scaleUp ? largeScale : 1);
        var body = target.Get<Collider>();
        height = target.Get<FieldItemObject>() != null ? itemHeight : headHeight + (body != null ? body.Bounds.Max.Y : standing);
    }

    /// <summary>Leaves a target that is about to go.</summary>
    public void PutBack(Transform home)
    {
        Transform.SetParent(home, keepWorld: false);
        Owner.ActiveSelf = false;
    }

    protected override void OnAreaEnter(Collider other)
    {
        if (other.Get<PlayerObject>() != null) TutorialSetup.instance?.Finish(TutorialSetup.TutorialState.Walk);
    }

    protected override void OnLateFrame()
    {
        var place = Transform.Position + Vector3.UnitY * height;
        head.Position = place + Vectors.Normalize(RenderManager.instance.mainCamera.Transform.Position - place) * pull;
    }
}
