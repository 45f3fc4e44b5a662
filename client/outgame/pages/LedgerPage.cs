namespace Game;

/// <summary>A window over the home screen that tells where a currency comes from. Its buttons do what those of the home screen do.</summary>
public abstract partial class LedgerPage : Page
{
    /// <summary>What only players who have bought gems get to see.</summary>
    [Saved] public SceneObject go_Bought;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        go_Bought.ActiveSelf = UserManager.instance.payPoint is { paid_point: > 0 };
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name is not (HomeTop.RankMatchEvent or HomeTop.ToMissionEvent or HomeTop.ToMyIslandEvent or HomeTop.ToRankingEvent)) return base.OnEvent(ev);
        hierarchyData.context.PlayAutoEvents([new AutoEventData { eventName = PageEvent.Back }, new AutoEventData { eventName = ev.name }]);
        return true;
    }
}
