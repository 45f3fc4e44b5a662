namespace Game;

/// <summary>A mark on a timeline. The page that plays the timeline plays this sound there.</summary>
public partial class PlaySEMaker : Marker
{
    [Saved] public SOUND_ID seID;

    public override int NotificationId => PropertyId.Of("method");
}
