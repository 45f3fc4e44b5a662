namespace Game;

public partial class PlayerManager
{
    /// <summary>Makes a player with what drives it. The callback comes when the model stands.</summary>
    public void CreatePlayer(AssetLoader loader, int modelId, bool isKira, int userId, bool isSelf, bool isBot, PlayerType type, Vector3 position,
        Action<PlayerInfo> onComplete) { }

    public void CreateModel(AssetLoader loader, int modelId, bool isKira, Transform parent, bool isBot, Action<PlayerObject> onComplete) { }

    public void CreateGhostModel(AssetLoader loader, int modelId, Transform parent, Action<GhostPlayerObject> onComplete) { }

    public PlayerObject InitializePlayerObject(SceneObject target, bool isBot, bool isBotManager, bool noFootStamp) => null;

    public static void ChangeRenderersMaterial(Renderer[] renderers, Material material) { }
}
