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
    public const string QuitEvent = "Quit";

    /// <summary>Shows the stage scenes, the capsules and the characters.</summary>
    [Saved] public AssetLoader loader;

    /// <summary>The last answer of the server; null before the first.</summary>
    private InHomeReceiveData homeData;

    /// <summary>True once the page has been open.</summary>
    private bool isStartPage;

    /// <summary>The login bonus opens by itself. The other notices wait until it is closed.</summary>
    private bool toLoginBonus;

    /// <summary>A rank match is being joined: nothing else may happen.</summary>
    private bool isNotExecPageEvent;

    public int unlockRoomListLevel => OutGameSettings.instance?.unlockRoomListUserLevel ?? 0;
    public bool isUnlockRoomList => UserLevel >= unlockRoomListLevel;
    public int unlockPsychopathLevel => UserManager.instance.unlockPsychopathLevel;
    public bool isUnlockPsychopath => UserManager.instance.isUnlockPsychopath;

    private static int UserLevel => UserManager.instance.userInfo?.level ?? 0;

    public override bool IsMatchAdsPlace(AdsPopPlace place) => place is AdsPopPlace.Home or AdsPopPlace.HomePsychopathFix;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        UserManager.autoLogin = false;
        GameUtility.PlayBGM(SOUND_ID.BGM_OutGameHome);
        if (PlayerPrefsWrapper.GetSupportID() != UserManager.instance.supportId) PlayerPrefsWrapper.RegisterSupportID(UserManager.instance.supportId);
        homeScene = Run(LoadStage(0));
        var sounds = Run(TZKSoundManager.instance.LoadGroup(TZKSoundManager.SOUND_GROUP_SE));
        toNews = ev?.page is "StartUp" or "CreateUser";

        // Before the notices: who closes the game at one of them needn't play the tutorial again.
        var user = UserManager.instance;
        if (user.IsTutorial(UserTutorialType.IngamePlay)) user.SendEndTutorial(UserTutorialType.IngamePlay, rewards => tutorialRewards = rewards);
        yield return SendInHomeRequest(isAfterGameplay: false);
        if (OutGameSettings.isValid) EffectManager.instance.LoadAhead(OutGameSettings.instance.kiraModelFxSetting?.name);
        yield return BuildCharacterList();
        btn_Left.cycleDownTime = btn_Right.cycleDownTime = CycleTime;
        UpdateUI();

        PlaceCamera();
        RoomManager.instance.Clear();
        isNotExecPageEvent = false;
        yield return base.OnInitialize(ev);
        // Of the two scenes behind the page at least the one in sight
        while (!sounds.IsDone || !homeScene.IsDone || InstantiateManager.instance.isRequesting) yield return null;
    }

    /// <summary>Also runs when a page above has been closed. <see cref="OnReturn"/> goes on with the notices then.</summary>
    public override void OnPageStart()
    {
        base.OnPageStart();
        if (!isStartPage && !toLoginBonus) HomeEvent_RankingRewardAndNews();
        userInfoUI.UpdateUI(isUnderLayout: true);
        if (PlayerPrefsWrapper.GetUserName() != UserManager.instance.userName) PlayerPrefsWrapper.RegisterUserName(UserManager.instance.userName);
        AskForReview();
        isStartPage = true;
        // Not while the page opens: the player waits before a darkened screen for each answer.
        FriendManager.Create();
        FriendManager.instance.GetFriendList((_, received, _) =>
        {
            if (this != null) friendBadge.UpdateBadge(received?.Length ?? 0);
        });
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        isNotExecPageEvent = false;
        if (ev?.page != "Help")
        {
            oldCenterCharaID = 0; // the name and abilities of the character in the middle are shown again
            yield return SendInHomeRequest(isAfterGameplay: false);
        }
        if (ev?.page == "GachaResult" || isLentCharacterGone) yield return BuildCharacterList(); // one may have been chosen in place of a lent one
        else if (ev?.page is "PresentBox" or "GachaTop" or "HomeLoginBonus")
        {
            InitCharModelList(); // there may be new ones
            FocusSelectedAvater(GetUserModel());
        }
        switch (ev?.page)
        {
            case "HomeLoginBonus": HomeEvent_RankingRewardAndNews(); break;
            case "RecvRankingReward": ForceOpenNews(); break;
            case "Help": CheckTutorialTips(); break;
            case "MyIslandTop": PlaceCamera(); break; // it would still be on its way when the characters appear
        }
        UpdateUI(); // draws and missions change more than the badges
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

    /// <summary>Asks the server for the home screen's news. The player's island is loaded once.</summary>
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
