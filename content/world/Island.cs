namespace Game.Content;

/// <summary>
/// The ground of a stage: where the shore runs, what grows where, and the triangles of land and sea. Shore and
/// noise are the same for all stages; paths and the share of sand are a stage's own.
/// </summary>
public sealed partial class Island(float sandy = 0.62f)
{
    public readonly record struct Path(Vector2 From, Vector2 To, float Width);

    public const float SeaLevel = -0.32f;

    // So far inland the ground is flat.
    private const float Beach = 1.25f;

    private const float Side = 0.75f;
    private static readonly Vector2 patches = new(57, 105); // puts sand where the stages want it
    private static readonly Vector2[] shore = Shoreline();

    public readonly List<Path> Paths = [];

    /// <summary>Strips where grass grows whatever the stage's share of sand.</summary>
    public readonly List<Path> Meadows = [];

    /// <summary>Lays a path in a smooth curve through these places.</summary>
    public void AddTrail(float width, params ReadOnlySpan<Vector2> through)
    {
        const int pieces = 6;
        var last = through[0];
        for (int i = 0; i + 1 < through.Length; i++)
        {
            Vector2 a = through[i], b = through[i + 1];
            // At each place the way leads on as it does from the one before to the one after.
            Vector2 leave = (b - through[Math.Max(i - 1, 0)]) / 2, arrive = (through[Math.Min(i + 2, through.Length - 1)] - a) / 2;
            for (int k = 1; k <= pieces; k++)
            {
                float t = (float)k / pieces, u = t * t, v = u * t;
                var next = (2 * v - 3 * u + 1) * a + (v - 2 * u + t) * leave + (3 * u - 2 * v) * b + (v - u) * arrive;
                Paths.Add(new Path(last, next, width));
                last = next;
            }
        }
    }

    /// <summary>Distance inland from the shoreline, negative in the water.</summary>
    public static float Inland(Vector2 p)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < shore.Length; i++)
            nearest = MathF.Min(nearest, ToLine(p, shore[i], shore[(i + 1) % shore.Length]));
        return p.Length() < Reach(MathF.Atan2(p.X, p.Y)) ? nearest : -nearest;
    }

    public static float Height(float inland) => inland >= Beach ? 0 : 0.262f * (inland - Beach);

    /// <summary>Above 0 where grass grows: away from the water, from sandy patches and from paths.</summary>
    public float Grass(Vector2 p) => Grass(p, Inland(p));

    private float Grass(Vector2 p, float inland)
    {
        float n = Noise(p + patches, 6), grass = Lower(inland - 3.4f + 2.5f * (n - 0.5f), 7 * (sandy - n));
        foreach (var strip in Meadows) grass = -Lower(-grass, ToLine(p, strip.From, strip.To) - strip.Width * (0.8f + 0.4f * Noise(p, 2.4f)));
        foreach (var path in Paths)
        {
            // Narrower than the triangles, it would fall to pieces.
            float width = MathF.Max(path.Width, 0.6f) * (1 + 0.4f * (Noise(p + new Vector2(37), 2.4f) - 0.5f));
            grass = Lower(grass, ToLine(p, path.From, path.To) - width);
        }
        return grass;
    }

    /// <summary>The lower one of two values, with a soft passage, so that meadows have round corners. Of negated values, the higher one.</summary>
    private static float Lower(float a, float b)
    {
        const float soft = 0.7f;
        float near = MathF.Max(soft - MathF.Abs(a - b), 0) / soft;
        return MathF.Min(a, b) - near * near * soft / 4;
    }

    /// <summary>Rings round the shore, from just under the sand to the horizon. Corner colours carry the distance from the shoreline.</summary>
    public static (Vector3[] Points, float[] Shore, int[] Triangles) Sea()
    {
        const int spokes = 200;
        float[] rings = [-1.6f, -0.6f, 0, 0.5f, 1, 1.7f, 2.6f, 4, 6, 9, 14, 22, 40, 90, 260, 800];
        var points = new Vector3[rings.Length * spokes];
        var distances = new float[points.Length];
        var triangles = new List<int>();
        for (int i = 0; i < rings.Length; i++)
        {
            for (int j = 0; j < spokes; j++)
            {
                float angle = MathF.Tau * j / spokes, radius = Reach(angle) + rings[i];
                points[i * spokes + j] = new Vector3(MathF.Sin(angle) * radius, SeaLevel, MathF.Cos(angle) * radius);
                distances[i * spokes + j] = rings[i];
                if (i == 0) continue;
                int next = (j + 1) % spokes, a = (i - 1) * spokes + j, b = (i - 1) * spokes + next, c = i * spokes + j, d = i * spokes + next;
                triangles.AddRange([a, c, d, a, d, b]);
            }
        }
        return (points, distances, [.. triangles]);
    }

    /// <summary>Where the flat land ends and the beach begins to sink.</summary>
    public static Vector2[] Outline()
    {
        var outline = new Vector2[144];
        for (int i = 0; i < outline.Length; i++)
        {
            float angle = MathF.Tau * i / outline.Length, reach = Reach(angle);
            var way = new Vector2(MathF.Sin(angle), MathF.Cos(angle));
            while (Inland(way * reach) < Beach) reach -= 0.02f;
            outline[i] = way * reach;
        }
        return outline;
    }

    /// <summary>The flat land in few triangles, as something to stand on.</summary>
    public static (Vector3[] Points, int[] Triangles) Floor()
    {
        var outline = Outline();
        var triangles = new List<int>();
        for (int i = 0; i < outline.Length; i++) triangles.AddRange([0, 1 + i, 1 + (i + 1) % outline.Length]);
        return ([default, .. outline.Select(static corner => new Vector3(corner.X, 0, corner.Y))], [.. triangles]);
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

    private static float Reach(float a)
    {
        float s = MathF.Pow(MathF.Abs(MathF.Sin(a) / 30), 2.6f), c = MathF.Pow(MathF.Abs(MathF.Cos(a) / 20), 2.6f);
        return MathF.Pow(s + c, -1 / 2.6f)
            * (1 + 0.056f * (MathF.Sin(3 * a + 2.2f) + 0.6f * MathF.Sin(5 * a + 5.06f) + 0.45f * MathF.Sin(9 * a + 9.02f)));
    }

    private static Vector2[] Shoreline()
    {
        var line = new Vector2[240];
        for (int i = 0; i < line.Length; i++)
        {
            float a = MathF.Tau * i / line.Length;
            line[i] = new Vector2(MathF.Sin(a), MathF.Cos(a)) * Reach(a);
        }
        return line;
    }

    private static float ToLine(Vector2 p, Vector2 a, Vector2 b)
    {
        var line = b - a;
        float square = line.LengthSquared(), t = square > 0 ? Math.Clamp(Vector2.Dot(p - a, line) / square, 0, 1) : 0;
        return Vector2.Distance(p, a + line * t);
    }
}
