/*
 * Reads and changes the bulletin boards through methods 12 to 17, each a SendData record with its
 * ReceiveData. The thread list gives the threadid with which responses are listed, added and
 * deleted. Field names are the names in the JSON text, so renaming one breaks the exchange.
 */
namespace proto;

[Method(12)]
public class GetBbsThreadListSendData;

public class GetBbsThreadListReceiveData
{
    public BbsThreadInfo[] threads;
}

public class BbsThreadInfo
{
    public int threadid;
    public int groupid;
    public int userid;
    public string title;
    public uint create_time;
    public uint update_time;
}

[Method(13)]
public class GetBbsResListSendData
{
    public int threadid;
}

public class GetBbsResListReceiveData
{
    public BbsThreadResInfo[] responses;
}

public class BbsThreadResInfo
{
    public int resid;
    public int threadid;
    public int userid;
    public string body;
    public uint res_time;
    public uint update_time;
}

[Method(14)]
public class CreateBbsThreadSendData
{
    public string title;
}

/// <summary>
/// Doesn't bring the new threadid; to post a first response, the client has to find it through
/// GetBbsThreadList.
/// </summary>
public class CreateBbsThreadReceiveData;

[Method(15)]
public class CreateBbsResSendData
{
    public int threadid;
    public string body;
}

public class CreateBbsResReceiveData;

[Method(16)]
public class DeleteBbsThreadSendData
{
    public int threadid;
}

public class DeleteBbsThreadReceiveData;

[Method(17)]
public class DeleteBbsResSendData
{
    public int threadid;
    public int resid;
}

public class DeleteBbsResReceiveData;
