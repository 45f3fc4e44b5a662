using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Game.Content;

/// <summary>A bundle as it is served and stored.</summary>
/// <param name="FileName">Below the folder of the bundle set.</param>
internal sealed record PackedBundle(CatalogueEntry Entry, string FileName, byte[] File)
{
    public string Name => Entry.Name;

    public static PackedBundle From(string name, byte[] content, IEnumerable<string> dependencies)
    {
        var digest = MemoryMarshal.Cast<byte, int>(SHA256.HashData(content));
        var hash = new Int4(digest[0], digest[1], digest[2], digest[3]);
        AsciiString fileName = default;
        AssetBundleUtility.GetFileName(new AsciiString(name), hash, ref fileName);
        byte[] file = Wrap(name, content, fileName);
        return new(new CatalogueEntry(name, hash, Hash.FromBytes(file), file.Length, [.. dependencies]), fileName.ToString(), file);
    }

    /// <summary>Scrambles the content or prepends the filler, depending on the first word of the name.</summary>
    public static byte[] Wrap(string name, byte[] content, in AsciiString fileName)
    {
        if (name.StartsWith("xor")) AssetBundleUtility.Encrypt(content, Hash.GetHashCode(fileName, 0));
        if (!name.StartsWith("off")) return content;
        var filler = Enumerable.Range(0, AssetBundleUtility.GetLoadAssetBundleOffset(fileName)).Select(i => Jamming.bytes256[i & 255]);
        return [.. filler, .. content];
    }
}
