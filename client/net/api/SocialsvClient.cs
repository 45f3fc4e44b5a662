using proto;

namespace Kyv;

/// <summary>
/// Carries the calls of <see cref="SocialsvProtoGen"/> to the social server. Each answer brings the key that the next
/// request has to begin with.
/// </summary>
public class SocialsvClient
{
    /// <summary>Head of the latest answer; null from each send until its answer.</summary>
    public CommonResultReceiveData commonData;

    /// <summary>What the server keeps about the player; null before <see cref="EnableDiff"/>.</summary>
    public DiffResultDataManagerGen DiffMgr;

    public string sessKey, apiUrl;
    public bool isHttps;

    private HttpSendQueue sendQueue;

    public SocialsvClient(string firstSessKey, string apiUrl, bool https)
    {
        ChangeHost(firstSessKey, apiUrl, https);
        SocialsvProtoGen.onSendCall += ProtoSendCall;
        SocialsvProtoGen.onSuccessRecvCall += SuccessReceive;
        SocialsvProtoGen.onCommonResultRecvCall += CommonResultReceive;
    }

    public bool isBusy => HttpClient.instance.isBusy || sendQueue is { isBusy: true };

    /// <summary>Besides the call that is being answered another one is under way, or waits.</summary>
    public bool hasMore => HttpClient.instance.isBusy || sendQueue is { waitingCount: > 0 };

    /// <summary>Begins a new session, with nothing left of the one before.</summary>
    public void ChangeHost(string firstSessKey, string apiUrl, bool https)
    {
        Clear();
        DropStore();
        sessKey = firstSessKey;
        this.apiUrl = apiUrl;
        isHttps = https;
    }

    /// <summary>With the queue on, calls wait for each other; without it a second one is refused.</summary>
    public bool SwitchSendQueue(bool on)
    {
        if (on == sendQueue is not null || sendQueue is { isBusy: true }) return false;
        sendQueue = on ? new HttpSendQueue { OnPreSend = OnPreSendFromSendQueue } : null;
        return true;
    }

    /// <summary>Makes the store and fills it. Nothing happens, and nobody is called, when there is one already.</summary>
    public void EnableDiff<T>(RecvSuccessCallback<GetOnceDiffResultAllReceiveData> success, RecvWarningCallback warning)
        where T : DiffResultDataManagerGen, new()
    {
        if (DiffMgr is not null) return;
        DiffMgr = new T();
        if (success is not null || warning is not null) DiffMgr.SendGetOnceDiffResultAll(success, warning);
    }

    /// <summary>Once a frame.</summary>
    public void Poll() => sendQueue?.Poll();

    /// <summary>Forgets server and key. Calls that still wait are dropped without an answer.</summary>
    public void Clear()
    {
        sendQueue?.Clear();
        sendQueue = null;
        sessKey = apiUrl = "";
        isHttps = false;
        commonData = null;
    }

    public void Dispose()
    {
        SocialsvProtoGen.onSendCall -= ProtoSendCall;
        SocialsvProtoGen.onSuccessRecvCall -= SuccessReceive;
        SocialsvProtoGen.onCommonResultRecvCall -= CommonResultReceive;
        DropStore();
        Clear();
    }

    public int ProtoSendCall(string json, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id, HttpClient.RecvFunc done)
    {
        if (id is < 0 or >= SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF.sizeof_SOCIALSV_PROTO_METHOD_DEF) return 0;
        if (string.IsNullOrEmpty(apiUrl)) return -1;
        commonData = null;
        var uri = isHttps ? UriInfo.Https() : UriInfo.Http();
        uri.endpoint = apiUrl;
        uri.path = SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[(int)id];
        if (sendQueue is not null) return sendQueue.SendPost(ref uri, json, done);

        int result = HttpClient.instance.SendPost(ref uri, sessKey + json, done);
        UriInfo.Release(ref uri); // still ours after a refusal
        return result;
    }

    public void SuccessReceive(string head, ReadOnlySpan<char> rest, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id) => sessKey = head;

    public bool CommonResultReceive(CommonResultReceiveData result)
    {
        commonData = result;
        return result.res_code >= 0;
    }

    private void DropStore()
    {
        DiffMgr?.Dispose();
        DiffMgr = null;
    }

    // Queued calls get the key only when they are sent, because each answer changes it.
    private string OnPreSendFromSendQueue(UriInfo uri, string body) => sessKey + body;
}
