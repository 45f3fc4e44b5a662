/*
 * Shows one player of the ranking in a list row. The page hands itself over through Initialize,
 * and UpdateItem then asks it for the player at the row's index and picks a look by rank.
 */
namespace Game;

/// <summary>One of the best hundred.</summary>
public sealed partial class RankingItem : DynamicListItemBase
{
    /// <summary>
    /// Both the last rank with a look of its own and the index of the look shared by the rest.
    /// </summary>
    private const int leaves = 3;

    [Saved] public TextEx txt_UserName, txt_PointValue;
    [Saved] public UserTitle com_UserTitle;

    /// <summary>The looks of the first three places, and of all others.</summary>
    [Saved] public RankUI[] com_RankUI = [];

    /// <summary>The laurel.</summary>
    [Saved] public ImageEx img_Leaf;

    private RankingTop page;

    public void Initialize(RankingTop page) => this.page = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        var player = page == null ? null : page.GetRankingUserInfo(index);
        // An index without a player hides the whole row.
        Owner.ActiveSelf = player is not null;
        if (player is null) return;
        txt_UserName.Content = player.name;
        com_UserTitle.InitializeOtherPlayer(player.titleid);
        txt_PointValue.Content = player.point.ToString();
        int look = GetRankUIIndex(player.rank);
        for (int i = 0; i < com_RankUI.Length; i++) com_RankUI[i].root.ActiveSelf = i == look;
        com_RankUI[look].rankValue.Content = player.rank.ToString();
        img_Leaf.Enabled = IsShowLeafImg(player.rank);
    }

    /// <summary>
    /// Ranks 1 to 3 give 0 to 2, and rank 4 or 0 gives 3, so com_RankUI needs at least four
    /// entries.
    /// </summary>
    public int GetRankUIIndex(int rank) => IsShowLeafImg(rank) ? rank - 1 : leaves;

    public bool IsShowLeafImg(int rank) => rank is > 0 and <= leaves;

    [Saved]
    public partial class RankUI
    {
        public SceneObject root;
        public TextEx rankValue;
    }
}
