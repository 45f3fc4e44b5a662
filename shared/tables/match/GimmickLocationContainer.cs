namespace Game;

/// <summary>Where the gimmicks of one stage stand: by gimmick, then by the location ids that the room server names.</summary>
[Table]
public partial class GimmickLocationContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        int key,
        int stage_id,
        float x_position,
        float y_position,
        float z_position,
        float x_rotation = 0,
        float y_rotation = 0,
        float z_rotation = 0);
}
