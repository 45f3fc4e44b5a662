/*
 * Lists the capsules with their texts, their type and the efficacy that does the work. The texts
 * take most durations and amounts from Efficacies through Seconds and Health, so a change of
 * balance there reaches the player's text by itself. Reading them makes Efficacies build its rows
 * first; it must therefore not read this table in its own initializer.
 */
using static Game.CapsuleEffectType;
using static Game.CapsuleType;
using static Game.Content.Efficacies;

namespace Game.Content;

/// <summary>Power-ups. Players get the help capsules for an advertisement after a lost match.</summary>
internal static class Capsules
{
    /// <summary>
    /// Tailwind's text gets 12 from its AttachBuff step and First aid's gets 40 from its HealHp
    /// step. False treasure asks for SnareHit instead, since its own efficacy only creates a
    /// gimmick and has no buff to measure. Other numbers are written by hand and must follow their
    /// tables: the 30 and 5 seconds of Barricade and Powder keg are destroySecond in Gimmicks, and
    /// the half of Second wind is 5000 in Efficacies.
    /// </summary>
    public static readonly CapsuleContainer.Row[] Rows =
    [
        new(CapsuleIds.Tailwind, "Tailwind", 3001, $"Run 30% faster for {Seconds(EfficacyIds.Tailwind)} seconds.", Normal, MoveSpeedUp, EfficacyIds.Tailwind, "capsule_speed"),
        new(CapsuleIds.FirstAid, "First aid", 3002, $"Heals {Health(EfficacyIds.FirstAid)} health at once.", Normal, HealHp, EfficacyIds.FirstAid, "capsule_heal"),
        new(CapsuleIds.DeepPockets, "Deep pockets", 3003, "Carry two more things for the whole match.", Normal, InventorySlotUp, EfficacyIds.DeepPockets, "capsule_good"),
        new(CapsuleIds.Shipwright, "Shipwright", 3004, $"For {Seconds(EfficacyIds.Shipwright)} seconds, all that you bring to the raft counts for more.",
            Normal, RepairUp, EfficacyIds.Shipwright, "capsule_good"),
        new(CapsuleIds.Coral, "Coral shield", 3005, $"Takes the next blow for you, if it comes within {Seconds(EfficacyIds.Coral)} seconds.",
            Normal, Protect, EfficacyIds.Coral, "capsule_shield"),
        new(CapsuleIds.Bravery, "Bravery", 3006, $"Hit 50% harder for {Seconds(EfficacyIds.Bravery)} seconds, but be too furious to talk.",
            Normal, AtkUp, EfficacyIds.Bravery, "capsule_attack"),
        new(CapsuleIds.Mist, "Sea mist", 3007, $"Nobody can see you for {Seconds(EfficacyIds.Mist)} seconds.", Normal, Stealth, EfficacyIds.Mist, "capsule_mist"),
        new(CapsuleIds.Homing, "Homing pigeon", 3008, "Takes you back to the camp at once. From the camp, it takes you somewhere else.",
            Normal, Jump, EfficacyIds.Homing, "capsule_jump"),
        new(CapsuleIds.FalseTreasure, "False treasure", 3009,
            $"A parcel that hurts whoever goes near it, and holds them for {Seconds(EfficacyIds.SnareHit)} seconds.",
            Normal, TreasureTrap, EfficacyIds.FalseTreasure, "capsule_trap", true),
        new(CapsuleIds.Barricade, "Barricade", 3010, "A wall of driftwood for 30 seconds.", Normal, WallTrap, EfficacyIds.Barricade, "capsule_trap", true),
        new(CapsuleIds.PowderKeg, "Powder keg", 3011, "Blows up after 5 seconds. Put it down and walk away. Faster.",
            Normal, BombTrap, EfficacyIds.PowderKeg, "capsule_trap", true),

        new(CapsuleIds.SecondWind, "Second wind", 3101, "Heals half of your health at once.", CapsuleType.Help, HealHp, EfficacyIds.SecondWind, "capsule_heal"),
        new(CapsuleIds.Windfall, "Windfall", 3102, $"Run faster and repair more for {Seconds(EfficacyIds.Windfall)} seconds.",
            CapsuleType.Help, MoveSpeedUp, EfficacyIds.Windfall, "capsule_speed"),
    ];
}
