using System.Net.Sockets;

namespace Servers.Rooms;

/// <summary>The room's end of a player's connection. It speaks for one user: the first who asks to join over it.</summary>
public sealed class RoomConnection : MsgPackProtocolPacketClient
{
    // A client is silent while it loads a stage.
    private const double MostSilence = 60;

    private double heardAt = Room.Now;

    public RoomConnection(Room room, Socket socket, AesCryptographer? cipher)
    {
        socket.SendTimeout = 5000;
        Open(socket);
        cryptographer = cipher;
        _ = new ClockHandler(Hub);
        Hub.OnUnkownHandlerOwner = packet =>
        {
            if (packet.OwnerType == PacketOwnerType.User && User == null) User = new RoomUser(Hub, room, packet.OwnerId);
        };
    }

    public RoomUser? User { get; private set; }

    public bool HasEnded => !connected || isClosedByPeer || Room.Now - heardAt > MostSilence;

    protected override int OnReceiveStream(byte[] buffer, int size)
    {
        heardAt = Room.Now;
        return base.OnReceiveStream(buffer, size);
    }

    /// <summary>Answers pings with the server's time.</summary>
    private sealed class ClockHandler(PacketHub hub) : CommonMsgPackHandlerGen(hub, PacketOwnerType.Server, 0)
    {
        protected override bool OnRecvPing(CommonMsgPackGen.Ping data, bool hurry)
        {
            var pong = CommonMsgPackGen.Pong.Get();
            pong.time = Room.Now;
            SendPacket(ref pong);
            return true;
        }
    }
}
