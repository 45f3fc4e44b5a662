namespace Kyv;

/// <summary>The game's connection to the room server. It outlives the rooms; its two handlers stay.</summary>
public sealed class ActionsvClient : MsgPackProtocolPacketClient
{
    public readonly ActionsvPacketHandler Handler;
    public readonly CommonPacketHandler CommonHandler;

    public ActionsvClient()
    {
        Handler = new ActionsvPacketHandler(Hub);
        CommonHandler = new CommonPacketHandler(Hub);
    }
}

/// <summary>Takes what the server may send to everyone; the game has no use for it.</summary>
public sealed class ActionsvPacketHandler(PacketHub hub)
    : ActionsvMsgPackHandlerGen(hub, PacketOwnerType.Server, (int)RoomSvType.Action);
