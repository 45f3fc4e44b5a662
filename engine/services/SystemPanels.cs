namespace Engine;

/// <summary>Builds the panels that stand in for a phone's own screens. They lie over everything the game shows.</summary>
internal static class SystemPanels
{
    private const int Order = 32000;

    public static readonly Color Body = Color.Hex("#164752"), Raised = Color.Hex("#226372"), Ink = Color.Hex("#FBF1DC"), Sand = Color.Hex("#D9CBA9");

    /// <summary>A canvas of its own for one panel.</summary>
    public static Canvas AddCanvas(string name)
    {
        var canvas = new SceneObject(name) { SurvivesLoads = true }.Add<Canvas>();
        canvas.SortingOrder = Order;
        var scaler = canvas.Add<CanvasScaler>();
        scaler.MatchMode = ScreenMatchMode.Expand;
        scaler.Handle(); // its content may count in pixels before the next frame
        canvas.Add<GraphicRaycaster>();
        return canvas;
    }

    public static UITransform AddArea(Transform parent, string name)
    {
        var area = new UITransform();
        new SceneObject(name, area).Transform.SetParent(parent, keepWorld: false);
        area.Fill();
        return area;
    }

    public static Image AddPanel(Transform parent, Color color)
    {
        var panel = AddArea(parent, "panel").Add<Image>();
        panel.Color = color;
        return panel;
    }

    public static Text AddText(Transform parent, string content, int size, TextAnchor alignment = TextAnchor.MiddleCenter)
    {
        var text = AddArea(parent, "text").Add<Text>();
        text.Content = content;
        text.FontSize = size;
        text.Alignment = alignment;
        text.Color = Ink;
        text.Wraps = true;
        text.RaycastTarget = false;
        return text;
    }

    /// <summary>A picture, or nothing where the game has lent none.</summary>
    public static Image AddSprite(Transform parent, Sprite? sprite, Color color)
    {
        var image = AddPanel(parent, color);
        image.Sprite = sprite;
        image.RaycastTarget = false;
        image.Enabled = sprite != null;
        if (sprite != null && sprite.Border != Vector4.Zero) image.Type = ImageType.Sliced;
        return image;
    }

    /// <summary>A painted plate of the game; without one a plain field.</summary>
    public static Image AddPlate(Transform parent, Sprite? sprite, Color plain) => AddField(parent, sprite, sprite == null ? plain : Color.White);

    /// <summary>A field of any colour, with the corners of the sprite if there is one.</summary>
    public static Image AddField(Transform parent, Sprite? sprite, Color color)
    {
        var field = AddPanel(parent, color);
        field.Sprite = sprite;
        field.Type = ImageType.Sliced;
        field.RaycastTarget = false;
        return field;
    }

    public static Button AddButton(Transform parent, string label, Action clicked)
    {
        var look = SystemLook.Current;
        var body = AddPlate(parent, look.Button, Raised);
        body.RaycastTarget = true;
        var text = AddText(body.Transform, label, 18);
        text.Font = Font.Inter(600);
        text.UITransform.Fill(bottom: 4); // above the painted lower edge
        var button = body.Add<Button>();
        if (look.PressedButton != null) (button.Transition, button.Sprites) = (Transition.SpriteSwap, new StateSprites { Pressed = look.PressedButton });
        button.Clicked.Add(clicked);
        return button;
    }

    /// <summary>
    /// Gives an area a size, and a place by the fraction of its parent's width and height: (0, 1) is the upper left corner.
    /// </summary>
    public static void Put(this UITransform area, Vector2 place, Vector2 size, Vector2 offset = default)
    {
        area.AnchorMin = area.AnchorMax = area.Pivot = place;
        (area.SizeDelta, area.AnchoredPosition) = (size, offset);
    }
}
