using proto;

namespace Game;

// Entering a room: the social server reserves a seat, then the client connects to the room.
public partial class RoomManager
{
    /// <summary>The open rooms of other players, as last asked for; null before the first answer.</summary>
    public List<RoomInfo> roomList { get; private set; }

    // The first runs when the player has entered the room, the second when he has failed to
    private Action roomInCallback;
    private Action roomNotInCallback;
    private bool isShowConnectionError;

    public RoomInfo GetRoomInfo(int index) => roomList != null && (uint)index < (uint)roomList.count ? roomList.datas[index] : null;

    /// <summary>The entry of the list for the room that the player is in or enters.</summary>
    public RoomInfo GetEnteringRoomInfo()
    {
        for (int i = 0; i < roomList?.count; i++)
            if (roomList.datas[i].id == roomInfo?.roomid) return roomList.datas[i];
        return null;
    }

    /// <summary>Asks for the rooms that are open. A refusal leaves the list as it was.</summary>
    public void GetRoomList(Action callback) => SocialsvProtoGen.Send(new GetActionsvRoomListSendData(), answer =>
    {
        roomList ??= new List<RoomInfo>();
        roomList.Clear();
        foreach (var room in answer.rooms ?? [])
            if (room.owner_userid != UserManager.instance.userId) roomList.Add(new RoomInfo(room));
        callback?.Invoke();
    }, callback);

    public void CreateRoom(RoomEntranceType entranceType, string name, string comment, Action callback, Action failCallback)
    {
        BeginEntry(callback, failCallback);
        var request = new CreateActionsvRoomSendData { entrance_type = entranceType, room_name = name, room_comment = comment };
        SocialsvProtoGen.Send(request, answer =>
        {
            joinRoomOwnerID = UserManager.instance.userId;
            Connect(answer.res);
        }, (code, _) => Refuse(RowOf((SvErr)code) is var row and not (0 or RoomTextIds.HasLeftCrew) ? row : RoomTextIds.NotOpened));
    }

    /// <summary>Enters a room of the list; for a bot: brings more bots into the room that the player is in.</summary>
    public void EnterRoom(long roomId, long ownerId, bool isBot, Action callback, Action failCallback)
    {
        if (isBot)
        {
            if (userHandler is null) return;
            roomNotInCallback = failCallback;
            SocialsvProtoGen.Send(new ReserveBotActionsvRoomSendData { roomid = roomId }, answer => RoomInBot(answer.bot_list), RefuseEntry);
            return;
        }
        BeginEntry(callback, failCallback);
        SocialsvProtoGen.Send(new ReserveActionsvRoomSendData { roomid = roomId }, answer =>
        {
            joinRoomOwnerID = ownerId != 0 ? ownerId : answer.room_info.owner_userid;
            Connect(answer.res);
        }, RefuseEntry);
    }

    /// <summary>Enters the room whose number the player has typed.</summary>
    public void EnterPasswordRoom(int number, Action callback, Action failCallback)
    {
        BeginEntry(callback, failCallback);
        SocialsvProtoGen.Send(new ReserveActionsvRoomOfferIdSendData { offerid = number }, answer =>
        {
            joinRoomOwnerID = answer.room_info.owner_userid;
            Connect(answer.res);
        }, RefuseEntry);
    }

    /// <summary>Takes a seat in a rank match; the callback is told whether there is one.</summary>
    public void JoinRankMatch(Action<bool> callback)
    {
        BeginEntry(() => callback(true), () => callback(false));
        SocialsvProtoGen.Send(new MatchingActionsvRoomSendData(), answer =>
        {
            isJoinRankMatch = true;
            Connect(answer.res);
        }, (code, _) =>
        {
            EndEntry(ref roomNotInCallback);
            int row = RowOf((SvErr)code);
            string text = RoomError(row);
            if (row == RoomTextIds.HasLeftCrew) text = string.Format(text, (int)UserManager.instance.getRankMatchEntryRestrictionRemainingTime.TotalSeconds);
            if (text != "") PageManager.instance.OpenSystemMessage(text);
            return false;
        });
    }

    public void RoomInBot(BotReserveMemberInfo[] bots)
    {
        if (bots is { Length: > 0 }) userHandler?.SendJoinBot(bots);
    }

    internal static string RoomError(int row) => StringContainer.GetText("RoomErr", row);

    private void BeginEntry(Action callback, Action failCallback)
    {
        joinRoomOwnerID = 0;
        isJoinRankMatch = false;
        roomInCallback = callback;
        roomNotInCallback = failCallback;
    }

    private void EndEntry(ref Action callback)
    {
        var outcome = callback;
        roomInCallback = null;
        roomNotInCallback = null;
        outcome?.Invoke();
    }

    private void Connect(RoomSvForkResponse room)
    {
        // A room that can't be reached is no lost match: the player stays where he is.
        NetworkManager.iact?.onCatchException = null;
        DetachHandlers(); // those of an earlier room would stay in place of the new ones
        NetworkManager.instance.HandshakeActionsv(room.host, room.port, isConnected =>
        {
            if (!isConnected)
            {
                Refuse(RoomTextIds.NoAnswer);
                return;
            }
            var act = NetworkManager.iact;
            act.cryptographer = AesCryptographer.Create(room.crypto_type, room.crypto_key);
            roomInfo = room;
            // The better of two answers sets the clock.
            act.CommonHandler.SendPing(Main.instance?.fps ?? 0);
            act.CommonHandler.SendPing(Main.instance?.fps ?? 0);
            JoinRoom(act);
            EndEntry(ref roomInCallback);
        });
    }

    private void JoinRoom(ActionsvClient act)
    {
        int self = UserManager.instance.userId;
        act.onCatchException = OnConnectionError;
        userHandler = new MaltPacketHandler(act, self);
        userHandler.SendJoin(roomInfo);
        playerHandler = new PlayerPacketHandler(act, self);
        ingameHandler = new InGamePacketHandler(act);
        fieldHandler = new FieldPacketHandler(act);
        SVTime.ResetSvTime();
    }

    private void OnConnectionError(Exception exception)
    {
        // Once the result has come, or the match was called off, it needs no connection any more.
        bool isMatchOver = InGameManager.isValid && (isNoContest || InGameManager.instance.recvResultNotice is not null);
        if (!isMatchOver) EndGame(TextIds.ConnectionLost.text);
    }

    /// <summary>The servers are out of reach: the player reads why, once, and gets to the title.</summary>
    internal void EndGame(string reason)
    {
        if (isShowConnectionError) return;
        isShowConnectionError = true;
        InGameTop.CloseRetireQuestion();
        PageManager.instance.OpenErrorMessage(reason, () =>
        {
            isShowConnectionError = false;
            Main.instance.Reset();
        });
    }

    // The page that asked is locked until it hears how it went.
    private bool Refuse(int row)
    {
        string text = RoomError(row);
        if (text == "") EndEntry(ref roomNotInCallback);
        else PageManager.instance.OpenSystemMessage(text, () => EndEntry(ref roomNotInCallback));
        return false;
    }

    private bool RefuseEntry(long code, string text) => Refuse((SvErr)code switch
    {
        SvErr.RoomMemberFull => RoomTextIds.CrewIsComplete,
        SvErr.RoomMatchingRetry => RoomTextIds.TooManyTries,
        _ => RoomTextIds.CannotJoin,
    });

    // The message for a refusal; 0 for one that has none.
    private static int RowOf(SvErr code) => code switch
    {
        SvErr.RoomFull or SvErr.RoomCreateFailedMaintenance or SvErr.RoomNameNgString or SvErr.RoomCommentNgString => -(int)code,
        SvErr.RoomCreateFailedNotEnoughPaypoint => RoomTextIds.NotEnoughGems,
        SvErr.RoomSvCreateFailed => RoomTextIds.NotOpened,
        SvErr.RoomRankMatchEntryRestrict => RoomTextIds.HasLeftCrew,
        _ => 0,
    };
}
