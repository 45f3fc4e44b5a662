namespace Engine;

/// <summary>Heights of the ground, measured by rays when first asked for and kept until some ground changes.</summary>
internal static class GroundHeights
{
    private const float Spacing = 2 * Navigation.CellSize; // cells share a measure by fours
    private const int TileSide = 32;
    private const float Top = 500;

    // Maximum height difference between neighbouring measurements that agents can climb.
    private const float Steepest = 0.5f;

    private static readonly Dictionary<(int, int), float[]> tiles = [];

    // Neighbouring cells are mostly requested together.
    private static (int, int) lastPlace;
    private static float[]? lastTile;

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
        var place = (column >> 5, row >> 5);
        if (lastTile is null || place != lastPlace)
        {
            if (!tiles.TryGetValue(place, out lastTile)) tiles[place] = lastTile = Measure(column >> 5, row >> 5);
            lastPlace = place;
        }
        return lastTile[(row & 31) * TileSide + (column & 31)];
    }

    private static float[] Measure(int tileX, int tileZ)
    {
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
        return tile;
    }
}
