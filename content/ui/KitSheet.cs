/*
 * Builds two gallery pages and puts them into the pack as prefabs. Build makes a screen for each
 * sheet, lets Draw or DrawWindows fill it, and then adds the finished object under a path made
 * from its name. Draw goes through the basic controls group by group, each helper placing a
 * caption and its samples at fixed coordinates on the same page. Values are samples, and states
 * that need a pointer are forced, so that they can be seen side by side.
 */
namespace Game.Content;

/// <summary>Everything that the UI kit can draw, on two sheets, to be looked at and tried out in the gallery.</summary>
public sealed partial class KitSheet : ContentPart
{
    public override void Build(Pack pack)
    {
        Add("KitSheet", Draw);
        Add("KitWindows", DrawWindows);

        // The page is filled before its object goes into the pack. The path is the name in lower
        // case, so "KitWindows" ends in "kitwindows"; the invariant form keeps it the same under
        // any culture. Two sheets need names that differ by more than case.
        void Add(string name, Action<Area> draw)
        {
            var page = Area.Screen(name);
            draw(page);
            pack.Add("xor/one/ui_prefab/" + name.ToLowerInvariant(), page.Object);
        }
    }

    /// <summary>
    /// The ground comes first because later pieces are drawn over earlier ones.
    /// </summary>
    public static void Draw(Area page)
    {
        page.Inside("Ground", -24).Fill(Art.Panel);
        DrawButtons(page);
        DrawSwitches(page);
        DrawInputs(page);
        DrawRanks(page);
        DrawRows(page);
        DrawGauges(page);
        DrawIcons(page);
    }

    private static void Caption(Area page, string text, float x, float y) => page.Text(text, Styles.Small, x, y, color: UIColors.Mist);

    private static void DrawButtons(Area page)
    {
        Caption(page, "Buttons", 32, 24);
        (ButtonKind Kind, string Label)[] kinds = [(ButtonKind.Primary, "Primary"), (ButtonKind.Secondary, "Second"), (ButtonKind.Danger, "Danger")];
        for (int i = 0; i < kinds.Length; i++)
        {
            // Rows stand at 48, 104 and 160. A small button is 48 high, so 8 stay free between
            // them, as between the columns: 90 wide, 98 apart.
            float y = 48 + i * 56;
            page.Button(kinds[i].Label, "Tap", 32, y, 90, kinds[i].Kind, ButtonSize.Small);
            Show(page.Button("Hover", "", 130, y, 90, kinds[i].Kind, ButtonSize.Small), kinds[i].Kind, ButtonState.Hover);
            Show(page.Button("Pressed", "", 228, y, 90, kinds[i].Kind, ButtonSize.Small), kinds[i].Kind, ButtonState.Pressed);
            page.Button("Disabled", "", 326, y, 90, kinds[i].Kind, ButtonSize.Small).Interactable = false;
        }
    }

    /// <summary>Makes a button look as in a state for good.</summary>
    private static void Show(ButtonEx button, ButtonKind kind, ButtonState state)
    {
        // Show swaps the picture, then stops the button from changing it again: with its
        // transition or tween left on, the pointer would bring back the live look.
        var body = button.Image;
        body.Sprite = Art.Button(kind, ButtonSize.Small, state);
        // The pressed picture has a lip that is 3 shorter, because a live press moves the button
        // down by that much. Without the tween the move has to be made here; y points up, hence
        // the minus.
        if (state == ButtonState.Pressed) body.UITransform.AnchoredPosition -= new Vector2(0, 3);
        (button.Transition, button.tweenType) = (Transition.None, ButtonEx.TweenType.None);
    }

    private static void DrawSwitches(Area page)
    {
        Caption(page, "Tabs", 32, 228);
        var tabs = page.Tabs("Tab", 32, 252, 384, Pin.Middle, "Daily", "Weekly", "Always");
        tabs.Count(0, "3");

        Caption(page, "Toggles and round buttons", 32, 328);
        page.Toggle(32, 352, isOn: true);
        page.Toggle(112, 352);
        page.Toggle(192, 352).Interactable = false;
        string[] icons = ["back", "close", "menu"];
        for (int i = 0; i < icons.Length; i++) page.RoundButton(icons[i], "Tap", 280 + i * 48, 352, 40);

        Caption(page, "Sliders", 32, 420);
        page.Icon("music", 34, 448, 24, UIColors.Sand);
        page.Slider(74, 440, 280, 0.7f);
        // The number is a text of its own and does not follow the slider. Change it together with
        // the 0.7 above.
        page.Text("70", Styles.Label, 352, 448, 40, align: TextAnchor.UpperRight);
        page.Icon("sound", 34, 488, 24, UIColors.OffText.WithAlpha(0.7f));
        page.Slider(74, 480, 280, 0.35f).Interactable = false;
        page.Text("35", Styles.Label, 352, 488, 40, UIColors.OffText.WithAlpha(0.7f), TextAnchor.UpperRight);

        Caption(page, "Badges and tags", 32, 536);
        page.Badge("3", 32, 560);
        page.Badge("12", 76, 560);
        page.Badge("New", 120, 560, isGold: true);
        page.BadgeDot(180, 566);
        page.TitlePlate("Storm runner", 210, 560, Color.Hex("#7C5436"));
        page.Text("Smoke", Styles.Tag, 372, 566, 60).Shadowed().Outlined();
    }

    private static void DrawInputs(Area page)
    {
        Caption(page, "Input fields", 448, 24);
        page.Input("Your name", 448, 48, 400);
        page.Input("Your name", 448, 104, 400, 8, "Marisol").Name = "Focused";
        // The error look is set by hand, so it does not depend on a check of the text.
        page.Input("Your name", 448, 160, 400, 8, "Mar!sol").Get<InputLook>().isError = true;
        Caption(page, "Dropdown, closed and open", 448, 228);
        page.Dropdown(448, 252, 192, Pin.Middle, "Anyone", "By number", "Friends");
        page.Dropdown(656, 252, 192, Pin.Middle, "Anyone", "By number").Name = "Open";
    }

    private static void DrawRanks(Area page)
    {
        Caption(page, "Ranks", 448, 352);
        // Eight ranks, as many as UIColors.Ranks has colours. The last stands at 450 + 7 * 51 =
        // 807 and ends at 847, within the column of 400 that starts at 448.
        for (int i = 0; i < 8; i++) page.Rank(i, 450 + i * 51, 376, 40);
    }

    private static void DrawRows(Area page)
    {
        Caption(page, "List rows: open, selected, done", 880, 24);
        // The gauge value and the count beside it are given apart: 12 of 20 is 0.6.
        var open = Row(page.Card(880, 48, 422, 64), "wood", "Gather 20 logs", 0.6f, UIColors.Gold);
        open.Text("12/20", Styles.Label, 310, 20, 100, UIColors.Sand, TextAnchor.UpperRight);
        var ready = Row(page.CardSelected(880, 120, 422, 64), "raft", "Escape twice", 1, UIColors.Moss);
        ready.Button("Get", "Tap", 339, 8, 71, size: ButtonSize.Small);
        var done = Row(page.Card(880, 192, 422, 64), "friends", "Help a friend", 1, UIColors.Moss);
        done.Icon("check", 378, 16, 32, UIColors.Moss);
        // The group sits on the row's card, so it fades the card with all its contents, the tick
        // too.
        done.Add<CanvasGroup>().Alpha = 0.55f;
    }

    /// <summary>
    /// Draws what the three rows have in common and returns the same area, so that the caller can
    /// add the right end: a count, a button or a tick.
    /// </summary>
    private static Area Row(Area row, string icon, string name, float value, Color color)
    {
        row.Icon(icon, 12, 14, 36, UIColors.Gold);
        row.Text(name, Styles.Label, 60, 10);
        row.Gauge(60, 41, 200, 12, value, color);
        return row;
    }

    private static void DrawGauges(Area page)
    {
        Caption(page, "Gauges: health, danger, raft, experience gain, enemy", 880, 276);
        // The gain is the level that the gauge would reach, not the amount added: from 0.72 up to
        // 0.82.
        page.Gauge(880, 300, 422, 24, 0.72f, UIColors.Moss, gain: 0.82f);
        page.Gauge(880, 336, 422, 24, 0.16f, UIColors.Ember, gain: 0.28f);
        page.Gauge(880, 372, 422, 20, 0.64f, notches: [0.25f, 0.5f, 0.75f]);
        page.Gauge(880, 404, 422, 32, 0.46f, gain: 0.78f);
        page.Gauge(880, 466, 96, 12, 0.42f, UIColors.Cream);
        page.Gauge(992, 466, 96, 12, 0.8f, UIColors.Ember);
        page.RingGauge(1104, 448, 0.66f);
        page.RingGauge(1168, 448, 0.3f, UIColors.Ember);
    }

    private static void DrawIcons(Area page)
    {
        // The band starts 24 left of the page and is 48 wider, so it reaches 24 beyond both sides.
        page.Add("Icons", -24, 616, page.Width + 48, 158, Pin.Across | Pin.Bottom).Fill(null, UIColors.Abyss.WithAlpha(0.42f));
        string[] names = [.. Icons.Names];
        // Half the names, rounded up, so that two rows hold them all: 7 names give rows of 4 and
        // 3. The first icon of a row stands at 33 and the last of a full row at 33 + 1235 = 1268.
        // The spacing divides by inRow - 1, so it needs three names or more.
        int inRow = (names.Length + 1) / 2;
        for (int i = 0; i < names.Length; i++)
            page.Icon(names[i], 33 + i % inRow * 1235f / (inRow - 1), 633 + i / inRow * 48, 32);
    }
}
