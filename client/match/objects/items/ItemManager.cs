/*
 * Applies slot changes to one Inventory and announces them through two senders, one for items and
 * one for capsules. UpdateItemNum and UpdateCapsuleNum ignore a slot that doesn't exist, otherwise
 * change it and then invoke the sender, so listeners find the new state. OnCreate makes the
 * senders and the spare objects for the ground, so it has to run before these are used.
 */
namespace Game;

/// <summary>The inventory of the player of this client and the items on the ground, as the server reports them.</summary>
public partial class ItemManager : ComponentSingleton<ItemManager>
{
    public Inventory inventory { get; } = new();
    public IEquipmentManager equipmentManager { get; private set; }

    /// <summary>Items that have left a slot since the HUD looked last. The HUD empties the list.</summary>
    public List<RemoveItemSlotData> removeItems { get; } = new(Inventory.itemSlotMax);

    public EventSender itemUpdate { get; private set; }
    public EventSender capsuleUpdate { get; private set; }

    public void UpdateItemNum(int slot, int itemId, int num, int useCount)
    {
        var item = inventory.GetItem(slot);
        if (item is null) return;
        // Comes before Update, which overwrites the id. If slot 2 holds item 7 and num arrives as
        // 0, the entry is slot 2, id 7; a direct swap for another item adds none.
        if (!item.empty && num <= 0) removeItems.Add(new RemoveItemSlotData { slot = slot, id = item.id });
        // Also read from the old state: a stack that grows from 1 to 2 isn't new and stays silent.
        bool isNew = item.empty || item.id != itemId;
        item.Update(itemId, num, useCount);
        itemUpdate.Invoke();
        // A player who returns has had his things before.
        bool isReturn = UIManager.instance?.isLoadingScreenOpen == true;
        if (isNew && !item.empty && !isReturn) GameUtility.PlaySE2D(SOUND_ID.SE_GetItem);
    }

    public void UpdateCapsuleNum(int slot, int capsuleId, int num)
    {
        var capsule = inventory.GetCapsule(slot);
        if (capsule is null) return;
        capsule.Update(capsuleId, num);
        capsuleUpdate.Invoke();
    }

    public void OnUseCapsule(int slot)
    {
        var capsule = inventory.GetCapsule(slot);
        if (capsule is null) return;
        // The id stays, but a num of 0 is enough to make the slot empty.
        capsule.num = 0;
        capsuleUpdate.Invoke();
    }

    public void InitializeCapsuleSlots(List<IngameMsgPackGen.InventoryItem> items)
    {
        // Each listed capsule gets a num of 1, and capsuleUpdate isn't invoked here.
        foreach (var item in items) inventory.UpdateCapsule(item.slot_no, item.itemid);
    }

    public void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) => inventory.UpdateInventoryLimit(status.inventory_slot);

    public ItemSlot GetItem(int slot) => inventory.GetItem(slot);
    public CapsuleSlot GetCapsule(int slot) => inventory.GetCapsule(slot);
    public int GetInventoryCount() => inventory.ItemCount;
    public bool IsInventoryFull() => inventory.isFullSlot;

    protected override void OnCreate()
    {
        base.OnCreate();
        equipmentManager = new EquipmentManager();
        spareItems = new SpareObjects<int>(_transform);
        itemUpdate = EventSender.Create();
        capsuleUpdate = EventSender.Create();
    }

    protected override void OnRemove()
    {
        // Release takes its argument by ref, which a property can't supply, hence the locals.
        var (items, capsules) = (itemUpdate, capsuleUpdate);
        itemUpdate = capsuleUpdate = null;
        IEventSender.Release(ref items);
        IEventSender.Release(ref capsules);
        base.OnRemove();
    }

    public struct RemoveItemSlotData
    {
        public int slot;
        public int id;
    }
}
