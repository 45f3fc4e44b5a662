namespace Game;

/// <summary>The look of a stamp: its text in one line, and a disc in the colour of the player who speaks, or whose name a button bears.</summary>
public partial class StampLook : Component
{
    [Saved] public StampObject stamp;
    [Saved] public TextEx text;
    [Saved] public Graphic disc;

    /// <summary>The first line of a bubble: who speaks. It is empty for the player of this client, and null for a button.</summary>
    [Saved] public TextEx speaker;

    /// <summary>In a bubble: follows the name of somebody who is accused.</summary>
    [Saved] public UITransform mark;

    /// <summary>As wide as the text needs.</summary>
    [Saved] public UITransform bubble;

    /// <summary>The space beside the text.</summary>
    [Saved] public float room;

    private const float gap = 6, oneLine = 44, twoLines = 60;

    private string shown;

    protected override void OnLateFrame()
    {
        var player = GetSpeaker();
        disc.Color = player is not null && player.controller != null ? player.controller.apparentColor : text.Color;
        var plate = player?.GetNamePlate();
        string name = plate != null ? plate.userName.Content : "";
        if (ReferenceEquals(text.Content, shown) && (speaker == null || speaker.Content == name)) return;
        text.Content = shown = text.Content.Replace("\n", "");
        bubble.Width = text.PreferredWidth + room;
        if (speaker == null) return;
        (speaker.Content, speaker.Color) = (name, disc.Color);
        if (mark.Owner.ActiveSelf) bubble.Width += mark.Width + gap;
        bubble.Width = float.Max(bubble.Width, speaker.PreferredWidth + room);
        bubble.Height = name == "" ? oneLine : twoLines;
    }

    private PlayerManager.PlayerInfo GetSpeaker() => stamp.stamp is { } said ? PlayerManager.instance?.GetPlayer(said.senderId) : null;
}
