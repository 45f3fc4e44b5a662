using Jitter2.Collision;

namespace Engine;

/// <summary>
/// Queries of the physics world. Casts fill the caller's array with the colliders they hit, each once and in no
/// order, and return how many there are; more than fit are left out. They see the layers in the mask, and triggers only on demand.
/// </summary>
public static partial class Physics
{
    public static LayerMatrix LayerMatrix { get; private set; } = new();

    private static readonly Vector3 usualGravity = new(0, -9.81f, 0);

    // Arguments and results of the running cast; there is one at a time.
    private static readonly DynamicTree.RayCastFilterPre isWanted = IsWanted;
    private static readonly DynamicTree.SweepCastFilterPre isWantedBySweep = IsWanted;
    private static readonly DynamicTree.RayCastFilterPost noteRay = NoteRay;
    private static readonly DynamicTree.SweepCastFilterPost noteSweep = NoteSweep;
    private static CastHit[] hits = [];
    private static int count, mask;
    private static bool triggers;
    private static Vector3 from, along;

    private static Vector3 gravity = usualGravity;

    public static Vector3 Gravity
    {
        get => gravity;
        set
        {
            gravity = value;
            PhysicsWorld.World.Gravity = value.ToJitter();
        }
    }

    public static int RayCast(
        Vector3 origin, Vector3 direction, CastHit[] into,
        float maxDistance = float.PositiveInfinity, int layerMask = ~0, bool hitTriggers = false)
    {
        if (!Begin(origin, direction, into, layerMask, hitTriggers)) return 0;
        PhysicsWorld.World.DynamicTree.RayCast(from.ToJitter(), along.ToJitter(), maxDistance, isWanted, noteRay, out _, out _, out _);
        return count;
    }

    public static int SphereCast(
        Vector3 origin, float radius, Vector3 direction, CastHit[] into,
        float maxDistance = float.PositiveInfinity, int layerMask = ~0, bool hitTriggers = false)
    {
        if (!Begin(origin, direction, into, layerMask, hitTriggers)) return 0;
        PhysicsWorld.World.DynamicTree.SweepCastSphere(
            radius, from.ToJitter(), along.ToJitter(), maxDistance, isWantedBySweep, noteSweep, out _, out _, out _, out _, out _);
        return count;
    }

    /// <summary>The capsule is given by the middles of its two caps.</summary>
    public static int CapsuleCast(
        Vector3 end1, Vector3 end2, float radius, Vector3 direction, CastHit[] into,
        float maxDistance = float.PositiveInfinity, int layerMask = ~0, bool hitTriggers = false)
    {
        if (!Begin((end1 + end2) / 2, direction, into, layerMask, hitTriggers)) return 0;
        var turn = Rotation3.FromTo(Vector3.UnitY, end2 - end1).ToJitter();
        PhysicsWorld.World.DynamicTree.SweepCastCapsule(
            radius, Vector3.Distance(end1, end2) / 2, turn, from.ToJitter(), along.ToJitter(), maxDistance,
            isWantedBySweep, noteSweep, out _, out _, out _, out _, out _);
        return count;
    }

    /// <summary>The nearest thing that a ray meets.</summary>
    public static bool RayCast(
        Vector3 origin, Vector3 direction, out CastHit hit,
        float maxDistance = float.PositiveInfinity, int layerMask = ~0, bool hitTriggers = false)
    {
        hit = default;
        if (!Begin(origin, direction, [], layerMask, hitTriggers)) return false;
        if (!PhysicsWorld.World.DynamicTree.RayCast(
            from.ToJitter(), along.ToJitter(), maxDistance, isWanted, null, out var proxy, out var normal, out float distance)) return false;
        hit = new CastHit(distance, from + along * distance, normal.ToNumerics(), ((IColliderShape)proxy!).Collider);
        return true;
    }

    /// <summary>
    /// Compiles the collision code on another thread; otherwise the first collisions would take a tenth of a second. Then each
    /// thread has scratch memory of its own: the main one gets its by the second trial. The world itself also takes its time.
    /// </summary>
    public static void WarmUp() => Background.Run(PhysicsWorld.TryOut, static () =>
    {
        PhysicsWorld.TryOut();
        _ = PhysicsWorld.World;
    });

    private static bool Begin(Vector3 origin, Vector3 direction, CastHit[] into, int layerMask, bool hitTriggers)
    {
        hits = into;
        count = 0;
        mask = layerMask;
        triggers = hitTriggers;
        from = origin;
        along = Vectors.Normalize(direction);
        if (along == Vector3.Zero || !float.IsFinite((origin + along).LengthSquared())) return false;
        PhysicsWorld.FollowObjects();
        return true;
    }

    private static bool IsWanted(IDynamicTreeProxy proxy)
    {
        var collider = ((IColliderShape)proxy).Collider;
        return (mask >> (collider.Owner.Layer & 31) & 1) != 0 && (triggers || !collider.IsTrigger);
    }

    private static bool NoteRay(DynamicTree.RayCastResult result)
    {
        Note(result.Entity!, new CastHit(result.Lambda, from + along * result.Lambda, result.Normal.ToNumerics(), null));
        return false; // go on to the others
    }

    // The normal of a sweep points into the collider.
    private static bool NoteSweep(DynamicTree.SweepCastResult result)
    {
        Note(result.Entity!, new CastHit(result.Lambda, result.PointB.ToNumerics(), -result.Normal.ToNumerics(), null));
        return false;
    }

    // A mesh is hit by triangles: the nearest counts.
    private static void Note(IDynamicTreeProxy proxy, CastHit hit)
    {
        hit.Collider = ((IColliderShape)proxy).Collider;
        for (int i = 0; i < count; i++)
        {
            if (!ReferenceEquals(hits[i].Collider, hit.Collider)) continue;
            if (hit.Distance < hits[i].Distance) hits[i] = hit;
            return;
        }
        if (count < hits.Length) hits[count++] = hit;
    }
}
