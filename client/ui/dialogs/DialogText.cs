namespace Game;

/// <summary>
/// Keeps a dialog in shape. A message may bring its title along, as a line of its own above an empty one. A short question
/// takes the place of a title that says nothing. The window is as high as its message.
/// </summary>
public partial class DialogText : UIComponent
{
    [Saved] public Text title, message;

    /// <summary>The title of dialogs that get none of their own.</summary>
    [Saved] public string plainTitle = "";

    /// <summary>What the window needs besides the message.</summary>
    [Saved] public float frameHeight;

    private string shownMessage;

    protected override void OnLateFrame()
    {
        if (ReferenceEquals(shownMessage, message.Content)) return;
        string text = message.Content;
        int end = text.IndexOf("\n\n", StringComparison.Ordinal);
        if (end > 0 && text.IndexOf('\n') == end) (title.Content, message.Content) = (text[..end], text[(end + 2)..]);
        else if (text.EndsWith('?') && title.Content == plainTitle) MoveToTitle(text);
        shownMessage = message.Content;
        UITransform.Height = frameHeight + (shownMessage == "" ? 0 : message.PreferredHeight);
    }

    private void MoveToTitle(string text)
    {
        title.Content = text;
        if (!text.Contains('\n') && title.PreferredWidth <= title.UITransform.Rect.Width) message.Content = "";
        else title.Content = plainTitle;
    }
}
