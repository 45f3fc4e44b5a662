using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using proto;

namespace Servers.Rooms;

/// <summary>
/// A room: who may join and who has. It listens on a port of its own, because the port must tell the key: a connection is
/// enciphered from its first byte.
/// </summary>
public sealed class Room : IDisposable
{
    public const int MostMembers = 5;

    public readonly long Id;

    /// <summary>The number that others type to find the room.</summary>
    public readonly int OfferId = RandomNumberGenerator.GetInt32(10000, 100000);

    private readonly CryptoType crypto;
    private readonly string key = RandomNumberGenerator.GetHexString(AesCryptographer.BlockSize);
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly Dictionary<int, Seat> seats = [];
    private readonly List<Seat> members = [];
    private readonly List<RoomConnection> connections = [];

    public Room(long id, CryptoType crypto)
    {
        Id = id;
        this.crypto = crypto;
        listener.Start();
    }

    /// <summary>Seconds since 1970: the one clock behind every time that a room tells.</summary>
    public static double Now => (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Keeps a place for a player, or for a bot, whose id is negative.</summary>
    public RoomSvForkResponse Reserve(UserRoomSvInfo user)
    {
        var seat = new Seat(user, RandomNumberGenerator.GetHexString(32), RandomNumberGenerator.GetHexString(32));
        seats[user.userid] = seat;
        return new RoomSvForkResponse
        {
            host = IPAddress.Loopback.ToString(),
            port = (ushort)((IPEndPoint)listener.LocalEndpoint).Port,
            roomid = Id,
            auth_token = seat.Token,
            signature = seat.Signature,
            crypto_type = crypto,
            crypto_key = crypto == CryptoType.Aes ? key : "",
        };
    }

    /// <summary>Lets everyone in who knocks, and every connection read and answer.</summary>
    public void Tick()
    {
        while (listener.Pending())
            connections.Add(new RoomConnection(this, listener.AcceptSocket(), AesCryptographer.Create(crypto, key)));
        for (int i = connections.Count - 1; i >= 0; i--)
        {
            connections[i].Poll();
            if (!connections[i].HasEnded) continue;
            Leave(connections[i]);
            connections.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        listener.Dispose();
        foreach (var connection in connections) connection.Close();
    }

    internal SvErr Join(RoomConnection connection, ActionsvUserMsgPackGen.Join request) => SvErr.None;
    internal void Leave(RoomConnection connection) { }

    private sealed record Seat(UserRoomSvInfo User, string Token, string Signature);
}
