using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// Looks after the servers that the program brings. Should they end, it starts them again; it tells guests, other players on
/// this machine, where they are; and it asks before it ends them while others play.
/// </summary>
internal sealed class OwnServers : Component
{
    // Servers that can't run at all are not started all the time.
    private const double SecondsBetweenStarts = 5;

    private ServerProcess servers = null!;
    private double lastStart;
    private bool isKnown, isAsking;

    /// <summary>Where programs on this machine read how to join.</summary>
    public static string GuestFile => Path.Combine(Files.PrivateFolder, "servers.json");

    public static void Watch(ServerProcess servers)
    {
        var own = new SceneObject("OwnServers") { SurvivesLoads = true }.Add<OwnServers>();
        own.servers = servers;
        if (servers.WaitUntilUp()) own.Tell();
        Runtime.MayClose = own.MayClose;
    }

    /// <summary>Lets guests on this machine find the servers.</summary>
    public static void Tell(ServerProcess servers) => StoredTexts.Write(GuestFile, new(Settings.ForGuests)
    {
        ["login-address"] = servers.Found.GetProperty("login").GetString()!,
    });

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
        // Servers that this window has started may hold the pipes of its helper programs open. The window would wait for these to close.
        if (lastStart > 0) servers.Kill();
    }

    private void Tell()
    {
        isKnown = true;
        Settings.LoginAddress = servers.Found.GetProperty("login").GetString();
        Tell(servers);
    }

    // Asks before friends lose their game. Closing the window a second time quits without an answer.
    private bool MayClose()
    {
        int others = servers.PeopleInRooms - (NetworkManager.isConnectedAct ? 1 : 0);
        if (others <= 0 || isAsking || PageManager.instance == null) return true;
        isAsking = true;
        GameUtility.AskToEndForFriends(StringContainer.GetText("Host", 0), isYes =>
        {
            isAsking = false;
            if (isYes) Runtime.Quit();
            else NextStart.Forget();
        });
        return false;
    }
}
