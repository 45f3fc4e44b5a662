namespace Engine;

/// <summary>
/// Finds paths on the surface that it stands on. Of its object's place it sets only the height. The code that moves the object
/// reads <see cref="Velocity"/> or <see cref="NextPosition"/> in every physics step.
/// </summary>
public sealed partial class NavigationAgent : Component
{
    internal static List<NavigationAgent> All { get; private set; } = [];

    private const float StartReach = 1, GoalReach = 1.5f;

    // The minimum distance that counts as arrived.
    private const float Arrival = 0.1f;

    private const float LookAhead = 0.5f;
    private const float WideOfOthers = 1.5f;

    [Saved] public int AgentType;

    /// <summary>In units a second.</summary>
    [Saved] public float Speed = 3.5f;

    [Saved] public float Acceleration = 8;

    /// <summary>It stops this far from the place that it was sent to. If that place lies beside the surface, it goes as near as it can.</summary>
    [Saved] public float StoppingDistance;

    /// <summary>Slows down before the goal.</summary>
    [Saved] public bool AutoBraking = true;

    /// <summary>Looks for a new path when its surface has been rebuilt.</summary>
    [Saved] public bool AutoRepath = true;

    /// <summary>Goes round others in its way, but not round those with a higher number.</summary>
    [Saved] public bool AvoidsOthers = true;

    [Saved] public int AvoidancePriority = 50;

    private readonly List<Vector3> corners = [];
    private NavigationSurface? surface;
    private Vector3? destination;
    private Vector3 wanted; // where it was sent to
    private int nextCorner;

    /// <summary>True to stand still without forgetting the path.</summary>
    [NotSaved] public bool IsStopped { get; set; }

    public bool IsOnSurface => ActiveAndEnabled && FindSurface(out _) != null;
    public bool HasPath => corners.Count > 0;

    /// <summary>
    /// The path from its start to its end. If the goal can't be reached and no place is nearer to it, both are the agent's own
    /// place.
    /// </summary>
    public IReadOnlyList<Vector3> Corners => corners;

    /// <summary>It stands at the end of its path, as near to its goal as it can get.</summary>
    public bool IsAtEnd => HasPath && Flat(corners[^1] - Transform.Position).Length() <= Arrival;

    /// <summary>The goal, even if it can't be reached. Without a goal it is the agent's own place.</summary>
    public Vector3 Destination => destination ?? Transform.Position;

    /// <summary>The velocity at which it wants to move now.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>A place a little further on its way.</summary>
    public Vector3 NextPosition { get; private set; }

    /// <summary>Finds a path at once. False if the agent stands on no surface, or the place is not near one.</summary>
    public bool SetDestination(Vector3 place)
    {
        if (!ActiveAndEnabled || FindSurface(out int start) is not { } found) return false;
        int goal = found.FindCell(place, GoalReach);
        if (goal < 0) return false;

        surface = found;
        var position = Transform.Position;
        // Sliding along obstacles, an agent can end up in a gap that no path reaches.
        if (found.FindCell(position, found.ThinnestWall, connectedTo: goal) is var better and >= 0) start = better;
        var end = found.IsOpen(place) ? place : found.MiddleOf(goal);
        destination = end;
        wanted = place;
        if (!found.IsConnected(start, goal))
        {
            goal = found.FindNearestInAreaOf(start, end);
            end = found.MiddleOf(goal);
            if (goal == start || Flat(end - position).Length() <= Math.Max(StoppingDistance, Arrival)) end = position;
        }
        nextCorner = 1;
        if (end != position) PathSearch.Find(found, start, goal, position, end, corners);
        else
        {
            corners.Clear();
            corners.Add(position);
            corners.Add(position);
        }
        return true;
    }

    public void ResetPath()
    {
        corners.Clear();
        destination = null;
        Velocity = Vector3.Zero;
    }

    /// <summary>
    /// To be called when its object has been moved to another place. It forgets its path. False if there is no surface.
    /// </summary>
    public bool Warp(Vector3 place)
    {
        Transform.Position = place;
        ResetPath();
        return IsOnSurface;
    }

    protected internal override void OnEnabled()
    {
        All.Add(this);
        NextPosition = Transform.Position;
    }

    protected internal override void OnDisabled()
    {
        All.Remove(this);
        ResetPath();
    }

    internal static void StepAll()
    {
        foreach (var agent in All) agent.Step();
    }

    internal void OnSurfaceBuilt(NavigationSurface built)
    {
        if (AutoRepath && HasPath && FindSurface(out _) == built) SetDestination(wanted);
    }

    private void Step()
    {
        var position = Transform.Position;
        var velocity = IsStopped || !HasPath ? Vector3.Zero : Steer(position);
        float speed = Math.Min(velocity.Length(), Velocity.Length() + Acceleration * Time.FixedDelta);
        Velocity = Vectors.Normalize(velocity) * speed;
        if (velocity == Vector3.Zero) NextPosition = position;
        if (HasPath) StandOnGround(position);
    }

    private Vector3 Steer(Vector3 position)
    {
        while (nextCorner < corners.Count - 1 && (Flat(corners[nextCorner] - position).Length() < Arrival
            || (surface != null && surface.IsClear(position, corners[nextCorner + 1])))) nextCorner++;

        var way = Flat(corners[nextCorner] - position);
        float distance = way.Length();
        bool isLast = nextCorner == corners.Count - 1;
        if (isLast && (distance <= Arrival || Vector3.Distance(wanted, position) <= StoppingDistance))
        {
            corners.Clear();
            return Vector3.Zero;
        }
        way /= distance;
        NextPosition = position + way * Math.Min(distance, LookAhead);
        float speed = isLast && AutoBraking ? Math.Min(Speed, MathF.Sqrt(2 * Acceleration * distance)) : Speed;
        return (AvoidsOthers ? GoRoundOthers(position, way) : way) * speed;
    }

    // Always the same side, so that two agents who meet head-on pass each other.
    private Vector3 GoRoundOthers(Vector3 position, Vector3 way)
    {
        float aside = 0;
        foreach (var other in All)
        {
            if (ReferenceEquals(other, this) || other.AvoidancePriority > AvoidancePriority) continue;
            var toOther = Flat(other.Transform.Position - position);
            float distance = toOther.Length();
            if (distance < WideOfOthers && Vector3.Dot(toOther, way) > 0.7f * distance) aside = Math.Max(aside, 1 - distance / WideOfOthers);
        }
        return aside == 0 ? way : Vector3.Normalize(way + new Vector3(way.Z, 0, -way.X) * aside * 2);
    }

    private void StandOnGround(Vector3 position)
    {
        if (!Physics.RayCast(position + Vector3.UnitY, -Vector3.UnitY, out var ground, 2, Navigation.GroundLayers)) return;
        if (MathF.Abs(ground.Point.Y - position.Y) > 1e-3f) Transform.Position = position with { Y = ground.Point.Y };
    }

    // Of several surfaces the one with the nearest centre, because it reaches furthest around the agent.
    private NavigationSurface? FindSurface(out int cell)
    {
        NavigationSurface? best = null;
        cell = -1;
        float shortest = float.MaxValue;
        var position = Transform.Position;
        foreach (var candidate in NavigationSurface.All)
        {
            if (candidate.AgentType != AgentType || candidate.FindCell(position, StartReach) is var found && found < 0) continue;
            float distance = Flat(candidate.Middle - position).LengthSquared();
            if (distance < shortest)
            {
                best = candidate;
                cell = found;
                shortest = distance;
            }
        }
        return best;
    }

    private static Vector3 Flat(Vector3 way) => way with { Y = 0 };
}
