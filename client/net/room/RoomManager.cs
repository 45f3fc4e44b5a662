using proto;

namespace Game;

/// <summary>
/// The player's stay in a room: reserving a seat, connecting, the members, the start of the match, leaving. The screens of
/// rooms and of the match read it and add their handlers to its callbacks.
/// </summary>
public partial class RoomManager : ComponentSingleton<RoomManager>
{
    public readonly List<RoomMember> roomMemeber = new();
    public readonly IntKeyDictionary<string> memberNames = new();
    public readonly IntKeyDictionary<int> memberTitleIDs = new();

    /// <summary>The number that others type to enter the room; -1 for none.</summary>
    public int roomPassword { get; private set; } = -1;

    /// <summary>The address and the keys of the room; null outside of one.</summary>
    public RoomSvForkResponse roomInfo { get; private set; }

    /// <summary>0 when the room was entered without knowing its owner.</summary>
    public long joinRoomOwnerID { get; private set; }

    public Action recvJoinNoticeCallback;

    /// <summary>A member has left; true: he owned the room.</summary>
    public Action<bool> recvLeaveNoticeCallback;

    /// <summary>Somebody is ready, or no longer.</summary>
    public Action recvReadyCallback;

    /// <summary>The server has answered the player's own ready or cancel, perhaps with no.</summary>
    public Action recvReadyAnswerCallback;
    public Action recvInGameStartCallback;
    public Action recvInGameNoContestCallback;

    public MaltPacketHandler userHandler { get; private set; }
    public readonly List<MaltPacketHandler> otherUserHandlerList = new();
    public PlayerPacketHandler playerHandler { get; private set; }
    public readonly List<PlayerPacketHandler> otherPlayerHandlerList = new();
    public InGamePacketHandler ingameHandler { get; private set; }
    public FieldPacketHandler fieldHandler { get; private set; }

    /// <summary>The server has said that the player returns to a running match.</summary>
    public bool restartFlag => changeSceneNoticeCL is { reconnect: true };

    /// <summary>The room was entered by the search for a rank match.</summary>
    public bool isJoinRankMatch { get; private set; }

    /// <summary>Run when the server answers that the player has left.</summary>
    public Action cbSendleaveRoom { get; private set; }

    /// <summary>Seconds until the search for players ends; -1 for none.</summary>
    public double matchingRemainTime => matchingEnd > 0
        ? double.Max((SVTime.CreateSVDateTime(matchingEnd) - SVTime.GetNowDataTime()).TotalSeconds, 0)
        : matchingEnd;

    private double matchingEnd = -1;

    /// <summary>True while a match runs in the room. Players who enter it then return to that match.</summary>
    public bool isGameStartState => GetEnteringRoomInfo() is { ingame_state: > IngameRoomState.Loading };

    public bool isReadyOkAllMember => roomMemeber.count > 0 && roomMemeber.All(static member => member.readyFlag);

    public void Readiness(int psychopathHopeFlag) => playerHandler.SendReady(psychopathHopeFlag);
    public void CancelReadiness() => playerHandler.SendReadyCancel();

    /// <summary>The owner asks the server to start the match.</summary>
    public void StartOwner() => playerHandler.SendStartOwner();

    /// <summary>Tells the server that the match stands and may begin.</summary>
    public void ChangeScene() => playerHandler?.SendChangeScene();

    /// <summary>Ends the stay and the connection. The server's answer, if it still comes, runs the callback.</summary>
    public void LeaveRoom(Action callback = null)
    {
        cbSendleaveRoom = () =>
        {
            callback?.Invoke();
            cbSendleaveRoom = null;
        };
        // The connection may be broken already. While leaving, that is no error to show.
        NetworkManager.iact?.onCatchException = null;
        if (NetworkManager.isConnectedAct) userHandler?.SendLeave();
        DetachHandlers();
        userHandler = null;
        playerHandler = null;
        ingameHandler = null;
        fieldHandler = null;
    }

    /// <summary>Forgets the room and everything about its match. The callback for a cancelled match stays.</summary>
    public void Clear()
    {
        roomList?.Clear();
        ClearRoomMemberInfo();
        startData = null;
        selfStartData = null;
        isNoContest = false;
        DetachHandlers();
        recvJoinNoticeCallback = null;
        recvLeaveNoticeCallback = null;
        recvReadyCallback = null;
        recvReadyAnswerCallback = null;
        recvInGameStartCallback = null;
        matchingEnd = -1;
        SVTime.ResetSvTime();
    }

    /// <summary>Stops listening and closes the connection.</summary>
    public void DetachHandlers()
    {
        roomInfo = null;
        DetachHandler(userHandler);
        foreach (var handler in otherUserHandlerList) DetachHandler(handler);
        DetachHandler(playerHandler);
        foreach (var handler in otherPlayerHandlerList) DetachHandler(handler);
        DetachHandler(ingameHandler);
        DetachHandler(fieldHandler);
        otherUserHandlerList.Clear();
        otherPlayerHandlerList.Clear();
        NetworkManager.iact?.Close();
    }

    public void DetachHandler(PacketHandler handler)
    {
        if (handler is not null) NetworkManager.iact?.Hub.DetachHandler(handler);
    }

    public void ClearRoomMemberInfo()
    {
        roomPassword = -1;
        ClearMembers();
    }

    public void SetRoomPassword(int password) => roomPassword = password;
    public void SetJoinRoomOwnerID(long ownerId) => joinRoomOwnerID = ownerId;
    public void ResetJoinRankMatch() => isJoinRankMatch = false;

    /// <summary>Takes the end of the search in seconds since 1970; 0 and below stand for none.</summary>
    public void SetMatchingRemainTime(double endTime) => matchingEnd = endTime;
}
