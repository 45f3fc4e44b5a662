/*
 * Turns the result notice of a match into a sorted list of players and keeps the sums of what the
 * user has earned. CreateResultPlayerData must run before a player can be found or selected.
 * SendFinishInGame asks the server to book the match, and Book adds the answer to the reward
 * object that InGameManager holds. ResultAdsWatchData tells which reward step is current, so its
 * flag has to be set before the answer for that step is booked.
 */
using cache;
using proto;

namespace Game;

/// <summary>What the result screens show, and the request that books the match on the social server.</summary>
public partial class InGameResultManager : ComponentSingleton<InGameResultManager>
{
    private const int playerCount = 5;

    /// <summary>
    /// Made on first use and then rewritten by GetTotalReward, so an earlier caller sees its
    /// numbers change.
    /// </summary>
    private InGameManager.ResultValueData totalReward;

    public ResultAdsWatchData adsWatchData { get; } = new();

    /// <summary>The player on the detail page.</summary>
    public InGamePlayerMonitorItem.MonitorPlayerData selectData { get; private set; }

    public HelpRewardDirectionData helpRewardDirectionData { get; private set; }

    /// <summary>The five players, the best first. Empty places come last.</summary>
    public InGamePlayerMonitorItem.MonitorPlayerData[] resultPlayer { get; private set; }

    /// <summary>
    /// Belongs to InGameManager; what Book and BaseUpdate change here is changed there.
    /// </summary>
    private static InGameManager.ResultReward reward => InGameManager.instance.recvResultReward;

    public void CreateResultPlayerData()
    {
        var results = InGameManager.instance.recvResultNotice;
        var players = new InGamePlayerMonitorItem.MonitorPlayerData[results.count];
        for (int i = 0; i < players.Length; i++) players[i] = Create(results.datas[i]);
        // Sorting comes before resizing, since the comparison can't take the nulls that Resize
        // adds. With three results the last two places become null; with more than five the lowest
        // scores are dropped. Players with equal scores may come in either order.
        Array.Sort(players, static (a, b) => b.score.CompareTo(a.score));
        Array.Resize(ref players, playerCount);
        resultPlayer = players;
    }

    /// <summary>The line below the headline: how close it was, or who was left behind. Empty if the player is not in the result.</summary>
    public string TellStory(Page page)
    {
        var self = Array.Find(resultPlayer, static player => player?.userID == UserManager.instance.userId);
        if (self is null) return "";
        var match = InGameManager.instance;
        int raftPoints = FacilityContainer.instance.Get(FacilityIds.Raft) is { isValid: true } raft ? raft.needFacilityPoint : 0;
        int logPoints = ItemContainer.instance.Get(ItemIds.Log).GetItemPointBySelfRole();
        // The fourth value is what the raft still needs: 100 points less 88 repaired leaves 12,
        // which MatchStory rounds up to three logs if a log is worth 5.
        return new MatchStory(key => page.GetString(key)).Tell(resultPlayer, self, match.repairGaugeProgress, raftPoints - match.repairPoints, logPoints, match.remainTime);
    }

    /// <summary>
    /// The cast turns a negative index into a huge one, so one comparison refuses both ends. Null
    /// also stands for an empty place.
    /// </summary>
    public InGamePlayerMonitorItem.MonitorPlayerData GetPlayerData(int index) =>
        resultPlayer is not null && (uint)index < (uint)resultPlayer.Length ? resultPlayer[index] : null;

    /// <summary>False, and no change, for somebody who is not in the result.</summary>
    public bool SetSelectData(int userId)
    {
        var found = resultPlayer is null ? null : Array.Find(resultPlayer, player => player?.userID == userId);
        selectData = found ?? selectData;
        return found is not null;
    }

    /// <summary>Books the match. After each ad for more experience the server adds what that has earned.</summary>
    public void SendFinishInGame(Action onComplete) => SocialsvProtoGen.Send(new FinishActionsvRoomSendData(), answer =>
    {
        // A null answer adds nothing, yet onComplete still runs.
        Book(answer ?? new());
        onComplete?.Invoke();
    }, onComplete);

    /// <summary>The experience of the reward step that is shown now.</summary>
    public long GetNowResultExp() =>
        adsWatchData.isShowRewardUp2 ? reward.adsRewardUpUpExp : adsWatchData.isShowRewardUp ? reward.adsRewardUpExp : reward.normalRewardExp;

    public long GetTotalRewardExp() => reward.totalExp;

    public InGameManager.ResultValueData GetTotalReward()
    {
        totalReward ??= new();
        totalReward.getExp = reward.totalExp;
        totalReward.getMoney = reward.getMoney;
        totalReward.getRareMoney = reward.getRareMoney;
        return totalReward;
    }

    /// <summary>Where the gauge of experience starts.</summary>
    public InGameManager.ResultBeforeUserInfo GetDirectionBeforeInfo() => reward.before;

    public List<RewardCommon> GetLevelUpReward() => reward.lvupReward;

    public void SetHelpRewardDirectionData(string placementID, AdsWatchedReceiveData reward)
    {
        helpRewardDirectionData ??= new();
        (helpRewardDirectionData.placementID, helpRewardDirectionData.reward) = (placementID, reward);
    }

    private void Book(FinishActionsvRoomReceiveData answer)
    {
        // A missing list counts as empty, and rewards other than points and money aren't summed.
        foreach (var item in answer.rewards ?? [])
        {
            if (item.type is RewardType.Paypoint or RewardType.PaidPaypoint) reward.getRareMoney += item.num;
            else if (item.type == RewardType.Money) reward.getMoney += item.num;
        }
        foreach (var item in answer.lvup_rewards ?? []) reward.lvupReward.Add(item);
        // The second flag is asked first, because both are set after the second film. If the match
        // brings 100, the first film 100 and the second 200, each gain lands in its own field, and
        // totalExp grows by 400.
        if (adsWatchData.isShowRewardUp2) reward.adsRewardUpUpExp += answer.exp;
        else if (adsWatchData.isShowRewardUp) reward.adsRewardUpExp += answer.exp;
        else reward.normalRewardExp += answer.exp;
        reward.totalExp += answer.exp;
    }

    private static InGamePlayerMonitorItem.MonitorPlayerData Create(InGameManager.ResultPlayerInfo result)
    {
        var data = new InGamePlayerMonitorItem.MonitorPlayerData
        {
            userID = result.userID, buttonEventID = result.userID, resultInfo = result,
            score = result.totalScore, rank = result.rank, isMVP = result.isMvp, isPsychopath = result.type == PlayerType.Psychopath,
            isDead = (result.state & (uint)(PlayerStateMask.Dead | PlayerStateMask.Weakness)) != 0,
        };
        if (RoomManager.isValid)
        {
            if (RoomManager.instance.memberNames.TryGetValue(result.userID, out string name)) data.userName = name != "" ? name : TextIds.Somebody.text;
            data.userTitleID = RoomManager.instance.memberTitleIDs[result.userID];
        }
        // Model and escape are known only while PlayerManager has the player; otherwise these
        // fields keep their defaults.
        if (PlayerManager.instance?.GetPlayer(result.userID) is { } player)
        {
            data.modelID = player.controller.originalModelId;
            data.isModelKira = player.data.is_model_kira > 0;
            data.isEscaped = player.data.escape_state == PlayerEscapeState.Escape;
        }
        return data;
    }

    /// <summary>Which ads for more experience were watched to their ends.</summary>
    public class ResultAdsWatchData
    {
        public bool isShowRewardUp { get; private set; }
        public bool isShowRewardUp2 { get; private set; }

        /// <summary>The gauge goes on from its last value.</summary>
        public void BaseUpdate()
        {
            // Adds the gain of the step that is ending: 500 before the match and 100 from it give
            // 600, and the level is worked out from that sum.
            reward.before.exp += InGameResultManager.instance.GetNowResultExp();
            reward.before.level = GameUtility.GetUserLevel(reward.before.exp);
        }

        public void SetShowReward()
        {
            if (isShowRewardUp) return;
            // Has to run before the flag changes, as GetNowResultExp picks the gain by the flags.
            // The check above keeps a second call from adding the same gain twice.
            BaseUpdate();
            isShowRewardUp = true;
        }

        public void SetShowReward2()
        {
            if (isShowRewardUp2) return;
            BaseUpdate();
            isShowRewardUp2 = true;
        }
    }

    /// <summary>
    /// Carries a help film's placement and the server's answer to it; SetHelpRewardDirectionData
    /// overwrites the same object each time.
    /// </summary>
    public class HelpRewardDirectionData
    {
        public AdsWatchedReceiveData reward;
        public string placementID = "";
    }
}
