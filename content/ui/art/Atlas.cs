using SkiaSharp;

namespace Game.Content;

/// <summary>
/// Drawings packed into one texture, so that a whole screen is drawn at once. Everything is painted at twice its
/// size in units, which stays sharp up to large windows.
/// </summary>
public sealed class Atlas(string name)
{
    public const int Scale = 2;

    private const int Width = 2048, Gap = 2;

    private readonly List<(Sprite Sprite, SKBitmap Picture)> pieces = [];

    public Texture2D Texture { get; private set; }
    public IEnumerable<Sprite> Sprites => pieces.Select(piece => piece.Sprite);

    /// <summary>
    /// Paints a sprite of that size in units, y down. The border (left, bottom, right, top, in units) is what
    /// stretching leaves alone.
    /// </summary>
    public Sprite Add(string spriteName, float width, float height, Vector4 border, Action<SKCanvas> paint)
    {
        var picture = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(width * Scale), (int)MathF.Ceiling(height * Scale),
            SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(Scale);
            paint(canvas);
        }
        var sprite = new Sprite { Name = spriteName, Border = border * Scale, PixelsPerUnit = 100 * Scale };
        pieces.Add((sprite, picture));
        return sprite;
    }

    /// <summary>Places all pieces, the tall ones first, in rows.</summary>
    public void Pack()
    {
        int x = Gap, y = Gap, row = 0;
        var places = new List<(int X, int Y)>();
        var order = pieces.OrderByDescending(piece => piece.Picture.Height).ToList();
        foreach (var (_, picture) in order)
        {
            if (x + picture.Width + Gap > Width)
            {
                (x, y, row) = (Gap, y + row + Gap, 0);
            }
            places.Add((x, y));
            x += picture.Width + Gap;
            row = Math.Max(row, picture.Height);
        }
        int height = (int)BitOperations.RoundUpToPowerOf2((uint)(y + row + Gap));
        Texture = new Texture2D(Width, height) { Name = name };
        var pixels = new Color32[Width * height];
        for (int i = 0; i < order.Count; i++)
        {
            var (sprite, picture) = order[i];
            var (left, top) = places[i];
            sprite.Texture = Texture;
            sprite.Rect = new Rect(left, top, picture.Width, picture.Height);
            Copy(picture, pixels, left, top);
            picture.Dispose();
        }
        Texture.SetPixels(pixels);
    }

    private static void Copy(SKBitmap picture, Color32[] pixels, int left, int bottom)
    {
        int width = picture.Width, height = picture.Height;
        var colors = picture.Pixels;
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                var color = colors[(height - 1 - y) * width + x];
                pixels[(bottom + y) * Width + left + x] = new Color32(color.Red, color.Green, color.Blue, color.Alpha);
            }
        }
        // Clear pixels take the colour next to them: it shows when the picture is drawn smaller.
        for (int pass = 0; pass < 3; pass++)
        {
            for (int y = -Gap / 2; y < height + Gap / 2; y++)
            {
                for (int x = -Gap / 2; x < width + Gap / 2; x++)
                {
                    int at = (bottom + y) * Width + left + x;
                    if (pixels[at] is not { A: 0, R: 0, G: 0, B: 0 }) continue;
                    foreach (int near in (ReadOnlySpan<int>)[at - 1, at + 1, at - Width, at + Width])
                    {
                        if (near < 0 || near >= pixels.Length || pixels[near] is { A: 0, R: 0, G: 0, B: 0 }) continue;
                        pixels[at] = pixels[near] with { A = 0 };
                        break;
                    }
                }
            }
        }
    }
}
