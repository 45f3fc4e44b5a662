using System.Net;
using System.Net.Security;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;

namespace Servers;

/// <summary>What the web and the file server have in common.</summary>
internal static class WebHosting
{
    // In bytes. The game's own calls are far shorter.
    private const int LongestBody = 1 << 16;

    /// <summary>Makes a server on a port of its own, unless one is given. The caller adds the routes and starts it.</summary>
    /// <param name="address">This machine alone can call, unless another one is given. Then they call by https.</param>
    /// <param name="inFront">Gets each request first, and may answer it.</param>
    public static WebApplication Make(int port, IPAddress? address, Func<HttpContext, RequestDelegate, Task>? inFront)
    {
        // The usual builders look for settings in the folder that the game was started from, and watch all folders in it.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.Listen(address ?? IPAddress.Loopback, port, line =>
            {
                if (address is null || IPAddress.IsLoopback(address)) return;
                line.UseHttps(static (_, _, _, _) => new(new SslServerAuthenticationOptions { ServerCertificateContext = HostCertificate.Own }), state: line);
            });
            server.Limits.MaxRequestBodySize = LongestBody;
        });
        var app = builder.Build();
        if (inFront is not null) app.Use(inFront);
        return app;
    }
}
