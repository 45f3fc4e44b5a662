namespace Quoll;

/// <summary>
/// Keeps open bundles and loaded assets by name, so that nothing is opened or loaded twice. Entries that nobody else
/// uses are removed when there are too many: one a frame, the longest unused first. On request all of them go at once.
/// </summary>
public sealed partial class AssetCache
{
    // Room beyond the limit before the lists grow: entries in use don't go when the cache is full.
    private const int SpareCapacity = 16;

    /// <summary>After a requested clearing also collect garbage and unload what nothing refers to.</summary>
    public static bool enableClearCacheWithUnloadUnusedAssets;

    /// <summary>Bytes; 0 for no limit, as with the counts.</summary>
    public long cacheLimitSize = 250L << 20;

    public int bundleCacheLimitCount = 200;
    public int assetCacheLimitCount = 300;

    /// <summary>Size of all entries in use.</summary>
    public long cachedSize;

    /// <summary>By bundle name; catalogues by their file name.</summary>
    public readonly AsciiStringKeyDictionary<BundleObject> bundles = new();

    /// <summary>By asset key. An asset that was loaded as several types has an entry for each.</summary>
    public readonly AsciiStringKeyDictionary<AssetObject> assets = new();

    /// <summary>Set to have everything cleared that nobody holds; false again once that is done.</summary>
    public bool isRequestingClearCache;

    private readonly List<AssetLoaderRef> nonActiveLoaderList = new();
    private int touchID;

    /// <summary>Gives the caller a reference of its own. A bundle of that name that is there already stays in the cache.</summary>
    public BundleObject AddBundle(in AsciiString name, bool isDependency, Bundle bundle, int size)
    {
        var entry = BundleObject.Get();
        entry.assetBundle = bundle;
        entry.size = size;
        entry.touchID = ++touchID;
        if (isDependency) entry.SetDependency();
        cachedSize += size;
        if (bundles.list.Capacity < bundleCacheLimitCount) bundles.list.Capacity = bundleCacheLimitCount + SpareCapacity;
        if (bundles.Add(name, entry)) entry.IncRefCount();
        return entry;
    }

    /// <summary>The open bundle of that name, or null.</summary>
    public BundleObject GetBundle(in AsciiString name, bool isDependency, bool takeReference, bool touch)
    {
        if (!bundles.TryGetValue(name, out var entry) || !takeReference) return entry;
        entry.IncRefCount();
        if (isDependency) entry.SetDependency();
        if (touch) entry.touchID = ++touchID;
        return entry;
    }

    /// <summary>Gives the caller a reference of its own; null for no object.</summary>
    public AssetObject AddAsset(in AssetPath path, EngineObject obj, EngineObject[] objs, BundleObject bundle, int size)
    {
        if (obj == null) return null;
        var entry = AssetObject.Get();
        entry.Hold(obj, objs);
        entry.size = size;
        entry.touchID = ++touchID;
        cachedSize += size;
        entry.IncRefCount();
        if (bundle is not null) bundle.AddAsset(entry);
        entry.SetInstances();

        if (assets.list.Capacity < assetCacheLimitCount) assets.list.Capacity = assetCacheLimitCount + SpareCapacity;
        assets.AddMulti(path.ToAssetKey(), entry);
        return entry;
    }

    /// <summary>The loaded asset of that path and type, or null.</summary>
    public AssetObject GetAsset(in AssetPath path, Type type, bool takeReference, bool touch)
    {
        var key = path.ToAssetKey();
        if (!assets.GetMultiIndexes(key, out int first, out int last)) return null;
        for (int i = first; i <= last; i++)
        {
            ref var found = ref assets.list.datas[i];
            if (!found.key.Equals(key) || !type.IsInstanceOfType(found.value.obj)) continue;
            if (takeReference) found.value.IncRefCount();
            if (touch) found.value.touchID = ++touchID;
            return found.value;
        }
        return null;
    }

    public void RequestClearCache() => isRequestingClearCache = true;

    /// <summary>
    /// Gives up the caller's reference and the cache's own, so that the next load fetches the asset again. Other holders of the
    /// asset keep it.
    /// </summary>
    public void ForceReleaceAssetObject(ref AssetObject entry)
    {
        int index = IndexOf(assets, entry);
        if (index >= 0) RemoveAsset(index);
        AssetObject.Release(ref entry);
    }

    /// <summary>The same for the first asset of a key.</summary>
    public void ForceReleaceAssetObject(in AsciiString key)
    {
        int index = assets.GetKeyIndex(key);
        if (index >= 0) RemoveAsset(index);
    }

    /// <summary>The same for an open bundle.</summary>
    public void ForceReleaceBundleObject(ref BundleObject entry)
    {
        int index = IndexOf(bundles, entry);
        if (index >= 0) RemoveBundle(index);
        BundleObject.Release(ref entry);
    }

    public void ForceReleaceBundleObject(in AsciiString name)
    {
        int index = bundles.GetKeyIndex(name);
        if (index >= 0) RemoveBundle(index);
    }

    /// <summary>
    /// Remembers the handles of a holder that has not been created by the scene yet: should it go before that happens, no
    /// hook tells it to release them.
    /// </summary>
    public void AddNonActiveLoader(AssetUser user, List<AssetLoadObject> assetLoadObjects)
    {
        if (user == null) return;
        int index = IndexOfNonActive(user);
        if (index < 0)
        {
            index = nonActiveLoaderList.count;
            nonActiveLoaderList.Add(AssetLoaderRef.Get());
        }
        nonActiveLoaderList.datas[index].user = user;
        nonActiveLoaderList.datas[index].assetLoadObjects = assetLoadObjects;
    }

    public void RemoveNonActiveLoader(AssetUser user)
    {
        int index = IndexOfNonActive(user);
        if (index >= 0) RemoveNonActiveLoader(index);
    }

    /// <summary>Once a frame, but not while anything is loading.</summary>
    public void Update()
    {
        ReleaseLostHandles();
        if (isRequestingClearCache)
        {
            isRequestingClearCache = false;
            ClearUnused();
        }
        else if (Time.FrameCount % 2 != 0) EvictAsset();
        else EvictBundle();
    }

    /// <summary>Closes all bundles and forgets everything. Loaded objects stay with their users.</summary>
    public void Dispose()
    {
        for (int i = bundles.list.count - 1; i >= 0; i--) bundles.list.datas[i].value.assetBundle.Unload(false);
        bundles.Clear();
        for (int i = assets.list.count - 1; i >= 0; i--) assets.list.datas[i].value.ClearInstances();
        assets.Clear();
    }

    private void ReleaseLostHandles()
    {
        for (int i = nonActiveLoaderList.count - 1; i >= 0; i--)
        {
            var lost = nonActiveLoaderList.datas[i];
            if (lost.user != null) continue;
            AssetLoadObject.ReleaseAll(ref lost.assetLoadObjects);
            RemoveNonActiveLoader(i);
        }
    }

    private void ClearUnused()
    {
        for (int i = 0; i < bundles.list.count;)
            if (bundles.list.datas[i].value.GetRefCount() == 1) RemoveBundle(i);
            else i++;
        for (int i = 0; i < assets.list.count;)
            if (assets.list.datas[i].value.GetRefCount() == 1) RemoveAsset(i);
            else i++;
        if (!enableClearCacheWithUnloadUnusedAssets) return;
        GC.Collect();
        Assets.UnloadUnused();
    }

    private void EvictAsset()
    {
        if (!IsOverLimit(assets.list.count, assetCacheLimitCount)) return;
        int oldest = OldestUnused(assets);
        if (oldest >= 0) RemoveAsset(oldest);
    }

    private void EvictBundle()
    {
        if (!IsOverLimit(bundles.list.count, bundleCacheLimitCount)) return;
        int oldest = OldestUnused(bundles);
        if (oldest >= 0) RemoveBundle(oldest);
    }

    private bool IsOverLimit(int count, int limit) =>
        cacheLimitSize > 0 && cachedSize > cacheLimitSize || limit > 0 && count > limit;

    private static int OldestUnused<T>(AsciiStringKeyDictionary<T> entries) where T : CacheEntry<T>, new()
    {
        int oldest = -1;
        for (int i = 0; i < entries.list.count; i++)
        {
            var entry = entries.list.datas[i].value;
            if (entry.GetRefCount() == 1 && (oldest < 0 || entry.touchID < entries.list.datas[oldest].value.touchID)) oldest = i;
        }
        return oldest;
    }

    private static int IndexOf<T>(AsciiStringKeyDictionary<T> entries, T entry)
    {
        for (int i = 0; i < entries.list.count; i++)
            if (ReferenceEquals(entries.list.datas[i].value, entry)) return i;
        return -1;
    }

    private void RemoveAsset(int index)
    {
        var entry = assets.list.datas[index].value;
        assets.list.RemoveAt(index);
        AssetObject.Release(ref entry);
    }

    private void RemoveBundle(int index)
    {
        var entry = bundles.list.datas[index].value;
        bundles.list.RemoveAt(index);
        BundleObject.Release(ref entry);
    }

    private int IndexOfNonActive(AssetUser user)
    {
        for (int i = 0; i < nonActiveLoaderList.count; i++)
            if (ReferenceEquals(nonActiveLoaderList.datas[i].user, user)) return i;
        return -1;
    }

    private void RemoveNonActiveLoader(int index)
    {
        AssetLoaderRef.Release(ref nonActiveLoaderList.datas[index]);
        nonActiveLoaderList.RemoveAt(index);
    }

    /// <summary>A holder without a life in the scene, and the handles to release when it is gone.</summary>
    private sealed class AssetLoaderRef : PoolableObject<AssetLoaderRef>
    {
        public AssetUser user;
        public List<AssetLoadObject> assetLoadObjects;

        protected override void OnPool()
        {
            user = null;
            assetLoadObjects = null;
        }
    }
}
