namespace Game;

/// <summary>
/// Marks a family of packets. Its nested partial classes are the packets (<see cref="PacketAttribute"/>) and the records
/// that packets embed; their public fields travel in the order in which they are declared. Everything else is generated:
/// writing, reading and resetting them, and <c>CreateData</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PacketFamilyAttribute : Attribute;

/// <summary>Makes a class of a family a packet. The index is its name on the wire, unique over all families.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PacketAttribute(
    uint index, PacketType type, PacketLine line = PacketLine.Room, PacketAttr attr = PacketAttr.Normal) : Attribute
{
    public uint Index => index;
    public PacketType Type => type;
    public PacketLine Line => line;
    public PacketAttr Attr => attr;
}

/// <summary>
/// On a list of records: each packet fills the same records again. For notices that come many times a second. Their
/// handlers copy what they keep.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ReusedRecordsAttribute : Attribute;
