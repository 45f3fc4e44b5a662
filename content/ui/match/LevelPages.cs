/*
 * Lays out two pages: one that announces a new level with its rewards, and one that lists the
 * rewards of the levels. Define registers both and ties their events to the pages they lead to.
 * The draw methods build the widgets and store them in the fields of UserLevelUp and
 * LevelupReward; Reward and Level make the cells that the two lists repeat.
 */
namespace Game.Content;

/// <summary>A new level with its rewards, and the list of all levels.</summary>
public sealed class LevelPages : Screens
{
    protected override void Define()
    {
        Scene("Result");
        Page<UserLevelUp>("UserLevelUp", DrawLevelUp).Restart(UserLevelUp.ToBackEvent, "HomeTop").To(UserLevelUp.ToLevelupRewardEvent, "LevelupReward");
        Page<LevelupReward>("LevelupReward", DrawAll).Back()
            .Text("RareMoney", "{1} gems").Text("Money", "{1} coins").Text("etc", "{0} x{1}");
    }

    private static void DrawLevelUp(Area page, UserLevelUp level)
    {
        level.loader = page.Add<AssetLoader>();
        page.Dim(0.62f);
        page.Text("Level up!", Styles.Result, 0, 96, page.Width, UIColors.Gold, TextAnchor.UpperCenter, Pin.Across).Shadowed();
        // The old level is smaller than the new one, yet the row is even: 467 + 96 = 563 leaves 58
        // to the arrow at 621, and its end at 677 leaves 58 to the disc at 735.
        level.txt_LvBefore = Disc(page, 467, 96, UIColors.Shoal, UIColors.Cream, Styles.PageTitle);
        page.Icon("right", 621, 256, 56, UIColors.Gold);
        level.txt_LvAfter = Disc(page, 735, 132, UIColors.Gold, UIColors.Ink, Styles.Result);

        var rewards = page.Add("Rewards", 0, 384, page.Width, 200);
        // Heading and list hang below one object, so that both can be hidden at once.
        level.go_RewardRoot = rewards.Object;
        rewards.Text("Yours!", Styles.Name, 0, -8, page.Width, UIColors.Cream, TextAnchor.UpperCenter).Shadowed();
        var list = level.dlist_DynamicList = rewards.List(587, 36, 160, 148, Reward());
        list.Horizontal = true;
        list.Vertical = false;
        list.settings.constraintCount = 0;
        page.Button("All levels", UserLevelUp.ToLevelupRewardEvent, 387, 620, 270, ButtonKind.Secondary, ButtonSize.Large, pin: Pin.Bottom);
        page.Button("Continue", UserLevelUp.ToBackEvent, 677, 620, 270, size: ButtonSize.Large, pin: Pin.Bottom);
    }

    /// <summary>
    /// Centres the disc on y 284 whatever its size, so 96 starts at 236 and 132 at 218. The text is
    /// returned empty, for the page to write the level into.
    /// </summary>
    private static TextEx Disc(Area page, float x, float size, Color color, Color ink, TextStyle style)
    {
        var disc = page.Add("Level", x, 284 - size / 2, size, size);
        disc.Fill(Art.ActionDisc, color);
        return disc.Text("", style, 0, (size - style.Line) / 2, size, ink, TextAnchor.UpperCenter);
    }

    private static Area Reward()
    {
        var cell = Area.Piece("Reward", 160, 148);
        // The card leaves 6 free at either side of its cell, which makes a gap of 12 between
        // neighbours in the list.
        var card = cell.Add("Card", 6, 0, 148, 148);
        card.Fill(Art.Card);
        var icon = cell.Add<RewardIcon>();
        icon.img_IconImg = card.LoadedImage(42, 20, 64, 64);
        icon.txt_IconText = card.Text("", Styles.Name, 0, 100, 148, align: TextAnchor.UpperCenter);
        return cell;
    }

    private static void DrawAll(Area page, LevelupReward levels)
    {
        page.Dim(0.62f);
        // The dimming above covers the whole page, while the content from here on keeps to the
        // column.
        page = page.Column();
        page.Header("Level rewards");
        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        // Four cells of 303 take 1212 of the 1214 in width; a wider cell would no longer fit four
        // times.
        levels.dlist = panel.List(12, 16, 1214, 548, Level(), inRow: 4, pin: Pin.Fill);
    }

    private static Area Level()
    {
        var cell = Area.Piece("Level", 303, 126);
        var level = cell.Add<LevelupRewardItem>();
        var card = cell.Inside("Card", 4);
        card.Fill(Art.Card);
        level.lv = card.Text("", Styles.Name, 20, 16, 160, pin: Pin.Left);
        level.description = card.Text("", Styles.Label, 72, 66, 207, pin: Pin.Across).Fitting();
        // Both icons lie in the same place, so one at a time is meant to be seen. Their order, gem
        // before coin, is the index in the array.
        level.images = [Icon("gem", UIColors.Foam), Icon("coin", UIColors.Gold)];
        // Added after texts and icons, so that the shade lies over them.
        var received = card.Inside("Received");
        level.recvedRoot = received.Object;
        received.Inside("Shade").Fill(Art.Plain(16), UIColors.Lagoon.WithAlpha(0.55f));
        received.Medallion("check", 239, 14, 36, 24, UIColors.Moss, UIColors.Ink, Pin.Right);
        return cell;

        // Uses the card from outside, which therefore has to exist before the first call.
        SplitAlphaImage Icon(string icon, Color color)
        {
            var image = card.Add(icon, 20, 58, 40, 40, Pin.Left).Add<SplitAlphaImage>();
            image.Sprite = Icons.Get(icon, 40);
            image.Color = color;
            image.shaderType = UIMaterials.Type.Basic;
            image.RaycastTarget = false;
            return image;
        }
    }
}
