namespace Game;

/// <summary>The banner of a group of draws.</summary>
public sealed partial class GachaGroupItem : DynamicListItemBase
{
    [Saved] public ImageEx img_Banner;

    /// <summary>Opens the web page about the characters that come more often.</summary>
    [Saved] public ButtonEx btn_PickupAvatarButton;

    private AssetLoader loader;
    private GachaTop owner;

    /// <summary>The banner that is shown or on its way.</summary>
    private int bannerLastRequestID;

    public void Initialize(AssetLoader loader, GachaTop page)
    {
        this.loader = loader;
        owner = page;
        page.SetupTextComponents(Owner);
    }

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        var group = owner.GetGachaGroupFromIndex(index);
        img_Banner.Enabled = false;
        bannerLastRequestID = group.groupId;
        TextureUtility.LoadGachaBanner(loader, group.groupId, OnLoaded);
        btn_PickupAvatarButton.Owner.ActiveSelf = !string.IsNullOrEmpty(group.url);
        btn_PickupAvatarButton.clickEventID = index;
    }

    private void OnLoaded(ImageEx.SpriteData sprite, int id)
    {
        // The cell may show another group by now.
        if (this == null || id != bannerLastRequestID || sprite.sprite == null) return;
        img_Banner.spriteData = sprite;
        img_Banner.Enabled = true;
    }
}
