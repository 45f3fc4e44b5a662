using Game.Content;
using Servers;

namespace Harness;

public partial class Lamp : DataAsset
{
    [Saved] public int Light;
    [Saved] public Lamp Next;
}

public partial class LampPost : Component
{
    [Saved] public Lamp Lamp;
}

/// <summary>A client with storage of its own, packed content for it, and a server that serves the content.</summary>
public sealed class AssetWorld : TestWorld
{
    public static readonly AssetPath First = new("xor/one/lamp/first"), Second = new("off/one/lamp/second"), Third = new("not/dir/lamp/more/third");

    public readonly FileServer Server;
    public readonly Faults Faults = new();
    public AssetLoadManager Manager { get; private set; }
    public AssetLoader Loader { get; set; }

    public AssetWorld()
    {
        Server = new FileServer(Path.Combine(Folder, FileServer.FolderName), inFront: Faults.Serve);
        Restart();
    }

    public override void Dispose()
    {
        Server.Dispose();
        base.Dispose();
    }

    /// <summary>Lamps that refer to the one before them, in bundles of all three kinds; the first is shipped.</summary>
    public Packer Pack(int firstLight = 1, int secondLight = 2) => Pack(pack =>
    {
        var first = new Lamp { Light = firstLight };
        var second = new Lamp { Light = secondLight, Next = first };
        pack.Add(First.ToString(), first);
        pack.Add(Second.ToString(), second);
        pack.Add(Third.ToString(), new Lamp { Light = 3, Next = second }, new Lamp { Name = "fourth", Light = 4 });
    });

    public Packer Pack(Action<Pack> build) => Packer.Run([new Part(build)], Folder, name => name == First.ToString());

    /// <summary>The state of a newly started program: only the files are left.</summary>
    public void Restart()
    {
        Reset();
        Files.ShippedFolder = Path.Combine(Folder, "shipped");
        Files.ServedFolder = Path.Combine(Folder, "own"); // not the server's: the client stands for a friend's program
        Files.PrivateFolder = Path.Combine(Folder, "private");
        var main = new SceneObject("Main") { SurvivesLoads = true };
        Manager = main.Add<AssetLoadManager>();
        Manager.downloadTimeout = -1; // however slow this machine is
        main.Add<InstantiateManager>();
        Loader = main.Add<AssetLoader>();
        Manager.LoadInternalManifest(withSaved: true, ignoreLoadError: true);
        Finish();
    }

    /// <summary>Fetches the server's catalogue and its files, saves the catalogue and restarts, as the game does.</summary>
    public bool Update()
    {
        if (!FetchCatalogue()) return false;
        var files = new AssetBundleFiles();
        Assert.True(files.Initialize(mainIsReserving: true));
        files.AddNeedDownloadAll(excludeInternal: true);
        var downloader = Loader.Add<AssetBundleDownloader>();
        if (downloader.StartDownload(files))
        {
            Finish();
            Assert.True(downloader.isFinished);
            Assert.Equal(1, downloader.progress);
        }
        if (!Manager.SaveReservingMainManifest()) return false;
        Restart();
        return true;
    }

    public bool FetchCatalogue()
    {
        string version = Server.Version.ToString();
        Manager.SetDownloadURL(Server.Address + AssetBundleUtility.GetActivePlatformName());
        if (!Manager.LoadMainManifest(version, version, addCacheAvoidQuery: true, useDirect: false)) return false;
        Finish();
        return Manager.reserveManifest != null;
    }

    /// <summary>The asset after its load has ended; null when it failed.</summary>
    public T Load<T>(AssetPath path, AssetLoadFlag flags = 0) where T : class
    {
        var handle = Loader.Load<T>(path, flags);
        Finish();
        Assert.False(Loader.isLoading);
        return handle.GetAsset<T>();
    }

    /// <summary>Runs frames until nothing is loading.</summary>
    public void Finish() => Until(() => !Manager.isLoading, "the end of the load");

    /// <summary>The files asked for since the last call.</summary>
    public List<string> Requests()
    {
        var requests = Faults.Requests.ToList();
        Faults.Requests.Clear();
        return requests;
    }

    public string StoredFile(AssetPath path)
    {
        Assert.True(Manager.GetAssetBundleName(path, false, out _, out _, out var record, true) >= 0);
        return record.localStorageFilePath;
    }

    private sealed class Part(Action<Pack> build) : ContentPart
    {
        public override void Build(Pack pack) => build(pack);
    }
}
