namespace Game;

/// <summary>
/// Controls a bot on the client that runs the bots. The decisions of its behaviour tree are handled like a person's input.
/// </summary>
public partial class BotController : SelfController
{
    private const int capsuleTurns = 4;

    /// <summary>By slot, the time left at which the bot uses its capsule; 0 when that is done.</summary>
    private readonly float[] useCapsuleTime = new float[capsuleTurns];

    private Sidestep sidestep;
    private InGameTop _ingameTopPage;
    private int playerUniqID;

    /// <summary>What the bot knows and wants.</summary>
    public PlayerBehaviorBase behavior { get; private set; }

    public NavigationAgent agent { get; private set; }
    public PlayerType playerType { get; private set; }
    public BotState botState { get; private set; }
    public int modelID { get; private set; }

    /// <summary>Null outside of a match, and in a match without a HUD.</summary>
    public InGameTop ingameTopPage => _ingameTopPage != null ? _ingameTopPage : _ingameTopPage = InGameTop.current;

    /// <summary>The seconds on the clock; -1 before it runs.</summary>
    public int remainTime => ingameTopPage == null ? -1 : ingameTopPage.ingametopRemainTime;

    private InGameSettingsManager.BotPlayerSettings botSetting => behavior.botSettings;
    private static bool isBotManager => PlayerManager.instance?.isBotManager == true;
    private bool isAllowed => isBotManager && playerObject != null && !playerObject.isDead && !playerObject.isWeakness;

    public enum BotState
    {
        None, Weakness, Escape, Leave, Explore, ItemGet, MaterialApproach, MaterialAttack, PsychopathAttack, Battle, Rescue, ReturnHome, Dead,
        FinishOperation, PsychopathMode, PsychopathSuperMode, CoopBoxApproach, CoopBoxStay,
    }

    public void SetBotData(int userId, int modelId, PlayerType type, BotPlayerObject player)
    {
        playerUniqID = userId;
        playerType = type;
        modelID = modelId;
        behavior = Add<PlayerBehaviorBase>();
        behavior.InitData(player, this);
        player.InitData(userId, behavior, this);
        sendStampManager = new SendStampManager(userId, botSetting.sendStampIntervalTime);
        for (int i = 0; i < capsuleTurns; i++)
            useCapsuleTime[i] = botSetting.useCapsuleBaseTime + RandomNumbers.Range(0, botSetting.useCapsuleRandomRangeTime);
    }

    public void InitAgent(NavigationAgent agent) => this.agent = agent;
    public void SetStateName(BotState state) => botState = state;
    public override void SetPlayerObject() => playerObject = target as BotPlayerObject;

    /// <summary>The player's stick and buttons are not for bots: a tree gives the orders.</summary>
    public override bool InitInput()
    {
        if (behavior != null) Run(LoadBehavior());
        return true;
    }

    public override void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status)
    {
        if (behavior != null) behavior.UpdatePlayerStatus(status);
    }

    public void SetInitialBehavior(bool treasurePriority, bool longRangePriority) => behavior.SetInitialBehavior(treasurePriority, longRangePriority);

    // The bot knows where it is.
    public void OnUpdateState(IngameMsgPackGen.PlayerData data) { }

    /// <summary>The server has put the character somewhere else.</summary>
    public void OnWarp()
    {
        agent.ResetPath();
        ((BotPlayerObject)playerObject).botNav.UpdateNavMesh();
    }

    public void StopBot()
    {
        if (playerObject is not BotPlayerObject player || player == null) return;
        if (!player.isDead) player.ActIdle();
        agent.Enabled = false;
        behavior.Inactivate();
        player.botNav.Owner.ActiveSelf = false;
        Enabled = false;
    }

    protected override void OnFrame()
    {
        if (playerObject == null || agent == null) return;
        base.OnFrame();
        if (playerObject.isDead) return;
        if (!isSilent) sendStampManager.Update();
        UseDueCapsule();
    }

    protected override void OnPhysicsStep()
    {
        if (playerObject == null || agent == null) return;
        OnInputMove(sidestep.Turn(agent.Velocity, playerObject));
        CountDown(Time.Delta);
        base.OnPhysicsStep();
    }

    // The agent's direction is already in world space.
    protected override Vector3 ToWorld(Vector3 stick) => stick;

    private IEnumerator LoadBehavior()
    {
        string name = playerType == PlayerType.Psychopath ? "psychopath" : "drifters";
        yield return Run(behavior.LoadAndInitialize(new AssetPath("xor/one/bot_behavior/" + name)));
        while (behavior.isLoading) yield return null;
        behavior.Activate(Quoll.BehaviorTree.ActionType.Loop);
    }
}
