namespace Quoll;

/// <summary>What open bundles and loaded assets have in common in the cache.</summary>
public abstract class CacheEntry<T> : RefCountPoolableObject<T> where T : CacheEntry<T>, new()
{
    /// <summary>Bytes that count against the cache's limit.</summary>
    public int size;

    /// <summary>The higher, the later it was used.</summary>
    public int touchID;

    protected override void OnPool()
    {
        base.OnPool();
        AssetLoadManager.instance?.cache.cachedSize -= size;
        size = touchID = 0;
    }
}
