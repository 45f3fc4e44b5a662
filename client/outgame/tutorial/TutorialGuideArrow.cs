namespace Game;

/// <summary>An arrow on the ground that points from the player to his goal. It hides near the goal.</summary>
public partial class TutorialGuideArrow : Component
{
    [Saved] public Transform startObj, goalObj;

    [Saved] public float startPointDistance = 1;

    /// <summary>At this distance from the goal the arrow hides.</summary>
    [Saved] public float keepDistance = 2;

    // How much further away it lies where the player would cover it
    private const float beyondPlayer = 1.3f;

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
        var direction = Vectors.Normalize(way with { Y = 0 });
        float ahead = Vector3.Dot(direction, Vectors.Normalize(RenderManager.instance.mainCameraTransform.Forward with { Y = 0 }));
        float further = ahead > 0 ? ahead * ahead * ahead * beyondPlayer : 0;
        bool isFar = way.Length() >= keepDistance + further;
        canvasGroup.Alpha = isFar ? 1 : 0;
        if (!isFar) return;
        Transform.Position = startObj.Position + direction * (startPointDistance + further);
        Transform.Rotation = Rotation3.Look(direction);
    }
}
