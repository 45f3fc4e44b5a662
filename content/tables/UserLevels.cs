namespace Game.Content;

/// <summary>
/// Levels 1 to 50. A match brings 240 experience at first and 400 later: one match for the first level, twenty for the last. From
/// level 3 on a player may ask to be the psychopath, which nobody wants to wait for longer than three matches.
/// </summary>
internal static class UserLevels
{
    private const int Highest = 50;

    public static readonly UserLevelContainer.Row[] Rows =
    [
        .. Enumerable.Range(1, Highest).Select(level => new UserLevelContainer.Row(level, Needed(level), Reward(level))),
    ];

    // Each level takes 160 more than the one before it.
    private static long Needed(int level) => (level - 1) * 200 + 80L * (level - 1) * (level - 2);

    private static int Reward(int level) =>
        level == 1 ? 0 : level % 10 == 0 ? RewardFixIds.EachTenthLevel : level % 5 == 0 ? RewardFixIds.EachFifthLevel : RewardFixIds.EachLevel;
}
