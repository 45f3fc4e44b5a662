namespace Quoll;

/// <summary>An open bundle in the cache, with the cached assets that were loaded from it.</summary>
public sealed class BundleObject : CacheEntry<BundleObject>
{
    public Bundle assetBundle;

    /// <summary>Other bundles use its assets, so they must outlive their own entries.</summary>
    public bool isDependency;

    private List<AssetObject> assets;

    public void SetDependency()
    {
        isDependency = true;
        for (int i = 0; assets is not null && i < assets.count; i++) Share(assets.datas[i]);
    }

    public void AddAsset(AssetObject asset)
    {
        if (asset is null) return;
        asset.IncRefCount();
        if (isDependency) Share(asset);
        assets ??= ObjectPool<List<AssetObject>>.Get();
        assets.Add(asset);
    }

    protected override void OnPool()
    {
        base.OnPool();
        if (assets is not null)
        {
            for (int i = 0; i < assets.count; i++) AssetObject.Release(ref assets.datas[i]);
            assets.Clear();
            ObjectPool<List<AssetObject>>.Release(ref assets);
        }
        assetBundle.Unload(false);
        assetBundle = null;
        isDependency = false;
    }

    private static void Share(AssetObject asset) => asset.noDestroyObj = asset.noDestroyObjs = true;
}
