namespace Game;

/// <summary>One fixed installation. Its looks follow the state that the server gives it; players use it by walking up to it.</summary>
public partial class FacilityObject : ActionObject
{
    // Set by the template
    [Saved] public int facilityID;
    [Saved] public AccessIcon icon_AccessIcon;

    /// <summary>Page event and shown object of each state.</summary>
    [Saved] public string[] accessIconEventNames = new string[3];
    [Saved] public SceneObject[] activateObjectsOfState = new SceneObject[3];

    [Saved] public int accessIconEventID;
    [Saved] public Transform accessIconOverridePosition;

    /// <summary>Something that stands at its own place beside the facility, such as the boat.</summary>
    [Saved] public SceneObject createPrefab;
    [Saved] public Transform createObjectPosition;

    /// <summary>Seen while the facility is broken.</summary>
    [Saved] public ParticleSystem breakEff;

    /// <summary>Where bots go to escape.</summary>
    [Saved] public Transform botGoal;

    /// <summary>Where the ship of the final scene sails.</summary>
    [Saved] public BoxCollider goalDirectionShipArea;

    public FacilityType type { get; private set; } = FacilityType.Raft;
    public BonusInfo bonusInfo { get; } = new();
    public FacilityPacketHandler handler { get; private set; }

    /// <summary>The gimmick that stands for this facility; 0 for none.</summary>
    public int gimmickObjectUniqID { get; private set; }

    public FacilityState facilityState { get; private set; }
    public Vector3 iconPos => default;
    public Vector3 escapePos => default;
    public Vector3 shipAttackPos => default;
    public BoxCollider GoalDirectionShipArea => goalDirectionShipArea;

    public void Initialize(FacilityState state) { }
    public void ChangeState(FacilityState state) { }
    public void UpdateBonus(List<IngameMsgPackGen.FacilityBonusItem> items, float time) { }
    public void SetGimmickObjectUniqID(int id) { }
    public void HideAccessIcon() { }
    public void OnAccessTriggerEnter(PlayerObject player) { }
    public void OnAccessTriggerExit(PlayerObject player) { }

    public override void FrameUpdate() { }
    protected override void OnDisabled() { }
}
