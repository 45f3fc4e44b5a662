/*
 * Turns what a player or a bot does into requests to the server. Each Send method takes a packet
 * with Get, fills in its fields and hands it to SendPacket, which writes it out under this
 * handler's owner type and id, releases it to its pool and sets the local variable to null, so a
 * request can't be used again after sending. A bot's requests leave under the same owner and are
 * told apart only by bot_userid; methods without an id parameter name no bot. The Send methods
 * return nothing and wait for no answer.
 */
using Packets = Game.PlayerMsgPackGen;

namespace Game;

/// <summary>
/// Receives the packets about one player. The handler of this client's player also sends every request, his own and those of
/// the bots that this client runs: those carry the bot's id, his own carry 0.
/// </summary>
public partial class PlayerPacketHandler : PlayerMsgPackHandlerGen
{
    /// <summary>
    /// The base constructor registers the handler with the hub before the move state is stored. The
    /// hub keeps the first handler of a user id, so a second one made for the same id would get no
    /// packets.
    /// </summary>
    public PlayerPacketHandler(ActionsvClient act, int userId) : base(act.Hub, PacketOwnerType.IngamePlayer, userId) =>
        moveStateDictionaly[userId] = new MoveState { id = userId, isSend = true };

    /// <summary>The flag is 1 for a player who wishes to be the psychopath.</summary>
    public void SendReady(int psychopathHopeFlag)
    {
        var request = Packets.Ready.Get();
        request.psychopath_hope_flag = psychopathHopeFlag;
        SendPacket(ref request);
    }

    public void SendReadyCancel()
    {
        var request = Packets.ReadyCancel.Get();
        SendPacket(ref request);
    }

    public void SendStartOwner()
    {
        var request = Packets.StartOwner.Get();
        SendPacket(ref request);
    }

    public void SendChangeScene()
    {
        var request = Packets.ChangeScene.Get();
        SendPacket(ref request);
    }

    public void SendGetItem(int id, bool isBot, int uniqId)
    {
        var request = Packets.GetItem.Get();
        request.uniqid = uniqId;
        // For id 7 this gives 7 when isBot is true and 0 when it is false. In the second case id
        // goes unused, since the packet's header already carries the handler's owner id.
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendGetEquip(int id, bool isBot, int uniqId)
    {
        var request = Packets.GetEquip.Get();
        request.uniqid = uniqId;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendCraftItem(int craftId)
    {
        var request = Packets.CraftItem.Get();
        request.craftid = craftId;
        SendPacket(ref request);
    }

    public void SendPutItem(int id, bool isBot, int slot, Vector3 pos, int putNum)
    {
        var request = Packets.PutItem.Get();
        request.slot_no = slot;
        request.pos = pos;
        request.put_num = putNum;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendPutEquip(int id, bool isBot, Vector3 pos)
    {
        var request = Packets.PutEquip.Get();
        request.pos = pos;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendUseCapsule(int id, bool isBot, int slot, Vector3 pos, Vector3 rot)
    {
        var request = Packets.UseCapsule.Get();
        request.slot_no = slot;
        request.bot_userid = isBot ? id : 0;
        request.pos = pos;
        request.rot = rot;
        SendPacket(ref request);
    }

    public void SendUseSkill(int id, bool isBot, int skillUniqId, Vector3 pos, Vector3 rot)
    {
        var request = Packets.UseSkill.Get();
        request.skill_uniqid = skillUniqId;
        request.pos = pos;
        request.rot = rot;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendUpdateAttackState(int id, bool isBot, Vector3 pos, float direction, bool isReady)
    {
        var request = Packets.UpdateAttackState.Get();
        // One request type serves both steps of an attack: isReady true sends Ready, false sends
        // Execute.
        request.state = isReady ? PlayerAttackState.Ready : PlayerAttackState.Execute;
        request.bullet_transform.pos = pos;
        request.bullet_transform.rotation = direction;
        request.bot_userid = isBot ? id : 0;
        // SVTime is set from the time in the server's pongs, so this stamp follows the server's
        // clock and not the device's own.
        request.timestamp = SVTime.GetNowTime();
        SendPacket(ref request);
    }

    public void SendAttackGimmick(int id, bool isBot, int uniqId, int bulletUniqId)
    {
        var request = Packets.AttackGimmick.Get();
        request.uniqid = uniqId;
        request.bullet_uniqid = bulletUniqId;
        request.bot_userid = isBot ? id : 0;
        request.timestamp = SVTime.GetNowTime();
        SendPacket(ref request);
    }

    /// <summary>The target is a player or, by its id in the match, an enemy.</summary>
    public void SendAttackCharacter(int id, bool isBot, int targetId, bool isPlayer, int bulletUniqId)
    {
        var request = Packets.AttackCharacter.Get();
        request.target_id = targetId;
        // The id alone doesn't settle who is hit: 5 with true means the player 5, with false the
        // enemy 5. Both arguments must therefore come from the same target.
        request.is_player = isPlayer;
        request.bullet_uniqid = bulletUniqId;
        request.bot_userid = isBot ? id : 0;
        request.timestamp = SVTime.GetNowTime();
        SendPacket(ref request);
    }

    /// <summary>
    /// Target and cause are each a type and an id, and both types share one enum, so the compiler
    /// won't notice when a caller swaps the two pairs.
    /// </summary>
    public void SendFieldDamage(int id, bool isBot, DamageCauseType targetType, int targetId, DamageCauseType causeType, int causeId)
    {
        var request = Packets.FieldDamage.Get();
        request.bot_userid = isBot ? id : 0;
        request.target_type = targetType;
        request.target_id = targetId;
        request.cause_type = causeType;
        request.cause_id = causeId;
        SendPacket(ref request);
    }

    public void SendAccessGimmick(int id, bool isBot, int uniqId, GimmickAccessType accessType, int accessIndex)
    {
        var request = Packets.AccessGimmick.Get();
        request.uniqid = uniqId;
        request.access_type = accessType;
        request.access_index = accessIndex;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendGimmickSetup(int slot, Vector3 pos, Vector3 rot)
    {
        var request = Packets.SetupGimmick.Get();
        request.slot_no = slot;
        request.pos = pos;
        request.rot = rot;
        SendPacket(ref request);
    }

    public void SendOpenEnemyInventory(int uniqId)
    {
        var request = Packets.OpenEnemyInventory.Get();
        request.enemy_uniqid = uniqId;
        SendPacket(ref request);
    }

    public void SendOperationEscapeGimmick(int id, bool isBot, PlayerEscapeState state)
    {
        var request = Packets.OperationEscapeGimmick.Get();
        request.escape_state = state;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    public void SendStartRecover(int id, bool isBot, int targetUserId) => SendRecover(PlayerRecoverWeaknessState.Begin, id, isBot, targetUserId);
    public void SendEndRecover(int id, bool isBot, int targetUserId) => SendRecover(PlayerRecoverWeaknessState.End, id, isBot, targetUserId);

    /// <summary>A stamp may name another player; 0 names nobody.</summary>
    public void SendUseStamp(int id, bool isBot, int stampId, int stampUserId)
    {
        var request = Packets.UseStamp.Get();
        // The packet holds the stamp id in 16 bits, so ids must stay within 32767. In an unchecked
        // context, C#'s default, 40000 would go out as -25536.
        request.stampid = (short)stampId;
        // The named player travels as a list of one entry, or of none for 0. Nothing is cleared
        // here, so the list has to be empty when Get returns the packet.
        if (stampUserId != 0) request.stamp_userid.Add(stampUserId);
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    /// <summary>
    /// Only sends the request. The connection stays open and this handler stays registered with the
    /// hub; ending either is up to the caller.
    /// </summary>
    public void SendRetire()
    {
        var request = Packets.IngameLeave.Get();
        SendPacket(ref request);
    }

    private void SendRecover(PlayerRecoverWeaknessState state, int id, bool isBot, int targetUserId)
    {
        var request = Packets.RecoverPlayerWeakness.Get();
        request.state = state;
        // Here userid is the player being recovered, not the one who acts. When bot 7 recovers
        // player 3, userid is 3 and bot_userid is 7.
        request.userid = targetUserId;
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }
}
