/*
 * Checks what a player's character shows and does: motions, faces, materials, gauges, effects,
 * movement and blows. Others are led by changing their server records through MatchWorld.Report,
 * while the player of this client is also driven directly by input or calls on his character. Most
 * checks concern changes that fall into one another, such as dying while stunned, boarding in
 * mid-run or losing a disguise during a swing. Time moves only as frames are run, by Wait, Walk,
 * Until or Runtime.Frame, so a check straight after a report sees what that report did at once.
 */
using Game.Content;

namespace ClientTests.Match;

/// <summary>The characters of players, as the server's records and their controllers lead them.</summary>
public sealed class PlayerObjectTests : IDisposable
{
    private readonly MatchWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhoeverFallsCrouchesUntilSomebodyHelps()
    {
        var other = world.Add(7, 2, 3);
        MatchWorld.Wait(0.5f);
        Report(other, PlayerStateMask.Weakness);
        Assert.True(other.chara.IsPlayingMotion(PlayerObject.MotionHashs.idle_weakness, 0));
        Assert.True(other.chara.recoverAccessIcon.button.Enabled);
        Assert.Equal(world.Settings.playerObject.weaknessSpeedRate, other.chara.speedRate);
        // Whoever is down may not use what is in his slot.
        Assert.False(other.chara.IsActableSecond((int)PlayerObject.SubAction.SlotAction));
        MatchWorld.Wait(2);
        // The crouch must not shift him: after two seconds he is still where he was added.
        Assert.True(Vector3.Distance(new Vector3(2, 0, 3), other.chara._position) < 0.01f);

        Report(other, 0);
        Assert.True(other.chara.IsPlayingMotion(ActionObject.MotionHashs.idle, 0));
        Assert.Equal(world.Settings.playerObject.speedRate, other.chara.speedRate);
        // Getting up with a plain report gives no time of safety. Only the InvincibleDamage flag
        // does, as the next reports show.
        Assert.Equal(0, other.chara.safeTime);
        Report(other, PlayerStateMask.Weakness);
        Report(other, PlayerStateMask.InvincibleDamage); // he has got up alone
        Assert.Equal(Limits.SafeAtFirst, other.chara.safeTime, 3f);
        // When the flag is gone the safety ends at once and does not run out by itself.
        Report(other, 0);
        Assert.Equal(0, other.chara.safeTime);
        Report(other, PlayerStateMask.InvincibleDamage); // he has come back
        Assert.Equal(Limits.SafeAtFirst, other.chara.safeTime, 3f);
    }

    [Theory]
    [InlineData(PlayerStateMask.NoneFlag)]
    [InlineData(PlayerStateMask.Weakness | PlayerStateMask.Poison)]
    [InlineData(PlayerStateMask.Stun)]
    [InlineData(PlayerStateMask.Rest)]
    public void TheDeadStayDownWhateverTheyHad(PlayerStateMask before)
    {
        var other = world.Add(7, 2, 3);
        Report(other, before);
        MatchWorld.Wait(0.3f);
        // Death first comes together with the old flags and a run, and the next report carries
        // Dead alone. The end of the old states must not start a motion that lifts him up again.
        Report(other, before | PlayerStateMask.Dead | PlayerStateMask.Run);
        MatchWorld.Wait(0.5f);
        Report(other, PlayerStateMask.Dead);
        MatchWorld.Wait(1);
        Assert.True(other.chara.IsPlayingMotion(CharacterObject.MotionHashs.dead, 0));
        // The weakness has to be cleared as well, even in the case where he was down before he
        // died.
        Assert.Equal((MatchLayers.Dead, true, false), (other.chara.Owner.Layer, other.chara.isDead, other.chara.isWeakness));
        Assert.False(other.chara.hpGauge.Owner.ActiveSelf);
    }

    [Fact]
    public void TheCrewStandsOnDeckAndWhoHasLeftTheMatchDoesNot()
    {
        var boat = world.Game.boatObject = new SceneObject("boat").Add<BoatObject>();
        // Two places are needed: the checks below depend on who gets the first and who the second.
        boat.deckPlaces = [new SceneObject("place").Transform, new SceneObject("place").Transform];
        Board(world.Add(7, 0, 0), 0);
        Board(world.Add(8, 0, 0), PlayerStateMask.Leave);
        // Player 7 takes the first place. Player 8 has the Leave flag and gets none, although he
        // too is reported as aboard.
        Assert.Equal([1, 0], boat.deckPlaces.Select(static place => place.ChildCount));
        world.Report(PlayerManager.instance.GetPlayer(7), static data => data.escape_state = PlayerEscapeState.None);
        Assert.Equal(0, boat.deckPlaces[0].ChildCount);

        // The player of this client sees himself in front, although he comes last.
        var self = world.Add(MatchWorld.Self, 0, 0);
        world.Game.questProgress = QuestProgress.StandbyEscape;
        Board(PlayerManager.instance.GetPlayer(7), 0);
        // Player 7 now stands on the second place, because the first is kept for the player of
        // this client even before he boards.
        Assert.Equal([0, 1], boat.deckPlaces.Select(static place => place.ChildCount));
        // He boards while his animator is held still by a hit stop. A second later it must run at
        // its normal speed, or he would stand frozen on deck.
        self.chara.StartHitStop(3);
        Board(self, 0);
        Assert.Equal([1, 1], boat.deckPlaces.Select(static place => place.ChildCount));
        MatchWorld.Wait(1);
        Assert.Equal(1, self.chara.animator.Speed);

        // The state is replaced as a whole, so a flag from an earlier report does not stay on.
        void Board(PlayerManager.PlayerInfo player, PlayerStateMask state) =>
            world.Report(player, data => (data.escape_state, data.state) = (PlayerEscapeState.Ready, (uint)state));
    }

    [Fact]
    public void WhoeverComesAboardInARunStandsStillOnDeck()
    {
        var boat = world.Game.boatObject = new SceneObject("boat").Add<BoatObject>();
        boat.deckPlaces = [new SceneObject("place").Transform, new SceneObject("place").Transform];
        PlayerManager.PlayerInfo self = world.Add(MatchWorld.Self, 0, 0), other = world.Add(7, 5, 0);
        for (int i = 0; i < 5; i++)
        {
            // The other player moves on by half a unit per report while this client's player
            // walks, so that both are in a run at the same moment.
            world.Report(other, data => (data.transform.pos, data.state) = (new Vector3(5 + i * 0.5f, 0, 0), (uint)PlayerStateMask.Run));
            world.Walk(0, 1, 0.1f);
        }
        Assert.All([self, other], static player => Assert.True(player.chara.IsPlayingMotion(CharacterObject.MotionHashs.run, 0)));

        foreach (var player in (PlayerManager.PlayerInfo[])[self, other])
            world.Report(player, static data => (data.transform.pos.X, data.escape_state) = (data.transform.pos.X + 0.5f, PlayerEscapeState.Ready));
        world.Walk(0, 1, 1); // he still holds the key
        // One is led by reports and the other by keys, and neither may carry his run onto the
        // deck.
        Assert.All([self, other], static player => Assert.True(player.chara.IsPlayingMotion(ActionObject.MotionHashs.idle, 0)));
    }

    [Fact]
    public void WhoLeavesTheRaftLooksAsBefore()
    {
        var boat = world.Game.boatObject = new SceneObject("boat").Add<BoatObject>();
        boat.deckPlaces = [new SceneObject("place").Transform];
        var other = world.Add(7, 0, 0);
        other.AttachBuff(new FieldMsgPackGen.BuffInfo { buffid = BuffIds.Shielded, uniqid = 1 }, default);
        Report(other, PlayerStateMask.Stealth | PlayerStateMask.Poison);
        // A move is begun and cut short by boarding, so that the walk is unfinished when he is put
        // ashore again.
        world.Report(other, static data => data.transform.pos.X = 0.5f);
        MatchWorld.Wait(0.1f); // he comes walking
        world.Report(other, static data => data.escape_state = PlayerEscapeState.Ready);
        MatchWorld.Wait(1);
        world.Report(other, static data => data.escape_state = PlayerEscapeState.None);
        MatchWorld.Wait(0.5f);
        // The poison was never taken back, so he must stagger as before and not fall back to the
        // plain idle motion.
        Assert.Equal(PlayerObject.MotionHashs.idle_weakness, other.chara.animator.Current().NameHash);
        var particles = new System.Collections.Generic.List<ParticleSystem>();
        other.chara.Owner.GetAllInChildren(particles);
        // Without this check the next one would also pass if no particles had been found at all.
        Assert.NotEmpty(particles);
        Assert.DoesNotContain(particles, static system => system.IsPlaying); // nothing gives a hidden player away
        Report(other, 0);
        // The same particles are looked at as before: what was silent only because he was hidden
        // plays again.
        Assert.All(particles, static system => Assert.True(system.IsPlaying));
    }

    [Fact]
    public void WhatABlastHasBegunIsOverForWhoLeavesTheRaft()
    {
        PlayerManager.PlayerInfo self = world.Add(MatchWorld.Self, 0, 0), other = world.Add(7, 5, 0);
        world.Hit(self, 10, DamageCauseType.Player, other.id);
        // The throw is started right before he boards, so that it is still under way when he
        // leaves the shore.
        self.chara.ThrowBack(other.chara._position, 9);
        MatchWorld.Wait(0.1f);
        // Both signs must be visible first, or their absence at the end would prove nothing.
        Assert.True(Blow() > 0 && Gauge() > 0);
        world.Report(self, static data => data.escape_state = PlayerEscapeState.Ready);
        MatchWorld.Wait(1);
        // The place is taken while he is aboard. Any rest of the throw that went on ashore would
        // move him away from it.
        var place = self.chara._position;
        world.Report(self, static data => data.escape_state = PlayerEscapeState.None);
        MatchWorld.Wait(0.3f);
        Assert.Equal((place, 0, 0), (self.chara._position, Blow(), Gauge()));

        float Blow() => world.Players.selfMark.Get<SelfMark>().blow.Color.A;
        float Gauge() => self.chara.hpGauge.GetInChildren<CanvasGroup>().Alpha;
    }

    [Fact]
    public void WhoLeavesTheRaftMovesAgainAndWhoSailsIsGoneForGood()
    {
        var other = world.Add(7, 0, 0);
        world.Report(other, static data => data.escape_state = PlayerEscapeState.Ready);
        Assert.False(other.chara.Owner.Active);
        world.Report(other, static data => data.escape_state = PlayerEscapeState.None);
        world.Report(other, static data => (data.transform.pos, data.state) = (new Vector3(3, 0, 0), (uint)PlayerStateMask.Run));
        MatchWorld.Wait(0.5f);
        // He covers the 3 units within half a second, so his time aboard has not left him unable
        // to follow reports.
        Assert.True(other.chara._position.X > 2.9f);

        world.Game.isSendRetire = true;
        world.Report(other, static data => data.escape_state = PlayerEscapeState.Escape);
        // Coming back is possible after Ready but not after Escape: the later None must not switch
        // him on again.
        world.Report(other, static data => data.escape_state = PlayerEscapeState.None);
        Assert.False(other.chara.Owner.Active);
    }

    [Fact]
    public void ASwingHitsEverybodyInReachOnce()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var near = world.Add(7, 0, 0.9f);
        // He stands just as far away as the one in front, so only the direction of the swing can
        // spare him.
        var behind = world.Add(8, 0, -0.9f);
        var hits = new Hits();
        self.chara.SetNoticeEvent(hits, null);
        self.chara.Equip(ItemIds.Knife);
        // The hits add up over both swings: 1 after the first and 2 after the second. More would
        // mean that one swing struck the same player in several frames.
        foreach (int expected in new[] { 1, 2 })
        {
            self.chara.ActPlaySelectSlot();
            self.chara.ActPlaySelectSlotEnd();
            MatchWorld.Wait(1);
            // The first swing has to be over before the loop begins the second, or the second
            // would not count as one of its own.
            Assert.Equal(PlayerObject.SubAction.None, self.chara.subAction);
            Assert.Equal(expected, hits.On(near));
            Assert.Equal(0, hits.On(behind));
        }
    }

    [Fact]
    public void NobodyGetsUpToDie()
    {
        var other = world.Add(7, 2, 3);
        // The height of the head bone tells whether he rises, whatever the motion is called.
        var head = other.chara.GetInChildren<SkinnedMeshRenderer>().BoneTransforms[Skeleton.Index("head")];
        Report(other, PlayerStateMask.Weakness);
        MatchWorld.Wait(1);
        Report(other, PlayerStateMask.Dead);
        // One second is checked frame by frame, because a blend that passes through a standing
        // pose would show only for a few frames.
        for (int i = 0; i < Runtime.FramesPerSecond; i++)
        {
            Runtime.Frame();
            Assert.InRange(head.Position.Y, 0, 0.35f);
        }
    }

    [Fact]
    public void NobodyIsWithoutAFaceWhileItChanges()
    {
        var other = world.Add(7, 2, 3);
        var parts = new System.Collections.Generic.List<Transform>();
        // Hidden parts are gathered too, since the face that is shown next is still switched off
        // now.
        other.chara.model.GetAllInChildren(parts, inactiveToo: true);
        Report(other, PlayerStateMask.Poison);
        // The wait is kept short so that the second change of face falls into the first.
        MatchWorld.Wait(0.1f);
        Report(other, PlayerStateMask.Dead);
        for (int i = 0; i < Runtime.FramesPerSecond; i++)
        {
            Runtime.Frame();
            // Single fails for none as well as for two, so there is neither a gap nor an overlap
            // between the faces.
            Assert.Single(parts, static part => part.Owner.Name.StartsWith("face_") && part.Owner.ActiveSelf);
        }
    }

    [Fact]
    public void NobodySmilesWhileHeSleepsOrIsStunned()
    {
        var other = world.Add(7, 2, 3);
        // The order matters, because each state follows on the one before. Normal faces in between
        // prove that the damaged and sleeping ones are given up, and the last pair goes from
        // stunned to dead directly.
        foreach (var (state, face) in new[]
                 {
                     (PlayerStateMask.Run, PlayerObject.FaceHashs.normal), (PlayerStateMask.Stun, PlayerObject.FaceHashs.damage), (PlayerStateMask.NoneFlag, PlayerObject.FaceHashs.normal),
                     (PlayerStateMask.Rest, PlayerObject.FaceHashs.asleep), (PlayerStateMask.NoneFlag, PlayerObject.FaceHashs.normal),
                     (PlayerStateMask.Stun, PlayerObject.FaceHashs.damage), (PlayerStateMask.Dead, PlayerObject.FaceHashs.eye_close),
                 })
        {
            Report(other, state);
            MatchWorld.Wait(0.5f);
            Assert.True(other.chara.IsPlayingMotion(face, 2), $"{state}");
        }
    }

    [Fact]
    public void WhoStrikesWhileHeIsPoisonedStaggersOn()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        Report(self, PlayerStateMask.Poison);
        self.chara.ActPlaySelectSlot();
        self.chara.ActPlaySelectSlotEnd();
        MatchWorld.Wait(1);
        Assert.Equal(PlayerObject.SubAction.None, self.chara.subAction);
        // After the blow the character has to return to the motion of his state, not to the
        // ordinary idle.
        Assert.True(self.chara.IsPlayingMotion(PlayerObject.MotionHashs.idle_weakness, 0));
    }

    [Fact]
    public void AHitStopsTheSwingForAMoment()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        self.chara.Equip(ItemIds.Axe);
        self.chara.ActPlaySelectSlot();
        MatchWorld.Wait(0.2f);
        // The speed of the swing is kept, because the hit stop must give back that speed and not
        // simply 1.
        float pace = self.chara.animator.Speed;
        self.chara.StartHitStop(3);
        Assert.Equal(0, self.chara.animator.Speed);
        MatchWorld.Wait(0.1f);
        Assert.Equal(0, self.chara.animator.Speed);
        // The stop still holds after 0.1 seconds and is over by 0.2.
        MatchWorld.Wait(0.1f);
        Assert.Equal(pace, self.chara.animator.Speed);
        // A stop of length zero must not halt the animator even for one frame.
        self.chara.StartHitStop(0);
        Assert.Equal(pace, self.chara.animator.Speed);
    }

    [Fact]
    public void TheOwnPlayerRunsAlongTheEdgeAndNeverOverIt()
    {
        var self = world.Add(MatchWorld.Self, 28, 0); // the ground ends at 30
        // He makes about 3 units a second, as the last run shows, so two seconds from 28 would
        // take him to 34 if nothing held him at the edge.
        Run(self, new Vector3(1, 0, 0), 2);
        Assert.InRange(self.chara._position.X, 28.5f, 30);
        float edge = self.chara._position.X;
        Run(self, new Vector3(0.7f, 0, 0.7f), 2);
        Assert.InRange(self.chara._position.X, edge - 0.5f, 30);
        // Along the edge he still gets on: only the part of the movement that leads outwards is
        // lost.
        Assert.True(self.chara._position.Z > 2);
        Run(self, new Vector3(-1, 0, 0), 1);
        // One second back brings him about 3 units inwards, so the edge does not hold him fast.
        Assert.InRange(self.chara._position.X, edge - 3.5f, edge - 2.5f);
    }

    [Fact]
    public void WhoStandsInTheWayIsNotPushedAndHoldsNobodyUpForLong()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var other = world.Add(7, 1, 0);
        Run(self, Vector3.UnitX, 0.3f);
        // The other stands at 1, so he is stopped short of him at first.
        Assert.True(self.chara._position.X < 0.5f);
        Run(self, Vector3.UnitX, 1);
        // The last argument is a number of decimal places, not a tolerance: the other has not
        // moved by even a hundredth or so.
        Assert.Equal(1, other.chara._position.X, 2);
        // He has come past the other, who was still in the way, instead of being held up for good.
        Assert.True(self.chara._position.X > 2);
    }

    [Theory]
    [InlineData(CharModelIds.Fenn, 0.75f)]
    [InlineData(CharModelIds.Perry, 1)]
    public void OnlyAnArcherSeesHowOthersWoundEachOther(int own, float shown)
    {
        // The model of this client's player decides what he is shown, so it is set before the
        // other player is added.
        RoomManager.instance.selfStartData.modelid = own;
        var other = world.Add(7, 0, 0);
        var bar = other.chara.hpGauge.imp_GaugeBG.image;
        float full = bar.Width;
        // A quarter of the health goes through a blow by player 8, who is not this client's
        // player. An archer then sees a bar of 0.75, anybody else a full one.
        world.Hit(other, other.data.hp / 4, DamageCauseType.Player, 8);
        MatchWorld.Wait(2);
        Assert.Equal(shown, bar.Width / full, 0.01f);
        world.Report(other, static data => data.hp = data.hpMax); // he has eaten
        // With full health the bar must fill up again, also for the archer who saw it shrink.
        Assert.Equal(full, bar.Width, 0.01f);
    }

    /// <summary>The server's records come ten times a second.</summary>
    [Fact]
    public void TheHealthOfAPoisonedPlayerIsSeenSteadily()
    {
        var other = world.Add(7, 0, 0);
        // The gauge comes some time after the player, so the test has to wait for it.
        MatchWorld.Until(() => other.chara.hpGauge != null, "his health");
        world.Report(other, static data => (data.hp, data.state) = (data.hp - 2, (uint)PlayerStateMask.Poison));
        MatchWorld.Wait(0.2f);
        for (int i = 0; i < 10; i++)
        {
            // The same record is repeated ten times at the server's pace. Each has to leave the
            // gauge fully visible, without fading or starting anew.
            Report(other, PlayerStateMask.Poison);
            MatchWorld.Wait(0.1f);
            Assert.Equal(1, CanvasGroup.AlphaAt(other.chara.hpGauge.img_Back.Transform), 0.01f);
        }
    }

    [Fact]
    public void HiddenPlayersLeaveNoColourAndComeBackAsTheyWere()
    {
        RoomManager.instance.selfStartData.modelid = CharModelIds.Fenn;
        var other = world.Add(7, 0, 0);
        MatchWorld.Until(() => other.chara.hpGauge != null, "his health");
        var body = other.chara.GetInChildren<SkinnedMeshRenderer>();
        // The material is kept before he hides, so that it can be compared with what he wears
        // afterwards.
        var own = body.SharedMaterial;
        other.chara.SetupModelInfo(CharModelIds.Perry, isKira: true, isOriginal: true);
        var glitter = other.chara.GetInChildren<EffectCtrl>();
        Assert.True(glitter.isPlaying);
        Report(other, PlayerStateMask.Stealth);
        Assert.False(glitter.isPlaying);
        Assert.Equal(world.Settings.playerObject.otherStealthMaterial, body.SharedMaterial);
        // Besides the material, the colour too has to be nearly clear.
        Assert.True(other.chara.rendererProperty.mainColor.A < 0.2f);
        Assert.False(other.chara.hpGauge.Owner.ActiveSelf);
        // A blow would normally bring the gauge up. While he is hidden it must not.
        world.Hit(other, 1, DamageCauseType.Player, 8);
        MatchWorld.Wait(1);
        Assert.False(other.chara.hpGauge.Owner.ActiveSelf);
        Report(other, 0);
        Assert.True(other.chara.hpGauge.Owner.ActiveSelf);
        Assert.Equal(own, body.SharedMaterial);
        Assert.True(glitter.isPlaying);
        Assert.Equal(1, other.chara.rendererProperty.mainColor.A);
        MatchWorld.Wait(3);
        Assert.Equal(1, CanvasGroup.AlphaAt(other.chara.hpGauge.img_Back.Transform)); // an archer sees it all the time
    }

    /// <summary>A player blinks for two seconds after a blow.</summary>
    [Fact]
    public void NobodySeesHiddenPlayersBlink()
    {
        var other = world.Add(7, 0, 0);
        world.Hit(other, 10, DamageCauseType.Player, 8);
        // He hides just while the blinking has made him faint, so the two ways of changing his
        // colour meet.
        MatchWorld.Until(() => other.chara.rendererProperty.mainColor.A < 0.5f, "his blinking");
        Report(other, PlayerStateMask.Stealth);
        for (int i = 0; i < 20; i++)
        {
            // Halfway through comes a second blow, so that blinking would also begin while he is
            // already hidden.
            if (i == 10) world.Hit(other, 10, DamageCauseType.Player, 8);
            Assert.True(other.chara.rendererProperty.mainColor.A < 0.2f);
            MatchWorld.Wait(0.1f);
        }
        Report(other, 0);
        // Only one second has passed since the second blow, half of the time a player blinks, and
        // yet he must come back in full colour.
        Assert.Equal(1, other.chara.rendererProperty.mainColor.A);
    }

    /// <summary>His connection hangs for a moment, and then he is somewhere else.</summary>
    [Fact]
    public void HiddenPlayersLeaveNoTracksWhereverTheyAppear()
    {
        var other = world.Add(7, 0, 0);
        var tracks = new System.Collections.Generic.List<ParticleSystem>();
        other.chara.Owner.GetAllInChildren(tracks);
        Report(other, PlayerStateMask.Stealth);
        world.Report(other, static data => data.transform.pos = new Vector3(5, 0, 0));
        // No time has passed since the report, so he has been set down at the new place and has
        // not walked there.
        Assert.Equal(5, other.chara._position.X, 0.01f);
        Assert.DoesNotContain(tracks, static track => track.IsPlaying);
        Report(other, 0);
        Assert.All(tracks, static track => Assert.True(track.IsPlaying));
    }

    /// <summary>Others would see its burst and its glow, where nobody seems to be.</summary>
    [Fact]
    public void ACapsuleDoesNotGiveAHiddenPlayerAway()
    {
        // Both effects are loaded beforehand. Otherwise an empty result further down could simply
        // mean that one had not arrived yet.
        EffectManager.instance.LoadAhead("capsule_mist");
        EffectManager.instance.LoadAhead("capsule_speed");
        MatchWorld.Until(static () => !EffectManager.instance.isLoading, "the effects");
        var other = world.Add(7, 0, 0);
        Report(other, PlayerStateMask.Stealth);
        world.Game.RecvUseCapsuleNotice(new() { userid = other.id, capsuleid = CapsuleIds.Mist, reports = new() });
        Assert.Equal("capsule_mist", Effects()); // the cloud in which he vanishes
        MatchWorld.Until(() => Effects() == "", "the end of the cloud");
        var notice = new PlayerMsgPackGen.UseCapsuleNotice { userid = other.id, capsuleid = CapsuleIds.Windfall, reports = new() };
        // The buff has to be packed the way the server sends it: inside an efficacy, which is
        // inside a report, which is inside the notice.
        var buff = new FieldMsgPackGen.BuffReport();
        (buff.buff.buffid, buff.buff.uniqid, buff.buff.end_time) = (BuffIds.Lucky, 501, SVTime.GetNowTime() + 20);
        var step = new FieldMsgPackGen.EfficacyInfo { efficacyid = EfficacyIds.Windfall, sortid = 1 };
        step.buff.Add(buff);
        var report = new FieldMsgPackGen.EfficacyReport();
        report.efficacy.Add(step);
        notice.reports.Add(report);
        world.Game.RecvUseCapsuleNotice(notice);
        Assert.Equal("", Effects());
        MatchWorld.Wait(0.1f);
        // It is checked again after some frames, because an effect may also start with a later
        // update.
        Assert.Equal("", Effects());
        MatchWorld.Wait(2);
        Report(other, 0);
        // The buff lasts 20 seconds and only about two have passed, so its effect has to appear
        // once he can be seen.
        Assert.NotEqual("", Effects()); // he still runs faster

        string Effects()
        {
            var found = new System.Collections.Generic.List<EffectCtrl>();
            other.chara.Owner.GetAllInChildren(found);
            // Effects that are only marked to start with an update count as well, so that the
            // check does not miss one that is about to show.
            return string.Join(" ", found.Where(static effect => effect.isPlaying || effect.isActivateOnUpdate).Select(static effect => effect.Name));
        }
    }

    /// <summary>Else it would float over the ground and follow him.</summary>
    [Fact]
    public void WhoHidesTakesAlongWhatIsOverHim()
    {
        var canvas = new SceneObject("Stamps");
        canvas.Add<Canvas>();
        var stamps = canvas.Add<StampScreenManager>();
        // The stamps set themselves up over several frames, so Initialize has to be run to its end
        // before a blow can call one up.
        var steps = stamps.Run(stamps.Initialize());
        MatchWorld.Until(() => steps.IsDone, "the stamps");
        var other = world.Add(7, 0, 0);
        world.Game.AddShowDamageObj(other.chara.Owner.Id); // the player of this client strikes him
        world.Hit(other, 10, DamageCauseType.Player, MatchWorld.Self);
        // Gauge and stamp have to be there first. Only then does their absence after hiding mean
        // anything.
        Assert.True(other.chara.hpGauge.Owner.ActiveSelf && IsSpeaking());
        Report(other, PlayerStateMask.Stealth);
        Assert.False(other.chara.hpGauge.Owner.ActiveSelf || IsSpeaking());
        // A new blow while he is hidden must not bring back either of them.
        world.Hit(other, 10, DamageCauseType.Player, MatchWorld.Self);
        Assert.False(other.chara.hpGauge.Owner.ActiveSelf || IsSpeaking());

        bool IsSpeaking() => ((IStampDictionary)stamps.stampManager).GetStamp(other.id) is not null;
    }

    [Fact]
    public void ADisguiseCarriesTheSameWeaponAndCanBeTakenOff()
    {
        var other = world.Add(7, 0, 0);
        other.AttachBuff(new FieldMsgPackGen.BuffInfo { buffid = BuffIds.Roomy, uniqid = 1 }, default);
        var capsule = other.GetNamePlate().capsuleIcon.Owner;
        MatchWorld.Until(() => capsule.ActiveSelf, "the sign of his capsule");
        world.Report(other, static data => data.equipmentid = ItemIds.Axe);
        var own = other.chara.model;
        Disguise(isOn: true);
        // The other model arrives later, so the test waits until the character has changed over.
        MatchWorld.Until(() => other.chara.model != own, "the disguise");
        Assert.Equal((false, AvatarJobType.Fighter, AvatarJobType.Normal), (own.ActiveSelf, other.chara.jobType, other.chara.originalJobType));
        // The weapon was taken up before the change and has to be carried over to the new model,
        // together with its way of striking.
        Assert.Equal((ItemIds.Axe, AttackType.Axe), (other.chara.equipmentId, other.chara.attackType));
        // This report keeps the model and only adds the run, so it shows that the new body, too,
        // follows the motions.
        Report(other, PlayerStateMask.Disguise | PlayerStateMask.Run);
        Assert.True(other.chara.IsPlayingMotion(CharacterObject.MotionHashs.run, 0));
        // The sign would tell that somebody else is behind the disguise, so it is off although the
        // capsule goes on working.
        Assert.False(capsule.ActiveSelf);

        Disguise(isOn: false);
        MatchWorld.Until(() => capsule.ActiveSelf, "the sign of a capsule that still works");
        Assert.Equal(own, other.chara.model);
        Assert.True(own.ActiveSelf);
        Assert.Equal(AttackType.Axe, other.chara.attackType);

        // The look is that of model 4 and user 9, who need not be in the match. Taking it off
        // sends model 1 and no user.
        void Disguise(bool isOn) => world.Report(other, data =>
            (data.state, data.modelid, data.disguise_userid) = isOn ? ((uint)PlayerStateMask.Disguise, 4, 9) : (0, 1, 0));
    }

    [Theory]
    [InlineData(PlayerStateMask.Dead, "dead")]
    [InlineData(PlayerStateMask.Weakness, "idle_weakness")]
    public void WhoLosesADisguiseByFallingLiesThereAsHimself(PlayerStateMask state, string motion)
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var own = self.chara.model;
        world.Report(self, static data =>
        {
            data.state = (uint)PlayerStateMask.Disguise;
            data.modelid = CharModelIds.Rusk;
            data.disguise_userid = 9;
        });
        MatchWorld.Until(() => self.chara.model != own, "the disguise");
        // The fall and the loss of the disguise come in one report, so the motion has to end up on
        // his own model and not on the one just taken away.
        world.Report(self, data =>
        {
            data.state = (uint)state;
            data.modelid = CharModelIds.Perry;
            data.disguise_userid = 0;
        });
        Assert.Equal(own, self.chara.model);
        MatchWorld.Wait(0.5f);
        Assert.True(self.chara.IsPlayingMotion(Animator.Hash(motion), 0));
    }

    [Fact]
    public void WhoseBlowEndsHisDisguiseStrikesOn()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var own = self.chara.model;
        world.Report(self, static data => (data.state, data.modelid, data.disguise_userid) = ((uint)PlayerStateMask.Disguise, CharModelIds.Rusk, 9));
        MatchWorld.Until(() => self.chara.model != own, "the disguise");
        Strike();
        MatchWorld.Wait(0.2f);
        // The swing is held still at the very moment the model is exchanged, the worst time for a
        // swing to find its end.
        self.chara.StartHitStop(1);
        world.Report(self, static data => (data.state, data.modelid, data.disguise_userid) = (0, CharModelIds.Perry, 0));
        Strike(); // he still holds the button
        MatchWorld.Wait(1.5f);
        // If the swing lost its end along with the old model, the sub action would stay set.
        Assert.Equal(PlayerObject.SubAction.None, self.chara.subAction);

        void Strike()
        {
            self.chara.ActPlaySelectSlot();
            self.chara.ActPlaySelectSlotEnd();
        }
    }

    [Fact]
    public void SkillsCoolDownWhileTheyCanStillBeUsed()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var appear = PlayerMsgPackGen.AppearSkill.Get();
        appear.skill_list.Add(new IngameMsgPackGen.SkillData { skill_uniqid = 1, skillid = SkillIds.Mine, cool_time = 2, rest_use_count = -1 });
        appear.skill_list.Add(new IngameMsgPackGen.SkillData { skill_uniqid = 2, skillid = SkillIds.Reaper, cool_time = 0, rest_use_count = 1 });
        self.chara.AddSkill(appear);
        appear.Release();
        var (mine, reaper) = (self.chara.GetSkillInfoByUniqID(1), self.chara.GetSkillInfoByID(SkillIds.Reaper));
        // A skill with a cool time starts with all of it still to wait, one without is ready at
        // once.
        Assert.Equal((1, 0), (mine.remainCoolTimeRate, reaper.remainCoolTimeRate));
        MatchWorld.Wait(1);
        // One of two seconds has passed, so half is left. The last argument means one decimal
        // place.
        Assert.Equal(0.5f, mine.remainCoolTimeRate, 1);
        reaper.OnUse(300, 0);
        MatchWorld.Wait(2);
        // The first skill has had three seconds for its two and is ready. The other was used with
        // 0 as the second argument, and its 300 must not have gone down in the two seconds since.
        Assert.Equal((0, 300), (mine.remainCoolTime, reaper.remainCoolTime));

        self.chara.ActSkill(1);
        Assert.Equal(PlayerObject.ActionID.skill, self.chara.actionID);
        MatchWorld.Wait(1.2f);
        // The action has to end by itself, or he could do nothing else after the skill.
        Assert.Equal(ActionObject.ActionID.idle, self.chara.actionID);
    }

    /// <summary>
    /// Replaces the whole state, so flags from earlier reports are dropped unless they are named
    /// again, and 0 clears them all.
    /// </summary>
    private void Report(PlayerManager.PlayerInfo player, PlayerStateMask state) => world.Report(player, data => data.state = (uint)state);

    [Fact]
    public void WhoStopsJustAsHisSkillBeginsStands()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        world.Game.isGameStart = true;
        world.Walk(1, 0, 1);
        Assert.True(self.chara.IsPlayingMotion(CharacterObject.MotionHashs.run, 0));
        self.chara.ActSkillSync(SkillIds.SecondSight); // it has no motion
        // The stick is let go right after the skill begins. Even so, the legs must leave the run.
        world.Walk(0, 0, 1);
        Assert.True(self.chara.IsPlayingMotion(ActionObject.MotionHashs.idle, 0));
    }

    private static void Run(PlayerManager.PlayerInfo player, Vector3 stick, float seconds)
    {
        // Counts 30 steps to the second, so 0.3 seconds make 9. The stick is given anew before
        // each frame, as a held one would be.
        for (int i = (int)(seconds * 30); i > 0; i--)
        {
            player.chara.ActMoveVelocity(stick);
            Runtime.Frame();
        }
    }

    /// <summary>
    /// Stands in for the receiver of hits and keeps each one, repeats included, so that a test can
    /// count how often a player was struck.
    /// </summary>
    private sealed class Hits : IEventColliderProcessor
    {
        private readonly System.Collections.Generic.List<PlayerObject> hits = [];

        public int On(PlayerManager.PlayerInfo player) => hits.FindAll(hit => hit == player.chara).Count;

        /// <summary>
        /// The collider belongs to some part of the body, so the player is looked for among its
        /// parents.
        /// </summary>
        public void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode) =>
            hits.Add(destCollider.GetInParents<PlayerObject>());
    }
}
