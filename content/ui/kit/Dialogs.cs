namespace Game.Content;

/// <summary>
/// The windows that ask and tell: 592 wide, in the middle of the screen, a disc with an icon on their upper edge, and up to
/// two buttons at the bottom, no to the left of yes.
/// </summary>
public static class Dialogs
{
    public const float Width = 592, Height = 288;

    /// <summary>The window with its icon and title; what it says and its buttons come below.</summary>
    public static Area Dialog(
        this Area page, string title, string icon, Color? disc = null, float height = Height, float lower = 0, string name = "Dialog")
    {
        var dialog = page.Panel((page.Width - Width) / 2, (page.Height - height) / 2 + lower, Width, height, name: name);
        var ring = dialog.Add("Ring", (Width - 92) / 2, -46, 92, 92);
        ring.Fill(Art.Disc, UIColors.Lagoon);
        bool isGold = disc == UIColors.Gold;
        ring.Medallion(icon, 6, 6, 80, 48, disc, isGold ? UIColors.Ink : null);
        dialog.Text(title, Styles.Title, 24, 56, Width - 48, align: TextAnchor.UpperCenter, name: "Title");
        return dialog;
    }

    /// <summary>What a dialog says, in lines below its title.</summary>
    public static Text Message(this Area dialog, string message, int lines = 3) =>
        dialog.Text(message, Styles.Body, 24, 100, Width - 48, UIColors.Sand, TextAnchor.UpperCenter, lines: lines, name: "Message");

    /// <summary>The one button of a dialog that only tells something.</summary>
    public static ButtonEx OkButton(this Area dialog, string label = "OK", string sends = "[OK]") =>
        dialog.Button(label, sends, (Width - 264) / 2, dialog.Height - 88, 264);

    /// <summary>The button on the left, which changes nothing.</summary>
    public static ButtonEx NoButton(this Area dialog, string label = "No", string sends = "[NO]") =>
        dialog.Button(label, sends, 24, dialog.Height - 88, 264, ButtonKind.Secondary);

    /// <summary>The button on the right. Where it destroys something, it is a dangerous one.</summary>
    public static ButtonEx YesButton(this Area dialog, string label = "Yes", string sends = "[YES]", ButtonKind kind = ButtonKind.Primary, string icon = null) =>
        dialog.Button(label, sends, 304, dialog.Height - 88, 264, kind, icon: icon);

    /// <summary>The text on a button, for pages that change it.</summary>
    public static Text Label(this ButtonEx button) => Array.Find(button.Get<ButtonLook>().label, static part => part is Text) as Text;
}
