/*
 * Ties a bot's character to its controller, its behaviour and its own walkable ground.
 * BotController.SetBotData calls InitData once the behaviour is set up; that picks an agent type,
 * builds the ground for it, configures the agent and hands it to the controller. On death, control
 * goes back to the controller, which stops the agent, the behaviour and the ground updates.
 */
namespace Game;

/// <summary>The character of a bot that this client runs, with its navigation agent.</summary>
public partial class BotPlayerObject : PlayerObject
{
    /// <summary>The last index handed out to a drifter; a match starts at 0.</summary>
    public static int settingsDriftersBotIndex;

    public PlayerBehaviorBase botBehavior { get; private set; }
    public BotController botController { get; private set; }
    public NavigationAgent agent { get; private set; }
    public InGameBotNav botNav { get; private set; }

    /// <summary>1, 2, 3 … for drifters in the order of their creation, else -1.</summary>
    public int driftersBotIndex { get; private set; } = -1;

    /// <summary>On its way home it ignores obstacles that it can break.</summary>
    public bool surfaceReturnHomeMode { get; private set; }

    public void SetSurfaceMode(bool isReturnHome) => surfaceReturnHomeMode = isReturnHome;

    public override void Initialize(AnimEventData animEventData)
    {
        base.Initialize(animEventData);
        _rigidbody.UseGravity = false;
    }

    public override void ActDead()
    {
        base.ActDead();
        // Relies on InitData having run, since the controller is used without a null check.
        botController.StopBot();
    }

    public void InitData(int userId, PlayerBehaviorBase behavior, BotController controller)
    {
        (botBehavior, botController) = (behavior, controller);
        // Must come before the lookup below, where the number selects the drifter's agent type:
        // the first drifter gets 1.
        if (controller.playerType == PlayerType.Drifters) driftersBotIndex = ++settingsDriftersBotIndex;
        int agentType = AgentTypes.Find(controller.playerType == PlayerType.Psychopath ? AgentTypes.psychopath : AgentTypes.drifters + driftersBotIndex);
        CreateNavigation(userId, agentType);
        CreateAgent(agentType);
        // Until this call the controller's OnFrame and OnPhysicsStep return early, as its agent is
        // null.
        controller.InitAgent(agent);
        PlayerTaskBase.BehaviorAction(this);
    }

    private void CreateNavigation(int userId, int agentType)
    {
        var settings = InGameSettingsManager.instance;
        var made = Copy(botSetting.botNav.Owner);
        made.Name = "bot_nav_" + userId;
        made.Transform.SetParent(settings.Transform, keepWorld: false);
        made.ActiveSelf = true;
        botNav = made.Get<InGameBotNav>();
        botNav.surface.AgentType = agentType;
        int stage = RoomManager.instance?.startData is { } start ? start.stageID - 1 : -1;
        // Stage IDs count from 1, so stage 1 reads entry 0. As uint, -1 becomes 4294967295, so one
        // comparison rejects both ends and the copied size stays.
        if ((uint)stage < (uint)botSetting.stageBotNavSize.Length)
        {
            var size = botSetting.stageBotNavSize[stage];
            botNav.surface.Size = botNav.surface.Size with { X = size.X, Z = size.Y };
        }
        // Builds the ground at once, so agent type and size must be set by now. The bot count
        // staggers the next build: with interval 1 and count 2 it waits 1.4 seconds.
        botNav.Initialize(Transform, PlayerManager.instance.GetBotCount());
    }

    private void CreateAgent(int agentType)
    {
        var template = botSetting.navMeshAgent;
        agent = Owner.GetOrAdd<NavigationAgent>();
        agent.AgentType = agentType;
        agent.Speed = template.Speed;
        agent.Acceleration = template.Acceleration;
        agent.StoppingDistance = template.StoppingDistance;
        (agent.AutoBraking, agent.AutoRepath) = (template.AutoBraking, template.AutoRepath);
        (agent.AvoidsOthers, agent.AvoidancePriority) = (template.AvoidsOthers, template.AvoidancePriority);
    }
}
