namespace Game.Content;

/// <summary>The triangles of the land. Where one lies across the edge of a meadow, it is cut in two along that edge.</summary>
public sealed partial class Island
{
    private static readonly Color mossd = Palette.Get("mossd"), mossl = Palette.Get("mossl"), path = Palette.Get("path"),
        sandl = Palette.Get("sandl"), wet = Palette.Get("wet"), sand = Palette.Get("sand");

    // Vertices this near to the edge of a meadow count as lying on it, which avoids tiny triangles.
    private const float OnEdge = 0.06f;

    /// <summary>A corner of the ground, with the grass at it.</summary>
    private readonly record struct Corner(Vector3 Point, float Grass)
    {
        public Vector2 Place => new(Point.X, Point.Z);
    }

    /// <summary>The land within a distance of a point; the whole island without one.</summary>
    public Model Ground(Vector2 center = default, float radius = float.MaxValue)
    {
        var model = new Model();
        float row = Side * MathF.Sqrt(3) / 2;
        var random = new Random(7);
        int columns = (int)(36 / Side), rows = (int)(26 / row);
        var points = new Corner[2 * columns + 1, 2 * rows + 1];
        for (int j = 0; j <= 2 * rows; j++)
        {
            for (int i = 0; i <= 2 * columns; i++)
            {
                var p = new Vector2((i - columns + 0.5f * (j & 1)) * Side, (j - rows) * row);
                p += new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * (2 * 0.13f);
                if (Vector2.Distance(p, center) >= radius + 2) continue;
                points[i, j] = At(Pull(p));
            }
        }
        for (int j = 0; j < 2 * rows; j++)
        {
            for (int i = 0; i < 2 * columns; i++)
            {
                Corner a = points[i, j], b = points[i + 1, j], c = points[i, j + 1], d = points[i + 1, j + 1];
                if ((j & 1) == 0)
                {
                    Cut(a, c, b);
                    Cut(b, c, d);
                }
                else
                {
                    Cut(a, c, d);
                    Cut(a, d, b);
                }
            }
        }
        return model;

        void Cut(Corner a, Corner b, Corner c)
        {
            if (Vector2.Distance((a.Place + b.Place + c.Place) / 3, center) > radius) return;
            float shade = 1 + 0.03f * (random.NextSingle() * 2 - 1);
            // Orders the corners so that the first one is alone on its side of the edge.
            for (int i = 0; i < 3; i++)
            {
                int side = SideOf(a);
                if (side != 0 && SideOf(b) != side && SideOf(c) != side && SideOf(b) + SideOf(c) != 0)
                {
                    Corner ab = SideOf(b) == 0 ? b : Between(a, b), ac = SideOf(c) == 0 ? c : Between(a, c);
                    Triangle(a, ab, ac, side > 0, shade);
                    if (ab != b) Triangle(ab, b, c, side < 0, shade);
                    if (ac != c) Triangle(ab, c, ac, side < 0, shade);
                    return;
                }
                (a, b, c) = (b, c, a);
            }
            Triangle(a, b, c, SideOf(a) + SideOf(b) + SideOf(c) > 0, shade);
        }

        void Triangle(Corner a, Corner b, Corner c, bool isMeadow, float shade)
        {
            var middle = (a.Place + b.Place + c.Place) / 3;
            float inland = coast.Inland(middle);
            if (inland < -4.5f) return;
            var color = (ColorAt(middle, inland, isMeadow) * shade).WithAlpha(1);
            var normal = Vectors.Normalize(Vector3.Cross(b.Point - a.Point, c.Point - a.Point));
            foreach (var corner in (ReadOnlySpan<Vector3>)[a.Point, b.Point, c.Point]) model.Corners.Add(new Model.Corner(corner, normal, color, false, 0));
        }
    }

    /// <summary>1 in a meadow, -1 outside, 0 on its edge.</summary>
    private static int SideOf(Corner spot) => MathF.Abs(spot.Grass) < OnEdge ? 0 : MathF.Sign(spot.Grass);

    /// <summary>
    /// Searches for the point where the edge of the meadow crosses a side. The edge has bends, so it can't be computed.
    /// </summary>
    private Corner Between(Corner a, Corner b)
    {
        var middle = a;
        for (int i = 0; i < 5; i++)
        {
            var place = Vector2.Lerp(a.Place, b.Place, Math.Clamp(a.Grass / (a.Grass - b.Grass), 0.1f, 0.9f));
            middle = At(place);
            if (MathF.Abs(middle.Grass) < 0.01f) break;
            if (middle.Grass > 0 == a.Grass > 0) a = middle;
            else b = middle;
        }
        return middle with { Grass = 0 };
    }

    private static Color ColorAt(Vector2 middle, float inland, bool isMeadow)
    {
        float m = Noise(middle + new Vector2(11, 5), 2.4f);
        if (inland < Coast.Beach) return Color.Lerp(wet, sand, (inland - 0.2f) / 1.1f);
        return isMeadow ? Color.Lerp(mossd, mossl, 1.5f * m - 0.25f) : Color.Lerp(path, sandl, 0.1f + 0.75f * m);
    }

    /// <summary>Snaps a point to a near shoreline or edge of the flat land, so that the triangles follow it.</summary>
    private Vector2 Pull(Vector2 p)
    {
        float inland = coast.Inland(p);
        if (MathF.Abs(inland) < 0.35f) return Along(p, inland, coast.Inland);
        return MathF.Abs(inland - Coast.Beach) < 0.35f ? Along(p, inland - Coast.Beach, q => coast.Inland(q) - Coast.Beach) : p;
    }

    private static Vector2 Along(Vector2 p, float value, Func<Vector2, float> field)
    {
        const float step = 0.05f;
        var slope = new Vector2(field(p + new Vector2(step, 0)) - value, field(p + new Vector2(0, step)) - value) / step;
        float square = slope.LengthSquared();
        var move = square < 0.05f ? Vector2.Zero : slope * (-value / square);
        return move.Length() > 0.38f ? p : p + move;
    }

    private Corner At(Vector2 p)
    {
        float inland = coast.Inland(p);
        return new Corner(new Vector3(p.X, Coast.Height(inland), p.Y), Grass(p, inland));
    }
}
