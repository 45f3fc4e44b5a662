using Quoll.BehaviorTree;

namespace Game;

/// <summary>
/// What a bot knows and wants. It runs the bot's tree once the match has begun, and lets memories fade. Distances are in
/// steps of about a metre, times in seconds.
/// </summary>
public partial class PlayerBehaviorBase : Behavior
{
    private const float ATTACK_POS_MEMORY_INTERVAL = 15;

    private bool isStart;

    // Seconds left
    private float attackPosMemoryInterval, skillWaitSmoke, skillWaitMine;

    public BotPlayerObject player { get; private set; }
    public BotController botController { get; private set; }
    public BotUserData botUserData { get; private set; }
    public InGameSettingsManager.BotPlayerSettings botSettings { get; private set; }

    /// <summary>The row of the bot's character.</summary>
    public CharModelContainer.Access modelTable { get; private set; }

    public AccessCoopInfo accessCoopBoxInfo { get; } = new();

    /// <summary>The bot's dice roll for boxes that need several players, from 1 to 100; 0 before the roll.</summary>
    public float gimmickRandParam { get; private set; }

    // Places at the raft; null until it stands
    public Vector3? baseCampPos { get; private set; }
    public Vector3? shipAttackPos { get; private set; }
    public Vector3? escapePointPos { get; private set; }

    /// <summary>The last place where the bot has struck a material. Its drops lie around it.</summary>
    public Vector3? attackPlacePos { get; private set; }

    /// <summary>The player whom the bot is helping up; 0 for nobody.</summary>
    public int rescueUserID { get; private set; }

    /// <summary>How far beside the middle of the raft the bot stands.</summary>
    public float shipPosRandParam { get; private set; } = 1;

    // What the psychopath of the first battles has shown already
    public bool isEndTutorialAction_A { get; private set; }
    public bool isEndTutorialAction_B { get; private set; }

    // How far the bot sees and reaches
    public float playerSearchRange => botSettings.playerSeachRange;
    public float materialSearchRange => botSettings.materialSeachRange;
    public float attackRange => botSettings.attackRange;
    public float arrivalRange => botSettings.arrivalDistance;
    public float homeArrivalRange => botSettings.homeArrivalDistance;

    public bool isFullSlot => botUserData.isFullSlot;
    public bool isEmptySlot => botUserData.isEmptySlot;
    public int itemCount => botUserData.ItemCount;
    public bool isWaitSmoke => skillWaitSmoke > 0;
    public bool isWaitMine => skillWaitMine > 0;

    public void InitData(BotPlayerObject player, BotController controller)
    {
        botSettings = InGameSettingsManager.instance.botPlayerSettings;
        (this.player, botController) = (player, controller);
        botUserData = new BotUserData(controller.modelID);
        if (controller.modelID > 0) modelTable = CharModelContainer.instance.Get(controller.modelID);
        skillWaitSmoke = RandomNumbers.Range(0, botSettings.smokeSkillUseWaitlRange);
        skillWaitMine = RandomNumbers.Range(0, botSettings.mineSkillUseWaitlRange);
        UpdateShipPosRandParam();
    }

    public void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) => botUserData.UpdateInventoryLimit(status.inventory_slot);

    /// <summary>Another player on his feet, whom the bot can see; null if there is none at this place in the list.</summary>
    public PlayerManager.PlayerInfo GetStanding(int index) =>
        PlayerManager.instance.GetPlayerForIndex(index) is { isDead: false, chara: var other } info && other != player && !other.isWeakness && !other.isStealth
            ? info : null;

    public float GimmickCalcRandParam(float min, float max) => gimmickRandParam = RandomNumbers.Range(min, max);
    public void UpdateShipPosRandParam() => shipPosRandParam = RandomNumbers.Range(1, 1.5f);
    public void SetEndTutorialAction_A() => isEndTutorialAction_A = true;
    public void SetEndTutorialAction_B() => isEndTutorialAction_B = true;

    /// <summary>Takes the places that are still missing from the raft, if it stands.</summary>
    public void InitializeFacilityPos()
    {
        var raft = FacilityManager.instance?.GetFacilityObject(FacilityType.Raft);
        if (raft == null) return;
        baseCampPos ??= raft.iconPos;
        escapePointPos ??= raft.escapePos;
        shipAttackPos ??= raft.shipAttackPos;
    }

    /// <summary>Null forgets the place. Setting the same place again doesn't make the bot remember it longer.</summary>
    public void SetAttackPlacePos(Vector3? place)
    {
        if (place == attackPlacePos) return;
        attackPlacePos = place;
        attackPosMemoryInterval = place is null ? 0 : ATTACK_POS_MEMORY_INTERVAL;
    }

    public void SetRescueUserID(int userId)
    {
        if (userId == rescueUserID) return;
        if (rescueUserID != 0) botController.BotEndRecover(rescueUserID);
        rescueUserID = userId;
    }

    protected override void OnFrame()
    {
        if (botSettings is null || !InGameManager.isValid) return;
        var game = InGameManager.instance;
        isStart |= game.isGameStart && !game.isDirectionStartCountDown;
        if (!isStart || !game.isInGameTopPageStart) return;

        base.OnFrame();

        float seconds = Time.Delta;
        // After a long frame hate fades by one step in each of the next.
        if ((timer += seconds) >= botSettings.hateDownInterval)
        {
            timer -= botSettings.hateDownInterval;
            UpdateBotHate();
        }
        dangerUpdateInterval += seconds;
        fieldSearchUpdateInterval += seconds;
        materialSearchUpdateInterval += seconds;
        if (attackPosMemoryInterval > 0 && (attackPosMemoryInterval -= seconds) <= 0) SetAttackPlacePos(null);
        accessCoopBoxInfo.Update();
        skillWaitSmoke = float.Max(skillWaitSmoke - seconds, 0);
        skillWaitMine = float.Max(skillWaitMine - seconds, 0);
        CountDown(ignoreGimmickUniqIDs, seconds);
        CountDown(ignoreMaterialUniqIDs, seconds);
        PsychopathChaseInfo.CountDown(player.id, seconds);
    }

    private static void CountDown(IntKeyDictionary<float> ignored, float seconds)
    {
        for (int i = ignored.list.count - 1; i >= 0; i--)
            if ((ignored.list.datas[i].value -= seconds) <= 0) ignored.list.RemoveAt(i);
    }
}
