using System.IO;
using System.IO.Compression;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using System.Threading;
using System.Threading.Tasks;

namespace Kyv;

/// <summary>
/// One POST under way in the background. Everything it has brought may be read once it <see cref="IsDone"/>; until then
/// <see cref="Status"/> is 0, and it stays 0 when no answer came.
/// </summary>
internal sealed class HttpPost : IDisposable
{
    // Cookies, time-outs and unpacking are the client's own business; keys must not follow a redirection elsewhere. The
    // system's proxy doesn't reach servers on this machine.
    private static readonly HttpMessageInvoker connections = Connections(null);

    // The longest answer, also after it has been unpacked. All data of a player take a hundredth of that.
    private const int MostBytes = 16 << 20;

    private readonly CancellationTokenSource stop = new();
    private readonly HttpMessageInvoker invoker;
    private readonly HttpRequestMessage message;
    private readonly Task<Answer> task;

    private record struct Answer(int Status, string Text, string Cookies, string Error);

    public HttpPost(string url, string body, string cookies, bool acceptsPacked, string[] publicKeys)
    {
        Url = url;
        invoker = publicKeys is { Length: > 0 } ? Connections(publicKeys) : connections;
        try
        {
            message = new HttpRequestMessage(HttpMethod.Post, url) { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body ?? "")) };
            message.Content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
            if (cookies.Length > 0) message.Headers.TryAddWithoutValidation("Cookie", cookies);
            if (acceptsPacked) message.Headers.TryAddWithoutValidation("Accept-Encoding", "gzip, deflate");
            task = Task.Run(Send);
        }
        catch (Exception failure) when (failure is UriFormatException or InvalidOperationException or ArgumentException)
        {
            task = Task.FromResult(new Answer(0, "", "", failure.Message));
        }
    }

    public string Url { get; }
    public bool IsDone => task.IsCompleted;
    public int Status => Result.Status;

    /// <summary>Why the transfer failed; empty when it did not. With a status the answer came but was cut.</summary>
    public string Error => Result.Error;

    /// <summary>The text of the answer, unpacked. Of a cut answer nothing is given out.</summary>
    public string Text => Result.Text;

    /// <summary>All Set-Cookie headers, joined by commas.</summary>
    public string Cookies => Result.Cookies;

    private Answer Result => task.IsCompletedSuccessfully ? task.Result : default;

    public void Dispose()
    {
        stop.Cancel();
        message?.Dispose();
        if (invoker != connections) invoker.Dispose();
    }

    private async Task<Answer> Send()
    {
        var answer = new Answer(0, "", "", "");
        try
        {
            using var response = await invoker.SendAsync(message, stop.Token).ConfigureAwait(false);
            answer.Status = (int)response.StatusCode;
            if (response.Headers.TryGetValues("Set-Cookie", out var cookies)) answer.Cookies = string.Join(',', cookies);
            using var body = await ReadAll(await response.Content.ReadAsStreamAsync(stop.Token).ConfigureAwait(false)).ConfigureAwait(false);
            using var unpacked = await Unpack(body, string.Join(',', response.Content.Headers.ContentEncoding)).ConfigureAwait(false);
            answer.Text = Encoding.UTF8.GetString(unpacked.GetBuffer(), 0, (int)unpacked.Length);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or OperationCanceledException or InvalidOperationException)
        {
            answer.Error = failure.Message;
        }
        return answer;
    }

    private async Task<MemoryStream> Unpack(MemoryStream body, string encoding)
    {
        bool isGzip = encoding.Contains("gzip", StringComparison.OrdinalIgnoreCase);
        if (!isGzip && !encoding.Contains("deflate", StringComparison.OrdinalIgnoreCase)) return body;
        try
        {
            using Stream unpacking = isGzip
                ? new GZipStream(body, CompressionMode.Decompress, leaveOpen: true)
                : new ZLibStream(body, CompressionMode.Decompress, leaveOpen: true);
            return await ReadAll(unpacking).ConfigureAwait(false);
        }
        catch (InvalidDataException)
        {
            return body; // labelled as packed without being so
        }
    }

    private async Task<MemoryStream> ReadAll(Stream from)
    {
        var all = new MemoryStream();
        var part = new byte[1 << 16];
        while (await from.ReadAsync(part, stop.Token).ConfigureAwait(false) is > 0 and var count)
        {
            if (all.Length + count > MostBytes) throw new IOException("The answer is too long.");
            all.Write(part, 0, count);
        }
        all.Position = 0;
        return all;
    }

    private static HttpMessageInvoker Connections(string[] publicKeys)
    {
        var handler = new SocketsHttpHandler { UseCookies = false, UseProxy = false, AllowAutoRedirect = false, SslOptions = TrustedServers.Options };
        if (publicKeys is not null)
        {
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, errors) =>
                errors == SslPolicyErrors.None && certificate is X509Certificate2 known && Array.IndexOf(publicKeys, known.GetPublicKeyString()) >= 0;
        }
        return new HttpMessageInvoker(handler);
    }
}
