using System.Threading.Tasks;
using SkiaSharp;

namespace Game.Content;

/// <summary>A view of a stage as a picture file, painted finer than it stands on the screen.</summary>
internal sealed record StagePicture(string Stage, float Width, float Height)
{
    private const float Finer = 1.5f;

    public StagePainter.Layer Layer { get; init; }

    /// <summary>The part of the height that the stage's camera takes in. What lies above and below is for screens of other shapes.</summary>
    public float Seen { get; init; } = 1;

    /// <summary>Off for a place where nobody is.</summary>
    public bool WithPeople { get; init; } = true;

    /// <summary>Only what lies in these frames is kept; without any the whole view.</summary>
    public SKRect[] Frames { get; init; } = [];

    /// <summary>The radius of the frames' corners.</summary>
    public float Corner { get; init; }

    /// <summary>Returns the files in the same order. What the cache lacks is painted side by side.</summary>
    public static byte[][] Paint(IEnumerable<StagePicture> pictures) => Task.WhenAll(pictures.Select(static picture => picture.Paint())).GetAwaiter().GetResult();

    /// <summary>Makes a sprite that stays smooth on small screens.</summary>
    public static Sprite ToSprite(byte[] file)
    {
        var picture = Texture2D.FromFile(file);
        picture.Filter = TextureFilter.Layered;
        return new Sprite(picture);
    }

    private Task<byte[]> Paint() => BuildCache.Get(
        $"stage 1 {Stage} {Width} {Height} {Layer} {string.Join(' ', Frames)} {Corner} {DataFile.Version()}{(WithPeople ? "" : " nobody")}{(Seen == 1 ? "" : $" {Seen}")}",
        async () => Encode(await StagePainter.Paint(Stage, (int)(Width * Finer), (int)(Height * Finer), layer: Layer, withPeople: WithPeople, seen: Seen)));

    private byte[] Encode(SKBitmap view)
    {
        using (view)
        {
            if (Frames.Length == 0) return view.Encode(SKEncodedImageFormat.Webp, 90).ToArray();
            using var framed = new SKBitmap(view.Info.WithAlphaType(SKAlphaType.Premul));
            using var canvas = new SKCanvas(framed);
            using var picture = SKImage.FromBitmap(view);
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(Finer);
            foreach (var frame in Frames)
                canvas.Within(frame, Corner, inside => inside.DrawImage(picture, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear)));
            return framed.Encode(SKEncodedImageFormat.Webp, 90).ToArray();
        }
    }
}
