/*
 * Unpacks notices into plain values or records and passes them to EnemyManager, to a character, to
 * a facility or to the HUD's callbacks. Enemy notices are dropped while there is no EnemyManager.
 * Moves and warps share MoveEnemy and differ by one flag. Repair progress and weather are also
 * kept in fields of this class, which are set before the callback runs, so that a listener finds
 * them up to date.
 */
namespace Game;

// Notices of the room server about enemies, arrows, facilities and the weather. Packets go back to their pools: kept data is
// copied.
public partial class InGameManager
{
    /// <summary>
    /// Reused for each notice, so whoever keeps a reference to it sees the ids change with the next
    /// one.
    /// </summary>
    private readonly RecvControllEnemyData controlledEnemies = new();

    public void RecvGenerateEnemy(PlayerMsgPackGen.ActivateEnemyLocation notice)
    {
        if (!EnemyManager.isValid) return;
        // Has exactly count entries; a count of 0 passes on an empty array, not null.
        var enemies = new RecvEnemyData[notice.enemy_info.count];
        for (int i = 0; i < enemies.Length; i++)
        {
            var info = notice.enemy_info.datas[i];
            var place = info.position_info;
            enemies[i] = new RecvEnemyData
            {
                uniq_id = info.uniqid, location_id = notice.locationid, status = new() { hp = info.status.hp },
                posInfo = new() { pos = place.pos, euler_angle = place.euler_angle, aim_pos = place.aim_pos },
            };
        }
        EnemyManager.instance.RecvGenerateEnemy(new RecvGenerateEnemyData { locationID = notice.locationid, enemyInfo = enemies });
    }

    public void RecvControllEnemy(PlayerMsgPackGen.ControllEnemyNotice notice)
    {
        // A null notice leaves the last list in force, unlike an empty one, which clears it.
        if (notice is null || !EnemyManager.isValid) return;
        var ids = controlledEnemies.ctrl_uniq_ids;
        // The notice replaces the list and doesn't add to it: after 4 and 5, a notice with 5 alone
        // leaves 5, and enemy 4 is no longer this client's to move.
        ids.Clear();
        foreach (int id in notice.controll_uniqid) ids.Add(id);
        EnemyManager.instance.RecvControllEnemy(controlledEnemies);
    }

    public void RecvEnemyMove(int uniqId, EnemyMsgPackGen.EnemyMoveNotice notice) =>
        MoveEnemy(uniqId, notice.state, notice.target_info, notice.position_info, isWarp: false);

    public void RecvEnemyWarp(int uniqId, EnemyMsgPackGen.WarpNotice notice) =>
        MoveEnemy(uniqId, notice.state, notice.target_info, notice.position_info, isWarp: true);

    public void RecvEnemyAttackNotice(int uniqId, EnemyMsgPackGen.EnemyAttackNotice notice)
    {
        var place = notice.position_info;
        EnemyManager.instance?.RecvEnemyAttack(uniqId, notice.state, notice.is_moveable, place.pos, place.euler_angle, place.aim_pos);
    }

    public void RecvEnemyDamage(int uniqId, EnemyMsgPackGen.EnemyRecvDamage notice)
    {
        EnemyManager.instance?.RecvEnemyDamage(uniqId, notice.remain_hp, notice.damage, notice.cause_type, notice.cause_id);
    }

    public void RecvBulletNotice(FieldMsgPackGen.GenerateBulletNotice notice)
    {
        var info = notice.info;
        // The shooter's character creates the bullet, so a shooter without one on this client
        // makes none appear.
        GetActor(info.userid)?.chara.OnCreateBullet(info.uniqid, info.userid, info.transform.pos, info.transform.rotation, info.itemid);
    }

    public void RecvFacilityInfomation(FacilityMsgPackGen.InfomationNotice notice)
    {
        (repairGaugeProgress, repairPoints) = (notice.complete_rate, notice.stack_point);
        // The HUD gets the same two numbers that were just stored, so code that reads the fields
        // later agrees with it.
        noticeFacilityInfomation?.Invoke(notice.complete_rate, notice.stack_point);
    }

    public void OnRecvFacilityChangeState(FacilityType type, FacilityMsgPackGen.ChangeStateNotice notice)
    {
        if (GetFacility(type) is var facility && facility != null) facility.ChangeState(notice.facility_state);
        // Tested apart from the facility, so the player says the text even when the facility's
        // object is missing.
        if (notice.facility_state == FacilityState.Complete)
            ShowSelfStamp(selfPlayerType == PlayerType.Psychopath ? "RepairCompletePsychopath" : "RepairCompleteDrifter");
    }

    public void OnRecvDamageFacilityNotice(FacilityType type, FacilityMsgPackGen.DamageFacilityNotice notice)
    {
        // The var pattern binds a null facility too, which lets the name be used after the test. A
        // facility without a handler is treated like a missing one.
        if (GetFacility(type) is var facility && (facility == null || facility.handler is null)) return;
        // Here selfID is the id of a facility, not of a player, and botID stays 0.
        noticeDamageFacility?.Invoke(new RecvDamageData
        {
            selfID = facility.facilityID, hp = notice.remain_hp, damage = notice.damage, causeType = notice.cause_type, causeId = notice.cause_id,
        });
    }

    public void OnRecvFacilityBonusNotice(FacilityType type, List<IngameMsgPackGen.FacilityBonusItem> items, float time)
    {
        if (GetFacility(type) is var facility && (facility == null || facility.handler is null)) return;
        // Has to run before the callback, which passes on the facility's own bonusInfo and not the
        // items of the notice.
        facility.UpdateBonus(items, time);
        noticeFacilityBonus?.Invoke(facility.bonusInfo);
    }

    /// <summary>The points that the player of this client has just added to the raft, or taken from it.</summary>
    public void OnRecvFacilityRepairNotice(int point) => noticeGetFacilityRepairPoint?.Invoke(point);

    public void OnRecvGlobalEventNotice(GlobalEventNoticeType noticeType, FieldMsgPackGen.GlobalEventInfo info)
    {
        // An empty event leaves the current one and its sub event untouched.
        if (info is null or { event_type: GlobalEventType.None }) return;
        // Made anew for each notice with isEnd false, so IsIncludeParam goes by the parameter
        // types added next.
        globalEventData = new GlobalEventInfo { noticeType = noticeType, eventType = info.event_type, restTime = info.rest_time };
        foreach (var parameter in info.parameter) globalEventData.parameterType.Add(parameter.type);
        globalSubEventData = null; // nothing has happened in this one yet
        // Runs last, when the types are complete and the previous event's sub event is cleared;
        // earlier, a listener could mix two events.
        noticeStartGlobalEvent?.Invoke(globalEventData);
    }

    public void OnRecvGlobalSubEventNotice(FieldMsgPackGen.GlobalSubEventNotice notice)
    {
        globalSubEventData = new GlobalSubEventInfo { parameter_type = notice.parameter_type };
        foreach (int parameter in notice.parameter) globalSubEventData.parameter.Add(parameter);
        // The callback carries no data: listeners have to read globalSubEventData, so it must be
        // filled by now. It holds just the latest sub event.
        noticeGlobalSubEvent?.Invoke();
    }

    private static void MoveEnemy(int uniqId, int state, EnemyMsgPackGen.EnemyTargetInfo target, EnemyMsgPackGen.EnemyPositionInfo place, bool isWarp)
    {
        EnemyManager.instance?.RecvEnemyMove(uniqId, state, target.target_id, target.is_target_player, isWarp, place.pos, place.euler_angle, place.aim_pos);
    }

    /// <summary>
    /// Null without a manager, so callers have to test the result before they use it.
    /// </summary>
    private static FacilityObject GetFacility(FacilityType type) => FacilityManager.instance?.GetFacilityObject(type);
}
