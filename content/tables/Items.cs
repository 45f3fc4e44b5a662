using Effect = Game.ItemEffectType;
using Kind = Game.ItemType;
using Material = Game.ItemMaterialType;

namespace Game.Content;

/// <summary>Everything that can be picked up. 1000: materials, 1100: food, 2000: weapons, 9000: what the account keeps.</summary>
internal static class Items
{
    public const int Stone = 1001, Log = 1002, Rope = 1003, Cloth = 1004, Gear = 1006;
    public const int Coconut = 1101, Water = 1102, Herb = 1103, Toadstool = 1104, Parcel = 1105, Salve = 1106, TaintedCoconut = 1107;
    public const int Knife = 2001, Hammer = 2002, Axe = 2003, Bow = 2004, Machete = 2005, Longbow = 2006, Sickle = 2007;
    public const int HomewardShell = 9001, GoldenFeather = 9002;

    public static readonly ItemContainer.Row[] rows =
    [
        new(Stone, "Stone", "", "Ballast and hammer heads.", Kind.Craft, Material.Stone, 1001, true, facility_point_1: 12),
        new(Log, "Log", "", "The raft is made of these.", Kind.Craft, Material.Wood, 1002, true, facility_point_1: 8),
        new(Rope, "Rope", "", "Holds anything to anything.", Kind.Craft, Material.Wood, 1003, true, facility_point_1: 8),
        new(Cloth, "Cloth", "", "Sail, bandage, or both in turn.", Kind.Craft, Material.Machine, 1004, true, facility_point_1: 16),
        new(Gear, "Gear", "", "From the wreck, and still turning.", Kind.Craft, Material.Machine, 1006, true, facility_point_1: 16),

        new(Coconut, "Coconut", "", "Half a meal, half a drink.", Kind.Normal, Material.Food, 1101, true, 1, Effect.Satisfy, 20),
        new(Water, "Water", "", "Clear, cool and distilled.", Kind.Normal, Material.Water, 1102, true, 1, Effect.Thirst, 30),
        new(Herb, "Herb", "", "Bitter, so it must be good for you.", Kind.Normal, Material.Herb, 1103, true, 1.5f, Effect.Hp, 20),
        new(Toadstool, "Toadstool", "", "Too pretty to be eaten.", Kind.Normal, Material.PoisonFood, 1104, true, 1, Effect.Poison, 10),
        new(Parcel, "Parcel", "", "Washed ashore. Something rattles.", Kind.Normal, Material.Question, 1105, true, 2, Effect.Id, Herb, facility_point_1: 16),
        new(Salve, "Salve", "", "Herbs in cloth. Heals far better than either.", Kind.Normal, Material.Herb, 1106, true, 2, Effect.Hp, 50),
        new(TaintedCoconut, "Coconut", "Tainted coconut", "Looks like any other. Leave it where drifters are hungry.", Kind.Normal, Material.PoisonFood, 1101, true, 1, Effect.Poison, 25),

        new(Knife, "Knife", "", "Quick and light.", Kind.Equip, Material.None, 2001, true),
        new(Hammer, "Hammer", "", "Made for rock. Not only for rock.", Kind.Equip, Material.None, 2002, true),
        new(Axe, "Axe", "", "Two swings, one log.", Kind.Equip, Material.None, 2003, true),
        new(Bow, "Bow", "", "Shoots ahead while you hold.", Kind.Equip, Material.None, 2004, true),
        new(Machete, "Machete", "", "A knife that has grown up.", Kind.Equip, Material.None, 2005, true),
        new(Longbow, "Longbow", "", "Hits what a bow can only annoy.", Kind.Equip, Material.None, 2006, true),
        new(Sickle, "Sickle", "", "You have seen it before. Briefly.", Kind.Equip, Material.None, 2007, true),

        new(HomewardShell, "Homeward shell", "", "The crew's thanks, in mother-of-pearl.", Kind.Normal, Material.None, 9001),
        new(GoldenFeather, "Golden feather", "", "From a bird that nobody has seen.", Kind.Normal, Material.None, 9002),
    ];
}
