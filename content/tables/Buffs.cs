using static Game.BuffParamRefType;
using static Game.BuffParamType;
using Trigger = Game.BuffTriggerType;

namespace Game.Content;

/// <summary>Rates are ten-thousandths that are added to the value: 10000 doubles it.</summary>
internal static class Buffs
{
    public const int Swift = 1, Furious = 2, Roomy = 3, Handy = 4, Shielded = 5, Hidden = 6, Lucky = 7;
    public const int Stunned = 11, Poisoned = 12, FarSighted = 13, Disguised = 14;

    public static readonly BuffContainer.Row[] rows =
    [
        new(Swift, "Swift", Trigger.None, 0, 0, [(RateMoveSpeed, Rate, 3000)], true),
        new(Furious, "Furious", Trigger.None, 0, 0, [(Atk, Rate, 5000), (StatusAnger, Fixed, 1)], true),
        new(Roomy, "Roomy", Trigger.None, 0, 0, [(InventorySlot, Fixed, 2)], false),
        new(Handy, "Handy", Trigger.None, 0, 0, [(RateRepair, Rate, 5000)], true),
        new(Shielded, "Shielded", Trigger.Damage, 1, 0, [(StatusInvincibleDamage, Fixed, 1)], true),
        new(Hidden, "Hidden", Trigger.None, 0, 0, [(StatusStealth, Fixed, 1)], true),
        new(Lucky, "Lucky", Trigger.None, 0, 0, [(RateMoveSpeed, Rate, 3000), (RateRepair, Rate, 5000)], true),

        new(Stunned, "Stunned", Trigger.None, 0, 0, [(StatusStun, Fixed, 1), (StatusCantUseCapsule, Fixed, 1)], true),
        new(Poisoned, "Poisoned", Trigger.Cycle, 2, 0, [(StatusPoison, Fixed, 2)], true),
        new(FarSighted, "Far-sighted", Trigger.None, 0, 0, [(StatusSecondSight, Fixed, 1)], false),
        new(Disguised, "Disguised", Trigger.None, 0, 0, [(StatusDisguise, Fixed, 1)], false),
    ];
}
