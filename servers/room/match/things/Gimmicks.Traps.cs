using System.Numerics;

namespace Servers.Matches;

// Traps
internal sealed partial class Gimmicks
{
    private const float Touch = 0.6f;

    /// <summary>Springs the traps that a player has stepped into on his way.</summary>
    public void OnStep(MatchPlayer player, Vector3 from)
    {
        for (int i = all.Count - 1; i >= 0 && player.IsUp; i--)
        {
            var trap = all[i];
            if (trap.Type != GimmickType.Trap || trap.IsGone || trap.Owner == player || match.Now < trap.MadeAt + BuildTime) continue;
            var way = Stage.NearestOnWay(from, player.Position, trap.Position);
            if (Vector2.Distance(new(way.X, way.Z), new(trap.Position.X, trap.Position.Z)) > Touch) continue;
            Spring(trap, player);
            Remove(trap);
        }
    }

    // A snare that is struck just breaks. An explosive trap hurts a player who strikes it by hand; an arrow sets it off from afar.
    private void SetOff(Gimmick trap, MatchPlayer attacker, DamageCauseType by)
    {
        if (trap.Row.radius <= Touch) return;
        if (by == DamageCauseType.Arrow || attacker == trap.Owner) SpringAround(trap);
        else Spring(trap, attacker);
    }

    private void Spring(Gimmick trap, MatchPlayer victim)
    {
        if (!SpringAround(trap)) match.Effects.Apply(EfficacyOf(trap), trap.Owner ?? victim, victim, CauseOf(trap));
    }

    // Some traps hurt everybody near them, whoever sets them off. False for those that catch only the player who steps into them.
    private bool SpringAround(Gimmick trap)
    {
        int efficacy = EfficacyOf(trap);
        if (EfficacyContainer.instance.Get(efficacy).GetTop().side != EfficacyTargetSide.All) return false;
        foreach (var player in match.Players)
            if (player.IsUp && player.DistanceTo(trap.Position) <= trap.Row.radius)
                match.Effects.Apply(efficacy, trap.Owner ?? player, player, CauseOf(trap));
        return true;
    }

    private int EfficacyOf(Gimmick trap)
    {
        foreach (var (kind, efficacy) in match.Rules.Traps)
            if (kind == trap.Kind) return efficacy;
        return 0;
    }

    private static Cause CauseOf(Gimmick trap) => new(DamageCauseType.Gimmick, trap.Id, trap.Owner);
}
