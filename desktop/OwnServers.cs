using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// Looks after the servers that the program brings. Should they end, it starts them again; and it tells guests, other
/// players on this machine, where they are.
/// </summary>
internal sealed class OwnServers : Component
{
    // Servers that can't run at all are not started all the time.
    private const double SecondsBetweenStarts = 5;

    private ServerProcess servers = null!;
    private double lastStart;
    private bool isKnown;

    private static string GuestFile => Path.Combine(Files.PrivateFolder, "servers.json");

    public static void Watch(ServerProcess servers)
    {
        var own = new SceneObject("OwnServers") { SurvivesLoads = true }.Add<OwnServers>();
        own.servers = servers;
        if (servers.WaitUntilUp()) own.Tell();
    }

    /// <summary>Makes this program a guest: it has files of its own, and plays on the servers of the game that runs already.</summary>
    /// <exception cref="InvalidDataException">There is no such game.</exception>
    public static void Join(string guest, string[] args)
    {
        string host = GuestFile;
        if (StoredTexts.Read(host) is not { Count: > 0 }) throw new InvalidDataException("Guests join a game that runs on this machine. Start one first.");
        Files.PrivateFolder = Path.Combine(Files.PrivateFolder, "guests", Path.GetFileName(guest));
        Files.MakeFolder(Files.PrivateFolder);
        Settings.Load(args);
        Settings.AskHost = () => StoredTexts.Read(host);
        Settings.FindServers(); // a game with a login address brings no servers of its own
    }

    protected override void OnFrame()
    {
        if (servers.HasEnded && Time.SinceStart - lastStart > SecondsBetweenStarts)
        {
            Log.Warning("The game's own servers have ended. They are started again.");
            lastStart = Time.SinceStart;
            isKnown = false;
            servers.Start();
        }
        if (!isKnown && servers.IsUp) Tell();
    }

    protected override void OnAppQuit()
    {
        StoredTexts.Delete(GuestFile);
        // Started beside the window, they may hold pipes of its helpers open, for whose end the window would wait.
        if (lastStart > 0) servers.Kill();
    }

    private void Tell()
    {
        isKnown = true;
        Settings.LoginAddress = servers.Found.GetProperty("login").GetString()!;
        StoredTexts.Write(GuestFile, new()
        {
            ["login-address"] = Settings.LoginAddress, ["login-salt"] = Settings.LoginSalt, ["inherit-salt"] = Settings.InheritSalt,
        });
    }
}
