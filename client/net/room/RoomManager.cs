using proto;

namespace Game;

/// <summary>
/// The player's stay in a room: reserving a seat, connecting, the members, the start of the match, leaving. The screens of
/// rooms and of the match read it and add their handlers to its callbacks.
/// </summary>
public partial class RoomManager : ComponentSingleton<RoomManager>
{
    /// <summary>The open rooms of other players, as last asked for; null before the first answer.</summary>
    public List<RoomInfo> roomList;

    public readonly List<RoomMember> roomMemeber = new();
    public readonly IntKeyDictionary<string> memberNames = new();
    public readonly IntKeyDictionary<int> memberTitleIDs = new();

    /// <summary>The number that others type to enter the room; -1 for none.</summary>
    public int roomPassword { get; private set; }

    /// <summary>Where the room runs and what opens its door; null outside.</summary>
    public RoomSvForkResponse roomInfo { get; private set; }

    /// <summary>0 when the room was entered without knowing its owner.</summary>
    public long joinRoomOwnerID { get; private set; }

    public Action recvJoinNoticeCallback;

    /// <summary>A member has left; true: he owned the room.</summary>
    public Action<bool> recvLeaveNoticeCallback;

    public Action recvReadyCallback;
    public Action recvInGameStartCallback;
    public Action recvInGameNoContestCallback;

    public MaltPacketHandler userHandler { get; private set; }
    public readonly List<MaltPacketHandler> otherUserHandlerList = new();
    public PlayerPacketHandler playerHandler { get; private set; }
    public readonly List<PlayerPacketHandler> otherPlayerHandlerList = new();
    public InGamePacketHandler ingameHandler { get; private set; }
    public FieldPacketHandler fieldHandler { get; private set; }

    public bool restartFlag;
    public bool isJoinRankMatch { get; private set; }

    /// <summary>What the match starts with; null before its start.</summary>
    public StartDataCL startData { get; private set; }

    /// <summary>The own player's entry in the start data.</summary>
    public IngameMsgPackGen.PlayerData selfStartData { get; private set; }

    public bool isNoContest { get; private set; }
    public ChangeSceneNoticeCL changeSceneNoticeCL { get; private set; }

    /// <summary>Run when the server answers that the player has left.</summary>
    public Action cbSendleaveRoom { get; private set; }

    /// <summary>Seconds until the search for players ends; -1 for none.</summary>
    public double matchingRemainTime { get; private set; } = -1;

    public bool isGameStartState => default;
    public bool isReadyOkAllMember => default;
    public bool isRecvStartInGame => startData is not null;

    public void GetRoomList(Action callback) { }
    public void CreateRoom(RoomEntranceType entranceType, string name, string comment, Action callback, Action failCallback) { }
    public void EnterRoom(long roomId, long ownerId, bool isBot, Action callback, Action failCallback) { }
    public void EnterPasswordRoom(int number, Action callback, Action failCallback) { }
    public void JoinRankMatch(Action<bool> callback) { }
    public void RoomInBot(BotReserveMemberInfo[] bots) { }

    public void Readiness(int psychopathHopeFlag) { }
    public void CancelReadiness() { }
    public void StartOwner() { }
    public void ChangeScene() { }
    public void LeaveRoom(Action callback = null) { }
    public void Clear() { }
    public void DetachHandlers() { }
    public void DetachHandler(PacketHandler handler) { }
    public void ClearRoomMemberInfo() { }

    public void SetData(IngameMsgPackGen.Start start) { }
    public void SetupBotSkill(int userId, List<IngameMsgPackGen.SkillData> skills) { }
    public void SetChangeSceneNotice(float remainingTime, bool reconnect) { }
    public void ResetChangeSceneNoticeCL() => changeSceneNoticeCL = null;
    public void SetNotContest() => isNoContest = true;
    public void SetMatchingRemainTime(double endTime) { }
    public void SetRoomPassword(int password) => roomPassword = password;
    public void SetJoinRoomOwnerID(long ownerId) => joinRoomOwnerID = ownerId;
    public void ResetJoinRankMatch() => isJoinRankMatch = false;

    public RoomInfo GetRoomInfo(int index) => default;
    public RoomMember GetRoomMemberInfo(int userId) => default;
    public int GetRoomMemberStampIndex(int userId) => default;
    public RoomInfo GetEnteringRoomInfo() => default;
}
