namespace Game;

/// <summary>Follows a bot and rebuilds the navigation mesh around it now and then.</summary>
public partial class InGameBotNav : Component
{
    [Saved] public NavigationSurface surface;

    /// <summary>Seconds between two builds.</summary>
    [Saved] public float interval = 1;

    public void Initialize(Transform target, int botIndex) { }
    public void UpdateNavMesh() { }
}
