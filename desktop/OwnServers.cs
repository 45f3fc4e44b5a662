using System.Net.NetworkInformation;
using System.Threading.Tasks;
using Engine;
using Game;
using Servers;

namespace Desktop;

/// <summary>
/// The servers that the program brings, unless the player is in a friend's game. Should they end, it starts them again; it tells guests,
/// other players on this machine, where they are; and it asks before it ends them while others play.
/// </summary>
internal sealed class OwnServers : Component
{
    // If the servers can't run at all, the program must not try all the time.
    private const double SecondsBetweenStarts = 5;

    private static ServerProcess? servers;
    private static double lastStart;
    private static bool isHosted, isKnown, isAsking;

    /// <summary>Another thread tells that the addresses of this machine have changed.</summary>
    private static volatile bool isMoved;

    static OwnServers() => NetworkChange.NetworkAddressChanged += static (_, _) => isMoved = true;

    /// <summary>Why the game can't be hosted. Windows, too, reserves ports for itself, and others after each start.</summary>
    public static readonly string NotHosted = $"Port {Settings.FirstPort} isn't free, so the game can't be hosted.\n"
        + "Is another game hosted on this computer? Close it first.\nOtherwise restart the computer, and try again.";

    /// <summary>Where programs on this machine read how to join.</summary>
    public static string GuestFile => Path.Combine(Files.PrivateFolder, "servers.json");

    public static bool AreStarting => servers is { IsStarting: true };

    /// <summary>The player, or friends in his game, play a match or wait for one.</summary>
    public static bool ArePeopleInRooms => NetworkManager.isConnectedAct || servers is { PeopleInRooms: > 0 };

    /// <summary>Starts them for the player's own game, to which friends can come if the switches say so.</summary>
    /// <exception cref="IOException">The game can't be hosted.</exception>
    public static void Start(string[] args)
    {
        isHosted = Array.Exists(args, static arg => arg is OtherGame.Host or ServersAlone.Switch);
        if (isHosted && !ServerProcess.MayHost()) throw new IOException(NotHosted);
        isKnown = false;
        servers = new ServerProcess([.. isHosted ? [OtherGame.Host] : (string[])[], .. Array.FindAll(args, Settings.IsSwitch)]);
    }

    /// <summary>Returns when they are up, or can't be started.</summary>
    /// <exception cref="IOException">The game can't be hosted.</exception>
    public static void AwaitStart()
    {
        if (servers?.WaitUntilUp() == false && isHosted) throw new IOException(NotHosted);
        Check();
    }

    /// <summary>Looks after them until the program ends.</summary>
    public static void Watch()
    {
        AwaitStart();
        new SceneObject("OwnServers") { SurvivesLoads = true }.Add<OwnServers>();
        Runtime.MayLeave = MayLeave;
    }

    /// <summary>Starts them again if they have ended.</summary>
    public static void Check()
    {
        if (servers is null) return;
        if (servers.HasEnded && Time.SinceStart - lastStart > SecondsBetweenStarts)
        {
            Log.Warning("The game's own servers have ended. They are started again.");
            lastStart = Time.SinceStart;
            isKnown = false;
            servers.Start();
        }
        if (!isKnown && servers.IsUp) Tell(servers);
        if (isMoved && isKnown && isHosted) Invite();
        if (!servers.IsUnsaved || PageManager.instance == null) return;
        servers.IsUnsaved = false;
        // Not in the middle of a match: the servers try again with each request from home, and the disk may have room by then.
        if (!NetworkManager.isConnectedAct) TitleTop.TellUnsaved();
    }

    /// <summary>The task ends when the servers have saved everything.</summary>
    public static Task End()
    {
        if (servers is not { } old) return Task.CompletedTask;
        servers = null;
        StoredTexts.Delete(GuestFile);
        return Task.Run(old.Dispose);
    }

    protected override void OnFrame() => Check();

    // The servers must end before the window closes. It waits for helper programs of system libraries, whose pipes the servers may hold open.
    protected override void OnAppQuit() => End().Wait();

    private static void Tell(ServerProcess servers)
    {
        isKnown = true;
        string address = servers.Found.GetProperty("login").GetString()!;
        Settings.LoginAddress = address;
        Settings.LoginCertificate = servers.Found.GetProperty("certificate").GetString()!;
        if (isHosted) Invite();
        StoredTexts.Write(GuestFile, Invitation.WithDate(new(Settings.ForGuests) { ["login-address"] = address }));
    }

    // The player may have opened his game before there was a network, or may have gone to another one since.
    private static void Invite()
    {
        isMoved = false;
        string address = HomeNetwork.Address;
        (ThisGame.IsHost, ThisGame.Invitation) = (true, address == "" ? "" : $"{address}/{Settings.JoinCode}");
        if (PageManager.instance != null) PageManager.instance.SetNotifyFlags((ulong)Page.NotifyFlag.UpdateUI);
    }

    // Asks before friends lose their game. Closing the window a second time quits without an answer.
    private static bool MayLeave(Action leave)
    {
        int others = (servers?.PeopleInRooms ?? 0) - (NetworkManager.isConnectedAct ? 1 : 0);
        if (others <= 0 || isAsking || PageManager.instance == null) return true;
        isAsking = true;
        PageManager.instance.OpenSystemConfirm(TextIds.FriendsArePlaying.text, TextIds.LeaveFriends.text, TextIds.Stay.text, isYes =>
        {
            isAsking = false;
            if (isYes) leave();
        });
        return false;
    }
}
