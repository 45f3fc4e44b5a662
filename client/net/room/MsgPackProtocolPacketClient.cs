using MessagePack;

namespace Kyv;

/// <summary>A connection that speaks in packets: those received go to the handlers of its hub, one frame after they came.</summary>
public abstract class MsgPackProtocolPacketClient : MsgPackProtocolClient
{
    public readonly PacketHub Hub;

    protected MsgPackProtocolPacketClient() => Hub = new PacketHub(this);

    /// <summary>Sends the packet in the name of the handler's owner and returns it to its pool.</summary>
    public void SendPacket(PacketHandler handler, IPacketData data)
    {
        Send(handler.OwnerType, handler.OwnerId, data);
        data.Release();
    }

    protected override void OnOpen() => Hub.BeginConnection();

    protected override void OnPoll() => Hub.Poll();

    protected override bool Unpack(ref MessagePackReader reader)
    {
        var packet = Packet.Get();
        try
        {
            reader.ReadArrayHeader();
            packet.Header.UnpackFromMessage(ref reader);
            packet.Data = ActionsvMsgPackGen.CreateAny(packet.Header.index);
            if (packet.Data == null) return false;
            packet.Data.UnpackFromMessage(ref reader);
            Hub.RecvPacket(ref packet);
            return true;
        }
        finally
        {
            Packet.Release(ref packet);
        }
    }
}
