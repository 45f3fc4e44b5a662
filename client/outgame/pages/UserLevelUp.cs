/*
 * Takes the old level from InGameManager and the new one from UserManager, then shows them with
 * the rewards that InGameResultManager holds. UpdateUI shows the reward area only if there are
 * rewards, and ShowRewards hands this page to each RewardIcon. Rewards are then read by index
 * through the GetReward methods.
 */
namespace Game;

/// <summary>The player has reached a higher level. Shows it and its rewards.</summary>
public sealed partial class UserLevelUp : Page
{
    // Events
    public const string ToLevelupRewardEvent = "ToLevelupReward";

    [Saved] public TextEx txt_LvBefore, txt_LvAfter;
    [Saved] public SceneObject go_RewardRoot;

    [Saved] public DynamicList dlist_DynamicList;

    private int beforeLV = 1, afterLV = 1;

    /// <summary>Width of the list, which grows by whole cells; 0 until it is known.</summary>
    private float dlist_size_x;

    /// <summary>The cells load their icons with it.</summary>
    [Saved] public AssetLoader loader { get; set; }

    private static List<cache.RewardCommon> Rewards => InGameResultManager.instance?.GetLevelUpReward();

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        afterLV = UserManager.instance.userInfo?.level ?? 1;
        // Without earlier data the new level stands in, so both numbers are the same.
        beforeLV = InGameManager.instance?.beforeUserInfo?.level ?? afterLV;
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_ResultLvUpReward);
        base.OnPageStart();
    }

    public override void UpdateUI()
    {
        txt_LvBefore.Content = beforeLV.ToString();
        txt_LvAfter.Content = afterLV.ToString();
        int count = Rewards?.count ?? 0;
        go_RewardRoot.ActiveSelf = count > 0;
        if (count > 0) ShowRewards(count);
        base.UpdateUI();
    }

    // For the cells; 0 beyond the last reward

    public int GetRewardIconID(int index) => At(index) is { } reward ? TextureUtility.GetRewardIconID(reward.id, reward.type) : 0;
    public int GetRewardValue(int index) => At(index)?.num ?? 0;
    public RewardType GetRewardType(int index) => RewardType.Money;

    private static cache.RewardCommon At(int index) => Rewards is { } rewards && (uint)index < (uint)rewards.count ? rewards.datas[index] : null;

    private void ShowRewards(int count)
    {
        var area = dlist_DynamicList.UITransform;
        float cell = area.Rect.Width;
        // The list starts one cell wide. For a cell of 200, a screen of 1280 and 4 rewards, the
        // width becomes 200 * min(6, 4) = 800.
        if (dlist_size_x == 0) dlist_size_x = cell * int.Min((int)(ConstCL.SCREEN_SIZE.X / cell), count);
        // Adds what is missing, 800 - 200 = 600 in that example. A later call that measures 800
        // adds 0, so the list does not grow again.
        area.SizeDelta = area.SizeDelta with { X = area.SizeDelta.X + dlist_size_x - cell };
        dlist_DynamicList.Fill<RewardIcon>(count, icon => icon.Initialize(this));
    }
}
