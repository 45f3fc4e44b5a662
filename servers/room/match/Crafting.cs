namespace Servers.Matches;

/// <summary>Makes one thing of others, or refuses with a reason that the player reads.</summary>
internal sealed class Crafting(Match match)
{
    public void OnCraft(MatchPlayer player, int recipe)
    {
        if (!player.CanAct)
        {
            match.Refuse(player, SvErr.UserRestrictAction);
            return;
        }
        var row = CraftContainer.instance.Get(recipe);
        if (!row.isValid || row.only_psychopass && !player.IsPsychopath) return;

        // Tried on a copy: nothing is lost when a part is missing.
        Span<int> bag = stackalloc int[MatchPlayer.BagSlots];
        player.Bag.CopyTo(bag);
        for (int i = 0; i < CraftContainer.Access.materialItemIdCount; i++)
            for (int missing = row.materialItemId(i) > 0 ? row.requiredNum(i) : 0; missing > 0; missing--)
            {
                int slot = bag.IndexOf(row.materialItemId(i));
                if (slot < 0)
                {
                    match.Refuse(player, SvErr.ItemNotEnough);
                    return;
                }
                bag[slot] = 0;
            }
        bag.CopyTo(player.Bag);

        if (ItemContainer.instance.Get(row.craftTargetId).type == ItemType.Equip) match.Bags.Arm(player, row.craftTargetId);
        else Bags.TryPut(player, row.craftTargetId);
        match.Bags.Send(player);
    }
}
