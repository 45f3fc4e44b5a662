using proto;

namespace Game;

/// <summary>
/// The player: logs in, then tells everyone what the servers know about him and changes it for them.
/// This part is the log-in: gate-in, login, a second login, the greeting of the social server, and all of his data.
/// </summary>
public partial class UserManager : ComponentSingleton<UserManager>
{
    /// <summary>Logs in again at once after a reset.</summary>
    [SurvivesReset] public static bool autoLogin;

    /// <summary>Shows a failed log-in: the text, what follows when the player closes it, whether it is maintenance.</summary>
    public static Action<string, Action, bool> OpenErrorMessage = static (text, closed, isMaintenance) =>
    {
        if (PageManager.instance != null)
        {
            PageManager.instance.OpenErrorMessage(text, closed, isMaintenance);
            return;
        }
        Log.Warning(text);
        closed();
    };

    /// <summary>A step of the log-in is under way; others are ignored meanwhile.</summary>
    public bool isBusy { get; private set; }

    public int userId { get; private set; }
    public string supportId { get; private set; }
    public int lostPoint { get; private set; }
    public bool isReplaceUserName { get; private set; }
    public bool isChangeName = true;

    /// <summary>The version of the content to play with, in place of the server's; null for that.</summary>
    public string forceBundleVer;

    /// <summary>The player can get push messages.</summary>
    public bool availabledPushService;

    /// <summary>After maintenance the title page opens the news.</summary>
    public bool isShowMaintenanceNews;

    /// <summary>What the servers keep about the player; null until all of it has come.</summary>
    public DiffResultDataManagerGen diffMgr { get; private set; }

    /// <summary>Only finds out where the servers are. The callback gets false.</summary>
    public void GateinOnly(Action<bool> callback, Action<bool> failedCallback)
    {
        if (isBusy) return;
        isBusy = true;
        Gatein(_ =>
        {
            isBusy = false;
            callback?.Invoke(false);
        }, failedCallback);
    }

    /// <summary>
    /// Logs in. The callback learns whether the player has to choose a name first, the failed one whether to show the
    /// news; every failure but maintenance resets the game instead.
    /// </summary>
    public void Login(Action<bool> callback, Action<bool> failedCallback, string loginId = null, string password = null)
    {
        if (isBusy) return;
        isBusy = true;
        if (NetworkManager.ilogin is { gateined: true }) LoginWith(PlayerPrefsWrapper.GetUuid());
        else Gatein(LoginWith, failedCallback);

        void LoginWith(string uuid) => NetworkManager.instance.HandshakeLoginsvLogin(uuid, (code, text) =>
        {
            if (code < 0)
            {
                Fail(code, text, failedCallback);
                return;
            }
            isBusy = false;
            ConnectSocialsv(uuid, callback, failedCallback, loginId, password);
        }, loginId, password);
    }

    /// <summary>The second half of the log-in, which begins with a login of its own.</summary>
    public void ConnectSocialsv(string uuid, Action<bool> callback, Action<bool> failedCallback, string loginId = null, string password = null)
    {
        if (isBusy) return;
        isBusy = true;
        NetworkManager.instance.HandshakeLoginsvLogin(uuid, (code, text) =>
        {
            if (code < 0)
            {
                Fail(code, text, failedCallback);
                return;
            }
            if (PlayerPrefsWrapper.GetPreUuid().Length > 0) PlayerPrefsWrapper.RegisterUUID();
            NetworkManager.instance.HandshakeSocialsv(Connected, (code, text) => Fail(code, text, failedCallback), https: false);
        }, loginId, password);

        void Connected(ConnectReceiveData answer)
        {
            isBusy = false;
            callback?.Invoke(answer.do_create_user != 0);
            userId = answer.hand_shake.userid;
            lostPoint = answer.lost_free_point;
            isReplaceUserName = answer.replace_user_name > 0;
            supportId = answer.hand_shake.supportid;
        }
    }

    /// <summary>
    /// Fetches all of the player's data; from now on every answer keeps it current, and calls to the social server wait
    /// for each other.
    /// </summary>
    public void SendEnableDiff(Action callback, Action<bool> failedCallback = null)
    {
        var social = NetworkManager.isoc;
        if (social is not { DiffMgr: null }) return;
        isBusy = true;
        social.SwitchSendQueue(true);
        social.EnableDiff<DiffResultDataManager>(_ =>
        {
            if (!isBusy) return; // part of the answer could not be read, which was told already
            isBusy = false;
            diffMgr = social.DiffMgr;
            if (userInfo is null || serverConstInfo is null) Fail((int)SvErr.Generic, "", failedCallback);
            else callback?.Invoke();
        }, Kyv.LoginsvClient.Refused((code, text) => Fail(code, text, failedCallback)));
    }

    /// <summary>Tells the player why he is not logged in, then resets the game; after maintenance the caller goes on.</summary>
    public void OnLoginError(int code, string text, Action<bool> failedCallback)
    {
        if (code >= 0) return;
        Log.Warning($"Login failed: {(SvErr)code} {text}", this);
        if (code == (int)SvErr.Maintenance)
        {
            if (string.IsNullOrEmpty(text)) text = TextIds.Maintenance.text;
            OpenErrorMessage(text, () => failedCallback?.Invoke(isShowMaintenanceNews), true);
            return;
        }
        var reason = (SvErr)code switch
        {
            SvErr.LoginAuthCodeStop => TextIds.AccountIsPaused,
            SvErr.LoginClVer => ThisGame.IsGuest ? TextIds.HostHasOther : TextIds.ProgramIsOld,
            SvErr.LoginDeviceChange or SvErr.LoginSession or SvErr.LoginAccount or SvErr.LoginPassword => TextIds.AccountHasMoved,
            SvErr.LoginBan => TextIds.AccountClosed,
            SvErr.Login500Account => ThisGame.IsGuest ? TextIds.HostLacksPlayer : TextIds.PlayerIsMissing,
            _ => TextIds.LoginFailed,
        };
        string message = reason.text;
        // Without this message the player would wait for ever.
        if (string.IsNullOrEmpty(message)) message = string.IsNullOrEmpty(text) ? $"Login failed ({code})." : text;
        OpenErrorMessage(message, () =>
        {
            if (reason == TextIds.ProgramIsOld) GameUtility.TransitionStore();
            Scenes.Load("Reset");
        }, false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        LoginsvProtoGen.onErrorRecvCall += EndStep;
        SocialsvProtoGen.onErrorRecvCall += EndStep;
    }

    protected override void OnRemove()
    {
        LoginsvProtoGen.onErrorRecvCall -= EndStep;
        SocialsvProtoGen.onErrorRecvCall -= EndStep;
        base.OnRemove();
    }

    private void Gatein(Action<string> next, Action<bool> failedCallback)
    {
        ThisGame.FindServers();
        Kyv.HttpClient.instance.acceptCompressEnable = true;
        string uuid = PlayerPrefsWrapper.GetUuid();
        if (uuid.Length == 0) PlayerPrefsWrapper.InitUUID(out uuid);
        if (PlayerPrefsWrapper.GetPreUuid().Length > 0) PlayerPrefsWrapper.RegisterUUID();

        var (path, host, port, https) = LoginServer();
        NetworkManager.instance.HandshakeLoginsvGatein(path, host, port, (code, text) =>
        {
            if (code < 0) Fail(code, text, failedCallback);
            else next(uuid);
        }, https);
    }

    // A host name alone stands for the usual place on it.
    private static (string Path, string Host, string Port, bool Https) LoginServer()
    {
        string address = Settings.LoginAddress;
        return address.Contains("://") && Uri.TryCreate(address, UriKind.Absolute, out var server)
            ? (server.AbsolutePath.TrimStart('/'), server.Host, server.Port.ToString(), server.Scheme == Uri.UriSchemeHttps)
            : ("/", address, "443", true);
    }

    private void Fail(int code, string text, Action<bool> failedCallback)
    {
        isBusy = false;
        OnLoginError(code, text, failedCallback);
    }

    // An invalid answer ends the step without a callback; the error dialog lets the player continue.
    private void EndStep(long code, string text) => isBusy = false;
}
