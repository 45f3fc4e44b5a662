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
    public static readonly ItemContainer.Row[] Rows =
    [
        new(ItemIds.Stone, "Stone", "", "Ballast and hammer heads.", Kind.Craft, Material.Stone, ItemIds.Stone, true, facility_point_1: 12),
        new(ItemIds.Log, "Log", "", "The raft is made of these.", Kind.Craft, Material.Wood, ItemIds.Log, true, facility_point_1: 8),
        new(ItemIds.Rope, "Rope", "", "Holds anything to anything.", Kind.Craft, Material.Wood, ItemIds.Rope, true, facility_point_1: 8),
        new(ItemIds.Cloth, "Cloth", "", "Sail, bandage, or both in turn.", Kind.Craft, Material.Machine, ItemIds.Cloth, true, facility_point_1: 16),
        new(ItemIds.Gear, "Gear", "", "From the wreck, and still turning.", Kind.Craft, Material.Machine, ItemIds.Gear, true, facility_point_1: 16),

        new(ItemIds.Coconut, "Coconut", "", "Half a meal, half a drink.", Kind.Normal, Material.Food, ItemIds.Coconut, true, 1, Effect.Satisfy, EfficacyIds.Coconut),
        new(ItemIds.Water, "Water", "", "Clear, cool and distilled.", Kind.Normal, Material.Water, ItemIds.Water, true, 1, Effect.Thirst, EfficacyIds.Water),
        new(ItemIds.Herb, "Herb", "", "Bitter, so it must be good for you.", Kind.Normal, Material.Herb, ItemIds.Herb, true, 1.5f, Effect.Hp, EfficacyIds.Herb),
        new(ItemIds.Fungus, "Fungus", "", "Too pretty to be eaten.", Kind.Normal, Material.PoisonFood, ItemIds.Fungus, true, 1, Effect.Poison),
        new(ItemIds.Parcel, "Parcel", "", "Washed ashore. Something rattles.", Kind.Normal, Material.Question, ItemIds.Parcel, true, 2, Effect.Id, facility_point_1: 16),
        new(ItemIds.Salve, "Salve", "", "Herbs in cloth. Heals far better than either.", Kind.Normal, Material.Herb, ItemIds.Salve, true, 2, Effect.Hp, EfficacyIds.Salve),
        new(ItemIds.TaintedCoconut, "Coconut", "Bad nut", "Looks like any other. Leave it where drifters are hungry.", Kind.Normal, Material.PoisonFood, ItemIds.Coconut, true, 1, Effect.Poison, EfficacyIds.TaintedCoconut),

        new(ItemIds.Knife, "Knife", "", "Quick and light.", Kind.Equip, Material.None, ItemIds.Knife, true),
        new(ItemIds.Hammer, "Hammer", "", "Breaks rock. Not only rock.", Kind.Equip, Material.None, ItemIds.Hammer, true),
        new(ItemIds.Axe, "Axe", "", "Two swings, one log.", Kind.Equip, Material.None, ItemIds.Axe, true),
        new(ItemIds.Bow, "Bow", "", "Shoots ahead while you hold.", Kind.Equip, Material.None, ItemIds.Bow, true),
        new(ItemIds.Machete, "Machete", "", "A knife that has grown up.", Kind.Equip, Material.None, ItemIds.Machete, true),
        new(ItemIds.Longbow, "Longbow", "", "Hits what a bow can only annoy.", Kind.Equip, Material.None, ItemIds.Longbow, true),
        new(ItemIds.Sickle, "Sickle", "", "You have seen it before. Briefly.", Kind.Equip, Material.None, ItemIds.Sickle, true),

        new(ItemIds.HomewardShell, "Homeward shell", "", "The crew's thanks, in mother-of-pearl.", Kind.Normal, Material.None, ItemIds.HomewardShell),
        new(ItemIds.GoldenFeather, "Golden feather", "", "From a bird that nobody has seen.", Kind.Normal, Material.None, ItemIds.GoldenFeather),
    ];
}
