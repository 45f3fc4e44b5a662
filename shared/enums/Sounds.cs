/*
 * Gives each sound a fixed number, in ranges that keep the sound groups apart: music below 100,
 * result jingles from 101, effects from 1005 and common buttons from 1000001. The gaps let a sound
 * join its group without renumbering others.
 */
namespace Game;

/// <summary>Every sound of the game, by sound group.</summary>
public enum SOUND_ID
{
    // bgm_title
    BGM_Title = 1,

    // bgm_outgame
    BGM_OutGameHome = 11,

    // bgm_ingame
    BGM_InGameMain = 21,
    BGM_InGameHurryUp = 22,

    // me
    ME_InGameResultWin = 101,
    ME_InGameResultLose = 102,

    // se
    SE_CountDown = 1005,
    /// <summary>
    /// The two End sounds of the countdown have numbers of their own, so start and finish can
    /// differ.
    /// </summary>
    SE_CountDownBattleStartEnd = 1006,
    SE_CountDownBattleFinishEnd = 1007,
    SE_CompleteShipRepair = 1008,
    SE_ShipRepair = 1009,
    SE_CapsuleBuff = 1010,
    SE_CapsuleJump = 1011,
    SE_CapsuleGimmick = 1012,
    SE_GlobalEventNotic = 1013,
    SE_GlobalEventThunder = 1014,
    SE_AttackBareHands = 1015,
    SE_AttackKnife = 1016,
    SE_AttackAxe = 1017,
    SE_AttackHammer = 1018,
    SE_AttackBow = 1019,
    SE_HitPlayerNoWeapon = 1020,
    SE_HitPlayerWeapon = 1021,
    SE_HitObjectWood = 1022,
    SE_HitObjectStone = 1023,
    SE_HitObjectMachine = 1024,
    SE_BreakObject = 1025,
    SE_PlayerWeakness = 1026,
    SE_PlayerDead = 1027,
    SE_PlayerRevive = 1028,
    SE_BonusNotice = 1029,
    SE_GetItem = 1030,
    SE_GetEquip = 1031,
    SE_AttackShip = 1032,
    SE_ExpGauge = 1033,
    SE_ResultLvUpEffect = 1034,
    SE_ResultLvUpReward = 1035,
    SE_ResultHelpCursorMove = 1036,
    SE_ResultHelpCursorStop = 1037,
    /// <summary>
    /// The numbers jump from 1037 to 5001 although the group is still se, so a sound's group can't
    /// be read from its thousands alone.
    /// </summary>
    SE_AdsResult = 5001,
    SE_RecvRewardMission = 5002,
    SE_RecvRewardPresent = 5003,
    SE_RecvRewardRanking = 5004,
    SE_LoginBonus = 5005,
    SE_GachaCapsule = 5006,
    SE_GachaAvater = 5007,
    SE_GachaFallBox = 5008,
    SE_MultiRoomStart = 5009,
    SE_MultiRoomJoin = 5010,

    // se_common
    SE_Button_S = 1000001,
    /// <summary>
    /// Numbers of se_common lie far above the highest of se, 5010, which keeps both free to grow.
    /// </summary>
    SE_Button_M = 1000002,
    SE_Button_L = 1000003,
    SE_Error = 1000004,
    SE_Tips = 1000005,
}
