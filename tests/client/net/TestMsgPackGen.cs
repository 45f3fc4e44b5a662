namespace ClientTests.Net;

// These go before the global ones.
using Quoll.Collections;

/// <summary>Packets of every kind and with every type of field.</summary>
[PacketFamily]
public partial class TestMsgPackGen
{
    [Packet(9001, PacketType.Notice)]
    public partial class Numbers
    {
        public sbyte int8;
        public short int16;
        public int int32;
        public long int64;
        public byte uint8;
        public uint uint32;
        public bool flag;
        public List<int> list;
        public List<long> longs;
        public CommonMsgPackGen.TimestampTransform record;
        public string text;
    }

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
