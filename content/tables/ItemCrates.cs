namespace Game.Content;

/// <summary>
/// The content of broken and opened things. Chances are percentages; rows of a crate that come to 100 together are one draw, of
/// which one row wins.
/// </summary>
internal static class ItemCrates
{
    public const int Wood = 1, Stone = 2, Machine = 3, Crate = 4, SeaChest = 5;

    public static readonly ItemCrateContainer.Row[] rows =
    [
        new(Wood, 1, Items.Log, 1, 80),
        new(Wood, 2, Items.Rope, 1, 20),

        new(Stone, 1, Items.Stone, 1, 100),

        new(Machine, 1, Items.Gear, 1, 75),
        new(Machine, 2, Items.Cloth, 1, 25),

        // A tool every second time
        new(Crate, 1, Items.Knife, 1, 10),
        new(Crate, 2, Items.Hammer, 1, 10),
        new(Crate, 3, Items.Axe, 1, 10),
        new(Crate, 4, Items.Bow, 1, 10),
        new(Crate, 5, Items.Machete, 1, 10),
        new(Crate, 6, Items.Coconut, 1, 10),
        new(Crate, 7, Items.Water, 1, 10),
        new(Crate, 8, Items.Herb, 1, 10),
        new(Crate, 9, Items.Salve, 1, 10),
        new(Crate, 10, Items.Cloth, 1, 10),

        new(SeaChest, 1, Items.Gear, 2, 100),
        new(SeaChest, 2, Items.Cloth, 1, 100),
        new(SeaChest, 3, Items.Machete, 1, 50),
        new(SeaChest, 4, Items.Longbow, 1, 50),
    ];
}
