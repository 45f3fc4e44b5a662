using proto;

namespace Game;

/// <summary>
/// Follows the tap on the title: logs the player in, brings the game's content up to date and leads on to his name, to the
/// tutorial or home.
/// </summary>
public sealed partial class StartUp : Page
{
    // Events
    public const string ToCreateUserEvent = "ToCreateUser", ToTutorialEvent = "ToTutorial", ToNextEvent = "ToNext";

    /// <summary>Seen while something is downloaded.</summary>
    [Saved] public SceneObject uiRoot;

    /// <summary>Covers the title when the game has restarted by itself.</summary>
    [Saved] public SceneObject black;

    [Saved] public DataSetUp dataSetUp;
    [Saved] public Slider progressBar;
    [Saved] public Text progressText;

    /// <summary>The account to log in with instead of the player's own; empty for none.</summary>
    [Saved] public string loginId = "", loginPw = "";

    private bool isNextUserCreate, isEnd;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        Busy();
        black.ActiveSelf = UserManager.autoLogin;
        UserManager.autoLogin = false; // otherwise a log-in that fails would be repeated for ever
        uiRoot.ActiveSelf = false;
        dataSetUp.cbDownloadStart = () => uiRoot.ActiveSelf = true;
        Main.instance.ShowSending();
        ShowProgress(0, "");
        UserManager.instance.Login(OnLogin, OnLoginFailed, loginId, loginPw);
        return base.OnInitialize(ev);
    }

    protected override void OnFrame()
    {
        if (isBusy || isEnd) return;
        switch (dataSetUp.state)
        {
            case DataSetUp.State.Loading:
                ShowProgress(dataSetUp.progress, $"{dataSetUp.progress * 100:0.00}%");
                break;
            case DataSetUp.State.EndSetUp:
                NextPage();
                break;
            case DataSetUp.State.Reset:
                isEnd = true;
                Scenes.Load("Reset");
                break;
        }
    }

    private void OnLogin(bool isNewAccount)
    {
        isNextUserCreate = isNewAccount;
        Unbusy();
        if (UserManager.instance.availabledPushService)
        {
            // The push service may report a new device token long after this page has closed.
            Push.TokenReceived -= OnTokenReceived;
            Push.TokenReceived += OnTokenReceived;
        }
        PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.SuccessLogined);
        UserManager.instance.SendEnableDiff(dataSetUp.Initialize, OnLoginFailed);
    }

    private void OnLoginFailed(bool showNews)
    {
        Main.instance.HideSending();
        while (isBusy) Unbusy();
        if (showNews) PageManager.instance.OpenSystemNoticeWebView(NetworkManager.ilogin.webUrl, GetString("STR_News"), Leave);
        else Leave();

        void Leave()
        {
            PostEvent(PageEvent.Back);
            PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.FailedLogined);
        }
    }

    private void NextPage()
    {
        isEnd = true;
        if (isNextUserCreate)
        {
            UserManager.instance.isChangeName = false;
            Run(_ClearTitleBlack(() => PostEvent(ToCreateUserEvent)));
        }
        else
        {
            LoadHomeAhead();
            var user = UserManager.instance;
            // The server hears of its end at home. The game may have been closed before, or the servers.
            bool isPlayed = PlayerPrefsWrapper.GetTutorialPlayer() == user.supportId;
            PostEvent(user.IsTutorial(UserTutorialType.IngamePlay) && !isPlayed ? ToTutorialEvent : ToNextEvent);
        }
    }

    /// <summary>What takes longest is read while the screen goes dark.</summary>
    private void LoadHomeAhead()
    {
        var loader = Add<AssetLoader>();
        loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/hometop"));
        loader.Load<EngineObject>(new AssetPath("off/one/stage/stg_00_home"), AssetLoadFlag.UseBundle | AssetLoadFlag.NoLoadAsset);
    }

    private IEnumerator _ClearTitleBlack(Action onComplete)
    {
        PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.ClearTitleBlack);
        uiRoot.ActiveSelf = black.ActiveSelf = false;
        for (int i = 0; i < 3; i++) yield return Wait.PhysicsStep;
        onComplete();
    }

    private void ShowProgress(float progress, string text)
    {
        progressBar.Value = progress;
        progressText.Content = text;
    }

    private static void OnTokenReceived(string token)
    {
        PlayerPrefsWrapper.RegisterPushToken(token);
        if (UserManager.instance?.availabledPushService == true) Push.Subscribe("/topics/android");
        if (NetworkManager.isValidLogin && NetworkManager.isValidSoc)
            SocialsvProtoGen.Send(new UpdPushOptionSendData { fcm_token = token, option = new PushOption { enable_flag = 0 } });
    }
}
