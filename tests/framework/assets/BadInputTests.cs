/*
 * Spoils what the server sends or what the disk holds, then checks both the failed load and the
 * recovery after it. Each test starts from the world that the constructor leaves: content packed,
 * its catalogue saved, the manager restarted. Faults come in through world.Faults.Spoil, which
 * maps a request path to a fault, or to null for an honest answer. Logged text gathers in
 * complaint, where tests look for the reason of a failure.
 */
using System.IO;

namespace FrameworkTests.Assets;

/// <summary>Bad data from a server or a disk: the load ends, no damaged file stays, and a later try succeeds.</summary>
public sealed class BadInputTests : IDisposable
{
    private readonly AssetWorld world = new();
    private string complaint = "";

    public BadInputTests()
    {
        // The order matters: fetching puts the new catalogue in reserve, saving writes it to
        // storage, and the restart makes the manager begin from that file. Requests() hands over
        // what was asked since its last call and forgets it, so the call here lets the tests count
        // from zero. Listening starts last, so complaint holds nothing of the preparation.
        world.Pack();
        Assert.True(world.FetchCatalogue());
        Assert.True(world.Manager.SaveReservingMainManifest());
        world.Restart();
        world.Requests();
        Log.Written += Listen;
    }

    public void Dispose()
    {
        // Log.Written outlives the test: without this, a finished test would go on collecting the
        // text of later ones.
        Log.Written -= Listen;
        world.Dispose();
    }

    /// <summary>
    /// The first column names a method of Faults, found by reflection, the second a piece of the
    /// text that must be logged. Foreign and Short end in the same complaint.
    /// </summary>
    [Theory]
    [InlineData(nameof(Faults.Missing), "Not here."), InlineData(nameof(Faults.Foreign), "not the one"), InlineData(nameof(Faults.Short), "not the one")]
    [InlineData(nameof(Faults.Cut), "DownLoad"), InlineData(nameof(Faults.Stall), "Timeup")]
    public void ALyingServer(string trouble, string reason)
    {
        var usual = world.Loader;
        // Impatient shortens the timeout once data has come, so a stalled download ends in a
        // moment instead of holding up the test.
        if (trouble == nameof(Faults.Stall)) world.Loader = usual.Add<Impatient>();
        world.Faults.Spoil = _ => typeof(Faults).GetMethod(trouble)!.CreateDelegate<Faults.Fault>();
        string stored = world.StoredFile(AssetWorld.Second);
        Assert.Null(world.Load<Lamp>(AssetWorld.Second));
        Assert.Contains(reason, complaint);
        // Three requests for one load: a failed download is tried again twice before the load ends
        // with null.
        Assert.Equal(3, world.Requests().Count);
        Assert.False(Files.Exists(stored));

        world.Loader = usual;
        // Impatient wrote its timeout into the shared manager, so putting the usual loader back is
        // not enough.
        world.Manager.downloadTimeout = -1;
        world.Faults.Spoil = null;
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Second).Light);
    }

    [Theory, InlineData("empty"), InlineData("cut"), InlineData("changed"), InlineData("swapped")]
    public void ADamagedStoredFile(string damage)
    {
        // Third depends on Second, so this one load stores both files that the test needs.
        world.Load<Lamp>(AssetWorld.Third);
        var bytes = Files.Read(world.StoredFile(AssetWorld.Second));
        // One flipped bit near the end keeps the length, so "changed" cannot be noticed by size
        // alone. The swapped file is whole in itself but belongs to another bundle.
        bytes[^2] ^= 1;
        var damaged = damage switch
        {
            "empty" => [],
            "cut" => bytes[..(bytes.Length / 2)],
            "changed" => bytes,
            _ => Files.Read(world.StoredFile(AssetWorld.Third)),
        };

        // With an honest server the damaged file is replaced by a fresh download. The restart is
        // needed because a bundle already loaded would be found in memory.
        Files.Write(world.StoredFile(AssetWorld.Second), damaged);
        world.Restart();
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Second).Light);

        Files.Write(world.StoredFile(AssetWorld.Second), damaged);
        world.Restart();
        // With nothing to download, the load fails rather than use the damaged file, and the file
        // is removed all the same.
        world.Faults.Spoil = _ => Faults.Missing;
        Assert.Null(world.Load<Lamp>(AssetWorld.Second));
        Assert.False(Files.Exists(world.StoredFile(AssetWorld.Second)));
    }

    [Fact]
    public void ADiskThatRefuses()
    {
        string stored = world.StoredFile(AssetWorld.Second);
        // A folder under the file's name makes the write fail. The download itself succeeds, so
        // the complaint must name the saving.
        Directory.CreateDirectory(stored);
        Assert.Null(world.Load<Lamp>(AssetWorld.Second));
        Assert.Contains("SaveBundle", complaint);
        Directory.Delete(stored);
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Second).Light);

        // Bundles that come with the program need no copy.
        world.Restart();
        stored = world.StoredFile(AssetWorld.First);
        // A folder cannot be created where a file is, so a stored copy has to go first.
        Files.Delete(stored);
        Directory.CreateDirectory(stored);
        Assert.Equal(1, world.Load<Lamp>(AssetWorld.First).Light);
    }

    [Theory, InlineData("foreign"), InlineData("of another version"), InlineData("not saved")]
    public void ANewCatalogueThatFailsLeavesTheOldOneInUse(string fault)
    {
        string old = world.Server.Version.ToString();
        var oldCatalogue = world.Manager.mainManifest;
        world.Load<Lamp>(AssetWorld.Second);
        // The catalogue is the one file directly in the storage folder, as bundles lie in
        // subfolders; Single() fails if that changes. These bytes are a valid catalogue of the old
        // version and serve below as the wrong answer to a request for the new one.
        byte[] saved = Files.Read(Files.List(AssetBundleUtility.GetStoragePath()).Single());
        world.Pack(secondLight: 20);

        if (fault == "foreign") world.Faults.Spoil = _ => Faults.Foreign;
        if (fault == "of another version") world.Faults.Spoil = _ => (http, _) => http.Response.Body.WriteAsync(saved).AsTask();
        if (fault == "not saved")
        {
            // Here the fetch succeeds and the write fails. The new catalogue must stay in reserve,
            // so that a second save works once the path is free.
            Assert.True(world.FetchCatalogue());
            string path = Files.List(AssetBundleUtility.GetStoragePath()).Single();
            File.Delete(path);
            Directory.CreateDirectory(path);
            Assert.False(world.Manager.SaveReservingMainManifest());
            Directory.Delete(path);
            Assert.True(world.Manager.SaveReservingMainManifest());
            return;
        }

        Assert.False(world.FetchCatalogue());
        // A foreign catalogue is reported by two errors, one of the old version is turned down
        // without an error.
        Assert.Equal(fault == "foreign" ? 2 : 0, LoggedErrors.Take().Length);
        // Nothing may be left in reserve after a failed fetch, or this save would replace the good
        // catalogue.
        Assert.False(world.Manager.SaveReservingMainManifest());
        world.Restart();
        Assert.Equal(old, world.Manager.mainManifest.version);
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Second).Light);
        world.Faults.Spoil = null;
        Assert.True(world.Update());
        Assert.Equal(20, world.Load<Lamp>(AssetWorld.Second).Light);
    }

    [Fact]
    public void ADamagedSavedCatalogue()
    {
        // A file of 5000 zero bytes takes the catalogue's place. The restart must drop it and go
        // on without a catalogue, until an update brings a new one.
        Files.Write(Files.List(AssetBundleUtility.GetStoragePath()).Single(), new byte[5000]);
        world.Restart();
        Assert.False(world.Manager.isLoadedMainManifest);
        Assert.Empty(Files.List(AssetBundleUtility.GetStoragePath()));
        Assert.Contains("no bundle", LoggedErrors.TakeOne());
        Assert.True(world.Update());
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Second).Light);
    }

    [Fact]
    public void TheErrorHookDecidesWhetherToTryAgain()
    {
        int asked = 0, completed = 0;
        world.Faults.Spoil = _ => Faults.Missing;
        world.Manager.onError = (retry, error, _) =>
        {
            Assert.Equal(AssetLoadManager.ErrorType.DownLoad, error);
            // The first failure makes asked 1 and tries again; the second makes it 2, heals the
            // server and tries again, now with success. So the hook is asked twice and the load
            // completes once. In the last part asked becomes 3, retry gets false, and the load
            // ends with null.
            if (++asked == 2) world.Faults.Spoil = null;
            retry(asked <= 2);
        };
        var handle = world.Loader.Load<Lamp>(AssetWorld.Second, 0, () => completed++);
        world.Finish();
        Assert.Equal((2, 1, 2), (asked, completed, handle.GetAsset<Lamp>().Light));

        world.Faults.Spoil = _ => Faults.Missing;
        Assert.Null(world.Load<Lamp>(AssetWorld.Third));
        Assert.False(world.Manager.isLoading);
    }

    /// <summary>A dialog answers only when the player does. Meanwhile other loads of the bundle wait.</summary>
    [Fact]
    public void TheErrorHookMayAnswerLater()
    {
        Action<bool> answer = null;
        world.Faults.Spoil = _ => Faults.Missing;
        world.Manager.onError = (retry, _, _) => answer = retry;
        var first = world.Loader.Load<Lamp>(AssetWorld.Second);
        AssetWorld.Until(() => answer is not null, "the question");
        world.Faults.Spoil = null;
        // Forgets the failed request, so that the count at the end covers what comes after it.
        world.Requests();
        var second = world.Loader.Load<Lamp>(AssetWorld.Second, AssetLoadFlag.Preferential);
        // The second load gets ten frames in which it could start a download of its own. The
        // single request at the end proves that it waited.
        for (int i = 0; i < 10; i++)
        {
            Runtime.Frame();
            System.Threading.Thread.Sleep(5);
        }
        answer(true);
        world.Finish();
        Assert.Equal((2, 2), (first.GetAsset<Lamp>().Light, second.GetAsset<Lamp>().Light));
        Assert.Single(world.Requests());
    }

    /// <summary>
    /// The neighbour "fourth" exists under this path, "fifth" does not. Reading one asset or all of
    /// them must both give null.
    /// </summary>
    [Theory, InlineData(AssetLoadFlag.None), InlineData(AssetLoadFlag.LoadAllAssets)]
    public void AnAssetThatItsBundleLacks(AssetLoadFlag flags) => Assert.Null(world.Load<Lamp>(new AssetPath("not/dir/lamp/more/fifth"), flags));

    [Fact]
    public void AMissingDependencyFailsWhatDependsOnIt()
    {
        string second = Path.GetFileName(world.StoredFile(AssetWorld.Second));
        // Spoils the file of Second and lets the rest through. The match works because the request
        // path ends with the name of the stored file.
        world.Faults.Spoil = path => path.EndsWith(second) ? Faults.Missing : null;
        Assert.Null(world.Load<Lamp>(AssetWorld.Third));
        Assert.Contains("off/one/lamp/second, on which it depends", complaint);
        world.Faults.Spoil = null;
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Third).Next.Light);
    }

    [Fact]
    public void ACallbackThatThrowsDoesNotStopTheLoads()
    {
        // The exception must end up in the log, not in Finish, and the next load must still run.
        world.Loader.Load<Lamp>(AssetWorld.First, 0, () => throw new InvalidOperationException("sorry"));
        world.Finish();
        Assert.Contains("sorry", LoggedErrors.TakeOne());
        Assert.Equal(2, world.Load<Lamp>(AssetWorld.Second).Light);
    }

    /// <summary>
    /// Appends rather than replaces, since one failure may log several lines and the tests look for
    /// a piece of any of them.
    /// </summary>
    private void Listen(LogLevel level, string text) => complaint += text + "\n";

    /// <summary>Waits long for a download to begin, but only a moment for each further part.</summary>
    private sealed class Impatient : AssetLoader
    {
        /// <summary>
        /// Progress above 0 means that data has come. From then on 0.05 takes the place of -1, the
        /// value that the test puts back afterwards.
        /// </summary>
        protected override void OnDownloading(int id, AssetLoadInfo.Info info) =>
            AssetLoadManager.instance.downloadTimeout = info.downloadProgress > 0 ? 0.05f : -1;
    }
}
