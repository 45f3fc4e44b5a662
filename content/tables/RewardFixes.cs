using static Game.RewardType;

namespace Game.Content;

/// <summary>Sets of rewards. 100: missions, 200: island missions, 300: ranking, 1000: levels.</summary>
internal static class RewardFixes
{
    public const int DailySmall = 101, DailyLarge = 102, WeeklySmall = 111, WeeklyLarge = 112, StandingSmall = 121, StandingLarge = 122, Video = 131;
    public const int EachLevel = 1001, EachFifthLevel = 1002, EachTenthLevel = 1003;

    public static readonly RewardFixContainer.Row[] rows =
    [
        new(DailySmall, 1, Money, 0, 200),
        new(DailyLarge, 1, Money, 0, 500),
        new(DailyLarge, 2, Paypoint, 0, 2),
        new(WeeklySmall, 1, Money, 0, 1000),
        new(WeeklyLarge, 1, Paypoint, 0, 10),
        new(WeeklyLarge, 2, Capsule, Capsules.Bravery, 1),
        new(StandingSmall, 1, Paypoint, 0, 5),
        new(StandingLarge, 1, Paypoint, 0, 20),
        new(StandingLarge, 2, Title, Titles.StormRunner, 1),
        new(Video, 1, Money, 0, 300),

        new(201, 1, Money, 0, 500),
        new(202, 1, Paypoint, 0, 5),
        new(203, 1, Capsule, Capsules.FirstAid, 1),
        new(204, 1, Money, 0, 2000),
        new(205, 1, Paypoint, 0, 10),
        new(206, 1, Title, Titles.Landlord, 1),
        new(206, 2, Paypoint, 0, 20),

        new(301, 1, Title, Titles.WeeksBest, 1),
        new(301, 2, Paypoint, 0, 50),
        new(302, 1, Paypoint, 0, 30),
        new(303, 1, Paypoint, 0, 10),

        new(EachLevel, 1, Money, 0, 300),
        new(EachFifthLevel, 1, Paypoint, 0, 5),
        new(EachFifthLevel, 2, Money, 0, 500),
        new(EachTenthLevel, 1, Paypoint, 0, 10),
        new(EachTenthLevel, 2, Capsule, Capsules.Shipwright, 1),
    ];
}
