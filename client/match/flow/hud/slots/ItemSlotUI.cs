namespace Game;

/// <summary>The row of the inventory and the weapon.</summary>
public partial class ItemSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public ItemSlotItem[] slotItems = [];
    [Saved] public Image equipmentEmptyImage;
    [Saved] public EquipmentSlotItem equipmentSlot;
    [Saved] public AssetLoader loader;

    // How worn the weapon is: never shown
    [Saved] public SceneObject durabilityRoot;
    [Saved] public Image durabilityGauge;
    [Saved] public TextEx durabilityRemainCount;

    [Saved] public SceneObject selectSlot;

    public void Initialize() { }
    public void UpdateUI() { }
    public void UpdateSelectWeaponDurability() { }
    public UITransform GetSlotTransform(int slot) => slotItems[slot].rectTrans;
}
