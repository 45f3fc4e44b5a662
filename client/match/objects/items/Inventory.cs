namespace Game;

/// <summary>What a player carries: items, a weapon, capsules.</summary>
public class Inventory
{
    public const int itemSlotMax = 8;
    public const int capsuleSlotMax = 2;

    public readonly ItemSlot[] itemSlots = new ItemSlot[itemSlotMax];
    public readonly ItemSlot weapon = new();
    public readonly CapsuleSlot[] capsuleSlots = new CapsuleSlot[capsuleSlotMax];

    /// <summary>The character, for bots.</summary>
    public int modelID;

    /// <summary>Only so many item slots count.</summary>
    public int inventoryMax = 3;

    public bool isFullSlot => default;
    public bool isEmptySlot => default;
    public int ItemCount => default;

    public ItemSlot GetItem(int slot) => null;
    public CapsuleSlot GetCapsule(int slot) => null;
    public void UpdateItem(int slot, int itemId, int num, int useCount) { }
    public void UpdateWeapon(int itemId, int num, int useCount) { }
    public void UpdateCapsule(int slot, int capsuleId) { }
    public void UpdateInventoryLimit(int max) { }
    public string ItemSlotToString() => null;
}
