/*
 * Lists the places where a player can watch an advertisement, with the text and the rewards of
 * each. A reward is a type, an id and a number; the first stands in plain order, the second and
 * third are named arguments.
 */
using static Game.RewardType;

namespace Game.Content;

internal static class AdsPlacements
{
    /// <summary>
    /// The help rows name the capsules of type Help in Capsules and the characters with is_help in
    /// CharModels, so a change there belongs here too. The five minutes of Renovation stand only in
    /// its text, not in a number of the row.
    /// </summary>
    public static readonly AdsPlacementContainer.Row[] Rows =
    [
        new("HomeBonus", "", 3600, AdsRewardType.HomeBonus, "Washed ashore for you\n\n{0}", Money, 0, 300, type_2: Paypoint, id_2: 0, num_2: 3),
        new("PsychopathFix", "", 0, AdsRewardType.PsychopathFix, "In the next match you are the psychopath.\nIf a friend wants it as well, you take turns."),
        new("GachaFree", "", 0, AdsRewardType.GachaFree),
        new("InGameDoubleReward", "", 0, AdsRewardType.InGameDoubleReward, "Your reward has doubled."),
        new("InGameQuadrupleReward", "", 0, AdsRewardType.InGameQuadrupleReward, "Four times your reward."),
        new("InGameHelpCapsule", "", 0, AdsRewardType.InGameHelpCapsule, "", Capsule, CapsuleIds.SecondWind, 1, type_2: Capsule, id_2: CapsuleIds.Windfall, num_2: 1),
        new("InGameHelpAvater", "", 0, AdsRewardType.InGameHelpAvater, "", CharModel, CharModelIds.Barnaby, 1,
            type_2: CharModel, id_2: CharModelIds.Vane, num_2: 1, type_3: CharModel, id_3: CharModelIds.Heron, num_3: 1),
        new("MissionDaily", "", 0, AdsRewardType.Mission),
        new("Renovation", "", 0, AdsRewardType.IslandBuild, "The work takes 5 minutes less."),
    ];
}
