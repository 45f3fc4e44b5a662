namespace Quoll;

/// <summary>
/// A loaded asset in the cache. Owners are the cache, the bundle it came from and every handle that holds it; when the
/// last lets go it is destroyed.
/// </summary>
public sealed class AssetObject : CacheEntry<AssetObject>
{
    public EngineObject obj;

    /// <summary>All assets of the bundle, when they were loaded together.</summary>
    public EngineObject[] objs;

    /// <summary>Built into the program: never destroyed.</summary>
    public bool isInternal;

    /// <summary>Others use <see cref="obj"/> too.</summary>
    public bool noDestroyObj;

    /// <summary>Others use <see cref="objs"/> too.</summary>
    public bool noDestroyObjs;

    internal void SetInstances()
    {
        if (obj is not ISingletonAsset) return;
        foreach (var one in objs ?? [obj])
            if (one is ISingletonAsset single) single._SetInstance();
    }

    internal void ClearInstances()
    {
        if (obj is not ISingletonAsset) return;
        foreach (var one in objs ?? [obj])
            if (one is ISingletonAsset single) single._ClearInstance();
    }

    protected override void OnPool()
    {
        base.OnPool();
        ClearInstances();
        if (objs is not null && !isInternal && !noDestroyObjs)
            foreach (var one in objs)
                if (one != obj) EngineObject.DestroyNow(one);
        if (!isInternal && !noDestroyObj) EngineObject.DestroyNow(obj);
        obj = null;
        objs = null;
        isInternal = noDestroyObj = noDestroyObjs = false;
    }
}
