namespace Game;

/// <summary>Fills the screen with an earlier picture of it. Where the window has another shape by now, two edges are cut off.</summary>
public sealed partial class ScreenPicture : RawImageEx
{
    protected override void OnLateFrame()
    {
        if (Texture == null) return;
        float wider = UITransform.Width / UITransform.Height * Texture.Height / Texture.Width;
        var seen = new Vector2(float.Min(wider, 1), float.Min(1 / wider, 1));
        UVRect = new Rect((Vector2.One - seen) / 2, seen);
    }
}
