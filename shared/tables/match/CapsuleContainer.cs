namespace Game;

/// <summary>Capsules: power-ups that a player takes into a match.</summary>
[Table]
public partial class CapsuleContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        int iconid,
        string description,
        CapsuleType type,
        CapsuleEffectType effect_type,
        int efficacyid,
        [Ascii] string fx_name = "",
        bool is_apply_rot = false);         // its use is sent with the character's rotation
}
