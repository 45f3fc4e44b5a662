using SkiaSharp;

namespace Game.Content;

/// <summary>
/// Drawings packed into one texture, so that a whole screen is drawn at once. Everything is painted at twice its
/// size in units, which stays sharp up to large windows.
/// </summary>
public sealed class Atlas(string name)
{
    public const int Scale = 2;

    private const int Width = 2048, Gap = 4;

    /// <summary>Below this alpha a pixel's colour is too imprecise to be used.</summary>
    private const int Faintest = 24;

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
                x = Gap;
                y = y + row + Gap;
                row = 0;
            }
            places.Add((x, y));
            x += Whole(picture.Width) + Gap;
            row = Math.Max(row, Whole(picture.Height));
        }
        int height = (int)BitOperations.RoundUpToPowerOf2((uint)(y + row + Gap));
        Texture = new Texture2D(Width, height) { Name = name, Filter = TextureFilter.Layered };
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

    // Sizes are rounded up, so that the edges of sprites also fall on pixels of the smaller mipmaps.
    private static int Whole(int pixels) => (pixels + Gap - 1) / Gap * Gap;

    private static void Copy(SKBitmap picture, Color32[] pixels, int left, int bottom)
    {
        const int edge = Gap / 2;
        int width = picture.Width, height = picture.Height, across = width + 2 * edge, count = across * (height + 2 * edge);
        int first = (bottom - edge) * Width + left - edge;
        var colors = picture.Pixels;
        var isKnown = new bool[count];
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                var color = colors[(height - 1 - y) * width + x];
                pixels[(bottom + y) * Width + left + x] = new Color32(color.Red, color.Green, color.Blue, color.Alpha);
                isKnown[(y + edge) * across + x + edge] = color.Alpha >= Faintest;
            }
        }
        // Transparent pixels take the colour of their neighbours, which shows when the texture is scaled down. One pass forth
        // and one back reach all.
        for (int i = 0; i < count; i++) Spread(i);
        for (int i = count - 1; i >= 0; i--) Spread(i);

        void Spread(int i)
        {
            if (isKnown[i]) return;
            int x = i % across;
            // Beyond the edge are the pixels of other sprites.
            int near = x > 0 && isKnown[i - 1] ? i - 1 : x < across - 1 && isKnown[i + 1] ? i + 1
                : i >= across && isKnown[i - across] ? i - across : i < count - across && isKnown[i + across] ? i + across : -1;
            if (near < 0) return;
            ref var pixel = ref pixels[At(i)];
            pixel = pixels[At(near)] with { A = pixel.A };
            isKnown[i] = true;
        }

        int At(int i) => first + i / across * Width + i % across;
    }
}
