namespace Game;

/// <summary>Every character model, playable or helping.</summary>
[Table]
public partial class CharModelContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        bool is_non_playable = false,       // not offered on the home screen
        bool is_help = false,
        Rarity rarity = Rarity.Normal,
        [Ascii] string asset_name = "",     // whole asset path of the model's template
        int override_icon_id = 0,           // icon of the character as a reward
        CharaModelType model_type = CharaModelType.Default,
        bool capture_need_light_A = false,  // lights of the portrait
        bool capture_need_light_B = false,
        bool capture_need_light_C = false,
        [Ascii] string capture_motion_name = "",
        AvatarJobType job_type = AvatarJobType.Normal,
        int inventory_slot = 0,
        int speed = 0,
        int specialty_stone = 0,            // levels, rows of the status table
        int specialty_wood = 0,
        int specialty_machine = 0,
        int kira_get_count = 0);            // how often it must be obtained to shine
}
