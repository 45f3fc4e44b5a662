/*
 * Kinds by which a page matches the server's offers to its buttons.
 */
namespace Game;

public partial class AdCallPage
{
    public enum AdsRewardType
    {
        /// <summary>
        /// A button of this kind takes any offer, even one without a row.
        /// </summary>
        None,
        HomeBonus,
        PsychopathFix,
        GachaFree,
        InGameDoubleReward,
        InGameQuadrupleReward,
        InGameHelpCapsule,
        InGameHelpAvater,
        Mission,
        IslandBuild,
    }
}
