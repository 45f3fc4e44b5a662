/*
 * Takes content the whole way: Pack builds it, part goes into the program and all of it to a test
 * server, the client fetches the catalogue and bundles, and the loader reads them. Each test makes
 * an Island of its own, so nothing is shared between them. The light of a lamp is a number that
 * tells which asset, and which version of it, was read: 1 for the first, up to 4 for the fourth.
 * The third refers to the second and the second to the first, so one load can check a chain of
 * bundles. Counting requests shows what came over the network and what didn't.
 */
using System.Linq;
using Engine;
using Quoll;
using Xunit;

namespace ClientTests;

/// <summary>From the packer to the game: shipped, downloaded, stored.</summary>
public class RoadTests
{
    [Fact]
    public void Content_is_read_from_the_program_then_by_download_then_from_storage()
    {
        using var island = new Island();
        island.Pack();
        island.Restart();
        Assert.Equal(1, island.Load<Lamp>(Island.First).light);
        // The second lamp isn't shipped, so before an update it can't be found, and the client
        // doesn't ask the server for it either.
        Assert.Null(island.Load<Lamp>(Island.Second));
        Assert.Empty(island.Requests());

        Assert.True(island.Update());
        Assert.Equal(3, island.Requests().Count); // the catalogue and what was not shipped
        Assert.True(island.Manager.isMainManifestFromStorage);

        // From here on nothing can be downloaded, so whatever loads comes from the program or from
        // storage.
        island.Server.Dispose();
        // The second round repeats the loads after a restart, when nothing is left in memory to
        // answer them.
        foreach (bool again in new[] { false, true })
        {
            if (again) island.Restart();
            var third = island.Load<Lamp>(Island.Third);
            Assert.Equal((3, 2, 1), (third.light, third.next.light, third.next.next.light));
            Assert.Equal(4, island.Load<Lamp>(new AssetPath("not/dir/lamp/more/fourth")).light);
        }
    }

    [Fact]
    public void A_changed_asset_makes_only_its_own_bundle_download_again()
    {
        using var island = new Island();
        int version = island.Pack().Version;
        Assert.True(island.Update());

        // Packing the same content again must change no bundle and keep the version, or every
        // player would download for nothing. The fetch below then reports false.
        Assert.Equal(0, island.Pack().ChangedCount);
        Assert.Equal(version, island.Pack().Version);
        Assert.False(island.FetchCatalogue()); // nothing new

        // The path is taken before the change, because afterwards StoredFile gives that of the new
        // bundle.
        string old = island.StoredFile(Island.Second);
        Assert.NotEqual(version, island.Pack(secondLight: 20).Version);
        // Empties the list, so that the count below is the catalogue and one bundle. The third
        // lamp refers to the changed one but isn't fetched again.
        island.Requests();
        Assert.True(island.Update());
        Assert.Equal(2, island.Requests().Count);
        Assert.Equal(20, island.Load<Lamp>(Island.Second).light);
        Assert.False(Files.Exists(old));

        // Removes what is stored of one category and returns how many files that was: 1, as the
        // update has already deleted the older file of the second lamp.
        Assert.Equal(1, island.Manager.mainManifest.data.RemoveAllCategoryFiles(new AsciiString("off/one/lamp")));
        Assert.False(Files.Exists(island.StoredFile(Island.Second)));
    }

    [Fact]
    public void What_is_loaded_is_there_at_once_the_next_time()
    {
        using var island = new Island();
        island.Pack();
        island.Restart();
        var lamp = island.Load<Lamp>(Island.First);
        Lamp found = null;
        // No frame passes between the call and the check, so the callback must run inside Load
        // itself. The manager's current load is set only while the callback runs.
        island.Loader.Load<Lamp>(Island.First, 0, () => found = AssetLoadManager.current.GetAsset<Lamp>());
        Assert.Same(lamp, found);
        Assert.Null(AssetLoadManager.current);

        found = null;
        // With this flag even a loaded asset is announced a frame later, so a caller can rely on
        // Load returning before its callback runs.
        island.Loader.Load<Lamp>(Island.First, AssetLoadFlag.FoundCacheWillCompleteInNextFrame, () => found = lamp);
        Assert.Null(found);
        Runtime.Frame();
        Assert.NotNull(found);
    }

    [Fact]
    public void Two_loads_of_one_bundle_fetch_it_once()
    {
        using var island = new Island();
        island.Pack();
        // Fetches and saves the catalogue without its bundles, unlike Update, so the loads below
        // have to download.
        island.FetchCatalogue();
        island.Manager.SaveReservingMainManifest();
        island.Restart();
        island.Requests();
        var third = island.Loader.Load<Lamp>(Island.Third);
        // The second load starts before any frame has run, so it meets the first one under way.
        // Third and fourth lie in the same bundle, and the first lamp is shipped, which leaves two
        // downloads.
        var fourth = island.Loader.Load<Lamp>(new AssetPath("not/dir/lamp/more/fourth"));
        island.Finish();
        Assert.Equal((3, 4), (third.GetAsset<Lamp>().light, fourth.GetAsset<Lamp>().light));
        Assert.Equal(2, island.Requests().Count); // the bundle and one it depends on
    }

    [Fact]
    public void A_bundle_can_be_stored_with_what_it_depends_on_and_stay_closed()
    {
        using var island = new Island();
        island.Pack();
        island.FetchCatalogue();
        island.Manager.SaveReservingMainManifest();
        island.Restart();
        // Such a load ends without an asset even when it succeeds, so null proves nothing here and
        // the files are checked instead.
        Assert.Null(island.Load<Lamp>(Island.Third, AssetLoadFlag.DownloadOnly));
        Assert.All([Island.First, Island.Second, Island.Third], path => Assert.True(Files.Exists(island.StoredFile(path))));
        // An opened bundle would be listed in the cache, so a count of two shows that none of the
        // lamps' bundles was opened.
        Assert.Equal(2, island.Manager.cache.bundles.list.count); // the catalogues
    }

    [Fact]
    public void Templates_are_copied_and_scenes_opened()
    {
        using var island = new Island();
        island.Pack(pack =>
        {
            // One lamp is packed by itself and also used by a template and a scene, so both must
            // find it across bundles. Its 7 is checked in the copy and in the scene.
            var lamp = new Lamp { light = 7 };
            var post = new SceneObject("post");
            post.Add<LampPost>().lamp = lamp;
            pack.Add(Island.First.ToString(), post);
            pack.Add("xor/one/lamp/shared", lamp);
            var icons = new TextureSpriteList();
            // The names are crossed on purpose: a list read back by position instead of by key
            // would give the wrong icons.
            icons.Set(("axe", new Sprite { Name = "icon_2" }), ("bow", new Sprite { Name = "icon_3" }), ("log", new Sprite { Name = "icon_1" }));
            pack.Add("xor/all/icon/list", icons);
            pack.Add("xor/one/lamp_by_number/12", new Lamp { light = 12 });
            var root = new SceneObject("lighthouse");
            root.Add<LampPost>().lamp = lamp;
            pack.AddScene("off/one/stage/shore", root);
        });
        island.Restart();
        var parent = new SceneObject("shore").Transform;
        // During the callback the manager's current asset is the new copy, not the template, which
        // is why parent and layer can be checked on it.
        LampPost copy = null;
        island.Loader.LoadAndInstantiate<SceneObject>(
            Island.First, parent, layer: 3, onInstantiated: () => copy = AssetLoadManager.current.GetAsset<SceneObject>().Get<LampPost>());
        island.Finish();
        Assert.Equal((7, 3), (copy.lamp.light, copy.Owner.Layer));
        Assert.Same(parent, copy.Transform.Parent);

        Assert.True(island.Update());
        // The number is given apart from the path and must lead to the asset packed as
        // "xor/one/lamp_by_number/12".
        Assert.Equal(12, island.Load<Lamp>(new AssetPath("xor/one/lamp_by_number", 12), AssetLoadFlag.Numeric | AssetLoadFlag.UseBundle).light);
        var list = island.Load<TextureSpriteList>(new AssetPath("xor/all/icon/list"));
        Assert.Equal(("icon_1", "icon_2", "icon_3"), (list.Get("log").Name, list.Get("axe").Name, list.Get("bow").Name));
        Assert.Null(list.Get("Axe"));

        bool opened = false;
        island.Loader.LoadScene(new AssetPath("off/one/stage/shore"), additive: true, onComplete: () => opened = true, makeActive: true);
        while (island.Loader.isLoading) Runtime.Frame();
        // Gives one frame more after the loader has become idle before the scene is looked at.
        Runtime.Frame();
        Assert.True(opened);
        Assert.Equal("shore", Scenes.Active.Name);
        Assert.Equal(7, SceneObject.Find("lighthouse").Get<LampPost>().lamp.light);
    }

    [Fact]
    public void The_stand_in_servers_tell_where_content_is_and_which()
    {
        // A real server process serves the folder that was just packed. The version it reports
        // must be that of the packer, and its address must lead to the catalogue.
        using var island = new Island();
        int version = island.Pack(new Game.Content.MasterData().Build).Version;
        using var servers = new Servers.ServerProcess("--content=" + island.Server.Folder);
        var files = servers.Found.GetProperty("files");
        Assert.Equal(version, files.GetProperty("version").GetInt32());
        island.Manager.SetDownloadURL(files.GetProperty("address").GetString() + "and");
        island.Manager.LoadMainManifest(version.ToString(), version.ToString(), addCacheAvoidQuery: true, useDirect: false);
        island.Finish();
        // A fetched catalogue waits in reserve until it is saved, so it is looked for there and
        // not in mainManifest.
        Assert.Equal(version.ToString(), island.Manager.reserveManifest.version);
    }
}
