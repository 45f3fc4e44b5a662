/*
 * Sends, lists, reads and deletes mail through methods 39 to 44. Received and sent mail have
 * separate lists, fetched by page, and the mailid from a list entry opens the detail or deletes
 * the mail.
 */
namespace proto;

[Method(39)]
public class SendMailSendData
{
    public string to_names;
    public string subject;
    public string body;
}

public class SendMailReceiveData
{
    /// <summary>
    /// Null if the answer leaves it out, so check for that as well as for an empty array.
    /// </summary>
    public string[] not_founds; // names that are no player's
}

[Method(40)]
public class DeleteMailSendData
{
    /// <summary>
    /// The enumeration goes as a plain number and needs a cast. It must fit the list from which
    /// mailid was taken.
    /// </summary>
    public sbyte type; // MailBoxType
    public long mailid;
}

public class DeleteMailReceiveData;

[Method(41)]
public class GetRecvMailListSendData
{
    public int page;
}

public class GetRecvMailListReceiveData
{
    public int page_now;
    public int page_max;
    public RecvMailInfo[] recvlist;
}

[Method(42)]
public class GetRecvMailDetailSendData
{
    public long mailid;
}

public class GetRecvMailDetailReceiveData
{
    /// <summary>
    /// Made in advance and kept if the answer has null here, so an empty record, with mailid 0, can
    /// mean that no mail came.
    /// </summary>
    public RecvMailInfo recvmail = new();
}

[Method(43)]
public class GetSendMailListSendData
{
    public int page;
}

public class GetSendMailListReceiveData
{
    public int page_now;
    public int page_max;
    public SendMailInfo[] sendlist;
}

[Method(44)]
public class GetSendMailDetailSendData
{
    public long mailid;
}

public class GetSendMailDetailReceiveData
{
    public SendMailInfo sendmail = new();
}

public class RecvMailInfo
{
    public long mailid;
    public MailType type;
    public int state;
    public uint send_tm;
    public int to_userid;
    public string to_username;
    public int from_userid;
    public string from_username;
    public string subject;
    public string body;
}

public class SendMailInfo
{
    public long mailid;
    public MailType type;
    public int state;
    public uint send_tm;
    public string to_userid; // a text here: a mail can have several recipients
    public string to_username;
    public int from_userid;
    public string from_username;
    public string subject;
    public string body;
}
