/*
 * Declares room and immediate notices that carry the same id field and differ only in number, line
 * and attribute, together with the handler class tied to them. A new packet needs a number that no
 * other here uses.
 */
namespace ClientTests.Net;

/// <summary>Packets of every kind.</summary>
[PacketFamily]
public partial class TestMsgPackGen
{
    [Packet(9002, PacketType.Notice, PacketLine.Room)]
    public partial class Waiting
    {
        public int id;
    }

    [Packet(9003, PacketType.Notice, PacketLine.Immediate)]
    public partial class Loose
    {
        public int id;
    }

    [Packet(9004, PacketType.Notice, PacketLine.Room, PacketAttr.Hurry)]
    public partial class Hurried
    {
        public int id;
    }

    [Packet(9005, PacketType.Notice, PacketLine.Room, PacketAttr.Instant)]
    public partial class Instant
    {
        public int id;
    }
}

[HandlerOf(typeof(TestMsgPackGen))] public partial class TestMsgPackHandlerGen;
