namespace Game;

/// <summary>
/// Lets a stage bring its own view: while it is there, the main camera stands where this object does and sees as wide. The
/// camera beside it draws only where there is no main one, as in pictures of the stage alone.
/// </summary>
public partial class StageCamera : Component
{
    /// <summary>Off: only how wide it sees counts, and the game moves the camera.</summary>
    [Saved] public bool holdsCamera = true;

    private float usualFov;

    protected override void OnEnabled()
    {
        if (!RenderManager.isValid) return;
        var manager = RenderManager.instance;
        var own = Get<Camera>();
        own.Enabled = false;
        usualFov = manager.smoothParam.defaultFov;
        manager.smoothParam.defaultFov = manager.mainCamera.FieldOfView = own.FieldOfView;
        if (!holdsCamera) return;
        Place(manager);
        manager.ResetSmoothPosition();
    }

    protected override void OnDisabled()
    {
        if (RenderManager.isValid && usualFov > 0) RenderManager.instance.smoothParam.defaultFov = usualFov;
    }

    protected override void OnLateFrame()
    {
        if (holdsCamera && RenderManager.isValid) Place(RenderManager.instance);
    }

    private void Place(RenderManager manager)
    {
        manager.mainCameraTransform.Position = Transform.Position;
        manager.mainCameraTransform.Rotation = Transform.Rotation;
    }
}
