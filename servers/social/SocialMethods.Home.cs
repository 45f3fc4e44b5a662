/*
 * Answers the player's arrival at home, where things left over from the last match are settled and
 * the daily gifts are handed out. Offers are withdrawn and uncollected match rewards become
 * presents first, then tips and the first draw are allowed or put off. The login bonus and the
 * ranking reward follow, and the answer is put together last.
 */
using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    /// <summary>The character that a week of login bonuses brings.</summary>
    public const int LastBonusModel = CharModelIds.Juno;

    // A week of gifts, then again from the start.
    private static readonly RewardCommon[] bonusDays =
    [
        new() { type = RewardType.Money, num = 300 },
        new() { type = RewardType.Money, num = 500 },
        new() { type = RewardType.Paypoint, num = 3 },
        new() { type = RewardType.Money, num = 800 },
        new() { type = RewardType.Paypoint, num = 5 },
        new() { type = RewardType.Money, num = 1000 },
        new() { type = RewardType.CharModel, id = LastBonusModel, num = 1 },
    ];

    public InHomeReceiveData Answer(InHomeSendData request)
    {
        WithdrawOffers();
        // Must run before present_num is read below, or the client would be told too few presents.
        PutMatchAmongPresents();
        // A tip is due after some matches only. Clearing the flag keeps the next visit from
        // allowing it again.
        if (player.IsTipDue) Allow(Tips);
        player.IsTipDue = false;
        // A player with a seat in a running match goes back there first.
        if (world.Lobby.IsInMatch(player.Id)) PutOff(FirstDraw);
        else Allow(FirstDraw);
        var bonus = TakeLoginBonus();
        var ranking = TakeRankingReward();
        return new()
        {
            present_num = player.Presents.Count,
            login_bonus = bonus,
            ingame = [new() { stage_id = NextStage }],
            ranking_reward = ranking,
        };
    }

    // Gives the player today's login bonus, once a day.
    private LoginBonusInfo[] TakeLoginBonus()
    {
        // An empty array tells that today's bonus was already taken. The day is stored at once, so
        // later visits on the same day end here.
        if (player.BonusDay == Today) return [];
        player.BonusDay = Today;
        // The old count picks the gift, then it grows. With 7 earlier bonuses the index is 0, so
        // the client sees login_day 1 and total_login_day 8.
        int day = player.BonusDays++ % bonusDays.Length;
        var rewards = new LoginBonusRewardInfo[bonusDays.Length];
        // The whole week is listed before today's gift is given, so Exchange judges each reward by
        // what the player had until now.
        for (int i = 0; i < rewards.Length; i++) rewards[i] = new() { day = i + 1, rewards = [player.Exchange(bonusDays[i])] };
        player.Give(bonusDays[day], world.UnixNow);
        AskForPosts();
        return
        [
            new()
            {
                login_bonus_id = 1,
                name = "Seven days ashore",
                type = LoginBonusType.Loop,
                begin_time = World.Text(DateTime.UnixEpoch),
                end_time = World.Text(DateTime.UnixEpoch),
                rewards = rewards,
                login_day = day + 1,
                total_login_day = player.BonusDays,
            },
        ];
    }
}
