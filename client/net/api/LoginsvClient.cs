using proto;

namespace Kyv;

/// <summary>
/// Carries the calls of <see cref="LoginsvProtoGen"/> to the login server. Gate-in tells where everything is, login
/// who the player is. Between the two an account can be taken over from another device.
/// </summary>
public class LoginsvClient
{
    /// <summary>The latest answers, good or bad; null while a new one is awaited.</summary>
    public GateinReceiveData gateinData;
    public LoginReceiveData loginData;

    public string loginUrl = "";

    /// <summary>Head of the latest answer to a direct call to the social server.</summary>
    public CommonResultReceiveData commonData;

    public LoginsvClient(string path, string host, string port, bool https)
    {
        ChangeHost(path, host, port, https);
        LoginsvProtoGen.onSendCall += ProtoSendCall;
    }

    public bool gateined => gateinData is { res_code: >= 0 };
    public bool logined => loginData is { res_code: >= 0 };

    /// <summary>The account is new: the social server doesn't know it yet.</summary>
    public bool isAccountCreate => loginData is { res_code: (int)SvErr.LoginNewAccount };

    public string webUrl => gateinData?.web_url ?? "";
    public string resourceUrl => loginData?.resource_url ?? gateinData?.resource_url ?? "";
    public int patchVersion => loginData?.patch_version ?? 0;

    public void ChangeHost(string path, string host, string port, bool https)
    {
        var uri = https ? UriInfo.Https() : UriInfo.Http();
        uri.host = host;
        uri.port = port;
        uri.path = path;
        loginUrl = uri.url;
        UriInfo.Release(ref uri);
    }

    public void Dispose()
    {
        LoginsvProtoGen.onSendCall -= ProtoSendCall;
        DirectSocialsvFinal();
    }

    /// <summary>A refusal goes to <paramref name="errorCallback"/> if there is one, else to <paramref name="callback"/> too.</summary>
    public void Gatein(Action<int, string> callback, Action<int, string> errorCallback = null)
    {
        gateinData = null;
        loginData = null;
        string version = ThisGame.Date == "" ? AppInfo.Version : $"{AppInfo.Version}+{ThisGame.Date}";
        var request = new GateinSendData { market = (sbyte)MarketType.GooglePlay, cl_ver = version };
        errorCallback ??= callback;
        if (LoginsvProtoGen.Send(request, Received, Refused(errorCallback)) < 0) NotSent(errorCallback);

        void Received(GateinReceiveData answer)
        {
            gateinData = answer;
            DirectSocialsvInit();
            if (!string.IsNullOrEmpty(answer.login_url)) loginUrl = answer.login_url;
            (answer.res_code < 0 ? errorCallback : callback)?.Invoke(answer.res_code, answer.res_str);
        }
    }

    /// <summary>Gates in first where that has not been done.</summary>
    public void Login(string uuid, Action<int, string> callback, string loginId, string password)
    {
        if (gateined) _Login(uuid, callback, loginId, password);
        else Gatein((_, _) => _Login(uuid, callback, loginId, password), callback);
    }

    public void _Login(string uuid, Action<int, string> callback, string loginId, string password)
    {
        loginData = null;
        DirectSocialsvFinal();
        var request = new LoginSendData
        {
            os = (sbyte)OsType.Android,
            carrier = (sbyte)CarrierType.None,
            market = (sbyte)MarketType.GooglePlay,
            lang = (sbyte)LangType.Jp,
            uuid = uuid,
            device = DeviceInfo.Model,
            token = PlayerPrefsWrapper.GetPushToken(),
            cl_ver = AppInfo.Version,
            os_ver = DeviceInfo.OperatingSystem,
            hash_token = Tokens.GetHashToken(uuid),
            id = loginId,
            pw = password,
            auth_code = AuthCode.Get(),
        };
        if (LoginsvProtoGen.Send(request, Received, Refused(callback)) < 0) NotSent(callback);

        void Received(LoginReceiveData answer)
        {
            loginData = answer;
            if (answer.res_code >= 0) AuthCode.Set(answer.auth_code, force: false);
            callback?.Invoke(answer.res_code, answer.res_str);
        }
    }

    /// <summary>Makes this device's account the one that the code was issued for. False before gate-in.</summary>
    public bool SendInheritCodeEnter2(string uuid, string inheritCode, Action<int, string> callback)
    {
        if (!gateined) return false;
        DirectSocialsvInit(); // a login that was refused has ended it
        var request = new InheritCodeEnter2SendData { inherit_code = inheritCode, token = Tokens.GetAccountInheritToken(uuid, inheritCode), uuid = uuid };
        if (SocialsvProtoGen.Send(request, Received, Refused(callback)) < 0) NotSent(callback);
        return true;

        void Received(InheritCodeEnter2ReceiveData answer)
        {
            if (string.IsNullOrEmpty(answer.auth_code))
            {
                callback?.Invoke((int)SvErr.Generic, "");
                return;
            }
            PlayerPrefsWrapper.DeleteUUID();
            AuthCode.Set(answer.auth_code, force: true);
            callback?.Invoke(0, "");
        }
    }

    public void GateOut()
    {
        gateinData = null;
        DirectSocialsvFinal();
    }

    /// <summary>A refusal must never look like success, whatever code the server gave it.</summary>
    internal static RecvWarningCallback Refused(Action<int, string> callback) => (code, text) =>
    {
        callback?.Invoke(code < 0 ? (int)code : (int)SvErr.Generic, text);
        return false;
    };

    private int ProtoSendCall(string json, LoginsvProtoGen.LOGINSV_PROTO_METHOD_DEF id, HttpClient.RecvFunc done)
    {
        // Failures of the log-in are reported, not offered for a retry.
        HttpClient.instance.OnDisconnection = null;
        HttpClient.instance.OnTimeout = null;
        return Post(loginUrl, LoginsvProtoGen.LOGINSV_PROTO_METHOD_NAME[(int)id].ToLowerInvariant() + ".php", json, done);
    }

    private static int Post(string endpoint, string path, string json, HttpClient.RecvFunc done)
    {
        var uri = UriInfo.Http();
        uri.endpoint = endpoint;
        uri.path = path;
        int result = HttpClient.instance.SendPost(ref uri, json, done);
        UriInfo.Release(ref uri); // still ours after a refusal
        return result;
    }

    // The social server's hooks lead here from gate-in to login, for the one call that needs no session.
    private void DirectSocialsvInit()
    {
        DirectSocialsvFinal();
        SocialsvProtoGen.onSendCall += DirectSocialsvProtoSendCall;
        SocialsvProtoGen.onCommonResultRecvCall += DirectSocialsvCommonResultReceive;
    }

    private void DirectSocialsvFinal()
    {
        SocialsvProtoGen.onSendCall -= DirectSocialsvProtoSendCall;
        SocialsvProtoGen.onCommonResultRecvCall -= DirectSocialsvCommonResultReceive;
    }

    private int DirectSocialsvProtoSendCall(string json, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id, HttpClient.RecvFunc done) => id switch
    {
        < 0 or >= SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF.sizeof_SOCIALSV_PROTO_METHOD_DEF => 0,
        SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF.INHERITCODEENTER2 =>
            Post(gateinData.api_url, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[(int)id], json, done),
        _ => -1,
    };

    private bool DirectSocialsvCommonResultReceive(CommonResultReceiveData result)
    {
        commonData = result;
        return result.res_code >= 0;
    }

    private static void NotSent(Action<int, string> callback) => callback?.Invoke((int)SvErr.Generic, "");
}
