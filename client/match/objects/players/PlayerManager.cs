namespace Game;

/// <summary>The players of the match on this client, by their user ids.</summary>
public partial class PlayerManager : ComponentSingleton<PlayerManager>
{
    public const int damageStampId = 301;

    /// <summary>The record of the player of this client.</summary>
    public PlayerInfo selfPlayer;

    /// <summary>This client runs the bots.</summary>
    public bool isBotManager { get; private set; }

    /// <summary>What happens in the motions of every player.</summary>
    [Saved] public AnimEventData animEvent;

    /// <summary>In the order of the ids, so bots come first.</summary>
    public IntKeyDictionary<PlayerInfo> playerList { get; } = new();

    /// <summary>Filled only on the client that runs the bots.</summary>
    public IntKeyDictionary<BotController> botControllerList { get; } = new();

    public void SetBotManager(bool isBotManager) => this.isBotManager = isBotManager;

    public PlayerInfo GetPlayer(int userId) => playerList[userId];
    public int GetPlayerIndex(int userId) => playerList.GetKeyIndex(userId);

    /// <summary>Null also for a player who has escaped.</summary>
    public PlayerInfo GetPlayerForIndex(int index) => null;

    public void GetAllPlayer(List<PlayerInfo> players) { }
    public PlayerInfo GetPsychopathPlayer() => null;

    /// <summary>A bot that this client runs.</summary>
    public bool IsBot(int userId) => botControllerList.ContainsKey(userId);

    public void AddBot(int userId, BotController controller) => botControllerList[userId] = controller;
    public int GetBotCount() => botControllerList.list.count;

    public void PlayerUpdate(IngameMsgPackGen.PlayerData data) { }
    public void WarpPlayerPosition(int userId, Vector3 position) { }
}
