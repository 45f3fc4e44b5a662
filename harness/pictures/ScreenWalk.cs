using Servers;
using Servers.Matches;
using Servers.Players;
using static Harness.GameWorld;

namespace Harness;

/// <summary>
/// Takes a picture of every screen, in a window of any size. Where it goes stands in <see cref="ScreenRoads"/>; on its way home it also
/// takes the pages that the game opens by itself. Each picture is named after its page.
/// </summary>
public sealed class ScreenWalk : IDisposable
{
    /// <summary>What a button sends.</summary>
    public readonly record struct Press(string Event, int Id = 0)
    {
        public static implicit operator Press(string name) => new(name);
    }

    // Time for windows and rows to come in
    private const float Rest = 3;

    // Pictures and models reach the graphics card part by part.
    private const int DrawnFrames = 12;

    private readonly string folder;
    private readonly GameWorld game = new();
    private bool isDrawn;

    private ScreenWalk(string folder)
    {
        this.folder = folder;
        // Nobody sees the way, and drawing is slow without a graphics card.
        game.RunFrame = () => Runtime.Frame(isDrawn: isDrawn || Time.FrameCount % 10 == 0);
    }

    /// <param name="size">Such as 1334x750</param>
    /// <param name="only">A part of the event that leads there from home: no other screens are taken then.</param>
    public static void Take(string folder, string size, string only = "")
    {
        int[] sides = [.. size.Split('x').Select(int.Parse)];
        Window.Open("Screens", sides[0], sides[1], offscreen: true);
        using var walk = new ScreenWalk(folder);
        OtherGame.Prepare = static (_, _) => { }; // the title offers games with friends
        if (only != "")
        {
            var roads = Array.FindAll(ScreenRoads.FromHome, road => road.Way.Any(press => press.Event.Contains(only)));
            if (roads.Length == 0) Console.WriteLine($"{nameof(ScreenRoads)} has no event {only}.");
            walk.game.BeginAtHome(player => ScreenRoads.Furnish(player, walk.game.World));
            walk.Visit("HomeTop", roads);
            return;
        }
        var shortMatch = MatchRules.Default with { Length = 80 };
        walk.Start();
        walk.Visit("HomeTop", ScreenRoads.FromFirstHome);
        walk.Change(ScreenRoads.LoseOnce);
        walk.Play("lost", shortMatch);
        walk.Change(ScreenRoads.Furnish);
        walk.Return();
        // With so many points for each piece the crew surely escapes.
        walk.game.PlanIsland(static plan => plan with { RepairWorth = 3, Weathers = [new(GlobalEventType.HeavyRain, 16, 24, 25, GlobalEventParameterType.Explosion)] });
        walk.Visit("HomeTop", ScreenRoads.FromHome);
        foreach (var (name, open) in ScreenRoads.ByChance)
        {
            open();
            walk.Photograph(name);
            GoBack("HomeTop");
        }
        walk.Play("escaped", MatchRules.Default);
        walk.Play("psychopath", shortMatch, isPsychopath: true);
    }

    public void Dispose() => game.Dispose();

    private void Start()
    {
        Reach("TitleTop");
        Visit("TitleTop", ScreenRoads.FromTitle);
        Begin();
        Reach("CreateUser");
        Photograph("");
        PageManager.instance.normalContext.FindPage<CreateUser>().input.Text = "Marisol";
        GameWorld.Take(CreateUser.CreateEvent);
        WalkHome("first");
    }

    /// <summary>Changes what the servers know about the player.</summary>
    private void Change(Action<Player, World> change)
    {
        lock (Servers.Program.Work) change(game.World.Players[UserManager.instance.userId], game.World);
    }

    /// <summary>The player starts the program again.</summary>
    private void Return()
    {
        game.Start();
        Reach("TitleTop");
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        WalkHome("");
    }

    private void Visit(string from, (string Name, Press[] Way)[] roads)
    {
        foreach (var (name, way) in roads)
        {
            foreach (var press in way)
            {
                Settle();
                TopContext.SendEvent(press.Event, press.Id);
            }
            Photograph(name);
            GoBack(from);
        }
    }

    /// <summary>Opens a page afresh, with nothing above it.</summary>
    private static void GoBack(string page)
    {
        var closing = PageManager.instance.Run(PageManager.instance.CloseDialogs());
        Until(() => closing.IsDone, "the end of all dialogs");
        var ev = PageEvent.Get();
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.DestroyAllPage, true);
        PageManager.instance.mainContext.Change(page, ev);
        PageEvent.Release(ref ev);
        Frame();
        if (page == "HomeTop") ReachHome();
        else Reach(page);
    }

    /// <summary>Home from a name, a title or a match, by all pages that stand in between.</summary>
    private void WalkHome(string name)
    {
        HashSet<string> seen = [];
        for (int quiet = 0; quiet < 10; quiet++)
        {
            Settle();
            if (TopPage != "HomeTop") quiet = 0;
            if (TopPage is not ("HomeTop" or "TitleTop") && seen.Add(TopPage))
            {
                Photograph(name);
                foreach (var (page, aside) in ScreenRoads.Beside)
                {
                    if (page != TopPage) continue;
                    Tap(aside);
                    Photograph(name);
                    TopContext.SendEvent(Page.ToBackEvent);
                    Settle();
                }
            }
            CloseTopPage();
            Frame();
        }
    }

    /// <summary>A whole match, its result and its rewards.</summary>
    private void Play(string name, MatchRules rules, bool isPsychopath = false)
    {
        game.Rooms.Rules = rules;
        OpenRoom();
        Sail(isPsychopath);
        Photograph(name, rest: 1);
        Reach("InGameTop");
        float start = Time.Now;
        Action act = isPsychopath ? new BotInSeat().Play : new ScriptedPerson().Play;
        var awaited = ScreenRoads.InMatch.ToList();
        while (TopPage != "InGameResult")
        {
            if (TopPage == "InGameTop") act();
            Frame();
            int next = InGameManager.instance == null ? -1 : awaited.FindIndex(moment => moment.IsThere(Time.Now - start));
            if (next < 0) continue;
            var (moment, _, opens) = awaited[next];
            awaited.RemoveAt(next);
            if (opens is not null) TopContext.SendEvent(opens);
            Photograph($"{name}-{moment}".TrimEnd('-'), rest: 0.5f);
            if (opens == InGameTop.MissionListEvent) TopContext.SendEvent(InGameTop.CloseMissionListEvent);
            else if (TopPage is "CraftMenu" or "InGameHelp") TopContext.SendEvent(PageEvent.Back); // a blow may have closed it
        }
        WalkHome(name);
    }

    private void Photograph(string name, float rest = Rest)
    {
        if (rest == Rest) Settle();
        for (float end = Time.Now + rest; Time.Now < end;) Frame();
        isDrawn = true;
        for (int i = 0; i < DrawnFrames; i++) Frame();
        isDrawn = false;
        string page = TopPage + (name == "" ? "" : "-" + name);
        Console.WriteLine(page);
        Capture.Save(Path.Combine(folder, page + ".png")).Wait();
    }

    private static void Settle()
    {
        for (int i = 0; i < 3; i++) Frame(); // a press takes effect in the next frame
        Until(static () => TopContext is { isBusyTotal: false } && !UISystemManager.instance.isSystemBlocking
            && NetworkManager.isoc is not { isBusy: true }, "a page at rest");
    }
}
