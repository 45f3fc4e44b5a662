namespace Game;

/// <summary>The row of capsules.</summary>
public partial class CapsuleSlotUI : Component
{
    [Saved] public TextureSpriteList commonAtlas;
    [Saved] public CapsuleSlotItem[] slotItems = [];
    [Saved] public AssetLoader loader;

    public bool isLoadingIcon => Array.Exists(slotItems, slot => slot.isLoadingIcon);

    public void Initialize() { }
    public void UpdateUI() { }
}
