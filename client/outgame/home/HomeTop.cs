using proto;

namespace Game;

/// <summary>
/// The home screen, between matches: the player's characters before his island, what waits for him, and the ways to all
/// other screens. This part is its life cycle and its calls to the server.
/// </summary>
public sealed partial class HomeTop : AdCallPage
{
    // Events
    public const string LockPsychopathEvent = "LockPsychopath", ToMultRoomEvent = "ToMultRoom", MenuEvent = "Menu";
    public const string CancelHelpAvatarEvent = "CancelHelpAvater", CharaSelectLeftEvent = "CharaSelectLeft";
    public const string CharaSelectRightEvent = "CharaSelectRight", TapCharaEvent = "TapChara", RankMatchEvent = "RankMatch";
    public const string ToCharaStatusTipsEvent = "ToCharaStatusTips", ToMultEvent = "ToMult", ToInfoEvent = "ToInfo";
    public const string ToChangeNameEvent = "ToChangeName", ToLoginBonusEvent = "ToLoginBonus";
    public const string ToRecvRankingRewardEvent = "ToRecvRankingReward", ToGachaEvent = "ToGacha";
    public const string ToUserTitleEvent = "ToUserTitle", ToMissionEvent = "ToMission", ToPresentBoxEvent = "ToPresentBox";
    public const string ToFriendEvent = "ToFriend", ToRankingEvent = "ToRanking", ToMyIslandEvent = "ToMyIsland", ToConfigEvent = "ToConfig";
    public const string ToPayPointDetailEvent = "ToPayPointDetail", ToMoneyDetailEvent = "ToMoneyDetail";
    public const string ShowPlayerEvent = "ShowPlayer", ShowIslandEvent = "ShowIsland", JoinCrewEvent = "JoinCrew", QuitEvent = "Quit";

    /// <summary>Shows the stage scenes, the capsules and the characters.</summary>
    [Saved] public AssetLoader loader;

    /// <summary>The last answer of the server; null before the first.</summary>
    private InHomeReceiveData homeData;

    /// <summary>True once the page has been open.</summary>
    private bool isStartPage;

    /// <summary>The login bonus opens by itself; what else there is to tell waits until it is closed.</summary>
    private bool toLoginBonus;

    /// <summary>A rank match is being joined: nothing else may happen.</summary>
    private bool isNotExecPageEvent;

    public int unlockRoomListLevel => OutGameSettings.isValid ? OutGameSettings.instance.unlockRoomListUserLevel : 0;
    public bool isUnlockRoomList => UserLevel >= unlockRoomListLevel;
    public int unlockPsychopathLevel => UserManager.instance.unlockPsychopathLevel;
    public bool isUnlockPsychopath => UserManager.instance.isUnlockPsychopath;

    /// <summary>Friends who play in the same game may ask the player while he is here, or wait for him.</summary>
    private readonly Renewal friendRenewal;

    public HomeTop() => friendRenewal = new Renewal(this);

    private static int UserLevel => UserManager.instance.userInfo?.level ?? 0;

    public override bool IsMatchAdsPlace(AdsPopPlace place) => place is AdsPopPlace.Home or AdsPopPlace.HomePsychopathFix;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        UserManager.autoLogin = false;
        GameUtility.PlayBGM(TZKSoundManager.SOUND_ID.BGM_OutGameHome);
        if (PlayerPrefsWrapper.GetSupportID() != UserManager.instance.supportId) PlayerPrefsWrapper.RegisterSupportID(UserManager.instance.supportId);
        homeScene = Run(LoadStage(0));
        var sounds = Run(TZKSoundManager.instance.LoadGroup(TZKSoundManager.SOUND_GROUP_SE));
        bool isStart = ev?.page is "StartUp" or "CreateUser";
        toNews = isStart && (newestNews.Length == 0 || newestNews != PlayerPrefsWrapper.GetReadNews());
        nextHomeBonus = PlayerPrefsWrapper.GetNextHomeBonusDate();

        yield return SendInHomeRequest(isAfterGameplay: false);
        if (OutGameSettings.isValid) EffectManager.instance.LoadAhead(OutGameSettings.instance.kiraModelFxSetting?.name);
        yield return BuildCharacterList();
        btn_Left.cycleDownTime = btn_Right.cycleDownTime = CycleTime;
        UpdateUI();

        PlaceCamera();
        TrackCenter();
        cmp_CharaDetail.Close();
        RoomManager.instance.Clear();
        if (isStart || ev?.page is "InGameResultReward" or "UserLevelUp") yield return FindLastCrew();
        isNotExecPageEvent = false;
        yield return base.OnInitialize(ev);
        // Of the two scenes behind the page at least the one in sight
        while (!sounds.IsDone || !homeScene.IsDone || InstantiateManager.instance.isRequesting) yield return null;
    }

    /// <summary>Also runs when a page above has been closed.</summary>
    public override void OnPageStart()
    {
        base.OnPageStart();
        if (!isStartPage) oldCenterCharaID = 0; // shows the details of the character in the middle
        shownNotices = Notice.None;
        if (toLoginBonus) ReportTutorial();
        else if (lastCrew is not null) OfferReturn();
        else HomeEvent_RankingRewardAndNews();
        userInfoUI.UpdateUI(isUnderLayout: true);
        if (PlayerPrefsWrapper.GetUserName() != UserManager.instance.userName) PlayerPrefsWrapper.RegisterUserName(UserManager.instance.userName);
        CountFriendRequests();
        LookForCrew();
        AskForReview();
        isStartPage = true;
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        isNotExecPageEvent = false;
        if (ev?.page == "MyIslandTop") PlaceCamera(); // it would still be on its way when the characters appear
        if (ev?.page == "HomeLoginBonus") toLoginBonus = false;
        if (ev?.page != "Help")
        {
            // Shows the details of the character in the middle again.
            oldCenterCharaID = 0;
            // These windows bring no news, and the player would have to wait for the answer.
            if (ev?.page is not ("PayPointDetail" or "MoneyDetail" or "CapsuleDetail")) yield return SendInHomeRequest(isAfterGameplay: false);
            // Draws, presents and missions bring capsules.
            capsuleListUI.UpdateList(loader);
        }
        // There may be new characters, and another one may have been chosen, also in place of a lent one.
        if (ev?.page is "PresentBox" or "HomeLoginBonus" or "GachaTop" or "GachaResult") yield return BuildCharacterList();
        UpdateBadge();
        yield return base.OnReturn(ev);
    }

    /// <summary>The server must know the chosen character before the player enters a room.</summary>
    public override IEnumerator OnLeave(PageEvent ev)
    {
        UpdateSelectModel(null);
        return base.OnLeave(ev);
    }

    public override IEnumerator OnQueryFinal(PageEvent ev)
    {
        UpdateSelectModel(null);
        return base.OnQueryFinal(ev);
    }

    public override void ExecBackKey()
    {
        if (!isValidBackKeyEvent) return;
        if (swt_Open.IsOn) SendEvent(MenuEvent);
        else AskToQuit();
    }

    /// <summary>Fetches the news, and loads the player's island once.</summary>
    public IEnumerator SendInHomeRequest(bool isAfterGameplay)
    {
        bool isAnswered = false;
        SocialsvProtoGen.Send(new InHomeSendData { is_after_gameplay = (sbyte)(isAfterGameplay ? 1 : 0) }, answer =>
        {
            homeData = answer;
            OnReceiveInHomeData(answer);
            isAnswered = true;
        }, () => isAnswered = true);
        while (!isAnswered) yield return null;

        if (homeData?.ingame is { Length: > 0 } && GetStageID() != loadStageID) UpdateStageName(GetStageID());
        if (loadMyIslandID != 1)
        {
            // The first one replaces all other scenes.
            while (!homeScene.IsDone) yield return null;
            yield return LoadStage(1);
        }
        if (homeData is null) yield break;
        OutGameManager.instance.SetRecvRankingReward(homeData.ranking_reward);
        // After a refused request the old answer is handled again.
        homeData.ranking_reward = null;
    }

    private void OnReceiveInHomeData(InHomeReceiveData answer)
    {
        if (answer.login_bonus is not { Length: > 0 }) return;
        toLoginBonus = true;
        var ev = CreateTransitionEvent(ToLoginBonusEvent);
        ev.objects.Add(answer);
        PageEvent.Release(ref ev);
    }

    private void AskToQuit() => GameUtility.OpenApplicationQuitConfirm(GetString("QuitConfirm"));

    /// <summary>Beginners play on one stage until they may choose rooms.</summary>
    private int GetStageID() => isUnlockRoomList ? homeData.ingame[0].stage_id : OutGameSettings.instance.tutorialStageID;
}
