namespace Quoll;

/// <summary>
/// A canvas from the pool and what belongs to it. A value: change settings on your copy, then hand them to the container
/// by <see cref="CanvasContainer.Apply"/>. All of it does nothing once the canvas has been released.
/// </summary>
public struct CanvasItem
{
    public string name;
    public Canvas canvas;
    public SceneObject sceneObject;

    /// <summary>The screen itself is its first child.</summary>
    public UITransform transform;

    public CanvasScalerEx scaler;
    public GraphicRaycasterEx raycaster;

    /// <summary>Interactable while the canvas is open.</summary>
    public CanvasGroup canvasGroup;

    public UIOnScreen.TweenType tweenType;
    public UIOnScreen.BlockerType blockerType;
    public bool backCanvasesNoRendering;

    // Calls the callback of a close that releases the canvas. The request's data holds it.
    private static readonly Action OnCompleteWithReleaseCanvas = static () =>
    {
        var request = UITweenManager.currentRequest;
        if (UISystemManager.isValid && request.switchObject is Canvas canvas && canvas != null)
            UISystemManager.instance.canvasContainer.Release(canvas.SortingOrder);
        (request.data as Action)?.Invoke();
    };

    public readonly bool isValid => canvas != null;

    /// <summary>Neither closed nor closing. Not reliable while any canvas opens or closes.</summary>
    public readonly bool isOpen => canvasGroup != null && !isPlaying && canvasGroup.Interactable;

    /// <summary>Some canvas opens or closes.</summary>
    public readonly bool isPlaying => UITweenManager.isPlayingRequest;

    /// <summary>A hidden canvas stays open, but no camera sees it and no pointer hits it.</summary>
    public readonly bool visible
    {
        get => sceneObject != null && sceneObject.Layer != 0;
        set
        {
            if (sceneObject == null) return;
            if (!value) sceneObject.Layer = 0;
            else if (sceneObject.Layer == 0)
            {
                sceneObject.Layer = UIUtility.uiLayer;
                if (UISystemManager.isEffectedLayerEnabled) UISystemManager.instance.SetEffectedLayer(sceneObject, canvas.SortingOrder);
            }
            if (raycaster != null) raycaster.Enabled = value;
        }
    }

    /// <summary>The screen on the canvas, or null.</summary>
    public readonly Transform GetUI() => transform == null || transform.ChildCount == 0 ? null : transform.Child(0);

    /// <summary>Canvases with a higher order lie nearer to the camera.</summary>
    public readonly void SetSortingOrder(int sortingOrder)
    {
        if (canvas == null) return;
        canvas.SortingOrder = sortingOrder;
        var camera = canvas.Camera;
        if (camera != null) canvas.PlaneDistance = (1 - sortingOrder / (float)CanvasContainer.maxSortingOrder) * (camera.Far - camera.Near);
    }

    public readonly void ChangeSortID(int sortID)
    {
        if (canvas != null) UISystemManager.instance?.canvasContainer.ChangeSortID(this, sortID);
    }

    public readonly void MoveFront()
    {
        if (canvas != null) UISystemManager.instance?.canvasContainer.MoveFront(canvas.SortingOrder);
    }

    // Opening and closing

    public readonly void OpenUI(Action onComplete = null)
    {
        if (canvas != null) UITweenManager.Play(this, true, onComplete, null, true);
    }

    public readonly void CloseUI(bool withReleaseCanvas = false, Action onComplete = null, bool needBlockerUpdate = true)
    {
        if (canvas == null) return;
        if (withReleaseCanvas && UISystemManager.isValid)
            UITweenManager.Play(this, false, OnCompleteWithReleaseCanvas, onComplete, needBlockerUpdate);
        else UITweenManager.Play(this, false, onComplete, null, needBlockerUpdate);
    }

    public readonly void OpenUIInstant() => Switch(true);
    public readonly void CloseUIInstant() => Switch(false);

    public readonly void SetOpenCloseInstant(bool isOpen)
    {
        if (canvasGroup != null && canvasGroup.Interactable != isOpen) Switch(isOpen);
    }

    // Its content

    /// <summary>Makes this the handle of a new canvas with a copy of a template on it.</summary>
    public SceneObject InstantiateUI(SceneObject template, int sortID, bool withOpen) =>
        UISystemManager.instance.InstantiateUI(template, sortID, out this, withOpen);

    /// <summary>Makes this the handle of a new canvas with that object on it.</summary>
    public void AttachUI(SceneObject uiObject, int sortID, bool withOpen) =>
        this = UISystemManager.instance.AttachUI(uiObject, sortID, withOpen);

    /// <summary>Destroys the canvas's content and returns the canvas.</summary>
    public void Release()
    {
        if (canvas != null) UISystemManager.instance?.canvasContainer.Release(this);
        canvas = null;
    }

    internal void TakeSettings(UIOnScreen settings)
    {
        tweenType = settings.openCloseTweenType;
        blockerType = settings.blockerType;
        backCanvasesNoRendering = settings.backCanvasesNoRendering;
    }

    private readonly void Switch(bool isOpen)
    {
        if (canvas == null || canvasGroup == null) return;
        canvas.Enabled = canvasGroup.Interactable = isOpen;
        if (!UISystemManager.isValid) return;
        UISystemManager.instance.UpdateBlockers(false);
        UISystemManager.instance.UpdateNoRenderingCanvases();
    }
}
