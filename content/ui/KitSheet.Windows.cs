/*
 * Draws the second sheet of the UI kit with sample content. DrawWindows is the way in: it makes a
 * full page, hands its column to a helper for each group, and hangs the shaded edge and the long
 * document on the page itself. The helpers place their pieces at fixed coordinates, so a moved or
 * resized piece needs its neighbours checked by hand. They share Name here and Caption in the
 * other half of the class.
 */
namespace Game.Content;

// The second sheet: pages, windows and lists, and signs that the game fills in.
public sealed partial class KitSheet
{
    public static void DrawWindows(Area page)
    {
        var column = page.FullPage("Page title");
        DrawPlayer(column);
        DrawPanel(column.Panel("Panel", 32, 112, 420, 280));
        column.Panel(468, 112, 432, 280).Nothing(0, 280, Lists.Nothing("Nothing here", "What an empty list says."));
        DrawLists(column);
        DrawDialogs(column);
        DrawSigns(column);
        DrawEdge(page.Inside("Edge"));
        page.Document("Text to read", [.. Enumerable.Repeat("The raft leaves at dawn.", 60)]).Name = "Document";
    }

    /// <summary>The shade along a side of the page. It is longer than the page, so a mask cuts it off.</summary>
    private static void DrawEdge(Area edge)
    {
        edge.Add<RectMask2DEx>();
        edge.SideShade(32, UIColors.Abyss, isLeft: true);
        edge.Clip();
    }

    /// <summary>
    /// The row comes back with its texts and gauge as fields, and the samples are written straight
    /// into them. A fill of 0.4 shows the gauge at two fifths.
    /// </summary>
    private static void DrawPlayer(Area page)
    {
        var info = PlayerInfo.DrawInRow(page);
        // Without keepWorld the piece takes its place from the new parent, not from where it stood
        // before.
        info.t_PayPoint.SetParent(info.rightLayoutRoot, keepWorld: false);
        info.txt_UserLvText.Content = "7";
        info.img_UserExpGauge.FillAmount = 0.4f;
        info.txt_PayPointText.Content = "120";
        info.txt_GameMoneyPointText.Content = "4500";
    }

    /// <summary>
    /// Two columns of 186 fill the panel's width of 420: 16 + 186 + 16 + 186 + 16.
    /// </summary>
    private static void DrawPanel(Area panel)
    {
        panel.ReceiveAllButton(172, 8);
        Name(panel.Card(16, 68, 186, 48), "Card");
        Name(panel.CardSelected(218, 68, 186, 48), "Selected");
        Name(panel.CardOpen(16, 120, 186, 48), "Open");
        Name(panel.Well(218, 120, 186, 48), "Well");
        Name(panel.Plate(16, 172, 186, 44), "Plate");
        panel.ReceiveButton(231, 172);
        panel.Link("Link", TitleTop.ShowTosEvent, 16, 232, Pin.Middle);
        panel.QuietButton("Quiet", "Tap", 72, 220);
        panel.IconButton("menu", "Tap", 170, 220, 48);
        panel.OffFace("Off", 231, 222, 160, 44, ButtonSize.Small);
    }

    private static void DrawLists(Area page)
    {
        Caption(page, "Equal rows; elements of any height", 916, 112);
        var rows = page.Panel(908, 128, 202, 124);
        rows.List(8, 8, 186, 108, Cell());
        page.Elements(1116, 136, 186, 108).Model<DynamicElementBase>(186, 40, static (area, _) => Name(area.Card(0, 0, 186, 36), "Element"));
        Caption(page, "Texts that scroll; a field; a carousel", 916, 256);
        var texts = page.Scroll(916, 276, 186, 64);
        for (int i = 0; i < 6; i++) texts.Text("Text", Styles.Label, 0, 0, 180);
        texts.Clip();
        var field = page.ScrollArea(1116, 276, 186, 64);
        Name(field.Card(0, 0, 180, 60), "Field");
        field.Clip();
        page.Carousel<DynamicList>(1016, 352, 186, 40, Cell());

        // Builds a new template at each call, so the list and the carousel do not share one. The
        // card lies 2 inside the cell on all sides: 182 by 36 in 186 by 40.
        static Area Cell()
        {
            var cell = Area.Piece("Cell", 186, 40);
            cell.Add<DynamicListItemBase>();
            Name(cell.Card(2, 2, 182, 36), "Cell");
            return cell;
        }
    }

    /// <summary>
    /// Centres a line that is taken to be 24 high: a plate of 48 puts it at 12, one of 36 at 6.
    /// </summary>
    private static void Name(Area plate, string name) => plate.Text(name, Styles.Label, 16, (plate.Height - 24) / 2);

    private static void DrawDialogs(Area page)
    {
        var question = page.Add("Left", 32, 446, 592, 288).Dialog("Question", "raft");
        question.Message("What the player decides.");
        question.NoButton();
        question.YesButton().Centred();
        page.Add("Middle", 640, 534, 300, 200).Dialog("News", "check", UIColors.Moss, 200, width: 300).OkButton();
    }

    private static void DrawSigns(Area page)
    {
        Caption(page, "Signs that the game fills in", 956, 416);
        page.RankSign(956, 440, 40);
        Fill(page.TitleSign(1008, 446), "Title");
        Fill(page.LargeTitleSign(1184, 490), "Title");
        page.RarityStars(1168, 450);
        // Switches off the icons after the first. The range starts at 1, so with a single icon it
        // is empty.
        foreach (var other in page.JobSign(1248, 444, 32).img_Icons[1..]) other.Enabled = false;
        // The line is handed back as its pieces, and the sample fills each one that it needs and
        // switches the icon on.
        var (title, _, icon, number) = page.RewardLine(956, 496, 250, TextAnchor.MiddleLeft);
        Fill(title, "Reward");
        icon.Sprite = Icons.Get("coin", 28);
        icon.Enabled = true;
        number.Content = "120";
        page.Capsules(956, 536).Help.ActiveSelf = false;

        Caption(page, "Tag, digits, a text that writes itself", 956, 608);
        page.Tag("star", "Tag", 956, 636, UIColors.Gold, UIColors.Ink);
        page.Medallion("flag", 1040, 628, 40, 24);
        page.Text("4821", Styles.Title, 1096, 632).Spaced(4);
        page.NumberInput(1190, 628, 112, 4).Text = "48";
        page.Writing(Styles.Body, 956, 700, 346, UIColors.Sand, 1, "Writing");

        // Sets the text and the plate's colour together, so the two title signs and the reward
        // line get the same look.
        static void Fill(UserTitle title, string text)
        {
            title.txt_UserTitleText.Content = text;
            title.img_UserTitle.Color = UIColors.Reef;
        }
    }
}
