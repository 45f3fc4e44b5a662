/*
 * Advert enums, numbered from 0 in order; reordering members changes their values.
 */
namespace Game;

public enum AdsPopPlace { None, Matching, Home, Result, ResultLose, HomePsychopathFix }

public enum AdsPlacementType { NonRewarded, Rewarded, Banner }

public enum AdsParamType { Renovation }
