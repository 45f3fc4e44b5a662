namespace Quoll;

// The picture behind everything: as a rule what the camera in the world sees
public partial class UISystemManager
{
    /// <summary>Tells whether the picture behind everything is drawn from now on.</summary>
    public Action<bool> onBackScreenCanvasEnabledChange;

    private CanvasItem backScreenCanvas;

    /// <summary>Fills the canvas, or has the reference size that the canvas is matched to.</summary>
    public RawImageEx backScreenImage { get; private set; }
    public RawImageEx backScreenMatchImage { get; private set; }

    public enum BackscreenMatchMode { Stretch, Expand, Shrink }

    public void CreateBackScreen(Texture texture, Material material = null, BackscreenMatchMode mode = BackscreenMatchMode.Stretch)
    {
        backScreenCanvas = canvasContainer.Get("BackScreen", 0, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        rendererList.Add(backScreenCanvas.canvas);
        backScreenImage = backScreenCanvas.sceneObject.Add<RawImageEx>();

        var match = new SceneObject("MatchImage", new UITransform());
        match.Transform.SetParent(backScreenCanvas.transform, keepWorld: false);
        backScreenMatchImage = match.Add<RawImageEx>();
        backScreenMatchImage.UITransform.Size = backScreenCanvas.scaler.ReferenceResolution;

        backScreenImage.shaderType = backScreenMatchImage.shaderType = UIMaterials.Type.Opaque;
        if (material != null) backScreenImage.Material = backScreenMatchImage.Material = material;
        SetBackScreenTexture(texture, mode);
    }

    public void SetBackScreenTexture(Texture texture, BackscreenMatchMode mode = BackscreenMatchMode.Stretch)
    {
        Show(backScreenImage, mode == BackscreenMatchMode.Stretch ? texture : null);
        Show(backScreenMatchImage, mode == BackscreenMatchMode.Stretch ? null : texture);
        backScreenCanvas.scaler.MatchMode = mode == BackscreenMatchMode.Shrink ? ScreenMatchMode.Shrink : ScreenMatchMode.Expand;
        // Without a picture it still takes touches, unless a missing picture was to fill it.
        bool isOpen = mode != BackscreenMatchMode.Stretch || texture != null;
        backScreenCanvas.SetOpenCloseInstant(isOpen);
        backScreenCanvas.sceneObject.ActiveSelf = isOpen;
        UpdateNoRenderingCanvases();
    }

    /// <summary>Gestures on the picture: those that no control takes. Does nothing before there is a picture.</summary>
    public void CreateMainInputArea(InputArea.Settings settings = null)
    {
        if (!backScreenCanvas.isValid) return;
        var area = backScreenCanvas.sceneObject.Add<InputArea>();
        if (settings is not null) area.settings = settings;
        area.SetMain();
    }

    private static void Show(RawImageEx image, Texture texture)
    {
        image.Texture = texture;
        image.Enabled = texture != null;
    }
}
