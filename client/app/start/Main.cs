namespace Game;

/// <summary>
/// Root of the running game. All managers live on its object or below it, and it alone outlives the scenes: to destroy it
/// is to end the game, and the boot scene begins a new one.
/// </summary>
public partial class Main : ComponentSingleton<Main>
{
    /// <summary>Shown until the first page opens; not shown again after a reset.</summary>
    [SurvivesReset] public static bool isShowSecondSplash = true;

    // Managers that come with the program, in the order in which they are made
    private static readonly string[] managerTemplates = ["RenderManager", "UIManager", "EffectManager", "SoundManager"];

    /// <summary>The picture shown while the game starts.</summary>
    [Saved] public SceneObject secoundSplash;

    /// <summary>Fades that picture out.</summary>
    [Saved] public TweenGroup secoundSplashTween;

    /// <summary>Frames of the last whole second.</summary>
    public float fps { get; private set; }

    private int tick;
    private float elapsed;

    public void HideSecondSplash()
    {
        isShowSecondSplash = false;
        if (secoundSplashTween != null) secoundSplashTween.PlayTweens(ShowSecondSplash);
        else ShowSecondSplash();
    }

    /// <summary>Ends everything and restarts, as if the program had been closed and opened.</summary>
    public void Reset() => Run(DoReset());

    protected override void OnCreate()
    {
        UIUtility.screenSize = ConstCL.SCREEN_SIZE;
        base.OnCreate();
        Owner.SurvivesLoads = true;
        Scenes.Load("Empty");
    }

    protected override void OnStart() => Run(DoStart());

    protected override void OnFrame()
    {
        float frame = Time.UnscaledDelta;
        elapsed += frame;
        if (frame > 0) tick++;
        if (elapsed < 1) return;
        fps = tick / elapsed;
        (tick, elapsed) = (0, 0);
    }

    protected override void OnRemove()
    {
        UnhookNetwork();
        base.OnRemove();
    }

    private IEnumerator DoStart()
    {
        Add<AssetLoadManager>().parallelDownloadMaxCount = 8; // the first download has hundreds of small files
        Add<InstantiateManager>();
        foreach (string name in managerTemplates)
            if (BuiltIn.Find<SceneObject>(name) is var template && template != null) InstantiateUtility.Instantiate(template, Transform);
        ShowSecondSplash();
        UIManager.instance.FadeOutStart();
        Add<HttpClient>();
        HookNetwork();
        Add<NetworkManager>();
        Add<AppInitializer>();
        Add<GameInitializer>();
        yield return null;
    }

    private IEnumerator DoReset()
    {
        // The last picture stays on the screen while the game restarts. It needs no splash of the last tap.
        if (UIManager.isValid && UIManager.instance.frontEffectCanvas.isValid) UIManager.instance.frontEffectCanvas.sceneObject.ActiveSelf = false;
        yield return null;
        yield return Scenes.Load("Reset");
    }

    private void ShowSecondSplash()
    {
        if (secoundSplash != null) secoundSplash.ActiveSelf = isShowSecondSplash;
    }
}
