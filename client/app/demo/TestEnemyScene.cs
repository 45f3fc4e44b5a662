namespace Game;

/// <summary>A scene in which developers try out enemies: one player, and the enemies of a stage.</summary>
public partial class TestEnemyScene : Component
{
    [Saved] public SceneObject player;
    [Saved] public InputArea input;
    [Saved] public EnemyManager enemyManager;

    /// <summary>The settings of matches. Inactive until the scene starts.</summary>
    [Saved] public SceneObject ingameSettings;

    [Saved] public int stageID = 1;
    [Saved] public CameraInfo cameraInfo = new();

    public IEnumerator TestInit()
    {
        yield return InitPlayer();
        yield return InitEnemies();
    }

    protected override void OnStart() => Run(TestInit());

    /// <summary>The camera follows the player.</summary>
    protected override void OnLateFrame()
    {
        if (cameraInfo.cam == null || player == null) return;
        var camera = cameraInfo.cam.Transform;
        camera.Position = player.Transform.Position + cameraInfo.distance;
        camera.LookAt(player.Transform.Position);
    }

    private IEnumerator InitPlayer()
    {
        if (player == null || input == null) yield break;
        ingameSettings.ActiveSelf = true;
        while (!InGameSettingsManager.isValid) yield return null;
        player.Add<PlayerObject>().Initialize(null);
        input.SetMain();
        player.Add<SelfController>().Initialize(isBot: false);
    }

    private IEnumerator InitEnemies()
    {
        if (enemyManager == null) yield break;
        if (!HasTables)
        {
            Add<ContainerLoader>();
            while (!HasTables) yield return null;
        }
        yield return enemyManager.InitLocation(stageID, null);
    }

    private static bool HasTables => EnemyContainer.instance != null && EnemyFieldContainer.instance != null;

    [Saved]
    public partial class CameraInfo
    {
        public Camera cam;

        /// <summary>From the player to the camera.</summary>
        public Vector3 distance;
    }
}
