using Engine;

namespace Desktop;

/// <summary>Where a scene of the gallery puts its things. Places count from the upper left corner, in units.</summary>
internal sealed class GalleryArea(UITransform area, Text log)
{
    private static readonly Sprite
        panel = GalleryArt.Box(16, GalleryArt.Reef, 2, GalleryArt.Cream.WithAlpha(0.08f)),
        bed = GalleryArt.Box(14, GalleryArt.Ink, 2, GalleryArt.Cream.WithAlpha(0.2f)),
        focused = GalleryArt.Box(14, GalleryArt.Ink, 3, GalleryArt.Gold),
        gold = GalleryArt.Box(18, Color.Hex("#F9C44D"), lip: 4, lipColor: Color.Hex("#B97B1E")),
        goldDown = GalleryArt.Box(18, Color.Hex("#E5A633"), lip: 1, lipColor: Color.Hex("#B97B1E")),
        off = GalleryArt.Box(18, Color.Hex("#4A7178"), lip: 4, lipColor: Color.Hex("#2C4F57")),
        groove = GalleryArt.Box(6, GalleryArt.Abyss),
        fill = GalleryArt.Box(6, GalleryArt.Gold),
        knob = GalleryArt.Box(16, GalleryArt.Cream, lip: 3, lipColor: Color.Hex("#B9A985"));

    public UITransform Transform => area;

    /// <summary>Writes what happened at the foot of the gallery.</summary>
    public void Tell(string what) => log.Content = what;

    public T Add<T>(float x, float y, float width, float height, Transform? parent = null, string name = "") where T : Component, new()
    {
        var thing = new SceneObject(name.Length > 0 ? name : typeof(T).Name, new UITransform()) { Layer = area.Owner.Layer };
        thing.Transform.SetParent(parent ?? area, keepWorld: false);
        Place((UITransform)thing.Transform, x, y, width, height);
        return thing.Add<T>();
    }

    public static void Place(UITransform what, float x, float y, float width, float height)
    {
        what.AnchorMin = what.AnchorMax = what.Pivot = new Vector2(0, 1);
        what.AnchoredPosition = new Vector2(x, -y);
        what.SizeDelta = new Vector2(width, height);
    }

    public Text Write(string content, float x, float y, float width, float height = 24, float size = 18, int weight = 500,
        TextAnchor alignment = TextAnchor.UpperLeft, Color? color = null, Transform? parent = null)
    {
        var text = Add<Text>(x, y, width, height, parent, content);
        text.Content = content;
        text.FontSize = (int)size;
        text.Font = Font.Inter(weight);
        text.Alignment = alignment;
        text.Color = color ?? GalleryArt.Cream;
        text.RaycastTarget = false;
        return text;
    }

    public Text Caption(string content, float x, float y) => Write(content, x, y, 400, 20, 14, 600, color: GalleryArt.Mist);

    public Image Image(Sprite? sprite, float x, float y, float width, float height, Transform? parent = null, ImageType type = ImageType.Sliced)
    {
        var image = Add<Image>(x, y, width, height, parent);
        (image.Sprite, image.Type) = (sprite, type);
        return image;
    }

    public Image Panel(float x, float y, float width, float height, Transform? parent = null) => Image(panel, x, y, width, height, parent);
    public Image Bed(float x, float y, float width, float height, Transform? parent = null) => Image(bed, x, y, width, height, parent);

    public Button Button(string label, float x, float y, float width = 160, float height = 64, Action? onClick = null, Transform? parent = null)
    {
        var body = Image(gold, x, y, width, height, parent);
        var text = Write(label, 0, 0, width, height - 4, 22, 700, TextAnchor.MiddleCenter, GalleryArt.Ink, body.Transform);
        text.UITransform.Fill(bottom: 4);
        var button = body.Add<Button>();
        button.Transition = Transition.SpriteSwap;
        button.Sprites = new StateSprites { Pressed = goldDown, Disabled = off };
        if (onClick is not null) button.Clicked.Add(onClick);
        return button;
    }

    public Toggle Toggle(float x, float y, bool on = false, Transform? parent = null)
    {
        var body = Bed(x, y, 72, 40, parent);
        var mark = Image(GalleryArt.Box(16, GalleryArt.Moss), 4, 4, 64, 32, body.Transform);
        mark.RaycastTarget = false;
        var toggle = body.Add<Toggle>();
        (toggle.Mark, toggle.IsOn) = (mark, on);
        return toggle;
    }

    public Slider Slider(float x, float y, float length, Direction direction = Direction.LeftToRight)
    {
        bool upright = direction >= Direction.BottomToTop;
        var hit = Add<Image>(x, y, upright ? 32 : length, upright ? length : 32);
        hit.Color = Color.Clear;
        var slider = hit.Add<Slider>();
        var way = Add<Image>(0, 0, 0, 0, hit.Transform, "Groove");
        way.Sprite = groove;
        way.Type = ImageType.Sliced;
        way.RaycastTarget = false;
        way.UITransform.Fill(upright ? 10 : 0, upright ? 0 : 10, upright ? 10 : 0, upright ? 0 : 10);
        var bar = Image(fill, 0, 0, 0, 0, way.Transform);
        bar.UITransform.Fill();
        // The knob's middle never leaves the groove's ends by more than its own half.
        var track = Add<LayoutElement>(0, 0, 0, 0, hit.Transform, "Track").UITransform;
        track.Fill(upright ? 0 : 16, upright ? 16 : 0, upright ? 0 : 16, upright ? 16 : 0);
        var grip = Image(knob, 0, 0, 32, 32, track);
        grip.UITransform.Pivot = new Vector2(0.5f);
        grip.UITransform.AnchorMin = grip.UITransform.AnchorMax = new Vector2(0.5f);
        grip.UITransform.AnchoredPosition = Vector2.Zero;
        slider.Direction = direction;
        slider.Fill = bar.UITransform;
        slider.Handle = grip.UITransform;
        slider.TargetGraphic = grip;
        return slider;
    }

    public Scrollbar Scrollbar(float x, float y, float width, float height, Direction direction, Transform? parent = null)
    {
        var body = Image(groove, x, y, width, height, parent);
        var grip = Image(fill, 0, 0, 0, 0, body.Transform);
        grip.UITransform.Fill();
        var bar = body.Add<Scrollbar>();
        bar.Direction = direction;
        bar.Handle = grip.UITransform;
        bar.TargetGraphic = grip;
        return bar;
    }

    /// <summary>A scroll view with an empty content that hangs from its upper left corner.</summary>
    public ScrollView ScrollView(float x, float y, float width, float height, float contentWidth, float contentHeight)
    {
        var body = Add<Image>(0, 0, 0, 0, Bed(x, y, width, height).Transform, "Scroll");
        body.Color = Color.Clear;
        body.UITransform.Fill(4, 4, 4, 4);
        var view = Add<RectMask>(0, 0, 0, 0, body.Transform, "Viewport");
        view.UITransform.Fill();
        var content = Add<LayoutElement>(0, 0, contentWidth, contentHeight, view.Transform, "Content").UITransform;
        var scroll = body.Add<ScrollView>();
        (scroll.Viewport, scroll.Content) = (view.UITransform, content);
        (scroll.Horizontal, scroll.Vertical) = (contentWidth > width, contentHeight > height);
        return scroll;
    }

    public InputField Input(string placeholder, float x, float y, float width, float height = 48, LineMode lines = LineMode.Single)
    {
        var body = Bed(x, y, width, height);
        var anchor = lines == LineMode.Single ? TextAnchor.MiddleLeft : TextAnchor.UpperLeft;
        var hint = Write(placeholder, 0, 0, 0, 0, 18, 500, anchor, GalleryArt.Mist, body.Transform);
        var text = Write("", 0, 0, 0, 0, 18, 500, anchor, parent: body.Transform);
        foreach (var part in new[] { hint, text }) part.UITransform.Fill(16, 8, 16, 8);
        text.Wraps = lines != LineMode.Single;
        text.RichText = false;
        var field = body.Add<InputField>();
        field.Transition = Transition.SpriteSwap;
        field.Sprites = new StateSprites { Pressed = focused };
        field.TextComponent = text;
        field.Placeholder = hint;
        field.LineMode = lines;
        return field;
    }

    public Dropdown Dropdown(float x, float y, float width, params string[] options)
    {
        var body = Panel(x, y, width, 48);
        var caption = Write("", 16, 0, width - 32, 48, 18, 600, TextAnchor.MiddleLeft, parent: body.Transform);
        var list = Image(GalleryArt.Box(14, GalleryArt.Reef, 3, GalleryArt.Gold), 0, 52, width, 200, body.Transform);
        var view = Add<RectMask>(0, 0, 0, 0, list.Transform, "Viewport");
        view.UITransform.Fill(4, 4, 4, 4);
        var content = Add<LayoutElement>(0, 0, width - 8, 40, view.Transform, "Content").UITransform;
        var scroll = list.Add<ScrollView>();
        scroll.Viewport = view.UITransform;
        scroll.Content = content;
        scroll.Horizontal = false;
        var line = Add<Image>(0, 0, width - 8, 40, content, "Item");
        line.Color = GalleryArt.Reef;
        var mark = Image(GalleryArt.Box(10, GalleryArt.ReefLight), 0, 0, width - 8, 40, line.Transform);
        mark.RaycastTarget = false;
        var label = Write("", 12, 0, width - 32, 40, 18, 600, TextAnchor.MiddleLeft, parent: line.Transform);
        var item = line.Add<Toggle>();
        item.Mark = mark;
        var dropdown = body.Add<Dropdown>();
        dropdown.Template = list.UITransform;
        dropdown.Item = item;
        dropdown.ItemText = label;
        dropdown.Caption = caption;
        dropdown.AddOptions(options);
        return dropdown;
    }
}
