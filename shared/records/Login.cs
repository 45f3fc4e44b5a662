// The three methods of the login server.
namespace proto;

/// <summary>First contact: tells the client where the other servers are.</summary>
[LoginMethod(0)]
public class GateinSendData
{
    public sbyte market;
    public string cl_ver;
}

public class GateinReceiveData
{
    public int res_code;
    public string res_str;
    public string login_url;
    public string resource_url;
    public string web_url;
    public string api_url;
    public int patch_version;
    public sbyte cdn_enable;
    public sbyte is_mainte;
}

/// <summary>Finds the account, or makes one.</summary>
[LoginMethod(1)]
public class LoginSendData
{
    public sbyte os;
    public sbyte carrier;
    public sbyte market;
    public sbyte lang;
    public string uuid;
    public string device;
    public string token; // for push messages
    public string cl_ver;
    public string os_ver;
    public string hash_token;
    public string id;
    public string pw;
    public string auth_code;
}

public class LoginReceiveData
{
    public int res_code; // 1: the account is new
    public string res_str;
    public string sess_key;
    public string api_url;
    public string resource_url;
    public string web_url;
    public int patch_version;
    public sbyte regist_ok;
    public string auth_code;
    public string auth_code_one_time_key; // names the new account to the social server
}

[LoginMethod(2)]
public class RegisterSendData
{
    public string sess_key;
    public string auth_code;
    public string register_id;
    public string register_pw;
}

public class RegisterReceiveData
{
    public short res_code;
    public string register_one_time_key;
}
