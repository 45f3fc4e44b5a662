namespace Game;

/// <summary>
/// The first screen. Before the game may start, the player agrees to terms of service and a privacy policy that are newer
/// than those he knows. The start-up page that "Start" leads to lies above this one and tells it what to show.
/// </summary>
public sealed partial class TitleTop : Page
{
    // Events
    public const string AgreeNoEvent = "AgreeNo", StartEvent = "Start", AgreeYesEvent = "AgreeYes", AgreeInvalidEvent = "AgreeInvalid";
    public const string ShowTosEvent = "ShowTos", ShowPrivacyPolicyEvent = "ShowPrivacyPolicy", CacheClearEvent = "CacheClear";
    public const string CheckPushServiceEvent = "CheckPushService", ToAccountInheritBeforeEvent = "ToAccountInheritBefore";
    public const string AutoLoginEvent = "AutoLogin", ToAccountInheritEvent = "ToAccountInherit", ToTogetherEvent = "ToTogether";
    public const string ChangeGameEvent = "ChangeGame", CopyInvitationEvent = MultRoom.CopyInvitationEvent;

    [Saved] public SceneObject uiRoot;

    /// <summary>The panel on which the player agrees, and the terms that open from it.</summary>
    [Saved] public SceneObject go_TosAndPolicyRoot, go_Tos;

    /// <summary>The controls of the title, and its logo.</summary>
    [Saved] public CanvasGroup cvs_Under, cvs_logo;

    /// <summary>For the terms of service and for the privacy policy.</summary>
    [Saved] public NoticeAndConfirm[] noticeAndConfirms = [];

    [Saved] public SceneObject go_OKButtonBlocker;

    /// <summary>Leads to friends.</summary>
    [Saved] public SceneObject go_Together;

    /// <summary>Tells that friends meet in this game. A host can copy his invitation there.</summary>
    [Saved] public SceneObject go_TogetherNote, go_CopyInvitation;
    [Saved] public Text txt_TogetherNote;

    /// <summary>Leads from a game with friends back to the player's own.</summary>
    [Saved] public SceneObject go_OwnGame;
    [Saved] public Text txt_OwnGame;

    [Saved] public Text appVer, supportID;
    [Saved] public Image black;

    /// <summary>The player has looked at the document since the panel was set up.</summary>
    private bool isConfirmTos, isConfirmPrivacyPolicy;

    [SurvivesReset] private static bool isUnsavedKnown;

    private static readonly Version none = new(0, 0, 0);

    /// <summary>There are terms that the player has not agreed to.</summary>
    public static bool showTos => GetVersion("account/TermsOfService") > PlayerPrefsWrapper.GetTosVersion();
    public static bool showPolicy => GetVersion("account/PrivacyPolicy") > PlayerPrefsWrapper.GetPrivacyPolicyVersion();

    private static bool IsGatedIn => NetworkManager.ilogin is { gateined: true };

    /// <summary>Tells the player that nothing can be saved, until he has closed the message once. It may go unread when the game resets.</summary>
    public static void TellUnsaved()
    {
        if (isUnsavedKnown || PageManager.instance.systemContext.isActive) return;
        PageManager.instance.OpenErrorMessage(TextIds.NothingIsSaved.text, static () => isUnsavedKnown = true);
    }

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        if (TZKSoundManager.instance != null) yield return TZKSoundManager.instance.LoadGroup(TZKSoundManager.SOUND_GROUP_SE_COMMON);
        if (PlayerPrefsWrapper.IsLocked) Preferences.AreDamaged = true;
        InitUI();
        GameUtility.PlayBGM(SOUND_ID.BGM_Title);
        UpdateUI();
        yield return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        Main.instance.HideSecondSplash();
        if (!AdsManager.isInitialized)
            PageManager.instance.OpenSystemMessage(GetString("FAILED_ADS_INIT", $"isInitialized: {AdsManager.isInitialized}"), Runtime.Quit);
        if ((Settings.IsDamaged || Preferences.AreDamaged) && Files.AreHeld)
            PageManager.instance.OpenErrorMessage(string.Format(TextIds.HeldFiles.text, Files.PrivateFolder), Runtime.Quit);
        else if (Settings.IsDamaged) PageManager.instance.OpenErrorMessage(string.Format(TextIds.DamagedSettings.text, Files.PrivateFolder), Runtime.Quit);
        else if (Preferences.AreDamaged) AskToBeginAnew();
        else if (!UserManager.autoLogin && !Files.KeepsFiles) TellUnsaved();
        base.OnPageStart();
    }

    public override void UpdateUI()
    {
        base.UpdateUI();
        string id = PlayerPrefsWrapper.GetSupportID();
        supportID.Content = id != "" ? id : GetString("NOTHING_ID");
        appVer.Content = AppInfo.Version;
        go_OKButtonBlocker.ActiveSelf = false;
        ShowGame();
    }

    public override void OnNotify(ulong flags)
    {
        if (CheckNotifyFlag(flags, NotifyFlag.SuccessLogined)) cvs_Under.Alpha = 0;
        if (CheckNotifyFlag(flags, NotifyFlag.PatchDownload)) cvs_logo.Alpha = 0;
        if (CheckNotifyFlag(flags, NotifyFlag.ClearTitleBlack)) Uncover(controls: 0);
        if (CheckNotifyFlag(flags, NotifyFlag.FailedLogined)) Uncover(controls: 1);
        base.OnNotify(flags);
    }

    public override void ExecBackKey()
    {
        if (UserManager.autoLogin) return;
        if (go_Tos.ActiveSelf) SendEvent(CloseTextListEvent);
        else if (go_TosAndPolicyRoot.ActiveSelf) SendEvent(AgreeNoEvent);
        else GameUtility.OpenApplicationQuitConfirm(GetString("QuitConfirm"));
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case StartEvent when OpenTos():
                return true;
            case AgreeYesEvent:
                CloseTos(isAgree: true);
                PostEvent(StartEvent);
                break;
            case AgreeNoEvent:
                InitTosAndPolicy();
                UpdateUI();
                break;
            case AgreeInvalidEvent:
                TellWhatIsMissing();
                break;
            case ShowTosEvent:
                go_Tos.ActiveSelf = true;
                break;
            case CloseTextListEvent:
                isConfirmTos = true;
                go_Tos.ActiveSelf = false;
                UpdateUI();
                break;
            case ShowPrivacyPolicyEvent:
                GameUtility.OpenPrivacyPolicy(GetString("PrivacyPolicyTitle"), () =>
                {
                    isConfirmPrivacyPolicy = true;
                    UpdateUI();
                });
                break;
            case CacheClearEvent:
                PageManager.instance.OpenSystemConfirm(GetString("CacheClearConfirm"), GetString("CacheClear"), GetString("CacheKeep"), isYes =>
                {
                    if (isYes) AssetLoadManager.ClearStorageCaches();
                });
                break;
            case CheckPushServiceEvent:
                Run(CheckPushService());
                break;
            case CopyInvitationEvent:
                Share.Show(ThisGame.Invitation);
                break;
            case ToAccountInheritBeforeEvent:
                ToAccountInherit();
                return true;
            case ChangeGameEvent:
                OtherGame.Start(this, OtherGame.Own);
                return true;
        }
        return base.OnEvent(ev);
    }

    public override void OnQuery(PageEvent ev)
    {
        if (ev.name == AutoLoginEvent) PostEvent(CheckPushServiceEvent);
        else if (ev.name == StartEvent) ev.pageData = "LoginBonus";
    }

    /// <summary>The log-in would make a new player, and nothing would lead back to the old one.</summary>
    private static void AskToBeginAnew() => PageManager.instance.OpenSystemConfirm(
        string.Format(TextIds.DamagedPreferences.text, Files.PrivateFolder), TextIds.NewPlayer.text, TextIds.Quit.text, isYes =>
        {
            if (isYes) Preferences.AreDamaged = false;
            else Runtime.Quit();
        });

    /// <summary>Shows the title after the game has logged in by itself, or has failed to.</summary>
    /// <param name="controls">Alpha of the buttons.</param>
    private void Uncover(float controls)
    {
        cvs_Under.Alpha = controls;
        cvs_logo.Alpha = 1; // a download hides it
        uiRoot.ActiveSelf = true;
        black.Owner.ActiveSelf = false;
    }

    private void ShowGame()
    {
        bool isWithFriends = ThisGame.IsHost || ThisGame.IsGuest, mayChange = OtherGame.Prepare is not null;
        go_Together.ActiveSelf = mayChange && !ThisGame.IsHost;
        go_TogetherNote.ActiveSelf = isWithFriends;
        go_CopyInvitation.ActiveSelf = ThisGame.Invitation != "";
        go_OwnGame.ActiveSelf = isWithFriends && mayChange;
        txt_TogetherNote.Content = GetString(ThisGame.IsGuest ? "GUEST" : ThisGame.Invitation == "" ? "HOST_ALONE" : "HOST", ThisGame.Invitation);
        txt_OwnGame.Content = GetString(ThisGame.IsHost ? "STOP_HOSTING" : "OWN_GAME");
    }

    private void InitUI()
    {
        InitTosAndPolicy();
        black.Owner.ActiveSelf = false;
        if (showTos || showPolicy || Preferences.AreDamaged) UserManager.autoLogin = false; // nobody can answer for the player
        if (!UserManager.autoLogin) return;
        black.Owner.ActiveSelf = true;
        PostEvent(AutoLoginEvent);
        uiRoot.ActiveSelf = false;
    }

    private void InitTosAndPolicy()
    {
        isConfirmTos = isConfirmPrivacyPolicy = false;
        noticeAndConfirms[0].Setup(IsNothing(PlayerPrefsWrapper.GetTosVersion()), showTos);
        noticeAndConfirms[1].Setup(IsNothing(PlayerPrefsWrapper.GetPrivacyPolicyVersion()), showPolicy);
        CloseTos(isAgree: false);
    }

    /// <summary>False when there is nothing to agree to.</summary>
    private bool OpenTos()
    {
        if (!showTos && !showPolicy) return false;
        go_TosAndPolicyRoot.ActiveSelf = true;
        cvs_Under.Alpha = 0;
        return true;
    }

    private void CloseTos(bool isAgree)
    {
        go_TosAndPolicyRoot.ActiveSelf = go_Tos.ActiveSelf = false;
        if (!isAgree)
        {
            cvs_Under.Alpha = 1;
            return;
        }
        if (showTos) PlayerPrefsWrapper.RegisterTosVersion(GetVersion("account/TermsOfService"));
        if (showPolicy) PlayerPrefsWrapper.RegisterPrivacyPolicyVersion(GetVersion("account/PrivacyPolicy"));
    }

    private void TellWhatIsMissing()
    {
        bool isTosMissing = showTos && !isConfirmTos, isPolicyMissing = showPolicy && !isConfirmPrivacyPolicy;
        if (!isTosMissing && !isPolicyMissing) return;
        PageManager.instance.OpenSystemMessage(GetString(
            isTosMissing && isPolicyMissing ? "AgreeInvalidTosAndPolicy" : isTosMissing ? "AgreeInvalidTos" : "AgreeInvalidPolicy"));
    }

    private IEnumerator CheckPushService()
    {
        Busy();
        var check = Push.Check();
        yield return check;
        Unbusy();
        UserManager.instance.availabledPushService = check.Error == "";
        SendEvent(StartEvent);
    }

    /// <summary>Opens the page that takes over an account. It needs the addresses of the servers, so these are fetched first.</summary>
    private void ToAccountInherit()
    {
        if (IsGatedIn)
        {
            PostEvent(ToAccountInheritEvent);
            return;
        }
        // During a log-in the manager ignores other requests, and would never call back.
        if (UserManager.instance.isBusy) return;
        Main.instance.ShowSending();
        Busy();
        UserManager.instance.GateinOnly(_ =>
        {
            End();
            PostEvent(ToAccountInheritEvent);
        }, showNews =>
        {
            End();
            if (showNews) PageManager.instance.OpenSystemNoticeWebView(NetworkManager.ilogin.webUrl, GetString("STR_News"));
        });

        void End()
        {
            Main.instance.HideSending();
            Unbusy();
        }
    }

    /// <summary>What the text table says is current. A text that is no version asks for nothing.</summary>
    private static Version GetVersion(string group) => Version.TryParse(StringContainer.GetText(group, 0), out var version) ? version : none;

    /// <summary>The player has never agreed to anything.</summary>
    private static bool IsNothing(Version accepted) => accepted is { Major: 0, Minor: 0, Build: 0 };

    /// <summary>Says of a document that it is new, or that it is as the player knows it.</summary>
    [Saved]
    public partial class NoticeAndConfirm
    {
        public SceneObject updateText, notUpdateText;

        public void Setup(bool isNotStart, bool isNoticeUpdate)
        {
            updateText.ActiveSelf = isNoticeUpdate && !isNotStart;
            notUpdateText.ActiveSelf = !isNoticeUpdate && !isNotStart;
        }
    }
}
