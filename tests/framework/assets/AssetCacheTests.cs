/*
 * Checks what the asset cache keeps and what it drops. The constructor packs lamps and a table
 * into bundles and takes the cache from the manager after the update. An AssetLoader holds what it
 * loaded until it is destroyed or releases it; world.Finish completes the pending loads. Dropping
 * happens in Runtime.Frame, either little by little above the limits or at once after
 * RequestClearCache.
 */
namespace FrameworkTests.Assets;

public sealed class AssetCacheTests : IDisposable
{
    private readonly AssetWorld world = new();
    private readonly AssetCache cache;

    public AssetCacheTests()
    {
        world.Pack(pack =>
        {
            // Each of these lamps is a bundle of its own, while the two under "row" below share
            // one.
            for (int i = 0; i < 6; i++) pack.Add($"xor/one/lamp/lamp_{i}", new Lamp { Light = i });
            for (int i = 0; i < 2; i++) pack.Add($"xor/dir/lamp/row/{i}", new Lamp { Light = 10 + i });
            pack.Add("xor/all/post/a", Game.Content.TableWriter.Write<PostContainer.Row>([new(1, PostType.Sns)]));
        });
        Assert.True(world.Update());
        cache = world.Manager.cache;
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhatNobodyHoldsGoesOneAFrameTheLongestUnusedFirst()
    {
        var holder = world.Loader.Add<AssetLoader>();
        var handles = Enumerable.Range(0, 6).Select(i => holder.Load<Lamp>(Lamp(i))).ToList();
        world.Finish();
        int size = (int)cache.cachedSize, others = cache.assets.list.count - 6;
        // Leaves room for three of the six lamps beside whatever else the cache already has.
        cache.assetCacheLimitCount = others + 3;
        cache.bundleCacheLimitCount = 1;
        for (int i = 0; i < 40; i++) Runtime.Frame();
        // The cache is over its limit for 40 frames, but the holder still has the lamps, so they
        // stay.
        Assert.All(handles, handle => Assert.True(handle.GetAsset<Lamp>() != null));

        holder.Get<Lamp>(Lamp(0)); // used last
        EngineObject.DestroyNow(holder);
        int before = cache.assets.list.count;
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal(before - 1, cache.assets.list.count);
        for (int i = 0; i < 40; i++) Runtime.Frame();
        // Lamp 0 was fetched last, so the order of use is 1, 2, 3, 4, 5, 0. Three are too many,
        // and the oldest three go.
        Assert.Equal([0, 4, 5], Enumerable.Range(0, 6).Where(i => cache.GetAsset(Lamp(i), typeof(Lamp), false, false) is not null));
        Assert.True(cache.cachedSize < size);
    }

    [Fact]
    public void AClearingEmptiesItInOneFrameButForWhatIsHeld()
    {
        var lamp = world.Load<Lamp>(Lamp(1));
        var holder = world.Loader.Add<AssetLoader>();
        holder.Load<Lamp>(Lamp(2));
        world.Finish();
        EngineObject.DestroyNow(holder);
        cache.RequestClearCache();
        Runtime.Frame();
        Assert.False(cache.isRequestingClearCache);
        Assert.Null(cache.GetAsset(Lamp(2), typeof(Lamp), false, false));
        // Lamp 1 is still held through world.Load, so the clearing leaves the same instance in
        // place.
        Assert.Same(lamp, cache.GetAsset(Lamp(1), typeof(Lamp), false, false).obj);
        Assert.Equal(2, world.Load<Lamp>(Lamp(2)).Light);
    }

    /// <summary>A load of all assets of a bundle shares assets with other loads. What one load releases, the other keeps.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void TwoLoadsOfOneBundleShareItsAssets(bool isFirstAll, bool isSecondAll)
    {
        var first = world.Loader.Load<Lamp>(new AssetPath("xor/dir/lamp/row/0"), isFirstAll ? AssetLoadFlag.LoadAllAssets : 0);
        world.Finish();
        var holder = world.Loader.Add<AssetLoader>();
        var second = holder.Load<Lamp>(new AssetPath("xor/dir/lamp/row/1"), isSecondAll ? AssetLoadFlag.LoadAllAssets : 0);
        world.Finish();
        var other = second.GetAsset<Lamp>();
        EngineObject.DestroyNow(holder);
        cache.RequestClearCache();
        Runtime.Frame();
        // Lamp 11 outlives its own holder only if the first load took the whole bundle and so
        // holds it too. The variable still refers to the object; comparing it with null tells
        // whether the asset was destroyed.
        Assert.Equal((10, isFirstAll), (first.GetAsset<Lamp>().Light, other != null));
        // Sorted, so the order of the assets in the bundle does not matter.
        if (isFirstAll) Assert.Equal([10, 11], first.asset.objs.Select(static lamp => ((Lamp)lamp).Light).Order());

        EngineObject.DestroyNow(world.Loader);
        cache.RequestClearCache();
        Runtime.Frame();
        Assert.True(other == null);
    }

    [Fact]
    public void ATableIsTheInstanceOfItsClassWhileItIsLoaded()
    {
        var path = new AssetPath("xor/all/post/a");
        var holder = world.Loader.Add<AssetLoader>();
        holder.Load<PostContainer>(path);
        world.Finish();
        var table = PostContainer.instance;
        Assert.Equal(PostType.Sns, table.Get(1).post_type);

        // The same asset, loaded once more with all others of its bundle: the one that goes first leaves it to the other.
        var second = world.Loader.Load<DataAsset>(path, AssetLoadFlag.LoadAllAssets);
        world.Finish();
        EngineObject.DestroyNow(holder);
        Clear();
        // Dropping the first load must neither destroy the shared table nor clear the static
        // instance. Only after the last release does instance become null.
        Assert.Same(table, second.GetAsset<PostContainer>());
        Assert.Equal(PostType.Sns, PostContainer.instance.Get(1).post_type);

        world.Loader.ReleaseAllAssetLoadObjects();
        Clear();
        Assert.Null(PostContainer.instance);
    }

    [Fact]
    public void AHolderThatNeverWasActiveLosesItsAssetsWithItsObject()
    {
        var sleeper = new SceneObject("sleeper") { ActiveSelf = false };
        var holder = sleeper.Add<AssetLoader>();
        holder.Load<Lamp>(Lamp(3));
        world.Finish();
        Clear();
        // A hold counts even though the object has been inactive from the start, so the clearing
        // passes it by.
        Assert.NotNull(cache.GetAsset(Lamp(3), typeof(Lamp), false, false));
        EngineObject.DestroyNow(sleeper);
        Clear();
        Assert.Null(cache.GetAsset(Lamp(3), typeof(Lamp), false, false));
    }

    /// <summary>
    /// The request alone drops nothing yet; the frame after it does the work.
    /// </summary>
    private void Clear()
    {
        cache.RequestClearCache();
        Runtime.Frame();
    }

    private static AssetPath Lamp(int i) => new($"xor/one/lamp/lamp_{i}");
}
