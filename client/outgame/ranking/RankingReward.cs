using System.Globalization;

namespace Game;

/// <summary>What a class of the ranking wins: the plate of a title, or an icon with the amount.</summary>
public sealed partial class RankingReward : Component
{
    [Saved] public AssetLoader loader;
    [Saved] public UserTitle userTitle;
    [Saved] public SceneObject go_Amount;
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public TextEx txt_Amount;

    private readonly AwaitedRewardIcon awaited = new();

    public void Show(RewardType type, int id, int num)
    {
        bool isTitle = type == RewardType.Title && id > 0;
        userTitle.InitializeOtherPlayer(isTitle ? id : 0);
        int icon = isTitle ? 0 : TextureUtility.GetRewardIconID(id, type);
        go_Amount.ActiveSelf = icon > 0;
        if (icon == 0) return;
        txt_Amount.Content = num.ToString(CultureInfo.InvariantCulture);
        awaited.Load(loader, img_Icon, type, icon);
    }
}
