/*
 * Defines the records that packets about the field embed, each travelling as an array of its
 * fields in their declared order. The effects nest in three levels: an EfficacyReport names a
 * target, its EfficacyInfo entries name the effects on it, and their lists hold the results by
 * kind.
 */
namespace Game;

public partial class FieldMsgPackGen
{
    public partial class GroundItem
    {
        public int uniqid;
        public int itemid;
        public Vector3 pos;
    }

    public partial class BulletInfo
    {
        public int uniqid;
        public int userid;
        public int itemid;
        public CommonMsgPackGen.Transform transform;
    }

    public partial class GlobalEventParameterInfo
    {
        public int uniqid;
        public GlobalEventParameterType type;
    }

    public partial class GlobalEventInfo
    {
        public GlobalEventType event_type;
        public List<GlobalEventParameterInfo> parameter;
        public int rest_time; // seconds
    }

    public partial class MoveReport
    {
        public CommonMsgPackGen.Transform pos;
        public CommonMsgPackGen.Transform target_pos;
        public MoveCauseType cause;
    }

    public partial class DamageReport
    {
        public int damage;
        public int hp;
        public DamageCauseType cause;
        /// <summary>
        /// Holds 0 to 255 only; an unchecked cast of 300 would arrive as 44.
        /// </summary>
        public byte flg; // seconds that the target has lain on the ground since
    }

    public partial class HealReport
    {
        public int heal;
        public int hp;
        public HealCauseType cause;
    }

    public partial class BuffInfo
    {
        public int buffid;
        public int uniqid;
        /// <summary>
        /// A point in time, unlike the rest_time of an event, so it doesn't age on the way but must
        /// be compared with the server's time.
        /// </summary>
        public double end_time; // on the server's clock
    }

    public partial class BuffReport
    {
        public BuffInfo buff;
    }

    public partial class BuffRemoveReport
    {
        public int buffid;
        /// <summary>
        /// One report can remove several instances of the same buffid.
        /// </summary>
        public List<int> uniqids;
    }

    public partial class ObjectInfo
    {
        public int uniqid;
        public int id;
        public CommonMsgPackGen.Transform3 trans;
    }

    public partial class ObjectReport
    {
        public ObjectInfo obj;
    }

    /// <summary>One effect on one target: a row of the table of efficacies, and what came of it.</summary>
    public partial class EfficacyInfo
    {
        public int efficacyid;
        public int sortid;
        /// <summary>
        /// Each kind of result has its own list. Kinds without a result need an empty list, not
        /// null, since packing a list reads its count at once.
        /// </summary>
        public List<MoveReport> move;
        public List<DamageReport> damage;
        public List<HealReport> heal;
        public List<BuffReport> buff;
        public List<BuffRemoveReport> buff_rm;
        public List<ObjectReport> obj;
    }

    public partial class EfficacyReport
    {
        public EfficacyTargetType type;
        public int id;
        public List<EfficacyInfo> efficacy;
    }
}
