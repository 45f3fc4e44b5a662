using proto;

namespace Game;

/// <summary>Receives who joins and leaves the room, and asks in the own player's name to join it.</summary>
public class MaltPacketHandler : ActionsvUserMsgPackHandlerGen
{
    public MaltPacketHandler(ActionsvClient act, int userId) : base(act.Hub, PacketOwnerType.User, userId) { }

    public void SendJoin(RoomSvForkResponse res) { }
    public void SendJoinBot(BotReserveMemberInfo[] bots) { }
}
