namespace Game.Content;

/// <summary>A size of type with the height of its lines.</summary>
public readonly record struct TextStyle(int Size, int Line, int Weight);

/// <summary>The sizes of type. No text is smaller than 18.</summary>
public static class Styles
{
    public static readonly TextStyle
        Result = new(72, 80, 700),
        PageTitle = new(40, 48, 700),
        Title = new(28, 32, 700),
        ButtonMiddle = new(22, 32, 700),
        Name = new(22, 32, 600),
        Label = new(18, 24, 600),
        Body = new(18, 24, 500),
        Tag = new(18, 24, 700),
        Small = new(18, 18, 600),
        Badge = new(18, 18, 700);

    /// <summary>
    /// A text. Its place is the upper left corner of its first line. Without a width it runs on as far as it needs.
    /// </summary>
    public static TextEx Text(
        this Area area, string content, TextStyle style, float x, float y, float width = 0, Color? color = null,
        TextAnchor align = TextAnchor.UpperLeft, Pin pin = Pin.Middle, string name = "Text", int lines = 1) =>
        area.Text<TextEx>(content, style, x, y, width, color, align, pin, name, lines);

    /// <summary>A text that appears character by character, and understands the marks of rich texts.</summary>
    public static RichText Writing(
        this Area area, TextStyle style, float x, float y, float width, Color color, int lines, string name, Pin pin = Pin.Middle)
    {
        var text = area.Text<RichText>("", style, x, y, width, color, pin: pin, name: name, lines: lines);
        text.settings.timePerCharacter = 0.015f;
        return text;
    }

    /// <summary>Words in a colour of their own within a text.</summary>
    public static string Colored(string words, Color color) => $"<color={color.ToHex()}>{words}</color>";

    /// <summary>A word that matters, in gold.</summary>
    public static string Gold(string word) => Colored(word, UIColors.Gold);

    private static T Text<T>(
        this Area area, string content, TextStyle style, float x, float y, float width = 0, Color? color = null,
        TextAnchor align = TextAnchor.UpperLeft, Pin pin = Pin.Middle, string name = "Text", int lines = 1) where T : TextEx, new()
    {
        var text = area.Add(name, x, y, width, style.Line * lines, pin).Add<T>();
        text.Content = content;
        text.Font = Font.Inter(style.Weight);
        text.FontSize = style.Size;
        text.LineSpacing = style.Line / (style.Size * (text.Font.Ascent + text.Font.Descent));
        // Half of the line spacing lies above the text, half below.
        text.Alignment = lines == 1 ? TextAnchor.MiddleLeft + (int)align % 3 : align;
        text.Wraps = width > 0 && lines > 1;
        text.Color = color ?? UIColors.Cream;
        text.RaycastTarget = false;
        return text;
    }

    /// <summary>With a shadow, for texts right above the world.</summary>
    public static TextEx Shadowed(this TextEx text)
    {
        text.enableShadow = true;
        text.shadowColor = UIColors.Abyss.WithAlpha(0.6f);
        text.shadowDisrance = new Vector2(0, -2);
        return text;
    }

    /// <summary>With an outline, for small texts that must be read in fog and on bright sand.</summary>
    public static TextEx Outlined(this TextEx text)
    {
        (text.enableOutline, text.outlineColor) = (true, UIColors.Abyss.WithAlpha(0.6f));
        return text;
    }

    /// <summary>Writes a text that is too long for its place in smaller type.</summary>
    public static TextEx Fitting(this TextEx text)
    {
        (text.BestFit, text.MinSize, text.MaxSize) = (true, Label.Size, text.FontSize);
        return text;
    }

    /// <summary>Adds space between the characters, for numbers that players read out.</summary>
    public static TextEx Spaced(this TextEx text, float room)
    {
        (text.enableCharSpacing, text.charSpacing) = (true, room * 100 / text.FontSize);
        return text;
    }

    /// <summary>How wide a line of text is.</summary>
    public static float Width(string content, TextStyle style) => measure.GetPreferredWidth(content, new TextSettings
    {
        Font = Font.Inter(style.Weight), Size = style.Size, ScaleFactor = 1, LineSpacing = 1, RichText = true,
    });

    private static readonly TextGenerator measure = new();
}
