/*
 * Names where advertisements pop up, their kinds and what watching one gives; the members count up
 * from 0, so one inserted in the middle renumbers those after it.
 */
namespace Game;

public enum AdsPopPlace { None, Matching, Home, Result, ResultLose, HomePsychopathFix }

public enum AdsPlacementType { NonRewarded, Rewarded, Banner }

public enum AdsParamType { Renovation }

/// <summary>What a button offers for watching an advertisement.</summary>
public enum AdsRewardType
{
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
