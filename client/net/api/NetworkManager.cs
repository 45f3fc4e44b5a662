using proto;

namespace Game;

/// <summary>
/// Owns the clients of the three servers. Each is made by its first handshake and used again by later ones; all go
/// when the game resets.
/// </summary>
public class NetworkManager : ComponentSingleton<NetworkManager>
{
    private LoginsvClient login;
    private SocialsvClient soc;
    private ActionsvClient act;

    /// <summary>The clients; null before their handshake and while there is no manager.</summary>
    public static LoginsvClient ilogin => isValid ? instance.login : null;
    public static SocialsvClient isoc => isValid ? instance.soc : null;
    public static ActionsvClient iact => isValid ? instance.act : null;

    public static bool isValidLogin => ilogin is not null;
    public static bool isValidSoc => isoc is not null;
    public static bool isValidAct => iact is not null;
    public static bool isConnectedAct => iact is { connected: true };

    /// <summary>The rooms don't answer at present.</summary>
    public static bool isHangingAct => iact is { connected: true, CommonHandler.isHanging: true };

    /// <summary>Also ends the present session.</summary>
    public void HandshakeLoginsvGatein(string path, string host, string port, Action<int, string> callback, bool https)
    {
        soc?.Clear();
        if (login is null) login = new LoginsvClient(path, host, port, https);
        else login.ChangeHost(path, host, port, https);
        login.Gatein(callback);
    }

    /// <inheritdoc cref="HandshakeLoginsvGatein"/>
    public void HandshakeLoginsvLogin(string uuid, Action<int, string> callback, string loginId = null, string password = null)
    {
        soc?.Clear();
        if (login is null) callback?.Invoke(-9999, "invalid flow.");
        else login.Login(uuid, callback, loginId, password);
    }

    /// <summary>
    /// Greets the social server; a new account is made there first. <paramref name="refused"/> gets the code and text
    /// of whichever call the server turns down.
    /// </summary>
    public void HandshakeSocialsv(Action<ConnectReceiveData> callback, Action<int, string> refused, bool https)
    {
        string key = login.isAccountCreate ? "" : login.loginData.sess_key, address = login.loginData.api_url;
        if (soc is null) soc = new SocialsvClient(key, address, https);
        else soc.ChangeHost(key, address, https);

        if (!login.isAccountCreate)
        {
            ConnectSocialsv(callback, refused);
            return;
        }
        var request = new CreateAccountSendData { auth_code_one_time_key = login.loginData.auth_code_one_time_key };
        int result = SocialsvProtoGen.Send(request, _ => ConnectSocialsv(callback, refused), LoginsvClient.Refused(refused));
        if (result < 0) refused((int)SvErr.Generic, "");
    }

    public void ConnectSocialsv(Action<ConnectReceiveData> callback, Action<int, string> refused)
    {
        var request = new ConnectSendData
        {
            os_version = DeviceInfo.OperatingSystem,
            model_name = DeviceInfo.Name,
            graphic_device = DeviceInfo.GraphicsDevice,
            memory_size = DeviceInfo.MemoryMegabytes,
        };
        int result = SocialsvProtoGen.Send(request, answer => callback(answer), LoginsvClient.Refused(refused));
        if (result < 0) refused((int)SvErr.Generic, "");
    }

    /// <summary>Connects to a room server; the callback runs within the call.</summary>
    public void HandshakeActionsv(string host, int port, Action<bool> callback)
    {
        act ??= new ActionsvClient();
        Run(act.TryConnect(host, port, callback, sendTimeoutMsec: 30000, recvTimeoutMsec: 30000));
    }

    /// <summary>Gives the account a name and password of the player's own.</summary>
    public void RegisterAccount(Action callback, string registerId, string registerPassword)
    {
        var request = new RegisterSendData
        {
            sess_key = soc.sessKey,
            auth_code = AuthCode.Get(),
            register_id = registerId,
            register_pw = registerPassword,
        };
        LoginsvProtoGen.Send(request, answer =>
        {
            if (string.IsNullOrEmpty(answer.register_one_time_key)) callback();
            else SocialsvProtoGen.Send(new RegisterAccountSendData { register_one_time_key = answer.register_one_time_key }, _ => callback());
        });
    }

    protected override void OnFrame()
    {
        soc?.Poll();
        act?.Poll();
    }

    protected override void OnRemove()
    {
        login?.Dispose();
        soc?.Dispose();
        act?.Close();
        base.OnRemove();
    }
}
