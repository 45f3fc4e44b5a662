using Type = Quoll.UIMaterials.Type;

namespace Game;

/// <summary>The game's UI: its fixed canvases, the world behind them, and where a point of the world lies on them.</summary>
public sealed partial class UIManager : UISystemManager
{
    /// <summary>The layer of canvases that are blurred while a window lies above them.</summary>
    private const int BlurredLayer = 8;

    private const int InFrontOfSmoke = 3003;

    // Made by the first call of InGameInitialize
    private CanvasItem loadingScreenCanvas;
    private LoadingScreen loadingScreen;

    /// <summary>Holds the bubbles over the players' heads in a match.</summary>
    public CanvasItem stampCanvas { get; private set; }

    private Vector2 halfScreenSize, screenToCanvas;
    private Material smoothPicture;

    public static new UIManager instance => UISystemManager.instance as UIManager;

    public bool isLoadingScreenOpen { get; private set; }

    /// <summary>Lies above all screens and takes no touches.</summary>
    public CanvasItem frontEffectCanvas { get; private set; }

    // The material for signs in the world that smoke must not hide
    public Material frontThanSmokeImageMaterial { get; private set; }
    public Material frontThanSmokeSplitAlphaImageMaterial { get; private set; }
    public Material frontThanSmokeTextMaterial { get; private set; }

    /// <summary>The screen in units of the HUD.</summary>
    public Vector2 canvasSize { get; private set; }

    /// <summary>Sets up everything that the first page needs.</summary>
    public IEnumerator DoInitialize()
    {
        // Without multisampling the world would be full of steps and dots.
        CreateBackScreen(RenderManager.instance.renderTex, RenderTexture.MostSamples > 1 ? null : new Material(UIShaders.Find("Hidden/Quoll/UI/SmoothEdges")));
        onBackScreenCanvasEnabledChange = DrawWorld;
        DrawWorld(backScreenImage.Get<Canvas>().Enabled);
        CreateMainInputArea();
        CreateBlur();
        frontEffectCanvas = GetCanvas("FrontEffect", SortID.FrontEffect);
        // As sharp as the rest of the screen, whatever its size.
        Monitor.renderTextureFilterMode = TextureFilter.Bilinear;
        Monitor.createRenderTextureFunc = CreatePicture;
        smoothPicture = new Material(UIShaders.Find("Hidden/Quoll/UI/SmoothPicture"));

        var loader = Add<AssetLoader>();
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/uitweenmanager"), Transform);
        var pages = loader.Load<PageSceneContainer>(new AssetPath("xor/all/resident/pagescene"));
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/sending"), GetCanvas("Sending", SortID.Sending).transform);
        yield return loader.Wait();

        PageManager.instance.Initialize(pages.GetAsset<PageSceneContainer>());
        frontThanSmokeImageMaterial = CopyInFrontOfSmoke(Type.Basic);
        frontThanSmokeSplitAlphaImageMaterial = CopyInFrontOfSmoke(Type.SplitAlpha);
        frontThanSmokeTextMaterial = CopyInFrontOfSmoke(Type.Font);
        UpdateConvertParams();
        Destroy(loader);
    }

    /// <summary>Sets up what only matches need. Once is enough.</summary>
    public IEnumerator InGameInitialize()
    {
        if (loadingScreenCanvas.isValid) yield break;
        var loader = Add<AssetLoader>();
        var canvas = loadingScreenCanvas = GetCanvas("LoadingScreen", SortID.LoadingScreen);
        loader.LoadAndInstantiate<SceneObject>(
            new AssetPath("xor/one/ui_prefab/loadingscreen"), canvas.transform,
            onInstantiated: () => loadingScreen = canvas.sceneObject.GetInChildren<LoadingScreen>(inactiveToo: true));
        canvas.CloseUIInstant();
        var stamps = stampCanvas = GetCanvas("Stamp", SortID.Normal);
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/stampscreen"), stamps.transform);
        stamps.CloseUIInstant();
        yield return loader.Wait();
        Destroy(loader);
        yield return stamps.sceneObject.GetInChildren<StampScreenManager>(inactiveToo: true).Initialize();
    }

    public void OpenLoadingScreen()
    {
        InstantiateManager.weightCoef = 0.1f; // nothing can be seen to stutter
        isLoadingScreenOpen = true;
        loadingScreenCanvas.OpenUI();
        if (loadingScreen != null) loadingScreen.StartLoading();
    }

    public void CloseLoadingScreen()
    {
        InstantiateManager.weightCoef = 1;
        isLoadingScreenOpen = false;
        loadingScreenCanvas.CloseUI();
        if (loadingScreen != null) loadingScreen.CompleteLoading();
    }

    /// <summary>
    /// Converts a point of the world to a place on the UI, counted from its middle. False for a point behind the camera, whose
    /// place is of no use.
    /// </summary>
    /// <param name="force">Converts points behind the camera, too. Their places are mirrored.</param>
    public static bool WorldToCanvas(Vector3 world, out Vector3 canvas, bool force = false)
    {
        canvas = default;
        if (!isValid || !RenderManager.isValid) return false;
        var camera = RenderManager.instance.mainCamera;
        canvas = camera.WorldToScreen(world);
        if (canvas.Z < 0 && !force) return false;
        canvas = new Vector3(ScreenToCanvas(new Vector2(canvas.X, canvas.Y)), 0);
        return true;
    }

    public static Vector2 ScreenToCanvas(Vector2 screen) => isValid ? (screen - instance.halfScreenSize) * instance.screenToCanvas : default;

    /// <summary>For signs in the world that smoke must not hide.</summary>
    public void ShowThroughSmoke(Graphic graphic) => graphic.Material = graphic switch
    {
        SplitAlphaImage => frontThanSmokeSplitAlphaImageMaterial,
        Text => frontThanSmokeTextMaterial,
        _ => frontThanSmokeImageMaterial,
    };

    /// <summary>To be called when the screen has another size.</summary>
    public void UpdateConvertParams()
    {
        Vector2 screen = Screen.Size, reference = UIUtility.screenSize;
        float shape = screen.X / screen.Y;
        canvasSize = shape > reference.X / reference.Y ? new Vector2(shape * reference.Y, reference.Y) : new Vector2(reference.X, reference.X / shape);
        halfScreenSize = screen / 2;
        screenToCanvas = canvasSize / screen;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Screen.Resized += OnResized;
    }

    protected override void OnRemove()
    {
        Screen.Resized -= OnResized;
        base.OnRemove();
    }

    private void OnResized()
    {
        UpdateConvertParams();
        if (effectScreenCamera != null) CreateBlur();
    }

    // Behind some windows the screen is drawn at half size and blurred.
    private void CreateBlur()
    {
        var size = UIUtility.CalcResolution(UIUtility.screenSize.X) / 2;
        float rate = blockerEffect?.GetRate() ?? 0;
        blockerEffect?.SetRate(0);
        CreateEffectScreen((int)size.X, (int)size.Y, layer: BlurredLayer);
        blockerEffect = new Bokeh(effectScreenCamera, effectScreenRenderTexture, UIMaterials.Get(Type.Bokeh, false, Type.Bokeh));
        // A new size of the screen may come while such a window is open.
        blockerEffect.SetRate(rate);
    }

    // A covered world need not be drawn.
    private static void DrawWorld(bool isSeen) => RenderManager.instance.mainCamera.Enabled = isSeen;

    private CanvasItem GetCanvas(string name, int sortID) =>
        canvasContainer.Get(name, sortID, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);

    private RenderTexture CreatePicture(Monitor monitor)
    {
        float scale = monitor.Canvas.ScaleFactor;
        if (RenderTexture.MostSamples > 1) return Monitor.CreateRenderTexture(monitor, scale, samples: 4);
        // Without multisampling a small picture is drawn at twice its size, so that four of its points make one of the screen.
        var size = monitor.UITransform.Rect.Size * scale;
        bool isSmall = size.X * size.Y * 4 < Screen.Width * Screen.Height;
        var picture = Monitor.CreateRenderTexture(monitor, isSmall ? scale * 2 : scale, samples: 1);
        // The edges in a large one are smoothed like those of the world, if it has a background. Else each point is read between four.
        bool isOpaque = monitor.clearColor.A == 1;
        if (!isSmall && isOpaque) monitor.Material = smoothPicture;
        monitor.UVRect = new Rect(isSmall || isOpaque ? Vector2.Zero : new Vector2(0.5f) / new Vector2(picture.Width, picture.Height), Vector2.One);
        return picture;
    }

    private static Material CopyInFrontOfSmoke(Type type) => new(UIMaterials.Get(type, false, type)) { RenderQueue = InFrontOfSmoke };
}
