namespace Game;

/// <summary>How widely enemies see: the whole angle in degrees, centred on where they face.</summary>
[Table]
public partial class EnemyViewContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, float angle);
}
