namespace Game;

/// <summary>
/// Fills the screen with an earlier picture of it. Where the window has another shape by now, two edges are cut off. The picture is
/// blurred then, because halves of buttons and words would look broken.
/// </summary>
public sealed partial class ScreenPicture : RawImageEx
{
    private const int Halvings = 5;

    [NotSaved] private Texture2D blurred;

    /// <summary>Width to height of the sharp picture.</summary>
    [NotSaved] private float shape;

    protected override void OnLateFrame()
    {
        if (Texture == null) return;
        if (Texture != blurred) shape = (float)Texture.Width / Texture.Height;
        float wider = UITransform.Width / UITransform.Height / shape;
        if (Texture != blurred && float.Abs(wider - 1) > 0.02f) Blur();
        var seen = new Vector2(float.Min(wider, 1), float.Min(1 / wider, 1));
        UVRect = new Rect((Vector2.One - seen) / 2, seen);
    }

    protected override void OnRemove()
    {
        Destroy(blurred);
        base.OnRemove();
    }

    private void Blur()
    {
        Destroy(blurred);
        var sharp = Texture as Texture2D;
        if (sharp == null) sharp = Capture.Read((RenderTexture)Texture);
        Texture = blurred = sharp.Smaller(Halvings);
    }
}
