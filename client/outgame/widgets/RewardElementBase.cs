namespace Game;

/// <summary>A row of a list with the icon of a reward.</summary>
public abstract class RewardElementBase : DynamicElementBase
{
    private readonly AwaitedRewardIcon icon = new();

    /// <summary>The icon that the row waits for.</summary>
    public int lastLoadIconID => icon.id;

    public void SetLoadIconID(int id) => icon.id = id;

    public void LoadIcon(AssetLoader loader, SplitAlphaImage image, RewardType type, int id) => icon.Load(loader, image, type, id);
}
