namespace Game;

// The volumes in which an enemy sees: sectors ahead of it, as wide as a row says. The scale of the area sizes them.
public partial class NoticeAreaIn
{
    private const int corners = 11;
    private const float height = 0.25f;

    /// <summary>Null for a row that doesn't exist.</summary>
    public Mesh CreateViewMesh(EnemyViewContainer.Access row)
    {
        if (!row.isValid) return null;
        // The middle, then the lower and the upper arc.
        var vertices = new MeshVertex[1 + 2 * corners];
        var triangles = new int[2 * (corners - 1) * 3];
        int count = 0;
        for (int ring = 0; ring < 2; ring++)
            for (int i = 0; i < corners; i++)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(90 - row.angle / 2 + row.angle / (corners - 1) * i));
                int index = 1 + ring * corners + i;
                vertices[index].Position = new Vector3(cos, ring * height, sin);
                if (i == corners - 1) continue;
                triangles[count++] = 0;
                triangles[count++] = index;
                triangles[count++] = index + 1;
            }
        var mesh = new Mesh();
        mesh.SetVertices(vertices);
        mesh.SetTriangles(triangles);
        return mesh;
    }

    public SceneObject CreateChild(Mesh mesh, string name, Transform parent)
    {
        var child = new SceneObject(name) { Layer = Owner.Layer };
        child.Transform.SetParent(parent, keepWorld: false);
        var body = child.Add<RigidBody>();
        (body.UseGravity, body.IsKinematic) = (false, true);
        var collider = child.Add<MeshCollider>();
        collider.Convex = true;
        collider.IsTrigger = true;
        collider.Mesh = mesh;
        child.Add<ViewColliderNoticeAreaIn>().Init(this);
        return child;
    }

    private SceneObject CreateView(int viewId, string name)
    {
        var mesh = viewId == 0 ? null : CreateViewMesh(EnemyViewContainer.instance.Get(viewId));
        return mesh == null ? null : CreateChild(mesh, name, Transform);
    }
}
