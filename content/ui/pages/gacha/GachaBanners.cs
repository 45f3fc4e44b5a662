/*
 * Paints the banner picture of each draw group while the content is built and adds it to the pack
 * as a sprite. Build starts all pictures together, waits for them and adds them under their group
 * numbers. Png asks the cache first; only when the cache runs its function does StagePainter paint
 * the view, over which Draw lays shade, border, stars and words. All positions are in the shown
 * size of 864 by 372, which Draw scales up to the pixels of the finer bitmap.
 */
using System.Threading.Tasks;
using SkiaSharp;

namespace Game.Content;

/// <summary>The banners of the draws: a view of the island, stars, and a few words.</summary>
public sealed class GachaBanners : ContentPart
{
    /// <summary>
    /// GachaPage takes its picture size from here, too. Its cell is 888 wide, which leaves 12 on
    /// either side of the 864.
    /// </summary>
    public const float Width = 864, Height = 372;

    // Painted larger than shown, for large screens
    private const float Finer = 1.5f;

    /// <summary>
    /// Each string is one line as it stands, since nothing wraps it. With Stars at 0 the row of
    /// stars is left out.
    /// </summary>
    private readonly record struct Banner(int Stars, string[] Title, string[] Words);

    /// <summary>In the order of the groups' numbers on the server, from 1.</summary>
    private static readonly Banner[] banners =
    [
        new(0, ["What the tide", "brought in"], ["A capsule every time,", "for your next match."]),
        new(3, ["Three for", "the open sea"], ["Capsules and characters.", "Saffi, Grint and Orla", "are among them."]),
        new(0, ["The captain's", "old chest"], ["It is full of bottles,", "each with somebody in it."]),
    ];

    public override void Build(Pack pack)
    {
        // WhenAll returns the results in the order of its tasks, whichever ends first, so files[0]
        // belongs to group 1. Build is synchronous and therefore blocks here; a picture that fails
        // throws from this line.
        byte[][] files = Task.WhenAll(banners.Select(static (banner, i) => Png(i + 1, banner))).GetAwaiter().GetResult();
        // The number is padded to eight digits: group 2 becomes bnr_gacha_00000002.
        for (int i = 1; i <= banners.Length; i++) pack.Add($"xor/one/banner/bnr_gacha_{i:D8}", StagePicture.ToSprite(files[i - 1]));
    }

    private static Task<byte[]> Png(int group, Banner banner)
    {
        string words = string.Join('|', banner.Title.Concat(banner.Words));
        // The key spells out group, stars, words and data version, so a change to any of these
        // asks for another entry.
        return BuildCache.Get($"banner 2 {group} {banner.Stars} {words} {DataFile.Version()}", async () =>
        {
            // 864 and 372 times 1.5 give 1296 and 558, whole numbers, so the casts cut nothing
            // off.
            using var view = await StagePainter.Paint("banner" + group, (int)(Width * Finer), (int)(Height * Finer));
            return Draw(view, banner);
        });
    }

    private static byte[] Draw(SKBitmap view, Banner banner)
    {
        using var picture = SKImage.FromBitmap(view);
        using var bitmap = new SKBitmap(new SKImageInfo(view.Width, view.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        // From here on everything is given in the shown size; the frame of 864 by 372 covers the
        // whole bitmap.
        canvas.Scale(Finer);
        var frame = new SKRect(0, 0, Width, Height);
        canvas.Within(frame, 24, inside =>
        {
            inside.DrawImage(picture, frame, new SKSamplingOptions(SKFilterMode.Linear));
            Shade(inside);
        });
        canvas.Border(frame, 24, 2, Paint.Ink(UIColors.Cream, 0.28f));

        for (int i = 0; i < banner.Stars; i++)
        {
            // Save and Restore keep the shifts from adding up: three stars start at 28, 60 and 92.
            canvas.Save();
            canvas.Translate(28 + i * 32, 41);
            canvas.Scale(26 / 48f);
            Icons.Draw(canvas, "star", Paint.Ink(UIColors.Gold));
            canvas.Restore();
        }
        // y is raised before each line is written. Two title lines get the baselines 118 and 166,
        // and after the gap three lines of words get 216, 242 and 268. That stays above the button
        // which GachaPage puts at 292.
        float y = 70;
        foreach (string line in banner.Title) Write(canvas, line, 40, 700, UIColors.Cream, y += 48);
        y += 24;
        foreach (string line in banner.Words) Write(canvas, line, 20, 600, UIColors.Cream, y += 26);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>Darkens the side where the words stand.</summary>
    private static void Shade(SKCanvas canvas)
    {
        using var paint = new SKPaint();
        // Six colours without positions are spread evenly, one every 114 units up to about 570.
        // Clamp carries the last one, fully clear, on to the right edge.
        using var fade = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(Width * 0.66f, 0),
            [.. new[] { 0.8f, 0.7f, 0.45f, 0.18f, 0.04f, 0 }.Select(static alpha => Paint.Ink(UIColors.Ink, alpha))], SKShaderTileMode.Clamp);
        paint.Shader = fade;
        canvas.DrawRect(0, 0, Width, Height, paint);
    }

    private static void Write(SKCanvas canvas, string line, float size, int weight, Color color, float baseline)
    {
        using var outline = SKPath.ParseSvgPathData(Font.Inter(weight).Outline(line, size));
        using var paint = new SKPaint { IsAntialias = true, Color = Paint.Ink(color) };
        // The shift is taken back after drawing, so that the next line starts from the same
        // origin.
        canvas.Translate(31, baseline);
        canvas.DrawPath(outline, paint);
        canvas.Translate(-31, -baseline);
    }
}
