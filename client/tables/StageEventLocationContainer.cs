namespace Game;

/// <summary>Where the global events of a stage happen. Nothing loads it yet.</summary>
[Table]
public partial class StageEventLocationContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        int key,
        int stage_id,
        GlobalEventParameterType eventType,
        float x_position,
        float y_position,
        float z_position,
        float x_rotation = 0,
        float y_rotation = 0,
        float z_rotation = 0);
}
