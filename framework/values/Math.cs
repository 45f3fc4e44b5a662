namespace Quoll;

/// <summary>Vector arithmetic of effects and trails, quick rather than exact where it says so.</summary>
public static class Math
{
    public static bool NearEqual(Vector3 a, Vector3 b, float r) => Vector3.DistanceSquared(a, b) <= r * r;

    /// <summary>1 / √x, accurate to about 0.2 %.</summary>
    public static float RSqrt(float f)
    {
        float y = BitConverter.Int32BitsToSingle(0x5F3759DF - (BitConverter.SingleToInt32Bits(f) >> 1));
        return y * (1.5f - y * (f * 0.5f * y));
    }

    /// <summary>Normalizes approximately; a zero vector stays zero.</summary>
    public static Vector3 Normalize(Vector3 v) => v * RSqrt(v.LengthSquared());

    /// <summary>The control point with which <see cref="CalcSpline"/> passes through <paramref name="middle"/> halfway.</summary>
    public static Vector3 CalcWayOfSpline(Vector3 begin, Vector3 middle, Vector3 end)
    {
        var between = begin + (end - begin) * 0.5f;
        return between + (middle - between) * 2;
    }

    public static Vector3 CalcSpline(Vector3 begin, Vector3 control, Vector3 end, float t)
    {
        float u = 1 - t;
        return u * u * begin + 2 * t * u * control + t * t * end;
    }

    /// <summary>An approximate distance without a square root, up to 10 % off.</summary>
    public static float Distance(Vector3 a, Vector3 b)
    {
        var d = Vector3.Abs(a - b) * 100000;
        return Longer(Longer((long)d.X, (long)d.Y), (long)d.Z) * 0.00001f;

        static long Longer(long a, long b) => (long.Max(a, b) * 246 + long.Min(a, b) * 102) >> 8;
    }

    // The factor is not clamped in any of these.

    public static Rect Lerp(Rect from, Rect to, float t)
    {
        var size = Lerp(from.Size, to.Size, t);
        return new Rect(Lerp(from.Center, to.Center, t) - size * 0.5f, size);
    }

    public static Bounds Lerp(Bounds from, Bounds to, float t) =>
        new(Lerp(from.Center, to.Center, t), Lerp(from.Extents, to.Extents, t));

    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * t;

    public static Vector2 Lerp(Vector2 from, Vector2 to, float t) => from + (to - from) * t;

    /// <summary>How far <paramref name="v0"/> has to turn clockwise to point along <paramref name="v1"/>: 0 to 2 pi.</summary>
    public static float CalcAngle(Vector2 v0, Vector2 v1)
    {
        float lengths = v0.Length() * v1.Length();
        if (lengths == 0) return 0;
        float angle = MathF.Acos(float.Clamp(Vector2.Dot(v0, v1) / lengths, -1, 1));
        return v0.X * v1.Y - v0.Y * v1.X <= 0 ? angle : MathF.Tau - angle;
    }

    public static Vector3 CalcBezier(Vector3 s, Vector3 e, Vector3 p1, Vector3 p2, float t)
    {
        Vector3 a = Lerp(s, p1, t), b = Lerp(p1, p2, t), c = Lerp(p2, e, t);
        return Lerp(Lerp(a, b, t), Lerp(b, c, t), t);
    }

    public static Vector2 CalcBezier(Vector2 s, Vector2 e, Vector2 p1, Vector2 p2, float t)
    {
        Vector2 a = Lerp(s, p1, t), b = Lerp(p1, p2, t), c = Lerp(p2, e, t);
        return Lerp(Lerp(a, b, t), Lerp(b, c, t), t);
    }
}
