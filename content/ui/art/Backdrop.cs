namespace Game.Content;

/// <summary>Home's beach without anybody, as a picture: for pages that cover home, and for errors, behind which there may be nothing at all.</summary>
public sealed class Backdrop : ContentPart
{
    private const float Width = 667, Height = 500; // it is always dimmed, and needs no fine detail

    private static Sprite Sprite => field == null ? field = Paint() : field;

    public override void Build(Pack pack) => pack.Add("xor/one/ui_texture/backdrop", Sprite);

    /// <summary>Covers the whole screen with it, whatever the screen's shape.</summary>
    /// <param name="beyond">How far it reaches over the edges. Those of a window are seen while it grows.</param>
    public static Area Draw(Area page, float beyond = 64)
    {
        var place = page.Inside("Backdrop", -beyond);
        Cover(place, Sprite, Width, Height);
        return place;
    }

    /// <summary>Fills an area with a picture. Where the area has another shape, two edges of the picture are cut off.</summary>
    public static void Cover(Area area, Sprite picture, float width, float height)
    {
        var view = area.Inside("View");
        var scaler = view.Add<RectScaler>();
        (scaler.referenceSize, scaler.scaleMode) = (new Vector2(width, height), RectScaler.Mode.FitOut);
        view.Image(picture, (view.Width - width) / 2, (view.Height - height) / 2, width, height, name: "Picture");
    }

    private static Sprite Paint()
    {
        var picture = new StagePicture("home", Width, Height) { Seen = 0.75f, WithPeople = false };
        return StagePicture.ToSprite(StagePicture.Paint([picture])[0]);
    }
}
