namespace Game;

/// <summary>Follows a bot and measures the ground around it now and then, so that the bot notices changes.</summary>
public partial class InGameBotNav : Component
{
    [Saved] public NavigationSurface surface;

    /// <summary>Seconds between two builds.</summary>
    [Saved] public float interval = 1;

    private Transform targetTransform;
    private float timer;

    public void Initialize(Transform target, int botIndex)
    {
        targetTransform = target;
        surface.Enabled = true;
        UpdateNavMesh();
        // Bots take turns.
        timer = interval + interval / 5 * botIndex;
    }

    public void UpdateNavMesh()
    {
        if (targetTransform == null) return;
        Transform.Rotation = Quaternion.Identity;
        Transform.Position = targetTransform.Position;
        surface.Build();
        timer = interval;
    }

    protected override void OnFrame()
    {
        if (InGameManager.instance?.isGameStart != true) return;
        if (timer <= 0) UpdateNavMesh();
        else timer -= Time.Delta;
    }
}
