namespace Game;

/// <summary>
/// Outlines of the ground of one stage on which characters can walk: corners by outline, in their order round it: the shore, then pools. The room
/// server reads them; clients have the ground itself.
/// </summary>
[Table]
public partial class GroundLocationContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, int key, float x_position, float z_position);
}
