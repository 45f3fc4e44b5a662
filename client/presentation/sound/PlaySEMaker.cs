namespace Game;

/// <summary>A moment of a timeline at which the page that shows it plays a sound.</summary>
public partial class PlaySEMaker : Marker
{
    [Saved] public TZKSoundManager.SOUND_ID seID;

    public override int NotificationId => PropertyId.Of("method");
}
