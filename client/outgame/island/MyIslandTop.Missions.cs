/*
 * Mirrors the player's renovations into sorted rows and sends his requests to move one on. An
 * answer of the server sets the clock fields, and then the rows are rebuilt from UserManager and
 * drawn through UpdateUI. A press on a row leads through NextState to a request, whose success
 * posts an event; OnEvent then runs BuildDirection, which fetches the list again and, for a
 * finished building, calls SetupMissionReward. Rows are addressed by their position in the sorted
 * list, requests and build events by the renovation's id.
 */
using proto;

namespace Game;

// The renovations as the server has them, and the steps that the player asks for
public partial class MyIslandTop
{
    /// <summary>
    /// Null until CreateMissionInfo has run once, then the same list is cleared and refilled.
    /// Readers take null as an empty list.
    /// </summary>
    private List<IslandMissionInfo> missionInfo;
    private readonly IslandMissionSort sort = new();

    /// <summary>What the last finished renovation has brought.</summary>
    private readonly List<MissionList.Reward> recvClearMissionReward = new();

    /// <summary>The server's time with its last answer; the default value before the first.</summary>
    public DateTime svNowTime { get; private set; }

    /// <summary>The device's time with that answer, and how much has passed since.</summary>
    private DateTime recvDateTime;
    /// <summary>
    /// OnFrame sets it anew at each update interval. Both times come from the device's clock, so a
    /// clock that is wrong by a fixed amount doesn't change the difference.
    /// </summary>
    public TimeSpan dispDateTime { get; private set; }

    /// <summary>Null beyond the ends of the list.</summary>
    public IslandMissionInfo GetIslandMissionInfo(int index) =>
        missionInfo is not null && (uint)index < (uint)missionInfo.count ? missionInfo.datas[index] : null;

    /// <summary>
    /// Ends only when the server has answered or refused, so callers can yield on it and then find
    /// the new rows. After a refusal the rows and the times stay as they were.
    /// </summary>
    private IEnumerator SendGetIslandMissionInfo(bool isMinimumUpdate)
    {
        bool isAnswered = false, isError = false;
        SocialsvProtoGen.Send(new RenovationMissionGetListSendData(), answer =>
        {
            // A time of 0 counts as not sent and keeps the last known one.
            if (answer.svtime != 0) svNowTime = GameUtility.CreateDateTime(answer.svtime);
            // The count of passed time starts again with this answer: the timer gets a full
            // interval and the difference goes back to zero, to match the new server time.
            updateIntervalTimer = UPDATE_INTERVAL;
            recvDateTime = DateTime.UtcNow;
            dispDateTime = default;
            isAnswered = true;
        }, () => isAnswered = isError = true);
        while (!isAnswered) yield return null;
        if (!isError) CreateMissionInfo(isMinimumUpdate);
    }

    /// <summary>
    /// Also called by OnNotify without a request, since the rows are made from what UserManager
    /// holds at the moment.
    /// </summary>
    private void CreateMissionInfo(bool isMinimumUpdate)
    {
        missionInfo ??= new List<IslandMissionInfo>();
        missionInfo.Clear();
        var missions = UserManager.instance.islandMission;
        for (int i = 0; i < missions?.count; i++)
        {
            var mission = missions.datas[i];
            var row = RenovationMissionContainer.instance.Get(mission.renovationid);
            // Drops states after Complete and renovations that the table doesn't know, so each row
            // in the list has valid table data.
            if (mission.state <= RenovationMissionState.Complete && row.isValid) missionInfo.Add(CreateMissionInfo(mission, row));
        }
        missionInfo.Sort(sort);
        // Rows read this flag while UpdateUI fills them, so it has to be set before the call and
        // taken back right after it. Otherwise later full updates would leave the icons alone too.
        minimumUiUpdate = isMinimumUpdate;
        UpdateUI();
        minimumUiUpdate = false;
    }

    private IslandMissionInfo CreateMissionInfo(RenovationMissionCountInfo mission, RenovationMissionContainer.Access row)
    {
        // An id below 1 means that no other renovation is required. The default row is not valid,
        // which makes the name below empty.
        var required = row.required_id >= 1 ? RenovationMissionContainer.instance.Get(row.required_id) : default;
        return new IslandMissionInfo
        {
            id = mission.renovationid,
            missionName = row.name,
            building = row.obj_type,
            missionState = mission.state,
            condisionTexts = [Text(row.condition_1, row.param_1), Text(row.condition_2, row.param_2), Text(row.condition_3, row.param_3)],
            conditionNums = [row.param_1, row.param_2, row.param_3],
            conditionProgress = [mission.param1, mission.param2, mission.param3],
            rewardID = row.reward_id,
            buildFinishTime = mission.renovation_completion_time ?? "",
            requireMissionName = required.isValid ? required.name : "",
        };

        // A target of 0 or less marks an unused condition and gives null; the three arrays keep
        // their length of three all the same.
        string Text(RenovationMissionType condition, int target) => target <= 0 ? null : GetString($"condition_{condition}", target.ToString());
    }

    /// <summary>
    /// Clear asks for the building to begin, Complete asks for the reward of a finished one. The
    /// two waiting states only show a message, and a null row or any other state does nothing.
    /// </summary>
    private void NextState(IslandMissionInfo row)
    {
        switch (row?.missionState)
        {
            case RenovationMissionState.UnderOrder or RenovationMissionState.UnderRenovation:
                PageManager.instance.OpenSystemMessage(GetString($"WaitNextState_{row.missionState}"));
                break;
            case RenovationMissionState.Clear:
                Run(SendMissionNextState(row.id, isComplete: false));
                break;
            case RenovationMissionState.Complete:
                Run(SendMissionNextState(row.id, isComplete: true));
                break;
        }
    }

    /// <summary>
    /// Success posts the event that plays the matching scene: BuildEvent after a reward request,
    /// BuildStartEvent after a start. A refusal posts nothing, so the island doesn't change.
    /// </summary>
    private IEnumerator SendMissionNextState(int id, bool isComplete)
    {
        Busy(); // A player who left the page now would miss the change of his island.
        bool isAnswered = false, isError = false;
        if (isComplete) SocialsvProtoGen.Send(new RenovationMissionRewardSendData { renovationid = id }, _ => isAnswered = true, Refuse);
        else SocialsvProtoGen.Send(new RenovationCreateSendData { renovationid = id }, _ => isAnswered = true, Refuse);
        while (!isAnswered) yield return null;
        Unbusy();
        if (!isError) PostEvent(isComplete ? BuildEvent : BuildStartEvent, id);

        // Sets both flags: the first ends the wait, so that Unbusy is reached, and the second
        // holds the event back.
        void Refuse() => isAnswered = isError = true;
    }

    /// <summary>
    /// Called at the end of BuildDirection, once the scene is over. An unknown renovation or one
    /// without a reward returns before the list is cleared and opens no confirmation.
    /// </summary>
    private void SetupMissionReward(int id)
    {
        var row = id < 1 || RenovationMissionContainer.instance == null ? default : RenovationMissionContainer.instance.Get(id);
        var group = !row.isValid || row.reward_id < 1 ? default : RewardFixContainer.instance.Get(row.reward_id);
        if (!group.isValid) return;
        recvClearMissionReward.Clear();
        for (int i = 0; i < group.length; i++)
        {
            var reward = new RewardFixContainer.Access(group, i);
            AddRecvReward(reward.type, reward.id, reward.num);
        }
        // AddRecvReward can leave entries out, for example one of type None, so a group that has
        // entries may still give an empty list.
        if (recvClearMissionReward.count > 0) PostEvent(ToConfirmEvent);
    }

    private void AddRecvReward(RewardType type, int id, int num) => MissionList.Reward.Add(recvClearMissionReward, type, id, num);

    /// <summary>
    /// The array behind the list can be longer than its count. The copy holds just the filled part
    /// and isn't touched when the list is cleared for the next reward.
    /// </summary>
    private MissionList.Reward[] GetReceivedRewards() => recvClearMissionReward.datas.AsSpan(0, recvClearMissionReward.count).ToArray();

    /// <summary>The time in its largest unit that is at least 1.</summary>
    private string GetShortCutTime()
    {
        // Without the server's constants the time is 0, which falls through to zero seconds.
        var time = TimeSpan.FromSeconds(UserManager.instance.serverConstInfo?.renovation_shortening_time ?? 0);
        // 1800 seconds have no full hour but 30 minutes, which gives MINUTES and 30. 5400 seconds
        // give HOURS and 1.5, as the totals keep their fraction.
        var (unit, number) = time switch
        {
            { Hours: > 0 } => ("HOURS", time.TotalHours),
            { Minutes: > 0 } => ("MINUTES", time.TotalMinutes),
            _ => ("SECONDS", time.TotalSeconds),
        };
        return GetString("AD_CUT_TIME_" + unit, number.ToString());
    }

    /// <summary>A row of the list: a renovation that the player has still to finish.</summary>
    public sealed class IslandMissionInfo
    {
        public int id;
        public string missionName = "";
        public AreaItem building;
        public RenovationMissionState missionState;

        /// <summary>Null for a condition that there is none of.</summary>
        public string[] condisionTexts;

        /// <summary>
        /// Both run parallel to condisionTexts: the same index means the same condition, with its
        /// target and the player's count.
        /// </summary>
        public int[] conditionNums, conditionProgress;

        /// <summary>A group of the table of rewards.</summary>
        public int rewardID;

        /// <summary>
        /// Empty, not null, when the server has sent no time.
        /// </summary>
        public string buildFinishTime = "";

        /// <summary>The renovation that comes before.</summary>
        public string requireMissionName = "";
    }

    /// <summary>Finished renovations come first, locked ones last.</summary>
    public sealed class IslandMissionSort : System.Collections.Generic.IComparer<IslandMissionInfo>
    {
        /// <summary>
        /// The sides are swapped for the state, so higher states come first, and Complete is the
        /// highest that the list lets in. Equal states go by rising id, which keeps the order fixed
        /// from one refresh to the next.
        /// </summary>
        public int Compare(IslandMissionInfo l, IslandMissionInfo r) =>
            l.missionState != r.missionState ? r.missionState.CompareTo(l.missionState) : l.id.CompareTo(r.id);
    }
}
