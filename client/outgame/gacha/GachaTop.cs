/*
 * Lets the player browse groups of draws and turns a press into a draw. OnPretreat gets the groups
 * from the server before OnInitialize fills the carousel with them. OnFrame then keeps
 * currentIndex and currentGroup in step with the carousel's middle, and the draw buttons act on
 * currentGroup. A draw confirmed on this page is sent at once, whereas a choice made in the window
 * above is stored by OnReturn in execGachaInfo and sent by OnPageStart. The answer to a draw
 * brings new groups, which UpdateGachaInfo takes over.
 */
using proto;

namespace Game;

/// <summary>
/// The draws. A carousel shows their groups; for the one in its middle there is a draw for coins and one for points, which
/// a video makes free from time to time.
/// </summary>
public sealed partial class GachaTop : Page
{
    // Events
    public const string ToGachaResultEvent = "ToGachaResult", ToOfferRatioEvent = "ToOfferRatio", SpecialGachaEvent = "SpecialGacha";
    public const string NormalGachaEvent = "NormalGacha", ToGachaSelectEvent = "ToGachaSelect", GachaSelectLeftEvent = "GachaSelectLeft";
    public const string GachaSelectRightEvent = "GachaSelectRight", NormalOfferRatioEvent = "NormalOfferRatio";
    public const string SpecialOfferRatioEvent = "SpecialOfferRatio", PickupAvatarEvent = "PickupAvatar";

    /// <summary>Loads banners and capsules.</summary>
    [Saved] public AssetLoader loader;

    [Saved] public GachaGroupList lst_GachaGroupList;
    [Saved] public ButtonEx btn_GachaListLeft, btn_GachaListRight;

    /// <summary>In the order of the server.</summary>
    private readonly List<GachaGroup> gachaGroupList = new();

    /// <summary>The group in the middle of the carousel.</summary>
    private GachaGroup currentGroup;
    private int currentIndex;

    private int ItemCount => lst_GachaGroupList.settings.itemCount;

    /// <summary>
    /// A failed request ends the wait too; the page then opens without groups, and both draws are
    /// hidden.
    /// </summary>
    public override IEnumerator OnPretreat(PageEvent ev)
    {
        bool isAnswered = false;
        SocialsvProtoGen.Send(new GetGachaList2SendData(), answer =>
        {
            UpdateGachaInfo(answer.group_list);
            isAnswered = true;
        }, () => isAnswered = true);
        while (!isAnswered) yield return null;
        yield return base.OnPretreat(ev);
    }

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // The carousel has to be built first, because SetupTutorialGacha updates its items. That
        // method also calls UpdateUI itself.
        yield return BuildCarousel();
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.Gacha, this)) SetupTutorialGacha();
        else UpdateUI();
        yield return base.OnInitialize(ev);
    }

    /// <summary>Also runs when a page above has been closed.</summary>
    public override void OnPageStart()
    {
        base.OnPageStart();
        if (execGachaInfo is { } gacha)
        {
            // Cleared before the request, so that the next start of the page doesn't draw again.
            // No question is asked here, because the player has already chosen in the window.
            execGachaInfo = null;
            SendExecGacha(gacha, 1, gacha.ads_placementid ?? "", isSkip: false, ShowResult);
        }
        else CheckTutorialTips();
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        switch (ev?.name)
        {
            case SpecialGachaEvent:
                execGachaInfo = currentGroup.specialGacha;
                break;
            case AdCallPage.AdSkippedEvent or AdCallPage.AdFinishedEvent or AdCallPage.EndShowRewardEvent:
                // Only a video that was watched to its end pays for the draw.
                execGachaInfo = ev.id == (int)AdsManager.AdsResult.Finished ? currentGroup.adsGacha : null;
                break;
        }
        // A draw may have replaced the groups before the page above opened, and UpdateGachaInfo
        // doesn't redraw anything.
        UpdateUI();
        CheckRefleshGachaBanner();
        return base.OnReturn(ev);
    }

    /// <summary>
    /// The order of the cases for SpecialGachaEvent matters: the tutorial's draw goes before the
    /// video, and the video before paying. A case that breaks still passes its event on to the base
    /// class.
    /// </summary>
    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case NormalGachaEvent when currentGroup.normalGacha is { } gacha:
                Confirm(gacha);
                break;
            case SpecialGachaEvent when isTutorialGacha:
                SendTutorialGacha();
                break;
            case SpecialGachaEvent when CanExecAdGacha():
                // The event itself is turned into the one for GachaSelectWindow, which reads the
                // draw for the video from the first object and the price in points from the id.
                ev.name = ToGachaSelectEvent;
                ev.objects.Add(currentGroup.adsGacha);
                ev.id = currentGroup.specialGacha?.pay.num ?? 0;
                break;
            case SpecialGachaEvent when currentGroup.specialGacha is { } gacha:
                Confirm(gacha);
                break;
            case GachaSelectLeftEvent when currentIndex > 0:
                lst_GachaGroupList.FocusIndex(currentIndex - 1, isImmediate: true);
                break;
            case GachaSelectRightEvent when currentIndex < ItemCount - 1:
                lst_GachaGroupList.FocusIndex(currentIndex + 1, isImmediate: true);
                break;
            case NormalOfferRatioEvent when currentGroup.normalGacha is { } gacha:
                ShowOfferRatio(gacha);
                break;
            case SpecialOfferRatioEvent when currentGroup.specialGacha is { } gacha:
                ShowOfferRatio(gacha);
                break;
            case PickupAvatarEvent when GetGachaGroupFromIndex(ev.id).url is { Length: > 0 } url:
                PageManager.instance.OpenSystemNoticeWebView(url, GetString("STR_PickupAvatar"));
                break;
            // A slot without a capsule has no details to open, so the event ends here.
            case CapsuleListUI.ToCapsuleDetailEvent when UserManager.instance.GetCapsuleID(ev.id) <= 0:
                return true;
        }
        return base.OnEvent(ev);
    }

    public override void OnNotify(ulong flags)
    {
        base.OnNotify(flags);
        if (CheckNotifyFlag(flags, NotifyFlag.NoticeUpdateCapsule)) UpdateUI();
    }

    /// <summary>The group at a place of the carousel. During the tutorial every place has the last group.</summary>
    public GachaGroup GetGachaGroupFromIndex(int index)
    {
        int count = gachaGroupList.count;
        if (count == 0) return default;
        // With three groups, index 1 gives the second, and in the tutorial 0 to 2 give the third.
        // An index past the end gives the first group in both cases.
        return gachaGroupList.datas[index >= count ? 0 : isTutorialGacha ? count - 1 : index];
    }

    protected override void OnFrame()
    {
        // An empty carousel has no middle to follow.
        if (ItemCount <= 0) return;
        int index = lst_GachaGroupList.GetShowCenterIndex(0, 0);
        if (index != currentIndex)
        {
            currentIndex = index;
            currentGroup = GetGachaGroupFromIndex(index);
            UpdateUI();
        }
        btn_GachaListLeft.Owner.ActiveSelf = currentIndex > 0;
        btn_GachaListRight.Owner.ActiveSelf = currentIndex < ItemCount - 1;
    }

    private IEnumerator BuildCarousel()
    {
        bool isReady = false;
        // Set before Fill, so that the call isn't missed if the carousel is ready at once.
        lst_GachaGroupList.OnInitialized = () => isReady = true;
        lst_GachaGroupList.Horizontal = gachaGroupList.count > 1;
        lst_GachaGroupList.Fill<GachaGroupItem>(gachaGroupList.count, item => item.Initialize(loader, this));
        while (!isReady) yield return null;
    }

    private void UpdateGachaInfo(GachaGroupInfo[] groups)
    {
        gachaGroupList.Clear();
        foreach (var group in groups ?? []) gachaGroupList.Add(new GachaGroup(group));
        // GachaGroup is a struct, so currentGroup is a copy and would keep the old draws and
        // counts if it were not read again. Callers redraw the page themselves.
        currentGroup = GetGachaGroupFromIndex(currentIndex);
    }
}
