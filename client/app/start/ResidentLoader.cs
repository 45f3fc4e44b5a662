namespace Game;

/// <summary>Holds the definitions of all pages for as long as the game runs.</summary>
public sealed class ResidentLoader : AssetLoader
{
    public AssetLoadObject pageScenes { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        pageScenes = Load<PageSceneContainer>(new AssetPath("xor/all/resident/pagescene"), AssetLoadFlag.UseBundle);
    }
}
