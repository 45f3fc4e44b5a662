namespace Game;

/// <summary>What crates drop. Only the room server reads it.</summary>
[Table]
public partial class ItemCrateContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, int key, int dropItemId, int dropItemNum, int dropRate);
}
