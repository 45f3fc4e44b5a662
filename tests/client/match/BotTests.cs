/*
 * Puts bots into a MatchWorld on flat ground, and at the end into whole matches in a GameWorld,
 * and checks what they decide. The constructor gives each BotTests test the same start: the player
 * at the origin and bot -1 three units along X. A test then raises hate, moves bodies or reports
 * states, lets time pass with Wait or Until, and reads the outcome from PlayerTaskBase, the bot's
 * state or the packets that reached the server. ReceivePackets hands out what has come since its
 * last call, so a bare call to it clears the slate. After Mind.Inactivate the test itself calls
 * the steps it wants.
 */
using BotState = Game.BotController.BotState;
using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace ClientTests.Match;

/// <summary>Bots on their own, on flat ground: whom they suspect, chase, flee and help.</summary>
public sealed partial class BotTests : IDisposable
{
    private readonly MatchWorld world = new();
    private readonly PlayerManager.PlayerInfo self, bot;

    public BotTests()
    {
        world.Players.SetBotManager(true);
        UserManager.instance.userInfo.level = 5; // the battles of new players are scripted
        self = world.Add(MatchWorld.Self, 0, 0);
        bot = world.Add(-1, 3, 0);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Holds the hate and suspicion per user id. Body, below, is the same bot as the argument that
    /// PlayerTaskBase takes for its questions and steps.
    /// </summary>
    private PlayerBehaviorBase Mind => bot.botCtrl.behavior;
    private BotPlayerObject Body => (BotPlayerObject)bot.chara;

    /// <summary>
    /// Ten calls bring the hate to 99 and no suspicion, so it takes the blow after them to tip the
    /// bot over. The suspicion is ended twice, first by a call and then by KeepDistance, and is
    /// renewed by another blow in between.
    /// </summary>
    [Fact]
    public void BlowsMakeAPsychopathInABotsEyesAndCallsAloneDoNot()
    {
        for (int i = 0; i < 10; i++) bot.botCtrl.AddBotHate(HateLevel.NameStamp, self.id, Vector3.Zero, false);
        Assert.Equal(99, Mind.GetPsychopathHate(self.id));
        Assert.False(Mind.IsPsychopathRegard(self.id));

        Assert.True(bot.botCtrl.AddBotHate(HateLevel.RecvAttackPlayer, self.id, self.chara._position, false)); // and it says his name
        Assert.True(Mind.IsPsychopathRegard(self.id));
        Assert.Equal(self.id, PlayerTaskBase.GetPsychopathInfo(Body).Id);
        Assert.Contains(world.Server.ReceivePackets(), packet => packet is PlayerMsgPackGen.UseStamp { bot_userid: -1 });
        // The same kind of call that drove the hate up to 99 above ends the suspicion here, so its
        // effect depends on what the bot already thinks of him.
        bot.botCtrl.AddBotHate(HateLevel.NameStamp, self.id, Vector3.Zero, false);
        Assert.False(Mind.IsPsychopathRegard(self.id)); // a call calms it down
        bot.botCtrl.AddBotHate(HateLevel.RecvAttackPlayer, self.id, self.chara._position, false);

        // Out of sight nobody sees anything.
        var other = world.Add(-2, 12, 0);
        // Twelve units lie between this bot and the player. The refusal shows twice: in the false
        // result and in the hate that stays at 0.
        Assert.False(other.botCtrl.AddBotHate(HateLevel.LookAttackPlayer, self.id, self.chara._position, false));
        Assert.Equal(0, other.botCtrl.behavior.GetPsychopathHate(self.id));

        // The blow before the other bot came has made him a suspect again, otherwise there would
        // be nothing for this call to end.
        bot.botCtrl.KeepDistance(self.id);
        Assert.False(Mind.IsPsychopathRegard(self.id));
    }

    /// <summary>
    /// The hate stays at 150 throughout, so the change from flight to battle comes from the second
    /// bot that appears beside the first.
    /// </summary>
    [Fact]
    public void ABotRunsFromDangerAndTurnsOnItInCompany()
    {
        Mind.AddBotHate(self.id, 150, false);
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.Escape, "the flight");
        Assert.False(PlayerTaskBase.IsBeginBattle(Body));
        MatchWorld.Wait(1);
        // The bot began at 3 with the danger at 0, so it must have gained more than 1.5 units on
        // the far side.
        Assert.True(bot.chara._position.X > 4.5f, "away from the danger");

        world.Add(-2, bot.chara._position.X, 2);
        Assert.True(PlayerTaskBase.IsBeginBattle(Body));
    }

    [Fact]
    public void NobodyIsSafeBehindTheBackOfABotThatChasesHim()
    {
        Mind.Inactivate(); // its tree would flee
        Mind.AddBotHate(self.id, 250, false);
        MatchWorld.Until(Strikes, "the first blow");
        // Puts the player 0.9 units behind the bot's back, close enough to be struck once it has
        // turned round.
        self.chara._position = bot.chara._position - bot.chara._forward * 0.9f;
        // Keeps attacking for half a second and ignores the results. A blow begun before the
        // player moved would otherwise pass for one struck at his new place.
        for (float end = Time.Now + 0.5f; Time.Now < end;) Strikes(); // that one was on its way
        MatchWorld.Until(Strikes, "a blow at who stands behind it");

        // Takes one attack step, lets 0.03 seconds pass and tells whether an attack has reached
        // the server since the last look. Each look empties the received packets, so no blow is
        // counted twice.
        bool Strikes()
        {
            PlayerTaskBase.PsychopathAttack(Body);
            MatchWorld.Wait(0.03f);
            return world.Server.ReceivePackets().Any(static packet => packet is PlayerMsgPackGen.AttackCharacter);
        }
    }

    [Fact]
    public void ABotLosesWhomItCannotSeeAndKnowsNobodyWhoStrikesUnseen()
    {
        var friend = world.Add(-2, 4, 1);
        Mind.AddBotHate(self.id, 150, false);
        Assert.Equal(self.id, PlayerTaskBase.GetPsychopathInfo(Body).Id);
        // Hiding leaves the hate at 150 and only takes him out of sight: the lookup then gives id
        // 0. That is why the suspicion is back at once when he shows himself below.
        Hide(true);
        Assert.Equal(0, PlayerTaskBase.GetPsychopathInfo(Body).Id);
        Assert.Equal(friend.id, PlayerTaskBase.GetNearUser(Body).Id);
        world.Players.AddHateToAttackerBot(self.id, bot.id, self.chara._position);
        // A blow from somebody unseen adds nothing to the 150, and the bot calls no name either.
        Assert.Equal(150, Mind.GetPsychopathHate(self.id));
        Assert.DoesNotContain(world.Server.ReceivePackets(), static packet => packet is PlayerMsgPackGen.UseStamp);
        Hide(false);
        Assert.Equal(self.id, PlayerTaskBase.GetPsychopathInfo(Body).Id);

        void Hide(bool isHidden)
        {
            // Overwrites the whole state, so showing him again clears every other flag too. The
            // character learns of it only through UpdatePlayerData.
            self.data.state = isHidden ? (uint)PlayerStateMask.Stealth : 0;
            self.chara.UpdatePlayerData(self.data, isInit: false);
        }
    }

    /// <summary>It turned away from the tree to which it had run, and ran to another one far away. Before a wide rock it explored on for ever.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.1f)]
    public void ABotLooksRoundWhereItHasExplored(float radius)
    {
        // The capsule's straight part is 1 long whatever the radius: 0.3 gives a height of 1.6,
        // and 1.1 gives 3.2.
        var thing = new SceneObject("thing").Add<CapsuleCollider>();
        (thing.Radius, thing.Height, thing.Transform.Position) = (radius, 1 + radius * 2, new Vector3(15, 0.5f, 0));
        MatchWorld.Wait(3); // until the bot's ground has been measured again
        Mind.Inactivate();
        // The goal is the axis of the capsule, a point where the bot can't stand. Exploring
        // therefore has to end near it instead of on it.
        Mind.UpdateExplorePos(new Vector3(15, 0, 0));
        MatchWorld.Until(() =>
        {
            PlayerTaskBase.Explore(Body);
            return !PlayerTaskBase.IsBeginExplore(Body);
        }, "the end of its way");
        // From its start at 3 the bot may stop up to 4 units short of the thing. An end below 11
        // would mean that it had turned away early.
        Assert.InRange(bot.chara._position.X, 11, 16);
    }

    /// <summary>It turned round ten metres away when the distiller beside its last tree was full.</summary>
    [Fact]
    public void ABotOnItsWayToTheNextTreeLeavesWhatAppearsAtTheLast()
    {
        Mind.Inactivate();
        // The water will appear at this same place, nine units from the bot, after
        // MaterialApproach has set it on its way.
        Mind.SetAttackPlacePos(new Vector3(12, 0, 0));
        PlayerTaskBase.MaterialApproach(Body);
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 1, itemid = ItemIds.Water, pos = new Vector3(12, 0, 0) });
        MatchWorld.Wait(1);
        Assert.False(PlayerTaskBase.IsBeginItemGet(Body));
    }

    /// <summary>Else a disguise would help against people only.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(150, true)]
    public void BotsTakeSomebodyInDisguiseForWhomHeLooksLike(int hateForTheOther, bool isSuspect)
    {
        var other = world.Add(12, 0, 20);
        Mind.Inactivate();
        // The two hates add up to 150 and one person gets all of it. With 0 for the other, the
        // player himself is hated but looks like somebody harmless, so he isn't suspected. With
        // 150 the other is hated, and the player is suspected in his place.
        Mind.AddBotHate(self.id, 150 - hateForTheOther, isLimited: false);
        Mind.AddBotHate(other.id, hateForTheOther, isLimited: false);
        (self.data.state, self.data.disguise_userid) = ((uint)PlayerStateMask.Disguise, other.id);
        MatchWorld.Wait(2.5f); // until the bot looks round again
        // The lookup must give the id of the disguised player, not the id under which the hate is
        // kept, and the bot must want to flee from him as well.
        Assert.Equal((isSuspect, isSuspect), (PlayerTaskBase.GetPsychopathInfo(Body).Id == self.id, PlayerTaskBase.IsBeginEscape(Body)));
    }

    /// <summary>
    /// Both bots are near when the blow falls. The one that is struck takes the full hate value and
    /// calls out, while the onlooker in the same place stays at 0.
    /// </summary>
    [Fact]
    public void SmokeHidesWhoStrikesOthersButNotFromWhomHeStrikes()
    {
        var onlooker = world.Add(-2, 4, 1);
        self.chara.SetInSmoke(true);
        world.Players.AddHateToAttackerBot(self.id, bot.id, self.chara._position);
        Assert.Equal((Rules.recvAttackPlayerHateValue, 0), (Mind.GetPsychopathHate(self.id), onlooker.botCtrl.behavior.GetPsychopathHate(self.id)));
        Assert.Contains(world.Server.ReceivePackets(), static packet => packet is PlayerMsgPackGen.UseStamp { bot_userid: -1 });
    }

    [Fact]
    public void WithTheSeaBehindItABotRunsAlongTheShore()
    {
        (bot.chara._position, self.chara._position) = (new Vector3(29, 0, 0), new Vector3(26, 0, 0));
        // Straight away from him is along +X, towards the sea. They start 3 units apart, so the
        // bot has to find another direction to get more than 5 away.
        Mind.AddBotHate(self.id, 199, false);
        MatchWorld.Until(() => Vector3.Distance(bot.chara._position, self.chara._position) > 5, "the flight");
    }

    [Fact]
    public void OfTwoBotsOnlyTheNearerRunsForAnItem()
    {
        // This bot is 1 unit from where the log will lie and the first one is 2 units from it. The
        // first must not even keep the log in its list.
        var nearer = world.Add(-2, 5, 1);
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 1, itemid = ItemIds.Log, pos = new Vector3(5, 0, 0) });
        MatchWorld.Until(() => nearer.botCtrl.botState == BotState.ItemGet, "the way to the item");
        Assert.Equal(0, Mind.fieldItemList.count);
    }

    [Theory]
    [InlineData(1, 50, false)]
    [InlineData(2, 50, false)]
    [InlineData(2, 3, true)] // too early to count
    [InlineData(5, 90, true)]
    public void OneBlowEndsTheFirstHuntInANewPlayersBattles(int level, int repaired, bool isStillHunting)
    {
        var enemy = world.Add(-2, 1, 0, type: PlayerType.Psychopath);
        UserManager.instance.userInfo.level = (short)level;
        world.Game.repairGaugeProgress = repaired;
        world.Hit(self, 8, DamageCauseType.Player, enemy.id);
        // The gauge counts at the moment of the blow. Raising it to 90 afterwards must not bring
        // back a hunt that the blow has ended, as in the cases with 50.
        world.Game.repairGaugeProgress = 90;
        Assert.Equal(isStillHunting, enemy.botCtrl.behavior.isPsychopathMode);
    }

    [Fact]
    public void NobodyAccusesTheDead()
    {
        bot.botCtrl.SendNameStamp(self.id);
        bot.botCtrl.SendNameStamp(self.id); // too soon after the first
        // This look also empties the received packets, so the last check sees only what is sent
        // after the death.
        Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>());
        world.Report(self, static data => data.state = (uint)PlayerStateMask.Dead);
        // Waits one second longer than the interval between stamps. A second call that had merely
        // been put off would have gone out by then.
        MatchWorld.Wait(Rules.sendStampIntervalTime + 1);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>());
    }

    [Fact]
    public void ABotGetsPastSomebodyWhoStandsInItsWay()
    {
        MatchWorld.Wait(0.5f);
        var place = bot.chara._position;
        // He stands 1 unit ahead on the straight line to a goal 4 units ahead. Past 2.5 the bot is
        // clearly beyond him.
        self.chara._position = place + new Vector3(0, 0, 1);
        MatchWorld.Until(() =>
        {
            bot.botCtrl.BotMove(place + new Vector3(0, 0, 4));
            return bot.chara._position.Z > place.Z + 2.5f;
        }, "the way round");
    }

    [Theory]
    [InlineData(1, 1, 2.4f)]
    [InlineData(1.2f, 2, 2.8f)]
    [InlineData(1.4f, 1, 2.8f)]
    public void ABotGetsPastSomebodyWhoStandsInAGap(float width, float x, float z)
    {
        foreach (int side in (int[])[-1, 1])
        {
            // Each wall is 30 long and its inner end lies half the gap's width from x = 3. For
            // width 1 the centres are at -12.5 and 18.5, which leaves 2.5 to 3.5 open. In depth
            // the walls reach from z = 2.5 to 3.5.
            var wall = new SceneObject("Wall").Add<BoxCollider>();
            (wall.Center, wall.Size) = (new Vector3(3 + side * (width / 2 + 15), 0.5f, 3), new Vector3(30, 1, 1));
        }
        // At z = 2.4 he stands just before the mouth of the gap, at 2.8 inside it.
        self.chara._position = new Vector3(3, 0, z);
        MatchWorld.Wait(1.5f); // until the bot has seen the walls
        // Set only after the wait, because the bot may have wandered meanwhile. From here it must
        // come in from the side.
        bot.chara._position = new Vector3(x, 0, 2.1f);
        float start = Time.Now;
        MatchWorld.Until(() =>
        {
            bot.botCtrl.BotMove(new Vector3(3, 0, 7));
            return bot.chara._position.Z > 5;
        }, "the way through");
        // Getting through isn't enough: a bot that pushes to and fro before the gap for more than
        // 4 seconds fails too.
        Assert.InRange(Time.Now - start, 0, 4);
    }

    /// <summary>
    /// The loop lasts ten seconds, far beyond the patience of 3, yet each step brings the goal
    /// nearer and so renews it. A new goal also starts afresh, even at the same distance of 1. Only
    /// the 4 seconds without progress use the patience up.
    /// </summary>
    [Fact]
    public void ABotGivesUpWhatItComesNoNearerTo()
    {
        var patience = new Patience(3);
        for (int left = 5; left > 0; left--)
        {
            Assert.True(patience.Lasts(1, left));
            MatchWorld.Wait(2);
        }
        Assert.True(patience.Lasts(2, 1));
        MatchWorld.Wait(4);
        Assert.False(patience.Lasts(2, 1));
    }

    /// <summary>
    /// Two blows are forgiven at level 2 but not at level 3 or 5, while at level 5 a single blow is
    /// still forgiven.
    /// </summary>
    [Theory]
    [InlineData(2, 2, true)] // they are kind to new players
    [InlineData(3, 2, false)]
    [InlineData(5, 2, false)]
    [InlineData(5, 1, true)] // a stray blow
    public void WhoeverIsDownIsHelpedUpUnlessHisBlowsAreRemembered(int level, int blows, bool isHelped)
    {
        UserManager.instance.userInfo.level = (short)level;
        for (int i = 0; i < blows; i++) bot.botCtrl.AddBotHate(HateLevel.RecvAttackPlayer, self.id, bot.chara._position, false);
        // The suspicion has to fade first, as the next line checks. A refusal after that comes
        // from the remembered blows, not from a suspicion that is still going on.
        MatchWorld.Wait(40);
        Assert.False(Mind.IsPsychopathRegard(self.id));
        Fall();
        Assert.Equal(isHelped, PlayerTaskBase.IsBeginRescue(Body));
    }

    /// <summary>One call counts while it shows, two count for some seconds more.</summary>
    [Fact]
    public void NobodyHelpsUpWhomTwoOthersHaveNamed()
    {
        var canvas = new SceneObject("Stamps");
        canvas.Add<Canvas>();
        var stamps = canvas.Add<StampScreenManager>();
        // The stamps have to be set up before any notice comes, since the bot's refusal depends on
        // the calls that are showing.
        var steps = stamps.Run(stamps.Initialize());
        MatchWorld.Until(() => steps.IsDone, "the stamps");
        Fall();
        Assert.True(PlayerTaskBase.IsBeginRescue(Body));
        // A single call stops the help at once but no longer after 4 seconds. Two calls from
        // different people still stop it after the same 4 seconds.
        Name(-2);
        Assert.False(PlayerTaskBase.IsBeginRescue(Body));
        MatchWorld.Wait(4);
        Assert.True(PlayerTaskBase.IsBeginRescue(Body));
        Name(-2);
        Name(-3);
        MatchWorld.Wait(4);
        Assert.False(PlayerTaskBase.IsBeginRescue(Body));

        // Plays the server's part: hands the game a notice that the caller has used a stamp on the
        // player. The notice is released only after the game has read it.
        void Name(int caller)
        {
            var notice = PlayerMsgPackGen.UseStampNotice.Get();
            (notice.userid, notice.stampid) = (caller, StampIds.HeyYou);
            notice.stamp_userid.Add(self.id);
            world.Game.RecvUseStampNotice(notice);
            notice.Release();
        }
    }

    /// <summary>Two who crawl to it take turns at being the nearest.</summary>
    [Fact]
    public void ABotStaysWithWhomItHelpsAndSaysSoOnce()
    {
        Mind.Inactivate(); // the test takes its steps
        var other = world.Add(12, 3, 5);
        world.Report(other, static data => data.state = (uint)PlayerStateMask.Weakness);
        Fall();
        world.Server.ReceivePackets();
        // Three steps of help. After each one the other is put 0.5 units from the bot, nearer than
        // the player, who lies 1 unit away. The bot must neither change over to him nor announce
        // its help again.
        for (int i = 0; i < 3; i++)
        {
            PlayerTaskBase.Rescue(Body);
            world.Report(bot, static data => data.state = (uint)PlayerStateMask.AccessWeakness);
            other.chara._position = bot.chara._position - Vector3.UnitX * 0.5f;
        }
        // Checks two things at once: three steps sent just one packet, and it names the player.
        Assert.Equal(self.id, Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.RecoverPlayerWeakness>()).userid);
    }

    /// <summary>Neither can stand where the other is. They ran in circles, and so the help broke off.</summary>
    [Fact]
    public void ABotAndTheOneItHelpsStayWhereTheyMeet()
    {
        var fallen = world.Add(-2, 8, 0);
        world.Report(fallen, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        MatchWorld.Until(() => Mind.rescueUserID == fallen.id, "the help");
        MatchWorld.Wait(0.5f);
        // Later places are measured against these first ones, not against the last look, so that a
        // slow drift over the two seconds adds up and shows.
        var (helper, helped) = (bot.chara._position, fallen.chara._position);
        for (int i = 0; i < 10; i++)
        {
            MatchWorld.Wait(0.2f);
            Assert.Equal(0, Vector3.Distance(helper, bot.chara._position), 0.1f);
            Assert.Equal(0, Vector3.Distance(helped, fallen.chara._position), 0.1f);
        }
    }

    /// <summary>Each time he got out of its reach, its help broke off.</summary>
    [Fact]
    public void ABotGoesOnHelpingAPlayerWhoCrawlsAway()
    {
        Fall();
        MatchWorld.Until(() => Mind.rescueUserID == self.id, "the help");
        world.Report(bot, static data => data.state = (uint)PlayerStateMask.AccessWeakness);
        // Drops the packet that began the help. A further one would mean that the help had broken
        // off and started again.
        world.Server.ReceivePackets();
        world.Walk(-1, 0, 3);
        // They were 1 unit apart at the start. The bot must have followed him to be within 2 after
        // his crawl.
        Assert.InRange(Vector3.Distance(bot.chara._position, self.chara._position), 0, 2);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.RecoverPlayerWeakness>());
    }

    /// <summary>It crawled on to the raft, and his help broke off.</summary>
    [Fact]
    public void AFallenBotLiesStillForWhoHelpsItAlsoIfItSuspectsHim()
    {
        AddRaft();
        Mind.AddBotHate(self.id, 150, isLimited: false);
        self.chara._position = bot.chara._position - Vector3.UnitZ * 2;
        world.Report(bot, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        // The player doesn't move and the distance was 2, so anything more shows that the bot has
        // begun to crawl.
        MatchWorld.Until(() => Away() > 2.1f, "the way to the raft");
        // Adds the flag to the state and keeps the weakness: the bot is still down, but somebody
        // is now helping it.
        world.Report(bot, static data => data.state |= (uint)PlayerStateMask.RecoverWeakness);
        MatchWorld.Wait(4);
        Assert.InRange(Away(), 2, 2.3f);

        float Away() => Vector3.Distance(self.chara._position, bot.chara._position);
    }

    /// <summary>It can't walk while it is stunned, but there is a way.</summary>
    [Fact]
    public void ABotThatWasCaughtInASnareStillTakesWhatLiesThere()
    {
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 1, itemid = ItemIds.Log, pos = new Vector3(5.5f, 0, 0) });
        // The stun comes right after the log appears. The bot must stay at 3 while it lasts, and
        // must not write the log off as out of reach because of it.
        world.Report(bot, static data => data.state = (uint)PlayerStateMask.Stun);
        MatchWorld.Wait(2);
        Assert.Equal(3, bot.chara._position.X, 0.1f);
        world.Report(bot, static data => data.state = 0);
        MatchWorld.Wait(3);
        Assert.Equal(5.5f, bot.chara._position.X, 1f);
    }

    /// <summary>The player of this client has been down for a moment, beside the bot.</summary>
    private void Fall()
    {
        world.Report(self, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        MatchWorld.Wait(4);
        // Comes after the wait, because the bot may have moved during those 4 seconds and the
        // player has to lie 1 unit from where it is now.
        self.chara._position = bot.chara._position + Vector3.UnitX;
    }

    /// <summary>
    /// The hit is all that changes between the two questions, so having the capsule is no reason to
    /// use it.
    /// </summary>
    [Fact]
    public void ABotKeepsFirstAidUntilItIsHurt()
    {
        bot.botCtrl.UpdateCapsuleNum(0, CapsuleIds.FirstAid, 1);
        Assert.False(bot.botCtrl.IsUseCapsuleSituation(0));
        world.Hit(bot, 8, DamageCauseType.Enemy, 0);
        Assert.True(bot.botCtrl.IsUseCapsuleSituation(0));
    }

    [Fact]
    public void ABotLaysATrapOnlyWhenItFlees()
    {
        bot.botCtrl.UpdateCapsuleNum(0, CapsuleIds.PowderKeg, 1);
        Assert.False(bot.botCtrl.IsUseCapsuleSituation(0));
        Mind.AddBotHate(self.id, 150, false);
        // Hate alone needn't change the answer at once; it comes with the flight, so the state is
        // checked as soon as the capsule may be used.
        MatchWorld.Until(() => bot.botCtrl.IsUseCapsuleSituation(0), "the flight");
        Assert.Equal(BotState.Escape, bot.botCtrl.botState);
    }
}

/// <summary>Bots in whole matches of the game against its own room server.</summary>
public sealed class BotMatchTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void BotsGatherAndRepairTheRaft()
    {
        MatchRunner.Enter(game, level: 5); // the battles of new players are scripted
        // Each state is struck off when some bot is seen in it, so different bots may supply them
        // and their order doesn't matter.
        var missing = new HashSet<BotState> { BotState.Explore, BotState.MaterialAttack, BotState.ItemGet, BotState.ReturnHome };
        GameWorld.Until(() =>
        {
            var bots = PlayerManager.instance.botControllerList.list;
            for (int i = 0; i < bots.count; i++) missing.Remove(bots.datas[i].value.botState);
            return missing.Count == 0 && InGameManager.instance.repairGaugeProgress > 0;
        }, "the first repair, and all that leads to it");
    }

    /// <summary>He is far from all others, who pass another chest on their way.</summary>
    [Fact]
    public void SomebodyComesToWhoCallsAtASeaChest()
    {
        game.Rooms.Rules = Servers.Matches.MatchRules.Default with { WalkSpeed = 99 }; // the player is there at once
        MatchRunner.Enter(game, level: 5); // the battles of new players are scripted
        GameWorld.Until(static () => !InGameManager.instance.isDirectionStartCountDown, "the battle");
        var self = PlayerManager.instance.selfPlayer.chara;
        var chest = GimmickManager.instance.All.list.Select(static pair => pair.value).Where(static gimmick => gimmick.gimmickContainerKey == GimmickIds.CrateForTwo)
            .MaxBy(gimmick => Vector3.Distance(gimmick.gimmickObject._position, self._position));
        var plate = chest.gimmickObject.GetAccessPoints()[0].transform.Position;
        foreach (var place in new[] { plate + Vector3.UnitZ * 2, plate }) // the server has to know that he is near
        {
            self._position = place;
            Wait(0.5f);
        }
        // Waits up to 60 seconds for the chest to go and repeats the call every 8, at 0, 8 and so
        // on to 56, which makes eight calls at most.
        for (int i = 0; i < 60 && GimmickManager.instance.IsExists(chest.id); i++)
        {
            if (i % 8 == 0) InGameTop.current.SendEvent(HudEvents.Stamp, StampContainer.instance.GetStampBaseId(StampType.Relief));
            Wait(1);
        }
        Assert.False(GimmickManager.instance.IsExists(chest.id));
    }

    private static void Wait(float seconds)
    {
        // Turns seconds into frames. A fraction of a frame counts as a whole one, so the wait is
        // never shorter than asked.
        for (int i = 0; i < seconds * Runtime.FramesPerSecond; i++) GameWorld.Frame();
    }
}
