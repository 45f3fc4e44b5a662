using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Heights of the ground, measured by rays when first asked for and kept until some ground changes.</summary>
internal static class GroundHeights
{
    private const float Spacing = 2 * Navigation.CellSize; // cells share a measure by fours
    private const int TileSide = 32;
    private const float Top = 500;

    // Maximum height difference between neighbouring measurements that agents can climb.
    private const float Steepest = 0.5f;

    private static readonly Dictionary<(int, int), Tile> tiles = [];

    private static readonly Tile nothing = new(Filled(float.NaN), new bool[Tile.Cells * Tile.Cells]);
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
        if (!IsAnyGroundIn(tileX, tileZ)) return nothing;
        // One extra cell on each side, to measure the slope at the edges.
        const int side = TileSide + 2;
        var heights = new float[side * side];
        for (int i = 0; i < heights.Length; i++)
        {
            var from = new Vector3(
                (tileX * TileSide + i % side - 0.5f) * Spacing, Top, (tileZ * TileSide + i / side - 0.5f) * Spacing);
            heights[i] = Physics.RayCast(from, -Vector3.UnitY, out var hit, 2 * Top, Navigation.GroundLayers) ? hit.Point.Y : float.NaN;
        }
        var tile = new float[TileSide * TileSide];
        for (int i = 0; i < tile.Length; i++)
        {
            int at = (i / TileSide + 1) * side + i % TileSide + 1;
            tile[i] = heights[at];
            foreach (int beside in new[] { at - 1, at + 1, at - side, at + side })
                if (MathF.Abs(heights[beside] - heights[at]) > Steepest) tile[i] = float.NaN;
        }
        var hasGround = new bool[Tile.Cells * Tile.Cells];
        for (int i = 0; i < hasGround.Length; i++) hasGround[i] = !float.IsNaN(tile[i / Tile.Cells / 2 * TileSide + i % Tile.Cells / 2]);
        return new Tile(tile, hasGround);
    }

    private static bool IsAnyGroundIn(int tileX, int tileZ)
    {
        const float side = TileSide * Spacing;
        near.Clear();
        PhysicsWorld.World.DynamicTree.Query(near, new JBoundingBox(new(tileX * side, -Top, tileZ * side), new((tileX + 1) * side, Top, (tileZ + 1) * side)));
        return near.Exists(static proxy => (Navigation.GroundLayers >> ((IColliderShape)proxy).Collider.Owner.Layer & 1) != 0);
    }

    private static float[] Filled(float value)
    {
        var heights = new float[TileSide * TileSide];
        Array.Fill(heights, value);
        return heights;
    }
}
