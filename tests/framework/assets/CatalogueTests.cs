/*
 * Checks the catalogue of bundles from both ends, the writer's words and the reader's lookups,
 * along with the helpers for file names, scrambling, platforms and numbers. CatalogueWriter.Write
 * turns entries into an array of uint; AssetBundleData reads that array, finds entries by name and
 * walks them in the order written. No server or disk takes part, so a failure here points at the
 * format or a helper.
 */
using Game.Content;

namespace FrameworkTests.Assets;

public class CatalogueTests
{
    [Fact]
    public void TheWordsStandWhereReadersExpectThem()
    {
        uint[] words = CatalogueWriter.Write(
        [
            new("xor/one/container/string", new Int4(1, 2, 3, 4), new Int4(5, 6, 7, 8), 100, ["xor/all/resident"]),
            new("xor/all/resident", new Int4(9, 9, 9, 9), new Int4(8, 8, 8, 8), 50, []),
        ]);
        // The words are compared in hex: the sizes 100 and 50 appear as 64 and 32. The literal's
        // line breaks become spaces to match the joined text.
        Assert.Equal("""
            9f 1 2 24 1d0b3921 531f2437 16 8 1 2
            3 4 5 6 7 8 64 1 16 24
            72747306 676e69 9 9 9 9 8 8 8 8
            32 0 28 73657208 6e656469 74 634f580c 61746e6f 72656e69 2f
            415802
            """.ReplaceLineEndings(" "), string.Join(' ', words.Select(word => word.ToString("x"))));

        var data = new AssetBundleData(words);
        Assert.True(data.CheckDatas());
        var file = data.Get(new AsciiString("xor/one/container/string"));
        Assert.Equal((100, 8, 1, 50), (file.size, file.fileHash.w, file.dependencyCount, file.GetDependency(0).size));
        // Word 8 is the 1 of the first entry's Int4(1, 2, 3, 4). The reader works on the same
        // array, so the change must spoil its check.
        words[8]++;
        Assert.False(data.CheckDatas());
    }

    [Fact]
    public void EveryBundleIsFoundByItsName()
    {
        // 7919 and 3000 share no factor, so i * 7919 % 3000 takes every value from 0 to 2999 once,
        // out of order: i = 1 gives off/dir/category1/bundle_1919. The size is the entry's index
        // and so tells which entry was found.
        string[] names = [.. Enumerable.Range(0, 3000).Select(i => $"{(i % 2 == 0 ? "xor/one" : "off/dir")}/category{i % 7}/bundle_{i * 7919 % 3000}")];
        var data = new AssetBundleData(CatalogueWriter.Write([.. names.Select((name, i) => new CatalogueEntry(name, new Int4(i, 0, 0, 0), default, i, []))]));
        Assert.All(names, (name, i) => Assert.Equal(i, data.Get(new AsciiString(name)).size));
        Assert.False(data.Get(new AsciiString("xor/one/category0/bundle_3000")).isValid);

        int count = 0;
        AsciiString found = default;
        for (var file = data.begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(ref found);
            Assert.Equal(names[count++], found.ToString());
        }
        Assert.Equal(names.Length, count);
    }

    /// <summary>
    /// In the two-entry catalogue above the entries begin at word 8, so 7 words stop short of them.
    /// Lookup and walk must answer with an invalid entry, not an exception.
    /// </summary>
    [Theory, InlineData(0), InlineData(4), InlineData(7)]
    public void ACatalogueThatIsCutListsNothing(int length)
    {
        uint[] words = CatalogueWriter.Write([new("xor/all/resident", default, default, 1, []), new("xor/one/lamp/a", default, default, 1, [])]);
        var data = new AssetBundleData(words[..length]);
        Assert.False(data.CheckDatas());
        Assert.False(data.Get(new AsciiString("xor/all/resident")).isValid);
        Assert.False(data.begin.isValid);
    }

    [Fact]
    public void StoredFilesHaveAFolderOfTwoDigitsAndANameOf56()
    {
        AsciiString name = default;
        AssetBundleUtility.GetFileName(new AsciiString("xor/one/container/item"), new Int4(1, -1, 0x1234, 0), ref name);
        // The last 32 digits are the Int4, eight for each number: -1 becomes ffffffff. With the 24
        // before them they make the 56.
        Assert.Matches("^[0-9a-f]{2}/[0-9a-f]{24}00000001ffffffff0000123400000000$", name.ToString());
    }

    [Theory, InlineData(0), InlineData(1), InlineData(255), InlineData(256), InlineData(70_001)]
    public void ScramblingTwiceGivesBackTheBytes(int length)
    {
        byte[] bytes = [.. Enumerable.Range(0, length).Select(i => (byte)(i / 3))], scrambled = [.. bytes];
        AssetBundleUtility.Encrypt(scrambled, -77777);
        // An empty array has nothing to change, so there alone the scrambled bytes equal the plain
        // ones.
        Assert.Equal(length == 0, bytes.AsSpan().SequenceEqual(scrambled));
        AssetBundleUtility.Decrypt(scrambled, -77777);
        Assert.Equal(bytes, scrambled);
    }

    [Fact]
    public void PlatformsAndNumbersInNames()
    {
        Assert.Equal("osx osx win ??? win ios and ???", string.Join(' ', new[] { 0, 1, 2, 5, 7, 8, 11, 12 }.Select(AssetBundleUtility.GetPlatform)));
        // The digits of a0b1c02x0 are 01020, and the leading zero is dropped. A text without
        // digits, or of zeros alone, comes back as it was.
        Assert.Equal(["1020", "no", "000"], new[] { "a0b1c02x0", "no", "000" }.Select(AssetBundleUtility.ToNumeric));
    }
}
