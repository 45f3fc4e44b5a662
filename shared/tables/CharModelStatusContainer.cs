namespace Game;

/// <summary>What a specialty level is worth for each material, in ten-thousandths.</summary>
[Table]
public partial class CharModelStatusContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, int specialty_stone, int specialty_wood, int specialty_machine);
}
