/*
 * Decides which rewarded films the player may watch and hands out what they bring. OfferedAds
 * lists them; once a film has been watched, its answer notes the time in player.AdsWatched and
 * gives the reward, through TakeOffer for films after a match and otherwise through
 * GivePlacementRewards. Both ask WasWatched, so a placement is neither offered nor paid again
 * within its interval. AdsDirectSendData gives beginners the help after a match without a film.
 */
using System.Security.Cryptography;
using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    private const string RenovationPlacement = "Renovation";

    /// <summary>The advertisements that the player may watch now. Those of other places are started by their pages.</summary>
    public IEnumerable<AdsPopInfo> OfferedAds()
    {
        if (Settings.AdsSupply == AdSupply.Nothing) yield break; // no film could be shown
        for (var row = AdsPlacementContainer.instance.GetTop(); row.isValid; row.Next())
        {
            // A PsychopathFix row whose condition fails falls to the last arm like the remaining
            // types, and is left out unless IsOfferedAfterMatch accepts it.
            var place = row.adsRewardType switch
            {
                AdsRewardType.HomeBonus => AdsPopPlace.Home,
                AdsRewardType.PsychopathFix when MayChooseRole && PsychopathClaim == 0 => AdsPopPlace.HomePsychopathFix,
                _ => IsOfferedAfterMatch(row.adsRewardType) ? AdsPopPlace.Result : AdsPopPlace.None,
            };
            if (place == AdsPopPlace.None) continue;
            if (WasWatched(row.container_key, row.intervalSec)) continue;
            yield return new() { placementid = row.container_key, placement_type = AdsPlacementType.Rewarded, pop_place = place };
        }
    }

    public AdsWatchedReceiveData Answer(AdsWatchedSendData request)
    {
        // A skipped film leaves no time behind, so its interval does not begin.
        if (request.is_skip != 0) return new() { reward = [] };
        string placement = request.placementid ?? "";
        var row = AdsPlacementContainer.instance.Get(placement);
        if (!row.isValid) throw new Refusal(SvErr.Generic, "There is no such film.");
        if (WasWatched(placement, row.intervalSec)) return new() { reward = [] };
        // Noted before any reward, so that reporting the film again within the interval brings
        // nothing.
        player.AdsWatched[placement] = world.Now;
        ClearAdMissions();
        if (placement == RenovationPlacement) ShortenRenovation(request.param);
        if (IsForAfterMatch(row.adsRewardType)) return new() { reward = TakeOffer(row) };
        if (row.adsRewardType == AdsRewardType.PsychopathFix && MayChooseRole) PsychopathClaim = 1;

        // Notes the film for the draw that is paid with it: the placement GachaFree adds 203.
        foreach (var gacha in Gacha.All)
            if (gacha.Placement != "" && gacha.Placement == placement) player.GachaAdsWatched.Add(gacha.Id);

        var rewards = GivePlacementRewards(placement);
        // If there is nothing to hand out, the client shows the placement's own text.
        if (rewards.Length == 0 && row.reward_comment != "") rewards = [new() { type = RewardType.UserStat }];
        return new() { reward = rewards };
    }

    public AdsDirectReceiveData Answer(AdsDirectSendData request)
    {
        if (!IsBeginner) throw new Refusal(SvErr.AdsOverBeginnerLevel, "This is for beginners only.");
        var row = AdsPlacementContainer.instance.Get(request.placementid ?? "");
        if (!row.isValid || !IsHelp(row.adsRewardType) || !IsOfferedAfterMatch(row.adsRewardType))
            throw new Refusal(SvErr.AdsNotBeginnerRelief, "There is no help after this match.");
        return new() { reward = TakeOffer(row) };
    }

    /// <summary>
    /// A placement that was never watched has no entry and gives false. With an interval of 600
    /// seconds, a film seen 200 seconds ago gives true, and one seen 700 seconds ago gives false.
    /// </summary>
    private bool WasWatched(string placement, int intervalSec) =>
        player.AdsWatched.TryGetValue(placement, out var last) && !world.HasPassed(TimeSpan.FromSeconds(intervalSec), last);

    private RewardCommon[] GivePlacementRewards(string placement)
    {
        var row = AdsPlacementContainer.instance.Get(placement);
        if (!row.isValid) return [];
        RewardCommon[] slots =
        [
            new() { type = row.type_1, id = row.id_1, num = row.num_1 },
            new() { type = row.type_2, id = row.id_2, num = row.num_2 },
            new() { type = row.type_3, id = row.id_3, num = row.num_3 },
            new() { type = row.type_4, id = row.id_4, num = row.num_4 },
        ];
        // Unused slots have no type or no number and drop out.
        var rewards = Array.FindAll(slots, static reward => reward.type != RewardType.None && reward.num > 0);
        // Help brings one of the filled slots instead of all. Such a row needs at least one,
        // because GetInt32 throws for 0.
        if (IsHelp(row.adsRewardType)) rewards = [rewards[RandomNumberGenerator.GetInt32(rewards.Length)]]; // drawn by lot
        player.Give(rewards, world.UnixNow);
        return rewards;
    }
}
