/*
 * Plays a match or opens a room through RoomGame, lets one program misbehave, and checks that the
 * others notice nothing of it. The misdeeds come in three ways: through a RoomAttack beside the
 * match, through a joined client that sends or reads what it shouldn't, and through bare sockets
 * from Call that never join. A test first acts, then lets game time pass with Wait so that the
 * room can react, and only then looks at views, results and connections. The last test lowers a
 * limit of the whole process and has to put it back.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Servers.Rooms;

namespace ServerTests.Rooms;

/// <summary>Programs that attack rooms.</summary>
public sealed class HostileProgramTests
{
    [Theory]
    [InlineData(CryptoType.None)]
    [InlineData(CryptoType.Aes)]
    public void WhateverOutsidersSendThePlayersMatchGoesOnAsItWas(CryptoType crypto)
    {
        // The two runs differ only in the flag, so equal views prove something only as long as a
        // match depends on nothing but its seed and its players.
        Assert.Equal(Play(isAttacked: false), Play(isAttacked: true));

        string Play(bool isAttacked)
        {
            using var game = new RoomGame();
            var room = game.Begin(players: 2, crypto: crypto);
            // Built in the quiet run too, so that its mere presence can't make the difference.
            using var attack = new RoomAttack(room, seed: 7, crypto == CryptoType.Aes);
            // 300 steps of 0.1 make 30 seconds of play.
            for (int i = 0; i < 300; i++)
            {
                if (isAttacked) attack.Send(30);
                game.Wait(0.1);
            }
            return game.Clients[1].View.ToString();
        }
    }

    [Fact]
    public void NobodySpeaksForAnother()
    {
        using var game = new RoomGame();
        game.Begin(players: 3, areIdle: true);
        game.Wait(1);
        var place = game.Clients[0].View.Players[1].transform.pos;
        // Clients[2] is player 3, who names player 1 as the owner of his packets. Player 1 stands
        // idle, so any change of his place would come from here.
        game.Clients[2].Ask<PlayerMsgPackGen.Move>(move => move.target.transform.pos = place + System.Numerics.Vector3.UnitX, ownerId: 1);
        game.Clients[2].Ask<PlayerMsgPackGen.IngameLeave>(ownerId: 1);
        game.Clients[2].Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User, ownerId: 1);
        game.Wait(1);
        Assert.Equal(place, game.Clients[0].View.Players[1].transform.pos);
        // Had one of the two leaves counted, player 1 would have a result by now.
        Assert.Null(game.ResultOf(1));
    }

    /// <summary>He would count as elsewhere in no other room, and keep this one open.</summary>
    [Fact]
    public void NobodyTakesTheSeatOfABot()
    {
        using var game = new RoomGame();
        // Bots have the ids from -1 downwards, so this caller claims the id of the first one.
        Assert.Equal((int)SvErr.RoomJoinFailed, game.Join(game.Open(type: WorkerType.RankMatch), -1).Joined.res.code);
    }

    [Fact]
    public void WhoTalksNonsenseIsOutAndMayComeBack()
    {
        using var game = new RoomGame();
        var room = game.Begin(players: 2);
        game.Clients[1].Send([1, 0, 0, 0, 0x90]);
        game.Wait(1);
        Assert.Equal([true, false], [game.Clients[0].IsConnected, game.Clients[1].IsConnected]);
        // He loses his line but not his seat in the match, just like a player who was cut off.
        Assert.True(room.CanReturn(2));
    }

    [Fact]
    public void WhoReadsNothingCostsTheOthersNothing()
    {
        using var game = new RoomGame();
        game.Begin(players: 2, areIdle: true);
        // Over 200 seconds of game time he asks for 200,000 answers and fetches none, until the
        // room drops him. The other player must keep his line all the while.
        game.Clients[1].IsDeaf = true;
        for (int i = 0; i < 2000; i++)
        {
            // Each ping is answered, though the client reads nothing and its connection is full.
            for (int ping = 0; ping < 100; ping++) game.Clients[1].Ask<CommonMsgPackGen.Ping>(owner: PacketOwnerType.Server);
            game.Wait(0.1);
        }
        game.Clients[1].IsDeaf = false;
        game.Wait(1);
        Assert.Equal([true, false], [game.Clients[0].IsConnected, game.Clients[1].IsConnected]);
    }

    [Fact]
    public void WhoFidgetsIsNotHeardAllTheTime()
    {
        using var game = new RoomGame();
        var room = game.Open();
        var (owner, guest) = (game.Join(room, 1), game.Join(room, 2));
        // Drops what the two joins have caused, so that only the fidgeting is counted.
        owner.Heard.Clear();
        for (int i = 0; i < 2000; i++)
        {
            guest.Ask<PlayerMsgPackGen.Ready>();
            guest.Ask<PlayerMsgPackGen.ReadyCancel>();
        }
        game.Wait(2);
        // 4000 changes may reach the owner as 100 packets at most, but at least one must come, or
        // he would never learn the guest's state.
        Assert.InRange(owner.Heard.Count, 1, 100);
    }

    [Fact]
    public void IdleLinesKeepNobodyOut()
    {
        using var game = new RoomGame();
        var room = game.Open();
        using var slow = Call(room, "127.0.0.1"); // has not joined yet
        for (int i = 0; i < 200; i++)
        {
            // These calls come from another address than the slow one, so that they can't use up
            // what is granted to his.
            Call(room, "127.0.0.2");
            if (i % 20 == 0) game.Wait(0.1);
        }
        // On a socket that doesn't block, WouldBlock means that the line is open and nothing has
        // come. A closed line would give success with 0 bytes, or an error such as a reset.
        slow.Receive(new byte[1], SocketFlags.None, out var state);
        Assert.Equal((SocketError.WouldBlock, 0), (state, game.Join(room, 1).Joined.res.code));
    }

    /// <summary>
    /// The first row keeps the leading 64 bits and clears the rest. An IPv4 address in IPv6 form
    /// counts as the plain one, and the loopback address stays whole.
    /// </summary>
    [Theory]
    [InlineData("2001:db8:1:2:3:4:5:6", "2001:db8:1:2::")]
    [InlineData("::ffff:10.0.0.7", "10.0.0.7")]
    [InlineData("10.0.0.7", "10.0.0.7")]
    [InlineData("::1", "::1")]
    public void LimitsCountANetworkOfIPv6AsOneCaller(string address, string counted) =>
        Assert.Equal(IPAddress.Parse(counted), Servers.Caller.CountedAs(IPAddress.Parse(address)));

    [Fact]
    public void ACallThatCannotBeTakenDoesNotEndTheMatch()
    {
        // The number of the limit below is that of Linux, so elsewhere the test passes without
        // checking anything.
        if (!OperatingSystem.IsLinux()) return;
        using var game = new RoomGame();
        var room = game.Begin(players: 2);
        game.Wait(1);
        // Must come before the limit falls, since this socket needs a descriptor too. The system
        // completes the connection by itself, and the call waits for the room to accept it.
        using var caller = Call(room, "127.0.0.1");
        const int openFiles = 7;
        getrlimit(openFiles, out var usual);
        // With a limit of 0 the process can open no new descriptor, while those already open go on
        // working. So accepting the call fails, but the players' lines still stand.
        setrlimit(openFiles, usual with { Now = 0 });
        try
        {
            game.Wait(0.1);
        }
        finally
        {
            // The limit holds for the whole process, so without this later tests could open
            // neither files nor sockets.
            setrlimit(openFiles, usual);
        }
        game.Wait(1);
        Assert.False(room.IsClosed);
        Assert.All(game.Clients, static client => Assert.True(client.IsConnected));
    }

    private static Socket Call(Room room, string from)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Binding to a chosen loopback address lets one machine appear as several callers. Port 0
        // leaves the choice of the port to the system.
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        socket.Connect(IPAddress.Loopback, room.Port);
        socket.Blocking = false;
        return socket;
    }

    /// <summary>How many of something the system lets a program have.</summary>
    private record struct SystemLimit(nint Now, nint Most);

    /// <summary>
    /// Fills the struct in the order of its fields: first the limit in force, then the highest to
    /// which it may be raised.
    /// </summary>
    [DllImport("libc")]
    private static extern int getrlimit(int what, out SystemLimit limit);

    [DllImport("libc")]
    private static extern int setrlimit(int what, in SystemLimit limit);
}
