namespace Game;

public partial class InGameSettingsManager
{
    /// <summary>How bots judge, search and fight. Times are seconds; progress, chances and rates are percent.</summary>
    [Saved]
    public partial class BotPlayerSettings
    {
        // Hate fades step by step, and grows with what a bot suffers, sees and hears.
        public float hateDownInterval;
        public int hateDownValue;

        /// <summary>The hate from which a bot takes a player for the psychopath.</summary>
        public int psychopathRegardHateValue;

        public int recvAttackPlayerHateValue, lookAttackPlayerHateValue, lookAttackShipHateValue;
        public int notNearWhenNoticeAttackShipHateValue, recvNameStampHateValue;

        /// <summary>Bots don't rescue a player whom they hate more than this.</summary>
        public int rescueTargetHateLimitValue;

        /// <summary>For coming too close, by the progress of the repair.</summary>
        public int nearWarningHateValue, nearWarningHateValueLatterHalf, nearWarningHateValueCompleteRepair;

        // How far a bot sees and reaches
        public float playerSeachRange, materialSeachRange, itemSearchRange, attackRange, attackRayRange, dangerSeachRange;
        public float arrivalDistance, homeArrivalDistance, itemGetDistance, keepDistanceRange;

        // Around the raft
        public float shipAttackNearRange, shipAttackNearZ, psychopathChaseRangeFromShip, psychopathDefenceAreaRange;
        public float notNearWhenNoticeAttackShipSeachRange, longrangeDistance, shipAttackLookRange, shipAttackSearchArrowRange;

        // Boxes that open only to several players
        public float coopBoxSearchRange, coopBoxSearchExpandRange, coopBoxHelpStampAddRate;
        public float coopBoxApproachRate_Drifters, coopBoxApproachRate_DriftersAtReturnHome, coopBoxApproachRate_Psychopath;
        public float coopBoxFailedInterval, coopBoxStayTime, coopBoxStaySendStampTime;

        // Stamps
        public float sendStampIntervalTime, replyConditionRemainTime, replyConditionRepairProgress, replyConditionRate;

        /// <summary>A bot that draws more than this gathers far from the raft.</summary>
        public int longrangeModeRate;

        public int useCapsuleBaseTime, useCapsuleRandomRangeTime;

        // When a psychopath is worth a chase
        public int chasePsychopathFarFromShipRemainTime, chasePsychopathFarFromShipGaugeProgress, dontChasePsychopathRemainTime;

        public int nearWarningLatterHalfGaugeProgress, nearWarningStartRemainTime;

        /// <summary>How often a bot lets somebody pass without a warning.</summary>
        public int nearWarningRateForDrifters, nearWarningRateForPsychopath;

        public int failedChangeExploreCount, failedSearchIgnoreTime;

        // The repair's progress and the time left at which a psychopath grows bolder
        public int psychopathModeProgress = 60, psychopathModeRemainTime = 60;
        public int psychopathSuperModeProgress = 75, psychopathSuperModeRemainTime = 45;
        public int psychopathShipAttackModeProgress = 85;

        // The time left at which these end, or begin
        public int forceFightRemainTime = 30;
        public int endForceSearchDirectionRemainTime = 90, endForcePriorityTreasureRemainTime = 60, endForcePriorityLongRangeRemainTime = 30;

        // What the bots of the tutorial do at which progress
        public int tutorial1ActionAProgress = 25, tutorial1ActionBProgress = 50;
        public int tutorial2ActionAProgress = 40, tutorial2ActionBProgress = 70;
        public float tutorialRescueRange = 15;

        /// <summary>A rescue starts only while less than this part of the ring is left.</summary>
        public float canRescueRemainGaugeRate = 0.9f;

        public float botSpeedRate = 0.75f;

        // Templates
        public NavigationAgent navMeshAgent;
        public NavigationSurface navMeshSurface;
        public InGameBotNav botNav;

        /// <summary>By stage.</summary>
        public Vector2[] stageBotNavSize = [];

        public bool[] botTestActivate = [];

        /// <summary>For players up to this level, bots play weakly: they do only what is allowed here.</summary>
        public int isWeakBotUserLevel = 1;
        public bool isWeakBotAttackShip, isWeakBotAddHate;
        public bool isWeakBotPsychopathAttackPlayer, isWeakBotPsychopathAttackBot, isWeakBotPsychopathUseSkill;

        /// <summary>Whether bots among the drifters suspect each other, and how many of the blows between them count.</summary>
        public bool enableAttackHitDriftersBotToDriftersBot;
        public int randomHitDriftersBotToDriftersBot, randomHitDriftersBotToDriftersBotAtPlayerPsychopath;

        public int forceSearchDirectionCount = 5;

        public int skillID_Mine = SkillIds.Mine, skillID_Smoke = SkillIds.Smoke, skillID_Assassination = SkillIds.Reaper;

        /// <summary>The longest hesitation before the skill.</summary>
        public float mineSkillUseWaitlRange, smokeSkillUseWaitlRange;

        public int equipID_Arrow = ItemIds.Bow;
        public float aimPositionAdjustLength = 0.15f;

        // With less time left, treasure is no aim any more, and one item is enough to go home.
        public int treasureNoTargetRemainTime = 45, returnEvenOneRemainTime = 30;

        public enum HateLevel
        {
            RecvAttackPlayer, LookAttackPlayer, LookAttackShip, LookAttackShipForBullet, NotNearWhenNoticeAttackShip,
            NameStamp, NearWarning, Reset,
        }

        public enum WeakLevel { DriftersFirstBattle = 1, DriftersSecondBattle, PsychopathFirstBattle }

        /// <summary>Whether a bot answers a stamp now. Only late in the match, and then by chance.</summary>
        public bool IsReplyCondition(float remainTime, float repairProgress) =>
            (remainTime <= replyConditionRemainTime || repairProgress >= replyConditionRepairProgress) && replyConditionRate > RandomNumbers.Range(0, 100);
    }
}
