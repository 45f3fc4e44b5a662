namespace Engine;

/// <summary>The picture of a character at one size and style. Distances in pixels from the pen on the baseline, y up.</summary>
public record struct Glyph
{
    public float MinX, MaxX, MinY, MaxY, Advance;
    public Vector2 UVTopLeft, UVTopRight, UVBottomRight, UVBottomLeft;
}

/// <summary>
/// The typeface Inter in one of its weights; characters that it lacks come from an installed font. All fonts share
/// one texture with the pictures of the characters in use. Content refers to them by name.
/// </summary>
public sealed class Font : EngineObject
{
    private const string Prefix = "Inter ";

    private static readonly Dictionary<int, Font> fonts = [];

    private readonly int weight;

    private Font(int weight)
    {
        this.weight = weight;
        Name = Prefix + weight;
        IsBuiltIn = true;
    }

    /// <summary>For texts that name no font.</summary>
    public static Font Standard => Inter(500);

    /// <summary>100 thin, 300 light, 400 regular, 500 medium, 600 semi-bold, 700 bold.</summary>
    public static Font Inter(int weight)
    {
        if (!fonts.TryGetValue(weight, out var font)) fonts[weight] = font = new Font(weight);
        return font;
    }

    /// <summary>By the name it has, as in "Inter 600"; else the standard one.</summary>
    public static Font Find(string name) =>
        name.StartsWith(Prefix, StringComparison.Ordinal) && int.TryParse(name.AsSpan(Prefix.Length), out int weight) ? Inter(weight) : Standard;

    /// <summary>Alpha of all pictures. Another one once it had to grow.</summary>
    public Texture Texture => GlyphAtlas.Texture;

    /// <summary>Distances above and below the baseline for a size of 1.</summary>
    public float Ascent => FontFaces.Inter(weight).Ascent;
    public float Descent => FontFaces.Inter(weight).Descent;

    /// <summary>Makes the pictures of characters ahead of their use.</summary>
    public void Prepare(ReadOnlySpan<char> characters, float size, FontStyle style = FontStyle.Normal)
    {
        foreach (char character in characters) GetGlyph(character, out _, size, style);
    }

    /// <summary>The outline of a line of text as an SVG path that begins at 0, 0 on its baseline, for pictures with words in them.</summary>
    public string Outline(string line, float size)
    {
        var path = new System.Text.StringBuilder();
        float pen = 0;
        foreach (char character in line)
        {
            var face = FontFaces.For(character, weight);
            using var glyph = face.Outline(character, size, italic: false);
            if (glyph is not null)
            {
                glyph.Offset(pen, 0);
                path.Append(glyph.ToSvgPathData());
            }
            pen += face.Advance(character) * size;
        }
        return path.ToString();
    }

    /// <summary>The way of the pen for a character, without making its picture.</summary>
    public float GetAdvance(char character, float size, FontStyle style = FontStyle.Normal) => Face(character, style).Advance(character) * size;

    /// <summary>The picture of a character at a size in pixels. False when there is none: a blank has only its advance.</summary>
    public bool GetGlyph(char character, out Glyph glyph, float size, FontStyle style = FontStyle.Normal)
    {
        var face = Face(character, style);
        var picture = GlyphAtlas.Get(face, character, size, IsItalic(style), 0);
        var uv = GlyphAtlas.UV(picture);
        glyph = new Glyph
        {
            MinX = picture.Left,
            MaxX = picture.Left + picture.Width,
            MinY = picture.Bottom,
            MaxY = picture.Bottom + picture.Height,
            Advance = face.Advance(character) * size,
            UVBottomLeft = new Vector2(uv.X, uv.Y),
            UVTopLeft = new Vector2(uv.X, uv.W),
            UVTopRight = new Vector2(uv.Z, uv.W),
            UVBottomRight = new Vector2(uv.Z, uv.Y),
        };
        return picture.Width > 0;
    }

    internal FontFace Face(int character, FontStyle style) =>
        FontFaces.For(character, (style & FontStyle.Bold) != 0 ? Math.Max(weight, 700) : weight);

    internal static bool IsItalic(FontStyle style) => (style & FontStyle.Italic) != 0;
}
