using System.Numerics;

namespace Servers.Matches;

/// <summary>Something on the island that players break, use or step into: a tree, a chest, a trap, a shelter.</summary>
internal sealed class Gimmick
{
    public readonly int Id, Kind;
    public readonly GimmickType Type;

    /// <summary>Its number in the stage's table of places; 0 if a player has put it there.</summary>
    public readonly int Number;

    public readonly Vector3 Position, Turn;
    public readonly MatchPlayer? Owner;

    /// <summary>The players on the plates of a chest, or in a shelter.</summary>
    public readonly MatchPlayer?[] Users;

    /// <summary>The last person who has struck it.</summary>
    public MatchPlayer? Worker;

    public int Endurance;
    public double MadeAt = double.NegativeInfinity, EndsAt = double.PositiveInfinity;
    public double NextGift = double.PositiveInfinity;   // when a campfire or distiller has food ready
    public bool IsGone;

    public Gimmick(int id, int kind, int number, Vector3 position, Vector3 turn, MatchPlayer? owner = null)
    {
        Id = id;
        Kind = kind;
        Number = number;
        Position = position;
        Turn = turn;
        Owner = owner;
        var row = Row;
        Type = row.type;
        Endurance = row.endurance;
        Users = Type == GimmickType.Rest || row.accessNum > 1 ? new MatchPlayer?[row.accessNum] : [];
    }

    public GimmickContainer.Access Row => GimmickContainer.instance.Get(Kind);

    /// <summary>Only who has buried a mine sees it.</summary>
    public bool IsSeenBy(MatchPlayer player) => Kind != GimmickIds.Mine || player == Owner;

    /// <summary>A chest that opens only when somebody stands on each of its plates. Blows don't break it.</summary>
    public bool IsForSeveral => Users.Length > 1;

    /// <summary>Blows take from its endurance.</summary>
    public bool CanBreak => !IsGone && Endurance > 0 && !IsForSeveral && Type is GimmickType.MaterialDrop or GimmickType.Trap;

    /// <summary>True if it has been hit or is in use, which clients that build it must be told.</summary>
    public bool HasChanged => Endurance != Row.endurance || FreePlaces != Users.Length;

    public int FreePlaces
    {
        get
        {
            int free = 0;
            foreach (var user in Users)
                if (user == null) free++;
            return free;
        }
    }
}
