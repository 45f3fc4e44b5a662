using System.Numerics;

namespace Servers.Matches;

/// <summary>Something that stands on the island: a tree, a chest, a trap, a shelter. Clients call it a gimmick.</summary>
internal sealed class Gimmick
{
    public readonly int Id, Kind;
    public readonly GimmickType Type;

    /// <summary>Its number in the stage's table of places; 0 for what somebody has put there.</summary>
    public readonly int Number;

    public readonly Vector3 Position, Turn;
    public readonly MatchPlayer? Owner;

    /// <summary>Who stands on its plates, or lies in it.</summary>
    public readonly MatchPlayer?[] Users;

    public int Endurance;
    public double MadeAt = double.NegativeInfinity, EndsAt = double.PositiveInfinity;
    public double NextGift = double.PositiveInfinity;   // of a campfire or distiller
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
        Users = Type == GimmickType.Rest ? new MatchPlayer?[1] : row.accessNum > 1 ? new MatchPlayer?[row.accessNum] : [];
    }

    public GimmickContainer.Access Row => GimmickContainer.instance.Get(Kind);

    /// <summary>It takes several people to open it; blows do nothing.</summary>
    public bool IsForSeveral => Users.Length > 1;

    /// <summary>It has been hit or is in use: not as clients build it.</summary>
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
