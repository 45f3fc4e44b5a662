/*
 * Checks how events travel from a page through its hooks, to other contexts and into page changes.
 * The constructor builds a Main and a System scene, goes to Home and empties the log, so a test
 * starts with Home at rest. Hooks set through On run at the step they are named after, and Told
 * hands out the steps logged since its last call. A test sends, posts or delivers an event, lets
 * frames pass and compares the log. Log and hooks are static members of PageWorld.
 */
namespace FrameworkTests.Pages;

/// <summary>How pages handle, hold and drop events.</summary>
public sealed class PageEventTests : IDisposable
{
    private readonly PageWorld world = new(
        PageWorld.Scene("Main", PageWorld.Page("Home", "ToShop Shop"), PageWorld.Page("Shop", "ToBack [BACK]"), PageWorld.Page("Other")),
        PageWorld.Scene("System", PageWorld.Page("Message")));

    private readonly TestPage home;

    public PageEventTests()
    {
        world.Go("Home");
        home = world.Normal.FindPage<TestPage>();
        PageWorld.Told.Clear();
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Reading empties the shared log, so an assertion covers just the steps since the previous
    /// call. Calls that ignore the result throw earlier steps away.
    /// </summary>
    private static string Told()
    {
        string told = string.Join(", ", PageWorld.Told);
        PageWorld.Told.Clear();
        return told;
    }

    /// <summary>
    /// The key is the text the log shows for that step, such as "Home event:ToShop". Hooks have to
    /// return something, so the action is wrapped and yields null.
    /// </summary>
    private static void On(string hook, Action<PageBase, PageEvent> act) => PageWorld.Acts[hook] = (page, ev) =>
    {
        act(page, ev);
        return null;
    };

    [Fact]
    public void AnEventWaitsForItsPage()
    {
        // An event passes two steps, event and then ask. Both hooks make the page busy, so it must
        // be freed twice before the change to Shop begins.
        On("Home event:ToShop", static (page, _) => page.Busy());
        On("Home ask:ToShop", static (page, _) => page.Busy());
        Assert.True(home.SendEvent("ToShop"));
        Assert.Equal("Home event:ToShop", Told());
        // Others are dropped meanwhile, and don't take its place.
        Assert.False(home.SendEvent("ToBack"));
        home.OnReceive(PageEvent.Get(null, "ToBack"));
        // This goes on to the ask step, whose hook makes the page busy again, so no change has
        // begun yet.
        home.Unbusy();
        Assert.Equal("Home ask:ToShop", Told());
        Assert.False(world.Normal.isChanging);
        home.Unbusy();
        Assert.True(world.Normal.isChanging);
        world.Settle();
        Assert.Equal("Home Shop", world.Stack);
    }

    [Fact]
    public void AHandledEventGoesNoFurther()
    {
        // A page that handles the event ends it after the first step: no ask line follows.
        home.IsHandling = true;
        home.SendEvent("ToShop");
        Assert.Equal("Home event:ToShop", Told());
        home.IsHandling = false;
        home.SendEvent("Nothing");
        Assert.Equal("Home event:Nothing, Home ask:Nothing", Told());
        Assert.False(world.Normal.isChanging);

        // The exception ends up in the error log instead of reaching the sender, and must not
        // leave the pages waiting for an unfinished event.
        On("Home event:ToShop", static (_, _) => throw new InvalidOperationException("broken"));
        home.SendEvent("ToShop");
        Assert.Contains("broken", LoggedErrors.TakeOne());
        Assert.True(world.Pages.isQuiet);
    }

    [Fact]
    public void PostedEventsComeOneAFrame()
    {
        home.PostEvent("one");
        home.PostEvent("ToShop");
        home.PostEvent("three");
        // Posting delivers nothing at once, but input is already blocked while the queue holds
        // events.
        Assert.Equal("", Told());
        Assert.True(UISystemManager.instance.isSystemBlocking);
        Runtime.Frame();
        Assert.Equal("Home event:one, Home ask:one", Told());
        world.Settle();
        // The last one waited for the change to end.
        Assert.EndsWith("Shop start, Home event:three, Home ask:three", Told());
        Assert.False(UISystemManager.instance.isSystemBlocking);
    }

    /// <summary>
    /// The part after "&gt;" names the receiving context. Another context gets the name without
    /// that part; the sender's own context and an unknown one leave the event with Home, under its
    /// full name.
    /// </summary>
    [Theory]
    [InlineData("Hello>System", "Message event:Hello, Message ask:Hello")]
    [InlineData("Hello>Normal", "Home event:Hello>Normal, Home ask:Hello>Normal")]
    [InlineData("Hello>Nobody", "Home event:Hello>Nobody, Home ask:Hello>Nobody")]
    public void EventsFindOtherContexts(string name, string told)
    {
        world.System.Change("Message");
        while (world.System.isChanging) Runtime.Frame();
        // Drops what opening Message has logged.
        Told();
        home.SendEvent(name);
        Assert.Equal(told, Told());
    }

    [Fact]
    public void NoticesWaitUntilAllIsQuiet()
    {
        world.Normal.Change("Shop");
        // Flags set during the change are merged, 1 | 4 = 5, and arrive as one notice.
        world.Pages.SetNotifyFlags(1);
        world.Pages.SetNotifyFlags(4);
        world.Settle();
        Told();
        // More frames than needed, to show that a notice is not repeated.
        for (int i = 0; i < 3; i++) Runtime.Frame();
        // Each page is notified once, the top one first. A page that fails doesn't stop the others.
        Assert.Equal("Shop notify5, Home notify5", Told());
        On("Shop notify1", static (_, _) => throw new InvalidOperationException("broken"));
        world.Pages.SetNotifyFlags(1);
        Runtime.Frame();
        Assert.Equal("Shop notify1, Home notify1", Told());
        Assert.Contains("broken", LoggedErrors.TakeOne());
    }

    [Fact]
    public void TheBackKeyReachesAllContexts()
    {
        Input.Press(Key.Escape);
        Runtime.Frame();
        Assert.Equal("Home event:BACK_KEY, Home ask:BACK_KEY", Told());
        // A busy page does not get the key.
        home.Busy();
        Input.Press(Key.Escape);
        Runtime.Frame();
        Assert.Equal("", Told());
    }

    [Fact]
    public void AScriptPlaysOnItsOwn()
    {
        bool isDone = false;
        On("Shop event:last", static (_, _) => { });
        // The entry without a name sends no event, and the script goes on past it to ToShop.
        world.Normal.PlayAutoEvents(
        [
            new() { eventName = "first", eventID = 3 }, new(), new() { eventName = "ToShop" }, new() { eventName = "last" },
        ], () => isDone = true);
        // A script started while another one plays is ignored: "never" is missing from the log
        // below.
        world.Normal.PlayAutoEvents([new() { eventName = "never" }]);
        // The limit of 60 frames turns a script that hangs into a failed assertion instead of an
        // endless loop.
        for (int i = 0; i < 60 && !isDone; i++)
        {
            Assert.True(UISystemManager.instance.isSystemBlocking);
            Runtime.Frame();
        }
        Assert.True(isDone);
        var told = PageWorld.Told.Where(static line => line.Contains("event:")).ToArray();
        Assert.Equal(["Home event:first", "Home event:ToShop", "Shop event:last"], told);
        Assert.True(world.Pages.isQuiet);
    }

    [Fact]
    public void TextsComeFromTheDefinition()
    {
        home.hierarchyData.pageData.strings =
        [
            new() { key = "STR_Title", text = "Hello" }, new() { key = "TWO", text = "{0} of {1}" }, new() { key = "BRACE", text = "{oops" },
        ];
        // The object's name is the key of its text. A key without a definition shows up as
        // question marks with the name.
        var title = new SceneObject("STR_Title").Add<Text>();
        var unknown = new SceneObject("STR_Nobody").Add<Text>();
        foreach (var text in new[] { title, unknown }) text.Transform.SetParent(home.Transform, keepWorld: false);
        home.SetupTextComponents(home.Owner);
        Assert.Equal(("Hello", "??? (STR_Nobody)"), (title.Content, unknown.Content));
        // Placeholders are filled in only if arguments are given. A text that is no valid format
        // comes back as it is, and an unknown key gives an empty string.
        Assert.Equal("2 of 5", home.GetString("TWO", "2", "5"));
        Assert.Equal("{0} of {1}", home.GetString("TWO"));
        Assert.Equal(("{oops", ""), (home.GetString("BRACE", "x"), home.GetString("NONE", "x")));
    }

    [Fact]
    public void ArgumentsAndControls()
    {
        var ev = PageEvent.Get(home.Owner, "[YES]", 4);
        ev.strings.Add("one");
        // An index past the end gives an empty string or 0 instead of an exception.
        Assert.Equal(("one", "", 0), (ev.GetString(0), ev.GetString(3), ev.GetInt(0)));
        Assert.Null(((PageEvent)null).GetObject(0));
        Assert.True(ev.isSpecial);
        Assert.True(ev.isOkOrYes);
        Assert.False(PageEvent.IsSpecial(""));
        Assert.False(PageEvent.IsSpecial("a["));

        // The "_cc" command marks bit 28 as used, with the value 0. The "cc" command and the null
        // entry leave no trace.
        ev.SetChangeControlFlag([new CommandData("_cc", "28", "0"), new CommandData("cc", "5", "1"), null]);
        Assert.Equal((1 << 28, 0), (ev.changeControlUseFlags, ev.changeControlFlags));
        // OpenUI is marked as used, so its stored 0 wins over the default of true. KeepFadeOut is
        // not marked and gets the default.
        Assert.False(ev.GetChangeControlFlag(PageEvent.ChangeControlType.OpenUI, true));
        Assert.True(ev.GetChangeControlFlag(PageEvent.ChangeControlType.KeepFadeOut, true));

        // A second reference is kept because Release takes the variable by ref; through it the
        // emptied fields can be read.
        var again = ev;
        PageEvent.Release(ref ev);
        Assert.Equal((null, 0, 0, 0), (again.name, again.strings.count, again.changeControlUseFlags, again.id));

        // "no" is not a number and reads as 0, and a vector may have just two parts.
        var command = new CommandData("x", "12", "1.5,2", "no");
        Assert.Equal((12, 0, 1.5f, ""), (command.GetInt(0), command.GetInt(2), command.GetVector3(1).X, command.GetString(5)));
    }

    /// <summary>Whatever waits behind it: a page change, events, a script.</summary>
    [Fact]
    public void ADialogCanAlwaysBeAnswered()
    {
        string answer = "";
        world.Pages.OpenSystemPage("Message", ev => answer = ev.name, null);
        while (world.System.isChanging) Runtime.Frame();
        home.SendEvent("ToShop");
        home.PostEvent("late");
        world.Normal.PlayAutoEvents([new() { eventName = "last" }]);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.True(world.Normal is { isChanging: true, isEventPosting: true, isAutoEventPlaying: true });
        // The work waiting behind the dialog would block input, and then nobody could press its
        // button. Blocking returns below, once the dialog has gone.
        Assert.False(UISystemManager.instance.isSystemBlocking);

        Assert.True(world.System.SendEvent("[OK]"));
        while (world.System.isActive) Runtime.Frame();
        Assert.True(UISystemManager.instance.isSystemBlocking);
        world.Settle();
        Assert.Equal(("[OK]", "Home Shop"), (answer, world.Stack));
        Assert.Contains("Home event:late", PageWorld.Told);
        Assert.Contains("Shop event:last", PageWorld.Told);
    }

    [Fact]
    public void NewsComesInItsOrder()
    {
        // While the page is busy, "in" is held and not dropped. "out" comes after the release but
        // must not overtake it.
        home.Busy();
        home.DeliverEvent("in");
        home.Unbusy();
        home.DeliverEvent("out");
        world.Settle();
        home.DeliverEvent("now");
        Assert.Equal(["in", "out", "now"], PageWorld.Told.Where(static line => line.Contains("event:")).Select(static line => line.Split(':')[1]));
    }

    [Fact]
    public void APageMayGoWhileItHoldsEvents()
    {
        home.PostEvent("late");
        // Home now holds two events when it is destroyed: "late" in the queue and "now" halfway
        // through its steps. Neither may keep the pages from being quiet, nor fail in the next
        // frame.
        On("Home event:now", static (page, _) => page.Busy());
        home.SendEvent("now");
        EngineObject.DestroyNow(home.Owner);
        Assert.True(world.Pages.isQuiet);
        Runtime.Frame();
    }
}
