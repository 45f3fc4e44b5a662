/*
 * Builds the loading screen's prefab from back to front: sky, sun, mountains, raft, then four
 * bands of sea. Two sprites are drawn into a static atlas, which must be packed before the page is
 * put together. The LoadingScreen component gets the text and the raft's rocking tween to work
 * with.
 */
using SkiaSharp;

namespace Game.Content;

/// <summary>The screen that players see while a match is prepared: their raft at sea.</summary>
public sealed class LoadingScreenContent : ContentPart
{
    private const float Horizon = 430, SwellWidth = 334, SwellHeight = 12;

    /// <summary>
    /// Must stay above the sprites: static fields are initialized in the order of the text, and the
    /// sprites call atlas.Add.
    /// </summary>
    private static readonly Atlas atlas = new("loading_art");

    /// <summary>
    /// One wave, starting and ending at height 6 so that tiles join without a step. The curve's
    /// control points at -2 and 14 take it just to 0 and 12, the full SwellHeight. It is white so
    /// that Sea can tint it.
    /// </summary>
    private static readonly Sprite
        swell = atlas.Add("swell", SwellWidth, SwellHeight, default, static canvas =>
            Shape(canvas, $"M0 6C{SwellWidth / 4} -2 {SwellWidth / 4} -2 {SwellWidth / 2} 6S{SwellWidth * 3 / 4} 14 {SwellWidth} 6V{SwellHeight}H0Z", Color.White)),
        mountain = atlas.Add("mountain", 452, 100, default, static canvas =>
        {
            Shape(canvas, "M0 100L122 22L194 0L232 100Z", Color.Hex("#1B5460"));
            Shape(canvas, "M194 0L352 68L452 100H232Z", Color.Hex("#184C58"));
        });

    public override void Build(Pack pack)
    {
        // The atlas is static, so a second Build in the same process finds it packed.
        if (atlas.Texture == null) atlas.Pack();
        var page = Area.Screen("LoadingScreen");
        page.Fill(null, UIColors.Lagoon, takesPointers: true);
        page.Shade(Horizon, UIColors.Deep, atTop: true);
        // Two discs centred on the horizon; where they overlap, the gold adds up to about 0.22.
        // The sea, drawn later, hides their lower halves.
        foreach (var (size, strength) in new[] { (300, 0.1f), (208, 0.13f) })
            page.Image(Art.Disc, (page.Width - size) / 2, Horizon - size / 2, size, size, UIColors.Gold.WithAlpha(strength), name: "Sun");
        page.Image(mountain, 68, Horizon - 100, 452, 100);
        page.Image(mountain, 926, Horizon - 64, 344, 64);

        // Drawn before the sea: its lower edge is at 424 and swings down to 427, behind the first
        // wave at 426.
        var raft = page.Icon("raft", 597, 284, 140, UIColors.Gold);
        Sea(page, 426, 0, "#16454F");
        Sea(page, 470, 90, "#123B45");
        Sea(page, 530, 210, "#0E313A");
        Sea(page, 610, 40, "#0A242B");

        var screen = page.Add<LoadingScreen>();
        screen.txt_LoadingMessage = page.Text("", Styles.Name, 267, 552, 800, align: TextAnchor.UpperCenter);
        // The swing sets absolute positions, so it needs the height at which the raft was placed.
        float height = raft.UITransform.AnchoredPosition.Y;
        screen.twn_LoadingImage = Tweens.Group(raft.Owner, "Rock",
            Tweens.Swing(TweenAction.ActionType.LocalAngleZ, -4, 4, 1.2f),
            Tweens.Swing(TweenAction.ActionType.UIAnchoredPositionY, height - 3, height + 3, 0.9f));
        pack.Add("xor/one/ui_prefab/loadingscreen", page.Object);
    }

    /// <summary>A wave across the whole screen, and the water below it.</summary>
    private static void Sea(Area page, float y, float ahead, string color)
    {
        // Larger screens are wider or higher than drawn.
        const float over = 1000;
        // A shift of 210 still leaves 790 units beyond the right edge.
        var sea = page.Add("Sea", -over - ahead, y, page.Width + 2 * over, over);
        sea.Image(swell, 0, 0, sea.Width, SwellHeight, Color.Hex(color)).Type = ImageType.Tiled;
        sea.Image(null, 0, SwellHeight, sea.Width, over, Color.Hex(color));
    }

    private static void Shape(SKCanvas canvas, string outline, Color color)
    {
        using var shape = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, Color = Paint.Ink(color) };
        canvas.DrawPath(shape, paint);
    }
}
