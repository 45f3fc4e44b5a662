/*
 * Checks how bots turn what they see into hate for a player, when they call out a name, and how
 * many may chase one player. In most tests bot is the one that thinks, Mind holds its hate values,
 * and self is the player who is suspected. Hate is brought about by direct calls, by blows or by
 * notices of the server, and is read back from Mind or seen in the UseStamp and attack packets.
 * Reading the packets empties the inbox, so a call once read is not seen again. Expected amounts
 * come from the match's own settings, through Rules.
 */
using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace ClientTests.Match;

// Whom bots suspect after what they see, how they say so, and how many of them chase the same player.
public sealed partial class BotTests
{
    private InGameSettingsManager.BotPlayerSettings Rules => world.Settings.botPlayerSettings;

    /// <summary>
    /// The first call goes out at once. The second has to wait and is replaced by the third, so
    /// after the interval only Help is heard.
    /// </summary>
    [Fact]
    public void TwoCallsOfABotKeepAWhileApartAndOnlyTheNewestWaits()
    {
        bot.botCtrl.SendStamp(StampIds.Ahoy);
        bot.botCtrl.SendStamp(StampIds.Ouch);
        bot.botCtrl.SendStamp(StampIds.Help);
        Assert.Equal([StampIds.Ahoy], Calls());
        float sent = Time.Now;
        // The pattern wants Help alone. If Ouch were sent first, it would be read and dropped
        // here, and Help would come too late for the check of the time.
        MatchWorld.Until(() => Calls() is [StampIds.Help], "the second call");
        Assert.Equal(Rules.sendStampIntervalTime, Time.Now - sent, 0.2f);

        int[] Calls() => [.. world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>().Select(static stamp => (int)stamp.stampid)];
    }

    [Fact]
    public void HalfTheHateForSomebodyInDisguiseFallsOnWhomHeLooksLike()
    {
        var other = world.Add(12, 0, 6);
        (self.data.state, self.data.disguise_userid) = ((uint)PlayerStateMask.Disguise, other.id);
        // Hate added straight to Mind falls wholly on the id given. Only the call through botCtrl
        // below splits it between the disguised player and the one he looks like.
        Mind.AddBotHate(self.id, Rules.psychopathRegardHateValue, isLimited: false);
        Assert.False(bot.botCtrl.AddBotHate(HateLevel.RecvAttackPlayer, self.id, self.chara._position, false)); // calls no name
        // Whole-number division: a value of 25 would count as 12 for each of the two.
        int half = Rules.recvAttackPlayerHateValue / 2;
        Assert.Equal((Rules.psychopathRegardHateValue + half, half), (Mind.GetPsychopathHate(self.id), Mind.GetPsychopathHate(other.id)));
    }

    /// <summary>
    /// The cases pair the kind of damage with what the player does. Striking makes him suspect at
    /// distance 1 but not at 9. An arrow makes him suspect at 9 if he holds a bow, though not with
    /// an axe.
    /// </summary>
    [Theory]
    [InlineData(false, false, 1, 0, false)] // he only stands there
    [InlineData(false, true, 1, 0, true)]
    [InlineData(false, true, 9, 0, false)]
    [InlineData(true, false, 9, ItemIds.Bow, true)]
    [InlineData(true, false, 9, ItemIds.Axe, false)]
    [InlineData(false, false, 9, ItemIds.Bow, false)] // the raft was struck, not shot
    public void WhoStrikesBesideADamagedRaftOrHoldsABowIsSuspect(bool isArrow, bool isStriking, float x, int weapon, bool isSuspect)
    {
        // AddRaft returns the spot at which the raft is struck and puts the bot 4 away from it, so
        // x is the player's distance from that spot.
        self.chara._position = AddRaft() + new Vector3(x, 0, 0);
        self.chara.equipmentId = weapon;
        if (isStriking) self.chara.ActPlaySelectSlotEnd();
        bot.botCtrl.OnDamageShip(1, isArrow, isStampDelay: true);
        Assert.Equal(isSuspect ? Rules.lookAttackShipHateValue : 0, Mind.GetPsychopathHate(self.id));
    }

    [Fact]
    public void OnceThePsychopathIsDeadBotsSuspectAndAccuseNobody()
    {
        var psychopath = world.Add(12, 0, 6, type: PlayerType.Psychopath);
        // The hate of 150 makes self the suspect first, so the check after the death shows a
        // change and not just a calm start.
        Mind.AddBotHate(self.id, 150, isLimited: false);
        Assert.True(Mind.IsPsychopathRegard(self.id));
        world.Report(psychopath, static data => data.state = (uint)PlayerStateMask.Dead);
        Assert.False(Mind.IsPsychopathRegard(self.id));
        world.Server.ReceivePackets();
        // Three blows would otherwise be reason enough to accuse and strike back. The 3 seconds
        // after them leave time for a delayed call.
        for (int i = 0; i < 3; i++) world.Hit(bot, 8, DamageCauseType.Player, self.id);
        MatchWorld.Wait(3);
        Assert.DoesNotContain(world.Server.ReceivePackets(), static packet => packet is PlayerMsgPackGen.UseStamp or PlayerMsgPackGen.AttackCharacter);
        Assert.Equal(0, PlayerTaskBase.GetPsychopathInfo(Body).Id);
    }

    [Fact]
    public void OnlookersSuspectWhoStrikesAMateButNotWhoStrikesTheirSuspect()
    {
        var struck = world.Add(12, 4, 1);
        // The first round adds the hate for striking a mate. Then the victim himself becomes a
        // suspect, so the same blow in the second round adds nothing and the total stays the same.
        for (int i = 0; i < 2; i++)
        {
            world.Players.AddHateToAttackerBot(self.id, struck.id, self.chara._position);
            Assert.Equal(Rules.lookAttackPlayerHateValue, Mind.GetPsychopathHate(self.id));
            Mind.AddBotHate(struck.id, Rules.psychopathRegardHateValue, isLimited: false);
        }
    }

    [Fact]
    public void AMateWhoStrikesBackIsNoSuspect()
    {
        // The bot strikes first, which makes the player's blow an answer and not an attack.
        world.Hit(self, 8, DamageCauseType.Player, bot.id);
        world.Players.AddHateToAttackerBot(self.id, bot.id, self.chara._position);
        Assert.Equal(0, Mind.GetPsychopathHate(self.id));
    }

    /// <summary>A bot that gets off again speaks as before.</summary>
    [Fact]
    public void ABotAboardAccusesNobody()
    {
        var struck = world.Add(12, 4, 1);
        Mind.AddBotHate(self.id, Rules.psychopathRegardHateValue, isLimited: false);
        // Aboard comes first and must be silent for 2 seconds. Ashore, the same sight must make
        // the bot speak, which proves that the silence came from being aboard.
        foreach (bool isAboard in (bool[])[true, false])
        {
            world.Report(bot, data => data.escape_state = isAboard ? PlayerEscapeState.Ready : PlayerEscapeState.None);
            world.Players.AddHateToAttackerBot(self.id, struck.id, self.chara._position);
            MatchWorld.Wait(2);
            Assert.Equal(isAboard, !world.Server.ReceivePackets().Any(static packet => packet is PlayerMsgPackGen.UseStamp));
        }
    }

    /// <summary>All see the bubble of a hidden bot, which follows it.</summary>
    [Theory]
    [InlineData(PlayerStateMask.Stealth)]
    [InlineData(PlayerStateMask.Anger)]
    public void AHiddenOrFuriousBotSaysNothing(PlayerStateMask state)
    {
        Mind.Inactivate(); // the test speaks for it
        // The first call is sent and then dropped with the other packets. The second stays waiting
        // when the bot changes its state.
        bot.botCtrl.SendNameStamp(self.id);
        bot.botCtrl.SendNameStamp(self.id); // waits
        world.Server.ReceivePackets();
        world.Report(bot, data => data.state = (uint)state);
        // By now the waiting call is long due, so silence here is due to the state and not to the
        // interval.
        MatchWorld.Wait(Rules.sendStampIntervalTime + 1);
        bot.botCtrl.SendNameStamp(self.id);
        Assert.DoesNotContain(world.Server.ReceivePackets(), static packet => packet is PlayerMsgPackGen.UseStamp);
        // With the state gone a call must come out: it was held back, not thrown away.
        world.Report(bot, static data => data.state = 0);
        MatchWorld.Until(() => world.Server.ReceivePackets().Any(static packet => packet is PlayerMsgPackGen.UseStamp), "the call that has waited");
    }

    /// <summary>Late in the match bots stand close together at the raft.</summary>
    [Fact]
    public void OneStrayBlowMakesNobodyThePsychopathHoweverNearHeStands()
    {
        world.Game.repairGaugeProgress = 100;
        self.chara.Equip(ItemIds.Knife);
        self.chara._position = bot.chara._position - Vector3.UnitX;
        world.Hit(bot, 8, DamageCauseType.Player, self.id);
        // Watches for 5 seconds and puts the player beside the bot again after each step, as the
        // bot moves. Suspicion is checked every time, since it could rise and fall again in
        // between.
        for (int i = 0; i < 150; i++)
        {
            MatchWorld.Wait(1 / 30f);
            self.chara._position = bot.chara._position - Vector3.UnitX;
            Assert.False(Mind.IsPsychopathRegard(self.id));
        }
    }

    [Fact]
    public void FarFromTheRaftOneBotChasesAndNearItTwo()
    {
        var nearer = world.Add(-2, 1, 0);
        var third = world.Add(-3, 2, 0);
        // This table belongs to the class and not to a bot, so entries of earlier tests must be
        // cleared first.
        var chases = PlayerBehaviorBase.chasePlayerDictionaly;
        chases.Clear();
        // No player has the id -9. The next question must drop this entry, or it would take up the
        // only place.
        chases[-9] = new(self.id); // has left the match
        Assert.True(Chases(bot, 1));
        Assert.False(chases.ContainsKey(-9));

        // Each question may also change who holds a place, so the order counts. With one place the
        // bot keeps it while it has a bow, then loses it to the nearer one. With two places it
        // comes back in, and the third is refused.
        bot.chara.equipmentId = ItemIds.Bow; // a bow counts more than a short way
        Assert.False(Chases(nearer, 1));
        bot.chara.equipmentId = 0;
        Assert.True(Chases(nearer, 1));
        Assert.False(Chases(bot, 1));

        Assert.True(Chases(bot, 2));
        Assert.False(Chases(third, 2));
        Assert.True(Chases(bot, 2));

        bool Chases(PlayerManager.PlayerInfo who, int most) => PlayerTaskBase.IsChaseAttach((BotPlayerObject)who.chara, self.id, self.chara._position, most);
    }

    [Fact]
    public void ABotAtABoxCallsOnceAndLeavesTheBoxAloneWhenNobodyComes()
    {
        const int box = 7;
        var access = new PlayerBehaviorBase.AccessCoopInfo();
        // The 20 seconds that follow are more than the 15 given here, yet the bot still counts as
        // on its way: waiting begins only with Stay.
        access.Set(box, 1, 15);
        Pass(20);
        Assert.True(access.isApproach); // The way there may take any time.
        // Of the 15 seconds of waiting, 11 are left after 4, which is less than the 12 asked
        // about, so the call is due. It is due only once. Another 12 seconds make 16 in all, and
        // the waiting has failed.
        access.Stay(15);
        Assert.False(access.CheckSendStamp(12));
        Pass(4);
        Assert.True(access.CheckSendStamp(12));
        access.SendStamp();
        Assert.False(access.CheckSendStamp(12));
        Pass(12);
        Assert.True(access.isStayFailed);

        access.Reset();
        access.SetFailed(box, 30);
        Pass(20);
        // If this began the 30 seconds again, 19 would be left after the next 11. As it doesn't,
        // 31 have passed and the box is open to the bot again.
        access.SetFailed(box, 30); // doesn't begin again
        Assert.True(access.IsFailed(box));
        Pass(11);
        Assert.False(access.IsFailed(box));

        void Pass(float seconds)
        {
            // Turns seconds into frames at 30 a second, so 4 seconds are 120 frames. Update must
            // run in each of them, as it counts the time.
            for (int i = (int)(seconds * 30); i > 0; i--)
            {
                Runtime.Frame();
                access.Update();
            }
        }
    }

    [Fact]
    public void ThePsychopathGoesCloseEnoughToTheRaftToStrikeIt()
    {
        var ship = AddRaft();
        // Both others are sent far away, so that the raft and not a victim is the nearest thing to
        // strike.
        foreach (var player in (PlayerManager.PlayerInfo[])[self, bot]) player.chara._position = new Vector3(0, 0, -28);
        world.Game.repairGaugeProgress = 60;
        world.Game.SetRemainTime(200);
        world.Add(-2, 2, ship.Z + 5, type: PlayerType.Psychopath);
        int blows = 0;
        // The blows are added up over many readings, because each one empties the inbox. More than
        // two are wanted, so that one lucky hit isn't enough.
        MatchWorld.Until(() => (blows += world.Server.ReceivePackets().OfType<FacilityMsgPackGen.AttackFacility>().Count()) > 2, "blows that hit the raft");
    }

    /// <summary>He begins that hunt only beside somebody. If he turned back to them, he would begin it again, and so on.</summary>
    [Fact]
    public void InTheFirstBattleThePsychopathLeavesTheOthersForTheNewPlayer()
    {
        AddRaft();
        UserManager.instance.userInfo.level = 1;
        world.Game.repairGaugeProgress = 60;
        world.Game.SetRemainTime(200);
        Mind.Inactivate();
        (bot.chara._position, self.chara._position) = (new Vector3(0, 0, 2), new Vector3(0, 0, -25));
        var enemy = world.Add(-2, 2, 2, type: PlayerType.Psychopath);
        enemy.botCtrl.behavior.SetEndTutorialAction_A();
        world.Report(enemy, static data => data.state = (uint)PlayerStateMask.Stealth);
        MatchWorld.Wait(12);
        // After 12 seconds he must have come from about 27 away to within his own search range of
        // the new player.
        Assert.True(Vector3.Distance(enemy.chara._position, self.chara._position) < enemy.botCtrl.behavior.playerSearchRange);
        world.Report(enemy, static data => data.state = 0); // nobody speaks while he is hidden
        MatchWorld.Until(() => world.Server.ReceivePackets().OfType<PlayerMsgPackGen.UseStamp>().Any(call => call.stamp_userid.Contains(self.id)), "the new player's name");
    }

    /// <summary>He spares only the new player himself. If he spared friends, too, he would just stand beside one until the end.</summary>
    [Fact]
    public void InTheFirstBattleThePsychopathStrikesAFriendOfTheNewPlayer()
    {
        AddRaft();
        UserManager.instance.userInfo.level = 1;
        world.Game.repairGaugeProgress = 20;
        world.Game.SetRemainTime(200);
        // Moves the bot away, so that the friend, 3 from the psychopath, is the one at hand.
        bot.chara._position = new Vector3(0, 0, -25);
        var friend = world.Add(2, 2, 5);
        world.Add(-2, 2, 2, type: PlayerType.Psychopath);
        MatchWorld.Until(() => world.Server.ReceivePackets().OfType<PlayerMsgPackGen.AttackCharacter>().Any(hit => hit.target_id == friend.id), "a blow at the friend");
    }

    /// <summary>Returns the place at which it is struck. The bot stands near it.</summary>
    private Vector3 AddRaft()
    {
        var start = new RoomManager.StartDataCL();
        start.facility_location.Add(new IngameMsgPackGen.FacilityData { facilityid = FacilityIds.Raft, pos = new Vector3(0, 0, 12), bonus_item = new() });
        var facilities = new SceneObject("Facilities").Add<FacilityManager>();
        // Loading runs in steps over several frames, and the raft's object may be asked for only
        // when they are done.
        var steps = facilities.Run(facilities.LoadFacility(world.Loader, 1, start));
        MatchWorld.Until(() => steps.IsDone, "the raft");
        world.Connect(facilities.GetFacilityObject(FacilityType.Raft));
        // The bot learns the place of the raft here, so this must follow the loading. Before that
        // shipAttackPos may be empty, and reading its Value would throw.
        Mind.InitializeFacilityPos();
        var ship = Mind.shipAttackPos.Value;
        bot.chara._position = ship + new Vector3(0, 0, -4);
        return ship;
    }
}
