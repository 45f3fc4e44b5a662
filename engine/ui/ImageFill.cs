namespace Engine;

/// <summary>The part of an image that its fill amount shows.</summary>
internal static class ImageFill
{
    public static void Fill(Image image, UIMeshBuilder mesh, Rect rect, Vector4 uv)
    {
        float amount = image.FillAmount;
        if (amount <= 0) return;
        if (amount >= 1) mesh.AddQuad(rect, image.Color, uv);
        else if (image.FillMethod <= FillMethod.Vertical) FillStraight(image, mesh, rect, uv, amount);
        else FillRound(image, mesh, rect, uv, amount);
    }

    private static void FillStraight(Image image, UIMeshBuilder mesh, Rect rect, Vector4 uv, float amount)
    {
        int axis = image.FillMethod == FillMethod.Vertical ? 1 : 0;
        Vector2 from = Vector2.Zero, to = Vector2.One;
        if (image.FillOrigin == 0) to[axis] = amount;
        else from[axis] = 1 - amount;
        Vector2 uvMin = new(uv.X, uv.Y), uvSize = new(uv.Z - uv.X, uv.W - uv.Y);
        Vector2 low = uvMin + from * uvSize, high = uvMin + to * uvSize;
        mesh.AddQuad(new Rect(rect.Min + from * rect.Size, (to - from) * rect.Size), image.Color, new Vector4(low, high.X, high.Y));
    }

    /// <summary>
    /// A fan of triangles round a corner, the middle of a side or the centre. Worked out in a square of side 1, angles
    /// in quarter turns from the right, counter-clockwise.
    /// </summary>
    private static void FillRound(Image image, UIMeshBuilder mesh, Rect rect, Vector4 uv, float amount)
    {
        int origin = image.FillOrigin & 3;
        var (center, start, turn) = image.FillMethod switch
        {
            FillMethod.Radial90 => (origin switch { 0 => new Vector2(0, 0), 1 => new(0, 1), 2 => new(1, 1), _ => new(1, 0) }, 1 - origin, 1),
            FillMethod.Radial180 => (origin switch { 0 => new Vector2(0.5f, 0), 1 => new(0, 0.5f), 2 => new(0.5f, 1), _ => new(1, 0.5f) }, 2 - origin, 2),
            _ => (new Vector2(0.5f), origin - 1, 4),
        };
        int side = image.FillClockwise ? -1 : 1;
        if (!image.FillClockwise && turn < 4) start -= turn;
        float sweep = turn * amount;

        int first = mesh.VertexCount;
        Add(center);
        Add(Edge(center, start));
        // The corners that the hand has passed, in its order.
        float passed = 0;
        while (NextCorner(center, start, side, passed, sweep, out var corner, out passed)) Add(corner);
        Add(Edge(center, start + side * sweep));
        for (int i = first + 1; i + 1 < mesh.VertexCount; i++) mesh.AddTriangle(first, i, i + 1);

        void Add(Vector2 point) => mesh.AddVertex(
            new Vector3(rect.Min + point * rect.Size, 0), image.Color, new Vector2(uv.X + (uv.Z - uv.X) * point.X, uv.Y + (uv.W - uv.Y) * point.Y));
    }

    private static bool NextCorner(Vector2 center, float start, int side, float after, float sweep, out Vector2 corner, out float at)
    {
        (corner, at) = (default, sweep);
        for (int i = 0; i < 4; i++)
        {
            var candidate = new Vector2(i & 1, i >> 1);
            if (candidate == center) continue;
            float angle = MathF.Atan2(candidate.Y - center.Y, candidate.X - center.X) * (2 / MathF.PI);
            float way = (angle - start) * side % 4;
            if (way < -0.0001f) way += 4;
            if (way > after + 0.0001f && way < at - 0.0001f) (corner, at) = (candidate, way);
        }
        return at < sweep;
    }

    /// <summary>The point on the edge of the square that lies in the direction of an angle from the centre.</summary>
    private static Vector2 Edge(Vector2 center, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 2));
        float x = MathF.Abs(cos) < 1e-4f ? float.MaxValue : ((cos > 0 ? 1 : 0) - center.X) / cos;
        float y = MathF.Abs(sin) < 1e-4f ? float.MaxValue : ((sin > 0 ? 1 : 0) - center.Y) / sin;
        return Vector2.Clamp(center + new Vector2(cos, sin) * Math.Min(x, y), Vector2.Zero, Vector2.One);
    }
}
