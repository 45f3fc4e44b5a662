namespace Game;

/// <summary>A row that shows a reward: its icon, its name and how many there are.</summary>
public sealed partial class RewardListIconItem : RewardElementBase
{
    [Saved] public SplitAlphaImage img_ItemImage;
    [Saved] public TextEx txt_ItemName, txt_NumText;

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

    public void UpdateUI<T>(int index, IData data, T resolver) where T : IResolver
    {
        txt_ItemName.Content = data.rewardText;
        txt_NumText.Content = data.rewardNum < 2 ? "" : "x" + data.rewardNum;
        resolver.SetSpriteData(data, this, img_ItemImage, 0);
    }
}
