// Greeting the social server, making an account, handing it over to another device.
namespace proto;

public class HandsShakeInfo
{
    public int userid;
    public string inviteid;
    public string supportid;
}

[Method(8)]
public class ConnectSendData
{
    public string os_version;
    public string model_name;
    public string graphic_device;
    public int memory_size; // megabytes
}

public class ConnectReceiveData
{
    public HandsShakeInfo hand_shake = new();
    public sbyte do_create_user; // not 0: the player has to choose a name first
    public int lost_point;
    public int lost_free_point;
    public sbyte replace_user_name; // above 0: the server has replaced the name
}

/// <summary>Sent without a session key; its answer brings the first one.</summary>
[Method(9)]
public class CreateAccountSendData
{
    public string auth_code_one_time_key;
}

public class CreateAccountReceiveData
{
    public HandsShakeInfo hand_shake = new();
}

[Method(10)]
public class RegisterAccountSendData
{
    public string register_one_time_key;
}

public class RegisterAccountReceiveData;

[Method(11)]
public class AdminCmdSendData
{
    public string cmd;
}

public class AdminCmdReceiveData;

/// <summary>Asks for a code with which another device can take the account over.</summary>
[Method(35)]
public class InheritCodePublishSendData;

public class InheritCodePublishReceiveData
{
    public string inherit_code;
    public string expire_time;
    public string next_publish_time;
}

[Method(36)]
public class InheritCodeEnterSendData
{
    public string inherit_code;
}

public class InheritCodeEnterReceiveData;

/// <summary>Takes an account over. Sent before any login, without a session key.</summary>
[Method(37)]
public class InheritCodeEnter2SendData
{
    public string inherit_code;
    public string token;
    public string uuid;
}

public class InheritCodeEnter2ReceiveData
{
    public string auth_code;
}

[Method(38)]
public class InputInviteIDSendData
{
    public string inviteid;
}

public class InputInviteIDReceiveData;

public class PushOption
{
    public int enable_flag;
}

[Method(59)]
public class ShowPushOptionSendData;

public class ShowPushOptionReceiveData
{
    public PushOption option = new();
}

[Method(60)]
public class UpdPushOptionSendData
{
    public string fcm_token;
    public PushOption option = new();
}

public class UpdPushOptionReceiveData;
