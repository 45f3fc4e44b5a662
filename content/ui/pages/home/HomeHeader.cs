/*
 * Builds the upper edge of the home screen and its menu, and stores the parts in HomeTop and in
 * the UserInfoUI that Draw adds to the header. HomePage calls Draw and DrawMenu separately, with
 * the other controls drawn in between, so that the opened menu lies over them. DrawProgress,
 * Beginner and Pill each build a part of the header, and Entry builds one line of the menu.
 * Presses are passed on as the event names of HomeTop.
 */
namespace Game.Content;

/// <summary>The upper edge of the home screen: who the player is, what he owns, and the menu.</summary>
internal static class HomeHeader
{
    /// <summary>From one entry of the menu to the next.</summary>
    private const float EntryStep = 44;

    public static void Draw(Area page, HomeTop home)
    {
        // The UserInfoUI sits on this area, and DrawProgress gets the same instance to fill in the
        // fields for rank, level and gauge.
        var header = page.Add("Player", 0, 0, page.Width, 120, Pin.Top | Pin.Across);
        var info = home.userInfoUI = header.Add<UserInfoUI>();

        var under = header.Plate(24, 24, 416, 72, Pin.TopLeft);
        info.underLayoutRoot = under.Transform;
        var name = under.Add("Name", 78, 9, 220, 32, Pin.Left);
        info.t_UserNameRoot = name.Transform;
        info.txt_UserNameText = name.Text("", Styles.Name, 0, 0, 220).Fitting();
        info.txt_UserNameText.RichText = false;
        DrawProgress(under, info);
        var title = header.Add("Title", 452, 42, 200, 32, Pin.TopLeft);
        info.com_UserTitle = title.TitleSign(0, 0, HomeTop.ToUserTitleEvent, Pin.Left);
        // The title's width varies, so the dot sits at its left end.
        info.go_UserTitleBadge = Area.Of(info.com_UserTitle.Owner).BadgeDot(12, -10, Pin.TopLeft).Object;

        (var points, info.txt_PayPointText) = Pill(header, "gem", UIColors.Foam, 898, 160, HomeTop.ToPayPointDetailEvent);
        info.t_PayPoint = points.UITransform;
        info.payPointLayoutElement = points.Owner.Add<LayoutElement>();
        (_, info.txt_GameMoneyPointText) = Pill(header, "coin", UIColors.Gold, 1070, 180, HomeTop.ToMoneyDetailEvent);
        // Other screens have these parts in one row. Here it stays empty.
        info.rightLayoutRoot = header.Add("Row", 716, 36, 570, 56, Pin.TopRight).Transform;
        // The field still refers to an existing object, but that object is switched off, so
        // nothing in it is shown.
        info.rightLayoutRoot.Owner.ActiveSelf = false;
    }

    private static void DrawProgress(Area under, UserInfoUI info)
    {
        // Covers the whole plate and is stored as moveLayoutItem, so rank, level and gauge move as
        // one. The name has a root of its own and stays out of it.
        var progress = under.Inside("Progress");
        info.moveLayoutItem = progress.Transform;
        info.com_UserRankColor = progress.RankSign(18, 6, 44, Pin.Left);
        progress.Text("Rank", Styles.Small, 8, 52, 60, UIColors.Sand, TextAnchor.UpperCenter, Pin.Left);
        info.com_Beginner = Beginner(progress);
        var level = progress.Add("Level", 280, 13, 112, 24, Pin.Right);
        // The row places both texts, so their x of 0 is no final position. It is aligned to the
        // right: a level with more digits pushes the word "Level" to the left and the right end
        // stays put.
        var row = level.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (6, TextAnchor.MiddleRight);
        level.Text("Level", Styles.Label, 0, 0, 48, UIColors.Gold);
        info.txt_UserLvText = level.Text("", Styles.Label, 0, 0, 20, UIColors.Gold);
        info.txt_UserLvText.Owner.Add<TextWidth>();
        var bed = progress.Add("Gauge", 78, 44, 312, 16, Pin.Across);
        bed.Fill(Art.GaugeBed(16), UIColors.Abyss.WithAlpha(0.62f));
        // Inset by 3 on each side of the bed: 312 - 6 = 306 wide and 16 - 6 = 10 high.
        var fill = info.img_UserExpGauge = bed.Image(Art.LevelFill, 3, 3, 306, 10, pin: Pin.Across, name: "Fill");
        // FillAmount, from 0 to 1, decides how much of the image is seen: 0.5 shows 153 of the 306
        // units. It starts at 0, so the gauge is empty until a value is set.
        fill.Type = ImageType.Filled;
        fill.FillMethod = FillMethod.Horizontal;
        fill.FillAmount = 0;
    }

    /// <summary>A small leaf beside the rank of beginners.</summary>
    private static BeginnerMark Beginner(Area progress)
    {
        // Overlaps the lower right corner of the rank sign, which reaches from 18 to 62 across and
        // from 6 to 50 down.
        var mark = progress.Medallion("flag", 48, 32, 22, 16, UIColors.Moss, UIColors.Ink, Pin.Left);
        return mark.Add<BeginnerMark>();
    }

    /// <summary>
    /// The text keeps 48 free on each side, for the icon and for the plus, so a pill 160 wide
    /// leaves 64 for the number. A pill of 96 or less would leave nothing.
    /// </summary>
    private static (ButtonEx, TextEx) Pill(Area header, string icon, Color color, float x, float width, string sends)
    {
        var (pill, body) = header.Pressable(icon, sends, x, 36, width, 48, Art.Plain(24), UIColors.Ink.WithAlpha(0.72f), pin: Pin.TopRight);
        body.Icon(icon, 12, 10, 28, color);
        body.Medallion("plus", width - 42, 6, 36, 20, UIColors.Lagoon);
        return (pill, body.Text("", Styles.Name, 48, 8, width - 96, align: TextAnchor.UpperCenter).Fitting());
    }

    public static void DrawMenu(Area page, HomeTop home)
    {
        var button = page.RoundButton("menu", HomeTop.MenuEvent, 1262, 36, 48, pin: Pin.TopRight);
        home.swt_Open = button.Owner.Add<Switcher>();

        var opened = page.Inside("Opened");
        // Fills the page, unseen, and sends the same event as the menu button. It must be added
        // before the panel, or it would lie over the entries and take their presses.
        var (beside, _) = opened.Pressable("Beside", HomeTop.MenuEvent, 0, 0, page.Width, page.Height, null, Color.Clear, pin: Pin.Fill);
        beside.Cursor = MouseCursor.Arrow; // a press on nothing in particular closes the menu
        // The 6 is the number of entries below and must change with them. The height is 16 + 6 *
        // 44 + 12 = 292, and the last entry ends at 276.
        var menu = opened.Panel(1030, 96, 280, 16 + 6 * EntryStep + 12, Pin.TopRight, "Menu");
        menu.Object.Add<CanvasGroup>();
        home.go_PopUpMenu = menu.Object;
        Entry(menu, 0, "mail", "News", HomeTop.ToInfoEvent);
        Entry(menu, 1, "help", "How to play", HomeTop.ToHelpEvent);
        Entry(menu, 2, "spark", "About characters", HomeTop.ToCharaStatusTipsEvent);
        Entry(menu, 3, "pencil", "Change name", HomeTop.ToChangeNameEvent);
        Entry(menu, 4, "gear", "Settings", HomeTop.ToConfigEvent);
        Entry(menu, 5, "power", "Quit", HomeTop.QuitEvent);
        // The index is the state: 0 has no object to activate and is the closed menu, 1 activates
        // the whole layer, with the area beside the menu as well as the panel.
        home.swt_Open.datas = [new Switcher.Data(), new Switcher.Data { activateObject = opened.Object }];
        // The menu has no tween to close, because it is switched off at once.
        Tweens.Group(menu.Object, "Open", Tweens.Scale(0.92f, 1, 0.22f, Tweens.Arrive), Tweens.Fade(0, 1, 0.12f));
    }

    private static void Entry(Area menu, int place, string icon, string name, string sends)
    {
        var (_, body) = menu.Pressable(name, sends, 16, 16 + place * EntryStep, 248, EntryStep - 4, Art.Card);
        body.Icon(icon, 16, 6, 28);
        body.Text(name, Styles.Label, 60, 8, 180);
    }
}
