namespace Game;

/// <summary>Receives what happens on the field and brings it to the managers of the match.</summary>
public class FieldPacketHandler(ActionsvClient act)
    : FieldMsgPackHandlerGen(act.Hub, PacketOwnerType.Field, (int)RoomSvType.Action)
{
}
