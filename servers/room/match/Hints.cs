namespace Servers.Matches;

/// <summary>Tells players what they may not know yet, each of it once in a match.</summary>
internal sealed class Hints(Match match)
{
    /// <summary>The part of his health that a psychopath still has when he reads how to get away: later he couldn't any more.</summary>
    private const float TimeToRun = 0.75f;

    private readonly HashSet<(MatchPlayer, int)> told = [];

    /// <summary>A player has something new in his pockets or in his hand.</summary>
    public void OnTake(MatchPlayer player, int itemId)
    {
        var item = ItemContainer.instance.Get(itemId);
        if (itemId == ItemIds.Parcel) Tell(player, MessageIds.Parcel);
        else if (itemId == ItemIds.Fungus) Tell(player, player.IsPsychopath ? MessageIds.FungusOfPsychopath : MessageIds.Fungus);
        else if (item.IsEatenBy(player.Role)) Tell(player, MessageIds.Food);
        else if (EquipmentContainer.instance.Get(itemId) is not { isValid: true } weapon) return;
        else if (weapon.is_fire) Tell(player, MessageIds.Bow);
        else if (AvatarJobContainer.instance.Get(player.Job).Favours(weapon.type)) Tell(player, MessageIds.Glitter);
    }

    /// <summary>He has room for it, but only in his last pocket.</summary>
    public void OnLeaveSnack(MatchPlayer player) => Tell(player, MessageIds.LastPocket);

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

    private void Tell(MatchPlayer player, int text)
    {
        if (told.Add((player, text))) match.Tell(player, text);
    }
}
