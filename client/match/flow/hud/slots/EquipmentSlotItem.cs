namespace Game;

/// <summary>The weapon in the player's hand.</summary>
public partial class EquipmentSlotItem : SlotItemBase
{
    [Saved] public SceneObject removeWeaponButton;

    public void Initialize(AssetLoader loader, TextureSpriteList atlas) { }
    public void UpdateItem() { }
}
