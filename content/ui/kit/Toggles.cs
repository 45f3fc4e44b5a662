/*
 * Builds toggles, sliders and tab bars from plain areas, and wires each control to the component
 * that changes its look. The controls get no transition of their own: ToggleLook, TabLook and
 * ButtonLook are given the graphics and colours instead. Toggle and Slider return the control,
 * Tabs returns the SwitcherGroup, and Count later takes that group to find a tab again through its
 * label. FadeWhenOff and Recolour both add a ButtonLook, one for a whole area, the other for a
 * single graphic.
 */
namespace Game.Content;

/// <summary>Switches, sliders and tabs.</summary>
public static class Toggles
{
    private static readonly Color check = Color.Hex("#3E6320");

    /// <summary>A switch, 72 × 40, whose knob slides.</summary>
    public static ToggleEx Toggle(this Area area, float x, float y, bool isOn = false)
    {
        var root = area.Add("Toggle", x, y, 72, 40);
        var body = root.Fill(Art.ToggleOff, takesPointers: true);
        var moss = root.Inside("On").Fill(Art.ToggleOn);
        // The knob keeps 4 free at either end: on, it starts at 72 - 4 - 32 = 36. The distance
        // between 4 and 36 is the 32 given to look.way, so change them together.
        var knob = root.Add("Knob", isOn ? 36 : 4, 4, 32, 32);
        knob.Fill(Art.Disc, UIColors.Mist);
        var light = knob.Inside("Light").Fill(Art.Disc, UIColors.Cream);
        var mark = knob.Icon("check", 6, 6, 20, check);

        var toggle = root.Add<ToggleEx>();
        toggle.Transition = Transition.None;
        toggle.IsOn = isOn;
        toggle.TargetGraphic = body;
        var look = root.Add<ToggleLook>();
        look.toggle = toggle;
        look.knob = knob.Transform;
        look.way = 32;
        // These three graphics make up the lit state: the green bed, the bright disc and the check
        // mark.
        look.lit = [moss, light, mark];
        root.FadeWhenOff(toggle);
        return toggle;
    }

    /// <summary>A slider for volumes and the like: tells each change, and the value when it is let go.</summary>
    public static SliderEx Slider(this Area area, float x, float y, float width, float value = 0)
    {
        // The knob reaches beyond both ends of the way.
        var root = area.Add("Slider", x, y, width, 40);
        // The hitbox has the full height of 40, while the way that is seen takes just 14 to 26, so
        // the slider is easier to hit.
        root.Add<GraphicRaycastHitbox>();
        var way = root.Add("Way", 0, 14, width, 12, Pin.Across);
        way.Fill(Art.GaugeBed(12), UIColors.Abyss.WithAlpha(0.62f));
        var fill = way.Inside("Fill");
        var bar = fill.Fill(Art.GaugeBed(12), UIColors.Gold);
        // Half the knob's width is taken off, so its middle lies on the middle of the way: at
        // width 200 it starts at 84.
        var knob = way.Add("Knob", width / 2 - 16, -10, 32, 35);
        var head = knob.Fill(Art.Knob, takesPointers: true);

        var slider = root.Add<SliderEx>();
        (slider.Transition, slider.TargetGraphic) = (Transition.None, head);
        slider.Fill = fill.Transform;
        slider.Handle = knob.Transform;
        // Set after Fill and Handle, so that both are known when the value is applied.
        slider.Value = value;
        root.Add<SliderDragEventSender>().slider = slider;
        // A ButtonLook holds one pair of colours, so bar and head each need their own.
        root.Recolour(slider, bar, UIColors.Gold, Color.Hex("#416A74"));
        root.Recolour(slider, head, Color.White, Color.Hex("#749FB1"));
        return slider;
    }

    /// <summary>
    /// Tabs of equal width in a tray 56 high. A click chooses a tab and sends the event with the tab's index.
    /// </summary>
    public static SwitcherGroup Tabs(this Area area, string sends, float x, float y, float width, Pin pin, params string[] labels)
    {
        var tray = area.Add("Tabs", x, y, width, 56, pin);
        tray.Fill(Art.TabTray);
        // The tray keeps 4 free on both sides: a width of 308 with three labels gives 100 each, at
        // 4, 104 and 204. At least one label is needed, as the width is divided by their number.
        float each = (width - 8) / labels.Length;
        // The plate starts under the first tab, which must agree with activeSwitcherIndex 0 below.
        var plate = tray.Add("Plate", 4, 4, each, 48, Pin.Share);
        plate.Fill(Art.Tab);
        var group = tray.Add<SwitcherGroup>();
        var look = tray.Add<TabLook>();
        (look.tabs, look.plate, look.onTray, look.onPlate) = (group, plate.Transform, UIColors.Sand, UIColors.Ink);
        group.switchers = new Switcher[labels.Length];
        for (int i = 0; i < labels.Length; i++)
        {
            // The tab itself is clear, so the plate shows through. The index i goes with the
            // event.
            var (button, tab) = tray.Pressable(labels[i], sends, 4 + i * each, 4, each, 48, null, Color.Clear, i, Pin.Share);
            // The same click also tells the look which tab was chosen, apart from the event that
            // is sent.
            button.Clicked.Bind(look, nameof(TabLook.Choose), i);
            var switcher = button.Add<Switcher>();
            // Count finds the tab through this graphic and its parent, so it must stay the label,
            // directly inside the tab.
            switcher.graphic = tab.Text(labels[i], Styles.Label, 0, 12, each, UIColors.Sand, TextAnchor.UpperCenter, name: "Label");
            switcher.group = group;
            group.switchers[i] = switcher;
        }
        group.activeSwitcherIndex = 0;
        return group;
    }

    /// <summary>Puts a count beside the label of a tab. Without it the label is in the middle again.</summary>
    public static (SceneObject Root, TextEx Number) Count(this SwitcherGroup tabs, int index, string count = "")
    {
        var label = tabs.switchers[index].graphic;
        label.Owner.Add<TextWidth>();
        var tab = Area.Of(label.Transform.Parent.Owner);
        // From here the row places label and badge side by side. Call Count once for a tab, since
        // each call adds another row and another badge.
        var row = tab.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (10, TextAnchor.MiddleCenter);
        // Round with one digit, and longer with more
        var badge = tab.Add("Count", 0, 0, 24, 24);
        badge.Fill(Art.Plain(12), UIColors.EmberDeep);
        var body = badge.Add<LayoutRow>();
        (body.Padding, body.FitsContent, body.Alignment) = (new Vector4(6, 0, 6, 0), true, TextAnchor.MiddleCenter);
        var number = badge.Text(count, Styles.Badge, 0, 2, 12, Color.White, TextAnchor.UpperCenter);
        // With the padding of 6 on both sides, 12 makes the badge 24 wide, as wide as it is high.
        number.Owner.Add<TextWidth>().atLeast = 12;
        return (badge.Object, number);
    }

    /// <summary>Dims a control while it can't be used.</summary>
    public static void FadeWhenOff(this Area area, Selectable control)
    {
        // The control may sit on another object than the area that is dimmed, so a list can follow
        // a button.
        var look = area.Add<ButtonLook>();
        (look.control, look.group) = (control, area.Add<CanvasGroup>());
    }

    private static void Recolour(this Area area, Selectable control, Graphic part, Color normal, Color disabled)
    {
        var look = area.Add<ButtonLook>();
        look.control = control;
        look.label = [part];
        look.normal = normal;
        look.disabled = disabled;
        // Gives the part its normal colour at once, without waiting for the look.
        part.Color = normal;
    }
}
