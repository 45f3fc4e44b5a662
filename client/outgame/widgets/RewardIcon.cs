/*
 * Shows one reward of the page given to Initialize. Each UpdateItem asks that page for the icon
 * id, type and amount at xIndex, then leaves the loading to AwaitedRewardIcon.
 */
namespace Game;

/// <summary>A reward of a new level.</summary>
public sealed partial class RewardIcon : DynamicListItemBase
{
    [Saved] public ImageEx img_IconImg;
    [Saved] public TextEx txt_IconText;

    private UserLevelUp pageUserlevelUp;
    private readonly AwaitedRewardIcon icon = new();

    public void Initialize(UserLevelUp page) => pageUserlevelUp = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        UpdateImage();
    }

    public RewardType GetRewardType(int index) => pageUserlevelUp == null ? RewardType.Item : pageUserlevelUp.GetRewardType(index);

    private void UpdateImage()
    {
        // A negative id or a missing page gives 0. Load then only hides the image and returns
        // before it would use the null loader.
        int id = pageUserlevelUp == null ? 0 : int.Max(pageUserlevelUp.GetRewardIconID(xIndex), 0);
        var type = GetRewardType(xIndex);
        if (id > 0) txt_IconText.Content = type == RewardType.CharModel ? "" : "x" + pageUserlevelUp.GetRewardValue(xIndex);
        icon.Load(pageUserlevelUp == null ? null : pageUserlevelUp.loader, img_IconImg, type, id);
    }
}
