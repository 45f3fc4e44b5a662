/*
 * Names row keys of RewardFixContainer, where one row key can stand for several rewards, told
 * apart by the item key.
 */
namespace Game;

/// <summary>Keys of the table of fixed rewards. 100: missions, 200: island missions, 300: ranking, 1000: levels.</summary>
public static class RewardFixIds
{
    public const int DailySmall = 101, DailyLarge = 102, WeeklySmall = 111, WeeklyLarge = 112, StandingSmall = 121, StandingLarge = 122, Video = 131;
    /// <summary>
    /// Numbered on from StandingLarge, 122, so 123 to 126 are taken here and 131 by Video.
    /// </summary>
    public const int FirstMatch = 123, TenEscapes = 124, FiftyEscapes = 125, NobodyEscaped = 126;
    public const int IslandCampfire = 201, IslandWell = 202, IslandTent = 203, IslandTreasure = 204, IslandGrave = 205, IslandShip = 206;
    public const int WeekClassA = 301, WeekClassB = 302, WeekClassC = 303;
    public const int EachLevel = 1001, EachFifthLevel = 1002, EachTenthLevel = 1003;
}
