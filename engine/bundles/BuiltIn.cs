namespace Engine;

/// <summary>
/// Assets and templates that come with the program, found by name. They are never unloaded. Content that refers to
/// one finds it again by its name instead of bringing a copy along.
/// </summary>
public static class BuiltIn
{
    private static readonly List<EngineObject> assets = [];
    private static readonly List<Bundle> bundles = [];

    public static void Add(EngineObject asset) => assets.Add(asset);

    /// <summary>Everything in a bundle that was shipped with the program.</summary>
    public static void Add(Bundle bundle) => bundles.Add(bundle);

    public static EngineObject? Find(string name, Type type)
    {
        foreach (var asset in assets)
            if (asset.Name == name && type.IsInstanceOfType(asset)) return asset;
        foreach (var bundle in bundles)
            if (bundle.Load(name, type) is { } found) return found;
        return null;
    }

    public static T? Find<T>(string name) where T : class => Find(name, typeof(T)) as T;

    public static AssetRequest FindAsync(string name, Type type)
    {
        foreach (var bundle in bundles)
            if (bundle.Holds(name, type)) return bundle.LoadAsync(name, type);
        return AssetRequest.Of(Find(name, type));
    }

    internal static bool Holds(EngineObject asset) => asset.Name.Length > 0 && ReferenceEquals(Find(asset.Name, asset.GetType()), asset);

    internal static EngineObject? Find(BundleLink link) =>
        ClassRegister.Find(link.ClassName) is { } type && Find(link.Asset, type) is { } found ? Parts.Of(found).ElementAtOrDefault(link.Part) : null;

    internal static void Reset()
    {
        assets.Clear();
        bundles.Clear();
    }
}
