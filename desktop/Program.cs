using System.Text.Json;
using System.Threading.Tasks;
using Desktop;
using Engine;
using Game;
using Servers;

AppInfo.Name = "Brackwater";
AppInfo.PackageId = "org.brackwater.game";

if (Array.IndexOf(args, "--version") >= 0)
{
    Console.WriteLine($"{AppInfo.Name} {AppInfo.Version}");
    return 0;
}

bool isGallery = Gallery.IsWanted(args);
Task<ServerProcess>? servers = null;
try
{
    if (!isGallery)
    {
        Settings.Load(args);
        // They start while the window opens.
        if (Settings.LoginAddress == "") servers = Task.Run(() => new ServerProcess(["--private=" + Files.PrivateFolder, .. args]));
    }
    if (!Window.Open(AppInfo.Name, 1334, 750, offscreen: Array.IndexOf(args, "--offscreen") >= 0)) return 1;
    Physics.WarmUp();

    if (isGallery) Gallery.Open(args);
    else if (ProjectConfing.Launch()) StartTime.Tell();
    else return 1;
    if (Array.Find(args, arg => arg.StartsWith("--picture=")) is { } picture) Pictures.TakeOne(picture["--picture=".Length..]);
    else if (Window.IsOffscreen) Pictures.TakeOften(Path.Combine(Files.PrivateFolder, "screen.png"));

    if (servers is not null) Settings.LoginAddress = servers.GetAwaiter().GetResult().Found.GetProperty("login").GetString()!;
    Window.Run();
    return 0;
}
catch (Exception failure) when (failure is InvalidDataException or IOException or JsonException)
{
    Log.Error(failure.Message);
    return 1;
}
finally
{
    if (servers is { IsCompletedSuccessfully: true }) servers.Result.Dispose();
}
