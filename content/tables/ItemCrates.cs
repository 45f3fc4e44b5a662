namespace Game.Content;

/// <summary>
/// What broken and opened gimmicks contain. Chances are percentages. Rows of a crate that add up to 100 are one draw, of
/// which one row wins.
/// </summary>
internal static class ItemCrates
{
    public static readonly ItemCrateContainer.Row[] Rows =
    [
        new(ItemCrateIds.Wood, 1, ItemIds.Log, 1, 80),
        new(ItemCrateIds.Wood, 2, ItemIds.Rope, 1, 20),

        new(ItemCrateIds.Stone, 1, ItemIds.Stone, 1, 100),

        new(ItemCrateIds.Machine, 1, ItemIds.Gear, 1, 75),
        new(ItemCrateIds.Machine, 2, ItemIds.Cloth, 1, 25),

        // A tool every second time
        new(ItemCrateIds.Crate, 1, ItemIds.Knife, 1, 10),
        new(ItemCrateIds.Crate, 2, ItemIds.Hammer, 1, 10),
        new(ItemCrateIds.Crate, 3, ItemIds.Axe, 1, 10),
        new(ItemCrateIds.Crate, 4, ItemIds.Bow, 1, 10),
        new(ItemCrateIds.Crate, 5, ItemIds.Machete, 1, 10),
        new(ItemCrateIds.Crate, 6, ItemIds.Coconut, 1, 10),
        new(ItemCrateIds.Crate, 7, ItemIds.Water, 1, 10),
        new(ItemCrateIds.Crate, 8, ItemIds.Herb, 1, 10),
        new(ItemCrateIds.Crate, 9, ItemIds.Salve, 1, 10),
        new(ItemCrateIds.Crate, 10, ItemIds.Cloth, 1, 10),

        new(ItemCrateIds.SeaChest, 1, ItemIds.Gear, 2, 100),
        new(ItemCrateIds.SeaChest, 2, ItemIds.Cloth, 1, 100),
        new(ItemCrateIds.SeaChest, 3, ItemIds.Machete, 1, 50),
        new(ItemCrateIds.SeaChest, 4, ItemIds.Longbow, 1, 50),
    ];
}
