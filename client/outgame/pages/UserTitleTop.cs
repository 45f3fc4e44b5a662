/*
 * Lists the player's titles together with an entry for none and marks the chosen one.
 * SetTitleEvent changes only selectTitleID and redraws the rows, which can ask GetTitleID and
 * IsSelect by index. The server hears of the choice when the player goes back.
 * REMOVE_USER_TITLE_ID stands for no title on the page, while the user data and the request use 0.
 */
using proto;

namespace Game;

/// <summary>Where the player chooses the title that others see. Going back keeps the choice.</summary>
public sealed partial class UserTitleTop : Page
{
    // Events
    public const string SetTitleEvent = "SetTitle";

    /// <summary>Stands in the list for no title.</summary>
    public const int REMOVE_USER_TITLE_ID = -2;

    [Saved] public DynamicList d_List;
    [Saved] public TextEx txt_Empty;

    private int selectTitleID;
    private EquatableValueList<int> list;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        selectTitleID = UserManager.instance.userInfo is { titleid: not 0 } user ? user.titleid : REMOVE_USER_TITLE_ID;
        var titles = UserManager.instance.userTitle;
        int count = titles?.count ?? 0;
        txt_Empty.Owner.ActiveSelf = count == 0;
        d_List.Owner.ActiveSelf = count > 0;
        if (count > 0)
        {
            list = new EquatableValueList<int>();
            list.Add(REMOVE_USER_TITLE_ID);
            for (int i = 0; i < count; i++) list.Add(titles.datas[i].titleid);
            // Ascending, so -2 comes before the positive title ids.
            list.Sort(default(Sort));
            d_List.Fill<UserTitleListItem>(list.count, item => item.Initialize(this));
        }
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case SetTitleEvent:
                selectTitleID = ev.id;
                d_List.UpdateAllItem(forceUpdateHideItem: false);
                break;
            case ToBackEvent:
                SendTitle();
                break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>0 beyond the ends of the list.</summary>
    public int GetTitleID(int index) => list is not null && (uint)index < (uint)list.count ? list.datas[index] : 0;

    /// <summary>
    /// A row beyond the end has id 0, which never counts as chosen.
    /// </summary>
    public bool IsSelect(int index) => GetTitleID(index) is not 0 and var id && id == selectTitleID;

    private void SendTitle()
    {
        if (selectTitleID == REMOVE_USER_TITLE_ID) selectTitleID = 0;
        // Kept for the callback, which runs later and needs the id that was sent.
        int sent = selectTitleID;
        Busy();
        SocialsvProtoGen.Send(new SetTitleSendData { titleid = sent }, _ =>
        {
            // Only a real title ends the tutorial step. Busy then lasts until that second request
            // is answered; the other paths lift it at once.
            if (sent > 0 && UserManager.instance.IsTutorial(UserTutorialType.UserTitleSet))
                UserManager.instance.SendEndTutorial(UserTutorialType.UserTitleSet, _ => Unbusy());
            else Unbusy();
        }, Unbusy);
    }

    private struct Sort : System.Collections.Generic.IComparer<int>
    {
        public readonly int Compare(int l, int r) => l - r;
    }
}
