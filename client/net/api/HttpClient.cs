namespace Kyv;

/// <summary>
/// Sends the game's requests to its servers, one POST at a time, with cookies. A request without an answer is kept for
/// <see cref="Retry"/>, and the client counts as busy until that is answered.
/// </summary>
public class HttpClient : ComponentSingleton<HttpClient>
{
    /// <summary>The code that a time-out hands to the receive function.</summary>
    public const long ERR_TIMEOUT_CODE = 1000408;

    /// <summary>Takes the HTTP status and the text of the answer; status 0 means there was none.</summary>
    public delegate void RecvFunc(long code, string text);

    /// <summary>Gets <see cref="Retry"/>, to be called later: the failed request is still held while the hook runs.</summary>
    public Action<Func<int>> OnTimeout;

    /// <inheritdoc cref="OnTimeout"/>
    public Action<Func<int>> OnDisconnection;

    /// <summary>A refused POST, or an answer that is not a clean 200: status and text.</summary>
    public Action<long, string> OnError;

    /// <summary>In real seconds.</summary>
    public float timeoutTime = 30;

    public bool acceptCompressEnable;

    /// <summary>When set, https servers must have one of these public keys.</summary>
    public string[] acceptAllCertificatePubKeyList;

    private readonly AsciiStringKeyDictionary<AsciiString> cookies = new();
    private HttpPost request;
    private string retryUrl, retryBody;
    private RecvFunc retryCallback;

    public bool isBusy => request is not null || retryUrl is not null;

    /// <summary>The server has a request and hasn't answered yet.</summary>
    public bool isWaiting => request is { IsDone: false };

    /// <summary>-1 when another request is under way: then the address stays with the caller.</summary>
    public int SendPost(ref UriInfo uri, string body, RecvFunc callback)
    {
        if (request is not null) return Refuse();
        string url = uri.url;
        UriInfo.Release(ref uri);
        return SendPost(url, body, callback);
    }

    public int SendPost(string url, string body, RecvFunc callback)
    {
        if (request is not null) return Refuse();
        retryUrl = url;
        retryBody = body;
        retryCallback = callback;
        request = new HttpPost(url, body, RequestCookie(), acceptCompressEnable, acceptAllCertificatePubKeyList);
        Run(Send(callback));
        return 0;
    }

    /// <summary>Sends the last request again; -1 when it has been answered.</summary>
    public int Retry() => retryUrl is null ? -1 : SendPost(retryUrl, retryBody, retryCallback);

    protected override void OnRemove()
    {
        request?.Dispose();
        request = null;
        base.OnRemove();
    }

    private int Refuse()
    {
        Error("Send busy. now sendding... " + request.Url);
        return -1;
    }

    private IEnumerator Send(RecvFunc callback)
    {
        double start = Time.SinceStart;
        bool isTimeout = false;
        while (!request.IsDone && !(isTimeout = Time.SinceStart - start >= timeoutTime)) yield return null;

        long code;
        string text;
        try
        {
            if (isTimeout)
            {
                (code, text) = (ERR_TIMEOUT_CODE, "HttpClient on Timeout");
                if (OnTimeout is not null) callback = null;
                OnTimeout?.Invoke(Retry);
            }
            else if (request.Status != 0)
            {
                ResponseCookie(request.Cookies);
                (code, text) = (request.Status, request.Text);
                ForgetRetry();
                if (code != 200 || request.Error.Length > 0) Error(text);
            }
            else
            {
                (code, text) = (0, "HttpClient on disconnection");
                if (OnDisconnection is not null) callback = null;
                OnDisconnection?.Invoke(Retry);
            }
        }
        finally
        {
            request?.Dispose();
            request = null;
        }
        callback?.Invoke(code, text);
    }

    private void ForgetRetry()
    {
        retryUrl = null;
        retryBody = null;
        retryCallback = null;
    }

    private void Error(string reason)
    {
        if (string.IsNullOrEmpty(reason)) reason = request.Error;
        if (string.IsNullOrEmpty(reason)) reason = "network initialize error";
        OnError?.Invoke(request.Status, reason);
    }

    private string RequestCookie()
    {
        var text = new StringBuilder();
        foreach (var cookie in cookies.list) text.Append($"{cookie.key}={cookie.value}; ");
        return text.ToString();
    }

    // Splitting at commas also cuts the dates of attributes in two. The pieces are ignored, because they have no name and value. So are
    // cookies with signs that no request may carry.
    private void ResponseCookie(string header)
    {
        if (string.IsNullOrEmpty(header)) return;
        foreach (string cookie in header.Trim().Split(','))
        {
            string[] pair = cookie.Trim().Split(';')[0].Split('=');
            if (pair.Length == 2 && !cookie.AsSpan().ContainsAnyExceptInRange(' ', '~')) cookies.Add(new AsciiString(pair[0]), new AsciiString(pair[1]), true);
        }
    }
}
