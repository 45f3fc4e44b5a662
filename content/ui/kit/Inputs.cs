/*
 * Builds text fields and dropdowns out of areas and wires their parts to the engine's controls.
 * Input and NumberInput draw their own background and text, then pass both to Field, which makes
 * the control and its settings the same for both. Dropdown builds a closed field and the list that
 * serves as its template, with a single row from Option as the pattern for the choices. Positions
 * are worked out from the drawn width, and pins let the parts follow when the parent is larger.
 */
namespace Game.Content;

/// <summary>Input fields and dropdowns, 48 high; a field of several lines is higher.</summary>
public static class Inputs
{
    private const float RowHeight = 40;

    /// <summary>A line to write into. With a limit it shows how much of that is used up.</summary>
    public static InputFieldEx Input(
        this Area area, string placeholder, float x, float y, float width, int limit = 0, string content = "", Pin pin = Pin.Middle, int lines = 1)
    {
        // A single line has the fixed height of 48; more lines add one line height of the body
        // style each to a base of 12.
        float height = lines == 1 ? 48 : 12 + lines * Styles.Body.Line;
        var root = area.Add("Input", x, y, width, height, pin);
        var body = root.Fill(Art.Input, takesPointers: true);
        var error = root.Inside("Error").Fill(Art.InputError);
        // Leaves 16 on the left and 56 on the right, where the counter and the warning icon stand.
        // At a width of 400 it is 328, and the text runs from 16 to 328.
        float room = width - 16 - 56;
        // The caret stands before it.
        var hint = root.Text(placeholder, Styles.Body, 20, 12, room, UIColors.Mist, pin: Pin.Across, name: "Placeholder");
        var text = root.Text("", Styles.Body, 16, 12, room - 16, pin: Pin.Across, lines: lines);
        text.clipping = true;
        // Measured from the lower edge, so that in a field of several lines the counter stays at
        // the bottom: y is 15 at a height of 48.
        var counter = root.Text("", Styles.Small, width - 76, height - 33, 60, UIColors.Mist, TextAnchor.UpperRight, Pin.Right, "Counter");

        // The control needs its text component and limit before the content is put in, so Field
        // comes first.
        var field = Field(root, body, text, limit);
        (field.Placeholder, field.Text) = (hint, content);
        if (lines > 1) field.LineMode = LineMode.MultiNewline;
        var look = root.Add<InputLook>();
        look.field = field;
        look.counter = counter;
        look.errorBorder = error;
        look.errorIcon = root.Icon("warning", width - 40, 12, 24, UIColors.EmberText, Pin.Right);
        look.isError = false;
        return field;
    }

    /// <summary>For a few digits that players read out to each other.</summary>
    public static InputFieldEx NumberInput(this Area area, float x, float y, float width, int digits)
    {
        var root = area.Add("Input", x, y, width, 64);
        var body = root.Fill(Art.Input, takesPointers: true);
        var text = root.Text("", Styles.PageTitle, 16, 8, width - 32, align: TextAnchor.UpperCenter);
        // The number of digits becomes the character limit. There is no counter, placeholder or
        // error look here.
        return Field(root, body, text, digits);
    }

    /// <summary>One choice out of a few. The open list covers the field.</summary>
    public static DropdownEx Dropdown(this Area area, float x, float y, float width, Pin pin, params string[] options)
    {
        var root = area.Add("Dropdown", x, y, width, 48, pin);
        var body = root.Fill(Art.Dropdown, takesPointers: true);
        var caption = root.Text("", Styles.Label, 16, 12, width - 56, pin: Pin.Across, name: "Caption");
        root.Icon("down", width - 36, 12, 24, pin: Pin.Right);

        const int most = 6;
        // The 8 is the viewport's margin of 4 above and below. Three options give 128, ten stop at
        // six rows with 248 and the rest is scrolled to, and none still leaves room for one row,
        // 48.
        float height = 8 + RowHeight * Math.Min(most, Math.Max(options.Length, 1));
        var list = root.Add("List", 0, 0, width, height, Pin.Across | Pin.Top);
        // Add worked out the position for the former pivot, so it has to be set anew after this
        // change. With the pivot on the upper edge and no offset, the list starts at the top of
        // the field and extends downwards over it.
        list.Transform.Pivot = new Vector2(0.5f, 1);
        list.Transform.AnchoredPosition = Vector2.Zero;
        float reach = Art.ButtonShadowReach;
        list.Image(Art.ButtonShadow, -reach, -reach, width + reach * 2, height + reach * 2, pin: Pin.Fill, name: "Shadow");
        list.Inside("Body").Fill(Art.DropdownOpen, takesPointers: true);
        var view = list.Inside("Viewport", 4);
        view.Add<RectMask2DEx>();
        var content = view.Add("Content", 0, 0, view.Width, RowHeight, Pin.Across | Pin.Top);
        // Held by its upper left corner, so that a change of height moves only the lower edge and
        // the first row stays at the top.
        content.Transform.Pivot = new Vector2(0, 1);
        content.Transform.AnchoredPosition = Vector2.Zero;
        var scroll = list.Add<ScrollRectEx>();
        scroll.Viewport = view.Transform;
        scroll.Content = content.Transform;
        scroll.Horizontal = false;
        scroll.MovementType = MovementType.Clamped;

        var dropdown = root.Add<DropdownEx>();
        (dropdown.TargetGraphic, dropdown.Transition) = (body, Transition.None);
        (dropdown.Template, dropdown.Caption) = (list.Transform, caption);
        (dropdown.Item, dropdown.ItemText) = Option(content);
        dropdown.AddOptions(options);
        root.FadeWhenOff(dropdown);
        return dropdown;
    }

    private static InputFieldEx Field(Area root, Graphic body, TextEx text, int limit)
    {
        var field = root.Add<InputFieldEx>();
        (field.TextComponent, field.CharacterLimit) = (text, limit);
        field.KeepsEscape = false; // one press goes back, also while the player writes
        field.TargetGraphic = body;
        field.Transition = Transition.SpriteSwap;
        // Swaps the sprite of the target graphic, which is the background on the field's own root.
        field.Sprites = new StateSprites { Pressed = Art.InputFocus };
        return field;
    }

    private static (Toggle, Text) Option(Area content)
    {
        var row = content.Add("Option", 0, 0, content.Width, RowHeight, Pin.Across | Pin.Top);
        // Plate and check mark take no pointers, so the row needs a surface of its own to be hit
        // across its whole width.
        row.Add<GraphicRaycastHitbox>();
        var plate = row.Inside("Chosen").Fill(Art.Plain(12), UIColors.Cream);
        var label = row.Text("", Styles.Label, 12, 8, content.Width - 52, pin: Pin.Across, name: "Label");
        var mark = row.Icon("check", content.Width - 36, 8, 24, UIColors.Ink, Pin.Right);
        row.Clip();
        var toggle = row.Add<Toggle>();
        toggle.Transition = Transition.None;
        var look = row.Add<ToggleLook>();
        look.toggle = toggle;
        // Plate and mark belong to the chosen state. The plate is cream like the label of an
        // unchosen row, so the label has to turn to ink on it to stay readable.
        look.lit = [plate, mark];
        look.labels = [label];
        (look.labelOff, look.labelOn) = (UIColors.Cream, UIColors.Ink);
        return (toggle, label);
    }
}
