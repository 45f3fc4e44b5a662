using ErrorType = Quoll.AssetLoadManager.ErrorType;

namespace Game;

/// <summary>First part of the start: the content that comes with the program, the tables of the first screens, and the UI.</summary>
public sealed partial class AppInitializer : Component
{
    public AppInitializer() => isCompleted = false;

    public static bool isCompleted { get; private set; }

    protected override void OnStart() => Run(Steps());

    private IEnumerator Steps()
    {
        var assets = AssetLoadManager.instance;
        assets.onError = OnLoadError;
        assets.LoadInternalManifest(withSaved: true, ignoreLoadError: true);
        while (assets.isLoading) yield return null;
        if (IsProgramNew(assets.internalManifest) && assets.isMainManifestFromStorage)
        {
            StartWithoutSaved();
            yield break;
        }

        var resident = Add<ResidentLoader>();
        yield return resident.Wait();

        var texts = Add<InitialContainerLoader>();
        var tables = texts.Wait();
        var ui = Run(UIManager.instance.DoInitialize());
        if (!OutGameManager.isValid) Add<OutGameManager>();
        if (!OutGameSettings.isValid)
            resident.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/outgamesetting"), UIManager.instance.Transform);
        var ads = Run(AdsManager.Initialize(ConstCL.adsStoreID, testMode: false));
        yield return tables;
        yield return ui;
        yield return ads;

        if (resident.hasFailed || texts.hasFailed)
        {
            // Without the built-in files the screen would stay dark.
            if (assets.isMainManifestFromStorage) StartWithoutSaved();
            else Quit();
            yield break;
        }
        assets.onError = null;
        isCompleted = true;
        Destroy(this);
    }

    // Content saved by an older version of the program is older than the content shipped with this one.
    private static bool IsProgramNew(AssetBundleManifestInfo shipped)
    {
        const string key = "ShippedVersion";
        string version = shipped == null ? "" : shipped.version;
        if (Preferences.Get(key) == version) return false;
        Preferences.Set(key, version);
        return true;
    }

    // Missing or damaged files can't always be fetched.
    private static void OnLoadError(Action<bool> retry, ErrorType error, string text)
    {
        retry(false);
        if (AssetLoadManager.instance.isMainManifestFromStorage && error is (ErrorType.DownLoad or ErrorType.LoadBundle)) StartWithoutSaved();
    }

    /// <summary>Starts with the bundles that came with the program. The others are fetched after the log-in.</summary>
    private static void StartWithoutSaved()
    {
        AssetLoadManager.instance.RemoveSavedMainManifest();
        Scenes.Load("Reset");
    }

    private static void Quit()
    {
        const string reason = "Files of the game are missing or damaged. Has its folder been moved or replaced?\nThen start it again from there. Otherwise please unpack it again.";
        Log.Error(reason);
        if (Window.IsOpen && !Window.IsOffscreen) SystemDialog.Tell(AppInfo.Name, reason); // the window is still dark
        Runtime.Quit();
    }
}
