namespace Game;

/// <summary>The name of a key in the list of all keys, whether or not the player has used the keyboard yet.</summary>
public sealed partial class KeyName : KeySign
{
    protected override bool isSeen => true;
}
