/*
 * Gives an in-game player a place in the packet hub. The constructor does the work: through its
 * base it registers the handler under the IngamePlayer owner type and the user id, and the hub
 * then brings it the packets that name this owner. The Send methods have empty bodies, so a call
 * takes no packet from a pool and passes nothing to the hub.
 */
namespace Game;

/// <summary>
/// One player's end of the line. The own player's handler also sends every request, his own and those of the bots that
/// this client runs.
/// </summary>
public partial class PlayerPacketHandler : PlayerMsgPackHandlerGen
{
    /// <summary>
    /// The hub files the handler by owner type and user id together, so an enemy with the same
    /// number doesn't collide with it. Handlers are polled once a frame until DetachHandler takes
    /// them out.
    /// </summary>
    public PlayerPacketHandler(ActionsvClient act, int userId) : base(act.Hub, PacketOwnerType.IngamePlayer, userId) { }

    public void SendReady(int psychopathHopeFlag) { }
    public void SendReadyCancel() { }
    public void SendStartOwner() { }
    public void SendChangeScene() { }
    public void SendGimmickSetup(int slot, Vector3 pos, Vector3 rot) { }
    public void SendMove(int id, bool isBot, Vector3 pos, float yaw, uint state) { }
    public void SendGetItem(int id, bool isBot, int uniqId) { }
    public void SendGetEquip(int id, bool isBot, int uniqId) { }
    public void SendPutItem(int id, bool isBot, int slot, Vector3 pos, int putNum) { }
    public void SendPutEquip(int id, bool isBot, Vector3 pos) { }
    public void SendUseCapsule(int id, bool isBot, int slot, Vector3 pos, Vector3 rot) { }
    public void SendUpdateAttackState(int id, bool isBot, Vector3 pos, float direction, bool isReady) { }
    public void SendAccessGimmick(int id, bool isBot, int uniqId, GimmickAccessType accessType, int accessIndex) { }
    public void SendAttackGimmick(int id, bool isBot, int uniqId, int bulletUniqId) { }
    public void SendAttackCharacter(int id, bool isBot, int targetId, bool isPlayer, int bulletUniqId) { }
    public void SendOpenEnemyInventory(int uniqId) { }
    public void SendUseSkill(int id, bool isBot, int skillUniqId, Vector3 pos, Vector3 rot) { }
    public void SendOperationEscapeGimmick(int id, bool isBot, PlayerEscapeState state) { }
    public void SendStartRecover(int id, bool isBot, int targetUserId) { }
    public void SendEndRecover(int id, bool isBot, int targetUserId) { }
    public void SendUseStamp(int id, bool isBot, int stampId, int stampUserId) { }
    public void SendRetire() { }
    public void SendFieldDamage(int id, bool isBot, DamageCauseType targetType, int targetId, DamageCauseType causeType, int causeId) { }
}
