/*
 * Gives the base class one capsule shape, made at the first call of MakeShapes and resized in
 * place at later ones.
 */
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>Stands along the y axis of its object.</summary>
public sealed partial class CapsuleCollider : Collider
{
    [Saved] private float radius = 0.5f;
    [Saved] private float height = 2;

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

    /// <summary>From end to end, caps included; never less than a ball.</summary>
    public float Height
    {
        get => height;
        set
        {
            if (height == value) return;
            height = value;
            Resize();
        }
    }

    private protected override RigidBodyShape[] MakeShapes(RigidBodyShape[] old, Vector3 scale)
    {
        // A capsule's cross-section stays round, so the larger of the two sideways scales counts.
        float worldRadius = Math.Max(MathF.Abs(radius) * Math.Max(scale.X, scale.Z), MinSize);
        // Length is only the straight part between the caps: height 2 and radius 0.5 at scale 1
        // leave 1, and height 1 leaves MinSize.
        float length = Math.Max(MathF.Abs(height) * scale.Y - 2 * worldRadius, MinSize);
        if (old.Length == 0) return [new ColliderShape(this, new CapsuleShape(worldRadius, length))];
        var capsule = (CapsuleShape)((ColliderShape)old[0]).OriginalShape;
        capsule.Radius = worldRadius;
        capsule.Length = length;
        return old;
    }
}
