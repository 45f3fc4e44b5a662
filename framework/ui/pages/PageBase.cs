namespace Quoll;

/// <summary>
/// A screen or dialog: a component on the root of its UI. The page change makes it, calls its hooks in a fixed order and
/// destroys it. Hooks that return steps are waited for, and so is everything for which the page calls <see cref="Busy"/>.
/// </summary>
public partial class PageBase : QuollComponent, PageEvent.IReceiver, IWork
{
    /// <summary>The page's entry among those of its context; null before the page is set up and after it has gone.</summary>
    public PageHierarchy.Data hierarchyData { get; private set; }

    /// <summary>True at first. For the game's pages, which clear it when their data has come.</summary>
    public bool isWaitByNetwork;

    /// <summary>The event that opened the page.</summary>
    protected PageEvent.Var initEvent;

    /// <summary>The last event received, or made for a transition.</summary>
    protected PageEvent.Var lastEvent;

    private Action<PageEvent> onComplete;
    private Action unbusy;
    private int busyCount;

    /// <summary>The order of its canvas, under which the manager knows the page.</summary>
    internal int sortingOrder;

    public bool isBusy => busyCount > 0;

    /// <summary>Neither busy nor part of a page change.</summary>
    public bool isQuiet => !isBusy && hierarchyData is not { context.isChanging: true };

    /// <summary><see cref="Unbusy"/> as a callback, always the same one.</summary>
    public Action _Unbusy => unbusy ??= Unbusy;

    // The hooks of the page change, in the order of a page's life

    /// <summary>Everything is there but not yet shown.</summary>
    public virtual IEnumerator OnPretreat(PageEvent ev) => null;

    /// <summary>After the page before has been left.</summary>
    public virtual IEnumerator OnInitialize(PageEvent ev) => null;

    /// <summary>The page is open and takes events.</summary>
    public virtual void OnPageStart() { }

    /// <summary>Another page opens above.</summary>
    public virtual IEnumerator OnLeave(PageEvent ev) => null;

    /// <summary>The page above has been closed.</summary>
    public virtual IEnumerator OnReturn(PageEvent ev) => null;

    /// <summary>The page is to be destroyed: <see cref="CancelTransition"/> still stops that.</summary>
    public virtual IEnumerator OnQueryFinal(PageEvent ev) => null;

    /// <summary>Before its canvas closes.</summary>
    public virtual IEnumerator OnPostProcess(PageEvent ev) => null;

    /// <summary>The canvas is closed; the objects go next.</summary>
    public virtual IEnumerator OnFinalize(PageEvent ev) => null;

    // Other hooks

    /// <summary>True when the event is dealt with; otherwise the page's transitions see it.</summary>
    public virtual bool OnEvent(PageEvent ev) => false;

    /// <summary>The last word on an event before it becomes a transition.</summary>
    public virtual void OnQuery(PageEvent ev) { }

    /// <summary>Something changed that pages show; each flag is a bit.</summary>
    public virtual void OnNotify(ulong flags) { }

    /// <summary>An event of a script is about to be delivered.</summary>
    public virtual void OnQueryAuto(PageEvent ev, AutoEventData[] datas, int index) { }

    /// <summary>The page has just got its definition.</summary>
    protected virtual void _Initialize() { }

    public virtual void Busy()
    {
        busyCount++;
        PageSystemManager.RefreshBlocker();
    }

    /// <summary>An event that had to wait for the page goes on with the last call.</summary>
    public virtual void Unbusy()
    {
        if (busyCount <= 0) return;
        busyCount--;
        PageSystemManager.RefreshBlocker();
        if (busyCount == 0) ResumeEvent();
    }

    /// <summary>Stops the page change that is asking whether this page may go.</summary>
    public void CancelTransition() => hierarchyData?.context.Cancel();

    /// <summary>The page change sets the page's place, its opening event and the callback for its end.</summary>
    internal void _Initialize(PageHierarchy.Data data, PageEvent ev, Action<PageEvent> onComplete)
    {
        sortingOrder = data.canvasItem.canvas.SortingOrder;
        PageSystemManager.instance.AddPage(this, sortingOrder);
        hierarchyData = data;
        initEvent.obj = ev;
        this.onComplete = onComplete;
        isWaitByNetwork = true;
        _Initialize();
        SetupTextComponents(Owner);
    }

    /// <summary>Calls the callback of the page's opener, once.</summary>
    internal void _Finalize(PageEvent ev)
    {
        ev.inheritData ??= initEvent.obj?.inheritData;
        var complete = onComplete;
        onComplete = null;
        complete?.Invoke(ev);
    }

    /// <summary>
    /// Called when the page has left its context. The page's object exists a moment longer, but its entry already serves the
    /// next page. Whatever this page still does must not reach that one.
    /// </summary>
    internal void LeaveHierarchy()
    {
        DropPostedEvents();
        hierarchyData = null;
        PageSystemManager.instance.RemovePage(this, sortingOrder);
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        if (!PageSystemManager.isValid) return;
        DropPostedEvents();
        while (isBusy) Unbusy();
        initEvent.Release();
        processingEvent.Release();
        lastEvent.Release();
        PageSystemManager.instance.RemovePage(this, sortingOrder);
    }

    /// <summary>One step of a script for <see cref="PageContextBase.PlayAutoEvents"/>.</summary>
    public struct AutoEventData
    {
        public string eventName;
        public int eventID;

        /// <summary>For the page, which sees it in <see cref="OnQueryAuto"/>.</summary>
        public object data;
    }
}
