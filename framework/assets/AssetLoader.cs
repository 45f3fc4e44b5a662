namespace Quoll;

/// <summary>
/// The component through which the game loads. It holds all loaded assets until it is destroyed. Subclasses follow the
/// loads through its hooks.
/// </summary>
public class AssetLoader : AssetUser
{
    private int loadingCount;

    public bool isLoading => loadingCount > 0;

    /// <summary>At least one load has failed.</summary>
    public bool hasFailed { get; private set; }

    /// <summary>
    /// Loads an asset. Cached assets arrive before the call returns. <paramref name="onComplete"/> runs only when
    /// the load succeeds; <see cref="isLoading"/> ends either way.
    /// </summary>
    public AssetLoadObject Load<T>(in AssetPath path, AssetLoadFlag flags = 0, Action onComplete = null) where T : class =>
        AssetLoadManager.instance.Load(new AssetLoadRequest(path, typeof(T)) { loader = this, flags = flags, onComplete = onComplete });

    /// <summary>Loads a template and queues a copy of it under <paramref name="parent"/>.</summary>
    public AssetLoadObject LoadAndInstantiate<T>(
        in AssetPath path, Transform parent, int layer = -1, AssetLoadFlag flags = 0, Action onComplete = null,
        Action onInstantiated = null, float weight = -1) where T : class =>
        AssetLoadManager.instance.Load(new AssetLoadRequest(path, typeof(T))
        {
            loader = this, flags = flags | AssetLoadFlag.WithInstantiate, onComplete = onComplete,
            parent = parent, layer = layer, onInstantiated = onInstantiated, weight = weight,
        });

    /// <summary>The handle that holds a loaded asset here, or null.</summary>
    public AssetLoadObject Get<T>(in AssetPath path) where T : class => GetAssetLoadObject<T>(path);

    /// <summary>Loads a bundle and opens the scene in it, which bears the name of the last part of the path.</summary>
    public void LoadScene(
        in AssetPath path, bool additive, bool async = true, Action onComplete = null, bool makeActive = false, AssetLoadFlag flags = 0)
    {
        loadingCount++;
        var handle = Load<EngineObject>(path, flags | AssetLoadFlag.UseBundle | AssetLoadFlag.NoLoadAsset);
        Run(DoLoadScene(path, handle, additive, async, onComplete, makeActive));
    }

    /// <summary>A running step function that ends when nothing is loading here any more.</summary>
    public StepFunction Wait() => Run(DoWait());

    /// <summary>Takes over a handle whose load begins.</summary>
    internal void Add(AssetLoadObject handle)
    {
        AddAssetLoadObject(handle, takeReference: false);
        loadingCount++;
    }

    /// <summary>One load has ended, well or not.</summary>
    internal void OnLoadComplate(bool hasFailed)
    {
        loadingCount--;
        this.hasFailed |= hasFailed;
    }

    protected internal virtual void OnLoadComplate(AssetPath path, AssetLoadObject handle) { }
    protected internal virtual void OnLoadSceneComplate(AssetPath path, AssetLoadObject handle, string sceneName) { }
    protected internal virtual void OnLoadStart(int id, AssetLoadInfo.Info info) { }
    protected internal virtual void OnDownloadStart(int id, AssetLoadInfo.Info info, string fileName) { }
    protected internal virtual void OnDownloading(int id, AssetLoadInfo.Info info) { }
    protected internal virtual void OnLoadEnd(int id, AssetLoadInfo.Info info, bool repeat) { }
    protected internal virtual void OnLoadComplate(int id, AssetLoadInfo.Info info) { }

    private IEnumerator DoLoadScene(
        AssetPath path, AssetLoadObject handle, bool additive, bool async, Action onComplete, bool makeActive)
    {
        while (handle.isLoading) yield return null;
        string sceneName = path.assetName;
        if (handle.bundle is null)
        {
            Log.Error($"The scene {path} could not be loaded.", this);
            loadingCount--;
            yield break;
        }

        handle.bundle.assetBundle.MakeScene(sceneName);
        var loading = Scenes.Load(sceneName, additive);
        if (async) yield return loading;
        else yield return null;
        loadingCount--;
        if (makeActive) Scenes.SetActive(sceneName);
        OnLoadSceneComplate(path, handle, sceneName);
        BundleObject.Release(ref handle.bundle);
        if (onComplete is not null) onComplete();
    }

    private IEnumerator DoWait()
    {
        while (isLoading) yield return null;
    }
}
