using proto;

namespace Harness;

/// <summary>Everybody is paid once for each match, and who has seen its end reads his result.</summary>
/// <param name="game">Its player is whom the accounts are about.</param>
public sealed class Accounts(GameWorld game, List<string> faults)
{
    private const int LongestFarewell = 30;

    private readonly HashSet<(Servers.Rooms.Room Room, int User)> paid = [];
    private int player;
    private long before, earned;

    // Coins for his latest match, until he has read its result
    private int coins;

    // When the player's match has ended, while he hasn't read its result
    private double endedAt = double.PositiveInfinity;

    /// <summary>How the player's latest match has ended, as the referee has reported it.</summary>
    public Settlement Latest { get; private set; }

    /// <summary>What everybody in the result has reached, and what waits for the player at the social server.</summary>
    public sealed record Settlement((int User, string Name, int Score, bool IsPsychopath)[] Players, Game.IngameResult Result, int Exp, int Money);

    public void Begin(int player)
    {
        this.player = player;
        before = Exp;
    }

    /// <summary>To be called for each new room server.</summary>
    public void Watch()
    {
        var settle = game.Rooms.OnSettled;
        game.Rooms.OnSettled = (room, match, mine) =>
        {
            if (!paid.Add((room, mine.userid))) faults.Add($"{mine.userid} is paid twice for the match in room {room.Id}.");
            long had = mine.userid == player ? Exp : 0;
            settle(room, match, mine);
            if (mine.userid != player) return;
            earned += Exp - had;
            Latest = Describe(room, match, mine);
            coins = Latest.Money;
            if (room.Members.Any(member => member.Id == player && member.Line != null)) endedAt = game.Rooms.Now;
        };
    }

    private long Exp => game.World.Players.Look(player) is var account ? account.User.exp + account.MatchExp : 0;

    /// <summary>The player's program has ended, or his line has broken: nobody shows him a result.</summary>
    public void Forget() => endedAt = double.PositiveInfinity;

    /// <summary>In every frame.</summary>
    public void Look(bool isAtRest, bool isOffline)
    {
        if (isOffline || GameWorld.TopPage == "InGameResult") Forget();
        CheckCoins();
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

    /// <summary>A player who hasn't read his result finds it among his presents when he comes home.</summary>
    private void CheckCoins()
    {
        var account = game.World.Players.Look(player);
        if (coins == 0 || account.MatchRewards.Count > 0) return;
        if (!InGameResultManager.isValid && account.Presents.Where(present => present.comment == account.MatchEnd).Sum(static present => present.reward.num) < coins)
            faults.Add($"{coins} coins for his match are neither on a result page nor among his presents.");
        coins = 0;
    }

    private Settlement Describe(Servers.Rooms.Room room, proto.IngameResult match, PlayerResultInfo mine)
    {
        var account = game.World.Players.Look(player);
        // A player who leaves the others reads only of himself.
        PlayerResultInfo[] all = room.Match.Find(player).HasLeft ? [mine] : [.. match.drifter, match.psychopath];
        return new(Array.ConvertAll(all, one => (one.userid, room.Match.Find(one.userid).User.name, one.score, one == match.psychopath)), mine.result,
            account.MatchExp, account.MatchRewards.Where(static reward => reward.type == RewardType.Money).Sum(static reward => reward.num));
    }
}
