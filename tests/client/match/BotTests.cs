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
        self.struckAt = float.PositiveInfinity; // bots that suspect him have no time to calm down
        bot = world.Add(-1, 3, 0);
    }

    public void Dispose() => world.Dispose();

    private PlayerBehaviorBase Mind => bot.botCtrl.behavior;
    private BotPlayerObject Body => (BotPlayerObject)bot.chara;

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

        // Out of sight nobody sees anything; smoke hides as well.
        var other = world.Add(-2, 12, 0);
        Assert.False(other.botCtrl.AddBotHate(HateLevel.LookAttackPlayer, self.id, self.chara._position, false));
        Assert.Equal(0, other.botCtrl.behavior.GetPsychopathHate(self.id));

        bot.botCtrl.KeepDistance(self.id);
        Assert.False(Mind.IsPsychopathRegard(self.id));
    }

    [Fact]
    public void ABotRunsFromDangerAndTurnsOnItInCompany()
    {
        Mind.AddBotHate(self.id, 150, false);
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.Escape, "the flight");
        Assert.False(PlayerTaskBase.IsBeginBattle(Body));
        MatchWorld.Wait(1);
        Assert.True(bot.chara._position.X > 4.5f, "away from the danger");

        world.Add(-2, bot.chara._position.X, 2);
        Assert.True(PlayerTaskBase.IsBeginBattle(Body));
    }

    [Fact]
    public void ABotInAFightFacesWhomItStrikesAndFollowsAtOnce()
    {
        world.Add(-2, 3, 3); // alone it would flee
        Mind.AddBotHate(self.id, 199, false);
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.Battle && Way().Length() < 1, "the fight");
        MatchWorld.Wait(0.5f);
        for (int i = 0; i < 5; i++)
        {
            MatchWorld.Wait(0.3f);
            Assert.InRange(Vector3.Dot(bot.chara._forward, Vectors.Normalize(Way())), 0.9f, 1.1f);
        }
        self.chara._position = new Vector3(0, 0, -4);
        MatchWorld.Wait(0.7f);
        Assert.InRange(Vector3.Distance(bot.botCtrl.agent.Destination, self.chara._position), 0, 0.5f);

        Vector3 Way() => (self.chara._position - bot.chara._position) with { Y = 0 };
    }

    [Fact]
    public void BotsThatFightOnePlayerStandRoundHimAndNotInsideOneAnother()
    {
        var other = world.Add(-2, 3.5f, 0.1f);
        foreach (var fighter in new[] { bot, other }) fighter.botCtrl.behavior.AddBotHate(self.id, 199, false);
        MatchWorld.Until(() => Distance(bot, self) < 1 && Distance(other, self) < 1, "the fight");
        MatchWorld.Wait(2);
        Assert.InRange(Distance(bot, other), 0.8f, 2);
        Assert.InRange(Distance(bot, self), 0.7f, 1.1f);
        Assert.InRange(Distance(other, self), 0.7f, 1.1f);

        static float Distance(PlayerManager.PlayerInfo one, PlayerManager.PlayerInfo two) => Vector3.Distance(one.chara._position, two.chara._position);
    }

    [Fact]
    public void ABotLosesWhomItCannotSeeAndKnowsNobodyWhoStrikesUnseen()
    {
        var friend = world.Add(-2, 4, 1);
        Mind.AddBotHate(self.id, 150, false);
        Assert.Equal(self.id, PlayerTaskBase.GetPsychopathInfo(Body).Id);
        Hide(true);
        Assert.Equal(0, PlayerTaskBase.GetPsychopathInfo(Body).Id);
        Assert.Equal(friend.id, PlayerTaskBase.GetNearUser(Body).Id);
        world.Players.AddHateToAttackerBot(self.id, bot.id, self.chara._position);
        Assert.Equal(150, Mind.GetPsychopathHate(self.id));
        Assert.DoesNotContain(world.Server.ReceivePackets(), static packet => packet is PlayerMsgPackGen.UseStamp);
        Hide(false);
        Assert.Equal(self.id, PlayerTaskBase.GetPsychopathInfo(Body).Id);

        void Hide(bool isHidden)
        {
            self.data.state = isHidden ? (uint)PlayerStateMask.Stealth : 0;
            self.chara.UpdatePlayerData(self.data, isInit: false);
        }
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(6, false)]
    public void ABotNamesWhoStrikesItInSmokeOnlyIfHeIsBesideIt(float distance, bool isNamed)
    {
        self.chara._position = bot.chara._position + new Vector3(distance, 0, 0);
        self.chara.SetInSmoke(true);
        world.Players.AddHateToAttackerBot(self.id, bot.id, self.chara._position);
        Assert.Equal(isNamed, world.Server.ReceivePackets().Any(static packet => packet is PlayerMsgPackGen.UseStamp));
        Assert.Equal(isNamed, Mind.GetPsychopathHate(self.id) > 0);
    }

    [Fact]
    public void BotsStrikeNobodyWhoHasJustGotUpAlone()
    {
        Mind.AddBotHate(self.id, 199, false);
        world.Report(self, static data => data.state = (uint)PlayerStateMask.Weakness);
        world.Report(self, static data => data.state = 0);
        Assert.Equal((0, 0), (PlayerTaskBase.GetPsychopathInfo(Body).Id, PlayerTaskBase.GetNearUser(Body, isPrey: true).Id));
        MatchWorld.Wait(Limits.SafeAtFirst + 0.1f);
        Assert.Equal((self.id, self.id), (PlayerTaskBase.GetPsychopathInfo(Body).Id, PlayerTaskBase.GetNearUser(Body, isPrey: true).Id));
    }

    /// <summary>In the first battles of a new player.</summary>
    [Fact]
    public void ThePsychopathHuntsABotThenThePersonAndRunsWhenHeIsStruckHard()
    {
        UserManager.instance.userInfo.level = 1;
        var hunter = world.Add(-2, -5, 0, type: PlayerType.Psychopath);
        var mind = hunter.botCtrl.behavior;
        Assert.Null(mind.FindPrey());
        world.Game.SetRemainTime(200);
        Assert.Equal(bot, mind.FindPrey());
        world.Report(bot, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        Assert.Null(mind.FindPrey());
        MatchWorld.Wait(Mind.botSettings.huntInterval + 0.1f);
        Assert.Equal(self, mind.FindPrey());
        Assert.False(mind.isRetreating);
        world.Report(hunter, data => data.hp -= Mind.botSettings.huntBearableDamage);
        Assert.Null(mind.FindPrey());
        Assert.True(mind.isRetreating);
    }

    [Fact]
    public void ABotAboardTheRaftAccusesNobody()
    {
        bot.chara.Owner.ActiveSelf = false;
        world.Players.BotAddHateShipAttack(10, isArrow: false);
        Assert.False(bot.botCtrl.AddBotHate(HateLevel.NotNearWhenNoticeAttackShip, self.id, Vector3.Zero, isStampDelay: true));
        Assert.Equal(0, Mind.GetPsychopathHate(self.id));
    }

    [Fact]
    public void WithTheSeaBehindItABotRunsAlongTheShore()
    {
        (bot.chara._position, self.chara._position) = (new Vector3(29, 0, 0), new Vector3(26, 0, 0));
        Mind.AddBotHate(self.id, 199, false);
        MatchWorld.Until(() => Vector3.Distance(bot.chara._position, self.chara._position) > 5, "the flight");
    }

    [Fact]
    public void ABotLeavesAnItemToWhoeverIsNearer()
    {
        self.chara._position = new Vector3(6, 0, 1);
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 1, itemid = ItemIds.Log, pos = new Vector3(6, 0, 0) });
        MatchWorld.Wait(2);
        Assert.Equal(0, Mind.fieldItemList.count);
        self.chara._position = new Vector3(-6, 0, 0);
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.ItemGet, "the way to the item");
    }

    [Theory]
    [InlineData(-3, 9)]
    [InlineData(-12, 0)]
    public void ABotLeavesAPersonWhatHeHasStruckLooseWhileHeWorksNearby(float x, float seconds)
    {
        self.lastWork = (new Vector3(6, 0, 0), Time.Now);
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 1, itemid = ItemIds.Log, pos = new Vector3(6, 0, 0) });
        MatchWorld.Until(() => world.Items.GetFieldItem(1) != null, "the log");
        self.chara._position = new Vector3(x, 0, 0);
        self.lastWork = (self.chara._position, Time.Now); // he goes on with another tree
        for (float end = Time.Now + seconds; Time.Now < end;)
        {
            MatchWorld.Wait(0.5f);
            Assert.Equal(0, Mind.fieldItemList.count);
        }
        float since = Time.Now;
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.ItemGet, "the way to the log");
        Assert.InRange(Time.Now - since, 0, 3);
    }

    [Fact]
    public void AtFirstBotsLeaveEachPersonTheWeaponNearestToHim()
    {
        self.chara._position = new Vector3(-4, 0, 0);
        foreach (var (id, x) in ((int, float)[])[(1, 0), (2, 6)])
            world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = id, itemid = ItemIds.Axe, pos = new Vector3(x, 0, 2) });
        world.Game.SetRemainTime(Limits.MatchLength);
        Assert.Equal([false, true], Taken());
        self.chara.Equip(ItemIds.Knife);
        Assert.Equal([true, true], Taken());
        self.chara.Equip(0);
        world.Game.SetRemainTime(Limits.MatchLength - 30);
        Assert.Equal([true, true], Taken());

        bool[] Taken() => [.. ((int[])[1, 2]).Select(id =>
        {
            world.Server.ReceivePackets();
            bot.botCtrl.SendGetItem(world.Items.GetFieldItems()[id], bot.id);
            return world.Server.ReceivePackets().Any(static packet => packet is PlayerMsgPackGen.GetEquip);
        })];
    }

    [Theory]
    [InlineData(1, 50, false)]
    [InlineData(2, 50, false)]
    [InlineData(2, 30, true)] // too early to count
    [InlineData(5, 90, true)]
    public void OneBlowEndsTheFirstHuntInANewPlayersBattles(int level, int repaired, bool isStillHunting)
    {
        var enemy = world.Add(-2, 1, 0, type: PlayerType.Psychopath);
        UserManager.instance.userInfo.level = (short)level;
        world.Game.repairGaugeProgress = repaired;
        world.Hit(self, 8, DamageCauseType.Player, enemy.id);
        world.Game.repairGaugeProgress = 90;
        Assert.Equal(isStillHunting, enemy.botCtrl.behavior.isPsychopathMode);
    }

    [Theory]
    [InlineData((PlayerStateMask)0, true)]
    [InlineData(PlayerStateMask.Weakness, true)] // he has just been beaten
    [InlineData(PlayerStateMask.Dead, false)]
    public void OneBlowThatGoesAstrayInAFightWithTheSuspectIsForgiven(PlayerStateMask state, bool isForgiven)
    {
        var enemy = world.Add(12, 1, 0);
        Mind.AddBotHate(enemy.id, 250, false);
        world.Report(enemy, data => data.state = (uint)state);
        Assert.Equal(isForgiven, Strike() == 0);
        Assert.True(Strike() > 0);
        MatchWorld.Wait(70); // until it is forgotten
        Assert.Equal(isForgiven, Strike() == 0);

        int Strike()
        {
            bot.botCtrl.AddBotHate(HateLevel.RecvAttackPlayer, self.id, self.chara._position, false);
            return Mind.GetPsychopathHate(self.id);
        }
    }

    [Theory]
    [InlineData(1, 8, 20, true)]
    [InlineData(1, 3, 20, false)] // too late
    [InlineData(6, 8, 20, false)] // too far
    [InlineData(1, 8, 2, false)] // another of the crew stands there
    public void ABotGetsOffTheRaftForAMateWhoLiesBesideIt(float distance, float left, float another, bool isOff)
    {
        var place = bot.chara._position;
        world.Add(-2, place.X + another, 0);
        self.chara._position = place + Vector3.UnitX * distance;
        world.Report(bot, static data => data.escape_state = PlayerEscapeState.Ready);
        Assert.False(PlayerTaskBase.IsBeginGetOff(Body, left));
        world.Report(self, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        MatchWorld.Wait(4);
        Assert.Equal(isOff, PlayerTaskBase.IsBeginGetOff(Body, left));
    }

    public enum Reason { None, HeIsAboard, HeIsDead, HeIsSuspect, AnotherIsAboard, ItIsHurt, ItHasWaitedLong }

    [Theory]
    [InlineData(Reason.None, true)]
    [InlineData(Reason.HeIsAboard, false)]
    [InlineData(Reason.HeIsDead, false)]
    [InlineData(Reason.HeIsSuspect, false)]
    [InlineData(Reason.AnotherIsAboard, false)]
    [InlineData(Reason.ItIsHurt, false)]
    [InlineData(Reason.ItHasWaitedLong, false)]
    public void ABotAtTheRaftWaitsForPeople(Reason reason, bool isWaiting)
    {
        world.Game.questProgress = QuestProgress.StandbyEscape;
        var friend = world.Add(12, 20, 0);
        Assert.True(PlayerTaskBase.IsWaitingForPeople(Body));
        if (reason == Reason.HeIsAboard) world.Report(self, static data => data.escape_state = PlayerEscapeState.Ready);
        if (reason == Reason.AnotherIsAboard) world.Report(friend, static data => data.escape_state = PlayerEscapeState.Ready);
        else world.Report(friend, static data => data.state = (uint)PlayerStateMask.Dead);
        if (reason == Reason.HeIsDead) world.Report(self, static data => data.state = (uint)PlayerStateMask.Dead);
        if (reason == Reason.HeIsSuspect) Mind.AddBotHate(self.id, 199, false);
        if (reason == Reason.ItIsHurt) world.Report(bot, static data => data.hp = 20);
        if (reason == Reason.ItHasWaitedLong) MatchWorld.Wait(46);
        Assert.Equal(isWaiting, PlayerTaskBase.IsWaitingForPeople(Body));
    }

    [Fact]
    public void NobodyAccusesTheDead()
    {
        bot.botCtrl.SendNameStamp(self.id);
        bot.botCtrl.SendNameStamp(self.id); // too soon after the first
        Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>());
        world.Report(self, static data => data.state = (uint)PlayerStateMask.Dead);
        MatchWorld.Wait(Rules.sendStampIntervalTime + 1);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>());
    }

    [Fact]
    public void ABotGetsPastSomebodyWhoStandsInItsWay()
    {
        MatchWorld.Wait(0.5f);
        var place = bot.chara._position;
        self.chara._position = place + new Vector3(0, 0, 1);
        MatchWorld.Until(() =>
        {
            bot.botCtrl.BotMove(place + new Vector3(0, 0, 4));
            return bot.chara._position.Z > place.Z + 2.5f;
        }, "the way round");
    }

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

    [Theory]
    [InlineData(5, PlayerType.Drifters, false)]
    [InlineData(3, PlayerType.Drifters, true)] // they are kind to new players
    [InlineData(3, PlayerType.Psychopath, false)]
    public void WhoeverIsDownIsHelpedUpUnlessHeIsSuspect(int level, PlayerType type, bool isSpared)
    {
        UserManager.instance.userInfo.level = (short)level;
        world.Report(self, data =>
        {
            data.hp = 0;
            data.state = (uint)PlayerStateMask.Weakness;
            data.type = type;
        });
        MatchWorld.Wait(4);
        Assert.True(PlayerTaskBase.IsBeginRescue(Body));
        Mind.AddBotHate(self.id, 70, false);
        Assert.Equal(isSpared, PlayerTaskBase.IsBeginRescue(Body));
    }

    [Fact]
    public void ABotHelpsNobodyUpWhomItHasAccused()
    {
        Mind.AddBotHate(self.id, 110, isLimited: false);
        bot.botCtrl.SendNameStamp(self.id);
        world.Report(self, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        MatchWorld.Wait(4);
        Mind.AddBotHate(self.id, -110, isLimited: false);
        Assert.False(PlayerTaskBase.IsBeginRescue(Body));
        bot.botCtrl.KeepDistance(self.id); // he has helped the bot
        Assert.True(PlayerTaskBase.IsBeginRescue(Body));
    }

    [Fact]
    public void ABotHelpsNobodyUpWhomTwoOthersCallThePsychopath()
    {
        world.Report(self, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        MatchWorld.Wait(4);
        world.Add(12, 8, 8).accused = (self.id, Time.Now);
        Assert.True(PlayerTaskBase.IsBeginRescue(Body));
        world.Add(13, -8, 8).accused = (self.id, Time.Now);
        Assert.False(PlayerTaskBase.IsBeginRescue(Body));
    }

    [Fact]
    public void ABotThatHasToFleeHelpsNobodyUp()
    {
        var friend = world.Add(-2, 4, 2);
        world.Report(friend, static data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness));
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.Rescue, "the helper");
        world.Report(bot, static data => data.hp = 10);
        Mind.AddBotHate(self.id, 199, false);
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.Escape, "the flight");
    }

    [Fact]
    public void TheNearestBotComesFromAfarWhenSomebodyCallsForHelp()
    {
        world.AddStamps();
        var farther = world.Add(-2, 6, 0);
        self.chara._position = new Vector3(-15, 0, 0);
        world.Report(self, data => (data.hp, data.state) = (0, (uint)PlayerStateMask.Weakness)); // a weakened player calls for help
        MatchWorld.Until(() => bot.botCtrl.botState == BotState.Rescue, "the helper");
        MatchWorld.Wait(2); // The call has long been heard.
        Assert.Equal(BotState.Rescue, bot.botCtrl.botState);
        Assert.NotEqual(BotState.Rescue, farther.botCtrl.botState);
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
        Begin();
        var states = new HashSet<BotState>();
        GameWorld.Until(() =>
        {
            var bots = PlayerManager.instance.botControllerList.list;
            for (int i = 0; i < bots.count; i++) states.Add(bots.datas[i].value.botState);
            return InGameManager.instance.repairGaugeProgress > 0;
        }, "the first repair");
        Assert.Superset(new HashSet<BotState> { BotState.Explore, BotState.MaterialAttack, BotState.ItemGet, BotState.ReturnHome }, states);
    }

    /// <summary>
    /// He is far from all others, who pass another chest on their way. The nearest of them waits at one himself. His call is on the screen for a
    /// moment only, because he says something else.
    /// </summary>
    [Fact]
    public void SomebodyComesToWhoHasCalledAtASeaChest()
    {
        game.Rooms.Rules = Servers.Matches.MatchRules.Default with { WalkSpeed = 99 }; // the player is there at once
        Begin();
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
        var nearest = Enumerable.Range(0, 5).Select(PlayerManager.instance.GetPlayerForIndex).Where(static one => one.botCtrl != null && one.data.type == PlayerType.Drifters)
            .MinBy(one => Vector3.Distance(one.chara._position, plate));
        var other = GimmickManager.instance.All.list.Select(static pair => pair.value).Where(gimmick => gimmick.gimmickContainerKey == GimmickIds.CrateForTwo && gimmick != chest)
            .MinBy(gimmick => Vector3.Distance(gimmick.gimmickObject._position, plate));
        var access = nearest.botCtrl.behavior.accessCoopBoxInfo;
        nearest.chara.OnWarp(other.gimmickObject.GetAccessPoints()[0].transform.Position);
        access.Set(other.id, 0, 60);
        access.Stay(60);
        InGameTop.current.SendEvent(HudEvents.Stamp, StampContainer.instance.GetStampBaseId(StampType.Relief));
        GameWorld.Until(() => PlayerTaskBase.IsCallingForHelp(PlayerManager.instance.selfPlayer.id), "the call");
        StampScreenManager.instance.stampManager.RemoveStamp(PlayerManager.instance.selfPlayer.id);
        for (int i = 0; i < 40 && GimmickManager.instance.IsExists(chest.id); i++) Wait(1);
        Assert.False(GimmickManager.instance.IsExists(chest.id));
    }

    private static void Begin()
    {
        GameWorld.Begin();
        GameWorld.Reach("CreateUser");
        GameWorld.EnterRoom();
        UserManager.instance.userInfo.level = 5; // the battles of new players are scripted
        GameWorld.Sail();
        GameWorld.Reach("InGameTop");
    }

    private static void Wait(float seconds)
    {
        for (int i = 0; i < seconds * Runtime.FramesPerSecond; i++) GameWorld.Frame();
    }
}
