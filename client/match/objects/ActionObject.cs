namespace Game;

/// <summary>An object of the match that moves, animates or takes hits, driven by the <see cref="ActionObjectUpdater"/>.</summary>
public abstract partial class ActionObject : MotionModelBase, IActionObjectUpdate, IEventColliderProcessor, IAnimatorMoveTransfer, IBulletProcessor
{
    private const float motionFadeTime = 0.2f;

    /// <summary>What the object is doing: one of the numbers in its class's ActionID.</summary>
    public int actionID { get; set; }

    /// <summary>The server's id of the player, gimmick, facility or enemy.</summary>
    public int id { get; set; }

    /// <summary>The first on the object or below it; null for an object that has none.</summary>
    public RigidBody _rigidbody { get; set; }
    public Collider _collider { get; set; }

    public Action<Collider> OnCreateEventColliderCallback;

    protected InGameSettingsManager.ActionObject setting;
    protected EventColliderProcessor eventColliderProcessor;

    public override void Initialize(AnimEventData animEventData)
    {
        setting = InGameSettingsManager.instance.actionObject;
        _rigidbody = GetInChildren<RigidBody>();
        _collider = GetInChildren<Collider>();
        // Kept when the model changes: its open capsules still have to be taken away.
        eventColliderProcessor ??= new EventColliderProcessor();
        eventColliderProcessor.Initialize(this, _transform, _rigidbody);
        base.Initialize(animEventData);
        var rootMotion = GetInChildren<AnimatorMoveTransfer>();
        if (rootMotion != null) rootMotion.SetOwner(this);
    }

    public virtual void FrameUpdate() => animEventProcessor?.OnUpdate();

    public virtual void FrameLateUpdate() => eventColliderProcessor?.OnLateUpdate();

    public override void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo)
    {
        base.OnProceduralEvent(processor, eventInfo);
        switch ((ProceduralEventFormat.ID)eventInfo.enumValue)
        {
            case ProceduralEventFormat.ID.EVENT_COLLIDER:
                var collider = eventColliderProcessor.OnAnimEvent(eventInfo);
                if (collider != null) OnCreateEventColliderCallback?.Invoke(collider);
                break;
            case ProceduralEventFormat.ID.SHOT_BULLET:
                BulletManager.instance?.CreateBullet(eventInfo, id, this, null);
                break;
        }
    }

    public virtual void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode) { }
    public virtual BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider) => BulletHitResult.None;
    public virtual void OnDeleteBullet(BulletObject bullet) { }

    public virtual bool IsActable(int actionID) => true;

    public virtual void ActIdle() => ActBase(ActionID.idle, MotionHashs.idle, isReplay: false);

    /// <summary>Ends the running action and starts another. Motion 0 leaves the motion as it is.</summary>
    public virtual void ActBase(int actionID, int motionHash, bool isReplay)
    {
        EndAction();
        this.actionID = actionID;
        OnActBaseStart(motionHash);
        if (motionHash != 0 && (isReplay || !IsPlayingMotion(motionHash, 0))) PlayMotion(motionHash, motionFadeTime, 0);
    }

    protected virtual void OnActBaseStart(int motionHash) { }

    public virtual void EndAction()
    {
        if (!isInitialized || actionID == ActionID.none) return;
        actionID = ActionID.none;
        animEventProcessor?.SetDisableToNextChangeMotion(0);
    }

    // An object that comes back is driven again.
    protected override void OnEnabled()
    {
        ActionObjectUpdater.instance?.Register(this);
    }

    protected override void OnDisabled()
    {
        ActionObjectUpdater.instance?.Unregister(this);
    }

    public static class ActionID
    {
        public const int dirty = -2, none = -1, idle = 0;
    }

    public static new class MotionHashs
    {
        public static readonly int idle = Animator.Hash("idle");
    }
}
