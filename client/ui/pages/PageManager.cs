namespace Game;

/// <summary>The game's four page contexts, its error and web dialogs, and its back key.</summary>
public sealed class PageManager : PageSystemManager
{
    // Kinds of error dialogs
    public const string ERR_DIALOG_MSG = "OpenErrorMessage";
    public const string ERR_MAINTENANCE_MSG = "OpenErrorMessage_MAINTENANCE";
    public const string ERR_TIMEOUT_MSG = "OpenErrorMessage_TIMEOUT";

    public const string BACK_KEY_EVENT = "BACK_KEY";

    public static new PageManager instance => PageSystemManager.instance as PageManager;

    /// <summary>Loads the stages behind pages.</summary>
    public AssetLoader loader { get; private set; }

    /// <summary>The screens.</summary>
    public PageContext normalContext { get; private set; }

    /// <summary>The menus that all screens share. They lie above the screens.</summary>
    public PageContext globalContext { get; private set; }

    /// <summary>Modal windows, above screens and menus.</summary>
    public PageContext overlayContext { get; private set; }

    protected override string defaultQuestionTitle => TextIds.PlainQuestion.text;

    public void OpenSystemWebView(string url, string titleText, Action onComplete = null) =>
        OpenSystemPage("WebView", WhenClosed(onComplete), url, titleText);

    public void OpenSystemNoticeWebView(string url, string titleText, Action onComplete = null) =>
        OpenSystemPage("NoticeWebView", WhenClosed(onComplete), url, titleText);

    /// <summary>Asks something whose answers say what they do.</summary>
    public void OpenSystemQuestion(string message, string yes, string no, Action<bool> onComplete) => Ask("SystemYesNo", message, yes, no, onComplete);

    /// <summary>The same before something is lost: the answer that loses it has a colour of its own.</summary>
    public void OpenSystemConfirm(string message, string yes, string no, Action<bool> onComplete) => Ask("SystemConfirm", message, yes, no, onComplete);

    /// <summary>Opens a dialog with two answers, each with a text of its own.</summary>
    public void Ask(string dialog, string message, string yes, string no, Action<bool> onComplete) =>
        Ask(dialog, [message, yes, no], answer => onComplete(answer == PageEvent.Yes));

    /// <summary>Opens a dialog with a message and as many answers as it has buttons. The callback gets the event of the chosen one.</summary>
    public void Ask(string dialog, string[] texts, Action<string> onComplete)
    {
        var ev = PageEvent.Get();
        foreach (string text in texts) ev.strings.Add(text);
        GetOpenSystemPageContext().Change(dialog, ev, closed => onComplete(closed.name));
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
            OnBackKey();
            yield return null;
        }
    }

    /// <summary>A click beside a window does what the back key does there.</summary>
    public override void OnReceive(PageEvent ev)
    {
        var page = ev?.name == "BLOCKER" ? FindTopPage(IsAboveBlocker) : null;
        if (page != null) page.SendEvent(BACK_KEY_EVENT);
        else base.OnReceive(ev);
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

    /// <summary>Sends the back key to the topmost page of all contexts, unless the screen takes no clicks either: a dialog may be about to open.</summary>
    protected override void OnBackKey()
    {
        if (UISystemManager.instance.isSystemBlocking) return;
        var page = FindTopPage(static _ => true);
        if (page != null) page.SendEvent(BACK_KEY_EVENT);
    }
}
