using SkiaSharp;

namespace Engine;

/// <summary>One font file in use: which characters it has, how wide they are, and their outlines.</summary>
internal sealed class FontFace : IDisposable
{
    private const float Em = 1000, Slant = -0.2f;

    private readonly struct Entry(ushort glyph, float advance)
    {
        public readonly ushort Glyph = glyph;
        public readonly float Advance = advance;
    }

    private readonly SKFont font, sized;
    private readonly Entry[]?[] pages = new Entry[]?[0x1100];
    private readonly SKPaint pen;

    /// <param name="boldness">Width of the line drawn around each outline, for a font without a bold face.</param>
    public FontFace(SKTypeface typeface, int number, float boldness = 0)
    {
        Number = number;
        font = new SKFont(typeface, Em) { Hinting = SKFontHinting.None };
        sized = new SKFont(typeface, Em) { Hinting = SKFontHinting.None };
        Ascent = -font.Metrics.Ascent / Em;
        Descent = font.Metrics.Descent / Em;
        pen = new SKPaint { IsAntialias = true, Style = boldness > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill };
        Boldness = boldness;
    }

    /// <summary>Tells faces apart in the atlas.</summary>
    public int Number { get; }
    public float Boldness { get; }

    /// <summary>Distances above and below the baseline, for a size of 1.</summary>
    public float Ascent { get; }
    public float Descent { get; }

    public bool Has(int character) => Find(character).Glyph != 0;

    /// <summary>Way of the pen for a size of 1.</summary>
    public float Advance(int character) => FindShown(character).Advance;

    /// <summary>The outline at a size, y down from the baseline; null for blanks.</summary>
    public SKPath? Outline(int character, float size, bool italic)
    {
        var entry = FindShown(character);
        if (entry.Glyph == 0) return Box(entry.Advance, size);
        (sized.Size, sized.SkewX) = (size, italic ? Slant : 0);
        // Fonts of coloured emoji have pictures and no outlines.
        if (sized.GetGlyphPath(entry.Glyph) is not { } path) return Box(entry.Advance, size);
        if (!path.IsEmpty) return path;
        path.Dispose();
        return null;
    }

    /// <summary>Stands for a character that can't be drawn.</summary>
    private SKPath Box(float advance, float size)
    {
        float line = Math.Max(size / 16, 1), right = advance * size - line, top = -Ascent * 0.75f * size;
        var outer = new SKRect(line, top, right, 0);
        using var path = new SKPathBuilder();
        path.AddRect(outer);
        outer.Inflate(-line, -line);
        path.AddRect(outer, SKPathDirection.CounterClockwise);
        return path.Detach();
    }

    /// <summary>The paint that fills outlines of a size.</summary>
    public SKPaint Pen(float size)
    {
        pen.StrokeWidth = size * Boldness;
        return pen;
    }

    public void Dispose()
    {
        pen.Dispose();
        font.Dispose();
        sized.Dispose();
    }

    /// <summary>When no font has the full-width form of a character, the ordinary one is used.</summary>
    private Entry FindShown(int character)
    {
        var entry = Find(character);
        return entry.Glyph == 0 && character is >= 0xff01 and <= 0xff5e ? Find(character - 0xfee0) : entry;
    }

    private Entry Find(int character)
    {
        ref var page = ref pages[character >> 8];
        page ??= Load(character & ~0xff);
        return page[character & 0xff];
    }

    private Entry[] Load(int first)
    {
        var characters = new int[256];
        for (int i = 0; i < 256; i++) characters[i] = first + i;
        var glyphs = new ushort[256];
        var widths = new float[256];
        font.GetGlyphs(characters, glyphs);
        font.GetGlyphWidths(glyphs, widths, default);
        var page = new Entry[256];
        for (int i = 0; i < 256; i++) page[i] = new Entry(glyphs[i], widths[i] / Em);
        return page;
    }
}
