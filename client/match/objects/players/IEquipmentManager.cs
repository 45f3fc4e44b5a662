namespace Game;

/// <summary>Knows the weapon that the player of this client holds.</summary>
public interface IEquipmentManager
{
    int equipmentId { get; }
    void UpdateEquipment(int id);
    void SetEquipUpdateCallback(Action<int> onUpdate);
}
