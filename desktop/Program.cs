using System.Text.Json;
using Desktop;
using Engine;
using Game;
using proto;
using Servers;

_ = Time.SinceStart; // its clock runs from the first look
AppInfo.Name = "Brackwater";
AppInfo.PackageId = "org.brackwater.game";

var line = new CommandLine("./play [SWITCH ...]",
[
    ("--guest[=NAME]", "joins the game that runs on this machine, as a player of its own"),
    .. Settings.Switches,
    ("--offscreen", "draws unseen, and saves a picture every few seconds"),
    ("--picture=FILE", "saves one picture after the first second, and ends"),
    ("--gallery", "shows every control and part of the engine alone"),
    ("--scene=NAME", "the same, with one of its scenes open"),
    ("--version", "tells the version"),
]);
if (line.Answer(args) is { } answer) return answer;
if (Array.IndexOf(args, "--version") >= 0)
{
    Console.WriteLine($"{AppInfo.Name} {AppInfo.Version}");
    return 0;
}

bool isGallery = Gallery.IsWanted(args);
if (isGallery && !Gallery.Knows(args)) return 2;
ServerProcess? servers = null;
try
{
    if (!isGallery)
    {
        if (Array.Find(args, static arg => arg.StartsWith("--guest")) is { } guest) OwnServers.Join(guest.Split('=') is [_, var name] ? name : "guest", args);
        else Settings.Load(args);
        // Before the window opens, not beside it: system libraries then start helpers of their own, whose pipes the
        // servers would inherit and hold open, and the game would wait for their end for ever.
        if (Settings.LoginAddress == "") servers = new ServerProcess(Array.FindAll(args, Settings.IsSwitch));
    }
    if (!Window.Open(AppInfo.Name, 1334, 750, offscreen: Array.IndexOf(args, "--offscreen") >= 0)) return 1;
    Physics.WarmUp();
    Json.WarmUp();

    if (isGallery) Gallery.Open(args);
    else if (ProjectConfing.Launch()) StartTime.Tell();
    else return 1;
    if (Array.Find(args, arg => arg.StartsWith("--picture=")) is { } picture) Screenshots.TakeOne(picture["--picture=".Length..]);
    else if (Window.IsOffscreen) Screenshots.TakeOften(Path.Combine(Files.PrivateFolder, "screen.png"));

    if (servers is not null) OwnServers.Watch(servers);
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
    servers?.Dispose();
}
