namespace Game;

/// <summary>The game's pages: its four contexts, its error and web dialogs, and the way of its back key.</summary>
public sealed class PageManager : PageSystemManager
{
    // How an error dialog looks
    public const string ERR_DIALOG_MSG = "OpenErrorMessage";
    public const string ERR_MAINTENANCE_MSG = "OpenErrorMessage_MAINTENANCE";
    public const string ERR_TIMEOUT_MSG = "OpenErrorMessage_TIMEOUT";

    public const string BACK_KEY_EVENT = "BACK_KEY";

    public static new PageManager instance => PageSystemManager.instance as PageManager;

    /// <summary>Loads the stages behind pages.</summary>
    public AssetLoader loader { get; private set; }

    /// <summary>The screens.</summary>
    public PageContext normalContext { get; private set; }

    /// <summary>Pages above the screens that all of them share.</summary>
    public PageContext globalContext { get; private set; }

    /// <summary>Modal windows lie in its block, above both.</summary>
    public PageContext overlayContext { get; private set; }

    protected override string defaultQuestionTitle => StringContainer.GetText("common", 100);

    public void OpenSystemWebView(string url, string titleText, Action onComplete = null) =>
        OpenSystemPage("WebView", WhenClosed(onComplete), url, titleText);

    public void OpenSystemNoticeWebView(string url, string titleText, Action onComplete = null) =>
        OpenSystemPage("NoticeWebView", WhenClosed(onComplete), url, titleText);

    /// <summary>
    /// Asks before something is lost. Both answers say what they do, and the one that loses it has a colour of its own.
    /// </summary>
    public void OpenSystemConfirm(string message, string yes, string no, Action<bool> onComplete)
    {
        var ev = PageEvent.Get();
        ev.strings.Add(message);
        ev.strings.Add(yes);
        ev.strings.Add(no);
        GetOpenSystemPageContext().Change("SystemConfirm", ev, closed => onComplete(closed.name == PageEvent.Yes));
        PageEvent.Release(ref ev);
    }

    public void OpenErrorMessage(string message, Action onComplete = null, bool isMaintenance = false) =>
        OpenSystemPage("SystemMessage", WhenClosed(onComplete), message, isMaintenance ? ERR_MAINTENANCE_MSG : ERR_DIALOG_MSG);

    public void OpenErrorTimeout(string message, Action onComplete = null) =>
        OpenSystemPage("SystemMessage", WhenClosed(onComplete), message, ERR_TIMEOUT_MSG);

    /// <summary>Closes all open dialogs, each as the back key does: what follows doesn't wait for who still reads.</summary>
    public IEnumerator CloseDialogs()
    {
        while (systemContext.isActive)
        {
            if (!systemContext.isBusyTotal) OnBackKey();
            yield return null;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        loader = Add<AssetLoader>();
    }

    protected override PageContextBase CreateContext(int id, PageSceneContainer.ContextData data) => data.name switch
    {
        "Normal" => normalContext = new PageContext { uiSortID = SortID.Normal },
        "Global" => globalContext = new PageContext { uiSortID = SortID.Global },
        "Overlay" => overlayContext = new PageContext { uiSortID = SortID.Overlay },
        "System" => new PageContext { uiSortID = SortID.System },
        _ => new PageContext(),
    };

    /// <summary>Only the page on top gets it, of whatever context.</summary>
    protected override void OnBackKey()
    {
        var page = FindTopPage(static _ => true);
        if (page != null) page.SendEvent(BACK_KEY_EVENT);
    }
}
