/*
 * Turns blows and sprung traps into the notices that a match works with, and hands them to the
 * usual handlers. A blow on a gimmick goes through RecvUpdateGimmick, then tutorial hears whether
 * the thing broke. Damage to players in the practice runs through HurtAlone, while the story only
 * raises tutorial.OnDamage. Blows on the raft and traps have an effect only in the practice, when
 * isPsychopathMode is set.
 */
namespace Game;

// The tutorial has no server. Here the effects of the player's blows are decided, and of his traps in the practice.
public partial class InGameManager
{
    private static TutorialSetup tutorial => TutorialSetup.instance;

    public void RecvUpdateGimmick(RecvGimmickData data)
    {
        // Taken with Get and given back with Release, so nothing here may use it after that.
        var notice = FieldMsgPackGen.UpdateGimmickNotice.Get();
        notice.uniqid = data.id;
        notice.updaterid = selfUserId;
        notice.endurance = data.endurance;
        notice.damage = data.damage;
        GimmickManager.instance.UpdateGimmickParameter(notice);
        notice.Release();
    }

    private void HitGimmickAlone(Gimmick gimmick)
    {
        var thing = gimmick.gimmickObject;
        if (isOver || thing == null) return;
        // Stands before the type check, so a blow on another type of gimmick gets this far too,
        // though it costs no endurance.
        AddShowDamageObj(thing.Owner.Id);
        var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
        if (!row.isValid || row.type is not (GimmickType.MaterialDrop or GimmickType.Trap)) return;
        int damage = tutorial.GetDamage(gimmick.id);
        // The new endurance has no floor: 5 left and a damage of 10 give -5. That is why the test
        // below is <= 0.
        RecvUpdateGimmick(new RecvGimmickData { id = gimmick.id, endurance = gimmick.endurance - damage, damage = damage });
        var place = thing.Transform.Position;
        if (gimmick.endurance <= 0) tutorial.DestroyGimmick(thing.Name, gimmick.id, place.X, place.Y, place.Z);
        else tutorial.DamageGimmick(thing.Name, gimmick.id, place.X, place.Y, place.Z);
    }

    /// <summary>In the tutorial's story one blow is enough. In the practice, damage counts as in a match.</summary>
    private void HitPlayerAlone(int attackerId, PlayerObject target)
    {
        AddShowDamageObj(target.Owner.Id);
        if (!tutorial.isPsychopathMode)
            tutorial.OnDamage?.Invoke(target.id, new PlayerMsgPackGen.RecvDamage { damage = tutorial.atk, cause_type = DamageCauseType.Player, cause_id = attackerId });
        else if (!target.isDead) HurtAlone(target.id, tutorial.atk, DamageCauseType.Player, attackerId);
    }

    private static void HitRaftAlone()
    {
        if (tutorial.isPsychopathMode) tutorial.OnDamageFacility();
    }

    /// <summary>Somebody has stepped into a trap of the psychopath who practises.</summary>
    private void AccessGimmickAlone(int userId, Gimmick gimmick)
    {
        var group = EfficacyContainer.instance.Get(tutorial.holeGimmickEfficacy_ID);
        if (!tutorial.isPsychopathMode || !group.isValid) return;
        // Stored under the same id that HurtAlone passes on as the cause, and before the damage is
        // reported. The gimmickID inside is the table key instead.
        trapHitPlayer[gimmick.id] = new TrapHitData { userID = userId, gimmickID = gimmick.gimmickContainerKey };
        HurtAlone(userId, group.Get(1).value1, DamageCauseType.Gimmick, gimmick.id);
        GimmickManager.instance.DestroyGimmick(gimmick.id, isTimeOver: false);
    }

    private void HurtAlone(int userId, int damage, DamageCauseType cause, int causeId)
    {
        if (GetActor(userId) is not { } victim) return;
        // Worked out before the handler runs, from the hp before the blow. With 30 hp and a damage
        // of 50, remain_hp is 0 while damage stays 50.
        var notice = new PlayerMsgPackGen.RecvDamage { damage = damage, cause_type = cause, cause_id = causeId, remain_hp = int.Max(victim.data.hp - damage, 0) };
        RecvPlayerDamage(userId, notice);
        tutorial.OnDamage?.Invoke(userId, notice);
    }
}
