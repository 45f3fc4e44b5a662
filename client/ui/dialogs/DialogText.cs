namespace Game;

/// <summary>
/// Keeps a dialog's title and message in shape: without a title the message has the middle to itself, and a long one makes
/// the window higher.
/// </summary>
public partial class DialogText : UIComponent
{
    [Saved] public Text title, message;

    /// <summary>Distances of the message from the window's edges. Without a title it may begin higher up.</summary>
    [Saved] public float top, topAlone, side, bottom;

    /// <summary>The window is at least as high as it was drawn.</summary>
    [Saved] public float leastHeight;

    private string shownTitle, shownMessage;

    protected override void OnLateFrame()
    {
        if (ReferenceEquals(shownTitle, title.Content) && ReferenceEquals(shownMessage, message.Content)) return;
        (shownTitle, shownMessage) = (title.Content, message.Content);
        bool isAlone = shownTitle == "";
        float from = isAlone ? topAlone : top;
        message.UITransform.Fill(side, bottom, side, from);
        message.Alignment = isAlone ? TextAnchor.MiddleCenter : TextAnchor.UpperCenter;
        UITransform.Height = float.Max(leastHeight, from + bottom + message.PreferredHeight);
    }
}
