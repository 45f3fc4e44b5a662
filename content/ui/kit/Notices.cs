namespace Game.Content;

/// <summary>Notices and stamps.</summary>
public static class Notices
{
    /// <summary>A notice of two lines with a disc that says what kind it is.</summary>
    public static Area Notice(this Area area, string icon, string title, string text, float x, float y, float width = 440, Color? disc = null, Pin pin = Pin.Middle)
    {
        var notice = area.Add("Notice", x, y, width, 64, pin);
        notice.Fill(Art.NoticePlate);
        notice.Medallion(icon, 8, 8, 48, 32, disc ?? UIColors.Ember, Color.White);
        notice.Text(title, Styles.Label, 68, 8, width - 92, name: "Title");
        notice.Text(text, Styles.Body, 68, 32, width - 92, UIColors.Sand, name: "Message");
        return notice;
    }

    /// <summary>A stamp with which a player calls another one, in that one's colour.</summary>
    public static ButtonEx Stamp(this Area area, string icon, string name, string sends, float x, float y, Color color, int id = 0, Pin pin = Pin.Middle)
    {
        var (button, stamp) = area.Pressable(name, sends, x, y, 136, 44, Art.StampPlate, null, id, pin);
        stamp.Medallion(icon, 8, 7, 30, 20, color, UIColors.Ink);
        stamp.Text(name, Styles.Label, 46, 10, 80, color, name: "Name");
        return button;
    }
}
