using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using proto;
using Servers.Matches;

namespace Servers.Rooms;

/// <summary>
/// All rooms, each on a port of its own. The program runs them on a thread; tests call <see cref="Tick"/> and hand in a clock
/// that they drive.
/// </summary>
public sealed class RoomServer : IDisposable
{
    private const int TickMsec = 10;

    /// <summary>The stages that can be played, by their ids.</summary>
    public IReadOnlyDictionary<int, Stage> Stages = new Dictionary<int, Stage>();

    public MatchRules Rules = MatchRules.Default;

    /// <summary>Told about each player whose part in a match is over.</summary>
    public Action<Room, proto.IngameResult, PlayerResultInfo>? OnSettled;

    /// <summary>Ends when what <see cref="OnSettled"/> has changed is on the disk.</summary>
    public Func<Task> Written = static () => Task.CompletedTask;

    /// <summary>Told about each match that has come to its end. Those who have seen it are still in the room.</summary>
    public Action<Room>? OnMatchOver;

    /// <summary>Asked when a match begins: players may have changed since they took their seats.</summary>
    public Func<UserRoomSvInfo, UserRoomSvInfo> Latest = static user => user;

    /// <summary>Whether a user is in the game, as far as the servers can tell: at home and before a result he sends requests only now and then.</summary>
    public Func<int, bool> IsHere = static _ => false;

    /// <summary>How many of a player's latest matches were lost without a win between them.</summary>
    public Func<int, int> LossesInARow = static _ => 0;

    /// <summary>The ports for rooms, one for each. 0 stands for any that is free.</summary>
    public int[] Ports = [0];

    /// <summary>Other machines can call, too.</summary>
    public bool IsHosted;

    /// <summary>How many people there are in all rooms, told whenever that changes.</summary>
    public Action<int>? PeopleCounted;

    private const int MostRooms = 200;

    // Rooms that players at one address can have at a time
    private const int MostOfOneAddress = 5;

    private readonly Func<double> clock;
    private readonly List<Room> rooms = [];
    private Thread? thread;
    private volatile bool isEnding;
    private long lastId;
    private int people;

    /// <param name="clock">Seconds since 1970. By default real time, which goes on evenly when somebody sets the system's clock.</param>
    public RoomServer(Func<double>? clock = null, int? seed = null)
    {
        double start = (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        long startedAt = Stopwatch.GetTimestamp();
        this.clock = clock ?? (() => start + Stopwatch.GetElapsedTime(startedAt).TotalSeconds);
        Random = seed is { } number ? new Random(number) : new Random();
        Now = this.clock();
    }

    /// <summary>The time of the tick, in seconds since 1970.</summary>
    public double Now { get; private set; }

    internal Random Random { get; }

    internal IReadOnlyList<Room> Rooms => rooms;

    /// <summary>Null when all rooms are taken.</summary>
    /// <param name="order">Its number is the one by which players find the room.</param>
    /// <param name="hasHost">No player owns the room: a bot with the owner's name is there and starts the match.</param>
    public Room? Open(RoomSvForkRequest order, CryptoType crypto = CryptoType.Aes, bool hasHost = false)
    {
        if (rooms.Count >= MostRooms || Listen() is not { } listener) return null;
        var room = new Room(this, ++lastId, order, crypto, hasHost, listener);
        rooms.Add(room);
        return room;
    }

    /// <summary>Players at this address have as many rooms as they may. The limit isn't for this machine.</summary>
    public bool HasEnough(IPAddress? address, Room? except = null) => address != null && !IPAddress.IsLoopback(address)
        && rooms.FindAll(room => room != except && !room.IsOver && room.IsTakenBy(address)).Count >= MostOfOneAddress;

    /// <summary>Removes a user who enters a room from all others. He gives up a match there.</summary>
    internal void LeaveOthers(int userId, Room entered)
    {
        if (userId < 0) return;
        foreach (var room in rooms)
            if (room != entered) room.GiveUp(userId);
    }

    public void Tick()
    {
        Now = clock();
        for (int i = rooms.Count - 1; i >= 0; i--)
        {
            var room = rooms[i];
            try
            {
                room.Tick();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
                room.Fail(); // the others go on
            }
            if (!room.IsOver) continue;
            rooms.RemoveAt(i);
            room.Dispose();
        }
        int count = 0;
        foreach (var room in rooms) count += room.PeopleCount;
        if (count != people) PeopleCounted?.Invoke(people = count);
    }

    /// <summary>
    /// Called when the servers end. All players are told, and those in a match are paid for the time that they have played.
    /// </summary>
    public void CloseDown()
    {
        foreach (var room in rooms) room.CloseDown();
    }

    /// <summary>Ticks by itself from now on.</summary>
    public void Run()
    {
        thread = new Thread(Serve) { IsBackground = true, Name = "rooms" };
        thread.Start();
    }

    public void Dispose()
    {
        isEnding = true;
        thread?.Join();
        foreach (var room in rooms) room.Dispose();
        rooms.Clear();
    }

    private TcpListener? Listen()
    {
        foreach (int port in Ports)
        {
            if (port != 0 && rooms.Exists(room => room.Port == port)) continue;
            var listener = IsHosted ? TcpListener.Create(port) : new TcpListener(IPAddress.Loopback, port);
            try
            {
                listener.Start();
                return listener;
            }
            catch (SocketException)
            {
                listener.Dispose(); // another program has the port
            }
        }
        return null;
    }

    private void Serve()
    {
        while (!isEnding)
        {
            lock (Program.Work) Tick();
            Thread.Sleep(TickMsec);
        }
    }
}
