using System.Net.Http;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// A GET request under way; several may run at once. Reads local files by path or file address as well. However it
/// fails, it ends with a text in <see cref="Error"/>.
/// </summary>
public sealed partial class WebRequest : AsyncOperation, IDisposable
{
    // Without a length from the server progress is a guess, which must still move while bytes arrive.
    private const double GuessedLength = 4 << 20;
    private const int MostAllocatedAhead = 64 << 20;

    private static readonly HttpClient client = new(new SocketsHttpHandler
    {
        UseCookies = false,
        UseProxy = false, // it doesn't reach servers on this machine
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        SslOptions = TrustedServers.Options,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    // Threads still count down after a reset.
    [SurvivesReset] private static int running;

    private readonly CancellationTokenSource cancel = new();
    private long received, length;

    /// <summary>Starts at once.</summary>
    public WebRequest(string address)
    {
        Address = address ?? "";
        Interlocked.Increment(ref running);
        Task.Run(Run);
    }

    /// <summary>At least one request is under way.</summary>
    public static bool IsAnyRunning => Volatile.Read(ref running) > 0;

    public string Address { get; }

    /// <summary>The answer's status; 0 without an answer, and for local files.</summary>
    public int Status { get; private set; }

    /// <summary>"" exactly when everything has arrived and the status is below 400.</summary>
    public string Error { get; private set; } = "";

    /// <summary>The body, that of an error page too. Empty until the request is done.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);
    public long ReceivedBytes => Interlocked.Read(ref received);

    public override float Progress
    {
        get
        {
            if (IsDone) return 1;
            long now = ReceivedBytes, all = Interlocked.Read(ref length);
            return all > 0 ? Math.Min((float)((double)now / all), 0.99999f) : (float)(now / (now + GuessedLength));
        }
    }

    /// <summary>Ends the request if it still runs. Received bytes are dropped.</summary>
    public void Dispose() => cancel.Cancel();

    private async Task Run()
    {
        try
        {
            if (LocalPath() is { } path)
            {
                using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, 1, useAsync: true);
                Bytes = await Read(file, file.Length);
            }
            else
            {
                using var answer = await client.GetAsync(Address, HttpCompletionOption.ResponseHeadersRead, cancel.Token);
                Status = (int)answer.StatusCode;
                Bytes = await Read(await answer.Content.ReadAsStreamAsync(cancel.Token), answer.Content.Headers.ContentLength ?? 0);
                if (Status >= 400) Error = $"{Status} {answer.ReasonPhrase}";
            }
        }
        catch (OperationCanceledException) when (cancel.IsCancellationRequested)
        {
            Error = "Cancelled";
        }
        catch (Exception exception)
        {
            Error = exception.Message is { Length: > 0 } message ? message : exception.GetType().Name;
        }
        Finish();
        Interlocked.Decrement(ref running);
    }

    private string? LocalPath()
    {
        if (Path.IsPathFullyQualified(Address)) return Address;
        return Uri.TryCreate(Address, UriKind.Absolute, out var uri) && uri.IsFile ? uri.LocalPath : null;
    }

    private async Task<byte[]> Read(Stream from, long expected)
    {
        Interlocked.Exchange(ref length, expected);
        // What a server announces is no reason to fill the memory before anything has come.
        var body = new byte[Math.Clamp(expected, 0, MostAllocatedAhead)];
        int count = 0;
        while (true)
        {
            if (count == body.Length)
            {
                // Full: either that was all, or the buffer grows.
                var next = new byte[1];
                if (await from.ReadAsync(next, cancel.Token) == 0) return body;
                Array.Resize(ref body, (int)Math.Min(Math.Max(body.Length * 2L, 64 << 10), Array.MaxLength));
                body[count++] = next[0];
            }
            int more = await from.ReadAsync(body.AsMemory(count), cancel.Token);
            if (more == 0) break;
            count += more;
            Interlocked.Exchange(ref received, count);
        }
        Array.Resize(ref body, count);
        return body;
    }
}
