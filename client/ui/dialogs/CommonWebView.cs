namespace Game;

/// <summary>A page of the web in a window. The event that opens it brings the address and the title.</summary>
public partial class CommonWebView : CommonDialogBase, ISafeAreaHandler
{
    public const string ToPageBeforeEvent = "ToPageBefore";

    /// <summary>Shows the web page where its own rectangle lies.</summary>
    [Saved] public WebView webViewObject;

    [Saved] public Text txt_Title;

    /// <summary>Leads back from a page that a link has opened.</summary>
    [Saved] public ButtonEx btn_Back;

    /// <summary>Seconds for which the window waits for its page, so that it opens with it.</summary>
    private const float LongestWait = 1;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        bool isLoaded = false;
        string title = initEvent.obj.GetObject(0) as string ?? "";
        SetTitle(title);
        webViewObject.MessageReceived = text => Tell("CallFromJS", text);
        webViewObject.LoadFailed = text =>
        {
            isLoaded = true;
            btn_Back.Owner.ActiveSelf = webViewObject.CanGoBack;
            Log.Warning($"CallOnError[{text}]", this);
        };
        webViewObject.LoadStarted = text => Tell("CallOnStarted", text);
        webViewObject.Hooked = text => Tell("CallOnHooked", text);
        webViewObject.LoadFinished = text =>
        {
            isLoaded = true;
            btn_Back.Owner.ActiveSelf = webViewObject.CanGoBack;
            Tell("CallOnLoaded", text);
            SetTitle(webViewObject.LinkedTitle != "" ? webViewObject.LinkedTitle : title);
            SetSizeOrigin(); // the screen may have another size than when the page was asked for
            webViewObject.Run("window.game.send('ua=' + navigator.userAgent)");
        };
        SetSizeOrigin();
        webViewObject.IsVisible = true;
        webViewObject.Load(initEvent.obj.GetString(0));
        for (float waited = 0; !isLoaded && waited < LongestWait; waited += Time.UnscaledDelta) yield return null;
        yield return base.OnInitialize(ev);
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        webViewObject.IsVisible = false;
        return base.OnFinalize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == PageManager.BACK_KEY_EVENT) ev.name = PageEvent.Ok;
        if (ev.name != ToPageBeforeEvent) return base.OnEvent(ev);
        webViewObject.GoBack();
        return true;
    }

    public void OnSafeAreaChanged()
    {
        Run(Follow());

        // The window gets its new layout at the end of this frame.
        IEnumerator Follow()
        {
            yield return null;
            SetSizeOrigin();
        }
    }

    // The web page lies over the game and knows only the pixels of the screen.
    private void SetSizeOrigin()
    {
        var corners = Temporary.corners;
        ((UITransform)webViewObject.Transform).GetWorldCorners(corners);
        var camera = UISystemManager.instance.uiCamera;
        Vector3 topLeft = camera.WorldToScreen(corners[1]), bottomRight = camera.WorldToScreen(corners[3]);
        webViewObject.SetMargins(
            (int)topLeft.X, (int)(Screen.Height - topLeft.Y), (int)(Screen.Width - bottomRight.X), (int)bottomRight.Y);
    }

    private void SetTitle(string title)
    {
        if (txt_Title != null) txt_Title.Content = title;
    }

    private void Tell(string what, string text)
    {
        if (DebugLog.enabled) Log.Info($"{what}[{text}]", this);
    }
}
