/*
 * Gives the base class one box shape, which Place asks for through MakeShapes when the size or the
 * world scale has changed.
 */
using Jitter2.Collision.Shapes;

namespace Engine;

public sealed partial class BoxCollider : Collider
{
    [Saved] private Vector3 size = Vector3.One;

    public Vector3 Size
    {
        get => size;
        set
        {
            if (size == value) return;
            size = value;
            Resize();
        }
    }

    private protected override RigidBodyShape[] MakeShapes(RigidBodyShape[] old, Vector3 scale)
    {
        var world = Vector3.Max(Vector3.Abs(size) * scale, new Vector3(MinSize)).ToJitter();
        if (old.Length == 0) return [new ColliderShape(this, new BoxShape(world))];
        ((BoxShape)((ColliderShape)old[0]).OriginalShape).Size = world;
        // The same array tells Place to update the resized shape in the tree.
        return old;
    }
}
