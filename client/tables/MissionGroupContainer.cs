namespace Game;

/// <summary>The groups of missions, by position. Nothing loads it yet.</summary>
[Table]
public partial class MissionGroupContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key);

    /// <summary>The row at a position, whatever its key is.</summary>
    public Access Get(int key) => new(this, key);
}
