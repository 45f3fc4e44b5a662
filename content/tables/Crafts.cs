/*
 * Lists what players can craft, with the item that comes out and the ingredients as pairs of item
 * and count.
 */
namespace Game.Content;

/// <summary>Recipes. None needs a weapon, because a weapon is held in the hand and doesn't lie in the inventory.</summary>
internal static class Crafts
{
    /// <summary>
    /// The last two recipes form a chain: a parcel becomes cloth, and cloth becomes rope. A stone
    /// and a parcel are thus enough for a knife in three steps. No recipe leads back from rope to
    /// cloth, so nothing can be crafted in a circle. Among the weapons of Equipments, the sickle
    /// has no recipe.
    /// </summary>
    public static readonly CraftContainer.Row[] Rows =
    [
        new(CraftIds.Hammer, false, ItemIds.Hammer, false, [(ItemIds.Stone, 2), (ItemIds.Log, 1)]),
        new(CraftIds.Axe, false, ItemIds.Axe, false, [(ItemIds.Stone, 1), (ItemIds.Log, 1), (ItemIds.Rope, 1)]),
        new(CraftIds.Machete, false, ItemIds.Machete, false, [(ItemIds.Gear, 1), (ItemIds.Rope, 1)]),
        new(CraftIds.Longbow, false, ItemIds.Longbow, false, [(ItemIds.Log, 1), (ItemIds.Rope, 1), (ItemIds.Cloth, 1)]),
        new(CraftIds.Bow, false, ItemIds.Bow, false, [(ItemIds.Log, 1), (ItemIds.Rope, 2)]),
        new(CraftIds.Knife, false, ItemIds.Knife, false, [(ItemIds.Stone, 1), (ItemIds.Rope, 1)]),
        new(CraftIds.Salve, false, ItemIds.Salve, false, [(ItemIds.Herb, 1), (ItemIds.Cloth, 1)]),

        new(CraftIds.TaintedCoconut, true, ItemIds.TaintedCoconut, false, [(ItemIds.Coconut, 1), (ItemIds.Fungus, 1)]),

        new(CraftIds.ParcelToCloth, false, ItemIds.Cloth, true, [(ItemIds.Parcel, 1)]),
        new(CraftIds.ClothToRope, false, ItemIds.Rope, true, [(ItemIds.Cloth, 1)]),
    ];
}
