/*
 * Checks the hashes of names, the checksums of bytes and files, and the shuffle and byte table of
 * Jamming. HashOfOne and SlowSum restate the rules in plain form, and the tests compare the real
 * methods with them. Other expectations are pinned numbers, which must hold because stored data
 * depends on them.
 */
using System.IO;

namespace FrameworkTests;

public sealed class HashTests
{
    // The rule for one character written out: all four lanes are seeded from it, and it is added to the first.
    private static int HashOfOne(char c, int pattern)
    {
        // C# uses only the low five bits of the shift count: 'a' is 97, and 97 & 31 is 1, so the
        // term is 194.
        int hash = Jamming.GetJammingInt(pattern + c) + (c << c);
        for (int i = 1; i < 4; i++) hash ^= Jamming.GetJammingInt(pattern + 4 * i + c);
        return hash;
    }

    [Fact]
    public void NamesHashAlikeInBothForms()
    {
        // Null and empty both give 0, whatever the pattern.
        Assert.Equal((0, 0), (Hash.GetHashCode((string)null, 1), Hash.GetHashCode(AsciiString.empty, 1)));
        Assert.Equal(HashOfOne('a', 3), Hash.GetHashCode("a", 3));
        string[] names = ["xor/one/bgm/a", "ab", "Base Layer", "é", new string('x', 64)];
        foreach (string name in names)
            for (int pattern = 0; pattern < 4; pattern++)
                Assert.Equal(Hash.GetHashCode(name, pattern), Hash.GetHashCode(new AsciiString(name), pattern));
        // Five names with four patterns each must give 20 different hashes.
        Assert.Equal(20, names.SelectMany(name => Enumerable.Range(0, 4).Select(i => Hash.GetHashCode(name, i))).Distinct().Count());
    }

    [Fact]
    public void StoredNamesStayFound()
    {
        // Files in players' storage are named by these hashes, so the hashes must never change.
        Assert.Equal(256, Jamming.bytes256.Distinct().Count());
        Assert.Equal("c9f71a68 e2d657d1 a4074783", $"{Hash.GetHashCode("xor/one/bgm/a", 0):x8} {Hash.GetHashCode("xor/one/bgm/a", 1):x8} {Hash.GetHashCode("and", 1):x8}");
        byte[] t = Jamming.bytes256;
        // Four bytes are read from the table and wrap round its end; index -1 counts as 255.
        Assert.Equal(BitConverter.ToInt32([t[254], t[255], t[0], t[1]]), Jamming.GetJammingInt(254));
        Assert.Equal(BitConverter.ToInt32([t[255], t[0], t[1], t[2]]), Jamming.GetJammingInt(-1));
    }

    /// <summary>
    /// The position in the whole array picks the lane, not the distance from start: byte 5 goes to
    /// lane 5 also when start is 5. The sixteen lanes are then folded into four numbers, each lane
    /// used once.
    /// </summary>
    private static Int4 SlowSum(byte[] bytes, int start, int end)
    {
        var l = new int[16];
        for (int i = start; i < end; i++) l[i & 15] += bytes[i];
        return new Int4((l[11] + l[0]) ^ (l[7] + l[15]), (l[10] + l[1]) ^ (l[6] + l[14]),
            (l[9] + l[2]) ^ (l[5] + l[13]), (l[8] + l[3]) ^ (l[4] + l[12]));
    }

    [Fact]
    public void ChecksumsSumEachSixteenthByte()
    {
        Assert.Equal(default, Hash.FromBytes([]));
        Assert.Equal(new Int4(255, 0, 0, 0), Hash.FromBytes([255]));
        Assert.Equal(new Int4(1, 2, 3, 4), Hash.FromUInts([0x04030201]));

        var bytes = new byte[10_007];
        new Random(1).NextBytes(bytes);
        bytes.AsSpan(0, 9000).Fill(255); // the most that the sums can hold
        // Ranges shorter than a block of 16, exactly one block, one byte over, and with uneven
        // starts.
        foreach (var (start, end) in new[] { (0, 17), (0, bytes.Length), (3, 9999), (5, 7), (16, 32) })
            Assert.Equal(SlowSum(bytes, start, end), Hash.FromBytes(bytes, start, end));

        var words = new uint[2501];
        Buffer.BlockCopy(bytes, 0, words, 0, 10_004);
        // Word 2 begins at byte 8.
        Assert.Equal(SlowSum(bytes, 8, 10_004), Hash.FromUInts(words, 2));

        // A sum can be continued over several pieces.
        var lanes = new int[16];
        Hash.FromBytes(bytes, 0, 5000, lanes);
        // The end -1 means the end of the array. The second piece goes on in lane 8, as 5000 & 15
        // is 8.
        Assert.Equal(Hash.FromBytes(bytes), Hash.FromBytes(bytes, 5000, -1, lanes));
    }

    [Fact]
    public void AFileThatCantBeReadGivesNoBytes()
    {
        string path = System.IO.Path.GetTempFileName();
        File.WriteAllBytes(path, [1, 2, 3, 4]);
        Assert.Equal(new Int4(1, 2, 3, 4), Hash.FromFile(path, out byte[] bytes));
        Assert.Equal([1, 2, 3, 4], bytes);
        File.Delete(path);
        // A missing file gives a zero sum and null, not an exception.
        Assert.Equal(default, Hash.FromFile(path, out bytes));
        Assert.Null(bytes);
    }

    [Fact]
    public void ShufflesTheFirstElementsOnly()
    {
        int[] array = [.. Enumerable.Range(0, 100)];
        Jamming.Shuffle(array, 50);
        Assert.Equal(Enumerable.Range(50, 50), array.Skip(50));
        Assert.NotEqual(Enumerable.Range(0, 50), array.Take(50));
        Jamming.Shuffle(array);
        Assert.Equal(Enumerable.Range(0, 100), array.Order());
    }
}
