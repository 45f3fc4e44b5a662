using proto;

namespace Game;

/// <summary>Asks how to pay for a draw that a video makes free: by watching it, or in points.</summary>
public sealed partial class GachaSelectWindow : AdCallPage
{
    // Events
    public const string AdGachaEvent = "AdGacha", SpecialGachaEvent = GachaTop.SpecialGachaEvent;

    [Saved] public AssetLoader loader;

    /// <summary>The points' icon and the price on the button that pays.</summary>
    [Saved] public SplitAlphaImage rareMoneyImg;
    [Saved] public TextEx moneyPayButtonText;

    /// <summary>Says which capsule is sold if a new one comes, while all slots are full.</summary>
    [Saved] public Text txt_Warning;

    private GachaInfo adGachaInfo;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        new AwaitedRewardIcon().Load(loader, rareMoneyImg, RewardType.Paypoint, TextureUtility.GetRewardIconID(0, RewardType.Paypoint));
        moneyPayButtonText.Content = GetString("SpecialGacha", (ev?.id ?? 0).ToString());
        txt_Warning.Content = UserManager.instance.isCapsuleSlotFull ? GetString("SlotsAreFull", GachaTop.GetLastCapsuleName()) : "";
        adGachaInfo = ev.GetObject(0) as GachaInfo;
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case AdGachaEvent:
                SetupAds();
                OnClockAdsButton(adsButtonList[0].info, adsButtonList[0].param1);
                return true;
            case ShowAdsStandaloneEvent:
                // The offer must be known before the result of its video comes.
                SetupAds();
                SetAdsInfo(adsButtonList[0].info, adsButtonList[0].param1);
                ev.id = 1;
                break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>The draw itself names its video; the server's list of offers doesn't matter here.</summary>
    public override bool SetupAds()
    {
        adsButtonList[0].info = new AdsPopInfo
        {
            placementid = adGachaInfo?.ads_placementid, placement_type = AdsPlacementType.Rewarded, pop_place = AdsPopPlace.None,
        };
        return true;
    }

    /// <summary>
    /// The reward is the draw itself, which the page below requests. After a skipped video the player may choose again.
    /// </summary>
    public override void AdsReward(AdsManager.AdsResult result)
    {
        var watched = UserManager.instance.selectAds;
        if (watched is null || result is not (AdsManager.AdsResult.Skipped or AdsManager.AdsResult.Finished)) End();
        else UserManager.instance.SendAdsWatched(
            watched.placementid, result == AdsManager.AdsResult.Skipped, UserManager.instance.selectAdsParam1, _ => End());

        void End()
        {
            if (this == null) return;
            SetAdsInfo(null);
            UpdateUI();
            if (result != AdsManager.AdsResult.Skipped) PostEvent(EndShowRewardEvent, (int)result);
        }
    }
}
