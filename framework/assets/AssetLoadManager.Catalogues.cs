namespace Quoll;

// Which bundles there are: the catalogue of the server, the one of the files shipped with the program, and the
// server's next one, which is held in reserve until all its bundles have been fetched.
public partial class AssetLoadManager
{
    public const string MainManifestSavedAppVerisonKey = "MainManifestSavedAppVersion";
    public const string MainManifestSavedDownloadURLKey = "MainManifestSavedDownloadURL";

    /// <summary>Category of a path that holds the full name of a bundle on which others depend.</summary>
    public static readonly AsciiString DependencyCategoryName = new("D");

    /// <summary>All categories of catalogues begin so.</summary>
    public static readonly AsciiString ManifestCategoryNameBase = new("xor/M");

    public static readonly AsciiString SavedManifestCategoryName = new("xor/M_saved");
    public static readonly AsciiString ReserveManifestCategoryName = new("xor/M_reserve");
    public static readonly AsciiString InternalManifestCategoryName = new("xor/M_internal");

    private static readonly AsciiString platformName = new(AssetBundleUtility.GetActivePlatformName());
    private static readonly AsciiString manifestAssetName = new(nameof(AssetBundleManifestInfo));
    private static readonly AsciiString manifestFileName = AssetBundleUtility.GetManifestFileName(platformName);

    /// <summary>The bundle file of the reserve catalogue as it was downloaded, until it is saved.</summary>
    internal byte[] manifestReserveBytes;

    private readonly Manifest[] manifests = new Manifest[(int)Manifest.ID.MAX];

    /// <summary>The version that the server's catalogue must have; "" for any.</summary>
    private string awaitedVersion = "";

    /// <summary>A catalogue, and where its bundles are.</summary>
    public struct Manifest
    {
        public AssetBundleManifestInfo info;
        public string url;
        public AssetObject obj;

        public enum ID { Main, Internal, Reserve, MAX }
    }

    public AssetBundleManifestInfo mainManifest => manifests[(int)Manifest.ID.Main].info;
    public AssetBundleManifestInfo internalManifest => manifests[(int)Manifest.ID.Internal].info;
    public AssetBundleManifestInfo reserveManifest => manifests[(int)Manifest.ID.Reserve].info;
    public bool isLoadedMainManifest => mainManifest != null;
    public bool isLoadedInternalManifest => internalManifest != null;
    public bool isLoadedManifest => isLoadedMainManifest || isLoadedInternalManifest;

    /// <summary>The main catalogue is the one saved on the device; the server has not been asked.</summary>
    public bool isMainManifestFromStorage { get; set; }

    /// <summary>Keep a copy of shipped bundles in the storage once they have been used.</summary>
    public bool isInternalBundleSave { get; set; } = true;

    /// <summary>Take a shipped bundle when it equals the server's.</summary>
    public bool isPriorityInternalBundle { get; set; } = true;

    public static bool IsManifest(in AssetPath path) => path.category.StartsWith(ManifestCategoryNameBase);

    /// <summary>Where the server's bundles are. Nothing changes for an empty address.</summary>
    public void SetDownloadURL(string url)
    {
        if (!string.IsNullOrEmpty(url)) manifests[(int)Manifest.ID.Main].url = WithSlash(url);
    }

    /// <summary>Where the shipped bundles are; by default in the folder of the program.</summary>
    public void SetInternalURL(string url)
    {
        if (string.IsNullOrEmpty(url)) url = $"{streamingAssetsPath}/AssetBundles/{platformName}/";
        manifests[(int)Manifest.ID.Internal].url = WithSlash(url);
    }

    public string GetDownloadURL(Manifest.ID id, in AsciiString fileName, bool addCacheAvoidQuery, string downloadName)
    {
        bool isInternal = id == Manifest.ID.Internal;
        string url = manifests[(int)(isInternal ? Manifest.ID.Internal : Manifest.ID.Main)].url;
        url += string.IsNullOrEmpty(downloadName) ? fileName.ToString() : downloadName;
        return addCacheAvoidQuery && !isInternal ? $"{url}?{DateTime.Now.ToBinary()}" : url;
    }

    /// <summary>
    /// Finds the bundle of a path: its name, its file and its record. The result tells the catalogue, -1 that none
    /// lists it.
    /// </summary>
    public int GetAssetBundleName(
        in AssetPath path, bool referenceReserve, out AsciiString bundleName, out AsciiString fileName,
        out AssetBundleData.File record, bool checkInternal)
    {
        bundleName = fileName = default;
        record = default;
        if (IsManifest(path))
        {
            fileName = AssetBundleUtility.GetManifestFileName(path.bundle);
            bool isInternal = path.category.Equals(InternalManifestCategoryName);
            if (isInternal) fileName.Append("_internal");
            bundleName = fileName;
            return isInternal ? (int)Manifest.ID.Internal : (int)Manifest.ID.Main;
        }

        if (path.category.Equals(DependencyCategoryName)) bundleName = path.bundle;
        else path.ToAssetBundleName(ref bundleName);

        var id = referenceReserve && reserveManifest != null ? Manifest.ID.Reserve : Manifest.ID.Main;
        record = Find(id, bundleName);
        var shipped = checkInternal || !record.isValid ? Find(Manifest.ID.Internal, bundleName) : default;
        if (shipped.isValid && (!record.isValid || shipped.assetBundleHash.Equals(record.assetBundleHash)))
        {
            record = shipped;
            id = Manifest.ID.Internal;
        }
        if (!record.isValid) return -1;
        record.GetFileName(ref fileName);
        return (int)id;
    }

    /// <summary>Whether the main catalogue lists a bundle; without one the shipped catalogue.</summary>
    public bool CheckBundleExist(in AsciiString bundleName) =>
        Find(isLoadedMainManifest ? Manifest.ID.Main : Manifest.ID.Internal, bundleName).isValid;

    public bool CheckBundleExist(string bundleName) => CheckBundleExist(new AsciiString(bundleName));

    /// <summary>
    /// Loads the shipped catalogue and, if there is one of this version of the program, the saved main one; the result
    /// tells whether that is on its way.
    /// </summary>
    public bool LoadInternalManifest(bool withSaved, bool ignoreLoadError)
    {
        isMainManifestFromStorage = false;
        Empty(Manifest.ID.Internal);
        var flags = AssetLoadFlag.NoDependencies | AssetLoadFlag.NoSave | AssetLoadFlag.ForceDownload;
        if (ignoreLoadError) flags |= AssetLoadFlag.IgnoreError;
        LoadManifest(ManifestPath(InternalManifestCategoryName), flags);

        if (!withSaved || !Files.Exists(savedManifestPath)) return false;
        if (AppInfo.Version == "0.0" || Preferences.Get(MainManifestSavedAppVerisonKey) != AppInfo.Version)
        {
            Files.Delete(savedManifestPath);
            return false;
        }
        LoadManifest(ManifestPath(SavedManifestCategoryName), AssetLoadFlag.NoDependencies);
        return true;
    }

    /// <summary>
    /// Loads the server's catalogue of a version, from storage or from the server. The result tells whether it will
    /// be in the reserve slot once nothing is loading; the slot stays empty when that fails.
    /// </summary>
    public bool LoadMainManifest(string version, string downloadName, bool addCacheAvoidQuery, bool useDirect)
    {
        version ??= "";
        ReleaseReservingMainManifest();
        isMainManifestFromStorage = false;
        if (isLoadedMainManifest && mainManifest.version == version) return false;
        if (string.IsNullOrEmpty(manifests[(int)Manifest.ID.Main].url)) return false;
        Empty(Manifest.ID.Main);

        var path = ManifestPath(useDirect ? ManifestCategoryNameBase : ReserveManifestCategoryName);
        awaitedVersion = version;
        if (OpenSavedManifest(path)) return !useDirect;

        var flags = AssetLoadFlag.NoDependencies | AssetLoadFlag.ForceDownload;
        if (addCacheAvoidQuery) flags |= AssetLoadFlag.AddCacheAvoidQuery;
        if (!useDirect) flags |= AssetLoadFlag.NoSave;
        LoadManifest(path, flags, downloadName);
        return true;
    }

    /// <summary>Loads a main catalogue of any name.</summary>
    public void LoadManifest(string name, bool addCacheAvoidQuery, bool forceDownload)
    {
        var bundle = string.IsNullOrEmpty(name) ? platformName : new AsciiString(name);
        cache.ForceReleaceBundleObject(AssetBundleUtility.GetManifestFileName(bundle));
        Empty(Manifest.ID.Main);
        awaitedVersion = "";
        var flags = AssetLoadFlag.NoDependencies;
        if (addCacheAvoidQuery) flags |= AssetLoadFlag.AddCacheAvoidQuery;
        if (forceDownload) flags |= AssetLoadFlag.ForceDownload;
        LoadManifest(new AssetPath(ManifestCategoryNameBase, bundle, manifestAssetName), flags);
    }

    /// <summary>Makes the reserve catalogue the one that the next start begins with. False when the device refuses.</summary>
    public bool SaveReservingMainManifest()
    {
        if (manifestReserveBytes is null) return false;
        int key = Hash.GetHashCode(manifestFileName, 0);
        AssetBundleUtility.Encrypt(manifestReserveBytes, key);
        if (!SaveBundle(ManifestCategoryNameBase, savedManifestPath, manifestReserveBytes))
        {
            AssetBundleUtility.Decrypt(manifestReserveBytes, key);
            return false;
        }
        // The older bundles had to stay until now, because the next start could still have used the previous catalogue.
        for (var file = reserveManifest.data.begin; file.isValid; file = file.next) DeleteOlderVersions(file.localStorageFilePath);
        ReleaseReservingMainManifest();
        return true;
    }

    public void ReleaseReservingMainManifest()
    {
        cache.ForceReleaceBundleObject(manifestFileName);
        Empty(Manifest.ID.Reserve);
        manifestReserveBytes = null;
    }

    /// <summary>The next start begins without a main catalogue.</summary>
    public void RemoveSavedMainManifest()
    {
        Files.Delete(savedManifestPath);
        Preferences.Set(MainManifestSavedAppVerisonKey, "");
        Preferences.Set(MainManifestSavedDownloadURLKey, "");
    }

    /// <summary>Whether a loaded catalogue is whole and the one that was asked for.</summary>
    internal bool IsUsable(in AssetPath path, AssetBundleManifestInfo info) =>
        info.data.CheckDatas() && info.data.formatVersion == AssetBundleData.FormatVersion
        && (awaitedVersion == "" || info.version == awaitedVersion || SlotOf(path) == Manifest.ID.Internal
            || path.category.Equals(SavedManifestCategoryName));

    /// <summary>Puts a loaded catalogue, or null after a failure, into the slot that its path names.</summary>
    internal void SetManifest(in AssetPath path, AssetObject asset)
    {
        var id = SlotOf(path);
        Empty(id);
        if (asset is null)
        {
            if (id == Manifest.ID.Reserve) manifestReserveBytes = null;
            return;
        }
        if (id == Manifest.ID.Main) isMainManifestFromStorage = path.category.Equals(SavedManifestCategoryName);
        if (id == Manifest.ID.Main && isMainManifestFromStorage) SetDownloadURL(Preferences.Get(MainManifestSavedDownloadURLKey));
        asset.IncRefCount();
        manifests[(int)id].obj = asset;
        manifests[(int)id].info = (AssetBundleManifestInfo)asset.obj;
    }

    private string savedManifestPath => storageDir + manifestFileName;

    // The saved catalogue, if it is the awaited one, saves the download.
    private bool OpenSavedManifest(in AssetPath path)
    {
        if (awaitedVersion == "") return false;
        byte[] bytes = Files.Read(savedManifestPath);
        if (bytes is null) return false;
        var bundle = LoadBundle(path, manifestFileName, bytes);
        if (bundle is null) return false;
        var info = bundle.Load(nameof(AssetBundleManifestInfo), typeof(AssetBundleManifestInfo)) as AssetBundleManifestInfo;
        if (info == null || !IsUsable(path, info))
        {
            bundle.Unload(true);
            return false;
        }
        bundle.Unload(false);
        var asset = cache.AddAsset(path, info, null, null, bytes.Length);
        SetManifest(path, asset);
        AssetObject.Release(ref asset);
        if (SlotOf(path) == Manifest.ID.Reserve) manifestReserveBytes = bytes;
        return true;
    }

    private void LoadManifest(in AssetPath path, AssetLoadFlag flags, string downloadName = null)
    {
        var handle = Load(new AssetLoadRequest(path, typeof(AssetBundleManifestInfo)) { flags = flags, downloadName = downloadName });
        AssetLoadObject.Release(ref handle);
    }

    private void Empty(Manifest.ID id)
    {
        cache.ForceReleaceAssetObject(ref manifests[(int)id].obj);
        manifests[(int)id].info = null;
    }

    private static Manifest.ID SlotOf(in AssetPath path) =>
        path.category.Equals(InternalManifestCategoryName) ? Manifest.ID.Internal
        : path.category.Equals(ReserveManifestCategoryName) ? Manifest.ID.Reserve
        : Manifest.ID.Main;

    private AssetBundleData.File Find(Manifest.ID id, in AsciiString bundleName)
    {
        var info = manifests[(int)id].info;
        return info == null ? default : info.data.Get(bundleName);
    }

    private static AssetPath ManifestPath(in AsciiString category) => new(category, platformName, manifestAssetName);

    private static string WithSlash(string url) => url.EndsWith('/') ? url : url + "/";
}
