namespace Game;

/// <summary>
/// Places the camera behind and above the player it follows, always looking the same way. This object itself stands on the
/// point that the camera looks at.
/// </summary>
[HookOrder(HookOrders.CameraController)]
public partial class CameraController : Component
{
    private InGameSettingsManager.CameraController setting;
    private Transform mainCamera;

    // The closing scene has a camera of its own.
    private bool endUpdate;

    public PlayerObject target { get; set; }

    /// <summary>The player has second sight: the camera looks from far above.</summary>
    public bool clairvoyance { get; set; }

    /// <summary>Weather that travels with the player, but doesn't turn with him.</summary>
    public SceneObject effectObject { get; private set; }

    /// <param name="immediate">Cuts to the target instead of gliding.</param>
    public void SetTarget(PlayerObject target, bool immediate)
    {
        this.target = target;
        if (immediate)
        {
            Follow();
            RenderManager.instance.ResetSmoothPosition();
        }
    }

    public void SetEffectObject(SceneObject effect)
    {
        effectObject = effect;
        effect.Transform.SetParent(Transform, keepWorld: false);
        effect.Transform.LocalPosition -= Vector3.UnitY * setting.targeHeight; // from the player's feet
    }

    public void OnUpdatePlayerState(IngameMsgPackGen.PlayerData data)
    {
        bool hasSecondSight = data.Has(PlayerStateMask.SecondSight);
        if (hasSecondSight == clairvoyance) return;
        clairvoyance = hasSecondSight;
        RenderManager.instance.cameraController = this;
    }

    /// <summary>Every frame, and at once after a leap of the player.</summary>
    public void Follow()
    {
        if (endUpdate) return;
        float height = setting.height, distance = setting.distance;
        if (target != null)
        {
            // Follows the object as it is drawn, because the physics body moves in steps of its own.
            Transform.Position = target.Transform.Position + Vector3.UnitY * setting.targeHeight;
            if (target.attackType == AttackType.Bow) height = setting.bowHeight;
        }
        if (clairvoyance) (height, distance) = (setting.clairvoyanceHeight, setting.clairvoyanceDistance);
        mainCamera.Position = Transform.Position - Transform.Forward * distance + Vector3.UnitY * height;
        mainCamera.LookAt(Transform.Position);
        endUpdate = InGameManager.instance?.isPlayClearEventScene == true;
    }

    protected override void OnCreate()
    {
        mainCamera = RenderManager.instance.mainCameraTransform;
        setting = InGameSettingsManager.instance.cameraController;
    }

    protected override void OnLateFrame() => Follow();
}
