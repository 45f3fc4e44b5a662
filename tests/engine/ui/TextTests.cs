/*
 * Checks how TextGenerator lays out text: where lines break, which characters get vertices, and
 * how measured sizes agree with generated ones. Most tests vary the record from Settings and pass
 * it either to Generate, whose results are then read from the one shared generator, or to the
 * GetPreferred methods, which return a size directly. The last test goes through a Text under a
 * Canvas instead, and so needs a frame to run before the generator holds anything to read.
 */
namespace EngineTests;

public sealed class TextTests : IDisposable
{
    private readonly TextGenerator generator = new();

    public TextTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    private static TextSettings Settings(float width = 200, float height = 100) =>
        new() { Font = Font.Standard, Size = 20, Rect = new Vector2(width, height), Wraps = true, RichText = true };

    /// <summary>
    /// Cuts the source at each line's First, so a line break stays at the end of the line it
    /// closes. "one\ntwo\n" therefore gives three pieces, the last one empty.
    /// </summary>
    private string Lines(string text, TextSettings settings)
    {
        generator.Generate(text, settings);
        var lines = new string[generator.Lines.Length];
        for (int i = 0; i < lines.Length; i++)
            lines[i] = text[generator.Lines[i].First..(i + 1 < lines.Length ? generator.Lines[i + 1].First : text.Length)];
        return string.Join("|", lines);
    }

    /// <summary>
    /// At width 170 and size 20 eight Japanese characters fit on a line. In the second Japanese
    /// text the comma would open the next line, so the character before it moves down too and only
    /// seven stay. A word with no place to break is cut where the width runs out.
    /// </summary>
    [Theory]
    [InlineData("The raft must be ready by noon", "The raft must be |ready by noon")]
    [InlineData("one\ntwo\n", "one\n|two\n|")]
    [InlineData("Donaudampfschifffahrtsgesellschaft", "Donaudampfschif|ffahrtsgesellscha|ft")]
    [InlineData("潮が満ちる正午までに、急いで", "潮が満ちる正午ま|でに、急いで")]
    [InlineData("潮が満ちる正午と、急いで", "潮が満ちる正午|と、急いで")]
    [InlineData("", "")]
    public void LinesBreakWhereReadersExpectIt(string text, string lines) => Assert.Equal(lines, Lines(text, Settings(170)));

    [Fact]
    public void EveryCharacterWithAWidthHasFourCorners()
    {
        const string text = "a <b>b</b>\nc";
        generator.Generate(text, Settings() with { ScaleFactor = 2 });
        // Tags and line breaks keep their entries, so indexes match the source, and one more entry
        // follows the last character: 12 + 1 = 13.
        Assert.Equal(text.Length + 1, generator.Characters.Length);
        string seen = "";
        for (int i = 0; i < text.Length; i++)
            if (generator.Characters[i].Width > 0) seen += text[i];
        Assert.Equal("a bc", seen);
        Assert.Equal(4 * 4, generator.Vertices.Length);
        // The space is the second character with a width, so it owns vertices 4 to 7. They exist
        // but fall on one point.
        var blank = generator.Vertices[4..8];
        Assert.Equal(blank[1].Position, blank[0].Position);
        Assert.Equal(blank[2].Position, blank[1].Position);
        // Corners run from upper left to upper right to lower right, with y growing upwards.
        var a = generator.Vertices[..4];
        Assert.True(a[0].Position.X < a[1].Position.X);
        Assert.Equal(a[2].Position.X, a[1].Position.X);
        Assert.True(a[2].Position.Y < a[1].Position.Y);
    }

    [Fact]
    public void BracketsInANameAreLetters()
    {
        float Width(string text, bool isRich) => generator.GetPreferredWidth(text, Settings() with { RichText = isRich });
        Assert.Equal(Width("<b>x</b> 1<2", false), Width(TextMarkup.Escape("<b>x</b> 1<2"), true), 0.01f);
        // The tag repeats the size already set, so only the escaped brackets could change the
        // width.
        Assert.Equal(Width("a</b>", false), Width($"<size=20>{TextMarkup.Escape("a</b>")}</size>", true), 0.01f);
    }

    [Fact]
    public void ANumberThatCountsStandsStill()
    {
        float Width(string text, bool even) => generator.GetPreferredWidth(text, Settings() with { EvenDigits = even });
        Assert.NotEqual(Width("01:11", false), Width("02:38", false), 0.5f);
        Assert.Equal(Width("01:11", true), Width("02:38", true), 0.01f);
    }

    [Fact]
    public void WhatWasMeasuredFits()
    {
        foreach (string text in new[] { "Marisol's crew", "W", "潮が満ちる", "Take <size=40>two</size> logs" })
        {
            var settings = Settings();
            // The height depends on the width at which lines wrap, so the width is measured first
            // and passed in.
            float width = generator.GetPreferredWidth(text, settings), height = generator.GetPreferredHeight(text, settings with { Rect = new Vector2(width, 0) });
            Assert.Single(Lines(text, Settings(width, height)).Split('|'));
            Assert.Equal(height, generator.Extents.Height, 0.01f);
        }
    }

    [Fact]
    public void BestFitFindsTheLargestSizeAtWhichAllFits()
    {
        var settings = Settings(200, 60) with { BestFit = true, MinSize = 8, MaxSize = 60 };
        generator.Generate("The raft must be ready by noon", settings);
        float size = generator.UsedSize;
        Assert.InRange(size, 16, 30);
        Assert.True(generator.Extents.Height <= 60);
        // One size larger must overflow, which proves that the size found is the largest and not
        // just one that fits.
        generator.Generate("The raft must be ready by noon", settings with { BestFit = false, Size = size + 1 });
        Assert.True(generator.Extents.Height > 60);
        // A line of size 20 is about 24.2 high, or 1.21 per unit of size. Size 49 gives 59.29 and
        // size 50 gives 60.5, which is more than 60.
        generator.Generate("No", settings);
        Assert.Equal(49, generator.UsedSize);
    }

    /// <summary>
    /// In the lower right the text rests on y = 0, so its top equals the height of one line.
    /// </summary>
    [Theory]
    [InlineData(TextAnchor.UpperLeft, 0, 100)]
    [InlineData(TextAnchor.LowerRight, 200, 24.2f)]
    public void TheAnchorSaysWhereTheTextLies(TextAnchor anchor, float edge, float top)
    {
        generator.Generate("Noon", Settings() with { Alignment = anchor });
        Assert.Equal(edge, edge == 0 ? generator.Extents.XMin : generator.Extents.XMax, 0.01f);
        Assert.Equal(top, generator.Extents.YMax, 1f);
    }

    [Fact]
    public void TextsFollowTheScaleOfTheirCanvas()
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        var text = new SceneObject("text").Add<Text>();
        text.Transform.SetParent(canvas.Transform, keepWorld: false);
        text.Content = "Noon";
        float width = text.PreferredWidth;
        foreach (int scale in new[] { 2, 3 })
        {
            canvas.ScaleFactor = scale;
            // The preferred width stays in canvas units, while the generator works in scaled ones
            // and follows only after a frame.
            Assert.Equal(width, text.PreferredWidth, 0.01f);
            Runtime.Frame();
            Assert.Equal(width * scale, text.Generator.Extents.Width, 0.01f);
        }
    }
}
