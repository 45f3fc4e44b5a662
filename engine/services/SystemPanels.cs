namespace Engine;

/// <summary>Builds the plain panels that stand in for a phone's own screens. They lie over everything the game shows.</summary>
internal static class SystemPanels
{
    private const int Order = 32000;

    public static readonly Color Body = Color.Hex("#164752"), Raised = Color.Hex("#226372"), Ink = Color.Hex("#FBF1DC");

    /// <summary>A canvas of its own for one panel.</summary>
    public static Canvas AddCanvas(string name, Transform? parent = null)
    {
        var canvas = new SceneObject(name) { SurvivesLoads = true }.Add<Canvas>();
        if (parent is not null) canvas.Transform.SetParent(parent, keepWorld: false);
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
        (text.Content, text.FontSize, text.Alignment, text.Color, text.Wraps) = (content, size, alignment, Ink, true);
        text.RaycastTarget = false;
        return text;
    }

    /// <summary>In a corner or on an edge of the parent, by the fraction of both.</summary>
    public static Button AddButton(Transform parent, string label, Vector2 place, Action clicked)
    {
        var panel = AddPanel(parent, Raised);
        Put(panel.UITransform, place, new Vector2(220, 52));
        AddText(panel.Transform, label, 22);
        var button = panel.Add<Button>();
        button.Clicked.Add(clicked);
        return button;
    }

    /// <summary>A button that is nothing but its label.</summary>
    public static Button AddLink(Transform parent, string label, Action clicked)
    {
        var button = AddPanel(parent, Color.Clear).Add<Button>();
        var text = AddText(button.Transform, label, 18);
        text.FontStyle = FontStyle.Bold;
        (button.TargetGraphic, button.Transition) = (text, Transition.ColorTint);
        button.Clicked.Add(clicked);
        return button;
    }

    /// <summary>Gives a rectangle a size, at some distance from the edges.</summary>
    public static void Put(UITransform area, Vector2 place, Vector2 size)
    {
        area.AnchorMin = area.AnchorMax = area.Pivot = place;
        area.SizeDelta = size;
        area.AnchoredPosition = (new Vector2(0.5f) - place) * 48;
    }
}
