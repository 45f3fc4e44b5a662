using System.Net;
using System.Net.Security;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.DependencyInjection;

namespace Servers;

/// <summary>What the web and the file server have in common.</summary>
internal static class WebHosting
{
    // In bytes. The game's own calls are far shorter.
    private const int LongestBody = 1 << 16;

    private static readonly TlsHandshakeCallbackOptions secured = new()
    {
        OnConnection = static _ => new(new SslServerAuthenticationOptions { ServerCertificateContext = HostCertificate.Own }),
    };

    /// <summary>Makes a server on a port of its own, unless one is given. The caller adds the routes and starts it.</summary>
    /// <param name="isHosted">Other machines can call, and everybody does so by https. Else this machine alone can, by http.</param>
    /// <param name="inFront">Gets each request first, and may answer it.</param>
    public static WebApplication Make(int port, bool isHosted, Func<HttpContext, RequestDelegate, Task>? inFront)
    {
        // The usual builders look for settings in the folder that the game was started from, and watch all folders in it.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            if (isHosted) server.ListenAnyIP(port, static line => line.UseHttps(secured));
            else server.Listen(IPAddress.Loopback, port);
            server.Limits.MaxRequestBodySize = LongestBody;
        });
        var app = builder.Build();
        if (inFront is not null) app.Use(inFront);
        return app;
    }
}
