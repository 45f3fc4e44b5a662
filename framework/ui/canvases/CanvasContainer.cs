namespace Quoll;

/// <summary>
/// The canvases of all screens. A sort id gives a block of the drawing order; inside it the canvas registered last lies on
/// top. Released canvases are used again.
/// </summary>
public sealed class CanvasContainer
{
    public const int sortBlockSize = 1000, depthStep = 4, maxSortId = 32, maxSortingOrder = 31999;

    /// <summary>The registered canvases: by sort id, then by their place in the block.</summary>
    public readonly IntKeyDictionary<IntKeyDictionary<CanvasItem>> sortings = new(16);

    /// <summary>Called after a canvas was added, removed or moved.</summary>
    public Action onChanged;

    private readonly List<CanvasItem> pools = new(16);

    /// <summary>
    /// A canvas; its handle holds everything that it has. A sort id of -1 leaves it out of the order. Camera and parent
    /// default to those of the UI.
    /// </summary>
    public CanvasItem Get(
        string name, int sortID, bool visibleCanvas, bool enableRaycasts, UIOnScreen.TweenType tweenType, UIOnScreen.BlockerType blockerType,
        Camera camera = null, Transform parent = null, bool backCanvasesNoRendering = false)
    {
        if (UISystemManager.isValid)
        {
            if (parent == null) parent = UISystemManager.instance.canvasRoot;
            if (camera == null) camera = UISystemManager.instance.uiCamera;
        }
        var item = pools.count > 0 ? Reuse(camera, parent) : UIUtility.CreateCanvasObject(camera, parent, ScreenMatchMode.Expand);
        item.name = item.sceneObject.Name = name;
        item.tweenType = tweenType;
        item.blockerType = blockerType;
        item.backCanvasesNoRendering = backCanvasesNoRendering;
        item.canvas.Enabled = visibleCanvas;
        item.raycaster.Enabled = enableRaycasts;
        item.raycaster.ignoreSafeArea = false;
        item.canvasGroup.BlocksRaycasts = enableRaycasts;
        item.canvasGroup.Alpha = 1;
        item.canvasGroup.Interactable = visibleCanvas;
        if (sortID != -1) Add(item, sortID);
        return item;
    }

    /// <summary>A closed canvas for an object that is about to be put on it, with the settings that the object brings.</summary>
    public CanvasItem Get(SceneObject go, int sortID, Camera camera = null, Transform parent = null, bool needBlocker = false)
    {
        var item = new CanvasItem { tweenType = UIOnScreen.defaultTweenType, blockerType = UIOnScreen.BlockerType.None };
        var settings = go.Get<UIOnScreen>();
        if (settings != null) item.TakeSettings(settings);
        if (needBlocker && item.blockerType == UIOnScreen.BlockerType.None) item.blockerType = UIOnScreen.BlockerType.Color;
        return Get(go.Name, sortID, false, true, item.tweenType, item.blockerType, camera, parent, item.backCanvasesNoRendering);
    }

    /// <summary>Puts a canvas on top of a block. False when it has a place already, or there is no such block.</summary>
    public bool Add(CanvasItem canvasItem, int sortID)
    {
        if (!Register(canvasItem, sortID)) return false;
        onChanged?.Invoke();
        return true;
    }

    public bool Remove(Canvas canvas, bool enableOnChange)
    {
        if (canvas == null) return false;
        int sortingOrder = canvas.SortingOrder;
        canvas.SortingOrder = 0;
        return Remove(sortingOrder, enableOnChange);
    }

    public bool Remove(int sortingOrder, bool enableOnChange)
    {
        if (!Find(sortingOrder, out var block, out int index)) return false;
        UISystemManager.instance?.rendererList.Remove(block.list.datas[index].value.canvas);
        block.list.RemoveAt(index);
        if (enableOnChange) onChanged?.Invoke();
        return true;
    }

    public void Release(int sortingOrder)
    {
        if (GetCanvasItem(sortingOrder, out var item)) Release(item);
    }

    /// <summary>Destroys the content of a canvas and keeps the canvas for the next user.</summary>
    public void Release(CanvasItem canvasItem)
    {
        if (canvasItem.sceneObject == null || IsPooled(canvasItem.canvas)) return;
        for (int i = canvasItem.transform.ChildCount - 1; i >= 0; i--) EngineObject.Destroy(canvasItem.transform.Child(i).Owner);
        DestroyAddedComponents(canvasItem.sceneObject);
        canvasItem.raycaster = null;
        Remove(canvasItem.canvas, true);
        canvasItem.sceneObject.ActiveSelf = false;
        UIUtility.ResetCanvasItem(canvasItem);
        pools.Add(canvasItem);
    }

    public void ChangeSortID(CanvasItem canvasItem, int sortID)
    {
        int before = canvasItem.canvas == null ? 0 : canvasItem.canvas.SortingOrder;
        if (!Remove(canvasItem.canvas, false)) return;
        Register(canvasItem, sortID);
        MovePage(before, canvasItem.canvas.SortingOrder);
        onChanged?.Invoke();
    }

    /// <summary>Takes over the tween, the blocker and what happens to the canvases behind, after you have changed them on your copy.</summary>
    public void Apply(in CanvasItem canvasItem)
    {
        if (canvasItem.canvas == null || !Find(canvasItem.canvas.SortingOrder, out var block, out int index)) return;
        ref var stored = ref block.list.datas[index].value;
        stored.tweenType = canvasItem.tweenType;
        stored.blockerType = canvasItem.blockerType;
        stored.backCanvasesNoRendering = canvasItem.backCanvasesNoRendering;
    }

    /// <summary>Moves a canvas to the top of its block.</summary>
    public void MoveFront(int sortingOrder)
    {
        if (!Find(sortingOrder, out var block, out int index) || index == block.list.count - 1) return;
        var item = block.list.datas[index].value;
        block.list.RemoveAt(index);
        Place(block, sortingOrder / sortBlockSize, item);
        MovePage(sortingOrder, item.canvas.SortingOrder);
        onChanged?.Invoke();
    }

    /// <summary>Empty when no canvas has that order.</summary>
    public bool GetCanvasItem(int sortingOrder, out CanvasItem canvasItem)
    {
        bool found = Find(sortingOrder, out var block, out int index);
        canvasItem = found ? block.list.datas[index].value : default;
        return found;
    }

    /// <summary>The lowest canvas of that name.</summary>
    public bool GetCanvasItem(string name, out CanvasItem canvasItem)
    {
        for (int i = 0; i < sortings.list.count; i++)
        {
            var items = sortings.list.datas[i].value.list;
            for (int k = 0; k < items.count; k++)
            {
                canvasItem = items.datas[k].value;
                if (canvasItem.name == name) return true;
            }
        }
        canvasItem = default;
        return false;
    }

    public void ClearPools()
    {
        for (int i = 0; i < pools.count; i++) EngineObject.Destroy(pools.datas[i].sceneObject);
        pools.Clear();
    }

    private CanvasItem Reuse(Camera camera, Transform parent)
    {
        var item = pools.PopBack();
        item.sceneObject.Layer = UIUtility.uiLayer;
        item.canvas.Camera = camera;
        if (parent != null) item.transform.SetParent(parent, keepWorld: false);
        item.sceneObject.ActiveSelf = true;
        item.raycaster = item.sceneObject.Add<GraphicRaycasterEx>();
        return item;
    }

    private bool IsPooled(Canvas canvas)
    {
        for (int i = 0; i < pools.count; i++)
            if (ReferenceEquals(pools.datas[i].canvas, canvas)) return true;
        return false;
    }

    private static void DestroyAddedComponents(SceneObject canvasObject)
    {
        var components = Temporary.componentList;
        canvasObject.GetAll(components);
        foreach (var component in components)
            if (component is not (Transform or Canvas or CanvasScaler or CanvasGroup)) EngineObject.Destroy(component);
        components.Clear();
    }

    private bool Register(in CanvasItem canvasItem, int sortID)
    {
        if (canvasItem.canvas == null || (uint)sortID >= maxSortId || canvasItem.canvas.SortingOrder != 0) return false;
        if (!sortings.TryGetValue(sortID, out var block)) sortings.Add(sortID, block = new IntKeyDictionary<CanvasItem>(8));
        Place(block, sortID, canvasItem);
        UISystemManager.instance?.rendererList.Add(canvasItem.canvas);
        return true;
    }

    private void Place(IntKeyDictionary<CanvasItem> block, int sortID, in CanvasItem canvasItem)
    {
        int key = block.list.Back().key + depthStep;
        if (key >= sortBlockSize)
        {
            Close(block, sortID);
            key = block.list.Back().key + depthStep;
        }
        canvasItem.SetSortingOrder(sortID * sortBlockSize + key);
        block.Add(key, canvasItem);
    }

    /// <summary>Canvases brought to the front again and again use the places of a block up: closes the gaps they left.</summary>
    private static void Close(IntKeyDictionary<CanvasItem> block, int sortID)
    {
        var items = new List<CanvasItem>(block.list.count);
        for (int i = 0; i < block.list.count; i++) items.Add(block.list.datas[i].value);
        block.Clear();
        for (int i = 0; i < items.count; i++)
        {
            int before = items.datas[i].canvas.SortingOrder, key = (i + 1) * depthStep;
            items.datas[i].SetSortingOrder(sortID * sortBlockSize + key);
            block.Add(key, items.datas[i]);
            MovePage(before, sortID * sortBlockSize + key);
        }
    }

    private bool Find(int sortingOrder, out IntKeyDictionary<CanvasItem> block, out int index)
    {
        index = -1;
        block = null;
        if (sortingOrder <= 0 || !sortings.TryGetValue(sortingOrder / sortBlockSize, out block)) return false;
        index = block.GetKeyIndex(sortingOrder % sortBlockSize);
        return index >= 0;
    }

    private static void MovePage(int from, int to)
    {
        if (from != to) PageSystemManager.instance?.MovePage(from, to);
    }
}
