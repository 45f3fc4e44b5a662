/*
 * Defines the packets for movement, fighting, rescue and escape in a match. Requests name a
 * target, a bullet or a new state, and notices bring the outcome, such as the remaining hp in
 * RecvDamage. Where a packet has a bot_userid, 0 stands for the player himself. The numbers run
 * through the whole class: 350 to 392 are all taken, so a gap here, such as 352, belongs to
 * another packet of PlayerMsgPackGen.
 */
namespace Game;

// Moves, attacks, rescue and escape.
public partial class PlayerMsgPackGen
{
    [Packet(350, PacketType.Request)]
    public partial class Move
    {
        public CommonMsgPackGen.TimestampTransform target;
        public uint state; // 0: stands, 1: walks, 2: runs
        public int bot_userid;
    }

    [Packet(351, PacketType.Response)]
    public partial class Warp
    {
        /// <summary>
        /// Though a response, it has no result code: it can give a position but not a refusal.
        /// </summary>
        public Vector3 pos;
        public int bot_userid;
    }

    [Packet(356, PacketType.Notice)]
    public partial class ActivateEnemyLocation
    {
        public int locationid;
        public List<EnemyMsgPackGen.EnemyInfo> enemy_info;
    }

    /// <summary>The enemies that the receiver runs from now on.</summary>
    [Packet(357, PacketType.Notice)]
    public partial class ControllEnemyNotice
    {
        public List<int> controll_uniqid;
    }

    [Packet(362, PacketType.Request)]
    public partial class AttackGimmick
    {
        public int uniqid;
        public int bullet_uniqid;
        public int bot_userid;
        public double timestamp;
    }

    [Packet(363, PacketType.Request)]
    public partial class AttackCharacter
    {
        /// <summary>
        /// Has to be read with is_player: 7 with true is a player, 7 with false an enemy. The
        /// request carries no amount of damage.
        /// </summary>
        public int target_id;
        public bool is_player; // else an enemy
        public int bullet_uniqid;
        public int bot_userid;
        public double timestamp;
    }

    [Packet(364, PacketType.Notice)]
    public partial class RecvDamage
    {
        /// <summary>
        /// What is left after the hit, so subtracting damage from it would count the hit twice.
        /// </summary>
        public int remain_hp;
        public int damage;
        public DamageCauseType cause_type;
        public int cause_id;
        public int bot_userid;
    }

    [Packet(368, PacketType.Request)]
    public partial class UpdateAttackState
    {
        public PlayerAttackState state;
        public CommonMsgPackGen.Transform bullet_transform;
        public int bot_userid;
        public double timestamp;
    }

    [Packet(369, PacketType.Notice)]
    public partial class AttackStateNotice
    {
        public PlayerAttackState state;
        /// <summary>
        /// The request, UpdateAttackState, has no itemid, so whoever builds this notice must supply
        /// it.
        /// </summary>
        public int itemid;
        public int userid;
    }

    [Packet(370, PacketType.Request)]
    public partial class OperationEscapeGimmick
    {
        public PlayerEscapeState escape_state;
        public int bot_userid;
    }

    [Packet(371, PacketType.Notice)]
    public partial class EscapeGimmickNotice
    {
        public int userid;
        public PlayerEscapeState escape_state;
    }

    /// <summary>The raft leaves with these players.</summary>
    [Packet(372, PacketType.Notice)]
    public partial class StartEscapeGimmickNotice
    {
        public List<int> userid;
    }

    [Packet(373, PacketType.Request)]
    public partial class RecoverPlayerWeakness
    {
        /// <summary>
        /// With userid 5, a bot_userid of 0 means that the player helps 5 up, and 9 that bot 9
        /// does.
        /// </summary>
        public PlayerRecoverWeaknessState state;
        public int userid; // who is helped up
        public int bot_userid;
    }

    [Packet(374, PacketType.Notice)]
    public partial class NoticePlayerState
    {
        public PlayerState state;
        public int userid;
    }

    /// <summary>The player gives up the match.</summary>
    [Packet(385, PacketType.Request)]
    public partial class IngameLeave;

    [Packet(389, PacketType.Notice)]
    public partial class StatusNotice
    {
        public int userid;
        public IngameMsgPackGen.PlayerStatus status;
    }

    [Packet(392, PacketType.Request)]
    public partial class FieldDamage
    {
        public int bot_userid;
        /// <summary>
        /// Shares its enumeration with cause_type, so swapping the two pairs of type and id still
        /// compiles.
        /// </summary>
        public DamageCauseType target_type;
        public int target_id;
        public DamageCauseType cause_type;
        public int cause_id;
    }
}
