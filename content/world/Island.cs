namespace Game.Content;

/// <summary>
/// The ground of a stage: where the shore runs, what grows where, and the triangles of land and sea. Shore and
/// noise are the same for all stages; paths and the share of sand are a stage's own.
/// </summary>
public sealed class Island(float sandy = 0.62f)
{
    public readonly record struct Path(Vector2 From, Vector2 To, float Width);

    public const float SeaLevel = -0.32f;

    private const float Side = 0.75f;
    private static readonly Vector2 patches = new(57, 105); // puts sand where the stages want it
    private static readonly Vector2[] shore = Shoreline();

    public readonly List<Path> Paths = [];

    /// <summary>Distance inland from the shoreline, negative in the water.</summary>
    public static float Inland(Vector2 p)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < shore.Length; i++)
            nearest = MathF.Min(nearest, ToLine(p, shore[i], shore[(i + 1) % shore.Length]));
        return p.Length() < Reach(MathF.Atan2(p.X, p.Y)) ? nearest : -nearest;
    }

    public static float Height(float inland) => inland >= 1.25f ? 0 : 0.262f * (inland - 1.25f);

    /// <summary>Above 0 where grass grows: away from the water, from sandy patches and from paths.</summary>
    public float Grass(Vector2 p) => Grass(p, Inland(p));

    private float Grass(Vector2 p, float inland)
    {
        float n = Noise(p + patches, 6), grass = MathF.Min(inland - 3.4f + 2.5f * (n - 0.5f), 7 * (sandy - n));
        foreach (var path in Paths)
        {
            float width = path.Width * (1 + 0.5f * (Noise(p + new Vector2(37), 2.4f) - 0.5f) * 2);
            grass = MathF.Min(grass, ToLine(p, path.From, path.To) - width);
        }
        return grass;
    }

    /// <summary>The land within a distance of a point; the whole island without one.</summary>
    public Model Ground(Vector2 center = default, float radius = float.MaxValue)
    {
        var model = new Model();
        float row = Side * MathF.Sqrt(3) / 2;
        var random = new Random(7);
        int columns = (int)(36 / Side), rows = (int)(26 / row);
        var points = new Vector2[2 * columns + 1, 2 * rows + 1];
        for (int j = 0; j <= 2 * rows; j++)
        {
            for (int i = 0; i <= 2 * columns; i++)
            {
                var p = new Vector2((i - columns + 0.5f * (j & 1)) * Side, (j - rows) * row);
                p += new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * (2 * 0.13f);
                points[i, j] = Vector2.Distance(p, center) < radius + 2 ? Pull(p) : p;
            }
        }
        for (int j = 0; j < 2 * rows; j++)
        {
            for (int i = 0; i < 2 * columns; i++)
            {
                Vector2 a = points[i, j], b = points[i + 1, j], c = points[i, j + 1], d = points[i + 1, j + 1];
                if ((j & 1) == 0)
                {
                    Triangle(a, c, b);
                    Triangle(b, c, d);
                }
                else
                {
                    Triangle(a, c, d);
                    Triangle(a, d, b);
                }
            }
        }
        return model;

        void Triangle(Vector2 a, Vector2 b, Vector2 c)
        {
            var middle = (a + b + c) / 3;
            if (Vector2.Distance(middle, center) > radius) return;
            float inland = Inland(middle);
            if (inland < -4.5f) return;
            var color = (ColorAt(middle, inland, a, b, c) * (1 + 0.03f * (random.NextSingle() * 2 - 1))).WithAlpha(1);
            Vector3 p = Stand(a), q = Stand(b), r = Stand(c);
            var normal = Vectors.Normalize(Vector3.Cross(q - p, r - p));
            foreach (var corner in (ReadOnlySpan<Vector3>)[p, q, r]) model.Corners.Add(new Model.Corner(corner, normal, color, false, 0));
        }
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

    /// <summary>The land in few triangles, as something to stand on.</summary>
    public static (Vector3[] Points, int[] Triangles) Floor()
    {
        const int spokes = 72;
        var points = new Vector3[1 + 2 * spokes];
        var triangles = new List<int>();
        for (int i = 0; i < spokes; i++)
        {
            float angle = MathF.Tau * i / spokes, reach = Reach(angle);
            var way = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle));
            points[1 + i] = way * (reach - 1.3f);
            points[1 + spokes + i] = way * (reach + 1.3f) + new Vector3(0, Height(-1.3f), 0);
            int a = 1 + i, b = 1 + (i + 1) % spokes, c = a + spokes, d = b + spokes;
            triangles.AddRange([0, a, b, a, c, d, a, d, b]);
        }
        return (points, [.. triangles]);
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

    private static readonly Color mossd = Palette.Get("mossd"), mossl = Palette.Get("mossl"), path = Palette.Get("path"),
        sandl = Palette.Get("sandl"), wet = Palette.Get("wet"), sand = Palette.Get("sand");

    private Color ColorAt(Vector2 middle, float inland, Vector2 a, Vector2 b, Vector2 c)
    {
        float m = Noise(middle + new Vector2(11, 5), 2.4f);
        if (inland < 1.25f) return Color.Lerp(wet, sand, (inland - 0.2f) / 1.1f);
        float grass = Grass(middle, inland);
        bool border = MathF.Min(MathF.Abs(Grass(a)), MathF.Min(MathF.Abs(Grass(b)), MathF.Abs(Grass(c)))) < 0.02f;
        if (grass > 0)
        {
            var green = Color.Lerp(mossd, mossl, 1.5f * m - 0.25f);
            return border && grass < 0.12f ? Color.Lerp(mossl, path, 0.5f) : green;
        }
        return Color.Lerp(path, sandl, 0.1f + 0.75f * m);
    }

    /// <summary>Moves a point onto a border that runs close by, so that triangles follow it.</summary>
    private Vector2 Pull(Vector2 p)
    {
        float inland = Inland(p);
        if (MathF.Abs(inland) < 0.35f) return Along(p, inland, Inland);
        if (MathF.Abs(inland - 1.25f) < 0.35f) return Along(p, inland - 1.25f, q => Inland(q) - 1.25f);
        float grass = Grass(p, inland);
        return inland > 1.6f && MathF.Abs(grass) < 1.5f ? Along(p, grass, Grass) : p;
    }

    private static Vector2 Along(Vector2 p, float value, Func<Vector2, float> field)
    {
        const float step = 0.05f;
        var slope = new Vector2(field(p + new Vector2(step, 0)) - value, field(p + new Vector2(0, step)) - value) / step;
        float square = slope.LengthSquared();
        var move = square < 0.05f ? Vector2.Zero : slope * (-value / square);
        return move.Length() > 0.38f ? p : p + move;
    }

    private static Vector3 Stand(Vector2 p) => new(p.X, Height(Inland(p)), p.Y);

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
