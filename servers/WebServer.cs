using System.IO;
using System.Net;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Servers.Login;
using Servers.Social;

namespace Servers;

/// <summary>The login and social servers and the web pages on a port of their own, for this machine only.</summary>
public sealed class WebServer : IDisposable
{
    public readonly LoginServer Login;

    /// <summary>Where clients begin.</summary>
    public string Address => world.LoginUrl;

    private readonly World world;
    private readonly WebApplication app;

    /// <param name="inFront">Gets each request first, and may answer it.</param>
    public WebServer(World world, int port = 0, Func<HttpContext, RequestDelegate, Task>? inFront = null)
    {
        this.world = world;
        var social = new SocialServer(world);
        Login = new LoginServer(world, social);

        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, port));
        app = builder.Build();
        if (inFront is not null) app.Use(inFront);
        app.Use(JoinSlashes);
        app.UseRouting();
        app.MapPost("/login/{method}.php", (HttpContext http, string method) => Serve(http, body => Login.Answer(method, body) is { } text ? (200, text) : (404, "")));
        app.MapPost("/api/{method}", (HttpContext http, string method) => Serve(http, body => social.Answer(method, body)));
        app.MapGet("/web/{**page}", static (string? page) => Results.Text(WebPages.Get(page), "text/html"));
        app.StartAsync().Wait();

        string address = System.Linq.Enumerable.First(app.Urls) + "/";
        world.LoginUrl = address + "login/";
        world.ApiUrl = address + "api/";
        world.WebUrl = address + "web/";
    }

    public void Dispose() => app.DisposeAsync().AsTask().Wait();

    private async Task Serve(HttpContext http, Func<string, (int, string)> answer)
    {
        // Clients label JSON as form data.
        using var reader = new StreamReader(http.Request.Body, Encoding.UTF8);
        var (status, text) = Work(answer, await reader.ReadToEndAsync());
        http.Response.StatusCode = status;
        await http.Response.Body.WriteAsync(Encoding.UTF8.GetBytes(text));
    }

    // Answered changes are on the disk, if that has room.
    private (int, string) Work(Func<string, (int, string)> answer, string body)
    {
        lock (Program.Work)
        {
            try
            {
                var result = answer(body);
                world.Players.Commit();
                return result;
            }
            catch (Exception failure)
            {
                world.Players.Rollback();
                if (failure is JsonException) return (400, "This could not be read.");
                Log.Exception(failure);
                return (500, "The servers made a mistake.");
            }
        }
    }

    // Addresses put together from parts have two slashes in places.
    private static Task JoinSlashes(HttpContext http, RequestDelegate next)
    {
        http.Request.Path = http.Request.Path.Value?.Replace("//", "/");
        return next(http);
    }
}
