using cache;

// The missions themselves come with the diff; these methods move them on.
namespace proto;

[Method(45)]
public class MissionGetListSendData;

public class MissionGetListReceiveData
{
    public uint svtime;
}

[Method(46)]
public class MissionRewardSendData
{
    public int missionid;
    public int receive_count; // as the store holds it, so that no reward is taken twice
}

public class MissionRewardReceiveData
{
    public int is_mission_reset; // not 0: the mission had expired, nothing was given
}

[Method(47)]
public class MissionRewardMultiSendData
{
    public MissionReceiveRequestInfo[] receives;
}

public class MissionRewardMultiReceiveData
{
    public int is_mission_reset;
    public RewardCommon[] rewards;
    public MissionRewardReceivedResult[] results;
}

public class MissionReceiveRequestInfo
{
    public int missionid;
    public int receive_count;
}

public class MissionRewardReceivedResult
{
    public PresentBoxReceiveRewardType type;
    public int reward_type_id;
    public int num;
}

public class MissionInfo
{
    public int missionid;
    public int count;
    public int clear_count;
    public MissionState state;
    public string expire_time;
}
