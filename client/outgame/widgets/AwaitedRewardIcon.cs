using SpriteData = Quoll.ImageEx.SpriteData;

namespace Game;

/// <summary>Shows the icon of a reward once it has loaded. Rows are reused, so the icon of an earlier reward may arrive late: it is ignored.</summary>
public sealed class AwaitedRewardIcon
{
    private RewardType type;

    public int id { get; set; }

    /// <summary>Hides the old icon at once. For 0 there is no new one.</summary>
    public void Load(AssetLoader loader, ImageEx image, RewardType type, int id)
    {
        (this.type, this.id) = (type, id);
        image.Enabled = false;
        if (id == 0) return;
        if (type == RewardType.CharModel) TextureUtility.LoadCharaFace(loader, id, Show);
        else TextureUtility.LoadIcon(loader, id, Show);

        void Show(SpriteData sprite, int loadedId)
        {
            // A character and an item can have the same id.
            if (image == null || sprite.sprite == null || this.id != loadedId || this.type != type) return;
            image.spriteData = sprite;
            image.Enabled = true;
        }
    }
}
