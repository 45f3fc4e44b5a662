namespace Game;

/// <summary>Packets for every client, and the list of all families of packets.</summary>
[PacketFamily]
public partial class ActionsvMsgPackGen
{
    [Packet(1, PacketType.Notice, PacketLine.Immediate)]
    public partial class DebugCommand;

    [Packet(2, PacketType.BroadcastCl, PacketLine.Immediate)]
    public partial class Scream
    {
        public string msg;
    }

    [Packet(3, PacketType.BroadcastClAll, PacketLine.Immediate)]
    public partial class Pos
    {
        public Vector3 pos;
    }

    [Packet(4, PacketType.BroadcastClAll, PacketLine.Immediate)]
    public partial class KyvPos
    {
        public CommonMsgPackGen.KyvVector3 pos;
    }

    [Packet(5, PacketType.BroadcastClAll, PacketLine.Immediate)]
    public partial class IntPos
    {
        public CommonMsgPackGen.IntVector3 pos;
    }

    /// <summary>Takes a packet of any family from its pool; null for an index that the room connection does not know.</summary>
    public static IPacketData CreateAny(uint index) =>
        CreateData(index)
        ?? CommonMsgPackGen.CreateData(index)
        ?? ActionsvUserMsgPackGen.CreateData(index)
        ?? IngameMsgPackGen.CreateData(index)
        ?? PlayerMsgPackGen.CreateData(index)
        ?? FieldMsgPackGen.CreateData(index)
        ?? EnemyMsgPackGen.CreateData(index)
        ?? FacilityMsgPackGen.CreateData(index);
}
