using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using proto;
using Servers.Matches;
using Servers.Players;
using Servers.Rooms;

namespace Servers;

/// <summary>
/// The stand-in servers. Packets and tables, which they share with the client, know one thread only: so they run in a process of their
/// own, and there all work is done under one lock.
/// </summary>
public static class Program
{
    public const string Unsaved = "unsaved";

    private static readonly TimeSpan timeToRead = TimeSpan.FromSeconds(0.5);

    /// <summary>Held by every request, tick and timer while it works.</summary>
    public static readonly Lock Work = new();

    public static int Main(string[] args) => Run(args);

    /// <summary>
    /// Starts all servers, writes one line of JSON that tells where they are found, and serves until standard input ends,
    /// that is until the process that started this one does. Each further line that it writes is the number of people in rooms, or
    /// <see cref="Unsaved"/> when the disk refuses a player.
    /// </summary>
    public static int Run(string[] args)
    {
        var line = new CommandLine("Servers [SWITCH ...]; they end with their input",
        [
            ("--private=FOLDER", "where settings and players are kept"),
            ("--content=FOLDER", "what the file server serves"),
            ("--ports=PORT,PORT", "of the web and the file server, which else take free ones"),
            ("--host", "lets others in this network join, on the ports from 24600 on"),
            ("--room=USER,USER", "opens a room for these users, to try a client without a social server"),
            ("--room-aes=USER,USER", "the same, enciphered"),
            .. Settings.Switches,
        ]);
        if (line.Answer(args) is { } answer) return answer;

        Console.OutputEncoding = System.Text.Encoding.UTF8; // Windows would write names of folders in another one than the game reads
        // The game reads the same settings, and so knows the same secrets.
        if (Value("--private=") is { } own) Files.PrivateFolder = own;
        Settings.Load(args);
        // Content lies beside the program, or where --content=FOLDER says.
        string content = Value("--content=") ?? Files.ServedFolder;
        // A hosted game has fixed ports, so that its friends find it again and firewalls can be told of them.
        bool isHost = Array.IndexOf(args, "--host") >= 0;
        int[] ports = isHost ? [Settings.FirstPort, Settings.FirstPort + 1] : Array.ConvertAll((Value("--ports=") ?? "0,0").Split(','), int.Parse);
        using var files = new FileServer(content, ports[1], isHost);
        using var rooms = new RoomServer { IsHosted = isHost };
        if (isHost) rooms.Ports = [.. Enumerable.Range(Settings.FirstPort, Settings.LastPort - Settings.FirstPort + 1).Except(ports)];
        if (files.Version != 0) rooms.Stages = Stage.ReadAll(ServerTables.Load(content));
        var players = new PlayerStore(Path.Combine(Files.PrivateFolder, "players"));
        players.Refused = static () => Console.Out.WriteLine(Unsaved);
        var world = new World(players, rooms) { ResourceUrl = files.Address, PatchVersion = files.Version };
        if (isHost)
        {
            Settings.LoginCertificate = HostCertificate.Hash;
            world.Invitation = Invitation.Seal(Settings.ForGuests, Settings.JoinCode);
        }
        using var web = new WebServer(world, ports[0], isHost);

        var found = new Dictionary<string, object>
        {
            ["login"] = web.Address,
            ["certificate"] = Settings.LoginCertificate,
            ["files"] = new { address = files.Address, version = files.Version },
            ["rooms"] = OpenRooms(rooms, args),
        };
        Console.Out.WriteLine(JsonSerializer.Serialize(found, new JsonSerializerOptions { IncludeFields = true }));
        rooms.PeopleCounted = static count => Console.Out.WriteLine(count);
        rooms.Run();

        AwaitEnd();
        lock (Work)
        {
            rooms.CloseDown();
            Files.AwaitHeldAgain();
            players.Commit(); // by now the disk may have room again
        }
        players.Written.Wait();
        // Friends' programs must read that the game is closed before they lose the connection.
        if (isHost) Thread.Sleep(timeToRead);
        return 0;

        string? Value(string option) => Array.Find(args, arg => arg.StartsWith(option))?[option.Length..];
    }

    // Ctrl+C is meant for the program that has started this one.
    private static void AwaitEnd()
    {
        using var isEnding = new ManualResetEventSlim();
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, static signal => signal.Cancel = true);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            signal.Cancel = true;
            isEnding.Set();
        });
        Task.Run(() =>
        {
            try
            {
                while (Console.In.ReadLine() is not null) { }
            }
            finally
            {
                isEnding.Set();
            }
        });
        isEnding.Wait();
    }

    private static List<RoomSvForkResponse> OpenRooms(RoomServer rooms, string[] args)
    {
        var seats = new List<RoomSvForkResponse>();
        foreach (string arg in args)
        {
            if (arg.Split('=') is not [("--room" or "--room-aes") and var kind, var users]) continue;
            lock (Work)
            {
                var room = rooms.Open(new RoomSvForkRequest(), kind == "--room" ? CryptoType.None : CryptoType.Aes)!;
                foreach (string user in users.Split(',')) seats.Add(room.Reserve(new UserRoomSvInfo { userid = int.Parse(user), name = "user " + user }));
            }
        }
        return seats;
    }
}
