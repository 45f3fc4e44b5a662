namespace Game;

/// <summary>Fixed sets of rewards that missions, levels and rankings give.</summary>
[Table]
public partial class RewardFixContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, int key, RewardType type, int id, int num, int param1 = 0, int param2 = 0, int param3 = 0);
}
