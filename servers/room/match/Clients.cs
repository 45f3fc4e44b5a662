using Servers.Rooms;

namespace Servers.Matches;

/// <summary>
/// The programs of the people in a match: which are there, which runs the bots, and everything that is sent to them. A client that was
/// loading or away gets everything that it has missed.
/// </summary>
internal sealed class Clients
{
    private readonly Match match;
    private readonly List<Client> all = [];
    private readonly int[] receivers = new int[Match.MostPlayers];

    public Clients(Match match)
    {
        this.match = match;
        foreach (var player in match.Players)
            if (!player.IsBot) all.Add(new Client(player));
        Manager = all.Count > 0 ? all[0] : null;
    }

    public enum State { Away, Loading, Waiting, Returning, Playing }

    /// <summary>The one client that runs all bots.</summary>
    public Client? Manager { get; private set; }

    public List<Client> All => all;

    public Client? Find(int userId)
    {
        foreach (var client in all)
            if (client.Player.Id == userId) return client;
        return null;
    }

    /// <summary>The client that plays this player: his own, or the one that runs the bots.</summary>
    public Client? Of(MatchPlayer player) => player.IsBot ? Manager : Find(player.Id);

    /// <summary>True for a player who is here, or was cut off so shortly ago that he may come back.</summary>
    public bool IsExpected(Client client) =>
        client.State != State.Away || !client.Player.HasLeft && match.Host.Now - client.LostAt < match.Rules.LongestAbsence;

    public bool IsAnybodyHere => all.Exists(static client => client.State != State.Away);

    /// <summary>
    /// Whether a client may know who the psychopath is: his own may, and the one that runs the bots, which hunt him and flee
    /// from him.
    /// </summary>
    public bool KnowsRoles(Client client) => client == Manager || client.Player.IsPsychopath;

    public bool IsAnybody(State state)
    {
        foreach (var client in all)
            if (client.State == state) return true;
        return false;
    }

    // ---- Sending

    /// <summary>Sends a packet to one client, unless it is still building the match and would lose the packet.</summary>
    public void Send(Client? to, PacketOwner owner, IPacketData packet)
    {
        if (to is { State: State.Playing }) SendAnyway(to, owner, packet);
        else packet.Release();
    }

    /// <summary>To one client, even while it builds the match.</summary>
    public void SendAnyway(Client to, PacketOwner owner, IPacketData packet)
    {
        receivers[0] = to.Player.Id;
        if (to.State != State.Away) match.Host.Send(receivers.AsSpan(0, 1), owner.Type, owner.Id, packet);
        packet.Release();
    }

    /// <summary>Sends a packet to all who play. The others learn about it when they are back.</summary>
    /// <param name="knowsRoles">Only to those who know the psychopath, or only to those who don't.</param>
    public void SendToAll(PacketOwner owner, IPacketData packet, Client? except = null, bool? knowsRoles = null)
    {
        int count = 0;
        foreach (var client in all)
            if (client.State == State.Playing && client != except && (knowsRoles == null || knowsRoles == KnowsRoles(client))) receivers[count++] = client.Player.Id;
        if (count > 0) match.Host.Send(receivers.AsSpan(0, count), owner.Type, owner.Id, packet);
        packet.Release();
    }

    /// <summary>Sends all clients a packet about a player.</summary>
    public void SendAbout(MatchPlayer player, IPacketData packet, Client? except = null, bool? knowsRoles = null) =>
        SendToAll(OwnerOf(player), packet, except, knowsRoles);

    /// <summary>Sends a packet only to the client that plays this player.</summary>
    public void SendOwn(MatchPlayer player, IPacketData packet) => Send(Of(player), OwnerOf(player), packet);

    /// <summary>The number that packets carry beside the owner: the bot's id, or 0 for a person.</summary>
    public static int BotId(MatchPlayer player) => player.IsBot ? player.Id : 0;

    /// <summary>Packets about a bot name the player whose client runs it.</summary>
    public PacketOwner OwnerOf(MatchPlayer player) => PacketOwner.Player(player.IsBot && Manager != null ? Manager.Player.Id : player.Id);

    // ---- Coming and going

    public void Leave(Client client)
    {
        client.State = State.Away;
        if (!client.Player.IsAway) client.Player.AwaySince = match.Now; // he may be cut off again on his way back
        client.LostAt = match.Host.Now;
        client.Player.Gait = 0;
        if (client == Manager) HandOver();
    }

    /// <summary>Hands the bots to another client. If there is none, they stand still until somebody is back.</summary>
    public void HandOver()
    {
        Manager = all.Find(static client => client.State == State.Playing);
        match.Briefing.SendPlayers(); // first, because the client needs the roles to build the bots
        var notice = IngameMsgPackGen.ChangeBotContorllerNotice.Get();
        foreach (var player in match.Players)
        {
            if (!player.IsBot) continue;
            player.Gait = 0;
            notice.bot_list.Add(match.Inventories.BotData(player));
        }
        Send(Manager, PacketOwner.Match, notice);

        // The notice of the handover lacks their speed, pockets and capsules.
        foreach (var player in match.Players)
        {
            if (!player.IsBot) continue;
            match.Briefing.SendStatus(player);
            match.Inventories.Send(player);
        }
    }

    /// <summary>If nobody runs the bots, the client that comes back gets them with its start packet.</summary>
    public void TakeBots(Client client) => Manager ??= client;

    public sealed class Client(MatchPlayer player)
    {
        public readonly MatchPlayer Player = player;
        public State State = State.Away;

        /// <summary>On the host's clock, which never stands still.</summary>
        public double LostAt;

        /// <summary>What the client's start packet has told it: gimmicks, items, and the state of the match.</summary>
        public readonly HashSet<int> KnownGimmicks = [], KnownItems = [];
        public QuestProgress KnownProgress;
        public GlobalEventType KnownWeather;
        public bool KnowsBonus;

        public RateLimit Requests = new(atOnce: 600, perSecond: 300);
    }
}
