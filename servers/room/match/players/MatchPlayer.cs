using System.Numerics;
using proto;
using static Game.PlayerStateMask;

namespace Servers.Matches;

/// <summary>A seat in a match and its user. Bots have negative user ids.</summary>
public sealed record MatchSeat(UserRoomSvInfo User, bool WishesPsychopath = false, int LossesInARow = 0, bool IsAway = false);

/// <summary>A player or bot in a match, as the server knows him.</summary>
internal sealed class MatchPlayer
{
    public const int InventorySlots = Limits.ItemSlots, CapsuleSlots = Limits.CapsuleSlots;

    public readonly UserRoomSvInfo User;
    public readonly int Index;
    public readonly PlayerType Role;
    public readonly AvatarJobType Job;

    public MatchPlayer(UserRoomSvInfo user, int index, PlayerType role)
    {
        User = user;
        Index = index;
        Role = role;
        Job = CharModelContainer.instance.Get(user.modelid).job_type;
        Capsules[0] = user.capsuleid;
        Capsules[1] = user.help_capsuleid;
    }

    public int Id => User.userid;
    public bool IsBot => Id < 0;
    public bool IsPsychopath => Role == PlayerType.Psychopath;

    // Body
    public int Health, MostHealth;
    public Vector3 Position;
    public float Yaw;
    public uint Gait;                                   // 0 stands, 1 walks, 2 runs
    public double DownSince = double.NaN, DiedAt = double.NaN;
    public double UpSince = double.NegativeInfinity;    // on his feet again
    public bool HasGotUpAlone;
    public double NextReminder;                         // of what becomes of him on the ground
    public double ReadsUntil;                           // what he was told last
    public double SafeUntil = double.NegativeInfinity;  // nobody can hurt him before
    public int HandsOnPlayers;                          // the damage of his bare hands
    public PlayerEscapeState Escape;
    public double GotOffAt = double.NegativeInfinity;   // the raft, when he was aboard
    public bool BoardsLater;                            // he has asked to board, but couldn't yet
    public double LeftAt = double.NaN;                  // retired
    public double AwaySince = double.NaN;               // his program has lost the connection, or is still coming back

    public bool IsDown => !double.IsNaN(DownSince);
    public bool IsDead => !double.IsNaN(DiedAt);
    public bool HasLeft => !double.IsNaN(LeftAt);
    public bool IsAway => !double.IsNaN(AwaySince);
    public bool IsAboard => Escape == PlayerEscapeState.Ready && !HasLeft;

    /// <summary>On the island and alive, standing or fallen.</summary>
    public bool IsHere => !IsDead && !HasLeft && Escape == PlayerEscapeState.None;

    /// <summary>On his feet, so he can be hurt.</summary>
    public bool IsUp => IsHere && !IsDown;

    /// <summary>On his feet and not stunned.</summary>
    public bool CanAct => IsUp && !BuffStates.HasFlag(PlayerStateMask.Stun);

    // What he carries: item ids, 0 for nothing
    public readonly int[] Inventory = new int[InventorySlots];
    public readonly int[] Capsules = new int[CapsuleSlots];
    public int Weapon;

    /// <summary>The item that was his weapon until he put it down, and when that was.</summary>
    public int LastWeapon;
    public double DisarmedAt = double.NegativeInfinity;

    // Buffs
    public readonly List<Buff> Buffs = [];
    public readonly List<Skill> Skills = [];

    // The sum of all buffs
    public readonly IngameMsgPackGen.PlayerStatus Status = new();
    public float Attack = 1;
    public PlayerStateMask BuffStates;

    public readonly Tally Tally = new();

    // What he is doing
    public Gimmick? Uses;                                 // lies in a shelter, or stands on a plate of a chest
    public MatchPlayer? Rescues;
    public double HelpsSince;
    public readonly List<MatchPlayer> RescuedBy = [];
    public MatchPlayer? Disguise;

    /// <summary>The cause of the player's last damage. For a gimmick it holds the key of its kind, not its own id.</summary>
    public Cause LastHarm;

    /// <summary>Who of the other side has done him that damage. Null if a mate has, or nobody: then his fall is nobody's success.</summary>
    public MatchPlayer? LastAttacker => LastHarm.Player is { } player && player.Role != Role ? player : null;

    public PlayerStateMask State
    {
        get
        {
            if (IsDead) return Dead;
            var state = BuffStates;
            if (Gait == 1) state |= Walk;
            if (Gait == 2) state |= Run;
            if (IsDown) state |= Weakness;
            if (RescuedBy.Count > 0) state |= RecoverWeakness;
            if (Rescues != null) state |= AccessWeakness;
            if (Uses != null) state |= Uses.Row.type == GimmickType.Rest ? Rest : AccessGimmick;
            // A player without a connection still escapes if he is aboard.
            if (HasLeft || IsAway && Escape == PlayerEscapeState.None) state |= Leave;
            return state;
        }
    }

    public int FreeSlot()
    {
        int slot = Array.IndexOf(Inventory, 0);
        return slot < Status.inventory_slot ? slot : -1;
    }

    public int FreeSlots() => Inventory.AsSpan(0, Status.inventory_slot).Count(0);

    public float DistanceTo(Vector3 place) => Vector2.Distance(new(Position.X, Position.Z), new(place.X, place.Z));

    public sealed class Buff
    {
        public int Id, UniqId;
        public int Efficacy, Step;                       // that brought it
        public double EndsAt, NextPulse;
    }

    public sealed class Skill
    {
        public int Id, UniqId, UsesLeft;
        public float Wait;                              // at the start of the match
        public double ReadyAt;
    }
}
