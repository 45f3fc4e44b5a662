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
        if (row.craftTargetId == player.Weapon)
        {
            match.Tell(player, MessageIds.HoldsOneAlready); // nobody needs two, and the menu may offer it first
            return;
        }

        // The parts are taken from a copy, so that nothing is lost if one is missing.
        Span<int> inventory = stackalloc int[MatchPlayer.InventorySlots];
        player.Inventory.CopyTo(inventory);
        for (int i = 0; i < CraftContainer.Access.materialItemIdCount; i++)
            for (int missing = row.materialItemId(i) > 0 ? row.requiredNum(i) : 0; missing > 0; missing--)
            {
                int slot = inventory.IndexOf(row.materialItemId(i));
                if (slot < 0)
                {
                    match.Refuse(player, SvErr.ItemNotEnough);
                    return;
                }
                inventory[slot] = 0;
            }
        inventory.CopyTo(player.Inventory);

        if (ItemContainer.instance.Get(row.craftTargetId).type == ItemType.Equip) match.Inventories.Arm(player, row.craftTargetId);
        else Inventories.TryPut(player, row.craftTargetId);
        match.Inventories.Send(player);
    }
}
