/*
 * Shows the equipped weapon in its slot and on the action button: UpdateItem chooses by the
 * equipment id, and ShowIcon passes the slot's sprite on to the button.
 */
namespace Game;

/// <summary>The weapon in the player's hand. Bare hands need no slot.</summary>
public partial class EquipmentSlotItem : SlotItemBase
{
    [Saved] public SceneObject removeWeaponButton;

    /// <summary>On the button that uses it.</summary>
    [Saved] public SplitAlphaImage img_Action;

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
        // Follows the slot's icon as it is now; if ShowIcon is called later, it turns the button's
        // picture on itself.
        img_Action.Enabled = img_Icon.Enabled;
    }

    protected override void ShowIcon(ImageEx.SpriteData sprite, int id)
    {
        base.ShowIcon(sprite, id);
        // Without a visible icon in the slot, the button keeps its picture as it was.
        if (img_Icon == null || !img_Icon.Enabled) return;
        img_Action.spriteData = sprite;
        img_Action.Enabled = true;
    }
}
