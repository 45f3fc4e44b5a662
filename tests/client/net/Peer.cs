using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Kyv;
using MessagePack;

namespace ClientTests.Net;

/// <summary>A room server of bare bytes, with the game's client connected to it.</summary>
public sealed class Peer : TestWorld
{
    public readonly ActionsvClient Client = new();
    public readonly System.Collections.Generic.List<string> Events = [];

    private static readonly FieldInfo clientSocket = typeof(TcpByteStreamClient).GetField("client", BindingFlags.NonPublic | BindingFlags.Instance);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private Socket socket;

    public Peer()
    {
        listener.Start();
        Connect();
        Client.onCatchException = exception => Events.Add(exception.Message);
        Client.onClosed = () => Events.Add("closed");
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>All that happened since the last call.</summary>
    public string TakeEvents()
    {
        string all = string.Join(", ", Events);
        Events.Clear();
        return all;
    }

    public void Connect()
    {
        bool? connected = null;
        Client.TryConnect("127.0.0.1", Port, success => connected = success, 1000, 1000).MoveNext();
        Assert.True(connected);
        socket?.Dispose();
        socket = listener.AcceptSocket();
        socket.ReceiveTimeout = 600_000;
    }

    /// <summary>Sends the bytes and lets the client read them. What they say is handled at its next poll.</summary>
    public void Send(ReadOnlySpan<byte> bytes)
    {
        const int most = 16 << 10; // fits into any buffer on the way
        for (; bytes.Length > 0; bytes = bytes[int.Min(most, bytes.Length)..])
        {
            int size = socket.Send(bytes[..int.Min(most, bytes.Length)]);
            // The client doesn't wait for packets under way, and on a busy machine they take a moment.
            var limit = new WaitLimit("the bytes");
            while (clientSocket.GetValue(Client) is Socket client && client.Available < size) limit.Check();
            Client.Poll();
        }
    }

    public string Receive(int size) => Convert.ToHexString(Read(size));

    /// <summary>The packets that the client has sent since the last call, without its pings.</summary>
    public System.Collections.Generic.List<IPacketData> ReceivePackets()
    {
        var packets = new System.Collections.Generic.List<IPacketData>();
        const int end = -1; // the client's own pings name a real frame rate
        Client.CommonHandler.SendPing(end);
        while (true)
        {
            var reader = new MessagePackReader(Read(BitConverter.ToInt32(Read(4))));
            reader.ReadArrayHeader();
            var header = new CommonMsgPackGen.Header();
            header.UnpackFromMessage(ref reader);
            var packet = ActionsvMsgPackGen.CreateAny(header.index);
            packet.UnpackFromMessage(ref reader);
            if (packet is CommonMsgPackGen.Ping { fps_avg: end }) return packets;
            if (packet is not CommonMsgPackGen.Ping) packets.Add(packet);
        }
    }

    private byte[] Read(int size)
    {
        var bytes = new byte[size];
        for (int read = 0, more; read < size; read += more)
            if ((more = socket.Receive(bytes.AsSpan(read))) == 0) throw new EndOfStreamException("The client has closed the line.");
        return bytes;
    }

    public override void Dispose()
    {
        base.Dispose();
        Client.Close();
        socket.Dispose();
        listener.Dispose();
    }
}
