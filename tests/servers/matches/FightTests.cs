/*
 * Stages fights in a MatchGame and checks who is hurt, who falls, who is helped up and who dies. A
 * test brings the fighters together with MeetAt or Walk, starts a blow or shot with Swing, and
 * reports the hits from within it, since a hit without a swing does not count. BringDown stands
 * for a whole fight until the victim lies on the ground. From there Wait decides: the first time
 * he gets up alone after about 20 seconds, otherwise he dies after about 30 unless somebody helps.
 * The players here start with 120 health and a bare fist takes 8, from which the expected numbers
 * follow.
 */
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>Blows, arrows, traps and enemies; falling, being helped up and dying.</summary>
public sealed class FightTests
{
    /// <summary>
    /// Weapon 0 means bare hands, and then nothing is laid out to take. The hit is reported twice
    /// in one swing and must count once: an axe leaves 120 - 18 = 102, not 84.
    /// </summary>
    [Theory]
    [InlineData(0, 8)]
    [InlineData(ItemIds.Knife, 14)]
    [InlineData(ItemIds.Axe, 18)]
    [InlineData(ItemIds.Machete, 20)]
    public void ABlowTakesWhatTheWeaponIsWorth(int weapon, int damage)
    {
        var game = new MatchGame(lying: weapon == 0 ? [] : [weapon]);
        if (weapon != 0) game.Take(1, weapon);
        game.MeetAt(Vector3.Zero, 1, -1);
        game.Swing(1, () =>
        {
            game.HitPlayer(1, -1);
            game.HitPlayer(1, -1); // the same blow
        });
        Assert.Equal(120 - damage, game.Player(-1).hp);
    }

    /// <summary>
    /// The limit holds for each pair of striker and victim, so the two strikers do not share it. Of
    /// five rounds, 0.6 seconds apart, the first, third and fifth blow of player 1 count, and two
    /// of the bot's. That makes 5 * 8 = 40 damage.
    /// </summary>
    [Fact]
    public void NobodyIsHurtByTheSamePlayerTwiceASecond()
    {
        var game = new MatchGame();
        game.MeetAt(Vector3.Zero, 1, -1, -2);
        for (int i = 0; i < 5; i++)
        {
            game.Swing(1, () => game.HitPlayer(1, -1), wait: 0.6);
            game.Swing(-2, () => game.HitPlayer(-2, -1), wait: 0);
        }
        Assert.Equal(120 - (3 + 2) * 8, game.Player(-1).hp); // bots hurt others less often
    }

    [Fact]
    public void OnlyABlowThatCanHaveHitCounts()
    {
        var game = new MatchGame();
        game.MeetAt(Vector3.Zero, 1, -1);
        game.HitPlayer(1, -1); // without a swing
        // Eight metres are out of reach. The swing that follows is a real one, so these hits fail
        // by their targets: one too far, the striker himself, and an id that nobody has.
        game.Walk(-1, new(8, 0, 0));
        game.Swing(1, () =>
        {
            game.HitPlayer(1, -1); // too far
            game.HitPlayer(1, 1);
            game.HitPlayer(1, 77);
        });
        Assert.All(game.View.Players.Values, player => Assert.Equal(player.hpMax, player.hp));
    }

    [Theory]
    [InlineData(0, -1, 120)]  // he looks at the palm
    [InlineData(0, 1, 120)]   // also the psychopath
    [InlineData(90, -1, 112)] // he has turned to the one beside him
    public void ABlowAtAPalmSparesWhoStandsBesideIt(float yaw, int psychopath, int health)
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: psychopath);
        var palm = game.View.Gimmicks[game.Nearest(1, GimmickIds.Palm)].Position;
        // One metre from the palm along the z axis. With a yaw of 0 he faces the palm, with 90 he
        // faces along the x axis.
        var place = palm - Vector3.UnitZ;
        game.MeetAt(place, 1, 2);
        // The other stands about 0.7 metres away and some 63 degrees to the side, near enough to
        // be hit whenever the blow is meant for him.
        game.Walk(2, place + new Vector3(0.6f, 0, 0.3f));
        game.Wait(1);
        // The yaw is reported with a move before the swing, so that the match knows which way he
        // is facing.
        game.Ask<PlayerMsgPackGen.Move>(1, move => (move.target.transform.pos, move.target.transform.rotation) = (place, yaw));
        game.Swing(1, () => game.HitPlayer(1, 2), direction: yaw);
        Assert.Equal(health, game.Player(2).hp);
    }

    /// <summary>His client reports hits from so far away.</summary>
    [Fact]
    public void AFightersSecondFistAlsoHitsWhoStandsBeforeAPalm()
    {
        var game = new MatchGame(people: 2, bots: 3, model: CharModelIds.Rusk);
        // The palm is 2.7 metres ahead and the victim 1.8, so he stands 0.9 metres before it. The
        // blow is his, and the palm behind must not save him.
        var place = game.View.Gimmicks[game.Nearest(1, GimmickIds.Palm)].Position - 2.7f * Vector3.UnitZ;
        game.MeetAt(place, 1, 2);
        game.Walk(2, place + 1.8f * Vector3.UnitZ);
        game.Wait(1);
        game.Swing(1, () => game.HitPlayer(1, 2), direction: 0);
        Assert.Equal(112, game.Player(2).hp);
    }

    /// <summary>
    /// Like a palm, an animal in front draws the blow to itself. The bee is put at 0.6 metres and
    /// the other player at 1.2 in the same line.
    /// </summary>
    [Fact]
    public void ABlowAtABeeSparesWhoStandsBehindIt()
    {
        var game = new MatchGame(people: 2, bots: 3);
        game.Wait(21);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.Walk(2, new(0, 0, 1.2f));
        // Each animal is moved by the client of one person. The mover is found through the views,
        // as the match expects the bee's moves from him.
        int bee = game.View.Enemies.First(static enemy => enemy.Value == 16).Key, mover = game.Views.Single(view => view.Value.Moves.Contains(bee)).Key;
        // The same goal is reported ten times, a second apart, because the bee needs time to get
        // there.
        for (int i = 0; i < 10; i++) // on its way from the hive
        {
            game.Ask<EnemyMsgPackGen.EnemyMove>(mover, static move => move.position_info.pos = move.position_info.aim_pos = new(0, 0, 0.6f), bee);
            game.Wait(1);
        }
        game.Swing(1, () => game.HitPlayer(1, 2));
        Assert.Equal(120, game.Player(2).hp);
    }

    /// <summary>
    /// A blow toward a palm normally spares whoever stands beside it. This is the exception: player
    /// 1 was struck at his work, so his blows at the striker count even when he faces the palm
    /// again.
    /// </summary>
    [Fact]
    public void WhoIsStruckAtHisWorkStrikesBack()
    {
        var game = new MatchGame(people: 2, bots: 3);
        int palm = game.Nearest(1, GimmickIds.Palm);
        var place = game.View.Gimmicks[palm].Position - Vector3.UnitZ;
        game.MeetAt(place, 1, 2);
        game.Walk(2, place + Vector3.UnitX);
        game.Swing(1, () => game.HitGimmick(1, palm));
        game.Swing(2, () => game.HitPlayer(2, 1), direction: -90);
        // Player 1 has turned to him, which takes 8 from 2. The next blow has no direction of its
        // own and takes 8 more, so 2 ends at 104 and 1 at 112.
        game.Swing(1, () => game.HitPlayer(1, 2), direction: 90);
        game.Swing(1, () => game.HitPlayer(1, 2)); // he looks at the palm, but has met him first
        Assert.Equal((112, 104), (game.Player(1).hp, game.Player(2).hp));
    }

    /// <summary>
    /// Two people fell a palm together, and their next blows may still be meant for it. Right after
    /// the fall they hurt nobody, while two seconds later both lose 8.
    /// </summary>
    [Theory]
    [InlineData(0, 120)]
    [InlineData(2, 112)] // after that he means who stands before him
    public void BlowsOfThoseWhoHaveJustFelledAPalmSpareEverybody(double later, int health)
    {
        var game = new MatchGame(people: 2, bots: 3);
        int palm = game.Nearest(1, GimmickIds.Palm);
        var place = game.View.Gimmicks[palm].Position - Vector3.UnitZ;
        game.MeetAt(place, 1, 2);
        game.Walk(2, place + Vector3.UnitZ * 0.6f); // on his way to the logs
        // Goes on until the palm is gone from the view, whatever number of blows it takes. Both
        // strike in each round, so both count as having felled it.
        while (game.View.Gimmicks.ContainsKey(palm))
        {
            game.Swing(2, () => game.HitGimmick(2, palm), wait: 0);
            game.Swing(1, () => game.HitGimmick(1, palm), wait: 0.6);
        }
        game.Wait(later);
        game.Ask<PlayerMsgPackGen.Move>(1, move => (move.target.transform.pos, move.target.transform.rotation) = (place, 0));
        game.Swing(2, () => game.HitPlayer(2, 1), wait: 0);
        game.Swing(1, () => game.HitPlayer(1, 2));
        Assert.Equal((health, health), (game.Player(1).hp, game.Player(2).hp));
    }

    /// <summary>
    /// The archer looks along the x axis at two bots nine metres away. A third stands nine metres
    /// to his right, where this arrow cannot have been.
    /// </summary>
    [Fact]
    public void AnArrowHitsOneTargetInItsWay()
    {
        var game = new MatchGame(lying: [ItemIds.Bow]);
        game.Take(1, ItemIds.Bow);
        game.Walk(1, new(-9, 0, 8)); // no tree stands in between
        game.MeetAt(new(0, 0, 8), -1, -2, -3);
        game.Walk(-3, new(-9, 0, -1));
        game.Swing(1, direction: 90);
        // A hit by an arrow has to name it, so its id is read from the notice that the shot has
        // caused.
        int arrow = game.Last<FieldMsgPackGen.GenerateBulletNotice>().info.uniqid;
        game.HitPlayer(1, -3, arrow); // it flew to the right
        // The first bot loses 15. The second stands on the same spot and stays at 120, because the
        // arrow is used up.
        game.HitPlayer(1, -1, arrow);
        game.HitPlayer(1, -2, arrow);
        Assert.Equal([105, 120, 120], new[] { -1, -2, -3 }.Select(id => game.Player(id).hp));
        var damage = game.Last<PlayerMsgPackGen.RecvDamage>();
        Assert.Equal((DamageCauseType.Arrow, arrow), (damage.cause_type, damage.cause_id));
    }

    /// <summary>There is a palm, and somebody may stand beside the archer's line of sight.</summary>
    [Theory]
    [InlineData(2, 30, 0, 0, 30)]
    [InlineData(4, 14, 0, 0, 14)]
    [InlineData(2.5f, 0, 4, -10, 0)]
    [InlineData(2.5f, 20, 1, 30, 30)]   // he stands before the palm
    [InlineData(2.5f, 0, 1, 12, 12)]
    [InlineData(1, 30, 1.4f, -10, 30)]  // and here beside the archer
    [InlineData(1.1f, 0, 0.7f, 25, 0)]  // a friend works at the same palm
    [InlineData(4, 5, 5, -20, -20)]     // nobody means a palm far off
    [InlineData(4, 0, 4, -17, 0)]       // unless he looks right at it
    [InlineData(2, 60, 0, 0, 0)]
    [InlineData(2, 60, 5, 20, 20)]
    [InlineData(2, 60, 5, 20, 0, 2)]    // who runs aims at nobody
    [InlineData(4, 20, 1, 10, 10, 2)]   // except at arm's length
    [InlineData(2, 30, 0, 0, 30, 2)]
    [InlineData(4, 30, 3, 0, 0, 2)]     // and at whom he looks right at
    public void AnArrowFliesToWhatTheArcherFaces(float palmAway, float palmAside, float otherAway, float otherAside, float flies, uint gait = 0)
    {
        // Away is a distance and aside an angle from the archer's line of sight, for the palm and
        // for the other player. The last number is the angle by which the arrow leaves that line.
        // In the first row the palm is 30 degrees aside, so the arrow flies at -90 + 30 = -60.
        var game = new MatchGame(people: 2, bots: 0, psychopath: 2, lying: [ItemIds.Bow]);
        game.Take(1, ItemIds.Bow);
        const float yaw = -90; // no other thing stands there
        // The place is counted back from the palm, so that the palm appears at the wanted angle
        // and distance when he looks along yaw.
        var place = game.View.Gimmicks[game.Nearest(1, GimmickIds.Palm)].Position - Way(palmAside) * palmAway;
        game.Walk(1, place);
        // A distance of 0 means that nobody is near, and the other player is sent far off.
        game.Walk(2, otherAway == 0 ? new(0, 0, -9) : place + Way(otherAside) * otherAway);
        // The gait is reported with the move, because whom a shot is meant for depends on whether
        // the archer runs.
        game.Ask<PlayerMsgPackGen.Move>(1, move => (move.target.transform.pos, move.state) = (place, gait));
        game.Swing(1, direction: yaw);
        Assert.Equal(flies, game.Last<FieldMsgPackGen.GenerateBulletNotice>().info.transform.rotation - yaw, 1f);

        static Vector3 Way(float aside)
        {
            // A direction of length 1 in which yaw 0 points along z and 90 along x. For -90
            // without any aside it gives (-1, 0, 0).
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw + aside));
            return new(sin, 0, cos);
        }
    }

    /// <summary>
    /// A running archer does not aim at people in general. Whoever has just struck him is an
    /// exception, and the arrow turns to that one.
    /// </summary>
    [Fact]
    public void AnArcherWhoRunsAimsAtWhoHasStruckHim()
    {
        var game = new MatchGame(people: 2, bots: 0, psychopath: 2, lying: [ItemIds.Bow]);
        game.Take(1, ItemIds.Bow);
        game.MeetAt(new(-9, 0, 8), 1, 2);
        game.Swing(2, () => game.HitPlayer(2, 1));
        // From (-9, 8) to (-5, 7) is 4 along x and -1 along z, a direction of about 104 degrees.
        // That is 14 away from where the archer looks.
        game.Walk(2, new(-5, 0, 7));
        game.Move(1, new(-9, 0, 8));
        game.Swing(1, direction: 90);
        Assert.Equal(104, game.Last<FieldMsgPackGen.GenerateBulletNotice>().info.transform.rotation, 1f);
    }

    /// <summary>
    /// A score for hitting the psychopath would give him away, so a mere blow may send none. The
    /// scores 3 and 4 come when he falls.
    /// </summary>
    [Fact]
    public void OnlyBringingHimDownTellsWhoThePsychopathIs()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.Swing(1, () => game.HitPlayer(1, 2));
        Assert.True(game.Player(2).hp < game.Player(2).hpMax);
        Assert.DoesNotContain(game.Sent, sent => sent.Packet is IngameMsgPackGen.GetScoreNotice);
        game.BringDown(1, 2);
        Assert.Equal([3, 4], game.Last<IngameMsgPackGen.GetScoreNotice>().scoreids);
    }

    /// <summary>
    /// Follows the psychopath through two falls to his death. Each step has its own text, and his
    /// death in time adds 20 seconds to the match for the crew.
    /// </summary>
    [Fact]
    public void TheWholeCrewLearnsThatThePsychopathIsDownOrDeadAndThenHasMoreTime()
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: 1);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(2, 1);
        Assert.Equal([2, 3], ToldOf(MessageIds.PsychopathIsDown));
        // Long enough for him to get up alone after his first fall. The second fall then ends in
        // death within the 31 seconds below.
        game.Wait(24.2);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(2, 1);
        game.Wait(31);
        Assert.Equal([2, 3], ToldOf(MessageIds.PsychopathIsDownAgain));
        Assert.Equal([1, 2, 3], ToldOf(MessageIds.PsychopathIsDeadInTime));
        // The usual end at 300 is past. Player 3 leaves and returns to get a fresh view, which
        // shows 18 seconds left, so the match now ends at 320.
        game.Wait(game.BeganAt + 302 - game.Now);
        game.Match.Leave(3);
        game.Match.Return(3);
        Assert.Equal(18, game.Views[3].RemainingTime);
        // Second 318, and then 321: one just before and one just after the later end.
        game.Wait(16);
        Assert.False(game.Match.IsOver);
        game.Wait(3);
        Assert.True(game.Match.IsOver);

        // He has won as a ghost, with fewer points than alive, but the same money.
        var ghost = game.Settled.Single(static player => player.userid == 1);
        // As a ghost he gets 100 and 4 * 50, which is 300 points. His money is still a tenth of
        // the 900 that he would have had alive, namely 90.
        Assert.Equal((IngameResult.Win, 100 + 4 * 50, (700 + 4 * 50) / 10), (ghost.result, ghost.score, ghost.money));

        int[] ToldOf(int text) => [.. new[] { 1, 2, 3 }.Where(id => game.Told(id).Contains(text))];
    }

    /// <summary>
    /// Player 2 brings him down first and he gets up again. His death follows from the blows of 3,
    /// yet both are credited with it.
    /// </summary>
    [Fact]
    public void AllWhoHaveStruckThePsychopathHaveDefeatedHimOnceHeIsDead()
    {
        var game = new MatchGame(people: 4, bots: 1, psychopath: 1);
        foreach (int drifter in (int[])[2, 3])
        {
            game.MeetAt(Vector3.Zero, 1, drifter);
            game.BringDown(drifter, 1);
            game.Wait(24.2);
        }
        // With the 24.2 seconds at the end of the loop this makes 32.2 since the second fall, more
        // than he can lie there.
        game.Wait(8);
        Assert.True(game.Is(1, PlayerState.Dead));
        game.Wait(300);
        Assert.Equal([2, 3], game.Settled.Where(static player => player.is_kill_psychopath != 0).Select(static player => player.userid));
    }

    [Fact]
    public void WhoFallsIsToldWhetherHeGetsUpAlone()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        game.MeetAt(Vector3.Zero, 1, 2);
        // The first round is a fall from which he gets up alone, the second one where nothing but
        // help can save him. After 11 seconds the first text changes, the second stays.
        foreach (var (text, later) in ((int, int)[])[(MessageIds.GetsUpAlone, MessageIds.GetsUpSoon), (MessageIds.NeedsHelp, MessageIds.NeedsHelp)])
        {
            game.BringDown(2, 1);
            Assert.Equal(text, game.Told(1)[^1]);
            game.Wait(11.2);
            Assert.Equal(later, game.Told(1)[^1]);
            // Clears the old texts, so that the one read after the return must have been sent
            // anew.
            game.Sent.Clear();
            game.Match.Leave(1);
            game.Match.Return(1);
            game.Move(1, Vector3.Zero);
            Assert.Equal(later, game.Told(1)[^1]); // so is who comes back meanwhile
            game.Wait(24.2);
        }
    }

    /// <summary>
    /// This is his first fall, from which he would get up alone in about 20 seconds. The finished
    /// raft leaves within 15, so promising him that would be wrong, and he is told to seek help.
    /// </summary>
    [Fact]
    public void WhoFallsShortlyBeforeTheRaftSailsIsToldThatHeNeedsHelp()
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: 2, rules: EndingTests.Quick, lying: [ItemIds.Log]);
        game.Take(1, ItemIds.Log);
        game.Repair(1);
        game.MeetAt(game.Stage.Raft.Position, 1, 2, 3);
        game.Board(1);
        game.BringDown(2, 3);
        Assert.Equal(MessageIds.NeedsHelp, game.Told(3)[^1]);
    }

    /// <summary>
    /// The striker must not learn from the text whom he has hit. Psychopath and drifter give the
    /// same one, and a second blow does not repeat it.
    /// </summary>
    [Fact]
    public void WhoStrikesFirstReadsItWhateverRoleTheOtherHas()
    {
        var game = new MatchGame(people: 3, bots: 2, psychopath: 2);
        foreach (int victim in new[] { 2, 3 })
        {
            game.Sent.Clear();
            game.MeetAt(Vector3.Zero, 1, victim);
            for (int i = 0; i < 2; i++) game.Swing(1, () => game.HitPlayer(1, victim));
            Assert.Equal([MessageIds.HasHitSomebody], game.Told(1));
            game.Wait(10);
        }
    }

    /// <summary>
    /// Takes a bot through three falls: the first ends by help, the second by getting up alone, the
    /// third in death. Being helped up does not use up his one chance to get up alone.
    /// </summary>
    [Fact]
    public void WhoHasFallenIsHelpedUpOrGetsUpAloneOnce()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        game.MeetAt(Vector3.Zero, 1, 2, -1);
        game.BringDown(2, -1);
        Assert.True(game.Is(-1, PlayerState.Weakness));

        game.Rescue(1, -1, PlayerRecoverWeaknessState.Begin);
        // Letting go after 1.5 seconds breaks off the help. The three seconds that follow show
        // that it does not go on without the helper.
        game.Wait(1.5);
        game.Rescue(1, -1, PlayerRecoverWeaknessState.End);
        game.Wait(3);
        Assert.True(game.Is(-1, PlayerState.Weakness));
        game.Rescue(1, -1, PlayerRecoverWeaknessState.Begin);
        game.Wait(1.5);
        game.Rescue(1, -1, PlayerRecoverWeaknessState.Begin); // repeated, the time runs on
        // 1.5 and 1.2 make 2.7 seconds since the first press. Letting go now no longer breaks it
        // off, and a repeated press must not have started the time again.
        game.Wait(1.2);
        game.Rescue(1, -1, PlayerRecoverWeaknessState.End); // the ring looks full
        game.Wait(0.2);
        Assert.False(game.Is(-1, PlayerState.Weakness));
        // He gets up with half of his 120.
        Assert.Equal(60, game.Player(-1).hp);
        game.Swing(-1, () => game.HitPlayer(-1, 1)); // he had the button held when he got up
        Assert.Equal(120, game.Player(1).hp);

        game.BringDown(2, -1);
        game.Wait(20.2);
        Assert.Equal((false, true), (game.Is(-1, PlayerState.Weakness), game.Is(-1, PlayerState.InvincibleDamage))); // alone
        // Whoever gets up alone cannot be hurt for a moment. His health stays at 60, and the
        // striker reads why.
        game.Swing(2, () => game.HitPlayer(2, -1));
        Assert.Equal((60, MessageIds.SafeForNow), (game.Player(-1).hp, game.Told(2)[^1]));
        game.Wait(4);
        game.BringDown(2, -1);
        // The lone chance is spent, so he stays down: alive after 28.5 seconds, dead after 29.5.
        game.Wait(28.5);
        Assert.False(game.Is(-1, PlayerState.Dead));
        game.Wait(1);
        Assert.True(game.Is(-1, PlayerState.Dead));
    }

    /// <summary>
    /// Two friends help at the same time and both earn the score, even if he gets up alone just
    /// before they finish. A helper who struck him down himself gets nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 4, new[] { 2, 3 })]
    [InlineData(16.5, 4, new[] { 2, 3 })] // he gets up alone just before they are done
    [InlineData(0, 2, new[] { 3 })] // nobody earns points by striking a mate down first
    public void AllWhoHelpSomebodyUpTogetherHaveRescuedHim(float liesAlone, int striker, int[] rescuers)
    {
        const int rescued = 2; // in the table of scores
        var game = new MatchGame(people: 4, bots: 1, psychopath: 4);
        game.MeetAt(Vector3.Zero, 1, 2, 3, 4);
        game.BringDown(striker, 1);
        game.Wait(liesAlone);
        game.Rescue(2, 1, PlayerRecoverWeaknessState.Begin);
        game.Wait(2);
        // Player 3 joins two seconds late. The fallen one is up 1.2 seconds later, so the time
        // counts from the first helper, and 3 earns the score in full.
        game.Rescue(3, 1, PlayerRecoverWeaknessState.Begin);
        game.Rescue(4, 1, PlayerRecoverWeaknessState.Begin); // the psychopath is no friend
        game.Wait(1.2);
        Assert.False(game.Is(1, PlayerState.Weakness));
        var told = game.Sent.Where(static sent => sent.Packet is IngameMsgPackGen.GetScoreNotice notice && notice.scoreids.Contains(rescued));
        Assert.Equal(rescuers, told.SelectMany(static sent => sent.To));
        // Once he is up, no helper may be left in the state of helping, not even the psychopath
        // who tried.
        Assert.DoesNotContain(new[] { 2, 3, 4 }, id => game.Is(id, PlayerState.AccessWeakness));
    }

    /// <summary>
    /// The psychopath has struck him once, but a mate brings him down. Just the score for the hit,
    /// 101, may be given, not the one for bringing him down.
    /// </summary>
    [Fact]
    public void WhomAMateStrikesDownThePsychopathHasNotBroughtDown()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2);
        game.MeetAt(Vector3.Zero, -1, 1, 2);
        game.Swing(2, () => game.HitPlayer(2, 1));
        game.BringDown(-1, 1);
        Assert.Equal([101], game.Sent.Select(static sent => sent.Packet).OfType<IngameMsgPackGen.GetScoreNotice>().SelectMany(static notice => notice.scoreids)); // only hit
    }

    [Fact]
    public void TheDeadLeaveTheirThingsAndDoNothingMore()
    {
        // 99 seconds keep him from getting up alone, so that his first fall already leads to his
        // death.
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, rules: MatchRules.Default with { AloneUpTime = 99 }, lying: [ItemIds.Log, ItemIds.Axe]);
        game.Take(1, ItemIds.Log, ItemIds.Axe);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(2, 1);
        game.Wait(31);
        Assert.True(game.Is(1, PlayerState.Dead));
        Assert.Empty(game.Items(1));
        Assert.Equal([101, 102, 103], game.Sent.Select(static sent => sent.Packet).OfType<IngameMsgPackGen.GetScoreNotice>()
            .SelectMany(static notice => notice.scoreids)); // hit, brought down, defeated
        // What he carried lies within a metre of where he died, at the middle of the island's
        // coordinates.
        Assert.Equal([ItemIds.Log, ItemIds.Axe], game.View.Items.Values.Where(item => item.Position.Length() < 1).Select(item => item.Item));

        int log = game.View.Items.First(item => item.Value.Item == ItemIds.Log).Key;
        var before = game.PositionOf(1);
        // The dead man tries to take the log, to walk and to strike. The match must ignore all
        // three, so the log, his place and the other's health stay as they were.
        game.Get(1, log);
        game.Move(1, before + Vector3.UnitX);
        game.Swing(1, () => game.HitPlayer(1, 2));
        Assert.Contains(log, game.View.Items.Keys);
        Assert.Equal(before, game.PositionOf(1));
        Assert.Equal(game.Player(2).hpMax, game.Player(2).hp);
    }

    /// <summary>
    /// A metre beside the snare nothing happens. The leap from one side to the other never stops on
    /// it, so the way between the two places must be checked as well.
    /// </summary>
    [Fact]
    public void ASnareHoldsWhoStepsIntoIt()
    {
        var game = new MatchGame();
        int snare = game.Nearest(1, GimmickIds.Snare);
        var place = game.View.Gimmicks[snare].Position;
        game.Walk(1, place - Vector3.UnitX);
        Assert.Contains(snare, game.View.Gimmicks.Keys);
        game.Wait(1);
        game.Move(1, place + Vector3.UnitX); // in one leap, because his line has hung
        game.Wait(0.2);
        // The snare takes 15 and is used up. It holds him for less than the three seconds waited
        // below.
        Assert.Equal(105, game.Player(1).hp);
        Assert.True(game.Is(1, PlayerState.Stun));
        Assert.DoesNotContain(snare, game.View.Gimmicks.Keys);
        game.Wait(3);
        Assert.False(game.Is(1, PlayerState.Stun));
    }

    /// <summary>
    /// Each person gets the capsule at his place in the list: 1 has the shield, 2 the keg.
    /// </summary>
    [Fact]
    public void AKegTakesAllWhoStandAroundAndAShieldTakesOneBlow()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: -3, capsules: [CapsuleIds.Coral, CapsuleIds.PowderKeg]);
        game.MeetAt(Vector3.Zero, 1, -1);
        game.Walk(2, new(1.5f, 0, 0)); // who touches the keg sets it off
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        game.Wait(0.2);
        // The shield must not be shown as being invincible, and it must still be there before the
        // keg goes off.
        Assert.Equal((false, false), (IsShieldGone(), game.Is(1, PlayerState.InvincibleDamage))); // it stops one blow, not all

        game.Ask<PlayerMsgPackGen.UseCapsule>(2);
        game.Walk(2, new(9, 0, 0));
        game.Wait(3);
        // The shield takes the blow for 1, and 2 has walked out of reach. The bot beside 1 has no
        // shield and loses 60.
        Assert.Equal([120, 120, 60], new[] { 1, 2, -1 }.Select(id => game.Player(id).hp));
        Assert.True(IsShieldGone());

        // Looks through every effect that was sent for the removal of the shield.
        bool IsShieldGone() => game.Sent.Select(static sent => sent.Packet).OfType<FieldMsgPackGen.EfficacyNotice>()
            .SelectMany(static notice => notice.reports).SelectMany(static report => report.efficacy).SelectMany(static step => step.buff_rm)
            .Any(static removal => removal.buffid == BuffIds.Shielded);
    }

    /// <summary>
    /// Whoever opens the false treasure with his fist loses 15. An arrow destroys it just as well
    /// but leaves the archer unhurt.
    /// </summary>
    [Theory]
    [InlineData(0, 15)]
    [InlineData(ItemIds.Bow, 0)]
    public void AFalseTreasureTakesWhoStrikesItByHand(int weapon, int wound)
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: -3, capsules: [CapsuleIds.FalseTreasure, 0], lying: weapon == 0 ? [] : [weapon]);
        if (weapon != 0) game.Take(2, weapon);
        game.MeetAt(Vector3.Zero, 1);
        game.Walk(2, new(1.4f, 0, 0));
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        game.Wait(2);
        int treasure = game.View.Gimmicks.Last(gimmick => gimmick.Value.Kind == GimmickIds.FalseTreasure).Key;
        // With the bow the swing first sends an arrow, whose id the hit must carry. With bare
        // hands the id is 0.
        game.Swing(2, () => game.HitGimmick(2, treasure, weapon == 0 ? 0 : game.Last<FieldMsgPackGen.GenerateBulletNotice>().info.uniqid), direction: -90);
        Assert.DoesNotContain(treasure, game.View.Gimmicks.Keys);
        Assert.Equal((120, 120 - wound), (game.Player(1).hp, game.Player(2).hp));
    }

    /// <summary>
    /// After 21 seconds four of the eight animals are awake, and their moves are shared out among
    /// the people's clients.
    /// </summary>
    [Fact]
    public void AnimalsWakeBiteAndLeaveOff()
    {
        var game = new MatchGame(people: 2, bots: 3);
        game.Wait(21);
        Assert.Equal(8, game.View.Enemies.Count);
        Assert.Equal(4, game.Views.Values.Sum(view => view.Moves.Length)); // two hives and two burrows are awake

        int bee = game.View.Enemies.First(enemy => enemy.Value == 16).Key;
        int mover = game.Views.Single(view => view.Value.Moves.Contains(bee)).Key;
        game.Ask<EnemyMsgPackGen.EnemyMove>(mover, move => move.position_info.pos = move.position_info.aim_pos = game.PositionOf(1), bee);
        Assert.Equal([1, 2], game.Sent.Last(sent => sent.Packet is EnemyMsgPackGen.EnemyMoveNotice).To); // its tree waits for this
        for (int i = 0; i < 60; i++)
        {
            // 3 - mover is the other of the two people, 1 for 2 and 2 for 1. His report on a bee
            // that he does not move must be ignored.
            game.Ask<EnemyMsgPackGen.EnemyHitAttack>(3 - mover, bite => (bite.target_id, bite.is_player) = (1, true), bee); // not his bee
            game.Ask<EnemyMsgPackGen.EnemyHitAttack>(mover, bite => (bite.target_id, bite.is_player) = (1, true), bee);
            game.Wait(1);
        }
        // 60 bites are reported, one each second, and they take no more than 60 health altogether.
        // An animal does not bite anyone to death here.
        Assert.Equal(60, game.Player(1).hp);
    }

    /// <summary>
    /// When a player is hit, the arrow is given as the cause. For an animal it must be the archer
    /// himself, or it could not tell whom to turn on.
    /// </summary>
    [Fact]
    public void AnAnimalLearnsWhoHasShotIt()
    {
        var game = new MatchGame(lying: [ItemIds.Bow]);
        game.Take(1, ItemIds.Bow);
        int snake = game.View.Enemies.First(static enemy => enemy.Value == 28).Key;
        // He stands one metre from the den along z and shoots at 180 degrees, straight back at the
        // snake.
        game.Walk(1, game.Stage.Dens.First(static den => den.Enemy == EnemyIds.Snake).Position + new Vector3(0, 0, 1));
        game.Swing(1, direction: 180);
        int arrow = game.Last<FieldMsgPackGen.GenerateBulletNotice>().info.uniqid;
        game.Ask<PlayerMsgPackGen.AttackCharacter>(1, hit => (hit.target_id, hit.bullet_uniqid) = (snake, arrow));
        var damage = game.Last<EnemyMsgPackGen.EnemyRecvDamage>();
        Assert.Equal((DamageCauseType.Player, 1), (damage.cause_type, damage.cause_id));
    }

    [Fact]
    public void AShieldKeepsOutTheVenomOfASnake()
    {
        var game = new MatchGame(capsules: [CapsuleIds.Coral]);
        game.Wait(181);
        int snake = game.View.Enemies.First(static enemy => enemy.Value == 28).Key;
        game.Walk(1, game.Stage.Dens.First(static den => den.Enemy == EnemyIds.Snake).Position);
        game.Ask<PlayerMsgPackGen.UseCapsule>(1);
        // The two calls run in this order. The shield stops the first bite and is gone, so the
        // second one poisons him.
        Assert.Equal([false, true], new[] { Bite(), Bite() });

        bool Bite()
        {
            // The pause keeps the two bites apart, so that the second is not taken for part of the
            // first.
            game.Wait(3);
            game.Ask<EnemyMsgPackGen.EnemyHitAttack>(1, static bite => (bite.target_id, bite.is_player) = (1, true), snake);
            game.Wait(0.2);
            return game.Is(1, PlayerState.Poison);
        }
    }
}
