namespace Quoll;

// How much room the text needs
public partial class TextEx
{
    public override float PreferredWidth => GetPreferredWidth(Characters);
    public override float PreferredHeight => GetPreferredHeight(Characters);

    /// <summary>Writes a text in one line. What finds no room in the rectangle is cut off.</summary>
    public void ShowInOneLine(string text)
    {
        Content = text = text.ReplaceLineEndings(" ");
        float room = UITransform.Rect.Width, needed = PreferredWidth;
        for (int length = (int)(text.Length * room / needed); needed > room && length > 0; length--, needed = PreferredWidth)
            if (!char.IsHighSurrogate(text[length - 1])) Content = text[..length] + "…";
    }

    /// <summary>How much wider one text would be than another one, or than the present text.</summary>
    public float GetPreferredWidthDifference(string a, string b = null) =>
        GetPreferredWidth(a) - (b is null ? PreferredWidth : GetPreferredWidth(b));

    /// <summary>The same for the heights, in lines as wide as the rectangle.</summary>
    public float GetPreferredHeightDifference(string a, string b = null) =>
        GetPreferredHeight(a) - (b is null ? PreferredHeight : GetPreferredHeight(b));

    public Vector2 GetPreferredSizeDifference(string a, string b = null) =>
        new(GetPreferredWidthDifference(a, b), GetPreferredHeightDifference(a, b));

    /// <summary>What the spacing adds to the distance of two characters.</summary>
    private float spacing => enableCharSpacing ? charSpacing * FontSize / 100 : 0;

    private float GetPreferredWidth(ReadOnlySpan<char> text)
    {
        var settings = GetLayoutSettings(default);
        float width = LayoutGenerator.GetPreferredWidth(text, settings) / settings.ScaleFactor;
        if (spacing == 0) return width;
        int most = 1;
        for (int i = 0; i < LayoutGenerator.Lines.Length; i++) most = int.Max(most, GetLineStrNum(LayoutGenerator, i));
        return width + spacing * (most - 1);
    }

    private float GetPreferredHeight(ReadOnlySpan<char> text)
    {
        var settings = GetLayoutSettings(new Vector2(UITransform.Rect.Width, 0));
        return LayoutGenerator.GetPreferredHeight(text, settings) / settings.ScaleFactor;
    }

    // Templates are measured before they are on a canvas, and must break their lines where the copies will.
    private TextSettings GetLayoutSettings(Vector2 size)
    {
        var settings = GetSettings(size);
        if (Canvas == null && UISystemManager.isValid) settings.ScaleFactor = UISystemManager.instance.canvasScaleFactor;
        return settings;
    }

    /// <summary>The characters of a line that can be seen.</summary>
    private static int GetLineStrNum(TextGenerator generator, int line)
    {
        int seen = 0;
        foreach (var character in GetLine(generator, line))
            if (character.Width > 0) seen++;
        return seen;
    }

    private static ReadOnlySpan<TextCharacter> GetLine(TextGenerator generator, int line)
    {
        int first = generator.Lines[line].First;
        return line + 1 < generator.Lines.Length ? generator.Characters[first..generator.Lines[line + 1].First] : generator.Characters[first..];
    }
}
