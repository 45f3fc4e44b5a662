namespace Game;

/// <summary>The look of a stamp: its text in one line, and a disc in the colour of the player who speaks, or whose name a button bears.</summary>
public partial class StampLook : Component
{
    [Saved] public StampObject stamp;
    [Saved] public TextEx text;
    [Saved] public Graphic disc;

    /// <summary>As wide as the text needs.</summary>
    [Saved] public UITransform bubble;

    /// <summary>The space beside the text.</summary>
    [Saved] public float room;

    private string shown;

    protected override void OnLateFrame()
    {
        disc.Color = GetSpeaker() is { } speaker && speaker.controller != null ? speaker.controller.apparentColor : text.Color;
        if (ReferenceEquals(text.Content, shown)) return;
        text.Content = shown = text.Content.Replace("\n", "");
        bubble.Width = text.PreferredWidth + room;
    }

    private PlayerManager.PlayerInfo GetSpeaker() => stamp.stamp is { } said ? PlayerManager.instance?.GetPlayer(said.senderId) : null;
}
