// Last line of every social answer: how the player's data changed. Each category comes as an array of one element.
namespace proto;

[Method(19)]
public class DiffResultSendData;

/// <summary>The store of the player's data is generated from these fields, and takes the changes in this order.</summary>
public class DiffResultReceiveData
{
    public DiffUserDevice[] user_device;
    public DiffUserModel[] user_model;
    public DiffUserStat[] user_stat;
    public DiffRenovationMissionCount[] renovation_mission_count;
    public DiffPayPoint[] pay_point;
    public DiffUserItem[] user_item;
    public DiffUserFlag[] user_flag;
    public DiffUser[] user;
    public DiffDebugFlagCache[] debug_flag_cache;
    public DiffServerConst[] server_const;
    public DiffUserPostPop[] user_post_pop;
    public DiffUserTitle[] user_title;
    public DiffAdsPop[] ads_pop;
    public DiffMissionReceive[] mission_receive;
}

public class DiffUserDevice
{
    public UserDeviceInfo[] modify;
}

public class DiffUserModel
{
    public UserModelInfo[] modify;
    public int[] del;
}

public class DiffUserStat
{
    public UserStatInfo[] modify;
    public int[] del;
}

public class DiffRenovationMissionCount
{
    public RenovationMissionCountInfo[] modify;
    public int[] del;
}

public class DiffPayPoint
{
    public PayPointInfo[] modify;
}

public class DiffUserItem
{
    public UserItemInfo[] modify;
    public long[] del;
}

public class DiffUserFlag
{
    public UserFlagInfo[] modify;
    public UserFlagDelete[] del;
}

public class DiffUser
{
    public UserInfo[] modify;
}

public class DiffDebugFlagCache
{
    public DebugFlagCacheInfo[] modify;
}

public class DiffServerConst
{
    public ServerConstInfo[] modify;
}

public class DiffUserPostPop
{
    public UserPostPopInfo[] modify;
    public int[] del;
}

public class DiffUserTitle
{
    public UserTitleInfo[] modify;
    public int[] del;
}

public class DiffAdsPop
{
    public AdsPopInfo[] modify;
    public string[] del;
}

public class DiffMissionReceive
{
    public MissionReceiveInfo[] modify;
    public int[] del;
}

/// <summary>Makes the server send all of the player's data in the diff.</summary>
[Method(20)]
public class GetOnceDiffResultAllSendData;

public class GetOnceDiffResultAllReceiveData;
