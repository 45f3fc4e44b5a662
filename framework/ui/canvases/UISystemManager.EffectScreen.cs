namespace Quoll;

// An effect over all that lies below a canvas: a second camera draws that into a texture, which is shown at the bottom.
public partial class UISystemManager
{
    /// <summary>The layer of what the effect's camera draws; -1 while there is none.</summary>
    private int effectedLayer = -1;

    private CanvasItem effectScreenCanvas;

    public Camera effectScreenCamera { get; private set; }
    public RawImageEx effectScreenImage { get; private set; }
    public RenderTexture effectScreenRenderTexture { get; private set; }

    public static bool isEffectedLayerEnabled => isValid && instance.effectedLayer != -1;

    /// <summary>
    /// Has to be there before a canvas asks for a blocker with an effect. A second call changes the size of the picture.
    /// </summary>
    public void CreateEffectScreen(int width, int height, Material material = null, int layer = -1)
    {
        if (!effectBlocker.isValid) effectBlocker = CreateBlocker("EffectBlocker", out _);
        if (effectScreenCamera == null)
        {
            effectScreenCamera = UIUtility.CreateCameraObject("EffectCamera", _transform, uiCameraDepth - 1, ClearMode.Depth);
            effectScreenCamera.Owner.ActiveSelf = false;
        }
        effectScreenCamera.Target = null;
        Destroy(effectScreenRenderTexture);
        effectScreenRenderTexture = new RenderTexture(width, height) { Name = "UIEffectScreen" };
        effectScreenCamera.Target = effectScreenRenderTexture;
        CanvasScalerEx.effectScreenSize = new Vector2(width, height);
        CanvasScalerEx.effectCameraInstanceID = effectScreenCamera.Id;

        if (!effectScreenCanvas.isValid)
        {
            effectScreenCanvas = canvasContainer.Get("EffectScreen", -1, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
            effectScreenCanvas.canvas.PlaneDistance = effectScreenCamera.Far;
            effectScreenCanvas.sceneObject.ActiveSelf = false;
            effectScreenImage = effectScreenCanvas.sceneObject.Add<RawImageEx>();
        }
        effectScreenImage.Texture = effectScreenRenderTexture;
        effectScreenImage.Material = material != null ? material : UIMaterials.Get(UIMaterials.Type.Opaque, false, UIMaterials.Type.Opaque);

        if (effectedLayer != -1 || layer == -1) return;
        effectedLayer = layer;
        if (backScreenCanvas.isValid) rendererList.Add(backScreenCanvas.canvas);
        rendererList.Add(colorBlocker.canvas);
        effectScreenCamera.CullingMask = 1 << layer;
    }

    /// <summary>Puts an object of the UI on the layer of the effect while it lies below the effect's blocker.</summary>
    public void SetEffectedLayer(SceneObject go, int sortingOrder)
    {
        if (!IsUILayer(go.Layer)) return;
        bool isBelow = effectBlocker.sceneObject != null && effectBlocker.sceneObject.Active && sortingOrder < effectBlocker.canvas.SortingOrder;
        go.Layer = isBelow ? effectedLayer : UIUtility.uiLayer;
    }

    /// <summary>Gives the canvases below the one that asks for an effect to the effect's camera, and all others to the UI's.</summary>
    public void UpdateCanvasCameras(Canvas[] targets)
    {
        Canvas clearTarget = targets[0], colorTarget = targets[1], effectTarget = targets[2];
        var camera = uiCamera;
        bool isChanged = false;
        var blocks = canvasContainer.sortings.list;
        for (int i = blocks.count - 1; i >= 0; i--)
        {
            var items = blocks.datas[i].value.list;
            for (int k = items.count - 1; k >= 0; k--)
            {
                ref var item = ref items.datas[k].value;
                if (item.canvas == null) continue;
                isChanged |= SetCanvasCamera(item, camera);
                if (ReferenceEquals(item.canvas, effectTarget)) camera = effectScreenCamera;
            }
        }
        SetCanvasCamera(clearBlocker, clearTarget != null ? clearTarget.Camera : uiCamera);
        SetCanvasCamera(colorBlocker, colorTarget != null ? colorTarget.Camera : uiCamera);
        if (colorTarget != null && !isChanged && effectTarget != null) SetEffectedLayer(colorBlocker.sceneObject, colorBlocker.canvas.SortingOrder);
        if (effectTarget != null) SetCanvasCamera(effectBlocker, effectTarget.Camera);
        if (effectScreenCamera != null) effectScreenCamera.Owner.ActiveSelf = effectTarget != null;
        if (effectScreenCanvas.isValid) effectScreenCanvas.sceneObject.ActiveSelf = effectTarget != null;
        if (isChanged) rendererList.UpdateRenderers();
    }

    /// <summary>True when the canvas had another one.</summary>
    public bool SetCanvasCamera(in CanvasItem canvasItem, Camera camera)
    {
        if (!canvasItem.isValid || canvasItem.canvas.Camera == camera) return false;
        canvasItem.canvas.Camera = camera;
        // The other camera may draw into a picture of another size.
        if (canvasItem.sceneObject.Active) canvasItem.scaler.ForceUpdate();
        return true;
    }
}
