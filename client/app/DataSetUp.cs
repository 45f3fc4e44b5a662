namespace Game;

/// <summary>
/// Brings the game's content up to date: fetches the server's catalogue, then with the player's consent the missing files,
/// and loads the tables. A new catalogue is saved, and the game has to start anew with it.
/// </summary>
public sealed class DataSetUp : Component
{
    private static readonly string[] units = ["byte", "KB", "MB", "GB"];

    /// <summary>The player has agreed to the download.</summary>
    public Action cbDownloadStart;

    public State state { get; private set; } = State.Check;

    /// <summary>Null unless something has to be downloaded.</summary>
    public AssetBundleDownloader downloader { get; private set; }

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
        return $"{size:0.00}{units[unit]}";
    }

    private IEnumerator DataCheck()
    {
        var assets = AssetLoadManager.instance;
        string version = NetworkManager.ilogin.patchVersion.ToString();
        assets.SetDownloadURL(NetworkManager.ilogin.resourceUrl + AssetBundleUtility.GetActivePlatformName());
        bool isNew = assets.LoadMainManifest(version, version, addCacheAvoidQuery: true, useDirect: false);
        while (assets.isLoading) yield return null;
        if ((isNew ? assets.reserveManifest : assets.mainManifest) == null)
        {
            Fail();
            yield break;
        }

        var missing = Missing(isNew);
        if (missing.count > 0) yield return AskForDownload(missing.totalSize);
        while (missing.count > 0)
        {
            yield return Download(missing);
            missing = Missing(isNew);
            if (missing.count > 0) yield return AskForRetry();
        }

        if (!isNew) yield return LoadTables();
        else if (assets.SaveReservingMainManifest())
        {
            UserManager.autoLogin = true;
            state = State.Reset;
        }
        else Fail();
    }

    private static AssetBundleFiles Missing(bool isNew)
    {
        var files = new AssetBundleFiles();
        files.Initialize(isNew);
        files.AddNeedDownloadAll(excludeInternal: true);
        return files;
    }

    private IEnumerator AskForDownload(long size)
    {
        string text = StringContainer.GetText("Download", 0);
        if (string.IsNullOrEmpty(text)) text = "download data size\n{0}";
        bool isAnswered = false;
        PageManager.instance.OpenSystemMessage(string.Format(text, SizeText(size)), () => isAnswered = true);
        while (!isAnswered) yield return null;
        PageManager.instance.SetNotifyFlags((ulong)Page.NotifyFlag.PatchDownload);
        cbDownloadStart?.Invoke();
    }

    // Some files failed to download. With "no" the game restarts.
    private static IEnumerator AskForRetry()
    {
        bool isAgain = false;
        Main.instance.OnDisconnection(() => isAgain = true);
        while (!isAgain) yield return null;
    }

    private IEnumerator Download(AssetBundleFiles files)
    {
        if (downloader == null) downloader = Add<AssetBundleDownloader>();
        downloader.StartDownload(files);
        state = State.Loading;
        while (!downloader.isFinished) yield return null;
    }

    private IEnumerator LoadTables()
    {
        state = State.SetUp;
        Main.instance.Add<DataInitializer>();
        while (!DataInitializer.isCompleted) yield return null;
        if (Main.instance.Get<ContainerLoader>().hasFailed) Fail();
        else state = State.EndSetUp;
    }

    // The game can't run without this content.
    private static void Fail() => PageManager.instance.OpenErrorMessage(Main.instance.GetErrMessage(6), Main.instance.Reset);
}
