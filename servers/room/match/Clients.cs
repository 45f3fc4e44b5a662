using Servers.Rooms;
using static Game.PacketOwnerType;

namespace Servers.Matches;

/// <summary>
/// The people's programs: who is there, who runs the bots, and all that is sent. A client that was loading or away
/// gets everything that it has missed.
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

    public bool IsAnybodyHere => all.Exists(static client => client.State != State.Away);

    /// <summary>The psychopath knows who he is, and bots hunt and flee by it. To all others it is a secret.</summary>
    public bool KnowsRoles(Client client) => client == Manager || client.Player.IsPsychopath;

    public bool IsAnybody(State state)
    {
        foreach (var client in all)
            if (client.State == state) return true;
        return false;
    }

    // ---- Sending

    /// <summary>To one, if he plays: a client that builds the match would lose it.</summary>
    public void Send(Client? to, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        if (to is { State: State.Playing }) SendAnyway(to, ownerType, ownerId, packet);
        else packet.Release();
    }

    /// <summary>To one client, even while it builds the match.</summary>
    public void SendAnyway(Client to, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        receivers[0] = to.Player.Id;
        if (to.State != State.Away) match.Host.Send(receivers.AsSpan(0, 1), ownerType, ownerId, packet);
        packet.Release();
    }

    /// <summary>To all who play; others learn of it when they are back.</summary>
    /// <param name="knowsRoles">Only to those who know the psychopath, or only to those who don't.</param>
    public void SendToAll(PacketOwnerType ownerType, int ownerId, IPacketData packet, Client? except = null, bool? knowsRoles = null)
    {
        int count = 0;
        foreach (var client in all)
            if (client.State == State.Playing && client != except && (knowsRoles == null || knowsRoles == KnowsRoles(client))) receivers[count++] = client.Player.Id;
        if (count > 0) match.Host.Send(receivers.AsSpan(0, count), ownerType, ownerId, packet);
        packet.Release();
    }

    /// <summary>Something about a player, to all. A bot's packets go under the name of who runs it.</summary>
    public void SendAbout(MatchPlayer player, IPacketData packet, Client? except = null, bool? knowsRoles = null) =>
        SendToAll(IngamePlayer, OwnerOf(player), packet, except, knowsRoles);

    /// <summary>Something that only who plays this player may hear.</summary>
    public void SendOwn(MatchPlayer player, IPacketData packet) => Send(Of(player), IngamePlayer, OwnerOf(player), packet);

    /// <summary>What packets name beside the owner: the bot, or 0 for a person.</summary>
    public static int BotId(MatchPlayer player) => player.IsBot ? player.Id : 0;

    public int OwnerOf(MatchPlayer player) => player.IsBot && Manager != null ? Manager.Player.Id : player.Id;

    // ---- Coming and going

    public void Leave(Client client)
    {
        client.State = State.Away;
        client.Player.IsAway = true;
        client.AwaySince = match.Now;
        client.Player.Gait = 0;
        if (client == Manager) HandOver();
    }

    /// <summary>Another client takes the bots, with all that they carry. Without one they stand still until somebody is back.</summary>
    public void HandOver()
    {
        Manager = all.Find(static client => client.State == State.Playing);
        match.Briefing.SendPlayers(); // the roles first: it makes the bots by them
        var notice = IngameMsgPackGen.ChangeBotContorllerNotice.Get();
        foreach (var player in match.Players)
        {
            if (!player.IsBot) continue;
            player.Gait = 0;
            notice.bot_list.Add(match.Inventories.BotData(player));
        }
        Send(Manager, Server, Match.NoticeOwner, notice);

        // The notice of the handover lacks their speed, pockets and capsules.
        foreach (var player in match.Players)
        {
            if (!player.IsBot) continue;
            match.Briefing.SendStatus(player);
            match.Inventories.Send(player);
        }
    }

    /// <summary>Who comes back while nobody runs the bots gets them with his start.</summary>
    public void TakeBots(Client client) => Manager ??= client;

    public sealed class Client(MatchPlayer player)
    {
        public readonly MatchPlayer Player = player;
        public State State = State.Away;
        public double AwaySince;

        /// <summary>What stood and lay about when the client was told to build the match, and how far that was.</summary>
        public readonly HashSet<int> KnownGimmicks = [], KnownItems = [];
        public QuestProgress KnownProgress;
        public GlobalEventType KnownWeather;
        public bool KnowsBonus;

        public Allowance Requests = new(atOnce: 600, perSecond: 300);
    }
}
