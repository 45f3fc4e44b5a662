namespace Quoll;

/// <summary>A set of bundle files of one catalogue, such as those that are still to be downloaded.</summary>
public struct AssetBundleFiles
{
    public AssetBundleData mainData;

    /// <summary>The bundles that were shipped with the program.</summary>
    public AssetBundleData internalData;

    /// <summary>By the place of their records, which is the order of the catalogue.</summary>
    public IntKeyDictionary<AssetBundleData.File> fileDict;

    public AssetBundleFiles(uint[] mainDatas, uint[] internalDatas) => Initialize(mainDatas, internalDatas);

    public readonly int count => fileDict is null ? 0 : fileDict.list.count;

    /// <summary>Bytes of all files.</summary>
    public readonly long totalSize
    {
        get
        {
            long size = 0;
            for (int i = 0; i < count; i++) size += fileDict.list.datas[i].value.size;
            return size;
        }
    }

    public readonly Iterator iterator => new(fileDict?.list);

    public void Initialize(uint[] mainDatas, uint[] internalDatas)
    {
        mainData = new AssetBundleData(mainDatas);
        internalData = new AssetBundleData(internalDatas);
        fileDict = new IntKeyDictionary<AssetBundleData.File>(mainData.count);
    }

    /// <summary>An empty set over the loaded catalogues, the reserve one or the main one. False without it.</summary>
    public bool Initialize(bool mainIsReserving)
    {
        if (!AssetLoadManager.isValid) return false;
        var manager = AssetLoadManager.instance;
        var main = mainIsReserving ? manager.reserveManifest : manager.mainManifest;
        var shipped = manager.internalManifest;
        Initialize(main == null ? null : main.data.datas, shipped == null ? null : shipped.data.datas);
        return mainData.isValid;
    }

    /// <summary>Adds all bundles that the device does not have yet.</summary>
    public readonly void AddNeedDownloadAll(bool excludeInternal)
    {
        for (var file = mainData.begin; file.isValid; file = file.next) Add(file, true, excludeInternal, false);
    }

    /// <summary>Adds the bundles of which an older version was shipped.</summary>
    public readonly void AddNeedDownloadInternal()
    {
        AsciiString name = default;
        for (var shipped = internalData.begin; shipped.isValid; shipped = shipped.next)
        {
            shipped.GetAssetBundleName(ref name);
            var file = mainData.Get(name);
            if (file.isValid && !file.assetBundleHash.Equals(shipped.assetBundleHash)) Add(file, true, false, false);
        }
    }

    public readonly void Add(string bundleName, bool excludeDownloaded, bool excludeInternal, bool includeDependencies) =>
        Add(new AsciiString(bundleName), excludeDownloaded, excludeInternal, includeDependencies);

    public readonly void Add(in AsciiString bundleName, bool excludeDownloaded, bool excludeInternal, bool includeDependencies) =>
        Add(mainData.Get(bundleName), excludeDownloaded, excludeInternal, includeDependencies);

    /// <summary>Adds a file unless it is there already: stored, if such are excluded, or equal to a shipped one.</summary>
    public readonly void Add(AssetBundleData.File file, bool excludeDownloaded, bool excludeInternal, bool includeDependencies)
    {
        if (!file.isValid || fileDict is null || IsThere(file, excludeDownloaded, excludeInternal)) return;
        if (!fileDict.Add(file.p, file) || !includeDependencies) return;
        for (int i = 0; i < file.dependencyCount; i++)
        {
            var dependency = file.GetDependency(i);
            if (dependency.isValid && !IsThere(dependency, excludeDownloaded, excludeInternal)) fileDict.Add(dependency.p, dependency);
        }
    }

    private readonly bool IsThere(AssetBundleData.File file, bool excludeDownloaded, bool excludeInternal)
    {
        if (excludeDownloaded && (file.isDownloaded || file.FindServedFile() is not null)) return true;
        if (!excludeInternal || !internalData.isValid) return false;
        AsciiString name = default;
        file.GetAssetBundleName(ref name);
        var shipped = internalData.Get(name);
        return shipped.isValid && shipped.assetBundleHash.Equals(file.assetBundleHash);
    }

    /// <summary>Walks the files; starts before the first.</summary>
    public struct Iterator(List<Dictionary<int, AssetBundleData.File>.KeyValuePair> list)
    {
        public readonly List<Dictionary<int, AssetBundleData.File>.KeyValuePair> list = list;
        public int index = -1;
        public AssetBundleData.File file;

        public bool Next()
        {
            index++;
            file = list is not null && index < list.count ? list.datas[index].value : default;
            return file.isValid;
        }
    }
}
