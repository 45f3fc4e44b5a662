/*
 * Numbers the missions, what they count, how often they renew and how far they are; the renovation
 * missions of the island have types and states of their own, both with generated masks.
 */
namespace Game;

public enum MissionReceiveType { None, MissionClear }

public enum MissionClearType { None, Count, MissionDailyComplete, MissionWeeklyComplete, Ads }

public enum MissionCountType
{
    None = 0,
    GamePlay = 1,
    Escape = 2,
    Dead = 3,
    MissionClear = 4,
    EscapeAndDefeatPsychopass = 5,
    EscapeAndDefeatPsychopassMyself = 6,
    StopDrifters = 7,
    StopAllDrifters = 8,
    CapsuleUse = 9,
    CapsuleEffectUse = 10,
    /// <summary>
    /// Stands apart from the run of 1 to 10, so the values can't be used to index a short array.
    /// </summary>
    Mission = 100,
}

public enum CountCycle { None, Daily, Weekly }

/// <summary>
/// Agrees with CountCycle up to Weekly, 2; Permanent, 3, has no counterpart there.
/// </summary>
public enum MissionCycle { None, Daily, Weekly, Permanent }

public enum MissionState { None, Receive, Clear, Reward, ForceClear }

[WithMask]
public enum RenovationMissionType
{
    FreeMaterialCollection = 1,
    WoodMaterialCollection = 2,
    StoneMaterialCollection = 3,
    MachineMaterialCollection = 4,
    IngamePlay = 5,
    SelfEscape = 6,
    AllMemberEscape = 7,
    PerfectEscape = 8,
    ScoreOrMore = 9,
    MvpAcquired = 10,
    StopDrifters = 11,
    DeadDrifters = 12,
    RepairGaugeDecrease = 13,
    StopAllDrifters = 14,
    DeadAllDrifters = 15,
    /// <summary>
    /// One past the last value, not the count of members: there are 15, from 1 to 15, so an array
    /// of this length leaves element 0 unused.
    /// </summary>
    SizeofRenovationMissionType = 16,
}

[WithMask]
public enum RenovationMissionState
{
    NotOrdered = 0,
    UnderOrder = 1,
    Clear = 2,
    UnderRenovation = 3,
    Complete = 4,
    RewardReceived = 5,
    SizeofRenovationMissionState = 6,
}

/// <summary>The buildings of a player's island.</summary>
public enum AreaItem { CampFire = 1, Well = 11, Tent = 21, Treasure = 31, Grave = 41, Ship = 51 }
