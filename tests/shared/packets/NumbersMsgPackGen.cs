namespace SharedTests.Packets;

// These go before the global ones.
using Quoll.Collections;

/// <summary>A packet with every type of field.</summary>
[PacketFamily]
public partial class NumbersMsgPackGen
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
}
