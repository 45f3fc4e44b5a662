using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using proto;
using Servers.Matches;

namespace Servers.Rooms;

/// <summary>
/// A room: who may join, who has joined, and the match that they play. It listens on a port of its own, because the port tells
/// which key to use: a connection is encrypted from its first byte.
/// </summary>
public sealed partial class Room : IDisposable
{
    public const int MostMembers = Match.MostPlayers;

    // Callers are connections that have not joined yet.
    private const int MostCallersOfOne = MostMembers; // from one address
    private const int MostCallers = 100;
    private const int MostCallsInATick = 500;

    // In seconds
    private const double LongestGreeting = 10; // a caller must join within this time
    internal const double LongestPause = 6; // between two signs that a player's program gives
    private const double LongestSilence = 20; // then a player counts as lost
    private const double LongestWait = 60; // how long a new room waits for its owner, or a rank match for anybody
    private const double SeatKept = 30; // for a player who has lost his connection
    private const double WayHome = 180; // the same for the owner of a room that is open again after a match; longer while he is in the game
    private const double Farewell = 10; // for programs to leave a room that has ended

    public readonly long Id;

    /// <summary>
    /// The type of the room, its owner and its texts. In free play the owner starts the match, a rank match starts without him. A room
    /// without a type gets only those bots that players bring.
    /// </summary>
    public readonly RoomSvForkRequest Order;

    /// <summary>Where the player is who has opened the room; null for one that the servers have opened.</summary>
    public IPAddress? Opener;

    private readonly RoomServer server;
    private readonly string key = RandomNumberGenerator.GetHexString(AesCryptographer.BlockSize);
    private readonly AesCryptographer? cipher;
    private readonly TcpListener listener;
    private readonly List<RoomConnection> connections = [];
    private double closesAt = double.PositiveInfinity;

    internal Room(RoomServer server, long id, RoomSvForkRequest order, CryptoType crypto, bool hasHost, TcpListener listener)
    {
        this.server = server;
        Id = id;
        Order = order;
        this.listener = listener;
        cipher = AesCryptographer.Create(crypto, key);
        if (order.worker_type != WorkerType.FreePlay) closesAt = Now + LongestWait;
        else members.Add(owner = hasHost ? new Member(Bots.Make(-1, order.user_name, members, server.Random))
            : new Member(new UserRoomSvInfo { userid = order.userid, name = order.user_name }) { KeptUntil = Now + LongestWait });
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>No player owns the room, but a bot.</summary>
    public bool HasHost => owner is { IsBot: true };

    /// <summary>How many people are connected.</summary>
    public int PeopleCount
    {
        get
        {
            int count = 0;
            foreach (var connection in connections)
                if (connection.User != null) count++;
            return count;
        }
    }

    /// <summary>Somebody at this address sits here, or has opened the room and nobody is here yet.</summary>
    public bool IsTakenBy(IPAddress address) =>
        PeopleCount == 0 ? address.Equals(Opener) : connections.Exists(connection => connection.User != null && address.Equals(connection.Address));

    /// <summary>Seconds since 1970. All times that a room tells its clients come from this clock.</summary>
    public double Now => server.Now;

    /// <summary>Nobody is here any more, and nobody will come.</summary>
    public bool IsOver => Match != null ? Match.IsOver && PeopleCount == 0 : IsClosed && (PeopleCount == 0 || Now > closesAt + Farewell);

    /// <summary>Nobody may come any more.</summary>
    public bool IsClosed => Now >= closesAt;

    public void Close() => closesAt = Now;

    /// <summary>Accepts new connections, reads all packets, advances the match and sends the answers.</summary>
    public void Tick()
    {
        AcceptCallers();
        foreach (var connection in connections) connection.Receive();
        for (int i = connections.Count - 1; i >= 0; i--)
        {
            var connection = connections[i];
            if (!connection.HasEnded && !IsLost(connection)) continue;
            connections.RemoveAt(i);
            if (connection.User is { } user && user.Line == connection) Lose(user);
            connection.Dispose();
        }
        if (Match == null) PrepareStart();
        else TickMatch();
        foreach (var connection in connections) connection.Flush();
    }

    /// <summary>Takes over a connection to a player's program.</summary>
    public void Connect(Socket socket)
    {
        var connection = new RoomConnection(this, socket, cipher);
        connections.Add(connection);
        connection.Receive(); // players' programs ask to join at once, so the limits don't concern them
        Limit(MostCallersOfOne, idle => idle.User == null && Equals(idle.Address, connection.Address));
        Limit(MostCallers, static idle => idle.User == null);
    }

    public void Dispose()
    {
        listener.Dispose();
        foreach (var connection in connections) connection.Dispose();
        cipher?.Dispose();
    }

    private void AcceptCallers()
    {
        try
        {
            for (int calls = 0; calls < MostCallsInATick && listener.Pending(); calls++) Connect(listener.AcceptSocket());
        }
        catch (SocketException)
        {
            // The caller has hung up already, or the system has no line left. The next tick tries again.
        }
    }

    // Closes the oldest when there are more of a kind.
    private void Limit(int most, Predicate<RoomConnection> isOfKind)
    {
        int count = 0;
        foreach (var connection in connections)
            if (isOfKind(connection)) count++;
        if (count <= most || connections.Find(isOfKind) is not { } oldest) return;
        connections.Remove(oldest);
        oldest.Dispose();
    }

    private static bool IsLost(RoomConnection connection) =>
        connection.User == null ? connection.Age > LongestGreeting : connection.Silence > LongestSilence;

    // Tells everybody about the match as a whole.
    private void SendNotice(IPacketData notice)
    {
        var bytes = writer.Write(PacketOwner.Match.Type, PacketOwner.Match.Id, notice, cipher);
        foreach (var member in members) member.Line?.Write(bytes);
        notice.Release();
    }

    // Sends the packet to each client with the client's own player as its owner, which is how programs know it.
    private void SendToAll(PacketOwnerType ownerType, IPacketData packet, Member? except = null)
    {
        foreach (var member in members)
            if (member != except) member.Line?.Write(writer.Write(ownerType, member.Id, packet, cipher));
        packet.Release();
    }

    private void Send(RoomConnection connection, PacketOwnerType ownerType, int ownerId, IPacketData packet)
    {
        connection.Write(writer.Write(ownerType, ownerId, packet, cipher));
        packet.Release();
    }
}
