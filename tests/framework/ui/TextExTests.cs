/*
 * Checks the extras that TextEx adds to plain text: spacing, shadow, outline, gradient, text from
 * string builders and a substitute for bold faces. The constructor sets up ABC at size 30 on a
 * canvas. Most tests call Lefts before and after a change and compare the left edges, since every
 * effect shows up as moved or added quads. Lefts marks the mesh dirty and runs a frame, so the
 * drawing is current when vertices are read after it.
 */
namespace FrameworkTests.UI;

public sealed class TextExTests : TestWorld
{
    private readonly Canvas canvas;
    private readonly TextEx text;

    public TextExTests()
    {
        canvas = new SceneObject("canvas").Add<Canvas>();
        text = new SceneObject("text").Add<TextEx>();
        text.Transform.SetParent(canvas.Transform, keepWorld: false);
        text.UITransform.Size = new Vector2(400, 100);
        text.FontSize = 30;
        text.Content = "ABC";
    }

    /// <summary>Left edges of everything that is drawn, in its order.</summary>
    private float[] Lefts()
    {
        text.SetVerticesDirty();
        Runtime.Frame();
        var drawing = canvas.Drawing;
        return [.. Enumerable.Range(0, drawing.VertexCount / 4).Select(i => Enumerable.Range(i * 4, 4).Min(v => drawing.Vertices[v].Position.X))];
    }

    [Theory]
    [InlineData(TextAnchor.UpperLeft, 0, 3, 6)]
    [InlineData(TextAnchor.UpperCenter, -3, 0, 3)]
    [InlineData(TextAnchor.UpperRight, -6, -3, 0)]
    public void SpacingMovesSignsApartFromTheirAnchor(TextAnchor alignment, float a, float b, float c)
    {
        // At font size 30 a spacing of 10 comes to 3 units for each gap. The signs spread by 0, 3
        // and 6 from the left, around the middle sign when centred, or back from the right edge.
        // ABC has two gaps, so its preferred width grows by 6.
        text.Alignment = alignment;
        float width = text.PreferredWidth;
        float[] before = Lefts();
        (text.enableCharSpacing, text.charSpacing) = (true, 10);
        float[] moved = [.. Lefts().Zip(before, (after, start) => after - start)];
        Assert.Equal([a, b, c], moved.Select(x => MathF.Round(x, 2)));
        Assert.Equal(6, text.PreferredWidth - width, 0.01f);
    }

    [Fact]
    public void ShadowsAndOutlinesAreDrawnFirst()
    {
        float[] before = Lefts();
        text.enableShadow = true;
        text.shadowDisrance = new Vector2(5, -2);
        text.shadowColor = Color.Black;
        (text.enableOutline, text.outlineDisrance) = (true, new Vector2(2, 2));
        text.Color = Color.White.WithAlpha(0.5f);
        float[] after = Lefts();
        // Six copies of the three signs: one shadow, four for the outline, and the text itself.
        // The shadow comes first, moved by 5, and the unmoved text last, so that it covers the
        // others.
        Assert.Equal(3 * 6, after.Length);
        Assert.Equal(before[0] + 5, after[0], 0.01f);
        Assert.Equal(before, after[^3..]);
        // They fade with the text.
        Assert.Equal(128, canvas.Drawing.Vertices[0].Color.A);
    }

    [Fact]
    public void TheGradientColoursTheLowerEdge()
    {
        text.enableGradient = true;
        text.gradientColor = Color.Black;
        text.Color = Color.White;
        // Called just to rebuild the mesh with the new colours.
        Lefts();
        var corners = canvas.Drawing.Vertices.Take(4).ToArray();
        float middle = corners.Average(v => v.Position.Y);
        Assert.All(corners, v => Assert.Equal(v.Position.Y < middle ? 0 : 255, v.Color.R));
    }

    [Fact]
    public void BuildersAreTakenOverOrGivenBack()
    {
        var builder = Temporary.GetStringBuilder("12:34");
        // SetText takes the builder over and clears the caller's variable in either case. It
        // returns true when the text changes and false when it is the same. Content stays empty
        // meanwhile, so the length has to come from textLength.
        Assert.True(text.SetText(ref builder));
        Assert.Null(builder);
        Assert.Equal((5, ""), (text.textLength, text.Content));
        Assert.Equal(5, Lefts().Length);
        float width = text.PreferredWidth;

        var same = Temporary.GetStringBuilder("12:34");
        Assert.False(text.SetText(ref same));
        Assert.Null(same);

        text.Content = "12:34";
        // The same signs must measure the same as a string and as a builder.
        Assert.Equal(width, text.PreferredWidth);
        text.Content = "";
        Assert.Empty(Lefts());
    }

    [Fact]
    public void ClockTextsCostNoGarbage()
    {
        long Run()
        {
            long start = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 50; i++)
            {
                var time = Temporary.GetStringBuilder().Append(i % 10).Append(':').Append(i % 7);
                text.SetText(ref time);
                Runtime.Frame();
            }
            return GC.GetAllocatedBytesForCurrentThread() - start;
        }
        // The first run lets caches and buffers grow; the second repeats the same texts and must
        // allocate nothing.
        Run();
        Assert.Equal(0, Run());
    }

    [Fact]
    public void WithoutABoldFaceSignsAreDrawnTwice()
    {
        var info = new FontInfo.ParaBold { font = text.Font, sizeS = 10, offsetS = 1, sizeL = 30, offsetL = 2 };
        // The offset follows the line through size 10 with 1 and size 30 with 2, a slope of 0.05.
        // Size 20 gives 1.5 and size 0 gives 0.5; above 30 it stays at 2, and at -20 the line's
        // -0.5 is raised to 0.
        Assert.Equal((1.5f, 2f, 0.5f), (info.GetOffset(20), info.GetOffset(40), info.GetOffset(0)));
        Assert.Equal(0, info.GetOffset(-20));

        float[] before = Lefts();
        FontInfo.current = new FontInfo { paraBolds = [info] };
        try
        {
            text.FontStyle = FontStyle.Bold;
            text.ApplyFontInfo();
            float[] after = Lefts();
            Assert.Equal(6, after.Length);
            // At size 30 the offset is 2, so the two copies stand 1 to the right and 1 to the left
            // of the plain sign.
            Assert.Equal((before[0] + 1, before[0] - 1), (after[0], after[3]));
        }
        finally
        {
            // The font info is static and would otherwise reach into other tests.
            FontInfo.current = null;
        }
    }
}
