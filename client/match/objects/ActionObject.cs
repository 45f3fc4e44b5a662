namespace Game;

/// <summary>An object of the match that moves, animates or takes hits, driven by the <see cref="ActionObjectUpdater"/>.</summary>
public abstract partial class ActionObject : MotionModelBase, IActionObjectUpdate, IEventColliderProcessor, IAnimatorMoveTransfer, IBulletProcessor
{
    /// <summary>What the object is doing: one of the numbers in its class's ActionID.</summary>
    public int actionID { get; set; }

    /// <summary>The server's id of the player, gimmick, facility or enemy.</summary>
    public int id { get; set; }

    /// <summary>Null for an object that has none.</summary>
    public RigidBody _rigidbody { get; set; }
    public Collider _collider { get; set; }

    /// <summary>Gathered for the next physics step, then zero again.</summary>
    public Vector3 _velocity { get; set; }

    /// <summary>Where gauges and plates hang.</summary>
    public Transform hudTrans { get; set; }

    public Action<Collider> OnCreateEventColliderCallback;

    protected InGameSettingsManager.ActionObject setting;
    protected EventColliderProcessor eventColliderProcessor;
    protected RotationSmooth rotationSmooth;

    public Vector3 _position { get; set; }

    /// <summary>As it is. Setting it ends a turn under way.</summary>
    public Quaternion _rotationOrigin { get; set; }

    /// <summary>As it is to be: where a turn under way leads.</summary>
    public Quaternion _rotation { get; set; }
    public Vector3 _forward { get; set; }

    public override void Initialize(AnimEventData animEventData) { }

    public virtual void FrameUpdate() { }
    public virtual void FrameLateUpdate() { }
    public virtual void PhysicsUpdate() { }

    public override void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo) { }
    public virtual void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode) { }
    public virtual void OnAnimatorMove() { }
    public virtual BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider) => default;
    public virtual void OnDeleteBullet(BulletObject bullet) { }

    /// <summary>Turns there little by little.</summary>
    public virtual void SetRotationSmooth(Quaternion rotation) { }

    public virtual bool IsApplyRootMotion() => default;
    public virtual void SetApplyRootMotion(bool isApply) { }

    public virtual bool IsActable(int actionID) => true;
    public virtual void ActIdle() { }

    /// <summary>Ends the running action and starts another; motion 0 leaves the motion as it is.</summary>
    public virtual void ActBase(int actionID, int motionHash, bool isReplay) { }
    protected virtual void OnActBaseStart(int motionHash) { }
    public virtual void EndAction() { }

    /// <summary>Hands the gathered velocity to the rigid body.</summary>
    protected virtual void ApplyVelocity() { }

    protected override void OnCreate() { }
    protected override void OnDisabled() { }

    /// <summary>A turn under way.</summary>
    protected struct RotationSmooth
    {
        public bool enabled;
        public Quaternion rotation;
    }

    public static class ActionID
    {
        public const int dirty = -2, none = -1, idle = 0;
    }

    public new static class MotionHashs
    {
        public static readonly int idle = Animator.Hash("idle");
    }
}
