namespace Game;

/// <summary>The row of the inventory and the weapon.</summary>
public partial class ItemSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public ItemSlotItem[] slotItems = [];
    [Saved] public Image equipmentEmptyImage;
    [Saved] public EquipmentSlotItem equipmentSlot;
    [Saved] public AssetLoader loader;

    /// <summary>If there are more slots than this, they lie closer together.</summary>
    private const int roomyCount = 6;
    private const float size = 72, gap = 8, narrowSize = 64, narrowGap = 4;

    /// <summary>The place of the first slot, and the middle of a row with many slots.</summary>
    [Saved] public float start, middle;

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
        float step = isRoomy ? size + gap : narrowSize + narrowGap, first = isRoomy ? start + size / 2 : middle - (count - 1) * step / 2;
        for (int i = 0; i < slotItems.Length; i++)
        {
            var place = slotItems[i].rectTrans;
            place.AnchoredPosition = place.AnchoredPosition with { X = first + i * step };
            place.LocalScale = new Vector3(isRoomy ? 1 : narrowSize / size);
        }
    }

    public UITransform GetSlotTransform(int slot) => slotItems[slot].rectTrans;
}
