/*
 * Checks the helpers that turn server times, movements, experience and rewards into what the
 * player reads or sees. Those for levels and rewards look into tables, so their tests first put a
 * few rows in place with Load. Those for remaining time ask a page for their words, and Words
 * stands in for it with texts that are easy to predict.
 */
using Game.Content;

namespace ClientTests.App;

public class GameUtilityTests : TestWorld
{
    private const long Second = TimeSpan.TicksPerSecond, Hour = TimeSpan.TicksPerHour;

    [Fact]
    public void ServerTimesAreShownAsLocalTimes()
    {
        MoveTo("Europe/Berlin");
        // 1577836800 is midnight UTC on 1 January 2020, and Berlin is one hour ahead in winter.
        // The next number is midnight UTC on 1 July, two hours behind Berlin's clock, and its half
        // second must survive.
        Assert.Equal(new DateTime(2020, 1, 1, 1, 0, 0), GameUtility.CreateDateTime(1577836800u));
        Assert.Equal(new DateTime(2020, 7, 1, 2, 0, 0, 500), GameUtility.CreateDateTime(1593561600.5)); // in summer
        Assert.True((DateTime.Now - GameUtility.CreateNowDateTime()).Duration() < TimeSpan.FromMinutes(1));
    }

    /// <summary>
    /// The limits differ in kind: a distance must exceed 0.1, while a turn counts as soon as it
    /// reaches 1.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0, false)]
    [InlineData(0.11f, 0, true)]
    [InlineData(0, 0.99f, false)]
    [InlineData(0, 1, true)]
    public void SmallMovesAreNotTold(float distance, float turn, bool isTold) =>
        Assert.Equal(isTold, GameUtility.IsChageMoveStatus(Vector3.Zero, 10, new Vector3(distance, 0, 0), 10 + turn));

    /// <summary>
    /// Days are rounded up, so 25 hours are 2 days, but hours are rounded down: one second less
    /// than a day gives 23. Time that has run out gives 0 minutes, not a negative number.
    /// </summary>
    [Theory]
    [InlineData(25 * Hour, "2 days")]
    [InlineData(24 * Hour, "1 days")]
    [InlineData(24 * Hour - Second, "23 hours")]
    [InlineData(Hour, "1 hours")]
    [InlineData(Hour / 2, "30 minutes")]
    [InlineData(-Hour, "0 minutes")]
    public void RemainingTimeIsToldInItsLargestUnit(long ticks, string text) => Assert.Equal(text, GameUtility.GetRemainDaysText(new Words(), ticks));

    [Fact]
    public void RenovationsCountDownBySeconds() =>
        Assert.Equal("1:05:07", GameUtility.GetIslandRemainDaysText(new Words(), Hour + 5 * 60 * Second + 7 * Second));

    [Fact]
    public void LevelsFollowFromExperience()
    {
        // Levels 3 and 4 need the same experience, so 5000 must lead to the last row that is
        // reached. Experience below the first row still gives level 1.
        Load(new UserLevelContainer.Row(1, 0), new(2, 100), new(3, 300), new(4, 300));
        (long Exp, int Level)[] cases = [(-5, 1), (99, 1), (100, 2), (299, 2), (5000, 4)];
        foreach (var (exp, level) in cases) Assert.Equal(level, GameUtility.GetUserLevel(exp));
    }

    [Fact]
    public void RewardsHaveNamesAndIcons()
    {
        Load(new ItemContainer.Row(7, "Rope", iconID: 70));
        Load(new CharModelContainer.Row(1, "Sailor"), new(2, "Captain", override_icon_id: 99));
        Load(new TitleContainer.Row(5, "Storm runner", "", 0, 0, 0));
        Load(new StringContainer.Row("PresentBoxItemName", (int)RewardType.Item, "Item"),
            new("PresentBoxItemName", (int)RewardType.Title, "A title"),
            new("PresentBoxItemDescription", (int)RewardType.Title, "Title"),
            new("RewardCharModelText", 0, "{0} joins you"));

        Assert.Equal("Rope x3", GameUtility.GetRewardName(RewardType.Item, 7, 3));
        // Item 8 has no row, so the general name of its type takes the place of "Rope".
        Assert.Equal("Item x2", GameUtility.GetRewardName(RewardType.Item, 8, 2));
        Assert.Equal("Sailor", GameUtility.GetRewardName(RewardType.CharModel, 1, 2));
        Assert.Equal("Title: Storm runner", GameUtility.GetRewardName(RewardType.Title, 5, 1));

        Assert.Equal("Rope x 3", GameUtility.GetRewardReceiveText(RewardType.Item, 7, 3));
        Assert.Equal("Sailor joins you", GameUtility.GetRewardReceiveText(RewardType.CharModel, 1, 2));
        Assert.Equal("A title", GameUtility.GetRewardReceiveText(RewardType.Title, 5, 1));

        (int Icon, int Id, RewardType Type)[] icons =
        [
            (1000, 5, RewardType.Money), (1, 0, RewardType.PaidPaypoint), (1, 1, RewardType.CharModel), (99, 2, RewardType.CharModel),
            (0, 3, RewardType.CharModel), (70, 7, RewardType.Item), (0, 9999, RewardType.Capsule), (0, 1, RewardType.UserExp),
        ];
        // A model's override_icon_id wins, as 99 does for the Captain. Model 3 has no row and
        // gives 0 instead of an exception.
        foreach (var (icon, id, type) in icons) Assert.Equal(icon, TextureUtility.GetRewardIconID(id, type));
    }

    /// <summary>
    /// The container's type can't be told from TRow, so _SetInstance is bound at run time: if it is
    /// renamed, the compiler won't notice.
    /// </summary>
    private static void Load<TRow>(params TRow[] rows) => ((dynamic)TableWriter.Write(rows))._SetInstance();

    private sealed class Words : PageBase
    {
        /// <summary>
        /// Other keys lose their first four characters, so "STR_DAYS" becomes "days".
        /// </summary>
        public override string FindString(string key) => key switch
        {
            "STR_REMAIN" => "{0} {1}",
            "STR_REMAIN_HOURS" => "{0}:{1}:{2}",
            _ => key["STR_".Length..].ToLowerInvariant(),
        };
    }
}
