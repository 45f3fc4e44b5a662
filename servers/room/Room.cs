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
    private readonly List<RoomConnection> connections = [];
    private readonly Dictionary<int, Seat> seats = [];
    private readonly List<Seat> members = [];
    private bool wasEntered;

    public Room(long id, CryptoType crypto)
    {
        Id = id;
        this.crypto = crypto;
        listener.Start();
    }

    public int MemberCount => members.Count;

    /// <summary>Everybody who came has gone again.</summary>
    public bool IsOver => wasEntered && connections.Count == 0;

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

    /// <summary>Lets in who knocks, and every connection read and answer.</summary>
    public void Tick()
    {
        while (listener.Pending())
            connections.Add(new RoomConnection(this, listener.AcceptSocket(), AesCryptographer.Create(crypto, key)));

        for (int i = connections.Count - 1; i >= 0; i--)
        {
            var connection = connections[i];
            connection.Poll();
            if (!connection.HasEnded) continue;
            connections.RemoveAt(i);
            if (connection.User != null) Leave(connection.User);
            connection.Close();
        }
    }

    public void Dispose()
    {
        listener.Dispose();
        foreach (var connection in connections) connection.Close();
    }

    /// <summary>The user takes the reserved seat; all others hear of it.</summary>
    internal void Join(RoomUser user, ActionsvUserMsgPackGen.Join request)
    {
        var seat = FindSeat(request.userid, request.auth_token, request.signature);
        if (seat == null || request.userid != user.OwnerId || request.roomid != Id) user.SendJoinRefused(SvErr.RoomJoinFailed);
        else if (!Enter(seat, user)) user.SendJoinRefused(SvErr.RoomMemberFull);
        else user.SendJoined(OfferId, members.ConvertAll(member => member.ToPacket()));
    }

    internal void JoinBots(ActionsvUserMsgPackGen.JoinBot request)
    {
        foreach (var bot in request.bot_list)
        {
            var seat = FindSeat(bot.userid, bot.auth_token, bot.signature);
            if (seat != null && bot.userid < 0) Enter(seat, null);
        }
    }

    internal void Leave(RoomUser user)
    {
        int place = members.FindIndex(member => member.Taker == user);
        if (place < 0) return;
        members.RemoveAt(place);
        seats.Remove(user.OwnerId);
        foreach (var member in members) member.Taker?.SendLeaveNotice(user.OwnerId);
    }

    private Seat? FindSeat(int userId, string token, string signature) =>
        seats.TryGetValue(userId, out var seat) && seat.Token == token && seat.Signature == signature ? seat : null;

    // Who comes again over a new connection keeps the place; the old connection no longer counts.
    private bool Enter(Seat seat, RoomUser? taker)
    {
        if (!members.Contains(seat))
        {
            if (members.Count == MostMembers) return false;
            foreach (var member in members) member.Taker?.SendJoinNotice(seat.ToPacket());
            members.Add(seat);
        }
        seat.Taker = taker;
        wasEntered = true;
        return true;
    }

    private sealed class Seat(UserRoomSvInfo user, string token, string signature)
    {
        public readonly string Token = token;
        public readonly string Signature = signature;

        /// <summary>The player's end of the connection; none for a bot.</summary>
        public RoomUser? Taker;

        public ActionsvUserMsgPackGen.UserActionsvInfo ToPacket() => new()
        {
            userid = user.userid,
            name = user.name,
            rank = user.rank,
            state = user.userid < 0 ? RoomMemberState.Ok : RoomMemberState.Ready,
            titleid = user.titleid,
        };
    }
}
