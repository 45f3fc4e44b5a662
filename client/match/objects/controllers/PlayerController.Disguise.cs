namespace Game;

// A disguise: the model, name and colour of another player
public abstract partial class PlayerController
{
    private const int disguiseSkillId = SkillIds.Disguise;

    public DisguiseInfo disguiseInfo;

    private SceneObject disguiseModel;

    public bool isDisguise { get; private set; }

    public void UpdateDisguise(IngameMsgPackGen.PlayerData data)
    {
        if (isDisguise) PutOn(data.modelid, data.disguise_is_model_kira > 0, data.disguise_userid);
        else TakeOff(data);
        var color = GetPlateColor(data.disguise_userid);
        playerObject.rendererProperty.accent = color;
        if (namePlate != null) namePlate.Initialize(data.name, color);
    }

    private void PutOn(int modelId, bool isKira, int userId)
    {
        PlayerManager.instance.LoadModel(PlayerManager.instance.loader, modelId, Transform, model =>
        {
            if (model == null) return;
            // The disguise has ended or changed while its model was loading.
            if (!isDisguise || disguiseInfo.disguiseUserId != userId || disguiseModel != null)
            {
                Destroy(model);
                return;
            }
            disguiseModel = model;
            originalModel = playerObject.model;
            Show(model, modelId, isKira, GetPlateColor(userId));
        });
        disguiseInfo.disguiseUserId = userId;
        var page = InGameTop.current;
        if (page != null) page.OnDisguise(this);
    }

    private void TakeOff(IngameMsgPackGen.PlayerData data)
    {
        disguiseInfo.disguiseUserId = 0;
        if (disguiseModel != null)
        {
            Show(originalModel, data.modelid, data.is_model_kira > 0, playerObject.color);
            Destroy(disguiseModel);
            disguiseModel = null;
        }
        playerObject.GetSkillInfoByID(disguiseSkillId)?.CreateUseEffect(playerObject.Transform);
        var page = HudEvents.hud;
        if (page == null) return;
        playerObject.LocalStamp(page.GetString("RemoveDisguise"), isShortTime: true);
        if (page is InGameTop match) match.OnRemoveDisguise(this);
    }

    /// <summary>The visible model must be the first child, because the character looks for its parts there.</summary>
    private void Show(SceneObject model, int modelId, bool isKira, Color color)
    {
        model.Transform.SetAsFirst();
        playerObject.ChangeModel(model, isHideOld: true);
        playerObject.TakePose();
        playerObject.SetupModelInfo(modelId, isKira, isOriginal: false);
        playerObject.rendererProperty.accent = color;
        UpdateJobIcon();
    }

    /// <summary>The colour of a player, or the own one when he is unknown.</summary>
    private Color GetPlateColor(int userId) => PlayerManager.GetPlayerColor(userId) ?? playerObject.color;

    public struct DisguiseInfo
    {
        /// <summary>The player whose looks this one has taken on; 0 without a disguise.</summary>
        public int disguiseUserId;
    }
}
