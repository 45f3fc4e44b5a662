/*
 * Reward sets that missions, island steps and levels refer to by their RewardFixIds constant. Rows
 * with the same id form one set, and the second value numbers the rewards within it from 1. After
 * that come the type, the id of the thing given, which is 0 for Money and Paypoint, and the
 * amount. WeeklyLarge, for example, has two rows and gives 10 Paypoint and one Bravery capsule.
 */
using static Game.RewardType;

namespace Game.Content;

/// <summary>Sets of rewards.</summary>
internal static class RewardFixes
{
    /// <summary>
    /// The rows of a set must stand together with ascending numbers. TableWriter opens a new group
    /// whenever the id changes, so a set that is split by another one would have its id twice, and
    /// writing the table would throw. Sets must also follow the order of their ids.
    /// </summary>
    public static readonly RewardFixContainer.Row[] Rows =
    [
        new(RewardFixIds.DailySmall, 1, Money, 0, 200),
        new(RewardFixIds.DailyLarge, 1, Money, 0, 500),
        new(RewardFixIds.DailyLarge, 2, Paypoint, 0, 2),
        new(RewardFixIds.WeeklySmall, 1, Money, 0, 1000),
        new(RewardFixIds.WeeklyLarge, 1, Paypoint, 0, 10),
        new(RewardFixIds.WeeklyLarge, 2, Capsule, CapsuleIds.Bravery, 1),
        new(RewardFixIds.StandingSmall, 1, Paypoint, 0, 5),
        new(RewardFixIds.StandingLarge, 1, Title, TitleIds.StormRunner, 1),
        new(RewardFixIds.StandingLarge, 2, Paypoint, 0, 20),
        new(RewardFixIds.FirstMatch, 1, Title, TitleIds.Newcomer, 1),
        new(RewardFixIds.TenEscapes, 1, Title, TitleIds.RaftBuilder, 1),
        new(RewardFixIds.TenEscapes, 2, Paypoint, 0, 5),
        new(RewardFixIds.FiftyEscapes, 1, Title, TitleIds.LegendOfTheTide, 1),
        new(RewardFixIds.FiftyEscapes, 2, Paypoint, 0, 20),
        new(RewardFixIds.NobodyEscaped, 1, Title, TitleIds.NightMare, 1),
        new(RewardFixIds.NobodyEscaped, 2, Paypoint, 0, 5),
        new(RewardFixIds.Video, 1, Money, 0, 300),

        new(RewardFixIds.IslandCampfire, 1, Money, 0, 500),
        new(RewardFixIds.IslandWell, 1, Paypoint, 0, 5),
        new(RewardFixIds.IslandTent, 1, Title, TitleIds.FieldMedic, 1),
        new(RewardFixIds.IslandTent, 2, Money, 0, 1000),
        new(RewardFixIds.IslandTreasure, 1, Money, 0, 2000),
        new(RewardFixIds.IslandGrave, 1, Paypoint, 0, 10),
        new(RewardFixIds.IslandShip, 1, Title, TitleIds.Landlord, 1),
        new(RewardFixIds.IslandShip, 2, Paypoint, 0, 20),

        new(RewardFixIds.WeekClassA, 1, Title, TitleIds.WeeksBest, 1),
        new(RewardFixIds.WeekClassA, 2, Paypoint, 0, 50),
        new(RewardFixIds.WeekClassB, 1, Title, TitleIds.FoxOnTheRun, 1),
        new(RewardFixIds.WeekClassB, 2, Paypoint, 0, 30),
        new(RewardFixIds.WeekClassC, 1, Paypoint, 0, 10),

        new(RewardFixIds.EachLevel, 1, Money, 0, 300),
        // One reward for each level: the list of levels has room for no more.
        new(RewardFixIds.EachFifthLevel, 1, Paypoint, 0, 8),
        new(RewardFixIds.EachTenthLevel, 1, Paypoint, 0, 15),
    ];
}
