/*
 * Lets game clients meet in the rooms of a server started through ServerProcess and checks what
 * each player learns about the others. A Player wraps one client: Join connects and asks for a
 * seat, the nested UserHandler turns answers and notices into lines in Events, and Next takes them
 * out, oldest first. Clients do not run by themselves; Until advances the frames and polls, so a
 * player notices something only while the test waits for him. One test uses a mute listener in
 * place of the server.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Threading;
using Kyv;
using proto;
using Servers;

namespace ClientTests.Net;

/// <summary>The game's client in the rooms of the stand-in server.</summary>
public sealed class RealtimeTests : TestWorld
{
    /// <summary>A player who joins a room and notes who comes and goes.</summary>
    private sealed class Player : IDisposable
    {
        public readonly ActionsvClient Client = new();
        public readonly System.Collections.Generic.List<string> Events = [];

        private UserHandler user;

        public Player() => Client.onCatchException = exception => Events.Add("lost: " + exception.GetType().Name);

        public void Join(int userId, RoomSvForkResponse room)
        {
            // TryConnect is an iterator, and its first step already makes the connection that the
            // lines below send on.
            Client.TryConnect(room.host, room.port, null, 1000, 1000).MoveNext();
            // Has to be set before the first packet, which is the ping below, or an encrypted room
            // would get plain bytes.
            Client.cryptographer = AesCryptographer.Create(room.crypto_type, room.crypto_key);
            Client.CommonHandler.SendPing(30);
            // A player may join several times. The hub serves the first handler of an owner, so
            // the old one has to go before a new one is made.
            if (user != null) Client.Hub.DetachHandler(user);
            user = new UserHandler(this, userId);
            var join = ActionsvUserMsgPackGen.Join.Get();
            join.userid = userId;
            join.roomid = room.roomid;
            join.auth_token = room.auth_token;
            join.signature = room.signature;
            user.SendPacket(ref join);
        }

        /// <summary>
        /// The bot has no connection of its own: its seat is claimed over that of this player. The
        /// id -1 matches the third seat of the rooms below.
        /// </summary>
        public void BringBot(RoomSvForkResponse seat)
        {
            var join = ActionsvUserMsgPackGen.JoinBot.Get();
            join.bot_list.Add(new() { userid = -1, auth_token = seat.auth_token, signature = seat.signature });
            user.SendPacket(ref join);
        }

        public void Leave()
        {
            // Announces the departure before closing, so the server can tell it from a broken
            // connection.
            var leave = ActionsvUserMsgPackGen.Leave.Get();
            user.SendPacket(ref leave);
            Client.Close();
        }

        /// <summary>Waits for the next thing to happen. By default no time passes for the client, so it misses nothing.</summary>
        public string Next(double frame = 0)
        {
            Until(() => Events.Count > 0, "the next event", frame);
            string next = Events[0];
            Events.RemoveAt(0);
            return next;
        }

        public void Until(Func<bool> condition, string what, double frame = 0)
        {
            // The condition is tested first, so an event that is already there costs no frame. A
            // round sleeps about 1 ms but advances the game by `frame`: with 0.25, 40 rounds make
            // 10, so timeouts come quickly.
            for (var limit = new WaitLimit(what); !condition(); Thread.Sleep(1))
            {
                limit.Check();
                Runtime.Frame(frame);
                Client.Poll();
            }
        }

        public void Dispose() => Client.Close();

        private sealed class UserHandler(Player player, int userId)
            : ActionsvUserMsgPackHandlerGen(player.Client.Hub, PacketOwnerType.User, userId)
        {
            protected override bool OnRecvJoinRes(ActionsvUserMsgPackGen.JoinRes data, bool hurry) =>
                Note(data.res.code != 0 ? $"refused: {(SvErr)data.res.code}" : "with " + string.Join(", ", data.user_list.Select(user => user.name)));

            /// <summary>
            /// The same notice reports arrivals and lost connections; the member's state tells them
            /// apart.
            /// </summary>
            protected override bool OnRecvJoinNotice(ActionsvUserMsgPackGen.JoinNotice data, bool hurry) =>
                Note(data.user.name + (data.user.state == RoomMemberState.Leave ? " is cut off" : " came"));
            protected override bool OnRecvLeaveNotice(ActionsvUserMsgPackGen.LeaveNotice data, bool hurry) => Note(data.userid + " left");

            private bool Note(string text)
            {
                player.Events.Add(text);
                // Marks the packet as taken, or the hub would offer it again and the event would
                // be noted twice.
                return true;
            }
        }
    }

    /// <summary>
    /// The serializer skips fields unless IncludeFields is set.
    /// </summary>
    private static RoomSvForkResponse[] Rooms(ServerProcess servers) =>
        servers.Found.GetProperty("rooms").Deserialize<RoomSvForkResponse[]>(new JsonSerializerOptions { IncludeFields = true });

    [Fact]
    public void PlayersMeetInARoomAndSeeItsEnd()
    {
        using var anna = new Player();
        using var bert = new Player();
        RoomSvForkResponse[] rooms;
        using (var servers = new ServerProcess("--room=1,2,-1", "--room-aes=1,2,-1"))
        {
            rooms = Rooms(servers);
            Assert.Equal([CryptoType.None, CryptoType.Aes], rooms.Select(room => room.crypto_type).Distinct());
            // Each room gives three entries, one per seat: 0 to 2 are the plain room and 3 to 5
            // the encrypted one.
            for (int i = 0; i < rooms.Length; i += 3)
            {
                anna.Join(1, rooms[i]);
                Assert.Equal("with user 1", anna.Next());
                // The client's clock comes close to real time only after the server has sent its
                // own. It is reset at the end of the round, so the second round has to receive it
                // again.
                anna.Until(() => double.Abs(SVTime.GetNowTime() - (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds) < 30, "the server's clock");

                bert.Join(1, rooms[i + 1]); // the seat of another
                Assert.Equal("refused: RoomJoinFailed", bert.Next());
                bert.Join(2, rooms[i + 1]);
                Assert.Equal("with user 1, user 2", bert.Next());
                Assert.Equal("user 2 came", anna.Next());
                anna.BringBot(rooms[i + 2]);
                Assert.Equal("user -1 came", bert.Next());
                Assert.Equal("user -1 came", anna.Next());

                if (i == 0) bert.Leave();
                else bert.Client.Close(); // without a word: his seat waits for him
                // Both ways of going are first reported as "2 left"; after a mere close the notice
                // that he is cut off follows.
                Assert.Equal("2 left", anna.Next());
                if (i != 0) Assert.Equal("user 2 is cut off", anna.Next());
                SVTime.ResetSvTime();
            }
        }
        // The server ended with the block above. Time has to pass for the client here, and the
        // kind of exception is left open.
        Assert.StartsWith("lost", anna.Next(frame: 0.25));
        Assert.False(anna.Client.connected);

        using (var servers = new ServerProcess("--room=1"))
        {
            // The same client object must be able to join a new server after its connection was
            // lost.
            anna.Join(1, Rooms(servers)[0]);
            Assert.Equal("with user 1", anna.Next());
        }
    }

    [Fact]
    public void AConnectionWithoutAnswersHangsBeforeItCountsAsLost()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        // The system completes the connection for a listening socket even if nobody accepts it, so
        // the client connects but never gets a byte.
        silent.Start();
        using var anna = new Player();
        anna.Client.TryConnect("127.0.0.1", ((IPEndPoint)silent.LocalEndpoint).Port, null, 1000, 1000).MoveNext();
        anna.Until(() => anna.Client.CommonHandler.isHanging, "the sign", frame: 0.25);
        // Hanging is just a sign at first; the exception comes when still more time passes without
        // an answer.
        Assert.Empty(anna.Events);
        Assert.Equal("lost: TimeoutException", anna.Next(frame: 0.25));
    }
}
