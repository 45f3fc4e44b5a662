namespace Quoll;

/// <summary>Where segments and triangles of the plane meet. Touching counts as a hit unless told otherwise.</summary>
public static class HitUtility
{
    public static bool IsHitLineToLine(Vector2 a, Vector2 b, Vector2 c, Vector2 d, bool isHitSameLine = true)
    {
        // Each segment's ends on different sides of the other.
        float t1 = Cross(a - c, b - c) * Cross(a - d, b - d);
        float t2 = Cross(c - a, d - a) * Cross(c - b, d - b);
        return isHitSameLine ? t1 <= 0 && t2 <= 0 : t1 < 0 && t2 < 0;
    }

    /// <summary>Of segments on one line the crossing point is <paramref name="a"/>; without a hit it is zero.</summary>
    public static bool CalcHitPosLineToLine(out Vector2 pos, Vector2 a, Vector2 b, Vector2 c, Vector2 d, bool isHitSameLine = true)
    {
        pos = default;
        if (!IsHitLineToLine(a, b, c, d, isHitSameLine)) return false;
        float u0 = Cross(c - a, d - a), u1 = Cross(c - b, d - b);
        pos = u0 == u1 ? a : a + (b - a) * (u0 / (u0 - u1));
        return true;
    }

    /// <summary>Whichever way round the triangle goes.</summary>
    public static bool IsHitPointToTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c, bool isHitSameLine = true)
    {
        float d1 = Cross(b - a, p - a), d2 = Cross(c - b, p - b), d3 = Cross(a - c, p - c);
        return isHitSameLine
            ? d1 <= 0 && d2 <= 0 && d3 <= 0 || d1 >= 0 && d2 >= 0 && d3 >= 0
            : d1 < 0 && d2 < 0 && d3 < 0 || d1 > 0 && d2 > 0 && d3 > 0;
    }

    public static bool IsHitLineToTriangle(Vector2 p1, Vector2 p2, Vector2 a, Vector2 b, Vector2 c, bool isHitSameLine = true) =>
        IsHitPointToTriangle(p1, a, b, c, isHitSameLine) || IsHitLineToLine(p1, p2, a, b, isHitSameLine)
        || IsHitLineToLine(p1, p2, b, c, isHitSameLine) || IsHitLineToLine(p1, p2, c, a, isHitSameLine);

    /// <summary>Misses a first triangle that lies wholly inside the second.</summary>
    public static bool IsHitTriangleToTriangle(
        Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 e, Vector2 f, bool isHitSameLine = true) =>
        IsHitLineToTriangle(e, d, a, b, c, isHitSameLine) || IsHitLineToTriangle(d, f, a, b, c, isHitSameLine)
        || IsHitLineToTriangle(f, e, a, b, c, isHitSameLine);

    private static float Cross(Vector2 u, Vector2 v) => u.X * v.Y - u.Y * v.X;
}
