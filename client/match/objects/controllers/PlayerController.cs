namespace Game;

/// <summary>What drives a player, whoever plays: keeps the name plate and the player's own model, also under a disguise.</summary>
public abstract partial class PlayerController : ControllerBase
{
    public PlayerObject playerObject { get; protected set; }

    /// <summary>The player's own model, also while another one shows.</summary>
    public SceneObject originalModel { get; protected set; }

    public int originalModelId { get; protected set; }
    public bool isDisguise { get; protected set; }
    public DisguiseInfo disguiseInfo;
    public NamePlate namePlate { get; private set; }

    public virtual void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) { }
    public virtual void SetPlayerObject() { }

    public void SetNamePlate(NamePlate plate) => namePlate = plate;
    public void ShowNamePlate(bool show) { }
    public void UpdateJobIcon() { }
    public void OnUpdatePlayerData(PlayerManager.PlayerInfo player, IngameMsgPackGen.PlayerData data) { }
    public void UpdateDisguise(IngameMsgPackGen.PlayerData data) { }

    public struct DisguiseInfo
    {
        /// <summary>Whose looks the player has taken on; 0 for nobody's.</summary>
        public int disguiseUserId;
    }
}
