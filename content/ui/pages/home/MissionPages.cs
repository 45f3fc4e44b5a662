/*
 * Lays out the sheet of missions with its three tabs and the pattern of a single mission. Define
 * registers the sheet, its texts and, as a template, the piece that Row builds. Draw fills the
 * fields of MissionTop with the tabs, their badges, the area for the elements and the text for an
 * empty list. Row does the same for MissionElement, including parts that share a place and are
 * meant to take turns.
 */
namespace Game.Content;

/// <summary>The missions of the day, of the week, and those that stay.</summary>
public sealed class MissionPages : Screens
{
    protected override void Define()
    {
        Scene("Home");
        var page = Sheet<MissionTop>("MissionTop", Draw).Back().Films().To(MissionTop.ToConfirmEvent, "MissionRewardConfirm")
            .Text("MissionExpired", "Some missions have ended. There are new ones.")
            .Text("CapsuleReceived", "While all your slots are full, capsules go to your presents.")
            .Text("STR_REMAIN", "{0} {1} left").Text("STR_DAYS", "d").Text("STR_HOURS", "h").Text("STR_MINUTES", "min");
        // Needs the page from the call above, because the template is registered for that page.
        Template(Row(), page);
    }

    private static void Draw(Area page, MissionTop missions)
    {
        // Both components go onto the outer page. They have to be added before the variable is
        // replaced by the inner area that FullPage returns.
        missions.loader = page.Add<AssetLoader>();
        missions.adsManager = page.Add<AdsManager>();
        page = page.FullPage("Missions");
        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        var head = panel.Add("Head", 16, 16, 1206, 56, Pin.Top | Pin.Across);
        var tabs = missions.switcherGroup = head.Tabs(MissionTop.TabEvent, 0, 0, 720, Pin.Share, "Daily", "Weekly", "Any time");
        // One badge for each tab in the order of the labels, so index 0 is Daily. A fourth tab
        // would need a larger count here.
        missions.badges = [.. Enumerable.Range(0, 3).Select(i =>
        {
            var (root, number) = tabs.Count(i);
            return new MissionTop.MissionBadge { root = root, num = number };
        })];
        missions.getAllGroup = head.ReceiveAllButton(974, 0);
        missions.dynamicElements = panel.Elements(15, 83, 1208, 481, Pin.Fill);
        // Takes the same height as the elements, 83 to 564, and its group allows it to be faded.
        missions.nothingText = panel.Nothing(83, 481, Lists.Nothing("All done", "New ones come each day and each week.")).Owner.Add<CanvasGroup>();
    }

    private static Area Row()
    {
        // The card inside is 72 high, which leaves 3 between two missions.
        var row = Area.Piece(nameof(MissionElement), 1206, 75);
        var mission = row.Add<MissionElement>();
        var card = row.Add("Card", 0, 0, 1206, 72, Pin.Fill);
        card.Fill(Art.Card);
        // Added before the other parts, so it colours the card without covering words or buttons.
        mission.clearFilter = card.Inside("Clear").Fill(Art.CardClear);

        var reward = card.Add("Reward", 24, 16, 180, 40, Pin.Left);
        mission.itemRoot = reward.Object;
        mission.itemImage = reward.LoadedImage(0, 0, 40, 40);
        mission.numText = reward.Text("", Styles.Label, 52, 8, 120, name: "Number");
        // Shares its place with the item and its number, so a title as reward needs itemRoot
        // hidden.
        mission.userTitle = card.TitleSign(16, 20, pin: Pin.Left);

        // A name without anything below it stands in the middle.
        var task = card.Add("Task", 232, 0, 400, 72, Pin.Left);
        var column = task.Add<LayoutColumn>();
        (column.Spacing, column.Alignment) = (2, TextAnchor.MiddleLeft);
        mission.itemName = task.Text("", Styles.Label, 0, 0, 400, name: "Name");
        var progress = task.Add("Progress", 0, 0, 400, 24);
        mission.progressRoot = progress.Object;
        mission.progress = progress.Gauge(0, 4, 300, 16, 0);
        // Stands 16 behind the gauge: 300 + 16 = 316. The row sets the three texts side by side,
        // so the slash follows the width of the numbers. It is not stored, since it stays the
        // same.
        var numbers = progress.Add("Numbers", 316, 0, 84, 24);
        numbers.Add<LayoutRow>();
        mission.progressNow = Number(numbers, "");
        Number(numbers, "/");
        mission.progressMax = Number(numbers, "");

        var limit = card.Add("Limit", 808, 24, 220, 24, Pin.Share);
        // The clock lies 32 to the left of its parent's edge, so it keeps its distance to the time
        // wherever the parent moves.
        mission.limitTimeTag = limit.Icon("clock", -32, 0, 24, UIColors.Mist, Pin.Left).Owner;
        mission.limitTime = limit.Text("", Styles.Label, 0, 0, 220, UIColors.Sand, pin: Pin.Left, name: "Time");

        (mission.getButton, mission.getButtonGroup, mission.getButtonBlocker) = card.ReceiveButton(1034, 12);
        mission.getButtonRoot = mission.getButton.Owner;
        // Lies at the same 1034, 12 as the button to receive. Each has its own root in the
        // element, so that one can give way to the other.
        mission.adButton = card.Button("Watch", MissionTop.ShowAdsEvent, 1034, 12, 160, ButtonKind.Secondary, ButtonSize.Small, icon: "video", pin: Pin.Right);
        mission.adButtonRoot = mission.adButton.Owner;
        row.Clip();
        return row;

        static TextEx Number(Area numbers, string text)
        {
            var number = numbers.Text(text, Styles.Label, 0, 0, 20, UIColors.Sand);
            number.Owner.Add<TextWidth>();
            return number;
        }
    }
}
