using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// The part of the grid around an object, for one kind of agents. It shows the obstacles at the time of the last
/// <see cref="Build"/>, which is quick enough to follow a moving object.
/// </summary>
public sealed partial class NavigationSurface : Component
{
    internal static List<NavigationSurface> All { get; private set; } = [];

    private static readonly List<IDynamicTreeProxy> near = [];
    private static readonly HashSet<Collider> done = [];
    private static readonly List<Collider> below = [];
    private static readonly List<int> candidates = [];

    [Saved] public int AgentType;

    /// <summary>The layers whose solid colliders may be in the way; those of the ground never are.</summary>
    [Saved] public int LayerMask = ~0;

    [Saved] public Vector3 Size = new(20, 4, 20);
    [Saved] public Vector3 Center;

    private int left, bottom, width, depth;
    private float agentRadius;
    private bool[] free = [];
    private readonly ConnectedAreas areas = new();

    /// <summary>Bounds of the grid at the last build.</summary>
    internal Vector3 Middle => new((left + width / 2f) * Navigation.CellSize, 0, (bottom + depth / 2f) * Navigation.CellSize);

    internal int Width => width;

    /// <summary>Free cells on both sides of a wall are always further apart than this.</summary>
    internal float ThinnestWall => 2 * agentRadius;

    internal int CellCount => width * depth;

    /// <summary>Measures the obstacles again. Agents on it keep going, on new paths where they need some.</summary>
    public void Build()
    {
        if (Navigation.FindType(AgentType) is not { } agent)
        {
            width = depth = 0;
            return;
        }
        agentRadius = agent.Radius;
        var middle = Transform.Position + Center;
        left = Navigation.ToCell(middle.X - Size.X / 2);
        bottom = Navigation.ToCell(middle.Z - Size.Z / 2);
        (width, depth) = MakeRoom();

        PhysicsWorld.FollowObjects();
        for (int row = 0; row < depth; row++) GroundHeights.CopyGround(left, bottom + row, free.AsSpan(row * width, width));
        ApplyModifiers(agent);
        BlockObstacles(agent, middle);
        areas.Find(free, width, depth);
        // Otherwise destroyed colliders would stay in memory.
        near.Clear();
        below.Clear();
        done.Clear();

        foreach (var walker in NavigationAgent.All)
            if (walker.AgentType == AgentType) walker.OnSurfaceBuilt(this);
    }

    /// <summary>Makes room for the grid. Returns its width and depth in cells.</summary>
    private (int Width, int Depth) MakeRoom()
    {
        int columns = Math.Max((int)(Size.X / Navigation.CellSize), 1), rows = Math.Max((int)(Size.Z / Navigation.CellSize), 1);
        if (free.Length < columns * rows) free = new bool[columns * rows];
        areas.MakeRoom(rows);
        PathSearch.MakeRoom(columns * rows);
        return (columns, rows);
    }

    protected internal override void OnEnabled() => All.Add(this);
    protected internal override void OnDisabled() => All.Remove(this);

    /// <summary>
    /// The cell at a place, or the nearest free one within <paramref name="reach"/> from it; -1 without any. It may be asked
    /// to be connected to another.
    /// </summary>
    internal int FindCell(Vector3 place, float reach, int connectedTo = -1)
    {
        int x = Navigation.ToCell(place.X) - left, z = Navigation.ToCell(place.Z) - bottom;
        int area = connectedTo < 0 ? -1 : areas.AreaOf(connectedTo);
        if (IsFree(x, z) && (area < 0 || areas.AreaOf(z * width + x) == area)) return z * width + x;
        int best = -1, rings = (int)(reach / Navigation.CellSize) + 1;
        float shortest = reach * reach;
        for (int row = Math.Max(z - rings, 0); row <= Math.Min(z + rings, depth - 1); row++)
            for (int column = Math.Max(x - rings, 0); column <= Math.Min(x + rings, width - 1); column++)
            {
                int cell = row * width + column;
                if (free[cell] && (area < 0 || areas.AreaOf(cell) == area)) Prefer(cell, place, ref best, ref shortest);
            }
        return best;
    }

    /// <summary>The cell that can be reached from another and lies nearest to a place.</summary>
    internal int FindNearestInAreaOf(int from, Vector3 place)
    {
        int best = from;
        float shortest = float.MaxValue;
        areas.GetNearest(areas.AreaOf(from), Navigation.ToCell(place.X) - left, candidates);
        foreach (int cell in candidates) Prefer(cell, place, ref best, ref shortest);
        return best;
    }

    internal bool IsConnected(int a, int b) => areas.AreaOf(a) is var area and >= 0 && areas.AreaOf(b) == area;
    internal bool IsFree(int x, int z) => x >= 0 && z >= 0 && x < width && z < depth && free[z * width + x];

    /// <summary>
    /// Whether the cell at a place is free with all around it: then it can be reached to the point, not just to its middle.
    /// </summary>
    internal bool IsOpen(Vector3 place)
    {
        int x = Navigation.ToCell(place.X) - left, z = Navigation.ToCell(place.Z) - bottom;
        for (int i = 0; i < 9; i++)
            if (!IsFree(x - 1 + i % 3, z - 1 + i / 3)) return false;
        return true;
    }

    internal Vector3 MiddleOf(int cell)
    {
        int x = left + cell % width, z = bottom + cell / width;
        return new Vector3(Navigation.MiddleOf(x), GroundHeights.UnderCell(x, z), Navigation.MiddleOf(z));
    }

    /// <summary>
    /// Whether all cells on the straight way between two places are free. The first doesn't count: an agent that touches a wall leaves its cell.
    /// </summary>
    internal bool IsClear(Vector3 from, Vector3 to)
    {
        float x = from.X / Navigation.CellSize - left, z = from.Z / Navigation.CellSize - bottom;
        float endX = to.X / Navigation.CellSize - left, endZ = to.Z / Navigation.CellSize - bottom;
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(z);
        int steps = Math.Abs((int)MathF.Floor(endX) - column) + Math.Abs((int)MathF.Floor(endZ) - row);
        float wayX = endX - x, wayZ = endZ - z;
        int stepX = wayX < 0 ? -1 : 1, stepZ = wayZ < 0 ? -1 : 1;
        // Shares of the way to the next upright and level line of the grid.
        float perX = wayX == 0 ? float.MaxValue : MathF.Abs(1 / wayX), perZ = wayZ == 0 ? float.MaxValue : MathF.Abs(1 / wayZ);
        float toX = wayX == 0 ? float.MaxValue : (wayX < 0 ? x - column : column + 1 - x) * perX;
        float toZ = wayZ == 0 ? float.MaxValue : (wayZ < 0 ? z - row : row + 1 - z) * perZ;
        for (; steps > 0; steps--)
        {
            if (toX < toZ) (column, toX) = (column + stepX, toX + perX);
            else (row, toZ) = (row + stepZ, toZ + perZ);
            if (!IsFree(column, row)) return false;
        }
        return true;
    }

    private void Prefer(int cell, Vector3 place, ref int best, ref float shortest)
    {
        float x = Navigation.MiddleOf(left + cell % width) - place.X, z = Navigation.MiddleOf(bottom + cell / width) - place.Z;
        if (x * x + z * z >= shortest) return;
        shortest = x * x + z * z;
        best = cell;
    }

    private void ApplyModifiers(AgentType agent)
    {
        foreach (var modifier in NavigationModifier.All)
        {
            if (!modifier.AgentTypes.Contains(AgentType)) continue;
            modifier.Owner.GetAllInChildren(below);
            foreach (var collider in below)
                if (collider.IsOn && done.Add(collider) && modifier.Blocks) Block(collider, agent);
        }
    }

    private void BlockObstacles(AgentType agent, Vector3 middle)
    {
        var half = Size / 2 + new Vector3(agent.Radius + Navigation.CellSize);
        PhysicsWorld.World.DynamicTree.Query(near, new JBoundingBox((middle - half).ToJitter(), (middle + half).ToJitter()));
        int layers = LayerMask & ~Navigation.GroundLayers;
        foreach (var proxy in near)
        {
            var collider = ((IColliderShape)proxy).Collider;
            // Moving bodies are avoided while walking and ignored by the path search.
            if (collider.IsTrigger || collider.Rigid is { IsKinematic: false } || (layers >> collider.Owner.Layer & 1) == 0) continue;
            if (done.Add(collider)) Block(collider, agent);
        }
    }

    private void Block(Collider collider, AgentType agent) =>
        Footprint.Of(collider, agent).Block(free.AsSpan(0, CellCount), left, bottom, width, depth);
}
