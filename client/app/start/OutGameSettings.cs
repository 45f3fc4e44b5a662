namespace Game;

/// <summary>What the screens between matches take from content: addresses, cameras, and templates that no page names.</summary>
public sealed partial class OutGameSettings : ComponentSingleton<OutGameSettings>
{
    [Saved] public bool enableDebugjoinBotButton;

    /// <summary>The link that is added to everything that players share.</summary>
    [Saved] public string shareGooglePlayStoreURL = "";

    /// <summary>
    /// The messenger's address for sharing, to which the text is added. If it is empty, texts are shared like pictures.
    /// </summary>
    [Saved] public string shareMessengerURL = "";

    /// <summary>How many island scenes the home screen looks through for one that is loaded.</summary>
    [Saved] public int inGameStageCheckNum = 4;

    /// <summary>The view from home, and that of the player's island.</summary>
    [Saved] public HomeCamera homeCamera, myIslandCamera;

    /// <summary>The view of something that is being built, from where it lies.</summary>
    [Saved] public HomeCamera myIslandDirectionLocalCamera;

    /// <summary>The effect on characters with their special look.</summary>
    [Saved] public EffectSetting kiraModelFxSetting;

    [Saved] public MyIslandSetting myislandSetting;

    /// <summary>From rank H up to A.</summary>
    [Saved] public Color[] RankColor = [];

    [Saved] public bool monitorForceSpychopath;

    // Where the camera stands that takes the pictures of characters, by the kind of their model
    [Saved] public Vector3[] capturePosition = [];
    [Saved] public Vector3[] captureAngle = [];

    /// <summary>The address for reviews. If it is empty, that of the store is used.</summary>
    [Saved] public string overrideReviewStoreURL = "";

    [Saved] public string inquiryMailAddress = "";
    [Saved] public string privacyPolicyURL = "";

    /// <summary>The web address with the game's news.</summary>
    [Saved] public string twitterURL = "";

    [Saved] public int unlockRoomListUserLevel = 3;

    /// <summary>The stage that players know before they may choose rooms.</summary>
    [Saved] public int tutorialStageID = 1;

    /// <summary>A present with less time left is marked.</summary>
    [Saved] public int presentFocusRemainTimeMinutes = 1440;

    [Saved] public SceneObject tutorialMaskTemplate;

    /// <summary>Films of the game that are shown in place of advertisements.</summary>
    [Saved] public AdFilm[] films = [];

    [Saved] public SystemLook systemLook = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        (Ads.Films, SystemLook.Current) = (films, systemLook);
    }

    // They would keep the art of a game that has ended in memory.
    protected override void OnRemove()
    {
        (Ads.Films, SystemLook.Current) = ([], new());
        base.OnRemove();
    }

    [Saved]
    public partial class HomeCamera
    {
        public Vector3 pos, angle;

        /// <summary>Moves the main camera there, or as far from another place.</summary>
        public void Take(Vector3 from = default)
        {
            var camera = RenderManager.instance.mainCameraTransform;
            (camera.Position, camera.Euler) = (from + pos, angle);
        }
    }

    [Saved]
    public partial class EffectSetting
    {
        public string name;
        public Color color = Color.White;
    }

    [Saved]
    public partial class MyIslandSetting
    {
        public string buildEffectName, startBuildObjName, treeObjName;
    }
}
