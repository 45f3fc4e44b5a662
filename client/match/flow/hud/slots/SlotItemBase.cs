namespace Game;

/// <summary>A slot of the HUD that shows one thing of the player's.</summary>
public partial class SlotItemBase : Component
{
    [Saved] public ButtonEx btn_ItemSlotItem;
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public SceneObject go_ItemName;
    [Saved] public TextEx txt_Name;

    /// <summary>What the item is worth for the raft.</summary>
    [Saved] public SceneObject go_Point;
    [Saved] public TextEx txt_GetPoint;

    /// <summary>Its colour says what the item is good for.</summary>
    [Saved] public Image img_forte;

    [Saved] public Image img_empty, img_frame;

    public bool isEmpty { get; protected set; }

    protected AssetLoader loader;
    protected int imgID;
    protected TextureSpriteList spriteList;

    public virtual void InitializeInternal(AssetLoader loader, TextureSpriteList spriteList)
    {
        this.loader = loader;
        this.spriteList = spriteList;
    }

    public virtual void EmptyUI() { }
    public virtual void SlotUI(int itemId, int num) { }
    protected virtual void SetupBGSprite(ItemContainer.Access item) { }
}
