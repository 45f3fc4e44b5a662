using cache;
using proto;

namespace Servers.Players;

/// <summary>
/// Everything that is kept about a player, stored as it stands. The first records are those that the client knows too;
/// it is told of every change to them with the answer to the call that made it.
/// </summary>
public sealed class Player
{
    public UserInfo User = new();
    public UserDeviceInfo Device = new();
    public PayPointInfo Points = new();
    public List<UserModelInfo> Models = [];
    public List<UserItemInfo> Items = [];
    public List<UserStatInfo> Stats = [];
    public List<UserTitleInfo> Titles = [];
    public List<UserPostPopInfo> Posts = [];
    public List<MissionReceiveInfo> Missions = [];
    public List<RenovationMissionCountInfo> Renovations = [];

    public List<PresentInfo> Presents = [];
    public List<PresentHistory> Received = [];
    public long LastPresentId, LastItemId;

    /// <summary>The day of the last login bonus, and how many there have been.</summary>
    public DateTime BonusDay;
    public int BonusDays;

    /// <summary>
    /// The players whom this one wants as friends, and since when. If two want each other they are friends; one side alone is a
    /// request.
    /// </summary>
    public Dictionary<int, DateTime> Friends = [];

    /// <summary>Advertisements and paid draws that count towards the free draw of a gacha.</summary>
    public Dictionary<int, int> GachaCounts = [];
    public HashSet<int> GachaAdsWatched = [];

    /// <summary>When the player last watched an advertisement, by its placement.</summary>
    public Dictionary<string, DateTime> AdsWatched = [];

    /// <summary>Points in the ranking of the week that the player was last seen in, and in the one before.</summary>
    public int Week, WeekPoints, LastWeekPoints;

    /// <summary>The place in the ranking of an earlier week that the player hasn't been rewarded for; no week is 0.</summary>
    public int PrizeWeek;
    public Ranking2Class Prize;

    /// <summary>Rewards of matches that the player has not collected yet, and how the last of them has ended.</summary>
    public List<RewardCommon> MatchRewards = [];
    public int MatchExp;
    public string MatchEnd = "";

    /// <summary>
    /// What the player can still have for the last match, until he goes home: its experience once more for a film, and twice more
    /// for a second one; and help for the next match.
    /// </summary>
    public int BonusExp, BonusesTaken;
    public bool IsHelpOffered;

    /// <summary>When a match last offered films for more experience.</summary>
    public DateTime LastBonus;

    /// <summary>
    /// Explanations that the home screen still has to give. Until then their steps count as ended. It gives one at a time, and only after
    /// a match that brings no other window.
    /// </summary>
    public uint TipsPutOff;
    public bool IsTipDue;

    /// <summary>The player's own character while he plays with a lent one; otherwise 0.</summary>
    public int ModelBeforeLent;

    /// <summary>The island of the last match.</summary>
    public int LastStage;

    /// <summary>How the latest matches ended, the newest last; they decide the rank.</summary>
    public List<bool> Wins = [];

    public int LossesInARow => Wins.Count - 1 - Wins.FindLastIndex(static won => won);

    // The code by which the login server knows him.
    public string AuthCode = "";
    public List<string> Devices = [];

    /// <summary>Devices that had the account before it moved.</summary>
    public List<string> FormerDevices = [];

    /// <summary>The code that another device has got. It replaces the present one when that device logs in.</summary>
    public string NextAuthCode = "";
    public string InheritCode = "";
    public DateTime InheritCodeEnd;

    /// <summary>Identifies a new player to the social server. Empty once he has an account there.</summary>
    public string OneTimeKey = "";

    public int Id => User.userid;
}
