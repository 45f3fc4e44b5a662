using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Servers;

/// <summary>Serves a folder of packed content to this machine. Tests let it misbehave.</summary>
public sealed class FileServer : IDisposable
{
    /// <summary>What the folder is called in the output of the packer, and beside the program.</summary>
    public const string FolderName = "served";

    /// <summary>The paths last asked for, in their order.</summary>
    public readonly ConcurrentQueue<string> Requests = new();

    /// <summary>Chooses for a path how its file is to be spoilt; null leaves it as it is.</summary>
    public Func<string, Trouble?>? Spoil;

    public readonly string Folder;

    private const int MostRequests = 1000;

    private readonly WebApplication app;

    /// <summary>Answers a request in place of the server, with the bytes that it would have sent.</summary>
    public delegate Task Trouble(HttpContext http, byte[] file);

    /// <summary>Starts on a port of its own, unless one is given. A folder that is missing is made.</summary>
    public FileServer(string folder, int port = 0)
    {
        Folder = folder;
        Directory.CreateDirectory(folder);
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, port));
        app = builder.Build();
        app.Use(Answer);
        // Bundle files have no ending that would tell a type.
        app.UseStaticFiles(new StaticFileOptions { FileProvider = new PhysicalFileProvider(folder), ServeUnknownFileTypes = true });
        app.Start();
    }

    /// <summary>Where the game finds the folders of the bundle sets.</summary>
    public string Address => app.Urls.First() + "/";

    /// <summary>The newest content: the name of its catalogue, which the game learns when it logs in. 0 without any.</summary>
    public int Version => VersionIn(Folder);

    internal static int VersionIn(string folder) => Directory.GetDirectories(folder).SelectMany(Directory.GetFiles)
        .Select(path => int.TryParse(Path.GetFileName(path), out int version) ? version : 0).FirstOrDefault(version => version != 0);

    public void Dispose() => app.DisposeAsync().AsTask().Wait();

    public static Task Missing(HttpContext http, byte[] file)
    {
        http.Response.StatusCode = StatusCodes.Status404NotFound;
        return http.Response.WriteAsync("Not here.");
    }

    /// <summary>Another page with the status of success.</summary>
    public static Task Foreign(HttpContext http, byte[] file) => http.Response.WriteAsync("<html>Please log in to this network.</html>");

    /// <summary>Half the file as if it were the whole.</summary>
    public static Task Short(HttpContext http, byte[] file)
    {
        http.Response.ContentLength = file.Length / 2;
        return http.Response.Body.WriteAsync(file, 0, file.Length / 2);
    }

    /// <summary>The connection breaks in the middle.</summary>
    public static async Task Cut(HttpContext http, byte[] file)
    {
        await SendHalf(http, file);
        http.Abort();
    }

    /// <summary>Nothing more comes after the middle.</summary>
    public static async Task Stall(HttpContext http, byte[] file)
    {
        await SendHalf(http, file);
        await Task.Delay(-1, http.RequestAborted).ContinueWith(static _ => { });
    }

    public static Trouble Delay(TimeSpan time) => async (http, file) =>
    {
        await Task.Delay(time, http.RequestAborted);
        await http.Response.Body.WriteAsync(file);
    };

    private async Task Answer(HttpContext http, RequestDelegate next)
    {
        string path = http.Request.Path.Value ?? "";
        Requests.Enqueue(path);
        if (Requests.Count > MostRequests) Requests.TryDequeue(out _);
        if (Spoil?.Invoke(path) is { } trouble)
        {
            var file = new PhysicalFileProvider(Folder).GetFileInfo(path);
            await trouble(http, file.Exists ? await File.ReadAllBytesAsync(file.PhysicalPath!) : []);
        }
        else await next(http);
    }

    private static async Task SendHalf(HttpContext http, byte[] file)
    {
        http.Response.ContentLength = file.Length;
        await http.Response.Body.WriteAsync(file.AsMemory(0, file.Length / 2));
        await http.Response.Body.FlushAsync();
    }
}
