/*
 * Draws the window icon and the wait sign with Skia. Each drawing is a method or lambda that
 * paints on a square of Size units; Png scales the canvas to the wanted pixels and encodes the
 * result, and Texture turns that into a named texture.
 */
using SkiaSharp;

namespace Game.Content;

/// <summary>Small pictures that the program has before any bundle is there.</summary>
internal static class AppPictures
{
    /// <summary>
    /// The unit of the drawings, and the pixel size of the textures. The 28 in DrawIcon is a fixed
    /// measure in these units and doesn't follow a change here.
    /// </summary>
    private const int Size = 128;

    /// <summary>The icon of the game's window.</summary>
    public static Texture2D Icon() => Texture("AppIcon", DrawIcon);

    /// <summary>The same as a picture of any size.</summary>
    public static byte[] IconPng(int size) => Png(size, DrawIcon);

    /// <summary>The sign that turns while the game works.</summary>
    public static Texture2D WaitSign() => Texture("WaitSign", static canvas =>
    {
        canvas.Body(new SKRect(0, 0, Size, Size), Size / 2f, Paint.Ink(UIColors.Ink, 0.72f));
        DrawSign(canvas, "refresh", 0.58f, UIColors.Gold);
    });

    private static void DrawIcon(SKCanvas canvas)
    {
        canvas.Body(new SKRect(0, 0, Size, Size), 28, Paint.Ink(UIColors.Shoal), Paint.Ink(UIColors.Deep));
        using var sun = new SKPaint { IsAntialias = true, Color = Paint.Ink(UIColors.Gold) };
        canvas.DrawCircle(Size * 0.36f, Size * 0.42f, Size * 0.2f, sun);
        // Comes last, because DrawSign leaves the canvas moved and scaled.
        DrawSign(canvas, "island", 0.8f, UIColors.Cream);
    }

    private static void DrawSign(SKCanvas canvas, string name, float share, Color color)
    {
        // Centres the sign. With a share of 0.58 the margin is 128 * 0.42 / 2 = 26.88, and the
        // icon's 48 units become 74.24, which fills the rest.
        canvas.Translate(Size * (1 - share) / 2, Size * (1 - share) / 2);
        canvas.Scale(Size * share / 48);
        Icons.Draw(canvas, name, Paint.Ink(color));
    }

    private static Texture2D Texture(string name, Action<SKCanvas> draw)
    {
        var texture = Texture2D.FromFile(Png(Size, draw));
        (texture.Name, texture.Filter) = (name, TextureFilter.Layered);
        return texture;
    }

    private static byte[] Png(int size, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        // For 256 pixels the scale is 2, for 16 it is 0.125, so each size is drawn anew, not
        // resampled.
        canvas.Scale((float)size / Size);
        draw(canvas);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
