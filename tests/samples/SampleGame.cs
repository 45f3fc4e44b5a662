using Game;
using Game.Content;

namespace SampleTests;

/// <summary>The least of a game in which pages can live: content, the UI, and a world behind it.</summary>
public static class SampleGame
{
    /// <summary>Runs what belongs to no page.</summary>
    public static PageManager Main => PageManager.instance;

    /// <summary>Packs the sample pages, starts everything and opens a page, before an empty world if wanted.</summary>
    public static void Open(string page, bool isPlain = false)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "sample");
        Packer.Run([new ArtBundle(), new SharedTweens(), new SamplePages(), new SampleControls(), new SystemDialogs(), new SampleStage()], folder, static _ => true);
        Files.ShippedFolder = Path.Combine(folder, "shipped");
        Files.PrivateFolder = Path.Combine(folder, "private");

        // Lengths, colours and blocks of the canvases, as the game's start-up sets them
        UIUtility.screenSize = Area.ScreenSize;
        UISystemManager.faderSortID = 4;
        UISystemManager.faderColor = UIColors.Ink;
        UISystemManager.normalBlockerColor = UIColors.Ink.WithAlpha(0.72f);

        var main = new SceneObject("Main") { SurvivesLoads = true };
        var assets = main.Add<AssetLoadManager>();
        main.Add<InstantiateManager>();
        var ui = new SceneObject("UI");
        ui.Transform.SetParent(main.Transform, keepWorld: false);
        ui.Add<UISystemManager>().FadeOutStart();
        ui.Add<PageManager>();
        ui.Add<Backdrop>().isPlain = isPlain;
        ui.Add<PageLogger>();
        assets.LoadInternalManifest(withSaved: false, ignoreLoadError: false);
        Main.Run(Start(page));
    }

    private static System.Collections.IEnumerator Start(string page)
    {
        while (AssetLoadManager.instance.isLoading) yield return null;
        var loader = Main.loader;
        loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/uitweenmanager"), Main.Transform);
        AssetLoadObject pages = loader.Load<PageSceneContainer>(new AssetPath("xor/all/resident/pagescene"));
        yield return loader.Wait();
        Main.Initialize(pages.GetAsset<PageSceneContainer>());
        Main.normalContext.Change(page);
    }
}

/// <summary>Shows behind the pages what the camera of the loaded stage sees.</summary>
public sealed class Backdrop : Component
{
    public bool isPlain;

    private RenderTexture picture;

    protected override void OnLateFrame()
    {
        var eye = Camera.Main;
        if (eye == null || eye.Target != null) return;
        eye.Enabled = !isPlain;
        if (isPlain) return;
        if (picture == null)
        {
            picture = new RenderTexture(Screen.Width, Screen.Height);
            UISystemManager.instance.CreateBackScreen(picture);
        }
        eye.Target = picture;
    }
}

/// <summary>A stage for the pages to stand before.</summary>
public sealed class SampleStage : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddScene("off/one/stage/stg_title", StageBuilder.Build("title"));
        pack.AddScene("off/one/stage/stg_home", StageBuilder.Build("home"));
    }
}
