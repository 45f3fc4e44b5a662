using System.Globalization;

namespace Game;

/// <summary>A reward of a new level.</summary>
public sealed partial class RewardIcon : DynamicListItemBase
{
    [Saved] public ImageEx img_IconImg;
    [Saved] public TextEx txt_IconText;

    private UserLevelUp pageUserlevelUp;
    private int wantedIcon;

    public void Initialize(UserLevelUp page) => pageUserlevelUp = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        UpdateImage();
    }

    public RewardType GetRewardType(int index) => pageUserlevelUp == null ? RewardType.Item : pageUserlevelUp.GetRewardType(index);

    private void UpdateImage()
    {
        wantedIcon = pageUserlevelUp == null ? 0 : pageUserlevelUp.GetRewardIconID(xIndex);
        img_IconImg.Enabled = false;
        if (wantedIcon <= 0) return;
        if (GetRewardType(xIndex) == RewardType.CharModel)
        {
            txt_IconText.Content = "";
            TextureUtility.LoadCharaIcon(pageUserlevelUp.loader, wantedIcon, OnLoaded);
            return;
        }
        txt_IconText.Content = string.Create(CultureInfo.InvariantCulture, $"x{pageUserlevelUp.GetRewardValue(xIndex)}");
        TextureUtility.LoadIcon(pageUserlevelUp.loader, wantedIcon, OnLoaded);
    }

    private void OnLoaded(ImageEx.SpriteData sprite, int icon)
    {
        if (this == null || icon != wantedIcon || sprite.sprite == null) return;
        img_IconImg.spriteData = sprite;
        img_IconImg.Enabled = true;
    }
}
