namespace Game;

/// <summary>One fixed installation. Its looks follow the state that the server gives it; players use it by walking up to it.</summary>
public partial class FacilityObject : ActionObject
{
    private const float iconDistance = 2;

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

    /// <summary>The boat beside the raft.</summary>
    private BoatObject boat;

    private QuestProgress questProgress = QuestProgress.SizeofQuestProgress; // from then on the icon shows

    public FacilityType type { get; private set; } = FacilityType.Raft;
    public BonusInfo bonusInfo { get; } = new();

    /// <summary>Sends requests about this facility and receives its notices.</summary>
    public FacilityPacketHandler handler { get; private set; }

    /// <summary>The gimmick that stands for this facility; 0 for none.</summary>
    public int gimmickObjectUniqID { get; private set; }

    public FacilityState facilityState { get; private set; }

    public Vector3 iconPos => (accessIconOverridePosition != null ? accessIconOverridePosition : _transform).Position;
    public Vector3 escapePos => botGoal != null ? botGoal.Position : Vector3.Zero;
    public Vector3 shipAttackPos => activateObjectsOfState is [var first, ..] && first != null ? first.Transform.Position : _transform.Position;
    public BoxCollider GoalDirectionShipArea => goalDirectionShipArea;

    public void Initialize(FacilityState state)
    {
        var row = FacilityContainer.instance.Get(facilityID);
        if (!row.isValid) return;
        id = facilityID;
        base.Initialize(null);
        HideAccessIcon();
        if (row.type == FacilityType.Raft) questProgress = QuestProgress.Raft;
        type = row.type;
        if (NetworkManager.isValidAct) handler = new FacilityPacketHandler(NetworkManager.iact, type); // the tutorial has no room
        if (createPrefab != null) InstantiateManager.Request(this, createPrefab, OnBesideCreated, _transform);
        ChangeState(state);
    }

    public void ChangeState(FacilityState state)
    {
        facilityState = state;
        Owner.ActiveSelf = true;
        if (icon_AccessIcon != null) icon_AccessIcon.Initialize(eventName, accessIconEventID);
        if (breakEff != null) breakEff.Owner.ActiveSelf = state == FacilityState.Break;
        for (int i = 0; i < activateObjectsOfState.Length; i++)
            if (activateObjectsOfState[i] != null) activateObjectsOfState[i].ActiveSelf = i == (int)state;
        if (boat != null) boat.ChangeState(state);
    }

    public void UpdateBonus(List<IngameMsgPackGen.FacilityBonusItem> items, float time) => bonusInfo.Initialize(items, time);

    public void SetGimmickObjectUniqID(int id) => gimmickObjectUniqID = id;

    public void HideAccessIcon()
    {
        if (icon_AccessIcon != null) icon_AccessIcon.Hide();
    }

    /// <summary>The player has walked up: the page repairs or boards, by the state.</summary>
    public void OnAccessTriggerEnter(PlayerObject player)
    {
        if (PlayerManager.instance?.selfPlayer?.chara == player) HudEvents.Send(eventName, gimmickObjectUniqID != 0 ? gimmickObjectUniqID : player.id);
    }

    public void OnAccessTriggerExit(PlayerObject player) { }

    public override void FrameUpdate()
    {
        base.FrameUpdate();
        if (!InGameManager.isValid || !PlayerManager.isValid) return;
        bonusInfo.Update(Time.Delta);
        var progress = InGameManager.instance.questProgress;
        if (progress > QuestProgress.StandbyEscape)
            foreach (var shown in activateObjectsOfState)
                if (shown != null) shown.ActiveSelf = false;
        if (progress >= questProgress && icon_AccessIcon != null && PlayerManager.instance.selfPlayer?.data is { escape_state: PlayerEscapeState.None })
            icon_AccessIcon.UpdateAccessIconShowState(iconPos, iconDistance);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        bonusInfo.Clear();
    }

    private string eventName => (int)facilityState < accessIconEventNames.Length ? accessIconEventNames[(int)facilityState] : "";

    private void OnBesideCreated()
    {
        var made = InstantiateManager.current.instantiatedSceneObject;
        if (createObjectPosition != null)
        {
            made.Transform.Position = createObjectPosition.Position;
            made.Transform.Rotation = createObjectPosition.Rotation;
            made.Transform.LocalScale = createObjectPosition.LocalScale;
        }
        boat = made.Get<BoatObject>();
        if (boat == null || !InGameManager.isValid) return;
        InGameManager.instance.boatObject = boat;
        boat.ChangeState(facilityState);
    }
}
