using System.Net.Sockets;
using BenchmarkDotNet.Attributes;
using Kyv;
using proto;
using Servers.Matches;
using Servers.Rooms;

namespace Benchmarks;

/// <summary>A whole match of two players and their bots over sockets, from the lobby to the result. Aim: under a second.</summary>
public class WholeMatch
{
    [Benchmark]
    public Game.IngameResult? Play()
    {
        using var game = new RoomGame();
        game.Begin(players: 2);
        game.WaitFor(() => game.ResultOf(1) != null);
        return game.ResultOf(1);
    }
}

/// <summary>A running match, while outsiders send a million spoilt frames and foreign requests: it must go on as without them.</summary>
public class RoomUnderAttack
{
    private const int Frames = 1_000_000, Steps = 1000;

    [Params(CryptoType.None, CryptoType.Aes)]
    public CryptoType Crypto;

    private string expected;

    [GlobalSetup]
    public void Setup() => expected = Play(framesInAStep: 0);

    [Benchmark]
    public void Attack()
    {
        if (Play(Frames / Steps) != expected) throw new InvalidOperationException("The match has changed.");
    }

    private string Play(int framesInAStep)
    {
        using var game = new RoomGame();
        var room = game.Begin(players: 3, crypto: Crypto);
        using var attack = new RoomAttack(room, seed: 1, Crypto == CryptoType.Aes);
        for (int i = 0; i < Steps; i++)
        {
            attack.Send(framesInAStep);
            game.Wait(0.1);
        }
        return game.Clients[0].View.ToString();
    }
}

/// <summary>
/// A tenth of a second of running matches of five people as the room server does it: all moves read, all news sent, over
/// network connections with their cipher. Aim for a hundred matches: under 20 ms, that is a fifth of a core, and no garbage.
/// </summary>
public class RunningRooms
{
    private const int Players = 5, Ticks = 10;

    private readonly PlayerMsgPackGen.Move move = new() { state = 2 };
    private readonly PacketWriter writer = new();
    private readonly byte[] news = new byte[1 << 16];
    private (int Id, Socket Socket, AesCryptographer Cipher)[] clients;
    private RoomServer server;
    private double now = 1_700_000_000;
    private int step;

    [Params(1, 100, 200)]
    public int Matches;

    [GlobalSetup]
    public void Begin()
    {
        server = new RoomServer(() => now, seed: 1) { Stages = Stage.ReadAll(MatchTables.Load()), Rules = MatchRules.Default with { Length = int.MaxValue } };
        clients = [.. Enumerable.Range(0, Matches).SelectMany(match => Enter(firstId: match * Players + 1))];
        Settle();
        foreach (var client in clients) Send(client, new PlayerMsgPackGen.Ready());
        Settle();
        foreach (var client in clients) Send(client, new PlayerMsgPackGen.StartOwner());
        Settle();
        foreach (var client in clients) Send(client, new PlayerMsgPackGen.ChangeScene());
        for (int i = 0; i < 100; i++)
        {
            PlayersMove();
            Serve();
        }
        if (clients.Any(static client => client.Socket.Available == 0)) throw new InvalidOperationException("A match does not run.");
    }

    [IterationSetup]
    public void PlayersMove()
    {
        step++;
        foreach (var client in clients)
        {
            while (client.Socket.Available > 0) client.Socket.Receive(news);
            var (sin, cos) = MathF.SinCos(step * 0.05f + client.Id);
            move.target.transform.pos = new Vector3(sin, 0, cos) * 6;
            Send(client, move);
        }
    }

    [Benchmark]
    public void Serve()
    {
        for (int i = 0; i < Ticks; i++)
        {
            now += 0.1 / Ticks;
            server.Tick();
        }
    }

    /// <summary>Five people enter a room that the first of them has opened.</summary>
    private System.Collections.Generic.IEnumerable<(int, Socket, AesCryptographer)> Enter(int firstId)
    {
        var room = server.Open(new RoomSvForkRequest { userid = firstId, worker_type = WorkerType.FreePlay, content_id = StageIds.MangroveCove });
        for (int id = firstId; id < firstId + Players; id++)
        {
            var seat = room.Reserve(new UserRoomSvInfo { userid = id, name = "Player " + id, modelid = CharModelIds.Perry });
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            socket.Connect(seat.host, seat.port);
            var cipher = AesCryptographer.Create(seat.crypto_type, seat.crypto_key);
            var join = new ActionsvUserMsgPackGen.Join { userid = id, roomid = seat.roomid, auth_token = seat.auth_token, signature = seat.signature };
            socket.Send(new PacketWriter().Write(PacketOwnerType.User, id, join, cipher));
            yield return (id, socket, cipher);
        }
    }

    private void Settle()
    {
        for (int i = 0; i < 20; i++)
        {
            Serve();
            System.Threading.Thread.Sleep(1);
        }
    }

    private void Send((int Id, Socket Socket, AesCryptographer Cipher) client, IPacketData packet) =>
        client.Socket.Send(writer.Write(PacketOwnerType.IngamePlayer, client.Id, packet, client.Cipher));
}
