namespace Game;

/// <summary>The slot of a capsule. It is hidden once the capsule has been used.</summary>
public partial class CapsuleSlotItem : SlotItemBase
{
    private int slotIndex = -1;
    private bool hasKey;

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
        if (capsule is not { empty: false })
        {
            EmptyUI();
            return;
        }
        SlotUI(capsule.id, capsule.num);
        if (hasKey) return;
        // It keeps its key when the one before it has been used. If the player has come without one, the gift takes its key.
        hasKey = true;
        bool isFirst = slotIndex == 0 || ItemManager.instance.GetCapsule(0) is not { empty: false };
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
