namespace Game;

/// <summary>A slot of the inventory.</summary>
public partial class ItemSlotItem : SlotItemBase
{
    [Saved] public CanvasGroup canvasGroup;
    [Saved] public TextureSpriteList ingameSpliteList;

    private int slotIndex = -1;

    public UITransform rectTrans { get; private set; }

    public void Initialize(AssetLoader loader, int slotIndex) { }
    public void UpdateItem() { }

    /// <summary>Shows any item, not to be pressed.</summary>
    public void UpdateItem(int itemId) { }
}
