namespace Engine;

/// <summary>The picture of a character at one size and style. Distances in pixels from the pen on the baseline, y up.</summary>
public record struct Glyph
{
    public float MinX, MaxX, MinY, MaxY, Advance;
    public Vector2 UVTopLeft, UVTopRight, UVBottomRight, UVBottomLeft;
}

/// <summary>A typeface, with the pictures of the characters that were asked for in one texture.</summary>
public sealed partial class Font : EngineObject
{
    /// <summary>Inter, with an installed font for what it lacks.</summary>
    public static Font Standard { get; } = new() { Name = "Inter", IsBuiltIn = true };

    /// <summary>The pictures were thrown away and are made anew: texts that show them have to be filled again.</summary>
    public static event Action<Font>? Rebuilt;

    private void Rebuild() => Rebuilt?.Invoke(this);

    /// <summary>Alpha of all pictures.</summary>
    public Texture? Texture { get; private set; }

    /// <summary>Makes the pictures of characters ahead of their use.</summary>
    public void Prepare(ReadOnlySpan<char> characters, float size, FontStyle style = FontStyle.Normal) { }

    /// <summary>The picture of a character. False when there is none: blanks have only their advance.</summary>
    public bool GetGlyph(char character, out Glyph glyph, float size, FontStyle style = FontStyle.Normal)
    {
        glyph = default;
        return false;
    }
}
