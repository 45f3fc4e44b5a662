/*
 * Numbers the account, platform and ranking values that servers and clients share; the two
 * enumerations marked WithMask also get a generated mask in which a member's value is its bit.
 */
namespace Game;

public enum SvType { Unknown, Social, Action, Lobby, SizeofSvType }

public enum OsType { Ios, Android }

public enum CarrierType { None, Docomo, Au, Softbank, Willcom, Emobile }

public enum MarketType { None, Apple, GooglePlay }

public enum LangType { Jp, En, Ch, De, Fr, It, Es, Ko }

public enum ApplyCtlType { Insert, Update, Delete, SizeofApplyCtlType }

public enum FlagType { None }

[WithMask]
public enum UserUnlockState { PlayerMatching, PsychopathSelect, SizeofUserUnlockState }

[WithMask]
public enum UserTutorialType
{
    IngamePlay = 0,
    CapsuleTips = 1,
    AvatarTips = 2,
    PsychopathTips = 3,
    /// <summary>
    /// 4 is left out, so this is bit 5 of the mask, 1 &lt;&lt; 5 = 32; renumbering would move the
    /// bits.
    /// </summary>
    AvatarJobTips = 5,
    IngamePlay1 = 6,
    IngamePlay2 = 7,
    IngamePlay3 = 8,
    UserTitleSet = 9,
    FirstBattleRun = 10,
    Gacha = 11,
    SizeofUserTutorialType = 12,
}

/// <summary>
/// Runs from H, 0, to A, 7, the reverse of Ranking2Class, where A is 0.
/// </summary>
public enum RankColorType { H, G, F, E, D, C, B, A, SizeofRankColorType }

public enum StatCycleType { None, Daily, Weekly, Monthly, Schedule }

/// <summary>
/// Sun to Sat have the numbers of System.DayOfWeek, so a cast converts between them; Xxx lies
/// outside at -1.
/// </summary>
public enum Weekday { Xxx = -1, Sun = 0, Mon = 1, Tue = 2, Wed = 3, Thu = 4, Fri = 5, Sat = 6 }

public enum LogActionType { None, Get, Use }
