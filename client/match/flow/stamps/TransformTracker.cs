namespace Game;

/// <summary>Keeps an element of the HUD above a character's head, inside the stamp screen.</summary>
[HookOrder(HookOrders.FacesCamera)]
public partial class TransformTracker : Component
{
    [Saved] public UITransform rectTransform;

    /// <summary>Above the character's place.</summary>
    [Saved] public float offsetY = 1.25f;

    private Transform self, trackingTarget;

    public void SetTrackingData(Transform self, Transform trackingTarget) => (this.self, this.trackingTarget) = (self, trackingTarget);

    protected override void OnLateFrame()
    {
        if (self == null || trackingTarget == null || StampScreenManager.instance?.stampScreen is not { } screen) return;
        // Targets behind the camera show at its edge.
        float nearest = RenderManager.instance.mainCamera.Transform.Position.Z;
        var foot = InFront(trackingTarget.Position);
        UIManager.WorldToCanvas(foot, out var low);
        UIManager.WorldToCanvas(InFront(foot + Vector3.UnitY * offsetY), out var high);
        Rect area = screen.rectTransform.Rect;
        Vector2 half = rectTransform.Rect.Size / 2, place = new(high.X + (low.X - high.X) * 0.666f, high.Y);
        rectTransform.LocalPosition = new Vector3(Vector2.Clamp(place, area.Min + half, area.Max - half), high.Z);

        Vector3 InFront(Vector3 position) => position with { Z = float.Max(position.Z, nearest) };
    }
}
