/*
 * Defines what each buff changes, as a list of parameter, kind of value and amount. How long a
 * buff lasts isn't said here but in the step of Efficacies that attaches it, so Poisoned lasts 6
 * from a tainted coconut and 3 from a snake.
 */
using static Game.BuffParamRefType;
using static Game.BuffParamType;
using Trigger = Game.BuffTriggerType;

namespace Game.Content;

/// <summary>States that last for a while. Rates are ten-thousandths that are added to a value: 10000 doubles it.</summary>
internal static class Buffs
{
    /// <summary>
    /// A Rate of 3000 turns 100 into 130. The capsule texts repeat such rates by hand: "30% faster"
    /// is Swift's 3000 and "50% harder" is Furious's 5000. Lucky joins the effects of Swift and
    /// Handy under an id of its own.
    /// </summary>
    public static readonly BuffContainer.Row[] Rows =
    [
        new(BuffIds.Swift, "Swift", Trigger.None, 0, 0, [(RateMoveSpeed, Rate, 3000)], true),
        new(BuffIds.Furious, "Furious", Trigger.None, 0, 0, [(Atk, Rate, 5000), (StatusAnger, Fixed, 1)], true),
        new(BuffIds.Roomy, "Roomy", Trigger.None, 0, 0, [(InventorySlot, Fixed, 2)], false),
        new(BuffIds.Handy, "Handy", Trigger.None, 0, 0, [(RateRepair, Rate, 5000)], true),
        new(BuffIds.Shielded, "Shielded", Trigger.Damage, 1, 0, [(StatusInvincibleDamage, Fixed, 1)], true),
        new(BuffIds.Hidden, "Hidden", Trigger.None, 0, 0, [(StatusStealth, Fixed, 1)], true),
        new(BuffIds.Lucky, "Lucky", Trigger.None, 0, 0, [(RateMoveSpeed, Rate, 3000), (RateRepair, Rate, 5000)], true),

        new(BuffIds.Stunned, "Stunned", Trigger.None, 0, 0, [(StatusStun, Fixed, 1), (StatusCantUseCapsule, Fixed, 1)], true),
        new(BuffIds.Poisoned, "Poisoned", Trigger.Cycle, 2, 0, [(StatusPoison, Fixed, 2)], true),
        new(BuffIds.FarSighted, "Far-sighted", Trigger.None, 0, 0, [(StatusSecondSight, Fixed, 1)], false),
        new(BuffIds.Disguised, "Disguised", Trigger.None, 0, 0, [(StatusDisguise, Fixed, 1)], false),
    ];
}
