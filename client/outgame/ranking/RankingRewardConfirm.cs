/*
 * Shows which rewards each class takes. OnInitialize gathers the usable entries from the opening
 * event, then Show fills the prepared places in that order and hides those left over. Each entry
 * holds only the id of a reward group, which Show looks up in RewardFixContainer.
 */
using cache;

namespace Game;

/// <summary>The rewards for each class of a week. The opening event brings them.</summary>
public sealed partial class RankingRewardConfirm : Page
{
    [Saved] public TextEx titleText;
    [Saved] public RewardUI[] rewardUI = [];

    /// <summary>
    /// Holds no null entries, none without a class and none with reward id 0, so such classes leave
    /// no gap between the places.
    /// </summary>
    private readonly List<RewardData> dataList = new();

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        string title = "";
        foreach (object one in initEvent.obj.objects)
        {
            if (one is not RankingRewardData week) continue;
            title = week.titleText;
            foreach (var reward in week.rewards)
                if (reward is { rank: not Ranking2Class.OutOfClass, rewardID: not 0 }) dataList.Add(reward);
        }
        titleText.Content = string.IsNullOrEmpty(title) ? GetString("TITLE_EMPTY") : title;
        // Places beyond the data get null and are hidden; data beyond the last place isn't shown.
        for (int i = 0; i < rewardUI.Length; i++) Show(rewardUI[i], i < dataList.count ? dataList.datas[i] : null);
        return base.OnInitialize(ev);
    }

    private void Show(RewardUI place, RewardData data)
    {
        // Null data gives the default group, which hides the place just as an unknown group does.
        var group = data is { rewardID: > 0 } ? RewardFixContainer.instance.Get(data.rewardID) : default;
        place.root.ActiveSelf = group.isValid;
        if (!group.isValid) return;
        place.rank.Content = GetString("Rank", data.rank.ToString());
        // RankingReward takes RewardCommon objects, so each row of the group is copied into one.
        var rewards = new RewardCommon[group.length];
        for (int i = 0; i < rewards.Length; i++)
        {
            var row = new RewardFixContainer.Access(group, i);
            rewards[i] = new RewardCommon { type = row.type, id = row.id, num = row.num };
        }
        place.reward.Show(rewards);
    }

    [Saved]
    public partial class RewardUI
    {
        public SceneObject root;
        public TextEx rank;
        public RankingReward reward;
    }

    public class RankingRewardData
    {
        public string titleText;
        public RewardData[] rewards;
    }

    public class RewardData
    {
        /// <summary>
        /// An entry whose rank is never set counts as out of class and is left out of the list.
        /// </summary>
        public Ranking2Class rank = Ranking2Class.OutOfClass;
        public int rewardID;
    }
}
