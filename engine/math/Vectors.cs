namespace Engine;

/// <summary>Vector helpers that never make NaN, and comparisons that forgive rounding.</summary>
public static class Vectors
{
    /// <summary>Length 1, or zero for a vector too short to have a direction.</summary>
    public static Vector3 Normalize(Vector3 value)
    {
        float length = value.Length();
        return length > 1e-5f ? value / length : Vector3.Zero;
    }

    public static bool Near(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>With the factor held within 0 and 1.</summary>
    public static Vector3 Lerp(Vector3 a, Vector3 b, float factor) => Vector3.Lerp(a, b, Math.Clamp(factor, 0, 1));

    public static float Lerp(float a, float b, float factor) => a + (b - a) * Math.Clamp(factor, 0, 1);

    /// <summary>An angle moved toward another by at most <paramref name="most"/> degrees, along the shorter arc.</summary>
    public static float MoveAngle(float from, float to, float most)
    {
        float difference = AngleBetween(from, to);
        return MathF.Abs(difference) <= most ? to : from + MathF.Sign(difference) * most;
    }

    /// <summary>The way from one angle to another, from -180 to 180.</summary>
    public static float AngleBetween(float from, float to)
    {
        float difference = (to - from) % 360;
        if (difference > 180) difference -= 360;
        if (difference < -180) difference += 360;
        return difference;
    }

    public static Vector3 ProjectOnPlane(Vector3 value, Vector3 normal)
    {
        float square = normal.LengthSquared();
        return square < 1e-12f ? value : value - normal * (Vector3.Dot(value, normal) / square);
    }
}
