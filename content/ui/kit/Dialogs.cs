namespace Game.Content;

/// <summary>
/// Windows that ask or tell something: in the middle of the screen, 592 wide by default, with an icon on their upper edge, and
/// up to two buttons at the bottom, no to the left of yes.
/// </summary>
public static class Dialogs
{
    public const float Width = 592, Height = 288;

    /// <summary>The window with its icon and title. Its text and buttons come below.</summary>
    public static Area Dialog(
        this Area page, string title, string icon, Color? disc = null, float height = Height, float lower = 0, float width = Width)
    {
        var dialog = page.Panel((page.Width - width) / 2, (page.Height - height) / 2 + lower, width, height, name: "Dialog");
        dialog.Sign(icon, disc);
        dialog.Text(title, Styles.Title, 24, 56, width - 48, align: TextAnchor.UpperCenter, pin: Pin.Top, name: "Title");
        return dialog;
    }

    /// <summary>The disc on the window's upper edge.</summary>
    public static Area Sign(this Area dialog, string icon, Color? disc = null)
    {
        var ring = dialog.Add("Sign", (dialog.Width - 92) / 2, -46, 92, 92, Pin.Top);
        ring.Fill(Art.Disc, UIColors.Lagoon);
        ring.Medallion(icon, 6, 6, 80, 48, disc, disc == UIColors.Gold ? UIColors.Ink : null);
        return ring;
    }

    /// <summary>What a dialog says, below its title. The window is as high as that needs.</summary>
    public static Text Message(this Area dialog, string message)
    {
        var text = dialog.Text(message, Styles.Body, 24, 100, dialog.Width - 48, UIColors.Sand, TextAnchor.UpperCenter, Pin.Fill, "Message", lines: 3);
        text.UITransform.Fill(24, 120, 24, 100);
        var shape = dialog.Add<DialogText>();
        shape.title = dialog.Title();
        shape.message = text;
        shape.plainTitle = shape.title.Content;
        shape.frameHeight = 220;
        // Names of players and answers of servers are shown as they are.
        shape.title.RichText = text.RichText = false;
        return text;
    }

    /// <summary>The text of the title, for pages that change it.</summary>
    public static Text Title(this Area dialog) => dialog.Object.Transform.FindDeep("Title").Get<Text>();

    /// <summary>The one button of a dialog that only tells something.</summary>
    public static ButtonEx OkButton(this Area dialog, string label = "OK", string sends = PageEvent.Ok) =>
        dialog.Button(label, sends, (dialog.Width - 264) / 2, dialog.Height - 88, 264, pin: Pin.Bottom);

    /// <summary>The button on the left, which changes nothing. Where the player has a choice, a slip must not make it.</summary>
    public static ButtonEx NoButton(this Area dialog, string label = "No", string sends = PageEvent.No)
    {
        dialog.StayOpen();
        return dialog.Button(label, sends, 24, dialog.Height - 88, 264, ButtonKind.Secondary, pin: Pin.Bottom);
    }

    /// <summary>Catches the clicks beside a window, which would close it.</summary>
    public static void StayOpen(this Area dialog)
    {
        var page = dialog.Object.GetInParents<PageBase>(inactiveToo: true);
        if (page != null) page.Add<GraphicRaycastHitbox>();
    }

    /// <summary>The button on the right. Where it destroys something, it is a dangerous one.</summary>
    public static ButtonEx YesButton(this Area dialog, string label = "Yes", string sends = PageEvent.Yes, ButtonKind kind = ButtonKind.Primary, string icon = null) =>
        dialog.Button(label, sends, 304, dialog.Height - 88, 264, kind, icon: icon, pin: Pin.Bottom);

    /// <summary>Frames the answer that Enter gives. The arrow keys choose the other one.</summary>
    /// <param name="yes">The button on the right. If there are several, the page shows one of them.</param>
    public static void ChosenByArrows(ButtonEx no, ButtonEx[] yes, bool startsAtNo = false)
    {
        var frames = no.Add<AnswerFrames>();
        (frames.left, frames.right, frames.startsLeft) = (Frame(no), Array.ConvertAll(yes, Frame), startsAtNo);

        static SceneObject Frame(ButtonEx answer)
        {
            EngineObject.DestroyNow(answer.Get<KeyPress>());
            var frame = Area.Of(answer.TargetGraphic.Owner).Inside("Enter", -4);
            frame.Fill(Art.CapsuleFrame, UIColors.Cream, takesPointers: true).PressedByEnter();
            return frame.Object;
        }
    }

    /// <summary>The text on a button without an icon. It stays in the middle however long it becomes.</summary>
    public static TextEx Centred(this ButtonEx button)
    {
        var label = (TextEx)button.Label();
        var width = ((UITransform)label.Transform.Parent).Rect.Width - 24;
        label.UITransform.SizeDelta = label.UITransform.SizeDelta with { X = width };
        label.UITransform.AnchoredPosition = label.UITransform.AnchoredPosition with { X = 0 };
        label.Alignment = TextAnchor.MiddleCenter;
        return label;
    }

    /// <summary>The text on a button, for pages that change it.</summary>
    public static Text Label(this ButtonEx button) => Array.Find(button.Get<ButtonLook>().label, static part => part is Text) as Text;
}
