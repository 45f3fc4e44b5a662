using cache;

// Advertisements, and requests to rate or share the game.
namespace proto;

[Method(67)]
public class AdsWatchedSendData
{
    public string placementid;
    public sbyte is_skip;
    public AdsParamType type;
    public int param; // what it means depends on type
}

public class AdsWatchedReceiveData
{
    public RewardCommon[] reward;
}

/// <summary>Gives beginners the reward of a placement without an advertisement.</summary>
[Method(68)]
public class AdsDirectSendData
{
    public string placementid;
}

public class AdsDirectReceiveData
{
    public RewardCommon[] reward;
}

[Method(48)]
public class PostDoneSendData
{
    public int uniqid;
    public sbyte post_flag; // 1: the player did it
}

public class PostDoneReceiveData
{
    public RewardCommon[] reward;
}
