using SkiaSharp;

namespace Game.Content;

/// <summary>The picture of every empty list: somebody who waits on the beach.</summary>
public sealed class EmptyPicture : ContentPart
{
    public const float Width = 400, Height = 160;

    public static Sprite Sprite => field == null ? field = Paint() : field;

    public override void Build(Pack pack) => pack.Add("xor/one/ui_texture/empty", Sprite);

    private static Sprite Paint()
    {
        var picture = new StagePicture("empty", Width, Height) { Frames = [new SKRect(0, 0, Width, Height)], Corner = 16 };
        return StagePicture.ToSprite(StagePicture.Paint([picture])[0]);
    }
}
