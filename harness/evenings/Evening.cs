using Servers.Matches;

namespace Harness;

/// <summary>
/// An evening at random: a player is led through the pages of the game by chance, beside friends who are played by packets. Whatever
/// they do, he must see what the servers know, find a way into a match within a minute, and be paid once for each match.
/// </summary>
public sealed class Evening : IDisposable
{
    /// <summary>Seconds of the game's time.</summary>
    private const int Length = 600, WayIntoMatch = 60, LongestRest = 60, TimeToNotice = 5;

    internal const string End = "The evening is over.";

    private static readonly string[] friendNames = ["Ben", "Cleo"];

    /// <summary>What the player may press, and how much he likes it.</summary>
    private static readonly (string Page, string Event, int Weight)[] presses =
    [
        ("HomeTop", HomeTop.RankMatchEvent, 1), ("HomeTop", HomeTop.ToMultEvent, 8),
        ("MultTop", MultTop.JoinEvent, 8), ("MultTop", MultTop.ToCreateRoomEvent, 4), ("MultTop", MultTop.ToInputPasswordEvent, 3),
        ("MultTop", MultTop.UpdateListEvent, 2), ("MultTop", Page.ToBackEvent, 1),
        ("MultCreateRoom", MultCreateRoom.ToCreateEvent, 6), ("MultCreateRoom", Page.ToBackEvent, 1),
        ("MultInputPassword", MultInputPassword.ToSendEvent, 6), ("MultInputPassword", Page.ToBackEvent, 1),
        ("MultRoom", MultRoom.ReadinessEvent, 3), ("MultRoom", MultRoom.JoinBotEvent, 3), ("MultRoom", Page.ToBackEvent, 1), ("MultRoom", null, 12),
        ("InGameTop", null, 40), ("InGameTop", InGameTop.RetireEvent, 1),
        ("SystemConfirm", PageEvent.Yes, 1), ("SystemConfirm", PageEvent.No, 1),
    ];

    private readonly GameWorld game;
    private readonly Random random;
    private readonly Action<string> tell;
    private readonly List<string> faults = [];
    private readonly ChanceFriend[] friends;
    private readonly Accounts accounts;
    private readonly Company company;
    private readonly int player;
    private ScriptedPerson person;
    private InGameTop match;
    private double offlineUntil;

    private Evening(int seed, Action<string> tell)
    {
        random = new Random(seed);
        Log.Written += OnLog;
        game = new GameWorld(seed) { WaitsForAnswers = true };
        this.tell = text => tell($"{game.Rooms.Now - 1_700_000_000,4:0}  {text}");
        game.World.Clock = () => DateTime.UnixEpoch.AddSeconds(game.Rooms.Now).ToLocalTime();
        game.PlanIsland(static plan => plan);
        game.Rooms.Rules = MatchRules.Default with
        {
            Length = 30 + random.Next(60),
            RaftShare = Pick(0.001f, 0.05f, 1),
            DrifterHealth = Pick(8, 120),
            DownTime = Pick(3, 30),
            Departure = Pick(2, 15),
        };
        game.BeginAtHome(static player => (player.User.level, player.User.tutorial_flg) = (6, 4095));
        player = UserManager.instance.userId;
        accounts = new Accounts(game, player, faults);
        company = new Company(game, faults);
        friends = [.. friendNames.Take(random.Next(4) == 0 ? 1 : 2).Select((name, i) => new ChanceFriend(game, name, seed * 10 + i, this.tell, faults))];
        game.Faults.Spoil = _ => IsOffline ? HangUp : null;
        game.BeforeFrame = PlayAll;
    }

    /// <summary>Returns what went wrong, or null.</summary>
    public static string Play(int seed, Action<string> tell)
    {
        Evening evening = null;
        try
        {
            evening = new Evening(seed, tell);
            evening.Play();
            return null;
        }
        catch (Exception exception)
        {
            evening?.tell("Something is wrong.");
            return exception is Fault ? exception.Message : exception.ToString();
        }
        finally
        {
            evening?.Dispose();
        }
    }

    public void Dispose()
    {
        Log.Written -= OnLog;
        foreach (var friend in friends) friend.Dispose();
        game.Dispose();
    }

    private double Now => game.Rooms.Now;
    private bool IsOffline => Now < offlineUntil;

    /// <summary>He can act in a match.</summary>
    private static bool IsPlaying => InGameManager.instance is { isGameStart: true, isDirectionStartCountDown: false, recvResultNotice: null } && InGameTop.current != null;

    private static bool IsGhost => IsPlaying && PlayerManager.instance.selfPlayer is { isDead: true };

    /// <summary>The page on top takes input. A dialog does so whatever the network does.</summary>
    private static bool IsAtRest => GameWorld.TopContext is { isBusyTotal: false } context && !UISystemManager.instance.isSystemBlocking
        && (context == PageManager.instance.systemContext || NetworkManager.isoc is not { isBusy: true });

    private void Play()
    {
        int calm = Pick(8, 25, 80);
        for (double end = Now + Length; Now < end;)
        {
            if (random.Next(8) > 0) Rest(); // sometimes he is hasty
            int choice = random.Next(calm);
            if (choice == 0) EndProgram();
            else if (choice == 1 && !IsOffline) BreakLine();
            else if (random.Next(40) == 0) Hurry();
            else Press();
            Wait(random.Next(4));
            Compare();
        }
        tell($"{End} {accounts}");
        offlineUntil = 0;
        EndProgram();
        GameWorld.ReachHome();
        accounts.Check();
        Check();
    }

    // ---- What the player does

    private void Press()
    {
        string page = GameWorld.TopPage;
        if (page == "MultInputPassword") TypeNumber();
        var offered = presses.Where(press => press.Page == page && (press.Event == null || GameWorld.Offers(press.Event))).ToArray();
        if (offered.Length == 0)
        {
            if (GameWorld.CloseTopPage()) tell($"{page}: goes on");
            return;
        }
        // He would rather not sail alone.
        if (page == "MultRoom" && RoomManager.instance.roomMemeber.Count(static member => member.userid > 0) < 2 && random.Next(5) > 0) return;
        int choice = random.Next(offered.Sum(static press => press.Weight));
        string sends = offered.First(press => (choice -= press.Weight) < 0).Event;
        if (sends == null) return;
        int? row = null;
        if (sends == MultTop.JoinEvent)
        {
            // Friends stand above the rooms of bots.
            int[] rows = [.. Enumerable.Range(0, 9).Where(static row => RoomManager.instance.GetRoomInfo(row) != null && GameWorld.Offers(MultTop.JoinEvent, row))];
            row = rows[random.Next(3) > 0 ? 0 : random.Next(rows.Length)];
        }
        if (sends == MultCreateRoom.ToCreateEvent) PageManager.instance.normalContext.FindPage<MultCreateRoom>().cmp_RoomEntranceType.Value = random.Next(2);
        tell($"{page}: {sends}{(row is { } place ? $" {RoomManager.instance.GetRoomInfo(place).ownerName}" : "")}");
        GameWorld.Tap(sends, row);
    }

    private void TypeNumber()
    {
        var rooms = game.Rooms.Rooms.Where(static room => room.Order.worker_type == WorkerType.FreePlay).ToList();
        PageManager.instance.normalContext.FindPage<MultInputPassword>().cmp_RoomPasswordInputField.Text = $"{(rooms.Count > 0 ? rooms[random.Next(rooms.Count)].Order.offerid : 12345)}";
        GameWorld.Frame();
    }

    private void BreakLine()
    {
        int seconds = OutageOf(random);
        tell($"The line breaks for {seconds} s.");
        offlineUntil = Now + seconds;
        accounts.Forget();
        if (NetworkManager.isConnectedAct) GameWorld.CutOff();
    }

    /// <summary>How long a line is broken, in seconds.</summary>
    internal static int OutageOf(Random random) => 1 + random.Next(random.Next(3) == 0 ? 90 : 20);

    private void EndProgram()
    {
        tell("The program ends and starts again.");
        if (NetworkManager.isConnectedAct) GameWorld.CutOff();
        accounts.Forget();
        game.Start(isKilled: true);
    }

    /// <summary>Wherever he is, what the pages offer brings him into a match within a minute.</summary>
    private void Hurry()
    {
        if (IsOffline || IsPlaying && !IsGhost) return;
        tell("He wants to play now.");
        double end = Now + WayIntoMatch, next = 0;
        while (!IsPlaying || IsGhost)
        {
            if (Now > end) throw new Fault($"He isn't in a match after {WayIntoMatch} s: \"{GameWorld.TopPage}\" is open.");
            GameWorld.Frame();
            if (!IsAtRest || Now < next) continue;
            next = Now + 0.5;
            string page = GameWorld.TopPage;
            if (GameWorld.CloseTopPage()) continue;
            string press = page switch
            {
                "HomeTop" => HomeTop.RankMatchEvent,
                "InGameTop" when IsGhost => InGameTop.RetireEvent,
                "SystemConfirm" => PageEvent.Yes,
                "MultRoom" when GameWorld.Offers(MultRoom.JoinBotEvent) => MultRoom.JoinBotEvent,
                "MultRoom" when RoomManager.instance.isJoinRankMatch => null,
                "MultRoom" or "MultTop" or "MultCreateRoom" or "MultInputPassword" => Page.ToBackEvent,
                _ => null,
            };
            if (press == null || !GameWorld.Offers(press)) continue;
            tell($"{page}: {press}");
            GameWorld.Tap(press);
        }
    }

    // ---- What must hold

    /// <summary>Each page takes input sooner or later.</summary>
    private void Rest()
    {
        for (double end = Now + LongestRest; !IsAtRest; GameWorld.Frame())
            if (Now > end && !IsOffline) throw new Fault($"\"{GameWorld.TopPage}\" has taken no input for {LongestRest} s.");
    }

    /// <summary>What the page shows is what the servers know, a second later at most.</summary>
    private void Compare()
    {
        Dictionary<string, string> differences = null;
        for (double end = Now + 1.2; Now < end && differences is not { Count: 0 }; Wait(0.2f))
        {
            var seen = PageTruth.Compare(game, player);
            differences = differences == null ? seen : seen.Where(fact => differences.ContainsKey(fact.Key)).ToDictionary();
        }
        if (Now > offlineUntil + TimeToNotice) faults.AddRange(differences.Values);
        Check();
    }

    private void Check()
    {
        if (faults.Count > 0) throw new Fault(string.Join("\n", faults));
    }

    private void Wait(float seconds)
    {
        for (double end = Now + seconds; Now < end;) GameWorld.Frame();
    }

    private void PlayAll()
    {
        game.World.Players.Written.Wait(); // results wait for the disk, and no seed repeats its pace
        foreach (var friend in friends) friend.Play();
        accounts.Look(IsAtRest);
        company.Look();
        if (!IsPlaying) return;
        if (match != InGameTop.current) (match, person) = (InGameTop.current, new ScriptedPerson());
        person.Play();
    }

    private static System.Threading.Tasks.Task HangUp(Microsoft.AspNetCore.Http.HttpContext http, byte[] answer)
    {
        http.Abort();
        return System.Threading.Tasks.Task.CompletedTask;
    }

    private void OnLog(LogLevel level, string text)
    {
        if (level == LogLevel.Error) faults.Add("error: " + text);
    }

    private T Pick<T>(params T[] choices) => choices[random.Next(choices.Length)];

    private sealed class Fault(string text) : Exception(text);
}
