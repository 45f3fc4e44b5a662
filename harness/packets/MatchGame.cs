using System.Buffers;
using Kyv;
using MessagePack;
using proto;
using Servers.Matches;

namespace Harness;

/// <summary>
/// A match without clients: the test drives its clock, plays everybody by the packets that their clients would send, and
/// sees what each client is told.
/// </summary>
public sealed class MatchGame : MatchPlay, IMatchHost
{
    public readonly Servers.Matches.Match Match;
    public readonly Dictionary<int, MatchView> Views = [];
    public readonly List<(int[] To, int OwnerId, IPacketData Packet)> Sent = [];
    public readonly List<PlayerResultInfo> Settled = [];
    public proto.IngameResult Report;

    /// <summary>People have the ids 1, 2, … and bots -1, -2, …; all play the same character.</summary>
    /// <param name="lying">Items that lie in the middle of the camp, within everybody's reach.</param>
    public MatchGame(int people = 1, int bots = 4, int psychopath = -4, MatchRules rules = null, int seed = 1, int stage = StageIds.MangroveCove,
        int[] capsules = null, int[] lying = null, StagePlan.Weather[] weathers = null, bool isStarted = true,
        int[] levels = null, int[] losses = null, int model = CharModelIds.Perry)
    {
        var plan = StagePlan.All.Single(plan => plan.Stage == stage);
        Stage = new Stage(MatchTables.Load(), plan with
        {
            Tools = [.. plan.Tools, .. (lying ?? []).Select(item => (item, 0f, 8f))],
            Weathers = weathers ?? plan.Weathers,
            RepairWorth = 1, // tests don't depend on the balance of an island
        });
        var ids = Enumerable.Range(1, people).Concat(Enumerable.Range(1, bots).Select(i => -i));
        var seats = ids.Select(id =>
        {
            var user = new UserRoomSvInfo { userid = id, name = "Player " + id, modelid = model, level = Of(levels, id), capsuleid = Of(capsules, id) };
            return new MatchSeat(user, id == psychopath, Of(losses, id));
        });
        Match = new Servers.Matches.Match((rules ?? MatchRules.Default) with { RepairLuck = 0 }, Stage, [.. seats], seed, this);
        for (int id = 1; id <= people; id++) Views[id] = new MatchView(Stage);
        Match.Start();
        if (!isStarted) return;
        for (int id = 1; id <= people; id++) Ask<PlayerMsgPackGen.ChangeScene>(id);
        Wait(Step);
        BeganAt = Now;

        static int Of(int[] numbers, int id) => numbers?.ElementAtOrDefault(id - 1) ?? 0;
    }

    public MatchView View => Views[1];

    public override bool IsOver => Match.IsOver;

    // ---- What the match does

    void IMatchHost.Send(ReadOnlySpan<int> userIds, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        var to = userIds.ToArray();
        Sent.Add((to, ownerId, Copy(packet)));
        foreach (int id in to) Views[id].Hear(ownerId, Copy(packet));
    }

    void IMatchHost.Settle(proto.IngameResult match, PlayerResultInfo player)
    {
        Report = match;
        Settled.Add(player);
    }

    /// <summary>The latest packet of a kind that the match has sent to anybody.</summary>
    public T Last<T>() => Sent.Select(sent => sent.Packet).OfType<T>().Last();

    /// <summary>All short messages that a person has read, in their order.</summary>
    public int[] Told(int id) =>
        [.. Sent.Where(sent => sent.To.Contains(id)).Select(static sent => sent.Packet).OfType<PlayerMsgPackGen.ExceptionDisplayComment>().Select(static told => told.string_id)];

    public Game.IngameResult ResultOf(int id) => Views[id].Result.player_list.First(player => player.userid == id).result;

    public override MatchView ViewOf(int id) => Views[ClientOf(id)];

    public override void Wait(double seconds)
    {
        for (double end = Now + seconds - 1e-6; Now < end;)
        {
            Now += Step;
            Match.Tick();
        }
    }

    /// <summary>Sends a request as the client of a player would; a bot's goes through the client that runs the bots.</summary>
    public override void Ask<T>(int id, Action<T> fill = null, int ownerId = 0)
    {
        var packet = new T();
        fill?.Invoke(packet);
        typeof(T).GetField("bot_userid")?.SetValue(packet, int.Min(id, 0));
        Match.Receive(ClientOf(id), ownerId, packet);
    }

    /// <summary>Lets simple players play all who are on the island, to the end.</summary>
    public void PlayOn(int except = 0, Action step = null)
    {
        var players = View.Players.Keys.Where(id => id != except).Select(id => new Castaway(this, id)).ToList();
        while (!IsOver)
        {
            step?.Invoke();
            foreach (var player in players) player.Step();
            Wait(Step);
        }
    }

    /// <summary>Takes items of these kinds from the camp.</summary>
    public void Take(int id, params int[] kinds)
    {
        foreach (int kind in kinds) Get(id, ViewOf(id).Items.First(item => item.Value.Item == kind && item.Value.Position == new Vector3(0, 0, 8)).Key);
    }

    /// <summary>The client that plays a player or bot.</summary>
    private int ClientOf(int id) => id > 0 ? id : Views.First(view => view.Value.RunsBots).Key;

    private static IPacketData Copy(IPacketData packet)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        packet.PackToMessage(ref packer);
        packer.Flush();
        var copy = (IPacketData)Activator.CreateInstance(packet.GetType());
        var reader = new MessagePackReader(buffer.WrittenMemory);
        copy.UnpackFromMessage(ref reader);
        return copy;
    }
}
