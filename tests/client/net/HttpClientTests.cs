/*
 * Runs the client's HttpClient component against a real Kestrel server on the loopback interface
 * and checks both the callback's result and what the server received. The server stores a
 * request's body and headers in lastBody and lastHeaders, then runs whatever `answer` holds at
 * that moment, so a test swaps `answer` to stage a reply. Most traffic goes through Post, which
 * sends and waits until the callback has delivered its code and text. What the client reports
 * through OnError piles up in `errors` for the length of a test.
 */
using System.IO;
using System.IO.Compression;
using System.Net;
using System.Text;
using System.Threading.Tasks;
using Kyv;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace ClientTests.Net;

public class HttpClientTests : TestWorld
{
    private readonly WebApplication peer;
    private readonly HttpClient client;
    private readonly List<(long, string)> errors = [];
    private Func<HttpContext, Task> answer = static http => http.Response.WriteAsync("hello");
    private string lastBody, lastHeaders;

    public HttpClientTests()
    {
        client = new SceneObject("Main").Add<HttpClient>();
        client.OnError += (code, text) => errors.Add((code, text));

        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(static server =>
        {
            // Port 0 lets the system pick a free port, so the real one is known only once the
            // server has started.
            server.Listen(IPAddress.Loopback, 0);
            // Kestrel refuses response headers beyond ASCII by default. Without UTF-8 here the
            // cookie "city=Köln" could not be sent.
            server.ResponseHeaderEncodingSelector = static _ => Encoding.UTF8;
        });
        peer = builder.Build();
        peer.Run(async http =>
        {
            // The body is read to its end before the answer begins, so it is recorded even for a
            // request that is then aborted or left waiting.
            lastBody = await new StreamReader(http.Request.Body).ReadToEndAsync();
            lastHeaders = string.Join("\n", http.Request.Headers.Select(header => $"{header.Key}: {header.Value}"));
            await answer(http);
        });
        peer.StartAsync().Wait();
    }

    private string Address => peer.Urls.First() + "/";

    public override void Dispose()
    {
        base.Dispose();
        peer.DisposeAsync().AsTask().Wait();
    }

    [Fact]
    public void ARequestArrivesAsServersExpectIt()
    {
        Assert.Equal((200, "hello"), Post("key{\"name\":\"Mára\"}"));
        Assert.Equal("key{\"name\":\"Mára\"}", lastBody);
        // The line break added to both sides makes the match reach the end of the header line, so
        // a trailing "; charset=..." would fail.
        Assert.Contains("Content-Type: application/x-www-form-urlencoded\n", lastHeaders + "\n");
        // The length counts UTF-8 bytes: the body has 18 characters, but "á" takes two bytes,
        // which gives 19.
        Assert.Contains("Content-Length: 19", lastHeaders);
        Assert.DoesNotContain("Cookie", lastHeaders);
        Assert.DoesNotContain("Accept-Encoding", lastHeaders);

        client.acceptCompressEnable = true;
        Post("");
        Assert.Equal("", lastBody);
        Assert.Contains("Accept-Encoding: gzip, deflate", lastHeaders);
    }

    [Fact]
    public void CookiesAreKeptAndSentBack()
    {
        answer = http =>
        {
            http.Response.Headers.Append("Set-Cookie", "a=1; expires=Wed, 21 Oct 2099 07:28:00 GMT; path=/");
            http.Response.Headers.Append("Set-Cookie", "b=old");
            http.Response.Headers.Append("Set-Cookie", "b=2");
            http.Response.Headers.Append("Set-Cookie", "c=x=y");
            http.Response.Headers.Append("Set-Cookie", "city=Köln"); // which no request could carry
            http.Response.Headers.Append("Set-Cookie", new string('n', 70) + "=" + new string('v', 70));
            return Task.CompletedTask;
        };
        // The first request collects the cookies and the second sends them back. lastHeaders then
        // holds the headers of the second.
        Post("");
        Post("");
        string sent = lastHeaders.Split('\n').Single(line => line.StartsWith("Cookie: "))["Cookie: ".Length..];
        // The later "b=2" has replaced "b=old", names and values of 70 characters are cut to 64,
        // and "c=x=y" and "city=Köln" are not sent. Sorting makes the order of the cookies
        // irrelevant.
        Assert.Equal(["a=1", "b=2", new string('n', 64) + "=" + new string('v', 64)], sent.TrimEnd(';').Split("; ").Order());
    }

    [Theory, InlineData("gzip"), InlineData("deflate"), InlineData("gzip, though it is plain")]
    public void PackedAnswersAreUnpacked(string encoding)
    {
        answer = http =>
        {
            http.Response.Headers.ContentEncoding = encoding;
            var packed = new MemoryStream();
            // The packing stream writes its last bytes when it is disposed, so the block must end
            // before packed.ToArray(). "deflate" means the zlib format here.
            using (Stream packing = encoding == "gzip" ? new GZipStream(packed, CompressionMode.Compress, true) : new ZLibStream(packed, CompressionMode.Compress, true))
                packing.Write("Grüße"u8);
            // Just the third label is longer than 8 characters. Its text goes out unpacked under a
            // header that names gzip, and must arrive unchanged.
            return http.Response.Body.WriteAsync(encoding.Length > 8 ? "Grüße"u8.ToArray() : packed.ToArray()).AsTask();
        };
        Assert.Equal((200, "Grüße"), Post(""));
    }

    [Fact]
    public void AnAnswerThatNeverEndsIsNotUnpackedToItsEnd()
    {
        var packed = new MemoryStream();
        // 64 blocks of 1 << 20 zero bytes make 64 MiB, which gzip shrinks to a small fraction, so
        // a short answer would unfold into a huge text.
        using (var packing = new GZipStream(packed, CompressionLevel.Fastest, true))
            for (int i = 0; i < 64; i++) packing.Write(new byte[1 << 20]);
        answer = http =>
        {
            http.Response.Headers.ContentEncoding = "gzip";
            return http.Response.Body.WriteAsync(packed.ToArray()).AsTask();
        };
        Assert.Equal((200, ""), Post(""));
        Assert.Equal([(200, "The answer is too long.")], errors);
    }

    [Fact]
    public void ASecondRequestIsRefusedWhileOneIsUnderWay()
    {
        // Holds back the server's answer, so the first request is certainly under way when the
        // second is tried.
        var tried = new TaskCompletionSource();
        answer = async http =>
        {
            await tried.Task;
            await http.Response.WriteAsync("hello");
        };
        (long, string)? first = null;
        client.SendPost(Address, "", (code, text) => first = (code, text));
        var uri = UriInfo.Http();
        Assert.Equal(-1, client.SendPost(ref uri, "", null));
        // A refused request leaves its UriInfo with the caller: the reference is not cleared.
        Assert.NotNull(uri);
        Assert.Equal((0, "Send busy. now sendding... " + Address), errors.Single());
        tried.SetResult();
        ServerWorld.Until(() => first != null);
        Assert.Equal((200, "hello"), first);
        Assert.False(client.isBusy);
        Assert.Equal(-1, client.Retry());
    }

    [Fact]
    public void ErrorsBringTheTextOfTheAnswer()
    {
        answer = http => { http.Response.StatusCode = 404; return http.Response.WriteAsync("?"); };
        Assert.Equal((404, "?"), Post(""));
        answer = http => { http.Response.StatusCode = 500; return Task.CompletedTask; };
        Assert.Equal((500, ""), Post(""));
        // The callback got an empty text for the bare 500, while OnError puts a fixed text in its
        // place.
        Assert.Equal([(404, "?"), (500, "network initialize error")], errors);
        Assert.False(client.isBusy);
    }

    [Fact]
    public void WhatGotNoAnswerCanBeSentAgain()
    {
        var late = new TaskCompletionSource();
        answer = _ => late.Task;
        client.timeoutTime = 0.05f;
        Assert.Equal((HttpClient.ERR_TIMEOUT_CODE, "HttpClient on Timeout"), Post("once"));
        // After a timeout the client stays busy, because it keeps the request for Retry.
        Assert.True(client.isBusy);

        Func<int> retry = null;
        // With a handler set, a lost connection is reported here along with a function that sends
        // the request again.
        client.OnDisconnection += again => retry = again;
        client.timeoutTime = 30;
        answer = http => { http.Abort(); return Task.CompletedTask; };
        client.Retry();
        ServerWorld.Until(() => retry != null);

        answer = static http => http.Response.WriteAsync("at last");
        // Lets the handler of the first request end, which has been waiting in the server since
        // the timeout.
        late.SetResult();
        Assert.Equal(0, retry());
        ServerWorld.Until(() => !client.isBusy);
        Assert.Equal("once", lastBody);
        // With no OnDisconnection handler the loss goes to the request's own callback, with code
        // 0.
        Assert.Equal((0, "HttpClient on disconnection"), Post("", "http://127.0.0.1:1/", () => client.OnDisconnection = null));
    }

    /// <summary>In many networks the system has a proxy, which doesn't reach the game's own servers.</summary>
    [Fact]
    public void TheSystemsProxyIsNotAsked()
    {
        // The default proxy is shared by the whole process, so it has to be put back even if the
        // assertion fails.
        var usual = System.Net.Http.HttpClient.DefaultProxy;
        System.Net.Http.HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1");
        client.acceptAllCertificatePubKeyList = ["any"]; // such a request opens a connection of its own
        try
        {
            Assert.Equal((200, "hello"), Post(""));
        }
        finally
        {
            System.Net.Http.HttpClient.DefaultProxy = usual;
        }
    }

    [Fact]
    public void AddressesArePutTogetherFromTheirParts()
    {
        var uri = UriInfo.Https();
        (uri.host, uri.path) = ("h", "p");
        Assert.Equal("https://h:443/p", uri.url);
        // An endpoint replaces scheme, host and port together; the path is still appended to it.
        uri.endpoint = "http://other/api";
        Assert.Equal("http://other/api/p", uri.url);
        UriInfo.Release(ref uri);
        Assert.Null(uri);
    }

    /// <summary>
    /// Expects the request to be accepted, which SendPost shows by returning 0. The result is
    /// nullable so that a callback with code 0 and an empty text still counts as an answer.
    /// </summary>
    private (long, string) Post(string body, string address = null, Action before = null)
    {
        before?.Invoke();
        (long, string)? result = null;
        Assert.Equal(0, client.SendPost(address ?? Address, body, (code, text) => result = (code, text)));
        ServerWorld.Until(() => result != null);
        return result.Value;
    }
}
