using System.Net.Sockets;
using Kyv;

namespace Harness;

/// <summary>
/// Attacks a room from outside: frames that lie about their length, break off, or hold other bytes than they should, and
/// requests of people who have never joined. When the room hangs up on them, the attackers call again.
/// </summary>
public sealed class RoomAttack(Servers.Rooms.Room room, int seed, bool isEnciphered) : IDisposable
{
    private readonly Random random = new(seed);
    private readonly PacketWriter writer = new();
    private readonly AesCryptographer cipher = isEnciphered ? AesCryptographer.Create(CryptoType.Aes, "0123456789abcdef") : null;
    private readonly byte[] frame = new byte[1 << 14];
    private readonly byte[] answers = new byte[1 << 14];
    private Socket socket;

    /// <summary>Sends so many frames, as far as the room takes them.</summary>
    public void Send(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            if (socket == null || HasHungUp())
            {
                socket?.Dispose();
                socket = LocalSocket.Connect(out var other);
                socket.Blocking = false;
                room.Connect(other);
            }
            socket.Send(frame.AsSpan(0, NextFrame()), SocketFlags.None, out _);
        }
    }

    public void Dispose()
    {
        socket?.Dispose();
        cipher?.Dispose();
    }

    private bool HasHungUp() => socket.Receive(answers, SocketFlags.None, out var error) == 0 && error != SocketError.WouldBlock;

    private int NextFrame()
    {
        var packet = NextPacket();
        var whole = writer.Write((PacketOwnerType)random.Next(-1, 9), random.Next(-5, 6), packet, cipher);
        int size = whole.Length;
        whole.CopyTo(frame);
        packet.Release();
        // Half of the requests are correct, but their sender has never joined.
        switch (random.Next(8))
        {
            case 0: frame[random.Next(size)] = (byte)random.Next(256); break;
            case 1: random.NextBytes(frame.AsSpan(4, size - 4)); break;
            case 2: frame[random.Next(4)] = (byte)random.Next(256); break;
            case 3: return random.Next(size);
        }
        return size;
    }

    private IPacketData NextPacket()
    {
        while (true)
        {
            uint index = (uint)random.Next(1, 720);
            if (ActionsvMsgPackGen.CreateAny(index) is not { } packet) continue;
            if (packet is ActionsvUserMsgPackGen.Join join)
            {
                join.userid = random.Next(1, 6);
                join.roomid = room.Id;
                join.auth_token = "guess";
            }
            if (packet is PlayerMsgPackGen.Move move) move.target.transform.pos = new(float.NaN, random.NextSingle(), float.MaxValue);
            return packet;
        }
    }
}
