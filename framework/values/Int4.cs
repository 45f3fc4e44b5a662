namespace Quoll;

/// <summary>Four whole numbers: the hash of a file, the identity of a page.</summary>
public struct Int4(int x, int y, int z, int w) : IEquatable<Int4>
{
    public int x = x, y = y, z = z, w = w;

    public static bool operator ==(Int4 a, Int4 b) => a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
    public static bool operator !=(Int4 a, Int4 b) => !(a == b);

    public readonly bool Equals(Int4 other) => this == other;
    public override readonly bool Equals(object other) => other is Int4 v && this == v;
    public override readonly int GetHashCode() => x;
}
