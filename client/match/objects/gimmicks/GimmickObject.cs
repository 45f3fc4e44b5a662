namespace Game;

/// <summary>
/// A gimmick in the scene: its body, the points from which players use it, its gauges and its final effect. If it appears on top
/// of a player, it isn't solid until everybody has left it.
/// </summary>
public partial class GimmickObject : ActionObject, IOnWillRenderEventReceiver
{
    private const string ignoredRendererTag = "InvisibleNavMeshModifier";
    private const float iconDistance = 2.5f;

    // Set by the template
    [Saved] public RigidBody _rigidbodyField;
    [Saved] public Collider _colliderField;
    [Saved] public AccessIcon accessIcon;

    /// <summary>The template says itself which page event the icon sends.</summary>
    [Saved] public bool useStaticAccessParameter;
    [Saved] public Gimmick.AccessParameter staticAccessParameter;

    [Saved] public MeshRenderer[] highLightTargets = [];
    [Saved] public Transform accessIconOverridePosition;

    /// <summary>Shows instead to players who don't see the gimmick itself: the loose sand over a mine.</summary>
    [Saved] public SceneObject trace;

    private readonly System.Collections.Generic.List<MeshRenderer> meshRenderers = [];
    private Vector3 hudPlace;
    private float seenDistance;
    private int seenFrame = -1;

    /// <summary>Solid, and lit up when the player is near.</summary>
    public bool isValid { get; private set; }

    public Gimmick gimmick { get; private set; }
    public HPGauge hpGauge { get; private set; }
    public RemainTimeGauge destroyTimeGauge { get; private set; }
    public bool visible { get; private set; } = true;

    /// <summary>Squared distance to the player, measured when a camera is about to draw the gimmick; not a number while none does.</summary>
    public float distance => seenFrame == Time.FrameCount ? seenDistance : float.NaN;

    /// <summary>
    /// A tree, rock or wreck whose gauge has loaded. All of a kind are alike, so its object can serve again. One that notices players or has a
    /// final effect can't.
    /// </summary>
    public bool isSource => hpGauge != null && gimmick is MaterialDropGimmick && accessPoints.Length == 0 && !destroyTimer.valid && !requestedDestroy
        && GimmickContainer.instance.Get(gimmick.gimmickContainerKey).notifyRadius == 0;

    // Gimmicks may stand there before the players come.
    private static PlayerManager.PlayerInfo selfPlayer => PlayerManager.instance?.selfPlayer;

    public Vector3 iconPos => (accessIconOverridePosition != null ? accessIconOverridePosition : _transform).Position;

    public void Initialize(Gimmick gimmick)
    {
        this.gimmick = gimmick;
        id = gimmick.id;
        base.Initialize(null);
        if (accessIcon != null)
        {
            var access = useStaticAccessParameter ? staticAccessParameter : gimmick.accessParameter;
            accessIcon.Initialize(access.eventName, access.eventId);
        }
        var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
        if (!row.isValid) return;

        if (row.breakFacilityId > 0) FacilityManager.instance?.LinkGimmick(row.breakFacilityId, gimmick.id);
        StartTimers(row);
        UpdateAccessPointMesh();
        if (row.type == GimmickType.Unbreakable || row.endurance <= 0) return;

        if (hpGauge != null) SetUpGauge();
        else InstantiateManager.Request(this, InGameSettingsManager.instance.gameSetting.hpGauge, OnGaugeCreated, hudTrans);
        if (_collider != null) Deactivate();
        else Activate();
        if (row.notifyRadius > 0) AddNotifyArea(row.notifyRadius);
    }

    public void SetVisible(bool visible)
    {
        this.visible = visible;
        foreach (var renderer in meshRenderers) renderer.Enabled = visible;
        if (trace != null) trace.ActiveSelf = !visible;
    }

    public void ShowDamage(int damage)
    {
        if (hpGauge == null) return;
        hudTrans.Owner.ActiveSelf = true;
        // A step towards the camera, out of leaves and stone
        if (RenderManager.isValid)
            hudTrans.LocalPosition = hudPlace
                - Vector3.Transform(RenderManager.instance.mainCameraTransform.Forward, Quaternion.Conjugate(_transform.Rotation));
        hpGauge.UpdateGauge(gimmick.endurance, damage);
    }

    public void HideAccessIcon()
    {
        if (accessIcon != null) accessIcon.Hide();
    }

    public virtual void OnWillRenderEvent()
    {
        if (gimmick is null || gimmick.gimmickType == GimmickType.Unbreakable) return;
        var player = selfPlayer?.chara;
        if (player == null) return;
        seenDistance = Vector3.DistanceSquared(player._position, _position);
        seenFrame = Time.FrameCount;
    }

    public override void FrameUpdate()
    {
        base.FrameUpdate();
        if (!PlayerManager.isValid) return;
        UpdateDestroyGauge(Time.Delta);
        if (IsFarewellOver())
        {
            Remove();
            return;
        }
        if (notifyTarget != null && !notifyTarget.ActiveAndEnabled) OnNotifyTriggerExit(notifyTarget);
        delayActivateCollider.Update(Time.Delta);
        if (selfPlayer?.data is { escape_state: PlayerEscapeState.None })
        {
            if (accessIcon != null && visible) accessIcon.UpdateAccessIconShowState(iconPos, iconDistance);
            UpdatePopupSound(Time.Delta);
        }
        Rest();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (_rigidbody, _collider) = (_rigidbodyField, _colliderField);
        Owner.GetAllInChildren(meshRenderers);
        meshRenderers.RemoveAll(static renderer => renderer.Owner.Tag == ignoredRendererTag);
        if (meshRenderers.Count > 0) meshRenderers[0].Add<WillRenderEventSender>().receiver = this;
    }

    protected override void OnRemove()
    {
        foreach (var player in hiddenPlayers)
            if (player != null) player.SetInSmoke(false);
        if (notifyTarget != null) HudEvents.Send(HudEvents.GimmickNotifyExit, gimmick.gimmickContainerKey);
        base.OnRemove();
    }

    private void OnGaugeCreated()
    {
        hpGauge = InstantiateManager.current.instantiatedSceneObject.Get<HPGauge>();
        hpGauge.SetAdjustHPGaugePosition(gimmick.dropItemMaterialType);
        hpGauge.twn_HPGauge.onComplete = HideGauge;
        hudPlace = hudTrans.LocalPosition;
        SetUpGauge();
    }

    private void SetUpGauge()
    {
        hpGauge.Initialize(gimmick.endurance, GimmickContainer.instance.Get(gimmick.gimmickContainerKey).endurance, isAlwaysVisible: false, isCharacter: false);
        HideGauge();
    }

    // Switched off, because a hidden gauge would still turn to the camera in every frame.
    private void HideGauge() => hudTrans.Owner.ActiveSelf = false;
}
