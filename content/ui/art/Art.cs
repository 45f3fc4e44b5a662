using SkiaSharp;

namespace Game.Content;

public enum ButtonKind { Primary, Secondary, Danger }
public enum ButtonSize { Small, Middle, Large }
public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// The painted pieces of the UI kit. All lie in one texture; what is called plain is white, to be tinted by the
/// image that shows it.
/// </summary>
public static class Art
{
    public static readonly Atlas Atlas = new("ui_art");

    /// <summary>How far a shadow reaches beyond the thing that throws it.</summary>
    public const float PanelShadowReach = 44, ButtonShadowReach = 22;

    public static readonly Sprite
        White = Plain("white", 4, 0),
        Panel = Box("panel", 24, 192, UIColors.Lagoon, UIColors.Deep, 2, UIColors.Cream, 0.09f, line: 0.05f),
        PanelShadow = Shadow("panel_shadow", 24, 32, 12, 0.45f, PanelShadowReach),
        Card = Box("card", 16, 48, UIColors.Reef, UIColors.Reef, 2, UIColors.Cream, 0.06f),
        CardSelected = Box("card_selected", 16, 48, UIColors.ReefLight, UIColors.ReefLight, 3, UIColors.Gold, 1),
        CardOpen = Box("card_open", 16, 48, Color.Clear, Color.Clear, 2, UIColors.Cream, 0.16f),
        Well = Box("well", 16, 48, UIColors.Abyss.WithAlpha(0.42f), UIColors.Abyss.WithAlpha(0.42f), 0, Color.Clear, 0),
        Plate = Box("plate", 16, 48, UIColors.Ink.WithAlpha(0.72f), UIColors.Ink.WithAlpha(0.72f), 0, Color.Clear, 0),
        Input = Box("input", 14, 48, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 2, UIColors.Cream, 0.16f),
        InputFocus = Box("input_focus", 14, 48, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 3, UIColors.Gold, 1),
        InputError = Box("input_error", 14, 48, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 3, UIColors.Ember, 1),
        Dropdown = Box("dropdown", 14, 48, UIColors.Reef, UIColors.Reef, 2, UIColors.Cream, 0.16f),
        Slot = Box("slot", 14, 72, UIColors.Ink.WithAlpha(0.86f), UIColors.Ink.WithAlpha(0.86f), 2, UIColors.Cream, 0.22f),
        SlotEmpty = Box("slot_empty", 14, 72, UIColors.Ink.WithAlpha(0.5f), UIColors.Ink.WithAlpha(0.5f), 2, UIColors.Cream, 0.14f),
        SlotHeld = Box("slot_held", 14, 72, UIColors.Ink.WithAlpha(0.88f), UIColors.Ink.WithAlpha(0.88f), 3, UIColors.Gold, 1),
        Quiet = Box("quiet", 14, 48, UIColors.Ink.WithAlpha(0.55f), UIColors.Ink.WithAlpha(0.55f), 0, Color.Clear, 0),
        Badge = Box("badge", 14, 28, UIColors.EmberDeep, UIColors.EmberDeep, 3, UIColors.Ink, 1),
        TabTray = Box("tab_tray", 16, 56, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 0, Color.Clear, 0),
        Tab = Box("tab", 12, 48, UIColors.Cream, UIColors.Cream, 0, Color.Clear, 0),
        TitlePlate = Ribbon(),
        Hexagon = Rank(),
        Disc = Round("disc", 80, 0),
        Ring = Round("ring", 80, 4),
        Knob = KnobOf(32);

    private static readonly Dictionary<(ButtonKind, ButtonSize, ButtonState), Sprite> buttons = [];
    private static readonly Dictionary<int, Sprite> plain = [], beds = [], fills = [];
    private static readonly Sprite buttonShadow, buttonShadowPressed;

    static Art()
    {
        foreach (var kind in Enum.GetValues<ButtonKind>())
            foreach (var size in Enum.GetValues<ButtonSize>())
                foreach (var state in Enum.GetValues<ButtonState>())
                    buttons[(kind, size, state)] = PaintButton(kind, size, state);
        foreach (int corner in (int[])[8, 12, 14, 16, 18, 22, 24]) plain[corner] = Plain("plain_" + corner, corner * 2 + 4, corner);
        foreach (int height in (int[])[12, 16, 20, 24, 32])
        {
            beds[height] = Plain("bed_" + height, height, height / 2f);
            fills[height] = Fill(height - 6);
        }
        buttonShadow = Shadow("button_shadow", 18, 16, 6, 0.35f, ButtonShadowReach);
        buttonShadowPressed = Shadow("button_shadow_pressed", 18, 6, 2, 0.35f, ButtonShadowReach);
        Icons.AddTo(Atlas);
        Atlas.Pack();
    }

    public static Sprite Button(ButtonKind kind, ButtonSize size, ButtonState state) => buttons[(kind, size, state)];
    public static Sprite ButtonShadow(bool pressed = false) => pressed ? buttonShadowPressed : buttonShadow;
    public static float ButtonHeight(ButtonSize size) => size switch { ButtonSize.Large => 80, ButtonSize.Middle => 64, _ => 48 };

    /// <summary>A plain rounded rectangle with corners of 8, 12, 14, 16, 18, 22 or 24.</summary>
    public static Sprite Plain(int corner) => plain[corner];

    /// <summary>The bed of a gauge, plain; heights of 12, 16, 20, 24 and 32.</summary>
    public static Sprite GaugeBed(int height) => beds[height];

    /// <summary>The fill of a gauge of that height, plain with its light upper half; lies 3 inside the bed.</summary>
    public static Sprite GaugeFill(int height) => fills[height];

    /// <summary>Paints everything if that has not happened yet.</summary>
    internal static void MakeSure() => _ = Atlas.Texture;

    private static Vector4 All(float width) => new(width);

    private static Sprite Plain(string name, float size, float corner) =>
        Atlas.Add(name, size, size, All(corner), canvas => canvas.Body(new SKRect(0, 0, size, size), corner, SKColors.White));

    private static Sprite Box(string name, float corner, float height, Color top, Color bottom, float border, Color edge, float edgeAlpha, float line = 0)
    {
        float width = corner * 2 + 8;
        height = MathF.Max(height, corner * 2 + (height > corner * 2 ? 8 : 0));
        return Atlas.Add(name, width, height, new Vector4(corner + 2, MathF.Min(corner + 2, height / 2), corner + 2, MathF.Min(corner + 2, height / 2)), canvas =>
        {
            var rect = new SKRect(0, 0, width, height);
            if (top.A > 0) canvas.Body(rect, corner, Paint.Ink(top), Paint.Ink(bottom));
            if (line > 0)
                canvas.Within(rect, corner, c => c.Border(new SKRect(0, border, width, height * 2), corner, 2, Paint.Ink(UIColors.Cream, line)));
            if (border > 0) canvas.Border(rect, corner, border, Paint.Ink(edge, edgeAlpha));
        });
    }

    private static Sprite Shadow(string name, float corner, float blur, float down, float alpha, float reach)
    {
        float size = corner * 2 + 8 + reach * 2;
        return Atlas.Add(name, size, size, All(corner + reach), canvas =>
            canvas.Blurred(new SKRect(reach, reach + down, size - reach, size - reach + down), corner, blur, Paint.Ink(UIColors.Abyss, alpha)));
    }

    private static Sprite PaintButton(ButtonKind kind, ButtonSize size, ButtonState state)
    {
        float height = ButtonHeight(size), corner = size switch { ButtonSize.Large => 22, ButtonSize.Middle => 18, _ => 14 };
        var (top, bottom, lip, line, pressed) = kind switch
        {
            ButtonKind.Primary => ("#FFCD66", "#F4B53E", "#B97B1E", Color.White.WithAlpha(0.45f), "#E5A633"),
            ButtonKind.Secondary => ("#226372", "#226372", "#12414B", UIColors.Cream.WithAlpha(0.14f), "#1D5561"),
            _ => ("#D2461F", "#D2461F", "#8A2A12", Color.White.WithAlpha(0.22f), "#BC3C19"),
        };
        Color from = Color.Hex(top), to = Color.Hex(bottom), edge = Color.Hex(lip);
        float sunk = 0, lipHeight = 4;
        switch (state)
        {
            case ButtonState.Hover: (from, to) = ((from * 1.09f).WithAlpha(1), (to * 1.09f).WithAlpha(1)); break;
            // The press tween moves all of it 3 lower, but the ground under it stays.
            case ButtonState.Pressed: (from, to, line, sunk, lipHeight) = (Color.Hex(pressed), Color.Hex(pressed), Color.Clear, 3, 1); break;
            case ButtonState.Disabled: (from, to, edge, line) = (UIColors.Off, UIColors.Off, Color.Hex("#133841"), Color.Clear); break;
        }
        float width = corner * 2 + 8;
        return Atlas.Add($"button_{kind}_{size}_{state}".ToLowerInvariant(), width, height, new Vector4(corner + 2, height / 2, corner + 2, height / 2), canvas =>
        {
            canvas.Body(new SKRect(0, 0, width, height - sunk), corner, Paint.Ink(edge));
            var body = new SKRect(0, 0, width, height - sunk - lipHeight);
            canvas.Body(body, corner, Paint.Ink(from), Paint.Ink(to));
            if (line.A > 0) canvas.Within(body, corner, c => c.Border(new SKRect(-4, 0, width + 4, height * 2), corner + 2, 2, Paint.Ink(line)));
        });
    }

    private static Sprite Fill(float height)
    {
        float corner = height / 2;
        return Atlas.Add("fill_" + height, height + 4, height, new Vector4(corner + 1, corner, corner + 1, corner), canvas =>
        {
            // White stays white under any tint; the lower half is a little darker instead.
            var rect = new SKRect(0, 0, height + 4, height);
            canvas.Body(rect, corner, new SKColor(255, 255, 255));
            canvas.Within(rect, corner, c => c.Body(new SKRect(0, corner, height + 4, height), 0, new SKColor(228, 228, 228)));
        });
    }

    private static Sprite Round(string name, float size, float width) => Atlas.Add(name, size, size, default, canvas =>
    {
        if (width > 0) canvas.Border(new SKRect(0, 0, size, size), size / 2, width, SKColors.White);
        else canvas.Body(new SKRect(0, 0, size, size), size / 2, SKColors.White);
    });

    private static Sprite KnobOf(float size) => Atlas.Add("knob", size, size + 3, default, canvas =>
    {
        canvas.Body(new SKRect(0, 3, size, size + 3), size / 2, Paint.Ink(Color.Hex("#B9A985")));
        canvas.Body(new SKRect(0, 0, size, size), size / 2, Paint.Ink(UIColors.Cream));
    });

    /// <summary>The plate of a player's title, notched on both sides; plain.</summary>
    private static Sprite Ribbon() => Atlas.Add("title_plate", 40, 28, new Vector4(10, 14, 10, 14), canvas =>
    {
        using var shape = SKPath.ParseSvgPathData("M0 0H40L32 14L40 28H0L8 14Z");
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(236, 236, 236) };
        canvas.DrawPath(shape, paint);
        canvas.ClipRect(new SKRect(0, 0, 40, 14));
        paint.Color = SKColors.White;
        canvas.DrawPath(shape, paint);
    });

    /// <summary>An upright hexagon for ranks; plain.</summary>
    private static Sprite Rank() => Atlas.Add("hexagon", 44, 48, default, canvas =>
    {
        using var shape = SKPath.ParseSvgPathData("M22 1L42 12.500V35.500L22 47L2 35.500V12.500Z");
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(214, 214, 214), StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 2, Style = SKPaintStyle.StrokeAndFill };
        canvas.DrawPath(shape, paint);
        canvas.ClipRect(new SKRect(0, 0, 44, 24));
        paint.Color = SKColors.White;
        canvas.DrawPath(shape, paint);
    });
}
