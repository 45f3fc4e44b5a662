using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;

namespace Servers;

/// <summary>Serves a folder of packed content, and the bundles that lie in the program's own folder beside it.</summary>
public sealed class FileServer : IDisposable
{
    /// <summary>What the folder is called in the output of the packer, and beside the program.</summary>
    public const string FolderName = "served";

    private const string VersionFile = "version";

    public readonly string Folder;

    private readonly WebApplication app;

    /// <summary>Starts on a port of its own, unless one is given. A folder that is missing is made.</summary>
    /// <param name="inFront">Gets each request first, and may answer it.</param>
    /// <param name="isHosted">Other machines can call, too.</param>
    public FileServer(string folder, int port = 0, bool isHosted = false, Func<HttpContext, RequestDelegate, Task>? inFront = null)
    {
        Folder = folder;
        app = WebHosting.Make(port, isHosted, inFront);
        var all = new CompositeFileProvider(Array.ConvertAll(FoldersOf(folder), static place => new PhysicalFileProvider(Directory.CreateDirectory(place).FullName)));
        // Bundle files have no ending that would tell a type.
        app.UseStaticFiles(new StaticFileOptions { FileProvider = all, ServeUnknownFileTypes = true });
        app.Start();
    }

    /// <summary>Where the game finds the folders of the bundle sets.</summary>
    public string Address => Caller.Own.Reach(app.Urls.First());

    /// <summary>
    /// The version of the newest content, which is also the name of its catalogue. The game learns it at the log-in. 0 if there
    /// is no content.
    /// </summary>
    public int Version => VersionIn(Folder);

    /// <summary>
    /// Players unpack a new game over the old one. So the catalogue of the old content may still lie there, and a file of its own says which is new.
    /// </summary>
    internal static int VersionIn(string folder) =>
        Path.Combine(folder, VersionFile) is var path && File.Exists(path) && int.TryParse(File.ReadAllText(path), out int version) ? version : 0;

    /// <summary>The date of the game's last commit, or nothing if it was built without git.</summary>
    internal static string DateIn(string folder) => Path.Combine(folder, "date") is var path && File.Exists(path) ? File.ReadAllText(path).TrimEnd() : "";

    /// <summary>Also the folder of the bundles that were shipped with the program. They lie only there, in the same order.</summary>
    internal static string[] FoldersOf(string folder) => [folder, Path.Combine(folder, "../shipped/AssetBundles")];

    public void Dispose() => app.DisposeAsync().AsTask().Wait();
}
