using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using MessagePack;

namespace Servers.Rooms;

/// <summary>
/// The room's end of a player's connection. It never waits for the player: what a slow one has not taken yet is kept, up to a
/// limit, and what a fast one sends is read a bit at a time.
/// </summary>
public sealed class RoomConnection : IDisposable
{
    // In bytes. Players' programs need far less.
    private const int MostInATick = 1 << 13; // read from a player
    private const int MostWaiting = 1 << 20; // not sent to him yet

    private readonly Room room;
    private readonly Socket socket;
    private readonly AesCryptographer? cipher;
    private readonly PacketReader reader;
    private readonly CommonMsgPackGen.Header header = new();

    // The start of a message that is still incomplete, then the bytes of this tick
    private readonly byte[] incoming = new byte[MostInATick * 2 + PacketWriter.PrefixSize];
    private int received;
    private byte[] outgoing = new byte[1024];
    private int waiting;
    private readonly double openedAt;
    private double heardAt;

    public RoomConnection(Room room, Socket socket, AesCryptographer? cipher)
    {
        this.room = room;
        this.socket = socket;
        this.cipher = cipher;
        reader = new PacketReader(Unpack, maxLength: MostInATick);
        openedAt = heardAt = room.Now;
        Address = Caller.CountedAs((socket.RemoteEndPoint as IPEndPoint)?.Address);
        socket.Blocking = false;
        if (socket.AddressFamily != AddressFamily.Unix) socket.NoDelay = true;
    }

    /// <summary>The member behind this connection; null before he has joined.</summary>
    public Member? User;

    /// <summary>Where the player's program is, as limits count it.</summary>
    public readonly IPAddress? Address;

    /// <summary>
    /// Limits what a player can make the room tell all others. Joining, leaving and getting ready stay far below it.
    /// </summary>
    public RateLimit News = new(atOnce: 40, perSecond: 10);

    /// <summary>What the player reads next must be on the disk first. The packets wait until then.</summary>
    public Task Saved = Task.CompletedTask;

    /// <summary>The player has gone, or the room has given up waiting for him. The connection can be disposed of.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Seconds since the player's program has connected.</summary>
    public double Age => room.Now - openedAt;

    /// <summary>Seconds since the player's program last gave a sign. It gives one every few seconds.</summary>
    public double Silence => room.Now - heardAt;

    public void Receive()
    {
        if (HasEnded) return;
        int size = socket.Receive(incoming.AsSpan(received, MostInATick), SocketFlags.None, out var error);
        if (error == SocketError.WouldBlock) return;
        if (error != SocketError.Success || size == 0)
        {
            HasEnded = true;
            return;
        }
        if (Silence > Room.LongestPause) room.OnHeardAgain(this);
        heardAt = room.Now;
        received += size;
        int consumed = reader.Read(incoming, received, cipher, out var fault);
        HasEnded |= fault != null;
        received -= consumed;
        incoming.AsSpan(consumed, received).CopyTo(incoming);
    }

    /// <summary>Keeps the bytes for the next <see cref="Flush"/>.</summary>
    public void Write(ReadOnlySpan<byte> bytes)
    {
        if (HasEnded) return;
        if (outgoing.Length - waiting < bytes.Length) Array.Resize(ref outgoing, Math.Max(outgoing.Length * 2, waiting + bytes.Length));
        bytes.CopyTo(outgoing.AsSpan(waiting));
        waiting += bytes.Length;
        HasEnded = waiting > MostWaiting;
    }

    /// <summary>Sends as much as the player takes now.</summary>
    public void Flush()
    {
        if (waiting == 0 || HasEnded || !Saved.IsCompleted) return;
        int sent = socket.Send(outgoing.AsSpan(0, waiting), SocketFlags.None, out var error);
        HasEnded = error is not (SocketError.Success or SocketError.WouldBlock);
        waiting -= sent;
        outgoing.AsSpan(sent, waiting).CopyTo(outgoing);
    }

    public void Dispose()
    {
        HasEnded = true;
        socket.Dispose();
    }

    private bool Unpack(ref MessagePackReader reader)
    {
        header.Clear(); // a broken message may be shorter than a header
        reader.ReadArrayHeader();
        header.UnpackFromMessage(ref reader);
        if (ActionsvMsgPackGen.CreateAny(header.index) is not { } packet) return false;
        try
        {
            packet.UnpackFromMessage(ref reader);
        }
        catch
        {
            packet.Release();
            throw;
        }
        try
        {
            room.Receive(this, header.owner_type, header.owner_id, packet);
        }
        catch (Exception exception)
        {
            // A request that fails must not end the match for everybody.
            Log.Exception(exception);
        }
        finally
        {
            packet.Release();
        }
        return true;
    }
}
