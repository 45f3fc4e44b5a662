namespace Game;

/// <summary>A row of a list with the icon of a reward.</summary>
public abstract class RewardElementBase : DynamicElementBase
{
    // Icons have room around them. Characters' faces fill the same place.
    private const float FaceSize = 64f / 48;

    private readonly AwaitedRewardIcon icon = new();

    /// <summary>The icon that the row waits for.</summary>
    public int lastLoadIconID => icon.id;

    public void SetLoadIconID(int id) => icon.id = id;

    public void LoadIcon(AssetLoader loader, SplitAlphaImage image, RewardType type, int id)
    {
        image.Transform.LocalScale = new Vector3(type == RewardType.CharModel ? FaceSize : 1);
        icon.Load(loader, image, type, id);
    }
}
