using System;
using System.Net;
using System.Net.Sockets;
using Kyv;
using Xunit;

namespace ClientTests.Room;

/// <summary>A room server of bare bytes, with the game's client connected to it.</summary>
public sealed class Peer : IDisposable
{
    public readonly ActionsvClient Client = new();
    public readonly System.Collections.Generic.List<string> Events = [];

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
        socket.ReceiveTimeout = 5000;
    }

    /// <summary>Sends the bytes and lets the client read them. What they say is handled at its next poll.</summary>
    public void Send(ReadOnlySpan<byte> bytes)
    {
        socket.Send(bytes);
        Client.Poll();
    }

    public string Receive(int size)
    {
        var bytes = new byte[size];
        for (int read = 0; read < size;) read += socket.Receive(bytes.AsSpan(read));
        return Convert.ToHexString(bytes);
    }

    public void Dispose()
    {
        Client.Close();
        socket.Dispose();
        listener.Dispose();
    }
}
