namespace Game;

/// <summary>The inventory of the player of this client and the items on the ground, as the server reports them.</summary>
public partial class ItemManager : ComponentSingleton<ItemManager>
{
    public Inventory inventory { get; } = new();
    public IEquipmentManager equipmentManager { get; private set; }

    /// <summary>What has left a slot since the HUD looked last; the HUD empties the list.</summary>
    public List<RemoveItemSlotData> removeItems { get; } = new();

    public EventSender itemUpdate { get; private set; }
    public EventSender capsuleUpdate { get; private set; }
    public EventSender itemUse { get; private set; }
    public EventSender<int, float> itemGaugeUpdate { get; private set; }

    public void UpdateItemNum(int slot, int itemId, int num, int useCount) { }
    public void UpdateCapsuleNum(int slot, int capsuleId, int num) { }
    public void OnUseCapsule(int slot) { }
    public void InitializeCapsuleSlots(List<IngameMsgPackGen.InventoryItem> items) { }
    public void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) { }

    public ItemSlot GetItem(int slot) => inventory.GetItem(slot);
    public CapsuleSlot GetCapsule(int slot) => inventory.GetCapsule(slot);
    public int GetInventoryCount() => inventory.ItemCount;
    public bool IsInventoryFull() => inventory.isFullSlot;

    public struct RemoveItemSlotData
    {
        public int slot;
        public int id;
    }
}
