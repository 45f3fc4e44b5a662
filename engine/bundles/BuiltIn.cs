namespace Engine;

/// <summary>
/// Assets and templates that come with the program, found by name. They are never unloaded. Content that refers to
/// one finds it again by its name instead of bringing a copy along.
/// </summary>
public static partial class BuiltIn
{
    private static List<EngineObject> assets = [];
    private static List<Bundle> bundles = [];

    public static void Add(EngineObject asset)
    {
        asset.IsBuiltIn = true;
        assets.Add(asset);
    }

    /// <summary>Everything in a bundle that was shipped with the program.</summary>
    public static void Add(Bundle bundle) => bundles.Add(bundle);

    public static EngineObject? Find(string name, Type type)
    {
        foreach (var asset in assets)
            if (asset.Name == name && type.IsInstanceOfType(asset)) return asset;
        foreach (var bundle in bundles)
        {
            if (bundle.Load(name, type) is not { } found) continue;
            found.IsBuiltIn = true;
            return found;
        }
        return null;
    }

    public static T? Find<T>(string name) where T : class => Find(name, typeof(T)) as T;

    public static AssetRequest FindAsync(string name, Type type)
    {
        foreach (var bundle in bundles)
            if (bundle.Holds(name, type)) return bundle.LoadAsync(name, type);
        return AssetRequest.Of(Find(name, type));
    }

    internal static bool Holds(Bundle bundle) => bundles.Contains(bundle);

    /// <summary>What content refers to: the engine's own shaders and typeface are found here too.</summary>
    internal static EngineObject? Find(BundleLink link)
    {
        // Nobody can make a font, so it is not in the register.
        if (link.ClassName == typeof(Font).FullName) return Font.Find(link.Asset);
        var type = ClassRegister.Find(link.ClassName);
        if (type is null) return null;
        var found = Find(link.Asset, type) ?? (type == typeof(Shader) ? Shader.Find(link.Asset) : null);
        return found is null ? null : BundleParts.Of(found).ElementAtOrDefault(link.Part);
    }
}
