/*
 * Checks the framework's text tools: lent builders, number parsing, readers over different kinds
 * of storage, named placeholders and a few bit, hash and scene helpers. Builders come from
 * Temporary and go back by a release that clears the caller's variable; several tests lean on
 * getting the same one again. VariousCodeReader reads bytes, strings and builders alike and feeds
 * UnsafeString, which lays the characters side by side.
 */
using System.Text;

namespace FrameworkTests;

public sealed class StringTests : TestWorld
{
    [Fact]
    public void TextBuildersAreLent()
    {
        StringBuilder none = null;
        // Null is allowed in both calls; the second then gives an empty text.
        Temporary.ReleaseStringBuilder(ref none);
        Assert.Equal("", Temporary.ToStringAndRelease(ref none));

        var sb = Temporary.GetStringBuilder("ab");
        sb.Append(new AsciiString("é")).Append('c', 5000);
        var same = sb;
        Assert.Equal("abé" + new string('c', 5000), Temporary.ToStringAndRelease(ref sb));
        Assert.Null(sb);
        sb = Temporary.GetStringBuilder();
        Assert.Same(same, sb);
        Assert.Equal(0, sb.Length);

        // Once it has grown it is in one piece: reading by index need not search.
        sb.Append('d', 5000);
        // Every chunk being 5000 long means there is just one. A StringBuilder in many chunks has
        // to walk through them for each index.
        foreach (var chunk in sb.GetChunks()) Assert.Equal(5000, chunk.Length);
        Temporary.ReleaseStringBuilder(ref sb);
    }

    [Fact]
    public void NumbersAreReadFromBuilders()
    {
        int index = 0;
        // The tuple is evaluated from left to right, so index is read after ParseInt has moved it
        // past "-12".
        Assert.Equal((-12, 3), (new StringBuilder("-12ab").ParseInt(ref index), index));
        index = 0;
        // A lone sign is consumed and gives 0; a start beyond the end gives 0 and leaves the index
        // where it was.
        Assert.Equal((0, 1), (new StringBuilder("-").ParseInt(ref index), index));
        index = 5;
        Assert.Equal((0, 5), (new StringBuilder("12").ParseInt(ref index), index));
        // ParseInt does not stop at its range but wraps: 9876543210 - 2 * 2^32 = 1286608618.
        Assert.Equal((9876543210, 9876543210 - (2L << 32)), (new StringBuilder("9876543210").ParseLong(), new StringBuilder("9876543210").ParseInt()));
    }

    [Fact]
    public void ReadersDontCareWhereCharactersLive()
    {
        var bytes = new VariousCodeReader([0x41, 0xC1]);
        // The indexer gives 0xC1 as a character, while GetByte answers 32, a space, for it.
        Assert.Equal(('A', (char)0xC1, 65, 32), (bytes[0], bytes[1], bytes.GetByte(0), bytes.GetByte(1)));
        bytes.xorValue = 1;
        // Each character is combined on reading: 0x41 ^ 1 is '@' and 0xC1 ^ 1 is 'À'.
        Assert.Equal("@À", bytes.ToString());

        var none = new VariousCodeReader { xorValue = 5 };
        // Beyond the end the result is a plain '\0', untouched by xorValue.
        Assert.Equal((0, '\0', null), (none.length, none.GetChar(3), none.ToString()));
        Assert.Equal("text", new VariousCodeReader("text", 1).ToString());

        var sb = new StringBuilder();
        var reader = new VariousCodeReader(new StringBuilder("abcdef"));
        reader.AppendTo(sb, 2);
        // The second number is an end and not a length: 2 up to 5 gives "cde".
        reader.AppendTo(sb, 2, 5);
        Assert.Equal(("cdefcde", "abcdef"), (sb.ToString(), reader.ToString()));

        var lent = Temporary.GetStringBuilder("x");
        reader = new VariousCodeReader(lent);
        // True hands the builder back to Temporary, which then lends it again.
        reader.Clear(true);
        Assert.Same(lent, Temporary.GetStringBuilder());
        Temporary.ReleaseStringBuilder(ref lent);
    }

    [Fact]
    public void CharactersSideBySideReuseTheirStorage()
    {
        var text = new UnsafeString();
        var abc = new VariousCodeReader(new StringBuilder("abc"));
        Assert.Equal("abc", text.Get(abc).ToString());
        // The longest text comes first, so the storage has grown and the ten short ones below need
        // no memory. Counting this thread alone keeps tests on others out of it.
        Assert.Equal(300, text.Get(new VariousCodeReader(new string('x', 300))).Length);
        long before = System.GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) text.Get(abc);
        Assert.Equal(before, System.GC.GetAllocatedBytesForCurrentThread());
        // Nothing of the 300 characters may show behind the shorter text.
        Assert.Equal("abc", text.Get(abc).ToString());
    }

    private sealed class Names : StringNamedFormat.IConverter
    {
        public StringBuilder FormatNameToString(StringBuilder name, StringBuilder option, out bool returnStrToPool)
        {
            // Leaves it to the formatter to give the returned builder back to the pool.
            returnStrToPool = true;
            // Null means an unknown name, which is then written without its braces and option; an
            // empty builder writes nothing.
            return name.ToString() switch
            {
                "name" => Temporary.GetStringBuilder("World"),
                "again" => Temporary.GetStringBuilder("{name}"),
                "nothing" => Temporary.GetStringBuilder(),
                "who" => Temporary.GetStringBuilder(option is null ? "?" : $"<{option}>"),
                _ => null,
            };
        }
    }

    /// <summary>
    /// "{{" stands for one brace, and an unclosed brace stays as it is. An option begins after the
    /// first colon, so "P5:2" is handed over whole. What a name is replaced by is not searched
    /// again, hence "{name}" from "{again}".
    /// </summary>
    [Theory]
    [InlineData("Hello {name}!", "Hello World!")]
    [InlineData("{name}{name}", "WorldWorld")]
    [InlineData("{{name}}", "{name}}")]
    [InlineData("a {x", "a {x")]
    [InlineData("{who:P5:2}{who}", "<P5:2>?")]
    [InlineData("a{nothing}b{unknown:3}", "abunknown")]
    [InlineData("{again}", "{name}")]
    [InlineData("{a {b}", "a {b")]
    [InlineData("", "")]
    public void NamedPlaceholdersAreFilledIn(string text, string expected)
    {
        Assert.Equal(expected, StringNamedFormat.NamedFormat(new StringBuilder(text), new Names()).ToString());
        // Without a converter the text comes back unchanged, doubled braces included.
        Assert.Equal(text, StringNamedFormat.NamedFormat(new StringBuilder(text)).ToString());
    }

    [Fact]
    public void SmallHelpers()
    {
        var sb = new StringBuilder();
        sb.AppendHash128("a");
        sb.AppendHash128(new AsciiString("a"));
        Assert.Equal((64, sb.ToString(0, 32)), (sb.Length, sb.ToString(32, 32)));
        // The digits start with the lowest byte of the hash, so the number is turned round before
        // it is compared.
        Assert.Equal($"{System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(Hash.GetHashCode("a", 0)):x8}", sb.ToString(0, 8));

        int bits = 8;
        // The index wraps at 32, so 35 means bit 3, which 8 already has. The result tells whether
        // the value changed.
        Assert.False(Utility.SetBit(ref bits, 35, true));
        Assert.True(Utility.SetBit(ref bits, 35, false));
        Assert.Equal(0, bits);
        long wide = 0;
        Assert.True(Utility.SetBit(ref wide, 63, true));
        Assert.Equal(long.MinValue, wide);
        Assert.Equal((2147483648, 1), (Utility.ReverseBits(1u), Utility.ReverseBits(int.MinValue)));
        // The vector's y becomes z, and the argument fills y.
        Assert.Equal(new Vector3(1, 5, 2), new Vector2(1, 2).ToVector3z(5));
    }

    [Fact]
    public void ADirectChildIsFoundFirst()
    {
        var root = new SceneObject("root").Transform;
        Transform Child(Transform parent, string name)
        {
            var child = new SceneObject(name).Transform;
            child.SetParent(parent, keepWorld: false);
            return child;
        }
        var first = Child(root, "first");
        var deep = Child(Child(first, "x"), "a");
        Child(Child(root, "second"), "a");
        // The search goes down one branch before the next: root/first/x/a wins over root/second/a,
        // which is less deep.
        Assert.Equal(deep, root.FindDeep("a"));
        var near = Child(root, "a");
        // A direct child comes before both, although it was added last.
        Assert.Equal(near, root.FindDeep("a"));
        Assert.True(root.FindDeep("b") == null);
    }
}
