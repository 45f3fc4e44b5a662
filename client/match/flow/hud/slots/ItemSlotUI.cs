namespace Game;

/// <summary>The row of the inventory and the weapon.</summary>
public partial class ItemSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public ItemSlotItem[] slotItems = [];
    [Saved] public Image equipmentEmptyImage;
    [Saved] public EquipmentSlotItem equipmentSlot;
    [Saved] public AssetLoader loader;

    public void Initialize()
    {
        for (int i = 0; i < slotItems.Length; i++) slotItems[i].Initialize(loader, i);
        equipmentSlot.Initialize(loader, commonAtlas);
        equipmentEmptyImage.Enabled = equipmentSlot.isEmpty;
    }

    public void UpdateUI()
    {
        foreach (var slot in slotItems) slot.UpdateItem();
        equipmentSlot.UpdateItem();
        equipmentEmptyImage.Enabled = equipmentSlot.isEmpty;
    }

    public UITransform GetSlotTransform(int slot) => slotItems[slot].rectTrans;
}
