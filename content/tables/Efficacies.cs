/*
 * Holds the effects that other tables refer to by id, as rows of id, step, target, function and up
 * to two values. What the values mean depends on the function: HealHp has the health first, while
 * AttachBuff has the buff first and its seconds second. Capsules calls Health and Seconds to put
 * these numbers into its texts.
 */
using static Game.EfficacyFuncType;
using static Game.EfficacyTargetSide;

namespace Game.Content;

/// <summary>
/// What capsules, skills, traps and food do, in steps that count from 1. No two capsules share a buff: by the buff
/// that a player has, his name plate finds the capsule whose icon it shows.
/// </summary>
internal static class Efficacies
{
    /// <summary>
    /// Rows with the same id are the steps of one effect: MineHit first takes 40 health, then stuns
    /// for 2 seconds. Poisoned and Stunned may occur twice because no capsule attaches them
    /// directly. DeepPockets gives no duration, and its capsule promises the whole match.
    /// </summary>
    public static readonly EfficacyContainer.Row[] Rows =
    [
        new(EfficacyIds.Tailwind, 1, Actor, AttachBuff, BuffIds.Swift, 12),
        new(EfficacyIds.FirstAid, 1, Actor, HealHp, 40),
        new(EfficacyIds.DeepPockets, 1, Actor, AttachBuff, BuffIds.Roomy),
        new(EfficacyIds.Shipwright, 1, Actor, AttachBuff, BuffIds.Handy, 30),
        new(EfficacyIds.Coral, 1, Actor, AttachBuff, BuffIds.Shielded, 20),
        new(EfficacyIds.Bravery, 1, Actor, AttachBuff, BuffIds.Furious, 20),
        new(EfficacyIds.Mist, 1, Actor, AttachBuff, BuffIds.Hidden, 8),
        new(EfficacyIds.Homing, 1, Actor, JumpBaseCampOrRandom),
        new(EfficacyIds.FalseTreasure, 1, Field, CreateGimmick, GimmickIds.FalseTreasure),
        new(EfficacyIds.Barricade, 1, Field, CreateGimmick, GimmickIds.Barricade),
        new(EfficacyIds.PowderKeg, 1, Field, CreateGimmick, GimmickIds.PowderKeg),
        new(EfficacyIds.SecondWind, 1, Actor, HealHpPer, 5000),
        new(EfficacyIds.Windfall, 1, Actor, AttachBuff, BuffIds.Lucky, 20),

        new(EfficacyIds.SecondSight, 1, Actor, AttachBuff, BuffIds.FarSighted, 8),
        new(EfficacyIds.Mine, 1, Field, CreateGimmick, GimmickIds.Mine),
        new(EfficacyIds.Smoke, 1, Field, CreateGimmick, GimmickIds.Smoke),
        new(EfficacyIds.LastBreath, 1, Actor, Resurrection, 5000),
        new(EfficacyIds.Reaper, 1, Target, Death),
        new(EfficacyIds.Disguise, 1, Actor, AttachBuff, BuffIds.Disguised, 30),

        new(EfficacyIds.Coconut, 1, Actor, HealHp, 20),
        new(EfficacyIds.Water, 1, Actor, HealHp, 30),
        new(EfficacyIds.Herb, 1, Actor, HealHp, 20),
        new(EfficacyIds.Salve, 1, Actor, HealHp, 50),
        new(EfficacyIds.TaintedCoconut, 1, Actor, AttachBuff, BuffIds.Poisoned, 6),

        new(EfficacyIds.MineHit, 1, Target, DamageHp, 40),
        new(EfficacyIds.MineHit, 2, Target, AttachBuff, BuffIds.Stunned, 2),
        new(EfficacyIds.SnareHit, 1, Target, DamageHp, 15),
        new(EfficacyIds.SnareHit, 2, Target, AttachBuff, BuffIds.Stunned, 3),
        new(EfficacyIds.KegHit, 1, All, DamageHp, 60),
        new(EfficacyIds.SnakeBite, 1, Target, AttachBuff, BuffIds.Poisoned, 3),
    ];

    /// <summary>The health that it gives, for texts.</summary>
    public static int Health(int id) => Find(id, HealHp).value1;

    /// <summary>How long its buff lasts, for texts.</summary>
    public static int Seconds(int id) => Find(id, AttachBuff).value2;

    /// <summary>
    /// Returns the first row with this id and function, whatever its step. For SnareHit, Seconds
    /// passes over the damage in step 1 and reads 3 from step 2. The id must have such a step:
    /// Array.Find reports no error but returns the default value. HealHpPer doesn't count as
    /// HealHp, so Health can't serve Second wind.
    /// </summary>
    private static EfficacyContainer.Row Find(int id, EfficacyFuncType type) => Array.Find(Rows, row => row.container_key == id && row.type == type);
}
