/*
 * Describes what buffs, capsules and skills do, to whom and when: an EfficacyFuncType names the
 * action, an EfficacyTargetType the kind of thing it concerns.
 */
namespace Game;

public enum BuffType { Active, Passive }

public enum BuffTriggerType { None, Cycle, Damage }

public enum BuffParamType
{
    None = 0,
    MaxHp = 1,
    Atk = 2,
    RateMoveSpeed = 3,
    InventorySlot = 4,
    RateRepair = 5,
    /// <summary>
    /// The Status members share names with PlayerState but not numbers: Stun is 6 here and 13
    /// there.
    /// </summary>
    StatusStun = 6,
    StatusPoison = 7,
    StatusStealth = 8,
    StatusInvincibleDamage = 9,
    StatusCantUseCapsule = 10,
    StatusSecondSight = 11,
    StatusDisguise = 12,
    StatusAnger = 13,
}

public enum BuffParamRefType { Base, Fixed, Rate }

public enum CapsuleType { None, Normal, Help }

public enum CapsuleEffectType
{
    None = 0,
    MoveSpeedUp = 1,
    HealHp = 2,
    AtkUp = 3,
    InventorySlotUp = 4,
    TreasureTrap = 5,
    WallTrap = 6,
    RepairUp = 7,
    Jump = 8,
    Protect = 9,
    Stealth = 10,
    BombTrap = 11,
}

public enum EfficacyTargetType
{
    None = 0,
    Player = 1,
    Enemy = 2,
    Gimmick = 3,
    Facility = 4,
    /// <summary>
    /// 5 here but 4 in DamageCauseType, although Player, Enemy and Gimmick agree in both, so a cast
    /// holds only for some members.
    /// </summary>
    Environment = 5,
    EffectArrow = 6,
    EffectThunderBolt = 7,
    Field = 8,
}

public enum EfficacyFuncType
{
    /// <summary>
    /// There is no None in this list, so a value left at its default of 0 means damage.
    /// </summary>
    DamageHp = 0,
    HealHp = 1,
    HealHpPer = 2,
    CreateGimmick = 3,
    AttachBuff = 4,
    RemoveBuff = 5,
    JumpBaseCamp = 6,
    JumpRandom = 7,
    Resurrection = 8,
    DamageHpDirect = 9,
    ResurrectionRecover = 10,
    Death = 11,
    ToggleBuff = 12,
    JumpBaseCampOrRandom = 13,
    SizeofEfficacyFuncType = 14,
}

public enum EfficacyTargetSide { All, Target, Actor, Field }

/// <summary>
/// The reverse of BuffType, where Active is 0 and Passive is 1; a cast between the two would swap
/// them.
/// </summary>
public enum SkillType { Passive, Active }

public enum SkillAppearCondition { Always, Weakness }

public enum SkillUseCondition { Normal, Weakness }

public enum SkillEffectType { ChangeState, CreateGimmick, SelfResurrection, Attack, Disguise, SizeofSkillEffectType }
