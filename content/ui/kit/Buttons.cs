using static Game.SOUND_ID;

namespace Game.Content;

/// <summary>
/// Buttons. A click sends its event to the page, whose definition says what follows. A screen has one gold button: the next
/// step.
/// </summary>
public static class Buttons
{
    private readonly record struct Measures(float Padding, float Icon, float Gap, TextStyle Type);

    /// <summary>A button of one of the three sizes; without a width it is as wide as its label needs.</summary>
    public static ButtonEx Button(
        this Area area, string label, string sends, float x, float y, float width = 0, ButtonKind kind = ButtonKind.Primary,
        ButtonSize size = ButtonSize.Middle, string icon = null, int id = 0, Pin pin = Pin.Middle, float height = 0, float iconSize = 0)
    {
        var m = Of(size);
        if (iconSize > 0) m = m with { Icon = iconSize };
        if (height == 0) height = Art.ButtonHeight(size);
        float labelWidth = label == "" ? 0 : Styles.Width(label, m.Type), iconWidth = icon is null ? 0 : m.Icon + (label == "" ? 0 : m.Gap);
        if (width == 0) width = MathF.Ceiling(labelWidth + iconWidth + m.Padding * 2);
        var (button, body) = Put(area, label != "" ? label : icon, sends, id, x, y, width, height, kind, size, pin);

        // In the middle of the part above the lip.
        float start = (width - labelWidth - iconWidth) / 2, middle = (body.Height - 4) / 2;
        var parts = new List<Graphic>();
        if (icon is not null) parts.Add(body.Icon(icon, start, middle - m.Icon / 2, m.Icon));
        // A page may change the label: without an icon it has all the room and stays in the middle.
        var (from, room, align) = icon is null ? (0, width, TextAnchor.UpperCenter) : (start + iconWidth, labelWidth, TextAnchor.UpperLeft);
        if (label != "") parts.Add(body.Text(label, m.Type, from, middle - m.Type.Line / 2f, room, align: align, name: "Label"));
        Colour(button, kind, parts);
        return button;
    }

    /// <summary>A square button with nothing but an icon.</summary>
    public static ButtonEx IconButton(
        this Area area, string icon, string sends, float x, float y, float side = 64, Pin pin = Pin.Middle)
    {
        var size = side >= 80 ? ButtonSize.Large : side > 48 ? ButtonSize.Middle : ButtonSize.Small;
        var (button, body) = Put(area, icon, sends, 0, x, y, side, side, ButtonKind.Secondary, size, pin);
        float iconSize = MathF.Round(side / 2);
        Colour(button, ButtonKind.Secondary, [body.Icon(icon, (side - iconSize) / 2, (side - 4 - iconSize) / 2, iconSize)]);
        return button;
    }

    /// <summary>
    /// The button that receives everything at once. Returns the disabled look that lies over it: the page shows it while
    /// there is nothing to receive, and takes the press otherwise.
    /// </summary>
    public static CanvasGroup ReceiveAllButton(this Area panel, float x, float y, string label = "Receive all")
    {
        var button = panel.Button(label, Page.GetAllEvent, x, y, 232, icon: "gift", pin: Pin.TopRight, height: 56);
        button.TargetGraphic.RaycastTarget = false;
        return Area.Of(button.Owner).OffFace(label, 0, 0, 232, 56, ButtonSize.Middle, takesPointers: true).Add<CanvasGroup>();
    }

    /// <summary>
    /// Makes a gold button look disabled by lying over it. A little larger than the button, so that none of the gold shows at
    /// the edge.
    /// </summary>
    public static Area OffFace(this Area area, string label, float x, float y, float width, float height, ButtonSize size, bool takesPointers = false)
    {
        const float over = 1;
        var face = area.Add("Off", x - over, y - over, width + over * 2, height + over * 2);
        face.Fill(Art.Button(ButtonKind.Primary, size, ButtonState.Disabled), takesPointers: takesPointers);
        var type = Of(size).Type;
        face.Text(label, type, 0, (face.Height - 4 - type.Line) / 2, face.Width, UIColors.OffText, TextAnchor.UpperCenter);
        return face;
    }

    /// <summary>
    /// The button that receives what one row of a list has. Its group switches it off, and the image is its face then.
    /// </summary>
    public static (ButtonEx, CanvasGroup, ImageEx Off) ReceiveButton(this Area row, float x, float y)
    {
        var button = row.Button("Receive", Page.GetEvent, x, y, 160, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.Right);
        var body = Area.Of(button.TargetGraphic.Owner);
        var off = body.Inside("Off");
        off.Transform.SetAsFirst();
        return (button, button.Add<CanvasGroup>(), off.Fill(Art.Button(ButtonKind.Secondary, ButtonSize.Small, ButtonState.Disabled)));
    }

    /// <summary>The way back of a full page. The back key does the same.</summary>
    public static ButtonEx BackButton(this Area page, float x, float y) => page.IconButton("back", Page.ToBackEvent, x, y, pin: Pin.TopLeft);

    /// <summary>An inconspicuous button: a dark field, as on the title.</summary>
    public static ButtonEx QuietButton(this Area area, string label, string sends, float x, float y, Pin pin = Pin.Middle)
    {
        float width = MathF.Ceiling(Styles.Width(label, Styles.Label) + 40);
        var (button, body) = area.Pressable(label, sends, x, y, width, 48, Art.Quiet, pin: pin);
        body.Text(label, Styles.Label, 0, 12, width, align: TextAnchor.UpperCenter, pin: Pin.Across, name: "Label");
        return button;
    }

    /// <summary>Underlined words that lead to something to read.</summary>
    public static ButtonEx Link(this Area area, string label, string sends, float x, float y, Pin pin = Pin.BottomLeft)
    {
        // The button is higher than the words, so that it is easier to hit.
        const float margin = 12;
        float width = MathF.Ceiling(Styles.Width(label, Styles.Label));
        var (button, body) = area.Pressable(label, sends, x, y - margin, width, 24 + margin * 2, null, Color.Clear, pin: pin);
        body.Text(label, Styles.Label, 0, margin, width, name: "Label");
        body.Add("Line", 0, margin + 25, width, 1.4f).Fill(null, UIColors.Cream.WithAlpha(0.6f)); // a whole pixel in the smallest window, too
        return button;
    }

    /// <summary>A round button with a dark disc, as of the HUD and of carousels.</summary>
    public static ButtonEx RoundButton(this Area area, string icon, string sends, float x, float y, int size = 56, Pin pin = Pin.Middle)
    {
        var (button, body) = area.Pressable(icon, sends, x, y, size, size, Art.RoundButton(size), pin: pin);
        int iconSize = size switch { >= 64 => 36, >= 56 => 30, _ => 24 };
        body.Icon(icon, (size - iconSize) / 2, (size - iconSize) / 2, iconSize);
        return button;
    }

    /// <summary>
    /// A button of any look. It lies still; the tweens of pressing move only its body, on which all else belongs that is
    /// seen of it.
    /// </summary>
    public static (ButtonEx Button, Area Body) Pressable(
        this Area area, string name, string sends, float x, float y, float width, float height, Sprite look, Color? color = null, int id = 0, Pin pin = Pin.Middle) =>
        Put(area.Add(name, x, y, width, height, pin), sends, id, look, color);

    private static (ButtonEx, Area Body) Put(Area root, string sends, int id, Sprite look, Color? color = null)
    {
        var body = root.Inside("Body");
        var button = root.Add<ButtonEx>();
        button.clickEventName = sends;
        button.clickEventID = id;
        button.Transition = Transition.None;
        button.TargetGraphic = body.Fill(look, color, takesPointers: true);
        // Its own tweens let it be pressed while another button is still animated.
        button.tweenType = ButtonEx.TweenType.Type1Multi;
        return (button, body);
    }

    /// <param name="control">The button, or a part of it on which the pointer finds it.</param>
    public static void PressedByEnter(this Component control)
    {
        control.Add<KeyPress>().Key = Key.Enter;
    }

    /// <summary>
    /// A button of the kit with its shadow and a picture for each state. Enter presses a primary one.
    /// </summary>
    private static (ButtonEx, Area Body) Put(
        Area area, string name, string sends, int id, float x, float y, float width, float height, ButtonKind kind, ButtonSize size, Pin pin)
    {
        var root = area.Add(name, x, y, width, height, pin);
        float reach = Art.ButtonShadowReach;
        var shadow = root.Image(Art.ButtonShadow, -reach, -reach, width + reach * 2, height + reach * 2, pin: Pin.Fill, name: "Shadow");
        var (button, body) = Put(root, sends, id, Art.Button(kind, size, ButtonState.Normal));
        button.Transition = Transition.SpriteSwap;
        button.Sprites = new StateSprites
        {
            Highlighted = Art.Button(kind, size, ButtonState.Hover),
            Pressed = Art.Button(kind, size, ButtonState.Pressed),
            Disabled = Art.Button(kind, size, ButtonState.Disabled),
        };
        var look = root.Add<ButtonLook>();
        (look.control, look.shadow) = (button, shadow);
        if (kind == ButtonKind.Primary) button.PressedByEnter();
        // A button sounds as big as it is. Middle ones have the usual sound.
        if (size != ButtonSize.Middle) button.Add<PlayClickSeName>().seLabel = size == ButtonSize.Large ? SE_Button_L : SE_Button_S;
        return (button, body);
    }

    private static Measures Of(ButtonSize size) => size switch
    {
        ButtonSize.Large => new(32, 36, 12, Styles.Title),
        ButtonSize.Middle => new(32, 28, 12, Styles.ButtonMiddle),
        _ => new(20, 24, 8, Styles.Label),
    };

    private static void Colour(ButtonEx button, ButtonKind kind, List<Graphic> label)
    {
        var look = button.Get<ButtonLook>();
        look.label = [.. label];
        look.normal = kind switch { ButtonKind.Primary => UIColors.Ink, ButtonKind.Secondary => UIColors.Cream, _ => Color.White };
        look.disabled = UIColors.OffText;
        foreach (var part in label) part.Color = look.normal;
    }
}
