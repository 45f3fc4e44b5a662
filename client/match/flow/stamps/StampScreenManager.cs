namespace Game;

/// <summary>Shows stamps over the players who send them.</summary>
public partial class StampScreenManager : ComponentSingleton<StampScreenManager>
{
    public const string STAMP_TEMPLATE = "xor/one/ui_prefab/stampobject";

    // The players of a match
    private const int speakers = 5;

    private AssetLoader assetLoader;

    /// <summary>Null until <see cref="Initialize"/> is through.</summary>
    public IStampScreen stampScreen { get; private set; }
    public IStampManager stampManager { get; private set; }

    public IEnumerator Initialize()
    {
        var template = assetLoader.Load<SceneObject>(new AssetPath(STAMP_TEMPLATE));
        // A bubble can't be seen before its picture is there.
        for (var row = StampContainer.instance.GetTop(); row.isValid; row.Next()) TextureUtility.LoadStampIcon(assetLoader, row.iconid, null);
        while (assetLoader.isLoading) yield return null;
        var screen = new StampScreen(assetLoader, template.GetAsset<SceneObject>(), (UITransform)Transform);
        screen.Prepare(speakers);
        (stampScreen, stampManager) = (screen, new StampManager { stampEventReceiver = screen });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        assetLoader = Add<AssetLoader>();
    }
}
