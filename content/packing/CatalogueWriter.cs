using System.Runtime.InteropServices;
using System.Text;

namespace Game.Content;

/// <summary>A bundle's entry in a catalogue.</summary>
/// <param name="Hash">Tells the content apart from every other.</param>
/// <param name="Size">Of the file.</param>
/// <param name="Dependencies">All bundles that must be open while this one's assets are loaded, also indirectly.</param>
public sealed record CatalogueEntry(string Name, Int4 Hash, Int4 FileHash, int Size, IReadOnlyList<string> Dependencies);

/// <summary>Writes a bundle catalogue in the form that <see cref="AssetBundleData"/> reads in place.</summary>
public static class CatalogueWriter
{
    private const int CategoryAt = 8;

    public static uint[] Write(IReadOnlyCollection<CatalogueEntry> bundles)
    {
        // Offsets of the records: after the head and the two lists of name hashes.
        var positions = new Dictionary<string, int>();
        int end = AssetBundleData.OFFSET_NAME_HASH + 2 * bundles.Count;
        foreach (var bundle in bundles)
        {
            positions[bundle.Name] = end;
            end += bundle.Dependencies.Count + 12 + Split(bundle.Name).Name.Length / 4;
        }

        var words = new List<uint> { 0, AssetBundleData.FormatVersion, (uint)bundles.Count, (uint)end };
        var sorted = bundles.Select(bundle => (Hash: HashOf(bundle.Name), Position: (uint)positions[bundle.Name])).Order().ToList();
        words.AddRange(sorted.Select(entry => entry.Hash));
        words.AddRange(sorted.Select(entry => entry.Position));

        var directories = new Dictionary<string, uint>();
        var directoryWords = new List<uint>();
        foreach (var bundle in bundles)
        {
            var (directory, name) = Split(bundle.Name);
            if (!directories.TryGetValue(directory, out uint directoryAt))
            {
                directories[directory] = directoryAt = (uint)(end + directoryWords.Count);
                directoryWords.AddRange(Text(directory));
            }
            words.AddRange([.. Words(bundle.Hash), .. Words(bundle.FileHash), (uint)bundle.Size, (uint)bundle.Dependencies.Count]);
            words.AddRange(bundle.Dependencies.Select(dependency => (uint)positions[dependency]));
            words.Add(directoryAt);
            words.AddRange(Text(name));
        }
        words.AddRange(directoryWords);

        uint[] all = [.. words];
        all[AssetBundleData.OFFSET_DATA_HASH] = (uint)Hash.FromUInts(all).x;
        return all;
    }

    // "xor/one/container/item" is "XOcontainer/", which all tables share, and "item".
    private static (string Directory, string Name) Split(string bundle)
    {
        int name = Math.Max(bundle.LastIndexOf('/') + 1, CategoryAt);
        return ($"{char.ToUpperInvariant(bundle[0])}{char.ToUpperInvariant(bundle[4])}{bundle[CategoryAt..name]}", bundle[name..]);
    }

    private static uint HashOf(string name)
    {
        var text = new AsciiString(name);
        AssetBundleData.ToShortAssetBundleName(ref text);
        return (uint)text.GetHashCode();
    }

    private static uint[] Words(Int4 value) => [(uint)value.x, (uint)value.y, (uint)value.z, (uint)value.w];

    // A length byte and the characters, up to the end of a word.
    private static uint[] Text(string text)
    {
        var bytes = new byte[text.Length / 4 * 4 + 4];
        bytes[0] = (byte)text.Length;
        Encoding.ASCII.GetBytes(text, bytes.AsSpan(1));
        return MemoryMarshal.Cast<byte, uint>(bytes).ToArray();
    }
}
