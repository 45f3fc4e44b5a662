using cache;
using static Game.AdsRewardType;

namespace Servers.Social;

// Offers after a match, until the player goes home: more experience for films, and help for the next match
public sealed partial class SocialMethods
{
    private static readonly TimeSpan bonusInterval = TimeSpan.FromHours(1);

    private bool IsBeginner => player.User.level <= World.Constants.beginner_max_level;

    private static bool IsHelp(Game.AdsRewardType type) => type is InGameHelpCapsule or InGameHelpAvater;

    private static bool IsForAfterMatch(Game.AdsRewardType type) => type is InGameDoubleReward or InGameQuadrupleReward || IsHelp(type);

    /// <summary>
    /// Each offer is one more window between two matches, so they are rare. Help comes with the second loss in a row and then with every
    /// third, and with each one once no win is remembered. Films come at most once an hour, and only when the player has reached a new level
    /// that isn't the last: after that experience brings nothing.
    /// </summary>
    private void OfferMore(int exp, bool isWon)
    {
        bool isOfUse = IsLevelUpDue && UserLevelContainer.instance.Get(player.User.level + 2).isValid;
        bool isTime = exp > 0 && isOfUse && world.HasPassed(bonusInterval, player.LastBonus);
        if (isTime) player.LastBonus = world.Now;
        player.BonusExp = isTime ? exp : 0;
        player.BonusesTaken = 0;
        int lost = player.LossesInARow + 1;
        player.IsHelpOffered = exp > 0 && !isWon && (lost % 3 == 2 || lost > World.Constants.user_rank_aggregate_count);
    }

    private bool IsLevelUpDue =>
        UserLevelContainer.instance.Get(player.User.level + 1) is { isValid: true } next && player.User.exp + player.MatchExp >= next.need_total_exp;

    private void WithdrawOffers() => (player.BonusExp, player.IsHelpOffered) = (0, false);

    private bool IsOfferedAfterMatch(Game.AdsRewardType type) => type switch
    {
        InGameDoubleReward => player.BonusExp > 0 && player.BonusesTaken == 0,
        InGameQuadrupleReward => player.BonusExp > 0 && player.BonusesTaken == 1,
        InGameHelpCapsule => player.IsHelpOffered && player.User.help_capsuleid == 0,
        // Players who have a help capsule already are lent a character.
        InGameHelpAvater => player.IsHelpOffered && player.User.help_capsuleid != 0 && player.ModelBeforeLent == 0,
        _ => false,
    };

    /// <summary>Adds the experience to what the player collects next.</summary>
    private RewardCommon[] TakeOffer(AdsPlacementContainer.Access row)
    {
        if (!IsOfferedAfterMatch(row.adsRewardType)) return [];
        if (IsHelp(row.adsRewardType))
        {
            player.IsHelpOffered = false;
            return GivePlacementRewards(row.container_key);
        }
        int exp = player.BonusExp * ++player.BonusesTaken;
        player.MatchExp += exp;
        return [new() { type = RewardType.UserExp, num = exp }];
    }
}
