/*
 * Describes what stands on the stage and what happens to it: facilities, gimmicks, traps and
 * global events, each with its kinds, states and parameters.
 */
namespace Game;

public enum FacilityState { Unfinished, Break, Complete }

/// <summary>
/// Shares some things with GimmickType under other numbers: Raft is 2 here and 6 there,
/// WaterDistillation 1 and 5.
/// </summary>
public enum FacilityType { Bonfire, WaterDistillation, Raft, BasecampInventory, Basecamp, StartPos }

public enum FacilityBonusExecType { Time, SizeofFacilityBonusExecType }

public enum FacilityBonusJudgeType { None, RaftRepairUnder, SizeofFacilityBonusJudgeType }

public enum GimmickType { MaterialDrop, Trap, Unbreakable, Rest, FireCamp, WaterDistillation, Raft }

public enum TrapGimmickTarget { None, TriggeredPlayer, AroundTrap, DestoryedPlayer, AroundTrapPlayer, AroundMove }

public enum TrapGimmickEffect { None, Stun, Poison, Heal }

public enum GimmickAccessType { None, ActivateTrap, AccessGimmick, DestoryGimmick }

public enum GlobalEventType { None, Trunade, HeavyRain, Fog, Debris, Pirate, Bomb, Fire }

/// <summary>
/// These are parameters, not events: 1 is PlayerPosition here and Trunade in GlobalEventType, so
/// the two must not be mixed.
/// </summary>
public enum GlobalEventParameterType
{
    None = 0,
    PlayerPosition = 1,
    OffCompass = 2,
    BreakFacility = 3,
    Viewing = 4,
    Explosion = 5,
    Createexplosion = 6,
    CreateGimmick = 7,
    GustGimmick = 8,
    FogGimmick = 9,
    ThunderboltGimmick = 10,
    SizeofGlobalEventParameterType = 11,
}

public enum GlobalEventNoticeType { None, Wait, Advance, Occur }
