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
    /// Reads the tables of the newest content in a folder, but for those that only the client has a class for. Tables that belong to no
    /// stage become the instances of their classes, as in the game.
    /// </summary>
    public static ServerTables Load(string folder)
    {
        var tables = new ServerTables();
        string[] places = FileServer.FoldersOf(folder);
        string platform = AssetBundleUtility.GetActivePlatformName();
        var catalogueName = AssetBundleUtility.GetManifestFileName(new AsciiString(platform));
        var cataloguePath = new AssetPath(AssetLoadManager.ManifestCategoryNameBase, catalogueName, AsciiString.empty);
        var catalogue = (AssetBundleManifestInfo)Read(cataloguePath, catalogueName, $"{platform}/{FileServer.VersionIn(folder)}")!;

        AsciiString name = default, fileName = default;
        for (var file = catalogue.data.begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(ref name);
            string address = name.ToString();
            if (!address.Contains("/container/") && !address.Contains("_location/")) continue;
            fileName.Clear();
            file.GetFileName(ref fileName);
            if (Read(new AssetPath(name), fileName, $"{platform}/{fileName}") is { } table) tables.byAddress[address] = table;
        }
        return tables;

        EngineObject? Read(in AssetPath path, in AsciiString fileName, string file)
        {
            byte[]? bytes = Array.Find(Array.ConvertAll(places, place => $"{place}/{file}"), Files.Exists) is { } found ? Files.Read(found) : null;
            if (bytes is null || AssetLoadManager.LoadBundle(path, fileName, bytes) is not { } bundle) throw new InvalidDataException($"{file} in {folder} can't be read.");
            var asset = bundle.LoadAll().FirstOrDefault();
            bundle.Unload(destroyLoaded: false);
            if (asset is ISingletonAsset table) table._SetInstance();
            return asset;
        }
    }

    public bool Has(string address) => byAddress.ContainsKey(address);

    /// <summary>The table of a stage, by its address.</summary>
    public T Get<T>(string address) where T : KeyColumnContainerBase => (T)byAddress[address];
}
