using System.Collections.Concurrent;
using System.IO;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Harness;

/// <summary>Sits in front of a server, records the requests, and spoils answers.</summary>
/// <param name="nameOf">What a path is called here; by default it stays as it is.</param>
public sealed class Faults(Func<string, string> nameOf = null)
{
    /// <summary>Answers in place of the server, with the bytes that it would have sent.</summary>
    public delegate Task Fault(HttpContext http, byte[] answer);

    /// <summary>The requests, the oldest first.</summary>
    public readonly ConcurrentQueue<string> Requests = new();

    /// <summary>Chooses for a request how its answer is to be spoilt; null leaves it as it is.</summary>
    public Func<string, Fault> Spoil;

    /// <summary>No request arrives.</summary>
    public bool IsCutOff;

    public async Task Serve(HttpContext http, RequestDelegate next)
    {
        string path = http.Request.Path.Value ?? "", name = nameOf?.Invoke(path) ?? path;
        if (IsCutOff)
        {
            http.Abort();
            return;
        }
        Requests.Enqueue(name);
        if (Spoil?.Invoke(name) is not { } fault)
        {
            await next(http);
            return;
        }
        var way = http.Response.Body;
        using var answer = new MemoryStream();
        http.Response.Body = answer;
        await next(http);
        http.Response.Body = way;
        http.Response.Clear();
        await fault(http, answer.ToArray());
    }

    public static Task Missing(HttpContext http, byte[] answer)
    {
        http.Response.StatusCode = StatusCodes.Status404NotFound;
        return http.Response.WriteAsync("Not here.");
    }

    /// <summary>Answers with some other web page and the status of success.</summary>
    public static Task Foreign(HttpContext http, byte[] answer) => http.Response.WriteAsync("<html>Please log in to this network.</html>");

    /// <summary>Answers with half of the bytes as if they were all.</summary>
    public static Task Short(HttpContext http, byte[] answer)
    {
        http.Response.ContentLength = answer.Length / 2;
        return http.Response.Body.WriteAsync(answer, 0, answer.Length / 2);
    }

    /// <summary>Breaks the connection in the middle of the answer.</summary>
    public static async Task Cut(HttpContext http, byte[] answer)
    {
        await SendHalf(http, answer);
        http.Abort();
    }

    /// <summary>Stops sending in the middle of the answer, without closing the connection.</summary>
    public static async Task Stall(HttpContext http, byte[] answer)
    {
        await SendHalf(http, answer);
        await Task.Delay(-1, http.RequestAborted).ContinueWith(static _ => { });
    }

    public static Fault Delay(TimeSpan time) => async (http, answer) =>
    {
        await Task.Delay(time, http.RequestAborted);
        await http.Response.Body.WriteAsync(answer);
    };

    private static async Task SendHalf(HttpContext http, byte[] answer)
    {
        http.Response.ContentLength = answer.Length;
        await http.Response.Body.WriteAsync(answer.AsMemory(0, answer.Length / 2));
        await http.Response.Body.FlushAsync();
    }
}
