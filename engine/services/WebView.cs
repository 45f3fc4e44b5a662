namespace Engine;

/// <summary>
/// A web page inside the game. No browser is built in: the view draws texts, pictures, cards and links in the look of the game,
/// and runs no scripts. Lies over everything, at its margins from the edges of the screen.
/// </summary>
public sealed partial class WebView : Component
{
    private const float BarWidth = 6, BarGap = 16;

    private readonly Stack<string> before = []; // the pages whose links led here

    private Canvas? canvas;
    private CanvasGroup? group;
    private UITransform? page, paper;

    // What the page shows, and the width for which it was laid out
    private HtmlPart? content;
    private float contentWidth;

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

    /// <summary>What a page calls itself to which a link has led; empty for the first page, whose title the game knows.</summary>
    public string LinkedTitle { get; private set; } = "";

    /// <summary>A link has led here. The game shows the way back, outside the page.</summary>
    public bool CanGoBack => before.Count > 0;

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
        before.Clear();
        Open(address);
        Clear();
        SystemPanels.AddText(paper!, "Loading…", 18).Color = SystemPanels.Sand;
        FillWindow();
    }

    /// <summary>Opens the page whose link has led here.</summary>
    public void GoBack()
    {
        if (CanGoBack && request is null) Open(before.Pop());
    }

    /// <summary>For a page that runs scripts. This one runs none.</summary>
    public void Run(string script) { }

    // The page before stays until the new one has come.
    private void Open(string address)
    {
        request?.Dispose();
        // Addresses come from servers: neither this view nor the browser may be led to anything but the web.
        bool isWeb = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";
        Address = isWeb ? address : "";
        Background.Post(() => LoadStarted?.Invoke(address));
        Build();
        request = new WebRequest(Address);
    }

    protected internal override void OnFrame()
    {
        if (request is not { IsDone: true } done) return;
        request = null;
        Clear();
        LinkedTitle = CanGoBack && done.Error == "" ? HtmlPart.Title(done.Text) : "";
        if (done.Error == "") Show(HtmlPart.Read(done.Text));
        else ShowError();
        (done.Error == "" ? LoadFinished : LoadFailed)?.Invoke(done.Error == "" ? Address : done.Error);
    }

    // Follows the alpha of its window, which may still be opening.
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
        // The window of the game on which it lies is its background.
        page = SystemPanels.AddPanel(canvas.Transform, Color.Clear).UITransform;
        var view = page.Add<ScrollView>();
        view.Horizontal = false;
        view.Viewport = SystemPanels.AddArea(page, "viewport");
        view.Viewport.Fill(right: BarGap + BarWidth);
        view.Viewport.Add<RectMask>();
        SystemPanels.AddPanel(view.Viewport, Color.Clear); // takes the drags that begin between the lines
        view.Content = paper = SystemPanels.AddArea(view.Viewport, "paper");
        (paper.AnchorMin, paper.Pivot) = (new Vector2(0, 1), new Vector2(0, 1));
        AddBar(view);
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
        // As large as the window on which it lies.
        if (GetInParents<Canvas>() is { } window)
        {
            var scaler = canvas.Get<CanvasScaler>()!;
            (scaler.Mode, scaler.ScaleFactor) = (ScaleMode.ConstantPixelSize, window.ScaleFactor);
            scaler.Handle();
        }
        var m = Margins / canvas.ScaleFactor;
        page.Fill(m.X, m.Y, m.Z, m.W);
        if (request is null && content is { } shown && MathF.Abs(paper!.Rect.Width - contentWidth) > 1)
        {
            Clear();
            Show(shown);
        }
    }

    private void Clear()
    {
        for (int i = paper!.ChildCount - 1; i >= 0; i--) EngineObject.Destroy(paper.Child(i).Owner);
        (paper.AnchoredPosition, paper.SizeDelta) = (Vector2.Zero, Vector2.Zero);
        content = null;
    }

    private void Show(HtmlPart html)
    {
        (content, contentWidth) = (html, paper!.Rect.Width);
        float height = new WebPageLayout(new Uri(Address), Follow).Column(html.Parts, paper, 0, 0, contentWidth);
        paper.SizeDelta = new Vector2(0, height);
    }

    private void ShowError()
    {
        var text = SystemPanels.AddText(paper!, "This page can't be reached. Please try again later.", 18);
        text.Color = SystemPanels.Sand;
        FillWindow();
    }

    private void FillWindow() => paper!.SizeDelta = new Vector2(0, ((UITransform)paper.Parent!).Rect.Height);

    /// <summary>Pages of the same server open here, all others in the browser.</summary>
    private void Follow(Uri to)
    {
        if (request is not null) return; // another link was pressed before
        if (to.Authority != new Uri(Address).Authority)
        {
            Browser.Open(to.AbsoluteUri);
            return;
        }
        before.Push(Address);
        Open(to.AbsoluteUri);
    }

    /// <summary>Seen only when there is more than fits.</summary>
    private void AddBar(ScrollView view)
    {
        var field = SystemLook.Current.Field;
        var bar = SystemPanels.AddField(page!, field, Color.Hex("#061A20").WithAlpha(0.42f)).Add<Scrollbar>();
        bar.UITransform.AnchorMin = new Vector2(1, 0);
        bar.UITransform.AnchorMax = Vector2.One;
        bar.UITransform.Pivot = new Vector2(1, 0.5f);
        bar.UITransform.SizeDelta = new Vector2(BarWidth, -8);
        var handle = SystemPanels.AddField(bar.Transform, field, SystemPanels.Ink.WithAlpha(0.5f));
        handle.RaycastTarget = bar.Get<Image>()!.RaycastTarget = true;
        bar.Direction = Direction.BottomToTop;
        bar.Handle = handle.UITransform;
        bar.Transition = Transition.None;
        (view.VerticalBar, view.VerticalBarVisibility) = (bar, ScrollbarVisibility.AutoHide);
    }
}
