namespace Game;

/// <summary>Controls a player's character, for people and bots. It keeps the name plate and the player's own model, also under a disguise.</summary>
public abstract partial class PlayerController : ControllerBase
{
    public PlayerObject playerObject { get; protected set; }

    /// <summary>The player's own model, also while another one shows.</summary>
    public SceneObject originalModel { get; private set; }

    public int originalModelId { get; private set; }

    /// <summary>The colour that others see: under a disguise, that of the player whom he imitates.</summary>
    public Color apparentColor => isDisguise ? GetPlateColor(disguiseInfo.disguiseUserId) : playerObject.color;

    /// <summary>Null until it is made.</summary>
    public NamePlate namePlate { get; private set; }

    public override void Initialize(bool isBot)
    {
        bool isFirst = !isInitialized;
        base.Initialize(isBot);
        if (!isFirst) return;
        SetPlayerObject();
        originalModel = playerObject.model;
        originalModelId = playerObject.modelId;
    }

    /// <summary>Shows how good the player's own character is with a material.</summary>
    public Color GetSpecialtyColor(ItemMaterialType material)
    {
        var colors = InGameSettingsManager.instance.gameSetting.specialtyColors;
        return colors[int.Clamp(CharModelContainer.instance.Get(originalModelId).GetSpecialtyValue(material) - 1, 0, colors.Length - 1)];
    }

    public virtual void SetPlayerObject() => playerObject = target as PlayerObject;

    public virtual void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) { }

    public void SetNamePlate(NamePlate plate)
    {
        namePlate = plate;
        ShowNamePlate(!playerObject.isStealth);
    }

    public void ShowNamePlate(bool show)
    {
        if (namePlate != null) namePlate.Owner.ActiveSelf = show;
    }

    public void UpdateJobIcon()
    {
        if (namePlate != null) namePlate.UpdateJobIcon(playerObject.jobType);
    }

    /// <summary>After the character has taken over the data.</summary>
    public void OnUpdatePlayerData(PlayerManager.PlayerInfo player, IngameMsgPackGen.PlayerData data)
    {
        bool isSeen = !playerObject.isStealth;
        ShowNamePlate(isSeen);
        foreach (var buff in player.buffList) buff.ShowEffect(isSeen);
        bool disguised = data.Has(PlayerStateMask.Disguise);
        if (disguised == isDisguise) return;
        isDisguise = disguised;
        UpdateDisguise(data);
        if (disguised) return;
        foreach (var buff in player.buffList) player.ShowCapsuleIcon(buff.info.buffid); // the disguise has hidden them
    }
}
