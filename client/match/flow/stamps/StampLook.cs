namespace Game;

/// <summary>Gives a stamp's disc the colour of its text, which stands in one line, and a bubble the width that it needs.</summary>
public partial class StampLook : Component
{
    [Saved] public TextEx text;
    [Saved] public Graphic disc;

    /// <summary>Null for buttons, which are all of one width.</summary>
    [Saved] public UITransform bubble;

    /// <summary>The space beside the text.</summary>
    [Saved] public float room;

    private string shown;

    protected override void OnLateFrame()
    {
        disc.Color = text.Color;
        if (ReferenceEquals(text.Content, shown)) return;
        text.Content = shown = text.Content.Replace("\n", "");
        if (bubble != null) bubble.Width = text.PreferredWidth + room;
    }
}
