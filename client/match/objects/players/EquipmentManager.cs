namespace Game;

/// <summary>The weapon of this client's player, as the server has last reported it.</summary>
public class EquipmentManager : IEquipmentManager
{
    private Action<int> onEquipUpdate;

    public int equipmentId { get; private set; } = -1;

    public void SetEquipUpdateCallback(Action<int> onUpdate) => onEquipUpdate = onUpdate;

    public void UpdateEquipment(int id)
    {
        if (id == equipmentId) return;
        equipmentId = id;
        onEquipUpdate?.Invoke(id);
    }
}
