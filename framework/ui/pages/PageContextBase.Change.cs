namespace Quoll;

// Everything about a page change but its order, which PageChange holds
public partial class PageContextBase
{
    // What the running change is going to do. Hooks may read it.
    protected bool needIgnoreSceneChange, needFadeOut, needFadeIn, needUIOpen;
    protected bool needClearHistory, needHistory, needClearMemory, needDestroyAllPage;

    private bool isCancel;

    /// <summary>The place of the page that the running change returns to; -1 when it opens a new one.</summary>
    public int nextPageIndexInPageHierarchy { get; private set; } = -1;

    /// <summary>
    /// Opens a page, returns to one that is open below, or goes back when the name is a special one. Changes wait for each
    /// other; one with a callback also waits until no page of the context is left. The callback gets the event that closes
    /// the page in the end.
    /// </summary>
    public void Change(string pageName, PageEvent ev = null, Action<PageEvent> onComplete = null)
    {
        if (string.IsNullOrEmpty(pageName)) return;
        if (ev is null) ev = PageEvent.Get();
        else ev.IncRefCount();
        // Runs on the manager, because no page exists during the whole change.
        var change = new PageChange(this, pageName, ev, onComplete);
        PageSystemManager.instance.Run(new SafeSteps(change.DoChange, onFailed: change.Abort));
    }

    /// <summary>Stops the running change, as long as it has not destroyed anything.</summary>
    public void Cancel() => isCancel = true;

    /// <summary>
    /// How many entries of the history a special name such as "[BACK]" removes. Entries of pages above the given one count
    /// too. The name is replaced by that of the page to return to, or becomes empty when the history is too short.
    /// </summary>
    private int GetHistoryBack(ref string pageName, int from)
    {
        if (!PageEvent.IsSpecial(pageName)) return 0;
        int newest = history.count - 1;
        while (newest >= 0 && hierarchy.GetIndex(history.Get(newest)) > from) newest--;
        // From a page that is not in the history, one step back leads to the newest entry itself.
        var page = hierarchy.Get(from)?.pageData;
        bool isBeside = page is { noHistory: true } && newest >= 0 && history.Get(newest) != page.name;
        int target = isBeside ? newest : newest - 1;
        if (pageName == "[BACK_ALL]") target = -1;
        else if (pageName == "[BACK_POINT]")
        {
            for (int i = newest - 1; i >= 0; i--)
            {
                if (PageSystemManager.instance.sceneContainer.FindPage(history.Get(i)) is not { backPoint: true }) continue;
                target = i;
                break;
            }
        }
        else if (pageName.Length == 8 && pageName.StartsWith("[BACK_", StringComparison.Ordinal))
            target = newest - (pageName[6] is >= '2' and <= '9' ? pageName[6] - '0' : 1);
        pageName = history.Get(target);
        return history.count - 1 - target;
    }

    /// <summary>Chooses the block for the canvas of a new page. True when the page is modal.</summary>
    private bool SetupSortID(PageHierarchy.Data data)
    {
        if (data.pageData.popup != data.pageData.modalOrModeless)
        {
            int modal = PageSystemManager.instance.GetModalSortID();
            if (modal != -1) data.uiSortID = modal;
            return true;
        }
        // What opens above a modal page stays above it.
        if (hierarchy.last is { } top) data.uiSortID = top.uiSortID;
        return false;
    }

    private PageSceneBase CreatePageSceneInstance(PageEvent ev, PageSceneData sceneData)
    {
        if (sceneData == null || string.IsNullOrEmpty(sceneData.className)) return null;
        var scene = ClassRegister.Create<PageSceneBase>(sceneData.className);
        if (scene is null) return null;
        scene._Initialize(ev, sceneData, this);
        scene.OnCreate();
        return scene;
    }

    /// <summary>
    /// The page component of an object. When it has none, its class is the one named by the definition, or called like the
    /// page or the object.
    /// </summary>
    private static PageBase GetOrAddPageBaseComponent(SceneObject go, PageData pageData)
    {
        var page = go.Get<PageBase>();
        if (page != null) return page;
        var type = PageClass(pageData.className) ?? PageClass(pageData.name) ?? PageClass(go.Name.Replace("(Clone)", "")) ?? typeof(PageBase);
        return (PageBase)go.Add(type);
    }

    private static Type PageClass(string name) =>
        !string.IsNullOrEmpty(name) && ClassRegister.Find(name) is { } type && type.IsAssignableTo(typeof(PageBase)) && !type.IsAbstract ? type : null;
}
