namespace Game;

/// <summary>The weapon in the player's hand. Bare hands need no slot.</summary>
public partial class EquipmentSlotItem : SlotItemBase
{
    [Saved] public SceneObject removeWeaponButton;

    public void Initialize(AssetLoader loader, TextureSpriteList atlas)
    {
        InitializeInternal(loader, atlas);
        UpdateItem();
    }

    public void UpdateItem()
    {
        int id = ItemManager.instance.equipmentManager.equipmentId;
        if (id > 0) SlotUI(id, 1);
        else EmptyUI();
        img_frame.Enabled = false;
        Owner.ActiveSelf = removeWeaponButton.ActiveSelf = id > 0;
    }
}
