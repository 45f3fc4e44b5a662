/*
 * Runs a WebView against a small HTTP server on the loopback address and checks the texts, links,
 * layout and failures it shows. A test fills the pages, calls Load, and WaitFor runs frames until
 * a start and one outcome have been heard. Texts and Press then read and click what lies under the
 * "paper" object. Serve answers from the shared dictionary on a background task, so a page has to
 * be entered before its address is loaded.
 */
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace EngineTests;

public sealed class WebViewTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one; Load reads the real one from LocalEndpoint.
    /// </summary>
    private readonly TcpListener server = new(IPAddress.Loopback, 0);
    private readonly Dictionary<string, string> pages = [];
    private readonly List<string> heard = [];
    private readonly CanvasGroup window;
    private readonly WebView view;

    public WebViewTests()
    {
        Runtime.Reset();
        server.Start();
        // Not awaited: the loop runs until Dispose stops the listener, which makes the waiting
        // accept fail.
        Task.Run(Serve);
        window = new SceneObject("window").Add<CanvasGroup>();
        view = new SceneObject("view").Add<WebView>();
        view.Transform.SetParent(window.Transform, keepWorld: false);
        view.LoadStarted = _ => heard.Add("started");
        view.LoadFinished = _ => heard.Add("finished");
        view.LoadFailed = _ => heard.Add("failed");
        view.IsVisible = true;
    }

    public void Dispose()
    {
        server.Stop();
        Runtime.Reset();
    }

    /// <summary>
    /// The expected texts are joined by "|". The cases cover unclosed list items, titles, scripts
    /// and comments that leave no text, images that leave none either, stars that gain colour and
    /// size, and end tags without a start.
    /// </summary>
    [Theory]
    [InlineData("<h1>News</h1><p>One &amp;\n two</p><ul><li>a<li>b</ul>", "News|One & two|•|a|•|b")]
    [InlineData("<html><head><title>x</title></head><script>if (1<2) x()</script><!-- a > b --><p>Bold <b>words</b><br>stay", "Bold <b>words</b>\nstay")]
    [InlineData("<article><img src='a.png'><img src='no address://'><time>1 May</time><h2>New</h2></article>After", "1 May|New|After")]
    [InlineData("<section><article>a</article><article><small>★★ Rare</small>b</article></section>", "a|<color=#F6BD4B><size=18>★★</size></color> Rare|b")]
    [InlineData("</article></section><section></section><p>Broken <", "Broken")]
    public void APageShowsItsTexts(string page, string texts)
    {
        pages["/"] = page;
        Load("/");
        Assert.Equal(texts, string.Join('|', Texts()));
    }

    [Fact]
    public void LinksOfTheSameServerOpenInPlaceAndLeadBack()
    {
        // The relative address is resolved against the server to /more. The file link is missing
        // from the expected texts, so it isn't offered at all.
        pages["/news"] = "<h1>News</h1><a href=more>More</a><a href='https://example.org/x'>Elsewhere</a><a href='file:///etc/passwd'>Files</a>";
        pages["/more"] = "<head><title>All &amp; more</title></head><p>More of it</p><a href=gone>Gone</a>";
        Load("/news");
        Assert.Equal(["News", "More", "Elsewhere"], Texts());
        Press("Elsewhere");
        Assert.Equal("https://example.org/x", Browser.LastAddress);
        // Two clicks before a frame must start one load only, as WaitFor accepts nothing but a
        // single start and finish.
        Press("More", times: 2);
        WaitFor("finished");
        Assert.Equal(["More of it", "Gone"], Texts());
        Assert.Equal("All & more", view.LinkedTitle);

        // /gone is not among the pages, so the server answers 404 and the view shows its own
        // message.
        Press("Gone");
        WaitFor("failed");
        Assert.Equal(["This page can't be reached. Please try again later."], Texts());
        // The failed page is a step in the history too: the first step back leads to /more, the
        // second to /news.
        view.GoBack();
        WaitFor("finished");
        view.GoBack();
        WaitFor("finished");
        Assert.False(view.CanGoBack);
        Assert.Equal(["News", "More", "Elsewhere"], Texts());
        Assert.Equal("", view.LinkedTitle);
    }

    [Fact]
    public void ThePageLiesInItsMarginsAndFadesWithItsWindow()
    {
        Screen.Resize(2000, 500);
        view.SetMargins(600, 50, 500, 100);
        pages["/"] = "";
        Load("/");
        var corners = new Vector3[4];
        ((UITransform)SceneObject.Find("panel")!.Transform).GetWorldCorners(corners);
        // Margins are left, top, right, bottom in pixels, while corners count from the bottom
        // left. So right is 2000 - 500 = 1500 and top is 500 - 50 = 450.
        Assert.Equal((600, 100, 1500, 450), (MathF.Round(corners[0].X), MathF.Round(corners[0].Y), MathF.Round(corners[2].X), MathF.Round(corners[2].Y)));
        window.Alpha = 0.25f;
        Runtime.Frame();
        // The page is found as an object of its own name, with a CanvasGroup that has to take over
        // the window's alpha and that goes when the window does.
        Assert.Equal(0.25f, SceneObject.Find("web view")!.Get<CanvasGroup>()!.Alpha);
        EngineObject.Destroy(window.Owner);
        Runtime.Frame();
        Runtime.Frame();
        Assert.Null(SceneObject.Find("web view"));
    }

    [Fact]
    public void TextsFollowTheWidthOfTheWindow()
    {
        Screen.Resize(2000, 500);
        pages["/"] = "<p>A line</p>";
        Load("/");
        float before = Shown()[0].UITransform.Width;
        view.SetMargins(600, 0, 400, 0);
        Runtime.Frame();
        float scale = SceneObject.Find("web view")!.Get<Canvas>()!.ScaleFactor;
        // The margins take 600 + 400 = 1000 pixels, which the scale factor turns into canvas
        // units. Single also makes sure that the new layout replaces the old text and doesn't add
        // a second one.
        Assert.Equal(before - 1000 / scale, Assert.Single(Shown()).UITransform.Width, 1f);
    }

    [Fact]
    public void FilesAreNoWebPages()
    {
        string page = Path.Combine(Files.PrivateFolder, "page");
        // The file exists, so the failure comes from the kind of address and not from a missing
        // file.
        Files.Write(page, "secret");
        view.Load(page);
        WaitFor("failed");
    }

    private void Load(string path)
    {
        view.Load($"http://{server.LocalEndpoint}{path}");
        WaitFor("finished");
    }

    /// <summary>
    /// The condition itself runs the frames that carry the load on, for two minutes at most. It
    /// wants exactly two events, then checks their order and clears the list for the next load.
    /// </summary>
    private void WaitFor(string what)
    {
        Assert.True(SpinWait.SpinUntil(() => { Runtime.Frame(); return heard.Count == 2; }, 120_000));
        Assert.Equal(["started", what], heard);
        heard.Clear();
    }

    private static List<Text> Shown()
    {
        var texts = new List<Text>();
        SceneObject.Find("paper")!.GetAllInChildren(texts);
        return texts;
    }

    private static List<string> Texts() => Shown().ConvertAll(static text => text.Content);

    private static void Press(string label, int times = 1)
    {
        // The button is looked up once, before the first click, so repeated clicks hit the same
        // one even if the page changes. A label that is no link has no button and makes the test
        // fail.
        var button = Shown().Find(text => text.Content == label)!.GetInParents<Button>()!;
        for (int i = 0; i < times; i++) button.Clicked.Invoke();
        Runtime.Frame();
    }

    /// <summary>Pages that are not there get the status of a missing one.</summary>
    private async Task Serve()
    {
        while (true)
        {
            using var client = await server.AcceptTcpClientAsync();
            var request = new byte[4096];
            // One byte is enough to return, so this takes what the first read brings. The path is
            // the second word of the request, as in "GET /more HTTP/1.1".
            int length = await client.GetStream().ReadAtLeastAsync(request, 1);
            string path = Encoding.ASCII.GetString(request, 0, length).Split(' ')[1];
            string status = pages.TryGetValue(path, out string? page) ? "200 OK" : "404 Not Found";
            // No length is sent; closing the connection marks the end of the page. For a missing
            // page the text is null and adds nothing.
            string answer = $"HTTP/1.1 {status}\r\nConnection: close\r\n\r\n{page}";
            await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(answer));
        }
    }
}
