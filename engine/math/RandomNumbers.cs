namespace Engine;

/// <summary>Uniform random numbers and smooth noise.</summary>
public static partial class RandomNumbers
{
    private static Random random = new();

    /// <summary>From <paramref name="min"/> up to but without <paramref name="max"/>; equal bounds give that bound.</summary>
    public static int Range(int min, int max) =>
        min == max ? min : min < max ? random.Next(min, max) : random.Next(max, min);

    /// <summary>Both bounds included, in either order.</summary>
    public static float Range(float a, float b) => a + (b - a) * Value;

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => random.Next(0x1000001) / (float)0x1000000;

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>Gradient noise from 0 to 1: the same for the same place, smooth between places.</summary>
    public static float Noise(float x, float y)
    {
        float cellX = MathF.Floor(x), cellY = MathF.Floor(y), u = x - cellX, v = y - cellY;
        int i = (int)cellX, j = (int)cellY;
        float a = Slope(i, j, u, v), b = Slope(i + 1, j, u - 1, v);
        float c = Slope(i, j + 1, u, v - 1), d = Slope(i + 1, j + 1, u - 1, v - 1);
        float s = Smooth(u), t = Smooth(v);
        float low = a + (b - a) * s, high = c + (d - c) * s;
        return Math.Clamp(0.5f + (low + (high - low) * t) * 0.7f, 0, 1);
    }

    private static float Smooth(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    private static float Slope(int i, int j, float x, float y)
    {
        uint hash = unchecked((uint)i * 0x9E3779B1u ^ (uint)j * 0x85EBCA77u);
        hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
        hash ^= hash >> 13;
        var (sin, cos) = MathF.SinCos((hash & 0xffff) * (MathF.Tau / 0x10000));
        return cos * x + sin * y;
    }
}
