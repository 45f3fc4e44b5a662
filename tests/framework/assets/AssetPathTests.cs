/*
 * Checks how an AssetPath splits a text into category, bundle and asset, and how it builds texts
 * from parts. The second part of the path decides the split, and the bundle name, cache key and
 * built-in name are derived from the result.
 */
namespace FrameworkTests.Assets;

public class AssetPathTests
{
    /// <summary>
    /// After "one" the rest names the bundle and the asset stays empty; after "all" it names the
    /// asset and the bundle stays empty; "dir" has both. The key keeps the slash between bundle and
    /// asset even if one is empty, as in "resident//pagescene". The built-in name has two
    /// underscores for each slash.
    /// </summary>
    [Theory]
    // path, category, bundle, asset, bundle name, key in the cache, built-in name
    [InlineData("xor/one/setting/outgamesetting", "xor/one/setting", "outgamesetting", "",
        "xor/one/setting/outgamesetting", "xor/one/setting/outgamesetting/", "xor__one__setting__outgamesetting")]
    [InlineData("xor/all/resident/pagescene", "xor/all/resident", "", "pagescene", "xor/all/resident", "xor/all/resident//pagescene", "xor__all__resident__pagescene")]
    [InlineData("xor/dir/sound/se/attack01", "xor/dir/sound", "se", "attack01", "xor/dir/sound/se", "xor/dir/sound/se/attack01", "xor__dir__sound__se__attack01")]
    [InlineData("off/one/stage/tutorial", "off/one/stage", "tutorial", "", "off/one/stage/tutorial", "off/one/stage/tutorial/", "off__one__stage__tutorial")]
    public void APathFallsIntoItsParts(string text, string category, string bundle, string asset, string bundleName, string key, string builtIn)
    {
        var path = new AssetPath(text);
        AsciiString name = default;
        path.ToAssetBundleName(ref name);
        Assert.Equal((category, bundle, asset), (path.category.ToString(), path.bundle.ToString(), path.asset.ToString()));
        Assert.Equal((text, bundleName, key, builtIn), (path.ToString(), name.ToString(), path.ToAssetKey().ToString(), path.ToResourceName()));
        // A path made from an AsciiString equals one made from a string.
        Assert.Equal(path, new AssetPath(new AsciiString(text)));
        Assert.NotEqual(path, new AssetPath(text + "x"));
    }

    [Fact]
    public void PathsArePutTogetherFromParts()
    {
        Assert.Equal("xor/one/gimmick_location/12", new AssetPath("xor/one/gimmick_location", 12).ToString());
        Assert.Equal("xor/one/gimmick_location/-3", new AssetPath("xor/one/gimmick_location", -3).ToString());
        Assert.Equal("off/all/icon/sword", new AssetPath(AssetPacking.all, AssetEncrypt.off, "icon", "sword").ToString());
        // Without a packing argument, a path with both bundle and asset gets "dir".
        Assert.Equal("xor/dir/sound/se/attack01", new AssetPath(AssetEncrypt.xor, "sound", "se", "attack01").ToString());
        // Of the 80 letters the bundle keeps 64; the rest is cut off without an exception.
        Assert.Equal(64, new AssetPath(new string('a', 4) + "one/" + new string('b', 80)).bundle.length);
        Assert.Equal("xor/all/resident", new AssetPath("xor/all/resident").category.ToString());
        Assert.True(new AssetPath().isEmpty);
    }
}
