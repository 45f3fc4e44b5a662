namespace Game;

/// <summary>Shows a picture only while a text beside it shows something.</summary>
public partial class TextCompanion : Component
{
    [Saved] public Text text;
    [Saved] public Graphic picture;

    protected override void OnLateFrame() => picture.Enabled = text.Enabled && text.Content != "";
}
