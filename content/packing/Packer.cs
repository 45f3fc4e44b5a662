using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;

namespace Game.Content;

/// <summary>
/// Turns content into what the game reads: bundles and their catalogues, in the folder that is shipped with the program and
/// the one with all the rest. The file server serves both. Equal content gives equal files, and only changed ones are written.
/// </summary>
public sealed class Packer
{
    /// <summary>Names the catalogue on the server, which announces it to the game as the patch version.</summary>
    public int Version { get; private set; }

    public int BundleCount { get; private set; }
    public int ChangedCount { get; private set; }

    private static readonly string platform = AssetBundleUtility.GetActivePlatformName();

    /// <summary>Packs into the subfolders "shipped" and "served" of a folder.</summary>
    /// <param name="isShipped">Tells by its name whether a bundle comes with the program. The bundles that it needs come too.</param>
    public static Packer Run(IEnumerable<ContentPart> parts, string folder, Func<string, bool> isShipped)
    {
        var pack = new Pack();
        var all = parts.ToList();
        SceneObject.MakeTemplates = true;
        try
        {
            foreach (var part in all) part.Build(pack);
            foreach (var part in all) part.Finish(pack);
        }
        finally
        {
            SceneObject.MakeTemplates = false;
        }

        var written = Task.WhenAll(pack.Bundles.Select(bundle => Task.Run(() => Write(pack, bundle.Key, bundle.Value)))).GetAwaiter().GetResult();
        var bundles = written.ToDictionary(static bundle => bundle.Name);
        foreach (var (name, bundle) in bundles.ToList())
            bundles[name] = bundle with { Entry = bundle.Entry with { Dependencies = AllDependencies(bundles, bundle) } };
        var shipped = bundles.Values.Where(bundle => isShipped(bundle.Name))
            .SelectMany(bundle => bundle.Entry.Dependencies.Append(bundle.Name)).Distinct()
            .Order(StringComparer.Ordinal).Select(name => bundles[name]).ToList();

        uint[] words = WordsOf(bundles.Values);
        var packer = new Packer { BundleCount = bundles.Count, Version = VersionOf(words) };
        var catalogue = AssetBundleUtility.GetManifestFileName(new AsciiString(platform));
        string version = packer.Version.ToString();
        packer.WriteFolder(Path.Combine(folder, "served"), platform, bundles.Values.Except(shipped), version, words, catalogue,
            [("version", Encoding.ASCII.GetBytes(version)), .. pack.Files]);
        catalogue.Append("_internal");
        packer.WriteFolder(Path.Combine(folder, "shipped"), "AssetBundles/" + platform, shipped, catalogue.ToString(), WordsOf(shipped), catalogue,
            [("builtin", Write(new BundleWriter("builtin"), pack.BuiltIn))]);
        return packer;
    }

    private static PackedBundle Write(Pack pack, string name, List<Pack.Item> items)
    {
        var writer = new BundleWriter(name, asset => pack.Places.TryGetValue(asset, out var place) ? (place.Bundle, place.Asset) : null);
        return PackedBundle.From(name, Write(writer, items), writer.Dependencies);
    }

    private static byte[] Write(BundleWriter writer, List<Pack.Item> items)
    {
        foreach (var item in items)
        {
            if (item.IsScene) writer.AddScene(item.Name, [.. item.Assets.Cast<SceneObject>()]);
            else writer.Add(item.Name, item.Assets[0]);
        }
        return writer.Write();
    }

    // The game opens only the bundles that an entry lists, not those that these need in turn. So an entry lists all of them.
    // Two bundles that need each other would wait for ever.
    private static List<string> AllDependencies(Dictionary<string, PackedBundle> bundles, PackedBundle of)
    {
        var found = new List<string>();
        Visit(of, [of.Name]);
        return found;

        void Visit(PackedBundle bundle, List<string> way)
        {
            foreach (string name in bundle.Entry.Dependencies)
            {
                if (name == of.Name) throw Pack.Error(name, $"it depends on itself: {string.Join(" → ", way)} → {name}");
                if (found.Contains(name)) continue;
                found.Add(name);
                Visit(bundles[name], [.. way, name]);
            }
        }
    }

    private static uint[] WordsOf(IEnumerable<PackedBundle> bundles) => CatalogueWriter.Write([.. bundles.Select(bundle => bundle.Entry)]);

    private static int VersionOf(uint[] words) =>
        MemoryMarshal.Read<int>(SHA256.HashData(MemoryMarshal.AsBytes(words.AsSpan()))) & int.MaxValue | 1;

    /// <summary>Writes bundles and their catalogue into a folder below another one, which also gets other files. Older files go.</summary>
    private void WriteFolder(string folder, string below, IEnumerable<PackedBundle> bundles, string catalogueName, uint[] words, AsciiString key,
        IEnumerable<(string Path, byte[] Bytes)> others)
    {
        var info = new AssetBundleManifestInfo { version = Version.ToString(), data = new AssetBundleData(words) };
        var writer = new BundleWriter(catalogueName);
        writer.Add(nameof(AssetBundleManifestInfo), info);

        var wanted = new HashSet<string>();
        foreach (var (path, bytes) in others.Append(($"{below}/{catalogueName}", PackedBundle.Wrap("xor", writer.Write(), key))))
        {
            string file = Path.GetFullPath(Path.Combine(folder, path));
            wanted.Add(file);
            Save(file, bytes);
        }
        foreach (var bundle in bundles)
        {
            string path = Path.GetFullPath(Path.Combine(folder, below, bundle.FileName));
            wanted.Add(path);
            if (Files.Size(path) != bundle.File.Length && Save(path, bundle.File)) ChangedCount++;
        }
        foreach (string path in Files.List(folder, subfolders: true))
            if (!wanted.Contains(Path.GetFullPath(path))) Files.Delete(path);
    }

    private static bool Save(string path, byte[] bytes) =>
        Files.Write(path, bytes) ? true : throw new InvalidOperationException($"{path} can't be written.");
}
