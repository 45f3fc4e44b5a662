/*
 * Mission rows, which MasterData stores as the table "mission". Each row pairs a condition with a
 * RewardFixIds constant, and the reward itself is defined in RewardFixes. Mission 10102, for
 * example, asks for a GamePlay count of 3 and gives DailySmall, which stands there for 200 Money.
 * Several missions can share a reward, as three permanent ones do with StandingSmall, so a change
 * to that set changes them all.
 */
using static Game.MissionClearType;
using static Game.MissionCountType;
using static Game.MissionCycle;

namespace Game.Content;

/// <summary>Missions. Keys from 10000 are daily, from 20000 weekly, from 30000 permanent.</summary>
internal static class Missions
{
    /// <summary>
    /// The count type is stored as text. Taking it with nameof lets the compiler catch a wrong
    /// name, but renaming the enum member also changes the stored text. The missions for completing
    /// all others count nothing, so they name reward_id to pass over the count type and the number.
    /// Keys must ascend, which keeps the three cycles in their blocks.
    /// </summary>
    public static readonly MissionContainer.Row[] Rows =
    [
        new(10001, Daily, "Complete all daily missions", MissionDailyComplete, reward_id: RewardFixIds.DailyLarge),
        new(10002, Daily, "Watch a short film", MissionClearType.Ads, "MissionDaily", reward_id: RewardFixIds.Video),
        new(10101, Daily, "Play a match", Count, nameof(GamePlay), 1, RewardFixIds.DailySmall),
        new(10102, Daily, "Play 3 matches", Count, nameof(GamePlay), 3, RewardFixIds.DailySmall),
        new(10201, Daily, "Escape from an island", Count, nameof(Escape), 1, RewardFixIds.DailySmall),
        new(10901, Daily, "Use 2 capsules", Count, nameof(CapsuleUse), 2, RewardFixIds.DailySmall),

        new(20001, Weekly, "Complete all weekly missions", MissionWeeklyComplete, reward_id: RewardFixIds.WeeklyLarge),
        new(20101, Weekly, "Play 15 matches", Count, nameof(GamePlay), 15, RewardFixIds.WeeklySmall),
        new(20201, Weekly, "Escape 7 times", Count, nameof(Escape), 7, RewardFixIds.WeeklySmall),
        new(20501, Weekly, "Escape after the psychopath's defeat", Count, nameof(EscapeAndDefeatPsychopass), 1, RewardFixIds.WeeklySmall),
        new(20701, Weekly, "As the psychopath, stop 5 drifters", Count, nameof(StopDrifters), 5, RewardFixIds.WeeklySmall),

        new(30100, Permanent, "Play your first match", Count, nameof(GamePlay), 1, RewardFixIds.FirstMatch),
        new(30101, Permanent, "Play 10 matches", Count, nameof(GamePlay), 10, RewardFixIds.StandingSmall),
        new(30102, Permanent, "Play 100 matches", Count, nameof(GamePlay), 100, RewardFixIds.StandingLarge),
        new(30201, Permanent, "Escape 10 times", Count, nameof(Escape), 10, RewardFixIds.TenEscapes),
        new(30202, Permanent, "Escape 50 times", Count, nameof(Escape), 50, RewardFixIds.FiftyEscapes),
        new(30601, Permanent, "Help defeat the psychopath for good, then escape", Count, nameof(EscapeAndDefeatPsychopassMyself), 1, RewardFixIds.StandingSmall),
        new(30801, Permanent, "As the psychopath, let nobody escape", Count, nameof(StopAllDrifters), 1, RewardFixIds.NobodyEscaped),
        new(30901, Permanent, "Use 50 capsules", Count, nameof(CapsuleUse), 50, RewardFixIds.StandingSmall),
    ];
}
