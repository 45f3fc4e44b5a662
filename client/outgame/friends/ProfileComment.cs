namespace Game;

/// <summary>The text that others read beside the player's name.</summary>
public sealed partial class ProfileComment : Page
{
    // Events
    public const string SetCommentEvent = "SetComment";

    [Saved] public InputFieldEx inputField;

    /// <summary>Shows the field's text, and holds the text to send.</summary>
    [Saved] public TextEx txt_Comment;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        FriendManager.Create();
        inputField.CharacterLimit = Limits.UserComment;
        if (UserManager.instance.userInfo is { comment: { Length: > 0 } comment }) inputField.Text = comment;
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        inputField.Activate();
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == SetCommentEvent) FriendManager.instance.SendSetSelfComment(txt_Comment.Content, Close, null);
        return base.OnEvent(ev);
    }

    private void Close()
    {
        if (this != null) PostEvent(PageEvent.Back);
    }
}
