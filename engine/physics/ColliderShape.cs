using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A shape of the physics library with a reference to its collider.</summary>
internal interface IColliderShape
{
    Collider Collider { get; }
}

/// <summary>A convex shape at its place in the body that carries it.</summary>
internal sealed class ColliderShape(Collider collider, RigidBodyShape shape)
    : TransformedShape(shape, JVector.Zero, JMatrix.Identity), IColliderShape
{
    public Collider Collider => collider;

    // Plain shapes compute the hit directly; the base class would search for it.
    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        var from = JVector.TransposedTransform(origin - Translation, Transformation);
        if (!OriginalShape.LocalRayCast(from, JVector.TransposedTransform(direction, Transformation), out normal, out lambda)) return false;
        normal = JVector.Transform(normal, Transformation);
        return true;
    }
}

/// <summary>A triangle of a mesh, solid from its front.</summary>
internal sealed class MeshTriangle(Collider collider, TriangleMesh mesh, int index) : TriangleShape(mesh, index), IColliderShape
{
    public Collider Collider => collider;

    // Edges count as inside: else a ray that meets one exactly, as happens at round coordinates, falls through the mesh.
    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        ref readonly var triangle = ref Mesh.Indices[Index];
        JVector a = Mesh.Vertices[triangle.IndexA], b = Mesh.Vertices[triangle.IndexB], c = Mesh.Vertices[triangle.IndexC];
        var front = triangle.Normal;
        float facing = JVector.Dot(front, direction);
        normal = default;
        lambda = facing < 0 ? JVector.Dot(front, a - origin) / facing : -1;
        if (lambda < 0) return false;
        var hit = origin + lambda * direction;
        float edge = -1e-5f * (1 + hit.Length());
        if (JVector.Dot(JVector.Cross(b - a, hit - a), front) < edge
            || JVector.Dot(JVector.Cross(c - b, hit - b), front) < edge
            || JVector.Dot(JVector.Cross(a - c, hit - c), front) < edge) return false;
        normal = front;
        return true;
    }
}
