namespace Quoll;

/// <summary>
/// Handle of one load. It keeps the loaded asset for as long as the handle has an owner. Callbacks of a load find their handle
/// in <see cref="AssetLoadManager.current"/>.
/// </summary>
public sealed class AssetLoadObject : RefCountPoolableObject<AssetLoadObject>
{
    public BundleObject bundle;
    public AssetObject asset;

    /// <summary>Handles of the bundles it depends on; only loads that use their bundle keep them.</summary>
    public List<AssetLoadObject> dependencies;

    public SceneObject instantiatedObject;

    /// <summary>From the start of the load to its last step.</summary>
    public bool isLoading { get; internal set; }

    /// <summary>Stays set even if the copy has been destroyed again.</summary>
    internal bool isInstantiated;

    /// <summary>The copy that was made, or else the loaded object; null when it is of another type.</summary>
    public T GetAsset<T>() where T : class =>
        instantiatedObject != null ? instantiatedObject as T : asset is null ? null : asset.obj as T;

    /// <summary>One of the assets that were loaded together, by its name.</summary>
    public T FindAsset<T>(string name) where T : EngineObject
    {
        if (asset?.objs is null) return null;
        foreach (var one in asset.objs)
            if (one is T found && found.Name == name) return found;
        return null;
    }

    /// <summary>The texture that holds the alpha of another, if there is one among the loaded assets.</summary>
    public Texture FindAlphaTexture()
    {
        if (asset?.objs is null) return null;
        foreach (var one in asset.objs)
            if (one is Texture texture && texture.Name.EndsWith("__a", StringComparison.Ordinal)) return texture;
        return null;
    }

    /// <summary>Called by the instantiation queue, whose current request is the one for this handle.</summary>
    public void OnInstantiateComplate()
    {
        instantiatedObject = InstantiateManager.current.instantiatedSceneObject;
        isInstantiated = true;
    }

    /// <summary>Drops one reference of each handle and gives the list back.</summary>
    internal static void ReleaseAll(ref List<AssetLoadObject> handles)
    {
        if (handles is null) return;
        for (int i = 0; i < handles.count; i++) Release(ref handles.datas[i]);
        handles.Clear();
        ObjectPool<List<AssetLoadObject>>.Release(ref handles);
    }

    protected override void OnPool()
    {
        base.OnPool();
        ReleaseAll(ref dependencies);
        BundleObject.Release(ref bundle);
        AssetObject.Release(ref asset);
        instantiatedObject = null;
        isLoading = isInstantiated = false;
    }
}
