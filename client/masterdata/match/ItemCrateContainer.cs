namespace Game;

/// <summary>What crates drop. Nothing loads it yet.</summary>
[Table]
public partial class ItemCrateContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, int key, int dropItemId, int dropItemNum, int dropRate);
}
