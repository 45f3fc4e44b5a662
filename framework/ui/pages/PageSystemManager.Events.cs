namespace Quoll;

// Events that belong to no page, and the blocker that keeps others away
public abstract partial class PageSystemManager
{
    private CanvasItem blocker, autoEventBlocker;
    private ButtonBase blockerButton;
    private int blockerCount;

    /// <summary>Someone asks for the blocker, whatever the pages do.</summary>
    public bool isBlocking => blockerCount > 0;

    public void IncBlockerCount()
    {
        blockerCount++;
        UpdateBlocker();
    }

    public void DecBlockerCount()
    {
        if (blockerCount == 0) return;
        blockerCount--;
        UpdateBlocker();
    }

    /// <summary>Tells of clicks on the blocker.</summary>
    public void AttachBlockerClickEventReceiver(EventReceiver receiver) => blockerButton.onClickWR.Attach(receiver);
    public void DetachBlockerClickEventReceiver(EventReceiver receiver) => blockerButton.onClickWR.Detach(receiver);

    protected virtual int GetBlockerSortID() => systemContext?.uiSortID ?? 31;

    /// <summary>A blocker of its own for the time in which a script or posted events play, in place of the system's.</summary>
    public void CreateAutoEventBlocker(int sortID)
    {
        if (autoEventBlocker.isValid) autoEventBlocker.Release();
        autoEventBlocker = CreateBlocker("AutoEventBlocker", sortID);
    }

    /// <summary>
    /// Covers the screen while a page works: below dialogs for all contexts but that of the dialogs, which the system's
    /// blocker covers too. It also covers everything while scripts or posted events play, except an open dialog: they wait
    /// for its answer.
    /// </summary>
    public void UpdateBlocker()
    {
        bool block = blockerCount > 0, playing = false, isDialogOpen = systemContext is { hierarchy.count: > 0 };
        for (int i = contexts.count - 1; i >= 0; i--)
        {
            var context = contexts.datas[i];
            bool isPlaying = context.isEventPosting || context.isAutoEventPlaying;
            if (context == systemContext || !isDialogOpen) playing |= isPlaying;
            else block |= isPlaying;
            block |= context != systemContext && context.isBusyTotal;
        }
        if (blocker.isValid) blocker.sceneObject.ActiveSelf = block;
        if (autoEventBlocker.isValid)
        {
            autoEventBlocker.sceneObject.ActiveSelf = playing;
            playing = false;
        }
        UISystemManager.instance.SetQuollSystemBlockerFlag(
            (int)UISystemManager.QuollBlokcerFlag.PageSystem, playing || systemContext is { isBusyTotal: true });
    }

    /// <summary>The same from where the manager may be gone already.</summary>
    internal static void RefreshBlocker()
    {
        if (isValid && UISystemManager.isValid) instance.UpdateBlocker();
    }

    /// <summary>
    /// Takes events that no page stands above. A tap on a blocker goes to the page that asked for it, all others to the
    /// page on top.
    /// </summary>
    public virtual void OnReceive(PageEvent ev)
    {
        if (ev is null) return;
        var page = ev.name == "BLOCKER" && ev.sender != null ? FindTopPage(IsAboveBlocker) : null;
        if (page == null && enableOnReceiveToMainContextTop && mainContext?.hierarchy.last is { } top && top.page != null && top.page.ActiveAndEnabled)
            page = top.page;
        if (page == null && enableOnReceiveToTop) page = FindTopPage(static _ => true);
        if (page != null) page.OnReceive(ev);
    }

    /// <summary>The device's back key, or Escape.</summary>
    protected virtual void OnBackKey()
    {
        if (!isQuiet) return;
        for (int i = contexts.count - 1; i >= 0; i--) contexts.datas[i].SendEvent("BACK_KEY");
    }

    /// <summary>The highest active page that passes a test, or null.</summary>
    protected PageBase FindTopPage(Predicate<PageBase> test)
    {
        for (int i = sortedPages.list.count - 1; i >= 0; i--)
        {
            var page = sortedPages.list.datas[i].value;
            if (page.ActiveAndEnabled && test(page)) return page;
        }
        return null;
    }

    private void CreateBlocker()
    {
        blocker = CreateBlocker("PageSystemBlocker", GetBlockerSortID());
        blockerButton = blocker.sceneObject.Add<ButtonBase>();
        blockerButton.Transition = Transition.None;
        blockerButton.Cursor = MouseCursor.Arrow;
        blockerButton.Clicked.Add(EventSystem.IgnoreClick);
    }

    private static CanvasItem CreateBlocker(string name, int sortID)
    {
        var item = UISystemManager.instance.canvasContainer.Get(
            name, sortID, visibleCanvas: true, enableRaycasts: true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        item.sceneObject.Add<Blocker>().Color = Color.Clear;
        item.sceneObject.ActiveSelf = false;
        return item;
    }

    private static bool IsShown(CanvasItem item) => item.isValid && item.sceneObject.Active;

    /// <summary>Whether the page has asked for a blocker below it.</summary>
    protected static bool IsAboveBlocker(PageBase page) =>
        page.hierarchyData.canvasItem is { isValid: true } item && UISystemManager.IsUILayer(item.sceneObject.Layer) && item.raycaster != null && item.raycaster.Enabled
        && item.blockerType != UIOnScreen.BlockerType.None && item.isOpen;
}
