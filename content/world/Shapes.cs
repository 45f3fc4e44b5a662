/*
 * Turns one part of a recipe into a Solid, a list of points and clockwise triangles. Make picks a
 * builder by the shape word, and the builder fills a new Solid, so calls share nothing but the
 * Random handed in. Lathe, Tube, Trunk and Cliff lay rings of point indices and join neighbouring
 * rings with Band, which looks outward only if the rings run the right way round. Box, Ball and
 * Globe have a known inside point and let FaceFrom choose the turn. Rock, Tuft and Cliff draw
 * random numbers, so the order of their draws decides how they look.
 */
namespace Game.Content;

/// <summary>Makes the solid of each shape that recipes name.</summary>
public static class Shapes
{
    private const float Degrees = MathF.PI / 180;

    /// <summary>
    /// What the numbers mean depends on the shape: a cyl of 0.2, 0.1 and 1 has radius 0.2 at the
    /// foot, 0.1 at the top and height 1. An unknown word throws, so a misspelt recipe fails here.
    /// </summary>
    public static Solid Make(ModelPart part, Random random) => part.Shape switch
    {
        "box" => Box(part[0], part[1], part[2], part.Bevel),
        "cyl" => Lathe([new(part[0], 0), new(part[1], part[2])], SidesOf(part, MathF.Max(part[0], part[1])), part),
        "lathe" => Lathe(Pairs(part, 0), SidesOf(part, Widest(part)), part),
        "plate" => Plate(part[0], Pairs(part, 1)),
        "tube" => Tube(part),
        "ball" => Ball(new Vector3(part[0], part[1], part[2]), part.Squares < 0 ? 3 : part.Squares, part.Round),
        "rock" => Rock(new Vector3(part[0], part[1], part[2]), part.Squares == 0, random),
        "tuft" => Tuft(new Vector3(part[0], part[1], part[2]), random),
        "frond" => Frond(part[0], part[1], part[2], part.Sizes[0].Length > 3 ? part[3] : 35),
        "trunk" => Trunk(part[0], part[1], part[2], part[3], (int)part[4]),
        "cliff" => Cliff(part[0], Pairs(part, 1), random),
        "sail" => Sail(part[0], part[1], part[2], part[3]),
        _ => throw new FormatException($"Unknown shape \"{part.Shape}\"."),
    };

    /// <summary>
    /// A count above zero wins. Otherwise a radius below 0.1 gets 6 sides and any other 9, so that
    /// thin things cost fewer triangles.
    /// </summary>
    private static int SidesOf(ModelPart part, float radius) => part.Sides > 0 ? part.Sides : radius < 0.1f ? 6 : 9;

    private static float Widest(ModelPart part)
    {
        float widest = 0;
        foreach (float[] pair in part.Sizes) widest = MathF.Max(widest, pair[0]);
        return widest;
    }

    /// <summary>
    /// Reads one point from each group of sizes, starting at the group "first". The list is new, so
    /// Plate and Cliff may reverse it without changing the recipe.
    /// </summary>
    private static List<Vector2> Pairs(ModelPart part, int first)
    {
        var pairs = new List<Vector2>();
        for (int i = first; i < part.Sizes.Count; i++) pairs.Add(new Vector2(part.Sizes[i][0], part.Sizes[i][1]));
        return pairs;
    }

    /// <summary>
    /// Stands on y = 0 with its middle over the origin. With a cut it has 26 faces: 6 sides, 12
    /// strips along the edges and 8 triangles at the corners.
    /// </summary>
    private static Solid Box(float width, float height, float depth, float bevel)
    {
        var solid = new Solid();
        var half = new Vector3(width, height, depth) / 2;
        // A bevel of zero or more is taken as given. A negative one gives 0.015 if the smallest
        // side is at least 0.08, else no cut.
        float cut = bevel >= 0 ? bevel : MathF.Min(width, MathF.Min(height, depth)) >= 0.08f ? 0.015f : 0;
        var center = new Vector3(0, half.Y, 0);
        // Each corner becomes three, one on each of the faces that meet there.
        int Corner(int x, int y, int z, int axis)
        {
            // Moves the corner inward on the two axes that lie in its face. For a cube of side 1
            // and a cut of 0.015, the corner on the x face is at (0.5, 0.985, 0.485). Without a
            // cut all three coincide and Weld makes them one.
            var inset = new Vector3(axis == 0 ? 0 : cut, axis == 1 ? 0 : cut, axis == 2 ? 0 : cut);
            return solid.Weld(center + new Vector3(x, y, z) * (half - inset));
        }
        for (int axis = 0; axis < 3; axis++)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                var face = new int[4];
                for (int i = 0; i < 4; i++)
                {
                    // Goes round the square: (-1,-1), (1,-1), (1,1), (-1,1). Another sequence
                    // could fold the face over itself; the direction doesn't matter, as FaceFrom
                    // corrects it.
                    int u = i is 0 or 3 ? -1 : 1, v = i < 2 ? -1 : 1;
                    face[i] = axis switch { 0 => Corner(side, u, v, 0), 1 => Corner(u, side, v, 1), _ => Corner(u, v, side, 2) };
                }
                solid.FaceFrom(center, 0, face);
            }
        }
        if (cut <= 0) return solid;
        for (int a = -1; a <= 1; a += 2)
        {
            for (int b = -1; b <= 1; b += 2)
            {
                // Each pair of signs names one edge along z, one along y and one along x, so four
                // pairs give all 12. A strip joins the corners of the two faces that meet at its
                // edge.
                solid.FaceFrom(center, 0, Corner(a, b, -1, 0), Corner(a, b, 1, 0), Corner(a, b, 1, 1), Corner(a, b, -1, 1));
                solid.FaceFrom(center, 0, Corner(a, -1, b, 0), Corner(a, 1, b, 0), Corner(a, 1, b, 2), Corner(a, -1, b, 2));
                solid.FaceFrom(center, 0, Corner(-1, a, b, 1), Corner(1, a, b, 1), Corner(1, a, b, 2), Corner(-1, a, b, 2));
                for (int c = -1; c <= 1; c += 2)
                    solid.FaceFrom(center, 0, Corner(a, b, c, 0), Corner(a, b, c, 1), Corner(a, b, c, 2));
            }
        }
        return solid;
    }

    /// <summary>
    /// Turns an outline of radius and height pairs round the y axis. The outline must run from the
    /// foot up, or bands and caps look inward.
    /// </summary>
    private static Solid Lathe(List<Vector2> outline, int sides, ModelPart part)
    {
        var solid = new Solid();
        var rings = new int[outline.Count][];
        for (int i = 0; i < outline.Count; i++)
        {
            float radius = outline[i].X;
            rings[i] = new int[sides];
            for (int j = 0; j < sides; j++)
            {
                // The half step turns the ring so that 4 sides have corners at 45, 135, 225 and
                // 315 degrees: a square pillar stands parallel to the axes.
                var (sin, cos) = MathF.SinCos(MathF.Tau * (j + 0.5f) / sides);
                // With a radius of exactly zero the whole ring shares one point, which Band
                // recognises by its equal indices.
                rings[i][j] = radius == 0 && j > 0 ? rings[i][0] : solid.Add(new Vector3(cos * radius, outline[i].Y, sin * radius));
            }
        }
        // With Bands at 1, each band has the paint of its own number and a cap takes that of the
        // band it closes: three outline points give bands 0 and 1, lower cap 0 and upper cap 1.
        // Otherwise the bands are 0 and the caps 1.
        for (int i = 0; i + 1 < rings.Length; i++)
            Band(solid, rings[i], rings[i + 1], part.Bands == 1 ? i : 0);
        int cap = part.Bands == 1 ? 0 : 1;
        // An end of radius zero needs no cap, because the triangles of its band already close it.
        if (outline[0].X > 0) Cap(solid, rings[0], cap, up: false);
        if (outline[^1].X > 0) Cap(solid, rings[^1], part.Bands == 1 ? rings.Length - 2 : cap, up: true);
        return solid;
    }

    /// <summary>Joins two rings; a ring drawn together to a point gives triangles.</summary>
    private static void Band(Solid solid, int[] low, int[] high, int paint)
    {
        for (int j = 0; j < low.Length; j++)
        {
            // The remainder joins the last corner to the first. Both rings must have the same
            // number of corners, as one index runs through both.
            int next = (j + 1) % low.Length;
            if (low[j] == low[next]) solid.Face(paint, low[j], high[j], high[next]);
            else if (high[j] == high[next]) solid.Face(paint, low[j], high[j], low[next]);
            else solid.Face(paint, low[j], high[j], high[next], low[next]);
        }
    }

    private static void Cap(Solid solid, int[] ring, int paint, bool up)
    {
        // Corners of its own: a flat end keeps its edge when normals are smoothed.
        var corners = Array.ConvertAll(ring, i => solid.Add(solid.Points[i]));
        // Rings are laid so that they look back, against the direction in which they follow each
        // other. The far end needs the opposite turn.
        if (up) Array.Reverse(corners);
        // Face spreads a fan from the first corner, which suits only rings without bays; Plate
        // uses Triangulate for that reason.
        solid.Face(paint, corners);
    }

    /// <summary>
    /// The outline lies in x and y, and the thickness is shared equally before and behind z = 0.
    /// </summary>
    private static Solid Plate(float thickness, List<Vector2> outline)
    {
        var solid = new Solid();
        if (Area(outline) > 0) outline.Reverse(); // clockwise as seen from -z
        int count = outline.Count;
        var front = new int[count];
        var back = new int[count];
        for (int i = 0; i < count; i++)
        {
            front[i] = solid.Add(new Vector3(outline[i], -thickness / 2));
            back[i] = solid.Add(new Vector3(outline[i], thickness / 2));
        }
        foreach (var (a, b, c) in Triangulate(outline))
        {
            solid.Face(0, front[a], front[b], front[c]);
            // The same triangle with two corners swapped, so that the back looks the other way.
            solid.Face(0, back[a], back[c], back[b]);
        }
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count;
            solid.Face(0, front[next], front[i], back[i], back[next]);
        }
        return solid;
    }

    /// <summary>
    /// Signed area, positive when the outline runs from x towards y. The square (0,0), (1,0),
    /// (1,1), (0,1) sums to 2 and gives 1; listed backwards it gives -1.
    /// </summary>
    private static float Area(List<Vector2> outline)
    {
        float area = 0;
        for (int i = 0; i < outline.Count; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Count]);
            area += a.X * b.Y - b.X * a.Y;
        }
        return area / 2;
    }

    /// <summary>Cuts ears off a clockwise outline, which may have bays.</summary>
    private static List<(int, int, int)> Triangulate(List<Vector2> outline)
    {
        static float Side(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        var left = new List<int>();
        for (int i = 0; i < outline.Count; i++) left.Add(i);
        var triangles = new List<(int, int, int)>();
        // Each round cuts off one corner, so n corners give n - 2 triangles: an L with 6 gives 4.
        // An outline of fewer than 3 corners throws after the loop.
        while (left.Count > 3)
        {
            int ear = -1;
            for (int i = 0; i < left.Count && ear < 0; i++)
            {
                int a = left[(i + left.Count - 1) % left.Count], b = left[i], c = left[(i + 1) % left.Count];
                // Side is below zero for a clockwise turn. Corners in a bay or on a straight line
                // turn otherwise and can't be ears.
                if (Side(outline[a], outline[b], outline[c]) >= 0) continue;
                bool free = true;
                foreach (int p in left)
                {
                    if (p == a || p == b || p == c) continue;
                    // Only a corner strictly inside the triangle blocks the ear; one on its edge
                    // doesn't.
                    free &= !(Side(outline[a], outline[b], outline[p]) < 0 && Side(outline[b], outline[c], outline[p]) < 0
                        && Side(outline[c], outline[a], outline[p]) < 0);
                }
                if (free) ear = i;
            }
            if (ear < 0) ear = 0; // only corners on one line are left
            triangles.Add((left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]));
            left.RemoveAt(ear);
        }
        triangles.Add((left[0], left[1], left[2]));
        return triangles;
    }

    /// <summary>
    /// Each group of sizes is a point of the pipe with its radius. The curve through them has Steps
    /// rings for each span and one at the end: 3 points and 4 steps give 2 * 4 + 1 = 9 rings.
    /// </summary>
    private static Solid Tube(ModelPart part)
    {
        var points = new List<Vector4>();
        var given = part.Sizes.ConvertAll(static s => new Vector4(s[0], s[1], s[2], s[3]));
        for (int i = 0; i + 1 < given.Count; i++)
        {
            var before = given[Math.Max(i - 1, 0)];
            var after = given[Math.Min(i + 2, given.Count - 1)];
            for (int step = 0; step < part.Steps; step++)
                points.Add(Through(before, given[i], given[i + 1], after, (float)step / part.Steps));
        }
        // Each span leaves out its far end, because the next one begins there. The last point has
        // no next span.
        points.Add(given[^1]);

        var solid = new Solid();
        int sides = SidesOf(part, MathF.Max(given[0].W, given[^1].W));
        int[] last = null;
        // Zero only until the first ring, which starts from x, or from z when the pipe runs nearly
        // along x: an axis parallel to the pipe would leave nothing after the projection.
        var side = Vector3.Zero;
        for (int i = 0; i < points.Count; i++)
        {
            var here = Place(points[i]);
            var along = Vectors.Normalize(Place(points[Math.Min(i + 1, points.Count - 1)]) - Place(points[Math.Max(i - 1, 0)]));
            // The ring's side is carried along the pipe, so that it doesn't twist.
            if (side == Vector3.Zero) side = MathF.Abs(along.X) < 0.9f ? Vector3.UnitX : Vector3.UnitZ;
            side = Vectors.Normalize(Vectors.ProjectOnPlane(side, along));
            // The order of the factors sets which way the rings run. Swapped, the pipe would be
            // inside out.
            var other = Vector3.Cross(side, along);
            var ring = new int[sides];
            for (int j = 0; j < sides; j++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (j + 0.5f) / sides);
                ring[j] = solid.Add(here + (side * cos + other * sin) * points[i].W);
            }
            // The first ring closes the start, and each later one is joined to the ring before it.
            // With Bands at 3, the bands that end at rings 3, 6, 9 and so on get paint 1.
            if (last is null) Cap(solid, ring, 1, up: false);
            else Band(solid, last, ring, part.Bands > 0 && i % part.Bands == 0 ? 1 : 0);
            last = ring;
        }
        Cap(solid, last, 1, up: true);
        return solid;
    }

    private static Vector3 Place(Vector4 point) => new(point.X, point.Y, point.Z);

    /// <summary>
    /// A Catmull-Rom curve: it is at "from" when t = 0 and at "to" when t = 1, and the outer two
    /// only shape the bend. Halfway the weights are -1/16, 9/16, 9/16 and -1/16, so radii of 0.1,
    /// 0.1, 0.3 and 0.3 give 0.2.
    /// </summary>
    private static Vector4 Through(Vector4 before, Vector4 from, Vector4 to, Vector4 after, float t) =>
        0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * (t * t)
            + (3 * from - before - 3 * to + after) * (t * t * t));

    /// <summary>
    /// Blows up the six sides of a cube, each cut into squares by squares fields, round the origin.
    /// A "round" of 2 gives an ellipsoid, and larger values come nearer to a box.
    /// </summary>
    private static Solid Ball(Vector3 size, int squares, float round)
    {
        var solid = new Solid();
        var corners = new int[squares + 1, squares + 1];
        for (int axis = 0; axis < 3; axis++)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                for (int i = 0; i <= squares; i++)
                {
                    for (int j = 0; j <= squares; j++)
                    {
                        float u = 2f * i / squares - 1, v = 2f * j / squares - 1;
                        var p = axis switch { 0 => new Vector3(side, u, v), 1 => new Vector3(u, side, v), _ => new Vector3(u, v, side) };
                        // One coordinate is always 1 or -1, so the sum is at least 1. For the
                        // corner (1, 1, 1) and a "round" of 2 the sum is 3 and the factor 0.577,
                        // which puts the point at distance 1 before scaling.
                        float sum = MathF.Pow(MathF.Abs(p.X), round) + MathF.Pow(MathF.Abs(p.Y), round) + MathF.Pow(MathF.Abs(p.Z), round);
                        // Weld finds the edge points that a neighbouring side has already made, so
                        // the ball has no seams.
                        corners[i, j] = solid.Weld(p * MathF.Pow(sum, -1 / round) * size / 2);
                    }
                }
                for (int i = 0; i < squares; i++)
                    for (int j = 0; j < squares; j++)
                        solid.FaceFrom(Vector3.Zero, 0, corners[i, j], corners[i + 1, j], corners[i + 1, j + 1], corners[i, j + 1]);
            }
        }
        return solid;
    }

    /// <summary>A ball of 20 triangles, or 80 when divided once.</summary>
    private static Solid Globe(bool divided)
    {
        float g = (1 + MathF.Sqrt(5)) / 2;
        Vector3[] p =
        [
            new(-1, g, 0), new(1, g, 0), new(-1, -g, 0), new(1, -g, 0), new(0, -1, g), new(0, 1, g),
            new(0, -1, -g), new(0, 1, -g), new(g, 0, -1), new(g, 0, 1), new(-g, 0, -1), new(-g, 0, 1),
        ];
        int[] faces =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        var solid = new Solid();
        for (int i = 0; i < faces.Length; i += 3)
        {
            Vector3 a = Vector3.Normalize(p[faces[i]]), b = Vector3.Normalize(p[faces[i + 1]]), c = Vector3.Normalize(p[faces[i + 2]]);
            if (!divided)
            {
                solid.FaceFrom(Vector3.Zero, 0, solid.Weld(a), solid.Weld(b), solid.Weld(c));
                continue;
            }
            // Edge middles are pushed out to the ball. The neighbouring triangle finds the same
            // ones through Weld, so the 80 triangles share 12 + 30 = 42 points, and shaking these
            // can't tear the surface open.
            int ab = solid.Weld(Vector3.Normalize(a + b)), bc = solid.Weld(Vector3.Normalize(b + c)), ca = solid.Weld(Vector3.Normalize(c + a));
            int ia = solid.Weld(a), ib = solid.Weld(b), ic = solid.Weld(c);
            solid.FaceFrom(Vector3.Zero, 0, ia, ab, ca);
            solid.FaceFrom(Vector3.Zero, 0, ab, ib, bc);
            solid.FaceFrom(Vector3.Zero, 0, ca, bc, ic);
            solid.FaceFrom(Vector3.Zero, 0, ab, bc, ca);
        }
        return solid;
    }

    private static Solid Rock(Vector3 size, bool small, Random random)
    {
        var solid = Globe(!small);
        // Shifts each point along its own radius, by up to 17 percent on a small rock and 6
        // percent on a large one, which gets its form from the cuts below.
        solid.Move(p => p * (1 + (small ? 0.17f : 0.06f) * Shake(random)));
        for (int i = 0; i < 9 && !small; i++)
        {
            // Never from below: a rock rests broadly on the ground.
            var normal = Vectors.Normalize(new Vector3(Shake(random), MathF.Abs(Shake(random)), Shake(random)));
            float distance = 0.62f + 0.2f * random.NextSingle();
            // Draws points beyond the plane back onto it: with a distance of 0.7, a point at 0.95
            // along the normal moves back by 0.25. The rock gets a flat side without new
            // triangles.
            solid.Move(p => p - normal * MathF.Max(Vector3.Dot(p, normal) - distance, 0));
        }
        // On the unit ball, y from -1 to 1 becomes -0.2 to 1.04 of the height, so the foot reaches
        // below the ground.
        solid.Move(p => new Vector3(p.X * size.X / 1.5f, (0.62f * p.Y + 0.42f) * size.Y, p.Z * size.Z / 1.5f));
        return solid;
    }

    private static Solid Tuft(Vector3 size, Random random)
    {
        var solid = Globe(divided: true);
        solid.Move(p =>
        {
            // The radius varies between 0.78 and 1.22, and the lower half is then pressed flatter.
            // The middle stays at the origin, so a tuft doesn't stand on its place but surrounds
            // it.
            p *= 1 + 0.22f * Shake(random);
            if (p.Y < 0) p.Y *= 0.72f;
            return p * size / 2;
        });
        return solid;
    }

    private static Solid Frond(float length, float width, float droop, float rise)
    {
        const int pieces = 7;
        var solid = new Solid();
        var rib = new int[pieces + 1];
        var at = Vector3.Zero;
        rib[0] = solid.Add(at);
        for (int i = 1; i <= pieces; i++)
        {
            // The slope falls evenly from rise to -droop, taken at the middle of each piece: with
            // 35 and 35 the first piece climbs at 30 degrees and the last descends at 30. Pieces
            // are equally long, so bending doesn't change the length of the rib.
            float angle = (rise - (rise + droop) * (i - 0.5f) / pieces) * Degrees;
            at += new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * (length / pieces);
            rib[i] = solid.Add(at);
        }
        for (int i = 0; i < pieces; i++)
        {
            // The last leaflets stay broad: from afar a thin one would fall into dots.
            float t = (i + 1f) / pieces, reach = width * MathF.Max(MathF.Sin((140 * t + 36) * Degrees), 0.3f);
            for (int side = -1; side <= 1; side += 2)
            {
                // Leaflets point forward and hang.
                var forward = solid.Points[rib[i + 1]] - solid.Points[rib[i]];
                int tip = solid.Add(solid.Points[rib[i + 1]] + forward * (i < pieces - 1 ? 0.6f : 0.1f) + new Vector3(0, -reach / 2, side * reach));
                // The corners are swapped on one side so that both rows of leaflets look the same
                // way.
                if (side > 0) solid.Face(0, rib[i], rib[i + 1], tip);
                else solid.Face(0, rib[i], tip, rib[i + 1]);
            }
        }
        // Must come last, as it copies only the triangles that exist by now.
        solid.AddBacks();
        return solid;
    }

    private static Solid Trunk(float height, float lean, float foot, float top, int pieces)
    {
        const int sides = 7;
        var solid = new Solid();
        // Bends more towards the top: halfway up it has gone 0.3375 of the lean, at the top all of
        // it.
        Vector3 On(float t) => new(lean * (0.35f * t + 0.65f * t * t), height * t, 0);
        for (int i = 0; i < pieces; i++)
        {
            float t0 = (float)i / pieces, t1 = (i + 1f) / pieces;
            Vector3 from = On(t0), to = On(t1), along = Vector3.Normalize(to - from);
            var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ));
            // Measured at the lower end of the piece, so the last one doesn't reach "top": from
            // 0.2 to 0.1 in 5 pieces it has 0.12.
            float radius = foot + (top - foot) * t0;
            int[] Ring(Vector3 center, float r)
            {
                var ring = new int[sides];
                for (int j = 0; j < sides; j++)
                {
                    var (sin, cos) = MathF.SinCos(MathF.Tau * (j + 0.5f * (i % 2)) / sides);
                    ring[j] = solid.Add(center + (side * cos + Vector3.UnitZ * sin) * r);
                }
                return ring;
            }
            // Each piece starts a little below its place and narrow, and ends wide, so the rim of
            // one juts out round the foot of the next and hides the joint. Only the rim is capped.
            var low = Ring(from - along * 0.02f, radius * 0.86f);
            var high = Ring(to, radius * 1.1f);
            Band(solid, low, high, 0);
            Cap(solid, high, 1, up: true);
        }
        return solid;
    }

    private static Solid Sail(float width, float height, float belly, float top)
    {
        const int columns = 6, rows = 5;
        var solid = new Solid();
        int At(int column, int row)
        {
            float u = (float)column / columns, v = (float)row / rows;
            float narrow = 1 + (top - 1) * v;
            // Flat at both sides and deepest in the middle. Upward only 0.15 to 0.85 of the half
            // wave is used, so the lower and upper edges still swell to 0.454 of the belly.
            float depth = belly * MathF.Sin(MathF.PI * u) * MathF.Sin(MathF.PI * (0.15f + 0.7f * v));
            return solid.Weld(new Vector3((u - 0.5f) * width * narrow, v * height, depth));
        }
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
                solid.Face(row == rows / 2 ? 1 : 0, At(column, row), At(column, row + 1), At(column + 1, row + 1), At(column + 1, row));
        solid.AddBacks();
        return solid;
    }

    /// <summary>
    /// A plateau of sandstone in level layers, so that nobody takes it for one of the round grey rocks that break. Its bare top rises to the
    /// middle: it is no meadow to walk on, and no basin from where the walls are out of sight. It hides nobody from the camera of a
    /// match, even who lies right behind it, so that it never has to fade. Colours: the layers from the foot up, and the top.
    /// </summary>
    private static Solid Cliff(float height, List<Vector2> outline, Random random)
    {
        const float piece = 1.1f;
        // The other way round than in Plate: this outline lies in x and z, and Band looks outward
        // when it runs from x towards z.
        if (Area(outline) < 0) outline.Reverse();
        // The top slopes gently from a line along the middle, from one of the most distant corners to the other.
        var (a, b) = outline.SelectMany(from => outline.Select(to => (from, to))).MaxBy(static pair => Vector2.Distance(pair.from, pair.to));
        (a, b) = (Vector2.Lerp(a, b, 0.2f), Vector2.Lerp(b, a, 0.2f));
        var solid = new Solid();
        // How far inside the outline each layer ends, and at which part of the height
        (float Inside, float Height)[] layers = [(-0.05f, -0.1f), (0.08f, 0.3f), (0.2f, 0.34f), (0.26f, 0.5f), (0.42f, 0.72f), (0.95f, 0.88f)];
        var rings = Array.ConvertAll(layers, static _ => new List<int>());
        var ridge = new List<int>();
        for (int i = 0; i < outline.Count; i++)
        {
            Vector2 from = outline[i], to = outline[(i + 1) % outline.Count];
            // An edge of 4 gives 4 / 1.1 = 3.6, so 4 pieces; a very short one still gets 1. The
            // far corner is left to the next edge.
            int count = Math.Max((int)MathF.Round(Vector2.Distance(from, to) / piece), 1);
            for (int k = 0; k < count; k++)
            {
                var place = Vector2.Lerp(from, to, (float)k / count);
                float along = Math.Clamp(Vector2.Dot(place - a, b - a) / (b - a).LengthSquared(), 0, 1);
                // Rounded to fifths, so the ridge has at most 6 points and neighbouring columns
                // can share one.
                var middle = Vector2.Lerp(a, b, MathF.Round(along * 5) / 5);
                var inward = Vector2.Normalize(middle - place);
                // One dent moves the whole column. The layers lie at least 0.06 apart and shake by
                // at most 0.03 each, so none juts out over the one below.
                float dent = 0.1f * Shake(random);
                for (int layer = 0; layer < layers.Length; layer++)
                {
                    // At the ends of the plateau the middle is near.
                    var at = place + inward * MathF.Min(layers[layer].Inside + dent + 0.03f * Shake(random), 0.6f * Vector2.Distance(place, middle));
                    rings[layer].Add(solid.Add(new Vector3(at.X, height * layers[layer].Height, at.Y)));
                }
                // Weld returns the same index for a shared middle, and Band then makes a triangle
                // there instead of a quad.
                ridge.Add(solid.Weld(new Vector3(middle.X, height, middle.Y)));
            }
        }
        // Paints 0 to 4 go to the layers from the foot up, and 5 to the slope between the last
        // ring and the ridge.
        for (int layer = 1; layer < layers.Length; layer++) Band(solid, [.. rings[layer - 1]], [.. rings[layer]], layer - 1);
        Band(solid, [.. rings[^1]], [.. ridge], layers.Length - 1);
        return solid;
    }

    private static float Shake(Random random) => random.NextSingle() * 2 - 1;
}
