namespace Game;

/// <summary>Gives a button, toggle or dropdown a click sound of its own.</summary>
public partial class PlayClickSeName : Component
{
    [Saved] public TZKSoundManager.SOUND_ID seLabel;
}
