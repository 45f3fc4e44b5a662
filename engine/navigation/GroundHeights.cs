using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Heights of the ground, measured when first asked for and kept until some ground changes.</summary>
internal static partial class GroundHeights
{
    private const float Spacing = 2 * Navigation.CellSize; // cells share a measure by fours
    private const int TileSide = 32;
    private const float Top = 500, Tolerance = 1e-3f;

    // Maximum height difference between neighbouring measurements that agents can climb.
    private const float Steepest = 0.5f;

    private static Dictionary<(int, int), Tile> tiles = new(256);

    private static readonly Tile nothing = new(Filled(float.NaN, TileSide * TileSide), new bool[Tile.Cells * Tile.Cells]);
    private static readonly List<IDynamicTreeProxy> near = [];

    // Neighbouring cells are mostly requested together.
    private static (int, int) lastPlace;
    private static Tile? lastTile;

    /// <summary>Heights by measure, and by cell whether there is ground to walk on.</summary>
    private sealed record Tile(float[] Heights, bool[] HasGround)
    {
        public const int Cells = 2 * TileSide;
    }

    public static void Forget()
    {
        tiles.Clear();
        lastTile = null;
    }

    /// <summary>Height under the middle of a cell; NaN where there is no ground or it is too steep.</summary>
    public static float UnderCell(int x, int z)
    {
        // Arithmetic shifts round down, also below zero.
        int column = x >> 1, row = z >> 1;
        return GetTile(column >> 5, row >> 5).Heights[(row & 31) * TileSide + (column & 31)];
    }

    /// <summary>Tells for a row of cells where there is ground to walk on.</summary>
    public static void CopyGround(int x, int z, Span<bool> cells)
    {
        while (cells.Length > 0)
        {
            int from = x & Tile.Cells - 1, count = Math.Min(Tile.Cells - from, cells.Length);
            GetTile(x >> 6, z >> 6).HasGround.AsSpan((z & Tile.Cells - 1) * Tile.Cells + from, count).CopyTo(cells);
            cells = cells[count..];
            x += count;
        }
    }

    private static Tile GetTile(int x, int z)
    {
        if (lastTile is not null && (x, z) == lastPlace) return lastTile;
        lastPlace = (x, z);
        if (!tiles.TryGetValue(lastPlace, out lastTile)) tiles[lastPlace] = lastTile = Measure(x, z);
        return lastTile;
    }

    private static Tile Measure(int tileX, int tileZ)
    {
        // One extra measure on each side, for the slope at the edges.
        const int side = TileSide + 2;
        float left = (tileX * TileSide - 0.5f) * Spacing, bottom = (tileZ * TileSide - 0.5f) * Spacing;
        FindGround(left, bottom, (side - 1) * Spacing);
        if (near.Count == 0) return nothing;

        // Each shape is asked only at the measures above it: thousands of rays through the whole world would hold up a frame.
        var heights = Filled(float.NaN, side * side);
        foreach (var proxy in near)
        {
            var shape = (RigidBodyShape)proxy;
            var box = shape.WorldBoundingBox;
            int lastColumn = Last(box.Max.X - left), lastRow = Last(box.Max.Z - bottom);
            for (int row = First(box.Min.Z - bottom); row <= lastRow; row++)
                for (int column = First(box.Min.X - left); column <= lastColumn; column++)
                {
                    var from = new JVector(left + column * Spacing, Top, bottom + row * Spacing);
                    ref float height = ref heights[row * side + column];
                    if (shape.RayCast(from, -JVector.UnitY, out _, out float depth) && !(Top - depth <= height)) height = Top - depth;
                }
        }

        near.Clear();

        var tile = new float[TileSide * TileSide];
        for (int i = 0; i < tile.Length; i++)
        {
            int at = (i / TileSide + 1) * side + i % TileSide + 1;
            tile[i] = IsSteep(at - 1) || IsSteep(at + 1) || IsSteep(at - side) || IsSteep(at + side) ? float.NaN : heights[at];

            bool IsSteep(int beside) => MathF.Abs(heights[beside] - heights[at]) > Steepest;
        }
        var hasGround = new bool[Tile.Cells * Tile.Cells];
        for (int i = 0; i < hasGround.Length; i++) hasGround[i] = !float.IsNaN(tile[i / Tile.Cells / 2 * TileSide + i % Tile.Cells / 2]);
        return new Tile(tile, hasGround);

        static int First(float place) => Math.Max((int)MathF.Ceiling((place - Tolerance) / Spacing), 0);
        static int Last(float place) => Math.Min((int)MathF.Floor((place + Tolerance) / Spacing), side - 1);
    }

    private static void FindGround(float left, float bottom, float side)
    {
        PhysicsWorld.FollowObjects();
        PhysicsWorld.World.DynamicTree.Query(near, new JBoundingBox(new(left, -Top, bottom), new(left + side, Top, bottom + side)));
        near.RemoveAll(static proxy => ((IColliderShape)proxy).Collider is var collider
            && (collider.IsTrigger || (Navigation.GroundLayers >> collider.Owner.Layer & 1) == 0));
    }

    private static float[] Filled(float value, int count)
    {
        var heights = new float[count];
        Array.Fill(heights, value);
        return heights;
    }
}
