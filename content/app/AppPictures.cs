using SkiaSharp;

namespace Game.Content;

/// <summary>Small pictures that the program has before any bundle is there.</summary>
internal static class AppPictures
{
    private const int Size = 128;

    /// <summary>The icon of the game's window.</summary>
    public static Texture2D Icon() => Draw("AppIcon", static canvas =>
    {
        canvas.Body(new SKRect(0, 0, Size, Size), 28, Paint.Ink(UIColors.Shoal), Paint.Ink(UIColors.Deep));
        using var sun = new SKPaint { IsAntialias = true, Color = Paint.Ink(UIColors.Gold) };
        canvas.DrawCircle(Size * 0.36f, Size * 0.42f, Size * 0.2f, sun);
        DrawIcon(canvas, "island", 0.8f, UIColors.Cream);
    });

    /// <summary>The sign that turns while the game works.</summary>
    public static Texture2D WaitSign() => Draw("WaitSign", static canvas =>
    {
        canvas.Body(new SKRect(0, 0, Size, Size), Size / 2f, Paint.Ink(UIColors.Ink, 0.72f));
        DrawIcon(canvas, "refresh", 0.58f, UIColors.Gold);
    });

    private static void DrawIcon(SKCanvas canvas, string name, float share, Color color)
    {
        canvas.Translate(Size * (1 - share) / 2, Size * (1 - share) / 2);
        canvas.Scale(Size * share / 48);
        Icons.Draw(canvas, name, Paint.Ink(color));
    }

    private static Texture2D Draw(string name, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        draw(canvas);
        var texture = Texture2D.FromFile(bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        (texture.Name, texture.Filter) = (name, TextureFilter.Layered);
        return texture;
    }
}
