namespace Game;

/// <summary>A row of a list with the icon of a reward.</summary>
public abstract class RewardElementBase : DynamicElementBase
{
    private readonly AwaitedRewardIcon icon = new();

    public void LoadIcon(AssetLoader loader, SplitAlphaImage image, RewardType type, int id) => icon.Load(loader, image, type, id);
}
