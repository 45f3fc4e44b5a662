using static Game.EfficacyFuncType;
using static Game.EfficacyTargetSide;

namespace Game.Content;

/// <summary>
/// What capsules (1000 + capsule), skills (2000 + skill) and traps do. Their first step counts from 1. Each capsule has a buff of
/// its own: name plates find the capsule's icon by it.
/// </summary>
internal static class Efficacies
{
    // The practice match takes the mine's damage from here.
    public const int MineHit = 20000001, SnareHit = 20000002, KegHit = 20000003, TaintedFood = 20000004, SnakeBite = 20000005;

    public static readonly EfficacyContainer.Row[] rows =
    [
        new(1001, 1, Actor, AttachBuff, Buffs.Swift, 12),
        new(1002, 1, Actor, HealHp, 40),
        new(1003, 1, Actor, AttachBuff, Buffs.Roomy),
        new(1004, 1, Actor, AttachBuff, Buffs.Handy, 30),
        new(1005, 1, Actor, AttachBuff, Buffs.Shielded, 20),
        new(1006, 1, Actor, AttachBuff, Buffs.Furious, 20),
        new(1007, 1, Actor, AttachBuff, Buffs.Hidden, 8),
        new(1008, 1, Actor, JumpBaseCampOrRandom),
        new(1009, 1, Field, CreateGimmick, Gimmicks.FalseTreasure),
        new(1010, 1, Field, CreateGimmick, Gimmicks.Barricade),
        new(1011, 1, Field, CreateGimmick, Gimmicks.PowderKeg),
        new(1101, 1, Actor, HealHpPer, 5000),
        new(1102, 1, Actor, AttachBuff, Buffs.Lucky, 20),

        new(2001, 1, Actor, ToggleBuff, Buffs.FarSighted, 8),
        new(2002, 1, Field, CreateGimmick, Gimmicks.Mine),
        new(2003, 1, Field, CreateGimmick, Gimmicks.Smoke),
        new(2004, 1, Actor, Resurrection, 5000),
        new(2005, 1, Target, Death),
        new(2006, 1, Actor, ToggleBuff, Buffs.Disguised, 30),

        new(MineHit, 1, Target, DamageHp, 40),
        new(MineHit, 2, Target, AttachBuff, Buffs.Stunned, 2),
        new(SnareHit, 1, Target, DamageHp, 15),
        new(SnareHit, 2, Target, AttachBuff, Buffs.Stunned, 3),
        new(KegHit, 1, All, DamageHp, 60),
        new(TaintedFood, 1, Actor, AttachBuff, Buffs.Poisoned, 6),
        new(SnakeBite, 1, Target, AttachBuff, Buffs.Poisoned, 3),
    ];
}
