// Building up the player's island. The state of each renovation comes with the diff.
namespace proto;

[Method(63)]
public class RenovationMissionGetListSendData;

public class RenovationMissionGetListReceiveData
{
    public uint svtime;
}

[Method(64)]
public class RenovationCreateSendData
{
    public int renovationid;
}

public class RenovationCreateReceiveData;

[Method(65)]
public class RenovationMissionRewardSendData
{
    public int renovationid;
}

public class RenovationMissionRewardReceiveData;
