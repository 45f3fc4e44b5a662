namespace Engine;

/// <summary>
/// A web page inside the game. No browser is built in: the page's text is shown, runs no scripts, and a button opens
/// the real page outside. Lies over everything, at its margins from the edges of the screen.
/// </summary>
public sealed partial class WebView : Component
{
    private Canvas? canvas;
    private CanvasGroup? group;
    private UITransform? page;
    private Text? text;
    private WebRequest? request;
    [Saved] private bool isVisible;

    /// <summary>A script of the page has sent a text.</summary>
    public Action<string>? MessageReceived { get; set; }

    /// <summary>A page could not be loaded; the text says why.</summary>
    public Action<string>? LoadFailed { get; set; }
    public Action<string>? LoadStarted { get; set; }
    public Action<string>? LoadFinished { get; set; }

    /// <summary>The page leads to an address that the game wants to handle itself.</summary>
    public Action<string>? Hooked { get; set; }

    public string Address { get; private set; } = "";

    /// <summary>Left, bottom, right and top, in pixels of the screen.</summary>
    public Vector4 Margins { get; private set; }

    public bool IsVisible
    {
        get => isVisible;
        set
        {
            isVisible = value;
            ShowOrHide();
        }
    }

    public void SetMargins(int left, int top, int right, int bottom)
    {
        Margins = new Vector4(left, bottom, right, top);
        Place();
    }

    /// <summary>Web addresses only.</summary>
    public void Load(string address)
    {
        request?.Dispose();
        // Addresses come from servers: neither this view nor the browser may be led to anything but the web.
        bool isWeb = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";
        Address = isWeb ? address : "";
        Background.Post(() => LoadStarted?.Invoke(address));
        Build();
        text!.Content = "";
        request = new WebRequest(Address);
    }

    /// <summary>For a page that runs scripts. This one runs none.</summary>
    public void Run(string script) { }

    protected internal override void OnFrame()
    {
        if (request is not { IsDone: true } done) return;
        request = null;
        text!.Content = done.Error == "" ? HtmlText.Of(done.Text) : "This page could not be loaded.";
        Grow();
        (done.Error == "" ? LoadFinished : LoadFailed)?.Invoke(done.Error == "" ? Address : done.Error);
    }

    // Its window may still be opening.
    protected internal override void OnLateFrame()
    {
        if (group != null && group.ActiveAndEnabled) group.Alpha = GetInParents<Canvas>() is { Enabled: false } ? 0 : CanvasGroup.AlphaAt(Transform);
    }

    protected internal override void OnEnabled() => ShowOrHide();
    protected internal override void OnDisabled() => ShowOrHide();

    protected internal override void OnRemove()
    {
        request?.Dispose();
        if (canvas != null) EngineObject.Destroy(canvas.Owner);
    }

    private void Build()
    {
        if (canvas != null) return;
        canvas = SystemPanels.AddCanvas("web view");
        group = canvas.Add<CanvasGroup>();
        // Its paper is the window of the game on which it lies.
        page = SystemPanels.AddPanel(canvas.Transform, Color.Clear).UITransform;
        var view = page.Add<ScrollView>();
        view.Horizontal = false;
        view.Viewport = SystemPanels.AddArea(page, "viewport");
        view.Viewport.Fill(16, 48, 16, 8);
        view.Viewport.Add<RectMask>();
        text = SystemPanels.AddText(view.Viewport, "", 18, TextAnchor.UpperLeft);
        text.RichText = true;
        view.Content = text.UITransform;
        var link = SystemPanels.AddLink(page, "Open in browser", () => Browser.Open(Address));
        SystemPanels.Put(link.UITransform, new Vector2(1, 0), new Vector2(180, 40));
        link.UITransform.AnchoredPosition = Vector2.Zero;
        ShowOrHide();
        Place();
    }

    private void ShowOrHide()
    {
        if (canvas != null) canvas.Owner.ActiveSelf = isVisible && ActiveAndEnabled;
    }

    private void Place()
    {
        if (canvas == null || page == null) return;
        var m = Margins / canvas.ScaleFactor;
        page.Fill(m.X, m.Y, m.Z, m.W);
    }

    private void Grow()
    {
        var area = text!.UITransform;
        (area.AnchorMin, area.AnchorMax, area.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0, 1));
        area.AnchoredPosition = Vector2.Zero;
        area.SizeDelta = Vector2.Zero;
        area.Height = text.PreferredHeight;
    }
}
