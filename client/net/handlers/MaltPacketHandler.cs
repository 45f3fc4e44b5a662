using proto;

namespace Game;

/// <summary>
/// Keeps the room's members up to date, and joins and leaves in the own player's name. Each user of the room has a handler:
/// the own player's is made on joining, the others' by their first packet.
/// </summary>
public class MaltPacketHandler : ActionsvUserMsgPackHandlerGen
{
    public MaltPacketHandler(ActionsvClient act, int userId) : base(act.Hub, PacketOwnerType.User, userId) =>
        act.Hub.OnUnkownHandlerOwner = packet => MakeHandler(act, packet);

    public void SendJoin(RoomSvForkResponse room)
    {
        var request = ActionsvUserMsgPackGen.Join.Get();
        request.userid = OwnerId;
        request.roomid = room.roomid;
        request.auth_token = room.auth_token;
        request.signature = room.signature;
        SendPacket(ref request);
    }

    public void SendJoinBot(BotReserveMemberInfo[] bots)
    {
        var request = ActionsvUserMsgPackGen.JoinBot.Get();
        foreach (var bot in bots)
            request.bot_list.Add(new() { userid = bot.userid, auth_token = bot.auth_token, signature = bot.signature });
        SendPacket(ref request);
    }

    public void SendLeave()
    {
        var request = ActionsvUserMsgPackGen.Leave.Get();
        SendPacket(ref request);
    }

    /// <summary>The room is lost: the player reads why and goes home, or to the title if home has closed, too.</summary>
    internal static void EndStay(int code)
    {
        RoomManager.instance?.Clear();
        PageManager.instance.OpenSystemMessage(RoomManager.RoomError(int.Abs(code)), () =>
        {
            if (code == (int)SvErr.Maintenance) Main.instance.Reset();
            else PageManager.instance.mainContext.Change("HomeTop");
        });
    }

    protected override bool OnRecvJoinRes(ActionsvUserMsgPackGen.JoinRes data, bool hurry)
    {
        if (data.res.code < 0)
        {
            EndStay(data.res.code);
            return true;
        }
        var room = RoomManager.instance;
        room.SetRoomPassword(data.offerid);
        room.SetMembers(data.user_list);
        if (data.ingame_state != IngameRoomState.Lobby) return true;
        room.SetMatchingRemainTime(data.matching_end_time);
        room.recvJoinNoticeCallback?.Invoke();
        return true;
    }

    protected override bool OnRecvJoinNotice(ActionsvUserMsgPackGen.JoinNotice data, bool hurry)
    {
        var room = RoomManager.instance;
        room.AddMember(data.user);
        room.SetMatchingRemainTime(data.matching_end_time);
        // A member whose line has broken is no arrival.
        (data.user.state == RoomMemberState.Leave ? room.recvReadyCallback : room.recvJoinNoticeCallback)?.Invoke();
        return true;
    }

    protected override bool OnRecvLeaveRes(ActionsvUserMsgPackGen.LeaveRes data, bool hurry)
    {
        var room = RoomManager.instance;
        NetworkManager.iact?.Close();
        room.SetMatchingRemainTime(-1);
        room.cbSendleaveRoom?.Invoke();
        return true;
    }

    protected override bool OnRecvLeaveNotice(ActionsvUserMsgPackGen.LeaveNotice data, bool hurry)
    {
        var room = RoomManager.instance;
        room.SetMatchingRemainTime(data.matching_end_time);
        room.RemoveMember(data.userid);
        room.recvLeaveNoticeCallback?.Invoke(data.userid == room.joinRoomOwnerID);
        return true;
    }

    private static void MakeHandler(ActionsvClient act, Packet packet)
    {
        var room = RoomManager.instance;
        if (packet.OwnerType == PacketOwnerType.IngamePlayer) room.otherPlayerHandlerList.Add(new PlayerPacketHandler(act, packet.OwnerId));
        else if (packet.OwnerType == PacketOwnerType.User) room.otherUserHandlerList.Add(new MaltPacketHandler(act, packet.OwnerId));
    }
}
