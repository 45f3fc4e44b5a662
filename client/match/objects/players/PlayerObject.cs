namespace Game;

/// <summary>
/// The character of a player, person or bot. Its controller and the server's notices decide its actions; it shows them and
/// reports what it hits.
/// </summary>
public partial class PlayerObject : CharacterObject
{
    public const string arrowBulletName = "arrow";

    public const float bodyRadius = 0.3f;

    private static readonly int[] eventLayers = [0, 1];

    /// <summary>The colour of the player's name, clothes and tracks.</summary>
    public Color color { get; private set; } = Color.White;

    public PlayerEquipCtrl equipCtrl;

    /// <summary>The item in the hand; 0 for none.</summary>
    public int equipmentId;

    /// <summary>The model stands turned by the settings' angle.</summary>
    public bool adjustModelAngle = true;

    /// <summary>True while the player stands in smoke that hides him.</summary>
    public bool inSmoke;

    /// <summary>The player's own model, and the one that shows.</summary>
    public CharModelContainer.Access originalModelData, modelData;
    public SceneObject model;

    protected InGameSettingsManager.PlayerObject playerSetting;
    protected InGameSettingsManager.BotPlayerSettings botSetting;
    protected IEventColliderProcessor noticeEventCollider;
    protected IBulletProcessor noticeBullet;
    protected Action onDeadCallback;

    private bool isInvalidCreateFootStamp;

    public AttackType attackType => equipCtrl != null ? equipCtrl.attackType : AttackType.EmptyHand;

    /// <summary>He strikes with his fists.</summary>
    public bool hasBareHands => attackType == AttackType.EmptyHand || equipmentId <= 0;

    /// <summary>Of the model that shows, which may be a disguise.</summary>
    public AvatarJobType jobType => modelData.isValid ? modelData.job_type : AvatarJobType.None;

    public AvatarJobType originalJobType => originalModelData.isValid ? originalModelData.job_type : AvatarJobType.Normal;

    public int modelId => modelData.isValid ? modelData.container_key : 0;

    public virtual bool isDead => dead;

    protected override int[] eventLayer => eventLayers;

    /// <summary>The character of this client's player.</summary>
    private bool isSelf => PlayerManager.instance?.selfPlayer is { } self && self.chara == this;

    private bool isBot => PlayerManager.instance?.IsBot(id) == true;

    public override void Initialize(AnimEventData animEventData)
    {
        playerSetting = InGameSettingsManager.instance.playerObject;
        botSetting = InGameSettingsManager.instance.botPlayerSettings;
        // The signs over a bot that this client takes over stay on the layer where they can be pressed.
        if (isInvalidCreateFootStamp) Owner.Layer = MatchLayers.Player;
        else Owner.SetLayerDeep(MatchLayers.Player);

        // Players keep their height: it changes with their place only.
        var body = Owner.GetOrAdd<RigidBody>();
        (body.UseGravity, body.Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
        var capsule = Owner.GetOrAdd<CapsuleCollider>();
        capsule.Radius = bodyRadius;
        capsule.Height = 1;
        capsule.Center = new Vector3(0, 0.48f, 0);
        capsule.Material = playerSetting.physicMaterial;
        OnCreateEventColliderCallback = static collider => collider.Owner.Layer = MatchLayers.PlayerAttack;

        base.Initialize(animEventData);
        TakeModel();
        if (!isInvalidCreateFootStamp) CreateFootPrints();
    }

    /// <summary>Is told what this player's swings and arrows hit.</summary>
    public void SetNoticeEvent(IEventColliderProcessor eventCollider, IBulletProcessor bullet) =>
        (noticeEventCollider, noticeBullet) = (eventCollider, bullet);

    public void SetOnDeadCallback(Action callback) => onDeadCallback = callback;

    /// <summary>Before <see cref="Initialize"/>: foot prints and signs are there already.</summary>
    public void SetInvalidCreateFootStamp(bool isInvalid) => isInvalidCreateFootStamp = isInvalid;

    public void SetInSmoke(bool inSmoke) => this.inSmoke = inSmoke;

    public override void FrameUpdate()
    {
        base.FrameUpdate();
        if (isWeakness && deadGauge != null) deadGauge.UpdateWeaknessRemainGauge();
        UpdateHitStop();
        TurnModel();
        TurnFootPrints();
        foreach (var skill in skills) skill.Update(Time.Delta);
    }

    private static void PlaySE3D(Vector3 position, SOUND_ID id)
    {
        if (SoundManagerBase.isValid) TZKSoundManager.instance.PlaySE3D(position, id);
    }

    public static new class ActionID
    {
        public const int skill = 12;
    }

    public static new class MotionHashs
    {
        public static readonly int idle_weakness = Animator.Hash("idle_weakness"), walk_weakness = Animator.Hash("walk_weakness");
        public static readonly int attack_knife = Animator.Hash("attack_knife"), attack_bow = Animator.Hash("attack_bow"), attack_axe = Animator.Hash("attack_axe");
        public static readonly int use_item = Animator.Hash("use_item"), facility_raft = Animator.Hash("facility_raft");
        public static readonly int sub_action_reset = Animator.Hash("end");
    }

    public static class FaceHashs
    {
        public static readonly int normal = Animator.Hash("default"), damage = Animator.Hash("damage"), eye_close = Animator.Hash("eye_close");
        public static readonly int glad = Animator.Hash("glad"), sad = Animator.Hash("sad"), asleep = Animator.Hash("asleep");
    }
}
