/*
 * Packs blobs of random bytes into bundles, serves them from a local file server, and measures
 * reading, opening and downloading them. BundleBenchmark is both the content given to the packer
 * and the shared setup: Start packs, starts the server, loads the manifest and gathers its files
 * in Bundles, which the derived classes walk. StoredBundles downloads everything once, ahead of
 * the measurement, while Downloads empties the storage before each iteration so that there is
 * something to fetch.
 */
using System.IO;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using BenchmarkDotNet.Attributes;
using Game.Content;
using Servers;

namespace Benchmarks;

public partial class Blob : DataAsset
{
    [Saved] public byte[] Bytes;
}

/// <summary>Content of one size for a client with storage and a file server.</summary>
public abstract class BundleBenchmark(int count, int size) : ContentPart
{
    protected FileServer Server { get; private set; }
    protected List<AssetBundleData.File> Bundles { get; } = [];

    private string folder;
    private AssetLoadManager manager;

    public override void Build(Pack pack)
    {
        // The fixed seed gives the same bytes in each run. Random bytes hardly compress, so a
        // bundle stays about as large as its blob.
        var random = new Random(1);
        for (int i = 0; i < count; i++)
        {
            var blob = new Blob { Bytes = new byte[size] };
            random.NextBytes(blob.Bytes);
            pack.Add($"xor/one/blob/blob_{i}", blob);
        }
    }

    [GlobalSetup]
    public virtual void Start()
    {
        folder = Directory.CreateTempSubdirectory("bundles-").FullName;
        Packer.Run([this], folder, _ => false);
        Server = new FileServer(folder + "/served");
        Runtime.Reset();
        // Lies inside the temporary folder, so the delete in End takes the downloads with it.
        Files.PrivateFolder = folder + "/private";
        manager = new SceneObject("Main").Add<AssetLoadManager>();
        manager.SetDownloadURL(Server.Address + AssetBundleUtility.GetActivePlatformName());
        // Loading goes on over several frames, so the loop below has to run them itself. The
        // manifest's files can be listed only after it.
        manager.LoadMainManifest(Server.Version.ToString(), Server.Version.ToString(), false, useDirect: true);
        while (manager.isLoading) Runtime.Frame();
        for (var file = manager.mainManifest.data.begin; file.isValid; file = file.next) Bundles.Add(file);
    }

    [GlobalCleanup]
    public void End()
    {
        // The server and the runtime work with files in the folder, so they end before it is
        // deleted.
        Server.Dispose();
        Runtime.Reset();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Adds a new downloader for each call and destroys it afterwards, so calls share no progress.
    /// Nothing else drives the frames here, so it runs them until the downloader has finished.
    /// </summary>
    protected void Download()
    {
        var set = new AssetBundleFiles();
        set.Initialize(mainIsReserving: false);
        set.AddNeedDownloadAll(excludeInternal: true);
        var downloader = manager.Add<AssetBundleDownloader>();
        downloader.StartDownload(set);
        while (!downloader.isFinished) Runtime.Frame();
        EngineObject.DestroyNow(downloader);
    }
}

/// <summary>Stored bundles opened, with their check and unscrambling, beside reading their files. 30 of 2 MB.</summary>
public class StoredBundles() : BundleBenchmark(30, 2 << 20)
{
    public override void Start()
    {
        // Has to come first: it makes the manager and the manifest that Download needs.
        base.Start();
        Download();
    }

    [Benchmark(Baseline = true)]
    public long Read()
    {
        long read = 0;
        foreach (var file in Bundles) read += File.ReadAllBytes(file.localStorageFilePath).Length;
        return read;
    }

    [Benchmark]
    public void Open()
    {
        AsciiString name = default, fileName = default;
        foreach (var file in Bundles)
        {
            // Both names are reused for all files. The file name is emptied before it is filled
            // again.
            file.GetAssetBundleName(ref name);
            fileName.Clear();
            file.GetFileName(ref fileName);
            byte[] bytes = Files.Read(file.localStorageFilePath);
            // Any result but 1 ends the benchmark, so a damaged bundle can't pass as a fast one.
            if (file.Verify(bytes: bytes) != 1) throw new InvalidDataException();
            AssetLoadManager.LoadBundle(new AssetPath(name), fileName, bytes).Unload(false);
        }
    }
}

/// <summary>200 small bundles from this machine, three at a time, beside a web client that also writes them.</summary>
public class Downloads() : BundleBenchmark(200, 16 << 10)
{
    private readonly HttpClient client = new();

    /// <summary>
    /// With an iteration setup, BenchmarkDotNet by default calls the benchmark once per iteration,
    /// so each call finds the storage empty.
    /// </summary>
    [IterationSetup]
    public void Empty() => Bundles.ForEach(file => file.Remove());

    [Benchmark(Baseline = true)]
    public void WebClient()
    {
        using var free = new SemaphoreSlim(3);
        // All tasks start at once, but only three at a time get past the semaphore. WaitAll blocks
        // until the last has ended, so the semaphore isn't disposed while in use.
        Task.WaitAll([.. Bundles.Select(async file =>
        {
            string path = file.localStorageFilePath;
            await free.WaitAsync();
            byte[] bytes = await client.GetByteArrayAsync($"{Server.Address}and/{Path.GetRelativePath(AssetBundleUtility.GetStoragePath(), path)}");
            Directory.CreateDirectory(Path.GetDirectoryName(path));
            await File.WriteAllBytesAsync(path, bytes);
            free.Release();
        })]);
    }

    [Benchmark]
    public void Game() => Download();
}
