namespace Servers.Matches;

// Traps
internal sealed partial class Gimmicks
{
    private const float FarOff = 1.5f;

    /// <summary>Somebody steps into a trap, if he is near enough.</summary>
    public void OnTrap(MatchPlayer victim, int id)
    {
        if (Find(id) is not { Type: GimmickType.Trap } trap || trap.Owner == victim) return;
        if (!victim.IsUp || victim.DistanceTo(trap.Position) > trap.Row.radius + FarOff) return;
        if (!SpringAround(trap)) match.Effects.Apply(EfficacyOf(trap), trap.Owner ?? victim, victim, CauseOf(trap));
        Remove(trap);
    }

    // Powder takes all who are near, whatever sets it off. False for a trap that only catches who steps into it.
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
