namespace Game;

/// <summary>A picture that is seen exactly while its text is.</summary>
public partial class TextCompanion : Component
{
    [Saved] public Text text;
    [Saved] public Graphic picture;

    protected override void OnLateFrame() => picture.Enabled = text.Enabled && text.Content != "";
}
