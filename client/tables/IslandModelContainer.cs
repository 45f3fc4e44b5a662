namespace Game;

/// <summary>
/// The models of the player's island, one for each level of each building. The key is the building's <see cref="AreaItem"/>
/// plus the level.
/// </summary>
[Table]
public partial class IslandModelContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, string name, [Ascii] string assetName, int areaIndex);
}
