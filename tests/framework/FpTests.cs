/*
 * Checks the arithmetic, rounding and text forms of Fp, a fixed-point number whose raw value is
 * the number times 2^14, so that 1 is 16384. Most expectations go through F, which reads a number
 * from text; exact ones compare the raw value.
 */
namespace FrameworkTests;

public class FpTests
{
    private static Fp F(string text) => (Fp)text;

    [Fact]
    public void Calculates()
    {
        Assert.Equal(F("3"), F("1.5") * F("2"));
        Assert.Equal(F("3.5"), F("7") / F("2"));
        // 16384 / 3 is 5461.33, and the rest is cut off.
        Assert.Equal(5461, (F("1") / F("3")).GetRaw());
        Assert.Equal(Fp.Zero, F("1") / Fp.Zero);
        // The remainder takes the sign of the dividend, and a zero divisor returns the dividend.
        Assert.Equal((F("-1"), F("1"), F("7")), (F("-7") % F("2"), F("7") % F("-2"), F("7") % Fp.Zero));
        Assert.Equal(Fp.MinValue, new Fp(1L << 49) / new Fp(-1)); // wraps, where the processor would stop the program
        // Lerp goes on past the end: factor 2 gives 20. It isn't clamped.
        Assert.Equal((F("5"), F("20")), (Fp.Lerp(Fp.Zero, F("10"), Fp.Half), Fp.Lerp(Fp.Zero, F("10"), F("2"))));
        Assert.Equal(F("3"), Fp.Clamp(F("5"), F("1"), F("3")));
    }

    /// <summary>
    /// Halves round upward: 2.5 becomes 3, but -2.5 becomes -2.
    /// </summary>
    [Theory]
    // number, floor, ceiling, rounded, toward zero, away from zero
    [InlineData("2.5", 2, 3, 3, 2, 3)]
    [InlineData("-2.5", -3, -2, -3, -2, -3)]
    [InlineData("-0.25", -1, 0, 0, 0, -1)]
    [InlineData("0.49", 0, 1, 0, 0, 1)]
    [InlineData("4", 4, 4, 4, 4, 4)]
    public void Rounds(string number, int floor, int ceiling, int rounded, int down, int up)
    {
        var v = F(number);
        Assert.Equal(floor, v.ToInt());
        Fp[] expected = [(Fp)floor, (Fp)ceiling, (Fp)rounded, (Fp)down, (Fp)up];
        Assert.Equal(expected, (Fp[])[Fp.Floor(v), Fp.Ceil(v), Fp.Round(v), Fp.RoundDown(v), Fp.RoundUp(v)]);
    }

    /// <summary>
    /// Reading stops at the first character that doesn't fit and keeps what it has. Digits beyond
    /// the precision are cut: -0.1 is -1638.4 raw and becomes -1638.
    /// </summary>
    [Theory]
    [InlineData("12.5", 204800)]
    [InlineData("-0.1", -1638)]
    [InlineData("12x", 12 << 14)]
    [InlineData("1.2.3", 19660)]
    [InlineData("5.", 5 << 14)]
    [InlineData("abc", 0)]
    [InlineData("-", 0)]
    [InlineData("", 0)]
    [InlineData("0.50000000000000000000000000000000000000000000000000000000000000000000001", 8192)]
    public void ReadsText(string text, long raw) => Assert.Equal(raw, F(text).GetRaw());

    [Fact]
    public void WritesExactlyAndReadsItAgain()
    {
        Assert.Equal("0.00006103515625", new Fp(1).ToString());
        Assert.Equal("-0.50006103515625", new Fp(-8193).ToString());
        Assert.Equal("-562949953421312", Fp.MinValue.ToString());
        var random = new Random(1);
        for (int i = 0; i < 1000; i++)
        {
            // The random shift gives large and small magnitudes of both signs.
            var v = new Fp(random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(60));
            Assert.Equal(v, F(v.ToString()));
        }
    }

    [Fact]
    public void ReadsAPartOfAHiddenText()
    {
        var hidden = new AsciiString(string.Concat("x-2.25x".Select(static c => (char)(c ^ 5))));
        Assert.Equal(F("-2.25"), hidden.ToFp(1, 5, 5));
    }
}
