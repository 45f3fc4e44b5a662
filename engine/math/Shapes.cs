/*
 * Plain value shapes for areas, boxes and rays. Rect stores a corner and Bounds a centre, so each
 * derives its other edges on demand and has FromCorners to build it from two corners. The edge
 * rules differ: Rect leaves out its upper edges, while Bounds includes all its faces. Transformed
 * sums absolute matrix entries times the half size, so a turned box grows to enclose its corners.
 */
namespace Engine;

/// <summary>An upright rectangle by its lower left corner and size.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 min, Vector2 size) : this(min.X, min.Y, size.X, size.Y) { }

    /// <summary>
    /// Corners aren't put in order: swapped ones give a negative size, and Contains is then false
    /// for every point.
    /// </summary>
    public static Rect FromCorners(float xMin, float yMin, float xMax, float yMax) => new(xMin, yMin, xMax - xMin, yMax - yMin);

    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => new(X + Width, Y + Height);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public readonly float XMin => X;
    public readonly float YMin => Y;
    public readonly float XMax => X + Width;
    public readonly float YMax => Y + Height;

    /// <summary>
    /// Without the upper edges, a point on the border between two adjoining rectangles belongs to
    /// just one.
    /// </summary>
    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < XMax && point.Y >= Y && point.Y < YMax;
    /// <summary>
    /// Strict on all sides, so rectangles that only share an edge don't overlap.
    /// </summary>
    public readonly bool Overlaps(Rect other) => other.XMax > X && other.X < XMax && other.YMax > Y && other.Y < YMax;
}

/// <summary>An upright box in the world by its centre and half size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;
    public readonly Vector3 Size => Extents * 2;

    public readonly Vector3 Nearest(Vector3 point) => Vector3.Clamp(point, Min, Max);
    /// <summary>
    /// Clamping leaves only a point inside or on a face unchanged.
    /// </summary>
    public readonly bool Contains(Vector3 point) => Nearest(point) == point;
    /// <summary>
    /// Goes through the corners because the centre moves too: from -1 to 1, adding 3 gives centre 1
    /// and half size 2.
    /// </summary>
    public readonly Bounds Including(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>The upright box around this one after a transformation.</summary>
    public readonly Bounds Transformed(in Matrix4x4 m) => new(Vector3.Transform(Center, m), new Vector3(
        MathF.Abs(m.M11) * Extents.X + MathF.Abs(m.M21) * Extents.Y + MathF.Abs(m.M31) * Extents.Z,
        MathF.Abs(m.M12) * Extents.X + MathF.Abs(m.M22) * Extents.Y + MathF.Abs(m.M32) * Extents.Z,
        MathF.Abs(m.M13) * Extents.X + MathF.Abs(m.M23) * Extents.Y + MathF.Abs(m.M33) * Extents.Z));
}

/// <summary>A half line; the direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>
    /// Distance is in world units only while Direction has length 1, which the constructor doesn't
    /// enforce.
    /// </summary>
    public Vector3 At(float distance) => Origin + Direction * distance;
}
