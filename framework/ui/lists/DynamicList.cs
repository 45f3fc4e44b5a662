namespace Quoll;

/// <summary>
/// A list of any length in a grid of equal cells. Only the cells in view exist, and one more row or column; they are used
/// again for the items that come into view. Set <see cref="settings"/>, then call <see cref="Initialize"/>.
/// </summary>
public partial class DynamicList : DynamicScroll
{
    private static float sqrScreenRate = 1;

    [Saved] public DynamicListSettings settings = new();

    /// <summary>After the last item comes the first.</summary>
    [Saved] public bool isLoop;

    [Saved] public bool isSnap = true;
    [Saved] public SnapType snapType;
    [Saved] public float focusTime = 0.1f, snapTime = 0.25f;

    /// <summary>The square of the speed below which the list snaps.</summary>
    [Saved] public float scrollStopThreshold = 10000;

    /// <summary>How slanted a movement may be to count for both directions.</summary>
    [Saved] public float scrollDirectionRatio = 0.5f;

    /// <summary>All cells are there and show their items.</summary>
    public Action OnInitialized;

    /// <summary>For each new cell, with its item, column and row.</summary>
    public Action<DynamicListItemBase, int, int, int> OnCreateItemCallback;

    private bool isInitializeUpdate;

    /// <summary>The running initialisation ends at the start of the list.</summary>
    private bool isRepositioning;

    /// <summary>The view has another size, and the list is being fitted to it.</summary>
    private bool isResized, isFitting;

    /// <summary>The item to bring into view when the initialisation is done.</summary>
    private int? initializeFocusIndex;

    private StepFunction waitRequest;

    /// <summary>Scales speeds to the resolution of the screen.</summary>
    public static float screenRate { set => sqrScreenRate = value * value; }

    /// <summary>How far beyond both sides of the view columns can still be seen.</summary>
    protected virtual float columnMargin => 0;

    /// <summary>Rebuilds the list from its settings. It is complete in the frame in which the last cell has been made.</summary>
    public void Initialize()
    {
        if (requestCount > 0)
        {
            Stop(waitRequest);
            waitRequest = Run(WaitRequestInitialize());
            return;
        }
        if (isLoop) MovementType = MovementType.Unrestricted;
        isInitializeUpdate = true;
        isFitting = false;
        isRepositioning = settings.isRepositionWhenInitialize || itemList.count == 0;
        ValueChanged.Clear();
        ValueChanged.Add(OnValueChanged);
        ListenToBars();
        if (settings.itemTemplate == null || settings.itemTemplate.Transform is not Engine.UITransform) return;
        if (settings.constraintCount == 0) settings.constraintCount = CONSTRAINT_COUNT_INFINITY;
        InitializeList();
    }

    /// <summary>Rebuilds the list with so many items. Each new cell is prepared once, before it shows any.</summary>
    public void Fill<T>(int count, Action<T> prepare) where T : DynamicListItemBase
    {
        settings.itemCount = count;
        OnCreateItemCallback = (cell, _, _, _) =>
        {
            if (cell is T item) prepare(item);
        };
        Initialize();
    }

    /// <summary>Shows all items in view again, or also what hidden cells hold.</summary>
    public void UpdateAllItem(bool forceUpdateHideItem)
    {
        for (int i = 0; i < itemList.count; i++)
        {
            var cell = itemList.datas[i];
            if (forceUpdateHideItem || cell.Owner.Active) Show(cell, cell.nowIndex, cell.xIndex, cell.yIndex);
        }
    }

    public void Reposition() => UpdateShowItem(true);

    public void ResetScroll()
    {
        Content.LocalPosition = Vector3.Zero;
        Velocity = Vector2.Zero;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        var blocker = Viewport.Get<Blocker>();
        if (blocker != null) blocker.Color = Color.Clear;
        Content.SizeDelta = Vector2.Zero;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (settings.initializeOnStart) Initialize();
    }

    protected override void OnLateFrame()
    {
        CheckHolding();
        bool isReady = requestCount == 0 && !isInitializeUpdate && listInfo.realItemCount > 0;
        if (isReady && isResized) FitToView();
        if (isReady && !UpdateFocus()) return;
        base.OnLateFrame();
        if (requestCount > 0 || !isInitializeUpdate) return;
        isInitializeUpdate = false;
        UpdateShowItem(isRepositioning);
        if (!isFitting) OnInitialized?.Invoke();
    }

    protected override void OnRectChanged() => isResized = true;

    protected override void OnRemove()
    {
        DestroyList();
        base.OnRemove();
    }

    private void UpdateShowItem(bool isScrollInit)
    {
        // The item to focus is kept until the initialisation is done.
        int? index = isInitializeUpdate ? null : initializeFocusIndex;
        if (index is { } wanted && wanted != 0) FocusIndex(wanted, true);
        else if (index == 0 || isScrollInit) ResetScroll();
        if (!isInitializeUpdate) initializeFocusIndex = null;
        Velocity = Vector2.Zero;
        OnValueChanged(default);
    }

    /// <summary>A larger view needs more cells. The list stays where it is.</summary>
    private void FitToView()
    {
        isRepositioning = false;
        isInitializeUpdate = isFitting = true;
        InitializeList();
        if (!isLoop) KeepInside();
    }

    private IEnumerator WaitRequestInitialize()
    {
        while (requestCount > 0) yield return null;
        waitRequest = null;
        Initialize();
    }
}
