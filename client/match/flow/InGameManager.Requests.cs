namespace Game;

// What players and bots ask of the room server. A request that can't be made now is dropped.
public partial class InGameManager
{
    public void SendPlayerMove(int userId, bool isBot, Vector3 position, float yaw, uint state) { }
    public void SendPlayerAttackState(int userId, bool isBot, Vector3 position, float yaw, bool isReady) { }
    public void SendHiPlayerFromPlayer(int attackerId, bool isBot, PlayerObject target, int bulletUniqId) { }
    public void SendHitEnemyFromPlayer(int attackerId, bool isBot, EnemyModelBase target, int bulletUniqId) { }
    public void SendHitGimmick(int attackerId, bool isBot, Gimmick gimmick, int bulletUniqId) { }
    public void SendAttackFacility(int bulletUniqId, int botUserId) { }
    public void SendAccessGimmick(int userId, bool isBot, int gimmickUniqId, GimmickAccessType accessType, int accessIndex) { }
    public void SendGetItem(int userId, bool isBot, int itemUniqId) { }
    public void SendPutItem(int userId, bool isBot, int slot) { }
    public void SendPutEquip(int userId, bool isBot) { }

    /// <summary>False when it can't be used now.</summary>
    public bool SendUseCapsule(int userId, bool isBot, int slot) => default;

    /// <summary>0 when sent, -1 when not allowed now, -2 while cooling down, -3 without uses left.</summary>
    public int SendUseSkill(int userId, bool isBot, int slotIndex) => default;

    public void SendOperationEscapeGimick(int userId, bool isBot, bool isReady) { }

    /// <summary>The raft leaves when the server says so.</summary>
    public void SendStartEscapeGimick() { }

    public void SendStartRecover(int userId, bool isBot, int targetUserId) { }
    public void SendEndRecover(int userId, bool isBot, int targetUserId) { }
    public void SendUseStamp(int userId, bool isBot, int stampId, int targetUserId) { }
    public void SendRepairFacility(int userId, bool isBot) { }
    public void SendRetire() { }

    /// <summary>Lets a player say a text of the HUD, on this client alone.</summary>
    public void RecoverLocalStamp(int senderUserId, string textKey, int recoverUserId) { }

    public void RecvUpdateGimmick(RecvGimmickData data) { }
}
