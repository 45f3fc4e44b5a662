namespace Game;

/// <summary>A row that shows a title that the player has won.</summary>
public sealed partial class RewardListTitleItem : DynamicElementBase
{
    [Saved] public TextEx txt_ItemName;
    [Saved] public UserTitle userTitle;

    public interface IData
    {
        int titleId { get; }
        string rewardText { get; }
    }

    public void UpdateUI<T>(int index, T data) where T : IData
    {
        txt_ItemName.Content = data.rewardText;
        userTitle.InitializeOtherPlayer(data.titleId);
    }
}
