/*
 * Declares the row that puts one facility at a position in a stage; rotation left out is zero, and
 * start_player_nums left out is null.
 */
namespace Game;

/// <summary>Where the facilities of one stage stand.</summary>
[Table]
public partial class FacilityLocationContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        int key,
        int stage_id,
        int id_index,
        float x_position,
        float y_position,
        float z_position,
        float x_rotation = 0,
        float y_rotation = 0,
        float z_rotation = 0,
        [Repeat(4)] int[] start_player_nums = null);
}
