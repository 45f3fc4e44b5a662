using System.Numerics;

namespace Servers.Matches;

/// <summary>
/// Where everybody is. A client tells where its player is, and the server moves him there at the speed that he can have. So a
/// player whose client claims to be somewhere else at once is seen walking there, and wading where there is no ground.
/// </summary>
internal sealed class Movement(Match match)
{
    // A player whose client has reported no step for this many seconds counts as standing.
    private const float LongestSilence = 0.5f;

    // The ground is flat, so nobody can be higher.
    private const float MostHeight = 0.5f;

    private readonly Walker[] walkers = Array.ConvertAll(match.Players, _ => new Walker { SpeedLimit = new(match.Now) });

    public void Place(MatchPlayer player, Vector3 position)
    {
        player.Position = position;
        walkers[player.Index].Goal = position;
        walkers[player.Index].SpeedLimit.Restart(match.Now);
    }

    public void OnMove(MatchPlayer player, CommonMsgPackGen.Transform target, uint gait)
    {
        if (!player.IsHere || !match.Stage.Ground.Has(target.pos) || !float.IsFinite(target.rotation)) return;
        walkers[player.Index].Goal = target.pos with { Y = float.IsFinite(target.pos.Y) ? Math.Clamp(target.pos.Y, -MostHeight, MostHeight) : 0 };
        player.Yaw = target.rotation;
        player.Gait = Math.Min(gait, 2);
        walkers[player.Index].HeardAt = match.Now;
        Follow(player);
    }

    public void Tick()
    {
        foreach (var player in match.Players)
        {
            if (player.IsHere && player.Position != walkers[player.Index].Goal) Follow(player);
            else if (match.Now - walkers[player.Index].HeardAt > LongestSilence) player.Gait = 0;
        }
    }

    /// <summary>A player's speed in steps a second. The client computes the same.</summary>
    public float SpeedOf(MatchPlayer player)
    {
        var state = player.State;
        if ((state & PlayerStateMask.Stun) != 0) return 0;
        bool isCrawling = (state & (PlayerStateMask.Weakness | PlayerStateMask.Poison)) != 0 || !match.Stage.Ground.Has(player.Position);
        return (isCrawling ? match.Rules.CrawlSpeed : match.Rules.WalkSpeed) * player.Status.move_speed / Match.One;
    }

    private void Follow(MatchPlayer player)
    {
        var from = player.Position;
        ref var walker = ref walkers[player.Index];
        player.Position = walker.SpeedLimit.Follow(from, walker.Goal, SpeedOf(player), match.Now);
        match.Gimmicks.OnStep(player, from);
    }

    private struct Walker
    {
        /// <summary>The place that his client has reported last.</summary>
        public Vector3 Goal;

        public SpeedLimit SpeedLimit;
        public double HeardAt;
    }
}
