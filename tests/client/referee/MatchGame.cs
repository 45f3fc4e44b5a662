/*
 * Runs a server's match inside the test and stands in for its network and clock. The constructor
 * seats people and bots and starts the match; then Ask hands over requests as packets, and Wait
 * moves the clock and ticks the match. What the match sends comes back through IMatchHost.Send,
 * which records it and feeds the view of each addressed person. Reading methods such as Player,
 * Bag or Nearest look only into these views, and the actions further down are built from Ask, Wait
 * and those readings.
 */
using System.Buffers;
using Kyv;
using MessagePack;
using proto;
using Servers.Matches;

namespace ClientTests.Referee;

/// <summary>
/// A match without clients: the test drives its clock, plays everybody by the packets that their clients would send, and
/// sees what each client is told.
/// </summary>
public sealed class MatchGame : IMatchHost
{
    public const int Palm = 10000001, Tree = 10000002, Rock = 10000003, Wreck = 10000004, Snare = 10000007, Crate = 10000008, SeaChest = 10000009, Driftwood = 10000015;
    public const int Shelter = 10000010, Campfire = 10000011;
    public const int Stone = 1001, Log = 1002, Rope = 1003, Cloth = 1004, Gear = 1006, Coconut = 1101, Herb = 1103, Parcel = 1105;
    public const int Knife = 2001, Hammer = 2002, Axe = 2003, Bow = 2004, Machete = 2005;

    /// <summary>
    /// Seconds of one tick; Wait moves the clock by it, and Walk measures its steps with it.
    /// </summary>
    private const float Step = 0.1f;

    public readonly Servers.Matches.Match Match;
    public readonly Stage Stage;
    /// <summary>
    /// Views exist for people only, by their positive ids. Bots are looked up through ViewOf, which
    /// picks the client that runs them.
    /// </summary>
    public readonly Dictionary<int, MatchView> Views = [];
    public readonly List<(int[] To, int OwnerId, IPacketData Packet)> Sent = [];
    public readonly List<PlayerResultInfo> Settled = [];

    /// <summary>People have the ids 1, 2, … and bots -1, -2, …; all play the same character.</summary>
    /// <param name="lying">Items in the middle of the camp, within everybody's reach.</param>
    public MatchGame(int people = 1, int bots = 4, int psychopath = -4, MatchRules rules = null, int seed = 1, int stage = 1, int[] capsules = null, int[] lying = null, StagePlan.Weather[] weathers = null, bool isStarted = true)
    {
        var plan = StagePlan.All.Single(plan => plan.Stage == stage);
        // Lying items are added to the plan's tools at (0, 0, 8), the exact place where Take looks
        // for them.
        Stage = new Stage(MatchTables.Load(), plan with
        {
            Tools = [.. plan.Tools, .. (lying ?? []).Select(item => (item, 0f, 8f))],
            Weathers = weathers ?? plan.Weathers,
        });
        var ids = Enumerable.Range(1, people).Concat(Enumerable.Range(1, bots).Select(i => -i));
        // Person 1 gets capsules[0]. The index of a bot is negative, for which ElementAtOrDefault
        // gives 0, as it does beyond the end of the list.
        var seats = ids.Select(id => new MatchSeat(new UserRoomSvInfo { userid = id, name = "Player " + id, modelid = 1, capsuleid = capsules?.ElementAtOrDefault(id - 1) ?? 0 }, id == psychopath));
        Match = new Servers.Matches.Match(rules ?? MatchRules.Default, Stage, [.. seats], seed, this);
        // The views have to be there before the start, because Send looks up each addressee in
        // them and throws on an unknown id.
        for (int id = 1; id <= people; id++) Views[id] = new MatchView(Stage);
        Match.Start();
        // Without this part nobody has entered the scene, and BeganAt stays 0.
        if (!isStarted) return;
        for (int id = 1; id <= people; id++) Ask<PlayerMsgPackGen.ChangeScene>(id);
        Wait(Step);
        BeganAt = Now;
    }

    public double Now { get; private set; } = 1_700_000_000;
    public MatchView View => Views[1];

    public double BeganAt { get; private set; }

    /// <summary>Before the raft.</summary>
    public Vector3 Home => Stage.Before(Stage.Raft.Position, Stage.Raft.Turn.Y, 2);

    // ---- What the match does

    void IMatchHost.Send(ReadOnlySpan<int> userIds, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        var to = userIds.ToArray();
        Sent.Add((to, ownerId, Copy(packet)));
        // The record and each view get a copy of their own, so nothing that changes one packet
        // later can change another.
        foreach (int id in to) Views[id].Hear(ownerId, Copy(packet));
    }

    void IMatchHost.Settle(proto.IngameResult match, PlayerResultInfo player) => Settled.Add(player);

    // ---- What players see

    /// <summary>A player as his own client knows him.</summary>
    public IngameMsgPackGen.PlayerData Player(int id) => ViewOf(id).Players[id];
    public Vector3 PositionOf(int id) => Player(id).transform.pos;

    /// <summary>What a player carries, as his client knows it.</summary>
    public PlayerMsgPackGen.InventoryUpdateNotice Inventory(int id) => ViewOf(id).Bags[id];
    public int[] Bag(int id) => [.. Inventory(id).inventory.Select(item => item.itemid)];

    /// <summary>
    /// The state is a set of bits, numbered by the enum: a value of 3 tests the mask 8.
    /// </summary>
    public bool Is(int id, PlayerState state) => (Player(id).state & 1u << (int)state) != 0;

    /// <summary>The latest packet of a kind that anybody was sent.</summary>
    public T Last<T>() => Sent.Select(sent => sent.Packet).OfType<T>().Last();

    public Game.IngameResult ResultOf(int id) => Views[id].Result.player_list.First(player => player.userid == id).result;

    public int Nearest(int id, int kind) =>
        ViewOf(id).Things.Where(thing => thing.Value.Kind == kind).MinBy(thing => Vector3.Distance(thing.Value.Position, PositionOf(id))).Key;

    public MatchView ViewOf(int id) => Views[ClientOf(id)];

    /// <summary>Who plays somebody.</summary>
    private int ClientOf(int id) => id > 0 ? id : Views.First(view => view.Value.RunsBots).Key;

    // ---- What players do

    public void Wait(double seconds)
    {
        // Any started tick is run in full: Wait(0.25) makes three. The small margin absorbs
        // rounding in the summed clock, so that one second is ten ticks, not eleven.
        for (double end = Now + seconds - 1e-6; Now < end;)
        {
            Now += Step;
            Match.Tick();
        }
    }

    /// <summary>Sends a request as the client of a player would; a bot's goes through the client that runs the bots.</summary>
    public void Ask<T>(int id, Action<T> fill = null, int ownerId = 0) where T : IPacketData, new()
    {
        var packet = new T();
        fill?.Invoke(packet);
        // Only some packets have this field. It is set after fill and wins over it: bot -2 gives
        // -2, any person gives 0.
        typeof(T).GetField("bot_userid")?.SetValue(packet, int.Min(id, 0));
        Match.Receive(ClientOf(id), ownerId, packet);
    }

    /// <summary>Lets simple players play all who are on the island, to the end.</summary>
    public void PlayOn(int except = 0, Action step = null)
    {
        // The players are listed once at the start, from the view of person 1; who leaves that
        // view later is still stepped.
        var players = View.Players.Keys.Where(id => id != except).Select(id => new Castaway(this, id)).ToList();
        while (!Match.IsOver)
        {
            step?.Invoke();
            foreach (var player in players) player.Step();
            Wait(Step);
        }
    }

    public void Move(int id, Vector3 to) => Ask<PlayerMsgPackGen.Move>(id, move => (move.target.transform.pos, move.state) = (to, 2));

    /// <summary>Runs there in a straight line, if he can.</summary>
    public void Walk(int id, Vector3 to, float speed = 3)
    {
        // The way is reckoned from the first known position and not read again, so a refused move
        // doesn't bend it.
        for (var at = PositionOf(id); at != to; Wait(Step))
        {
            if (Match.IsOver) throw new InvalidOperationException("The match is over.");
            float rest = Vector3.Distance(at, to);
            // At speed 3 a tick covers 0.3, so one unit takes three such steps and a last one of
            // 0.1. That last step lands on the target exactly, which the loop's comparison needs.
            at = rest <= speed * Step ? to : at + (to - at) / rest * speed * Step;
            Move(id, at);
        }
    }

    /// <summary>Swings the weapon, and waits until the next blow is possible. What it hits is told meanwhile.</summary>
    public void Swing(int id, Action hit = null, float direction = 0, double wait = 1)
    {
        // A blow is made ready and then executed, both within one moment. The hit is reported
        // after that and before time goes on.
        foreach (var state in new[] { PlayerAttackState.Ready, PlayerAttackState.Execute })
            Ask<PlayerMsgPackGen.UpdateAttackState>(id, attack =>
            {
                attack.state = state;
                attack.bullet_transform.pos = PositionOf(id);
                attack.bullet_transform.rotation = direction;
            });
        hit?.Invoke();
        Wait(wait);
    }

    public void HitPlayer(int id, int target, int arrow = 0) =>
        Ask<PlayerMsgPackGen.AttackCharacter>(id, hit => (hit.target_id, hit.is_player, hit.bullet_uniqid) = (target, true, arrow));

    public void HitThing(int id, int thing, int arrow = 0) =>
        Ask<PlayerMsgPackGen.AttackGimmick>(id, hit => (hit.uniqid, hit.bullet_uniqid) = (thing, arrow));

    /// <summary>Strikes a player until he lies on the ground.</summary>
    public void BringDown(int id, int target)
    {
        for (int blows = 0; Player(target).hp > 0; blows++)
        {
            // Stops a test that would strike forever, for instance because the target is out of
            // reach; this method doesn't walk there.
            if (blows > 50) throw new InvalidOperationException($"{id} can't bring {target} down.");
            Swing(id, () => HitPlayer(id, target));
        }
    }

    /// <summary>Goes to a thing, breaks it and takes what was in it.</summary>
    public void Gather(int id, int kind)
    {
        int thing = Nearest(id, kind);
        // The place is kept now, because the thing leaves the view when it breaks.
        var place = ViewOf(id).Things[thing].Position;
        Walk(id, place);
        for (int blows = 0; blows < 15 && ViewOf(id).Things.ContainsKey(thing); blows++) Swing(id, () => HitThing(id, thing));
        // The list is made before the first Get, as taking items changes Ground. It holds whatever
        // lies within 1 of the place, also things dropped there earlier.
        foreach (int item in ViewOf(id).Ground.Where(item => Vector3.Distance(item.Value.Position, place) < 1).Select(item => item.Key).ToList()) Get(id, item);
    }

    public void Get(int id, int item) => Ask<PlayerMsgPackGen.GetItem>(id, get => get.uniqid = item);

    public void MeetAt(Vector3 place, params int[] ids)
    {
        // They walk one after another, and the match's time runs on for each of them.
        foreach (int id in ids) Walk(id, place);
    }

    public void Use(int id, int thing, int place) =>
        Ask<PlayerMsgPackGen.AccessGimmick>(id, access => (access.uniqid, access.access_type, access.access_index) = (thing, GimmickAccessType.AccessGimmick, place));

    public void Trap(int id, int thing) =>
        Ask<PlayerMsgPackGen.AccessGimmick>(id, access => (access.uniqid, access.access_type) = (thing, GimmickAccessType.ActivateTrap));

    public void Rescue(int id, int fallen, PlayerRecoverWeaknessState state) =>
        Ask<PlayerMsgPackGen.RecoverPlayerWeakness>(id, rescue => (rescue.userid, rescue.state) = (fallen, state));

    public void Craft(int id, int recipe) => Ask<PlayerMsgPackGen.CraftItem>(id, craft => craft.craftid = recipe);

    public void Board(int id)
    {
        Walk(id, Stage.Raft.Position);
        Ask<PlayerMsgPackGen.OperationEscapeGimmick>(id, board => board.escape_state = PlayerEscapeState.Ready);
    }

    /// <summary>Takes items of these kinds from the camp.</summary>
    public void Take(int id, params int[] kinds)
    {
        // Each kind is looked up after the request before it, so the same kind can be named twice
        // if the first item has left Ground by then. Throws if none lies there.
        foreach (int kind in kinds) Get(id, ViewOf(id).Ground.First(item => item.Value.Item == kind && item.Value.Position == new Vector3(0, 0, 8)).Key);
    }

    public void Repair(int id)
    {
        Walk(id, Stage.Raft.Position);
        Ask<FacilityMsgPackGen.RepairFacility>(id);
    }

    /// <summary>
    /// Packs and unpacks the packet as it would travel, so a view sees only what survives
    /// serialization. The packet's type needs a constructor without parameters.
    /// </summary>
    private static IPacketData Copy(IPacketData packet)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        packet.PackToMessage(ref packer);
        // The writer holds back bytes until it is flushed; without this the reader would find an
        // incomplete buffer.
        packer.Flush();
        var copy = (IPacketData)Activator.CreateInstance(packet.GetType());
        var reader = new MessagePackReader(buffer.WrittenMemory);
        copy.UnpackFromMessage(ref reader);
        return copy;
    }
}
