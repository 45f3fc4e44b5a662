using System.Globalization;

namespace Game;

/// <summary>A renovation in the list of the island: its conditions, its building time and its reward.</summary>
public sealed partial class MyIslandListItem : DynamicListItemBase
{
    /// <summary>To be done, ready or being built, and finished.</summary>
    [Saved] public SceneObject[] go_StateIcons = [];

    [Saved] public ImageEx img_Building;

    /// <summary>Its pictures, one for each <see cref="AreaItem"/> in the same order.</summary>
    [Saved] public Sprite[] buildings = [];

    [Saved] public TextEx txt_MissionName, txt_BuildingRemainTime;

    /// <summary>Parts that are shown in some states only.</summary>
    [Saved] public SceneObject go_ConditionRoot, go_BuildingRoot, go_CompleteRoot, go_MaskRoot;

    [Saved] public TextEx[] txt_Condisions = [], txt_Progress = [];

    /// <summary>Builds, and later collects. The mask lies over it while it can't.</summary>
    [Saved] public ButtonEx btn_NextState;
    [Saved] public TextEx txt_NextStateText;
    [Saved] public SceneObject go_NextStateButtonMask;

    /// <summary>The name of the renovation that comes before.</summary>
    [Saved] public TextEx txt_StartConditionMissionName;

    /// <summary>Shortens the building time by a video.</summary>
    [Saved] public ButtonEx btn_Ad;
    [Saved] public TextEx txt_AdButtonText;

    // The reward: one thing with its number, and a title
    [Saved] public SceneObject go_ItemIcon, go_UserTitleRoot;
    [Saved] public SplitAlphaImage img_ItemImage;
    [Saved] public TextEx txt_NumText;
    [Saved] public UserTitle com_UserTitle;

    private static readonly AreaItem[] kinds = Enum.GetValues<AreaItem>();

    private MyIslandTop page;

    private readonly AwaitedRewardIcon icon = new();

    private int shownRewardID;

    public void Initialize(MyIslandTop page) => this.page = page;

    public override void UpdateItem(int index, int x, int y)
    {
        base.UpdateItem(index, x, y);
        var row = page == null ? null : page.GetIslandMissionInfo(index);
        Owner.ActiveSelf = row is not null;
        if (row is not null) Init(index, row);
    }

    public void Init(int index, MyIslandTop.IslandMissionInfo row)
    {
        var state = row.missionState;
        Owner.ActiveSelf = state <= RenovationMissionState.Complete;
        bool isBuilding = state == RenovationMissionState.UnderRenovation, isComplete = state == RenovationMissionState.Complete;
        bool isLocked = state == RenovationMissionState.NotOrdered, isWaiting = !isLocked && !isBuilding && !isComplete;

        txt_MissionName.Content = row.missionName;
        img_Building.Sprite = buildings[Array.IndexOf(kinds, row.building)];
        int icon = isComplete ? 2 : state >= RenovationMissionState.Clear ? 1 : 0;
        for (int i = 0; i < go_StateIcons.Length; i++) go_StateIcons[i].ActiveSelf = i == icon;
        go_ConditionRoot.ActiveSelf = isWaiting;
        go_BuildingRoot.ActiveSelf = txt_BuildingRemainTime.Enabled = isBuilding;
        go_CompleteRoot.ActiveSelf = isComplete;
        go_MaskRoot.ActiveSelf = isLocked;

        bool isReady = isWaiting && ShowConditions(row);
        go_NextStateButtonMask.ActiveSelf = !isReady && !isComplete;
        btn_NextState.TargetGraphic.Color = go_NextStateButtonMask.ActiveSelf ? Color.Clear : Color.White; // it would shine through where the list fades
        btn_NextState.Owner.ActiveSelf = !isLocked;
        btn_NextState.clickEventID = index;
        txt_NextStateText.Content = page.GetString(isWaiting ? "STR_NextState_0" : "STR_NextState_1");
        txt_StartConditionMissionName.Content = row.requireMissionName != "" ? row.requireMissionName : "????";
        if (isBuilding)
        {
            txt_BuildingRemainTime.Content = GetBuildRemainTime(row, page.dispDateTime);
            btn_Ad.clickEventID = index;
            txt_AdButtonText.Content = page.shortCutTime;
        }
        // With the seconds only texts change, unless the row shows another renovation by now.
        if (!page.minimumUiUpdate || shownRewardID != row.rewardID) SetupReward(row.rewardID);
    }

    /// <summary>The remaining building time, by the server's clock. Empty when the clock or the end is unknown.</summary>
    public string GetBuildRemainTime(MyIslandTop.IslandMissionInfo row, TimeSpan elapsed)
    {
        if (page.svNowTime == default || !DateTime.TryParse(row.buildFinishTime, CultureInfo.InvariantCulture, out var finish) || finish == default) return "";
        var left = finish.ToUniversalTime() - page.svNowTime.ToUniversalTime() - elapsed; // the clocks may change before the work is done
        if (left <= TimeSpan.Zero)
        {
            page.ListItemRemainTimeZero();
            left = TimeSpan.Zero;
        }
        return GameUtility.GetIslandRemainDaysText(page, left.Ticks);
    }

    /// <summary>True when all of them are met.</summary>
    private bool ShowConditions(MyIslandTop.IslandMissionInfo row)
    {
        bool isReady = true;
        for (int i = 0; i < txt_Condisions.Length; i++)
        {
            string text = i < row.condisionTexts.Length ? row.condisionTexts[i] : null;
            txt_Condisions[i].Enabled = txt_Progress[i].Enabled = text is not null;
            if (text is null) continue;
            int progress = row.conditionProgress[i], target = row.conditionNums[i];
            txt_Condisions[i].Content = text;
            txt_Progress[i].Content = progress < target
                ? page.GetString("PROGRESS_DOING", progress.ToString(), target.ToString()) : page.GetString("PROGRESS_COMPLETE", target.ToString(), target.ToString());
            isReady &= progress >= target;
        }
        return isReady;
    }

    private void SetupReward(int rewardID)
    {
        shownRewardID = rewardID;
        go_ItemIcon.ActiveSelf = go_UserTitleRoot.ActiveSelf = false;
        var group = rewardID < 1 || page.loader == null ? default : RewardFixContainer.instance.Get(rewardID);
        for (int i = 0; i < group.length; i++)
        {
            var reward = new RewardFixContainer.Access(group, i);
            ShowReward(reward.type, reward.id, reward.num);
        }
    }

    /// <summary>There is room for the first title, and the first of everything else.</summary>
    private void ShowReward(RewardType type, int id, int num)
    {
        if (type == RewardType.Title)
        {
            if (go_UserTitleRoot.ActiveSelf) return;
            go_UserTitleRoot.ActiveSelf = true;
            com_UserTitle.InitializeOtherPlayer(id);
            return;
        }
        if (go_ItemIcon.ActiveSelf) return;
        go_ItemIcon.ActiveSelf = true;
        txt_NumText.Content = num < 2 ? "" : "x" + num;
        icon.Load(page.loader, img_ItemImage, type, TextureUtility.GetRewardIconID(id, type));
    }
}
