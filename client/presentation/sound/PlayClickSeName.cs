namespace Game;

/// <summary>The click sound of a button, toggle or dropdown, in place of the usual one.</summary>
public partial class PlayClickSeName : Component
{
    [Saved] public SOUND_ID seLabel;
}
