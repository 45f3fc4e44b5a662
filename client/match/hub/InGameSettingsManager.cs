namespace Game;

/// <summary>The settings of a match: numbers, colours and templates. They don't change once the match is set up.</summary>
public partial class InGameSettingsManager : ComponentSingleton<InGameSettingsManager>
{
    /// <summary>The x of these divides the stage into the lanes that bots search.</summary>
    [Saved] public Vector3 stageCenterPos, stageQuarterLeftPos, stageQuarterRightPos;

    [Saved] public ActionObject actionObject = new();

    /// <summary>The height of items on the ground.</summary>
    [Saved] public float fieldItemPutPositionY;

    [Saved] public PlayerObject playerObject = new();
    [Saved] public SelfController selfController = new();
    [Saved] public CameraController cameraController = new();
    [Saved] public GameSetting gameSetting = new();
    [Saved] public SoundSettings soundSettings = new();
    [Saved] public ObjectSettings objectSettings = new();
    [Saved] public GhostSettings ghostSettings = new();
    [Saved] public BotPlayerSettings botPlayerSettings = new();
    [Saved] public string tutorialBuffEffectFileName = "";
    [Saved] public DebugSetting debugSetting = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!EffectManager.isValid) return;
        EffectManager.instance.LoadAhead(gameSetting.hitEffectName);
        EffectManager.instance.LoadAhead(playerObject.kiraModelFxSetting?.name);
    }

    [Saved]
    public partial class ActionObject
    {
        /// <summary>How fast anything turns at most, in degrees a second.</summary>
        public float rotationSmoothAngleSpeedMax = 720;
    }

    [Saved]
    public partial class CameraController
    {
        public float distance = 5;
        public float height = 1;

        /// <summary>While the player holds a bow.</summary>
        public float bowHeight = 2;

        /// <summary>Of the point it looks at, above the player.</summary>
        public float targeHeight = 1;

        public float attenRate = 3;

        // With second sight
        public float clairvoyanceHeight = 5, clairvoyanceDistance;

        /// <summary>From weak to strong.</summary>
        public RenderManager.Shake.Param[] damageCemaraShakeParams =
        [
            new() { duration = 0.2f, power = 0.2f, freq = 5 },
            new() { duration = 0.3f, power = 0.4f, freq = 5 },
            new() { duration = 0.4f, power = 0.6f, freq = 5 },
        ];
    }

    /// <summary>Templates of what the match puts over its objects, and what concerns all of it.</summary>
    [Saved]
    public partial class GameSetting
    {
        public string hitEffectName = "";

        public SceneObject accessIcon, namePlate, selfPlayerActionUI, hpGauge, remainTimeGauge, deadGauge;

        /// <summary>Stands around the player until the battle starts.</summary>
        public SceneObject loadingWall;

        /// <summary>Where the raft lies in the opening and closing scenes.</summary>
        public Vector3 goalReferencePosition;

        /// <summary>By specialty, for gimmicks and items on the ground.</summary>
        public Color[] specialtyColors = [Color.White, Color.Blue, Color.Yellow, Color.Red];
    }

    [Saved]
    public partial class SoundSettings
    {
        public float maxDistance = 500;
        public Curve soundRollOff;
    }

    [Saved]
    public partial class ObjectSettings
    {
        public ObjectHighLightSettings highlightSettings = new();
    }

    [Saved]
    public partial class ObjectHighLightSettings
    {
        public float highLightMaxDistance = 2;
        public Material highLightMaterial;
    }

    [Saved]
    public partial class GhostSettings
    {
        public Material ghostMaterial;
    }

    [Saved]
    public partial class DebugSetting
    {
        public Stage[] stageData = [];

        /// <summary>Null when there is none.</summary>
        public Stage GetStageData(int stageID) => Array.Find(stageData, stage => stage.stageID == stageID);

        [Saved]
        public partial class Stage
        {
            public int stageID = 1;
            public Vector3 startPos;
        }
    }
}
