namespace Game.Content;

/// <summary>
/// Corners and triangles of one shape, clockwise as seen from outside. Each triangle knows its paint (0 for the
/// first colour of its part) and its facet: the triangles of one flat face vary in brightness together.
/// </summary>
public sealed class Solid
{
    public record struct Triangle(int A, int B, int C, int Paint, int Facet);

    public readonly List<Vector3> Points = [];
    public readonly List<Triangle> Triangles = [];
    private int facets;

    public int Add(Vector3 point)
    {
        Points.Add(point);
        return Points.Count - 1;
    }

    /// <summary>The corner at this place, a new one when there is none.</summary>
    public int Weld(Vector3 point)
    {
        for (int i = 0; i < Points.Count; i++)
            if (Vector3.DistanceSquared(Points[i], point) < 1e-10f) return i;
        return Add(point);
    }

    /// <summary>A flat face: its corners in order, clockwise from outside.</summary>
    public void Face(int paint, params ReadOnlySpan<int> corners)
    {
        for (int i = 2; i < corners.Length; i++)
            Triangles.Add(new Triangle(corners[0], corners[i - 1], corners[i], paint, facets));
        facets++;
    }

    /// <summary>A flat face turned so that it looks away from a point inside.</summary>
    public void FaceFrom(Vector3 inside, int paint, params ReadOnlySpan<int> corners)
    {
        Vector3 a = Points[corners[0]], b = Points[corners[1]], c = Points[corners[2]];
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), (a + b + c) / 3 - inside) >= 0)
        {
            Face(paint, corners);
            return;
        }
        Span<int> turned = stackalloc int[corners.Length];
        corners.CopyTo(turned);
        turned.Reverse();
        Face(paint, turned);
    }

    /// <summary>Adds all faces again from behind, for shapes that are seen from both sides.</summary>
    public void AddBacks()
    {
        int count = Triangles.Count;
        for (int i = 0; i < count; i++)
        {
            var t = Triangles[i];
            Triangles.Add(t with { B = t.C, C = t.B });
        }
    }

    public Vector3 Normal(in Triangle t)
    {
        var normal = Vector3.Cross(Points[t.B] - Points[t.A], Points[t.C] - Points[t.A]);
        float length = normal.Length();
        return length > 1e-12f ? normal / length : Vector3.UnitY;
    }

    public void Move(Func<Vector3, Vector3> where)
    {
        for (int i = 0; i < Points.Count; i++) Points[i] = where(Points[i]);
    }
}
