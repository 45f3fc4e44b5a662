namespace Quoll;

/// <summary>
/// The running loads and how far they are. A load first fetches its bundle's file, from the web or from the files that came with the
/// program, and then takes its asset out of the bundle.
/// </summary>
public sealed class AssetLoadInfo
{
    public readonly List<Info> loadInfos = new();

    /// <summary>Loads begun since none was running.</summary>
    public int loadCountMax;

    /// <summary>Downloads from the web, begun and ended, since no load was running.</summary>
    public int downloadCount, downloadedCount;

    /// <summary>Over all downloads from the web, ended ones too, from 0 to 1; -1 when there are none.</summary>
    public float downloadProgress
    {
        get
        {
            if (downloadCount <= 0) return -1;
            float done = downloadedCount;
            for (int i = 0; i < loadInfos.count; i++)
                if (loadInfos.datas[i].isWWWDownload) done += loadInfos.datas[i].downloadProgress;
            return done / downloadCount;
        }
    }

    public Info GetInfo()
    {
        var info = Info.Get();
        loadInfos.Add(info);
        loadCountMax++;
        return info;
    }

    public void IncDownloadCount() => downloadCount++;
    public void IncDownloadedCount() => downloadedCount++;

    /// <summary>Takes a record back. A load that is about to be repeated will be counted again.</summary>
    public void ReleaseInfo(ref Info info, bool repeat)
    {
        if (info.isWWWDownload && repeat)
        {
            downloadCount--;
            downloadedCount--;
        }
        loadInfos.Remove(info);
        Info.Release(ref info);
        if (loadInfos.count == 0) loadCountMax = downloadCount = downloadedCount = 0;
        else if (repeat) loadCountMax--;
    }

    // The progress of all running loads, for a progress bar. The game's own bar shows only downloads, see AssetBundleDownloader.

    /// <summary>How far the running loads have taken their assets out of the bundles, on average; 1 when nothing loads.</summary>
    public float GetLoadProgress()
    {
        if (loadInfos.count == 0) return 1;
        float sum = 0;
        for (int i = 0; i < loadInfos.count; i++) sum += loadInfos.datas[i].request is { } request ? request.Progress : 0;
        return sum / loadInfos.count;
    }

    /// <summary>How far the running loads have fetched their bundles' files, on average; 1 when nothing loads.</summary>
    public float GetDownLoadProgress()
    {
        if (loadInfos.count == 0) return 1;
        float sum = 0;
        for (int i = 0; i < loadInfos.count; i++)
        {
            var info = loadInfos.datas[i];
            if (!info.isDownLoad && info.isDependenciesLoadEnd) sum++;
            sum += info.downloadProgress;
        }
        return sum / loadInfos.count;
    }

    public int GetLoadRemainingCount() => loadInfos.count;
    public int GetLoadCount() => loadCountMax;

    public void Clear()
    {
        for (int i = 0; i < loadInfos.count; i++) Info.Release(ref loadInfos.datas[i]);
        loadInfos.Clear();
    }

    /// <summary>One running load.</summary>
    public sealed class Info : PoolableObject<Info>
    {
        private WebRequest req;
        private float oldProgress;
        private double limitTime;

        /// <summary>The asset on its way out of the bundle.</summary>
        public AsyncOperation request;

        public bool isDependenciesLoadEnd;

        /// <summary>True in the first phase: the load fetches its bundle's file, unless the file is stored already.</summary>
        public bool isDownLoad;

        /// <summary>True from the start of a download from the web until the load ends.</summary>
        public bool isWWWDownload;

        /// <summary>There is a request, running or done. Files that came with the program are requested, too.</summary>
        public bool isDownloading => req is not null;

        public bool isDownloadDone => req is not null && req.IsDone;
        public float downloadProgress => req is null ? 0 : req.Progress;
        public long downloadedSize => req is null ? 0 : req.ReceivedBytes;
        public byte[] downloadedBytes => req?.Bytes;

        /// <summary>What the server said when the download failed.</summary>
        public string downloadText => downloadError == "" ? "" : req.Text;

        /// <summary>"" while it runs and when it has succeeded.</summary>
        public string downloadError => isDownloadDone ? req.Error : "";

        /// <summary>Starts a download with a time-out in seconds without progress; below 0 for none.</summary>
        public void RequestDownload(string address, float timeout)
        {
            req = new WebRequest(address);
            oldProgress = 0;
            limitTime = Time.SinceStart + timeout;
        }

        /// <summary>Whether the download has timed out.</summary>
        public bool IsStalled(float timeout)
        {
            if (timeout < 0) return false;
            float progress = downloadProgress;
            if (progress == oldProgress) return Time.SinceStart > limitTime;
            oldProgress = progress;
            limitTime = Time.SinceStart + timeout;
            return false;
        }

        public void DisposeDownloadRequest()
        {
            req?.Dispose();
            req = null;
        }

        protected override void OnPool()
        {
            DisposeDownloadRequest();
            request = null;
            oldProgress = 0;
            limitTime = 0;
            isDependenciesLoadEnd = isDownLoad = isWWWDownload = false;
        }
    }
}
