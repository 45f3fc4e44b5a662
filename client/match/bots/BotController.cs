namespace Game;

/// <summary>Plays a player's part: what the behaviour tree decides goes the way of a person's input.</summary>
public partial class BotController : SelfController
{
    public NavigationAgent agent { get; private set; }
    public PlayerType playerType { get; private set; }
    public BotState botState { get; private set; }
    public int modelID { get; private set; }

    /// <summary>Whom the bot keeps away from; 0 for nobody.</summary>
    public int keepDistanceUserID { get; private set; }

    public void SetBotData(int userId, int modelId, PlayerType type, BotPlayerObject player) { }
    public void InitAgent(NavigationAgent agent) => this.agent = agent;

    /// <summary>The player's stick and buttons are not for bots.</summary>
    public override bool InitInput() => true;

    public override void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) { }

    public void SetInitialBehavior(bool treasurePriority, bool longRangePriority) { }
    public void StopBot() { }
    public void OnUpdateState(IngameMsgPackGen.PlayerData data) { }

    public void RecvItem(int slot, int itemId, int num, int useCount) { }
    public void RecvWeapon(int itemId) { }
    public void OnUseCapsule(int slot) { }
    public void UpdateCapsuleNum(int slot, int capsuleId, int num) { }
    public void InitialUseCapsule() { }

    public void KeepDistance(int userId) { }
    public void SetDontRescuePlayer(int userId) { }
    public void OnDamageShip(int value, bool isArrow, bool flag) { }

    /// <summary>True when the bot has called, or is about to call, the target's name.</summary>
    public bool AddBotHate(InGameSettingsManager.BotPlayerSettings.HateLevel level, int targetUserId, Vector3 position, bool isStampDelay) => default;

    /// <summary>Whether an attack on this player is worth remembering.</summary>
    public bool CheckLookAttackAddHate(int damagedUserId) => default;
    public void SendNameStamp(int userId) { }

    /// <summary>Somebody has called this bot's name.</summary>
    public void CheckReply(int senderUserId) { }

    /// <summary>The character has been put somewhere else.</summary>
    public void OnWarp() { }

    public enum BotState
    {
        None, Weakness, Escape, Leave, Explore, ItemGet, MaterialApproach, MaterialAttack, PsychopathAttack, Battle, Rescue, ReturnHome, Dead,
        FinishOperation, PsychopathMode, PsychopathSuperMode, CoopBoxApproach, CoopBoxStay,
    }
}
