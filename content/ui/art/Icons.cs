using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Game.Content;

/// <summary>All icons, white, to be tinted by the image that shows them; each in a few sizes.</summary>
public static class Icons
{
    private static readonly int[] sizes = [24, 32, 40, 56];
    private static readonly Dictionary<(string, int), Sprite> sprites = [];
    private static readonly DataFile outlines = new("icons");

    public static IReadOnlyCollection<string> Names => outlines.Names;

    /// <summary>The icon in the painted size that suits a size in units.</summary>
    public static Sprite Get(string name, float size = 24)
    {
        // The constructor of Art paints the icons too.
        RuntimeHelpers.RunClassConstructor(typeof(Art).TypeHandle);
        int painted = Array.Find(sizes, s => s >= size * 0.9f);
        return sprites[(name, painted == 0 ? sizes[^1] : painted)];
    }

    internal static void AddTo(Atlas atlas)
    {
        foreach (string name in outlines.Names)
            foreach (int size in sizes)
                sprites[(name, size)] = atlas.Add($"icon_{name}_{size}", size, size, default, canvas =>
                {
                    canvas.Scale(size / 48f);
                    Draw(canvas, name, SKColors.White);
                });
    }

    /// <summary>Draws an icon, 48 units wide and high.</summary>
    public static void Draw(SKCanvas canvas, string name, SKColor color)
    {
        using var layer = new SKPaint();
        canvas.SaveLayer(layer);
        foreach (string line in outlines[name].Lines)
        {
            int blank = line.IndexOf(' ');
            using var path = SKPath.ParseSvgPathData(line[(blank + 1)..]);
            path.FillType = SKPathFillType.EvenOdd;
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Color = color,
                StrokeJoin = SKStrokeJoin.Round,
                StrokeCap = SKStrokeCap.Round,
                BlendMode = line[0] is 'C' or 'X' ? SKBlendMode.DstOut : SKBlendMode.SrcOver,
                Style = line[0] is 'F' or 'C' ? SKPaintStyle.Fill : SKPaintStyle.Stroke,
                StrokeWidth = line[0] == 'F' ? 2 : blank > 1 ? DataFile.Number(line.AsSpan(1, blank - 1)) : 0,
            };
            canvas.DrawPath(path, paint);
            if (line[0] != 'F') continue;
            // Its round edge apart: drawn in one go, the two would leave holes where a shape runs the other way round.
            paint.Style = SKPaintStyle.Stroke;
            canvas.DrawPath(path, paint);
        }
        canvas.Restore();
    }
}
