using System.Globalization;

namespace Game;

/// <summary>
/// Brings the game's content up to date: fetches the server's catalogue and the missing files, and loads the tables. After a
/// catalogue of another version the game has to restart.
/// </summary>
public sealed class DataSetUp : Component
{
    /// <summary>Free bytes that a download leaves on the disk.</summary>
    private const long Reserve = 1 << 20;

    private static readonly string[] units = ["byte", "KB", "MB", "GB"];

    /// <summary>Bytes that were missing at first.</summary>
    private long wholeSize;

    /// <summary>The download begins.</summary>
    public Action cbDownloadStart;

    public State state { get; private set; } = State.Check;

    /// <summary>Null unless something has to be downloaded.</summary>
    public AssetBundleDownloader downloader { get; private set; }

    /// <summary>Progress of the download, from 0 to 1.</summary>
    public float progress { get; private set; }

    public enum State { None, Check, Loading, SetUp, EndSetUp, Reset }

    public void Initialize()
    {
        state = State.Check;
        Run(DataCheck());
    }

    /// <summary>A size as players read it.</summary>
    public static string SizeText(long bytes)
    {
        double size = bytes;
        int unit = 0;
        for (; size >= 1024 && unit < units.Length - 1; unit++) size /= 1024;
        return string.Create(CultureInfo.InvariantCulture, $"{size:0.00}{units[unit]}");
    }

    private IEnumerator DataCheck()
    {
        var assets = AssetLoadManager.instance;
        string version = UserManager.instance.forceBundleVer ?? NetworkManager.ilogin.patchVersion.ToString();
        assets.SetDownloadURL(NetworkManager.ilogin.resourceUrl + AssetBundleUtility.GetActivePlatformName());
        // A new player's game has loaded only what came with the program. If the server has the same content, it needs no restart.
        bool isSame = !assets.isLoadedMainManifest && assets.internalManifest.version == version;
        bool isNew = assets.LoadMainManifest(version, version, addCacheAvoidQuery: true, useDirect: isSame) && !isSame;
        yield return null; // the last answer of the log-in hides its own sign first
        Main.instance.ShowSending();
        while (assets.isLoading) yield return null;
        if ((isNew ? assets.reserveManifest : assets.mainManifest) == null)
        {
            Fail(NotFetched);
            yield break;
        }

        var missing = Missing(isNew);
        wholeSize = missing.totalSize;
        if (missing.count > 0) Main.instance.HideSending(); // the download has a sign of its own
        while (missing.count > 0)
        {
            long size = missing.totalSize;
            if (!HasRoom(size)) yield return AskAgain(TextIds.NeedsDiskSpace.text, SizeText(size), SizeText(PlatformUtility.GetStorageFreeSize()));
            else if (downloader != null) yield return AskAgain(Main.instance.GetErrMessage(NotFetched));
            else yield return AskForDownload(size);
            if (HasRoom(size)) yield return Download(missing);
            missing = Missing(isNew);
            // Files that were fetched but could not be stored are still missing.
            progress = 1 - missing.totalSize / (float)wholeSize;
        }

        if (downloader != null)
        {
            progress = 1;
            yield return null; // this picture stays while the game loads on
        }

        if (!isNew) yield return LoadTables();
        else if (assets.SaveReservingMainManifest())
        {
            UserManager.autoLogin = true;
            state = State.Reset;
        }
        else Fail(ErrorTextIds.UnreadableData);
    }

    // The player's own servers always answer, unless the files that they hand out are damaged.
    private static int NotFetched => ThisGame.IsGuest ? ErrorTextIds.NoAnswer : ErrorTextIds.UnreadableData;

    private static bool HasRoom(long size) => PlatformUtility.GetStorageFreeSize() > size + Reserve;

    private static AssetBundleFiles Missing(bool isNew)
    {
        var files = new AssetBundleFiles();
        files.Initialize(isNew);
        files.AddNeedDownloadAll(excludeInternal: true);
        return files;
    }

    private static IEnumerator AskForDownload(long size)
    {
        string text = TextIds.SettingUp.text;
        if (string.IsNullOrEmpty(text)) text = "download data size\n{0}";
        bool isAnswered = false;
        PageManager.instance.OpenSystemMessage(string.Format(text, SizeText(size)), () => isAnswered = true);
        while (!isAnswered) yield return null;
    }

    // With "no" the game restarts.
    private static IEnumerator AskAgain(string question, params object[] values)
    {
        bool isAgain = false;
        Main.instance.AskAgain(string.Format(question, values), () => isAgain = true);
        while (!isAgain) yield return null;
    }

    private IEnumerator Download(AssetBundleFiles files)
    {
        PageManager.instance.SetNotifyFlags((ulong)Page.NotifyFlag.PatchDownload);
        cbDownloadStart?.Invoke();
        if (downloader == null) downloader = Add<AssetBundleDownloader>();
        downloader.StartDownload(files);
        state = State.Loading;
        long before = wholeSize - files.totalSize;
        while (!downloader.isFinished)
        {
            // It must not go back when a file is fetched again.
            progress = float.Max(progress, (before + downloader.downloadedSize) / (float)wholeSize);
            yield return null;
        }
    }

    private IEnumerator LoadTables()
    {
        state = State.SetUp;
        Main.instance.ShowSending();
        Main.instance.Add<DataInitializer>();
        while (!DataInitializer.isCompleted) yield return null;
        Main.instance.HideSending();
        if (Main.instance.Get<ContainerLoader>().hasFailed) Fail(ErrorTextIds.UnreadableData);
        else state = State.EndSetUp;
    }

    // The game can't run without this content.
    private static void Fail(int reason) =>
        PageManager.instance.OpenErrorMessage(HasRoom(0) ? Main.instance.GetErrMessage(reason) : TextIds.DiskIsFull.text, Main.instance.Reset);
}
