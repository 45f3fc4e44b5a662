namespace Quoll;

/// <summary>
/// Downloads a set of bundle files into storage, a few at a time. A file that cannot be had ends the download: while a server is
/// silent, waiting for each of the others would take half an hour.
/// </summary>
public class AssetBundleDownloader : AssetLoader
{
    public bool isFinished;
    public long totalDownloadSize;

    private AssetBundleFiles files;
    private AssetBundleFiles.Iterator it;
    private bool isReferenceReserve;

    /// <summary>Bytes of the files that are stored now.</summary>
    private long fixedDownloadedSize;

    /// <summary>The load that ends right now has stored its file.</summary>
    private bool isStored;

    /// <summary>The running loads by their ids; null when nothing is being downloaded.</summary>
    private IntKeyDictionary<Data> downloadingDatas;

    /// <summary>How much of one file has arrived.</summary>
    public struct Data
    {
        public long size;
    }

    public bool isDownloading => downloadingDatas is not null;

    public long downloadedSize
    {
        get
        {
            if (!isDownloading) return 0;
            long size = fixedDownloadedSize;
            for (int i = 0; i < downloadingDatas.list.count; i++) size += downloadingDatas.list.datas[i].value.size;
            return size;
        }
    }

    /// <summary>0 to 1.</summary>
    public float progress
    {
        get
        {
            if (isFinished) return 1;
            long size = downloadedSize;
            if (totalDownloadSize <= 0 || size <= 0) return 0;
            return size < totalDownloadSize ? (float)((double)size / totalDownloadSize) : 1;
        }
    }

    /// <summary>Begins to download; 0 concurrent loads means as many as the manager allows. False for an empty set.</summary>
    public bool StartDownload(AssetBundleFiles set, int concurrentLoads = 0)
    {
        if (set.count == 0) return false;
        var manager = AssetLoadManager.instance;
        if (concurrentLoads <= 0) concurrentLoads = manager.parallelDownloadMaxCount;
        files = set;
        it = set.iterator;
        totalDownloadSize = set.totalSize;
        fixedDownloadedSize = 0;
        isFinished = false;
        downloadingDatas = new IntKeyDictionary<Data>(concurrentLoads);
        isReferenceReserve = files.mainData.isValid && manager.reserveManifest != null
            && ReferenceEquals(manager.reserveManifest.data.datas, files.mainData.datas);
        for (int i = 0; i < concurrentLoads; i++) LoadRequest();
        return true;
    }

    protected virtual void OnDownloadProgress(Data data) { }
    protected virtual void OnDownloadComplete() { }

    protected internal override void OnLoadStart(int id, AssetLoadInfo.Info info) => downloadingDatas?.Add(id, default);

    protected internal override void OnDownloading(int id, AssetLoadInfo.Info info)
    {
        if (!isDownloading) return;
        int index = downloadingDatas.GetKeyIndex(id);
        if (index < 0) return;
        ref var data = ref downloadingDatas.list.datas[index].value;
        data.size = info.downloadedSize;
        OnDownloadProgress(data);
    }

    protected internal override void OnLoadEnd(int id, AssetLoadInfo.Info info, bool repeat)
    {
        if (!isDownloading) return;
        var data = downloadingDatas.Pop(id);
        if (repeat) return;
        if (isStored) fixedDownloadedSize += data.size;
        else it = default;
        isStored = false;
        LoadRequest();
        if (isLoading) return;
        downloadingDatas = null;
        isFinished = true;
        OnDownloadComplete();
    }

    private void LoadRequest()
    {
        if (!it.Next()) return;
        AsciiString name = default;
        it.file.GetAssetBundleName(ref name);
        var flags = AssetLoadFlag.DownloadOnly | AssetLoadFlag.NoDependencies;
        if (isReferenceReserve) flags |= AssetLoadFlag.ReferenceReserve;
        // The running load holds the handle as long as it needs it.
        var handle = Load<EngineObject>(new AssetPath(name), flags, () => isStored = true);
        ReleaseAssetLoadObject(ref handle);
    }
}
