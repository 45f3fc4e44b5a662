namespace Game;

/// <summary>Daily, weekly and standing missions.</summary>
[Table]
public partial class MissionContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        MissionCycle cycle,
        string name,
        MissionClearType mission_clear_type,
        [Ascii] string clear_param2 = "",   // ad missions: the placement that clears them; count missions: the MissionCountType
        int clear_count1 = 0,               // count missions: how many it takes
        int reward_id = 0);
}
