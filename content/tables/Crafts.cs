namespace Game.Content;

/// <summary>Recipes. 100: for everyone, 200: for the psychopath alone, 300: taking apart. A weapon in the hand is no piece, so none is asked for.</summary>
internal static class Crafts
{
    public static readonly CraftContainer.Row[] rows =
    [
        new(101, false, Items.Knife, false, [(Items.Stone, 1), (Items.Rope, 1)]),
        new(102, false, Items.Hammer, false, [(Items.Stone, 2), (Items.Log, 1)]),
        new(103, false, Items.Axe, false, [(Items.Stone, 1), (Items.Log, 1), (Items.Rope, 1)]),
        new(104, false, Items.Bow, false, [(Items.Log, 1), (Items.Rope, 2)]),
        new(105, false, Items.Machete, false, [(Items.Gear, 1), (Items.Rope, 1)]),
        new(106, false, Items.Longbow, false, [(Items.Log, 1), (Items.Rope, 1), (Items.Cloth, 1)]),
        new(107, false, Items.Salve, false, [(Items.Herb, 1), (Items.Cloth, 1)]),

        new(201, true, Items.TaintedCoconut, false, [(Items.Coconut, 1), (Items.Toadstool, 1)]),

        new(301, false, Items.Cloth, true, [(Items.Parcel, 1)]),
        new(302, false, Items.Rope, true, [(Items.Cloth, 1)]),
    ];
}
