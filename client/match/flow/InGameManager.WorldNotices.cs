/*
 * Takes in notices one at a time, each kind through a method of its own that returns nothing, so
 * the caller learns of no outcome. Movement, warp, attack and damage of an enemy come with its
 * uniqId beside the message, while changes, damage and bonuses of a facility are told apart by
 * FacilityType. The methods don't call each other and share no state here.
 */
namespace Game;

// What the room server says of enemies, arrows, facilities, the weather and the bots.
public partial class InGameManager
{
    public void RecvGenerateEnemy(PlayerMsgPackGen.ActivateEnemyLocation notice) { }
    public void RecvControllEnemy(PlayerMsgPackGen.ControllEnemyNotice notice) { }
    public void RecvEnemyMove(int uniqId, EnemyMsgPackGen.EnemyMoveNotice notice) { }
    public void RecvEnemyWarp(int uniqId, EnemyMsgPackGen.WarpNotice notice) { }
    public void RecvEnemyAttackNotice(int uniqId, EnemyMsgPackGen.EnemyAttackNotice notice) { }
    public void RecvEnemyDamage(int uniqId, EnemyMsgPackGen.EnemyRecvDamage notice) { }

    public void RecvBulletNotice(FieldMsgPackGen.GenerateBulletNotice notice) { }

    public void RecvFacilityInfomation(FacilityMsgPackGen.InfomationNotice notice) { }
    public void OnRecvFacilityChangeState(FacilityType type, FacilityMsgPackGen.ChangeStateNotice notice) { }
    public void OnRecvDamageFacilityNotice(FacilityType type, FacilityMsgPackGen.DamageFacilityNotice notice) { }
    public void OnRecvFacilityBonusNotice(FacilityType type, List<IngameMsgPackGen.FacilityBonusItem> items, float time) { }
    /// <summary>
    /// Repair brings only a point, with no facility type to tell where it belongs.
    /// </summary>
    public void OnRecvFacilityRepairNotice(int point) { }

    public void OnRecvGlobalEventNotice(GlobalEventNoticeType noticeType, FieldMsgPackGen.GlobalEventInfo info) { }
    public void OnRecvGlobalSubEventNotice(FieldMsgPackGen.GlobalSubEventNotice notice) { }

    /// <summary>This client runs the listed bots from now on.</summary>
    public void RecvChangeBotContorllerNotice(IngameMsgPackGen.ChangeBotContorllerNotice notice) { }
}
