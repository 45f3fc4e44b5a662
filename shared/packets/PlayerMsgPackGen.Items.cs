/*
 * Defines the packets for handling items, equipment, gimmicks, skills, capsules and stamps.
 * Requests name a slot or a unique id, and InventoryUpdateNotice then brings the inventory as a
 * whole, to replace the receiver's copy rather than be merged into it. Setting up a gimmick and
 * using a skill or a capsule have responses with a result code. Looting a dead player takes an
 * order of calls: OpenDeadPlayerInventory has to come before CloseDeadPlayerInventory, which
 * doesn't say whose inventory it closes.
 */
namespace Game;

// Items, gimmicks, skills, capsules and stamps.
public partial class PlayerMsgPackGen
{
    [Packet(352, PacketType.Request)]
    public partial class GetItem
    {
        public int uniqid;
        public int bot_userid;
    }

    [Packet(353, PacketType.Request)]
    public partial class PutItem
    {
        /// <summary>
        /// Names the slot and not the item, so both sides must agree on what the slot holds.
        /// </summary>
        public int slot_no;
        public Vector3 pos;
        public int put_num;
        public int bot_userid;
    }

    [Packet(354, PacketType.Request)]
    public partial class GetEquip
    {
        public int uniqid;
        public int bot_userid;
    }

    [Packet(355, PacketType.Request)]
    public partial class PutEquip
    {
        /// <summary>
        /// Needs neither slot nor number, since equipment is a single record in
        /// InventoryUpdateNotice.
        /// </summary>
        public Vector3 pos;
        public int bot_userid;
    }

    [Packet(358, PacketType.Request)]
    public partial class SetupGimmick
    {
        /// <summary>
        /// Has no bot_userid, unlike UseSkill and UseCapsule, so it can't be sent for a bot.
        /// </summary>
        public int slot_no;
        public Vector3 pos;
        public Vector3 rot;
    }

    [Packet(359, PacketType.Response)]
    public partial class SetupGimmickRes
    {
        /// <summary>
        /// Doesn't repeat the slot_no of the request, so the asker has to remember which slot this
        /// is about.
        /// </summary>
        public CommonMsgPackGen.Res res;
    }

    [Packet(360, PacketType.Request)]
    public partial class AccessGimmick
    {
        public int uniqid;
        public GimmickAccessType access_type;
        public int access_index;
        public int bot_userid;
    }

    [Packet(361, PacketType.Request)]
    public partial class CraftItem
    {
        /// <summary>
        /// Carries neither ingredients nor slots; the receiver has to derive them from this id.
        /// </summary>
        public int craftid;
    }

    /// <summary>The whole inventory; a slot that isn't named is empty.</summary>
    [Packet(365, PacketType.Notice)]
    public partial class InventoryUpdateNotice
    {
        /// <summary>
        /// If it names slots 0 and 2, slot 1 has to be emptied, even if it held something before.
        /// </summary>
        [ReusedRecords] public List<IngameMsgPackGen.InventoryItem> inventory;
        public IngameMsgPackGen.InventoryItem equip_inventory;
        [ReusedRecords] public List<IngameMsgPackGen.InventoryItem> capsule_inventory;
        public int bot_userid;
    }

    /// <summary>Tells why something can't be done, or a line for the player to read.</summary>
    [Packet(366, PacketType.Response)]
    public partial class ExceptionDisplayComment
    {
        public int string_id;
        public int operation_userid; // who is using it, or whom the line is about
        public CommonMsgPackGen.Res res;
    }

    [Packet(367, PacketType.Request)]
    public partial class OpenEnemyInventory
    {
        public int enemy_uniqid;
    }

    [Packet(375, PacketType.Request)]
    public partial class OpenDeadPlayerInventory
    {
        public int userid;
    }

    [Packet(376, PacketType.Request)]
    public partial class CloseDeadPlayerInventory
    {
        /// <summary>
        /// Both sides come as lists, since looting can change both. The dead player's userid is
        /// missing and must be remembered from OpenDeadPlayerInventory.
        /// </summary>
        public List<IngameMsgPackGen.InventoryItem> player_inventory;
        public List<IngameMsgPackGen.InventoryItem> dead_player_inventory;
    }

    [Packet(377, PacketType.Notice)]
    public partial class NoticeDeadPlayerInventory
    {
        public List<IngameMsgPackGen.InventoryItem> dead_player_inventory;
    }

    [Packet(378, PacketType.Request)]
    public partial class UseStamp
    {
        public short stampid;
        public List<int> stamp_userid; // whom the stamp names, if anybody
        public int bot_userid;
    }

    [Packet(379, PacketType.Notice)]
    public partial class UseStampNotice
    {
        public int userid;
        public short stampid;
        public List<int> stamp_userid;
    }

    [Packet(380, PacketType.Request)]
    public partial class UseSkill
    {
        public int skill_uniqid;
        public Vector3 pos;
        public Vector3 rot;
        public int bot_userid;
    }

    [Packet(381, PacketType.Response)]
    public partial class UseSkillRes
    {
        public CommonMsgPackGen.Res res;
        /// <summary>
        /// Repeats the id from UseSkill, so that the answer can be matched when several skills are
        /// in use.
        /// </summary>
        public int skill_uniqid;
        public int cool_time; // seconds
        public int rest_use_count;
    }

    [Packet(382, PacketType.Notice)]
    public partial class UseSkillNotice
    {
        public int userid;
        /// <summary>
        /// Not the skill_uniqid of the request and the response: the two ids must not be compared.
        /// </summary>
        public int skillid;
    }

    [Packet(383, PacketType.Notice)]
    public partial class AppearSkill
    {
        public List<IngameMsgPackGen.SkillData> skill_list;
        public int bot_userid;
    }

    [Packet(384, PacketType.Notice)]
    public partial class DisappearSkill
    {
        /// <summary>
        /// Brings bare ids, so the receiver must have kept the skills that it was told of earlier.
        /// </summary>
        public List<int> skill_uniqids;
        public int bot_userid;
    }

    [Packet(386, PacketType.Request)]
    public partial class UseCapsule
    {
        public int slot_no;
        public int bot_userid;
        public Vector3 pos;
        public Vector3 rot;
    }

    [Packet(387, PacketType.Response)]
    public partial class UseCapsuleRes
    {
        public CommonMsgPackGen.Res res;
        /// <summary>
        /// Comes back from the request together with bot_userid, which tells apart the answers for
        /// the player and for his bots.
        /// </summary>
        public int slot_no;
        public int bot_userid;
    }

    [Packet(388, PacketType.Notice)]
    public partial class UseCapsuleNotice
    {
        public int userid;
        public int capsuleid;
        public List<FieldMsgPackGen.EfficacyReport> reports;
    }
}
