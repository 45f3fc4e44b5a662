/*
 * Plays a film on a canvas of its own while Ads has a placement showing. Ads must set the
 * placement and the time left before it calls Show, because Build ends with a first Move that
 * reads them. From then on OnFrame places the parts anew from the time in Ads, and destroys the
 * object once no placement is showing, however the video ended.
 */
namespace Engine;

/// <summary>What the player sees in place of an advertisement's video.</summary>
internal sealed partial class AdScreen : Component
{
    private const float BarHeight = 80, BarsClose = 0.3f, FadeIn = 0.3f, LineFrom = 0.6f, LineFadeIn = 0.4f;

    private static readonly Color dark = Color.Hex("#061A20");
    private static int count;

    private Image scene = null!, front = null!, ring = null!;
    private UITransform upperBar = null!, lowerBar = null!;
    private CanvasGroup picture = null!, line = null!;
    private int decoding;
    /// <summary>
    /// Grows only while no picture is being decoded, so slow decoding delays the fade but not the
    /// bars, line or ring.
    /// </summary>
    private float seen;

    public static void Show()
    {
        var canvas = SystemPanels.AddCanvas("advertisement");
        SystemPanels.AddPanel(canvas.Transform, dark);
        // The count outlives the screen, so three films come as 0, 1, 2, 0. Without films an empty
        // one still gives the bars, ring and button.
        canvas.Add<AdScreen>().Build(Ads.Films.Count > 0 ? Ads.Films[count++ % Ads.Films.Count] : new AdFilm());
    }

    protected internal override void OnFrame()
    {
        if (Ads.Showing == "") EngineObject.Destroy(Owner);
        else Move();
    }

    private void Build(AdFilm film)
    {
        var view = SystemPanels.AddArea(Transform, "film");
        picture = view.Add<CanvasGroup>();
        (scene, front) = (AddLayer(view, film.Scene), AddLayer(view, film.Front));

        var look = SystemLook.Current;
        (upperBar, lowerBar) = (AddBar(1), AddBar(0));
        var name = SystemPanels.AddSprite(upperBar, look.GameName, Color.White);
        name.PreserveAspect = true;
        name.UITransform.Put(new Vector2(0, 0.5f), new Vector2(208, 40), new Vector2(24, 0));
        var leave = SystemPanels.AddButton(upperBar, "Leave without the reward", Ads.Skip);
        leave.UITransform.Put(new Vector2(1, 0.5f), new Vector2(264, 48), new Vector2(-24, 0));
        leave.Add<KeyPress>().Key = Key.Escape;

        var gauge = SystemPanels.AddArea(upperBar, "gauge");
        // 24 of margin, 264 of button and 16 of gap: the gauge must move when the button's width
        // changes.
        gauge.Put(new Vector2(1, 0.5f), new Vector2(48), new Vector2(-24 - 264 - 16, 0));
        SystemPanels.AddSprite(gauge, look.Ring, SystemPanels.Raised);
        ring = SystemPanels.AddSprite(gauge, look.Ring, Color.Hex("#F6BD4B"));
        ring.Type = ImageType.Filled;
        ring.FillMethod = FillMethod.Sector;
        SystemPanels.AddSprite(gauge, look.Gift, SystemPanels.Ink).UITransform.Put(new Vector2(0.5f), new Vector2(24));

        var text = SystemPanels.AddText(lowerBar, film.Line, 22);
        text.Font = Font.Inter(600);
        line = text.Add<CanvasGroup>();
        Move();
    }

    /// <summary>The bars close in, the camera walks past the front, and the ring fills round the gift.</summary>
    private void Move()
    {
        float time = Ads.VideoLength - Ads.TimeLeft, done = time / Ads.VideoLength;
        // Fast at first, then slowing: at 0.15 s this is 1 - 0.5 * 0.5 * 0.5 = 0.875, which leaves
        // each bar 10 of its 80 units outside.
        float open = 1 - MathF.Pow(1 - Math.Clamp(time / BarsClose, 0, 1), 3);
        (upperBar.AnchoredPosition, lowerBar.AnchoredPosition) = (new Vector2(0, BarHeight * (1 - open)), new Vector2(0, -BarHeight * (1 - open)));
        line.Alpha = Math.Clamp((time - LineFrom) / LineFadeIn, 0, 1);
        ring.FillAmount = done;
        if (decoding == 0) seen += Time.UnscaledDelta;
        picture.Alpha = Math.Clamp(seen / FadeIn, 0, 1);

        // Covers what the bars leave open, on screens of any shape.
        var screen = ((UITransform)Transform).Rect.Size - new Vector2(0, BarHeight * 2);
        // The larger ratio fills both directions: 1920 by 920 gives max(120, 102.2) = 120, so a
        // picture of 1920 by 1080.
        var size = new Vector2(16, 9) * MathF.Max(screen.X / 16, screen.Y / 9);
        // The front grows and shifts more than the scene, which gives the depth.
        scene.UITransform.Put(new Vector2(0.5f), size * (1.02f + 0.04f * done), new Vector2(6 - 12 * done, 0));
        front.UITransform.Put(new Vector2(0.5f), size * (1.02f + 0.12f * done), new Vector2(10 - 44 * done, 0));
    }

    /// <summary>Its picture is decoded on another thread, and the film fades in when all are ready.</summary>
    private Image AddLayer(Transform parent, byte[] file)
    {
        var layer = SystemPanels.AddSprite(parent, null, Color.White);
        // A file without a texture is not counted, so it can't hold up the fade.
        if (Texture2D.FromFile(file) is not { } texture) return layer;
        texture.Filter = TextureFilter.Layered;
        decoding++;
        Background.Run(texture.Prepare, () =>
        {
            decoding--;
            // The player may have left before decoding ended, and the layer with it.
            if (layer != null) (layer.Sprite, layer.Enabled) = (new Sprite(texture), true);
        });
        return layer;
    }

    private UITransform AddBar(float edge)
    {
        var bar = SystemPanels.AddPanel(Transform, dark).UITransform;
        // Anchors and pivot share one edge, so offset 0 lies flush with it.
        bar.AnchorMin = new Vector2(0, edge);
        bar.AnchorMax = new Vector2(1, edge);
        bar.Pivot = new Vector2(0.5f, edge);
        bar.SizeDelta = new Vector2(0, BarHeight);
        return bar;
    }
}
