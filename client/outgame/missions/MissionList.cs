using System.Globalization;
using proto;

namespace Game;

/// <summary>The player's missions by their tabs, in the order in which they are shown, and the requests for their rewards.</summary>
public sealed class MissionList : Singleton<MissionList>
{
    /// <summary>The answer to a request for a reward: whether the mission had expired, then the code and text of a refusal.</summary>
    public delegate void ReceiveCallback(bool isExpired, long code, string message);

    public readonly List<ListData> dailyMission = new(), weeklyMission = new(), alwaysMission = new();

    /// <summary>What the last request has brought.</summary>
    public readonly List<Reward> recvClearMissionReward = new();

    private readonly MissionSort sort = new();

    /// <summary>The server's time, as the local one. Not set before its first answer.</summary>
    public DateTime svNowTime { get; private set; }

    /// <summary>Takes over what the player's data say now.</summary>
    public void Initialize()
    {
        dailyMission.Clear();
        weeklyMission.Clear();
        alwaysMission.Clear();
        var missions = UserManager.instance.mission;
        for (int i = 0; i < missions?.count; i++)
        {
            var mission = missions.datas[i];
            if (mission.missionid <= 0 || mission.state is not (MissionState.Receive or MissionState.Clear)) continue;
            var row = MissionContainer.instance.Get(mission.missionid);
            if (!row.isValid) continue;
            var list = row.cycle switch { MissionCycle.Daily => dailyMission, MissionCycle.Weekly => weeklyMission, _ => alwaysMission };
            list.Add(new ListData(mission, row));
        }
        dailyMission.Sort(sort);
        weeklyMission.Sort(sort);
        alwaysMission.Sort(sort);
    }

    /// <summary>Also after a refusal, which leaves the time as it was.</summary>
    public void SendGetSVTime(Action callback) => SocialsvProtoGen.Send(new MissionGetListSendData(), answer =>
    {
        if (answer.svtime != 0) svNowTime = GameUtility.CreateDateTime(answer.svtime);
        callback?.Invoke();
    }, callback);

    /// <summary>Null beyond the end of the tab.</summary>
    public MissionReceiveInfo GetMission(MissionTop.Tab tab, int index) =>
        (uint)index < (uint)GetMissionCount(tab) ? GetList(tab).datas[index].data : null;

    public int GetMissionCount(MissionTop.Tab tab) => GetList(tab)?.count ?? 0;

    public int GetClearedMissionCount(MissionTop.Tab tab)
    {
        int cleared = 0;
        for (int i = 0; i < GetMissionCount(tab); i++)
            if (GetMission(tab, i).state == MissionState.Clear) cleared++;
        return cleared;
    }

    /// <summary>The time left until a limit, or null when that can't be told.</summary>
    public string GetRemainDaysText(PageBase page, string limit)
    {
        if (svNowTime == default || !DateTime.TryParse(limit, CultureInfo.InvariantCulture, out var end) || end == default) return null;
        return GameUtility.GetRemainDaysText(page, (end - svNowTime).Ticks);
    }

    /// <summary>Asks for the reward of one mission. Nothing happens for one that the tables don't know.</summary>
    public void SendClearMission(PageBase page, MissionReceiveInfo mission, ReceiveCallback callback)
    {
        recvClearMissionReward.Clear();
        if (mission is not { missionid: > 0 } || !MissionContainer.instance.Get(mission.missionid).isValid) return;
        int id = mission.missionid;
        page.Busy();
        SocialsvProtoGen.Send(new MissionRewardSendData { missionid = id, receive_count = mission.receive_count }, answer =>
        {
            page.Unbusy();
            bool isExpired = answer.is_mission_reset != 0;
            if (!isExpired) SetupMissionReward(id);
            callback(isExpired, 0, "");
        }, Refused(page, callback));
    }

    /// <summary>Asks for all rewards that wait, of all tabs. Nothing happens when there are none.</summary>
    public void SendAllClearMission(PageBase page, ReceiveCallback callback)
    {
        recvClearMissionReward.Clear();
        var requests = new List<MissionReceiveRequestInfo>();
        foreach (var list in (List<ListData>[])[dailyMission, weeklyMission, alwaysMission])
            foreach (var (mission, _) in list)
                if (mission.state == MissionState.Clear) requests.Add(new() { missionid = mission.missionid, receive_count = mission.receive_count });
        if (requests.count == 0) return;
        page.Busy();
        SocialsvProtoGen.Send(new MissionRewardMultiSendData { receives = requests.datas[..requests.count] }, answer =>
        {
            page.Unbusy();
            if (answer.rewards is { Length: > 0 })
                foreach (var result in answer.results ?? [])
                    if (result is not null) AddRecvReward(EnumUtility.presentBoxReceiveRewardType2RewardType(result.type), result.reward_type_id, result.num, 0, 0, 0);
            callback(answer.is_mission_reset != 0, 0, "");
        }, Refused(page, callback));
    }

    /// <summary>Adds what the tables promise for a mission.</summary>
    public void SetupMissionReward(int mission_id)
    {
        var mission = mission_id > 0 && MissionContainer.instance != null ? MissionContainer.instance.Get(mission_id) : default;
        if (!mission.isValid || mission.reward_id < 1) return;
        var group = RewardFixContainer.instance.Get(mission.reward_id);
        for (int i = 0; i < group.length; i++)
        {
            var row = new RewardFixContainer.Access(group, i);
            AddRecvReward(row.type, row.id, row.num, row.param1, row.param2, row.param3);
        }
    }

    public void AddRecvReward(RewardType type, int id, int num, int param1, int param2, int param3) => Reward.Add(recvClearMissionReward, type, id, num);

    private static RecvWarningCallback Refused(PageBase page, ReceiveCallback callback) => (code, message) =>
    {
        page.Unbusy();
        callback(false, code, message);
        return false;
    };

    private List<ListData> GetList(MissionTop.Tab tab) => tab switch
    {
        MissionTop.Tab.Daily => dailyMission,
        MissionTop.Tab.Weekly => weeklyMission,
        MissionTop.Tab.Always => alwaysMission,
        _ => null,
    };

    public readonly record struct ListData(MissionReceiveInfo data, MissionContainer.Access table);

    /// <summary>For the pages that tell the player what he has got.</summary>
    public class Reward : CommonRewardConfirm.IData
    {
        public RewardType type;
        public int id, num;

        public RewardType rewardType => type;
        public int rewardId => id;
        public int rewardNum => num;
        public string rewardText => GameUtility.GetRewardReceiveText(type, id, num);
        public int titleId => type == RewardType.Title ? id : 0;

        /// <summary>Leaves out rewards without an id, unless they are a currency.</summary>
        public static void Add(List<Reward> rewards, RewardType type, int id, int num)
        {
            bool isCurrency = type is RewardType.Paypoint or RewardType.PaidPaypoint or RewardType.Money;
            if (type != RewardType.None && (id > 0 || isCurrency)) rewards.Add(new Reward { type = type, id = id, num = num });
        }
    }

    /// <summary>What can be collected comes first, then what a video clears.</summary>
    public class MissionSort : System.Collections.Generic.IComparer<ListData>
    {
        public int Compare(ListData a, ListData b)
        {
            if (a.data.state != b.data.state) return b.data.state.CompareTo(a.data.state);
            bool isAds = a.table.mission_clear_type == MissionClearType.Ads;
            if (isAds != (b.table.mission_clear_type == MissionClearType.Ads)) return isAds ? -1 : 1;
            return a.data.missionid.CompareTo(b.data.missionid);
        }
    }
}
