/*
 * Drives matches whose clients load late, are cut off or come back, and checks what they were
 * told. Coming in takes a ChangeScene before the start; later it takes Match.Return and then a
 * first Move, and between those two the client is still building the match. MatchGame keeps the
 * packets with their receivers in Sent, a picture for each client in Views and the final outcomes
 * in Settled. Time passes through Wait and the helpers, so the order of Leave, Return, Move and
 * Wait is what decides a test.
 */
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>How clients join a match, leave it and return, and what each of them may know.</summary>
public sealed class ComingAndGoingTests
{
    [Fact]
    public void AMatchBeginsWhenAllHaveBuiltIt()
    {
        var game = new MatchGame(people: 2, bots: 3, isStarted: false);
        game.Ask<PlayerMsgPackGen.ChangeScene>(1);
        game.Move(1, Vector3.Zero);
        game.Wait(20);
        // One client is ready and 20 seconds have passed, yet only the start data and the answers
        // to ChangeScene have gone out. His Move has caused no packet of another type.
        Assert.Equal([typeof(IngameMsgPackGen.Start), typeof(PlayerMsgPackGen.ChangeSceneRes)], game.Sent.Select(sent => sent.Packet.GetType()).Distinct());

        game.Ask<PlayerMsgPackGen.ChangeScene>(2);
        game.Wait(0.1);
        Assert.All(game.Views.Values, view => Assert.Equal(300, view.RemainingTime));
        // Two people and three bots stand in five different places.
        Assert.Equal(5, game.View.Players.Values.Select(player => player.transform.pos).Distinct().Count());
    }

    [Fact]
    public void WhoLoadsTooLongComesInLater()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 1, isStarted: false);
        game.Ask<PlayerMsgPackGen.ChangeScene>(2);
        game.Wait(61);
        Assert.Equal((int)SvErr.RoomFailStartIngame, game.Last<IngameMsgPackGen.CancelNotice>().res.code);
        // Client 1 never sent ChangeScene, so the match began without him: his view has no time
        // yet, while client 2 has the full 300.
        Assert.Equal((-1, 300), (game.View.RemainingTime, game.Views[2].RemainingTime));
        Assert.Contains(game.Sent, sent => sent.Packet is IngameMsgPackGen.ChangeBotContorllerNotice && sent.To.SequenceEqual([2]));
        Assert.True(game.Match.CanReturn(1));

        game.Match.Return(1);
        game.Wait(1);
        game.Match.Leave(1); // before he is there
        game.Wait(300);
        // Coming back without a Move doesn't count as having played: client 1 is cancelled, while
        // client 2 has lost.
        Assert.Equal([(IngameResult.Cancel, 0), (IngameResult.Lose, 0)], game.Settled.Select(static player => (player.result, player.score)));
        Assert.Equal(IngameResult.Cancel, game.Last<IngameMsgPackGen.ResultNotice>().player_list.Single(static player => player.userid == 1).result); // he may read it
    }

    /// <summary>The match pays him nothing, and a blow at his body costs him nothing.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the host closes the game
    public void WhoNeverCameHadLeftAtTheBeginning(bool playsElsewhere)
    {
        var game = new MatchGame(people: 2, bots: 3, isStarted: false);
        game.Ask<PlayerMsgPackGen.ChangeScene>(2);
        game.Wait(100);
        if (playsElsewhere) game.Match.GiveUp(1);
        else game.Match.BreakOff();
        // His leave_time is 1, although 100 seconds had passed before the call that ended it for
        // him.
        Assert.Equal((1, IngameResult.Cancel, 1), (game.Settled[0].userid, game.Settled[0].result, game.Settled[0].leave_time));
    }

    [Fact]
    public void WhoIsCutOffAndBackBeforeTheStartPlaysLikeTheOthers()
    {
        var game = new MatchGame(people: 2, bots: 3, isStarted: false);
        game.Match.Leave(2);
        game.Wait(1);
        game.Match.Return(2);
        foreach (int id in (int[])[1, 2]) game.Ask<PlayerMsgPackGen.ChangeScene>(id);
        game.Wait(1);
        Assert.False(game.Is(2, PlayerState.Leave));
        game.Wait(300);
        // Had the early cut counted as leaving, client 2 would not end with the same result as
        // client 1.
        Assert.Equal([IngameResult.Lose, IngameResult.Lose], game.Settled.Select(static player => player.result));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-1)]
    public void OnlyWhoPlaysThePsychopathKnowsHisSkills(int psychopath)
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: psychopath);
        var starts = game.Views.Values.Select(view => view.Start).ToList();
        // The counts stand for clients 1, 2 and 3. Two skills go to client 2 if he is the
        // psychopath; if bot -1 is, they go to client 1, who runs the bots.
        Assert.Equal(psychopath == 2 ? [0, 2, 0] : [0, 0, 0], starts.Select(start => start.skill_list.count));
        Assert.Equal(psychopath == 2 ? [0, 0, 0] : [2, 0, 0], starts.Select(start => start.bot_skill_list.skill_data.count));
        Assert.Equal([true, false, false], starts.Select(start => start.is_bot_controller));
        Assert.All(game.Sent.Where(sent => sent.Packet is PlayerMsgPackGen.InventoryUpdateNotice), sent => Assert.Single(sent.To));
    }

    [Fact]
    public void OnlyWhoRunsTheBotsKnowsThePsychopath()
    {
        const int first = 1, psychopath = 2, third = 3;
        var game = new MatchGame(people: 3, bots: 2, psychopath: psychopath,
            rules: MatchRules.Default with { Skills = [(SkillIds.SecondSight, SkillIds.Disguise)] }, lying: [ItemIds.Knife]);
        int most = game.Views[psychopath].Players[psychopath].hpMax;
        Assert.True(most > 120);
        CheckKnowledge(true, true, false);

        game.Take(third, ItemIds.Knife);
        game.MeetAt(new(0, 0, 8), psychopath, third);
        game.Swing(third, () => game.HitPlayer(third, psychopath));
        int health = game.Player(psychopath).hp;
        // Client 3 is shown the health on a scale of 120, rounded up: 130 of 150 would appear as
        // 104. A number above 120 would give the psychopath away.
        Assert.Equal((int)MathF.Ceiling(health * 120f / most), game.Views[third].Players[psychopath].hp);
        Assert.DoesNotContain(Heard<PlayerMsgPackGen.RecvDamage>(third), static hit => hit.remain_hp > 120);

        // His skills don't give him away either.
        game.Wait(30);
        game.Ask<PlayerMsgPackGen.UseSkill>(psychopath, use => use.skill_uniqid = game.Views[psychopath].Start.skill_list.datas[0].skill_uniqid);
        game.Wait(0.2);
        Assert.True(game.Is(psychopath, PlayerState.SecondSight));
        Assert.Equal(0u, game.Views[third].Players[psychopath].state & (uint)PlayerStateMask.SecondSight);
        Assert.Empty(Heard<PlayerMsgPackGen.UseSkillNotice>(third));
        Assert.Empty(Heard<FieldMsgPackGen.EfficacyNotice>(third));

        // The client that takes over the bots knows the roles before it builds them.
        game.Match.Leave(first);
        // With clients 1 and 2 gone, client 3 is the one left to run the bots, so he has to learn
        // the roles now.
        game.Match.Leave(psychopath);
        CheckKnowledge(true, true, true);
        Assert.True(game.Sent.FindLastIndex(static sent => sent.Packet is IngameMsgPackGen.ChangeBotContorllerNotice) > game.Sent.FindIndex(sent =>
            sent.To.Contains(third) && sent.Packet is IngameMsgPackGen.StatusNotice status && status.player_list.Any(static player => player.type == PlayerType.Psychopath)));
        game.Match.Return(first);
        // Client 1 is back but no longer runs the bots, so his new view must not name the
        // psychopath.
        CheckKnowledge(false, true, true);

        // The values stand for clients 1, 2 and 3. Role and health limit must become known
        // together, since either alone would betray the other.
        void CheckKnowledge(params bool[] knows) => Assert.Equal(knows, game.Views.Values.Select(view =>
        {
            Assert.Equal(view.Players[psychopath].type == PlayerType.Psychopath, view.Players[psychopath].hpMax == most);
            return view.Players[psychopath].type == PlayerType.Psychopath;
        }));

        IEnumerable<T> Heard<T>(int id) => game.Sent.Where(sent => sent.To.Contains(id)).Select(static sent => sent.Packet).OfType<T>();
    }

    [Fact]
    public void ABystanderHearsTheSameWhoeverIsThePsychopath()
    {
        // Both matches have the same acts and differ in who the psychopath is. A packet to client
        // 3 with another owner, content or position in the order breaks the equality.
        Assert.Equal(Heard(1), Heard(2));

        static string Heard(int psychopath)
        {
            var game = new MatchGame(people: 3, bots: 2, psychopath: psychopath, lying: [ItemIds.Knife, ItemIds.Stone, ItemIds.Coconut],
                capsules: [CapsuleIds.Tailwind, CapsuleIds.Coral]);
            game.Take(1, ItemIds.Knife);
            game.Take(2, ItemIds.Stone, ItemIds.Coconut);
            foreach (int id in (int[])[1, 2])
            {
                game.Ask<PlayerMsgPackGen.UseCapsule>(id);
                game.Gather(id, GimmickIds.Palm);
                game.Use(id, game.Nearest(id, GimmickIds.Shelter), 0);
                game.Wait(3);
            }
            game.Match.Leave(2);
            game.Match.Return(2);
            game.Move(2, Vector3.Zero);
            game.Wait(3);
            // Client 3 goes and returns as well, so that what he is sent on coming back is
            // compared too.
            game.Match.Leave(3);
            game.Match.Return(3);
            game.Move(3, Vector3.Zero);
            game.Wait(3);
            return string.Join('\n', game.Sent.Where(static sent => sent.To.Contains(3)).Select(static sent => $"{sent.OwnerId} {sent.Packet}"));
        }
    }

    [Fact]
    public void WhoReturnsSeesWhatTheOthersSee()
    {
        var game = new MatchGame(people: 2, bots: 3, rules: MatchRules.Default with { RaftBonus = (80, 1, 0.25f, 99) }, lying: [ItemIds.Log, ItemIds.Axe]);
        game.Wait(30);
        game.Match.Leave(1);
        Assert.Equal((true, 4), (game.Views[2].RunsBots, game.Views[2].Moves.Length)); // all animals that are awake, too
        game.Take(2, ItemIds.Axe);
        game.Gather(2, GimmickIds.Palm);
        game.Match.Return(1);
        Assert.True(game.View.RemainingTime is > 200 and < 270);
        Assert.False(game.View.Start.is_bot_controller);

        // While his client builds the match, it goes on.
        game.Gather(2, GimmickIds.Tree);
        game.Wait(50);

        game.Move(1, game.PositionOf(1) + Vector3.UnitX);
        game.Wait(3);
        Assert.Equal(game.Views[2].ToString(), game.View.ToString());
        // Both hear of the bonus once, client 2 first. Client 1 was away or still building when it
        // was earned and is told afterwards.
        Assert.Equal([2, 1], game.Sent.Where(static sent => sent.Packet is FacilityMsgPackGen.FacilityBonusNotice).SelectMany(static sent => sent.To));
    }

    /// <summary>His client draws the gauge against the health that it hears first.</summary>
    [Fact]
    public void WhoReturnsSeesHowBadlyAnAnimalIsHurt()
    {
        var game = new MatchGame(people: 2, bots: 3);
        // Enemies maps ids to health, so the snake is found by its full 28 points. This must
        // happen before it is hurt.
        int snake = game.View.Enemies.First(static enemy => enemy.Value == 28).Key;
        game.Walk(1, game.Stage.Dens.First(static den => den.Enemy == EnemyIds.Snake).Position + new Vector3(0, 0, 1));
        game.Swing(1, direction: 180);
        game.Ask<PlayerMsgPackGen.AttackCharacter>(1, hit => hit.target_id = snake);
        int left = game.View.Enemies[snake];
        Assert.InRange(left, 1, 27);

        game.Match.Leave(2);
        game.Match.Return(2);
        // Without this, a den packet from before his return could satisfy the check below.
        game.Sent.Clear();
        game.Move(2, Vector3.Zero);
        game.Wait(3);
        // The den is announced with the full 28 and the view still ends at what is left, so the
        // lower number has to follow it.
        Assert.Contains(game.Sent, sent => sent.Packet is PlayerMsgPackGen.ActivateEnemyLocation den && den.enemy_info.datas[0] is { status.hp: 28 } info && info.uniqid == snake);
        Assert.Equal(left, game.Views[2].Enemies[snake]);
    }

    [Fact]
    public void WhoPlaysAloneMissesNothingWhileHeIsAway()
    {
        var game = new MatchGame(rules: EndingTests.Quick with { BotsWait = 0 }, lying: [ItemIds.Log], capsules: [CapsuleIds.Tailwind]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        game.Board(-1);
        game.Match.Leave(1);
        game.Wait(50);
        game.Match.Return(1);
        game.Move(1, game.PositionOf(1));
        game.Wait(0.2);
        Assert.False(game.Match.IsOver); // the raft has waited, and so has the wind at his back
        Assert.Equal(13000, game.View.Statuses[1].move_speed);
        var buff = game.Last<FieldMsgPackGen.EfficacyNotice>().reports.datas[0].efficacy.datas[0].buff.datas[0].buff;
        // A buff with at most 12 seconds left would have run out during the 50 seconds away if its
        // end had not been put off.
        Assert.InRange(buff.end_time - game.Now, 5, 12);
        game.Board(1);
        game.Wait(15);
        Assert.Equal(IngameResult.Win, game.ResultOf(1));
    }

    [Fact]
    public void WhoIsAwayCanBeHurtButNotBeforeHeSeesTheMatchAgain()
    {
        var game = new MatchGame(people: 2, bots: 3);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.Match.Leave(1);
        int health = Strike();
        game.Match.Return(1);
        // Return alone doesn't protect him: until his first Move he can be hurt as if he were
        // away.
        Assert.True(Strike() < health);
        health = game.Views[2].Players[1].hp;
        game.Move(1, Vector3.Zero);
        game.Match.Leave(1);
        game.Wait(2);
        game.Match.Return(1);
        Assert.False(IsSafe()); // his gold ring would be over before he sees it
        game.Move(1, Vector3.Zero);
        game.Wait(0.2);
        Assert.True(IsSafe());
        // Strike waits a second first, so this blow falls 1.2 seconds after his Move and still
        // costs him nothing.
        Assert.Equal(health, Strike());
        game.Wait(4);
        health = Strike();

        // He can't do that again and again.
        game.Match.Leave(1);
        game.Match.Return(1);
        game.Move(1, Vector3.Zero);
        // This blow also falls a second after his Move, but now it hurts: another return so soon
        // brings no new protection.
        Assert.True(Strike() < health);

        bool IsSafe() => (game.Views[1].Players[1].state & (uint)PlayerStateMask.InvincibleDamage) != 0;

        // Gives the health as client 2 sees it, because client 1 may be away and hear nothing of
        // the blow.
        int Strike()
        {
            game.Wait(1);
            game.Swing(2, () => game.HitPlayer(2, 1));
            return game.Views[2].Players[1].hp;
        }
    }

    [Fact]
    public void WhoReturnsTooLateStillLearnsHowItEnded()
    {
        var game = new MatchGame(people: 2, bots: 3, rules: EndingTests.Quick, lying: [ItemIds.Log]);
        game.Match.Leave(1);
        game.Wait(20);
        game.Match.Return(1);
        game.Take(2, ItemIds.Log);
        game.Repair(2);
        game.Move(1, Vector3.Zero);
        // The raft was repaired between his Return and this Move, which brings him up to date.
        Assert.Equal((QuestProgress.StandbyEscape, 100), (game.View.Progress, game.View.RaftPercent));

        game.Match.Leave(1);
        game.Match.Return(1);
        game.Board(2);
        game.Wait(16);
        Assert.True(game.Match.IsOver);
        // The match ended while he was still building, so he has no result until the Move below.
        // Once he has it, he can't return any more.
        Assert.Null(game.View.Result);
        game.Move(1, Vector3.Zero);
        Assert.Equal(IngameResult.Lose, game.ResultOf(1));
        Assert.False(game.Match.CanReturn(1));
    }
}
