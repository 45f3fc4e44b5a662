namespace Game;

/// <summary>Asks in which order presents are listed. The event that opens it brings the present order, the one that closes it the new one.</summary>
public sealed partial class PresentBoxSort : Page
{
    // Events
    public const string SortTypeEvent = "SortType", SortContentEvent = "SortContent";

    public enum SortType { Asc, Desc }

    public enum SortContent { ReceiveLimit, GetDate }

    [Saved] public SwitcherGroup sortTypeGroup, sortContentGroup;

    /// <summary>The choice between the dates of a present. For the history a text in its place names the only date.</summary>
    [Saved] public SceneObject sortContentGroupGo, historySortContentGroupGo;

    /// <summary>Hidden for presents without a limit, which have only the date of their arrival.</summary>
    [Saved] public SceneObject receiveLimitGo;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        if (ev is { ints.count: 2 })
        {
            sortTypeGroup.activeSwitcherIndex = ev.GetInt(0);
            sortContentGroup.activeSwitcherIndex = ev.GetInt(1);
        }
        var tab = (PresentBox.Tab)(ev?.id ?? 0);
        sortContentGroupGo.ActiveSelf = tab != PresentBox.Tab.ReceiveHistory;
        historySortContentGroupGo.ActiveSelf = tab == PresentBox.Tab.ReceiveHistory;
        receiveLimitGo.ActiveSelf = tab == PresentBox.Tab.WithTimeLimitation;
        if (tab == PresentBox.Tab.LessTimeLimitation) sortContentGroup.activeSwitcherIndex = (int)SortContent.GetDate;
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == SortTypeEvent) sortTypeGroup.activeSwitcherIndex = ev.id;
        else if (ev.name == SortContentEvent) sortContentGroup.activeSwitcherIndex = ev.id;
        return base.OnEvent(ev);
    }

    public override void OnQuery(PageEvent ev)
    {
        if (ev.name == PageEvent.Ok)
        {
            ev.ints.Add(sortTypeGroup.activeSwitcherIndex);
            ev.ints.Add(sortContentGroup.activeSwitcherIndex);
        }
        base.OnQuery(ev);
    }
}
