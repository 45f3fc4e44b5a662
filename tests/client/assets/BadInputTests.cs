/*
 * Feeds the asset loader bad answers from a test server and bad files on disk, and checks that a
 * load ends with null or recovers by a fresh download. The constructor leaves every test with a
 * catalogue in storage, a restarted client and an empty list of requests. A test then sets
 * island.Server.Spoil to damage answers, or overwrites a file, loads a lamp and looks at the
 * result. Log text gathers in complaint, where tests search for the reason of a failure. Setting
 * Spoil back to null makes the server honest again, which shows that a failure leaves nothing
 * behind that would block a later try.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Quoll;
using Servers;
using Xunit;
using Path = System.IO.Path;

namespace ClientTests;

/// <summary>Whatever comes from a server or a disk: the load ends, no damaged file stays, and a later try succeeds.</summary>
public sealed class BadInputTests : IDisposable
{
    private readonly Island island = new();
    /// <summary>
    /// Holds the text of every log message since the constructor ended, whatever its level, so
    /// tests search it with Contains instead of comparing it whole.
    /// </summary>
    private string complaint = "";

    /// <summary>
    /// The order matters: the fetched catalogue only reaches the disk by the save, and the restart
    /// then reads it from there. The result of Requests is dropped on purpose, so that a test
    /// counts only its own downloads. Listening begins last, which keeps messages of the set-up out
    /// of complaint.
    /// </summary>
    public BadInputTests()
    {
        island.Pack();
        Assert.True(island.FetchCatalogue());
        Assert.True(island.Manager.SaveReservingMainManifest());
        island.Restart();
        island.Requests();
        Log.Written += Listen;
    }

    /// <summary>
    /// The log's event outlives the test, so without the removal this object would go on hearing
    /// the messages of later tests.
    /// </summary>
    public void Dispose()
    {
        Log.Written -= Listen;
        island.Dispose();
    }

    /// <summary>
    /// An attribute can't carry a delegate, so each case names a method of FileServer, which is
    /// looked up by reflection. The second text must appear in the log.
    /// </summary>
    [Theory]
    [InlineData(nameof(FileServer.Missing), "Not here."), InlineData(nameof(FileServer.Foreign), "not the one"), InlineData(nameof(FileServer.Short), "not the one")]
    [InlineData(nameof(FileServer.Cut), "DownLoad"), InlineData(nameof(FileServer.Stall), "Timeup")]
    public void A_lying_server(string trouble, string reason)
    {
        var usual = island.Loader;
        if (trouble == nameof(FileServer.Stall)) island.Loader = usual.Add<Impatient>();
        island.Server.Spoil = _ => typeof(FileServer).GetMethod(trouble)!.CreateDelegate<FileServer.Trouble>();
        string stored = island.StoredFile(Island.Second);
        Assert.Null(island.Load<Lamp>(Island.Second));
        Assert.Contains(reason, complaint);
        // The answer stays bad for every request, so one load makes three of them before it gives
        // up.
        Assert.Equal(3, island.Requests().Count);
        Assert.False(Files.Exists(stored));

        island.Loader = usual;
        // The timeout belongs to the manager, not to the loader, so putting the usual loader back
        // would leave the short one set by Impatient in force.
        island.Manager.downloadTimeout = -1;
        island.Server.Spoil = null;
        Assert.Equal(2, island.Load<Lamp>(Island.Second).light);
    }

    /// <summary>
    /// Each kind of damage is tried twice: first with an honest server, which must replace the
    /// file, then with a server that has nothing, when the load must fail and the damaged file must
    /// go.
    /// </summary>
    [Theory, InlineData("empty"), InlineData("cut"), InlineData("changed"), InlineData("swapped")]
    public void A_damaged_stored_file(string damage)
    {
        // Loading the third lamp also stores the second, on which it depends, so both files exist
        // for the cases below.
        island.Load<Lamp>(Island.Third);
        var bytes = Files.Read(island.StoredFile(Island.Second));
        // Flips one bit and keeps the length, so the case "changed" can't be noticed by size. The
        // case "swapped" is harder still: a whole, readable file, but of another bundle.
        bytes[^2] ^= 1;
        var damaged = damage switch
        {
            "empty" => [],
            "cut" => bytes[..(bytes.Length / 2)],
            "changed" => bytes,
            _ => Files.Read(island.StoredFile(Island.Third)),
        };

        Files.Write(island.StoredFile(Island.Second), damaged);
        // Without the restart the bundle could still be answered from memory, and the file would
        // not be read again.
        island.Restart();
        Assert.Equal(2, island.Load<Lamp>(Island.Second).light);

        Files.Write(island.StoredFile(Island.Second), damaged);
        island.Restart();
        island.Server.Spoil = _ => FileServer.Missing;
        Assert.Null(island.Load<Lamp>(Island.Second));
        Assert.False(Files.Exists(island.StoredFile(Island.Second)));
    }

    [Fact]
    public void A_disk_that_refuses()
    {
        string stored = island.StoredFile(Island.Second);
        // A directory in the place of the file makes the write fail though the download succeeds.
        // Once it is deleted, the same load works.
        Directory.CreateDirectory(stored);
        Assert.Null(island.Load<Lamp>(Island.Second));
        Assert.Contains("SaveBundle", complaint);
        Directory.Delete(stored);
        Assert.Equal(2, island.Load<Lamp>(Island.Second).light);
    }

    /// <summary>
    /// The first two faults make the fetch itself fail, the third only the save. In the first two
    /// the client must go on with the old version, also after a restart.
    /// </summary>
    [Theory, InlineData("foreign"), InlineData("of another version"), InlineData("not saved")]
    public void A_new_catalogue_that_fails_leaves_the_old_one_in_use(string fault)
    {
        string old = island.Server.Version.ToString();
        var oldCatalogue = island.Manager.mainManifest;
        island.Load<Lamp>(Island.Second);
        byte[] saved = Files.Read(Files.List(AssetBundleUtility.GetStoragePath()).Single());
        // A changed lamp gives the content a new version, so there is something to fetch.
        island.Pack(secondLight: 20);

        if (fault == "foreign") island.Server.Spoil = _ => FileServer.Foreign;
        // Answers with the old catalogue, which is intact but doesn't have the version asked for.
        if (fault == "of another version") island.Server.Spoil = _ => (http, _) => http.Response.Body.WriteAsync(saved).AsTask();
        if (fault == "not saved")
        {
            Assert.True(island.FetchCatalogue());
            string path = Files.List(AssetBundleUtility.GetStoragePath()).Single();
            File.Delete(path);
            Directory.CreateDirectory(path);
            // The fetched catalogue stays in reserve after a failed save, so the second call
            // succeeds without another fetch.
            Assert.False(island.Manager.SaveReservingMainManifest());
            Directory.Delete(path);
            Assert.True(island.Manager.SaveReservingMainManifest());
            return;
        }

        Assert.False(island.FetchCatalogue());
        Assert.False(island.Manager.SaveReservingMainManifest());
        island.Restart();
        Assert.Equal(old, island.Manager.mainManifest.version);
        Assert.Equal(2, island.Load<Lamp>(Island.Second).light);
        island.Server.Spoil = null;
        Assert.True(island.Update());
        Assert.Equal(20, island.Load<Lamp>(Island.Second).light);
    }

    [Fact]
    public void A_damaged_saved_catalogue()
    {
        // The restart must both refuse this file and delete it, after which an update starts from
        // nothing.
        Files.Write(Files.List(AssetBundleUtility.GetStoragePath()).Single(), new byte[5000]);
        island.Restart();
        Assert.False(island.Manager.isLoadedMainManifest);
        Assert.Empty(Files.List(AssetBundleUtility.GetStoragePath()));
        Assert.True(island.Update());
        Assert.Equal(2, island.Load<Lamp>(Island.Second).light);
    }

    [Fact]
    public void The_error_hook_decides_whether_to_try_again()
    {
        // The first error finds asked at 1 and tries again in vain. The second sets it to 2 and
        // mends the server before it tries again, so that attempt succeeds: two questions, one
        // completion, light 2.
        int asked = 0, completed = 0;
        island.Server.Spoil = _ => FileServer.Missing;
        island.Manager.onError = (retry, error, _) =>
        {
            Assert.Equal(AssetLoadManager.ErrorType.DownLoad, error);
            if (++asked == 2) island.Server.Spoil = null;
            retry(asked <= 2);
        };
        var handle = island.Loader.Load<Lamp>(Island.Second, 0, () => completed++);
        island.Finish();
        Assert.Equal((2, 1, 2), (asked, completed, handle.GetAsset<Lamp>().light));

        island.Server.Spoil = _ => FileServer.Missing;
        // Here asked becomes 3, so the hook answers retry(false) and the load must end instead of
        // waiting.
        Assert.Null(island.Load<Lamp>(Island.Third));
        Assert.False(island.Manager.isLoading);
    }

    [Fact]
    public void A_missing_dependency_fails_what_depends_on_it()
    {
        string second = Path.GetFileName(island.StoredFile(Island.Second));
        // Only the second lamp's bundle is refused. The third's own bundle arrives, yet its load
        // must fail, as the lamp would lack what it refers to.
        island.Server.Spoil = path => path.EndsWith(second) ? FileServer.Missing : null;
        Assert.Null(island.Load<Lamp>(Island.Third));
        Assert.Contains("off/one/lamp/second, on which it depends", complaint);
        island.Server.Spoil = null;
        Assert.Equal(2, island.Load<Lamp>(Island.Third).next.light);
    }

    [Fact]
    public void A_callback_that_throws_does_not_stop_the_loads()
    {
        // The exception is thrown inside the loader's own work. It must end up in the log and
        // leave the loader able to serve the next load.
        island.Loader.Load<Lamp>(Island.First, 0, () => throw new InvalidOperationException("sorry"));
        island.Finish();
        Assert.Contains("sorry", complaint);
        Assert.Equal(2, island.Load<Lamp>(Island.Second).light);
    }

    private void Listen(LogLevel level, string text) => complaint += text + "\n";

    /// <summary>Waits long for the beginning of a download, and hardly for more of it.</summary>
    private sealed class Impatient : AssetLoader
    {
        /// <summary>
        /// Progress above 0 means that the answer has begun, so only a stall in the middle is cut
        /// short. Before that, -1 keeps a slow start from being taken for a stall.
        /// </summary>
        protected override void OnDownloading(int id, AssetLoadInfo.Info info) =>
            AssetLoadManager.instance.downloadTimeout = info.downloadProgress > 0 ? 0.05f : -1;
    }
}
