/*
 * Runs matches from start to result through RoomGame, whose scripted clients send packets and
 * build a View from what they hear. Most tests begin a match, let game time pass with Wait or
 * WaitFor, and compare the clients' views and results with what the server has settled. Players
 * have the ids 1, 2, 3 in the order of game.Clients, so Clients[0] is player 1. Tests about the
 * time after a match share PlayAndGoHome, which hooks a lobby to the server, plays a short match
 * and returns the room that was opened again.
 */
using Servers.Matches;
using Servers.Players;
using Result = Game.IngameResult;

namespace ServerTests.Rooms;

/// <summary>Whole matches between a room and programs that know no world and only speak its packets.</summary>
public sealed class RoomMatchTests
{
    /// <summary>
    /// For the matches that have to end in an escape; only the raft's share differs from the
    /// default rules.
    /// </summary>
    private static readonly MatchRules easyRaft = MatchRules.Default with { RaftShare = 0.2f };

    [Fact]
    public void IslandsTakeTurns()
    {
        using var game = new RoomGame();
        using var files = new TestWorld();
        var world = new global::Servers.World(new PlayerStore(files.Folder), game.Server);
        int island = 0;
        // Each answer is the next question: 0 gives 1, 1 gives 2, and 2 gives 1 again.
        Assert.Equal([1, 2, 1, 2], Enumerable.Range(0, 4).Select(_ => island = world.StageAfter(island)));
    }

    [Fact]
    public void TheCrewEscapesAndAllSeeTheSameMatch()
    {
        using var game = new RoomGame(rules: easyRaft);
        var room = game.Begin(players: 3);
        // WaitFor gives false when ten seconds pass without a result, and then the views are
        // compared. One distinct text means that the clients agree. The loop ends with the result
        // of player 1.
        while (!game.WaitFor(() => game.ResultOf(1) != null, most: 10))
            Assert.Single(game.Clients.Select(client => client.View.ToString()).Distinct());

        Assert.All(game.Clients, client => Assert.Equal(QuestProgress.Escape, client.View.Progress));
        // One winner is enough here, since a psychopath among them gets another result than the
        // crew.
        Assert.Contains(Result.Win, game.Clients.Select(client => game.ResultOf(client.Id)));
        // Sorted, because only this matters: each player is settled exactly once.
        Assert.Equal([1, 2, 3], game.Settled.Select(player => player.userid).Order());
        Assert.True(game.Settled.Sum(player => player.log_raft_repair_value) > 0);

        // The room outlives its match so that the players can read their results, and is over only
        // once they have left.
        Assert.Equal(IngameRoomState.Result, room.State);
        foreach (var client in game.Clients)
        {
            client.Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
            client.Close();
        }
        game.Wait(1);
        Assert.True(room.IsOver);
    }

    [Fact]
    public void TheSameSeedGivesTheSameMatch()
    {
        // The seed 6 shows that the seed has an effect at all. Without it the test would also pass
        // if the views always looked the same.
        string[] ends = [.. new[] { 5, 5, 6 }.Select(static seed =>
        {
            using var game = new RoomGame(seed);
            game.Begin(players: 2);
            game.Wait(60);
            return game.Clients[1].View.ToString();
        })];
        Assert.Equal(ends[0], ends[1]);
        Assert.NotEqual(ends[0], ends[2]);
    }

    [Fact]
    public void TimeRunsOut()
    {
        using var game = new RoomGame();
        game.Begin(players: 2, areIdle: true);
        // Pins the length of a match from both sides: nothing after 299 seconds, a result by 301.
        Assert.False(game.WaitFor(() => game.ResultOf(1) != null, most: 299));
        Assert.True(game.WaitFor(() => game.ResultOf(1) != null, most: 2));
        Assert.All(game.Clients, client => Assert.Equal((QuestProgress.Failure, Result.Lose), (client.View.Progress, game.ResultOf(client.Id))));
    }

    [Fact]
    public void ThePsychopathBringsEverybodyDown()
    {
        using var game = new RoomGame();
        game.Begin(players: 2, psychopath: 2);
        game.Idle.Add(1); // with all bots
        // 290 seconds are less than the 300 of a match, so this end can't come from the clock.
        Assert.True(game.WaitFor(() => game.ResultOf(1) != null, most: 290));
        Assert.Equal((Result.Lose, Result.Win), (game.ResultOf(1), game.ResultOf(2)));
    }

    [Fact]
    public void APlayerGivesUpAndTheOthersPlayOn()
    {
        using var game = new RoomGame(rules: easyRaft);
        game.Begin(players: 2);
        game.Wait(20);
        // The bots are run by one player's program, at first that of player 1. This is why his
        // leaving matters to the others.
        Assert.Equal([true, false], game.Clients.Select(client => client.View.RunsBots));
        game.Clients[0].Ask<PlayerMsgPackGen.IngameLeave>();
        game.Wait(1);
        // Player 1 has his result at once, while player 2 has none because his match goes on.
        Assert.Equal((Result.Retire, null), (game.ResultOf(1), game.ResultOf(2)));
        game.Clients[0].Close();

        // The other runs the bots now, and brings the raft home with them.
        Assert.True(game.Clients[1].View.RunsBots);
        Assert.True(game.WaitFor(() => game.ResultOf(2) != null));
        Assert.Equal(Result.Win, game.ResultOf(2));
        // Not sorted: player 1 was settled when he gave up, player 2 at the end.
        Assert.Equal([1, 2], game.Settled.Select(player => player.userid));
    }

    [Fact]
    public void FriendsFindTheirRoomAgainAfterTheMatch()
    {
        // Five seconds are enough, as only the time after the match is of interest.
        using var game = new RoomGame(rules: MatchRules.Default with { Length = 5 });
        var (lobby, room) = PlayAndGoHome(game);
        // The 2 is the content that PlayAndGoHome passes to OpenAgain.
        Assert.Equal((IngameRoomState.Lobby, 2), (room.State, room.Order.content_id));
        var friend = game.Join(room, 2);
        Assert.False(friend.Members[1]); // he is on his way
        // The rank is the one that the server gives since the match has ended, not the one he
        // began with.
        Assert.Equal(RankColorType.G, friend.Joined.user_list.datas[0].rank);
        Assert.NotNull(room.Opener); // it counts among the rooms of one address
        // Listed for player 1 himself. The owner's id reads 0, so his program doesn't take the
        // room for his own and hide it.
        var seen = lobby.List(1, 1)[0]; // programs hide the rooms that their player owns
        Assert.Equal((room.Id, 0, "This crew meets again: Player 1, Player 2, Player 3"), (seen.roomid, seen.owner_userid, seen.comment));
        friend.Ask<PlayerMsgPackGen.Ready>();
        // The room has to outlast five minutes in which its owner is at home and half a minute in
        // which he is not. Otherwise Open below would return another room.
        game.Server.IsHere = static id => id == 1; // he looks at his result
        game.Wait(300);
        game.Server.IsHere = static _ => false; // the way home takes him a moment
        game.Wait(30);

        // The owner asks for a new room and gets the waiting one, with the name he has just
        // chosen.
        var opened = lobby.Open(new proto.RoomSvForkRequest { userid = 1, user_name = "Ann", room_name = "Once more", worker_type = WorkerType.FreePlay });
        Assert.Equal((room.Id, "Once more"), (opened.Id, opened.Order.room_name));
        var owner = game.Join(opened, 1);
        game.Wait(1);
        Assert.True(friend.Members[1]);
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        game.Wait(1);
        // Players have ids above 0 and bots below, so the filter leaves 1 and 2. Player 3 has not
        // come, and the length of 5 shows that his place is filled.
        int[] crew = [.. friend.View.Start.player_list.Select(static player => player.userid)];
        Assert.Equal([1, 2], crew.Where(static id => id > 0).Order()); // a bot has the place of who didn't come
        Assert.Equal(5, crew.Length);
    }

    [Fact]
    public void TheCrewGathersWithoutAnOwnerWhoHasLeftTheMatch()
    {
        using var game = new RoomGame(rules: MatchRules.Default with { Length = 5 });
        var (lobby, room) = PlayAndGoHome(game, ownerLeaves: true);
        // Player 2 inherits the room, since its first owner gave up and left before the end.
        Assert.Equal(2, room.Order.userid);
        Assert.False(room.CanReturn(1));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(2, false)]
    [InlineData(1, true)]
    [InlineData(1, false)]
    public void OnlyWhoGivesUpWhileOthersPlayOnHasRetired(int players, bool givesUp)
    {
        using var game = new RoomGame();
        var room = game.Begin(players);
        game.Wait(20);
        if (givesUp) game.Clients[0].Ask<PlayerMsgPackGen.IngameLeave>();
        game.Wait(1);
        game.Clients[0].Close();
        game.Wait(1);
        // He gave up after 20 seconds, and that is his leave time. With somebody left to play on
        // he has retired; alone he has merely cancelled the match.
        if (givesUp) Assert.Equal((players > 1 ? Result.Retire : Result.Cancel, 20), (game.Settled[0].result, game.Settled[0].leave_time));
        // What follows needs a second player who keeps the match going while the first is cut off.
        if (givesUp || players == 1) return;

        game.Join(room, 1);
        game.Wait(1);
        game.Clients[0].Close();
        Assert.True(game.WaitFor(() => game.Settled.Count == 2));
        // Player 1 was last seen after 20 + 1 + 1 + 1 = 23 seconds, the second he spent cut off
        // included. Player 2 stayed to the end and has 0.
        Assert.Equal([23, 0], game.Settled.OrderBy(player => player.userid).Select(player => player.leave_time)); // what he is paid for
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the old line has not been missed yet
    public void WhoHasLostTheConnectionComesBack(bool isNoticed)
    {
        using var game = new RoomGame();
        var room = game.Begin(players: 2);
        game.Wait(30);
        // In one case the room has seen the line close and given the bots to player 2. In the
        // other the new line comes while the old one is still open.
        if (isNoticed)
        {
            game.Clients[0].Close();
            game.Wait(10);
            Assert.True(game.Clients[1].View.RunsBots);
        }
        // Player 7 was never in this match, so there is nothing for him to return to.
        Assert.Equal([true, false], new[] { 1, 7 }.Select(room.CanReturn));

        var client = game.Join(room, 1);
        Assert.Equal((IngameRoomState.Ingame, 5), (client.Joined.ingame_state, client.Members.Count));
        game.Wait(3);
        // Of 300 seconds, 30 + 10 + 3 are gone in the noticed case, which leaves about 257. In the
        // other 30 + 3 are gone, which leaves about 267.
        Assert.InRange(client.View.RemainingTime, 250, 270);
        game.Wait(20);
        // He has missed part of the match, so equal views show that he was told what happened
        // meanwhile.
        Assert.Equal(game.Clients[1].View.ToString(), client.View.ToString());
        Assert.True(game.WaitFor(() => game.ResultOf(1) != null));
        Assert.True(game.WaitFor(() => game.ResultOf(2) != null));
    }

    /// <summary>Standing players give a sign every few seconds.</summary>
    [Theory]
    [InlineData(2, MessageIds.WaitsForSomebody, MessageIds.SomebodyIsCutOff)]
    [InlineData(5, MessageIds.SomebodyIsCutOff)] // there are no bots
    public void WhileNobodyMovesTheBotsTheOthersReadWhomTheyWaitFor(int players, params int[] expected)
    {
        using var game = new RoomGame();
        game.Begin(players, areIdle: true);
        game.Wait(12);
        // Twelve seconds of standing still must not look like a lost line.
        Assert.Empty(Told());
        game.Clients[0].IsSilent = true;
        Assert.True(game.WaitFor(() => game.Clients[1].View.RunsBots, most: 21));
        // Distinct keeps the order of arrival, so with two players the waiting has to be told
        // before the cut.
        Assert.Equal(expected, Told().Distinct());

        // Looks through everything heard so far at each call, so both checks above can use it.
        IEnumerable<int> Told() => game.Clients[1].Heard.OfType<PlayerMsgPackGen.ExceptionDisplayComment>().Select(static told => told.string_id);
    }

    [Fact]
    public void AClockIsRightAgainAfterItsLineHasHung()
    {
        using var game = new RoomGame();
        game.Begin(players: 2, areIdle: true);
        var client = game.Clients[0];
        game.Wait(12);
        // If the clock lost these 12 seconds for good, it would miss the true time by more than
        // the tolerance of 5.
        client.IsSilent = true;
        game.Wait(12);
        client.IsSilent = false;
        game.Wait(5);
        Assert.Equal(MatchRules.Default.Length - (game.Now - game.BeganAt), client.View.RemainingTime, tolerance: 5);
    }

    [Fact]
    public void WhenTheServersEndEverybodyReadsItAndIsPaidForHisTime()
    {
        using var game = new RoomGame();
        game.Begin(players: 2, areIdle: true);
        game.Wait(50);
        game.Server.CloseDown();
        game.Wait(0.1);
        // Nobody has lost or retired: the match is cancelled for both, with the 50 seconds they
        // have played.
        Assert.Equal([(Result.Cancel, 50), (Result.Cancel, 50)], game.Settled.Select(static player => (player.result, player.leave_time)));
        Assert.All(game.Clients, static client => Assert.Equal((int)SvErr.Maintenance, client.Heard.OfType<IngameMsgPackGen.CancelNotice>().Single().res.code));
    }

    /// <summary>So nobody reads a result that a power cut takes away again.</summary>
    [Fact]
    public void AResultIsToldOnceItIsSaved()
    {
        using var game = new RoomGame();
        var saved = new System.Threading.Tasks.TaskCompletionSource();
        // The save counts as unfinished until the test calls SetResult, so the time between the
        // end and its saving can be looked at.
        game.Server.Written = () => saved.Task;
        game.Begin(players: 2, areIdle: true);
        game.Clients[0].Ask<PlayerMsgPackGen.IngameLeave>();
        game.Wait(2);
        Assert.Null(game.ResultOf(1));
        Assert.True(game.Clients[1].View.RunsBots); // the others play on
        saved.SetResult();
        game.Wait(0.1);
        Assert.Equal(Result.Retire, game.ResultOf(1));
    }

    [Fact]
    public void AMatchThatNobodyHasBuiltIsCalledOff()
    {
        using var game = new RoomGame();
        var room = game.Open();
        var client = game.Join(room, 1);
        client.Ask<PlayerMsgPackGen.Ready>();
        // No ChangeScene follows, so the match stays in loading until the room gives up, within 62
        // seconds.
        client.Ask<PlayerMsgPackGen.StartOwner>();
        Assert.True(game.WaitFor(() => client.Heard.OfType<IngameMsgPackGen.CancelNotice>().Any(), most: 62));
        Assert.Equal(IngameRoomState.Result, room.State);
        // No match was played, so nobody is settled.
        Assert.Empty(game.Settled);
    }

    /// <summary>
    /// Three friends play a match, and one of them is cut off before its end. Their room is open again while they are on their way home.
    /// </summary>
    private static (Servers.Social.Lobby, Servers.Rooms.Room) PlayAndGoHome(RoomGame game, bool ownerLeaves = false)
    {
        var lobby = new Servers.Social.Lobby(game.Server);
        // Must be set before the match begins. It runs as the match ends, so the new rank can't
        // show up any earlier, and the lobby opens the same room again.
        game.Server.OnMatchOver = room =>
        {
            game.Server.Latest = static user =>
            {
                user.rank = RankColorType.G; // by this match
                return user;
            };
            lobby.OpenAgain(room, 2);
        };
        // Begin returns the room, whose opener is set here so that a test can see it survive the
        // reopening.
        game.Begin(players: 3).Opener = System.Net.IPAddress.Loopback;
        // Player 3 gets no result any more, which is why only two are awaited below. An owner who
        // gives up still counts, as he reads his own.
        game.Clients[2].Close();
        if (ownerLeaves)
        {
            game.Clients[0].Ask<PlayerMsgPackGen.IngameLeave>();
            game.Clients[0].Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        }
        Assert.True(game.WaitFor(() => game.Clients.Count(static client => client.View.Result != null) == 2));
        foreach (var client in game.Clients) client.Close();
        game.Wait(20);
        // Finds the room as the program of player 2 would, by the lobby's list, and not by the
        // reference from Begin.
        return (lobby, lobby.Find(2, lobby.List(2, 1)[0].roomid).Room);
    }
}
