/*
 * Stores up to four components in the order x, y, z, w and converts implicitly to and from the
 * smaller kinds, so code that animates values needs only one type. Widening fills the missing
 * components with 0, and narrowing drops the surplus ones. Nothing records which kind was stored,
 * so the reader must ask for the right one.
 */
namespace Quoll;

/// <summary>Four floats that stand for a number, a vector, a colour or a rotation, so that one tween moves them all.</summary>
public struct Float4 : IEquatable<Float4>
{
    public float x, y, z, w;

    public Float4(float x, float y = 0, float z = 0, float w = 0) => (this.x, this.y, this.z, this.w) = (x, y, z, w);
    public Float4(Vector2 v) : this(v.X, v.Y) { }
    public Float4(Vector3 v) : this(v.X, v.Y, v.Z) { }
    public Float4(Vector4 v) : this(v.X, v.Y, v.Z, v.W) { }
    public Float4(Color c) : this(c.R, c.G, c.B, c.A) { }
    public Float4(Quaternion q) : this(q.X, q.Y, q.Z, q.W) { }

    // Setters leave the components that the smaller kind lacks.

    public float Float { readonly get => x; set => x = value; }
    /// <summary>
    /// Setting this to (9, 8) on (1, 2, 3, 4) gives (9, 8, 3, 4). Assigning the same vector to the
    /// whole Float4 goes through the conversion instead and gives (9, 8, 0, 0).
    /// </summary>
    public Vector2 Vector2 { readonly get => new(x, y); set => (x, y) = (value.X, value.Y); }
    public Vector3 Vector3 { readonly get => new(x, y, z); set => (x, y, z) = (value.X, value.Y, value.Z); }
    public Vector4 Vector4 { readonly get => new(x, y, z, w); set => this = new Float4(value); }
    public Color Color { readonly get => new(x, y, z, w); set => this = new Float4(value); }
    public Quaternion Quaternion { readonly get => new(x, y, z, w); set => this = new Float4(value); }

    public static implicit operator Float4(float v) => new(v);
    public static implicit operator Float4(Vector2 v) => new(v);
    public static implicit operator Float4(Vector3 v) => new(v);
    public static implicit operator Float4(Vector4 v) => new(v);
    public static implicit operator Float4(Color v) => new(v);
    public static implicit operator Float4(Quaternion v) => new(v);
    /// <summary>
    /// Because this is implicit, comparing a Float4 with a number by &gt; or &lt; looks at x alone:
    /// (1, 5, 0, 0) &gt; 0.5f is true.
    /// </summary>
    public static implicit operator float(Float4 v) => v.Float;
    public static implicit operator Vector2(Float4 v) => v.Vector2;
    public static implicit operator Vector3(Float4 v) => v.Vector3;
    public static implicit operator Vector4(Float4 v) => v.Vector4;
    public static implicit operator Color(Float4 v) => v.Color;
    public static implicit operator Quaternion(Float4 v) => v.Quaternion;

    /// <summary>Component by component as numbers: one that is not a number equals nothing.</summary>
    public readonly bool Equals(Float4 other) => x == other.x && y == other.y && z == other.z && w == other.w;

    /// <summary>
    /// Only a boxed Float4 can match; a boxed Vector3 with the same numbers is not converted.
    /// </summary>
    public override readonly bool Equals(object other) => other is Float4 v && Equals(v);

    public override readonly int GetHashCode() => new Byte4(x).Int ^ new Byte4(y).Int ^ new Byte4(z).Int ^ new Byte4(w).Int;

    public override readonly string ToString() => $"{x}, {y}, {z}, {w}";
}
