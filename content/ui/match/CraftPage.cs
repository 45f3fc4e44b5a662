/*
 * Lays out the craft menu and the rows of its recipe list. Draw builds the side panel once and
 * stores the controls in the fields of the CraftMenu it is given, which works with them from then
 * on. Element makes one row as a piece of its own, with its parts stored in a CraftListElement;
 * Back and Material build the repeated parts of a row. Texts start empty, and gauge and blockers
 * start out of sight, so what is drawn here is the idle state.
 */
namespace Game.Content;

/// <summary>The craft menu. The progress of the work fills its button.</summary>
internal static class CraftPage
{
    public static void Draw(Area page, CraftMenu menu)
    {
        var panel = MatchPages.SidePanel(page, "Craft", MatchAction.Craft, out menu.closeButton);
        menu.closeButtonBlocker = Blocker(panel, 440, 14, 40, 40, Pin.TopRight);
        Area.Of(menu.closeButton.Owner).FadeWhenOff(menu.closeButton);

        var list = menu.craftDataElements = panel.Elements(20, 62, 464, 434, Pin.Fill);
        // The list has no control of its own to follow, so it dims together with the close button.
        Area.Of(list.Owner).FadeWhenOff(menu.closeButton);

        menu.description = panel.Text("", Styles.Body, 24, 510, 252, UIColors.Sand, TextAnchor.MiddleLeft, Pin.BottomLeft, "Description", 3);
        menu.craftButton = panel.Button("Craft", CraftMenu.CraftEvent, 288, 518, 192, pin: Pin.BottomRight);
        menu.craftButton.Key(MatchAction.Use, -6, -6);
        // The gauge lies over the craft button, at the same place and width, and its group hides
        // it until work begins.
        var gauge = panel.Add("Gauge", 288, 518, 192, 60, Pin.BottomRight);
        menu.craftGauge = gauge.Add<CraftGauge>();
        menu.craftGauge.canvasGroup = gauge.Add<CanvasGroup>();
        menu.craftGauge.canvasGroup.Alpha = 0;
        var value = menu.craftGauge.gaugeValue = gauge.Inside("Value").Fill(Art.CraftGauge, Color.White.WithAlpha(0.34f));
        value.Type = ImageType.Filled;
        value.FillMethod = FillMethod.Horizontal;
        // The fill grows from nothing across the 192 of the button: an amount of 0.25 covers 48.
        value.FillAmount = 0;
        menu.craftButtonBlocker = Blocker(panel, 288, 518, 192, 64, Pin.BottomRight);
    }

    /// <summary>A recipe of the list.</summary>
    public static Area Element()
    {
        var row = Area.Piece(nameof(CraftListElement), 462, 60);
        var element = row.Add<CraftListElement>();
        var (button, body) = row.Pressable("Recipe", CraftMenu.SelectElementEvent, 0, 0, 462, 60, null, Color.Clear, pin: Pin.Across);
        element.button = button;
        // Three backgrounds share the row's place, each stored in its own field so that the
        // element can choose among them.
        element.bg = body.Inside("Common").Fill(Art.Card);
        element.psychopassBG = Back(body, "mask", Art.Plain(16), Color.Hex("#5A2A26"));
        element.disassemblyBG = Back(body, "refresh", Art.CardOpen, Color.White);
        // The words are a child of this background, so they come and go with its object. They end
        // at 396, 8 before its icon.
        Area.Of(element.disassemblyBG.Owner).Text("By taking apart", Styles.Label, 256, 7, 140, UIColors.Sand, TextAnchor.UpperRight, Pin.Right);
        var selected = body.Inside("Selected");
        element.selectFrame = selected.Fill(Art.CardFrame);
        var keys = selected.Add("Keys", 432, 0, 24, 60, Pin.Right);
        keys.KeySign(MatchAction.MoveUp, 0, 5);
        keys.KeySign(MatchAction.MoveDown, 0, 31);
        element.keys = keys.Object;
        (element.craftableColor, element.otherColor) = (UIColors.Cream, UIColors.Mist);
        element.itemName = body.Text("", Styles.Name, 16, 3, 340, pin: Pin.Left, name: "Name");
        // A row has four places for materials, at 14, 124, 234 and 344. The last ends at 452,
        // inside the 462 of the row.
        element.materials = [.. Enumerable.Range(0, 4).Select(i => Material(body.Add("Material" + i, 14 + i * 110, 31, 108, 24, Pin.Left)))];
        row.Clip();
        return row;
    }

    private static ImageEx Back(Area body, string icon, Sprite look, Color color)
    {
        // The icon's name also names the object. Icon and fill share that object, so whoever has
        // the returned image can reach both through its owner.
        var back = body.Inside(icon);
        back.Icon(icon, 404, 8, 22, UIColors.Sand, pin: Pin.Right);
        return back.Fill(look, color);
    }

    private static CraftMaterial Material(Area place)
    {
        var material = place.Add<CraftMaterial>();
        material.checkMark = place.Icon("check", 0, 3, 18);
        material.itemName = place.Text("", Styles.Body, 20, 0, name: "Name");
        // Name and number start at the same point and have no width, so neither wraps. Right of
        // the mark the place has 108 - 20 = 88.
        material.itemNum = place.Text("", Styles.Body, 20, 0, name: "Number");
        material.room = 68;
        (material.foundIcon, material.missingIcon) = (Icons.Get("check", 18), Icons.Get("unchecked", 18));
        (material.foundMark, material.missingMark) = (UIColors.Moss, UIColors.OffText);
        material.foundName = UIColors.Cream;
        material.foundNum = UIColors.Sand;
        material.missingText = UIColors.OffText;
        return material;
    }

    /// <summary>Takes the taps on a disabled button.</summary>
    private static Blocker Blocker(Area panel, float x, float y, float width, float height, Pin pin)
    {
        // A blocker is clear and switched off at first, so the button below gets its taps until
        // the menu enables it.
        var blocker = panel.Add("Blocker", x, y, width, height, pin).Add<Blocker>();
        (blocker.Color, blocker.Enabled) = (Color.Clear, false);
        return blocker;
    }
}
