namespace Game.Content;

/// <summary>Finds the pixels of a picture that triangles cover, and the nearest triangle of each.</summary>
internal sealed class Raster(int width, int height)
{
    /// <summary>For each covered pixel, the shares of the triangle's second and third corner.</summary>
    public delegate void Pixel(int at, float second, float third);

    /// <summary>The nearness of each pixel, row by row from the upper left corner. 0 where there is nothing.</summary>
    private readonly float[] near = new float[width * height];

    public float Near(int x, int y) => near[y * width + x];

    /// <summary>
    /// Corners are pixels across and down, and their nearness, which must be even on the picture: 1 / distance in
    /// perspective.
    /// </summary>
    /// <param name="covers">Hides triangles behind it.</param>
    public void Fill(Vector3 a, Vector3 b, Vector3 c, bool covers, Pixel draw)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-4f) return;
        int left = (int)Math.Clamp(MathF.Min(a.X, MathF.Min(b.X, c.X)), 0, width), right = (int)Math.Clamp(MathF.Max(a.X, MathF.Max(b.X, c.X)), -1, width - 1);
        int top = (int)Math.Clamp(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), 0, height), bottom = (int)Math.Clamp(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)), -1, height - 1);
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                float px = x + 0.5f - a.X, py = y + 0.5f - a.Y;
                float v = (px * (c.Y - a.Y) - py * (c.X - a.X)) / area, w = ((b.X - a.X) * py - (b.Y - a.Y) * px) / area;
                if (v < 0 || w < 0 || v + w > 1) continue;
                int at = y * width + x;
                float depth = a.Z + v * (b.Z - a.Z) + w * (c.Z - a.Z);
                if (depth <= near[at]) continue;
                if (covers) near[at] = depth;
                draw?.Invoke(at, v, w);
            }
        }
    }
}
