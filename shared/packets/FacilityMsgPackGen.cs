/*
 * Defines the wire layouts for the state, progress, repair, damage and bonus of a facility.
 * Writing and reading are generated and follow the order of the fields, so a field can't be moved
 * at one end alone. Players' deeds come as requests, and what came of them goes out as notices.
 */
namespace Game;

/// <summary>The fixed structures of a stage, the raft above all. The owner of a packet names the type of the facility.</summary>
[PacketFamily]
public partial class FacilityMsgPackGen
{
    [Packet(701, PacketType.Notice)]
    public partial class InfomationNotice
    {
        public FacilityState facility_state;
        public int complete_rate; // percent
        public int stack_point;
    }

    [Packet(704, PacketType.Notice)]
    public partial class ChangeStateNotice
    {
        public FacilityState facility_state;
    }

    [Packet(705, PacketType.Request)]
    public partial class RepairFacility
    {
        public int bot_userid;
    }

    [Packet(706, PacketType.Request)]
    public partial class AttackFacility
    {
        public int bullet_uniqid;
        public int bot_userid;
        public double timestamp;
    }

    [Packet(707, PacketType.Notice)]
    public partial class DamageFacilityNotice
    {
        public int remain_hp;
        public int damage;
        public DamageCauseType cause_type;
        public int cause_id;
    }

    [Packet(708, PacketType.Notice)]
    public partial class FacilityBonusNotice
    {
        /// <summary>
        /// An empty list travels as an array of length 0. Its records are new at each reading, so a
        /// handler may keep them.
        /// </summary>
        public List<IngameMsgPackGen.FacilityBonusItem> item;
        public int rest_time; // seconds
    }

    [Packet(709, PacketType.Notice)]
    public partial class RepairFacilityNotice
    {
        public int get_point;
        public int bot_userid;
    }
}
