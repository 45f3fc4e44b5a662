namespace Game.Content;

/// <summary>Lists that are longer than their place on the screen. Only visible rows exist.</summary>
public static class Lists
{
    private const float BarWidth = 6;

    /// <summary>
    /// A list of equal cells, so many in a row. The cell is an area without a parent that carries a
    /// <see cref="DynamicListItemBase"/>; the page says how many items there are. When the list
    /// grows with the screen, its cells do too.
    /// </summary>
    public static DynamicList List(this Area area, float x, float y, float width, float height, Area cell, int inRow = 1, Pin pin = Pin.Middle)
    {
        var (root, view, content) = Scrolling(area, "List", x, y, width, height, pin);
        (content.Transform.AnchorMin, content.Transform.AnchorMax) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        content.Transform.AnchoredPosition = new Vector2(-width / 2, 0);
        cell.Clip();
        var list = root.Add<DynamicList>();
        list.settings = new DynamicList.DynamicListSettings { itemTemplate = cell.Object, constraintCount = inRow, fillsWidth = pin.HasFlag(Pin.Across) };
        // A long list of rows may rest anywhere.
        list.isSnap = false;
        SetUp(list, root, view, content);
        return list;
    }

    /// <summary>
    /// A list of things of different sizes, each where the page puts it. The models are made by
    /// <see cref="Model{T}"/>.
    /// </summary>
    public static DynamicElements Elements(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle)
    {
        var (root, view, content) = Scrolling(area, "Elements", x, y, width, height, pin);
        var list = root.Add<DynamicElements>();
        SetUp(list, root, view, content);
        return list;
    }

    /// <summary>A field that scrolls if its content is higher. The page sets the height of the content.</summary>
    public static Area ScrollArea(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle)
    {
        var (root, view, content) = Scrolling(area, "Scroll", x, y, width, height, pin);
        // As wide as the field, whatever that is.
        (content.Transform.AnchorMax, content.Transform.SizeDelta) = (Vector2.One, new Vector2(0, height));
        SetUp(root.Add<ScrollRectEx>(), root, view, content);
        return content;
    }

    /// <summary>A kind of element of a list, with the component that shows it.</summary>
    public static T Model<T>(this DynamicElements list, float width, float height, Action<Area, T> draw) where T : DynamicElementBase, new()
    {
        var model = Area.Piece(typeof(T).Name, width, height);
        var element = model.Add<T>();
        model.Transform.SetParent(list.Content, keepWorld: false);
        draw(model, element);
        model.Clip();
        list.elementModels = [.. list.elementModels, element];
        return element;
    }

    /// <summary>A part of a window that scrolls. Its elements lie one below the other.</summary>
    public static Area Scroll(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle)
    {
        var (root, view, content) = Scrolling(area, "Scroll", x, y, width, height, pin);
        content.Add<LayoutColumn>().FitsContent = true;
        SetUp(root.Add<ScrollRectEx>(), root, view, content);
        return content;
    }

    /// <summary>
    /// Cells side by side, turned by drags or by the page. It is as wide as the cells that rest in its view; what lies
    /// beside them is seen too.
    /// </summary>
    public static T Carousel<T>(this Area area, float x, float y, float width, float height, Area cell) where T : DynamicList, new()
    {
        var place = area.Add(typeof(T).Name, x, y, width, height);
        var (view, content) = View(place);
        (content.Transform.AnchorMin, content.Transform.AnchorMax) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        content.Transform.AnchoredPosition = new Vector2(-width / 2, 0);
        var list = place.Add<T>();
        list.Viewport = view.Transform;
        list.Content = content.Transform;
        list.Vertical = false;
        list.settings = new DynamicList.DynamicListSettings { itemTemplate = cell.Object };
        return list;
    }

    /// <summary>
    /// Stands in the place of an empty list: a picture of somebody who waits, and a text below, which <see cref="Nothing(string, string)"/>
    /// writes. The page shows and hides the text's object with all of it.
    /// </summary>
    public static TextEx Nothing(this Area panel, float y, float height, string content = "")
    {
        const float gap = 23, above = 130;
        float top = y + height / 2 - above + EmptyPicture.Height + gap;
        var text = panel.Text(content, new TextStyle(18, 30, 500), 16, top, panel.Width - 32, UIColors.Sand, TextAnchor.UpperCenter, Pin.Across, "Nothing", lines: 2);
        var place = Area.Of(text.Owner).Image(EmptyPicture.Sprite, 0, 0, EmptyPicture.Width, EmptyPicture.Height).UITransform;
        place.AnchorMin = new Vector2(0.5f, 1);
        place.AnchorMax = new Vector2(0.5f, 1);
        place.Pivot = new Vector2(0.5f, 0);
        place.AnchoredPosition = new Vector2(0, gap);
        return text;
    }

    /// <summary>The text of an empty list: what there is not, and what the player can do about it.</summary>
    public static string Nothing(string what, string hint) => $"<b>{Styles.Colored($"<size=22>{what}</size>", UIColors.Cream)}</b>\n{hint}";

    /// <summary>Makes everything in an area obey masks.</summary>
    public static void Clip(this Area area)
    {
        var graphics = new List<IGraphicEx>();
        area.Object.GetAllInChildren(graphics, inactiveToo: true);
        foreach (var graphic in graphics) graphic.SetClipping(true);
    }

    private static (Area Root, Area View, Area Content) Scrolling(Area area, string name, float x, float y, float width, float height, Pin pin)
    {
        var root = area.Add(name, x, y, width, height, pin);
        var (view, content) = View(root);
        var mask = view.Add<RectMask2DSoft>();
        (mask.left, mask.right, mask.top, mask.bottom) = (0, 0, 0, 0);
        return (root, view, content);
    }

    private static (Area View, Area Content) View(Area root)
    {
        var view = root.Inside("Viewport");
        view.Transform.Pivot = new Vector2(0, 1);
        view.Transform.Fill();
        // Takes the drags that begin between the cells.
        view.Add<Blocker>().Color = Color.Clear;
        var content = view.Add("Content", 0, 0, root.Width, root.Height, Pin.TopLeft);
        content.Transform.Pivot = new Vector2(0, 1);
        content.Transform.AnchoredPosition = Vector2.Zero;
        return (view, content);
    }

    /// <summary>Gives it a thin bar that lies over the content and is seen only while that moves.</summary>
    private static void SetUp(ScrollRectEx list, Area root, Area view, Area content)
    {
        var bar = root.Add("Bar", root.Width - BarWidth, 0, BarWidth, root.Height, Pin.Right | Pin.Down);
        bar.Add<GraphicRaycastHitbox>();
        var handle = bar.Inside("Handle");
        handle.Fill(Art.Plain(8), UIColors.Cream.WithAlpha(0.35f));
        var scrollbar = bar.Add<ScrollbarEx>();
        scrollbar.Direction = Direction.BottomToTop;
        scrollbar.Handle = handle.Transform;
        scrollbar.Transition = Transition.None;

        list.Viewport = view.Transform;
        list.Content = content.Transform;
        list.Horizontal = false;
        list.VerticalBar = scrollbar;
        list.VerticalBarVisibility = ScrollbarVisibility.AutoHide;
        list.VerticalBarSpacing = -BarWidth;
        list.verticalScrollbarGroup = bar.Add<CanvasGroup>();
        list.autoFadeOutScrollbar = true;

        var ends = root.Add<SoftEnds>();
        (ends.list, ends.mask) = (list, view.Object.Get<RectMask2DSoft>());
    }
}
