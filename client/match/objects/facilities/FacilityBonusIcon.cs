namespace Game;

/// <summary>Shows one material that adds more points at the moment.</summary>
public partial class FacilityBonusIcon : Component
{
    [Saved] public SplitAlphaImage img_ItemIcon;

    private int imgID = -1;

    public void Initialize(AssetLoader loader, int iconId, int rate)
    {
        if (iconId == imgID) return;
        imgID = iconId;
        img_ItemIcon.Enabled = false;
        TextureUtility.LoadIcon(loader, iconId, Show);
    }

    // The icon of an earlier item may still arrive.
    private void Show(ImageEx.SpriteData sprite, int id)
    {
        if (img_ItemIcon == null || id != imgID || sprite.sprite == null) return;
        img_ItemIcon.spriteData = sprite;
        img_ItemIcon.Enabled = true;
    }
}
