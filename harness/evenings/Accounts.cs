namespace Harness;

/// <summary>Everybody is paid once for each match, and who has seen its end reads his result.</summary>
public sealed class Accounts
{
    private const int LongestFarewell = 30;

    private readonly GameWorld game;
    private readonly List<string> faults;
    private readonly HashSet<(long Room, int User)> paid = [];
    private readonly int player;
    private readonly long before;
    private long earned;

    // When the player's match has ended, while he hasn't read its result
    private double endedAt = double.PositiveInfinity;

    /// <param name="player">Who plays the whole game.</param>
    public Accounts(GameWorld game, int player, List<string> faults)
    {
        (this.game, this.player, this.faults) = (game, player, faults);
        before = Exp;
        var settle = game.Rooms.OnSettled;
        game.Rooms.OnSettled = (room, match, mine) =>
        {
            if (!paid.Add((room.Id, mine.userid))) faults.Add($"{mine.userid} is paid twice for the match in room {room.Id}.");
            long had = Exp;
            settle(room, match, mine);
            earned += Exp - had;
            if (mine.userid == player && room.Members.Any(member => member.Id == player && member.Line != null)) endedAt = game.Rooms.Now;
        };
    }

    private long Exp => game.World.Players.Look(player) is var account ? account.User.exp + account.MatchExp : 0;

    /// <summary>The player's program has ended, or his line has broken: nobody shows him a result.</summary>
    public void Forget() => endedAt = double.PositiveInfinity;

    /// <summary>In every frame.</summary>
    public void Look(bool isAtRest)
    {
        if (GameWorld.TopPage == "InGameResult") Forget();
        if (!isAtRest || game.Rooms.Now < endedAt + LongestFarewell) return;
        faults.Add($"His match has ended {LongestFarewell} s ago, and he hasn't read how: \"{GameWorld.TopPage}\" is open.");
        Forget();
    }

    public override string ToString()
    {
        var matches = paid.GroupBy(static part => part.Room, static part => part.User).Where(match => match.Contains(player)).ToList();
        return $"He was in {matches.Count} matches, in {matches.Count(static match => match.Count() > 1)} of them with friends.";
    }

    /// <summary>After a log-in.</summary>
    public void Check()
    {
        var account = game.World.Players.Look(player);
        if (account.MatchExp != 0 || account.User.exp - before != earned)
            faults.Add($"{earned} points were booked, he has {account.User.exp - before}, and {account.MatchExp} wait.");
    }
}
