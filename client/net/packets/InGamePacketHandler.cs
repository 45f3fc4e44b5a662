namespace Game;

/// <summary>Receives what the server says about the match as a whole.</summary>
public class InGamePacketHandler(ActionsvClient act)
    : IngameMsgPackHandlerGen(act.Hub, PacketOwnerType.Server, (int)RoomSvType.Action + 1)
{
}
