/*
 * Defines the wire layouts for what enemies do and suffer: moves, attacks, hits, warps and the
 * exchange of inventories. The classes hold only fields; the code that writes, reads and resets
 * them is generated from the PacketFamily and Packet marks. Fields travel by position and without
 * names, so adding, moving or removing one changes the format for sender and receiver alike. Move,
 * attack and warp each pair a request with a notice of the same fields in the same order, and a
 * change to one belongs in the other too.
 */
namespace Game;

/// <summary>
/// Enemies. One client runs an enemy and reports what it does; the server tells the others. The owner of a packet names the enemy.
/// </summary>
[PacketFamily]
public partial class EnemyMsgPackGen
{
    [Packet(601, PacketType.Request)]
    public partial class EnemyMove
    {
        public EnemyPositionInfo position_info;
        public int state;
        public EnemyTargetInfo target_info;
    }

    [Packet(602, PacketType.Notice)]
    public partial class EnemyMoveNotice
    {
        public EnemyPositionInfo position_info;
        public int state;
        public EnemyTargetInfo target_info;
    }

    [Packet(603, PacketType.Request)]
    public partial class EnemyAttack
    {
        public EnemyPositionInfo position_info;
        public int state;
        public bool is_moveable; // keeps moving while it attacks
    }

    [Packet(604, PacketType.Notice)]
    public partial class EnemyAttackNotice
    {
        public EnemyPositionInfo position_info;
        public int state;
        public bool is_moveable;
    }

    [Packet(605, PacketType.Request)]
    public partial class EnemyHitAttack
    {
        public int target_id;
        /// <summary>
        /// Says what target_id refers to, so the id means nothing without this flag.
        /// </summary>
        public bool is_player;
    }

    [Packet(606, PacketType.Notice)]
    public partial class EnemyRecvDamage
    {
        /// <summary>
        /// Comes along with the loss, so a receiver can set the value instead of subtracting damage
        /// from its own count.
        /// </summary>
        public int remain_hp;
        public int damage;
        public DamageCauseType cause_type;
        public int cause_id;
    }

    [Packet(607, PacketType.Notice)]
    public partial class NoticeEnemyInventory
    {
        public List<IngameMsgPackGen.InventoryItem> inventory;
    }

    [Packet(608, PacketType.Request)]
    public partial class CloseEnemyInventory
    {
        /// <summary>
        /// Both lists have the same item type, so swapping these two fields would still be read
        /// without an error, with the contents exchanged.
        /// </summary>
        public List<IngameMsgPackGen.InventoryItem> player_inventory;
        public List<IngameMsgPackGen.InventoryItem> enemy_inventory;
    }

    // The two warps carry the state last, unlike the moves.

    [Packet(609, PacketType.Request)]
    public partial class Warp
    {
        public EnemyPositionInfo position_info;
        public EnemyTargetInfo target_info;
        public int state;
    }

    [Packet(610, PacketType.Notice)]
    public partial class WarpNotice
    {
        public EnemyPositionInfo position_info;
        public EnemyTargetInfo target_info;
        public int state;
    }

    public partial class EnemyStatus
    {
        public int hp;
    }

    public partial class EnemyPositionInfo
    {
        public Vector3 pos;
        public Vector3 euler_angle;
        public Vector3 aim_pos; // where the enemy is heading
    }

    public partial class EnemyTargetInfo
    {
        public int target_id; // 0: none
        /// <summary>
        /// Means something only while target_id isn't 0.
        /// </summary>
        public bool is_target_player; // else another enemy
    }

    public partial class EnemyInfo
    {
        public int uniqid;
        public int locationid;
        /// <summary>
        /// A record with one field still travels as an array of its own, so replacing it with a
        /// plain int would change the format.
        /// </summary>
        public EnemyStatus status;
        public EnemyPositionInfo position_info;
        public EnemyTargetInfo target_info;
    }

    public partial class EnemyLocationInfo
    {
        public int id;
        public bool is_activate;
    }
}
