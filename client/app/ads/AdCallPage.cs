using cache;
using proto;

namespace Game;

/// <summary>
/// Base of the screens that offer advertisements. The server says what may be watched; the page gives each offer to one of
/// its buttons. A player who watches a video to its end sees the server's reward for it.
/// </summary>
public partial class AdCallPage : Page
{
    // Events
    public const string AdSkippedEvent = "AdReward_Skipped_StandAlone", AdFinishedEvent = "AdReward_Finished_StandAlone";
    public const string EndShowRewardEvent = "EndShowReward", ShowAdsEvent = "ShowAds", ShowAdsStandaloneEvent = "ShowAds_STANDALONE";

    /// <summary>Shows the videos. A page without it offers none.</summary>
    [Saved] public AdsManager adsManager;

    [Saved] public AdsButton[] adsButtonList = [];

    /// <summary>From the press of a button to the end of the reward.</summary>
    public bool isShowingAd { get; private set; }

    public override bool isValidBackKeyEvent => !isShowingAd && base.isValidBackKeyEvent;

    private bool HasBanner => adsManager != null && adsManager.isBanner;

    /// <summary>Whether there is something to watch for a button of that kind.</summary>
    public bool IsShowAds(AdsRewardType type) => FindAdsButton(type) is { info: not null };

    public override void OnPageStart()
    {
        if (HasBanner) adsManager.Enabled = true;
        base.OnPageStart();
    }

    public override IEnumerator OnLeave(PageEvent ev)
    {
        if (HasBanner) adsManager.Enabled = false;
        return base.OnLeave(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        // Continues with the result of the video page.
        if (ev?.name is AdSkippedEvent or AdFinishedEvent or EndShowRewardEvent) PostEvent(ev.name, ev.id);
        return base.OnReturn(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case ShowAdsEvent when (uint)ev.id < (uint)adsButtonList.Length:
                OnClockAdsButton(adsButtonList[ev.id].info, adsButtonList[ev.id].param1);
                break;
            case AdSkippedEvent:
                AdsReward(AdsManager.AdsResult.Skipped);
                break;
            case AdFinishedEvent:
                AdsReward(AdsManager.AdsResult.Finished);
                break;
        }
        return base.OnEvent(ev);
    }

    public override void OnNotify(ulong flags)
    {
        base.OnNotify(flags);
        if (CheckNotifyFlag(flags, NotifyFlag.UpdateAds)) UpdateUI();
    }

    /// <summary>Assigns the server's offers to the buttons again. False when there is none for this page.</summary>
    public virtual bool SetupAds()
    {
        // The button must not change while its advertisement is shown.
        if (isShowingAd) return true;
        foreach (var button in adsButtonList) button.info = null;
        bool found = false;
        var offers = adsManager != null ? UserManager.instance?.ads : null;
        for (int i = 0; i < offers?.count; i++)
        {
            var offer = offers.datas[i];
            bool isBanner = offer.placement_type == AdsPlacementType.Banner;
            if (isBanner != adsManager.isBanner || !IsMatchAdsPlace(offer.pop_place)) continue;
            if (isBanner)
            {
                adsManager.ShowWithPlacementID(GetShownPlacement(offer), isBanner: true);
                adsManager.Enabled = true;
                found = true;
                continue;
            }
            var button = FindButtonFor(offer);
            if (button is null) continue;
            button.info = offer;
            found = true;
        }
        for (int i = 0; i < adsButtonList.Length; i++)
        {
            var button = adsButtonList[i];
            if (button.btn == null) continue;
            button.btn.Owner.ActiveSelf = button.info is not null;
            button.btn.clickEventID = i;
        }
        return found;
    }

    /// <summary>Plays the offer of a button, one at a time.</summary>
    public virtual void OnClockAdsButton(AdsPopInfo info, int param)
    {
        if (adsManager == null || info is null || isShowingAd) return;
        SetAdsInfo(info, param);
        adsManager.ShowWithPlacementID(GetShownPlacement(info), info.placement_type == AdsPlacementType.Banner, AdsReward);
    }

    /// <summary>The video has ended, or there was none. Reports a watched one to the server.</summary>
    public virtual void AdsReward(AdsManager.AdsResult result)
    {
        var watched = UserManager.instance.selectAds;
        if (watched is null || result is not (AdsManager.AdsResult.Skipped or AdsManager.AdsResult.Finished))
        {
            EndAd();
            return;
        }
        UserManager.instance.SendAdsWatched(
            watched.placementid, result == AdsManager.AdsResult.Skipped, UserManager.instance.selectAdsParam1, ShowReward);
    }

    /// <summary>Tells the player his reward for the video.</summary>
    public virtual void ShowReward(AdsWatchedReceiveData answer)
    {
        string message = answer?.reward is { Length: > 0 } ? GetRewardMessage(answer.reward) : "";
        if (message == "")
        {
            EndAd();
            return;
        }
        GameUtility.PlaySE2D(SOUND_ID.SE_AdsResult);
        PageManager.instance.OpenSystemEffectMessage(message, EndAd);
    }

    /// <summary>The advertisement that is watched from now on; null for none.</summary>
    protected void SetAdsInfo(AdsPopInfo info, int param = 0)
    {
        UserManager.instance.SelectAds(info, param);
        isShowingAd = info is not null;
    }

    protected AdsButton FindAdsButton(AdsRewardType type) => Array.Find(adsButtonList, button => button.adsRewardType == type);

    /// <summary>The placement's row; invalid for one that the tables don't know.</summary>
    protected static AdsPlacementContainer.Access GetPlacement(string placementid) =>
        AdsPlacementContainer.instance == null || placementid is null ? default : AdsPlacementContainer.instance.Get(placementid);

    private static string GetShownPlacement(AdsPopInfo info)
    {
        var row = GetPlacement(info.placementid);
        string other = row.isValid ? row.overridePlacementID : "";
        return other != "" ? other : info.placementid;
    }

    private static string GetRewardMessage(RewardCommon[] rewards)
    {
        var row = GetPlacement(UserManager.instance.selectAds?.placementid);
        string comment = row.isValid ? row.reward_comment : "";
        if (comment == "") return "";
        string lines = GameUtility.GetRewardLines(Array.FindAll(rewards, static reward => reward.type != RewardType.UserStat));
        if (lines != "") comment = Format(comment, lines);
        return row.adsRewardType == AdsRewardType.HomeBonus ? comment + "\n" + Format(TextIds.MoreGiftsLater.text, row.intervalSec / 60) : comment;
    }

    /// <summary>The first button for any offer, or for one of that kind.</summary>
    private AdsButton FindButtonFor(AdsPopInfo offer)
    {
        var row = GetPlacement(offer.placementid);
        return Array.Find(adsButtonList, button =>
            button.adsRewardType == AdsRewardType.None || row.isValid && button.adsRewardType == row.adsRewardType);
    }

    private void EndAd()
    {
        SetAdsInfo(null);
        UpdateUI();
        PostEvent(EndShowRewardEvent);
    }

    /// <summary>A button that sends "ShowAds", and its offer.</summary>
    [Saved]
    public partial class AdsButton
    {
        public ButtonEx btn;
        public AdsRewardType adsRewardType;

        /// <summary>Told to the server with the watched advertisement.</summary>
        public int param1;

        internal AdsPopInfo info;
    }
}
