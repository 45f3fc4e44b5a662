namespace Engine;

/// <summary>A ribbon along the path of its object. It faces the camera and fades after a time.</summary>
public sealed partial class TrailRenderer : Renderer
{
    private readonly record struct Point(Vector3 Place, float Born);

    private static List<TrailRenderer> enabled = [];

    /// <summary>Seconds until a place is forgotten.</summary>
    [Saved] public float Lifetime = 1;

    /// <summary>How far the object moves before the ribbon gets another corner.</summary>
    [Saved] public float MinDistance = 0.1f;

    [Saved] public float Width = 0.2f;

    /// <summary>Factor on the width, and colour, from the object at 0 to the end at 1.</summary>
    [Saved] public Curve? WidthOverLength;
    [Saved] public Gradient? ColorOverLength;

    private readonly List<Point> points = [];
    private Mesh? mesh;
    private float age;
    private Camera? viewer;
    private bool isShapeStale;

    public int PointCount => points.Count;

    /// <summary>Erases the ribbon. A new one starts at the object.</summary>
    public void Clear() => points.Clear();

    public override Mesh? Shape
    {
        get
        {
            if (points.Count == 0) return null;
            if (isShapeStale && viewer != null) Build(viewer.Transform.Position);
            isShapeStale = false;
            return mesh;
        }
    }

    public override Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Transform.Position, default);
            foreach (var point in points) bounds = bounds.Including(point.Place);
            return bounds with { Extents = bounds.Extents + new Vector3(Width / 2) };
        }
    }

    protected internal override Matrix4x4 Placement => Matrix4x4.Identity;

    protected internal override void Prepare(Camera camera) => (viewer, isShapeStale) = (camera, true);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        enabled.Add(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        enabled.Remove(this);
        Clear();
        SpareMeshes.Return(ref mesh);
    }

    /// <summary>Updates all ribbons after all objects have their final places.</summary>
    internal static void Frame()
    {
        for (int i = 0; i < enabled.Count; i++) enabled[i].Advance();
    }

    private void Advance()
    {
        age += Time.Delta;
        int forgotten = 0;
        while (forgotten < points.Count && age - points[forgotten].Born > Lifetime) forgotten++;
        points.RemoveRange(0, forgotten);
        var place = Transform.Position;
        if (points.Count == 0 || Vector3.DistanceSquared(points[^1].Place, place) >= MinDistance * MinDistance)
            points.Add(new Point(place, age));
    }

    private void Build(Vector3 eye)
    {
        // The last place is where the object is now, whether or not it counts as a corner yet.
        int count = points.Count + 1;
        SpareMeshes.Fit(ref mesh, count * 2, (count - 1) * 6);
        var vertices = mesh.RefillVertices(count * 2);
        for (int i = 0; i < count; i++)
        {
            var place = PlaceAt(i);
            var along = PlaceAt(Math.Min(i + 1, count - 1)) - PlaceAt(Math.Max(i - 1, 0));
            var across = Vectors.Normalize(Vector3.Cross(along, eye - place));
            float part = 1 - (float)i / (count - 1);
            var half = across * (Width / 2 * (WidthOverLength?.At(part) ?? 1));
            Color32 color = ColorOverLength?.At(part) ?? Color.White;
            var normal = Vectors.Normalize(eye - place);
            vertices[i * 2] = new MeshVertex(place - half, normal, color, new Vector2(part, 0));
            vertices[i * 2 + 1] = new MeshVertex(place + half, normal, color, new Vector2(part, 1));
        }
        var indices = mesh.RefillTriangles((count - 1) * 6);
        for (int i = 0, at = 0; at < indices.Length; i += 2, at += 6)
        {
            indices[at] = i;
            indices[at + 1] = i + 1;
            indices[at + 2] = i + 3;
            indices[at + 3] = i + 3;
            indices[at + 4] = i + 2;
            indices[at + 5] = i;
        }
    }

    private Vector3 PlaceAt(int index) => index < points.Count ? points[index].Place : Transform.Position;
}
