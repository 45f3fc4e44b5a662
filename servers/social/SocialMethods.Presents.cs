/*
 * Serves the present box: it lists presents, hands over the chosen ones and shows what was
 * received before. A collected present moves from player.Presents to player.Received, which is
 * kept newest first. Presents with a limit_tm of 0 have no time limit and are listed apart from
 * the others.
 */
using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    private const int LongestHistory = 100;

    public GetPresentListReceiveData Answer(GetPresentListSendData request)
    {
        var limited = player.Presents.FindAll(present => present.limit_tm != 0);
        var unlimited = player.Presents.FindAll(present => present.limit_tm == 0);
        // Only the list asked for is sent, but both counts are, so the client can label both.
        return new()
        {
            presents = [.. request.is_limited != 0 ? limited : unlimited],
            limited_num = limited.Count,
            unlimited_num = unlimited.Count,
            svtime = world.UnixNow,
        };
    }

    /// <summary>
    /// Collects each present it can and sets not_get if any stays behind. An id sent twice is found
    /// only once, so the second one also sets the flag.
    /// </summary>
    public GetPresentReceiveData Answer(GetPresentSendData request)
    {
        var results = new List<PresentReceivedResult>();
        sbyte notGet = 0;
        foreach (long id in request.presentid ?? [])
        {
            var present = player.Presents.Find(present => present.presentid == id);
            // A capsule stays in the box until there is a slot for it.
            if (present is null || present.reward.type == RewardType.Capsule && !player.TryGiveCapsule(present.reward.id))
            {
                notGet = 1;
                continue;
            }
            var reward = player.Exchange(present.reward);
            // A capsule was already put into its slot by TryGiveCapsule in the check above, so
            // giving it here would hand it out twice.
            if (reward.type != RewardType.Capsule) player.Give(reward, world.UnixNow);
            player.Presents.Remove(present);
            // The history keeps the reward after Exchange, which is what the player really got.
            player.Received.Insert(0, new() { presentid = id, reward = reward, comment = present.comment, receive_tm = world.UnixNow });
            results.Add(new() { type = ReceivedType(reward.type), reward_type_id = reward.id, num = reward.num });
        }
        // New entries stand in front, so cutting off the end removes the oldest. With 103 entries,
        // the last 3 go.
        if (player.Received.Count > LongestHistory) player.Received.RemoveRange(LongestHistory, player.Received.Count - LongestHistory);
        return new() { results = [.. results], not_get = notGet };
    }

    public GetPresentHistoryListReceiveData Answer(GetPresentHistoryListSendData request) => new() { histories = [.. player.Received] };

    /// <summary>
    /// Presents added this way expire after the given number of days, counted from now.
    /// </summary>
    private void AddPresent(string comment, RewardCommon reward, int days) =>
        player.AddPresent(comment, reward, world.UnixNow, limit: World.Unix(world.Now.AddDays(days)));

    // The same kind of reward in the numbering of the present box.
    private static PresentBoxReceiveRewardType ReceivedType(RewardType type) =>
        type >= RewardType.Paypoint ? (PresentBoxReceiveRewardType)(type - 1) : PresentBoxReceiveRewardType.Etc;
}
