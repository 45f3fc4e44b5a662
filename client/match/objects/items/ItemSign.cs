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

    // From the middle of the sign to the far side of the player's own weapon
    private const float swapReach = 94;

    /// <summary>From the middle of the sign to its sides.</summary>
    public float reach => float.Max(plate.Width / 2, swap.ActiveSelf ? swapReach : 0) * Transform.LocalScale.X;

    private int itemId, heldWeapon;

    public void SetUp(int itemId)
    {
        this.itemId = itemId;
        heldWeapon = 0;
        Load(picture, itemId);
        Show(0);
    }

    /// <summary>In a small window, where the HUD's letters are larger too, the name could not be read.</summary>
    protected override void OnEnabled()
    {
        if (UIManager.isValid) Transform.LocalScale = new Vector3(float.Max(UIManager.instance.canvasSize.X / Screen.Width, 1));
    }

    protected override void OnFrame()
    {
        var player = PlayerManager.isValid ? PlayerManager.instance.selfPlayer?.chara : null;
        int held = player != null ? player.equipmentId : 0;
        if (held == heldWeapon) return;
        heldWeapon = held;
        Show(player != null && player.WouldChangeWeapon(itemId) ? held : 0);
    }

    /// <param name="own">0 when the player puts nothing down.</param>
    private void Show(int own)
    {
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
