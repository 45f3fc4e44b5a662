/*
 * Declares the row that puts a territory, named by enemyFieldID, at a position in a stage; a
 * rotation left out of a row is zero.
 */
namespace Game;

/// <summary>Where the territories of one stage lie.</summary>
[Table]
public partial class EnemyLocationContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        int stage_id,
        int enemyFieldID,
        float x_position,
        float y_position,
        float z_position,
        float x_rotation = 0,
        float y_rotation = 0,
        float z_rotation = 0,
        int area_index = 0,
        int manual_generate_rate = 0);
}
