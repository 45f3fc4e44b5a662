using SkiaSharp;

namespace Engine;

/// <summary>A drawn glyph: its place in the atlas, and where it lies from a whole pixel near the pen, y up.</summary>
internal readonly record struct AtlasGlyph(int X, int Y, int Width, int Height, int Left, int Bottom);

/// <summary>
/// All glyphs in use, drawn into one texture. Each is made for the exact size and quarter of a pixel at which
/// it stands, so that it can be drawn on whole pixels and is sharp. When the texture is full all are thrown away.
/// </summary>
internal static partial class GlyphAtlas
{
    private const int SmallestSide = 1024, LargestSide = 4096, Gap = 2;

    private static readonly Dictionary<ulong, AtlasGlyph> glyphs = [];
    [SurvivesReset] private static int side = SmallestSide, nextX = Gap, nextY = Gap, rowHeight;
    [SurvivesReset] private static Texture2D? texture;

    // Each glyph is drawn here first: a surface for each would leave garbage.
    [SurvivesReset] private static SKBitmap paper = new();
    [SurvivesReset] private static SKCanvas? brush;

    /// <summary>Changes whenever the glyphs move; older texture coordinates are invalid then.</summary>
    [SurvivesReset] public static int Version { get; private set; }

    public static Texture2D Texture => texture ??= new Texture2D(side, side, TextureFormat.Alpha) { Name = "Glyphs" };

    /// <summary>The drawn glyph of a character; one without size for blanks.</summary>
    public static AtlasGlyph Get(FontFace face, int character, float size, bool italic, int quarter)
    {
        // 21 bits for the character, 3 for quarter and slant, 24 for the size in 64ths, the rest for the face: hundreds may be installed.
        ulong key = (uint)character | (ulong)(uint)quarter << 21 | (italic ? 1ul << 23 : 0) | (ulong)(size * 64) << 24 | (ulong)(uint)face.Number << 48;
        if (!glyphs.TryGetValue(key, out var glyph)) glyphs[key] = glyph = Draw(face, character, size, italic, quarter);
        return glyph;
    }

    /// <summary>Texture coordinates of a glyph: left, bottom, right, top.</summary>
    public static Vector4 UV(in AtlasGlyph glyph) =>
        new Vector4(glyph.X, glyph.Y, glyph.X + glyph.Width, glyph.Y + glyph.Height) / side;

    private static void Clear()
    {
        glyphs.Clear();
        nextX = nextY = Gap;
        rowHeight = 0;
        Version++;
    }

    private static unsafe AtlasGlyph Draw(FontFace face, int character, float size, bool italic, int quarter)
    {
        using var outline = face.Outline(character, size, italic);
        if (outline is null) return default;
        var pen = face.Pen(size);
        outline.Offset(quarter / 4f, 0);
        var bounds = outline.Bounds;
        bounds.Inflate(pen.StrokeWidth / 2, pen.StrokeWidth / 2);
        int left = (int)MathF.Floor(bounds.Left), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        if (width <= 0 || height <= 0 || !Reserve(width, height)) return default; // a text may be as small as nothing

        var (x, y) = (nextX, nextY);
        nextX += width + Gap;
        rowHeight = Math.Max(rowHeight, height);

        if (brush is null || paper.Width < Math.Max(width, height))
        {
            int room = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(Math.Max(width, height), 64));
            brush?.Dispose();
            paper.Dispose();
            paper = new SKBitmap(new SKImageInfo(room, room, SKColorType.Alpha8, SKAlphaType.Premul));
            brush = new SKCanvas(paper);
        }
        brush.Clear();
        // Skia counts rows from the top, the texture from the bottom: the glyph is drawn upside down.
        brush.SetMatrix(SKMatrix.CreateScaleTranslation(1, -1, -left, top + height));
        brush.DrawPath(outline, pen);
        var drawn = new ReadOnlySpan<byte>((void*)paper.GetPixels(), paper.RowBytes * height);
        for (int row = 0; row < height; row++)
            drawn.Slice(row * paper.RowBytes, width).CopyTo(Texture.Pixels.AsSpan((y + row) * side + x));
        Texture.MarkChanged(y, y + height);
        return new AtlasGlyph(x, y, width, height, left, -top - height);
    }

    /// <summary>Finds room at the end of the last row or in a new one, or makes room.</summary>
    private static bool Reserve(int width, int height)
    {
        if (width + 2 * Gap > side || height + 2 * Gap > side)
        {
            if (side == LargestSide) return false;
            Grow();
            return Reserve(width, height);
        }
        if (nextX + width + Gap > side)
        {
            nextX = Gap;
            nextY += rowHeight + Gap;
            rowHeight = 0;
        }
        if (nextY + height + Gap <= side) return true;
        if (side < LargestSide) Grow();
        else
        {
            Clear();
            Array.Clear(Texture.Pixels);
            Texture.MarkChanged();
        }
        return true;
    }

    private static void Grow()
    {
        side *= 2;
        // Until the end of the frame texts may still show it.
        EngineObject.Destroy(texture);
        texture = null;
        Clear();
    }
}
