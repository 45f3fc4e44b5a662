namespace Game;

/// <summary>Weapons, by the item that is equipped.</summary>
[Table]
public partial class EquipmentContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        EquipmentType type,
        int model,
        AttackType motion,
        int atk,
        int atk_to_player,
        bool is_fire = false,               // fires bullets
        float bullet_speed = 0);
}
