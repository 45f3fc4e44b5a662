using SkiaSharp;

namespace Game.Content;

/// <summary>The strokes from which the kit's pictures are painted.</summary>
internal static class Paint
{
    public static SKColor Ink(Color color, float alpha = 1)
    {
        Color32 bytes = color;
        return new SKColor(bytes.R, bytes.G, bytes.B, (byte)(bytes.A * alpha + 0.5f));
    }

    /// <summary>A filled rounded rectangle, with a second colour as a gradient downward.</summary>
    public static void Body(this SKCanvas canvas, SKRect rect, float corner, SKColor top, SKColor? bottom = null)
    {
        // With a gradient the paint's own alpha would be applied twice.
        using var paint = new SKPaint { IsAntialias = true, Color = bottom is null ? top : SKColors.Black };
        using var gradient = bottom is { } to
            ? SKShader.CreateLinearGradient(new SKPoint(0, rect.Top), new SKPoint(0, rect.Bottom), [top, to], SKShaderTileMode.Clamp) : null;
        paint.Shader = gradient;
        canvas.DrawRoundRect(rect, corner, corner, paint);
    }

    /// <summary>A border that lies inside the rectangle.</summary>
    public static void Border(this SKCanvas canvas, SKRect rect, float corner, float width, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color, IsStroke = true, StrokeWidth = width };
        rect.Inflate(-width / 2, -width / 2);
        canvas.DrawRoundRect(rect, corner - width / 2, corner - width / 2, paint);
    }

    /// <summary>Draws only inside a rounded rectangle.</summary>
    public static void Within(this SKCanvas canvas, SKRect rect, float corner, Action<SKCanvas> draw)
    {
        canvas.Save();
        using var round = new SKRoundRect(rect, corner);
        canvas.ClipRoundRect(round, antialias: true);
        draw(canvas);
        canvas.Restore();
    }

    public static void Blurred(this SKCanvas canvas, SKRect rect, float corner, float blur, SKColor color)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = color, MaskFilter = filter };
        canvas.DrawRoundRect(rect, corner, corner, paint);
    }
}
