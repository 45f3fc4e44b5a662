namespace Game;

/// <summary>A capsule that the player can use.</summary>
public partial class CapsuleSlotItem : SlotItemBase
{
    private int slotIndex = -1;

    public bool isLoadingIcon { get; private set; }

    public void Initialize(AssetLoader loader, TextureSpriteList atlas, int slotIndex) { }
    public void UpdateItem() { }
    public override void EmptyUI() { }
    public override void SlotUI(int capsuleId, int num) { }
}
