namespace Game;

/// <summary>
/// Fits a dialog to its message. If the message begins with a line above an empty one, that line is its title. A long
/// message makes the window higher.
/// </summary>
public partial class DialogText : UIComponent
{
    [Saved] public Text title, message;

    /// <summary>The height of the window without the message.</summary>
    [Saved] public float frameHeight;

    /// <summary>The height of the window with a short message.</summary>
    [Saved] public float leastHeight;

    /// <summary>Of what a page has put between the message and the buttons.</summary>
    [NotSaved] public float rowsHeight;

    private string shownMessage;

    protected override void OnLateFrame()
    {
        if (ReferenceEquals(shownMessage, message.Content)) return;
        string text = message.Content;
        int end = text.IndexOf('\n');
        if (end > 0 && end + 1 < text.Length && text[end + 1] == '\n')
        {
            title.Content = text[..end];
            message.Content = text[(end + 2)..];
        }
        shownMessage = message.Content;
        UITransform.Height = float.Max(leastHeight, frameHeight + message.PreferredHeight + rowsHeight);
    }
}
