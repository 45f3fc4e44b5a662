/*
 * Lays out the login bonus window and the pattern of a single day. Define registers the window
 * with its texts. Draw builds the panel with two empty lines and gives HomeLoginBonus their
 * transforms, together with the pattern that Day returns. A line is a row that centres whatever is
 * put into it, so no number of days is fixed here.
 */
namespace Game.Content;

/// <summary>The calendar of login bonuses: two lines of days over the darkened home screen.</summary>
public sealed class LoginBonusPage : Screens
{
    /// <summary>
    /// Four days fit into a line: 4 * 200 + 3 * 16 = 848 of the panel's 914. A fifth would need
    /// 1064.
    /// </summary>
    private const float DayWidth = 200, DayHeight = 234, Gap = 16;

    protected override void Define()
    {
        Scene("Home");
        Window<HomeLoginBonus>("HomeLoginBonus", Draw).Back()
            .Text("NumText", "x{0}").Text("DayText", "Day {0}")
            .Text("RareMoneyText", "{0} gems").Text("MoneyText", "{0} coins").Text("ItemText", "{0} x{1}")
            .Text("DescriptionFormat", "Day {0}\n\n{1}");
    }

    private static void Draw(Area page, HomeLoginBonus bonus)
    {
        Backdrop.Draw(page).Dim(); // its title and its button lie where the home screen has some, too
        var panel = page.Panel(210, 84, 914, 550, name: "Calendar");
        bonus.bg_panel = panel.Transform;
        // The title, the time limit and the button are children of the panel but lie above or
        // below its face, so they come along when bg_panel is moved.
        bonus.txt_BonusTitle = panel.Text("", Styles.PageTitle, 0, -64, 600, pin: Pin.TopLeft).Shadowed();
        var limit = panel.Add("TimeLimit", 614, -76, 300, 24, Pin.TopRight);
        bonus.go_TimeLimit = limit.Object;
        limit.Icon("clock", 68, 0, 24, UIColors.Mist);
        limit.Text("Until", Styles.Label, 100, 0, 40, UIColors.Sand);
        bonus.txt_TimeLimit = limit.Text("", Styles.Label, 140, 0, 160, UIColors.Sand, TextAnchor.UpperRight);
        panel.Button("Thank you", HomeLoginBonus.ToBackEvent, 650, 566, 264, pin: Pin.BottomRight);
        // The lines are 16 apart, with 33 above and below: 33 + 234 + 16 = 283, and 283 + 234 + 33
        // = 550. A change of DayHeight has to be carried over to these numbers.
        bonus.rewardLineRoots = [Line(panel, 33), Line(panel, 283)];
        bonus.rewardPrefab = Day();
    }

    private static UITransform Line(Area panel, float y)
    {
        var line = panel.Add("Line", 0, y, panel.Width, DayHeight, Pin.Top);
        var row = line.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (Gap, TextAnchor.MiddleCenter);
        return line.Transform;
    }

    /// <summary>
    /// The button spans the whole day, and the parts go into its body. Later parts are drawn over
    /// earlier ones, so the face comes first and the check mark last.
    /// </summary>
    private static LoginBonusReward Day()
    {
        var day = Area.Piece("Day", DayWidth, DayHeight);
        var reward = day.Add<LoginBonusReward>();
        var (button, body) = day.Pressable("Button", HomeLoginBonus.ShowRewardEvent, 0, 0, DayWidth, DayHeight, Art.Well);
        reward.button = button;

        // Past days are darkened.
        var light = body.Inside("Light");
        light.Fill(Art.Card);
        reward.charRewardFx = light.Add<EffectCtrl>();
        reward.charRewardFx.flags = EffectCtrl.Flag.IsLoop;
        reward.img_TodayFrame = body.Inside("Today").Fill(Art.Today);
        // Glow and stars share this root and are switched together. The picture is added to the
        // body instead, so it stays when the root is hidden.
        var character = body.Inside("Character");
        character.Add("Glow", 0, 20, DayWidth, 200).Fill(Art.Glow, UIColors.Gold.WithAlpha(0.4f));
        reward.go_FeaturedProductsRoot = character.Object;
        reward.rarityIcon = character.RarityStars(68, 206);

        reward.img_ItemIcon = body.LoadedImage(22, 38, 156, 156);
        reward.txt_Day = body.Text("", Styles.Label, 0, 14, DayWidth, align: TextAnchor.UpperCenter, name: "Day");
        reward.txt_Num = body.Text("", Styles.Name, 0, 184, DayWidth, align: TextAnchor.UpperCenter, name: "Number");
        reward.go_CheckMark = body.Medallion("check", 150, 10, 40, 24, UIColors.Moss, UIColors.Ink).Object;
        return reward;
    }
}
