namespace Game;

/// <summary>
/// The character of a player, whoever plays it. Its controller and the server's notices say what it does; it shows that and
/// reports what it hits.
/// </summary>
public partial class PlayerObject : CharacterObject
{
    public const string arrowBulletName = "arrow";

    private static readonly int[] eventLayers = [0, 1];

    /// <summary>That of the player's name and tracks.</summary>
    public Color color = Color.White;

    // As the server's state bits said last
    public bool isStealth, isWeakness, isPoisoned, isStuned, isAnger;
    protected bool rest, dead;

    public bool isEscaped;
    public SubAction subAction;

    // Made aside: null until they are there
    public DeadGauge deadGauge;
    public HPGauge hpGauge;
    public HoldAccessIcon recoverAccessIcon;

    public PlayerEquipCtrl equipCtrl;

    /// <summary>The model stands turned by the settings' angle.</summary>
    public bool adjustModelAngle = true;

    /// <summary>The item in the hand; 0 for none.</summary>
    public int equipmentId;
    public bool inSmoke;

    /// <summary>An item that may not be picked up yet.</summary>
    public int invalidContactItemID;
    public bool isInvalidCreateFootStamp;

    public InGameSettingsManager.PlayerObject playerSetting;
    public InGameSettingsManager.BotPlayerSettings botSetting;

    /// <summary>The player's own model, and the one that shows.</summary>
    public CharModelContainer.Access originalModelData, modelData;
    public SceneObject model;

    protected readonly EventColliderHitList<ActionObject> hitList = new();
    protected readonly List<SkillInfo> skills = new(4);
    protected IEventColliderProcessor noticeEventCollider;
    protected IBulletProcessor noticeBullet;
    protected Action onDeadCallback;

    public enum SubAction { None, SlotAction }

    protected override int[] eventLayer => eventLayers;

    public AttackType attackType => default;
    public AvatarJobType jobType => default;
    public AvatarJobType originalJobType => default;
    public int modelId => default;
    public float INVALID_CONTACT_TIME => default;

    public virtual bool isDead => dead;

    public override void Initialize(AnimEventData animEventData) { }

    public void SetNoticeEvent(IEventColliderProcessor eventCollider, IBulletProcessor bullet) { }
    public void SetOnDeadCallback(Action callback) { }
    public void SetInvalidCreateFootStamp(bool isInvalid) { }
    public void SetInSmoke(bool inSmoke) { }

    /// <summary>Takes over the display pieces of the object that played this bot before.</summary>
    public void SetupChangeBotContorller(HPGauge hpGauge, DeadGauge deadGauge, ParticleSystem[] footPrintsFxs, ParticleSystem[] footPrintsSmokeFxs) { }
    public void SetupChangeBotContorller(out ParticleSystem[] footPrintsFxs, out ParticleSystem[] footPrintsSmokeFxs) => footPrintsFxs = footPrintsSmokeFxs = default;

    public new static class ActionID
    {
        public const int skill = 12;
    }

    public new static class MotionHashs
    {
        public static readonly int idle_weakness = Animator.Hash("idle_weakness"), walk_weakness = Animator.Hash("walk_weakness");
        public static readonly int attack_knife = Animator.Hash("attack_knife"), attack_bow = Animator.Hash("attack_bow"), attack_axe = Animator.Hash("attack_axe");
        public static readonly int use_item = Animator.Hash("use_item"), facility_raft = Animator.Hash("facility_raft");
        public static readonly int sub_action_reset = Animator.Hash("end");
    }

    public static class FaceHashs
    {
        public static readonly int normal = Animator.Hash("default"), damage = Animator.Hash("damage"), eye_close = Animator.Hash("eye_close");
    }
}
