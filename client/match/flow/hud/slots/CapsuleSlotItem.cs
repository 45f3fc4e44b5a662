namespace Game;

/// <summary>The slot of a capsule. It is hidden once the capsule has been used.</summary>
public partial class CapsuleSlotItem : SlotItemBase
{
    private int slotIndex = -1;

    public bool isLoadingIcon { get; private set; }

    public void Initialize(AssetLoader loader, TextureSpriteList atlas, int slotIndex)
    {
        InitializeInternal(loader, atlas);
        this.slotIndex = btn_ItemSlotItem.clickEventID = slotIndex;
        UpdateItem();
    }

    public void UpdateItem()
    {
        if (slotIndex < 0) return;
        var capsule = ItemManager.instance.GetCapsule(slotIndex);
        Owner.ActiveSelf = capsule is { empty: false };
        if (capsule is { empty: false }) SlotUI(capsule.id, capsule.num);
        else EmptyUI();
        // A used capsule keeps its slot and its key. If the player has come without one, the gift takes its key.
        bool isFirst = slotIndex == 0 || ItemManager.instance.GetCapsule(0).id <= 0;
        btn_ItemSlotItem.Get<ActionKey>().SetAction(isFirst ? MatchAction.Capsule1 : MatchAction.Capsule2);
    }

    public override void EmptyUI()
    {
        isEmpty = true;
        imgID = 0;
        img_Icon.Enabled = false;
    }

    public override void SlotUI(int capsuleId, int num)
    {
        if (CapsuleContainer.instance.Get(capsuleId) is not { isValid: true } capsule)
        {
            EmptyUI();
            return;
        }
        isEmpty = false;
        if (!SetIcon(capsule.iconid)) return;
        isLoadingIcon = true;
        TextureUtility.LoadCapsuleIcon(loader, capsule.iconid, (sprite, id) =>
        {
            ShowIcon(sprite, id);
            isLoadingIcon = false;
        });
    }
}
