namespace Game;

// Requests of players and bots to the room server. A request that can't be made now is ignored. What came of a
// request is told by the server's notices. The tutorial has no server: there InGameManager.Alone.cs decides.
public partial class InGameManager
{
    /// <summary>True once the raft has left or the match is lost. No more requests are sent then.</summary>
    private bool isOver => questProgress > QuestProgress.StandbyEscape;

    private static int selfUserId => UserManager.instance == null ? 0 : UserManager.instance.userId;

    /// <summary>The shelter in which the player of this client lies; 0 also once he wants to get up.</summary>
    private int bedId;

    private static bool isBotManager => PlayerManager.instance?.isBotManager == true;

    public void SendPlayerMove(int userId, bool isBot, Vector3 position, float yaw, uint state)
    {
        if (GetRoom(isBot) is { } room && GetPlayer(userId) is { isDead: false }) room.SendMove(userId, isBot, position, yaw, state);
    }

    public void SendPlayerAttackState(int userId, bool isBot, Vector3 position, float yaw, bool isReady) =>
        GetRoom(isBot)?.SendUpdateAttackState(userId, isBot, position, yaw, isReady);

    public void SendHiPlayerFromPlayer(int attackerId, bool isBot, PlayerObject target, int bulletUniqId)
    {
        if (TutorialSetup.isValid) HitPlayerAlone(attackerId, target);
        else SendAttackCharacter(attackerId, isBot, target, target.id, isPlayer: true, bulletUniqId);
    }

    public void SendHitEnemyFromPlayer(int attackerId, bool isBot, EnemyModelBase target, int bulletUniqId) =>
        SendAttackCharacter(attackerId, isBot, target, target.enemyUniqID, isPlayer: false, bulletUniqId);

    public void SendHitGimmick(int attackerId, bool isBot, Gimmick gimmick, int bulletUniqId)
    {
        if (TutorialSetup.isValid) HitGimmickAlone(gimmick);
        else if (GetRoom(isBot) is { } room)
        {
            if (gimmick.gimmickObject != null) AddShowDamageObj(gimmick.gimmickObject.Owner.Id);
            room.SendAttackGimmick(attackerId, isBot, gimmick.id, bulletUniqId);
        }
    }

    public void SendAttackFacility(int bulletUniqId, int botUserId)
    {
        if (TutorialSetup.isValid) HitRaftAlone();
        else GetRaft()?.AttackSend(bulletUniqId, botUserId);
    }

    public void SendRepairFacility(int userId, bool isBot) => GetRaft()?.RepairSend(userId, isBot);

    public void SendAccessGimmick(int userId, bool isBot, int gimmickUniqId, GimmickAccessType accessType, int accessIndex)
    {
        if (!isGameStart || GimmickManager.instance?.Get(gimmickUniqId) is not { } gimmick) return;
        if (TutorialSetup.isValid) AccessGimmickAlone(userId, gimmick);
        else if (GetRoom(isBot) is { } room)
        {
            trapHitPlayer[gimmickUniqId] = new TrapHitData { userID = userId, gimmickID = gimmick.gimmickContainerKey };
            room.SendAccessGimmick(userId, isBot, gimmickUniqId, accessType, accessIndex);
        }
    }

    /// <summary>Ends the rest of the player of this client: he wants to walk.</summary>
    public void GetUp()
    {
        if (bedId == 0) return;
        // Not the request that lies down: a blow may have woken him already, and it would put him to bed again.
        SendAccessGimmick(selfUserId, false, bedId, GimmickAccessType.None, 0);
        bedId = 0;
    }

    /// <summary>The server has given a shelter to the player of this client, or taken it from him.</summary>
    public void OnChangeBed(RestGimmick bed)
    {
        bedId = bed?.id ?? 0;
        var character = PlayerManager.instance.selfPlayer?.chara;
        if (character == null) return;
        // A player who is struck as he lies down never gets the state of rest, whose end would take him off the bed.
        if (bed is null && !character.rest) character.OnWarp(character._position);
        if (bed is null || bed.gimmickObject == null) return;
        // The player lies in the middle of the shelter.
        character._position = bed.gimmickObject._collider.Bounds.Center;
        character._rotationOrigin = bed.gimmickObject._rotationOrigin * Rotation3.AngleAxis(180, Vector3.UnitY);
    }

    /// <summary>0 when sent, -1 when not allowed now, -2 while cooling down, -3 without uses left.</summary>
    public int SendUseSkill(int userId, bool isBot, int slotIndex)
    {
        if (GetRoom(isBot) is not { } room || GetActor(userId) is not { } player) return -1;
        var character = player.chara;
        if (character.GetSkillInfoByIndex(slotIndex) is not { } skill || character.isStuned || player.isDead) return -1;
        if (!skill.IsFor(player.data.Has(PlayerStateMask.Weakness))) return -1;
        if (skill.restUseCount == 0) return -3;
        if (skill.remainCoolTime > 0) return -2;
        if (!PlayerManager.instance.IsBot(userId)) skill.CreateUseEffect(character.Transform);
        room.SendUseSkill(userId, isBot, skill.uniqID, character.Transform.Position, Vector3.Zero);
        return 0;
    }

    public void SendOperationEscapeGimick(int userId, bool isBot, bool isReady) =>
        GetRoom(isBot)?.SendOperationEscapeGimmick(userId, isBot, isReady ? PlayerEscapeState.Ready : PlayerEscapeState.None);

    /// <summary>Sends nothing, because the server decides when the raft leaves.</summary>
    public void SendStartEscapeGimick() { }

    public void SendStartRecover(int userId, bool isBot, int targetUserId)
    {
        if (GetRescuersRoom(userId, isBot) is not { } room) return;
        int self = selfUserId;
        if (!isBot && userId == self) RecoverLocalStamp(userId, "RecoverStamp", targetUserId);
        else if (targetUserId == self) RecoverLocalStamp(userId, "RecoverStamp", 0);
        room.SendStartRecover(userId, isBot, targetUserId);
    }

    public void SendEndRecover(int userId, bool isBot, int targetUserId) => GetRescuersRoom(userId, isBot)?.SendEndRecover(userId, isBot, targetUserId);

    /// <param name="targetUserId">Whom it names; 0 for nobody.</param>
    public void SendUseStamp(int userId, bool isBot, int stampId, int targetUserId) => GetRoom(isBot)?.SendUseStamp(userId, isBot, stampId, targetUserId);

    /// <summary>Leaves the match. False when that can't be asked for any more.</summary>
    public bool SendRetire()
    {
        if (GetRoom(isBot: false) is not { } room) return false;
        if (isBotManager)
        {
            PlayerManager.instance.SetBotManager(false);
            PlayerManager.instance.StopAllBot();
        }
        isInGameTopPageStart = false;
        room.SendRetire();
        return true;
    }

    /// <summary>Lets a player say a text of the HUD. Nothing is sent: both players of a rescue see it, each on his own client.</summary>
    public void RecoverLocalStamp(int senderUserId, string textKey, int recoverUserId)
    {
        var page = HudEvents.hud;
        if (page == null || GetPlayer(senderUserId) is not { } player || player.chara == null) return;
        player.chara.LocalStamp(page.GetString(textKey), isShortTime: true);
        recoverUserID = recoverUserId;
    }

    private void SendAttackCharacter(int attackerId, bool isBot, ActionObject target, int targetId, bool isPlayer, int bulletUniqId)
    {
        if (GetRoom(isBot) is not { } room) return;
        if (isPlayer && !isBot) AddShowDamageObj(target.Owner.Id);
        room.SendAttackCharacter(attackerId, isBot, targetId, isPlayer, bulletUniqId);
    }

    // Access to the room

    private static PlayerPacketHandler GetHandler() => RoomManager.instance?.playerHandler;

    /// <summary>The connection for requests. Null if the player, or a bot of this client, may not send any now.</summary>
    private PlayerPacketHandler GetRoom(bool isBot) => isOver || isBot && !isBotManager ? null : GetHandler();

    private PlayerPacketHandler GetRescuersRoom(int userId, bool isBot) =>
        GetActor(userId) is { isDead: false, data.escape_state: PlayerEscapeState.None } player && !player.chara.isWeakness ? GetRoom(isBot) : null;

    private FacilityPacketHandler GetRaft()
    {
        var raft = isOver ? null : GetFacility(FacilityType.Raft);
        return raft == null ? null : raft.handler;
    }

    private static PlayerManager.PlayerInfo GetPlayer(int userId) => PlayerManager.instance?.GetPlayer(userId);

    /// <summary>A player with a character in the match.</summary>
    private static PlayerManager.PlayerInfo GetActor(int userId) => GetPlayer(userId) is { data: not null } player && player.chara != null ? player : null;
}
