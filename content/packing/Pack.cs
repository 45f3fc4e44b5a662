using System.Text;

namespace Game.Content;

/// <summary>
/// Collects the assets of the game by their addresses. The address also says which bundle holds an asset: "one" gives it
/// one of its own, "dir" shares one with its directory, "all" with its whole category.
/// </summary>
public sealed class Pack
{
    // The longest address that the client keeps whole: 64 characters, less one that its cache adds as a separator.
    private const int LongestName = 63;
    private const int ShortestName = 9;

    internal readonly SortedDictionary<string, List<Item>> Bundles = new(StringComparer.Ordinal);
    internal readonly List<Item> BuiltIn = [];
    internal readonly List<(string Path, byte[] Bytes)> Files = [];
    internal readonly Dictionary<EngineObject, Place> Places = [];

    internal readonly record struct Item(string Name, EngineObject[] Assets, bool IsScene);

    internal readonly record struct Place(string Bundle, string Asset);

    /// <summary>
    /// Adds an asset or template. Other assets may refer to it: they find it in this bundle and bring no copy along.
    /// <paramref name="companions"/> go with it under their own names, as the alpha half of a texture does.
    /// </summary>
    public void Add(string address, EngineObject asset, params EngineObject[] companions)
    {
        var path = Check(address, asset);
        var bundle = BundleOf(path);
        string name = path.assetName;
        if (asset.Name == "") asset.Name = name;
        AddItem(address, bundle, new Item(name, [asset], false));
        foreach (var companion in companions) AddItem(address, bundle, new Item(companion.Name, [companion], false));
    }

    /// <summary>An asset shared by several content parts, created on first use.</summary>
    public T Shared<T>(string address) where T : EngineObject, new()
    {
        var bundle = BundleOf(new AssetPath(address));
        var known = bundle.SelectMany(static item => item.Assets).OfType<T>().FirstOrDefault();
        if (known == null) Add(address, known = new T());
        return known;
    }

    /// <summary>Adds a scene, which the game opens by the last part of its address.</summary>
    public void AddScene(string address, params SceneObject[] roots)
    {
        var path = Check(address, roots.FirstOrDefault());
        AddItem(address, BundleOf(path), new Item(path.assetName, roots, true));
    }

    /// <summary>
    /// Adds a template or asset that comes before all bundles. The game finds it by its name. Its references come along, so
    /// keep that small.
    /// </summary>
    public void AddBuiltIn(EngineObject asset) => BuiltIn.Add(new Item(asset.Name, [asset], false));

    /// <summary>Adds a scene that comes before all bundles.</summary>
    public void AddBuiltInScene(string name, params SceneObject[] roots) => BuiltIn.Add(new Item(name, roots, true));

    /// <summary>Adds a plain file that the file server offers beside the bundles.</summary>
    public void AddFile(string path, byte[] bytes) => Files.Add((path, bytes));

    private void AddItem(string address, List<Item> bundle, Item item)
    {
        if (bundle.Any(other => other.Name == item.Name && other.Assets[0].GetType() == item.Assets[0].GetType()))
            throw Error(address, $"there are two of the name \"{item.Name}\"");
        if (Places.TryGetValue(item.Assets[0], out var place))
            throw Error(address, $"the same object is also \"{place.Asset}\" in {place.Bundle}");
        bundle.Add(item);
        foreach (var asset in item.Assets) Places.Add(asset, new Place(BundleNameOf(new AssetPath(address)), item.Name));
    }

    private List<Item> BundleOf(in AssetPath path)
    {
        string name = BundleNameOf(path);
        if (!Bundles.TryGetValue(name, out var bundle)) Bundles[name] = bundle = [];
        return bundle;
    }

    private static string BundleNameOf(in AssetPath path)
    {
        AsciiString name = default;
        path.ToAssetBundleName(ref name);
        return name.ToString();
    }

    private static AssetPath Check(string address, EngineObject asset)
    {
        if (asset == null) throw Error(address, "there is no asset");
        if (!Ascii.IsValid(address)) throw Error(address, "addresses are ASCII");
        if (address.Length is < ShortestName or > LongestName)
            throw Error(address, $"{address.Length} characters; the game reads {ShortestName} to {LongestName}");
        string[] words = address.Split('/');
        bool isKnown = words.Length > 3 && AssetPath.encryptNames.Contains(words[0]) && AssetPath.packingNames.Contains(words[1]);
        int most = isKnown && words[1] == "dir" ? 5 : 4;
        if (!isKnown || words.Length != most || words.Contains(""))
            throw Error(address, "addresses read encrypt/packing/category/name, and with \"dir\" encrypt/dir/category/directory/name");
        var path = new AssetPath(address);
        if (AssetLoadManager.IsManifest(path)) throw Error(address, "this category is kept for catalogues");
        if (path.category.length + path.bundle.length + path.asset.length + 2 > LongestName) throw Error(address, "the address is too long");
        return path;
    }

    internal static InvalidOperationException Error(string address, string what) => new($"{address}: {what}.");
}
