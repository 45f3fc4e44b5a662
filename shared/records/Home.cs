using cache;

namespace proto;

/// <summary>The home screen opens: what waits there for the player.</summary>
[Method(34)]
public class InHomeSendData
{
    public sbyte is_after_gameplay;
}

public class InHomeReceiveData
{
    public int present_num;
    public LoginBonusInfo[] login_bonus;
    public HomeInGameInfo[] ingame;
    public HomeRankingRewardInfo[] ranking_reward;
}

public class LoginBonusInfo
{
    public int login_bonus_id;
    public string name;
    public LoginBonusType type;
    public string begin_time;
    public string end_time; // in the year 1970: the bonus has no end
    public LoginBonusRewardInfo[] rewards;
    public int login_day;
    public int total_login_day;
}

public class LoginBonusRewardInfo
{
    public int day;
    public RewardCommon[] rewards;
}

public class HomeInGameInfo
{
    public int stage_id;
    public uint next_tm;
}

/// <summary>What the player earned in a ranking that has ended.</summary>
public class HomeRankingRewardInfo
{
    public int reset_dayid;
    public Ranking2Class ranking_class;
    public RewardCommon[] rewards;
}
