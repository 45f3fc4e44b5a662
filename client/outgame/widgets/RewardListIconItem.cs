namespace Game;

/// <summary>A row that shows a reward: its icon, its name and how many there are.</summary>
public sealed partial class RewardListIconItem : DynamicElementBase
{
    [Saved] public SplitAlphaImage img_ItemImage;
    [Saved] public TextEx txt_ItemName, txt_NumText;

    /// <summary>The icon that the row waits for. Rows are used again: one asked for earlier may still arrive.</summary>
    public int lastLoadIconID { get; private set; }

    public interface IData
    {
        RewardType rewardType { get; }
        int rewardId { get; }
        int rewardNum { get; }
        string rewardText { get; }
    }

    public interface IResolver
    {
        /// <summary>Loads the icon of a reward into a row's image. An override of 0 stands for the reward's own icon.</summary>
        void SetSpriteData(IData data, RewardListIconItem element, SplitAlphaImage image, int overrideIconId);
    }

    public void SetLoadIconID(int id) => lastLoadIconID = id;

    public void UpdateUI<T>(int index, IData data, T resolver) where T : IResolver
    {
        txt_ItemName.Content = data.rewardText;
        txt_NumText.Content = data.rewardNum < 2 ? "" : $"x{data.rewardNum}";
        resolver.SetSpriteData(data, this, img_ItemImage, 0);
    }
}
