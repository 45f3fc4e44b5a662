namespace Game;

/// <summary>The row of the inventory and the weapon.</summary>
public partial class ItemSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public ItemSlotItem[] slotItems = [];
    [Saved] public Image equipmentEmptyImage;
    [Saved] public EquipmentSlotItem equipmentSlot;
    [Saved] public AssetLoader loader;

    /// <summary>The left end of the first slot.</summary>
    [Saved] public float start;

    /// <summary>The parent of the item slots, the weapon slot and the craft button.</summary>
    [Saved] public UITransform row;

    /// <summary>An empty area left of the row. The row moves into it when there are more slots than usual.</summary>
    [Saved] public UITransform spare;

    private const int usualCount = 6;
    private const float size = 72, gap = 8, narrowGap = 4;

    /// <summary>Loads the icons of all items, so that the first one of a kind shows at once. Nothing waits for it.</summary>
    public void LoadIcons()
    {
        for (var item = ItemContainer.instance.GetTop(); item.isValid; item.Next())
            if (item.is_model) TextureUtility.LoadIcon(loader, item.iconID, callback: null);
    }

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
        const float room = usualCount * (size + gap) - gap;
        float step = float.Min(size + gap, (room + spare.Width + narrowGap) / int.Max(count, 1)), width = float.Min(size, step - narrowGap);
        row.AnchoredPosition = new Vector2(float.Min(room - (count - 1) * step - width, 0), 0);
        for (int i = 0; i < slotItems.Length; i++)
        {
            var place = slotItems[i].rectTrans;
            place.AnchoredPosition = place.AnchoredPosition with { X = start + width / 2 + i * step };
            place.LocalScale = new Vector3(width / size);
        }
    }

    public UITransform GetSlotTransform(int slot) => slotItems[slot].rectTrans;
}
