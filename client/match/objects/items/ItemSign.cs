namespace Game;

/// <summary>The picture of an item, on the sign over it.</summary>
public partial class ItemSign : Component
{
    [Saved] public AssetLoader loader;
    [Saved] public SplitAlphaImage picture;

    public void SetUp(int itemId)
    {
        if (ItemContainer.instance.Get(itemId) is not { isValid: true } item) return;
        TextureUtility.LoadIcon(loader, item.iconID, (sprite, _) =>
        {
            if (picture == null) return;
            picture.spriteData = sprite;
            picture.Enabled = true;
        });
    }
}
