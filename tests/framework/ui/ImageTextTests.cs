/*
 * Checks a text that is put together from one image per character, by the places where these
 * images end up. The constructor makes a text area of 100 by 80 around the origin and a font of
 * three digits with different sizes. Placed runs a frame, in which the layout is brought up to
 * date, and lists the lower left corner of each image in order.
 */
namespace FrameworkTests.UI;

public sealed class ImageTextTests : TestWorld
{
    private readonly ImageText text;

    public ImageTextTests()
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        text = new SceneObject("text").Add<ImageText>();
        text.Transform.SetParent(canvas.Transform, keepWorld: false);
        text.UITransform.Size = new Vector2(100, 80);
        text.shaderType = UIMaterials.Type.Basic;
        // The 1 is 10 wide and 20 high, the others are 20 by 30.
        var picture = new Texture2D(64, 64);
        ImageTextFontData.Data Letter(char c, float width, float height) =>
            new() { key = c, sprite = new Sprite(picture, new Rect(0, 0, width, height)) };
        text.fontData = new ImageTextFontData { fonts = [Letter('0', 20, 30), Letter('1', 10, 20), Letter('7', 20, 30)] };
    }

    private string Placed()
    {
        Runtime.Frame();
        return string.Join(" ", text.images.Select(image => $"{image.rect.X},{image.rect.Y}"));
    }

    [Theory]
    [InlineData(TextAnchor.UpperLeft, "-50,10 -30,10 -50,-24 -40,-24")]
    [InlineData(TextAnchor.MiddleCenter, "-15,2 5,2 -15,-32 -5,-32")]
    [InlineData(TextAnchor.LowerRight, "20,-6 40,-6 20,-40 30,-40")]
    public void LinesStandAtTheirSide(TextAnchor alignment, string expected)
    {
        (text.alignment, text.fontSpace) = (alignment, new Vector2(0, 4));
        // A character without an image takes no room.
        text.text = "0 1\n17\n";
        Assert.Equal(expected, Placed());
    }

    [Fact]
    public void AFixedStepKeepsCountersStill()
    {
        text.alignment = TextAnchor.LowerLeft;
        text.isFixedFontStep = true;
        text.fixedFontStepWidth = 20;
        text.text = "101";
        // Each image is centred in its step of 20: the narrow 1 starts 5 units in, at -45 and -5,
        // the 0 at once, at -30.
        Assert.Equal("-45,-40 -30,-40 -5,-40", Placed());
        text.isFixedFontSize = true;
        text.fixedFontSize = new Vector2(20, 30);
        text.fontScale = new Vector2(0.5f);
        // All images are now 10 wide, half of the fixed 20, and so each starts 5 units into its
        // step.
        Assert.Equal("-45,-40 -25,-40 -5,-40", Placed());
    }

    [Fact]
    public void NumbersCostNothingWhileTheyStay()
    {
        int changes = 0;
        text.SetInt(7, 3, '0');
        string shown = Placed();
        Assert.Equal(3, text.images.Count);
        // Attached after the first layout, so that only later changes are counted.
        text.VerticesDirtied += () => changes++;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) text.SetInt(7, 3, '0');
        Assert.Equal((0, 0L), (changes, GC.GetAllocatedBytesForCurrentThread() - before));

        text.text = "17";
        Assert.Equal(2, Placed().Split(' ').Length);
        text.SetInt(7, 3, '0');
        Assert.Equal(shown, Placed());
        text.text = "";
        Assert.Equal("", Placed());
        text.SetAsciiString(AsciiString.empty);
        // Three changes were counted: "17", the number again and the empty text. Setting an empty
        // string on an empty text is not a change.
        Assert.Equal(2, changes - 1);
    }
}
