/*
 * Shows either the inventory item at the slot's own index or, through the overload with an id, a
 * given item that can't be pressed.
 */
namespace Game;

/// <summary>A slot of the inventory.</summary>
public partial class ItemSlotItem : SlotItemBase
{
    [Saved] public CanvasGroup canvasGroup;
    [Saved] public TextureSpriteList ingameSpliteList;

    /// <summary>
    /// Below zero until Initialize sets it; till then the refresh without an id does nothing.
    /// </summary>
    private int slotIndex = -1;

    public UITransform rectTrans => (UITransform)Transform;

    public void Initialize(AssetLoader loader, int slotIndex)
    {
        InitializeInternal(loader, ingameSpliteList);
        this.slotIndex = btn_ItemSlotItem.clickEventID = slotIndex;
        UpdateItem();
    }

    /// <summary>Slots beyond those that the player may fill don't show.</summary>
    public void UpdateItem()
    {
        if (slotIndex < 0 || PlayerManager.instance.selfPlayer is not { } player) return;
        // With an inventory_slot of 4, indexes 0 to 3 are looked up and 4 is hidden. An item whose
        // count is 0 keeps its slot visible, but empty and not to be pressed.
        var item = slotIndex < player.status.inventory_slot ? ItemManager.instance.GetItem(slotIndex) : null;
        Owner.ActiveSelf = item is not null;
        if (item is null) return;
        btn_ItemSlotItem.Interactable = item.num > 0;
        if (item.num <= 0) EmptyUI();
        else SlotUI(item.id, item.num);
    }

    /// <summary>Shows any item, not to be pressed.</summary>
    public void UpdateItem(int itemId)
    {
        Owner.ActiveSelf = true;
        SlotUI(itemId, 0);
        btn_ItemSlotItem.Interactable = false;
    }
}
