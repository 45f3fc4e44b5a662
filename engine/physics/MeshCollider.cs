/*
 * Builds either one hull or one shape per triangle from the mesh. The old shapes are never reused,
 * so each new scale costs a full rebuild.
 */
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The triangles of a mesh, solid from their front, or the hull around its corners. Only a hull can be a trigger or move by itself.</summary>
public sealed partial class MeshCollider : Collider
{
    [Saved] private Mesh? mesh;
    [Saved] private bool convex;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            // Equal values are not skipped, so setting the same mesh again makes its shapes anew.
            mesh = value;
            Resize();
        }
    }

    public bool Convex
    {
        get => convex;
        set
        {
            if (convex == value) return;
            convex = value;
            Resize();
            // IsConvex has changed, and with it whether the rigid body or a static one must carry
            // the shapes.
            Reattach();
        }
    }

    private protected override bool IsConvex => convex;

    private protected override RigidBodyShape[] MakeShapes(RigidBodyShape[] old, Vector3 scale)
    {
        if (mesh == null || mesh.Indices.Length == 0) return [];
        var vertices = mesh.Vertices;
        var corners = new JVector[vertices.Length];
        // The scale goes into the corners, as the carrier passes on only position and rotation.
        for (int i = 0; i < corners.Length; i++) corners[i] = (vertices[i].Position * scale).ToJitter();
        try
        {
            if (convex) return [new ColliderShape(this, new PointCloudShape(corners))];
            var triangles = new TriangleMesh(corners, mesh.Indices, true);
            var shapes = new RigidBodyShape[triangles.Indices.Length];
            for (int i = 0; i < shapes.Length; i++) shapes[i] = new MeshTriangle(this, triangles, i);
            return shapes;
        }
        catch (Exception exception) when (exception is ArgumentException or InvalidOperationException)
        {
            // A refused mesh leaves the collider on but without shapes.
            Log.Error($"This mesh can't be a collider: {exception.Message}", this);
            return [];
        }
    }
}
