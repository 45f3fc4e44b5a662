using Engine;
using Quoll;

namespace Desktop;

/// <summary>Shows the beach that the game opens with, out of the content that comes with the program.</summary>
internal sealed class Beach : Component
{
    public static void Load()
    {
        var main = new SceneObject("Main") { SurvivesLoads = true };
        main.Add<AssetLoadManager>();
        main.Add<AssetLoader>();
        main.Add<Beach>();
    }

    protected override void OnCreate() => Run(Open(Get<AssetLoader>()!));

    protected override void OnFrame()
    {
        if (Input.KeyDown(Key.Escape)) Runtime.Quit();
    }

    private static IEnumerator Open(AssetLoader loader)
    {
        AssetLoadManager.instance.LoadInternalManifest(withSaved: false, ignoreLoadError: false);
        while (AssetLoadManager.instance.isLoading) yield return null;
        loader.LoadScene(new AssetPath("xor/one/scene/beach"), additive: false);
    }
}
