namespace Game;

/// <summary>Island missions: each builds or improves one object of the player's island once its conditions are met.</summary>
[Table]
public partial class RenovationMissionContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        int renovation_time,
        int reward_id,
        int required_id,                    // the mission that comes before; 0: none
        RenovationMissionType condition_1,
        int param_1,                        // how many it takes; 0: no such condition
        RenovationMissionType condition_2,
        int param_2,
        RenovationMissionType condition_3,
        int param_3,
        AreaItem obj_type,
        int obj_lv);
}
