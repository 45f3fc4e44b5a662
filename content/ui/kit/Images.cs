namespace Game.Content;

/// <summary>Painted pieces and icons.</summary>
public static class Images
{
    /// <summary>An image over the whole area. Sprites with borders keep them at any size.</summary>
    public static ImageEx Fill(this Area area, Sprite sprite, Color? color = null, bool takesPointers = false)
    {
        var image = area.Add<ImageEx>();
        image.Sprite = sprite;
        image.Type = sprite != null && sprite.Border != Vector4.Zero ? ImageType.Sliced : ImageType.Simple;
        image.Color = color ?? Color.White;
        image.RaycastTarget = takesPointers;
        return image;
    }

    public static ImageEx Image(
        this Area area, Sprite sprite, float x, float y, float width, float height, Color? color = null, Pin pin = Pin.Middle, string name = "Image") =>
        area.Add(name, x, y, width, height, pin).Fill(sprite, color);

    public static ImageEx Icon(this Area area, string icon, float x, float y, float size, Color? color = null, Pin pin = Pin.Middle) =>
        area.Image(Icons.Get(icon, size), x, y, size, size, color ?? UIColors.Cream, pin, icon);

    /// <summary>Lets the image show a share of itself: a sector that grows clockwise from the top.</summary>
    public static T AsSector<T>(this T image, float share = 1) where T : Image
    {
        image.Type = ImageType.Filled;
        image.FillMethod = FillMethod.Sector;
        image.FillAmount = share;
        return image;
    }

    /// <summary>A place for a picture that the game loads and then switches on.</summary>
    public static SplitAlphaImage LoadedImage(this Area area, float x, float y, float width, float height)
    {
        var image = area.Add("Picture", x, y, width, height).Add<SplitAlphaImage>();
        image.PreserveAspect = true;
        image.RaycastTarget = false;
        image.Enabled = false;
        return image;
    }

    /// <summary>A disc with an icon in its middle.</summary>
    public static Area Medallion(this Area area, string icon, float x, float y, float size, float iconSize, Color? disc = null, Color? color = null, Pin pin = Pin.Middle)
    {
        var medallion = area.Add("Medallion", x, y, size, size, pin);
        medallion.Fill(Art.Disc, disc ?? UIColors.Shoal);
        medallion.Icon(icon, (size - iconSize) / 2, (size - iconSize) / 2, iconSize, color);
        return medallion;
    }

    /// <summary>A hexagon with a letter from H up to A.</summary>
    public static Area Rank(this Area area, int rank, float x, float y, float height = 48, Pin pin = Pin.Middle)
    {
        float width = height * 44 / 48;
        var plate = area.Add("Rank", x, y, width, height, pin);
        plate.Fill(Art.Hexagon, UIColors.Ranks[rank]);
        plate.Inside("Shine").Fill(Art.HexagonShine);
        plate.Text(((char)('H' - rank)).ToString(), new TextStyle((int)height / 2, (int)height, 700), 0, 0, width, UIColors.Ink, TextAnchor.UpperCenter);
        return plate;
    }

    /// <summary>The plate with a player's title, as wide as the title is.</summary>
    public static Area TitlePlate(this Area area, string title, float x, float y, Color color)
    {
        float width = Styles.Width(title, Styles.Badge) + 40;
        var plate = area.Add("Title", x, y, width, 28);
        plate.Fill(Art.TitlePlate, color);
        plate.Inside("Shine").Fill(Art.TitleShine);
        plate.Text(title, Styles.Badge, 0, 6, width, align: TextAnchor.UpperCenter);
        return plate;
    }

    /// <summary>A count or a word that calls for attention.</summary>
    public static Area Badge(this Area area, string content, float x, float y, bool isGold = false)
    {
        float width = Math.Max(28, MathF.Ceiling(Styles.Width(content, Styles.Badge)) + 18);
        var badge = area.BadgeBody(x, y, width, 28, isGold ? UIColors.Gold : UIColors.EmberDeep, Pin.Middle);
        badge.Text(content, Styles.Badge, 0, 6, width, isGold ? UIColors.Ink : Color.White, TextAnchor.UpperCenter);
        return badge;
    }

    /// <summary>A word with its icon, 32 high.</summary>
    public static Area Tag(this Area area, string icon, string content, float x, float y, Color body, Color? ink = null, Pin pin = Pin.Middle)
    {
        var tag = area.Add(content, x, y, MathF.Ceiling(Styles.Width(content, Styles.Tag)) + 38, 32, pin);
        tag.Fill(Art.Plain(16), body);
        tag.Icon(icon, 7, 6, 20, ink ?? UIColors.Ink);
        tag.Text(content, Styles.Tag, 30, 4, tag.Width - 38, ink ?? UIColors.Ink);
        return tag;
    }

    /// <summary>A dot that marks something new.</summary>
    public static Area BadgeDot(this Area area, float x, float y, Pin pin = Pin.Middle) => area.BadgeBody(x, y, 16, 16, UIColors.EmberDeep, pin);

    private static Area BadgeBody(this Area area, float x, float y, float width, float height, Color color, Pin pin)
    {
        var badge = area.Add("Badge", x, y, width, height, pin);
        badge.Inside("Ring", -3).Fill(height > 16 ? Art.Badge : Art.Disc, UIColors.Ink);
        badge.Inside("Body").Fill(height > 16 ? Art.Badge : Art.Disc, color);
        return badge;
    }
}
