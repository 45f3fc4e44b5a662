namespace Game;

/// <summary>The experience that each user level takes, in all, and what reaching it gives.</summary>
[Table]
public partial class UserLevelContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, long need_total_exp, int reward = 0);
}
