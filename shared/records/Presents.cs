/*
 * Carries the player's presents in three calls: one lists those that expire or the others, one
 * receives the presents whose presentid values it is given, and one returns the history of those
 * received.
 */
using cache;

namespace proto;

[Method(49)]
public class GetPresentListSendData
{
    public sbyte is_limited; // 1: those that expire, 0: the others
}

public class GetPresentListReceiveData
{
    public PresentInfo[] presents;
    public int limited_num;
    public int unlimited_num;
    public uint svtime; // 0 leaves the screen's clock as it is
}

public class PresentInfo
{
    public long presentid;
    public uint get_tm;
    public uint limit_tm;
    /// <summary>
    /// Starts as an empty object, so a new entry can be read through reward.type at once, while the
    /// arrays of the answers start as null.
    /// </summary>
    public RewardCommon reward = new();
    public string comment;
}

[Method(50)]
public class GetPresentSendData
{
    public long[] presentid;
}

public class GetPresentReceiveData
{
    public PresentReceivedResult[] results;
    public sbyte not_get; // 1 or more: some could not be received
}

public class PresentReceivedResult
{
    public PresentBoxReceiveRewardType type;
    public int reward_type_id;
    public int num;
}

[Method(51)]
public class GetPresentHistoryListSendData;

public class GetPresentHistoryListReceiveData
{
    public PresentHistory[] histories;
}

public class PresentHistory
{
    public long presentid;
    public RewardCommon reward = new();
    public string comment;
    public uint receive_tm;
}
