using System.Numerics;

namespace Servers.Matches;

/// <summary>
/// The places of a stage, from the tables that clients read too, and its plan. It is read once and shared by all matches.
/// </summary>
public sealed class Stage
{
    public readonly int Id;
    public readonly StagePlan Plan;
    public readonly List<Spot> Gimmicks = [], Facilities = [], Starts = [];
    public readonly List<Den> Dens = [];

    /// <summary>The place of the raft.</summary>
    public readonly Spot Raft;

    /// <summary>Where people can walk.</summary>
    public readonly Ground Ground;

    public Stage(ServerTables tables, StagePlan plan)
    {
        Id = plan.Stage;
        Plan = plan;
        for (var group = tables.Get<GimmickLocationContainer>($"xor/one/gimmick_location/{Id}").GetTop(); group.isValid; group.Next())
            for (var row = group.GetTop(); row.isValid; row.Next())
                Gimmicks.Add(new(group.container_key, row.key, new(row.x_position, row.y_position, row.z_position), new(row.x_rotation, row.y_rotation, row.z_rotation)));

        for (var group = tables.Get<FacilityLocationContainer>($"xor/one/facility_location/stg_{Id:D2}").GetTop(); group.isValid; group.Next())
            for (var row = group.GetTop(); row.isValid; row.Next())
            {
                var spot = new Spot(group.container_key, row.key, new(row.x_position, row.y_position, row.z_position), new(row.x_rotation, row.y_rotation, row.z_rotation));
                var type = FacilityContainer.instance.Get(spot.Kind).type;
                (type == FacilityType.StartPos ? Starts : Facilities).Add(spot);
                if (type == FacilityType.Raft) Raft = spot;
            }

        Ground = new(tables.Get<GroundLocationContainer>($"xor/one/ground_location/stg_{Id:D2}"));

        for (var row = tables.Get<EnemyLocationContainer>($"xor/one/enemy_location/stg_{Id:D2}").GetTop(); row.isValid; row.Next())
            Dens.Add(new(row.container_key, EnemyFieldContainer.instance.Get(row.enemyFieldID).enemyID, new(row.x_position, row.y_position, row.z_position)));
    }

    /// <summary>All stages that have a plan and whose tables are packed, by their ids.</summary>
    public static Dictionary<int, Stage> ReadAll(ServerTables tables)
    {
        var stages = new Dictionary<int, Stage>();
        foreach (var plan in StagePlan.All)
            if (tables.Has($"xor/one/gimmick_location/{plan.Stage}")) stages[plan.Stage] = new Stage(tables, plan);
        return stages;
    }

    /// <summary>False for places where nobody can be, on the island or just off it.</summary>
    public bool Contains(Vector3 place) => IsFinite(place) && Math.Abs(place.X) <= Ground.HalfWidth && Math.Abs(place.Z) <= Ground.HalfWidth;

    public static bool IsFinite(Vector3 vector) => float.IsFinite(vector.X + vector.Y + vector.Z);

    public Spot FindGimmick(int kind, int number) => Gimmicks.Find(spot => spot.Kind == kind && spot.Number == number);

    /// <summary>The place in front of something that is turned by some degrees.</summary>
    public static Vector3 Before(Vector3 position, float turn, float distance)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        return position + new Vector3(sin, 0, cos) * distance;
    }

    /// <summary>The point on a straight way that is nearest to a place.</summary>
    public static Vector3 NearestOnWay(Vector3 from, Vector3 to, Vector3 place)
    {
        var way = to - from;
        float length = way.LengthSquared();
        return length == 0 ? from : from + way * Math.Clamp(Vector3.Dot(place - from, way) / length, 0, 1);
    }

    /// <summary>Where one gimmick of a kind stands; the number is its place in the location table.</summary>
    public readonly record struct Spot(int Kind, int Number, Vector3 Position, Vector3 Turn);

    /// <summary>Where an enemy lives.</summary>
    public readonly record struct Den(int Location, int Enemy, Vector3 Position);
}
