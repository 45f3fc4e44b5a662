namespace Game.Content;

/// <summary>
/// Where the land of an island ends: its shoreline, then the banks of its pools. Tells how far inland a place lies, and makes
/// the floor that people walk on and the sea round it.
/// </summary>
public sealed class Coast(params Vector2[][] lines)
{
    public const float SeaLevel = -0.32f;

    /// <summary>So far inland the ground is flat.</summary>
    public const float Beach = 1.25f;

    /// <summary>The round island of 62 by 40 on which most stages lie.</summary>
    public static readonly Coast Round = new(Oval());

    /// <summary>Distance inland from the nearest line, negative in the water.</summary>
    public float Inland(Vector2 p) => Inland(p, out _);

    private float Inland(Vector2 p, out Vector2[] by)
    {
        float nearest = float.MaxValue;
        bool isLand = false;
        by = lines[0];
        foreach (var line in lines)
        {
            var from = line[^1];
            foreach (var to in line)
            {
                float distance = ToLine(p, from, to);
                if (distance < nearest) (nearest, by) = (distance, line);
                if (from.Y > p.Y != to.Y > p.Y && p.X < from.X + (to.X - from.X) * (p.Y - from.Y) / (to.Y - from.Y)) isLand = !isLand;
                from = to;
            }
        }
        return isLand ? nearest : -nearest;
    }

    public static float Height(float inland) => inland >= Beach ? 0 : 0.262f * (inland - Beach);

    /// <summary>Where the flat land ends and the ground begins to sink, for each of the lines.</summary>
    public Vector2[][] Outlines()
    {
        return Array.ConvertAll(lines, line =>
        {
            var outline = new List<Vector2>();
            for (int i = 0; i < line.Length; i++)
            {
                Vector2 from = line[(i + line.Length - 1) % line.Length], to = line[(i + 1) % line.Length];
                var inward = Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X));
                if (Inland(line[i] + inward * 0.1f) < 0) inward = -inward;
                var corner = line[i] + inward * (Beach + 0.02f);
                // In a narrow bend the way inland leads to another part of the shore.
                if (Inland(corner) >= Beach - 0.02f) outline.Add(corner);
            }
            return outline.ToArray();
        });
    }

    /// <summary>
    /// The flat land in few triangles, as something to stand on. Its sides go down into the water: by them characters notice
    /// how the edge runs.
    /// </summary>
    public (Vector3[] Points, int[] Triangles) Floor()
    {
        const float depth = 2;
        var points = new List<Vector3>();
        var triangles = new List<int>();
        var sides = new List<(Vector2 Low, Vector2 High)>();
        foreach (var outline in Outlines())
        {
            var from = outline[^1];
            foreach (var to in outline)
            {
                var middle = (from + to) / 2;
                var right = new Vector2(to.Y - from.Y, from.X - to.X);
                var (a, b) = Inland(middle + Vector2.Normalize(right) * 0.3f) < Inland(middle) ? (to, from) : (from, to);
                Add(new(a.X, 0, a.Y), new(a.X, -depth, a.Y), new(b.X, -depth, b.Y), new(b.X, 0, b.Y));
                if (from.Y != to.Y) sides.Add(from.Y < to.Y ? (from, to) : (to, from));
                from = to;
            }
        }

        // Between two corners that follow each other northward, the land consists of pieces with straight sides.
        float[] rows = [.. sides.SelectMany(static side => (float[])[side.Low.Y, side.High.Y]).Distinct().Order()];
        for (int i = 0; i + 1 < rows.Length; i++)
        {
            float low = rows[i], high = rows[i + 1];
            var across = sides.Where(side => side.Low.Y <= low && side.High.Y >= high)
                .Select(side => (From: At(side, low), To: At(side, high))).OrderBy(static side => side.From + side.To).ToArray();
            for (int k = 0; k + 1 < across.Length; k += 2)
                Add(new(across[k].From, 0, low), new(across[k].To, 0, high), new(across[k + 1].To, 0, high), new(across[k + 1].From, 0, low));
        }
        return ([.. points], [.. triangles]);

        static float At((Vector2 Low, Vector2 High) side, float z) => side.Low.X + (side.High.X - side.Low.X) * ((z - side.Low.Y) / (side.High.Y - side.Low.Y));

        void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            int first = points.Count;
            points.AddRange([a, b, c, d]);
            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }

    /// <summary>
    /// The sea from just under the sand to the horizon, in squares that grow with the distance from the shore. Comes with that
    /// distance for each point.
    /// </summary>
    public (Vector3[] Points, float[] Shore, int[] Triangles) Sea()
    {
        const int reach = 1024;
        const float underSand = 1.6f;
        var squares = new List<(int X, int Z, int Side)>();
        Split(-reach, -reach, 2 * reach);

        var numbers = new Dictionary<(int, int), int>();
        var points = new List<Vector3>();
        foreach (var (x, z, side) in squares)
            foreach (var corner in ((int, int)[])[(x, z), (x + side, z), (x, z + side), (x + side, z + side)])
                if (numbers.TryAdd(corner, points.Count)) points.Add(new Vector3(corner.Item1, SeaLevel, corner.Item2));
        var triangles = new List<int>();
        foreach (var (x, z, side) in squares)
        {
            // A fan that takes in the corners of smaller squares beside it, so that there are no cracks.
            int middle = points.Count, last = numbers[(x, z)];
            points.Add(new Vector3(x + side / 2f, SeaLevel, z + side / 2f));
            for (int i = 1; i <= 4 * side; i++)
            {
                int along = i % side;
                var place = (i / side) switch { 0 => (x, z + along), 1 => (x + along, z + side), 2 => (x + side, z + side - along), 3 => (x + side - along, z), _ => (x, z) };
                if (!numbers.TryGetValue(place, out int next)) continue;
                triangles.AddRange([middle, last, next]);
                last = next;
            }
        }
        return ([.. points], [.. points.Select(FromShore)], [.. triangles]);

        // Pools are still and deep: no foam, and dark at once.
        float FromShore(Vector3 point) => -Inland(new Vector2(point.X, point.Z), out var by) is var away && by == lines[0] ? away : 5 + 9 * away;

        void Split(int x, int z, int side)
        {
            float away = -Inland(new Vector2(x, z) + new Vector2(side / 2f)), half = side * 0.71f;
            if (away + half < -underSand) return;
            if (side == 1 || side < 0.5f * (MathF.Abs(away) - half))
            {
                squares.Add((x, z, side));
                return;
            }
            for (int i = 0; i < 4; i++) Split(x + i % 2 * (side / 2), z + i / 2 * (side / 2), side / 2);
        }
    }

    public static float ToLine(Vector2 p, Vector2 a, Vector2 b)
    {
        var line = b - a;
        float square = line.LengthSquared(), t = square > 0 ? Math.Clamp(Vector2.Dot(p - a, line) / square, 0, 1) : 0;
        return Vector2.Distance(p, a + line * t);
    }

    /// <summary>A smooth way through these places, or round them and back to the first.</summary>
    public static IEnumerable<Vector2> Curve(Vector2[] through, bool closed, int pieces = 6)
    {
        int count = through.Length;
        Vector2 At(int i) => closed ? through[(i + count) % count] : through[Math.Clamp(i, 0, count - 1)];
        yield return through[0];
        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            Vector2 a = At(i), b = At(i + 1);
            // At each place the way leads on as it does from the one before to the one after.
            Vector2 leave = (b - At(i - 1)) / 2, arrive = (At(i + 2) - a) / 2;
            for (int k = 1; k <= pieces; k++)
            {
                if (closed && i == count - 1 && k == pieces) yield break;
                float t = (float)k / pieces, u = t * t, v = u * t;
                yield return (2 * v - 3 * u + 1) * a + (v - 2 * u + t) * leave + (3 * u - 2 * v) * b + (v - u) * arrive;
            }
        }
    }

    private static Vector2[] Oval()
    {
        var line = new Vector2[240];
        for (int i = 0; i < line.Length; i++)
        {
            float a = MathF.Tau * i / line.Length;
            var (sin, cos) = MathF.SinCos(a);
            float s = MathF.Pow(MathF.Abs(sin / 30), 2.6f), c = MathF.Pow(MathF.Abs(cos / 20), 2.6f);
            line[i] = new Vector2(sin, cos) * (MathF.Pow(s + c, -1 / 2.6f)
                * (1 + 0.056f * (MathF.Sin(3 * a + 2.2f) + 0.6f * MathF.Sin(5 * a + 5.06f) + 0.45f * MathF.Sin(9 * a + 9.02f))));
        }
        return line;
    }
}
