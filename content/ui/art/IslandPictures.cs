using SkiaSharp;

namespace Game.Content;

/// <summary>What players can build on their island, one picture for each <see cref="AreaItem"/>.</summary>
internal static class IslandPictures
{
    public const float Width = 88, Height = 116;

    private static readonly int count = Enum.GetValues<AreaItem>().Length;

    public static Sprite[] Sprites => field ??= Paint();

    /// <summary>They stand side by side on one stage.</summary>
    private static Sprite[] Paint()
    {
        var row = new StagePicture("buildings", Width * count, Height)
        {
            Frames = [.. Enumerable.Range(0, count).Select(static i => SKRect.Create(i * Width + 1, 1, Width - 2, Height - 2))], Corner = 10,
        };
        var picture = StagePicture.ToSprite(StagePicture.Paint([row])[0]).Texture;
        float width = picture.Width / (float)count;
        return [.. Enumerable.Range(0, count).Select(i => new Sprite(picture, new Rect(i * width, 0, width, picture.Height)))];
    }
}
