/*
 * Paints the game's name as a PNG, which Sprite loads into a new texture at each call, while the
 * drawing goes through BuildCache. Draw joins the letters into one path and scales it to the width
 * of the picture. It then paints from back to front: a dark outline, the part under water, the
 * part above it with its facets, and the line of the water. Wave gives the border between the two
 * parts, and Clip closes it into an area on either side, so both meet along the same curve.
 */
using SkiaSharp;

namespace Game.Content;

/// <summary>The name of the game, half sunk in water.</summary>
public static class WordMark
{
    public const float Width = 720, Height = 112;

    /// <summary>
    /// In the units of the letters, which Draw scales afterwards, not in those of Width and Height.
    /// </summary>
    private const float LetterHeight = 96, WaterLine = 66;

    /// <summary>
    /// Corrects the usual gap of 9 between two letters: "WA" gets 9 - 19 = -10, and a pair that is
    /// not listed keeps 9.
    /// </summary>
    private static readonly Dictionary<string, float> kerning = new()
    {
        ["RA"] = -9, ["AC"] = -5, ["WA"] = -19, ["AT"] = -13, ["CK"] = 2,
    };

    /// <summary>Twice as large as it is shown.</summary>
    public static Sprite Sprite() => new(Texture2D.FromFile(Png()));

    /// <summary>
    /// The key is a fixed text that does not follow from the drawing, so change it together with
    /// Draw.
    /// </summary>
    private static byte[] Png() => BuildCache.Get("word mark 1", () => Draw("BRACKWATER"));

    private static byte[] Draw(string text)
    {
        using var outline = new SKPathBuilder();
        var letters = new DataFile("letters");
        float x = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (i > 0) x += 9 + kerning.GetValueOrDefault(text.Substring(i - 1, 2));
            // A letter's entry holds its width, a blank and then the path, which may contain more
            // blanks.
            string[] parts = letters[text[i].ToString()].Rest.Split(' ', 2);
            using var letter = SKPath.ParseSvgPathData(parts[1]);
            outline.AddPath(letter, x, 0);
            x += DataFile.Number(parts[0]);
        }
        using var word = outline.Detach();
        // Keeps the holes of letters open, whichever way their contours run. Letters that overlap
        // would also leave a hole, which limits the kerning.
        word.FillType = SKPathFillType.EvenOdd;
        using var bitmap = new SKBitmap(new SKImageInfo((int)Width * 2, (int)Height * 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        // Only the width decides: a text with a smaller x gets taller letters, which still have to
        // fit into Height. The 16 units left over make room for the outline and the shift under
        // water.
        float scale = (Width - 16) / x;
        canvas.Scale(2);
        canvas.Translate(5, 5);
        canvas.Scale(scale);

        using var dark = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0A2E38"), StrokeWidth = 9, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Miter };
        canvas.DrawPath(word, dark);
        canvas.Save();
        // A second copy, 7 lower, makes the dark edge thicker at the bottom.
        canvas.Translate(0, 7);
        canvas.DrawPath(word, dark);
        canvas.Restore();

        using var wave = Wave(x);
        using var above = Clip(wave, x, top: true);
        using var below = Clip(wave, x, top: false);

        // Refraction: the part under water is drawn a little aside.
        canvas.Save();
        // Clipped before the shift, so that the letters move and the water's surface stays in
        // place.
        canvas.ClipPath(below, antialias: true);
        canvas.Translate(5, 0);
        Fill(canvas, word, "#8FD8CB", "#3E9C9C", WaterLine, LetterHeight);
        canvas.Restore();

        canvas.Save();
        canvas.ClipPath(above, antialias: true);
        Fill(canvas, word, "#FFF8E8", "#FBE3B4", 0, WaterLine);
        // Narrows the clip further, to the dry part of the letters, so that facets spill neither
        // into the water nor over the outline.
        canvas.ClipPath(word, antialias: true);
        // The fixed seed gives the same facets in each run. One more or one fewer call in the loop
        // changes all that follow.
        var random = new Random(4);
        for (float at = -10; at < x; at += 13)
        {
            using var corners = new SKPathBuilder();
            corners.MoveTo(at + random.NextSingle() * 12, random.NextSingle() * 30 - 10);
            corners.LineTo(at + 10 + random.NextSingle() * 36, 20 + random.NextSingle() * 30);
            corners.LineTo(at - 14 + random.NextSingle() * 24, 34 + random.NextSingle() * 40);
            corners.Close();
            using var facet = corners.Detach();
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Color = SKColor.Parse(random.Next(2) == 0 ? "#FFFFFF" : "#E9BE79").WithAlpha((byte)(random.NextSingle() * 0.34f * 255)),
            };
            canvas.DrawPath(facet, paint);
        }
        canvas.Restore();

        canvas.Save();
        canvas.ClipPath(word, antialias: true);
        // Drawn last, over the seam where the two clipped parts meet.
        using var line = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFFDF2"), IsStroke = true, StrokeWidth = 3.5f };
        canvas.DrawPath(wave, line);
        canvas.Restore();
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>
    /// Beyond from and to the end colours go on: a trough of the wave at 68 still gets the bottom
    /// colour of the upper part, which ends at 66.
    /// </summary>
    private static void Fill(SKCanvas canvas, SKPath word, string top, string bottom, float from, float to)
    {
        using var gradient = SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to),
            [SKColor.Parse(top), SKColor.Parse(bottom)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = gradient };
        canvas.DrawPath(word, paint);
    }

    private static SKPath Wave(float width)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(-20, WaterLine);
        for (float x = -20; x <= width + 20; x += 4) path.LineTo(x, WaterLine + 2.2f * MathF.Sin(x / 14));
        return path.Detach();
    }

    private static SKPath Clip(SKPath wave, float width, bool top)
    {
        using var path = new SKPathBuilder();
        path.AddPath(wave);
        // Far enough outside the letters, at -40 or 136, that only the wave cuts them. The lines
        // continue the wave from its right end and return on the left.
        float far = top ? -40 : LetterHeight + 40;
        path.LineTo(width + 20, far);
        path.LineTo(-20, far);
        path.Close();
        return path.Detach();
    }
}
