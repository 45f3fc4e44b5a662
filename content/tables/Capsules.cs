using static Game.CapsuleEffectType;
using static Game.CapsuleType;

namespace Game.Content;

/// <summary>Power-ups. Players get the help capsules for an advertisement after a lost match.</summary>
internal static class Capsules
{
    public const int Tailwind = 1, FirstAid = 2, DeepPockets = 3, Shipwright = 4, Coral = 5, Bravery = 6, Mist = 7, Homing = 8;
    public const int FalseTreasure = 9, Barricade = 10, PowderKeg = 11, SecondWind = 101, Windfall = 102;

    public static readonly CapsuleContainer.Row[] rows =
    [
        new(Tailwind, "Tailwind", 3001, "Run almost a third faster for 12 seconds.", Normal, MoveSpeedUp, 1001, "capsule_speed"),
        new(FirstAid, "First aid", 3002, "Heals 40 health at once.", Normal, HealHp, 1002, "capsule_heal"),
        new(DeepPockets, "Deep pockets", 3003, "Carry two things more for the whole match.", Normal, InventorySlotUp, 1003, "capsule_good"),
        new(Shipwright, "Shipwright", 3004, "For 30 seconds your repairs count for half as much again.", Normal, RepairUp, 1004, "capsule_good"),
        new(Coral, "Coral shield", 3005, "Takes the next blow for you.", Normal, Protect, 1005, "capsule_shield"),
        new(Bravery, "Bravery", 3006, "Hit half as hard again for 20 seconds, too furious to talk.", Normal, AtkUp, 1006, "capsule_attack"),
        new(Mist, "Sea mist", 3007, "Nobody sees you for 8 seconds.", Normal, Stealth, 1007, "capsule_mist"),
        new(Homing, "Homing pigeon", 3008, "Back to the camp in one jump. From the camp, somewhere else.", Normal, Jump, 1008, "capsule_jump"),
        new(FalseTreasure, "False treasure", 3009, "A chest that bites whoever opens it.", Normal, TreasureTrap, 1009, "capsule_trap", true),
        new(Barricade, "Barricade", 3010, "A wall of driftwood for 30 seconds.", Normal, WallTrap, 1010, "capsule_trap", true),
        new(PowderKeg, "Powder keg", 3011, "Put it down. Walk away. Faster.", Normal, BombTrap, 1011, "capsule_trap", true),

        new(SecondWind, "Second wind", 3101, "Heals half of your health at once.", CapsuleType.Help, HealHp, 1101, "capsule_heal"),
        new(Windfall, "Windfall", 3102, "Run faster and repair more for 20 seconds.", CapsuleType.Help, MoveSpeedUp, 1102, "capsule_speed"),
    ];
}
