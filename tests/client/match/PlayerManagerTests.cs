/*
 * Checks how the players of a match take shape from what the server sends. A test adds players to
 * a MatchWorld, changes their records through Report or hands a notice to the player manager, lets
 * time pass with MatchWorld.Wait, and then reads the character, name plate, buffs or marks that
 * came of it. Models, weapons and effects may arrive some time after the report that asks for
 * them, so the waits belong to the checks. Where two reports follow each other without a wait,
 * that closeness is itself what is tested.
 */
namespace ClientTests.Match;

/// <summary>The players of a match, as the server's reports make and change them.</summary>
public sealed class PlayerManagerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of this class for each test, so each test begins with a world of
    /// its own, and Dispose ends it.
    /// </summary>
    private readonly MatchWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EachPlayerGetsWhatDrivesItAPlateAndAColour()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var other = world.Add(12, 2, 0, modelId: CharModelIds.Tobb);
        var bot = world.Add(-2, -2, 0);
        Assert.IsType<SelfController>(self.controller);
        Assert.IsType<OtherPlayerController>(other.controller);
        Assert.IsType<OtherPlayerController>(bot.controller);
        Assert.Equal(self, world.Players.selfPlayer);
        // The players were added in the order self, other, bot, but the bot is expected first, so
        // an index does not follow the order of joining.
        Assert.Equal([bot, self, other], Enumerable.Range(0, 3).Select(world.Players.GetPlayerForIndex));
        Assert.True(other.GetNamePlate().Owner.Active);
        Assert.Equal(3, world.Room.startData.playerData.Select(data => world.Players.GetPlayer(data.userid).chara.color).Distinct().Count());

        // He stood at index 2 of the three. Once he has escaped, that index must give null.
        world.Report(other, data => data.escape_state = PlayerEscapeState.Escape);
        Assert.Null(world.Players.GetPlayerForIndex(2));
    }

    [Fact]
    public void APlayerWhoseModelIsMissingWearsTheFirstOne()
    {
        world.Add(MatchWorld.Self, 0, 0);
        Assert.NotNull(world.Add(12, 2, 0, modelId: 999).chara.model);
    }

    [Fact]
    public void OthersGoOnWhenOneReportNamesAStranger()
    {
        var other = world.Add(12, 2, 0);
        var notice = IngameMsgPackGen.StatusNotice.Get();
        // The stranger is put in front on purpose: if handling stopped at him, the known player
        // behind him in the list would not move.
        notice.player_list.Add(new IngameMsgPackGen.PlayerData { userid = 77 });
        var data = new IngameMsgPackGen.PlayerData();
        // A copy is changed, not the player's own record, so that the new place reaches him only
        // through the notice.
        other.data.CopyTo(data);
        data.transform.pos = new Vector3(2, 0, 0.4f);
        data.state = (uint)PlayerStateMask.Run;
        notice.player_list.Add(data);
        world.Players.OnRecvStatusNotice(notice);
        notice.Release();
        MatchWorld.Wait(0.3f);
        // He started at Z 0 and was reported at 0.4. The lower bound proves that he moved, and the
        // upper one allows him to run on past the reported place.
        Assert.InRange(other.chara._position.Z, 0.35f, 1.2f);
    }

    [Fact]
    public void AnotherPlayerSwingsWhatTheServerPutsIntoTheHand()
    {
        var other = world.Add(12, 2, 0);
        // The notice of the blow may come before that of the weapon.
        other.recvCtrl.OnUpdateAttactState(isReady: true, ItemIds.Axe);
        world.Report(other, data => data.equipmentid = ItemIds.Axe);
        // The same weapon is reported twice before any time passes, and still only one may hang in
        // the hand.
        world.Report(other, data => data.equipmentid = ItemIds.Axe);
        MatchWorld.Wait(0.2f);
        var hand = other.chara.equipCtrl.attachTransform;
        Assert.Equal(1, CountWeapons(hand));
        Assert.Equal(AttackType.Axe, other.chara.attackType);
        Assert.True(other.chara.IsPlayingMotion(PlayerObject.MotionHashs.attack_axe, 1));

        world.Report(other, data => data.equipmentid = 0);
        MatchWorld.Wait(0.1f);
        Assert.Equal(0, CountWeapons(hand));
        // Two in a row, before the first has arrived
        world.Report(other, data => data.equipmentid = ItemIds.Axe);
        // The knife is asked for while the axe may still be on its way. Whichever comes later must
        // not hang beside the other, so the count has to be 1.
        world.Report(other, data => data.equipmentid = ItemIds.Knife);
        MatchWorld.Wait(0.2f);
        Assert.Equal(1, CountWeapons(hand));
    }

    [Fact]
    public void AHiddenPlayerHidesWithPlateWeaponAndEffects()
    {
        var other = world.Add(12, 2, 0);
        world.Report(other, data => data.equipmentid = ItemIds.Axe);
        AttachBuff(other, 1, 501, 12);
        MatchWorld.Wait(0.2f);
        var weapon = other.chara.equipCtrl.attachTransform.Owner.GetInChildren<MeshRenderer>();
        // The look is kept from before he hides, so that the end of the test can prove that the
        // very same material returns.
        var (look, body) = (weapon.SharedMaterial, other.chara.rendererProperty.renderers.datas[0]);
        Assert.True(other.buffList.datas[0].fx.isPlaying);

        world.Report(other, data => data.state |= (uint)PlayerStateMask.Stealth);
        Assert.Equal(world.Settings.playerObject.otherStealthMaterial, weapon.SharedMaterial);
        Assert.False(weapon.CastsShadow || body.CastsShadow);
        Assert.False(other.GetNamePlate().Owner.Active);
        // The buff stays in the list while he is hidden and only its effect stops. That is why the
        // same entry can play again below.
        Assert.False(other.buffList.datas[0].fx.isPlaying);

        world.Report(other, data => data.state = 0);
        Assert.Equal(look, weapon.SharedMaterial);
        Assert.True(weapon.CastsShadow && body.CastsShadow);
        Assert.True(other.GetNamePlate().Owner.Active);
        Assert.True(other.buffList.datas[0].fx.isPlaying);
    }

    [Fact]
    public void ABuffThinsOutAndEndsByTheServersClock()
    {
        var other = world.Add(12, 2, 0);
        AttachBuff(other, 1, 501, 12);
        AttachBuff(other, 1, 501, 12); // the report repeats
        var buff = Assert.Single(other.buffList);
        MatchWorld.Wait(9);
        // After 9 of 12 seconds a quarter of the time is left, 3 / 12 = 0.25, and the particles'
        // lifetime is expected to have shrunk to about that share.
        Assert.InRange(buff.fx.particles[0].LifetimeFactor, 0.2f, 0.3f);
        // The same kind of buff with a new uniqid takes the place of the old one instead of
        // standing beside it.
        AttachBuff(other, 1, 502, 12);
        Assert.Equal(502, Assert.Single(other.buffList).info.uniqid);
        MatchWorld.Wait(12.5f);
        Assert.Empty(other.buffList);

        AttachBuff(other, 3, 503, 0); // for the whole match
        // With 0 seconds the end time equals the present, so a plain comparison with the clock
        // would have removed the buff by now.
        MatchWorld.Wait(1);
        Assert.Single(other.buffList);
        world.Report(other, data => data.state |= (uint)PlayerStateMask.Dead);
        Assert.Empty(other.buffList);
    }

    [Fact]
    public void ABuffThatEndsAboardNoLongerShowsAshore()
    {
        var other = world.Add(12, 2, 0);
        AttachBuff(other, 1, 501, 3);
        // The effect is fetched now because the buff ends after 3 seconds, while he is aboard, and
        // could not be reached through the list afterwards.
        var effect = other.buffList.datas[0].fx;
        world.Report(other, static data => data.escape_state = PlayerEscapeState.Ready);
        MatchWorld.Wait(4);
        world.Report(other, static data => data.escape_state = PlayerEscapeState.None);
        Assert.False(effect.Owner.Active);
    }

    /// <summary>When a player gets off the raft, his object is switched on, and all effects below it begin anew.</summary>
    [Fact]
    public void WhatHasBegunOrEndedJustBeforeBoardingDoesNotPlayAshore()
    {
        var other = world.Add(12, 2, 0);
        EffectManager.instance.LoadAhead("capsule_speed");
        // With the effect already loaded, the burst below begins at once, before he boards.
        MatchWorld.Until(static () => !EffectManager.instance.isLoading, "the effect");
        var burst = other.chara.CreateEffect("capsule_speed", Color.White, null);
        AttachBuff(other, 1, 501, 12);
        AttachBuff(other, 5, 502, 12);
        var (ended, lasting) = (other.buffList.datas[0].fx, other.buffList.datas[1].fx);
        other.RemoveBuff(501); // its last particles are still there
        world.Report(other, static data => data.escape_state = PlayerEscapeState.Ready);
        MatchWorld.Wait(3);
        world.Report(other, static data => data.escape_state = PlayerEscapeState.None);
        // Only the buff that still has time left, 12 seconds less the 3 aboard, may show again.
        // The burst and the removed buff must stay switched off.
        Assert.Equal((false, false, true), (burst.Owner.Active, ended.Owner.Active, lasting.Owner.Active));
    }

    [Fact]
    public void AShieldTakesOneBlow()
    {
        var (self, attacker) = (world.Add(MatchWorld.Self, 0, 0), world.Add(12, 2, 0));
        AttachBuff(self, 5, 501, 20);
        Assert.True(self.isUseProtectedCapsule);
        // The shield takes the first blow, so the ring stays dark and the shield is gone. The next
        // blow shows.
        Assert.Equal(0, Strike());
        Assert.False(self.isUseProtectedCapsule);
        Assert.InRange(Strike(), 0.5f, 1); // the new health was known before

        AttachBuff(self, 5, 502, 1);
        MatchWorld.Wait(1.5f); // nobody strikes him in time
        Assert.InRange(Strike(), 0.5f, 1);

        // How clearly the ring shows from where he was struck
        float Strike()
        {
            // The health sent is the one he already has, so the ring has to come from the blow
            // itself and not from a drop in health.
            world.Players.OnRecvPlayerDamage(new() { selfID = self.id, hp = self.data.hp, damage = 10, causeType = DamageCauseType.Player, causeId = attacker.id });
            MatchWorld.Wait(0.1f);
            return world.Players.selfMark.Get<SelfMark>().blow.Color.A;
        }
    }

    [Fact]
    public void ADisguiseComesAndGoesAndNeverStaysByMistake()
    {
        var model = world.Add(MatchWorld.Self, 0, 0, modelId: CharModelIds.Perry);
        var other = world.Add(12, 2, 0, modelId: CharModelIds.Rusk);
        var own = other.chara.model;
        Disguise(other, model);
        MatchWorld.Wait(0.5f);
        Assert.NotEqual(own, other.chara.model);
        // The character wears model 1, that of the other player, while the controller still
        // remembers 4, his own. Taking the disguise off relies on that.
        Assert.Equal((1, 4), (other.chara.modelId, other.controller.originalModelId));
        Undo();
        Assert.Equal(own, other.chara.model);
        Assert.True(own.Active);
        Assert.Equal(4, other.chara.modelId);

        // Taken off before it was there
        Disguise(other, model);
        Undo();
        // The wait gives the model that was asked for time to arrive. It must then be dropped,
        // since the disguise is already over.
        MatchWorld.Wait(0.5f);
        Assert.Equal(own, other.chara.model);
        Assert.True(own.Active);

        // His bubbles would show the name on his plate.
        Disguise(model, other);
        Assert.Equal("", model.GetNamePlate().userName.Content);

        void Disguise(PlayerManager.PlayerInfo player, PlayerManager.PlayerInfo look) => world.Report(player, data =>
        {
            data.state = (uint)PlayerStateMask.Disguise;
            data.modelid = look.data.modelid;
            data.disguise_userid = look.id;
            data.name = look.data.name;
        });
        void Undo() => world.Report(other, data =>
        {
            data.state = 0;
            data.modelid = CharModelIds.Rusk;
            data.disguise_userid = 0;
            data.name = "Player 12";
        });
    }

    [Fact]
    public void WhoIsDownCanBeHelpedFromNear()
    {
        world.Room.selfStartData.modelid = CharModelIds.Nell;
        var other = world.Add(12, 0, 4);
        world.Report(other, data => data.state |= (uint)PlayerStateMask.Weakness);
        var self = world.Add(MatchWorld.Self, 0, 0); // he comes back into the match
        // A tenth of the gauge is gone after 3 seconds, which fits a span of 30 seconds. It must
        // run although he fell before this client's player was there.
        MatchWorld.Wait(3);
        var (gauge, button) = (other.chara.deadGauge, other.chara.recoverAccessIcon.button);
        Assert.True(gauge.Owner.Active);
        Assert.Equal(0.9f, gauge.GetRemainValue(), 0.01f);
        Assert.Equal(2, button.longDownTime); // a medic is faster
        Assert.False(button.Owner.Active);
        // From 4 units away the button is off. Walking towards him brings it on.
        world.Walk(0, 1, 0.9f);
        Assert.True(button.Owner.Active);

        // Signs in the world take keys and fingers through the HUD.
        world.AddTouch();
        string sent = "";
        Quoll.ButtonEx.onEventSent = pressed => sent += pressed.clickEventName + pressed.clickEventID;
        Input.Press(Key.F);
        MatchWorld.Wait(0.1f);
        Input.Release(Key.F);
        // The hook is static and would outlive this test, so it is taken off again.
        Quoll.ButtonEx.onEventSent = null;
        // Name and id are joined for each event, so a second event from the same press would make
        // the text longer and fail here.
        Assert.Equal("StartRecover12", sent);

        // Somebody who is down himself cannot help, so the button goes although he is still near.
        world.Report(self, data => data.state |= (uint)PlayerStateMask.Weakness);
        MatchWorld.Wait(0.1f);
        Assert.False(button.Owner.Active);
        world.Report(other, data => data.state = 0);
        Assert.False(gauge.Owner.Active);
    }

    private static int CountWeapons(Transform hand)
    {
        int count = 0;
        for (int i = 0; i < hand.ChildCount; i++)
            if (hand.Child(i).Owner.Name.StartsWith("item_")) count++;
        return count;
    }

    private static void AttachBuff(PlayerManager.PlayerInfo player, int buffId, int uniqId, int seconds)
    {
        // The efficacy group is found under 1000 plus the buff's id, so buff 5 looks up 1005.
        // Without a valid group the buff is attached with a default efficacy.
        var efficacy = EfficacyContainer.instance.Get(1000 + buffId) is { isValid: true } group ? group.GetTop() : default;
        player.AttachBuff(new FieldMsgPackGen.BuffInfo { buffid = buffId, uniqid = uniqId, end_time = SVTime.GetNowTime() + seconds }, efficacy);
    }
}
