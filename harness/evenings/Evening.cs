using Servers.Matches;
using Servers.Players;

namespace Harness;

/// <summary>
/// An evening at random: a player is led through the pages of the game by chance, beside friends who are played by packets, one of whom hosts
/// the game. Whatever they do, he must see what the servers know, find a way into a match within a minute, and be paid once for each match.
/// </summary>
public sealed partial class Evening : IDisposable
{
    /// <summary>Seconds of the game's time.</summary>
    public const int Length = 600;

    private const int WayIntoMatch = 60, LongestRest = 60, LongestWeather = 12, MostLevel = 8;

    // Right some seconds after an outage: weather that it has held up lasts as much longer, others still see the player walk to where he is, and programs
    // notice that a room is gone when they say something there.
    private static readonly string[] late = ["weather", "own place x", "own place z", "room", "match"];

    internal const string End = "The evening is over.";

    private static readonly string[] friendNames = ["Ben", "Cleo"];

    private readonly GameWorld game;
    private readonly Random random;
    private readonly Action<string> tell;
    private readonly List<string> faults = [];
    private readonly ChanceFriend[] friends;
    private readonly Accounts accounts;
    private readonly Company company;
    private readonly Dictionary<int, Stage> islands;
    private readonly MatchRules rules;
    private readonly DateTime today = DateTime.Today.AddHours(12); // programs go by the clock of their device, too
    private readonly double begin;
    private readonly int player;

    /// <summary>One of so many steps goes wrong: a line breaks, a program ends.</summary>
    private readonly int calm;

    private bool isClosed;

    private Evening(int seed, Action<string> tell)
    {
        random = new Random(seed);
        Log.Written += OnLog;
        game = new GameWorld(seed) { WaitsForAnswers = true, RunFrame = static () => Runtime.Frame(isDrawn: Time.FrameCount % 10 == 0) };
        begin = game.Rooms.Now;
        this.tell = text => tell($"{Now - begin,4:0}  {text}");
        calm = Pick(30, 100, 300);
        islands = game.Rooms.Stages.Keys.ToDictionary(static id => id, static id => GameWorld.PlanStage(HastenWeather, id));
        rules = MatchRules.Default with
        {
            Length = 30 + random.Next(60),
            RaftShare = Pick(0.001f, 0.05f, 1),
            DrifterHealth = Pick(8, 120),
            DownTime = Pick(3, 30),
            Departure = Pick(2, 15),
            WeatherShift = 5,
        };
        accounts = new Accounts(game, faults);
        OpenGame();
        game.BeginAtHome(player =>
        {
            player.User.tutorial_flg = 4095;
            player.Give(new cache.RewardCommon { type = RewardType.UserExp, num = (int)UserLevelContainer.instance.Get(1 + random.Next(MostLevel)).need_total_exp }, 0);
        });
        ThisGame.AskHost = FindHost;
        player = UserManager.instance.userId;
        accounts.Begin(player);
        company = new Company(game, faults);
        friends = [.. friendNames.Take(random.Next(4) == 0 ? 1 : 2).Select((name, i) => new ChanceFriend(game, name, seed * 10 + i, calm, this.tell, faults))];
        game.BeforeFrame = PlayAll;
    }

    /// <summary>Returns what went wrong, or null.</summary>
    public static string Play(int seed, Action<string> tell, int length = Length)
    {
        Evening evening = null;
        try
        {
            evening = new Evening(seed, tell);
            evening.Play(length);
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

    private void Play(int length)
    {
        if (random.Next(2) == 0) Wait(random.Next(40)); // his friends begin without him
        for (double end = Now + length; Now < end;)
        {
            if (random.Next(8) > 0) Rest(); // sometimes he is hasty
            int choice = random.Next(calm);
            if (choice == 0) EndProgram();
            else if (choice == 1) BreakLine();
            else if (choice == 2 && random.Next(3) == 0) CloseGame();
            else if (random.Next(80) == 0) Hurry();
            else Press();
            Wait(random.Next(4));
            Compare();
        }
        tell($"{End} {accounts}");
        EndOutage();
        while (game.World.Lobby.IsInMatch(player)) GameWorld.Frame(); // its rewards wait for the next log-in
        EndProgram();
        GameWorld.ReachHome();
        accounts.Check();
        Check();
    }

    // ---- What must hold

    /// <summary>Each page takes input sooner or later.</summary>
    private void Rest(Action inEachFrame = null)
    {
        for (double end = Now + LongestRest; !IsAtRest; GameWorld.Frame())
        {
            inEachFrame?.Invoke();
            if (Now > end && !IsOffline) throw new Fault($"\"{GameWorld.TopPage}\" has taken no input for {LongestRest} s.");
        }
    }

    /// <summary>What the page shows is what the servers know, a second later at most.</summary>
    private void Compare()
    {
        Dictionary<string, string> differences = null;
        for (double end = Now + 1.2; Now < end && differences is not { Count: 0 }; Wait(0.2f))
        {
            var seen = PageTruth.Compare(game, player, accounts);
            differences = differences == null ? seen : seen.Where(fact => differences.ContainsKey(fact.Key)).ToDictionary();
        }
        faults.AddRange(differences.Where(fact => !IsOffline && Now > offlineUntil + (late.Contains(fact.Key) ? LongestWeather + 1 : 2)).Select(static fact => fact.Value));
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
        deadLine?.Look();
        if (Now >= offlineUntil) EndOutage();
        if (!isClosed) foreach (var friend in friends) friend.Play();
        accounts.Look(IsAtRest, IsOffline);
        company.Look();
        if (!IsPlaying) return;
        if (match != InGameTop.current) (match, person) = (InGameTop.current, new ScriptedPerson());
        person.Play();
    }

    private void OnLog(LogLevel level, string text)
    {
        if (level == LogLevel.Error) faults.Add("error: " + text);
    }

    // ---- The host's game

    private void OpenGame()
    {
        (game.Rooms.Stages, game.Rooms.Rules) = (islands, rules);
        game.World.Clock = () => today.AddSeconds(Now - begin);
        game.Invite();
        accounts.Watch();
    }

    /// <summary>The host closes his game, and opens it again after a while.</summary>
    private void CloseGame()
    {
        EndOutage();
        int seconds = OutageOf(random);
        tell($"The host closes the game for {seconds} s.");
        game.CloseServers();
        isClosed = true;
        accounts.Forget(); // a match that is broken off has no result
        foreach (var friend in friends) friend.GoAway(seconds);
        for (double end = Now + seconds; Now < end; Wait(random.Next(4)))
            if (random.Next(8) == 0) Press();
        game.OpenServers();
        OpenGame();
        (offlineUntil, isClosed) = (Now, false);
        tell("The host is back.");
    }

    private System.Collections.Generic.Dictionary<string, string> FindHost() => new() { ["login-address"] = game.Servers.Address };

    /// <summary>Matches are short here.</summary>
    private static StagePlan HastenWeather(StagePlan plan) =>
        plan with { Weathers = [.. plan.Weathers.Select(static (weather, i) => weather with { WarnAt = 10 + 25 * i, At = 16 + 25 * i, Length = LongestWeather })] };

    private T Pick<T>(params T[] choices) => choices[random.Next(choices.Length)];

    private sealed class Fault(string text) : Exception(text);
}
