namespace Quoll;

/// <summary>
/// Lives while pages of its scene are shown, from one scene change to the next. Its class is named in the scene's
/// definition. It sees every event before the pages do.
/// </summary>
[CreatedByName]
public abstract class PageSceneBase : QuollClass, IWork
{
    public PageSceneData pageSceneData { get; private set; }
    public PageContextBase context { get; private set; }

    /// <summary>The event of the page change that made it.</summary>
    protected PageEvent.Var initEvent;

    private int busyCount;

    public bool isBusy => busyCount > 0;

    // The hooks of the page change, in the order of a scene's life

    public virtual void OnCreate() { }

    /// <summary>The pages of the scene before are still there.</summary>
    public virtual IEnumerator OnPretreat(PageEvent ev) => null;
    public virtual IEnumerator OnInitialize(PageEvent ev) => null;

    /// <summary>The first page is open.</summary>
    public virtual IEnumerator OnStartScene(PageEvent ev) => null;

    /// <summary>The scene is to be left: <see cref="CancelTransition"/> still stops that.</summary>
    public virtual IEnumerator OnQueryFinal(PageEvent ev) => null;
    public virtual IEnumerator OnPostProcess(PageEvent ev) => null;
    public virtual IEnumerator OnFinalize(PageEvent ev) => null;
    public virtual void OnDelete() { }

    // Events

    /// <summary>True when the event is dealt with; otherwise the page sees it.</summary>
    public virtual bool OnEvent(PageEvent ev) => false;
    public virtual void OnQuery(PageEvent ev) { }

    public void Busy()
    {
        busyCount++;
        PageSystemManager.RefreshBlocker();
    }

    public void Unbusy()
    {
        if (busyCount <= 0) return;
        busyCount--;
        PageSystemManager.RefreshBlocker();
    }

    public void CancelTransition() => context.Cancel();

    internal void _Initialize(PageEvent ev, PageSceneData sceneData, PageContextBase context)
    {
        initEvent.obj = ev;
        pageSceneData = sceneData;
        this.context = context;
    }

    internal void _Finalize()
    {
        while (isBusy) Unbusy();
        initEvent.Release();
    }
}
