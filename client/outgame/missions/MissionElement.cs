using proto;

namespace Game;

/// <summary>The services that the row of a mission needs from its page.</summary>
public interface IMissionItemResolver
{
    /// <summary>Loads the icon of a reward into a row's image. An override of 0 stands for the reward's own icon.</summary>
    void SetSpriteData(MissionElement element, int id, RewardType type, SplitAlphaImage image, int overrideIconId);

    string GetMissionName(int missionId, RewardType type, int rewardId);
    string GetRewardName(int missionId, RewardType type, int rewardId, int num);
}

/// <summary>A mission: its reward, how far the player is, how long it stays, and the button that collects.</summary>
public sealed partial class MissionElement : RewardElementBase
{
    /// <summary>Icon and number of the reward, in whose place a title has its plate.</summary>
    [Saved] public SceneObject itemRoot;
    [Saved] public SplitAlphaImage itemImage;
    [Saved] public TextEx numText;
    [Saved] public UserTitle userTitle;

    [Saved] public TextEx itemName;

    /// <summary>Only for missions that count something.</summary>
    [Saved] public SceneObject progressRoot;
    [Saved] public TextEx progressNow, progressMax;
    [Saved] public Slider progress;

    [Saved] public TextEx limitTime;
    [Saved] public SceneObject limitTimeTag;

    [Saved] public SceneObject getButtonRoot, adButtonRoot;
    [Saved] public ButtonEx getButton, adButton;
    [Saved] public CanvasGroup getButtonGroup;

    /// <summary>The looks of a reward that can't be collected yet, and of the row of one that can.</summary>
    [Saved] public ImageEx getButtonBlocker, clearFilter;

    private MissionTop page;

    public void SetPage(MissionTop page) => this.page = page;

    public void UpdateUI<T>(MissionReceiveInfo mission, int index, MissionTop.Tab tab, T resolver) where T : IMissionItemResolver
    {
        SetGetButton(true);
        getButton.clickEventID = index;
        var row = mission.missionid > 0 ? MissionContainer.instance.Get(mission.missionid) : default;
        var group = row.isValid && row.reward_id > 0 ? RewardFixContainer.instance.Get(row.reward_id) : default;
        if (!group.isValid) return;
        var reward = new RewardFixContainer.Access(group, 0);

        bool isCounted = row.mission_clear_type == MissionClearType.Count;
        progressRoot.ActiveSelf = isCounted;
        if (isCounted) ShowProgress(long.Min(mission.progress_count1, row.clear_count1), row.clear_count1);

        resolver.SetSpriteData(this, reward.id, reward.type, itemImage, 0);
        itemName.Content = resolver.GetMissionName(mission.missionid, reward.type, row.reward_id) ?? "";
        bool isTitle = reward.type == RewardType.Title;
        itemRoot.ActiveSelf = !isTitle;
        userTitle.InitializeOtherPlayer(isTitle ? reward.id : 0);
        numText.Content = reward.num < 2 ? "" : "x" + reward.num;

        bool isClear = mission.state == MissionState.Clear, isAd = !isClear && row.mission_clear_type == MissionClearType.Ads;
        SetGetButton(isClear);
        getButtonBlocker.Enabled = !isClear;
        clearFilter.Enabled = isClear;
        getButtonRoot.ActiveSelf = !isAd;
        adButtonRoot.ActiveSelf = isAd;
        if (isAd && page != null) page.SetAdMission(mission.missionid, adButton);
        ShowLimit(mission.expire_time, tab);
    }

    private void SetGetButton(bool isUsable)
    {
        getButtonGroup.Alpha = 1;
        getButtonGroup.Interactable = getButtonGroup.BlocksRaycasts = isUsable;
    }

    private void ShowProgress(long now, int target)
    {
        progressNow.Content = now.ToString();
        progressMax.Content = target.ToString();
        progress.Value = (float)now / target;
        progress.Get<GaugeLook>().Forget(); // the row may have shown another mission
    }

    private void ShowLimit(string expireTime, MissionTop.Tab tab)
    {
        limitTime.Owner.ActiveSelf = limitTimeTag.ActiveSelf = tab != MissionTop.Tab.Always;
        if (tab == MissionTop.Tab.Always) return;
        string left = MissionList.instance.GetRemainDaysText(page, expireTime);
        // The time itself, without its seconds
        limitTime.Content = !string.IsNullOrEmpty(left) ? left : expireTime?.LastIndexOf(':') is > 0 and var end ? expireTime[..end].Replace('-', '/') : "";
    }
}
