using cache;

namespace Game;

/// <summary>A reward with its icon, its name and how many there are, in a window that has its rows ready.</summary>
public sealed partial class RewardRow : Component
{
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public TextEx txt_Name;

    private readonly AwaitedRewardIcon icon = new();

    public void Show(AssetLoader loader, RewardCommon reward)
    {
        txt_Name.Content = GameUtility.GetRewardName(reward.type, reward.id, reward.num);
        icon.Load(loader, img_Icon, reward.type, TextureUtility.GetRewardIconID(reward.id, reward.type));
    }
}
