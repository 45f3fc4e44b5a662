using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace EngineTests;

public sealed class PlatformTests : IDisposable
{
    public PlatformTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    [Fact]
    public void AVideoIsWatchedOrSkipped()
    {
        var heard = new List<string>();
        Ads.Started += placement => heard.Add("started " + placement);
        Ads.Finished += (placement, result) => heard.Add($"{result} {placement}");
        Ads.Failed += _ => heard.Add("failed");
        Ads.Show("early");
        Ads.Initialize("game");
        Assert.False(Ads.IsInitialized);
        Runtime.Frame();
        Assert.True(Ads.IsInitialized && Ads.IsReady("a") && !Ads.IsReady(""));

        Ads.Show("a");
        Assert.False(Ads.IsReady("b"));
        for (int i = 0; i < 100; i++) Runtime.Frame();
        Ads.Show("b");
        Ads.Skip();
        Runtime.Frame();
        Assert.Equal(["failed", "started a", "Finished a", "started b", "Skipped b"], heard);
    }

    [Fact]
    public void ABannerIsLoadedAFrameAfterItWasAskedFor()
    {
        Ads.ShowBanner("a");
        Assert.False(Ads.IsBannerLoaded);
        Runtime.Frame();
        Assert.True(Ads.IsBannerLoaded && Ads.IsBannerVisible);
        Ads.HideBanner();
        Assert.True(Ads.IsBannerLoaded && !Ads.IsBannerVisible);
        Ads.HideBanner(destroy: true);
        Assert.False(Ads.IsBannerLoaded);
    }

    [Fact]
    public void PushTokensArriveOnTheMainThread()
    {
        var check = Push.Check();
        Assert.False(check.IsDone);
        Runtime.Frame();
        Assert.True(check.IsDone && check.Error != "");

        int thread = 0;
        string? token = null;
        Push.TokenReceived += t => (token, thread) = (t, Environment.CurrentManagedThreadId);
        var other = new Thread(() => Push.ReceiveToken("t"));
        other.Start();
        other.Join();
        Assert.Null(token);
        Runtime.Frame();
        Assert.Equal(("t", Environment.CurrentManagedThreadId), (token, thread));
    }

    [Theory]
    [InlineData("https://example.org/a b?q=1;rm", true)]
    [InlineData("mailto:a@example.org?subject=x", true)]
    [InlineData("market://details?id=org.example", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("--version", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void OnlyWebMailAndShopAddressesAreOpened(string? address, bool opened) => Assert.Equal(opened, Browser.Open(address!));

    [Fact]
    public void AResetForgetsWhatHasHappened()
    {
        Browser.Open("https://example.org");
        (Time.Scale, AppInfo.Version) = (2, "3.1");
        Scenes.Register("Home", static () => []);
        Runtime.Reset();
        Assert.Equal(("", 1, "1.0.0", false), (Browser.LastAddress, Time.Scale, AppInfo.Version, Scenes.CanLoad("Home")));
    }

    private sealed class Plugin : NativePlugin
    {
        public override object? Call(string method, params object?[] arguments) => method + arguments.Length;
    }

    private sealed class Receiver : Component
    {
        public string Heard = "";
        public void OnAnswer(string text) => Heard += text;
        public void Handle() => Heard += "!";
    }

    [Fact]
    public void PluginsAreAbsentUntilRegisteredAndAnswerByName()
    {
        Assert.Null(NativeBridge.Create("x"));
        Assert.Null(NativeBridge.CallStatic("x", "m"));
        NativeBridge.Register("x", static () => new Plugin());
        Assert.Equal("m2", NativeBridge.Create("x")!.Call("m", 1, "a"));
        Assert.Equal("m0", NativeBridge.CallStatic("x", "m"));

        var receiver = new SceneObject("here").Add<Receiver>();
        NativeBridge.Send("here", "OnAnswer", "a");
        NativeBridge.Send("nowhere", "OnAnswer", "b");
        Runtime.Frame();
        Assert.True(receiver.Owner.Send("Handle"));
        Assert.False(receiver.Owner.Send("Missing", "x"));
        Assert.False(receiver.Owner.Send("OnAnswer", 5));
        Assert.Equal("a!", receiver.Heard);
    }

    [Fact]
    public void TheWebViewShowsAPagesText()
    {
        string page = Path.Combine(Files.PrivateFolder, "page");
        Files.Write(page, "<html><head><title>x</title></head><body><h1>News</h1><p>One &amp;\n two</p><ul><li>a<li>b</ul><script>if (1<2) x()</script></body>");
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Task.Run(async () =>
        {
            using var client = await server.AcceptTcpClientAsync();
            await client.GetStream().ReadAtLeastAsync(new byte[4096], 1);
            await client.GetStream().WriteAsync((byte[])[.. "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n"u8, .. Files.Read(page)!]);
        });

        var heard = new List<string>();
        var window = new SceneObject("window").Add<CanvasGroup>();
        var view = new SceneObject("view").Add<WebView>();
        view.Transform.SetParent(window.Transform, keepWorld: false);
        view.LoadStarted = address => heard.Add("started");
        view.LoadFinished = address => heard.Add("finished");
        view.LoadFailed = error => heard.Add("failed");
        Screen.Resize(2000, 500);
        view.SetMargins(600, 50, 500, 100);
        view.IsVisible = true;
        view.Load($"http://{server.LocalEndpoint}/");
        Assert.True(SpinWait.SpinUntil(() => { Runtime.Frame(); return heard.Count == 2; }, 120_000));
        Assert.Equal(["started", "finished"], heard);
        Assert.Equal("<b><size=24>News</size></b>\n\nOne & two\n\n• a\n• b", SceneObject.Find("web view")!.GetInChildren<Text>()!.Content);

        // Its margins are pixels, on a screen of any shape.
        var corners = new Vector3[4];
        ((UITransform)SceneObject.Find("panel")!.Transform).GetWorldCorners(corners);
        Assert.Equal((600, 100, 1500, 450), (MathF.Round(corners[0].X), MathF.Round(corners[0].Y), MathF.Round(corners[2].X), MathF.Round(corners[2].Y)));

        // It fades with the window that it lies on.
        window.Alpha = 0.25f;
        Runtime.Frame();
        Assert.Equal(0.25f, SceneObject.Find("web view")!.Get<CanvasGroup>()!.Alpha);

        // Files are no web pages.
        heard.Clear();
        view.Load(page);
        Assert.True(SpinWait.SpinUntil(() => { Runtime.Frame(); return heard.Count == 2; }, 120_000));
        Assert.Equal(["started", "failed"], heard);
        EngineObject.Destroy(window.Owner);
        Runtime.Frame();
        Runtime.Frame();
        Assert.Null(SceneObject.Find("web view"));
    }

    [Fact]
    public void SharingPutsTextAndLinkOnTheClipboard()
    {
        Share.Show("text", "https://example.org", "/no/such/picture.png");
        Assert.Equal("text\nhttps://example.org", Window.Clipboard);
        for (int i = 0; i < 200; i++) Runtime.Frame();
        Assert.Null(SceneObject.Find("note"));
    }
}
