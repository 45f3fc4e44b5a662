using MessagePack;

namespace Kyv;

/// <summary>A connection that carries messages instead of bytes.</summary>
public abstract class MsgPackProtocolClient : TcpByteStreamClient
{
    /// <summary>Enciphers the messages; null leaves them plain. Set it after a connection has opened. Closing disposes it.</summary>
    public AesCryptographer cryptographer;

    private readonly PacketWriter writer = new();
    private readonly PacketReader reader;

    protected MsgPackProtocolClient() => reader = new PacketReader(Unpack);

    /// <summary>Reads one message and passes it on; false when it is none.</summary>
    protected abstract bool Unpack(ref MessagePackReader reader);

    protected void Send(PacketOwnerType ownerType, int ownerId, IPacketData data) => Send(writer.Write(ownerType, ownerId, data, cryptographer));

    protected override int OnReceiveStream(byte[] buffer, int size)
    {
        int consumed = reader.Read(buffer, size, cryptographer, out var error);
        if (error != null) CatchException(error);
        return consumed;
    }

    protected override void OnCloseReady()
    {
        cryptographer?.Dispose();
        cryptographer = null;
    }
}
