/*
 * Lists the weapons with their damage to things and to players, and the speed of arrows for the
 * two bows.
 */
using static Game.EquipmentType;

namespace Game.Content;

/// <summary>Weapons. Drifters' health is 120, a palm's 24, a tree's 36.</summary>
internal static class Equipments
{
    /// <summary>
    /// Without buffs, an axe fells a tree in three blows (36 / 12) and a drifter in seven (120 /
    /// 18, rounded up); a sickle needs two for a drifter.
    /// </summary>
    public static readonly EquipmentContainer.Row[] Rows =
    [
        //                                                 attack, on players
        new(ItemIds.Knife, "Knife", Knife, 1, AttackType.Knife, 8, 14),
        new(ItemIds.Hammer, "Hammer", Hammer, 2, AttackType.Axe, 12, 16),
        new(ItemIds.Axe, "Axe", Axe, 3, AttackType.Axe, 12, 18),
        new(ItemIds.Bow, "Bow", Bow, 4, AttackType.Bow, 6, 15, is_fire: true, bullet_speed: 14),
        new(ItemIds.Machete, "Machete", Knife, 5, AttackType.Knife, 9, 20),
        new(ItemIds.Longbow, "Longbow", Bow, 6, AttackType.Bow, 8, 22, is_fire: true, bullet_speed: 18),
        new(ItemIds.Sickle, "Sickle", Axe, 7, AttackType.Axe, 20, 60),
    ];
}
