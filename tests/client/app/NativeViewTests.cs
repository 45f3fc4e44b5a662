/*
 * Checks the components that pass their work to native plugins, without a device. The constructor
 * registers a recording Plugin under each of four names, and a call to one of them becomes a line
 * of text in calls. Messages in the other direction are played with NativeBridge.Send, which names
 * the receiving object, and take a frame to arrive. The lists are static and so outlive a test:
 * the constructor, which xUnit runs before each test, empties calls and made, while front is
 * cleared by the test that reads it.
 */
namespace ClientTests.App;

public class NativeViewTests : TestWorld
{
    private static readonly List<string> calls = [];
    private static readonly List<Plugin> made = [];

    /// <summary>Numbers of the views that were moved to the front. Views are numbered as they are made.</summary>
    private static readonly List<int> front = [];

    private sealed class Plugin(string name) : NativePlugin
    {
        public override object Call(string method, params object[] arguments)
        {
            // The place in made is the view's number, because the factory adds each plugin as it
            // creates it.
            if (method == "MoveToFront") front.Add(made.IndexOf(this));
            // Of a pixel array only the first pixel is written, in hexadecimal, and null becomes
            // "none".
            calls.Add($"{name}.{method}({string.Join(", ", arguments.Select(static a => a is int[] pixels ? pixels[0].ToString("X") : a ?? "none"))})");
            // Whatever the method, the answer is the same; the test of getAppVersion reads it
            // back.
            return "2.0";
        }
    }

    public NativeViewTests()
    {
        foreach (string name in (string[])["QolButtonView", "QolImageView", "QolWebView", "QolPushNotice"])
            NativeBridge.Register($"jp.brackwater.quoll.{name}Plugin", () =>
            {
                made.Add(new Plugin(name[3..]));
                return made[^1];
            });
        calls.Clear();
        made.Clear();
    }

    /// <summary>
    /// On a screen of 1334 by 1000 the area of 1334 by 750 keeps its size and leaves 250 rows, 125
    /// of them above it; a y of -50 then lies at 175. On 2000 by 750 it leaves 666 columns, 333 on
    /// the left.
    /// </summary>
    [Theory]
    // The area is fitted into the screen, and counts upward from its upper left corner.
    [InlineData(1334, 1000, 0, 0, 0, 125)]
    [InlineData(1334, 1000, 100, -50, 100, 175)]
    [InlineData(2000, 750, 0, 0, 333, 0)]
    public void AViewLiesWhereItsObjectDoes(int width, int height, float x, float y, float screenX, float screenY)
    {
        Screen.Resize(width, height);
        var view = new SceneObject("view").Add<QolImageView>();
        (view.manualWidth, view.manualHeight) = (1334, 750);
        Frames(1);
        view.SetPosition(x, y);
        Assert.Equal((screenX, screenY), (view.screenX, view.screenY));
        // Margins are left, top, right and bottom in pixels of the screen, so the width loses 10 +
        // 30 and the height 20 + 40.
        view.SetMargins(10, 20, 30, 40);
        Assert.Equal((10, 20, width - 40, height - 60), (view.screenX, view.screenY, view.screenW, view.screenH));
    }

    [Fact]
    public void HigherViewsAreMovedToTheFrontLast()
    {
        var views = Enumerable.Range(0, 3).Select(i => new SceneObject("view " + i).Add<QolImageView>()).ToArray();
        Frames(1);
        views[0].SetDepth(5);
        views[1].SetDepth(1);
        // Forgets the moves of the first two calls, so that only the order after the last one is
        // compared: depths 1, 3 and 5 belong to views 1, 2 and 0.
        front.Clear();
        views[2].SetDepth(3);
        Assert.Equal([1, 2, 0], front);
        EngineObject.Destroy(views[0].Owner);
        // The destroyed view must have left the order by the next SetDepth, or its number would
        // turn up again.
        Frames(1);
        front.Clear();
        views[1].SetDepth(9);
        Assert.Equal([2, 1], front);
    }

    [Fact]
    public void AButtonSendsItsPicturesAndHearsOfClicks()
    {
        var button = new SceneObject("shop").Add<QolButtonView>();
        var picture = new Texture2D(2, 1);
        // The plugin gets alpha first: red with an alpha of 127 arrives as 7FFF0000.
        picture.SetPixels([new Color32(255, 0, 0, 127), default]);
        // The empty place 0 is skipped, and the picture keeps its index of 1 in the call.
        button.textureArray[1] = picture;
        int clicks = 0;
        button.cbClick = () => clicks++;
        Frames(1);
        Assert.Equal(["ButtonView.SetTexture(1, 7FFF0000, 2, 1)", "ButtonView.Init(shop)"], calls.Take(2));
        NativeBridge.Send("shop", "OnClick", "");
        Frames(1);
        Assert.Equal(1, clicks);
        Assert.False(button.InitAndSettings([], [], 0, 0, show: true));

        // A picture without a rectangle is sent as well.
        var plain = new SceneObject("plain").Add<QolButtonView>();
        (plain.textureArray, plain.textureRectArray) = ([picture], []);
        calls.Clear();
        Frames(1);
        Assert.Equal(["ButtonView.SetTexture(0, 7FFF0000, 2, 1)", "ButtonView.Init(plain)"], calls.Take(2));
    }

    [Fact]
    public void AWebViewTakesOneCharacterAFrame()
    {
        var view = new SceneObject("news").Add<QolWebView>();
        Frames(1);
        Assert.Contains("WebView.LoadURL(about:blank)", calls);
        calls.Clear();
        Input.Type("abc");
        // The three letters are typed at once, so it takes three frames until the last is passed
        // on. Backspace goes out as a key event, not as a character.
        Frames(3);
        Input.Press(Key.Backspace);
        Frames(1);
        Assert.Equal(["WebView.PushStrKeyEvent(a)", "WebView.PushStrKeyEvent(b)", "WebView.PushStrKeyEvent(c)", "WebView.PushKeyEvent(67)"], calls);
        // There is no call of its own for scripts: they travel as a javascript: address through
        // LoadURL.
        view.EvaluateJS("go()");
        Assert.Equal("WebView.LoadURL(javascript:go())", calls[^1]);
    }

    [Fact]
    public void TheDeviceRegistersForNotices()
    {
        var notices = new SceneObject("notices").Add<NotificationManager>();
        string id = "";
        notices.callBackRegistrationID = found => id = found;
        notices.GetRegistrationID("key");
        // Plays the device's reply, addressed to the object and method that were named in the
        // gcmRegister call.
        NativeBridge.Send("notices", "CallBackRegistrationID", "device 7");
        Frames(1);
        Assert.Equal("device 7", id);
        NotificationManager.SetDailyNotification("Come back", "The tide is in", 18, 30, 1, 0);
        Assert.Equal(["PushNotice.gcmRegister(key, notices, CallBackRegistrationID)", "PushNotice.showDailyNotification(Come back, The tide is in, 18, 30, 1, 0)"], calls);
        // Comes after the comparison of calls, because asking the plugin adds a line to them.
        Assert.Equal("2.0", notices.getAppVersion());
    }
}
