/*
 * Tests the dictionaries of Quoll.Collections, which keep their entries in one list sorted by
 * hash, not in buckets. The order of that list can be seen from outside, so the tests check
 * positions as well as values. One test compares long random use with the system's dictionary, and
 * others cover several entries under one key, the hook for removals and look-ups without
 * allocation.
 */
namespace FrameworkTests;

// These go before the global ones.
using Quoll.Collections;

public sealed class DictionaryTests
{
    private static string Keys<TKey, TValue>(Dictionary<TKey, TValue> dictionary) =>
        string.Join(" ", dictionary.list.Select(entry => entry.key));

    private static string Values<TKey, TValue>(Dictionary<TKey, TValue> dictionary) =>
        string.Join(" ", dictionary.list.Select(entry => entry.value));

    [Fact]
    public void EntriesLieInTheOrderOfTheirHash()
    {
        var ints = new IntKeyDictionary<int>();
        foreach (int key in new[] { 5, -3, 12, 0 }) ints.Add(key, key);
        Assert.Equal("-3 0 5 12", Keys(ints));
        Assert.Equal(12, ints.list.Back().key);

        // The hash is a signed int, so 2147483648 becomes negative and lies before 1.
        var uints = new UIntKeyDictionary<int> { [1] = 1, [2147483648] = 2 };
        Assert.Equal("2147483648 1", Keys(uints));

        // A long's hash is its two halves combined by exclusive or. 1 and 4294967296 both give 1
        // and must still be told apart, while 4294967297 gives 0 and comes first.
        var longs = new LongKeyDictionary<int> { [1] = 1, [4294967296] = 2, [4294967297] = 3 };
        Assert.Equal(4294967297, longs.list.Front().key);
        Assert.Equal((1, 2, 3), (longs[1], longs[4294967296], longs[4294967297]));
    }

    [Fact]
    public void FindsWhatWasAddedAndNothingElse()
    {
        // The fixed seed makes a failure repeatable. With only 600 possible keys in 5000 steps,
        // adding known keys and removing present ones both happen often.
        var random = new Random(1);
        var expected = new System.Collections.Generic.Dictionary<int, int>();
        var tested = new IntKeyDictionary<int>();
        for (int i = 0; i < 5000; i++)
        {
            int key = random.Next(-300, 300);
            if (random.Next(3) == 0) Assert.Equal(expected.Remove(key), tested.Remove(key));
            else Assert.Equal(expected.TryAdd(key, i), tested.Add(key, i));
            Assert.Equal(expected.TryGetValue(key, out int value) ? value : 0, tested[key]);
        }
        // An int is its own hash, so the list must be in the order of the keys.
        Assert.Equal(expected.Keys.Order(), tested.list.Select(entry => entry.key));
    }

    [Fact]
    public void AKnownKeyKeepsItsValueUnlessTold()
    {
        var dictionary = new Dictionary<string, int>(4);
        Assert.Equal((0, 4), (dictionary.list.count, dictionary.list.Capacity));
        Assert.Equal((0, -1, false), (dictionary["a"], dictionary.GetKeyIndex("a"), dictionary.GetMultiIndexes("a", out _, out _)));
        Assert.True(dictionary.Add("a", 1, out int at));
        Assert.Equal(0, at);
        // The result says whether the key was new, not whether the value was stored: with
        // overwrite the value changes and the result is still false. The index given back is that
        // of the existing entry.
        Assert.False(dictionary.Add("a", 2, out at));
        Assert.Equal((0, 1), (at, dictionary["a"]));
        Assert.False(dictionary.Add("a", 3, overwrite: true));
        Assert.Equal((3, 3, 0), (dictionary["a"], dictionary.Pop("a"), dictionary.Pop("a")));
        Assert.False(dictionary.Remove("a"));
    }

    /// <summary>
    /// Entries of one key lie side by side, and both bounds belong to the range: 1 to 4 are four
    /// entries. Their order among themselves depends on what else is in the list, so it is not the
    /// order of adding.
    /// </summary>
    [Theory]
    [InlineData("", "d c b a", 0, 3)]
    [InlineData("4", "4 b c d a", 1, 4)]
    [InlineData("4 6", "4 d c b a 6", 1, 4)]
    public void OneKeyMayHaveSeveralEntries(string others, string expected, int start, int end)
    {
        var dictionary = new IntKeyDictionary<string>();
        foreach (string other in others.Split(' ', StringSplitOptions.RemoveEmptyEntries)) dictionary.Add(int.Parse(other), other);
        foreach (string value in new[] { "a", "b", "c", "d" }) dictionary.AddMulti(5, value);
        Assert.Equal(expected, Values(dictionary));
        Assert.True(dictionary.GetMultiIndexes(5, out int first, out int last));
        Assert.Equal((start, end), (first, last));
        Assert.False(dictionary.GetMultiIndexes(3, out first, out last));
        Assert.Equal((-1, -1), (first, last));
    }

    private sealed class Watched : Dictionary<string, string>
    {
        public string Seen = "";

        /// <summary>
        /// Notes the entry before the base class takes it out, while the index is still valid.
        /// </summary>
        protected override void RemoveAt(int index)
        {
            Seen += $"{list.datas[index].key}={list.datas[index].value ?? "none"} ";
            base.RemoveAt(index);
        }
    }

    [Fact]
    public void APoppedValueIsOutOfReachOfTheRemoval()
    {
        var dictionary = new Watched { ["a"] = "1", ["b"] = "2" };
        Assert.Equal("1", dictionary.Pop("a"));
        dictionary.Remove("b");
        // Pop clears the value before it calls RemoveAt, so an override can't get at what the
        // caller now holds. Remove leaves the value for the override to see.
        Assert.Equal("a=none b=2 ", dictionary.Seen);
    }

    [Fact]
    public void LookUpsMakeNoGarbage()
    {
        var paths = new AsciiStringKeyDictionary<int>();
        var key = new AsciiString("xor/one/bgm/a");
        paths.Add(key, 1);
        var names = new Dictionary<string, int> { ["a"] = 1 };
        int found = 0;
        // Keys and dictionaries are made before this point, so that only the look-ups are
        // measured.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) found += paths[key] + names["a"];
        Assert.Equal((200, 0), (found, GC.GetAllocatedBytesForCurrentThread() - before));
    }
}
