/*
 * Tests boxes against six inward-facing planes taken from a world-to-clip matrix; a box fails only
 * when wholly behind one plane, so one outside near a corner may pass.
 */
namespace Engine;

/// <summary>The space that a camera sees.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 worldToClip)
    {
        // After transposing, each row dotted with a point gives one clip coordinate, so -w <= x <=
        // w becomes the planes w + x and w - x.
        var m = Matrix4x4.Transpose(worldToClip);
        Vector4 x = Row(m, 0), y = Row(m, 1), z = Row(m, 2), w = Row(m, 3);
        left = w + x;
        right = w - x;
        bottom = w + y;
        top = w - y;
        near = w + z;
        far = w - z;
    }

    public bool Sees(in Bounds box) =>
        Reaches(left, box) && Reaches(right, box) && Reaches(near, box) && Reaches(far, box) && Reaches(bottom, box) && Reaches(top, box);

    /// <summary>Whether it sees any of the places that a box passes when it is moved.</summary>
    public bool Sees(in Bounds box, Vector3 move)
    {
        // Distance to a plane changes evenly along the move, so its two ends suffice for each
        // plane.
        var moved = box with { Center = box.Center + move };
        return (Reaches(left, box) || Reaches(left, moved)) && (Reaches(right, box) || Reaches(right, moved))
            && (Reaches(near, box) || Reaches(near, moved)) && (Reaches(far, box) || Reaches(far, moved))
            && (Reaches(bottom, box) || Reaches(bottom, moved)) && (Reaches(top, box) || Reaches(top, moved));
    }

    private static bool Reaches(Vector4 plane, in Bounds box)
    {
        var normal = new Vector3(plane.X, plane.Y, plane.Z);
        // Adds the box's reach along the normal: plane (1, 0, 0, 5), centre x -6, extent 2 gives
        // -6 + 5 + 2 = 1, a hit.
        return Vector3.Dot(normal, box.Center) + plane.W + Vector3.Dot(Vector3.Abs(normal), box.Extents) >= 0;
    }

    private static Vector4 Row(in Matrix4x4 m, int row) => new(m[row, 0], m[row, 1], m[row, 2], m[row, 3]);
}
