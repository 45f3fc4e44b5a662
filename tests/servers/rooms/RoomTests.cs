/*
 * Checks the life of a room before its match: seats and bots, readiness, who may start, the choice
 * of the psychopath, and when an empty or abandoned room goes away. Tests open a room with
 * RoomGame, join scripted clients, send their packets and let a little game time pass before they
 * look, because a packet has no effect until the room has run. Rooms with an owner wait for his
 * start, while rank matches run on a clock of their own. Members, Lost and Heard show what a
 * client was told; State, IsOver and CanReturn show what the room itself holds.
 */
namespace ServerTests.Rooms;

/// <summary>What happens in a room until its match begins.</summary>
public sealed class RoomTests
{
    /// <summary>
    /// The test framework makes a new instance for each test case, so no room or client is carried
    /// over to the next.
    /// </summary>
    private readonly RoomGame game = new();

    /// <summary>
    /// The ways in which an owner can be missing: his line closes, he asks to leave, he joins
    /// another room, or he has not yet come.
    /// </summary>
    public enum Away { CutOff, Out, Elsewhere, OnHisWay }

    [Fact]
    public void BotsTakeTheEmptySeatsAndMakeRoomForPlayers()
    {
        var room = game.Open(owner: 1);
        var owner = game.Join(room, 1);
        // A room has five seats. Negative ids are bots, and the keys come sorted, so the owner
        // stands last here.
        Assert.Equal([-4, -3, -2, -1, 1], owner.Members.Keys);
        Assert.All(owner.Members.Values, Assert.True); // the owner too, who starts the match
        Assert.Equal(12345, owner.Joined.offerid);
        Assert.Equal(1, owner.Joined.user_list.Front().userid); // above the bots

        // Each newcomer takes the place of one bot, until none is left after the fifth player.
        for (int id = 2; id <= 5; id++) game.Join(room, id);
        Assert.All(game.Clients, client => Assert.Equal([1, 2, 3, 4, 5], client.Members.Keys));
        Assert.True(room.IsFull);
        Assert.Equal((int)SvErr.RoomMemberFull, game.Join(room, 6).Joined.res.code);

        // A player who leaves makes room at once.
        game.Clients[2].Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        game.Wait(0.2);
        // Clients[2] is player 3, whose seat goes to player 6 without the wait that a lost line
        // would bring.
        Assert.Equal(0, game.Join(room, 6).Joined.res.code);
        Assert.Equal([1, 2, 4, 5, 6], owner.Members.Keys);
    }

    [Fact]
    public void ALostFriendsSeatWaitsForHim()
    {
        var room = game.Open(owner: 1);
        var (owner, friend) = (game.Join(room, 1), game.Join(room, 2));
        friend.Close();
        // A lost seat is held for about 30 seconds: after 29 it is still his, and after the 31
        // further below a bot has it.
        game.Wait(29);
        Assert.Equal([2], owner.Lost);
        Assert.True(room.CanReturn(2));
        Assert.Equal(0, game.Join(room, 2).Joined.res.code);
        Assert.Empty(owner.Lost);
        // The value of a member tells whether he is ready. He has his seat back but must say so
        // anew.
        Assert.False(owner.Members[2]);

        friend.Ask<PlayerMsgPackGen.Ready>();
        game.Wait(0.2);
        Assert.True(owner.Members[2]);
        // The new line replaces the old one, so he never counts as lost, yet he is no longer
        // ready.
        game.Join(room, 2); // before the room has missed his old line
        Assert.Equal((0, false), (owner.Lost.Count, owner.Members[2]));

        friend.Close();
        game.Wait(31);
        Assert.Equal([-4, -3, -2, -1, 1], owner.Members.Keys);
    }

    /// <summary>Nobody else can take his seat.</summary>
    [Fact]
    public void WhoWasCutOffFromAFullRoomFindsItAgain()
    {
        var lobby = new Servers.Social.Lobby(game.Server);
        var room = lobby.Open(new proto.RoomSvForkRequest { userid = 1, worker_type = WorkerType.FreePlay });
        for (int id = 1; id <= 5; id++) game.Join(room, id);
        game.Clients[1].Close();
        game.Wait(1);
        Assert.Equal(room, lobby.Find(2, room.Id).Room);
        // The lost player still counts as a member, so the list shows a full room and player 6 is
        // refused, while player 2 is let in.
        Assert.Equal(5, lobby.List(6, stage: 1).Find(info => info.roomid == room.Id).member_count);
        Assert.Equal(SvErr.RoomMemberFull, Assert.Throws<Servers.Social.Refusal>(() => lobby.Find(6, room.Id)).Code);
    }

    /// <summary>His room has waited for him since the last match, and he is still at home.</summary>
    [Fact]
    public void AnOwnerIsListedByHisNewName()
    {
        var lobby = new Servers.Social.Lobby(game.Server);
        // The room bears its owner's name, so both have to change together when he is renamed.
        var room = lobby.Open(new proto.RoomSvForkRequest { userid = 1, user_name = "Ann", room_name = "Ann", worker_type = WorkerType.FreePlay });
        game.Server.Latest = static user => user.userid == 1 ? new() { userid = 1, name = "Annika" } : user;
        var seen = lobby.List(2, stage: 1).Find(info => info.roomid == room.Id);
        Assert.Equal(("Annika", "Annika", "Annika is on the way."), (seen.name, seen.owner_name, seen.comment));
    }

    [Fact]
    public void TheOwnerSailsWithoutALostFriendWhoMayFollow()
    {
        var room = game.Open(owner: 1);
        // With his claim he would be the psychopath if he were there, which the check of his type
        // below relies on.
        var (owner, friend) = (game.Join(room, 1), game.Join(room, 2, psychopathClaim: 1));
        friend.Close();
        game.Wait(0.2);
        owner.Ask<PlayerMsgPackGen.Ready>();
        // The friend is not ready, but being lost he doesn't hold up the start.
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        game.Wait(0.2);
        owner.Ask<PlayerMsgPackGen.ChangeScene>();
        game.Wait(0.2);
        // The match begins for the owner alone, with its full 300 seconds and the friend's seat
        // kept among the five.
        Assert.Equal((300, 5), (owner.View.RemainingTime, owner.View.Players.Count));
        Assert.Equal(PlayerType.Drifters, owner.View.Players[2].type); // nobody would hunt them until he is back

        game.Join(room, 2);
        game.Wait(1);
        // He enters a match that is already running and still receives its start packet, with the
        // whole list of players.
        Assert.Equal(5, friend.View.Start.player_list.count);
    }

    [Fact]
    public void OnlyTheOwnerStartsAndOnlyWhenAllAreReady()
    {
        var room = game.Open(owner: 1);
        var (owner, guest) = (game.Join(room, 1), game.Join(room, 2));
        // Has no effect, since the guest is not ready yet.
        Start(owner);
        guest.Ask<PlayerMsgPackGen.Ready>();
        // Takes back the guest's readiness, so the next start by the owner fails as well.
        foreach (var client in game.Clients) client.Ask<PlayerMsgPackGen.ReadyCancel>(); // the owner stays ready
        game.Wait(0.2);
        Assert.All(game.Clients, client => Assert.Equal((true, false), (client.Members[1], client.Members[2])));
        Start(owner);
        guest.Ask<PlayerMsgPackGen.Ready>();
        // Now everybody is ready, but the guest is not the owner. The room is therefore still a
        // lobby after three attempts.
        Start(guest);
        Assert.Equal(IngameRoomState.Lobby, room.State);
        Start(owner);
        Assert.Equal(IngameRoomState.Loading, room.State);
        Assert.All(game.Clients, client => Assert.NotNull(client.View.Start));

        void Start(ScriptedClient client)
        {
            client.Ask<PlayerMsgPackGen.StartOwner>();
            // Gives the room time to handle the packet before its state is read.
            game.Wait(0.2);
        }
    }

    /// <summary>
    /// The level is that of player 2, and he alone may send a wish. A wish counts from level 3 on,
    /// a claim goes before a wish, and the greater claim before the smaller: 1 against 2 makes it
    /// player 2.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 3, 0)] // then a bot is it
    [InlineData(0, 0, 1, 3, 2)]
    [InlineData(0, 0, 1, 2, 0)] // too young
    [InlineData(1, 0, 1, 3, 1)] // he has a right to it
    [InlineData(1, 2, 0, 3, 2)] // so have both, and the other has waited longer
    public void WhoWishesItIsThePsychopath(byte claim, byte othersClaim, int wish, short level, int expected)
    {
        var room = game.Open(owner: 1);
        game.Join(room, 1, claim).Ask<PlayerMsgPackGen.Ready>();
        game.Join(room, 2, othersClaim, level).Ask<PlayerMsgPackGen.Ready>(ready => ready.psychopath_hope_flag = wish);
        game.Wait(0.2);
        game.Clients[0].Ask<PlayerMsgPackGen.StartOwner>();
        game.Wait(0.2);
        var psychopath = game.Clients[0].View.Players.Values.Single(static player => player.type == PlayerType.Psychopath);
        // Bots have different negative ids, so they are all brought to 0, the expected value for a
        // bot.
        Assert.Equal(expected, int.Max(psychopath.userid, 0));
    }

    /// <summary>Programs leave a room when they hear that its owner has left.</summary>
    [Theory]
    [InlineData(Away.CutOff, 60)]
    [InlineData(Away.Out, 0)]
    [InlineData(Away.Elsewhere, 0)]
    [InlineData(Away.OnHisWay, 60)]
    public void ARoomEndsWithItsOwner(Away away, int after)
    {
        // Being at home doesn't help an owner who has not come: his room ends after 60 seconds all
        // the same.
        game.Server.IsHere = static _ => true; // at home
        var room = game.Open(owner: 1);
        if (away != Away.OnHisWay) game.Join(room, 1);
        var guest = game.Join(room, 2);
        guest.Ask<PlayerMsgPackGen.Ready>();
        if (away == Away.CutOff) game.Clients[0].Close();
        else if (away == Away.Out) game.Clients[0].Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        else if (away == Away.Elsewhere) game.Join(game.Open(owner: 3), 1);
        if (after > 0)
        {
            // One second before the end the room still stands, with the owner shown as not ready.
            game.Wait(after - 1);
            Assert.Equal([false, true], [guest.Members[1], guest.Members[2]]);
        }
        // Goes just past the end, to 60.2 seconds, or to 1.2 where the room should end at once.
        game.Wait(1.2);
        Assert.Contains(guest.Heard, static packet => packet is ActionsvUserMsgPackGen.LeaveNotice { userid: 1 });
        Assert.Null(guest.View.Start);
        // Newcomers are refused as soon as the owner is given up, though the guest's line may stay
        // open for some seconds more.
        Assert.Equal((int)SvErr.RoomNotFound, game.Join(room, 4).Joined.res.code);
        game.Wait(11); // even if the guest stays
        Assert.Equal((true, false), (room.IsOver, room.IsConnected(2)));
    }

    [Fact]
    public void WhenTheServersEndEverybodyInARoomReadsIt()
    {
        var room = game.Open(owner: 1);
        for (int id = 1; id <= 2; id++) game.Join(room, id);
        game.Server.CloseDown();
        game.Wait(0.1);
        // Before the match the news comes as a failed start, while a running match sends a cancel
        // notice.
        Assert.All(game.Clients, static client => Assert.Contains(client.Heard, static packet => packet is IngameMsgPackGen.FailStart { res.code: (int)SvErr.Maintenance }));
    }

    [Fact]
    public void AnOwnerWhoIsBackStartsTheMatchHimself()
    {
        var room = game.Open(owner: 1);
        var (owner, guest) = (game.Join(room, 1), game.Join(room, 2));
        owner.Close();
        guest.Ask<PlayerMsgPackGen.Ready>();
        // Less than the time for which a lost seat is held, so he can still come back.
        game.Wait(25);
        Assert.False(guest.Members[1]);
        game.Join(room, 1);
        game.Wait(20);
        // The owner is ready again by merely returning. Even with everybody ready for many
        // seconds, the room doesn't start without him.
        Assert.True(guest.Members[1]);
        Assert.Equal(IngameRoomState.Lobby, room.State);
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        game.Wait(0.2);
        Assert.Equal(IngameRoomState.Loading, room.State);
    }

    [Fact]
    public void ARankMatchStartsByItself()
    {
        // A room with owner 0 belongs to nobody, and so far it shows no bots.
        var room = game.Open(owner: 0, WorkerType.RankMatch);
        var first = game.Join(room, 1);
        Assert.Equal([1], first.Members.Keys);
        Assert.InRange(first.MatchingEnd - first.ServerTime, 14, 16);
        game.Join(room, 2);
        // A second player joins the wait of the first and doesn't prolong it, so both see the same
        // end.
        Assert.Equal(first.MatchingEnd, game.Clients[1].MatchingEnd);
        Assert.True(room.IsMatching(3));

        // Stops half a second before the end, when bots have filled the list but the match has not
        // begun. The next second carries it past the start.
        game.Wait(first.MatchingEnd - game.Now - 0.5);
        Assert.Equal(5, first.Members.Count); // nobody plays against strangers to the list
        Assert.Null(first.View.Start);
        game.Wait(1);
        Assert.All(game.Clients, client => Assert.Equal(5, client.View.Start.player_list.count));
    }

    [Fact]
    public void ARankMatchStartsAsSoonAsNobodyWantsToWait()
    {
        var room = game.Open(owner: 0, WorkerType.RankMatch);
        var (first, second) = (game.Join(room, 1), game.Join(room, 2));
        first.Ask<PlayerMsgPackGen.Ready>();
        // One of two who is ready is not enough. Once the second is ready too, the match starts in
        // 1.5 seconds instead of about 15.
        game.Wait(3);
        Assert.Null(first.View.Start);
        second.Ask<PlayerMsgPackGen.Ready>();
        game.Wait(1.5);
        Assert.All(game.Clients, client => Assert.Equal(5, client.View.Start.player_list.count));
    }

    [Theory]
    [InlineData(2, 20)]
    [InlineData(0, 0)]
    public void ARankMatchThatEverybodyHasLeftWaitsForWhoIsOnHisWay(int reserved, int seconds)
    {
        var room = game.Open(owner: 0, WorkerType.RankMatch);
        var first = game.Join(room, 1);
        // A reservation holds a seat for somebody who has been sent to this room but has not yet
        // joined.
        if (reserved != 0) room.Reserve(new proto.UserRoomSvInfo { userid = reserved });
        first.Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        // With a reservation the empty room still stands after 20 seconds; without one it is over
        // after 0.3.
        game.Wait(seconds + 0.3);
        Assert.Equal(reserved == 0, room.IsOver);
        if (reserved == 0) return;

        var second = game.Join(room, reserved);
        Assert.Equal(0, second.Joined.res.code);
        // The wait begins afresh with the newcomer, at about 15 seconds from now, and is not what
        // was left of the first.
        Assert.InRange(second.MatchingEnd - game.Now, 14, 16);
        second.Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        game.Wait(0.3);
        // His reservation was used up when he joined, so nothing keeps the room open any longer.
        Assert.True(room.IsOver);
    }

    [Fact]
    public void OfSixWhoSetSailAtOnceTheLastGetsAnotherMatch()
    {
        var room = game.Open(owner: 0, WorkerType.RankMatch);
        // Reserved seats count as taken, so there is none for player 6, while player 5 already has
        // his own.
        for (int id = 1; id <= 5; id++) room.Reserve(new proto.UserRoomSvInfo { userid = id });
        Assert.False(room.IsMatching(6));
        Assert.True(room.IsMatching(5)); // he presses again
        // Reservations lapse within 31 seconds, and then the seats are free again.
        game.Wait(31);
        Assert.True(room.IsMatching(6)); // nobody has come
    }

    [Fact]
    public void AFullRankMatchDoesNotWait()
    {
        var room = game.Open(owner: 0, WorkerType.RankMatch);
        for (int id = 1; id <= 5; id++) game.Join(room, id);
        Assert.False(room.IsMatching(6));
        // The fifth player cuts the wait from about 15 seconds to a few.
        Assert.InRange(game.Clients[0].MatchingEnd - game.Now, 1, 3);
        game.Wait(3);
        Assert.All(game.Clients, client => Assert.NotNull(client.View.Start));
    }

    [Fact]
    public void AHostWhoIsNoPlayerStartsWhenAllAreReady()
    {
        var room = game.Open(owner: 900, host: "Marlow");
        // An ordinary room that its owner doesn't enter is gone after about 60 seconds, so 100
        // show that this one is treated differently.
        game.Wait(100);
        Assert.False(room.IsOver); // he has time
        var player = game.Join(room, 1);
        game.Wait(5);
        Assert.Null(player.View.Start);
        // His word is enough, as he is the only player. The host never joins and never sends a
        // start.
        player.Ask<PlayerMsgPackGen.Ready>();
        game.Wait(3);
        // The first bot bears the name of the host.
        Assert.Equal("Marlow", player.View.Players[-1].name);
    }

    [Fact]
    public void NobodyIsInTwoRooms()
    {
        var first = game.Begin(players: 2);
        var second = game.Open(owner: 1);
        game.Join(second, 1);
        game.Wait(0.2);
        // Joining another room ends his match as if he had given up. Player 2 can still return to
        // it, but he can't.
        Assert.Equal([(1, IngameResult.Retire)], game.Settled.Select(player => (player.userid, player.result)));
        Assert.Equal([false, true], new[] { 1, 2 }.Select(first.CanReturn));

        // The last player leaves the first match in the same way, so that room is over.
        game.Join(game.Open(owner: 2), 2);
        game.Wait(0.2);
        Assert.True(first.IsOver);
        game.Join(game.Open(owner: 1), 1);
        game.Wait(0.2);
        // Here the owner goes elsewhere before any match has begun, which ends his room as well.
        Assert.True(second.IsOver);
    }

    [Fact]
    public void WhatAPlayerHasParkedOrSoldMeanwhileIsNotInTheMatch()
    {
        // The server is asked for the latest state of a player. The start packet must show this
        // capsule, though he didn't bring it when he joined.
        game.Server.Latest = static user => new() { userid = user.userid, name = user.name, modelid = CharModelIds.Perry, capsuleid = CapsuleIds.FalseTreasure };
        game.Begin(players: 1);
        Assert.Equal([CapsuleIds.FalseTreasure], game.Clients[0].View.Start.capsule_inventory.Select(capsule => capsule.itemid));
    }

    [Fact]
    public void WhoFallsSilentIsGivenUp()
    {
        var room = game.Open(owner: 1);
        var (owner, guest) = (game.Join(room, 1), game.Join(room, 2));
        guest.IsSilent = true;
        // Silence is first treated like a lost line: after 25 seconds he is listed as lost, and
        // after 30 more his seat is given away and his line closed.
        game.Wait(25);
        Assert.Equal([2], owner.Lost);
        game.Wait(30);
        Assert.DoesNotContain(2, owner.Members.Keys);
        Assert.Contains(1, owner.Members.Keys);
        Assert.False(guest.IsConnected);
    }

    /// <summary>His program can't tell them that it has gone.</summary>
    [Fact]
    public void NobodyWaitsLongForWhoFallsSilentBeforeTheStart()
    {
        var room = game.Open(owner: 1);
        var (owner, guest) = (game.Join(room, 1), game.Join(room, 2));
        guest.Ask<PlayerMsgPackGen.Ready>();
        game.Wait(0.2);
        // His line stays open, but nothing goes in or out, so the room can learn of his absence
        // only by waiting.
        guest.IsSilent = guest.IsDeaf = true;
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        game.Wait(0.2);
        owner.Ask<PlayerMsgPackGen.ChangeScene>();
        // The owner has loaded, so only the silent guest holds up the match. The room may wait for
        // him 25 seconds at most.
        Assert.True(game.WaitFor(() => room.State == IngameRoomState.Ingame, most: 25));
    }

    [Fact]
    public void ARoomThatNobodyEntersGoesAway()
    {
        var room = game.Open(owner: 1);
        // The limit lies near 60 seconds: the room still stands after 59 and is over by 61.
        game.Wait(59);
        Assert.False(room.IsOver);
        game.Wait(2);
        Assert.True(room.IsOver);
    }
}
