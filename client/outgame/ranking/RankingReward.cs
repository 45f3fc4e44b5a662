using cache;

namespace Game;

/// <summary>What a class of the ranking wins: the plate of a title, an icon with the amount, or both.</summary>
public sealed partial class RankingReward : Component
{
    [Saved] public AssetLoader loader;
    [Saved] public UserTitle userTitle;
    [Saved] public SceneObject go_Amount;
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public TextEx txt_Amount;

    private readonly AwaitedRewardIcon awaited = new();

    public void Show(params RewardCommon[] rewards)
    {
        var title = Array.Find(rewards, static reward => reward.type == RewardType.Title);
        userTitle.InitializeOtherPlayer(title?.id ?? 0);
        var thing = Array.Find(rewards, static reward => TextureUtility.GetRewardIconID(reward.id, reward.type) > 0);
        go_Amount.ActiveSelf = thing is not null;
        if (thing is null) return;
        txt_Amount.Content = "x" + thing.num;
        awaited.Load(loader, img_Icon, thing.type, TextureUtility.GetRewardIconID(thing.id, thing.type));
    }
}
