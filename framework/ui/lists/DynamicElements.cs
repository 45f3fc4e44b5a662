namespace Quoll;

/// <summary>
/// A list of elements of different sizes and kinds, each where the screen puts it. Only those in view have instances. Call
/// <see cref="ClearElements"/>, add the elements, then <see cref="ApplyElements"/>.
/// </summary>
public partial class DynamicElements : DynamicScroll
{
    /// <summary>Hides idle instances by switching them off instead of moving them away.</summary>
    public static bool isDefaultCacheWithDisabled;

    private static float _scrollStopThreshold = 100, _screenRate = 1, sqrScrollStopThreshold = 100 * 100;

    /// <summary>The list loops. Only for lists that scroll along one axis.</summary>
    [Saved] public bool isLoop;

    /// <summary>What the elements are copies of.</summary>
    [Saved] public DynamicElementBase[] elementModels = [];

    public IElementInstance elementInstanceListener;
    public IElementRefresh elementRefreshListener;
    public IElementRelease elementReleaseListener;
    public IElementSnapCheck elementSnapCheckListener;

    private bool isCacheWithDisabled;
    private MovementType initMovementType;

    /// <summary>True when the list loops at the moment.</summary>
    private bool enabledLoop;

    /// <summary>The size of the content in one round of the loop.</summary>
    private Vector2 contentSize;

    private bool needUpdateView, isUpdating;

    /// <summary>True when the elements are as wide as the view; true when the view has been resized since.</summary>
    private bool fitsWidth, isResized;

    /// <summary>The list counts as resting below this speed, in units a second.</summary>
    public static float scrollStopThreshold
    {
        get => _scrollStopThreshold;
        set => SetStop(value, _screenRate);
    }

    /// <summary>Scales speeds to the resolution of the screen.</summary>
    public static float screenRate
    {
        get => _screenRate;
        set => SetStop(_scrollStopThreshold, value);
    }

    /// <summary>Null before the first <see cref="ClearElements"/>.</summary>
    public List<Element> elements { get; private set; }

    public Vector2 viewportSize => UIUtility.GetRect(Viewport).Size;

    /// <summary>The upper left corner of the view, in the elements' coordinates.</summary>
    public Vector2 elementViewPosition => new(-Content.LocalPosition.X, Content.LocalPosition.Y);

    public Rect elementViewRect => new(elementViewPosition, viewportSize);

    /// <summary>The remainder, always from 0 to below <paramref name="v"/>.</summary>
    public static float Mod(float f, float v)
    {
        float rest = f < 0 ? f % v + v : f % v;
        return rest >= v ? 0 : rest;
    }

    /// <summary>Shows all elements in view again.</summary>
    public void RefreshAllInstance()
    {
        if (instanceDict0 is null) return;
        for (int i = 0; i < instanceDict0.list.count; i++)
        {
            ref var entry = ref instanceDict0.list.datas[i];
            if (entry.value != null) RefreshInstance(ElementIndex(entry.key), entry.value);
        }
    }

    /// <summary>Updates the list now instead of at the end of the frame.</summary>
    public void UpdateImmediate() => OnLateFrame();

    public void SetViewDirty() => needUpdateView = true;

    /// <summary>Makes all elements as wide as the view but for a unit on each side, now and whenever the view changes.</summary>
    public void FitWidth()
    {
        (fitsWidth, isResized) = (true, false);
        float width = viewportSize.X - 2;
        foreach (var model in elementModels) model.rectTransform.SizeDelta = model.rectTransform.SizeDelta with { X = width };
        if (instanceDict0 is null) return;
        ReleaseAll();
        for (int i = 0; i < elements.count; i++)
        {
            ref var rect = ref elements.datas[i].rect;
            rect = new Rect(rect.Min, new Vector2(width, rect.Height));
        }
        ApplyElements(instanceCapacity: instanceDict0.list.Capacity, cacheCapacity: cacheDict.list.Capacity);
    }

    public void InactivateElementModels()
    {
        foreach (var model in elementModels)
            if (model != null && model.Transform.Parent != null) model.Owner.ActiveSelf = false;
    }

    public Vector2 GetModelElementSize(int modelIndex) =>
        modelIndex >= 0 && modelIndex < elementModels.Length && elementModels[modelIndex] != null
            ? elementModels[modelIndex].elementRect.Size
            : Vector2.Zero;

    /// <summary>Where an element of a model stands in the middle of the view, along x for axis 0 or y for any other.</summary>
    public Vector2 GetCenterPosition(int modelIndex, int axis)
    {
        var spare = (viewportSize - GetModelElementSize(modelIndex)) / 2;
        return axis == 0 ? new Vector2(spare.X, 0) : new Vector2(0, spare.Y);
    }

    protected virtual void OnValueChanged(Vector2 _) => needUpdateView = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        initMovementType = MovementType;
        isCacheWithDisabled = isDefaultCacheWithDisabled;
        Content.LocalPosition = Vector3.Zero;
        foreach (var model in elementModels)
            if (model != null && model.Transform.Parent != null) model.Transform.LocalPosition = away;
        ValueChanged.Add(OnValueChanged);
        ListenToBars();
    }

    protected override void OnLateFrame()
    {
        CheckHolding();
        base.OnLateFrame();
        if (isResized) FitWidth();
        // A listener may ask for an update of its own.
        if (elements is null || isUpdating) return;
        isUpdating = true;
        try
        {
            if (!isDragging && Velocity.LengthSquared() < sqrScrollStopThreshold) Rest();
            if (enabledLoop && !isDragging) WrapLoop();
            if (!needUpdateView) return;
            needUpdateView = false;
            UpdateView();
        }
        finally
        {
            isUpdating = false;
        }
    }

    protected override void OnRectChanged() => isResized = fitsWidth;

    protected override void OnRemove()
    {
        base.OnRemove();
        elementInstanceListener = null;
        elementRefreshListener = null;
        elementReleaseListener = null;
        elementSnapCheckListener = null;
        instanceDict0 = instanceDict1 = null;
        cacheDict = null;
        elements = null;
        sdData = [];
    }

    private static void SetStop(float threshold, float rate)
    {
        (_scrollStopThreshold, _screenRate) = (threshold, rate);
        sqrScrollStopThreshold = threshold * rate * (threshold * rate);
    }

    /// <summary>Keeps the content of a loop within its first rounds, where it looks the same.</summary>
    private void WrapLoop()
    {
        var size = viewportSize;
        var place = Content.AnchoredPosition;
        var rounds = new Vector2(float.Ceiling(size.X / contentSize.X), float.Ceiling(size.Y / contentSize.Y)) * contentSize;
        var wrapped = place;
        if (Horizontal) wrapped.X += place.X > 0 ? -rounds.X : -place.X >= rounds.X ? rounds.X : 0;
        else wrapped.Y += place.Y < 0 ? rounds.Y : place.Y >= rounds.Y ? -rounds.Y : 0;
        if (wrapped == place) return;
        SetContentAnchoredPosition(wrapped);
        needUpdateView = true;
    }
}
