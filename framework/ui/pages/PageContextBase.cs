namespace Quoll;

/// <summary>
/// One stack of pages with its own way back, its own scene and its own page change. The pages of a context lie above or
/// below all those of another. Subclasses say where pages come from, and may take part in a change by its hooks.
/// </summary>
public abstract partial class PageContextBase : QuollClass
{
    /// <summary>Place in the manager's list and in the container.</summary>
    public int id;

    public string name;

    /// <summary>Block of the canvases of its pages.</summary>
    public int uiSortID = -1;

    public readonly PageHierarchy hierarchy = new();
    public readonly PageHistory history = new();

    public PageSceneData currentSceneData { get; private set; }
    public PageSceneData prevSceneData { get; private set; }
    public PageSceneBase currentScene { get; private set; }
    public PageSceneBase prevScene { get; private set; }

    /// <summary>A page change is under way.</summary>
    public bool isChanging { get; private set; }

    public PageEvent changingEvent { get; private set; }
    public bool isAutoEventPlaying { get; private set; }

    /// <summary>The event of a page change has marked the context as preferred. Ends when the context has no pages left.</summary>
    public bool isPreferential { get; private set; }

    /// <summary>At every change of the scene, once the screen is covered.</summary>
    public readonly UIEvent onSceneChange = new();

    /// <summary>The same event for listeners that it must not keep alive.</summary>
    public readonly EventSender onSceneChangeWR = EventSender.Create();

    private int busyCount;
    private bool isFadeOut;

    public bool isContextBusy => busyCount > 0;

    public bool isPageOrSceneBusy => currentScene is { isBusy: true } || Find(0, static (data, _) => data.page.isBusy) != null;

    public bool isBusyTotal => isChanging || isContextBusy || isPageOrSceneBusy;

    /// <summary>Some page has posted events that are not delivered yet.</summary>
    public bool isEventPosting => Find(0, static (data, _) => data.page.isEventPosting) != null;

    /// <summary>True while the context shows a page or is about to.</summary>
    public bool isActive => isChanging || hierarchy.count > 0;

    /// <summary>A dialog of the system is open above this context.</summary>
    public bool isSystemContextActive => PageSystemManager.instance.systemContext is { isActive: true } system && system != this;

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

    // Events

    /// <summary>Hands an event to the page on top.</summary>
    public void OnReceive(PageEvent ev)
    {
        if (topPage != null) topPage.OnReceive(ev);
    }

    /// <summary>Delivers an event now; false when the context has no time for it.</summary>
    public bool SendEvent(string evName, int evID = 0)
    {
        if (isBusyTotal) return false;
        var ev = PageEvent.Get(null, evName, evID);
        OnReceive(ev);
        PageEvent.Release(ref ev);
        return true;
    }

    /// <summary>Delivers an event to the page on top, as soon as the context has time.</summary>
    public void PostEvent(string evName, int evID = 0)
    {
        if (topPage != null) topPage.PostEvent(evName, evID);
    }

    // Pages

    /// <summary>The lowest page of a class.</summary>
    public T FindPage<T>() where T : PageBase => Find(0, static (data, _) => data.page is T) as T;

    public PageBase FindPage(string pageName) => Find(pageName, static (data, name) => data.name == name);

    public PageBase FindPage(Int4 pageGuid) => Find(pageGuid, static (data, guid) => data.pageData.guid == guid);

    /// <summary>Delivers an event to a page that is open or about to open.</summary>
    public void DeliverEvent(string pageName, string eventName) => PageSystemManager.instance.Run(DoDeliverEvent(pageName, eventName));

    private IEnumerator DoDeliverEvent(string pageName, string eventName)
    {
        while (isChanging) yield return null;
        if (FindPage(pageName) is var page && page != null) page.DeliverEvent(eventName);
    }

    private PageBase topPage => hierarchy.last?.page;

    /// <summary>The lowest page that is still there and passes a test.</summary>
    private PageBase Find<T>(T wanted, Func<PageHierarchy.Data, T, bool> test)
    {
        for (int i = 0; i < hierarchy.count; i++)
        {
            var data = hierarchy.Get(i);
            if (data.page != null && test(data, wanted)) return data.page;
        }
        return null;
    }
}
