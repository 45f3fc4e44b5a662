/*
 * Runs the page of friends: it draws the current tab from cached lists and turns button events
 * into requests. A row's button sends its index, which OnEvent looks up in the current tab's list
 * to get the user id. FriendManager sends the request and comes back with fresh lists, which
 * OnFriendListUpdate stores and draws. The cache must exist before the first tab is set, because
 * setting a tab draws at once. Callbacks check first that the page still exists.
 */
using proto;

namespace Game;

/// <summary>The player's friends, the requests on their way to and from him, and a search for more.</summary>
public sealed partial class FriendManagement : Page, DynamicElements.IElementRefresh
{
    // Events
    public const string SearchUserEvent = "SearchUser", ToProfileCommentEvent = "ToProfileComment";

    // What the buttons of the rows send
    public const string APPROVE_FRIEND_REQUEST_EVENT_NAME = "ApproveFriendRequest";
    public const string DENY_FRIEND_REQUEST_EVENT_NAME = "DenyFriendRequest";
    public const string CANCEL_FRIEND_REQUEST_EVENT_NAME = "CancelFriendRequest";
    public const string FRIEND_REQUEST_EVENT_NAME = "FriendRequest";
    public const string DEFRIEND_EVENT_NAME = "Defriend";

    /// <summary>Also the order of the list's models.</summary>
    public enum Tab { FriendList, ReceiveFriendRequestList, SendFriendRequestList, SearchFriend }

    [Saved] public SwitcherGroup switcherGroup;
    [Saved] public DynamicElements dynamicElements;

    /// <summary>The controls of each tab; null for a tab without any.</summary>
    [Saved] public CanvasGroup[] tabContents = [];

    /// <summary>The name that is searched for.</summary>
    [Saved] public TextEx txt_SearchUserText;

    /// <summary>Stands in the place of an empty list.</summary>
    [Saved] public TextEx txt_Empty;

    /// <summary>How many requests wait for an answer.</summary>
    [Saved] public HomeTop.HomeBadge requestBadge;

    private Tab _currentTab;
    private CachedFriendList cachedFriendList;

    /// <summary>
    /// Setting it redraws the page even if the value stays the same. OnInitialize relies on this:
    /// FriendList is already the field's default, and the assignment still makes the first drawing.
    /// </summary>
    public Tab currentTab
    {
        get => _currentTab;
        set
        {
            _currentTab = value;
            OnTabChanged();
        }
    }

    private static FriendManager Friends => FriendManager.instance;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        FriendManager.Create();
        cachedFriendList = new CachedFriendList();
        dynamicElements.FitWidth();

        // After a refusal the lists stay empty.
        bool isAnswered = false;
        // Both callbacks set the flag, because the loop below has no time limit and ends only when
        // one of them has run.
        Friends.GetFriendList((friends, received, sent) =>
        {
            cachedFriendList.UpdateFriendList(friends, received, sent);
            isAnswered = true;
        }, () => isAnswered = true);
        while (!isAnswered) yield return null;
        currentTab = Tab.FriendList;
        yield return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case TabEvent:
                // The id is the tab's number, so 2 opens SendFriendRequestList. The setter draws
                // the cached lists at once, and Refetch draws again when the new ones arrive.
                currentTab = (Tab)ev.id;
                if (currentTab != Tab.SearchFriend) Refetch(); // others may have asked or answered meanwhile
                return true;
            case SearchUserEvent:
                Friends.SearchUser(txt_SearchUserText.Content, OnFound);
                return true;
        }
        // From here on the id is taken as a row of the current tab. If there is no such row, the
        // event goes to the base class, so the cases below always have a player.
        if (cachedFriendList.GetFriendInfo(currentTab, ev.id) is not { } player) return base.OnEvent(ev);
        switch (ev.name)
        {
            case FRIEND_REQUEST_EVENT_NAME:
                // On success the player first leaves the search results, then the three lists are
                // fetched again. After a refusal he stays among the results, and the lists are
                // fetched once the message is closed.
                Friends.SendFriendRequest(player.userid, OnFriendRequestComplete, _ => Refetch(), OnFriendListUpdate);
                return true;
            case APPROVE_FRIEND_REQUEST_EVENT_NAME:
                Friends.ApproveFriendRequest(player.userid, OnFriendListUpdate, Refetch);
                return true;
            case DENY_FRIEND_REQUEST_EVENT_NAME:
                Friends.DenyFriendRequest(player.userid, OnFriendListUpdate, Refetch);
                return true;
            case CANCEL_FRIEND_REQUEST_EVENT_NAME:
                Friends.CancelFriendRequest(player.userid, player.name, OnFriendListUpdate, Refetch);
                return true;
            case DEFRIEND_EVENT_NAME:
                Friends.SendDefriend(player.userid, player.name, OnFriendListUpdate, Refetch);
                break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>
    /// The cast needs every model of the list to derive from FriendListModelBase. Fill gets the
    /// tab's number as the model index, so a new tab needs a model at the same position.
    /// </summary>
    public void RefreshDynamicElement(DynamicElements list, int elementIndex, DynamicElementBase instance, ref DynamicElements.Element element) =>
        ((FriendListModelBase)instance).UpdateUI(elementIndex, cachedFriendList.GetFriendInfo(currentTab, elementIndex));

    private void OnTabChanged()
    {
        switcherGroup.activeSwitcherIndex = (int)currentTab;
        for (int i = 0; i < tabContents.Length; i++)
        {
            if (tabContents[i] == null) continue;
            bool isShown = i == (int)currentTab;
            // Hidden controls stay active and only turn transparent, so they must also stop
            // blocking raycasts, or they would catch clicks meant for the shown tab.
            tabContents[i].Alpha = isShown ? 1 : 0;
            tabContents[i].BlocksRaycasts = isShown;
        }
        UpdateDynamicElements();
        if (currentTab == Tab.SearchFriend) txt_SearchUserText.GetInParents<InputFieldEx>().Activate();
    }

    private void UpdateDynamicElements()
    {
        // The badge counts received requests whichever tab is open, so it has to be updated with
        // each drawing, not only on that tab.
        requestBadge.UpdateBadge(cachedFriendList.GetCount(Tab.ReceiveFriendRequestList));
        int count = cachedFriendList.GetCount(currentTab);
        dynamicElements.elementRefreshListener = this;
        dynamicElements.Fill(count, modelIndex: (int)currentTab);
        // An empty list has no element 0 to focus on.
        if (count > 0) dynamicElements.SetFocus(Vector2.Zero, 0);
        txt_Empty.Owner.ActiveSelf = count == 0;
        // The key contains the enum's name: SearchFriend looks up "EmptySearchFriend". Renaming a
        // tab means renaming its text as well.
        txt_Empty.Content = GetString("Empty" + currentTab);
    }

    // The answers may come when the page is closed already.

    private void Refetch() => Friends.GetFriendList(OnFriendListUpdate);

    private void OnFriendListUpdate(FriendInfo[] friends, FriendInfo[] received, FriendInfo[] sent)
    {
        if (this == null) return;
        cachedFriendList.UpdateFriendList(friends, received, sent);
        UpdateDynamicElements();
    }

    private void OnFriendRequestComplete(int userId)
    {
        if (this == null) return;
        cachedFriendList.RemoveSearchResultCahceByUserId(userId);
        UpdateDynamicElements();
    }

    private void OnFound(FriendInfo[] players)
    {
        if (this == null) return;
        cachedFriendList.UpdateSearchResult(players);
        // Results that arrive after a change of tab are still stored, and appear when the player
        // comes back to the search.
        if (currentTab != Tab.SearchFriend) return;
        OnTabChanged(); // he can write another name at once
        // Must follow OnTabChanged, which writes the tab's own text into the same label. It is
        // seen only when nothing was found, as the label is active only at a count of 0.
        if (txt_SearchUserText.Content != "") txt_Empty.Content = GetString("NotFound");
    }
}
