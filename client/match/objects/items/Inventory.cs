/*
 * Keeps fixed arrays of slot objects, filled once by the constructor and then updated in place.
 * The arrays have their full length from the start; inventoryMax alone says how many item slots
 * count. Updates go through GetItem and GetCapsule, so an index out of range changes nothing.
 */
namespace Game;

/// <summary>What a player carries: items, a weapon, capsules.</summary>
public class Inventory
{
    public const int itemSlotMax = Limits.ItemSlots;
    public const int capsuleSlotMax = Limits.CapsuleSlots;

    public readonly ItemSlot[] itemSlots = new ItemSlot[itemSlotMax];
    public readonly ItemSlot weapon = new();
    public readonly CapsuleSlot[] capsuleSlots = new CapsuleSlot[capsuleSlotMax];

    /// <summary>The character, for bots.</summary>
    public int modelID;

    public Inventory()
    {
        for (int i = 0; i < itemSlotMax; i++) itemSlots[i] = new ItemSlot();
        for (int i = 0; i < capsuleSlotMax; i++) capsuleSlots[i] = new CapsuleSlot();
    }

    /// <summary>The number of item slots that the player may fill.</summary>
    public int inventoryMax { get; protected set; } = 3;

    public bool isFullSlot => ItemCount >= inventoryMax;
    public bool isEmptySlot => ItemCount == 0;

    public int ItemCount
    {
        get
        {
            int held = 0;
            // Slots at or past inventoryMax are left out, even if they hold something: with a
            // limit of 3, an item in slot 3 isn't counted.
            for (int i = 0; i < inventoryMax; i++)
                if (!itemSlots[i].empty) held++;
            return held;
        }
    }

    /// <summary>Null for a slot that doesn't exist.</summary>
    public ItemSlot GetItem(int slot) => (uint)slot < itemSlotMax ? itemSlots[slot] : null;
    public CapsuleSlot GetCapsule(int slot) => (uint)slot < capsuleSlotMax ? capsuleSlots[slot] : null;

    public void UpdateItem(int slot, int itemId, int num, int useCount) => GetItem(slot)?.Update(itemId, num, useCount);
    public void UpdateWeapon(int itemId, int num, int useCount) => weapon.Update(itemId, num, useCount);
    public void UpdateCapsule(int slot, int capsuleId) => GetCapsule(slot)?.Update(capsuleId, 1);
    /// <summary>
    /// The clamp keeps the loop in ItemCount inside the array. At a limit of 0 the inventory is
    /// both full and empty.
    /// </summary>
    public void UpdateInventoryLimit(int max) => inventoryMax = int.Clamp(max, 0, itemSlotMax);
}
