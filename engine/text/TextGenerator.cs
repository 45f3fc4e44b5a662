using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A character of a laid out text; width 0 for line feeds, marks and truncated characters.</summary>
public record struct TextCharacter(float X, float Width);

/// <summary>A line of a laid out text: its first character, its upper edge, its height, and where its letters stand.</summary>
public record struct TextLine(int First, float Top, float Height, float Baseline);

/// <summary>
/// Lays out texts. All it gives is in pixels around the pivot of the rectangle, y up, and stays until the next text,
/// measured ones included.
/// </summary>
public sealed class TextGenerator
{
    // Shared by all: texts are laid out one after the other, and kept by hundreds.
    private static readonly TextLayout layout = new();
    private static readonly List<UIVertex> vertices = [];

    private readonly List<TextCharacter> characters = [];
    private readonly List<TextLine> lines = [];

    /// <summary>
    /// Four corners for each character with a width: upper left, upper right, lower right, lower left. Those of a
    /// blank lie on one point. They stay until any text is laid out again.
    /// </summary>
    public Span<UIVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    /// <summary>One for each UTF-16 unit of the text, and one for its end.</summary>
    public ReadOnlySpan<TextCharacter> Characters => CollectionsMarshal.AsSpan(characters);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>The rectangle that the lines take.</summary>
    public Rect Extents { get; private set; }

    /// <summary>The font size that was used: another one than asked for only with best fit.</summary>
    public float UsedSize { get; private set; }

    /// <summary>Lays a text out. The characters are read only inside the call, so that a buffer may be used again.</summary>
    public void Generate(ReadOnlySpan<char> text, in TextSettings settings)
    {
        float size = settings.BestFit ? FindSize(text, settings) : settings.Size;
        layout.Run(text, settings, size, settings.Wraps ? settings.Rect.X * settings.ScaleFactor : float.PositiveInfinity);
        Place(settings, size);
        int version = GlyphAtlas.Version;
        Write();
        // The atlas was cleared meanwhile, so the characters before have wrong texture coordinates.
        if (version != GlyphAtlas.Version) Write();
    }

    /// <summary>How far a line may reach over the edge, in sizes of the type. So a text fits the width that was measured for it.</summary>
    public const float Tolerance = 0.01f;

    /// <summary>Whether a line may end between two characters.</summary>
    public static bool MayBreak(char before, char next) => TextLayout.MayBreak(before, next);

    /// <summary>Width in pixels of the longest line, without wrapping.</summary>
    public float GetPreferredWidth(ReadOnlySpan<char> text, in TextSettings settings)
    {
        layout.Run(text, settings, settings.Size, float.PositiveInfinity);
        Place(settings, settings.Size);
        return layout.Width;
    }

    /// <summary>Height in pixels of all lines, wrapped at the rectangle's width if the settings say so.</summary>
    public float GetPreferredHeight(ReadOnlySpan<char> text, in TextSettings settings)
    {
        layout.Run(text, settings, settings.Size, settings.Wraps ? settings.Rect.X * settings.ScaleFactor : float.PositiveInfinity);
        Place(settings, settings.Size);
        return layout.Height;
    }

    private float FindSize(ReadOnlySpan<char> text, in TextSettings settings)
    {
        int fits = settings.MinSize, most = Math.Max(settings.MaxSize, fits);
        var room = settings.Rect * settings.ScaleFactor;
        while (fits < most)
        {
            int size = (fits + most + 1) / 2;
            layout.Run(text, settings, size, settings.Wraps ? room.X : float.PositiveInfinity);
            if (layout.Width <= room.X + 0.5f && layout.Height <= room.Y + 0.5f && !layout.BrokeWord) fits = size;
            else most = size - 1;
        }
        return fits;
    }

    /// <summary>Finds where lines and characters stand.</summary>
    private void Place(in TextSettings settings, float size)
    {
        UsedSize = size;
        characters.Clear();
        lines.Clear();
        var room = settings.Rect * settings.ScaleFactor;
        var origin = -settings.Pivot * room;
        float right = (int)settings.Alignment % 3 * 0.5f, down = (int)settings.Alignment / 3 * 0.5f;

        // Baselines stand on whole pixels, and so do the pictures on them.
        float height = layout.Height;
        float top = origin.Y + room.Y - MathF.Floor((room.Y - height) * down);
        float left = float.MaxValue, edge = float.MinValue;
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            ref readonly var line = ref CollectionsMarshal.AsSpan(layout.Lines)[i];
            float x = origin.X + (room.X - line.Width) * right;
            lines.Add(new TextLine(line.First, top - line.Top, line.Height, MathF.Round(top - line.Top - line.Ascent)));
            if (line.Width > 0) (left, edge) = (Math.Min(left, x), Math.Max(edge, x + line.Width));
            for (int c = line.First; c < line.End; c++)
            {
                float width = layout.Items[c].Advance;
                characters.Add(new TextCharacter(x, width));
                x += width;
            }
            if (i == layout.Lines.Count - 1) characters.Add(new TextCharacter(x, 0));
        }
        if (left > edge) left = edge = origin.X + room.X * right;
        Extents = new Rect(left, top - height, edge - left, height);
    }

    private void Write()
    {
        vertices.Clear();
        var items = CollectionsMarshal.AsSpan(layout.Items);
        for (int i = 0; i < lines.Count; i++)
        {
            int end = i + 1 < lines.Count ? lines[i + 1].First : items.Length;
            float baseline = lines[i].Baseline;
            for (int c = lines[i].First; c < end; c++)
            {
                var place = characters[c];
                if (place.Width <= 0) continue;
                ref readonly var item = ref items[c];
                float x = place.X + item.Indent, left = MathF.Floor(x);
                int quarter = (int)((x - left) * 4);
                var glyph = item.IsBlank ? default : GlyphAtlas.Get(item.Face, item.Character, item.Size, item.IsItalic, quarter);
                AddQuad(glyph, glyph.Width == 0 ? new Vector2(place.X, baseline) : new Vector2(left, baseline), item.Color);
            }
        }
    }

    private void AddQuad(in AtlasGlyph glyph, Vector2 pen, Color32 color)
    {
        float x = pen.X + glyph.Left, y = pen.Y + glyph.Bottom, right = x + glyph.Width, top = y + glyph.Height;
        var uv = GlyphAtlas.UV(glyph);
        vertices.Add(new UIVertex(new Vector3(x, top, 0), color, new Vector2(uv.X, uv.W)));
        vertices.Add(new UIVertex(new Vector3(right, top, 0), color, new Vector2(uv.Z, uv.W)));
        vertices.Add(new UIVertex(new Vector3(right, y, 0), color, new Vector2(uv.Z, uv.Y)));
        vertices.Add(new UIVertex(new Vector3(x, y, 0), color, new Vector2(uv.X, uv.Y)));
    }
}
