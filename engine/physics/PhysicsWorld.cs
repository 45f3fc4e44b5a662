using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Body = Jitter2.Dynamics.RigidBody;

namespace Engine;

/// <summary>
/// The physics library's world and how it keeps in step with the scenes. No game code runs while it computes: hooks come
/// before a step, contacts are told after it.
/// </summary>
internal static partial class PhysicsWorld
{
    /// <summary>Objects with bodies or colliders that have moved or changed their layer.</summary>
    public static List<Transform> Moved { get; private set; } = [];

    public static List<RigidBody> Bodies { get; private set; } = [];

    private static readonly List<Collider> found = [];
    private static World? world;

    public static World World => world ??= MakeWorld();

    /// <summary>Moves the objects back to their bodies before the hooks of the step run.</summary>
    public static void BeginStep()
    {
        foreach (var body in Bodies)
        {
            body.FollowObject();
            body.ShowObject();
        }
    }

    public static void Step()
    {
        if (world is null) return;
        FollowObjects();
        foreach (var body in Bodies) body.BeforeStep();
        world.Step(Time.FixedDelta, false);
        foreach (var body in Bodies) body.AfterStep();
        FollowObjects();
        Contacts.Step();
    }

    /// <summary>A frame has one or two physics steps. Extrapolating the bodies makes their objects move evenly.</summary>
    public static void EndSteps()
    {
        if (Time.PhysicsLag <= 0) return;
        foreach (var body in Bodies)
        {
            body.FollowObject();
            body.ShowObject(Time.PhysicsLag);
        }
    }

    /// <summary>Moves bodies and colliders to where code has put their objects.</summary>
    public static void FollowObjects()
    {
        for (int i = 0; i < Moved.Count; i++)
        {
            var owner = Moved[i].Owner;
            for (int j = 0; j < owner.ComponentCount; j++)
            {
                if (owner.ComponentAt(j) is RigidBody body) body.FollowObject();
                else if (owner.ComponentAt(j) is Collider { IsOn: true } collider) collider.Place();
            }
        }
        Moved.Clear();
    }

    public static Body NewStaticBody()
    {
        var body = World.CreateRigidBody();
        body.MotionType = MotionType.Static;
        return body;
    }

    /// <summary>The colliders at and below an object look again for the body they belong to.</summary>
    public static void ReattachColliders(SceneObject root)
    {
        root.GetAllInChildren(found, inactiveToo: true);
        foreach (var collider in found) collider.Reattach();
        found.Clear();
    }

    /// <summary>Simulates a few falling objects in a separate world.</summary>
    public static void TryOut()
    {
        using var trial = new World { SolveMode = SolveMode.Deterministic };
        var floor = trial.CreateRigidBody();
        floor.MotionType = MotionType.Static;
        var ground = new TriangleMesh([new(-25, 0, -25), new(-25, 0, 25), new(25, 0, 25), new(25, 0, -25)], [0, 1, 2, 0, 2, 3], true);
        foreach (var triangle in TriangleShape.CreateAllShapes(ground)) floor.AddShape(triangle, MassInertiaUpdateMode.Preserve);
        for (int i = 0; i < 20; i++)
        {
            var body = trial.CreateRigidBody();
            body.AddShape(new TransformedShape(i % 2 == 0 ? new BoxShape(1) : new CapsuleShape(0.3f, 0.4f), JVector.Zero));
            body.Position = new JVector(i % 5, 1 + i * 0.5f, 0);
        }
        for (int i = 0; i < 50; i++) trial.Step(Time.FixedDelta, false);
    }

    public static void Close() => world?.Dispose();

    private static World MakeWorld()
    {
        var made = new World
        {
            SolveMode = SolveMode.Deterministic,
            BroadPhaseFilter = new SolidPairs(),
            NarrowPhaseFilter = new SolvableContacts(),
            Gravity = Physics.Gravity.ToJitter(),
        };
        // There may be thousands of static shapes that touch each other. Pairs of them are not worth keeping.
        var usual = made.DynamicTree.Filter;
        made.DynamicTree.Filter = (a, b) => !(ColliderOf(a).IsStatic && ColliderOf(b).IsStatic) && usual(a, b);
        return made;
    }

    private static Collider ColliderOf(IDynamicTreeProxy shape) => ((IColliderShape)shape).Collider;

    private sealed class SolidPairs : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
        {
            var (first, second) = (ColliderOf(a), ColliderOf(b));
            return !first.IsTrigger && !second.IsTrigger && Physics.LayerMatrix[first.Owner.Layer, second.Owner.Layer];
        }
    }

    /// <summary>
    /// Filters contacts that the solver can't handle for bodies with frozen axes. A contact that would have to push
    /// almost along a held axis is dropped, such as the floor under a character that keeps its height; and a trace of such an
    /// axis in the direction of another contact would grow without bounds.
    /// </summary>
    private sealed class SolvableContacts : INarrowPhaseFilter
    {
        private readonly TriangleEdgeCollisionFilter edges = new();

        public bool Filter(
            RigidBodyShape a, RigidBodyShape b, ref JVector pointA, ref JVector pointB, ref JVector normal, ref float penetration)
        {
            if (!edges.Filter(a, b, ref pointA, ref pointB, ref normal, ref penetration)) return false;
            if (MathF.Abs(normal.X) < 1e-4f) normal.X = 0;
            if (MathF.Abs(normal.Y) < 1e-4f) normal.Y = 0;
            if (MathF.Abs(normal.Z) < 1e-4f) normal.Z = 0;
            return CanYield(a.RigidBody, normal) || CanYield(b.RigidBody, normal);
        }

        private static bool CanYield(Body body, JVector way)
        {
            if (body.MotionType != MotionType.Dynamic) return false;
            var free = body.AllowedMotion;
            float share = 0;
            if ((free & MotionAxes.LinearX) != 0) share += way.X * way.X;
            if ((free & MotionAxes.LinearY) != 0) share += way.Y * way.Y;
            if ((free & MotionAxes.LinearZ) != 0) share += way.Z * way.Z;
            return share > 0.05f;
        }
    }
}
