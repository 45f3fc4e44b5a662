using cache;
using static Game.AdCallPage.AdsRewardType;

namespace Servers.Social;

// Offers after a match, until the player goes home: more experience for films, and help for the next match
public sealed partial class SocialMethods
{
    private bool IsBeginner => player.User.level <= World.Constants.beginner_max_level;

    private static bool IsHelp(Game.AdCallPage.AdsRewardType type) => type is InGameHelpCapsule or InGameHelpAvater;

    private static bool IsForAfterMatch(Game.AdCallPage.AdsRewardType type) => type is InGameDoubleReward or InGameQuadrupleReward || IsHelp(type);

    /// <summary>Help is for beginners, and for those who have lost.</summary>
    private void OfferMore(int exp, bool isWon) =>
        (player.BonusExp, player.BonusesTaken, player.IsHelpOffered) = (exp, 0, exp > 0 && (IsBeginner || !isWon));

    private void WithdrawOffers() => (player.BonusExp, player.IsHelpOffered) = (0, false);

    private bool IsOfferedAfterMatch(Game.AdCallPage.AdsRewardType type) => type switch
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
