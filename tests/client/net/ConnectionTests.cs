/*
 * Checks which events a connection reports, and in which order, when it fails, is replaced, stays
 * idle or hears nothing more. The first test uses a bare ActionsvClient against a closed port, the
 * others a Peer that holds both ends. Time passes only through Runtime.Frame, and Poll lets the
 * client act on it, so the tests run through seconds without waiting for them.
 */
using System.Net;
using System.Net.Sockets;
using Kyv;

namespace ClientTests.Net;

/// <summary>Opening, losing and closing the connection.</summary>
public sealed class ConnectionTests : TestWorld
{
    [Fact]
    public void FailureIsReportedInOrder()
    {
        // Nobody else gets the port, and nobody listens there.
        using var taken = new Socket(SocketType.Stream, ProtocolType.Tcp);
        taken.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        int port = ((IPEndPoint)taken.LocalEndPoint)!.Port;

        var client = new ActionsvClient();
        var events = new System.Collections.Generic.List<string>();
        client.onClosed = () => events.Add("closed");
        client.onCatchException = _ => events.Add("error");
        // One MoveNext runs the whole failed attempt. The first "closed" comes from closing before
        // the attempt, the second from the failure.
        client.TryConnect("127.0.0.1", port, success => events.Add($"connected: {success}"), 1000, 1000).MoveNext();
        Assert.Equal(["closed", "error", "closed", "connected: False"], events);
        Assert.True(client.isTryConnect);

        events.Clear();
        client.onCatchException = exception => events.Add(exception.Message);
        client.CommonHandler.SendPing(30);
        Assert.Equal(["NetworkStream can not write.", "closed"], events);
    }

    [Fact]
    public void ConnectingAgainClosesFirst()
    {
        using var peer = new Peer();
        peer.Client.cryptographer = AesCryptographer.Create(Game.CryptoType.Aes, "0123456789abcdef");
        peer.Connect();
        Assert.Equal("closed", peer.TakeEvents());
        // The old key goes with the old connection, so it has to be set after connecting and not
        // before.
        Assert.Null(peer.Client.cryptographer);
    }

    [Fact]
    public void PingGoesOutEveryFiveSecondsOfConnectedTime()
    {
        using var peer = new Peer();
        int pings = 0;
        peer.Client.onSend = () => pings++;
        // The query is lazy: the frames run while Assert.Equal reads it. At 0.25 s a frame, 5
        // seconds are 20 frames.
        var sentAt = Enumerable.Range(1, 45).Where(_ =>
        {
            int before = pings;
            Runtime.Frame(0.25);
            peer.Client.Poll();
            return pings > before;
        });
        Assert.Equal([20, 40], sentAt);
    }

    [Fact]
    public void AServerThatFallsSilentIsGivenUp()
    {
        using var peer = new Peer();
        Wait(20);
        Assert.Equal("", peer.TakeEvents());
        peer.Send([0x0F, 0, 0, 0, 0x92, 0x93, 0x0B, 0, 0, 0x91, 0xCB, 0x40, 0x93, 0x4A, 0, 0, 0, 0, 0]); // a pong
        // 40 seconds have passed in all, but only 20 since the pong. The client must therefore
        // count from the last message, and its limit lies above 20 and at most at 30 seconds.
        Wait(20);
        Assert.Equal("", peer.TakeEvents());
        Wait(10);
        Assert.Equal("The server has fallen silent., closed", peer.TakeEvents());

        void Wait(int seconds)
        {
            for (int i = 0; i < seconds; i++)
            {
                Runtime.Frame(1);
                peer.Client.Poll();
            }
        }
    }
}
