using System.Text.Json;
using Desktop;
using Engine;
using Game;
using proto;
using Servers;

ParentConsole.Attach();
AppInfo.Name = "Brackwater";
AppInfo.PackageId = "org.brackwater.game";

var line = new CommandLine(AppInfo.Name + " [SWITCH ...]",
[
    ("--host", "lets friends in your network join"),
    ("--join=ADDRESS/CODE", "joins a friend's game: both stand beside your friend's crew"),
    ("--guest[=NAME]", "joins the game that runs on this machine, as a player of its own"),
    ("--servers", "hosts a game without playing, and without a window"),
    .. Settings.Switches,
    (NextStart.FullScreen, "fills the screen"),
    (NextStart.WindowFrame + "=X,Y,WIDTH,HEIGHT", "puts the window there"),
    (NextStart.GoIn, "doesn't stop at the title"),
    ("--offscreen", "draws unseen, and saves a picture every few seconds"),
    ("--picture=FILE", "saves one picture after the first second, and ends"),
    ("--gallery", "shows every control and part of the engine alone"),
    ("--scene=NAME", "the same, with one of its scenes open"),
    ("--version", "tells the version"),
]);
if (line.Answer(args) is { } answer) return answer;
if (Has("--version"))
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
        if (!TryBegin()) return 1;
        if (Has("--servers")) return ServersAlone.Run(servers!);
    }
    if (!Window.Open(AppInfo.Name, 1334, 750, offscreen: Has("--offscreen"))) return 1;
    if (Has(NextStart.FullScreen)) Window.IsFullScreen = true;
    else if (Value(NextStart.WindowFrame) is { } frame) Window.Frame = frame;
    Physics.WarmUp();
    Json.WarmUp();

    UserManager.autoLogin = Has(NextStart.GoIn);
    if (isGallery) Gallery.Open(args);
    else if (ProjectConfing.Launch()) StartTime.Tell();
    else return 1;
    if (Value("--picture") is { } picture) Screenshots.TakeOne(picture);
    else if (Window.IsOffscreen) Screenshots.TakeOften(Path.Combine(Files.PrivateFolder, "screen.png"));

    if (servers is not null) OwnServers.Watch(servers);
    Window.Run();
    return 0;
}
catch (Exception failure) when (failure is InvalidDataException or IOException or JsonException)
{
    Log.Error(failure.Message);
    if (!Has("--servers") && !Has("--offscreen")) SystemDialog.Tell(AppInfo.Name, failure.Message); // the others may see no log
    return 1;
}
finally
{
    servers?.Dispose();
    Guests.LeaveFolder();
    NextStart.Begin(args);
}

// Finds the program its files and its servers. False when the player has decided otherwise.
bool TryBegin()
{
    if (Value("--join") is { } friend)
    {
        Guests.JoinFriend(friend, args);
        NextStart.Offer();
    }
    else if (Has("--guest") || Value("--guest") is not null) Guests.JoinHere(Value("--guest") ?? "guest", args);
    else if (Guests.TryOwnFolder()) Settings.Load(args);
    else if (!Has("--servers") && !Has("--offscreen") && SystemDialog.Ask(AppInfo.Name, $"{AppInfo.Name} is running already.\nDo you want to join that game as a guest?", "Join as a guest", "Cancel"))
        Guests.JoinHere("guest", args);
    else
    {
        Log.Warning($"{AppInfo.Name} is running already. To join that game as another player, add --guest.");
        return false;
    }

    if (Settings.LoginAddress != "") return true;
    // Before the window opens, not beside it: system libraries then start helpers of their own, whose pipes the
    // servers would inherit and hold open, and the game would wait for their end for ever.
    bool isHost = Has("--host") || Has("--servers");
    servers = new ServerProcess([.. isHost ? ["--host"] : (string[])[], .. Array.FindAll(args, Settings.IsSwitch)]);
    NextStart.Offer();
    if (!isHost) return true;
    if (!servers.WaitUntilUp()) throw new IOException("The game can't be hosted. Is another one hosted on this machine?");
    Settings.Invitation = $"{HomeNetwork.Address}/{Settings.JoinCode}";
    return true;
}

bool Has(string option) => Array.IndexOf(args, option) >= 0;
string? Value(string option) => Array.Find(args, arg => arg.StartsWith(option + "="))?[(option.Length + 1)..];
