namespace Game.Content;

/// <summary>Backgrounds for other elements.</summary>
public static class Panels
{
    /// <summary>A panel with its shadow. It takes pointers, so that nothing behind it is pressed.</summary>
    public static Area Panel(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle, string name = "Panel")
    {
        var panel = area.Add(name, x, y, width, height, pin);
        float reach = Art.PanelShadowReach;
        panel.Image(Art.PanelShadow, -reach, -reach, width + reach * 2, height + reach * 2, pin: Pin.Fill, name: "Shadow");
        panel.Inside("Body").Fill(height < Art.PanelHeight ? Art.LowPanel : Art.Panel, takesPointers: true);
        return panel;
    }

    /// <summary>A panel with a title at its head.</summary>
    public static Area Panel(this Area area, string title, float x, float y, float width, float height, Pin pin = Pin.Middle)
    {
        var panel = area.Panel(x, y, width, height, pin, title);
        panel.Heading(title);
        return panel;
    }

    /// <summary>The title at the head of a panel.</summary>
    public static TextEx Heading(this Area panel, string title) =>
        panel.Text(title, Styles.Title, 24, 24, panel.Width - 48, pin: Pin.Top | Pin.Across, name: "Title");

    public static Area Card(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle) =>
        area.Plate(Art.Card, x, y, width, height, pin, "Card");

    /// <summary>A card that is chosen, or the player's own.</summary>
    public static Area CardSelected(this Area area, float x, float y, float width, float height) =>
        area.Plate(Art.CardSelected, x, y, width, height, Pin.Middle, "Card");

    /// <summary>A card for a free place.</summary>
    public static Area CardOpen(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle) =>
        area.Plate(Art.CardOpen, x, y, width, height, pin, "Card");

    /// <summary>A darker field in a panel.</summary>
    public static Area Well(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle) =>
        area.Plate(Art.Well, x, y, width, height, pin, "Well");

    /// <summary>A panel without a frame, for the HUD and the home screen.</summary>
    public static Area Plate(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle) =>
        area.Plate(Art.Plate, x, y, width, height, pin, "Plate");

    /// <summary>Darkens the stage towards the upper or the lower edge of the screen, for the texts there.</summary>
    public static ImageEx Shade(this Area page, float height, Color color, bool atTop)
    {
        const float over = 8;
        var shade = page.Add("Shade", -over, atTop ? -over : page.Height - height + over, page.Width + over * 2, height, Pin.Across | (atTop ? Pin.Top : Pin.Bottom));
        if (!atTop) shade.Transform.LocalScale = new Vector3(1, -1, 1);
        return shade.Fill(Art.Shade, color);
    }

    /// <summary>Darkens the page towards its left or right edge, at any height of the screen.</summary>
    public static ImageEx SideShade(this Area page, float width, Color color, bool isLeft)
    {
        const float over = 8, length = 6000; // reaches from edge to edge also on the highest screen
        // The same picture as above, lying on its side.
        float middle = isLeft ? width / 2 - over : page.Width + over - width / 2;
        var shade = page.Add("Shade", middle - length / 2, (page.Height - width) / 2, length, width, isLeft ? Pin.Left : Pin.Right);
        shade.Transform.LocalEuler = new Vector3(0, 0, isLeft ? 90 : -90);
        return shade.Fill(Art.Shade, color);
    }

    /// <summary>Dims what the stage behind a full page shows.</summary>
    public static void Dim(this Area page, float strength = 0.5f) => page.Inside("Dim", -8).Fill(null, UIColors.Ink.WithAlpha(strength));

    /// <summary>
    /// A full page with the stage dimmed behind it, and its head. The rest of the page belongs into the column that it returns.
    /// </summary>
    public static Area FullPage(this Area page, string title)
    {
        page.Dim();
        page.Shade(130, UIColors.Ink.WithAlpha(0.42f), atTop: true);
        var column = page.Column();
        column.Header(title);
        return column;
    }

    /// <summary>
    /// The area in the middle of the screen for the head and the panels of a page. It is as high as the screen. A wide screen doesn't
    /// widen it.
    /// </summary>
    public static Area Column(this Area page) => page.Add("Column", 0, 0, page.Width, page.Height, Pin.Down);

    /// <summary>The head of a full page: its title, and the way back.</summary>
    public static void Header(this Area page, string title)
    {
        page.BackButton(48, 32);
        page.Text(title, Styles.PageTitle, 136, 40, 800, pin: Pin.TopLeft, name: "PageTitle").Shadowed();
    }

    private static Area Plate(this Area area, Sprite sprite, float x, float y, float width, float height, Pin pin, string name)
    {
        var plate = area.Add(name, x, y, width, height, pin);
        plate.Fill(sprite);
        return plate;
    }
}
