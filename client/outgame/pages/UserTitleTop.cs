using proto;

namespace Game;

/// <summary>Where the player chooses the title that others see. Leaving it keeps the choice.</summary>
public sealed partial class UserTitleTop : Page
{
    // Events
    public const string SetTitleEvent = "SetTitle", ToMissionEvent = HomeTop.ToMissionEvent;

    /// <summary>Stands in the list for no title.</summary>
    public const int REMOVE_USER_TITLE_ID = -2;

    [Saved] public DynamicList d_List;
    [Saved] public TextEx txt_Empty;

    /// <summary>Leads to the missions while a title waits there.</summary>
    [Saved] public SceneObject go_ToMissions;

    private int selectTitleID, firstTitleID;
    private EquatableValueList<int> list;
    private int[] missing = [];

    /// <summary>The player has done their missions, and has yet to collect them there.</summary>
    private readonly List<int> won = new();

    public override string sendBackKeyEventName => PageEvent.Back;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        selectTitleID = firstTitleID = UserManager.instance.userInfo is { titleid: not 0 } user ? user.titleid : REMOVE_USER_TITLE_ID;
        ShowTitles();
        return base.OnInitialize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        ShowTitles();
        return base.OnReturn(ev);
    }

    public override void ExecBackKey()
    {
        // The server notes that the player has seen his first titles.
        if (selectTitleID == firstTitleID && !UserManager.instance.IsTutorial(UserTutorialType.UserTitleSet)) base.ExecBackKey();
        else SendEvent(ToBackEvent);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case SetTitleEvent:
                selectTitleID = ev.id;
                d_List.UpdateAllItem(forceUpdateHideItem: false);
                break;
            case ToMissionEvent:
                ev.id = (int)MissionTop.Tab.Always; // those that bring titles
                break;
            case ToBackEvent:
                SendTitle();
                break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>A title that the player has; 0 beyond the last one.</summary>
    public int GetTitleID(int index) => list is not null && (uint)index < (uint)list.count ? list.datas[index] : 0;

    /// <summary>Behind those that he has stand the others; 0 for none.</summary>
    public int GetMissingTitleID(int index) => list is not null && (uint)(index - list.count) < (uint)missing.Length ? missing[index - list.count] : 0;

    /// <summary>How to come by a title.</summary>
    public string GetSource(int titleId) => won.IndexOf(titleId) >= 0 ? GetString("WON") : StringContainer.GetText("TitleSource", titleId);

    public bool IsSelect(int index) => GetTitleID(index) is not 0 and var id && id == selectTitleID;

    private void ShowTitles()
    {
        FindWon();
        go_ToMissions.ActiveSelf = won.count > 0;
        var titles = UserManager.instance.userTitle;
        int count = titles?.count ?? 0;
        txt_Empty.Enabled = count == 0;
        if (won.count > 0) txt_Empty.Content = GetString("FIRST_WON");
        d_List.Owner.ActiveSelf = count > 0;
        if (count == 0) return;
        list = new EquatableValueList<int>();
        list.Add(REMOVE_USER_TITLE_ID);
        for (int i = 0; i < count; i++) list.Add(titles.datas[i].titleid);
        list.Sort(default(Sort));
        missing = Array.FindAll(TitleContainer.instance.keys, id => list.IndexOf(id) < 0);
        d_List.Fill<UserTitleListItem>(list.count + missing.Length, item => item.Initialize(this));
    }

    private void FindWon()
    {
        won.Clear();
        var missions = UserManager.instance.mission;
        for (int i = 0; i < missions?.count; i++)
        {
            if (missions.datas[i] is not { state: MissionState.Clear } mission || MissionContainer.instance.Get(mission.missionid) is not { isValid: true } row) continue;
            var rewards = RewardFixContainer.instance.Get(row.reward_id);
            for (int k = 0; k < rewards.length; k++)
                if (new RewardFixContainer.Access(rewards, k) is { type: RewardType.Title } reward) won.Add(reward.id);
        }
    }

    private void SendTitle()
    {
        if (selectTitleID == REMOVE_USER_TITLE_ID) selectTitleID = 0;
        int sent = selectTitleID;
        Busy();
        SocialsvProtoGen.Send(new SetTitleSendData { titleid = sent }, _ =>
        {
            if (sent > 0 && UserManager.instance.IsTutorial(UserTutorialType.UserTitleSet))
                UserManager.instance.SendEndTutorial(UserTutorialType.UserTitleSet, _ => Unbusy());
            else Unbusy();
        }, Unbusy);
    }

    private struct Sort : System.Collections.Generic.IComparer<int>
    {
        public readonly int Compare(int l, int r) => l.CompareTo(r);
    }
}
