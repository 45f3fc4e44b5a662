namespace Game;

public partial class PlayerManager
{
    /// <summary>
    /// Makes a player and what drives it. The callback comes when the model stands, with null when not even another model
    /// could be loaded.
    /// </summary>
    public void CreatePlayer(AssetLoader loader, int modelId, bool isKira, int userId, bool isSelf, bool isBot, PlayerType type, Vector3 position,
        Action<PlayerInfo> onComplete) =>
        CreateModel(loader, modelId, isKira, _transform, isBot, character =>
        {
            if (character == null)
            {
                onComplete?.Invoke(null);
                return;
            }
            character._position = position;
            if (GetPlayerColor(userId) is { } color) character.SetPlayerColor(color);
            var player = new PlayerInfo(userId, character, AddController(character, userId, modelId, isSelf, isBot, type));
            player.controller.Initialize(isBot);
            if (isSelf)
            {
                selfPlayer = player;
                selfMark = InstantiateUtility.Instantiate(InGameSettingsManager.instance.playerObject.selfMarkPrefab, character.Transform);
            }
            playerList.Add(userId, player);
            if (!TutorialSetup.isValid) CreateNamePlate(player);
            onComplete?.Invoke(player);
        });

    /// <summary>A character without anybody who drives it. Null when no model could be loaded.</summary>
    public void CreateModel(AssetLoader loader, int modelId, bool isKira, Transform parent, bool isBot, Action<PlayerObject> onComplete)
    {
        var root = new SceneObject("player_root");
        root.Transform.SetParent(parent == null ? _transform : parent, keepWorld: false);
        LoadModel(loader, modelId, root.Transform, model =>
        {
            if (model == null)
            {
                Destroy(root);
                onComplete(null);
                return;
            }
            var character = InitializePlayerObject(root, isBot, isBotManager, noFootStamp: false);
            character.SetupModelInfo(modelId, isKira, isOriginal: true);
            onComplete(character);
        });
    }

    /// <summary>For models that the table lacks. It does nothing in the game, and never calls back.</summary>
    public void Capture_CreateModel(AssetLoader loader, string assetName, bool isKira, Transform parent, bool isBot, Action<PlayerObject> onComplete) { }

    /// <summary>
    /// Makes the ghost that a death skill shows for a moment. If its model can't be loaded, there is no ghost and no callback.
    /// </summary>
    public void CreateGhostModel(AssetLoader loader, int modelId, Transform parent, Action<GhostPlayerObject> onComplete) =>
        LoadModel(loader, modelId, parent == null ? _transform : parent, model =>
        {
            if (model == null) return;
            ChangeRenderersMaterial(model, InGameSettingsManager.instance.ghostSettings.ghostMaterial);
            var ghost = model.Add<GhostPlayerObject>();
            ghost.Initialize(animEvent);
            ghost.StopFootPrints(isClear: true);
            onComplete(ghost);
        });

    /// <summary>Gives an object a new character in place of the one it may have.</summary>
    public PlayerObject InitializePlayerObject(SceneObject target, bool isBot, bool isBotManager, bool noFootStamp)
    {
        if (target == null) return null;
        var old = target.Get<PlayerObject>();
        if (old != null) old.LeaveDeck();
        DestroyNow(old);
        var character = isBot && isBotManager ? target.Add<BotPlayerObject>() : target.Add<PlayerObject>();
        character.SetInvalidCreateFootStamp(noFootStamp);
        character.Initialize(animEvent);
        return character;
    }

    /// <summary>
    /// Loads a character's model and makes a copy under the parent. One that can't be loaded gives way to the first of the
    /// table, so that nobody is missing; null when that fails as well.
    /// </summary>
    public void LoadModel(AssetLoader loader, int modelId, Transform parent, Action<SceneObject> onComplete) =>
        Run(DoLoadModel(loader, modelId, parent, onComplete));

    /// <summary>Shows a whole model in one material, to see through.</summary>
    public static void ChangeRenderersMaterial(SceneObject model, Material material)
    {
        var renderers = new System.Collections.Generic.List<Renderer>();
        model.GetAllInChildren(renderers, inactiveToo: true);
        foreach (var renderer in renderers)
            if (renderer is MeshRenderer or SkinnedMeshRenderer) ChangeMaterial(renderer, material);
    }

    /// <param name="material">One to see through</param>
    public static void ChangeMaterial(Renderer renderer, Material material)
    {
        var veil = InGameSettingsManager.instance.playerObject.veil;
        var materials = Array.FindAll(renderer.SharedMaterials, one => one != veil);
        Array.Fill(materials, material);
        renderer.SharedMaterials = veil == null ? materials : [.. materials, veil];
    }

    private IEnumerator DoLoadModel(AssetLoader loader, int modelId, Transform parent, Action<SceneObject> onComplete)
    {
        var table = CharModelContainer.instance;
        var handle = loader.Load<SceneObject>(GetPath(table.Get(modelId)));
        while (handle.isLoading) yield return null;
        if (handle.GetAsset<SceneObject>() == null)
        {
            handle = loader.Load<SceneObject>(GetPath(table.GetTop()));
            while (handle.isLoading) yield return null;
        }
        var template = handle.GetAsset<SceneObject>();
        if (template == null) onComplete(null);
        else InstantiateManager.Request(this, template, () => onComplete(InstantiateManager.current.instantiatedSceneObject), parent);
    }

    private static AssetPath GetPath(CharModelContainer.Access model)
    {
        AsciiString path = default;
        model.asset_name(ref path);
        return new AssetPath(path);
    }

    private PlayerController AddController(PlayerObject character, int userId, int modelId, bool isSelf, bool isBot, PlayerType type)
    {
        if (!isBot || !isBotManager) return isSelf ? character.Add<SelfController>() : character.Add<OtherPlayerController>();
        var bot = character.Add<BotController>();
        bot.SetBotData(userId, modelId, type, (BotPlayerObject)character);
        AddBot(userId, bot);
        return bot;
    }

    private static void CreateNamePlate(PlayerInfo player) =>
        InstantiateManager.Request(player.chara, InGameSettingsManager.instance.gameSetting.namePlate, () =>
        {
            var plate = InstantiateManager.current.instantiatedSceneObject.Get<NamePlate>();
            plate.Initialize(player.id);
            player.controller.SetNamePlate(plate);
        }, player.chara.hudTrans);
}
