namespace Kyv;

/// <summary>Sends waiting requests one after the other: each leaves when the answer before it has been handled.</summary>
public class HttpSendQueue
{
    /// <summary>Can change the body of a request just before it is sent.</summary>
    public Func<UriInfo, string, string> OnPreSend = static (_, body) => body;

    public readonly List<SendItem> queue = new();

    private readonly Wait httpIsFree = Wait.While(static () => HttpClient.instance.isBusy);
    private IEnumerator request;

    public bool isBusy => queue.count > 0;

    /// <summary>Requests that have not left yet.</summary>
    public int waitingCount => queue.count - (queue.Front() is { isSent: true } ? 1 : 0);

    /// <summary>Adds a request. The queue releases the address.</summary>
    public void Enqueue(ref UriInfo uri, string body, HttpClient.RecvFunc callback)
    {
        var item = SendItem.Get();
        item.uri = uri;
        item.send_data = body;
        item.recv_func = callback;
        uri = null;
        queue.Add(item);
    }

    public int SendPost(ref UriInfo uri, string body, HttpClient.RecvFunc callback)
    {
        Enqueue(ref uri, body, callback);
        return 0;
    }

    /// <summary>Once a frame: at most one step of the request under way.</summary>
    public void Poll()
    {
        if (!isBusy) return;
        request ??= Request();
        if (request.Current is Wait { IsOver: false }) return;
        if (!request.MoveNext()) request = null;
    }

    public void Remove(SendItem item)
    {
        if (queue.Remove(item)) SendItem.Release(ref item);
    }

    /// <summary>Drops everything; the receive functions are never called.</summary>
    public void Clear()
    {
        for (int i = 0; i < queue.count; i++) SendItem.Release(ref queue.datas[i]);
        queue.Clear();
        request = null;
    }

    private IEnumerator Request()
    {
        var item = queue.Front();
        yield return httpIsFree;
        item.send_data = OnPreSend(item.uri, item.send_data);
        item.isSent = true;
        HttpClient.instance.SendPost(ref item.uri, item.send_data, item.recv_func);
        yield return httpIsFree;
        Remove(item);
    }

    public class SendItem : PoolableObject<SendItem>
    {
        public UriInfo uri;
        public string send_data;
        public HttpClient.RecvFunc recv_func;
        public bool isSent;

        protected override void OnPool()
        {
            isSent = false;
            UriInfo.Release(ref uri);
            send_data = null;
            recv_func = null;
        }
    }
}
