namespace Game;

/// <summary>The jobs of the characters and the weapon types they are good at.</summary>
[Table]
public partial class AvatarJobContainer : IntKeyColumnContainerBase
{
    public record Row(
        AvatarJobType container_key,
        string name,
        string descript,
        float param1 = 0,
        EquipmentType equipType1 = EquipmentType.None,
        EquipmentType equipType2 = EquipmentType.None,
        EquipmentType equipType3 = EquipmentType.None);
}
