/*
 * Holds two rankings: a list asked for page by page, with the player's own entry beside it, and a
 * weekly one asked for without parameters, whose periods each bring the player's place, a top list
 * and the classes.
 */
namespace proto;

[Method(61)]
public class GetRankingListSendData
{
    public int page;
}

public class GetRankingListReceiveData
{
    public RankingInfo[] rankings;
    public RankingInfo my_ranking = new();
    public int page;
    public int page_max;
}

public class RankingInfo
{
    public int rank;
    public int userid;
    public int score;
    public string name;
}

/// <summary>The weekly ranking; each of the two arrays holds one period or none.</summary>
[Method(62)]
public class Ranking2GetSendData;

public class Ranking2GetReceiveData
{
    /// <summary>
    /// Null until something fills it, and without elements when there is no such period, so test
    /// for both before reading element 0.
    /// </summary>
    public Ranking2WeeklyInfo[] now;
    public Ranking2WeeklyInfo[] last;
}

public class Ranking2WeeklyInfo
{
    public string update_time;
    public string end_time;
    public int myrank;
    public int mypoint;
    public Ranking2Class myclass;
    public int entry_num;
    public Ranking2WeeklyUserInfo[] top100;
    public Ranking2WeeklyClassInfo[] class_info;
}

public class Ranking2WeeklyUserInfo
{
    public int rank;
    public int point;
    public int userid;
    public string name;
    public int titleid;
}

public class Ranking2WeeklyClassInfo
{
    public Ranking2Class ranking_class;
    public int percent;
    public int num;
    public int reward_fixid;
}
