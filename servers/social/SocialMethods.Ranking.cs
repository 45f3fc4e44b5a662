/*
 * Ranks players and bots by their points in a week and works out the class and prize that follow
 * from a place. CatchUpRanking moves a player into the current week and, if he had points, stores
 * the class he reached in the old one; TakeRankingReward pays for it later. The ranking that is
 * shown and the stored class both rest on Entries, which sorts, and ClassOf, which turns a place
 * into a class. Player.Week says which week a player's points belong to.
 */
using proto;
using Servers.Players;

namespace Servers.Social;

// Points are counted by the week.
public sealed partial class SocialMethods
{
    private const int HoursOfWeek = 7 * 24;

    // The classes, how many of a hundred players reach each, and their sets of rewards
    private static readonly (Ranking2Class Class, int Percent, int RewardId)[] classes =
    [
        (Ranking2Class.A, 10, RewardFixIds.WeekClassA),
        (Ranking2Class.B, 20, RewardFixIds.WeekClassB),
        (Ranking2Class.C, 30, RewardFixIds.WeekClassC),
    ];

    public Ranking2GetReceiveData Answer(Ranking2GetSendData request)
    {
        int week = player.Week;
        int hours = (int)(world.Now - WeekStart(week)).TotalHours;
        return new()
        {
            now = [Ranking(week, hours)],
            last = player.LastWeekPoints > 0 ? [Ranking(week - 1, HoursOfWeek)] : [],
        };
    }

    private Ranking2WeeklyInfo Ranking(int week, int hours)
    {
        var entries = Entries(week, hours);
        // Without points a player isn't in the list: the index -1 becomes rank 0 and OutOfClass.
        int mine = entries.FindIndex(entry => entry.userid == player.Id);
        var info = new Ranking2WeeklyInfo
        {
            update_time = World.Text(hours < HoursOfWeek ? world.Now : WeekStart(week + 1)),
            end_time = World.Text(WeekStart(week + 1)),
            myrank = mine + 1,
            mypoint = PointsIn(week, player),
            myclass = ClassOf(mine, entries.Count),
            entry_num = entries.Count,
            top100 = [.. entries.GetRange(0, Math.Min(entries.Count, 100))],
            class_info = new Ranking2WeeklyClassInfo[classes.Length],
        };
        for (int i = 0; i < classes.Length; i++)
        {
            // Counted with ClassOf itself, so that the numbers agree with myclass when the
            // percentages don't come out even.
            int members = 0;
            for (int place = 0; place < entries.Count; place++)
                if (ClassOf(place, entries.Count) == classes[i].Class) members++;
            info.class_info[i] = new() { ranking_class = classes[i].Class, percent = classes[i].Percent, num = members, reward_fixid = classes[i].RewardId };
        }
        return info;
    }

    private List<Ranking2WeeklyUserInfo> Entries(int week, int hours)
    {
        var entries = new List<Ranking2WeeklyUserInfo>();
        foreach (var resident in Resident.All)
            if (resident.PointsIn(week, hours) is > 0 and var points)
                entries.Add(new() { userid = resident.Id, name = $"{resident.Name} (bot)", point = points, titleid = resident.Title });
        foreach (var other in world.Players.All)
            if (PointsIn(week, other) is > 0 and var points) entries.Add(new() { userid = other.Id, name = other.User.name, point = points, titleid = other.User.titleid });
        // Equal points go by the lower id, so the order is definite and no rank is shared.
        entries.Sort(static (a, b) => b.point != a.point ? b.point.CompareTo(a.point) : a.userid.CompareTo(b.userid));
        for (int i = 0; i < entries.Count; i++) entries[i].rank = i + 1;
        return entries;
    }

    /// <summary>
    /// Goes by each player's own Week: somebody who was last here in week 10 is still found there
    /// with his WeekPoints.
    /// </summary>
    private static int PointsIn(int week, Player player) => week == player.Week ? player.WeekPoints : week == player.Week - 1 ? player.LastWeekPoints : 0;

    /// <summary>
    /// The percentages add up to limits of 10, 30 and 60. Of 5 entries, place 0 is in A (0 &lt;
    /// 50), place 1 in B (100 &lt; 150), place 2 in C (200 &lt; 300), and place 3 is out, as 300 is
    /// not below 300.
    /// </summary>
    private static Ranking2Class ClassOf(int place, int count)
    {
        int limit = 0;
        foreach (var (rankingClass, percent, _) in classes)
        {
            limit += percent;
            if (place >= 0 && place * 100 < limit * count) return rankingClass;
        }
        return Ranking2Class.OutOfClass;
    }

    /// <summary>
    /// ClassIn reads the points and Week, so it must run before they change. A player who comes
    /// from week 10 to week 12 keeps a prize for week 10, but his LastWeekPoints become 0, because
    /// week 11 lies between.
    /// </summary>
    private void CatchUpRanking()
    {
        int week = WeekNumber(Today);
        if (week > player.Week)
        {
            // His place counts however late he comes back.
            if (player.WeekPoints > 0) (player.PrizeWeek, player.Prize) = (player.Week, ClassIn(player.Week));
            player.LastWeekPoints = player.Week == week - 1 ? player.WeekPoints : 0;
            player.WeekPoints = 0;
        }
        // If Today has gone back, Week follows it and the points stay.
        player.Week = week;
    }

    private HomeRankingRewardInfo[] TakeRankingReward()
    {
        if (player.PrizeWeek == 0) return [];
        int week = player.PrizeWeek;
        // Cleared before the rewards are looked up, so a prize is taken once, and a class without
        // rewards isn't tried again.
        player.PrizeWeek = 0;
        var rewards = Rewards.Fixed(Array.Find(classes, known => known.Class == player.Prize).RewardId);
        if (rewards.Length == 0) return [];
        player.Give(rewards, world.UnixNow);
        return [new() { reset_dayid = week, ranking_class = player.Prize, rewards = rewards }];
    }

    private Ranking2Class ClassIn(int week)
    {
        var entries = Entries(week, HoursOfWeek);
        return ClassOf(entries.FindIndex(entry => entry.userid == player.Id), entries.Count);
    }

    // Weeks begin on Monday.
    private static int WeekNumber(DateTime time) => (int)(time.Date - new DateTime(2024, 1, 1)).TotalDays / 7;
    /// <summary>
    /// Week 2 begins 14 days after week 0.
    /// </summary>
    private static DateTime WeekStart(int week) => new DateTime(2024, 1, 1).AddDays(week * 7);
}
