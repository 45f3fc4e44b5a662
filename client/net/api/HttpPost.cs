using System.IO;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Kyv;

/// <summary>
/// One POST under way in the background. Everything it has brought may be read once it <see cref="IsDone"/>; until then
/// <see cref="Status"/> is 0, and it stays 0 when no answer came.
/// </summary>
internal sealed class HttpPost : IDisposable
{
    // Cookies, time-outs and unpacking are the client's own business; keys must not follow a redirection elsewhere.
    private static readonly HttpMessageInvoker connections = Connections(null);

    private readonly CancellationTokenSource stop = new();
    private readonly HttpMessageInvoker invoker;
    private readonly HttpRequestMessage message;
    private readonly Task<Answer> task;

    private record struct Answer(int Status, byte[] Body, string Encoding, string Cookies, string Error);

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
            task = Task.FromResult(new Answer(0, [], "", "", failure.Message));
        }
    }

    public string Url { get; }
    public bool IsDone => task.IsCompleted;
    public int Status => Result.Status;

    /// <summary>Why the transfer failed; empty when it did not. With a status the answer came but was cut.</summary>
    public string Error => Result.Error;

    /// <summary>The text of the answer, unpacked. Of a cut answer nothing is given out.</summary>
    public string Text => Unpack(Result);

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
        var answer = new Answer(0, [], "", "", "");
        try
        {
            using var response = await invoker.SendAsync(message, stop.Token).ConfigureAwait(false);
            answer.Status = (int)response.StatusCode;
            if (response.Headers.TryGetValues("Set-Cookie", out var cookies)) answer.Cookies = string.Join(',', cookies);
            answer.Encoding = string.Join(',', response.Content.Headers.ContentEncoding);
            answer.Body = await response.Content.ReadAsByteArrayAsync(stop.Token).ConfigureAwait(false);
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or OperationCanceledException or InvalidOperationException)
        {
            answer.Error = failure.Message;
        }
        return answer;
    }

    private static string Unpack(Answer answer)
    {
        if (answer.Body is not { Length: > 0 } body) return "";
        bool isGzip = answer.Encoding.Contains("gzip", StringComparison.OrdinalIgnoreCase);
        if (isGzip || answer.Encoding.Contains("deflate", StringComparison.OrdinalIgnoreCase))
        {
            try
            {
                using var packed = new MemoryStream(body);
                using Stream unpacking = isGzip
                    ? new System.IO.Compression.GZipStream(packed, System.IO.Compression.CompressionMode.Decompress)
                    : new System.IO.Compression.ZLibStream(packed, System.IO.Compression.CompressionMode.Decompress);
                using var unpacked = new MemoryStream();
                unpacking.CopyTo(unpacked);
                return Encoding.UTF8.GetString(unpacked.GetBuffer(), 0, (int)unpacked.Length);
            }
            catch (InvalidDataException)
            {
                // Labelled as packed without being so.
            }
        }
        return Encoding.UTF8.GetString(body);
    }

    private static HttpMessageInvoker Connections(string[] publicKeys)
    {
        var handler = new SocketsHttpHandler { UseCookies = false, AllowAutoRedirect = false };
        if (publicKeys is not null)
        {
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, errors) =>
                errors == SslPolicyErrors.None && certificate is X509Certificate2 known && Array.IndexOf(publicKeys, known.GetPublicKeyString()) >= 0;
        }
        return new HttpMessageInvoker(handler);
    }
}
