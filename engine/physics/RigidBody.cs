using Jitter2.Dynamics;
using Body = Jitter2.Dynamics.RigidBody;

namespace Engine;

/// <summary>Movements that a <see cref="RigidBody"/> does not make by itself; code may still place and turn it freely.</summary>
[Flags]
public enum Freeze
{
    None,
    PositionX = 1, PositionY = 2, PositionZ = 4, Position = 7,
    RotationX = 8, RotationY = 16, RotationZ = 32, Rotation = 56,
}

/// <summary>
/// Lets the physics move its object, by forces or by the velocity that code sets. The solid colliders at and below the
/// object are its shape. A kinematic one is moved by code alone, and pushes the others aside.
/// </summary>
public sealed partial class RigidBody : Component
{
    internal const float UsualFriction = 0.4f;

    /// <summary>The enabled colliders at and below the object.</summary>
    internal readonly List<Collider> Colliders = [];

    // A kinematic body that moves further in one step was teleported.
    private const float LongestPush = 1;

    [Saved] private float mass = 1;
    [Saved] private bool useGravity = true;
    [Saved] private bool isKinematic;
    [Saved] private Freeze freeze;

    private Body? body;

    // The transform that the physics wrote last. If it still reads the same, no other code has moved the object.
    private Vector3 shownPosition, givenPosition;
    private Quaternion shownRotation, givenRotation;

    private bool hasComplained;

    // Where a kinematic body was after the last step.
    private Vector3 steppedPosition;

    public float Mass
    {
        get => mass;
        set
        {
            mass = value;
            FindInertia();
        }
    }

    public bool UseGravity
    {
        get => useGravity;
        set
        {
            useGravity = value;
            ApplySettings();
        }
    }

    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            isKinematic = value;
            ApplySettings();
        }
    }

    public Freeze Freeze
    {
        get => freeze;
        set
        {
            freeze = value;
            ApplySettings();
        }
    }

    /// <summary>The position in the physics. Between the steps its object is shown slightly ahead of it.</summary>
    public Vector3 Position
    {
        get
        {
            if (body is null || isKinematic) return Transform.Position;
            PhysicsWorld.FollowObjects();
            return body.Position.ToNumerics();
        }
        set
        {
            Transform.Position = value;
            PhysicsWorld.FollowObjects();
        }
    }

    public Quaternion Rotation
    {
        get
        {
            if (body is null || isKinematic) return Transform.Rotation;
            PhysicsWorld.FollowObjects();
            return body.Orientation.ToNumerics();
        }
        set
        {
            Transform.Rotation = value;
            PhysicsWorld.FollowObjects();
        }
    }

    /// <summary>In units a second; after a step it is what the collisions have left of it.</summary>
    public Vector3 Velocity
    {
        get => body is null ? Vector3.Zero : body.Velocity.ToNumerics();
        set
        {
            if (IsPushable(value)) body!.Velocity = value.ToJitter();
        }
    }

    public void WakeUp() => body?.SetActivationState(true);

    /// <summary>The one that a component's object is part of.</summary>
    internal static RigidBody? Of(Component component) =>
        component.GetInParents<RigidBody>() is { ActiveAndEnabled: true } found ? found : null;

    /// <summary>The body in the physics library, created on first use.</summary>
    internal Body Body => body ??= MakeBody();

    protected internal override void OnEnabled()
    {
        body ??= MakeBody();
        PhysicsWorld.ReattachColliders(Owner);
    }

    protected internal override void OnDisabled()
    {
        PhysicsWorld.ReattachColliders(Owner); // their shapes must not end with the body
        if (body is null) return;
        PhysicsWorld.Bodies.Remove(this);
        PhysicsWorld.World.Remove(body);
        body = null;
    }

    /// <summary>Moves the body to where code has put the object since the last update.</summary>
    internal void FollowObject()
    {
        if (body is null) return;
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        if (!float.IsFinite(position.LengthSquared()))
        {
            if (!hasComplained) Log.Error($"The position {position} is none; the object goes back to where its body is.", this);
            hasComplained = true;
            Transform.Position = position = body.Position.ToNumerics();
        }
        if (position != shownPosition) body.Position = position.ToJitter();
        if (rotation != shownRotation) body.Orientation = rotation.ToJitter();
        (shownPosition, shownRotation) = (position, rotation);
    }

    /// <summary>Moves the object to the body, or to where the body will be after the given seconds.</summary>
    internal void ShowObject(float ahead = 0)
    {
        if (isKinematic) return;
        var position = (ahead > 0 ? Body.PredictPosition(ahead) : Body.Position).ToNumerics();
        var rotation = (ahead > 0 ? Body.PredictOrientation(ahead) : Body.Orientation).ToNumerics();
        if (position != givenPosition) Transform.Position = givenPosition = position;
        if (rotation != givenRotation) Transform.Rotation = givenRotation = rotation;
        (shownPosition, shownRotation) = (Transform.Position, Transform.Rotation);
    }

    /// <summary>A kinematic body moves to its new position with a velocity, so that it pushes and carries others.</summary>
    internal void BeforeStep()
    {
        if (!isKinematic) return;
        var way = shownPosition - steppedPosition;
        if (way == Vector3.Zero || way.Length() > LongestPush) return;
        Body.Position = steppedPosition.ToJitter();
        Body.Velocity = (way / Time.FixedDelta).ToJitter();
    }

    internal void AfterStep()
    {
        if (!isKinematic)
        {
            ShowObject();
            return;
        }
        if (steppedPosition == shownPosition) return;
        Body.Velocity = default;
        Body.Position = shownPosition.ToJitter();
        steppedPosition = shownPosition;
    }

    /// <summary>Computes the inertia from mass and shape.</summary>
    internal void FindInertia()
    {
        if (body is { Shapes.Count: > 0 }) body.SetMassInertia(Math.Max(mass, 1e-3f));
    }

    private bool IsPushable(Vector3 by) => body is not null && !isKinematic && float.IsFinite(by.LengthSquared());

    private Body MakeBody()
    {
        body = PhysicsWorld.World.CreateRigidBody();
        body.Damping = (0, 0);
        PhysicsWorld.Bodies.Add(this);
        Transform.MovedInto = PhysicsWorld.Moved;
        (shownPosition, shownRotation) = (new Vector3(float.NaN), default); // an earlier body may have stood here
        FollowObject();
        steppedPosition = shownPosition;
        ApplySettings();
        return body;
    }

    private void ApplySettings()
    {
        if (body is null) return;
        body.MotionType = isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        body.AffectedByGravity = useGravity;
        body.AllowedMotion = MotionAxes.All & ~(MotionAxes)freeze;
        // A steered body may move very slowly and would be put to sleep.
        body.DeactivationTime = useGravity && freeze == Freeze.None ? TimeSpan.FromSeconds(1) : TimeSpan.MaxValue;
        if (!isKinematic) return;
        body.Velocity = body.AngularVelocity = default;
        steppedPosition = shownPosition;
    }
}
