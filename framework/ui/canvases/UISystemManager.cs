namespace Quoll;

/// <summary>
/// Owner of what all screens share: the event system, the UI's camera, the canvases, the blockers between them, the fader
/// and the picture behind everything.
/// </summary>
public partial class UISystemManager : ComponentSingleton<UISystemManager>
{
    /// <summary>One more than the depth of the camera that draws the canvases below an effect. The UI's own camera always has 50.</summary>
    public static int uiCameraDepth = 50;

    // Taken from the scene or made, when content sets none
    [Saved] public EventSystem eventSystem;
    [Saved] public Transform canvasRoot;
    [Saved] public Camera uiCamera;

    /// <summary>Above the scenes behind monitors.</summary>
    [Saved] public Transform monitorSceneRoot;

    /// <summary>A canvas that is never shown; its scaler tells how large a unit is.</summary>
    private CanvasItem scaleFactor;

    private Rect lastSafeArea;

    public CanvasContainer canvasContainer { get; private set; }
    public UIRendererList rendererList { get; private set; }
    public MonitorSceneContainer monitorSceneContainer { get; private set; }

    /// <summary>Pixels for each unit of the UI.</summary>
    public float canvasScaleFactor => scaleFactor.canvas.ScaleFactor;

    /// <summary>The layer of the UI, or that of the canvases below an effect.</summary>
    public static bool IsUILayer(int layer) => layer == UIUtility.uiLayer || isEffectedLayerEnabled && layer == instance.effectedLayer;

    public static bool IsUI(Transform t) => t != null && (t is UITransform || IsUILayer(t.Owner.Layer));

    /// <summary>Cancels all presses and drags.</summary>
    public static void ClearInputDatas()
    {
        if (isValid && instance.eventSystem is EventSystemEx eventSystem && eventSystem != null) eventSystem.ClearInputDatas();
    }

    /// <summary>Puts a copy of a template on a canvas of its own.</summary>
    public SceneObject InstantiateUI(SceneObject template, int sortID, bool withOpen) => InstantiateUI(template, sortID, out _, withOpen);

    public SceneObject InstantiateUI(SceneObject template, int sortID, out CanvasItem canvasItem, bool withOpen)
    {
        canvasItem = canvasContainer.Get(template, sortID);
        var copy = InstantiateUtility.Instantiate(template, canvasItem.transform);
        if (withOpen) canvasItem.OpenUIInstant();
        return copy;
    }

    /// <summary>Puts an object on a canvas of its own.</summary>
    public CanvasItem AttachUI(SceneObject uiObject, int sortID, bool withOpen)
    {
        var canvasItem = canvasContainer.Get(uiObject, sortID);
        uiObject.Transform.SetParent(canvasItem.transform, keepWorld: false);
        if (withOpen) canvasItem.OpenUIInstant();
        return canvasItem;
    }

    protected virtual void OnChangedCanvasContainer()
    {
        UpdateBlockers(false);
        UpdateNoRenderingCanvases();
    }

    protected virtual Rect GetSafeArea() => UIUtility.safeArea;

    protected virtual void OnSafeAreaChanged() => SendSafeAreaChanged();

    /// <summary>Tells everything below the manager that wants to know.</summary>
    protected void SendSafeAreaChanged()
    {
        var handlers = Temporary.safeAreaHandlerList;
        Owner.GetAllInChildren(handlers, inactiveToo: true);
        foreach (var handler in handlers) handler.OnSafeAreaChanged();
        handlers.Clear();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ignoreUpdateBlocker = false;
        lastSafeArea = GetSafeArea();
        if (eventSystem == null) eventSystem = EventSystem.Current;
        if (eventSystem == null) eventSystem = UIUtility.CreateEventSystem(_transform);
        if (uiCamera == null) uiCamera = UIUtility.CreateCameraObject("UICamera", _transform, 50, ClearMode.Color);
        canvasContainer = new CanvasContainer();
        rendererList = new UIRendererList();
        monitorSceneContainer = new MonitorSceneContainer();
        if (monitorSceneRoot == null) monitorSceneRoot = MakeRoot("MonitorScenes");
        if (canvasRoot == null) canvasRoot = MakeRoot("Canvases");
        scaleFactor = canvasContainer.Get("scaleFactor", -1, false, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        CreateBlockers();
        CreateFader();
        canvasContainer.onChanged = OnChangedCanvasContainer;
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        faderController.Clear();
        canvasContainer.onChanged = null;
        Destroy(effectScreenRenderTexture);
        effectScreenRenderTexture = null;
        ButtonEx.onPointerDown = ButtonEx.onPointerUp = ButtonEx.onPointerClick = null;
        ButtonEx.onEventSent = ButtonEx.onClickEventSent = null;
        ButtonEx.downList.Clear();
    }

    protected override void OnAppPause(bool paused)
    {
        if (!paused) return;
        ButtonEx.ClearDown();
        DragArea.ResetDraggingCurrent();
    }

    protected override void OnLateFrame()
    {
        CountLongDowns(Time.UnscaledDelta);
        float dt = Time.UnscaledDelta;
        UpdateBlockerFades(dt);
        faderController.OnUpdate(this, dt, fader, faderGraphic, ref faderAlpha);
        var safeArea = GetSafeArea();
        if (safeArea == lastSafeArea) return;
        lastSafeArea = safeArea;
        OnSafeAreaChanged();
    }

    private Transform MakeRoot(string name)
    {
        var root = new SceneObject(name).Transform;
        root.SetParent(_transform, keepWorld: false);
        return root;
    }
}
