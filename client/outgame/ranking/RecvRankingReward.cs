namespace Game;

/// <summary>What the player has won in the ranking of the last week.</summary>
public sealed partial class RecvRankingReward : Page
{
    [Saved] public TextEx rank;
    [Saved] public RankingReward reward;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // If there are several, the last one counts.
        if (OutGameManager.instance?.recvRankingReward is { count: > 0 } received)
        {
            var won = received.datas[received.count - 1];
            rank.Content = GetString("Rank", won.ranking_class.ToString());
            reward.Show(won.rewards);
            OutGameManager.instance.ResetRecvRankingReward();
        }
        else reward.Owner.ActiveSelf = false;
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_RecvRewardRanking);
        base.OnPageStart();
    }
}
