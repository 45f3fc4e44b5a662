using proto;
using Servers.Matches;
using Servers.Rooms;

namespace Harness;

/// <summary>Rooms and their players' programs on one clock, which the test drives.</summary>
public sealed class RoomGame : MatchPlay, IDisposable
{
    public readonly RoomServer Server;
    public readonly List<ScriptedClient> Clients = [];
    public readonly List<PlayerResultInfo> Settled = [];

    private const double PingInterval = 5;

    private readonly Dictionary<int, Castaway> castaways = [];
    private double nextPing;

    // As they were when they last entered a room
    private readonly Dictionary<int, UserRoomSvInfo> users = [];

    public RoomGame(int seed = 1, MatchRules rules = null)
    {
        Server = new RoomServer(() => Now, seed) { Stages = Stage.ReadAll(MatchTables.Load()), Rules = rules ?? MatchRules.Default };
        Server.OnSettled = (_, _, player) => Settled.Add(player);
        Server.Latest = user => users.GetValueOrDefault(user.userid, user);
        Stage = Server.Stages[StageIds.MangroveCove];
    }

    /// <summary>Players who stand still. The bots stand still too if the player whose client runs them does.</summary>
    public readonly HashSet<int> Idle = [];

    public override bool IsOver => Clients.TrueForAll(static client => client.View.Result != null);

    public Servers.Rooms.Room Open(int owner = 1, WorkerType type = WorkerType.FreePlay, string host = null, CryptoType crypto = CryptoType.None) =>
        Server.Open(new RoomSvForkRequest { userid = owner, user_name = host, worker_type = type, content_id = Stage.Id, offerid = 12345 }, crypto, hasHost: host is not null);

    /// <summary>Lets a player take a seat, or come back to the one that he had.</summary>
    public ScriptedClient Join(Servers.Rooms.Room room, int id, byte psychopathClaim = 0, short level = 3)
    {
        var client = Clients.Find(client => client.Id == id);
        if (client == null) Clients.Add(client = new ScriptedClient(id, Stage));
        var user = users[id] = new UserRoomSvInfo { userid = id, name = "Player " + id, modelid = CharModelIds.Perry, level = level, psychopath_filter = psychopathClaim };
        client.Join(room, room.Reserve(user));
        Wait(2 * Step);
        return client;
    }

    /// <summary>Opens a room with so many players and begins their match. From then on they play by themselves.</summary>
    public Servers.Rooms.Room Begin(int players, int psychopath = 0, bool areIdle = false, CryptoType crypto = CryptoType.None)
    {
        var room = Open(crypto: crypto);
        for (int id = 1; id <= players; id++)
            Join(room, id).Ask<PlayerMsgPackGen.Ready>(ready => ready.psychopath_hope_flag = id == psychopath ? 1 : 0);
        Wait(2 * Step);
        Clients[0].Ask<PlayerMsgPackGen.StartOwner>();
        Wait(2 * Step);
        foreach (var client in Clients)
        {
            client.Ask<PlayerMsgPackGen.ChangeScene>();
            if (areIdle) Idle.Add(client.Id);
        }
        Wait(2 * Step);
        BeganAt = Now;
        return room;
    }

    public override MatchView ViewOf(int id) => ClientOf(id).View;

    public override void Ask<T>(int id, Action<T> fill = null, int ownerId = 0) => ClientOf(id).Ask<T>(packet =>
    {
        fill?.Invoke(packet);
        typeof(T).GetField("bot_userid")?.SetValue(packet, int.Min(id, 0));
    }, ownerId == 0 ? PacketOwnerType.IngamePlayer : PacketOwnerType.Enemy, ownerId == 0 ? null : ownerId);

    public override void Wait(double seconds)
    {
        for (double end = Now + seconds - 1e-6; Now < end;)
        {
            Now += Step;
            Server.Tick();
            bool isPingDue = Now >= nextPing;
            if (isPingDue) nextPing = Now + PingInterval;
            foreach (var client in Clients)
            {
                client.Poll();
                if (isPingDue && !client.IsSilent) client.Ask<CommonMsgPackGen.Ping>(owner: PacketOwnerType.Server);
                if (client.IsConnected && client.View.RemainingTime > 0 && client.View.Result == null) Play(client);
            }
        }
    }

    /// <summary>Lets time pass until the condition holds; false when it doesn't in the given seconds.</summary>
    public bool WaitFor(Func<bool> condition, double most = 320)
    {
        for (double end = Now + most; Now < end && !condition();) Wait(Step);
        return condition();
    }

    public Game.IngameResult? ResultOf(int id) => ViewOf(id).Result?.player_list.First(player => player.userid == id).result;

    public void Dispose()
    {
        foreach (var client in Clients) client.Dispose();
        Server.Dispose();
    }

    private ScriptedClient ClientOf(int id) => Clients.Find(client => id > 0 ? client.Id == id : client.IsConnected && client.View.RunsBots);

    private void Play(ScriptedClient client)
    {
        // A program answers the start of a match with its player's place.
        if (client.Told != client.View.Start) Move(client.Id, PositionOf(client.Id));
        client.Told = client.View.Start;
        if (Idle.Contains(client.Id) || !client.View.Inventories.ContainsKey(client.Id)) return;
        foreach (int id in client.View.Players.Keys)
        {
            if (id != client.Id && (id > 0 || ClientOf(id) != client)) continue;
            if (!castaways.TryGetValue(id, out var castaway)) castaways[id] = castaway = new Castaway(this, id);
            castaway.Step();
        }
    }
}
