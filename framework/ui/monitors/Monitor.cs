namespace Quoll;

/// <summary>
/// Shows a small live scene within the UI, such as a character on a card. It owns a scene and the camera in it while it
/// exists, and fades in and out.
/// </summary>
public partial class Monitor : RawImageEx
{
    /// <summary>Pixels of the picture for each unit of the UI.</summary>
    public static float renderTextureSizeRatio = 1;

    public static TextureFilter renderTextureFilterMode = TextureFilter.Point;

    /// <summary>Alpha a second, for monitors made from now on.</summary>
    public static float fadeSpeed = 6;

    // Told of every monitor
    public static Action<Monitor> onShow, onHide, onDeactivate;

    public static Func<Monitor, RenderTexture> createRenderTextureFunc = DefaultCreateRenderTexture;

    // How the camera stands and sees
    [Saved] public ClearMode clearFlags = ClearMode.Color;
    [Saved] public Color clearColor = Color.Black;
    [Saved] public float fieldOfView = 45;
    [Saved] public float nearClipPlane = 0.01f, farClipPlane = 10;
    [Saved] public float positionY = 1, positionZ = -5;
    [Saved] public float narrowestAspect;
    [Saved] public float rotationX, rotationZ;

    // One that begins here arrives in its first step, however short that is.
    private const float AlmostShown = 1 - 1 / 60f;

    private MonitorItem monitorItem;
    private MoveFloat fade = new(0, 0, fadeSpeed);
    private Action onComplete;

    /// <summary>The picture changes, as long as it is in sight.</summary>
    private bool isRendering;

    /// <summary>The monitor in pixels, when its picture was made.</summary>
    private Vector2 pictureSize;

    public bool isShow { get; private set; }
    public RenderTexture renderTexture { get; protected set; }
    public bool isFadeAnimPlaying => fade.isMoving;
    public float fadeAnimSpeed { get => fade.speed; set => fade.speed = value; }

    /// <summary>Its scene. Without the UI's manager, or with too many monitors at once, there is none.</summary>
    public MonitorItem GetMonitorItem() => monitorItem;

    public static RenderTexture DefaultCreateRenderTexture(Monitor monitor) => CreateRenderTexture(monitor, renderTextureSizeRatio, samples: 1);

    /// <summary>A picture of the monitor's size, into which its camera draws from now on.</summary>
    public static RenderTexture CreateRenderTexture(Monitor monitor, float ratio, int samples)
    {
        var size = monitor.UITransform.Rect.Size * ratio;
        var texture = new RenderTexture((int)size.X, (int)size.Y, samples: samples) { Filter = renderTextureFilterMode };
        monitor.monitorItem.camera.Target = texture;
        return texture;
    }

    public void Show(bool isImmediate = false)
    {
        if (!monitorItem.isValid || isShow) return;
        isShow = true;
        if (renderTexture == null) CreatePicture();
        monitorItem.camera.Enabled = isRendering = true;
        Texture = renderTexture;
        fade.target = 1;
        if (isImmediate)
        {
            fade.now = AlmostShown;
            UpdateFade();
        }
        onShow?.Invoke(this);
    }

    /// <summary>Fades out, with the last picture if nothing more is to be drawn. The callback runs when it is gone.</summary>
    public void Hide(Action onComplete = null, bool stopRendering = false)
    {
        if (!monitorItem.isValid) return;
        if (stopRendering) monitorItem.camera.Enabled = isRendering = false;
        fade.target = 0;
        this.onComplete = onComplete;
    }

    public void HideImmediate()
    {
        if (!monitorItem.isValid || !isShow) return;
        isShow = false;
        HideInternal();
        var callback = onComplete;
        onComplete = null;
        callback?.Invoke();
        onHide?.Invoke(this);
    }

    protected override UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.Monitor;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!UISystemManager.isValid) return;
        monitorItem = UISystemManager.instance.monitorSceneContainer.Get(this);
        if (monitorItem.isValid) monitorItem.rootObject.ActiveSelf = true;
        else Enabled = false;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (monitorItem.rootObject != null) monitorItem.rootObject.ActiveSelf = true;
        HideInternal();
        if (!isShow) return;
        isShow = false;
        Show(isImmediate: true);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        onComplete = null;
        HideInternal();
        if (monitorItem.rootObject != null) monitorItem.rootObject.ActiveSelf = false;
        if (monitorItem.camera != null) monitorItem.camera.Target = null;
        Destroy(renderTexture);
        renderTexture = null;
        onDeactivate?.Invoke(this);
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        if (monitorItem.rootObject != null) UISystemManager.instance?.monitorSceneContainer.Release(ref monitorItem);
    }

    protected override void OnRectChanged()
    {
        base.OnRectChanged();
        FollowSize();
    }

    protected override void OnLateFrame()
    {
        FollowSize();
        if (fade.isMoving) UpdateFade();
        // A monitor behind another screen needs no new picture.
        if (monitorItem.isValid) monitorItem.camera.Enabled = isRendering && Canvas != null && Canvas.Enabled;
    }

    /// <summary>Remakes the picture when the monitor has another size on the screen: it keeps its shape and stays sharp.</summary>
    private void FollowSize()
    {
        if (!isRendering || SizeInPixels() == pictureSize) return;
        Destroy(renderTexture);
        CreatePicture();
        Texture = renderTexture;
    }

    private void CreatePicture()
    {
        pictureSize = SizeInPixels();
        renderTexture = createRenderTextureFunc(this);
    }

    private Vector2 SizeInPixels() => UITransform.Rect.Size * (Canvas == null ? 1 : Canvas.ScaleFactor);

    private void UpdateFade()
    {
        Color = Color.WithAlpha(fade.Update(Time.UnscaledDelta));
        if (!fade.isMoving && fade.target == 0) HideImmediate();
    }

    private void HideInternal()
    {
        Color = Color.WithAlpha(0);
        fade.now = fade.target = 0;
        isRendering = false;
        if (monitorItem.camera != null) monitorItem.camera.Enabled = false;
        Texture = null;
    }
}
