namespace Quoll;

/// <summary>
/// Loads every asset of the game: finds its bundle in the catalogues, opens it from storage or fetches it, and keeps what
/// is loaded in a cache. Callers go through an <see cref="AssetLoader"/>; one load is an <see cref="AssetLoad"/>.
/// </summary>
public partial class AssetLoadManager : ComponentSingleton<AssetLoadManager>
{
    public const string logTag = "Load";

    /// <summary>Open bundles and load assets in the background.</summary>
    public static bool enableAssetBundleLoadAsync = true, enableAssetLoadAsync = true;

    /// <summary>Runs only one background operation at a time.</summary>
    public static bool enableSingleAsync = true;

    /// <summary>The handle whose callback or error hook is running.</summary>
    public static AssetLoadObject current;

    /// <summary>Asked about a path that no catalogue lists; true ends the load quietly.</summary>
    public OnNotFoundInManifest onNotFoundInManifest;

    /// <summary>Called before each download. May change its address.</summary>
    public OnDownloadURL onDownloadURL;

    /// <summary>Called for each failure, one at a time, while no other load runs. Its answer decides whether to retry.</summary>
    public OnError onError;

    public readonly AssetLoadInfo loadInfo = new();
    public readonly AssetCache cache = new();

    /// <summary>Seconds without progress after which a download is cut; below 0 never.</summary>
    public float downloadTimeout = 20;

    public int parallelDownloadMaxCount = 3;

    /// <summary>Delete a stored bundle that does not open, and fetch it once more.</summary>
    public bool deleteStorageOnLoadBundleError = true;

    internal readonly AsciiStringKeyDictionary<bool> loadLock = new(4);
    internal readonly Wait retryWait = Wait.Seconds(1);
    internal int loadingCount, loadingCountDependencies, parallelDownloadCount, uniqID;

    /// <summary>Loads that are downloading, opening a bundle or reading a built-in resource.</summary>
    internal int errorCount;

    /// <summary>A failure is being handled: new loads wait.</summary>
    internal bool errorBlock;

    /// <summary>A bundle is being opened or an asset loaded in the background.</summary>
    internal bool isAsync;

    public delegate bool OnNotFoundInManifest(AssetPath path);
    public delegate void OnDownloadURL(AssetPath path, ref AssetLoadFlag flags, ref string url);
    public delegate void OnError(Action<bool> retry, ErrorType error, string text);

    /// <summary>Why a load failed.</summary>
    public enum ErrorType { None, NotFoundInManifest, DownLoad, LoadBundle, SaveBundle, LoadAsset, LoadResources, LoadLocalAsset }

    public bool isLoading => loadingCount > 0;

    /// <summary>Begins a load. The handle belongs to the request's loader, or without one to the caller.</summary>
    public AssetLoadObject Load(AssetLoadRequest request)
    {
        var handle = AssetLoadObject.Get();
        handle.isLoading = true;
        if (request.loader != null) request.loader.Add(handle);
        Run(new AssetLoad(this, handle, request).DoLoad());
        return handle;
    }

    /// <summary>Begins to load an asset that is built into the program.</summary>
    public static AssetRequest LoadInternalAsset(in AssetPath path, Type type) => BuiltIn.FindAsync(path.ToResourceName(), type);

    /// <summary>Gives the handle an asset that is loaded already.</summary>
    internal bool GetCachedAsset(in AssetPath path, AssetLoadObject handle, Type type)
    {
        if (path.bundle.isEmpty && path.asset.isEmpty) return false;
        handle.asset = cache.GetAsset(path, type, takeReference: true, touch: true);
        return handle.asset is not null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        streamingAssetsPath = Files.ShippedFolder;
        storageDir = AssetBundleUtility.GetStoragePath();
        Files.MakeFolder(storageDir);
        storageDir += "/";
        SetInternalURL(null);
    }

    protected override void OnFrame()
    {
        if (loadingCount <= 0) cache.Update();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        loadInfo.Clear();
        cache.Dispose();
    }
}
