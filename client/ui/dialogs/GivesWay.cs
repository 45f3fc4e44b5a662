namespace Game;

/// <summary>Hides a window while a smaller one lies above it.</summary>
public partial class GivesWay : Component
{
    [Saved] public CanvasGroup group;

    private Canvas canvas;
    private MoveFloat alpha = new(1, 1, 8);

    protected override void OnLateFrame()
    {
        if (!UISystemManager.isValid) return;
        if (canvas == null) canvas = UIUtility.GetParentCanvas(Transform);
        alpha.target = UISystemManager.instance.IsBehindBlocker(canvas) ? 0 : 1;
        if (alpha.isMoving) group.Alpha = alpha.Update(Time.UnscaledDelta);
    }
}
