using System.Net.Sockets;
using Kyv;
using MessagePack;
using proto;
using Servers.Matches;

namespace Harness;

/// <summary>A player's program without a world: it speaks with a room in packets and remembers their content.</summary>
public sealed class ScriptedClient(int id, Stage stage) : IDisposable
{
    public readonly int Id = id;
    public readonly MatchView View = new(stage);

    /// <summary>Who is in the room, and whether he is ready.</summary>
    public readonly SortedDictionary<int, bool> Members = [];

    /// <summary>Members whose connection has broken.</summary>
    public readonly HashSet<int> Lost = [];

    public ActionsvUserMsgPackGen.JoinRes Joined;
    public double MatchingEnd, ServerTime;
    public readonly List<IPacketData> Heard = [];
    public bool KeepsPackets = true;

    /// <summary>The program reads nothing, or sends no signs of life.</summary>
    public bool IsDeaf, IsSilent;

    /// <summary>The latest start packet that the program has answered.</summary>
    public IngameMsgPackGen.Start Told;

    private readonly PacketWriter writer = new();
    private readonly CommonMsgPackGen.Header header = new();
    private readonly byte[] incoming = new byte[1 << 18];
    private int received;
    private AesCryptographer cipher;
    private Socket socket;

    public bool IsConnected => socket != null;

    /// <summary>Goes into the room as the real program does.</summary>
    public void Join(Servers.Rooms.Room room, RoomSvForkResponse seat)
    {
        Connect(room, seat);
        for (int i = 0; i < 2; i++) Ask<CommonMsgPackGen.Ping>(owner: PacketOwnerType.Server, ownerId: 0);
        Ask<ActionsvUserMsgPackGen.Join>(join =>
        {
            join.userid = Id;
            join.roomid = seat.roomid;
            join.auth_token = seat.auth_token;
            join.signature = seat.signature;
        }, owner: PacketOwnerType.User);
    }

    /// <summary>Connects without a word.</summary>
    public void Connect(Servers.Rooms.Room room, RoomSvForkResponse seat)
    {
        Close();
        received = 0;
        cipher = AesCryptographer.Create(seat.crypto_type, seat.crypto_key);
        socket = LocalSocket.Connect(out var other);
        socket.Blocking = false;
        room.Connect(other);
    }

    /// <summary>Sends a request, by default in the player's own name. A bot's goes the same way.</summary>
    public void Ask<T>(Action<T> fill = null, PacketOwnerType owner = PacketOwnerType.IngamePlayer, int? ownerId = null)
        where T : IPacketData, new()
    {
        var packet = new T();
        fill?.Invoke(packet);
        Send(writer.Write(owner, ownerId ?? Id, packet, cipher));
    }

    public void Send(ReadOnlySpan<byte> bytes) => socket?.Send(bytes, SocketFlags.None, out _);

    /// <summary>Reads all packets that have come.</summary>
    public void Poll()
    {
        while (socket != null && !IsDeaf)
        {
            int size = socket.Receive(incoming.AsSpan(received), SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock) return;
            if (error != SocketError.Success || size == 0)
            {
                Close();
                return;
            }
            received += size;
            int consumed = new PacketReader(Unpack).Read(incoming, received, cipher, out var fault);
            if (fault != null) throw fault;
            received -= consumed;
            incoming.AsSpan(consumed, received).CopyTo(incoming);
        }
    }

    /// <summary>Hangs up without a word.</summary>
    public void Close()
    {
        socket?.Dispose();
        cipher?.Dispose();
        (socket, cipher) = (null, null);
    }

    public void Dispose() => Close();

    private bool Unpack(ref MessagePackReader reader)
    {
        reader.ReadArrayHeader();
        header.UnpackFromMessage(ref reader);
        var packet = ActionsvMsgPackGen.CreateAny(header.index);
        packet.UnpackFromMessage(ref reader);
        if (KeepsPackets) Heard.Add(packet);
        Hear(packet);
        View.Hear(header.owner_id, packet);
        return true;
    }

    private void Hear(IPacketData packet)
    {
        switch (packet)
        {
            case CommonMsgPackGen.Pong pong: ServerTime = pong.time; break;
            case ActionsvUserMsgPackGen.JoinRes join:
                Joined = join;
                MatchingEnd = join.matching_end_time;
                Members.Clear();
                foreach (var user in join.user_list) Members[user.userid] = user.state > RoomMemberState.Ready;
                break;
            case ActionsvUserMsgPackGen.JoinNotice join:
                if (!Members.TryAdd(join.user.userid, join.user.state > RoomMemberState.Ready)) break; // programs take no news of those whom they know
                if (join.user.state == RoomMemberState.Leave) Lost.Add(join.user.userid);
                else Lost.Remove(join.user.userid);
                MatchingEnd = join.matching_end_time;
                break;
            case ActionsvUserMsgPackGen.LeaveNotice leave: Members.Remove(leave.userid); break;
            case PlayerMsgPackGen.ReadyRes { res.code: >= 0 }: Members[Id] = true; break;
            case PlayerMsgPackGen.ReadyNotice ready: Members[ready.userid] = true; break;
            case PlayerMsgPackGen.ReadyCancelRes { res.code: >= 0 }: Members[Id] = false; break;
            case PlayerMsgPackGen.ReadyCancelNotice ready: Members[ready.userid] = false; break;
        }
    }
}
