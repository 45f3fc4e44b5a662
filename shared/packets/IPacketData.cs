using MessagePack;

namespace Kyv;

/// <summary>Something that travels as an array of its fields.</summary>
public interface IMsgPackRecord
{
    void PackToMessage(ref MessagePackWriter packer);
    void UnpackFromMessage(ref MessagePackReader reader);
    void Clear();
}

/// <summary>A packet of any family.</summary>
public interface IPacketData : IMsgPackRecord
{
    uint Index { get; }
    PacketType packetType { get; }
    PacketLine packetLine { get; }
    PacketAttr packetAttr { get; }

    /// <summary>Drops one reference; the last one returns the packet to its pool.</summary>
    void Release();
}
