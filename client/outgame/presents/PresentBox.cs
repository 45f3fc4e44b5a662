/*
 * Fetches the two present lists and the history one after the other, then shows the one that
 * belongs to the active tab. PresentList holds the data and does the requests; ShowPresents sorts
 * it and sets the row count, and RefreshDynamicElement fills a single row. Receiving runs from the
 * button events through CanReceive to OnPresentReceive, which raises the confirm event with the
 * rewards. SyncPresentList loads the data again once the player returns from PresentRewardConfirm.
 * The active tab is kept only in switcherGroup, so its index has to be set before the list is
 * shown.
 */
using proto;

namespace Game;

/// <summary>What the servers have sent the player: presents that run out, those that don't, and what he has received.</summary>
public sealed partial class PresentBox : Page, DynamicElements.IElementRefresh
{
    // Events
    public const string ToSortEvent = "ToSort", ToConfirmEvent = "ToConfirm";

    /// <summary>
    /// The numbers are the switcher indexes, so the order must match the switchers, and the first
    /// two also match badges. The names become part of text keys in UpdateElementList.
    /// </summary>
    public enum Tab { WithTimeLimitation, LessTimeLimitation, ReceiveHistory }

    [Saved] public SwitcherGroup switcherGroup;
    [Saved] public DynamicElements dynamicElements;

    /// <summary>Covers the button with the look of a disabled one while there is nothing to receive, and takes the press for it otherwise.</summary>
    [Saved] public CanvasGroup getAllGroup;

    /// <summary>Stand in the place of an empty list.</summary>
    [Saved] public CanvasGroup nothingTextCanvesGroup;
    [Saved] public TextEx nothingText;

    /// <summary>On the tabs of what can be received.</summary>
    [Saved] public PresentBadge[] badges = [];

    private PresentItemResolver presentItemResolver;
    private PresentBoxSort.SortType sortType = PresentBoxSort.SortType.Desc;
    private PresentBoxSort.SortContent sortContent = PresentBoxSort.SortContent.GetDate;
    private List<long> idTemporary;

    public Tab currentTab => (Tab)switcherGroup.activeSwitcherIndex;

    private static PresentList Presents => PresentList.instance;

    /// <summary>By the clock of this device, the list may be old.</summary>
    public static bool IsExpired(PresentInfo present) => DateTime.UtcNow > PresentList.utcDateTime.AddSeconds(present.limit_tm);

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        PresentList.Create();
        // The loader is a field of a struct that is handed to the rows, so it has to be in place
        // before the list is filled.
        presentItemResolver.loader = Add<AssetLoader>();
        idTemporary = new List<long>();
        yield return Fetch(static done => Presents.SendGetListRequest(true, done));
        yield return Fetch(static done => Presents.SendGetListRequest(false, done));
        yield return Fetch(Presents.SendGetPresentHistory);

        PresentBoxElement.dateFormat = GetString("DATE_FORMAT");
        dynamicElements.elementModels = [GetTemplate(nameof(PresentBoxElement)).Get<PresentBoxElement>()];
        dynamicElements.FitWidth();
        dynamicElements.elementRefreshListener = this;
        // Presents with a limit are rare. If there are none, their empty tab would hide the others.
        if (Presents is { withLimitationPresentCount: 0, lessLimitationPresentCount: > 0 }) switcherGroup.activeSwitcherIndex = (int)Tab.LessTimeLimitation;
        ShowPresents();
        UpdateBadges();
        yield return base.OnInitialize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        if (ev is { page: nameof(PresentBoxSort), ints.count: 2 })
        {
            var (type, content) = ((PresentBoxSort.SortType)ev.GetInt(0), (PresentBoxSort.SortContent)ev.GetInt(1));
            if ((type, content) != (sortType, sortContent))
            {
                (sortType, sortContent) = (type, content);
                // Only the shown list is sorted here; the others get the new order when ChangeTab
                // calls ShowPresents. The number of rows stays the same, so redrawing them is
                // enough.
                Presents.Sort(currentTab, sortType, sortContent);
                dynamicElements.RefreshAllInstance();
            }
        }
        else if (ev?.page == "PresentRewardConfirm") yield return SyncPresentList();
        yield return base.OnReturn(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case TabEvent:
                ChangeTab((Tab)ev.id);
                return true;
            case GetEvent:
                SendGetPresent(ev.id);
                return true;
            case GetAllEvent:
                SendGetAllPresent();
                return true;
        }
        return base.OnEvent(ev);
    }

    public override void OnQuery(PageEvent ev)
    {
        if (ev.name == ToSortEvent)
        {
            ev.id = (int)currentTab;
            ev.ints.Add((int)sortType);
            ev.ints.Add((int)sortContent);
        }
        base.OnQuery(ev);
    }

    public void RefreshDynamicElement(DynamicElements list, int elementIndex, DynamicElementBase instance, ref DynamicElements.Element element)
    {
        var row = (PresentBoxElement)instance;
        row.SetPage(this);
        // A new list may be shorter than the rows that are still shown.
        if (currentTab != Tab.ReceiveHistory)
        {
            if (elementIndex < GetPresents().Length) row.UpdateUI(GetPresents()[elementIndex], elementIndex, currentTab, presentItemResolver);
        }
        else if (elementIndex < Presents.presentHistoryCount) row.UpdateUI(Presents.presentHistories[elementIndex], elementIndex, presentItemResolver);
    }

    /// <summary>Waits for the answer to a request, whatever it is.</summary>
    private static IEnumerator Fetch(Action<Action> send)
    {
        // The request has to call back on failure too, or the loop below never ends.
        bool isAnswered = false;
        send(() => isAnswered = true);
        while (!isAnswered) yield return null;
    }

    /// <summary>Those of the tab; none for the history.</summary>
    private PresentInfo[] GetPresents() => currentTab switch
    {
        Tab.WithTimeLimitation => Presents.withLimitationPresents,
        Tab.LessTimeLimitation => Presents.lessLimitationPresents,
        _ => null,
    } ?? [];

    private void ChangeTab(Tab tab)
    {
        switcherGroup.activeSwitcherIndex = (int)tab;
        // The history is never counted as old here: OnInitialize and SyncPresentList fetch it.
        bool isOld = tab switch
        {
            Tab.WithTimeLimitation => Presents.withLimitNeedSynchronize,
            Tab.LessTimeLimitation => Presents.lessLimitNeedSynchronize,
            _ => false,
        };
        // Shows what is at hand without waiting, even if it is old. The answer to the request
        // below then shows the list again.
        ShowPresents();
        dynamicElements.SetFocus(Vector2.Zero, 0);
        if (!isOld) return;
        Busy();
        Presents.SendGetListRequest(tab == Tab.WithTimeLimitation, () =>
        {
            Unbusy();
            ShowPresents();
            UpdateBadges();
        });
    }

    private void ShowPresents()
    {
        Presents.Sort(currentTab, sortType, sortContent);
        UpdateElementList();
    }

    private void UpdateElementList()
    {
        bool isHistory = currentTab == Tab.ReceiveHistory;
        int count = isHistory ? Presents.presentHistoryCount : GetPresents().Length;
        dynamicElements.Fill(count);
        // With 3 presents the cover gets alpha 0 and blocks raycasts, so it is unseen but takes
        // the press. With an empty list it gets alpha 1 and lets the press through. The history
        // gives 0, but there the parent is hidden altogether.
        getAllGroup.Alpha = count > 0 || isHistory ? 0 : 1;
        getAllGroup.BlocksRaycasts = getAllGroup.Alpha != 1;
        getAllGroup.Transform.Parent.Owner.ActiveSelf = !isHistory;
        nothingTextCanvesGroup.Alpha = count == 0 ? 1 : 0;
        // The key comes from the name of the enum value, such as NOTHING_ReceiveHistory, so
        // renaming a tab loses its text.
        nothingText.Content = GetString("NOTHING_" + currentTab);
    }

    private void UpdateBadges()
    {
        badges[0].UpdateBadge(Presents.withLimitationPresentCount);
        badges[1].UpdateBadge(Presents.lessLimitationPresentCount);
    }

    private void SendGetPresent(int index)
    {
        var presents = GetPresents();
        // The index is a place in the tab's list, not a present id. As uint, -1 becomes
        // 4294967295, so one comparison rejects both ends; on the history tab the list is empty
        // and nothing passes.
        if ((uint)index >= (uint)presents.Length || !CanReceive(presents[index])) return;
        Busy();
        Presents.SendGetPresent(presents[index].presentid, OnPresentReceive);
    }

    private void SendGetAllPresent()
    {
        if (currentTab == Tab.ReceiveHistory) return;
        idTemporary.Clear();
        foreach (var present in GetPresents())
            if (CanReceive(present)) idTemporary.Add(present.presentid);
        Busy();
        // Only the first count entries of datas belong to the list, so the range leaves out the
        // rest.
        Presents.SendGetPresent(idTemporary.datas[..idTemporary.count], OnPresentReceive);
    }

    /// <summary>
    /// The time limit matters only on the tab of limited presents; elsewhere limit_tm is not looked
    /// at.
    /// </summary>
    private bool CanReceive(PresentInfo present) => currentTab != Tab.WithTimeLimitation || !IsExpired(present);

    private void OnPresentReceive(GetPresentReceiveData answer)
    {
        Unbusy();
        // A missing answer, missing results and an empty array all end here. The callback of the
        // message then fetches the lists again.
        if (answer?.results is not { Length: > 0 } results)
        {
            PageManager.instance.OpenSystemMessage(GetString("MESSAGE_NOTHING_RECV"), () =>
            {
                // The page may be gone by the time the callback comes.
                if (this != null) Run(SyncPresentList());
            });
            return;
        }
        var ev = PageEvent.Get(Owner, ToConfirmEvent);
        ev.objects.Add(Array.ConvertAll(results, result => new Reward { parentPage = this, result = result }));
        ev.strings.Add(answer.not_get > 0 ? GetString("MESSAGE_NOT_GET") : "");
        OnReceive(ev);
        PageEvent.Release(ref ev);
    }

    /// <summary>Fetches the tab's list and the history again. The other list is fetched when its tab opens.</summary>
    private IEnumerator SyncPresentList()
    {
        Busy();
        yield return Fetch(Presents.SendGetPresentHistory);
        // On the history tab this is false, so the list without a time limit is fetched there.
        bool isLimited = currentTab == Tab.WithTimeLimitation;
        yield return Fetch(done => Presents.SendGetListRequest(isLimited, done));
        ShowPresents();
        UpdateBadges();
        Unbusy();
        GameUtility.CheckJumpTutorialTips(UserTutorialType.AvatarTips, this);
    }

    /// <summary>How many presents wait behind a tab.</summary>
    [Saved]
    public partial class PresentBadge
    {
        public SceneObject root;
        public TextEx num;

        public void UpdateBadge(int count)
        {
            root.ActiveSelf = count > 0;
            num.Content = count.ToString();
        }
    }

    /// <summary>For the page that tells the player what he has got.</summary>
    public class Reward : CommonRewardConfirm.IData
    {
        public PresentBox parentPage;
        public PresentReceivedResult result;

        public RewardType rewardType => EnumUtility.presentBoxReceiveRewardType2RewardType(result.type);
        public int rewardId => result.reward_type_id;
        public int rewardNum => result.num;
        public string rewardText => GameUtility.GetRewardReceiveText(rewardType, rewardId, rewardNum);
        public int titleId => rewardType == RewardType.Title ? rewardId : 0;
    }

    public struct PresentItemResolver : IPresentItemResolver
    {
        public AssetLoader loader;

        public readonly void SetSpriteData(PresentBoxElement element, int id, RewardType type, SplitAlphaImage image, int overrideIconId)
        {
            if (loader == null || image == null) return;
            // Set in both cases, so a row redrawn with another present gets back the parent that a
            // title has hidden.
            image.Transform.Parent.Owner.ActiveSelf = type != RewardType.Title;
            // The first match wins: a title gets 0, then an override other than 0 counts, then the
            // icon follows from id and type. Money with override 7 loads 7, with override 0 the
            // result of GetRewardIconID.
            element.LoadIcon(loader, image, type, type == RewardType.Title ? 0 : overrideIconId != 0 ? overrideIconId : TextureUtility.GetRewardIconID(id, type));
        }

        /// <summary>
        /// Characters and titles have names of their own, looked up by rewardId, with an empty text
        /// if the entry is not valid. The other types share one text each, picked by the number of
        /// the type, so renumbering RewardType would change the names.
        /// </summary>
        public readonly string GetItemName(long presentId, RewardType type, int rewardId) => type switch
        {
            RewardType.CharModel => CharModelContainer.instance.Get(rewardId) is { isValid: true } model ? model.name : "",
            RewardType.Title => TitleContainer.instance.Get(rewardId) is { isValid: true } title ? title.name : "",
            _ => StringContainer.GetText("PresentBoxItemName", (int)type),
        };

        public readonly string GetItemDescription(long presentId, RewardType type, int rewardId) =>
            StringContainer.GetText("PresentBoxItemDescription", (int)type);
    }
}
