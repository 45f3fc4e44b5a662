namespace Quoll;

// Bundle files on the device, stored exactly as they were downloaded.
public partial class AssetLoadManager
{
    // The hashes of a bundle's name, which all its versions have in common at the start of their file names.
    private const int NameHashesLength = 24;

    /// <summary>The storage folder with a slash at its end.</summary>
    internal string storageDir;

    /// <summary>The folder of files shipped with the program.</summary>
    internal string streamingAssetsPath;

    /// <summary>Deletes all stored files.</summary>
    public static void ClearStorageCaches()
    {
        foreach (string path in Files.List(AssetBundleUtility.GetStoragePath(), subfolders: true)) Files.Delete(path);
    }

    /// <summary>
    /// Opens a bundle file, turning its bytes into those of the bundle; null when there is none. Only those of catalogues can
    /// still be used afterwards.
    /// </summary>
    public static Bundle LoadBundle(in AssetPath path, in AsciiString fileName, byte[] bytes) =>
        Unwrap(path, fileName, bytes) ? Bundle.Open(bytes, takeOver: !IsManifest(path)) : null;

    /// <summary>The same on another thread, which also reads the file.</summary>
    public static BundleRequest LoadBundleAsync(AssetPath path, AsciiString fileName, Func<byte[]> read) => Bundle.OpenAsync(() =>
    {
        byte[] bytes = read();
        if (!Unwrap(path, fileName, bytes)) return null;
        return IsManifest(path) ? [.. bytes] : bytes;
    });

    /// <summary>
    /// Stores a bundle file, unless told otherwise in place of its older versions. False when the device refuses; those then
    /// stay.
    /// </summary>
    public bool SaveBundle(in AsciiString category, string path, byte[] bytes, bool keepOlder = false)
    {
        if (category.Equals(ManifestCategoryNameBase))
        {
            // First, because the next start throws away a catalogue without them.
            Preferences.Set(MainManifestSavedAppVerisonKey, AppInfo.Version);
            Preferences.Set(MainManifestSavedDownloadURLKey, manifests[(int)Manifest.ID.Main].url);
            if (!Preferences.Save()) return false;
        }
        return SaveFile(path, bytes, keepOlder || category.StartsWith(ManifestCategoryNameBase));
    }

    /// <summary>The part of <see cref="SaveBundle"/> that any thread may do.</summary>
    internal static bool SaveFile(string path, byte[] bytes, bool keepOlder)
    {
        if (!Files.Write(path, bytes)) return false;
        if (!keepOlder) DeleteOlderVersions(path);
        return true;
    }

    // Decodes a bundle file in place. False when it can't be one.
    private static bool Unwrap(in AssetPath path, in AsciiString fileName, byte[] bytes)
    {
        if (bytes is null) return false;
        var name = path.category.Equals(DependencyCategoryName) ? path.bundle : path.category;
        if (name.StartsWith(AssetPath.encryptNames[(int)AssetEncrypt.xor]))
            AssetBundleUtility.Decrypt(bytes, Hash.GetHashCode(fileName, 0));
        else if (name.StartsWith(AssetPath.encryptNames[(int)AssetEncrypt.off]))
        {
            int filler = AssetBundleUtility.GetLoadAssetBundleOffset(fileName);
            if (filler >= bytes.Length) return false;
            Array.Copy(bytes, filler, bytes, 0, bytes.Length - filler);
        }
        return true;
    }

    private static void DeleteOlderVersions(string path)
    {
        int slash = path.LastIndexOf('/');
        string name = path[(slash + 1)..];
        if (name.Length < NameHashesLength) return;
        foreach (string stored in Files.List(path[..slash], name[..NameHashesLength]))
            if (!stored.EndsWith(name, StringComparison.Ordinal)) Files.Delete(stored);
    }
}
