using System.IO;
using System.Linq;
using Quoll;

namespace Servers;

/// <summary>The game's tables as the servers read them, from the folder that the file server serves.</summary>
public sealed class ServerTables
{
    private readonly Dictionary<string, EngineObject> byAddress = [];

    private ServerTables() { }

    public IEnumerable<EngineObject> All => byAddress.Values;

    /// <summary>
    /// Reads all tables of the newest content in a folder. Tables that belong to no stage become the instances of their classes, as in
    /// the game.
    /// </summary>
    public static ServerTables Load(string folder)
    {
        var tables = new ServerTables();
        string[] places = FileServer.FoldersOf(folder);
        string platform = AssetBundleUtility.GetActivePlatformName();
        var catalogueName = AssetBundleUtility.GetManifestFileName(new AsciiString(platform));
        var cataloguePath = new AssetPath(AssetLoadManager.ManifestCategoryNameBase, catalogueName, AsciiString.empty);
        var catalogue = (AssetBundleManifestInfo?)Read(cataloguePath, catalogueName, Find($"{platform}/{FileServer.VersionIn(folder)}"))
            ?? throw new InvalidDataException($"There is no content in {folder}.");

        AsciiString name = default, fileName = default;
        for (var file = catalogue.data.begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(ref name);
            string address = name.ToString();
            if (!address.Contains("/container/") && !address.Contains("_location/")) continue;
            fileName.Clear();
            file.GetFileName(ref fileName);
            tables.byAddress[address] = Read(new AssetPath(name), fileName, Find($"{platform}/{fileName}"))
                ?? throw new InvalidDataException($"{address} can't be read.");
        }
        return tables;

        byte[]? Find(string file) => Array.Find(Array.ConvertAll(places, place => $"{place}/{file}"), Files.Exists) is { } path ? Files.Read(path) : null;
    }

    public bool Has(string address) => byAddress.ContainsKey(address);

    /// <summary>The table of a stage, by its address.</summary>
    public T Get<T>(string address) where T : KeyColumnContainerBase => (T)byAddress[address];

    private static EngineObject? Read(in AssetPath path, in AsciiString fileName, byte[]? bytes)
    {
        if (bytes is null || AssetLoadManager.LoadBundle(path, fileName, bytes) is not { } bundle) return null;
        var asset = bundle.LoadAll().FirstOrDefault();
        bundle.Unload(destroyLoaded: false);
        if (asset is ISingletonAsset table) table._SetInstance();
        return asset;
    }
}
