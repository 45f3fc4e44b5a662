namespace Servers.Matches;

/// <summary>Tells players what they may not know yet, most of it once in a match, and not while they read something else.</summary>
internal sealed class Hints(Match match)
{
    /// <summary>The part of his health that a psychopath still has when he reads how to get away: later he couldn't any more.</summary>
    private const float TimeToRun = 0.75f;

    /// <summary>Seconds after which a player may read again what isn't only for his first time.</summary>
    private const float Pause = 10;

    private readonly Dictionary<(MatchPlayer, int), double> next = [];

    /// <summary>A player has something new in his pockets or in his hand.</summary>
    public void OnTake(MatchPlayer player, int itemId)
    {
        var item = ItemContainer.instance.Get(itemId);
        if (itemId == ItemIds.Parcel) Tell(player, MessageIds.Parcel);
        else if (itemId == ItemIds.Fungus) Tell(player, player.IsPsychopath ? MessageIds.FungusOfPsychopath : MessageIds.Fungus);
        else if (item.IsEatenBy(player.Role) && !item.IsNeededBy(player.Role, player.MostHealth - player.Health)) Tell(player, MessageIds.Food);
        else if (EquipmentContainer.instance.Get(itemId) is not { isValid: true } weapon) return;
        else if (weapon.is_fire) Tell(player, MessageIds.Bow);
        else if (AvatarJobContainer.instance.Get(player.Job).Favours(weapon.type)) Tell(player, MessageIds.Glitter);
    }

    /// <summary>He stands before a crate, which has no sign: it opens by blows.</summary>
    public void OnMeetCrate(MatchPlayer player) => Tell(player, MessageIds.Crate);

    /// <summary>A snack lies at the player's feet, because his last pocket is for pieces of the raft.</summary>
    public void OnLeaveSnack(MatchPlayer player, int snack) => Tell(player, MessageIds.LastPocket + snack, Pause);

    /// <summary>He has emptied a pocket, perhaps by mistake.</summary>
    public void OnPut(MatchPlayer player) => Tell(player, MessageIds.PutDown);

    /// <summary>
    /// He has hurt somebody who hadn't struck him, perhaps without knowing it. All drifters are told, whomever they hit, so it gives no role away.
    /// </summary>
    public void OnFirstBlow(MatchPlayer player)
    {
        if (!player.IsPsychopath) Tell(player, MessageIds.HasHitSomebody, Pause);
    }

    /// <summary>He strikes somebody who has just got up alone or come back.</summary>
    public void OnSpare(MatchPlayer attacker) => Tell(attacker, MessageIds.SafeForNow, Pause);

    /// <summary>Players who lie on the ground aren't told: they couldn't help.</summary>
    public void OnRaftDamage()
    {
        foreach (var player in match.Players)
            if (player is { IsUp: true, IsPsychopath: false }) Tell(player, MessageIds.RaftIsStruck, Pause);
    }

    /// <summary>The psychopath has struck a part of the raft that is lashed for good.</summary>
    public void OnVainBlow(MatchPlayer psychopath) => Tell(psychopath, MessageIds.QuarterHolds, Pause);

    public void OnBite(MatchPlayer player, int enemyKind)
    {
        if (enemyKind == EnemyIds.Bee) Tell(player, MessageIds.Bees);
        else if (enemyKind == EnemyIds.Snake) Tell(player, MessageIds.Snakes);
    }

    /// <summary>Somebody has struck the psychopath.</summary>
    public void OnStrikeBack(MatchPlayer psychopath)
    {
        if (psychopath.Health < psychopath.MostHealth * TimeToRun) Tell(psychopath, MessageIds.FoughtBack);
    }

    private void Tell(MatchPlayer player, int text, float pause = float.PositiveInfinity)
    {
        if (match.Now >= next.GetValueOrDefault((player, text)) && match.TryTell(player, text)) next[(player, text)] = match.Now + pause;
    }
}
