namespace Game;

/// <summary>Mission ids by their position. Nothing loads it yet.</summary>
[Table]
public partial class Mission : IntKeyColumnContainerBase
{
    public record Row(int container_key, int missionid);

    /// <summary>The row at a position, whatever its key is.</summary>
    public Access Get(int key) => new(this, key);
}
