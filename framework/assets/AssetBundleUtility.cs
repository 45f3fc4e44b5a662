using System.Linq;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Quoll;

/// <summary>
/// Where bundles are stored, under which names, and the scrambler. The packer uses the same rules; they can't change
/// once files are stored.
/// </summary>
public static class AssetBundleUtility
{
    private const int MostFiller = 1024;

    private static readonly string[] platformNames =
        ["osx", "osx", "win", "???", "???", "???", "???", "win", "ios", "???", "???", "and"];

    /// <summary>The folder of the device that stores downloaded bundles.</summary>
    public static string GetStoragePath() => PlatformUtility.GetStoragePath() + "/data";

    /// <summary>Name of the bundle set of this build.</summary>
    public static string GetActivePlatformName() => "and";

    /// <summary>Name of the bundle set of a platform of the runtime.</summary>
    public static string GetPlatform(int platform) =>
        (uint)platform < (uint)platformNames.Length ? platformNames[platform] : "???";

    /// <summary>
    /// Appends the name of a bundle file below a download address or storage folder: a folder of two digits, then hashes of
    /// the bundle's name and of its content, so that each version has a name of its own.
    /// </summary>
    public static void GetFileName(in AsciiString bundleName, in Int4 bundleHash, ref AsciiString fileName)
    {
        fileName.AppendHex((uint)Hash.GetHashCode(bundleName, 0) & 0xff, 2, '0');
        fileName.Append('/');
        fileName.AppendHex((uint)Hash.GetHashCode(bundleName, 1), 8, '0');
        fileName.AppendHex(GetIdentifier(bundleName), 8, '0');
        fileName.AppendHex((uint)Hash.GetHashCode(bundleName, 3), 8, '0');
        fileName.AppendHex((uint)bundleHash.x, 8, '0');
        fileName.AppendHex((uint)bundleHash.y, 8, '0');
        fileName.AppendHex((uint)bundleHash.z, 8, '0');
        fileName.AppendHex((uint)bundleHash.w, 8, '0');
    }

    /// <summary>Name of a stored or shipped catalogue file; also the key of its bundle in the cache.</summary>
    public static AsciiString GetManifestFileName(in AsciiString platformName)
    {
        AsciiString name = default;
        name.AppendHex((uint)Hash.GetHashCode(platformName, 1), 8, '0');
        return name;
    }

    /// <summary>Length of the filler before the content of an "off" bundle.</summary>
    public static int GetLoadAssetBundleOffset(in AsciiString fileName) => 1 + (Hash.GetHashCode(fileName, 0) & MostFiller - 1);

    /// <summary>Scrambles bytes in place. It is its own inverse.</summary>
    public static void Encrypt(byte[] bytes, int key)
    {
        // 256 bytes at a time are combined with the table, turned by the key, and with a byte that changes with each block.
        byte[] table = Jamming.bytes256;
        Span<byte> turned = stackalloc byte[table.Length];
        for (int i = 0; i < turned.Length; i++) turned[i] = table[(i + key) & 255];
        for (int start = 0, block = 0; start < bytes.Length; start += turned.Length, block++)
        {
            byte change = (byte)(table[(block + (key >> 8)) & 255] ^ key >> 16);
            Combine(bytes.AsSpan(start, int.Min(turned.Length, bytes.Length - start)), turned, change);
        }
    }

    public static void Decrypt(byte[] bytes, int key) => Encrypt(bytes, key);

    /// <summary>MD5 of the path of the running program.</summary>
    public static string GetInstanceMD5() =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(Environment.ProcessPath ?? Environment.CurrentDirectory)));

    /// <summary>The digits of a text without leading zeros; the text itself when that leaves nothing.</summary>
    public static string ToNumeric(string text)
    {
        string digits = string.Concat(text.Where(char.IsAsciiDigit)).TrimStart('0');
        return digits == "" ? text : digits;
    }

    // Large files come before the runtime would optimise this by itself.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Combine(Span<byte> bytes, ReadOnlySpan<byte> pattern, byte change)
    {
        var words = MemoryMarshal.Cast<byte, Vector<byte>>(bytes);
        var patternWords = MemoryMarshal.Cast<byte, Vector<byte>>(pattern);
        var changeWord = new Vector<byte>(change);
        for (int i = 0; i < words.Length; i++) words[i] ^= patternWords[i] ^ changeWord;
        for (int i = words.Length * Vector<byte>.Count; i < bytes.Length; i++) bytes[i] ^= (byte)(pattern[i] ^ change);
    }

    // Part of stored file names, so it must stay FNV-1a.
    private static uint GetIdentifier(in AsciiString text)
    {
        uint hash = 0x811c9dc5;
        for (int i = 0; i < text.length; i++) hash = (hash ^ text.Get(i)) * 0x01000193;
        return hash;
    }
}
