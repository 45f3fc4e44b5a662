/*
 * Runs the first steps of the start as a coroutine over several frames and then removes itself.
 * The manifest comes first, then the resident content, and last the tables, UI and ads. Others can
 * poll isCompleted.
 */
namespace Game;

/// <summary>First part of the start: the content that comes with the program, the tables of the first screens, and the UI.</summary>
public sealed class AppInitializer : Component
{
    /// <summary>
    /// The flag is static and would otherwise still be true from an earlier start in the same
    /// process.
    /// </summary>
    public AppInitializer() => isCompleted = false;

    public static bool isCompleted { get; private set; }

    protected override void OnStart() => Run(Steps());

    private IEnumerator Steps()
    {
        AssetLoadManager.instance.LoadInternalManifest(withSaved: true, ignoreLoadError: true);
        while (AssetLoadManager.instance.isLoading) yield return null;

        var resident = Add<ResidentLoader>();
        yield return resident.Wait();

        var tables = Add<InitialContainerLoader>().Wait();
        var ui = Run(UIManager.instance.DoInitialize());
        if (!OutGameSettings.isValid)
            resident.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/outgamesetting"), UIManager.instance.Transform);
        var ads = Run(AdsManager.Initialize(ConstCL.adsStoreID, testMode: false));
        // All three have to finish, so the order of waiting doesn't matter.
        yield return tables;
        yield return ui;
        yield return ads;

        isCompleted = true;
        Destroy(this);
    }
}
