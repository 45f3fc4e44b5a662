/*
 * Builds a strip 120 units high along the top of a page and wires its texts, gauge and signs into
 * one UserInfoUI, which the caller gets back. DrawInRow lays out rank and level itself, takes the
 * plates for points and coins from Pill, and lets AddHomeParts supply the fields that stay out of
 * sight. Texts start empty and the gauge at zero, so nothing shows a value until the component is
 * filled.
 */
namespace Game.Content;

/// <summary>The player's rank, points and coins at the head of full pages.</summary>
public static class PlayerInfo
{
    public static UserInfoUI DrawInRow(Area page)
    {
        var header = page.Add("Player", 0, 0, page.Width, 120, Pin.Top | Pin.Across);
        var info = header.Add<UserInfoUI>();
        // The width is the progress, a gap and the points: 250 + 12 + 140 = 402. The row ends at
        // 716 + 402 = 1118, and the coins follow 12 further on, at 1130.
        var row = header.Add("Row", 716, 36, 402, 56, Pin.TopRight);
        var layout = row.Add<LayoutRow>();
        (layout.Spacing, layout.Alignment) = (12, TextAnchor.MiddleLeft);
        info.rightLayoutRoot = row.Transform;

        var progress = row.Add("Progress", 0, 0, 250, 56);
        progress.Fill(Art.Plain(24), UIColors.Ink.WithAlpha(0.72f));
        info.moveLayoutItem = progress.Transform;
        info.com_UserRankColor = progress.RankSign(14, 8, 40);
        info.com_Beginner = progress.Medallion("flag", 40, 32, 20, 14, UIColors.Moss, UIColors.Ink).Add<BeginnerMark>();
        progress.Text("Level", Styles.Label, 62, 8, 50, UIColors.Gold);
        info.txt_UserLvText = progress.Text("", Styles.Label, 112, 8, 60, UIColors.Gold);
        var bed = progress.Add("Gauge", 62, 35, 172, 12);
        bed.Fill(Art.GaugeBed(12), UIColors.Abyss.WithAlpha(0.62f));
        // Inset by 3 on each side of its bed: 172 - 6 = 166 wide, 12 - 6 = 6 high.
        var fill = info.img_UserExpGauge = bed.Image(Art.LevelFill, 3, 3, 166, 6, name: "Fill");
        fill.Type = ImageType.Filled;
        fill.FillMethod = FillMethod.Horizontal;
        fill.FillAmount = 0;

        // The game moves them into the row, behind the progress.
        (var points, info.txt_PayPointText) = Pill(header, "gem", UIColors.Foam, 978, 140);
        (info.t_PayPoint, info.payPointLayoutElement) = (points.Transform, points.Add<LayoutElement>());
        // The row must count the points when it places its children, or they would overlap the
        // progress.
        info.payPointLayoutElement.IgnoresLayout = false;
        (_, info.txt_GameMoneyPointText) = Pill(header.Add("Money", 1130, 40, 156, 48, Pin.TopRight), "coin", UIColors.Gold, 0, 156);
        AddHomeParts(header, info);
        return info;
    }

    /// <summary>
    /// Has no pin of its own, so the coins get a pinned area around them and x = 0. The number
    /// starts at 58, right of the icon, and width - 70 leaves 12 free at the end.
    /// </summary>
    private static (Area, TextEx) Pill(Area area, string icon, Color color, float x, float width)
    {
        var pill = area.Add(icon, x, 0, width, 48);
        pill.Fill(Art.Plain(24), UIColors.Ink.WithAlpha(0.72f));
        pill.Icon(icon, 22, 10, 28, color);
        return (pill, pill.Text("", Styles.Name, 58, 8, width - 70).Fitting());
    }

    /// <summary>Name and title are seen only on the home screen, but the game fills them in everywhere.</summary>
    private static void AddHomeParts(Area header, UserInfoUI info)
    {
        var hidden = header.Add("Home", 0, 0, 10, 10);
        (info.underLayoutRoot, info.t_UserNameRoot) = (hidden.Transform, hidden.Add("Name", 0, 0, 10, 10).Transform);
        info.txt_UserNameText = Area.Of(info.t_UserNameRoot.Owner).Text("", Styles.Small, 0, 0);
        info.com_UserTitle = hidden.TitleSign(0, 0);
        info.go_UserTitleBadge = hidden.Add("Badge", 0, 0, 10, 10).Object;
        // Switching off the parent hides name, title and badge together, while the component keeps
        // its references to them.
        hidden.Object.ActiveSelf = false;
    }
}
