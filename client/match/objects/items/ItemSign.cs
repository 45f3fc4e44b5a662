namespace Game;

/// <summary>
/// Part of the sign over an item: the item's picture and name. Over a weapon it also shows the one that the player would put down for it.
/// </summary>
public partial class ItemSign : Component
{
    [Saved] public AssetLoader loader;
    [Saved] public SplitAlphaImage picture, ownPicture;

    /// <summary>The player's own weapon, and an arrow from there to the new one.</summary>
    [Saved] public SceneObject swap;

    [Saved] public TextEx label;

    /// <summary>Lies below the name, as wide as it needs.</summary>
    [Saved] public UITransform plate;

    private const float margin = 20;

    private int itemId, ownWeapon;

    public void SetUp(int itemId)
    {
        this.itemId = itemId;
        Load(picture, itemId);
        Show(0);
    }

    protected override void OnFrame()
    {
        int own = PlayerManager.isValid && PlayerManager.instance.selfPlayer?.chara is var player && player != null && player.WouldChangeWeapon(itemId) ? player.equipmentId : 0;
        if (own != ownWeapon) Show(own);
    }

    /// <param name="own">0 when the player puts nothing down.</param>
    private void Show(int own)
    {
        ownWeapon = own;
        string name = ItemContainer.instance.Get(itemId) is { isValid: true } item ? item.GetItemNameBySelfRole() : "";
        label.Content = own == 0 ? name : $"{ItemContainer.instance.Get(own).name} \u2192 {name}";
        plate.Size = plate.Size with { X = label.PreferredWidth + margin };
        swap.ActiveSelf = own != 0;
        if (own != 0) Load(ownPicture, own);
    }

    private void Load(SplitAlphaImage image, int id)
    {
        if (ItemContainer.instance.Get(id) is not { isValid: true } item) return;
        TextureUtility.LoadIcon(loader, item.iconID, (sprite, _) =>
        {
            if (image == null) return;
            image.spriteData = sprite;
            image.Enabled = true;
        });
    }
}
