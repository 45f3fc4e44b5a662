using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Servers.Login;
using Servers.Social;

namespace Servers;

/// <summary>The login and social servers and the web pages on a port of their own.</summary>
public sealed class WebServer : IDisposable
{
    public readonly LoginServer Login;

    /// <summary>The address that clients call first.</summary>
    public string Address => world.LoginUrl;

    private readonly World world;
    private readonly WebApplication app;

    /// <param name="inFront">Gets each request first, and may answer it.</param>
    /// <param name="isHosted">Other machines can call, too.</param>
    public WebServer(World world, int port = 0, bool isHosted = false, Func<HttpContext, RequestDelegate, Task>? inFront = null)
    {
        this.world = world;
        var social = new SocialServer(world);
        Login = new LoginServer(world, social);

        app = WebHosting.Make(port, isHosted, inFront);
        app.Use(RefuseNameless);
        app.Use(JoinSlashes);
        app.UseRouting();
        app.MapPost("/login/{method}.php", (HttpContext http, string method) =>
            Serve(http, body => Login.Answer(method, body, CallerOf(http)) is { } text ? (200, text) : (404, "")));
        app.MapPost("/api/{method}", (HttpContext http, string method) => Serve(http, body => social.Answer(method, body, CallerOf(http))));
        // The names of pictures are plain: others don't fit into the address of the file server.
        app.MapGet("/web/pictures/{name}", (HttpContext http, string name) =>
            Uri.EscapeDataString(name) == name ? Results.Redirect($"{CallerOf(http).Reach(world.ResourceUrl)}pictures/{name}") : Results.NotFound());
        app.MapGet("/web/{**page}", static (string? page) => Results.Text(WebPages.Get(page), "text/html"));
        app.MapGet("/" + Invitation.Path, () => world.Invitation is { } invitation ? Results.Bytes(invitation) : Results.NotFound());
        app.StartAsync().Wait();

        string root = Caller.Own.Reach(app.Urls.First());
        world.LoginUrl = root + "login/";
        world.ApiUrl = root + "api/";
        world.WebUrl = root + "web/";
    }

    public void Dispose() => app.DisposeAsync().AsTask().Wait();

    private static Caller CallerOf(HttpContext http) => new(Caller.CountedAs(http.Connection.RemoteIpAddress), http.Request.Host.Host);

    private async Task Serve(HttpContext http, Func<string, (int, string)> answer)
    {
        // The body is JSON, although clients label it as form data.
        using var reader = new StreamReader(http.Request.Body, Encoding.UTF8);
        var (status, text) = Work(answer, await reader.ReadToEndAsync());
        await world.Players.Written; // a crash after the answer loses nothing, unless the disk is full
        http.Response.StatusCode = status;
        await http.Response.Body.WriteAsync(Encoding.UTF8.GetBytes(text));
    }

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

    // Answers name this machine as the caller does. One who gives no name can't use them.
    private static Task RefuseNameless(HttpContext http, RequestDelegate next)
    {
        if (Uri.CheckHostName(http.Request.Host.Host) != UriHostNameType.Unknown) return next(http);
        http.Response.StatusCode = StatusCodes.Status400BadRequest;
        return Task.CompletedTask;
    }

    // Clients put addresses together from parts, and some then have two slashes in a row.
    private static Task JoinSlashes(HttpContext http, RequestDelegate next)
    {
        http.Request.Path = http.Request.Path.Value?.Replace("//", "/");
        return next(http);
    }
}
