namespace Game;

/// <summary>The row of the inventory and the weapon.</summary>
public partial class ItemSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public ItemSlotItem[] slotItems = [];
    [Saved] public Image equipmentEmptyImage;
    [Saved] public EquipmentSlotItem equipmentSlot;
    [Saved] public AssetLoader loader;

    /// <summary>If there are more slots than this, they share the room of so many.</summary>
    private const int roomyCount = 6;
    private const float size = 72, gap = 8, narrowGap = 4;

    /// <summary>The left end of the first slot.</summary>
    [Saved] public float start;

    public void Initialize()
    {
        for (int i = 0; i < slotItems.Length; i++) slotItems[i].Initialize(loader, i);
        Arrange();
        equipmentSlot.Initialize(loader, commonAtlas);
        equipmentEmptyImage.Enabled = equipmentSlot.isEmpty;
    }

    public void UpdateUI()
    {
        foreach (var slot in slotItems) slot.UpdateItem();
        Arrange();
        equipmentSlot.UpdateItem();
        equipmentEmptyImage.Enabled = equipmentSlot.isEmpty;
    }

    private void Arrange()
    {
        int count = 0;
        foreach (var slot in slotItems) count += slot.Owner.ActiveSelf ? 1 : 0;
        bool isRoomy = count <= roomyCount;
        const float room = roomyCount * (size + gap) - gap;
        float step = isRoomy ? size + gap : (room + narrowGap) / count, width = isRoomy ? size : step - narrowGap;
        for (int i = 0; i < slotItems.Length; i++)
        {
            var place = slotItems[i].rectTrans;
            place.AnchoredPosition = place.AnchoredPosition with { X = start + width / 2 + i * step };
            place.LocalScale = new Vector3(width / size);
        }
    }

    public UITransform GetSlotTransform(int slot) => slotItems[slot].rectTrans;
}
