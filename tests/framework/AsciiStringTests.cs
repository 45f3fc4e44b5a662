/*
 * Pins down AsciiString, a text value with room for 64 characters that is changed in place. The
 * tests cover what happens at that limit, how numbers are written and read, and how searches and
 * edits behave. Equality and hash depend on the buffer beyond the length too, so operations that
 * shorten a text have to leave zeros behind it.
 */
namespace FrameworkTests;

public sealed class AsciiStringTests
{
    [Fact]
    public void WhatDoesNotFitIsDropped()
    {
        string seventy = string.Concat(Enumerable.Range(0, 70).Select(i => (char)('0' + i % 10)));
        var text = new AsciiString(seventy);
        Assert.Equal((64, seventy[..64]), (text.length, text.ToString()));
        text.Append("");
        Assert.Equal(64, text.length);
        // A null string empties the text, whereas the empty string above leaves it as it was.
        text.Append((string)null);
        Assert.True(text.isEmpty);
        Assert.True(text.Equals(AsciiString.empty));
        // Only the low bits of a character are kept: 0x141 becomes 0x41, which is 'A'.
        text.Append((char)0x141);
        Assert.Equal("A", text.ToString());

        // A count of -1 takes the rest of the array, so 70 bytes from 10 on give 60. Zero bytes
        // count towards the length. A rest of 63 is taken whole, and one of 64 leaves the text
        // empty.
        var bytes = new byte[70];
        Assert.Equal(63, Length(bytes[..63], 0));
        Assert.Equal(0, Length(bytes[..64], 0));
        Assert.Equal(60, Length(bytes, 10));
        static int Length(byte[] bytes, int start)
        {
            var text = new AsciiString();
            text.Append(bytes, start, -1);
            return text.length;
        }
    }

    [Fact]
    public void NumbersArePadded()
    {
        // The width counts digits without the sign, and longer numbers are not cut. Unsigned
        // values are written in hexadecimal, so 171 becomes "ab".
        Assert.Equal("-005", new AsciiString(-5, 3, '0').ToString());
        Assert.Equal("0", new AsciiString(0, 0, '0').ToString());
        Assert.Equal("1234", new AsciiString(1234, 2, '0').ToString());
        Assert.Equal("-2147483648", new AsciiString(int.MinValue, 0, '0').ToString());
        Assert.Equal("00ab", new AsciiString(171u, 4, '0').ToString());
        Assert.Equal("ffffffff", new AsciiString(uint.MaxValue, 8, '0').ToString());
        Assert.Equal(64, new AsciiString(1, 100, ' ').length);
    }

    [Fact]
    public void EqualityAndHashReadTheWholeBuffer()
    {
        new AsciiString("abc").Substring(0, 2, out var part);
        var ab = new AsciiString("ab");
        Assert.True(part.Equals(in ab));
        Assert.Equal(ab.GetHashCode(), part.GetHashCode());
        Assert.True(part.Equals("ab"));
        // Writes behind the length of 2. The text still reads "ab" but is no longer equal, while a
        // copy takes over only the first two characters and is equal again.
        ab[5] = 'x';
        Assert.False(part.Equals(in ab));
        Assert.True(part.Equals(new AsciiString(in ab)));
        // The hash reads four characters as one little-endian number: "abcd" is 0x64636261, or
        // 1684234849.
        Assert.Equal((1684234849, 0), (new AsciiString("abcd").GetHashCode(), AsciiString.empty.GetHashCode()));
        Assert.Equal((false, '\0'), (ab.Set(64, 1), ab[-1]));

        var own = new AsciiString("abcdef");
        // Source and target are the same variable here, so each operation must read its input
        // before overwriting it.
        own.Substring(2, 3, out own);
        Assert.Equal("cde", own.ToString());
        own.Append(in own);
        own.AppendReverse(in own);
        Assert.Equal("cdecdeedcedc", own.ToString());
    }

    [Fact]
    public void SearchesAndEdits()
    {
        var path = new AsciiString("xor/one/bgm/a");
        Assert.Equal((3, 11, 11, -1), (path.IndexOf('/'), path.IndexOf('/', 8), path.LastIndexOf('/'), path.IndexOf('/', 13)));
        Assert.True(path.StartsWith("xor/"));
        Assert.True(path.StartsWith(new AsciiString("xor")));
        // An empty prefix does not match, unlike with string.StartsWith.
        Assert.False(path.StartsWith(""));
        Assert.False(path.StartsWith(AsciiString.empty));
        Assert.False(path.StartsWith("xor/one/bgm/ab"));
        Assert.False(path.HasUpperCase());
        path.ToUpper();
        path.Replace('/', '_');
        Assert.True(path.HasUpperCase());
        Assert.Equal("XOR_ONE_BGM_A", path.ToString());
        path.ToLower();
        Assert.Equal("xor_one_bgm_a", path.ToString());
    }

    /// <summary>
    /// Reading stops at the first character that is not a digit. Too large a number wraps around:
    /// 2147483648 becomes int.MinValue.
    /// </summary>
    [Theory]
    [InlineData("+12x3", 12)]
    [InlineData("-", 0)]
    [InlineData("2147483648", int.MinValue)]
    [InlineData("-7", -7)]
    public void ReadsWholeNumbers(string text, int expected) => Assert.Equal(expected, new AsciiString(text).ToInt());

    /// <summary>
    /// A leading plus is not accepted here and gives 0, unlike in ToInt. A huge exponent must
    /// neither hang nor turn a zero into something else.
    /// </summary>
    [Theory]
    [InlineData("-1.5e2", -150)]
    [InlineData("2.5E-1", 0.25)]
    [InlineData("+1", 0)]
    [InlineData("12abc", 12)]
    [InlineData("1.2.3", 1.2)]
    [InlineData("1e2000000000", float.PositiveInfinity)]
    [InlineData("0e2000000000", 0)]
    public void ReadsFractions(string text, float expected) => Assert.Equal(expected, new AsciiString(text).ToFloat());
}
