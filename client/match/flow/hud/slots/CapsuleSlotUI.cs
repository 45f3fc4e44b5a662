/*
 * Passes set-up and refresh on to the capsule slots; a slot's position in the array becomes its
 * capsule index, so the order of slotItems matters.
 */
namespace Game;

/// <summary>The row of capsules.</summary>
public partial class CapsuleSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public CapsuleSlotItem[] slotItems = [];
    [Saved] public AssetLoader loader;

    public bool isLoadingIcon => Array.Exists(slotItems, slot => slot.isLoadingIcon);

    public void Initialize()
    {
        for (int i = 0; i < slotItems.Length; i++) slotItems[i].Initialize(loader, commonAtlas, i);
    }

    public void UpdateUI()
    {
        foreach (var slot in slotItems) slot.UpdateItem();
    }
}
