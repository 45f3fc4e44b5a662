/*
 * Gives the physics one ball, made on the first call and afterwards only resized in place.
 */
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>Always round: it grows with the largest scale of its object.</summary>
public sealed partial class SphereCollider : Collider
{
    [Saved] private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set
        {
            if (radius == value) return;
            radius = value;
            Resize();
        }
    }

    private protected override RigidBodyShape[] MakeShapes(RigidBodyShape[] old, Vector3 scale)
    {
        // Radius 0.5 at scale (1, 3, 2) gives 1.5. A negative radius counts as positive, and
        // MinSize keeps a zero one from yielding an empty ball.
        float world = Math.Max(MathF.Abs(radius) * Math.Max(scale.X, Math.Max(scale.Y, scale.Z)), MinSize);
        if (old.Length == 0) return [new ColliderShape(this, new SphereShape(world))];
        ((SphereShape)((ColliderShape)old[0]).OriginalShape).Radius = world;
        return old;
    }
}
