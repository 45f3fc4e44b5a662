using proto;
using SOUND_ID = Game.TZKSoundManager.SOUND_ID;

namespace Game;

/// <summary>What the match has earned the player. Short films double it, and double it again.</summary>
public partial class InGameResultReward : AdCallPage
{
    private const string doubled = "InGameDoubleReward", quadrupled = "InGameQuadrupleReward";
    private const string helpCapsule = "InGameHelpCapsule", helpAvatar = "InGameHelpAvater";

    [Saved] public InGamePlayerMonitorItem itm_MonitorItem;
    [Saved] public TextEx txt_ExpValue, txt_RareMoneyValue, txt_MoneyValue, txt_RewardUpText, txt_LevelValueText, btn_ToHomeButtonText;
    [Saved] public SceneObject go_RewardUpRoot;
    [Saved] public TweenGroup tw_LevelUpEffect;
    [Saved] public ButtonEx btn_Rewardx2Button, btn_Rewardx4Button, btn_HelpButton;
    [Saved] public BeginnerMark com_Beginner;

    private bool isShowRewardUpAds; // more experience is still to be had
    private bool isJumpToLevelUp, isAdsErr;

    /// <summary>The help that has been watched for; "" for none.</summary>
    private string showAdsRewardPlacementID = "";

    private static InGameResultManager results => InGameResultManager.instance;
    private static bool isLevelUp => InGameManager.instance.beforeUserInfo.level < UserManager.instance.userInfo.level;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        InitUI();
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override IEnumerator OnQueryFinal(PageEvent ev)
    {
        UserManager.instance.OnRecvAdsWatchedCallback = null;
        FinishExpDirection();
        return base.OnQueryFinal(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        if (!isExpDirection) StartExpDirection();
    }

    public override void UpdateUI()
    {
        var total = results.GetTotalReward();
        bool isDoubled = results.adsWatchData.isShowRewardUp, isQuadrupled = results.adsWatchData.isShowRewardUp2;
        go_RewardUpRoot.ActiveSelf = isDoubled || isQuadrupled;
        txt_RewardUpText.Content = GetString(isQuadrupled ? "STR_REWARD_UPUP" : "STR_REWARD_UP");
        txt_ExpValue.Content = total.getExp.ToString();
        txt_RareMoneyValue.Content = total.getRareMoney.ToString();
        txt_MoneyValue.Content = total.getMoney.ToString();
        SetupAds();
        btn_Rewardx2Button.Owner.ActiveSelf &= !isDoubled && !isQuadrupled;
        btn_Rewardx4Button.Owner.ActiveSelf &= isDoubled && !isQuadrupled;
        isShowRewardUpAds = btn_Rewardx2Button.Owner.ActiveSelf || btn_Rewardx4Button.Owner.ActiveSelf;
        btn_HelpButton.Owner.ActiveSelf = IsShowAds(AdsRewardType.InGameHelpCapsule) || IsShowAds(AdsRewardType.InGameHelpAvater);
        btn_ToHomeButtonText.Content = GetString(isLevelUp ? "STR_NextLevelUp" : "STR_NextHome");
        if (total.getExp != shownExp)
        {
            shownExp = total.getExp;
            StartExpDirection();
        }
        base.UpdateUI();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "ToHome" when isShowRewardUpAds:
                PageManager.instance.OpenSystemYesNo(GetString("STR_DONT_ADS_PUSH"), isYes =>
                {
                    if (!isYes) return;
                    isShowRewardUpAds = false;
                    PostEvent("ToHome");
                });
                return false;
            case "ToHome" when isLevelUp && !isJumpToLevelUp:
                FinishExpDirection();
                isJumpToLevelUp = true;
                ev.name = "ToLvup";
                break;
            case "EndShowReward" when isAdsErr: return false;
            case "EndShowReward" when showAdsRewardPlacementID == "":
                results.SendFinishInGame(UpdateUI);
                break;
        }
        return base.OnEvent(ev);
    }

    public override bool IsMatchAdsPlace(AdsPopPlace place) => place is AdsPopPlace.Result or AdsPopPlace.ResultLose;

    public override void OnClockAdsButton(AdsPopInfo info, int param)
    {
        showAdsRewardPlacementID = "";
        UserManager.instance.OnRecvAdsWatchedCallback = OnWatched;
        base.OnClockAdsButton(info, param);
    }

    public override void AdsReward(AdsManager.AdsResult result)
    {
        isAdsErr = result is not (AdsManager.AdsResult.Skipped or AdsManager.AdsResult.Finished);
        base.AdsReward(result);
    }

    private void OnWatched(string placement, bool isSkipped, int param, bool isSuccess)
    {
        if (!isSuccess) return;
        if (placement is helpCapsule or helpAvatar) showAdsRewardPlacementID = placement;
        else if (!isSkipped && placement == doubled) results.adsWatchData.SetShowReward();
        else if (!isSkipped && placement == quadrupled) results.adsWatchData.SetShowReward2();
    }

    private void InitUI()
    {
        if (!results.SetSelectData(UserManager.instance.userId)) return;
        itm_MonitorItem.Show(Owner.GetOrAdd<AssetLoader>(), results.selectData, hidesButton: true);
        itm_MonitorItem.ShowSelfBG();
        var before = results.GetDirectionBeforeInfo();
        UpdateLevelUI(before.exp, before.level, isLevelUp: false);
    }
}
