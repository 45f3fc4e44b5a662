/*
 * Step looks for overlaps around the colliders of each body, and Touch stamps each pair it meets
 * with the number of the step. A pair in the table with an older stamp has parted. Events only
 * gather in a list during this, and Tell delivers them at the end, when the table is up to date.
 * Forget drops the pairs of one collider without queueing events.
 */
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>
/// Keeps track of overlaps with triggers. They are searched after every step, so that sleeping, kinematic and moved colliders count too.
/// A disabled collider is removed without an exit event, and enters again when it is enabled. If several colliders enter a
/// trigger in one step, listeners hear first of the one nearest to the trigger's middle.
/// </summary>
internal static partial class Contacts
{
    private enum News { Enter, Stay, Exit }

    private struct Contact
    {
        public Collider A, B;
        public int Step;
    }

    private static Dictionary<(int, int), Contact> touching = new(256);
    private static List<(Collider To, Collider Other, News What)> news = new(512);
    private static readonly List<(float Distance, int Order, Collider A, Collider B)> entered = new(64);
    private static readonly List<IDynamicTreeProxy> near = new(1024);
    private static int step;

    public static void Step()
    {
        // The first step is 1, so a fresh entry, whose Step is 0, does not pass for one already
        // seen.
        step++;
        foreach (var body in PhysicsWorld.Bodies)
            foreach (var collider in body.Colliders) Find(collider);
        // The order number settles equal distances, because List.Sort does not keep the order of
        // equals.
        entered.Sort(static (one, other) => (one.Distance, one.Order).CompareTo((other.Distance, other.Order)));
        foreach (var (_, _, a, b) in entered) Queue(a, b, News.Enter);
        entered.Clear();
        // End removes entries during this loop, which Dictionary permits; adding one would make
        // the enumeration throw.
        foreach (var (pair, contact) in touching)
        {
            if (contact.Step == step) continue;
            End(pair, contact);
            Queue(contact.A, contact.B, News.Exit);
        }
        Tell();
    }

    public static void Forget(Collider collider)
    {
        if (collider.ContactCount == 0) return;
        foreach (var (pair, contact) in touching)
            if (contact.A == collider || contact.B == collider) End(pair, contact);
    }

    private static void Find(Collider a)
    {
        foreach (var shape in a.Shapes)
        {
            near.Clear();
            PhysicsWorld.World.DynamicTree.Query(near, shape.WorldBoundingBox);
            foreach (var proxy in near)
            {
                var b = ((IColliderShape)proxy).Collider;
                // The comparison of bodies also drops the collider itself, which its own query
                // returns.
                if (!(a.IsTrigger | b.IsTrigger) || a.Rigid == b.Rigid || !Physics.LayerMatrix[a.Owner.Layer, b.Owner.Layer]) continue;
                if (b.Rigid is not null && b.Id < a.Id) continue; // the search from b finds this pair
                if (Overlap(shape, (RigidBodyShape)proxy)) Touch(a, b);
            }
        }
    }

    private static bool Overlap(RigidBodyShape a, RigidBodyShape b) => NarrowPhase.Overlap(
        a, b, a.RigidBody.Orientation, b.RigidBody.Orientation, a.RigidBody.Position, b.RigidBody.Position);

    private static void Touch(Collider a, Collider b)
    {
        // This reference points into the dictionary, so nothing may be added to it before the last
        // write below.
        ref var contact = ref CollectionsMarshal.GetValueRefOrAddDefault(touching, (a.Id, b.Id), out bool isKnown);
        if (contact.Step == step) return; // another triangle of the mesh has reported it
        contact.Step = step;
        if (isKnown)
        {
            Queue(a, b, News.Stay);
            return;
        }
        // If both are triggers, a counts as the area. The distance is 0 when the area's middle
        // lies within the other's bounds.
        var (area, body) = a.IsTrigger ? (a, b) : (b, a);
        var middle = area.Bounds.Center;
        entered.Add((Vector3.DistanceSquared(middle, body.Bounds.Nearest(middle)), entered.Count, a, b));
        (contact.A, contact.B) = (a, b);
        // These counts must match the entries in the table, since Forget skips its search at 0.
        a.ContactCount++;
        b.ContactCount++;
    }

    private static void End((int, int) pair, Contact contact)
    {
        touching.Remove(pair);
        contact.A.ContactCount--;
        contact.B.ContactCount--;
    }

    private static void Queue(Collider a, Collider b, News what)
    {
        news.Add((a, b, what));
        news.Add((b, a, what));
    }

    private static void Tell()
    {
        // Loops by index, because a listener may clear the list.
        for (int i = 0; i < news.Count; i++)
        {
            var (to, other, what) = news[i];
            // Both colliders are checked again before each component, because a listener may
            // switch one off; the rest of that event is then dropped.
            for (int j = 0; to.IsOn && other.IsOn && j < to.Owner.ComponentCount; j++) Tell(to.Owner.ComponentAt(j), other, what);
        }
        news.Clear();
    }

    private static void Tell(Component component, Collider other, News what)
    {
        if (!component.Running) return;
        try
        {
            if (what == News.Enter && component.Hooks.AreaEnter) component.OnAreaEnter(other);
            else if (what == News.Stay && component.Hooks.AreaStay) component.OnAreaStay(other);
            else if (what == News.Exit && component.Hooks.AreaExit) component.OnAreaExit(other);
        }
        catch (Exception exception)
        {
            // An exception ends only this call, so the remaining listeners still hear their news.
            Log.Exception(exception, component);
        }
    }
}
