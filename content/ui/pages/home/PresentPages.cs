/*
 * Lays out the present box with its three tabs, the pattern of a present, and the window that
 * sorts the list. Define registers both windows, their texts and the template from Row, and links
 * the box to the sort window by name. Draw, Row and DrawSort build the objects and store them in
 * PresentBox, PresentBoxElement and PresentBoxSort. Several stored parts lie on the same spot,
 * because they are alternatives.
 */
using Tab = Game.PresentBox.Tab;

namespace Game.Content;

/// <summary>The present box, and the window that sorts it.</summary>
public sealed class PresentPages : Screens
{
    protected override void Define()
    {
        Scene("Home");
        // The NOTHING keys end in the name of a Tab member, so they change when one is renamed. In
        // DATE_FORMAT, D2 fills up to two digits, so 7 becomes 07; it has this effect on whole
        // numbers, not on strings.
        var page = Sheet<PresentBox>("PresentBox", Draw).Back()
            .To(PresentBox.ToConfirmEvent, "PresentRewardConfirm").To(PresentBox.ToSortEvent, "PresentBoxSort").To(PresentBox.ToHelpEvent, "Help")
            .Text("NOTHING_" + Tab.WithTimeLimitation, Lists.Nothing("Nothing to hurry for", "Presents with a time limit wait here."))
            .Text("NOTHING_" + Tab.LessTimeLimitation, Lists.Nothing("Nothing waits for you", "What you can't take at once comes here."))
            .Text("NOTHING_" + Tab.ReceiveHistory, Lists.Nothing("Nothing received yet", "The presents you have received are listed here."))
            .Text("MESSAGE_NOT_GET", "Some presents stay here: your capsule slots are full.")
            .Text("MESSAGE_NOTHING_RECV", "Nothing received\n\nYour capsule slots are full, or the time was up.")
            .Text("PRESENT_Avater", "{0} joins you").Text("PRESENT_Title", "") // its plate stands there
            .Text("GetDate", "Arrived").Text("LimitDate", "Receive within").Text("RecvDate", "Received")
            .Text("DATE_FORMAT", "{0}/{1:D2}/{2:D2} {3:D2}:{4:D2}")
            .Text("STR_REMAIN", "{0} {1}").Text("STR_DAYS", "d").Text("STR_HOURS", "h").Text("STR_MINUTES", "min");
        Template(Row(), page);
        Window<PresentBoxSort>("PresentBoxSort", DrawSort).Back();
    }

    private static void Draw(Area page, PresentBox box)
    {
        page = page.FullPage("Presents");
        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        var head = panel.Add("Head", 16, 16, 1206, 56, Pin.Top | Pin.Across);
        var tabs = box.switcherGroup = head.Tabs(PresentBox.TabEvent, 0, 0, 720, Pin.Share, "Time-limited", "No limit", "History");
        // Two badges for three tabs: the time-limited presents and those without a limit have one,
        // the history has none.
        box.badges = [.. Enumerable.Range(0, 2).Select(i =>
        {
            var (root, number) = tabs.Count(i);
            return new PresentBox.PresentBadge { root = root, num = number };
        })];
        // The row pushes its buttons to the right end, so if one is hidden, the other moves there
        // and leaves no gap.
        var buttons = head.Add("Buttons", 902, 0, 304, 56, Pin.Right);
        var layout = buttons.Add<LayoutRow>();
        (layout.Spacing, layout.Alignment) = (12, TextAnchor.MiddleRight); // in the history there is only one
        buttons.Button("", PresentBox.ToSortEvent, 0, 0, 60, ButtonKind.Secondary, icon: "sort", height: 56);
        box.getAllGroup = buttons.ReceiveAllButton(72, 0, "Receive these"); // not those of the other tab
        box.dynamicElements = panel.Elements(15, 83, 1208, 481, Pin.Fill);
        // Created without words, unlike the one for missions, because each tab has its own NOTHING
        // text.
        box.nothingText = panel.Nothing(83, 481);
        box.nothingTextCanvesGroup = box.nothingText.Owner.Add<CanvasGroup>();
    }

    private static Area Row()
    {
        // 3 more than the card, as the distance to the next present.
        var row = Area.Piece(nameof(PresentBoxElement), 1206, 87);
        var present = row.Add<PresentBoxElement>();
        var card = row.Add("Card", 0, 0, 1206, 84, Pin.Fill);
        card.Fill(Art.Card);

        // Well and picture have the same middle: 8 + 48 + 8 = 64.
        var icon = card.Well(14, 10, 64, 64, Pin.Left);
        present.iconRoot = icon.Object;
        present.itemImage = icon.LoadedImage(8, 8, 48, 48);

        // The alternative for a title as present: a second well on the same spot, with a trophy.
        // Its sign starts at 14 + 90 = 104, in line with the texts of other presents.
        var title = card.Add("Title", 14, 10, 560, 64, Pin.Left);
        present.userTitleRoot = title.Object;
        title.Well(0, 0, 64, 64).Icon("trophy", 14, 14, 36, UIColors.Gold);
        present.userTitle = title.TitleSign(90, -2);

        // Begins 26 behind the icon, and ends at 104 + 922 = 1026, 8 before the button.
        var texts = card.Add("Texts", 104, 0, 922, 84, Pin.Fill);
        present.itemName = texts.Text("", Styles.Label, 0, 16, 460, pin: Pin.Share, name: "Name");
        // The number is invisible, because the name contains it.
        present.numText = texts.Text("", Styles.Label, 0, 16, 460, Color.Clear, pin: Pin.Share, name: "Number");
        present.description = texts.Text("", Styles.Body, 0, 44, 460, UIColors.Sand, pin: Pin.Share, name: "Description");
        (present.leftTagText, present.getDate) = Time(488, UIColors.Sand);
        (present.rightTagText, present.receiveLimit) = Time(696, Color.Hex("#F4A07E"));
        (present.getButton, present.getButtonGroup, present.getButtonBlocker) = card.ReceiveButton(1034, 18);
        // The two pairs above come from Time below, which puts a tag over its date. The columns
        // start at 488 and 696 and are 200 wide, so 8 remain between them. The tags are created
        // empty, so that the same column can serve for different dates.
        row.Clip();
        return row;

        (TextEx Tag, TextEx Time) Time(float x, Color color) =>
        (
            texts.Add("Tag", x, 16, 200, 24, Pin.Share).Text("", Styles.Body, 0, 0, 200, UIColors.Mist, pin: Pin.Left),
            texts.Text("", Styles.Label, x, 44, 200, color, pin: Pin.Share, name: "Time")
        );
    }

    private static void DrawSort(Area page, PresentBoxSort sort)
    {
        var box = page.Dialog("Sort", "sort", height: 332);
        // Two levels that can be switched apart: this area for the whole choice, and the tabs in
        // it through receiveLimitGo.
        var choice = box.Add("Choice", 24, 100, 544, 56, Pin.Top);
        sort.sortContentGroupGo = choice.Object;
        sort.sortContentGroup = choice.Tabs(PresentBoxSort.SortContentEvent, 0, 0, 544, Pin.Middle, "Time left", "Arrival");
        sort.receiveLimitGo = sort.sortContentGroup.Owner; // a choice of one is none
        // Lies on the height of the choice above, 118 within 100 to 156, so it is readable when
        // that choice is hidden.
        sort.historySortContentGroupGo = box.Text("By the day you received them", Styles.Label, 24, 118, 544, align: TextAnchor.UpperCenter).Owner;
        // Follows 8 below the choice, 100 + 56 + 8 = 164, and is held at the bottom, independent
        // of which of the two stands above.
        sort.sortTypeGroup = box.Tabs(PresentBoxSort.SortTypeEvent, 24, 164, 544, Pin.Bottom, "Earliest first", "Latest first");
        box.OkButton();
    }
}
