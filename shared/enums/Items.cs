/*
 * Sorts items by kind, effect and material, and weapons by the equipment they are and the motions
 * they use.
 */
namespace Game;

public enum ItemType { None, Normal, Equip, Gimmick, Craft, Capsule }

public enum ItemEffectType { None, Hp, Satisfy, Thirst, Poison, SecondSight, Id, Time }

public enum ItemMaterialType
{
    None = 0,
    Craft = 1,
    Fire = 2,
    Water = 3,
    Food = 4,
    Herb = 5,
    Escape = 6,
    PoisonFood = 7,
    Consume = 8,
    Question = 9,
    Boost = 10,
    Interference = 11,
    Stone = 12,
    Wood = 13,
    Machine = 14,
}

public enum ItemUpdateType { None, Add, Remove }

/// <summary>
/// AttackType numbers weapons differently: Bow is 4 here and 2 there, and Hammer has no member
/// there, so the two need a mapping.
/// </summary>
public enum EquipmentType { None, Knife, Hammer, Axe, Bow }

/// <summary>The motions that go with a weapon.</summary>
public enum AttackType { EmptyHand, Knife, Bow, Axe, None }
