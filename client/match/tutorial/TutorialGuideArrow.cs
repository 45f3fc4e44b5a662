namespace Game;

/// <summary>An arrow on the ground that points from the player to his goal. It hides near the goal.</summary>
public partial class TutorialGuideArrow : Component
{
    [Saved] public Transform startObj, goalObj;

    [Saved] public float startPointDistance = 1;

    /// <summary>At this distance from the goal the arrow hides.</summary>
    [Saved] public float keepDistance = 2;

    [Saved] public CanvasGroup canvasGroup;

    /// <summary>Without a goal it hides.</summary>
    public void SetTarget(Transform start, Transform goal)
    {
        (startObj, goalObj) = (start, goal);
        if (start == null || goal == null) Hide();
        else Show();
    }

    public void Show() => Owner.ActiveSelf = true;
    public void Hide() => Owner.ActiveSelf = false;

    protected override void OnFrame()
    {
        if (startObj == null || goalObj == null) return;
        var way = goalObj.Position - startObj.Position;
        bool isFar = way.Length() >= keepDistance;
        canvasGroup.Alpha = isFar ? 1 : 0;
        if (!isFar) return;
        var direction = Vectors.Normalize(way with { Y = 0 });
        Transform.Position = startObj.Position + direction * startPointDistance;
        Transform.Rotation = Rotation3.Look(direction);
    }
}
