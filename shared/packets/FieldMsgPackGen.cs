/*
 * Defines the notices about the field; all of them go from the server to clients, and none is a
 * request. Their fields are written and read in declared order by generated code, with larger
 * contents embedded as records such as GroundItem and EfficacyReport. The index in each Packet
 * mark must stay unique over all families, because it alone tells the receiver which class to
 * read.
 */
namespace Game;

/// <summary>What the room server says about the field: gimmicks, items on the ground, bullets, weather and effects.</summary>
[PacketFamily]
public partial class FieldMsgPackGen
{
    [Packet(500, PacketType.Notice)]
    public partial class GenerateGimmickNotice
    {
        public int uniqid;
        public int gimmickkey;
        public Vector3 pos;
        public Vector3 rot;
        public sbyte is_visible; // only 1 is visible
    }

    [Packet(501, PacketType.Notice)]
    public partial class ItemUpdateNotice
    {
        public ItemUpdateType update_type;
        /// <summary>
        /// The next notice overwrites these same GroundItem objects, so a handler that stored one
        /// would see it change.
        /// </summary>
        [ReusedRecords] public List<GroundItem> ground_item_list;
    }

    [Packet(502, PacketType.Notice)]
    public partial class DestroyGimmickNotice
    {
        public int uniqid;
        public sbyte is_timeover;
    }

    [Packet(503, PacketType.Notice)]
    public partial class UpdateGimmickNotice
    {
        public int uniqid;
        public int endurance;
        public int damage;
        public int updaterid; // who caused the change
        /// <summary>
        /// The position is the access point, so free ones must be sent too: 0, 7 means that user 7
        /// is at the second.
        /// </summary>
        public List<int> access_userid; // who uses each access point; 0: nobody
        public int rest_access;
    }

    [Packet(505, PacketType.Notice)]
    public partial class GenerateBulletNotice
    {
        public BulletInfo info;
    }

    [Packet(506, PacketType.Notice)]
    public partial class GenerateGimmickLocationNotice
    {
        public int uniqid;
        public int gimmickkey;
        public int locationkey;
    }

    [Packet(507, PacketType.Notice)]
    public partial class GlobalEventNotice
    {
        public GlobalEventNoticeType notice_type;
        public GlobalEventInfo event_info;
    }

    [Packet(508, PacketType.Notice)]
    public partial class GlobalSubEventNotice
    {
        public GlobalEventParameterType parameter_type;
        public List<int> parameter;
    }

    [Packet(510, PacketType.Notice)]
    public partial class EfficacyNotice
    {
        public EfficacyTargetType actor_type;
        public int actor_id;
        /// <summary>
        /// One actor stands for all the reports; each report names its own target.
        /// </summary>
        public List<EfficacyReport> reports;
    }
}
