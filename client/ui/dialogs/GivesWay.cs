namespace Game;

/// <summary>Hides a window while a smaller one lies above it.</summary>
public partial class GivesWay : Component
{
    [Saved] public CanvasGroup group;

    /// <summary>Windows of the same page that open over this one.</summary>
    [Saved] public SceneObject[] above = [];

    private Canvas canvas;
    private MoveFloat alpha = new(1, 1, 8);

    protected override void OnLateFrame()
    {
        if (!UISystemManager.isValid) return;
        if (canvas == null) canvas = UIUtility.GetParentCanvas(Transform);
        alpha.target = UISystemManager.instance.IsBehindBlocker(canvas) || Array.Exists(above, static window => window.ActiveSelf) ? 0 : 1;
        if (alpha.isMoving) group.Alpha = alpha.Update(Time.UnscaledDelta);
    }
}
