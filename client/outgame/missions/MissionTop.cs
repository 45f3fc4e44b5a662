/*
 * Shows the missions that MissionList holds, one tab at a time, and passes the player's presses on
 * to it. Opening the page asks for the server's time first, then fills the lists and draws. A
 * request for rewards ends in OnReceived, which posts ToConfirmEvent or shows a message.
 * MissionList keeps the rewards of the last request, and the handler of ToConfirmEvent reads them
 * from there. Each redraw after a change goes through ShowMissions, so that lists, badges and
 * buttons agree.
 */
using System.Globalization;
using proto;

namespace Game;

/// <summary>The missions of the day, of the week, and those that stay. Their rewards are collected one by one or all at once.</summary>
public sealed partial class MissionTop : AdCallPage, DynamicElements.IElementRefresh
{
    // Events
    public const string ToConfirmEvent = "ToConfirm";

    /// <summary>
    /// The values serve as indices of the switchers and of the badges, so their order has to match
    /// both.
    /// </summary>
    public enum Tab { Daily, Weekly, Always }

    [Saved] public SwitcherGroup switcherGroup;
    [Saved] public DynamicElements dynamicElements;

    /// <summary>Covers the button with the look of a disabled one while there is nothing to collect, and takes the press for it otherwise.</summary>
    [Saved] public CanvasGroup getAllGroup;

    /// <summary>Stands in the place of an empty list.</summary>
    [Saved] public CanvasGroup nothingText;

    [Saved] public AssetLoader loader;

    /// <summary>One on each tab.</summary>
    [Saved] public MissionBadge[] badges = [];

    /// <summary>
    /// A struct that is handed to the rows through a generic parameter, which spares boxing it for
    /// each row. Its loader must be set before the first row is drawn.
    /// </summary>
    private MissionItemResolver missionItemResolver;

    /// <summary>
    /// The cast isn't checked. For a number outside the enum MissionList has no list and counts 0
    /// missions.
    /// </summary>
    public Tab currentTab => (Tab)switcherGroup.activeSwitcherIndex;

    private static MissionList Missions => MissionList.instance;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // Has to come before any use of Missions, which reads the instance.
        MissionList.Create();
        missionItemResolver.loader = loader;
        bool isAnswered = false;
        // The callback runs after a refusal too, so the wait below ends either way. Without a
        // server time the rows can't tell the days that are left and show the limit itself.
        Missions.SendGetSVTime(() => isAnswered = true);
        while (!isAnswered) yield return null;
        Missions.Initialize();
        UpdateUI();
        yield return base.OnInitialize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        ShowMissions();
        return base.OnReturn(ev);
    }

    /// <summary>
    /// Events that are dealt with completely return true. Those that break go on to the base class,
    /// with the objects and strings added here.
    /// </summary>
    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case TabEvent:
                switcherGroup.activeSwitcherIndex = ev.id;
                UpdateElementList();
                return true;
            case GetEvent:
                SendGetMission(ev.id);
                return true;
            case GetAllEvent:
                SendGetAllMission();
                return true;
            // Ad buttons carry -1 until SetAdMission has found their video. Such a press ends
            // here, before the base class could take the number for an index.
            case ShowAdsEvent when ev.id < 0:
                return true;
            case EndShowRewardEvent:
                ShowMissions();
                break;
            case ToConfirmEvent:
                var rewards = Missions.recvClearMissionReward;
                // The range copies the filled part of the array, so the next request can clear the
                // list without changing what the event carries.
                ev.objects.Add(rewards.datas[..rewards.count]);
                bool hasCapsule = rewards.Any(static reward => reward.type == RewardType.Capsule);
                // The negative id comes from OnReceived when only some missions were in time. That
                // notice takes precedence over the one about capsules.
                ev.strings.Add(ev.id < 0 ? GetString("MissionExpired") : hasCapsule ? GetString("CapsuleReceived") : "");
                break;
        }
        return base.OnEvent(ev);
    }

    public override void UpdateUI()
    {
        dynamicElements.elementModels = [GetTemplate(nameof(MissionElement)).Get<MissionElement>()];
        dynamicElements.FitWidth();
        dynamicElements.elementRefreshListener = this;
        // The position of a badge is the number of its tab.
        for (int i = 0; i < badges.Length; i++) badges[i].UpdateBadge((Tab)i);
        UpdateElementList();
        base.UpdateUI();
    }

    public void RefreshDynamicElement(DynamicElements list, int elementIndex, DynamicElementBase instance, ref DynamicElements.Element element)
    {
        var row = (MissionElement)instance;
        // Comes before UpdateUI, because the row needs the page there to register its video and to
        // word the time left.
        row.SetPage(this);
        // An index beyond the tab gives null, and the row is then left as it is.
        if (Missions.GetMission(currentTab, elementIndex) is { } mission) row.UpdateUI(mission, elementIndex, currentTab, missionItemResolver);
    }

    /// <summary>Lets a button play the video of a mission.</summary>
    public void SetAdMission(int missionId, ButtonEx button)
    {
        // Stays at -1 when the mission isn't in the table, which makes OnEvent swallow the press.
        button.clickEventID = -1;
        var row = MissionContainer.instance.Get(missionId);
        if (!row.isValid) return;
        AsciiString text = default;
        row.clear_param2(ref text);
        string placement = text.ToString();
        // Entries are found by their placement, so redrawing a row uses its entry again and the
        // list doesn't grow. Starting from an empty list, placements A, B and A get the indices 0,
        // 1 and 0.
        int index = Array.FindIndex(adsButtonList, known => known.info.placementid == placement);
        if (index < 0)
        {
            index = adsButtonList.Length;
            var video = new AdsPopInfo { placementid = placement, placement_type = AdsPlacementType.NonRewarded, pop_place = AdsPopPlace.None };
            adsButtonList = [.. adsButtonList, new AdsButton { adsRewardType = AdsRewardType.Mission, info = video }];
        }
        // Set on each call, since the row that shows the mission may now have another button than
        // at the last drawing.
        adsButtonList[index].btn = button;
        button.clickEventID = index;
    }

    /// <summary>
    /// The lists come first: UpdateUI takes its counts and rows from them.
    /// </summary>
    private void ShowMissions()
    {
        Missions.Initialize();
        UpdateUI();
    }

    private void UpdateElementList()
    {
        // The length is that of the open tab, but the rewards are counted over all tabs, because
        // the button for all collects from all of them.
        int count = Missions.GetMissionCount(currentTab), claimable = 0;
        dynamicElements.Fill(count);
        if (count > 0) dynamicElements.SetFocus(Vector2.Zero, 0);
        nothingText.Alpha = count > 0 ? 0 : 1;
        foreach (var tab in Enum.GetValues<Tab>()) claimable += Missions.GetClearedMissionCount(tab);
        getAllGroup.Alpha = claimable == 0 ? 1 : 0;
        getAllGroup.BlocksRaycasts = claimable != 0;
    }

    private void SendGetMission(int index)
    {
        if (Missions.GetMission(currentTab, index) is { } mission) Missions.SendClearMission(this, mission, OnReceived);
    }

    private void SendGetAllMission() => Missions.SendAllClearMission(this, OnReceived);

    /// <summary>
    /// A code other than 0 is a refusal; its message leads back out of the page when it is closed.
    /// Otherwise the rewards are confirmed, or the player learns that the missions had expired. For
    /// example, a single expired mission leaves the reward list empty and gives only the message,
    /// while a joint request may have brought some rewards as well.
    /// </summary>
    private void OnReceived(bool isExpired, long code, string message)
    {
        if (code != 0)
        {
            string text = string.Create(CultureInfo.InvariantCulture, $"code={code}\n{message}");
            PageManager.instance.OpenSystemMessage(text, () => PostEvent(ToBackEvent));
        }
        else if (!isExpired) PostEvent(ToConfirmEvent);
        else if (Missions.recvClearMissionReward.count > 0)
        {
            // The other missions were still in time: shows their rewards.
            PostEvent(ToConfirmEvent, -1);
            // Refilling the mission lists doesn't touch the received rewards, so the confirmation
            // posted just before still finds them.
            ShowNewMissions();
        }
        else PageManager.instance.OpenSystemMessage(GetString("MissionExpired"), ShowNewMissions);
    }

    /// <summary>The page was open when a new day began: the time that is left counts from now.</summary>
    private void ShowNewMissions() => Missions.SendGetSVTime(() =>
    {
        // The answer can arrive when the page is already gone, and then there is nothing to
        // redraw.
        if (this != null) ShowMissions();
    });

    /// <summary>How many rewards wait behind a tab.</summary>
    [Saved]
    public partial class MissionBadge
    {
        public SceneObject root;
        public TextEx num;

        /// <summary>
        /// Counts only missions in the state Clear, so a tab whose missions are all still running
        /// hides its badge.
        /// </summary>
        public void UpdateBadge(Tab tab)
        {
            int count = Missions.GetClearedMissionCount(tab);
            root.ActiveSelf = count > 0;
            num.Content = count.ToString();
        }
    }

    public struct MissionItemResolver : IMissionItemResolver
    {
        public AssetLoader loader;

        public readonly void SetSpriteData(MissionElement element, int id, RewardType type, SplitAlphaImage image, int overrideIconId)
        {
            if (loader == null || image == null) return;
            // A title passes 0 as its icon. For other types an override other than 0 wins, and
            // otherwise the icon follows from the reward's id and type.
            element.LoadIcon(loader, image, type, type == RewardType.Title ? 0 : overrideIconId != 0 ? overrideIconId : TextureUtility.GetRewardIconID(id, type));
        }

        /// <summary>
        /// Looks only at the mission; the reward plays no part in the name. A mission that the
        /// table doesn't know gives an empty name.
        /// </summary>
        public readonly string GetMissionName(int missionId, RewardType type, int rewardId) =>
            MissionContainer.instance.Get(missionId) is { isValid: true } row ? row.name : "";

        public readonly string GetRewardName(int missionId, RewardType type, int rewardId, int num) => GameUtility.GetRewardName(type, rewardId, num);
    }
}
