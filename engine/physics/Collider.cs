using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Body = Jitter2.Dynamics.RigidBody;

namespace Engine;

/// <summary>
/// A shape that bodies bump into and rays hit, or, as a trigger, one that only reports the bodies inside it. It belongs to the
/// nearest <see cref="RigidBody"/> at or above it. Components beside it hear of contacts between a trigger and any other
/// collider, when one of the two belongs to a rigid body.
/// </summary>
public abstract partial class Collider : Component
{
    [Saved] private bool isTrigger;
    [Saved] private Vector3 center;
    [Saved] private PhysicsMaterial? material;

    /// <summary>How many contacts of this collider are known.</summary>
    internal int ContactCount;

    /// <summary>Changes whenever the collider may have moved.</summary>
    internal int PlaceNumber;

    /// <summary>The grid cells it blocks, for each kind of agent.</summary>
    internal readonly List<Footprint> Footprints = [];

    private RigidBodyShape[] shapes = [];
    private Body? carrier; // the body that holds the shapes; null while disabled
    private Body? ownBody; // holds the shapes of triggers and static colliders; follows the object
    private Vector3 scale, offset;
    private Quaternion turn;
    private int layer;

    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value) return;
            isTrigger = value;
            Reattach();
        }
    }

    /// <summary>Middle of the shape, in the object's own space.</summary>
    public Vector3 Center
    {
        get => center;
        set
        {
            center = value;
            if (IsOn) Place();
        }
    }

    public PhysicsMaterial? Material
    {
        get => material;
        set
        {
            material = value;
            Reattach();
        }
    }

    /// <summary>The body that it moves with, if any.</summary>
    public RigidBody? Rigid { get; private set; }

    /// <summary>The upright box around it in the world; without size while it is off.</summary>
    public Bounds Bounds
    {
        get
        {
            if (!IsOn || shapes.Length == 0) return new Bounds(Transform.ToWorld(center), Vector3.Zero);
            PhysicsWorld.FollowObjects();
            var box = shapes[0].WorldBoundingBox;
            foreach (var shape in shapes) box = JBoundingBox.CreateMerged(box, shape.WorldBoundingBox);
            return Bounds.FromCorners(box.Min.ToNumerics(), box.Max.ToNumerics());
        }
    }

    internal bool IsOn => carrier is not null;

    /// <summary>True for triggers and for colliders without a rigid body. Two of these never push each other.</summary>
    internal bool IsStatic => carrier == ownBody;

    /// <summary>The physics library refuses smaller sizes.</summary>
    private protected const float MinSize = 1e-3f;

    private const float MaxScale = 1e4f;

    internal ReadOnlySpan<RigidBodyShape> Shapes => shapes;

    /// <summary>Returns shapes for this scale: the old ones resized, or new ones.</summary>
    private protected abstract RigidBodyShape[] MakeShapes(RigidBodyShape[] old, Vector3 scale);

    /// <summary>Whether it can be a part of a body that moves by itself.</summary>
    private protected virtual bool IsConvex => true;

    /// <summary>To be called when the size has changed.</summary>
    private protected void Resize()
    {
        scale = default;
        if (IsOn) Place();
    }

    protected internal override void OnEnabled()
    {
        Transform.MovedInto = PhysicsWorld.Moved;
        Attach();
    }

    protected internal override void OnDisabled()
    {
        Detach();
        Contacts.Forget(this);
    }

    protected internal override void OnRemove()
    {
        if (ownBody is not null) PhysicsWorld.World.Remove(ownBody);
        ownBody = null;
    }

    protected internal override void OnParentChanged() => Reattach();

    /// <summary>Searches again for the body it belongs to.</summary>
    internal void Reattach()
    {
        if (!IsOn) return;
        Detach();
        if (ActiveAndEnabled) Attach();
    }

    /// <summary>Updates the shapes to the object's transform.</summary>
    internal void Place() => Place(isAttached: true);

    // Shapes join the physics world last, when their place is final: every later move makes the library sort them again.
    private void Place(bool isAttached)
    {
        PlaceNumber++;
        if ((Navigation.GroundLayers >> Owner.Layer & 1) != 0) GroundHeights.Forget();
        var newScale = Usable(Transform.WorldScale);
        if (newScale != scale)
        {
            if (isAttached) RemoveShapes();
            isAttached = false;
            scale = newScale;
            var before = shapes;
            shapes = MakeShapes(shapes, scale);
            (offset, turn) = (Vector3.Zero, shapes == before ? default : Quaternion.Identity);
        }

        var position = Transform.ToWorld(center);
        var rotation = Transform.Rotation;
        bool isValid = float.IsFinite(position.LengthSquared()); // one invalid position would break the whole simulation
        if (isValid && IsStatic) MoveCarrier(position.ToJitter(), rotation.ToJitter());
        if (!isAttached) AddShapes();
        if (!isValid) return;
        if (IsStatic) PlaceInCarrier(Vector3.Zero, Quaternion.Identity);
        else
        {
            // Relative to the body's object, because the body itself may lag behind it.
            var back = Quaternion.Conjugate(Rigid!.Transform.Rotation);
            PlaceInCarrier(Vector3.Transform(position - Rigid.Transform.Position, back), back * rotation);
        }

        if (layer == Owner.Layer) return;
        layer = Owner.Layer;
        carrier!.ClearContactCache(); // otherwise a touching pair would keep colliding although the layers now forbid it
    }

    // The physics library crashes on infinite shapes.
    private static Vector3 Usable(Vector3 scale) => new(Usable(scale.X), Usable(scale.Y), Usable(scale.Z));
    private static float Usable(float scale) => float.IsFinite(scale) ? Math.Min(MathF.Abs(scale), MaxScale) : 0;

    private void MoveCarrier(JVector position, JQuaternion orientation)
    {
        if (carrier!.Position != position) carrier.Position = position;
        if (carrier.Orientation != orientation) carrier.Orientation = orientation;
    }

    private void PlaceInCarrier(Vector3 newOffset, Quaternion newTurn)
    {
        if (shapes is not [ColliderShape shape]) return;
        if (Vectors.Near(newOffset, offset) && MathF.Abs(Quaternion.Dot(newTurn, turn)) > 1 - 1e-6f) return;
        (offset, turn) = (newOffset, newTurn);
        shape.Translation = offset.ToJitter();
        shape.Transformation = JMatrix.CreateFromQuaternion(turn.ToJitter());
        PhysicsWorld.World.DynamicTree.Update(shape);
    }

    private void Attach()
    {
        Rigid = RigidBody.Of(this);
        bool isPart = Rigid is not null && !isTrigger && IsConvex;
        carrier = isPart ? Rigid!.Body : ownBody ??= PhysicsWorld.NewStaticBody();
        carrier!.Friction = material != null ? material.Friction : isPart ? RigidBody.UsualFriction : 0;
        carrier.Restitution = material != null ? material.Bounciness : 0;
        Rigid?.Colliders.Add(this);
        Place(isAttached: false);
    }

    private void Detach()
    {
        if (!IsOn) return;
        if ((Navigation.GroundLayers >> Owner.Layer & 1) != 0) GroundHeights.Forget();
        RemoveShapes();
        Rigid?.Colliders.Remove(this);
        Rigid = null;
        carrier = null;
    }

    private void AddShapes()
    {
        foreach (var shape in shapes) carrier!.AddShape(shape, MassInertiaUpdateMode.Preserve);
        if (!IsStatic) Rigid!.FindInertia();
    }

    private void RemoveShapes()
    {
        foreach (var shape in shapes) carrier!.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
    }
}
