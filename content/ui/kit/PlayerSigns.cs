namespace Game.Content;

/// <summary>The plates of players' titles.</summary>
public sealed class PlayerSigns : ContentPart
{
    /// <summary>The plates of titles by the names in their table.</summary>
    public static readonly TextureSpriteList Plates = MakePlates();

    public override void Build(Pack pack) => pack.Add("xor/one/ui_texture/title_plates", Plates);

    private static TextureSpriteList MakePlates()
    {
        var plates = new TextureSpriteList();
        plates.Set(("title_ribbon", Art.TitleRibbon), ("title_shield", Art.TitleShield), ("UI_Banner_Wood", Art.TitleWood));
        return plates;
    }
}

/// <summary>Puts the signs of players into an area.</summary>
public static class PlayerSignsInAreas
{
    /// <summary>A hexagon with the letter of a rank.</summary>
    public static UserRankColor RankSign(this Area area, float x, float y, float height = 48, Pin pin = Pin.Middle)
    {
        var plate = area.Rank(0, x, y, height, pin);
        var sign = plate.Add<UserRankColor>();
        sign.img_UserRankColor = plate.Object.Get<ImageEx>();
        sign.txt_UserRankText = plate.Object.GetInChildren<TextEx>();
        return sign;
    }

    /// <summary>Of the plates of titles. Their pointed ends grow with a higher one.</summary>
    private const float PaintedHeight = 28;

    /// <summary>The plate with a title, which grows to the right. The player's own is a button.</summary>
    public static UserTitle TitleSign(this Area area, float x, float y, string sends = "", Pin pin = Pin.Middle) =>
        area.TitleSign(x, y, 32, Styles.Badge, sends, pin);

    /// <summary>The same, as large as where titles are looked at.</summary>
    public static UserTitle LargeTitleSign(this Area area, float x, float y, Pin pin = Pin.Middle) => area.TitleSign(x, y, 40, Styles.Name, "", pin);

    private static UserTitle TitleSign(this Area area, float x, float y, float height, TextStyle style, string sends, Pin pin)
    {
        var (button, body) = area.Pressable("Title", sends, x, y, 140, height, Art.TitleRibbon, pin: pin);
        button.UITransform.Pivot = new Vector2(0, 0.5f);
        button.UITransform.AnchoredPosition -= new Vector2(70, 0);
        button.TargetGraphic.RaycastTarget = sends != "";
        var sign = button.Owner.Add<UserTitle>();
        sign.btn_UserTitle = button;
        sign.img_UserTitle = body.Object.Get<ImageEx>();
        sign.img_UserTitle.PixelsPerUnitMultiplier = PaintedHeight / height;
        sign.txt_UserTitleText = body.Text("", style, 0, (height - style.Line) / 2, 140, align: TextAnchor.UpperCenter, pin: Pin.Across);
        sign.atlas = PlayerSigns.Plates;
        return sign;
    }

    /// <summary>A reward: a title, or an icon with a number. The game hides the one that it isn't.</summary>
    public static (UserTitle Title, SceneObject Thing, SplitAlphaImage Icon, TextEx Number) RewardLine(this Area area, float x, float y, float width, TextAnchor align)
    {
        var line = area.Add("Reward", x, y, width, 28);
        var (row, title) = (line.Add<LayoutRow>(), line.TitleSign(0, 0));
        (row.Spacing, row.Alignment) = (12, align);
        var thing = line.Add("Thing", 0, 0, 90, 28);
        row = thing.Add<LayoutRow>();
        (row.Spacing, row.FitsContent, row.Alignment) = (6, true, TextAnchor.MiddleLeft);
        var (icon, number) = (thing.LoadedImage(0, 0, 28, 28), thing.Text("", Styles.Name, 0, 0, 50));
        number.Owner.Add<TextWidth>();
        return (title, thing.Object, icon, number);
    }

    /// <summary>Three stars, of which as many are lit as the rarity says.</summary>
    public static RarityIcon RarityStars(this Area area, float x, float y)
    {
        const float size = 20;
        var stars = area.Add("Stars", x, y, size * 3.2f, size);
        var sign = stars.Add<RarityIcon>();
        for (int i = 0; i < 3; i++) stars.Icon("star", i * size * 1.1f, 0, size, UIColors.Mist.WithAlpha(0.22f));
        sign.icons = [.. Enumerable.Range(0, 3).Select(i => stars.Icon("star", i * size * 1.1f, 0, size, UIColors.Gold))];
        return sign;
    }

    /// <summary>The sign of a job, one icon for each.</summary>
    public static AvatarJobIcon JobSign(this Area area, float x, float y, float size, Color? color = null)
    {
        var place = area.Add("Job", x, y, size, size);
        var sign = place.Add<AvatarJobIcon>();
        sign.img_Icons = [.. jobIcons.Select(icon => place.Icon(icon, 0, 0, size, color))];
        return sign;
    }

    // In the order of AvatarJobType, as the numbered icons of jobs have them
    private static readonly string[] jobIcons = ["hand", "heart", "axe", "hammer", "bow", "fish"];
}
