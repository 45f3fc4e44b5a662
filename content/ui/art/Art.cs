/*
 * Paints the pieces of the UI kit with Skia into one atlas when the class is first used, and hands
 * them out as sprites. The field initialisers run first, from top to bottom, and add the named
 * pieces; the static constructor then adds the families that come in several sizes or states,
 * takes in the icons and packs the atlas. After that the public methods only look sprites up. Box,
 * Plain, PaintButton and the other painters share a pattern: work out the size, state the borders
 * that must not stretch, and draw inside a callback.
 */
using SkiaSharp;

namespace Game.Content;

/// <summary>
/// The static constructor paints each member without further work, but PaintButton gives a kind
/// that it does not name the colours of Danger. A new kind needs a case there.
/// </summary>
public enum ButtonKind { Primary, Secondary, Danger }
/// <summary>
/// A size that ButtonHeight and PaintButton do not name gets the height of 48 and the corner of 14
/// that Small has.
/// </summary>
public enum ButtonSize { Small, Middle, Large }
/// <summary>
/// Normal has no case in PaintButton: it is the look before the switch changes anything, and a new
/// state without a case would look the same. The names of all three enums go into the sprite names.
/// </summary>
public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// The painted pieces of the UI kit. All lie in one texture. Plain ones are white, and the image that shows them tints them.
/// </summary>
public static class Art
{
    /// <summary>
    /// Has to stand above the sprites. Static fields are set in the order of the text, and the
    /// initialisers below already call it.
    /// </summary>
    public static readonly Atlas Atlas = new("ui_art");

    /// <summary>How far a shadow reaches beyond its panel or button.</summary>
    public const float PanelShadowReach = 44, ButtonShadowReach = 22;

    /// <summary>Lower panels have a picture of their own: squeezed, the edges of the other would blur.</summary>
    public const float PanelHeight = 192;

    /// <summary>
    /// A border of default marks a piece that is drawn whole, not stretched by its edges. For a Box
    /// in one colour the height given does not count, because Box works it out from the corner; it
    /// matters only where top and bottom differ, as in Panel, Today and ResultBest. Pieces in white
    /// take on the colour of their image, while those with colours of their own would have them
    /// multiplied by a tint.
    /// </summary>
    public static readonly Sprite
        White = Plain("white", 4, 0),
        Panel = PaintPanel("panel", PanelHeight),
        LowPanel = PaintPanel("panel_low", 96),
        PanelShadow = Shadow("panel_shadow", 24, 32, 12, 0.45f, PanelShadowReach),
        ButtonShadow = Shadow("button_shadow", 18, 16, 6, 0.35f, ButtonShadowReach),
        Card = Box("card", 16, 48, UIColors.Reef, UIColors.Reef, 2, UIColors.Cream, 0.06f),
        CardSelected = Box("card_selected", 16, 48, UIColors.ReefLight, UIColors.ReefLight, 3, UIColors.Gold, 1),
        CardClear = Box("card_clear", 16, 48, UIColors.Moss.WithAlpha(0.12f), UIColors.Moss.WithAlpha(0.12f), 2, UIColors.Moss, 0.8f),
        CardFrame = Box("card_frame", 16, 48, Color.White.WithAlpha(0.06f), Color.White.WithAlpha(0.06f), 3, UIColors.Gold, 1),
        CardOpen = Box("card_open", 16, 48, Color.Clear, Color.Clear, 2, UIColors.Cream, 0.16f),
        Well = Box("well", 16, 48, UIColors.Abyss.WithAlpha(0.42f), UIColors.Abyss.WithAlpha(0.42f), 0, Color.Clear, 0),
        Plate = Box("plate", 16, 48, UIColors.Ink.WithAlpha(0.72f), UIColors.Ink.WithAlpha(0.72f), 0, Color.Clear, 0),
        NoticePlate = Box("notice", 32, 64, UIColors.Ink.WithAlpha(0.86f), UIColors.Ink.WithAlpha(0.86f), 0, Color.Clear, 0),
        StampPlate = Box("stamp", 22, 44, UIColors.Ink.WithAlpha(0.86f), UIColors.Ink.WithAlpha(0.86f), 0, Color.Clear, 0),
        // Opaque, so that no seam shows where its point begins
        Bubble = Box("bubble", 22, 44, UIColors.Ink, UIColors.Ink, 0, Color.Clear, 0),
        Input = Box("input", 14, 48, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 2, UIColors.Cream, 0.16f),
        InputFocus = Box("input_focus", 14, 48, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 3, UIColors.Gold, 1),
        InputError = Box("input_error", 14, 48, Color.Clear, Color.Clear, 3, UIColors.Ember, 1),
        Dropdown = Box("dropdown", 14, 48, UIColors.Reef, UIColors.Reef, 2, UIColors.Cream, 0.16f),
        DropdownOpen = Box("dropdown_open", 14, 48, UIColors.Reef, UIColors.Reef, 3, UIColors.Gold, 1),
        ToggleOff = Pill("toggle_off", 72, 40, UIColors.Abyss.WithAlpha(0.62f), UIColors.Cream.WithAlpha(0.16f)),
        ToggleOn = Pill("toggle_on", 72, 40, UIColors.Moss, UIColors.MossLight.WithAlpha(0.6f)),
        Slot = Box("slot", 14, 72, UIColors.Ink.WithAlpha(0.86f), UIColors.Ink.WithAlpha(0.86f), 2, UIColors.Cream, 0.22f),
        SlotEmpty = Box("slot_empty", 14, 72, UIColors.Ink.WithAlpha(0.5f), UIColors.Ink.WithAlpha(0.5f), 2, UIColors.Cream, 0.14f),
        SlotHeld = Box("slot_held", 14, 72, UIColors.Ink.WithAlpha(0.88f), UIColors.Ink.WithAlpha(0.88f), 3, UIColors.Gold, 1),
        CapsuleSlot = Box("capsule_slot", 20, 64, UIColors.Ink.WithAlpha(0.78f), UIColors.Ink.WithAlpha(0.78f), 0, Color.Clear, 0),
        CapsuleFrame = Box("capsule_frame", 20, 64, Color.Clear, Color.Clear, 3, Color.White, 1),
        Glow = Atlas.Add("glow", 128, 128, default, static canvas =>
        {
            // Full white in the middle fades to nothing at a radius of 64, just where the circle
            // meets the sides of the square. Clamp keeps the corners beyond it clear.
            using var light = SKShader.CreateRadialGradient(new SKPoint(64, 64), 64, [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            canvas.DrawRect(0, 0, 128, 128, paint);
        }),
        Bar = Plain("bar", 12, 3),
        // The game tints this pure green or red. The cream below softens the colour.
        RoomState = Box("room_state", 3, 12, Color.Hex("#EE9600").WithAlpha(0.45f), Color.Hex("#EE9600").WithAlpha(0.45f), 0, Color.Clear, 0),
        Today = Box("today", 16, 234, Color.Hex("#2C7E88").WithAlpha(0.9f), Color.Hex("#226372").WithAlpha(0.9f), 3, UIColors.Gold, 1),
        // The cards of players after a match: the best, oneself, and the others
        ResultBest = Box("result_best", 16, 232, Color.Hex("#D9A342"), Color.Hex("#7B5B2B"), 4, UIColors.Gold, 1),
        ResultOwn = Box("result_own", 16, 232, UIColors.Shoal, UIColors.Reef, 3, UIColors.Foam, 1),
        ResultOther = Box("result_other", 16, 232, Color.Hex("#296471"), Color.Hex("#16444D"), 2, UIColors.Cream, 0.16f),
        // A plate for the lower end of a card, with the card's corners.
        CaptionPlate = Atlas.Add("caption", 40, 40, new Vector4(16, 16, 16, 2), static canvas => canvas.Body(new SKRect(0, -20, 40, 40), 14, Paint.Ink(UIColors.Ink, 0.82f))),
        CapsuleOwn = Box("capsule_own", 14, 56, UIColors.Ink, UIColors.Ink, 3, UIColors.Rarity[1], 1),
        CapsuleHelp = Box("capsule_help", 14, 56, UIColors.Ink, UIColors.Ink, 3, UIColors.Gold, 1),
        Quiet = Box("quiet", 14, 48, UIColors.Ink.WithAlpha(0.55f), UIColors.Ink.WithAlpha(0.55f), 0, Color.Clear, 0),
        Badge = Plain("badge", 36, 17),
        TabTray = Box("tab_tray", 16, 56, UIColors.Abyss.WithAlpha(0.5f), UIColors.Abyss.WithAlpha(0.5f), 0, Color.Clear, 0),
        Tab = Box("tab", 12, 48, UIColors.Cream, UIColors.Cream, 0, Color.Clear, 0),
        TitlePlate = Ribbon("title_plate", isShine: false),
        TitleShine = Ribbon("title_shine", isShine: true),
        TitleRibbon = TitleSign("title_ribbon", "M0 0H40L32 14L40 28H0L8 14Z", Color.White),
        TitleShield = TitleSign("title_shield", "M8 0H32L40 14L32 28H8L0 14Z", Color.White),
        TitleWood = TitleSign("title_wood", "M0 0H40L32 14L40 28H0L8 14Z", Color.Hex("#7C5436")),
        LevelFill = Atlas.Add("level_fill", 266, 10, default, static canvas =>
        {
            // As long and as high as it is drawn, so the light on the upper 5 of its 10 can be
            // painted in. Gauge fills are tinted and stretched, and have their light in a sprite
            // of its own.
            var rect = new SKRect(0, 0, 266, 10);
            canvas.Body(rect, 5, Paint.Ink(UIColors.Gold));
            canvas.Within(rect, 5, static c => c.Body(new SKRect(0, 0, 266, 5), 0, Paint.Ink(Color.White, 0.28f)));
        }),
        Hexagon = Rank("hexagon", isShine: false),
        HexagonShine = Rank("hexagon_shine", isShine: true),
        Disc = Round("disc", 80, 0),
        // Squeezed as flat as this, the disc would blur beyond its edges.
        FlatDisc = Round("flat_disc", 140, 0, 0.15f),
        Ring = Round("ring", 80, 4),
        RingGauge = Round("ring_gauge", 48, 7),
        StickRing = Round("stick_ring", 176, 3),
        ActionDisc = Round("action_disc", 144, 0),
        RescueRing = Round("rescue_ring", 96, 7),
        // Has a colour of its own, because the game tints the image white.
        RescueDisc = Pill("rescue_disc", 80, 80, UIColors.Moss, UIColors.Moss),
        // Gold alone is lost on sand.
        AimRing = Atlas.Add("aim_ring", 96, 96, default, static canvas =>
        {
            // The dark ring is 3 wider than the gold one, which is set in by half of that, 1.5, so
            // a dark rim shows on both sides of the gold. It must be drawn first.
            canvas.Border(new SKRect(0, 0, 96, 96), 48, 11, Paint.Ink(UIColors.Ink, 0.55f));
            canvas.Border(new SKRect(1.5f, 1.5f, 94.5f, 94.5f), 46.5f, 8, Paint.Ink(UIColors.Gold));
        }),
        MarkRing = Round("mark_ring", 176, 6),
        MarkFrame = Box("mark_frame", 30, 64, Color.Clear, Color.Clear, 6, Color.White, 1),
        // Lie on the ground and hang over things, gold with a white rim.
        GuideArrow = Outlined("guide_arrow", 56, 96, "M28 4L52 43L37 39L41 92L28 85L15 92L19 39L4 43Z"),
        GuideHead = Outlined("guide_head", 48, 40, "M4 5L24 15L44 5L24 36Z"),
        Knob = KnobOf(32),
        Band = Atlas.Add("band", 128, 4, default, static canvas =>
        {
            // Fades in over the first fifth, up to 25.6 of 128, stays full until 102.4 and fades
            // out again. The four stops belong to the four colours by position.
            using var fade = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(128, 0),
                [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent], [0, 0.2f, 0.8f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fade };
            canvas.DrawRect(0, 0, 128, 4, paint);
        }),
        Pointer = Atlas.Add("pointer", 18, 24, default, static canvas =>
        {
            // A triangle that points right. Its tip ends at 17 of 18, which leaves room for the
            // smoothed edge.
            using var shape = SKPath.ParseSvgPathData("M0 0L17 12L0 24Z");
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.DrawPath(shape, paint);
        }),
        BubblePoint = Atlas.Add("bubble_point", 24, 14, default, static canvas =>
        {
            // Points down, with its flat side on the upper edge of the picture, so that it can
            // join a bubble above it without a gap.
            using var shape = SKPath.ParseSvgPathData("M0 0H24L12 13Z");
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.DrawPath(shape, paint);
        }),
        // Filled images stretch their corners, so it has the size that it is drawn in.
        CraftGauge = Atlas.Add("craft_gauge", 192, 60, Vector4.Zero, static canvas => canvas.Body(new SKRect(0, 0, 192, 60), 18, SKColors.White, SKColors.White)),
        Shade = Atlas.Add("shade", 6, 64, new Vector4(2, 0, 2, 0), static canvas => canvas.Body(new SKRect(0, 0, 6, 64), 0, SKColors.White, SKColors.White.WithAlpha(0)));

    /// <summary>
    /// Filled by the static constructor for each combination of the three enums: 3 * 3 * 4 = 36
    /// sprites.
    /// </summary>
    private static readonly Dictionary<(ButtonKind, ButtonSize, ButtonState), Sprite> buttons = [];
    /// <summary>
    /// Keyed by the plain size, not by the sprite's own: fills[24] is 18 high. They hold only the
    /// sizes listed in the static constructor, and the lookup of another one throws a
    /// KeyNotFoundException. To offer a new size, add it to the list there.
    /// </summary>
    private static readonly Dictionary<int, Sprite> plain = [], beds = [], fills = [], shines = [], rounds = [];

    /// <summary>
    /// Runs after all field initialisers, so the atlas and the dictionaries exist by now.
    /// </summary>
    static Art()
    {
        foreach (var kind in Enum.GetValues<ButtonKind>())
            foreach (var size in Enum.GetValues<ButtonSize>())
                foreach (var state in Enum.GetValues<ButtonState>())
                    buttons[(kind, size, state)] = PaintButton(kind, size, state);
        // Twice the corner plus 4 leaves a middle of 4 between the borders to stretch.
        foreach (int corner in (int[])[8, 12, 14, 16, 18, 22, 24, 32]) plain[corner] = Plain("plain_" + corner, corner * 2 + 4, corner);
        // Bed, fill and shine are made together, so a height found in one dictionary is in all
        // three. The fill is 6 lower than its bed, 3 for each side: a bed of 24 gets a fill of 18.
        foreach (int height in (int[])[12, 16, 20, 24, 32])
        {
            beds[height] = Plain("bed_" + height, height, height / 2f);
            fills[height] = Fill("fill_" + height, height - 6, isShine: false);
            shines[height] = Fill("shine_" + height, height - 6, isShine: true);
        }
        // Width and height are equal, so the pill comes out as a disc.
        foreach (int size in (int[])[40, 48, 56, 64])
            rounds[size] = Pill("round_" + size, size, size, UIColors.Ink.WithAlpha(0.78f), UIColors.Cream.WithAlpha(0.16f));
        // The icons share the texture and so must be added before it is packed.
        Icons.AddTo(Atlas);
        // Comes after the last Add. The step below reads the place of White in the atlas and
        // narrows it, so it has to follow the packing.
        Atlas.Pack();
        // Uses only the inner part, so that its edges stay hard however it is stretched.
        White.Rect = new Rect(White.Rect.Min + new Vector2(Atlas.Scale), White.Rect.Size - new Vector2(Atlas.Scale * 2));
    }

    public static Sprite Button(ButtonKind kind, ButtonSize size, ButtonState state) => buttons[(kind, size, state)];
    /// <summary>
    /// PaintButton takes its height from here too, so the picture and the layout stay in step.
    /// </summary>
    public static float ButtonHeight(ButtonSize size) => size switch { ButtonSize.Large => 80, ButtonSize.Middle => 64, _ => 48 };

    /// <summary>A plain rounded rectangle with corners of 8, 12, 14, 16, 18, 22, 24 or 32.</summary>
    public static Sprite Plain(int corner) => plain[corner];

    /// <summary>The bed of a gauge, plain; heights of 12, 16, 20, 24 and 32.</summary>
    public static Sprite GaugeBed(int height) => beds[height];

    /// <summary>The fill of a gauge of that height, plain; lies 3 inside the bed.</summary>
    public static Sprite GaugeFill(int height) => fills[height];

    /// <summary>The light on the upper half of a fill, which no tint could give it.</summary>
    public static Sprite GaugeShine(int height) => shines[height];

    /// <summary>The dark disc of round buttons; sizes of 40, 48, 56 and 64.</summary>
    public static Sprite RoundButton(int size) => rounds[size];

    private static Vector4 All(float width) => new(width);

    /// <summary>
    /// Not to be confused with the public Plain, which only looks up what this one has painted. The
    /// corner also serves as the border, so the size should be at least twice the corner; a badge
    /// of 36 with 17 keeps a middle of 2.
    /// </summary>
    private static Sprite Plain(string name, float size, float corner) =>
        Atlas.Add(name, size, size, All(corner), canvas => canvas.Body(new SKRect(0, 0, size, size), corner, SKColors.White));

    /// <summary>
    /// The panels differ only in height. Their gradient from Lagoon to Deep makes Box keep that
    /// height.
    /// </summary>
    private static Sprite PaintPanel(string name, float height) =>
        Box(name, 24, height, UIColors.Lagoon, UIColors.Deep, 2, UIColors.Cream, 0.09f, line: 0.05f);

    /// <summary>
    /// The general painter for plates: a body, a faint line of light below the upper edge if line
    /// is above 0, and a border if border is above 0. Only edgeAlpha reaches the border as its
    /// opacity; top and bottom carry their own.
    /// </summary>
    private static Sprite Box(string name, float corner, float height, Color top, Color bottom, float border, Color edge, float edgeAlpha, float line = 0)
    {
        // Only gradients need the full height; other pieces are stretched by their borders.
        float width = corner * 2 + 8;
        // One colour makes a square: a corner of 16 gives 40 by 40, whatever height was asked for.
        // A gradient keeps its height, but never less than the width: the panel, with a corner of
        // 24, is 56 by 192.
        height = top == bottom ? width : MathF.Max(height, width);
        // The borders are 2 more than the corner, so that the curve and its smoothing are not
        // stretched. Above and below they stop at half the height, or they would overlap in a low
        // piece.
        return Atlas.Add(name, width, height, new Vector4(corner + 2, MathF.Min(corner + 2, height / 2), corner + 2, MathF.Min(corner + 2, height / 2)), canvas =>
        {
            var rect = new SKRect(0, 0, width, height);
            // A clear top means no body at all, as in CardOpen and the frames; only the border is
            // drawn then.
            if (top.A > 0) canvas.Body(rect, corner, Paint.Ink(top), Paint.Ink(bottom));
            // The line is the top of a frame whose lower end, at twice the height, lies far
            // outside the piece. It starts below the border, so the two do not cover each other
            // there.
            if (line > 0)
                canvas.Within(rect, corner, c => c.Border(new SKRect(0, border, width, height * 2), corner, 2, Paint.Ink(UIColors.Cream, line)));
            if (border > 0) canvas.Border(rect, corner, border, Paint.Ink(edge, edgeAlpha));
        });
    }

    /// <summary>
    /// The picture is larger than what casts the shadow by reach on each side, and the borders take
    /// in the reach as well. Both callers pass a reach of blur plus down, 32 + 12 = 44 and 16 + 6 =
    /// 22, which gives the blur room at the lower edge, where the shadow is shifted to. Change the
    /// three together.
    /// </summary>
    private static Sprite Shadow(string name, float corner, float blur, float down, float alpha, float reach)
    {
        float size = corner * 2 + 8 + reach * 2;
        return Atlas.Add(name, size, size, All(corner + reach), canvas =>
            canvas.Blurred(new SKRect(reach, reach + down, size - reach, size - reach + down), corner, blur, Paint.Ink(UIColors.Abyss, alpha)));
    }

    /// <summary>
    /// Paints one button in one state: colours by kind, changed by state, then the lip, the body
    /// over it and a line of light on top.
    /// </summary>
    private static Sprite PaintButton(ButtonKind kind, ButtonSize size, ButtonState state)
    {
        float height = ButtonHeight(size), corner = size switch { ButtonSize.Large => 22, ButtonSize.Middle => 18, _ => 14 };
        // Only Primary has a gradient; the others name the same colour for top and bottom. The
        // last entry replaces both when the button is pressed.
        var (top, bottom, lip, line, pressed) = kind switch
        {
            ButtonKind.Primary => ("#FFCD66", "#F4B53E", "#B97B1E", Color.White.WithAlpha(0.45f), "#E5A633"),
            ButtonKind.Secondary => ("#226372", "#226372", "#12414B", UIColors.Cream.WithAlpha(0.14f), "#1D5561"),
            _ => ("#D2461F", "#D2461F", "#8A2A12", Color.White.WithAlpha(0.22f), "#BC3C19"),
        };
        Color from = Color.Hex(top), to = Color.Hex(bottom), edge = Color.Hex(lip);
        // The part of the lower edge that stays visible under the body. A small button of 48 has a
        // body of 44, and 47 when pressed.
        float lipHeight = 4;
        switch (state)
        {
            case ButtonState.Hover:
                // Multiplying may change the opacity along with the colour, so it is set back to
                // 1.
                from = (from * 1.09f).WithAlpha(1);
                to = (to * 1.09f).WithAlpha(1);
                break;
            // The tween of a press moves the button 3 down, so it is painted without that part of its lip.
            case ButtonState.Pressed:
                from = to = Color.Hex(pressed);
                line = Color.Clear;
                lipHeight = 1;
                break;
            case ButtonState.Disabled:
                // The same grey-teal for all kinds. The lip keeps its 4, so the button does not
                // seem pressed.
                from = to = UIColors.Off;
                edge = Color.Hex("#133841");
                line = Color.Clear;
                break;
        }
        float width = corner * 2 + 8;
        // The upper and lower borders take half the height each, which leaves nothing to stretch
        // upwards: a button is made for its own height and grows only in width, through the middle
        // of 4.
        return Atlas.Add($"button_{kind}_{size}_{state}".ToLowerInvariant(), width, height, new Vector4(corner + 2, height / 2, corner + 2, height / 2), canvas =>
        {
            // The whole shape is filled with the lip's colour first. The shorter body then covers
            // all but the lower end.
            canvas.Body(new SKRect(0, 0, width, height), corner, Paint.Ink(edge));
            var body = new SKRect(0, 0, width, height - lipHeight);
            canvas.Body(body, corner, Paint.Ink(from), Paint.Ink(to));
            // Unlike in Box, the frame reaches 4 beyond both sides, so no light runs down the
            // edges and only the upper line remains.
            if (line.A > 0) canvas.Within(body, corner, c => c.Border(new SKRect(-4, 0, width + 4, height * 2), corner + 2, 2, Paint.Ink(line)));
        });
    }

    /// <summary>
    /// The height is that of the fill, already 6 less than its gauge. A height of 18 gives a corner
    /// of 9 and a width of 22. The shine has the same size and borders as the fill, so the two stay
    /// aligned when stretched alike.
    /// </summary>
    private static Sprite Fill(string name, float height, bool isShine)
    {
        float corner = height / 2, width = height + 4;
        return Atlas.Add(name, width, height, new Vector4(corner + 1, corner, corner + 1, corner), canvas =>
        {
            var rect = new SKRect(0, 0, width, height);
            // The light is a square-cornered strip over the upper half, held within the rounded
            // shape so that it does not stick out at the ends.
            if (!isShine) canvas.Body(rect, corner, SKColors.White);
            else canvas.Within(rect, corner, c => c.Body(new SKRect(0, 0, width, corner), 0, Paint.Ink(Color.White, 0.28f)));
        });
    }

    /// <summary>Round at both ends, with a border of 2; not to be stretched.</summary>
    private static Sprite Pill(string name, float width, float height, Color body, Color border) => Atlas.Add(name, width, height, default, canvas =>
    {
        var rect = new SKRect(0, 0, width, height);
        canvas.Body(rect, height / 2, Paint.Ink(body));
        // Drawn over the body, so a half-clear border mixes with the body's colour.
        canvas.Border(rect, height / 2, 2, Paint.Ink(border));
    });

    /// <summary>
    /// A width of 0 gives a full disc, anything above it a ring of that thickness, drawn in white
    /// for tinting.
    /// </summary>
    private static Sprite Round(string name, float size, float width, float aspect = 1) => Atlas.Add(name, size, size * aspect, default, canvas =>
    {
        // Squeezes what is drawn after it, so the code below can work with a circle: a size of 140
        // with an aspect of 0.15 becomes 140 by 21.
        canvas.Scale(1, aspect);
        if (width > 0) canvas.Border(new SKRect(0, 0, size, size), size / 2, width, SKColors.White);
        else canvas.Body(new SKRect(0, 0, size, size), size / 2, SKColors.White);
    });

    /// <summary>
    /// The outline has to keep clear of the picture's edges: the rim of 5 is centred on it and
    /// reaches 2.5 outwards. Both outlines in use leave 4 or more.
    /// </summary>
    private static Sprite Outlined(string name, float width, float height, string outline) => Atlas.Add(name, width, height, default, canvas =>
    {
        using var shape = SKPath.ParseSvgPathData(outline);
        using var rim = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 5, StrokeJoin = SKStrokeJoin.Round };
        using var fill = new SKPaint { IsAntialias = true, Color = Paint.Ink(UIColors.Gold) };
        // The rim goes first. The gold then covers its inner half, and 2.5 of white remain around
        // the shape.
        canvas.DrawPath(shape, rim);
        canvas.DrawPath(shape, fill);
    });

    /// <summary>
    /// The picture is 3 higher than the knob, for the darker disc that shows below it as a lip.
    /// </summary>
    private static Sprite KnobOf(float size) => Atlas.Add("knob", size, size + 3, default, canvas =>
    {
        canvas.Body(new SKRect(0, 3, size, size + 3), size / 2, Paint.Ink(Color.Hex("#B9A985")));
        canvas.Body(new SKRect(0, 0, size, size), size / 2, Paint.Ink(UIColors.Cream));
    });

    /// <summary>The plate of a player's title, notched on both sides, plain, or the light on its upper half.</summary>
    private static Sprite Ribbon(string name, bool isShine) => Atlas.Add(name, 40, 28, new Vector4(10, 14, 10, 14), canvas =>
    {
        using var shape = SKPath.ParseSvgPathData("M0 0H40L32 14L40 28H0L8 14Z");
        using var paint = new SKPaint { IsAntialias = true, Color = Paint.Ink(Color.White, isShine ? 0.08f : 1) };
        // Clipping affects only what is drawn later, so it has to come before the path.
        if (isShine) canvas.ClipRect(new SKRect(0, 0, 40, 14));
        canvas.DrawPath(shape, paint);
    });

    /// <summary>A title's plate that the game tints. Its light is painted in.</summary>
    private static Sprite TitleSign(string name, string outline, Color color) => Atlas.Add(name, 40, 28, new Vector4(10, 14, 10, 14), canvas =>
    {
        using var shape = SKPath.ParseSvgPathData(outline);
        // The two halves below are plain rectangles, so the outline comes from this clip alone,
        // and so does the smoothing of its edges.
        canvas.ClipPath(shape, antialias: true);
        canvas.Body(new SKRect(0, 0, 40, 14), 0, Paint.Ink(color));
        // The lower half has nine tenths of the colour. A tint multiplies both halves, so the step
        // between them stays in any colour.
        canvas.Body(new SKRect(0, 14, 40, 28), 0, Paint.Ink((color * 0.9f).WithAlpha(1)));
    });

    /// <summary>An upright hexagon for ranks, plain, or the light on its upper half.</summary>
    private static Sprite Rank(string name, bool isShine) => Atlas.Add(name, 44, 48, default, canvas =>
    {
        using var shape = SKPath.ParseSvgPathData("M22 1L42 12.500V35.500L22 47L2 35.500V12.500Z");
        // The stroke of 2 with round joins softens the corners and adds 1 all round: the outline
        // from 1 to 47 then fills the full height of 48.
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 2 };
        if (isShine)
        {
            // The shine keeps the paint's default style, a fill without the stroke, and is cut off
            // at half the height.
            canvas.ClipRect(new SKRect(0, 0, 44, 24));
            paint.Color = Paint.Ink(Color.White, 0.22f);
        }
        else paint.Style = SKPaintStyle.StrokeAndFill;
        canvas.DrawPath(shape, paint);
    });
}
