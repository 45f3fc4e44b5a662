namespace Quoll;

/// <summary>
/// A loaded asset in the cache. The cache, its bundle and every handle hold it. When the last of them releases it, it is
/// destroyed, unless another entry holds it too.
/// </summary>
public sealed partial class AssetObject : CacheEntry<AssetObject>
{
    public EngineObject obj;

    /// <summary>All assets of the bundle, when they were loaded together.</summary>
    public EngineObject[] objs;

    /// <summary>Built into the program: never destroyed.</summary>
    public bool isInternal;

    /// <summary>Other bundles use <see cref="obj"/> too.</summary>
    public bool noDestroyObj;

    /// <summary>Other bundles use <see cref="objs"/> too.</summary>
    public bool noDestroyObjs;

    // Two loads from one bundle may bring the same objects. By their ids, how often entries hold them.
    private static System.Collections.Generic.Dictionary<int, int> holds = [];

    internal void Hold(EngineObject obj, EngineObject[] objs)
    {
        (this.obj, this.objs) = (obj, objs);
        Count(obj, 1);
        foreach (var one in objs ?? []) Count(one, 1);
    }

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
        if (!isInternal)
        {
            foreach (var one in objs ?? []) Release(one, isKept: noDestroyObjs);
            Release(obj, isKept: noDestroyObj);
        }
        obj = null;
        objs = null;
        isInternal = noDestroyObj = noDestroyObjs = false;
    }

    private static void Release(EngineObject one, bool isKept)
    {
        if (Count(one, -1) > 0) return;
        holds.Remove(one.Id);
        if (!isKept) EngineObject.DestroyNow(one);
    }

    private static int Count(EngineObject one, int change)
    {
        holds.TryGetValue(one.Id, out int count);
        return holds[one.Id] = count + change;
    }
}
