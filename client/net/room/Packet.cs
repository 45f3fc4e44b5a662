namespace Kyv;

/// <summary>A received message on its way to the handler of the owner that it names.</summary>
public sealed class Packet : PoolableObject<Packet>
{
    public readonly CommonMsgPackGen.Header Header = new();
    public IPacketData Data;

    /// <summary>The connection it came in on, by the hub's count.</summary>
    public int Connection;

    public PacketOwnerType OwnerType => Header.owner_type;
    public int OwnerId => Header.owner_id;
    public PacketLine Line => Data.packetLine;
    public bool IsHurry => Data.packetAttr == PacketAttr.Hurry;
    public bool IsInstant => Data.packetAttr == PacketAttr.Instant;

    protected override void OnPool()
    {
        Data?.Release();
        Data = null;
        Header.Clear();
    }

    public override string ToString() => $"Header:{Header}, Data:{Data}";
}
