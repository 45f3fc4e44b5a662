namespace Game.Content;

/// <summary>Home's beach without anybody, as a picture: for pages that cover home, and for errors, behind which there may be nothing at all.</summary>
public sealed class Backdrop : ContentPart
{
    private const float Width = 890, Height = 500;

    private static Sprite Sprite => field == null ? field = StagePicture.ToSprite(StagePicture.Paint([new StagePicture("home", Width, Height) { WithPeople = false }])[0]) : field;

    public override void Build(Pack pack) => pack.Add("xor/one/ui_texture/backdrop", Sprite);

    /// <summary>Covers the whole screen with it, whatever the screen's shape.</summary>
    /// <param name="beyond">How far it reaches over the edges. Those of a window are seen while it grows.</param>
    public static Area Draw(Area page, float beyond = 64)
    {
        var place = page.Inside("Backdrop", -beyond);
        var view = place.Inside("View");
        var scaler = view.Add<RectScaler>();
        (scaler.referenceSize, scaler.scaleMode) = (new Vector2(Width, Height), RectScaler.Mode.FitOut);
        view.Image(Sprite, (view.Width - Width) / 2, (view.Height - Height) / 2, Width, Height, name: "Picture");
        return place;
    }
}
