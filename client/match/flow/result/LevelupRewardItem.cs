/*
 * Fills one entry of the reward list from the tables. UpdateItem turns its index into a level and
 * the level into the first reward of that level's group, then picks the icon and text by the
 * reward's type. Initialize has to supply the page first, since the description is looked up
 * there.
 */
namespace Game;

/// <summary>A level, its reward, and whether the player has received it.</summary>
public sealed partial class LevelupRewardItem : DynamicListItemBase
{
    /// <summary>Level 1 gives no reward.</summary>
    public const int firstLevel = 2;

    [Saved] public TextEx lv, description;

    /// <summary>The icons of points and of money.</summary>
    [Saved] public SplitAlphaImage[] images = [];

    [Saved] public SceneObject recvedRoot;

    private LevelupReward page;

    public void Initialize(LevelupReward page) => this.page = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        var row = GetRewardTable(index);
        // Levels whose first reward is neither points nor money, and indexes beyond the last
        // level, hide the entry.
        Owner.ActiveSelf = row.isValid;
        if (!row.isValid) return;
        int icon = GetIconIndex(row);
        for (int i = 0; i < images.Length; i++) images[i].Owner.ActiveSelf = i == icon;
        recvedRoot.ActiveSelf = UserManager.instance.userInfo.level >= GetLevel(index);
        lv.Content = "Lv." + GetLevel(index);
        description.Content = page.GetString(icon switch { 0 => "RareMoney", 1 => "Money", _ => "etc" }, row.type.ToString(), row.num.ToString());
    }

    /// <summary>-1 beyond the highest level.</summary>
    public static int GetLevel(int index) => index + firstLevel <= UserManager.instance.serverConstInfo.user_level_max ? index + firstLevel : -1;

    /// <summary>The level's first reward; an invalid row if it isn't a currency.</summary>
    public static RewardFixContainer.Access GetRewardTable(int index)
    {
        // With a highest level of 50, index 48 gives level 50 and index 49 gives -1, which the
        // next check refuses.
        int level = GetLevel(index);
        if (level < 1 || UserLevelContainer.instance.Get(level) is not { isValid: true, reward: >= 1 } row) return default;
        var group = RewardFixContainer.instance.Get(row.reward);
        if (!group.isValid) return default;
        var first = new RewardFixContainer.Access(group, 0);
        return first.isValid && GetIconIndex(first) >= 0 ? first : default;
    }

    /// <summary>
    /// The results 0 and 1 are also positions in images, so both must keep the same order.
    /// </summary>
    public static int GetIconIndex(RewardFixContainer.Access row) => !row.isValid ? -1 : row.type switch
    {
        RewardType.Paypoint or RewardType.PaidPaypoint => 0,
        RewardType.Money => 1,
        _ => -1,
    };
}
