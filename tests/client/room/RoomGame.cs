using ClientTests.Referee;
using proto;
using Servers.Matches;
using Servers.Rooms;

namespace ClientTests.Room;

/// <summary>Rooms and the programs of their players, all on one clock, which the test drives.</summary>
public sealed class RoomGame : IDisposable
{
    /// <summary>Seconds between two looks of everybody at everything.</summary>
    public const double Step = 0.1;

    public readonly RoomServer Server;
    public readonly Stage Stage;
    public readonly List<ScriptedClient> Clients = [];
    public readonly List<PlayerResultInfo> Settled = [];

    /// <summary>What the programs do by themselves in each step, once they are in a match.</summary>
    public readonly List<ScriptedPlay> Plays = [];

    public RoomGame(int seed = 1, MatchRules rules = null)
    {
        Server = new RoomServer(() => Now, seed) { Stages = Stage.ReadAll(MatchTables.Load()), Rules = rules ?? MatchRules.Default };
        Server.OnSettled = (_, _, player) => Settled.Add(player);
        Stage = Server.Stages[1];
    }

    public double Now { get; private set; } = 1_700_000_000;

    public Servers.Rooms.Room Open(int owner = 1, WorkerType type = WorkerType.FreePlay, string host = null, CryptoType crypto = CryptoType.None) =>
        Server.Open(new RoomSvForkRequest { userid = owner, user_name = host, worker_type = type, content_id = Stage.Id, offerid = 12345 }, crypto, hasHost: host is not null);

    /// <summary>A player takes a seat. One who was there before comes back.</summary>
    public ScriptedClient Join(Servers.Rooms.Room room, int id, bool mustBePsychopath = false)
    {
        var client = Clients.Find(client => client.Id == id);
        if (client == null) Clients.Add(client = new ScriptedClient(id, Stage));
        client.Join(room, room.Reserve(new UserRoomSvInfo { userid = id, name = "Player " + id, modelid = 1, psychopath_filter = (byte)(mustBePsychopath ? 1 : 0) }));
        Wait(2 * Step);
        return client;
    }

    /// <summary>Players in a room of the first, all ready, the match begun.</summary>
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
            Plays.Add(new ScriptedPlay(client, Stage) { IsIdle = areIdle });
        }
        Wait(2 * Step);
        return room;
    }

    public void Wait(double seconds)
    {
        for (double end = Now + seconds - 1e-6; Now < end;)
        {
            Now += Step;
            Server.Tick();
            foreach (var client in Clients) client.Poll();
            foreach (var play in Plays) play.Tick(Now);
        }
    }

    /// <summary>Lets time pass until the condition holds; false when it doesn't in the given seconds.</summary>
    public bool WaitFor(Func<bool> condition, double most = 320)
    {
        for (double end = Now + most; Now < end && !condition();) Wait(Step);
        return condition();
    }

    public Game.IngameResult? ResultOf(int id) =>
        Clients.Find(client => client.Id == id).View.Result?.player_list.First(player => player.userid == id).result;

    public void Dispose()
    {
        foreach (var client in Clients) client.Dispose();
        Server.Dispose();
    }
}
