// Praise that players send each other.
namespace proto;

[Method(31)]
public class GetGoodJobListSendData
{
    public int page;
}

public class GetGoodJobListReceiveData
{
    public int page_now;
    public int page_max;
    /// <summary>
    /// Stays null if the answer leaves it out, since no constructor fills it.
    /// </summary>
    public GoodJobInfo[] recvlist;
}

public class GoodJobInfo
{
    public int to_userid;
    public int from_userid;
    /// <summary>
    /// The sending records call their text message. Both are names in the JSON text, so they can't
    /// be unified on one side alone.
    /// </summary>
    public string comment;
    public sbyte flag;
    public uint add_time;
}

[Method(32)]
public class SendGoodJobSendData
{
    public int to_userid;
    public string message;
}

public class SendGoodJobReceiveData;

[Method(33)]
public class SendGoodJobMessageSendData
{
    public int to_userid;
    public string message;
}

public class SendGoodJobMessageReceiveData;
