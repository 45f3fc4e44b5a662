namespace Quoll;

/// <summary>
/// Owner of all pages: holds their definitions and contexts, blocks the screen while one of them works, hands out
/// notices, the back key and stray events, and opens the dialogs of the system. Its object must stay active: page changes
/// run on it.
/// </summary>
public abstract partial class PageSystemManager : ComponentSingleton<PageSystemManager>, PageEvent.IReceiver
{
    /// <summary>Whether events that reach the manager itself go to the page on top of the main context, or of all.</summary>
    public static bool enableOnReceiveToMainContextTop = true, enableOnReceiveToTop = true;

    /// <summary>Targets of transitions that are no pages: number k is written (k, 0, 0, 0).</summary>
    public static readonly string[] specialNames =
    [
        "", PageEvent.Back, "[BACK_2]", "[BACK_3]", "[BACK_4]", "[BACK_5]", "[BACK_6]", "[BACK_7]", "[BACK_8]", "[BACK_9]",
        "[BACK_ALL]", "[BACK_POINT]",
    ];

    public PageSceneContainer sceneContainer { get; set; }

    /// <summary>The index is the context's id.</summary>
    public List<PageContextBase> contexts { get; set; } = new();

    public PageContextBase mainContext { get; set; }

    /// <summary>The one of the dialogs. While it shows something, all others wait.</summary>
    public PageContextBase systemContext { get; set; }

    /// <summary>Notices that pages get in the next frame in which everything is quiet.</summary>
    public ulong notifyFlags { get; set; }

    /// <summary>Every page by the order of its canvas.</summary>
    private readonly IntKeyDictionary<PageBase> sortedPages = new();

    public bool isChanging
    {
        get
        {
            for (int i = 0; i < contexts.count; i++)
                if (contexts.datas[i].isChanging) return true;
            return false;
        }
    }

    /// <summary>No page changes or works, and no dialog is open.</summary>
    public virtual bool isQuiet
    {
        get
        {
            for (int i = contexts.count - 1; i >= 0; i--)
            {
                var context = contexts.datas[i];
                if (context.isBusyTotal || context == systemContext && context.isActive) return false;
            }
            return !UISystemManager.instance.isSystemBlocking && !IsShown(autoEventBlocker);
        }
    }

    /// <summary>Quiet, with something on the screen.</summary>
    public static bool isStable =>
        UISystemManager.isValid && isValid && instance.sceneContainer != null && instance.mainContext is { isActive: true } && instance.isQuiet;

    public virtual void Initialize(PageSceneContainer sceneContainer)
    {
        this.sceneContainer = sceneContainer;
        CreateContexts();
        mainContext ??= contexts.Front();
        systemContext ??= contexts.Back();
        CreateBlocker();
    }

    protected abstract PageContextBase CreateContext(int id, PageSceneContainer.ContextData data);

    protected virtual void CreateContexts()
    {
        for (int i = 0; i < sceneContainer.contexts.Length; i++)
        {
            var data = sceneContainer.contexts[i];
            var context = CreateContext(i, data);
            context.id = i;
            context.name = data.name;
            if (context.uiSortID == -1) context.uiSortID = data.uiSortID;
            contexts.Add(context);
        }
    }

    /// <summary>Null when there is no such context.</summary>
    public PageContextBase GetContext(int index) => (uint)index < (uint)contexts.count ? contexts.datas[index] : null;

    public PageContextBase GetContext(string name)
    {
        for (int i = 0; i < contexts.count; i++)
            if (contexts.datas[i].name == name) return contexts.datas[i];
        return null;
    }

    /// <summary>-1 when there is no such context.</summary>
    public int GetContextID(string name) => GetContext(name)?.id ?? -1;

    /// <summary>Block of the canvases of modal pages: that of the context below the system's.</summary>
    public virtual int GetModalSortID() => GetContext(contexts.count - 2)?.uiSortID ?? -1;

    public void SetNotifyFlags(ulong flags) => notifyFlags |= flags;

    /// <summary>The special name or the page that a transition leads to; empty when there is none.</summary>
    public static string GUIDToName(Int4 guid, out PageSceneData sceneData, out PageData pageData)
    {
        sceneData = null;
        pageData = null;
        if (guid is { y: 0, z: 0, w: 0 } && (uint)guid.x < (uint)specialNames.Length) return specialNames[guid.x];
        if (!isValid || instance.sceneContainer == null) return "";
        pageData = instance.sceneContainer.FindPage(guid, out sceneData);
        return pageData?.name ?? "";
    }

    public static string GUIDToName(Int4 guid) => GUIDToName(guid, out _, out _);

    // The table of pages, which they keep themselves

    internal void AddPage(PageBase page, int sortingOrder) => sortedPages.AddMulti(sortingOrder, page);

    internal void RemovePage(PageBase page, int sortingOrder)
    {
        if (!sortedPages.GetMultiIndexes(sortingOrder, out int first, out int last)) return;
        for (int i = first; i <= last; i++)
        {
            if (!ReferenceEquals(sortedPages.list.datas[i].value, page)) continue;
            sortedPages.list.RemoveAt(i);
            return;
        }
    }

    /// <summary>A canvas got another order, and its page with it.</summary>
    internal void MovePage(int from, int to)
    {
        while (sortedPages.TryGetValue(from, out var page, withRemove: true))
        {
            page.sortingOrder = to;
            AddPage(page, to);
        }
    }

    protected override void OnFrame()
    {
        if (notifyFlags != 0 && isQuiet)
        {
            ulong flags = notifyFlags;
            notifyFlags = 0;
            for (int i = sortedPages.list.count - 1; i >= 0 && i < sortedPages.list.count; i--) Notify(sortedPages.list.datas[i].value, flags);
        }
        if (Input.KeyDown(Key.Escape)) OnBackKey();
    }

    private static void Notify(PageBase page, ulong flags)
    {
        try
        {
            page.OnNotify(flags);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, page);
        }
    }
}
