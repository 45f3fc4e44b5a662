namespace Game;

/// <summary>
/// A gimmick in the scene: its body, the points where players lay hands on it, its gauges and its farewell.
/// Where it appears on top of a player, it is a ghost that one can walk through until all have left.
/// </summary>
public partial class GimmickObject : ActionObject, IOnWillRenderEventReceiver
{
    // Set by the template
    [Saved] public RigidBody _rigidbodyField;
    [Saved] public Collider _colliderField;
    [Saved] public AccessIcon accessIcon;

    /// <summary>The template says itself which page event the icon sends.</summary>
    [Saved] public bool useStaticAccessParameter;
    [Saved] public Gimmick.AccessParameter staticAccessParameter;

    [Saved] public MeshRenderer[] highLightTargets = [];
    [Saved] public Transform accessIconOverridePosition;
    [Saved] public AccessPoint[] accessPoints = [];
    [Saved] public Material accessedMaterial, notAccessedMaterial;

    /// <summary>Who walks onto an access point sends a page event, instead of asking the server for the point.</summary>
    [Saved] public bool overrideCollisionTrigger;
    [Saved] public Gimmick.AccessParameter overrideCollisionTriggerEvent;

    /// <summary>The farewell, which the object outlives.</summary>
    [Saved] public ParticleSystem waitDestroyParticle;
    [Saved] public EffectCtrl waitDestroyFx;

    [Saved] public PopupSound popupSound = new();
    [Saved] public DelayActivateCollider delayActivateCollider;

    /// <summary>Solid, and lit up when the player is near.</summary>
    public bool isValid { get; private set; }

    public Gimmick gimmick { get; private set; }
    public HPGauge hpGauge { get; private set; }
    public RemainTimeGauge destroyTimeGauge { get; private set; }

    /// <summary>Squared distance to the player; not a number while nobody sees the gimmick.</summary>
    public float distance { get; private set; } = float.NaN;

    public bool visible { get; private set; } = true;
    public Vector3 iconPos => default;

    public void Initialize(Gimmick gimmick) { }
    public void InitializeTimer(IFacilityGimmick facility) { }
    public void SetVisible(bool visible) { }
    public void HideAccessIcon() { }

    /// <summary>Makes it solid.</summary>
    public void Activate() { }

    /// <summary>Makes it a ghost.</summary>
    public void Deactivate() { }

    /// <summary>Removes the object when its farewell is over.</summary>
    public void RequestDestroy() { }

    public override void FrameUpdate() { }
    public override void PhysicsUpdate() { }
    public virtual void OnWillRenderEvent() { }

    protected override void OnCreate() { }
    protected override void OnAreaEnter(Collider other) { }
    protected override void OnAreaExit(Collider other) { }
    protected override void OnRemove() { }
}
