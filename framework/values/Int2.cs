/*
 * Holds a pair of mutable integers that compares by value, with one comparison behind every form
 * of equality.
 */
namespace Quoll;

/// <summary>Two whole numbers.</summary>
public struct Int2(int x, int y) : IEquatable<Int2>
{
    public int x = x, y = y;

    public readonly bool isZero => x == 0 && y == 0;

    public static bool operator ==(Int2 a, Int2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(Int2 a, Int2 b) => !(a == b);

    public readonly bool Equals(Int2 other) => this == other;
    public override readonly bool Equals(object other) => other is Int2 v && this == v;
    /// <summary>
    /// Equal pairs share x, so they hash alike; (3, 1) and (3, 2) collide.
    /// </summary>
    public override readonly int GetHashCode() => x;
}
