/*
 * Declares the row that joins a skill's texts, icon and motion to its use_condition, cool_time and
 * efficacyid; only fx_name may be left out.
 */
namespace Game;

/// <summary>What a character can do beside fighting.</summary>
[Table]
public partial class SkillContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        string description,
        SkillType skill_type,
        int iconid,
        SkillUseCondition use_condition,
        bool is_useable_weakbot,
        [Ascii] string motion_name,
        int cool_time,
        int efficacyid,
        [Ascii] string fx_name = "");
}
