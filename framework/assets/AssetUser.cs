namespace Quoll;

/// <summary>Keeps load handles, and so their assets, until it is destroyed.</summary>
public class AssetUser : QuollComponent
{
    private bool isCreated;
    private List<AssetLoadObject> assetLoadObjects;

    /// <summary>The holder of a scene object, added when it has none.</summary>
    public static AssetUser Get(SceneObject sceneObject) => sceneObject.GetOrAdd<AssetUser>();

    /// <summary>Without a reference of its own the holder takes over the caller's.</summary>
    public void AddAssetLoadObject(AssetLoadObject handle, bool takeReference)
    {
        if (assetLoadObjects is null)
        {
            assetLoadObjects = ObjectPool<List<AssetLoadObject>>.Get();
            if (!isCreated) AssetLoadManager.instance?.cache.AddNonActiveLoader(this, assetLoadObjects);
        }
        if (takeReference) handle.IncRefCount();
        assetLoadObjects.Add(handle);
    }

    /// <summary>Releases a handle and clears the caller's variable, if the handle is held here.</summary>
    public void ReleaseAssetLoadObject(ref AssetLoadObject handle)
    {
        if (assetLoadObjects is not null && assetLoadObjects.Remove(handle)) AssetLoadObject.Release(ref handle);
    }

    public void ReleaseAllAssetLoadObjects()
    {
        AssetLoadObject.ReleaseAll(ref assetLoadObjects);
        if (!isCreated) AssetLoadManager.instance?.cache.RemoveNonActiveLoader(this);
    }

    /// <summary>The handle that holds a loaded asset here, or null.</summary>
    public AssetLoadObject GetAssetLoadObject<T>(in AssetPath path) where T : class
    {
        if (assetLoadObjects is null || !AssetLoadManager.isValid) return null;
        var asset = AssetLoadManager.instance.cache.GetAsset(path, typeof(T), takeReference: false, touch: true);
        if (asset is null) return null;
        for (int i = 0; i < assetLoadObjects.count; i++)
        {
            var handle = assetLoadObjects.datas[i];
            if (ReferenceEquals(handle.asset, asset) && !handle.isLoading) return handle;
        }
        return null;
    }

    /// <summary>From now on this one also holds everything that the other holds.</summary>
    public void Share(AssetUser other)
    {
        for (int i = 0; other.assetLoadObjects is not null && i < other.assetLoadObjects.count; i++)
            AddAssetLoadObject(other.assetLoadObjects.datas[i], takeReference: true);
    }

    /// <summary>Moves a handle from the other holder to this one.</summary>
    public void Transfer(AssetUser other, ref AssetLoadObject handle)
    {
        if (handle is null || other == this) return;
        AddAssetLoadObject(handle, takeReference: true);
        other.ReleaseAssetLoadObject(ref handle);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        isCreated = true;
        AssetLoadManager.instance?.cache.RemoveNonActiveLoader(this);
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        if (AssetLoadManager.isValid) ReleaseAllAssetLoadObjects();
    }
}
