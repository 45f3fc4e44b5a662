namespace Game.Content;

/// <summary>
/// The ground of a stage: what grows where, and the triangles of the land. The noise is the same for all stages; coast,
/// paths and the share of sand are a stage's own.
/// </summary>
public sealed partial class Island(Coast coast, float sandy = 0.62f)
{
    public readonly record struct Path(Vector2 From, Vector2 To, float Width);

    private const float Side = 0.75f, Bend = 2.6f;
    private static readonly Vector2 patches = new(57, 105); // moves the noise so that sand lies where the stages need it

    public readonly List<Path> Paths = [];

    /// <summary>Strips where grass grows whatever the stage's share of sand.</summary>
    public readonly List<Path> Meadows = [];

    /// <summary>Lays a path in a smooth curve through these places.</summary>
    public void AddTrail(float width, params Vector2[] through)
    {
        var last = through[0];
        foreach (var next in Coast.Curve(through, closed: false))
        {
            if (next != last) Paths.Add(new Path(last, next, width));
            last = next;
        }
    }

    /// <summary>Above 0 where grass grows: away from the water, from sandy patches and from paths.</summary>
    public float Grass(Vector2 p) => Grass(p, coast.Inland(p));

    private float Grass(Vector2 p, float inland)
    {
        // Without this, edges would run straight for many steps. Paths bend less, because they lead past things.
        var bent = p + Bend * new Vector2(Noise(p + new Vector2(71, 13), 2.9f) - 0.5f, Noise(p + new Vector2(29, 83), 2.9f) - 0.5f);
        float n = Noise(bent + patches, 6), grass = Lower(inland - 3.4f + 2.5f * (n - 0.5f), 7 * (sandy - n));
        foreach (var strip in Meadows) grass = -Lower(-grass, Coast.ToLine(bent, strip.From, strip.To) - strip.Width * (0.8f + 0.4f * Noise(p, 2.4f)));
        foreach (var path in Paths)
        {
            // A path that is narrower than the triangles would have gaps.
            float width = MathF.Max(path.Width, 0.6f) * (1 + 0.4f * (Noise(p + new Vector2(37), 2.4f) - 0.5f));
            grass = Lower(grass, Coast.ToLine(Vector2.Lerp(p, bent, 0.4f), path.From, path.To) - width);
        }
        return grass;
    }

    /// <summary>
    /// The lower one of two values, with a soft passage, so that meadows have round corners. Of negated values, the higher one.
    /// </summary>
    private static float Lower(float a, float b)
    {
        const float soft = 0.7f;
        float near = MathF.Max(soft - MathF.Abs(a - b), 0) / soft;
        return MathF.Min(a, b) - near * near * soft / 4;
    }

    public static float Noise(Vector2 p, float cell)
    {
        p /= cell;
        float x = MathF.Floor(p.X), y = MathF.Floor(p.Y), u = p.X - x, v = p.Y - y;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        float low = Spot(x, y) + (Spot(x + 1, y) - Spot(x, y)) * u, high = Spot(x, y + 1) + (Spot(x + 1, y + 1) - Spot(x, y + 1)) * u;
        return low + (high - low) * v;
    }

    private static float Spot(float x, float y)
    {
        uint hash = unchecked((uint)(int)x * 0x9E3779B1u ^ (uint)(int)y * 0x85EBCA77u);
        hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
        return ((hash ^ hash >> 12) & 0xffff) / 65535f;
    }
}
