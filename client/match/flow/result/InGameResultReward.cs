/*
 * Shows the user's total rewards and offers films for more experience or for help. InitUI draws
 * the state before the match, then UpdateUI writes the totals and starts the gauge.
 * OnClockAdsButton registers OnWatched, which sets a flag in results.adsWatchData or keeps the
 * placement of a help film. For experience, EndShowRewardEvent books the match again, and the
 * answer leads back to UpdateUI, where the new total restarts the gauge. For help, ShowReward
 * hands the answer to the manager and posts the event for its own page.
 */
using proto;

namespace Game;

/// <summary>The page with the player's rewards for the match. Short films double the experience, and double it again.</summary>
public partial class InGameResultReward : AdCallPage
{
    // Events
    public const string ToBeginnerSupportEvent = "ToBeginnerSupport", ToHomeEvent = "ToHome", ToLvupEvent = "ToLvup";
    public const string ToHelpNonSaveEvent = "ToHelpNonSave", ToHelpRewardDirectionEvent = "ToHelpRewardDirection";

    [Saved] public InGamePlayerMonitorItem itm_MonitorItem;
    [Saved] public TextEx txt_ExpValue, txt_RareMoneyValue, txt_MoneyValue, txt_RewardUpText, txt_LevelValueText, btn_ToHomeButtonText;
    [Saved] public SceneObject go_RewardUpRoot;
    [Saved] public TweenGroup tw_LevelUpEffect;
    [Saved] public ButtonEx btn_Rewardx2Button, btn_Rewardx4Button, btn_HelpButton;
    [Saved] public BeginnerMark com_Beginner;
    [Saved] public EffectCtrl ef_RewardUpFx;

    /// <summary>Surrounds the buttons of all offers.</summary>
    [Saved] public SceneObject go_Offers;

    /// <summary>A film for more experience is on offer, and the player hasn't declined it.</summary>
    private bool isShowRewardUpAds;

    /// <summary>
    /// isAdsErr holds the outcome of the last film; isToBeginnerSupport keeps the help for
    /// beginners from opening by itself twice.
    /// </summary>
    private bool isAdsErr, isToBeginnerSupport;

    /// <summary>The help that has been watched for; "" for none.</summary>
    private string showAdsRewardPlacementID = "";

    /// <summary>The reward of a watched video has yet to be shown on its own page.</summary>
    public bool isShowAdsRewardDirection => showAdsRewardPlacementID != "";

    public override string sendBackKeyEventName => ToHomeEvent;

    private static InGameResultManager results => InGameResultManager.instance;
    private bool hasHelpAds => IsShowAds(AdsRewardType.InGameHelpCapsule) || IsShowAds(AdsRewardType.InGameHelpAvater);
    /// <summary>
    /// Decides the text on the button and whether ToHomeEvent turns into ToLvupEvent.
    /// </summary>
    private static bool isLevelUp => InGameManager.instance.beforeUserInfo.level < UserManager.instance.userInfo.level;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        InitUI();
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override IEnumerator OnQueryFinal(PageEvent ev)
    {
        // Keeps a film's late answer from calling a page that is closing.
        UserManager.instance.OnRecvAdsWatchedCallback = null;
        FinishExpDirection();
        return base.OnQueryFinal(ev);
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        // Stops the gauge once more, because an UpdateUI after OnQueryFinal could have started it
        // again.
        FinishExpDirection();
        return base.OnFinalize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        // On return from either page the capsule tip is tried first, and the avatar tip only if
        // that call returns false. A null event or another page tries neither.
        if (ev?.page is "Help" or "InGameHelpRewardDirection" && !GameUtility.CheckJumpTutorialTips(UserTutorialType.CapsuleTips, this))
            GameUtility.CheckJumpTutorialTips(UserTutorialType.AvatarTips, this);
        return base.OnReturn(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        // FillGauge sets isExpDirection as it begins, so a gauge under way isn't restarted when
        // the page starts.
        if (!isExpDirection) StartExpDirection();
        if (isToBeginnerSupport || !hasHelpAds || !UserManager.instance.IsShowBeginnerMark(UserManager.instance.userInfo.level)) return;
        isToBeginnerSupport = true;
        PostEvent(ToBeginnerSupportEvent);
    }

    public override void UpdateUI()
    {
        var total = results.GetTotalReward();
        bool isDoubled = results.adsWatchData.isShowRewardUp, isQuadrupled = results.adsWatchData.isShowRewardUp2;
        go_RewardUpRoot.ActiveSelf = isDoubled || isQuadrupled;
        ShowRewardUpEffect(isDoubled || isQuadrupled);
        txt_RewardUpText.Content = GetString(isQuadrupled ? "STR_REWARD_UPUP" : "STR_REWARD_UP");
        txt_ExpValue.Content = total.getExp.ToString();
        txt_RareMoneyValue.Content = total.getRareMoney.ToString();
        txt_RareMoneyValue.Transform.Parent.Owner.ActiveSelf = total.getRareMoney > 0; // so far no match pays any
        txt_MoneyValue.Content = total.getMoney.ToString();
        SetupAds();
        // The operator can only take away what SetupAds has shown, so SetupAds must run first. The
        // first button goes after the first film, and the second stays only between the two films.
        btn_Rewardx2Button.Owner.ActiveSelf &= !isDoubled && !isQuadrupled;
        btn_Rewardx4Button.Owner.ActiveSelf &= isDoubled && !isQuadrupled;
        isShowRewardUpAds = btn_Rewardx2Button.Owner.ActiveSelf || btn_Rewardx4Button.Owner.ActiveSelf;
        btn_HelpButton.Owner.ActiveSelf = hasHelpAds;
        go_Offers.ActiveSelf = isShowRewardUpAds || hasHelpAds;
        btn_ToHomeButtonText.Content = GetString(isLevelUp ? "STR_NextLevelUp" : "STR_NextHome");
        // Keeps repeated calls from replaying the gauge. When a film lifts the total from 100 to
        // 200, the gauge fills with the added 100 only, as BaseUpdate has moved its start.
        if (total.getExp != memGetExp)
        {
            memGetExp = total.getExp;
            StartExpDirection();
        }
        base.UpdateUI();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            // While a film is on offer the question comes first. Leaving clears the flag and posts
            // the event again, which then reaches the next case or the base class.
            case ToHomeEvent when isShowRewardUpAds:
                PageManager.instance.OpenSystemQuestion(GetString("STR_DONT_ADS_PUSH"), btn_ToHomeButtonText.Content, GetString("Stay"), isLeaving =>
                {
                    if (!isLeaving) return;
                    isShowRewardUpAds = false;
                    PostEvent(ToHomeEvent);
                });
                return true;
            case ToHomeEvent when isLevelUp:
                FinishExpDirection();
                ev.name = ToLvupEvent;
                break;
            case ShowAdsStandaloneEvent:
                ev.id = 0;
                break;
            case ToHelpNonSaveEvent:
                Help.LookUp(ev, Help.TipsType.Help);
                break;
            // Stands before the next case so that a failed film books nothing. A help film that
            // succeeded matches neither and goes straight to the base class.
            case EndShowRewardEvent when isAdsErr: return true;
            case EndShowRewardEvent when !isShowAdsRewardDirection:
                results.SendFinishInGame(() =>
                {
                    // The answer may come after the page is gone.
                    if (this != null) UpdateUI();
                });
                break;
        }
        return base.OnEvent(ev);
    }

    public override bool IsMatchAdsPlace(AdsPopPlace place) => place is AdsPopPlace.Result or AdsPopPlace.ResultLose;

    public override void OnClockAdsButton(AdsPopInfo info, int param)
    {
        // Cleared so that an earlier help film doesn't make a film for experience count as help,
        // which would keep it from being booked.
        showAdsRewardPlacementID = "";
        UserManager.instance.OnRecvAdsWatchedCallback = OnWatched;
        base.OnClockAdsButton(info, param);
    }

    public override void AdsReward(AdsManager.AdsResult result)
    {
        // Skipping is no error here; OnWatched decides separately what a skipped film is worth.
        isAdsErr = result is not (AdsManager.AdsResult.Skipped or AdsManager.AdsResult.Finished);
        base.AdsReward(result);
    }

    /// <summary>No message tells of it: more experience fills the gauge, and help has a page of its own.</summary>
    public override void ShowReward(AdsWatchedReceiveData answer)
    {
        if (answer?.reward is not { Length: > 0 })
        {
            SetAdsInfo(null);
            UpdateUI();
            return;
        }
        base.ShowReward(null);
        if (isAdsErr) return;
        if (!isShowAdsRewardDirection)
        {
            GameUtility.PlaySE2D(SOUND_ID.SE_AdsResult);
            return;
        }
        // Stored before the event is posted, so that it is there when the event is handled.
        results.SetHelpRewardDirectionData(showAdsRewardPlacementID, answer);
        PostEvent(ToHelpRewardDirectionEvent);
    }

    private void OnWatched(string placement, bool isSkipped, int param, bool isSuccess)
    {
        if (!isSuccess) return;
        // A skipped help film still counts, but a skipped film for experience doesn't. Placements
        // are compared with the names of AdsRewardType members, so renaming a member changes what
        // matches.
        if (placement is nameof(AdsRewardType.InGameHelpCapsule) or nameof(AdsRewardType.InGameHelpAvater)) showAdsRewardPlacementID = placement;
        else if (!isSkipped && placement == nameof(AdsRewardType.InGameDoubleReward)) results.adsWatchData.SetShowReward();
        else if (!isSkipped && placement == nameof(AdsRewardType.InGameQuadrupleReward)) results.adsWatchData.SetShowReward2();
    }

    private void ShowRewardUpEffect(bool isShown)
    {
        // UpdateUI comes here on every call; only a change starts the effect, so it doesn't
        // replay.
        if (ef_RewardUpFx.Owner.ActiveSelf == isShown) return;
        ef_RewardUpFx.Owner.ActiveSelf = isShown;
        if (isShown) ef_RewardUpFx.ResetPlay();
    }

    private void InitUI()
    {
        // A user who isn't in the result gets neither the monitor item nor the starting level.
        if (!results.SetSelectData(UserManager.instance.userId)) return;
        itm_MonitorItem.Show(Owner.GetOrAdd<AssetLoader>(), results.selectData, hidesButton: true);
        itm_MonitorItem.ShowSelfBG();
        var before = results.GetDirectionBeforeInfo();
        UpdateLevelUI(before.exp, before.level, isLevelUp: false);
    }
}
