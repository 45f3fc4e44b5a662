namespace Game;

// The scenes behind the screen: the beach, and added to it the player's island
public partial class HomeTop
{
    /// <summary>The stage whose name is shown.</summary>
    private int loadStageID;

    /// <summary>The island scene that is there; 0 for none.</summary>
    private int loadMyIslandID;

    private StepFunction homeScene;

    /// <summary>Loads the beach, which is stage 0, or an island in place of the one before. A stage that is loaded already stays.</summary>
    public IEnumerator LoadStage(int stage)
    {
        AsyncOperation unloading = null;
        if (stage == 0)
        {
            if (Scenes.IsLoaded("stg_00_Home"))
            {
                for (int id = 1; loadMyIslandID == 0 && id <= OutGameSettings.instance.inGameStageCheckNum; id++)
                    if (Scenes.IsLoaded(GetIslandName(id))) loadMyIslandID = id;
                yield break;
            }
        }
        else
        {
            if (loadMyIslandID != 0) unloading = Scenes.Unload(GetIslandName(loadMyIslandID));
            loadMyIslandID = stage;
            if (Scenes.IsLoaded(GetIslandName(stage))) yield break;
        }
        var loading = Run(LoadStageScene(loader, stage == 0 ? "stg_00_home" : GetIslandName(stage), additive: stage > 0));
        if (unloading is not null) yield return unloading;
        yield return loading;
    }

    private static string GetIslandName(int id) => $"myisland_{id:D2}";

    private static void PlaceCamera()
    {
        var settings = OutGameSettings.instance?.homeCamera;
        if (settings is null) return;
        var render = RenderManager.instance;
        render.enabledCameraSmooth = false;
        settings.Take();
        render.enabledCameraSmooth = true;
    }
}
