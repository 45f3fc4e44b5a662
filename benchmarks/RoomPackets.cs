/*
 * Holds two benchmarks of the room protocol. RoomPackets compares the packet class with the
 * MessagePack library on the same values: Setup packs once and keeps the bytes, which both readers
 * then read. RoomTraffic joins an ActionsvClient to a Receiver over a loopback connection, where
 * Poll takes in the bytes and the Counter on the receiver's hub counts the packets that reach it.
 */
using System.Buffers;
using System.Net;
using System.Net.Sockets;
using BenchmarkDotNet.Attributes;
using Kyv;
using MessagePack;

namespace Benchmarks;

/// <summary>A move of a player, written and read as a packet and, for comparison, by the MessagePack library's own serialiser.</summary>
public class RoomPackets
{
    private readonly ArrayBufferWriter<byte> buffer = new(256);
    private readonly BenchMsgPackGen.Move packet = new()
    {
        target = { transform = { pos = new(12.5f, 0, -30), rotation = 90 }, timestamp = 1234.5 }, state = 2, bot_userid = -3,
    };
    private readonly LibraryMove move = new()
    {
        Target = new() { Transform = new() { Pos = new() { X = 12.5f, Z = -30 }, Rotation = 90 }, Timestamp = 1234.5 }, State = 2, BotUserId = -3,
    };
    private byte[] bytes;

    [GlobalSetup]
    public void Setup()
    {
        PackPacket();
        // A copy, because the pack benchmarks write over the buffer.
        bytes = buffer.WrittenSpan.ToArray();
    }

    [Benchmark]
    public void PackPacket()
    {
        buffer.ResetWrittenCount();
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        packet.PackToMessage(ref packer);
        packer.Flush();
    }

    [Benchmark]
    public void PackByLibrary()
    {
        buffer.ResetWrittenCount();
        MessagePackSerializer.Serialize(buffer, move);
    }

    [Benchmark]
    public void ReadPacket()
    {
        var read = BenchMsgPackGen.Move.Get();
        var reader = new MessagePackReader(bytes);
        read.UnpackFromMessage(ref reader);
        read.Release();
    }

    [Benchmark]
    public LibraryMove ReadByLibrary() => MessagePackSerializer.Deserialize<LibraryMove>(bytes);

    /// <summary>
    /// The library reads bytes that the packet class has written, so the keys here and in the
    /// nested types must follow the order of the packet's fields: target, state, bot_userid.
    /// </summary>
    [MessagePackObject]
    public class LibraryMove
    {
        [Key(0)] public LibraryTimestampTransform Target;
        [Key(1)] public uint State;
        [Key(2)] public int BotUserId;
    }

    [MessagePackObject]
    public class LibraryTimestampTransform
    {
        [Key(0)] public LibraryTransform Transform;
        [Key(1)] public double Timestamp;
    }

    [MessagePackObject]
    public class LibraryTransform
    {
        [Key(0)] public LibraryVector Pos;
        [Key(1)] public float Rotation;
    }

    [MessagePackObject]
    public struct LibraryVector
    {
        [Key(0)] public float X;
        [Key(1)] public float Y;
        [Key(2)] public float Z;
    }
}

[PacketFamily]
public partial class BenchMsgPackGen
{
    [Packet(9350, PacketType.Request)]
    public partial class Move
    {
        public CommonMsgPackGen.TimestampTransform target;
        public uint state;
        public int bot_userid;
    }
}

/// <summary>Small packets over one connection: sent one by one, read, brought to their handler and handled. Time is per packet.</summary>
public class RoomTraffic
{
    /// <summary>
    /// All of these are sent before the first Poll, so the connection has to hold them until then.
    /// The benchmark's time is divided by this number.
    /// </summary>
    private const int Packets = 1000;

    private readonly ActionsvClient sender = new();
    private Receiver receiver;
    private Counter counter;

    [Params(false, true)]
    public bool Enciphered;

    [GlobalSetup]
    public void Setup()
    {
        // Port 0 lets the system pick a free port, which is known only after Start.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // One MoveNext runs the connecting routine up to its first yield; AcceptSocket then waits
        // for the connection to arrive.
        sender.TryConnect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, null, 1000, 1000).MoveNext();
        receiver = new Receiver(listener.AcceptSocket());
        counter = new Counter(receiver.Hub);
        // Both ends need the same cipher and key, or the receiver could not read what is sent.
        if (Enciphered) sender.cryptographer = AesCryptographer.Create(CryptoType.Aes, "0123456789abcdef");
        if (Enciphered) receiver.cryptographer = AesCryptographer.Create(CryptoType.Aes, "0123456789abcdef");
    }

    [Benchmark(OperationsPerInvoke = Packets)]
    public void SendAndHandle()
    {
        for (int i = 0; i < Packets; i++)
        {
            var packet = ActionsvMsgPackGen.Pos.Get();
            packet.pos = new Vector3(i, 0, i);
            sender.Handler.SendPacket(ref packet);
        }
        // The target is set from the present count, since the counter runs on from one call to the
        // next.
        for (int end = counter.Count + Packets; counter.Count < end;) receiver.Poll();
    }

    private sealed class Receiver : MsgPackProtocolPacketClient
    {
        public Receiver(Socket socket) => Open(socket);
    }

    /// <summary>
    /// The base constructor gets the hub and the owner, type and id, for which this handler stands;
    /// Count goes up once for each Pos that is handed over.
    /// </summary>
    private sealed class Counter(PacketHub hub) : ActionsvMsgPackHandlerGen(hub, PacketOwnerType.Server, (int)RoomSvType.Action)
    {
        public int Count;

        protected override bool OnRecvPos(ActionsvMsgPackGen.Pos data, bool hurry)
        {
            Count++;
            return true;
        }
    }
}
