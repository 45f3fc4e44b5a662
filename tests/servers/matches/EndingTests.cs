/*
 * Plays whole matches through MatchGame and checks how each one ends: by the raft's departure, by
 * the clock, by a fallen crew or by people leaving. A test sets the roles and rules, lets players
 * take, repair, board, strike or leave, moves the match on with Wait, and then reads the views,
 * the sent packets and the settled results. People have the ids 1, 2 and so on, bots have -1, -2
 * and so on. The order of calls matters: a log must be taken before Repair can use it, and
 * boarding has no effect until the raft is finished. Quick and BeforeRing are shared, so a change
 * to either shifts the timing or the distances of many tests.
 */
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>The raft's last part, and all ways in which a match ends.</summary>
public sealed class EndingTests
{
    // A raft that one log finishes
    internal static readonly MatchRules Quick = MatchRules.Default with { RaftShare = 0.005f };

    /// <summary>
    /// With 3 as the psychopath the crew is 1, 2, -1 and -2. The match must hold while one of these
    /// four is ashore, and ends about five seconds after the last one boards.
    /// </summary>
    [Fact]
    public void TheCrewSailsWhenAllAreAboard()
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: 3, rules: Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Board(2);
        Assert.DoesNotContain(game.Sent, sent => sent.Packet is PlayerMsgPackGen.EscapeGimmickNotice); // not finished yet
        game.Repair(1);
        Assert.Equal((100, QuestProgress.StandbyEscape), (game.View.RaftPercent, game.View.Progress));

        // The psychopath is brought to the raft as well, so that it is his role and not the
        // distance that gets him refused below.
        game.MeetAt(game.Stage.Raft.Position, 2, 3, -1, -2);
        game.Board(3);
        Assert.Equal((int)SvErr.FacilityNotUsePsychopassUser, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().res.code);
        // Three of the four are now aboard. A full second later the match must still run, because
        // -2 is missing.
        foreach (int id in new[] { 1, 2, -1 }) game.Board(id);
        game.Wait(1);
        Assert.False(game.Match.IsOver);
        game.Board(-2);
        game.Wait(0.2);
        // The range takes the last two texts. Player 3 gets them too, though he cannot board.
        Assert.Equal([MessageIds.RaftSailsIn15, MessageIds.LastCall], game.Told(3)[^2..]);
        // 0.2 and 4.5 seconds make 4.7 since the last one boarded, which is still too early. The
        // next half second makes 5.2, so the departure must fall between the two.
        game.Wait(4.5);
        Assert.False(game.Match.IsOver); // everybody reads it
        // Drops what was sent before, so that the next check sees the packets of the ending alone.
        game.Sent.Clear();
        game.Wait(0.5);

        // Except drops the listed types and also repeats, which leaves the first appearance of
        // each other type. The check is therefore on the order: progress, then departure, then
        // result.
        Assert.Equal([typeof(IngameMsgPackGen.QuestProgressNotice), typeof(PlayerMsgPackGen.StartEscapeGimmickNotice), typeof(IngameMsgPackGen.ResultNotice)],
            game.Sent.Select(sent => sent.Packet.GetType()).Except(
                [typeof(PlayerMsgPackGen.EscapeGimmickNotice), typeof(IngameMsgPackGen.StatusNotice), typeof(IngameMsgPackGen.GetScoreNotice)]));
        Assert.Equal([1, 2, -1, -2], game.Last<PlayerMsgPackGen.StartEscapeGimmickNotice>().userid);
        Assert.Equal([IngameResult.Win, IngameResult.Win, IngameResult.Lose], new[] { 1, 2, 3 }.Select(game.ResultOf));
        Assert.True(game.Match.IsOver);

        // The log's points for the raft, the most wood, the escape, and three friends who came along
        Assert.Equal(10 + 50 + 500 + 3 * 100, game.Settled.Single(player => player.userid == 1).score);
        // Three people are settled out of five players, because bots get no entry. The sum above
        // is 860 points.
        Assert.Equal([1, 2, 3], game.Settled.Select(player => player.userid));
    }

    /// <summary>
    /// One of the crew is aboard and the others stay away, so the raft leaves by its own countdown
    /// of 15 seconds instead of five seconds after a last boarding.
    /// </summary>
    [Fact]
    public void TheRaftDoesNotWaitForEver()
    {
        var game = new MatchGame(people: 2, bots: 3, rules: Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        var raft = game.Stage.Raft;
        // The spot lies half a metre beyond the ring's reach. Boarding from there must still be
        // accepted, which the departure list at the end proves.
        game.MeetAt(Stage.Before(raft.Position, raft.Turn.Y, Limits.RaftRing + Limits.RaftRingReach + 0.5f), 1); // a moment ago, as he runs into the ring
        game.Board(1);
        // After 14 of the 15 seconds the calls for 15, 10 and 5 have all been sent, and the raft
        // is still there.
        game.Wait(14);
        Assert.False(game.Match.IsOver);
        Assert.Equal([MessageIds.RaftSailsIn15, MessageIds.RaftSailsIn10, MessageIds.RaftSailsIn5], game.Told(1)[^3..]);
        // SelectMany lists every receiver of every stamp. Three times 2 means that player 1, who
        // is aboard, is never called to the raft.
        Assert.Equal([2, 2, 2], game.Sent.Where(static sent => sent.Packet is PlayerMsgPackGen.UseStampNotice { stampid: StampIds.ToTheRaft }).SelectMany(static sent => sent.To));
        game.Wait(1.5);
        Assert.Equal([1], game.Last<PlayerMsgPackGen.StartEscapeGimmickNotice>().userid);
        Assert.Equal([IngameResult.Win, IngameResult.Lose], new[] { 1, 2 }.Select(game.ResultOf));

        // He has helped nobody else to escape, and hears of no such thing.
        var told = game.Sent.Where(static sent => sent.To.Contains(1)).Select(static sent => sent.Packet)
            .OfType<IngameMsgPackGen.GetScoreNotice>().SelectMany(static notice => notice.scoreids);
        // The scores told to him during play must be the same as those in his final list. Both
        // sides are sorted, so their order does not count, but a score told once too often would
        // fail here.
        Assert.Equal(game.View.Result.player_list.First(static player => player.userid == 1).score_list.Select(static score => (long)score.scoreid).Order(), told.Order());
    }

    /// <summary>
    /// Player 1 is aboard and 2 lies on the ground, where help could still reach him. The early
    /// departure must wait for 2, and must be withdrawn when 1 gets off again.
    /// </summary>
    [Fact]
    public void TheRaftKeepsItsPromiseToAFallenPlayer()
    {
        var game = new MatchGame(people: 3, bots: 0, psychopath: 3, rules: Quick, lying: [ItemIds.Log, ItemIds.Axe]);
        game.Take(1, ItemIds.Log);
        game.Take(3, ItemIds.Axe);
        game.MeetAt(new Vector3(0, 0, 8), 2, 3);
        game.Repair(1);
        game.BringDown(3, 2);
        game.Board(1);
        game.Wait(6);
        // Six seconds would have been enough for the last call and the departure if the fallen
        // player did not count as one to wait for.
        Assert.NotEqual(MessageIds.LastCall, Told());
        // By retiring, 2 stops being someone to wait for. Player 1 is then the whole crew, and the
        // last call follows within a second.
        game.Ask<PlayerMsgPackGen.IngameLeave>(2);
        game.Wait(1);
        Assert.Equal(MessageIds.LastCall, Told());
        game.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(1, static board => board.escape_state = PlayerEscapeState.None);
        // One second before and five now are more than the five from last call to departure, so
        // the match would be over if getting off had not stopped it.
        game.Wait(5);
        Assert.Equal((false, MessageIds.RaftWaitsAgain), (game.Match.IsOver, Told()));

        int Told() => game.Told(1)[^1];
    }

    /// <summary>
    /// The raft is finished one second before the match's 300 seconds are up. Its countdown must
    /// then outlast the clock.
    /// </summary>
    [Fact]
    public void TheCrewHasTimeToBoardARaftThatItFinishesLate()
    {
        var game = new MatchGame(people: 2, bots: 3, rules: Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Wait(280);
        // He stops 0.3 metres outside the reach, because a log carried into the ring is handed in
        // by itself and the raft would be finished too early.
        game.Walk(1, BeforeRing(game, Limits.RaftRingReach + 0.3f));
        game.Walk(2, game.Stage.Raft.Position);
        // The walks have taken some time, so the wait is worked out from the start of the match.
        // If 285 seconds have passed, it waits 14 more.
        game.Wait(game.BeganAt + 299 - game.Now);
        game.Repair(1);
        // This is second 312, beyond the normal end, but only 13 of the raft's 15 seconds have
        // gone.
        game.Wait(13);
        Assert.False(game.Match.IsOver);
        game.Board(2);
        // 13 and 3 make 16 seconds, so the raft has sailed. Player 1 never asks to board here and
        // is still expected on it, since he stands at the raft.
        game.Wait(3);
        Assert.Equal([1, 2], game.Last<PlayerMsgPackGen.StartEscapeGimmickNotice>().userid);
    }

    /// <summary>He has got off, or his request comes too late.</summary>
    [Fact]
    public void WhoStandsInTheRingWhenTheRaftSailsIsAboard()
    {
        var game = new MatchGame(people: 4, bots: 1, psychopath: 4, rules: Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        // A distance of 0 is the ring itself. Player 3 is put 0.3 metres beyond its reach and must
        // be left behind.
        game.MeetAt(BeforeRing(game, 0), 2, 4, -1);
        game.MeetAt(BeforeRing(game, Limits.RaftRingReach + 0.3f), 3);
        // The bot lies inside the ring when the raft sails. Whoever is on the ground is not taken
        // along.
        game.BringDown(4, -1);
        game.Repair(1);
        game.Board(2);
        // Player 2 gets off but does not walk away, so the departure takes him all the same. Of
        // the others, 3 is too far away, -1 is down and 4 is the psychopath.
        game.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(2, static board => board.escape_state = PlayerEscapeState.None);
        game.Board(1);
        game.Wait(16);
        Assert.Equal([1, 2], game.Last<PlayerMsgPackGen.StartEscapeGimmickNotice>().userid);
    }

    [Fact]
    public void WhoGetsUpInTheRingOrComesBackThereGoesAboard()
    {
        // The departure is put off to 99 seconds so that the raft stays for the whole test, and 15
        // seconds let the fallen player get up within it.
        var game = new MatchGame(people: 4, bots: 1, psychopath: 4, rules: Quick with { Departure = 99, AloneUpTime = 15 }, lying: [ItemIds.Log, ItemIds.Axe]);
        game.Take(1, ItemIds.Log);
        game.Take(4, ItemIds.Axe);
        game.MeetAt(BeforeRing(game, 2), 2, 3, 4);
        game.BringDown(4, 2);
        // Match.Leave is a broken connection, from which he can return. Retiring goes through
        // IngameLeave instead and is final.
        game.Match.Leave(3);
        game.Repair(1);
        game.Board(1);
        game.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(1, static board => board.escape_state = PlayerEscapeState.None);
        game.Board(2); // on the ground
        game.Wait(1.5);
        // Nobody is aboard yet: 1 has got off, 2 is on the ground and 3 is away.
        Assert.Equal([], Aboard());
        game.Match.Return(3);
        game.Move(3, BeforeRing(game, 2));
        // With the 1.5 seconds before, this passes the 15 after which 2 gets up. He and 3 need no
        // new request, as standing in the ring is enough.
        game.Wait(15);
        Assert.Equal([2, 3], Aboard()); // the first has got off, and stays ashore

        IEnumerable<int> Aboard() => game.View.Players.Values.Where(static player => player.escape_state == PlayerEscapeState.Ready).Select(static player => player.userid).Order();
    }

    [Fact]
    public void WhoseStepsToTheRingComeLateGoesAboardAllTheSame()
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: 3, rules: Quick with { Departure = 99 }, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Walk(2, BeforeRing(game, 12));
        game.Repair(1);
        // Move reports the new place in one leap of 12 metres, which the match does not accept at
        // once. The request made from there must not be lost.
        game.Move(2, BeforeRing(game, 0)); // for his client he is there already, and it asks only once
        game.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(2, static board => board.escape_state = PlayerEscapeState.Ready);
        game.Wait(0.2);
        Assert.Equal(PlayerEscapeState.None, game.Player(2).escape_state);
        // No second request is sent. The first one takes effect as soon as his steps have caught
        // up.
        game.Wait(6);
        Assert.Equal(PlayerEscapeState.Ready, game.Player(2).escape_state);
    }

    /// <summary>
    /// No Repair is called here. Logs count as soon as a drifter stands within the ring's reach
    /// with them, be he a person or a bot.
    /// </summary>
    [Fact]
    public void WhatDriftersCarryIsHandedInWhereverTheyStandInTheRing()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, lying: [ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Log]);
        foreach (int id in new[] { 1, 2, -1, -2 }) game.Take(id, ItemIds.Log);
        game.MeetAt(BeforeRing(game, Limits.RaftRingReach + 0.3f), -2);
        game.MeetAt(BeforeRing(game, Limits.RaftRingReach - 0.3f), 1, 2, -1);
        game.Wait(0.1);
        // 1 and -1 have handed in their logs. 2 keeps his because he is the psychopath, and -2
        // because he is 0.3 metres too far away. Two logs of 10 points make 20.
        Assert.Equal([[], [ItemIds.Log], [], [ItemIds.Log]], new[] { 1, 2, -1, -2 }.Select(game.Items));
        Assert.Equal(20, game.View.RaftPoints);
    }

    [Fact]
    public void WhoGetsOffStaysAshoreAndBotsLetPeopleBoardFirst()
    {
        // With -3 as the psychopath the crew is 1, 2, -1 and -2. Player 2 never boards, so he is
        // the one the bots have to wait for.
        var game = new MatchGame(people: 2, bots: 3, psychopath: -3, rules: Quick with { Departure = 99 }, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        game.Board(1);
        game.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(1, static board => board.escape_state = PlayerEscapeState.None);
        game.Board(1); // his client takes him for somebody who walks up to it
        game.Board(-1);
        Assert.Equal([], Aboard());
        // A request made right after getting off is ignored. After this pause the same request
        // counts as a wish to board again.
        game.Wait(1);
        game.Board(1);
        game.Board(-1);
        Assert.Equal([1], Aboard());
        // A player who is cut off does not hold up the bots, so -1 may board now.
        game.Match.Leave(2); // cut off
        game.Board(-1);
        Assert.Equal([1, -1], Aboard());
        // Once he is back, the bots wait for him again. The bot that is already aboard stays
        // there.
        game.Match.Return(2);
        game.Move(2, game.PositionOf(2));
        game.Board(-2);
        Assert.Equal([1, -1], Aboard());
        // The bots' patience is limited: after BotsWait, -2 boards although 2 is still ashore.
        game.Wait(Quick.BotsWait);
        game.Board(-2);
        Assert.Equal([1, -1, -2], Aboard());

        IEnumerable<int> Aboard()
        {
            // Every call moves the match on by 0.2 seconds before it looks, so that pending
            // requests take effect. Descending order puts people before bots.
            game.Wait(0.2);
            return game.View.Players.Values.Where(static player => player.escape_state == PlayerEscapeState.Ready).Select(static player => player.userid).OrderDescending();
        }
    }

    /// <summary>
    /// The match lasts 300 seconds: at 299 the raft is still the goal, and at 300.2 it has failed.
    /// The psychopath gets 700 points and 50 for each of the four others, which makes 900.
    /// </summary>
    [Fact]
    public void WhenTheTimeIsOverThePsychopathHasWon()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        game.Wait(299);
        Assert.Equal(QuestProgress.Raft, game.View.Progress);
        game.Wait(1.2);
        Assert.Equal(QuestProgress.Failure, game.View.Progress);
        Assert.Equal([IngameResult.Lose, IngameResult.Win], new[] { 1, 2 }.Select(game.ResultOf));
        Assert.Equal(700 + 4 * 50, game.Settled.Single(player => player.userid == 2).score);
    }

    /// <summary>
    /// A first fall does not lose the match, since everybody gets up alone once. After a second
    /// fall nobody is left to help, and the match is lost.
    /// </summary>
    [Fact]
    public void WhenNobodyOfTheCrewCanGetUpAnyMoreItIsLost()
    {
        var game = new MatchGame(people: 3, bots: 1, psychopath: 2, lying: [ItemIds.Axe]);
        game.Ask<PlayerMsgPackGen.IngameLeave>(3); // no help can come from him
        game.Take(2, ItemIds.Axe);
        game.MeetAt(Vector3.Zero, 1, 2, -1);
        game.BringDown(2, 1);
        game.BringDown(2, -1);
        game.Wait(5);
        Assert.False(game.Match.IsOver); // they will get up alone
        // 25 seconds in all, enough for both to get up alone and use up their one chance.
        game.Wait(20);
        game.BringDown(2, 1);
        game.BringDown(2, -1);
        game.Wait(0.2);
        // The text comes at once while the progress still says Raft. The failure itself follows
        // within the next four seconds.
        Assert.Equal((QuestProgress.Raft, MessageIds.CrewIsDown), (game.View.Progress, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().string_id));
        game.Wait(4); // they see who it was
        Assert.Equal(QuestProgress.Failure, game.View.Progress);
        Assert.Equal(PlayerStateMask.Weakness, (PlayerStateMask)game.View.Players[-1].state); // seen on the ground in the last scene
    }

    /// <summary>
    /// The psychopath is the one who dies here. With one person among the players nobody is left to
    /// watch, so a raft too big for the bots ends the match early. A raft of half the size, or a
    /// second person, keeps it going.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(1, 0.5f, false)] // bots could still finish half a raft
    [InlineData(2, 1, false)]
    public void TheDeadNeedNotWatchBotsWhoCannotFinishTheRaft(int people, float share, bool isOver)
    {
        // He cannot get up alone, as 99 seconds exceed the match's 70, and he is dead after 5.
        // That keeps the time for the bots short.
        var rules = MatchRules.Default with { Length = 70, AloneUpTime = 99, DownTime = 5, RaftShare = share };
        var game = new MatchGame(people, bots: 5 - people, psychopath: 1, rules: rules, lying: [ItemIds.Axe]);
        game.Take(-1, ItemIds.Axe);
        game.MeetAt(Vector3.Zero, 1, -1);
        game.BringDown(-1, 1);
        Assert.False(IsRaftGivenUp()); // he is not dead yet
        game.Wait(6);
        Assert.Equal(isOver, IsRaftGivenUp());
        // Ten seconds after the fall the match is over in the first case, long before its 70
        // seconds are up.
        game.Wait(4);
        Assert.Equal(isOver, game.Match.IsOver);
        if (isOver) Assert.Equal(IngameResult.Win, game.ResultOf(1));

        bool IsRaftGivenUp() => game.Sent.Any(static sent => sent.Packet is PlayerMsgPackGen.ExceptionDisplayComment { string_id: MessageIds.RaftIsLost });
    }

    [Fact]
    public void APsychopathOnTheGroundGetsUpWhenHeHasWon()
    {
        // Getting up and dying both take 99 seconds in a match of 40, so he is still lying there
        // when the time runs out.
        var game = new MatchGame(people: 2, bots: 1, psychopath: 2, rules: MatchRules.Default with { Length = 40, AloneUpTime = 99, DownTime = 99 });
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(1, 2);
        Assert.False(game.Match.IsOver);
        game.Wait(40);
        Assert.Equal(IngameResult.Win, game.ResultOf(2));
        // The mask picks out the one bit for lying on the ground. It must be cleared in the result
        // of the winner, while a beaten crew keeps it.
        Assert.Equal(0u, game.View.Result.player_list.First(static player => player.userid == 2).state & (uint)PlayerStateMask.Weakness);
    }

    [Fact]
    public void TheLastSceneShowsWhoWasInvisible()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: -3, rules: MatchRules.Default with { Length = 30 }, capsules: [CapsuleIds.Mist, 0]);
        // Second 28 of 30. The capsule is seen to work at 28.2, and at 30.2 the match is over and
        // he must be visible.
        game.Wait(game.BeganAt + 28 - game.Now);
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        game.Wait(0.2);
        Assert.True(game.Is(1, PlayerState.Stealth));
        game.Wait(2);
        Assert.True(game.Match.IsOver);
        Assert.False(game.Is(1, PlayerState.Stealth));
    }

    /// <summary>
    /// Retiring ends the match for one person alone. He is settled at once, what he carried stays
    /// in the world, and the other person's client takes over the bots with what they carry.
    /// </summary>
    [Fact]
    public void WhoRetiresGoesAloneAndAnotherRunsTheBots()
    {
        var game = new MatchGame(people: 2, bots: 3, lying: [ItemIds.Log, ItemIds.Stone]);
        game.Take(1, ItemIds.Log);
        game.Take(-1, ItemIds.Stone);
        game.Ask<PlayerMsgPackGen.IngameLeave>(1);
        Assert.Equal((QuestProgress.Failure, QuestProgress.Raft), (game.Views[1].Progress, game.Views[2].Progress));
        Assert.Equal(IngameResult.Retire, game.ResultOf(1));
        Assert.Equal([1], game.Views[1].Result.player_list.Select(static player => player.userid)); // the others play on
        Assert.Equal([1], game.Settled.Select(player => player.userid));
        Assert.True(game.Views[2].RunsBots);
        Assert.Equal([ItemIds.Stone], game.Views[2].Inventories[-1].inventory.Select(item => item.itemid));
        Assert.Contains(game.Views[2].Items.Values, item => item.Item == ItemIds.Log);
        game.Wait(0.2);
        Assert.Equal(PlayerEscapeState.Ready, game.Views[2].Players[1].escape_state); // hidden
        Assert.False(game.Match.CanReturn(1));
        Assert.False(game.Match.IsOver);

        // When the last person goes, the match ends for good. Player 1 must not be settled a
        // second time.
        game.Ask<PlayerMsgPackGen.IngameLeave>(2);
        game.Wait(0.2);
        Assert.True(game.Match.IsOver);
        Assert.Equal([1, 2], game.Settled.Select(player => player.userid));
    }

    /// <summary>
    /// Player 1 hands in the most wood, 20 points against 10, but retires. The 50 points for the
    /// most wood then go to 2, who stayed.
    /// </summary>
    [Fact]
    public void TheBestIsOneOfThoseWhoStayed()
    {
        var game = new MatchGame(people: 3, bots: 1, psychopath: 3, rules: MatchRules.Default with { Length = 30 }, lying: [ItemIds.Log, ItemIds.Log, ItemIds.Log]);
        game.Take(1, ItemIds.Log, ItemIds.Log);
        game.Take(2, ItemIds.Log);
        foreach (int id in (int[])[1, 2]) game.Repair(id);
        game.Ask<PlayerMsgPackGen.IngameLeave>(1);
        game.Wait(30);
        // The first to be settled is the one who left. He keeps his 20 points, although the report
        // and the final list show him with 0.
        Assert.Equal(2 * 10, game.Settled[0].score);
        Assert.Equal([0, 10 + 50, 0], game.Report.drifter.Select(static player => player.score)); // the most wood, too
        Assert.Equal([0, 10 + 50, 0], game.Views[2].Result.player_list.Where(static player => player.userid != 3).Select(static player => player.score_list.Sum(static line => line.score)));
    }

    [Fact]
    public void ThoseWhoPlayOnHearThatSomebodyHasLeft()
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: 2);
        foreach (int id in (int[])[1, 2]) game.Ask<PlayerMsgPackGen.IngameLeave>(id);
        // Player 3 reads both texts. Player 2 reads just the first, since nobody is told of his
        // own leaving.
        Assert.Equal([MessageIds.SomebodyHasLeft, MessageIds.PsychopathHasLeft], game.Told(3));
        Assert.Equal([MessageIds.SomebodyHasLeft], game.Told(2));
        Assert.Equal(2, game.Last<PlayerMsgPackGen.ExceptionDisplayComment>().operation_userid); // by his name
    }

    /// <summary>
    /// With both drifters gone there is no crew left. The psychopath must read that it has left,
    /// not that it lies on the ground, and wins a few seconds later.
    /// </summary>
    [Fact]
    public void APsychopathWhoIsLeftAloneDoesNotLookForAFallenCrew()
    {
        var game = new MatchGame(people: 3, bots: 0, psychopath: 2);
        foreach (int id in (int[])[1, 3]) game.Ask<PlayerMsgPackGen.IngameLeave>(id);
        game.Wait(0.2);
        Assert.Equal([MessageIds.SomebodyHasLeft, MessageIds.SomebodyHasLeft, MessageIds.CrewHasLeft], game.Told(2));
        game.Wait(4);
        Assert.Equal(IngameResult.Win, game.ResultOf(2));
    }

    /// <summary>
    /// The crew is a single person, who finishes the raft and boards at once. Even then the match
    /// must not end in the same moment, but after about five seconds.
    /// </summary>
    [Fact]
    public void ACrewThatStandsAroundItsRaftSeesThatItIsReady()
    {
        var game = new MatchGame(people: 1, bots: 1, psychopath: -1, rules: Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        game.Board(1);
        Assert.False(game.Match.IsOver);
        game.Wait(5.2);
        Assert.True(game.Match.IsOver);
    }

    [Fact]
    public void WhoRetiresWhileHeLiesThereDoesNotDieLater()
    {
        // 99 seconds keep him from getting up alone, so that dying would be the next thing to
        // happen to him.
        var game = new MatchGame(people: 3, bots: 2, psychopath: 2, rules: MatchRules.Default with { AloneUpTime = 99 });
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(2, 1);
        game.Ask<PlayerMsgPackGen.IngameLeave>(1);
        game.Wait(MatchRules.Default.DownTime + 1);
        // The comparison is exact: neither lying on the ground nor death may be left in his state
        // beside Leave.
        Assert.Equal(PlayerStateMask.Leave, (PlayerStateMask)game.Views[3].Players[1].state);
    }

    /// <summary>
    /// The only person is cut off, early or late. He has about 60 seconds to return, after which
    /// the match is cancelled and nobody wins.
    /// </summary>
    [Theory]
    [InlineData(8)]
    [InlineData(295)]
    public void APsychopathWhoLeavesHasNotWon(int second)
    {
        var game = new MatchGame(psychopath: 1);
        game.Wait(second);
        game.Match.Leave(1);
        // In the late case 295 and 59 make 354 seconds, well beyond the usual 300, and the match
        // is still not over.
        game.Wait(59);
        Assert.False(game.Match.IsOver); // its clock waits, too
        game.Wait(2);
        Assert.True(game.Match.IsOver);
        Assert.Equal((IngameResult.Cancel, second), (game.Settled.Single().result, game.Settled.Single().leave_time));
    }

    [Fact]
    public void WhoIsCutOffWhileOthersPlayOnGetsHisResult()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        game.Wait(10);
        game.Match.Leave(2);
        // Second 301. The clock has run on because player 1 is still there, so the absent
        // psychopath wins by time.
        game.Wait(291);
        Assert.Equal([IngameResult.Lose, IngameResult.Win], game.Settled.Select(player => player.result));
    }

    [Fact]
    public void ThePsychopathDamagesTheRaftDownToItsLastFinishedQuarter()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, rules: MatchRules.Default with { RaftShare = 0.1f },
            lying: [ItemIds.Log, ItemIds.Log, ItemIds.Log, ItemIds.Axe]);
        game.Take(1, ItemIds.Log, ItemIds.Log, ItemIds.Log);
        game.Repair(1);
        Assert.Equal(30, game.View.RaftPoints);
        game.Swing(1, () => game.Ask<FacilityMsgPackGen.AttackFacility>(1)); // a drifter's blow goes astray
        Assert.Equal(30, game.View.RaftPoints);
        // The raft's goal in points. The 10 stands for the RaftShare of 0.1 above, and the two
        // must be changed together.
        int goal = FacilityContainer.instance.Get(game.Stage.Raft.Kind).needFacilityPoint / 10;
        game.Take(2, ItemIds.Axe);
        game.Walk(2, game.Stage.Raft.Position);
        game.MeetAt(game.PositionOf(2), 1);
        int health = game.Player(1).hp;
        // One swing reports two hits, on the raft and on the player beside it. Both must count.
        game.Swing(2, () =>
        {
            game.Ask<FacilityMsgPackGen.AttackFacility>(2); // whoever strikes beside the raft meets it, too
            game.HitPlayer(2, 1);
        }, wait: 1.1);
        Assert.True(game.Player(1).hp < health);
        // More blows than needed, so that the last one finds the raft at a quarter of its goal and
        // takes 0 points.
        for (int i = 0; i < 3; i++) game.Swing(2, () => game.Ask<FacilityMsgPackGen.AttackFacility>(2), wait: 1.1);
        Assert.Equal(goal / 4, game.View.RaftPoints);
        Assert.Equal(0, game.Last<FacilityMsgPackGen.DamageFacilityNotice>().damage);
        Assert.DoesNotContain(game.Sent, static sent => sent.Packet is FacilityMsgPackGen.RepairFacilityNotice { get_point: 0 });
        Assert.Contains(MessageIds.QuarterHolds, game.Told(2));
    }

    /// <summary>
    /// A finished raft cannot be damaged at all: it stays at 100 percent, and the psychopath is
    /// told why his blow did nothing.
    /// </summary>
    [Fact]
    public void ThePsychopathLearnsThatTheFinishedRaftHolds()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, rules: Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        game.Walk(2, game.Stage.Raft.Position);
        game.Wait(3); // he reads something else
        game.Swing(2, () => game.Ask<FacilityMsgPackGen.AttackFacility>(2));
        Assert.Equal((100, MessageIds.QuarterHolds), (game.View.RaftPercent, game.Told(2)[^1]));
    }

    /// <summary>On the beach, so many metres from the middle of the raft's ring.</summary>
    private static Vector3 BeforeRing(MatchGame game, float distance) =>
        Stage.Before(game.Stage.Raft.Position, game.Stage.Raft.Turn.Y, Limits.RaftRing + distance);
}
