/*
 * Checks the services around the game: advertisements, push tokens, opening addresses, native
 * plugins and sharing. Many answers come a frame late, so a test makes a request, looks at the
 * state at once, runs Runtime.Frame and looks again. Results are gathered through events or small
 * helper classes and compared as a whole, which also checks their order. These services are
 * static, so the engine is reset before and after each test.
 */
using System.IO;
using System.Threading;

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
        // Asked for before Initialize, so it reports a failure and shows nothing; this is the
        // first entry in the list.
        Ads.Show("early");
        Ads.Initialize("game");
        // Initialize only takes effect with the next frame, so callers have to wait for
        // IsInitialized.
        Assert.False(Ads.IsInitialized);
        Runtime.Frame();
        Assert.True(Ads.IsInitialized);
        Assert.True(Ads.IsReady("a"));
        Assert.False(Ads.IsReady(""));

        Ads.Show("a");
        // One video at a time: while "a" runs, no other placement is ready.
        Assert.False(Ads.IsReady("b"));
        // 160 frames are about 5.3 seconds, long enough for the video to end by itself and take
        // its scene object away.
        for (int i = 0; i < 160; i++) Runtime.Frame();
        Assert.Null(SceneObject.Find("advertisement"));
        Ads.Show("b");
        // Pressing the button before the end is what turns the result into Skipped instead of
        // Finished.
        SceneObject.Find("advertisement")!.GetInChildren<Button>()!.Clicked.Invoke();
        Runtime.Frame();
        Assert.Equal(["failed", "started a", "Finished a", "started b", "Skipped b"], heard);
    }

    [Fact]
    public void ABannerIsLoadedAFrameAfterItWasAskedFor()
    {
        Ads.ShowBanner("a");
        Assert.False(Ads.IsBannerLoaded);
        Runtime.Frame();
        Assert.True(Ads.IsBannerLoaded);
        Assert.True(Ads.IsBannerVisible);
        // Hiding keeps the banner loaded; only destroy unloads it as well.
        Ads.HideBanner();
        Assert.True(Ads.IsBannerLoaded);
        Assert.False(Ads.IsBannerVisible);
        Ads.HideBanner(destroy: true);
        Assert.False(Ads.IsBannerLoaded);
    }

    [Fact]
    public void PushTokensArriveOnTheMainThread()
    {
        var check = Push.Check();
        Assert.False(check.IsDone);
        Runtime.Frame();
        Assert.True(check.IsDone);
        // The check completes here with an error text, so being done does not mean that it
        // succeeded.
        Assert.NotEqual("", check.Error);

        int thread = 0;
        string? token = null;
        Push.TokenReceived += t => (token, thread) = (t, Environment.CurrentManagedThreadId);
        var other = new Thread(() => Push.ReceiveToken("t"));
        other.Start();
        // Join makes sure ReceiveToken has returned. The token is still null then, which proves
        // that it was queued and not handed over on the other thread.
        other.Join();
        Assert.Null(token);
        Runtime.Frame();
        // The handler notes the thread it ran on, and that has to be the one that called
        // Runtime.Frame.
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
        // Each of these was changed above, so the expected values are the defaults a reset brings
        // back, and the registered scene is gone.
        Assert.Equal(("", 1, "1.0.0", false), (Browser.LastAddress, Time.Scale, AppInfo.Version, Scenes.CanLoad("Home")));
    }

    private sealed class Plugin : NativePlugin
    {
        /// <summary>
        /// Answers with the method's name and the number of arguments, so "m" with two arguments
        /// gives "m2" and a test can see that both came through.
        /// </summary>
        public override object? Call(string method, params object?[] arguments) => method + arguments.Length;
    }

    /// <summary>
    /// Its methods are called by name from Send; renaming them breaks the test without a compiler
    /// error.
    /// </summary>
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
        // What is registered is a factory. Both Create and CallStatic need it, and both gave null
        // before.
        NativeBridge.Register("x", static () => new Plugin());
        Assert.Equal("m2", NativeBridge.Create("x")!.Call("m", 1, "a"));
        Assert.Equal("m0", NativeBridge.CallStatic("x", "m"));

        var receiver = new SceneObject("here").Add<Receiver>();
        NativeBridge.Send("here", "OnAnswer", "a");
        // A message to an object that does not exist is dropped without an exception.
        NativeBridge.Send("nowhere", "OnAnswer", "b");
        Runtime.Frame();
        Assert.True(receiver.Owner.Send("Handle"));
        Assert.False(receiver.Owner.Send("Missing", "x"));
        // The name matches but a number is no string, so nothing is called and Send says false.
        // Heard therefore stays at "a!".
        Assert.False(receiver.Owner.Send("OnAnswer", 5));
        Assert.Equal("a!", receiver.Heard);
    }

    [Fact]
    public void WhatIsSharedIsCopiedAndAPictureKept()
    {
        if (!OperatingSystem.IsLinux()) return;
        string home = Path.Combine(Files.PrivateFolder, "home"), picture = Path.Combine(Files.PrivateFolder, "result.png");
        string? before = Environment.GetEnvironmentVariable("HOME");
        Files.Write(picture, [1, 2, 3]);
        try
        {
            // Pictures are saved below HOME. Pointing it into the private folder keeps the user's
            // own folders untouched and lets the listing find only what this test shared.
            Environment.SetEnvironmentVariable("HOME", home);
            AppInfo.Name = "Test";
            Share.Show("text", "https://example.org", picture);
            Assert.Equal("text\nhttps://example.org", Window.Clipboard);
            Assert.Equal([1, 2, 3], Files.Read(Assert.Single(Files.List(home, subfolders: true)))!);
            Assert.Equal(["Ready to share", "The picture is in your Pictures, its text is copied."], Note());
            Thread.Sleep(2); // players need longer for the next one
            Share.Show("text", "", picture);
            // The same picture shared twice leaves two files, so the second has not replaced the
            // first.
            Assert.Equal(2, Files.List(home, subfolders: true).Length);

            // With no picture to be read, sharing falls back to the text alone and the note says
            // so.
            Share.Show("text", "", Path.Combine(home, "missing.png"));
            Runtime.Frame();
            Assert.Equal(["Copied", "Paste it wherever you like."], Note());
            // The note removes itself within 200 frames, about 6.7 seconds.
            for (int i = 0; i < 200; i++) Runtime.Frame();
            Assert.Null(SceneObject.Find("note"));
        }
        finally
        {
            AppInfo.Name = "";
            // The variable belongs to the whole process, so it is put back even when an assertion
            // fails. A null value removes it again.
            Environment.SetEnvironmentVariable("HOME", before);
        }

        // Fails if there is no note; otherwise gives its texts in the order of the hierarchy, the
        // heading first.
        static IEnumerable<string> Note()
        {
            var texts = new List<Text>();
            SceneObject.Find("note")!.GetAllInChildren(texts);
            return texts.ConvertAll(static text => text.Content);
        }
    }
}
