/*
 * Runs whole deliveries: content is packed for a test server, a manager fetches it, and the tests
 * count requests and look at stored files to see where an asset came from. FetchCatalogue and
 * SaveReservingMainManifest bring in the catalogue alone, while Update brings the missing bundles
 * too. Restart begins again with what is on disk, which separates content in memory from content
 * in storage. Requests() empties its list when read, so a count covers the time since the last
 * call.
 */
namespace FrameworkTests.Assets;

/// <summary>From the packer to the game: shipped, downloaded, stored.</summary>
public class DeliveryTests
{
    [Fact]
    public void ContentIsReadFromTheProgramThenByDownloadThenFromStorage()
    {
        using var world = new AssetWorld();
        world.Pack();
        // Before an update the game knows the shipped catalogue. Second is not in it, so that load
        // fails without a request.
        world.Restart();
        Assert.Equal(1, world.Load<Lamp>(AssetWorld.First).Light);
        Assert.Null(world.Load<Lamp>(AssetWorld.Second));
        Assert.Contains("NotFoundInManifest", LoggedErrors.TakeOne());
        Assert.Empty(world.Requests());

        Assert.True(world.Update());
        Assert.Equal(3, world.Requests().Count); // the catalogue and the bundles that were not shipped
        Assert.True(world.Manager.isMainManifestFromStorage);

        // With the server gone, whatever loads from here on is local. The second round, after a
        // restart, cannot profit from memory and has to read the disk.
        world.Server.Dispose();
        foreach (bool again in new[] { false, true })
        {
            if (again) world.Restart();
            var third = world.Load<Lamp>(AssetWorld.Third);
            Assert.Equal((3, 2, 1), (third.Light, third.Next.Light, third.Next.Next.Light));
            Assert.Equal(4, world.Load<Lamp>(new AssetPath("not/dir/lamp/more/fourth")).Light);
        }
    }

    [Fact]
    public void AChangedAssetMakesOnlyItsOwnBundleDownloadAgain()
    {
        using var world = new AssetWorld();
        int version = world.Pack().Version;
        Assert.True(world.Update());

        // Packing the same content again changes no bundle and keeps the version, so the client
        // finds nothing to fetch.
        Assert.Equal(0, world.Pack().ChangedCount);
        Assert.Equal(version, world.Pack().Version);
        Assert.False(world.FetchCatalogue()); // nothing new

        // The path depends on the catalogue in use, so the old one must be taken before the
        // update.
        string old = world.StoredFile(AssetWorld.Second);
        Assert.NotEqual(version, world.Pack(secondLight: 20).Version);
        world.Requests();
        Assert.True(world.Update());
        // The catalogue and the bundle of Second. Third depends on Second, yet is not fetched
        // again.
        Assert.Equal(2, world.Requests().Count);
        Assert.Equal(20, world.Load<Lamp>(AssetWorld.Second).Light);
        Assert.False(Files.Exists(old));

        // Returns how many stored files it removed, here the one of Second.
        Assert.Equal(1, world.Manager.mainManifest.data.RemoveAllCategoryFiles(new AsciiString("off/one/lamp")));
        Assert.False(Files.Exists(world.StoredFile(AssetWorld.Second)));
    }

    [Fact]
    public void WhoUnpacksANewGameOverTheOldOneGetsTheNewContent()
    {
        using var world = new AssetWorld();
        world.Pack();
        // The contents are kept in memory because the second pack works on the same folder.
        var old = Files.List(world.Server.Folder, subfolders: true).ToDictionary(static path => path, Files.Read);
        int version = world.Pack(secondLight: 20).Version;
        // Old files come back where the new pack has none of that name. Both generations then lie
        // side by side, and the server must still name the new version.
        foreach (var (path, file) in old)
            if (!Files.Exists(path)) Files.Write(path, file);
        Assert.Equal(version, world.Server.Version);
        Assert.True(world.Update());
        Assert.Equal(20, world.Load<Lamp>(AssetWorld.Second).Light);
    }

    [Fact]
    public void AFriendWithTheSameGameFetchesOnlyWhatIsDamagedInHis()
    {
        using var world = new AssetWorld();
        world.Pack();
        world.Restart();
        // Copies what the server offers into the folder of served files, under the same relative
        // path. The client finds the bundles there and asks the server for the catalogue alone.
        foreach (string path in Files.List(world.Server.Folder, subfolders: true))
            Files.Write(Files.ServedFolder + path[world.Server.Folder.Length..], Files.Read(path));
        Assert.True(world.Update());
        Assert.Single(world.Requests()); // the catalogue

        Assert.Equal(3, world.Load<Lamp>(AssetWorld.Third).Light);
        Assert.Empty(world.Requests());
        // The bundle is read where it lies, without a copy in storage.
        Assert.False(Files.Exists(world.StoredFile(AssetWorld.Third)));

        // The record tells which served file belongs to Third. One flipped bit makes that file
        // useless, and after the restart the bundle comes from the server by a single request.
        Assert.True(world.Manager.GetAssetBundleName(AssetWorld.Third, false, out _, out _, out var record, true) >= 0);
        byte[] bytes = Files.Read(record.FindServedFile());
        bytes[^2] ^= 1;
        Files.Write(record.FindServedFile(), bytes);
        world.Restart();
        Assert.Equal(3, world.Load<Lamp>(AssetWorld.Third).Light);
        Assert.Single(world.Requests());
    }

    [Fact]
    public void WhatIsLoadedIsThereAtOnceTheNextTime()
    {
        using var world = new AssetWorld();
        world.Pack();
        world.Restart();
        var lamp = world.Load<Lamp>(AssetWorld.First);
        Lamp found = null;
        // No frame passes between the load and the check: for a loaded asset the callback runs
        // inside Load. AssetLoadManager.current is set during the callback and null again after
        // it.
        world.Loader.Load<Lamp>(AssetWorld.First, 0, () => found = AssetLoadManager.current.GetAsset<Lamp>());
        Assert.Same(lamp, found);
        Assert.Null(AssetLoadManager.current);

        found = null;
        // This flag puts the callback off to the next frame, for callers that are not ready before
        // Load returns.
        world.Loader.Load<Lamp>(AssetWorld.First, AssetLoadFlag.FoundCacheWillCompleteInNextFrame, () => found = lamp);
        Assert.Null(found);
        Runtime.Frame();
        Assert.NotNull(found);
    }

    [Fact]
    public void TwoLoadsOfOneBundleFetchItOnce()
    {
        using var world = new AssetWorld();
        world.Pack();
        // Fetches and saves the catalogue without Update, which would download the bundles and
        // leave nothing to count.
        world.FetchCatalogue();
        world.Manager.SaveReservingMainManifest();
        world.Restart();
        world.Requests();
        var third = world.Loader.Load<Lamp>(AssetWorld.Third);
        var fourth = world.Loader.Load<Lamp>(new AssetPath("not/dir/lamp/more/fourth"));
        world.Finish();
        Assert.Equal((3, 4), (third.GetAsset<Lamp>().Light, fourth.GetAsset<Lamp>().Light));
        Assert.Equal(2, world.Requests().Count); // the bundle and one it depends on
    }

    [Fact]
    public void ABundleCanBeStoredWithWhatItDependsOnAndStayClosed()
    {
        using var world = new AssetWorld();
        world.Pack();
        world.FetchCatalogue();
        world.Manager.SaveReservingMainManifest();
        world.Restart();
        // DownloadOnly gives null even on success, so the proof is in the files. First gets a
        // stored copy too, although it is shipped. The bundles do not stay open: the cache holds
        // the two catalogues and nothing else.
        Assert.Null(world.Load<Lamp>(AssetWorld.Third, AssetLoadFlag.DownloadOnly));
        Assert.All([AssetWorld.First, AssetWorld.Second, AssetWorld.Third], path => Assert.True(Files.Exists(world.StoredFile(path))));
        Assert.Equal(2, world.Manager.cache.bundles.list.count); // the catalogues
    }

    [Fact]
    public void TemplatesAreCopiedAndScenesOpened()
    {
        using var world = new AssetWorld();
        world.Pack(pack =>
        {
            // The same lamp has an address of its own and is used by the post and by the scene, so
            // references between packed assets are tested as well.
            var lamp = new Lamp { Light = 7 };
            var post = new SceneObject("post");
            post.Add<LampPost>().Lamp = lamp;
            pack.Add(AssetWorld.First.ToString(), post);
            pack.Add("xor/one/lamp/shared", lamp);
            var icons = new TextureSpriteList();
            icons.Set(("axe", new Sprite { Name = "icon_2" }), ("bow", new Sprite { Name = "icon_3" }), ("log", new Sprite { Name = "icon_1" }));
            pack.Add("xor/all/icon/list", icons);
            pack.Add("xor/one/lamp_by_number/12", new Lamp { Light = 12 });
            var root = new SceneObject("lighthouse");
            root.Add<LampPost>().Lamp = lamp;
            pack.AddScene("off/one/stage/shore", root);
        });
        world.Restart();
        var parent = new SceneObject("shore").Transform;
        LampPost copy = null;
        // AssetLoadManager.current is valid during the callback, so the copy has to be picked up
        // there.
        world.Loader.LoadAndInstantiate<SceneObject>(
            AssetWorld.First, parent, layer: 3, onInstantiated: () => copy = AssetLoadManager.current.GetAsset<SceneObject>().Get<LampPost>());
        world.Finish();
        Assert.Equal((7, 3), (copy.Lamp.Light, copy.Owner.Layer));
        Assert.Same(parent, copy.Transform.Parent);

        Assert.True(world.Update());
        // The number is given apart from the path: lamp_by_number with 12 finds the address
        // xor/one/lamp_by_number/12.
        Assert.Equal(12, world.Load<Lamp>(new AssetPath("xor/one/lamp_by_number", 12), AssetLoadFlag.Numeric | AssetLoadFlag.UseBundle).Light);
        var list = world.Load<TextureSpriteList>(new AssetPath("xor/all/icon/list"));
        Assert.Equal(("icon_1", "icon_2", "icon_3"), (list.Get("log").Name, list.Get("axe").Name, list.Get("bow").Name));
        // Upper and lower case differ: "axe" is in the list, "Axe" is not.
        Assert.Null(list.Get("Axe"));

        bool opened = false;
        world.Loader.LoadScene(new AssetPath("off/one/stage/shore"), additive: true, onComplete: () => opened = true, makeActive: true);
        while (world.Loader.isLoading) Runtime.Frame();
        // One frame more than the loading takes passes before the callback and the active scene
        // are checked.
        Runtime.Frame();
        Assert.True(opened);
        Assert.Equal("shore", Scenes.Active.Name);
        Assert.Equal(7, SceneObject.Find("lighthouse").Get<LampPost>().Lamp.Light);
    }

    [Fact]
    public void TheStandInServersTellWhereContentIsAndWhich()
    {
        using var world = new AssetWorld();
        int version = world.Pack(new Game.Content.MasterData().Build).Version;
        using var servers = new Servers.ServerProcess("--content=" + world.Server.Folder);
        // The server process announces version and address as JSON. The address still lacks the
        // platform's folder, here "and".
        var files = servers.Found.GetProperty("files");
        Assert.Equal(version, files.GetProperty("version").GetInt32());
        world.Manager.SetDownloadURL(files.GetProperty("address").GetString() + "and");
        world.Manager.LoadMainManifest(version.ToString(), version.ToString(), addCacheAvoidQuery: true, useDirect: false);
        world.Finish();
        // The catalogue is fetched but not saved, so it is looked for in reserve.
        Assert.Equal(version.ToString(), world.Manager.reserveManifest.version);
    }
}
