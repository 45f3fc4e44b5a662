/*
 * Answers the requests for prize draws: which draws exist, the chances in one of them, and a draw
 * itself. A draw runs in a fixed order: look up the gacha, check the number of draws, take payment
 * in Pay, pick a prize by random number, hand it over as a character or a capsule, and describe
 * all groups anew. Pay and Describe share the player's GachaCounts and GachaAdsWatched, which
 * decide whether a draw paid with an advertisement is open. Refusals are thrown before anything is
 * taken from the player.
 */
using System.Security.Cryptography;
using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    public GetGachaList2ReceiveData Answer(GetGachaList2SendData request) => new() { group_list = GachaGroups() };

    /// <summary>
    /// Adds up the rates of single prizes into one chance per reward type and rarity. Two prizes of
    /// the same type and rarity with rates 200 and 300 show as one entry of 500, to be read against
    /// the total in Gacha.One.
    /// </summary>
    public GetGachaLineupReceiveData Answer(GetGachaLineupSendData request)
    {
        var lineup = Gacha.Find(request.gachaid).Lineup();
        // Sorted by type and then by rarity, so the rarities within each type reach the client in
        // ascending order.
        var chances = new SortedDictionary<(RewardType Type, int Rarity), long>();
        foreach (var prize in lineup)
        {
            var kind = (prize.reward.type, Gacha.RarityOf(prize.reward));
            chances[kind] = chances.GetValueOrDefault(kind) + prize.rate;
        }
        var rarities = new Dictionary<RewardType, List<GachaRarityLineupInfo>>();
        foreach (var ((type, rarity), rate) in chances)
        {
            if (!rarities.TryGetValue(type, out var ofType)) rarities[type] = ofType = [];
            ofType.Add(new() { rarity = rarity, rate = rate });
        }
        var answer = new GetGachaLineupReceiveData { lineup = lineup, one = Gacha.One, reward_rarity_lineup = new GachaRewardRarityInfo[rarities.Count] };
        int next = 0;
        foreach (var (type, ofType) in rarities) answer.reward_rarity_lineup[next++] = new() { reward_type = type, rarity_lineup = [.. ofType] };
        return answer;
    }

    /// <summary>
    /// The number of draws is checked before Pay, so a request for several at once costs nothing.
    /// </summary>
    public ExecuteGachaReceiveData Answer(ExecuteGachaSendData request)
    {
        var gacha = Gacha.Find(request.gachaid);
        if (request.exec_num != 1) throw new Refusal(SvErr.GachaOutOfExecNum, "One draw at a time.");
        Pay(gacha);

        // GetInt32 excludes its upper bound, so the number runs from 0 to Gacha.One - 1, on the
        // same scale as the rates of the lineup.
        var prize = Gacha.Draw(gacha.Lineup(), RandomNumberGenerator.GetInt32((int)Gacha.One));
        var result = new GachaResultRewardInfo { out_lineup = prize };
        if (prize.reward.type == RewardType.CharModel) GiveDrawnModel(prize.reward, result);
        else GiveDrawnCapsule(prize.reward, result);
        // The groups are described only after Pay, so the counts in them already include this
        // draw.
        return new() { result = { gacha_result_rewards = [result] }, group_list = GachaGroups() };
    }

    /// <summary>
    /// Takes the price or throws a Refusal. In the switch, the guarded case for too small a balance
    /// must stand before the case that subtracts, or the balance could fall below zero.
    /// </summary>
    private void Pay(Gacha gacha)
    {
        const uint tutorial = (uint)UserTutorialTypeMask.Gacha;
        // The tutorial draw costs nothing while its step is still open. Afterwards the same gacha
        // is paid for like the others.
        if (gacha.Id == Gacha.Tutorial && (player.User.tutorial_flg & tutorial) == 0)
        {
            // The draw itself explains characters. More about them stands in the menu at home.
            EndStep(tutorial | (uint)UserTutorialTypeMask.AvatarTips);
            return;
        }
        var points = player.Points;
        switch (gacha.Pay)
        {
            case GachaPayType.Money when player.User.money < gacha.Price: throw new Refusal(SvErr.GachaNotEnoughMoney, "You don't have enough coins.");
            case GachaPayType.Money: player.User.money -= gacha.Price; break;
            case GachaPayType.Paypoint when points.free_point + points.paid_point < gacha.Price:
                throw new Refusal(SvErr.GachaNotEnoughPaypoint, "You don't have enough gems.");
            case GachaPayType.Paypoint:
                // Free gems go first, and paid ones cover the rest. With 30 free, 50 paid and a
                // price of 40, all 30 free and 10 paid gems are spent.
                int free = Math.Min(points.free_point, gacha.Price);
                points.free_point -= free;
                points.paid_point -= gacha.Price - free;
                // A draw for gems brings the group's free draw one step nearer, if the group has
                // one.
                if (Gacha.FreeOne(gacha.Group) is { } counting) CountTowards(counting);
                break;
            case GachaPayType.None: // paid with an advertisement
                // The count is tested first, so a watched advertisement isn't used up while the
                // draw is still closed. Remove both checks for the advertisement and spends it, so
                // that one film pays for one draw.
                if (player.GachaCounts.GetValueOrDefault(gacha.Id, gacha.AdsNeeded) < gacha.AdsNeeded || !player.GachaAdsWatched.Remove(gacha.Id))
                    throw new Refusal(SvErr.GachaPlacementid, "This draw is not open yet.");
                player.GachaCounts[gacha.Id] = 0;
                break;
        }
    }

    /// <summary>
    /// A missing count means that the draw is open from the start. After a free draw it is 0, and
    /// with AdsNeeded at 3 it takes three draws for gems to open it again. It stops at AdsNeeded,
    /// so further draws aren't saved up.
    /// </summary>
    private void CountTowards(Gacha free) =>
        player.GachaCounts[free.Id] = Math.Min(player.GachaCounts.GetValueOrDefault(free.Id, free.AdsNeeded) + 1, free.AdsNeeded);

    /// <summary>
    /// Exchange may turn the character into another reward, which is then shown and given. Whether
    /// the player owns the model must be asked before Give, or a new character could look like a
    /// duplicate.
    /// </summary>
    private void GiveDrawnModel(RewardCommon reward, GachaResultRewardInfo result)
    {
        var given = result.result_reward.reward = player.Exchange(reward);
        if (given != reward) result.is_model_dup = 1;
        else if (player.Models.Exists(model => model.modelid == reward.id)) result.is_model_dup_exp = 1;
        player.Give(given, world.UnixNow);
    }

    /// <summary>If no slot is free, the last capsule is sold to make room. The game has asked the player before.</summary>
    private void GiveDrawnCapsule(RewardCommon reward, GachaResultRewardInfo result)
    {
        result.result_reward.reward = reward;
        if (player.TryGiveCapsule(reward.id)) return;
        // A reference to the slot itself, not a copy. The old id has to be read for the removed
        // reward before the last line writes the new one over it.
        ref int last = ref player.Capsule(Rewards.CapsuleSlots - 1);
        result.is_item_full = 1;
        result.result_remove_reward.reward = new() { type = RewardType.Capsule, id = last, num = 1 };
        result.result_reward_remove_reward.reward = new() { type = RewardType.Money, num = World.Constants.gacha_alt_money_item_full };
        player.Give(result.result_reward_remove_reward.reward, world.UnixNow);
        last = reward.id;
    }

    private GachaGroupInfo[] GachaGroups() => Array.ConvertAll(Gacha.Groups, group => new GachaGroupInfo
    {
        groupid = group,
        web_url = group == Gacha.Pickup ? caller.Reach(world.WebUrl + "castaways") : "",
        gacha_list = [.. Gacha.All.FindAll(gacha => gacha.Group == group).ConvertAll(Describe)],
    });

    private GachaInfo Describe(Gacha gacha)
    {
        // Both limits of 1 match the check in the draw, which refuses any other number.
        var info = new GachaInfo
        {
            gachaid = gacha.Id,
            groupid = gacha.Group,
            name = gacha.Name,
            out_num_min = 1,
            out_num_max = 1,
            pay = { type = gacha.Pay, num = gacha.Price },
            ads_placementid = gacha.Placement,
            need_count = gacha.AdsNeeded,
            now_count = player.GachaCounts.GetValueOrDefault(gacha.Id, gacha.AdsNeeded),
        };
        // The connection broke between the film and its draw. The draw for gems is free until the player has used it.
        if (player.GachaAdsWatched.Contains(gacha.Id)) (info.ads_placementid, info.pay.type) = ("", GachaPayType.Paypoint);
        return info;
    }
}
