/*
 * Plays the server's part in the tutorial: it works out what a blow or a trap does, builds the
 * notice that reports it, and passes that to the code that takes such notices. TutorialSetup
 * supplies the attack strength, decides by isPsychopathMode between story and practice, and hears
 * of results through OnDamage, DamageGimmick or DestroyGimmick. In the practice, blows and traps
 * meet in HurtAlone.
 */
namespace Game;

// The tutorial has no server and no other players. Here the effects of the player's blows are decided.
public partial class InGameManager
{
    public void RecvUpdateGimmick(RecvGimmickData data)
    {
        // Taken with Get and given back with Release, so nothing may hold on to it after the
        // update.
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
        AddShowDamageObj(thing.Owner.Id);
        var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
        if (!row.isValid || row.type is not (GimmickType.MaterialDrop or GimmickType.Trap)) return;
        var stage = TutorialSetup.instance;
        int damage = stage.atk;
        RecvUpdateGimmick(new RecvGimmickData { id = gimmick.id, endurance = gimmick.endurance - damage, damage = damage });
        var place = thing.Transform.Position;
        // Reads the endurance again, after the update above; tested before it, the last blow would
        // be reported as mere damage.
        if (gimmick.endurance <= 0) stage.DestroyGimmick(thing.Name, gimmick.id, place.X, place.Y, place.Z);
        else stage.DamageGimmick(thing.Name, gimmick.id, place.X, place.Y, place.Z);
    }

    /// <summary>In the tutorial's story one blow is enough. In the practice, damage counts as in a match.</summary>
    private void HitPlayerAlone(int attackerId, PlayerObject target)
    {
        AddShowDamageObj(target.Owner.Id);
        var stage = TutorialSetup.instance;
        if (!stage.isPsychopathMode)
        {
            // Goes straight to the tutorial's listeners, without remain_hp and without
            // RecvPlayerDamage.
            stage.OnDamage?.Invoke(target.id, new PlayerMsgPackGen.RecvDamage { damage = stage.atk, cause_type = DamageCauseType.Player, cause_id = attackerId });
            return;
        }
        if (!target.isDead) HurtAlone(target.id, stage.atk, DamageCauseType.Player, attackerId);
    }

    /// <summary>Somebody has stepped into a trap of the psychopath who practises.</summary>
    private void AccessGimmickAlone(int userId, int gimmickUniqId)
    {
        var stage = TutorialSetup.instance;
        if (!stage.isPsychopathMode || !GimmickManager.isValid || GimmickManager.instance.Get(gimmickUniqId) is not { } gimmick) return;
        // The trap's damage comes from an efficacy group, not from atk. Without a valid group
        // nobody is hurt and the trap stays.
        var group = EfficacyContainer.instance.Get(stage.holeGimmickEfficacy_ID);
        if (!group.isValid) return;
        trapHitPlayer[gimmickUniqId] = new TrapHitData { userID = userId, gimmickID = gimmick.gimmickContainerKey };
        HurtAlone(userId, group.Get(1).value1, DamageCauseType.Gimmick, gimmickUniqId);
        GimmickManager.instance.DestroyGimmick(gimmickUniqId, isTimeOver: false);
    }

    private void HurtAlone(int userId, int damage, DamageCauseType cause, int causeId)
    {
        if (GetActor(userId) is not { } victim) return;
        // Remaining health stops at zero: 30 health and a blow of 50 give 0, not -20.
        var notice = new PlayerMsgPackGen.RecvDamage { damage = damage, cause_type = cause, cause_id = causeId, remain_hp = int.Max(victim.data.hp - damage, 0) };
        RecvPlayerDamage(userId, notice);
        TutorialSetup.instance.OnDamage?.Invoke(userId, notice);
    }
}
