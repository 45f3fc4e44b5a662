/*
 * Item rows that are built once, when the class is first used. MasterData hands them to
 * TableWriter, which stores them as the table "item". Other tables refer to an item by its ItemIds
 * constant, so the rows hold only what belongs to the item itself: its texts, kind, material and,
 * where it has them, an effect, an efficacy and points for a facility. What an efficacy does is
 * looked up by its id in another table, so a change to how much a food heals is not made here.
 */
using Effect = Game.ItemEffectType;
using Kind = Game.ItemType;
using Material = Game.ItemMaterialType;

namespace Game.Content;

/// <summary>
/// Everything that can be picked up. An item with an efficacy is food: players eat it when they are hurt. <see cref="Efficacies"/>
/// lists what each efficacy does.
/// </summary>
internal static class Items
{
    /// <summary>
    /// The first value is the key; number keys must ascend, or TableWriter throws, so a new item
    /// goes where its id belongs. The arguments at the end are optional: craft items name
    /// facility_point_1 to pass over the effect and the efficacy. The tainted coconut gives the
    /// name and the id of the plain Coconut where other rows repeat their own, and differs in key,
    /// material and efficacy. Fungus and Parcel have an effect but no efficacy.
    /// </summary>
    public static readonly ItemContainer.Row[] Rows =
    [
        new(ItemIds.Stone, "Stone", "", "For the raft, and for tools.", Kind.Craft, Material.Stone, ItemIds.Stone, true, facility_point_1: 12),
        new(ItemIds.Log, "Log", "", "For the raft, and for tools.", Kind.Craft, Material.Wood, ItemIds.Log, true, facility_point_1: 8),
        new(ItemIds.Rope, "Rope", "", "For the raft, and for tools.", Kind.Craft, Material.Wood, ItemIds.Rope, true, facility_point_1: 8),
        new(ItemIds.Cloth, "Cloth", "", "For the raft, for a salve, or for rope.", Kind.Craft, Material.Machine, ItemIds.Cloth, true, facility_point_1: 16),
        new(ItemIds.Gear, "Gear", "", "For the raft, or for a machete.", Kind.Craft, Material.Machine, ItemIds.Gear, true, facility_point_1: 16),

        new(ItemIds.Coconut, "Coconut", "", "Heals you a little.", Kind.Normal, Material.Food, ItemIds.Coconut, true, 0, Effect.Satisfy, EfficacyIds.Coconut),
        new(ItemIds.Water, "Water", "", "Heals you more than a coconut.", Kind.Normal, Material.Water, ItemIds.Water, true, 0, Effect.Thirst, EfficacyIds.Water),
        new(ItemIds.Herb, "Herb", "", "Heals you a little. With cloth it makes a salve.", Kind.Normal, Material.Herb, ItemIds.Herb, true, 0, Effect.Hp, EfficacyIds.Herb),
        new(ItemIds.Fungus, "Fungus", "", "Poisonous.", Kind.Normal, Material.PoisonFood, ItemIds.Fungus, true, 0, Effect.Poison),
        new(ItemIds.Parcel, "Parcel", "", "There is cloth in it: open it under Craft.", Kind.Normal, Material.Machine, ItemIds.Parcel, true, 0, Effect.Id, facility_point_1: 16),
        new(ItemIds.Salve, "Salve", "", "Heals you more than any food.", Kind.Normal, Material.Herb, ItemIds.Salve, true, 0, Effect.Hp, EfficacyIds.Salve),
        new(ItemIds.TaintedCoconut, "Coconut", "Bad nut", "Poisons the drifter who eats it. It looks like any other.",
            Kind.Normal, Material.PoisonFood, ItemIds.Coconut, true, 0, Effect.Satisfy, EfficacyIds.TaintedCoconut),

        new(ItemIds.Knife, "Knife", "", "Quick and light.", Kind.Equip, Material.None, ItemIds.Knife, true),
        new(ItemIds.Hammer, "Hammer", "", "Slow, but best on rocks and wrecks.", Kind.Equip, Material.None, ItemIds.Hammer, true),
        new(ItemIds.Axe, "Axe", "", "Slow, but best on trees.", Kind.Equip, Material.None, ItemIds.Axe, true),
        new(ItemIds.Bow, "Bow", "", "Hold the button to shoot ahead.", Kind.Equip, Material.None, ItemIds.Bow, true),
        new(ItemIds.Machete, "Machete", "", "As quick as a knife, and stronger.", Kind.Equip, Material.None, ItemIds.Machete, true),
        new(ItemIds.Longbow, "Longbow", "", "A stronger bow.", Kind.Equip, Material.None, ItemIds.Longbow, true),
        new(ItemIds.Sickle, "Sickle", "", "The psychopath's own.", Kind.Equip, Material.None, ItemIds.Sickle, true),
    ];
}
