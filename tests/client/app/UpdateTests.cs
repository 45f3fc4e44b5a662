/*
 * Runs the game with downloads on and lets the file or login server misbehave while new content is
 * offered. BecomeKnown first brings the content to the disk and restarts to the title. The tests
 * then raise the version that the server announces and spoil chosen requests, often with a
 * catalogue forged by Catalogue from the installed one. In the end the player must stand on a
 * usable title, or get in once the server behaves.
 */
using static Harness.GameWorld;

namespace ClientTests.App;

/// <summary>A player who has the island already comes back: to new content, to closed servers, with damaged files.</summary>
public sealed class UpdateTests : IDisposable
{
    private readonly GameWorld game = new(downloads: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewVersionThatCantBeFetchedLeavesTheOldOne()
    {
        BecomeKnown();
        string old = AssetLoadManager.instance.mainManifest.version;

        // No catalogue
        game.World.PatchVersion = 5;
        // The version is announced, but no file can be had, not even the catalogue.
        game.FileFaults.Spoil = static _ => Faults.Missing;
        Tap(TitleTop.AutoLoginEvent);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("TitleTop");
        Assert.Equal(old, AssetLoadManager.instance.mainManifest.version);

        // The server has a new catalogue, but lacks the one file that has changed
        byte[] catalogue = Catalogue(5, changed: "xor/one/ui_prefab/hometop");
        // Only the path of version 5 is answered, with the forged catalogue. The bundle it
        // declares changed stays missing, so the update fails halfway.
        game.FileFaults.Spoil = path => path.EndsWith("/5") ? (http, _) => http.Response.Body.WriteAsync(catalogue).AsTask() : Faults.Missing;
        Tap(TitleTop.AutoLoginEvent);
        Answer("SystemMessage", PageEvent.Ok);
        Answer("SystemYesNo", PageEvent.No);
        Reach("TitleTop");
        Assert.Equal(old, AssetLoadManager.instance.mainManifest.version);

        game.World.PatchVersion = game.Files.Version;
        game.FileFaults.Spoil = null;
        // Emptied so that only requests from the next log-in count. None may come, since the
        // installed version is the announced one again and must still be complete.
        game.FileFaults.Requests.Clear();
        Tap(TitleTop.AutoLoginEvent);
        Reach("CreateUser");
        Assert.Empty(game.FileFaults.Requests);
    }

    /// <summary>
    /// With new content the game restarts and logs in by itself. If that fails, the player must be able to try.
    /// </summary>
    [Theory]
    [InlineData("""{"res_code":-10,"res_str":"Back at noon."}"""), InlineData("""{"res_code":-104}"""), InlineData("<h1>Oops</h1>")]
    public void ARefusedLogInAfterTheRestartEndsOnTheTitle(string refusal)
    {
        BecomeKnown();
        game.World.PatchVersion = 5;
        // No bundle differs here; the new version number alone makes the game restart.
        byte[] catalogue = Catalogue(5);
        game.FileFaults.Spoil = path => path.EndsWith("/5") ? (http, _) => http.Response.Body.WriteAsync(catalogue).AsTask() : null;
        int logIns = 0;
        // The counter rises only for log-ins, because the method is compared first. The first one
        // passes and starts the update; those after the restart are refused.
        game.Faults.Spoil = method => method == "login" && ++logIns > 1 ? (http, _) => http.Response.Body.WriteAsync(System.Text.Encoding.UTF8.GetBytes(refusal)).AsTask() : null;
        Tap(TitleTop.AutoLoginEvent);
        Answer("SystemMessage", PageEvent.Ok);
        // Being on the title isn't enough. Its contents must be visible and the black cover gone,
        // or the player couldn't try again.
        Until(() => TopPage == "TitleTop" && PageSystemManager.isStable
            && PageManager.instance.normalContext.FindPage<TitleTop>() is { uiRoot.ActiveSelf: true, cvs_Under.Alpha: 1, black.Owner.ActiveSelf: false }, "the title");
        game.Faults.Spoil = null;
        Tap(TitleTop.AutoLoginEvent);
        Reach("CreateUser");
    }

    [Fact]
    public void WhoseNextIslandIsDamagedIsToldAndComesBackToTheTitle()
    {
        Begin();
        Answer("SystemMessage", PageEvent.Ok);
        Reach("CreateUser");
        string file = AssetLoadManager.instance.mainManifest.data.Get(new AsciiString("off/one/stage/tutorial")).localStorageFilePath;
        byte[] bytes = System.IO.File.ReadAllBytes(file);
        // One byte in the middle changes while the length stays the same, so the damage shows only
        // in the content.
        bytes[bytes.Length / 2]++;
        System.IO.File.WriteAllBytes(file, bytes);
        // A sound copy can't be fetched either, so the game has to give up and say so.
        game.FileFaults.Spoil = static _ => Faults.Missing;
        Take(CreateUser.CreateEvent);
        Answer("SystemMessage", PageEvent.Ok);
        Assert.Contains("stage/tutorial could not be loaded", LoggedErrors.TakeOne());
        Reach("TitleTop");
    }

    private void BecomeKnown()
    {
        Begin();
        Answer("SystemMessage", PageEvent.Ok);
        Reach("CreateUser");
        // The restart leaves a player without a name but with all content on the disk, which is
        // why later log-ins end at CreateUser.
        game.Start();
        Reach("TitleTop");
    }

    // The catalogue of another version, in which one bundle may have changed
    private static byte[] Catalogue(int version, string changed = "")
    {
        // Copied into a new array, so the manifest in use keeps its own words.
        uint[] words = [.. AssetLoadManager.instance.mainManifest.data.datas];
        if (changed != "") words[new AssetBundleData(words).Get(new AsciiString(changed)).p]++;
        // The hash is part of the data it covers, so its place is zeroed before the words are
        // hashed and filled in afterwards. Hashing with the old value in place would give a
        // different result.
        words[AssetBundleData.OFFSET_DATA_HASH] = 0;
        words[AssetBundleData.OFFSET_DATA_HASH] = (uint)Hash.FromUInts(words).x;
        var writer = new BundleWriter("new");
        writer.Add(nameof(AssetBundleManifestInfo), new AssetBundleManifestInfo { version = version.ToString(), data = new AssetBundleData(words) });
        byte[] file = writer.Write();
        // Done last and in place, since the finished bytes are what gets encrypted. The key is
        // derived from the manifest's file name.
        AssetBundleUtility.Encrypt(file, Hash.GetHashCode(AssetBundleUtility.GetManifestFileName(new AsciiString("and")), 0));
        return file;
    }
}
