/*
 * Turns the room's news for one player into packets, and his requests into calls on the room. The
 * Send methods each fill a packet from Get and pass it to SendPacket. The OnRecv methods decide
 * nothing themselves: they call the room and return true whatever comes of it, so a refusal has to
 * go out as a packet of its own.
 */
using Packets = Game.ActionsvUserMsgPackGen;

namespace Servers.Rooms;

/// <summary>A player in a room, as the room speaks with him.</summary>
public sealed class RoomUser(PacketHub hub, Room room, int userId) : ActionsvUserMsgPackHandlerGen(hub, PacketOwnerType.User, userId)
{
    public void SendJoined(int offerId, List<Packets.UserActionsvInfo> members)
    {
        var answer = Packets.JoinRes.Get();
        answer.offerid = offerId;
        foreach (var member in members) answer.user_list.Add(member);
        SendPacket(ref answer);
    }

    /// <summary>
    /// Uses the same packet type as a successful join, but sets only the result code, with no offer
    /// id and no members.
    /// </summary>
    public void SendJoinRefused(SvErr code)
    {
        var answer = Packets.JoinRes.Get();
        answer.res.code = (int)code;
        SendPacket(ref answer);
    }

    public void SendJoinNotice(Packets.UserActionsvInfo user)
    {
        var notice = Packets.JoinNotice.Get();
        notice.user = user;
        SendPacket(ref notice);
    }

    public void SendLeaveNotice(int leaverId)
    {
        var notice = Packets.LeaveNotice.Get();
        notice.userid = leaverId;
        SendPacket(ref notice);
    }

    protected override bool OnRecvJoin(Packets.Join data, bool hurry)
    {
        room.Join(this, data);
        return true;
    }

    protected override bool OnRecvJoinBot(Packets.JoinBot data, bool hurry)
    {
        room.JoinBots(data);
        return true;
    }

    protected override bool OnRecvLeave(Packets.Leave data, bool hurry)
    {
        room.Leave(this);
        return true;
    }
}
