namespace Game;

/// <summary>Drives a player by what the server reports: a person elsewhere, or a bot that another client runs.</summary>
public partial class OtherPlayerController : PlayerController
{
    // A move lasts a little longer than the wait for the next one, so that nobody stops in between.
    private const float moveOverlap = 0.03f;

    // Nobody walks this far between two reports. A player who is further away has walked while this client was building the match.
    private const float farOff = 3;

    private Vector3 prevPos;
    private float prevRot;
    private uint prevState;
    private int prevEquipmentId;
    private bool isUsekStart; // the item in the hand is in use

    public override void Initialize(bool isBot)
    {
        bool isFirst = !isInitialized;
        base.Initialize(isBot);
        if (isFirst) playerObject._rigidbody.UseGravity = false;
    }

    public void OnUpdateState(IngameMsgPackGen.PlayerData data)
    {
        var pos = data.transform.pos;
        var rot = data.transform.rotation;
        if (data.state == prevState && !GameUtility.IsChageMoveStatus(prevPos, prevRot, pos, rot)) return;

        bool isAttack = data.Has(PlayerStateMask.Attack);
        if (isAttack && !isUsekStart) OnAttackNotice(isUseStart: true);
        else if (!isAttack && isUsekStart) OnAttackNotice(isUseStart: false);
        if (Vector3.Distance(playerObject._position, pos) > farOff) PlayerManager.instance.WarpPlayerPosition(data.userid, pos);
        playerObject.ActMoveVelocitySync(pos, InGameManager.instance.playerPeriodicInterval + moveOverlap, rot, GetEndState(data));
        prevPos = pos;
        prevRot = rot;
        prevState = data.state;
    }

    public void OnUpdateEquip(IngameMsgPackGen.PlayerData data)
    {
        if (data.equipmentid == prevEquipmentId) return;
        prevEquipmentId = data.equipmentid;
        Equip(data.equipmentid);
    }

    /// <summary>The notice may be ahead of the data that tell of the weapon.</summary>
    public void OnUpdateAttactState(bool isReady, int itemId)
    {
        if (itemId != prevEquipmentId) Equip(itemId);
        OnAttackNotice(isReady);
    }

    /// <summary>An end without a beginning plays all of the action.</summary>
    public void OnAttackNotice(bool isUseStart)
    {
        if (isUseStart || !isUsekStart) playerObject.ActPlaySelectSlot();
        if (!isUseStart) playerObject.ActPlaySelectSlotEnd();
        isUsekStart = isUseStart;
    }

    public void OnUseSkill(int skillId) => playerObject.ActSkillSync(skillId);

    private static CharacterObject.EndMoveState GetEndState(IngameMsgPackGen.PlayerData data) =>
        data.Has(PlayerStateMask.Dead) ? CharacterObject.EndMoveState.Dead
        : data.Has(PlayerStateMask.Run) ? CharacterObject.EndMoveState.Run
        : data.Has(PlayerStateMask.Walk) ? CharacterObject.EndMoveState.Walk
        : CharacterObject.EndMoveState.None;

    private void Equip(int itemId)
    {
        int id = itemId > 0 ? itemId : -1;
        if (id != playerObject.equipmentId) playerObject.Equip(id);
    }
}
