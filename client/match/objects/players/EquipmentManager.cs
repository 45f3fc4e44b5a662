namespace Game;

/// <summary>The weapon that the player of this client holds, as the server told it last.</summary>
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
