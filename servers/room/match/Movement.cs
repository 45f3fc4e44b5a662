using System.Numerics;

namespace Servers.Matches;

/// <summary>
/// Where everybody is. A client tells where its player is, and here he follows as fast as he can: who claims to be
/// elsewhere at once is seen walking there, and wading where there is no ground.
/// </summary>
internal sealed class Movement(Match match)
{
    // Steps that come late, together, are still believed.
    private const float Tolerance = 1.25f, MostLagSeconds = 1, Slack = 0.5f;

    // Clients report every step. After so many seconds without one somebody stands, whatever he did last.
    private const float LongestSilence = 0.5f;

    // The ground is flat.
    private const float MostHeight = 0.5f;

    private readonly Stride[] strides = new Stride[match.Players.Length];

    public void Place(MatchPlayer player, Vector3 position)
    {
        player.Position = position;
        strides[player.Index] = new() { Goal = position, Since = match.Now, Way = Slack };
    }

    public void OnMove(MatchPlayer player, CommonMsgPackGen.Transform target, uint gait)
    {
        if (!player.IsHere || !match.Stage.Ground.Has(target.pos) || !float.IsFinite(target.rotation)) return;
        strides[player.Index].Goal = target.pos with { Y = float.IsFinite(target.pos.Y) ? Math.Clamp(target.pos.Y, -MostHeight, MostHeight) : 0 };
        player.Yaw = target.rotation;
        player.Gait = Math.Min(gait, 2);
        strides[player.Index].HeardAt = match.Now;
        Follow(player);
    }

    public void Tick()
    {
        foreach (var player in match.Players)
        {
            if (player.IsHere && player.Position != strides[player.Index].Goal) Follow(player);
            else if (match.Now - strides[player.Index].HeardAt > LongestSilence) player.Gait = 0;
        }
    }

    /// <summary>Steps a second. Client and referee count the same way.</summary>
    public float SpeedOf(MatchPlayer player)
    {
        var state = player.State;
        if ((state & PlayerStateMask.Stun) != 0) return 0;
        bool isCrawling = (state & (PlayerStateMask.Weakness | PlayerStateMask.Poison)) != 0 || !match.Stage.Ground.Has(player.Position);
        return (isCrawling ? match.Rules.CrawlSpeed : match.Rules.WalkSpeed) * player.Status.move_speed / Match.One;
    }

    private void Follow(MatchPlayer player)
    {
        ref var stride = ref strides[player.Index];
        float speed = SpeedOf(player) * Tolerance;
        stride.Way = Math.Min(stride.Way + speed * (float)(match.Now - stride.Since), speed * MostLagSeconds + Slack);
        stride.Since = match.Now;

        float distance = Vector3.Distance(player.Position, stride.Goal);
        if (distance <= stride.Way)
        {
            player.Position = stride.Goal;
            stride.Way -= distance;
            return;
        }
        player.Position = Vector3.Lerp(player.Position, stride.Goal, stride.Way / distance);
        stride.Way = 0;
    }

    private struct Stride
    {
        /// <summary>Where his client says he is.</summary>
        public Vector3 Goal;

        /// <summary>How far he may have come since his last step, and since when that is counted.</summary>
        public float Way;
        public double Since;

        public double HeardAt;
    }
}
