namespace Quoll;

/// <summary>Sizes of the screen, and how cameras and canvases of the UI are made.</summary>
public static partial class UIUtility
{
    /// <summary>The only layer that the UI's camera draws.</summary>
    public const int uiLayer = 5;

    /// <summary>The size in whose units all screens are laid out.</summary>
    public static Vector2 screenSize = new(1136, 640);

    public static float cameraNearClipPlane = 0, cameraFarClipPlane = 10;

    /// <summary>The camera's distance from the UI plane; canvases are placed at the same distance.</summary>
    public static Vector3 cameraLocalPosition = new(0, -10, -10);

    /// <summary>Distance in pixels after which a touch becomes a drag.</summary>
    public static int pixelDragThreshold = 30;

    /// <summary>Asked before a control shows a state; false keeps it as it looks.</summary>
    public static Func<Selectable, SelectionState, bool, bool> onStateTransition;

    /// <summary>Overrides the system's safe area.</summary>
    public static Func<Rect> getSafeAreaFunc;

    private static Texture whiteTexture, grayTexture, blackTexture;

    public static Vector2 realScreenSize => Screen.Size;

    public static Rect safeArea => getSafeAreaFunc?.Invoke() ?? Screen.SafeArea;

    /// <summary>
    /// Anchors a rectangle to the safe area. The ratios say how much of the inset counts at the left, bottom, right and top.
    /// True when that changed anything.
    /// </summary>
    public static bool ApplySafeArea(UITransform rt, Rect safeArea, Vector4 sideRatios)
    {
        if (rt == null) return false;
        Vector2 min = Vector2.Zero, max = Vector2.One, size = realScreenSize;
        if (safeArea is { Width: > 0, Height: > 0 })
        {
            min = new Vector2(sideRatios.X, sideRatios.Y) * safeArea.Min / size;
            max = (size - new Vector2(sideRatios.Z, sideRatios.W) * (size - safeArea.Max)) / size;
        }
        if (rt.AnchorMin == min && rt.AnchorMax == max) return false;
        (rt.AnchorMin, rt.AnchorMax) = (min, max);
        return true;
    }

    public static bool ApplySafeArea(UITransform t) => ApplySafeArea(t, safeArea, Vector4.One);

    /// <summary>A size of the screen's shape with a given longer side.</summary>
    public static Vector2 CalcResolution(float longSideLength)
    {
        var size = realScreenSize;
        return size.X > size.Y
            ? new Vector2(longSideLength, longSideLength * size.Y / size.X)
            : new Vector2(longSideLength * size.X / size.Y, longSideLength);
    }

    /// <summary>The shader of graphics that bring none.</summary>
    public static void SetDefaultGraphicShader(Shader shader)
    {
        if (shader != null) Graphic.StandardMaterial.Shader = shader;
    }

    public static Texture GetWhiteTexture() => Plain(ref whiteTexture, 255);
    public static Texture GetGrayTexture() => Plain(ref grayTexture, 128);
    public static Texture GetBlackTexture() => Plain(ref blackTexture, 0);

    public static EventSystem CreateEventSystem(Transform parent) => AddEventSystem(Child("EventSystem", parent));

    public static EventSystem AddEventSystem(SceneObject go)
    {
        var eventSystem = go.Add<EventSystemEx>();
        eventSystem.DragThreshold = pixelDragThreshold;
        go.Add<StandaloneInputModuleEx>();
        return eventSystem;
    }

    public static Camera CreateCameraObject(string name, Transform parent, float depth, ClearMode clearFlags) =>
        AddCamera(Child(name, parent), depth, clearFlags);

    public static Camera AddCamera(SceneObject go, float depth, ClearMode clearFlags)
    {
        var camera = go.Add<Camera>();
        camera.Depth = depth;
        camera.ClearMode = clearFlags;
        camera.Background = Color.Black;
        camera.Orthographic = true;
        camera.Near = cameraNearClipPlane;
        camera.Far = cameraFarClipPlane;
        camera.CullingMask = 1 << uiLayer;
        go.Transform.LocalPosition = cameraLocalPosition;
        return camera;
    }

    /// <summary>A canvas that fills a camera's view, ready to be used.</summary>
    public static CanvasItem CreateCanvasObject(Camera camera, Transform parent, ScreenMatchMode matchMode)
    {
        var go = new SceneObject("Canvas", new UITransform()) { Layer = uiLayer };
        if (parent != null) go.Transform.SetParent(parent, keepWorld: false);
        var item = new CanvasItem
        {
            sceneObject = go,
            transform = (UITransform)go.Transform,
            canvas = go.Add<Canvas>(),
            scaler = go.Add<CanvasScalerEx>(),
            raycaster = go.Add<GraphicRaycasterEx>(),
            canvasGroup = go.Add<CanvasGroup>(),
        };
        item.canvas.Mode = CanvasMode.Camera;
        item.canvas.Camera = camera;
        item.scaler.MatchMode = matchMode;
        ResetLayout(item);
        item.scaler.ForceUpdate();
        return item;
    }

    /// <summary>Gives a released canvas back the look of a new one.</summary>
    public static void ResetCanvasItem(in CanvasItem item)
    {
        ResetLayout(item);
        item.SetSortingOrder(0);
    }

    private static void ResetLayout(in CanvasItem item)
    {
        item.scaler.Mode = ScaleMode.ScaleWithScreenSize;
        item.scaler.ReferenceResolution = screenSize;
        item.canvas.Mode = CanvasMode.Camera;
        item.canvas.PlaneDistance = -cameraLocalPosition.Z;
    }

    private static SceneObject Child(string name, Transform parent)
    {
        var go = new SceneObject(name);
        if (parent != null) go.Transform.SetParent(parent, keepWorld: false);
        return go;
    }

    private static Texture Plain(ref Texture texture, byte brightness)
    {
        if (texture != null) return texture;
        var plain = new Texture2D(4, 4);
        plain.SetPixels([.. System.Linq.Enumerable.Repeat(new Color32(brightness, brightness, brightness, 255), 16)]);
        return texture = plain;
    }
}
