/*
 * Checks how rich text marks are parsed, broken into lines, drawn and clicked. The constructor
 * puts a 600 by 200 text on a canvas and makes the test class its listener, so that callbacks land
 * in told, which the tests compare in order. Parse calls the parser directly and flattens its
 * lists into one string, while Quads rebuilds the mesh and measures what is drawn. Tests that
 * depend on time set Content and settings first, then step Runtime.Frame and read the quads
 * between the steps.
 */
using System.Text;

namespace FrameworkTests.UI;

public sealed class RichTextTests : TestWorld, RichText.IEventListener
{
    private readonly Canvas canvas;
    private readonly RichText text;
    private readonly List<string> told = [];

    public RichTextTests()
    {
        canvas = new SceneObject("canvas").Add<Canvas>();
        text = new SceneObject("text").Add<RichText>();
        text.Transform.SetParent(canvas.Transform, keepWorld: false);
        text.UITransform.Size = new Vector2(600, 200);
        text.FontSize = 30;
        text.eventListener = this;
    }

    void RichText.IEventListener.OnComplete(RichText text) => told.Add("complete");
    void RichText.IEventListener.OnLinkClick(RichText text, RichText.StringSegment link) => told.Add("click " + link);
    /// <summary>
    /// Answers for a ruby mark without a value. The gloss is made from the words under the tag, so
    /// an empty ruby mark around ab is read back as AB.
    /// </summary>
    void RichText.IEventListener.RequestRubyCharacters(RichText text, ref RichText.Tag tag, Quoll.Collections.List<RichText.TextSegment> segments) =>
        tag.value = new RichText.StringSegment(tag.ToString(segments).ToUpperInvariant());

    /// <summary>The parser's result: the shown text, then each tag with its value and its words.</summary>
    private string Parse(string raw, out int count)
    {
        // The raw string reaches the parser through the component, so Content has to be set before
        // the call.
        text.Content = raw;
        Quoll.Collections.List<RichText.TextSegment> segments = new();
        Quoll.Collections.List<RichText.Tag> tags = new();
        Quoll.Collections.List<RichText.Style> styles = new();
        var shown = new StringBuilder();
        count = RichTextPaser.Parse(text, segments, tags, styles, shown);
        // A tag finds its words through the segment list that the same parse filled, so the two
        // must be read together.
        foreach (var tag in tags) shown.Append($" | {tag.name} {tag.value} {tag.ToString(segments)}");
        foreach (var style in styles) shown.Append($" | {style.color.R:X2}{style.color.G:X2}{style.color.B:X2} {style.fontSize} {style.fontStyle}");
        return shown.ToString();
    }

    private string Parse(string raw) => Parse(raw, out _);

    /// <summary>
    /// The count leaves out marks and line ends: the row with a, two line ends and b gives 2. Link,
    /// ruby and width marks are taken out of the text, while colour, size, b and i marks stay in it
    /// and yield styles. A link inside an open link is dropped, so the first closing mark ends link
    /// 1 after ab. In a text 600 wide, the widths 601 and NaN leave no tag, but 90 does.
    /// </summary>
    [Theory]
    [InlineData("a<ruby=xyz>bc</ruby>d", 4, "abcd | ruby xyz bc")]
    [InlineData("<color=#FF0000>red</color>", 3, "<color=#FF0000>red</color> | FF0000 30 Normal")]
    [InlineData("<b>x</b><i>y</i>", 2, "<b>x</b><i>y</i> | FFFFFF 30 Bold | FFFFFF 30 Italic")]
    [InlineData("<size=12><b>x</b><i>y</i></size>", 2, "<size=12><b>x</b><i>y</i></size> | FFFFFF 12 Normal | FFFFFF 12 Bold | FFFFFF 12 Italic")]
    [InlineData("<link=1>a<link=2>b</link>c</link>", 3, "abc | link 1 ab")]
    [InlineData("<ruby=x>ab</>c", 3, "abc")]
    [InlineData("<ruby>ab</ruby>", 2, "ab | ruby AB ab")]
    [InlineData("a<what=1>b</what>c", 3, "abc")]
    [InlineData("a<b", 1, "a")]
    [InlineData("a\r\n<link=1>\nb</link>", 2, "a\r\n\nb | link 1 \nb")]
    [InlineData("</b>a</link></width><link=1></link>", 1, "</b>a | link 1 ")]
    [InlineData("<width=NaN>a</width><width=601>b</width><width=90>c</width>", 3, "abc | width 90 c")]
    [InlineData("<size=0>a</size>", 1, "<size=0>a</size> | FFFFFF 0 Normal")]
    [InlineData("", 0, "")]
    public void MarksAreReadAndTakenOut(string raw, int count, string expected)
    {
        Assert.Equal(expected, Parse(raw, out int counted));
        Assert.Equal(count, counted);
        // The component also has to take the same marks through a frame of its own.
        Runtime.Frame();
    }

    /// <summary>The rectangle is as wide as the given line, but for what the layout tolerates. Line ends are shown as slashes.</summary>
    [Theory]
    [InlineData("aa bbcc", "aa bb<ruby=x>cc</ruby>", "aa bbcc")]
    [InlineData("aa bb", "aa bb<ruby=x>cc</ruby>", "aa bb/cc")]
    [InlineData("aa bbc", "aa bb<ruby=x>cc</ruby>", "aa bb/cc")]
    [InlineData("aa", "<ruby=x>ccccccc</ruby>", "ccccccc")]
    [InlineData("aa bb", "aa <width=30>b</width> bbbb", "aa b /bbbb")]
    [InlineData("ああああ", "あああ「ああ", "あああ/「ああ")]
    [InlineData("ああああ", "ああああ。あ", "あああ/あ。あ")]
    [InlineData("ああ", "。。。。。。", "。。。。。。")]
    [InlineData("ああ", "あ\n。。。。", "あ/。。。。")]
    public void LinesBreakWhereTheLayoutAloneWouldNot(string line, string raw, string expected)
    {
        // The Japanese rows alone turn hyphenation on, as their first sign lies behind z. There an
        // opening bracket may not end a line and a full stop may not begin one. With four signs to
        // a line, a stop in fifth place takes the sign before it along, which gives あああ/あ。あ. A row
        // of stops offers no such place and stays whole.
        text.settings.hyphenation = line[0] > 'z';
        text.Wraps = false;
        text.Content = line;
        text.UITransform.Size = new Vector2(text.PreferredWidth - 0.1f, 200);
        text.Wraps = true;
        // Cuts off the tags that Parse appends, so that the shown text remains.
        Assert.Equal(expected, Parse(raw).Split(" | ")[0].Replace('\n', '/'));
    }

    /// <summary>The quads in their order: left, right and lower edge.</summary>
    private (float Left, float Right, float Bottom)[] Quads()
    {
        // Rebuilds the mesh without Runtime.Frame, so looking at a text that writes itself does
        // not step it. The vertices are cut at VertexCount and copied, four to a quad.
        text.SetVerticesDirty();
        Canvas.UpdateAll();
        var corners = canvas.Drawing.Vertices.AsSpan(0, canvas.Drawing.VertexCount).ToArray();
        return [.. corners.Chunk(4).Select(quad => (quad.Min(v => v.Position.X), quad.Max(v => v.Position.X), quad.Min(v => v.Position.Y)))];
    }

    [Fact]
    public void WidthsSpreadTheirWordsAndPushTheRest()
    {
        text.Content = "HH HHH";
        Runtime.Frame();
        var plain = Quads();
        // The space has no quad, so plain[2] is the third H. The mark asks for 30 more than HH H
        // needs, shared by the three gaps between its four signs: the second H moves by 10, the
        // space by 20, the third H by 30, and the two H behind the mark are pushed by the full 30.
        text.Content = $"<width={plain[2].Right - plain[0].Left + 30}>HH H</width>HH";
        Runtime.Frame();
        // Fills the mesh several times, which must not move anything twice.
        Quads();
        Assert.Equal([0, 10, 30, 30, 30], Quads().Zip(plain, (now, before) => MathF.Round(now.Left - before.Left)));
    }

    [Theory]
    [InlineData("iii")]
    [InlineData("MMMMMMMMMMMM")]
    public void GlossesStandOverTheMiddleOfTheirWords(string gloss)
    {
        text.Content = $"A B<ruby={gloss}>HHH</ruby>C";
        Runtime.Frame();
        var quads = Quads();
        // Quads 0 and 1 are A and B, 2 to 4 the word, 5 is C, and the gloss comes after all of
        // them.
        var (word, above) = (quads[2..5], quads[6..]);
        Assert.Equal(gloss.Length, above.Length);
        // Left plus right is twice the middle, so the tolerance of 3 lets the middles differ by
        // 1.5.
        Assert.Equal(word[0].Left + word[2].Right, above[0].Left + above[^1].Right, 3f);
        Assert.Equal(gloss[0] == 'M', above[0].Left < word[0].Left);
        Assert.All(above, glyph => Assert.True(glyph.Bottom > word[0].Bottom + 15));
        var gaps = above.Skip(1).Zip(above, (next, last) => next.Left - last.Right);
        Assert.True(gaps.Max() - gaps.Min() <= 1);
    }

    /// <summary>
    /// Sends a click straight to the text. The x is counted from the middle of the canvas and up
    /// from the middle of the text's rectangle.
    /// </summary>
    private void Click(float x, float up = 0)
    {
        var at = canvas.UITransform.Rect.Size / 2 + new Vector2(x, text.CalculateTextRect().Center.Y + up);
        text.OnPointerClick(new PointerData(0) { Position = at, PressPosition = at });
    }

    [Fact]
    public void LinksAreFoundWhereTheyAreDrawn()
    {
        text.settings.timePerCharacter = 1;
        text.Content = "a b c <link=first>HHH</link> <link=second>HH HH</link>";
        Runtime.Frame();
        // The text is still being written here, so a click tells nothing.
        Click(0);
        Assert.Empty(told);

        text.ShowImmediately();
        // The second call has nothing left to show and must not tell completion again.
        text.ShowImmediately();
        var quads = Quads();
        // Quads 3 to 5 are HHH, 6 to 9 are HH HH, and 0 is the a outside both links, whose click
        // must not be told.
        Click(quads[4].Left);
        Click(quads[8].Left);
        Click(quads[0].Left);
        Assert.Equal(["complete", "click first", "click second"], told);
        // Three single letters, seven H and three underline quads for each of the two links make
        // 16. The underlines follow the signs, the first one at 10 to 12.
        Assert.Equal(3 + 7 + 2 * 3, quads.Length);
        Assert.Equal((quads[3].Left, quads[5].Right), (quads[10].Left, quads[12].Right), (a, b) => MathF.Abs(a.Left - b.Left) < 3 && a.Right == b.Right);

        // Over two lines there are two of them, with a gap.
        text.settings.disableLinkUnderline = true;
        text.ForceUpdateText("<link=x>HH\nHH</link>");
        text.ShowImmediately();
        Assert.Equal(4, Quads().Length);
        told.Clear();
        foreach (int up in new[] { -20, 0, 20 }) Click(Quads()[0].Left, up);
        Assert.Equal(["click x", "click x"], told);
    }

    [Fact]
    public void TheTextWritesItself()
    {
        text.settings.timePerCharacter = 0.05f;
        text.Content = "ab <ruby=x>cdef</ruby>ghi";
        // Steps in hundredths of a second and counts the quads. The 0.001 absorbs rounding in the
        // sum, so 0.05 gives five frames and not six.
        int Shown(float seconds)
        {
            for (float t = 0; t < seconds - 0.001f; t += 0.01f) Runtime.Frame(0.01f);
            return Quads().Length;
        }
        Assert.Empty(Quads());
        Assert.Equal(5, Shown(0.26f));
        text.Pause();
        Assert.Equal(5, Shown(1));
        // Setting the same text again must keep the progress: the next step shows the sixth sign
        // and does not begin anew.
        text.Content = "ab <ruby=x>cdef</ruby>ghi";
        text.Resume();
        // The gloss comes together with the last character under it.
        Assert.Equal(6 + 1, Shown(0.05f));
        Assert.Equal(9 + 1, Shown(0.2f));
        // All nine signs and the gloss stand already, yet completion is told only within the next
        // 0.03 seconds.
        Assert.Empty(told);
        Shown(0.03f);
        Assert.Equal(["complete"], told);

        text.Restart();
        Assert.Equal(1, Shown(0.04f));
        text.ForceUpdateText("x");
        Assert.Empty(Quads());
        // Without a time per character everything is there at once.
        text.settings.timePerCharacter = 0;
        text.Content = "now";
        Assert.Equal(3, Quads().Length);
        Runtime.Frame();
        // The restarted run and the forced x were both cut short without a completion, so the
        // second one belongs to the last text.
        Assert.Equal(["complete", "complete"], told);
    }

    [Fact]
    public void BuildersAndOtherWidthsAreParsedAnew()
    {
        var builder = Temporary.GetStringBuilder("<link=7>abc</link>");
        Assert.True(text.SetText(ref builder));
        Runtime.Frame();
        // Three signs and the three quads of the link's underline.
        Assert.Equal(6, Quads().Length);
        text.Content = "";
        Runtime.Frame();
        Assert.Empty(Quads());

        text.Content = "aaaa<ruby=x>bbbb</ruby>";
        Runtime.Frame();
        float line = Quads()[0].Bottom;
        // No new text is set: the change of size alone must bring a new parse, which moves the
        // first b, quad 4, to a lower line.
        text.UITransform.Size = new Vector2(100, 200);
        Assert.True(Quads()[4].Bottom < line - 20);
    }
}
