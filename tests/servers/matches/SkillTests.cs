/*
 * Tries the skills of the psychopath, who is player 2 in most tests, and the capsules of the
 * players. Game fixes his skills, Wait lets them become ready, MeetAt and Walk bring the players
 * together, and Use asks for the first skill and returns the answer. Results are read from the
 * game's view and from Sent, which collects the packets of the whole match, so the tests look for
 * the last packet of a kind.
 */
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>What the psychopath can do, and capsules.</summary>
public sealed class SkillTests
{
    private static MatchGame Game(int skill, int other = 3) =>
        new(people: 2, bots: 3, psychopath: 2, rules: MatchRules.Default with { Skills = [(skill, other)] });

    /// <summary>
    /// Returns the newest answer of the match so far, or null if no use has been answered yet. The
    /// short wait lets the effect happen before the caller looks.
    /// </summary>
    private static PlayerMsgPackGen.UseSkillRes Use(MatchGame game)
    {
        int id = game.Views[2].Start.skill_list.datas[0].skill_uniqid;
        game.Ask<PlayerMsgPackGen.UseSkill>(2, use => use.skill_uniqid = id);
        var answer = game.Sent.Select(sent => sent.Packet).OfType<PlayerMsgPackGen.UseSkillRes>().LastOrDefault();
        game.Wait(0.2);
        return answer;
    }

    [Fact]
    public void TheReaperComesLateAndTakesOne()
    {
        var game = Game(SkillIds.Reaper);
        game.MeetAt(Vector3.Zero, 1, 2, -1);
        // Both victims are within reach, so it is the time alone that stands against the skill
        // here.
        Assert.Null(Use(game));
        game.Wait(220);
        game.Walk(1, new(9, 0, 0));
        game.Walk(-1, new(-9, 0, 0));
        // He stands 9 units from either of them, which is too far.
        Assert.Equal((int)SvErr.SkillUseOutRange, Use(game).res.code);

        game.Walk(2, new(8, 0, 0));
        // Use runs twice here, from left to right. The first call reaps player 1, who is 1 unit
        // away, and after the second the newest answer still shows no uses left.
        Assert.Equal((0, 0), (Use(game).res.code, Use(game).rest_use_count));
        Assert.True(game.Is(1, PlayerState.Dead));
        game.Walk(2, new(-8, 0, 0));
        Use(game);
        Assert.False(game.Is(-1, PlayerState.Dead));
    }

    [Fact]
    public void TheReaperSparesWhoHasJustComeBack()
    {
        var game = Game(SkillIds.Reaper);
        game.Wait(221);
        game.MeetAt(Vector3.Zero, 1, 2);
        game.Match.Leave(1);
        game.Wait(5);
        game.Match.Return(1);
        game.Move(1, Vector3.Zero);
        // Player 1 stands on the same spot as player 2, so the refusal comes from his return and
        // not from the distance.
        Assert.Equal((int)SvErr.SkillUseOutRange, Use(game).res.code);
        Assert.Equal(MessageIds.SafeForNow, game.Told(2)[^1]); // it isn't true that nobody is near
        game.Wait(4);
        Assert.Equal(0, Use(game).res.code);
        Assert.True(game.Is(1, PlayerState.Dead));
    }

    [Fact]
    public void ABotReapsNoPersonWhoHasNotBeenOnTheGroundYet()
    {
        var game = new MatchGame(people: 1, bots: 4, psychopath: -1, rules: MatchRules.Default with { ReaperReady = 10, ReaperLater = 0 });
        game.Wait(11);
        // The skill has been ready since second 10 and the two stand together. What is missing is
        // that the person has been brought down once.
        Assert.False(IsReaped());
        game.BringDown(-1, 1);
        game.Wait(25);
        Assert.True(IsReaped());

        bool IsReaped()
        {
            // They meet anew at each try, so that a miss cannot be due to the distance.
            game.MeetAt(new Vector3(0, 0, -9), 1, -1);
            // The bot's skills are all tried, because the test does not fix which of them is the
            // reaper.
            foreach (var skill in game.Views[1].Start.bot_skill_list.skill_data) game.Ask<PlayerMsgPackGen.UseSkill>(-1, use => use.skill_uniqid = skill.skill_uniqid);
            game.Wait(0.2);
            return game.Is(1, PlayerState.Dead);
        }
    }

    [Fact]
    public void ADisguiseLastsUntilABlowHasHit()
    {
        var game = Game(SkillIds.Disguise);
        game.Wait(45);
        game.MeetAt(Vector3.Zero, -1, 2);
        Use(game);
        Assert.Equal(("Player -1", -1), (game.Player(2).name, game.Player(2).disguise_userid));
        // The blow lands inside the swing, and wait: 0 hands control back at once, so the disguise
        // can still be seen right after the hit.
        game.Swing(2, () =>
        {
            game.Wait(0.2);
            game.HitPlayer(2, -1);
        }, wait: 0);
        Assert.True(game.Player(-1).hp < 120 && game.Is(2, PlayerState.Disguise)); // bots judge a blow by how he looks at that moment
        game.Wait(0.2);
        Assert.Equal(("Player 2", 0), (game.Player(2).name, game.Player(2).disguise_userid));
        Assert.False(game.Is(2, PlayerState.Disguise));
    }

    [Fact]
    public void AMineWaitsForOthers()
    {
        var game = Game(SkillIds.Mine);
        game.Wait(20);
        Use(game);
        // Takes the last key for the newest gimmick, so nothing else may be placed between the use
        // and this line.
        int mine = game.View.Gimmicks.Keys.Last();
        game.Wait(2);
        Assert.Contains(mine, game.View.Gimmicks.Keys); // its owner stands on it
        // Both people are told of the mine, but it is visible to its owner, player 2, and not to
        // player 1.
        Assert.Equal([(1, 0), (2, 1)], game.Sent.Where(static sent => sent.Packet is FieldMsgPackGen.GenerateGimmickNotice)
            .Select(static sent => (sent.To.Single(), (int)((FieldMsgPackGen.GenerateGimmickNotice)sent.Packet).is_visible)));
        game.Walk(-1, game.View.Gimmicks[mine].Position);
        // The mine takes 40 of the bot's 120.
        Assert.Equal(80, game.Player(-1).hp);
        Assert.DoesNotContain(mine, game.View.Gimmicks.Keys);
    }

    [Fact]
    public void AMineBlowsUpInTheMomentInWhichItHurts()
    {
        var game = Game(SkillIds.Mine);
        game.Wait(20);
        game.MeetAt(Vector3.Zero, 2);
        // The bot comes from 1.5 units away in steps of 0.3, so the loop below stops at the very
        // step that first hurts him. No time passes between that and the check for the mine.
        game.MeetAt(new(0, 0, -1.5f), -1);
        Use(game);
        int mine = game.View.Gimmicks.Keys.Last();
        while (game.Player(-1).hp == 120) game.Walk(-1, game.PositionOf(-1) + new Vector3(0, 0, 0.3f)); // he is right behind
        Assert.DoesNotContain(mine, game.View.Gimmicks.Keys);
    }

    [Fact]
    public void NobodyRestsInSmoke()
    {
        var game = Game(SkillIds.Smoke);
        game.Wait(25);
        Use(game);
        // He tries to use the smoke itself, the newest of its kind, and still does not come to
        // rest.
        game.Use(2, game.View.Gimmicks.Last(static gimmick => gimmick.Value.Kind == GimmickIds.Smoke).Key, 0);
        game.Wait(0.2);
        Assert.False(game.Is(2, PlayerState.Rest));
    }

    [Fact]
    public void WhoseMineGoesOffWhileHeIsComingBackLearnsThatHeHasHitSomebody()
    {
        var game = Game(SkillIds.Mine);
        game.Wait(20);
        Use(game);
        game.Match.Leave(2);
        game.Match.Return(2);
        game.Walk(-1, game.View.Gimmicks.Values.Last().Position);
        // He has returned but not moved yet, so the notice is held back. His first move completes
        // the return and brings it.
        Assert.DoesNotContain(game.Sent, static sent => sent.Packet is IngameMsgPackGen.GetScoreNotice);
        game.Move(2, game.View.Players[2].transform.pos);
        Assert.Equal([101], game.Last<IngameMsgPackGen.GetScoreNotice>().scoreids);
    }

    [Fact]
    public void SecondSightEndsAndTheLastBreathNeedsAFall()
    {
        var game = Game(SkillIds.SecondSight);
        game.Wait(30);
        Use(game);
        Assert.True(game.Is(2, PlayerState.SecondSight));
        game.Wait(8);
        Assert.False(game.Is(2, PlayerState.SecondSight));

        game = Game(SkillIds.LastBreath);
        game.Wait(120);
        // He is on his feet, so there is nothing to get up from and the use stays unanswered,
        // although the time has come.
        Assert.Null(Use(game));
        game.MeetAt(Vector3.Zero, 1, 2);
        game.BringDown(1, 2);
        Use(game);
        Assert.Equal((false, false), (game.Is(2, PlayerState.Weakness), game.Is(2, PlayerState.InvincibleDamage))); // up, but not safe
    }

    [Fact]
    public void WhoHasALastBreathLeftIsToldSo()
    {
        var game = Game(SkillIds.LastBreath);
        game.Wait(100);
        // The three falls go through the cases in turn: after 100 seconds the skill is not ready
        // yet, after 25 more it is, and after its use there is none left.
        Assert.Equal(MessageIds.GetsUpAlone, Fall());
        game.Wait(25);
        Assert.Equal(MessageIds.HasLastBreath, Fall());
        Use(game);
        Assert.Equal(MessageIds.StaysDown, Fall());

        int Fall()
        {
            game.MeetAt(Vector3.Zero, 1, 2);
            game.BringDown(1, 2);
            return game.Told(2)[^1];
        }
    }

    [Fact]
    public void ABravePsychopathAlsoStrikesTheRaftHarder()
    {
        var game = new MatchGame(people: 2, bots: 3, psychopath: 2, capsules: [CapsuleIds.Bravery, CapsuleIds.Bravery], lying: [ItemIds.Log, ItemIds.Log, ItemIds.Log]);
        game.Take(1, ItemIds.Log, ItemIds.Log, ItemIds.Log);
        game.Repair(1);
        game.Walk(2, game.Stage.Raft.Position);
        int plain = Strike();
        game.Ask<PlayerMsgPackGen.UseCapsule>(2);
        // Bravery makes a blow about half as strong again: a plain damage of 20 would have to
        // become 28 to 32.
        Assert.InRange(Strike(), plain * 1.4f, plain * 1.6f);

        int Strike()
        {
            game.Swing(2, () => game.Ask<FacilityMsgPackGen.AttackFacility>(2), wait: 1.1);
            return game.Last<FacilityMsgPackGen.DamageFacilityNotice>().damage;
        }
    }

    [Fact]
    public void CapsulesWorkOnce()
    {
        var game = new MatchGame(people: 3, bots: 2, capsules: [CapsuleIds.Tailwind, CapsuleIds.DeepPockets, CapsuleIds.Homing]);
        // Each player asks twice, and the counts below show that the second request brings neither
        // a notice nor an answer.
        for (int i = 0; i < 2; i++)
            for (int id = 1; id <= 3; id++) game.Ask<PlayerMsgPackGen.UseCapsule>(id);
        Assert.Equal(3, game.Sent.Count(sent => sent.Packet is PlayerMsgPackGen.UseCapsuleNotice));
        Assert.Equal([1, 2, 3], game.Sent.Where(sent => sent.Packet is PlayerMsgPackGen.UseCapsuleRes).Select(static sent => sent.To.Single())); // their buttons go out
        // Tailwind raises the speed of player 1 and leaves his slots alone. DeepPockets does the
        // reverse for player 2.
        Assert.Equal((13000, 4), (game.View.Statuses[1].move_speed, game.View.Statuses[1].inventory_slot));
        Assert.Equal((10000, 6), (game.View.Statuses[2].move_speed, game.View.Statuses[2].inventory_slot));
        Assert.True(game.Last<PlayerMsgPackGen.Warp>().pos.Length() > 10); // from the camp, somewhere else
        game.Wait(12.2);
        Assert.Equal(10000, game.View.Statuses[1].move_speed);
    }
}
