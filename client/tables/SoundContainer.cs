namespace Game;

/// <summary>The sounds of each sound group, which is also the name of their bundle.</summary>
[Table]
public partial class SoundContainer : NotValueKeyColumnContainerBase
{
    public record Row(string container_key, SOUND_ID key, [Ascii] string asset_name);
}
