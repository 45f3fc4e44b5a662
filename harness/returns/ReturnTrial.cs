using Servers.Matches;
using Fact = (string Text, float Number, float Tolerance);

namespace Harness;

/// <summary>
/// A match in which one player's connection is cut again and again. When he is back, he must see what a player sees who has
/// never left, and know of himself what the referee holds.
/// </summary>
public sealed class ReturnTrial : IDisposable
{
    private const int VisitorId = 2;

    /// <summary>In steps of about a metre.</summary>
    private const float Sight = 8;

    /// <summary>Seconds for which the screen is red after a blow.</summary>
    private const float BlowsShow = 2.5f;

    // A difference counts only if it stays, because packets may still be under way.
    private const int Looks = 6, FramesBetweenLooks = 6;

    private readonly GameWorld game;
    private readonly SecondGame second;
    private readonly Visitor visitor;
    private readonly ScriptedPerson person;
    private readonly Servers.Rooms.Room room;
    private readonly int returningId;
    private readonly bool isStaged;

    /// <param name="isPsychopath">Makes the returning player the psychopath, otherwise a visitor.</param>
    /// <param name="isStaged">Nobody acts by himself.</param>
    public ReturnTrial(int seed, int stage, bool isPsychopath, bool isStaged = false, MatchRules rules = null, Func<StagePlan, StagePlan> plan = null)
    {
        this.isStaged = isStaged;
        game = new GameWorld(seed) { WaitsForAnswers = true };
        game.PlanIsland(plan ?? (static plan => plan), stage);
        if (rules != null) game.Rooms.Rules = rules;
        GameWorld.BeginAtHome();
        second = new SecondGame(typeof(ReturningPlayer), game);
        visitor = new Visitor(VisitorId, game.Rooms.Stages[stage]) { IsIdle = isStaged };

        GameWorld.OpenRoom();
        room = game.World.Lobby.Find(UserManager.instance.userId, RoomManager.instance.roomInfo.roomid).Room;
        Until(() => (int)Ask(nameof(ReturningPlayer.UserId)) is not 0 and var id && game.World.Players.Look(id) != null, "the second player");
        returningId = (int)Ask(nameof(ReturningPlayer.UserId));
        game.World.Players[returningId].User.level = Servers.World.Constants.user_level_unlock_psychopath_select;
        Ask(nameof(ReturningPlayer.Join), room.Id, isPsychopath, isStaged);
        visitor.Join(room, !isPsychopath);
        Until(() => RoomManager.instance.GetRoomMemberInfo(returningId) != null && GameWorld.Offers(MultRoom.JoinBotEvent), "a ready crew");
        GameWorld.StartMatch();
        Until(() => InGameManager.instance?.isGameStart == true && IsBack, "the battle");
        if (isStaged) PlayerManager.instance.StopAllBot();
        else person = new ScriptedPerson();
    }

    internal Servers.Matches.Match Match => room.Match;
    internal MatchPlayer Returning => Match.Find(returningId);
    internal MatchPlayer Visitor => Match.Find(VisitorId);

    public int Second => (int)Match.Elapsed;
    public bool IsOver => Match.IsOver;

    private bool IsBack => (bool)Ask(nameof(ReturningPlayer.IsPlaying));

    public void Wait(float seconds)
    {
        for (int i = 0; i < seconds * Runtime.FramesPerSecond && !IsOver; i++) Frame();
    }

    /// <summary>False when the match is over before that second.</summary>
    public bool PlayUntil(int second)
    {
        while (!IsOver && Second < second) Frame();
        return !IsOver;
    }

    /// <summary>Calls a method of the <see cref="ReturningPlayer"/>.</summary>
    public object Ask(string method, params object[] arguments) => second.Ask(method, arguments);

    /// <summary>Cuts the connection, waits until the player is back, and tells what is different then.</summary>
    /// <param name="whileLoading">
    /// Happens once he has been told how things stand, but doesn't see it yet. Without it, a staged match also compares the HUD before and after.
    /// </param>
    public List<string> CutAndCompare(Action whileLoading = null)
    {
        Dictionary<string, Fact> hud = null;
        if (isStaged && whileLoading == null)
        {
            Wait(BlowsShow);
            hud = LookAtHud();
        }
        Ask(nameof(ReturningPlayer.Cut));
        while (!IsOver && !IsBack)
        {
            Frame();
            if (whileLoading == null || Match.Clients.Find(returningId).State != Clients.State.Returning) continue;
            whileLoading();
            whileLoading = null;
        }
        Wait(1); // animals take their places within two seconds
        var differences = Compare();
        if (hud == null || IsOver) return differences;
        var changed = new Dictionary<string, string>();
        Compare(LookAtHud(), hud, changed);
        return [.. differences, .. changed.Values.Select(static text => "before, " + text)];
    }

    /// <summary>The differences that last, as texts.</summary>
    public List<string> Compare()
    {
        Dictionary<string, string> differences = null;
        for (int look = 0; look < Looks; look++)
        {
            for (int i = 0; i < FramesBetweenLooks; i++) Frame();
            if (IsOver || !IsBack) return [];
            var seen = FindDifferences();
            differences = differences == null ? seen : seen.Where(fact => differences.ContainsKey(fact.Key)).ToDictionary();
        }
        return [.. differences.Values];
    }

    public void Dispose()
    {
        second.Dispose();
        visitor.Dispose();
        game.Dispose();
    }

    private Dictionary<string, Fact> LookAtHud() => (Dictionary<string, Fact>)Ask(nameof(ReturningPlayer.LookAtHud));

    private Dictionary<string, string> FindDifferences()
    {
        int[] except = [returningId, UserManager.instance.userId];
        var differences = new Dictionary<string, string>();
        Compare(MatchSight.Look(except), (Dictionary<string, Fact>)Ask(nameof(ReturningPlayer.Look), except), differences);
        foreach (var enemy in Match.Enemies.All)
            if (!IsPlaceKnown(enemy))
            {
                differences.Remove($"enemy {enemy.Id} x");
                differences.Remove($"enemy {enemy.Id} z");
            }
        Compare(Referee.Look(room, Returning), (Dictionary<string, Fact>)Ask(nameof(ReturningPlayer.LookAtSelf)), differences);
        return differences;
    }

    /// <summary>Enemies stand still where nobody sees them, and those that the visitor should move.</summary>
    private bool IsPlaceKnown(Enemy enemy) =>
        enemy.Mover is not { Player.Id: VisitorId } && Match.Players.Any(player => player.IsHere && player.DistanceTo(enemy.Position) < Sight);

    internal static void Compare(Dictionary<string, Fact> right, Dictionary<string, Fact> seen, Dictionary<string, string> differences)
    {
        foreach (string name in right.Keys.Union(seen.Keys))
        {
            bool isThere = right.TryGetValue(name, out var fact), isSeen = seen.TryGetValue(name, out var own);
            if (isThere && isSeen && fact.Text == own.Text && MathF.Abs(fact.Number - own.Number) <= own.Tolerance) continue;
            differences[name] = $"{name}: {Show(isSeen, own)} instead of {Show(isThere, fact)}";
        }

        static string Show(bool isThere, Fact fact) =>
            !isThere ? "nothing" : fact.Text == "" ? $"{fact.Number:0.##}" : fact.Number == 0 ? fact.Text : $"{fact.Text} {fact.Number:0.##}";
    }

    private void Frame()
    {
        person?.Play();
        GameWorld.Frame();
        second.Frame();
        visitor.Play(Time.UnscaledDelta);
    }

    private void Until(Func<bool> condition, string what)
    {
        var limit = new WaitLimit(what);
        while (!condition())
        {
            limit.Check($"\"{GameWorld.TopPage}\" is open, in the second game \"{Ask(nameof(ReturningPlayer.TopPage))}\".");
            Frame();
        }
    }
}
