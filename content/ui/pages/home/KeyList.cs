/*
 * Draws a dialog with two columns of actions, each line with its keys at the right end. Draw makes
 * the columns and calls Row for every line: one overload takes actions, whose names come from
 * MatchKeys, and another takes fixed names. Both let the shared Row place the line and its words,
 * then set keys from right to left, with CapWidth giving the space for each and KeyCap drawing the
 * plate.
 */
namespace Game.Content;

/// <summary>The window that lists the keys.</summary>
internal static class KeyList
{
    /// <summary>
    /// Two columns fill the 872 of the dialog: 24 + 396 + 32 + 396 + 24.
    /// </summary>
    private const float ColumnWidth = 396, RowHeight = 44, CapHeight = 32, Gap = 4;

    public static void Draw(Area page, Page _)
    {
        var box = page.Dialog("Keys", "keyboard", height: 600, lower: 18, width: 872);
        var island = Column(box, 24, "On an island");
        Row(island, 0, "Walk", MatchAction.MoveUp, 4);
        Row(island, 1, "Strike, or shoot", "Space", "or", "Right click");
        Row(island, 2, "Do what a sign offers", MatchAction.Use);
        Row(island, 3, "Craft", MatchAction.Craft);
        Row(island, 4, "Skills", MatchAction.Skill1, 6);
        Row(island, 5, "Capsules", MatchAction.Capsule1, 2);
        Row(island, 6, "Eat, or put things down", "1", "to", "8");
        Row(island, 7, "Put your weapon down", MatchAction.Weapon);

        var more = Column(box, 452, "With others, and in menus");
        Row(more, 0, "Call out to somebody", MatchAction.Stamp1, 4);
        Row(more, 1, "Call for help", MatchAction.HelpStamp);
        Row(more, 2, "Watch others as a ghost", MatchAction.WatchPrevious, 2);
        Row(more, 3, "Goals and help", MatchAction.Missions, 2);
        Row(more, 4, "Go on", "Enter");
        Row(more, 5, "Go back", "Esc");
        Row(more, 6, "Full screen", MatchAction.FullScreen);
        box.OkButton("Close", Page.ToBackEvent);
    }

    /// <summary>A key's name on a small plate.</summary>
    public static TextEx KeyCap(this Area area, string name, float x, float y)
    {
        float width = CapWidth(name);
        var cap = area.Add("Key", x, y, width, CapHeight);
        cap.Fill(Art.Plain(8), UIColors.Cream);
        return cap.Text(name, Styles.Label, 0, 4, width, UIColors.Ink, TextAnchor.UpperCenter, name: "Name");
    }

    /// <summary>The key of an action, as the player's system and keyboard name it. A longer name reaches further to the left.</summary>
    public static void KeyCap(this Area area, MatchAction action, float x, float y)
    {
        // Each action gets an object of its own over the whole area, so that several keys in one
        // line each have their own KeyName.
        var key = area.Add("Action", 0, 0, area.Width, area.Height);
        var sign = key.Add<KeyName>();
        (sign.action, sign.label) = (action, key.KeyCap(MatchKeys.GetName(action), x, y));
        // The label's parent is the plate, since the other KeyCap puts the text right into it. The
        // shift makes up for moving the pivot from the middle to the right edge: a plate 40 wide
        // at 100 has its pivot at 120, then at 140, and still covers 100 to 140. From then on a
        // change of width moves the left edge.
        var cap = (UITransform)sign.label.Transform.Parent;
        cap.AnchoredPosition += new Vector2(cap.Width / 2, 0);
        cap.Pivot = new Vector2(1, 0.5f);
    }

    private static Area Column(Area box, float x, string title)
    {
        // The title takes 32 and eight rows of 44 take 352, together 384 of the 394.
        var column = box.Add(title, x, 96, ColumnWidth, 394);
        column.Text(title, Styles.Small, 0, 8, ColumnWidth, UIColors.Mist);
        return column;
    }

    /// <summary>The keys of an action and of those after it.</summary>
    private static void Row(Area column, int place, string what, MatchAction first, int count = 1)
    {
        var row = Row(column, place, what);
        float x = ColumnWidth;
        // Relies on consecutive enum values: MoveUp with 4 means MoveUp and the three values after
        // it. The last is placed first, because x runs from the right: with plates of 32 they
        // stand at 364, 328, 292 and 256.
        for (var action = first + count - 1; action >= first; action--)
        {
            x -= CapWidth(MatchKeys.GetName(action));
            row.KeyCap(action, x, 4);
            x -= Gap;
        }
    }

    /// <summary>Keys that have the same name everywhere. Words in lower case stand between them.</summary>
    private static void Row(Area column, int place, string what, params string[] names)
    {
        var row = Row(column, place, what);
        float x = ColumnWidth;
        foreach (string name in names.Reverse())
        {
            x -= CapWidth(name);
            // A digit is not lower case, so 1 gets a plate while "to" stays a plain word. The
            // first character is read, so a name must not be empty.
            if (char.IsLower(name[0])) row.Text(name, Styles.Label, x, 8, CapWidth(name), UIColors.Sand, TextAnchor.UpperCenter);
            else row.KeyCap(name, x, 4);
            x -= Gap;
        }
    }

    /// <summary>
    /// The other two overloads reach this one with three arguments, because C# prefers it to a
    /// params method with nothing to collect. Without it, the overload with names would call
    /// itself.
    /// </summary>
    private static Area Row(Area column, int place, string what)
    {
        var row = column.Add(what, 0, 32 + place * RowHeight, ColumnWidth, RowHeight);
        row.Text(what, Styles.Label, 0, 8, 240);
        return row;
    }

    /// <summary>
    /// Leaves 8 on both sides of the name, but never less than a square: a text of 10.3 gives 11 +
    /// 16 = 27 and so 32, one of 40.2 gives 57.
    /// </summary>
    private static float CapWidth(string name) => float.Max(CapHeight, MathF.Ceiling(Styles.Width(name, Styles.Label)) + 16);
}
