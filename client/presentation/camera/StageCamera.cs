namespace Game;

/// <summary>
/// Lets a stage bring its own view: while it is there, the main camera stands where this object does and sees as wide. The
/// camera beside it draws only where there is no main one, as in pictures of the stage alone.
/// </summary>
public partial class StageCamera : Component
{
    /// <summary>When off, only the field of view counts, and the game moves the camera.</summary>
    [Saved] public bool holdsCamera = true;

    private float usualFov, usualMovedFov;

    protected override void OnEnabled()
    {
        if (!RenderManager.isValid) return;
        var manager = RenderManager.instance;
        var own = Get<Camera>();
        own.Enabled = false;
        var smooth = manager.smoothParam;
        (usualFov, usualMovedFov) = (smooth.defaultFov, smooth.movedFov);
        // Also while it moves: in a slow frame even a drifting view goes far.
        smooth.defaultFov = smooth.movedFov = manager.mainCamera.FieldOfView = own.FieldOfView;
        if (!holdsCamera) return;
        Place(manager);
        manager.ResetSmoothPosition();
    }

    protected override void OnDisabled()
    {
        if (!RenderManager.isValid || usualFov <= 0) return;
        var smooth = RenderManager.instance.smoothParam;
        (smooth.defaultFov, smooth.movedFov) = (usualFov, usualMovedFov);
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
