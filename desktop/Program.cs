using System.Text.Json;
using Desktop;
using Engine;
using Game;
using proto;

_ = Time.SinceStart; // counts from here
ParentConsole.Attach();
AppInfo.Name = "Brackwater";
AppInfo.PackageId = "org.brackwater.game";
AppInfo.Version = typeof(Program).Assembly.GetName().Version!.ToString(3);
Quoll.DebugLog.enabled = false; // its lines are for developers, but players read the log, too

const string damaged = "Files of the game are missing or damaged. Please unpack it again.";
bool isSeen = !Has(ServersAlone.Switch) && !Has("--offscreen");
try
{
    return Run();
}
catch (Exception failure)
{
    bool isMixed = IsMixed(failure);
    bool isExplained = !isMixed && failure is (InvalidDataException or IOException or JsonException);
    if (isExplained) Log.Error(failure.Message);
    else Log.Exception(failure);
    string reason = isMixed ? damaged : isExplained ? failure.Message : $"An error has ended the game:\n{failure.Message}";
    string log = !isExplained && LogFile.Place is { } file ? $"\n\nMore about it is in {file}" : "";
    if (isSeen) SystemDialog.Tell(AppInfo.Name, reason + log);
    return 1;
}

// Files of another version may lack what this calls. The error is caught above, because this is a method of its own.
int Run()
{
    var line = new CommandLine(AppInfo.Name + " [SWITCH ...]",
    [
        ("--host", "lets friends on your network join"),
        ("--join=ADDRESS/CODE", "joins a friend's game: your friend's first screen shows both"),
        ("--guest[=NAME]", "joins the game that runs on this machine, as a player of its own"),
        (ServersAlone.Switch, "hosts a game without playing, and without a window"),
        ("--offscreen", "runs without a window, and saves a picture every few seconds"),
        ("--picture=FILE", "saves a picture of the first page, and ends"),
        ("--gallery", "shows every control and part of the engine alone"),
        ("--scene=NAME", "the same, with one of its scenes open"),
        ("--version", "shows the version"),
        ("", "For servers of your own:"),
        .. Settings.Switches,
    ]);
    if (line.Answer(args) is { } answer) return answer;
    if (Has("--version"))
    {
        Console.WriteLine($"{AppInfo.Name} {AppInfo.Version}");
        return 0;
    }

    bool isGallery = Gallery.IsWanted(args);
    if (isGallery && !Gallery.Knows(args)) return 2;
    try
    {
        if (!isGallery)
        {
            if (!TryBegin()) return 1;
            LogFile.Begin();
            if (Has(ServersAlone.Switch)) return ServersAlone.Run();
        }
        Window.SmallestSize = (1024, 576); // in a smaller one the texts can't be read
        if (!Window.Open(AppInfo.Name, 1334, 750, offscreen: Has("--offscreen")))
            throw new IOException("The game can't draw on this computer. It needs OpenGL 3.3: a newer driver for the graphics card may help.");
        Physics.WarmUp();
        Json.WarmUp();

        // If code can't be loaded now, the first page never shows, and the player would wait for ever.
        Exception? unloaded = null;
        if (!isGallery) Log.Caught += failure =>
        {
            // A FileLoadException says itself what keeps the file from being loaded, such as a rule of the system.
            if (StartTime.IsOver || !IsMixed(failure) && failure.GetBaseException() is not FileLoadException) return;
            unloaded = failure.GetBaseException();
            Runtime.Quit();
        };

        if (isGallery) Gallery.Open(args);
        else if (ProjectConfing.Launch()) StartTime.Tell();
        else throw new IOException(damaged);
        if (Value("--picture") is { } picture) Screenshots.TakeOne(picture, longestWait: isGallery ? 10 : 60);
        else if (Window.IsOffscreen) Screenshots.TakeOften(Path.Combine(Files.PrivateFolder, "screen.png"));

        if (!isGallery)
        {
            OwnServers.Watch();
            GameFolder.Watch();
        }
        Window.Run();
        if (unloaded is not null) throw IsMixed(unloaded) ? new IOException(damaged) : unloaded;
        return Environment.ExitCode;
    }
    finally
    {
        OwnServers.End().Wait();
        Guests.LeaveFolder();
    }
}

// False when the player has decided otherwise.
bool TryBegin()
{
    // The servers start before the window opens. With the window, system libraries start helper programs. Servers that start later
    // inherit the pipes of these and hold them open, and the game would never end.
    bool isGuest = Has("--guest") || Value("--guest") is not null;
    if (!isGuest && PlayedGame.TryBegin(args)) return true;
    if (isGuest || isSeen && SystemDialog.Ask(AppInfo.Name, $"{AppInfo.Name} is running already.\nDo you want to join that game as a guest?", "Join as a guest", "Cancel"))
    {
        Guests.JoinHere(Value("--guest") ?? "guest", args);
        return true;
    }
    Log.Warning($"{AppInfo.Name} is running already. To join that game as another player, add --guest.");
    return false;
}

// If a new version was unpacked over an old one only in part, there are files of both. A virus scanner may have taken one away.
static bool IsMixed(Exception failure) => failure.GetBaseException()
    is TypeLoadException or MissingMemberException or BadImageFormatException or FileNotFoundException;

bool Has(string option) => Array.IndexOf(args, option) >= 0;
string? Value(string option) => Array.Find(args, arg => arg.StartsWith(option + "="))?[(option.Length + 1)..];
