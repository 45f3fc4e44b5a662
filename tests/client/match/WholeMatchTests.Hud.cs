/*
 * Plays matches with a real client and a server in the same process, and checks what the HUD
 * shows: messages, marks, weather, the bag and the names of the players. Each test starts the
 * match with Begin or BeginOnFoot, then moves players, presses keys or hands events straight to
 * the HUD, and lets time pass with Wait or Until before it reads a field of Hud. Rules and the
 * plan of the island have to be set before the match begins. Where a test writes player data that
 * the server would contradict, it first detaches the handlers of RoomManager.
 */
using Game.Content;
using Servers.Matches;

namespace ClientTests.Match;

// The messages of the HUD during a match, and when they end.
public partial class WholeMatchTests
{
    /// <summary>
    /// A case that names an event opens a page over the HUD before the chest goes, so the message
    /// also has to close while it is covered.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(InGameTop.ToInGameHelpEvent)]
    [InlineData(InGameTop.ToCraftEvent)]
    public void WhatGoesAwayBelowAWindowTakesItsMessageAlong(string window)
    {
        BeginOnFoot();
        var chest = Find(GimmickIds.CrateForTwo);
        // At 2.2 along Z he is near enough for the chest's notice but not on one of its plates,
        // which would bring up the call for a second player instead.
        Put(Self, chest.gimmickObject._position - new Vector3(0, 0, 2.2f));
        var message = Hud.go_NoticeGimmickMessageTween.Transform;
        // The notice opens and closes by its Y scale, so exactly 1 means fully open and 0 fully
        // closed.
        Until(() => message.LocalScale.Y == 1, "the message of the chest");
        if (window != "")
        {
            GameWorld.Tap(window);
            // Everything but "ToCraft" is taken to lead to the help page, so a further window
            // needs its own page name here.
            GameWorld.Reach(window == "ToCraft" ? "CraftMenu" : "InGameHelp");
        }
        // The chest goes through the client's own manager as if its time had run out. The player
        // stays where he is, so walking away cannot be what closes the message.
        GimmickManager.instance.DestroyGimmick(chest.id, isTimeOver: true);
        Until(() => message.LocalScale.Y == 0, "the end of the message");
    }

    [Fact]
    public void TheSameKeyOpensAndClosesTheMissions()
    {
        BeginOnFoot();
        // Two rounds show that closing the list leaves it ready to open again.
        foreach (int alpha in new[] { 1, 0, 1, 0 })
        {
            Press(Key.M);
            Assert.Equal(alpha, Hud.scoreListCanvasGroup.Alpha);
        }
    }

    /// <summary>The chest's call for a second player lies in front of the notice that explains the chest.</summary>
    [Fact]
    public void WhoWaitsAtAChestReadsThatHeWaits()
    {
        BeginOnFoot();
        // The first access point is one of the chest's plates. Standing on it alone starts the
        // waiting.
        Put(Self, Find(GimmickIds.CrateForTwo).gimmickObject.GetAccessPoints()[0].transform.Position);
        Until(() => Hud.txt_CoopText.Owner.Active, "its call for another player");
        // Gives both notices time to reach their size, because Front passes over whatever still
        // has a Y scale of 0.
        Wait(1);
        Assert.Equal("Together", Front());
        // Off the plate but still beside the chest, so the call ends while the plain notice stays.
        Put(Self, Find(GimmickIds.CrateForTwo).gimmickObject._position - new Vector3(0, 0, 2.2f));
        Until(() => !Hud.go_NoticeCoopTween.ActiveSelf, "the end of the waiting");
        Assert.Equal("Thing", Front());

        // Looks through the notices that share a parent and names the last one that is active and
        // has any height, since later children are drawn over earlier ones. It throws if none is
        // showing.
        static string Front()
        {
            var place = Hud.go_NoticeCoopTween.Transform.Parent;
            return Enumerable.Range(0, place.ChildCount).Select(place.Child).Last(static notice => notice.Owner.Active && notice.LocalScale.Y > 0).Name;
        }
    }

    [Fact]
    public void WhoStandsAgainNoLongerReadsWhenHeGetsUp()
    {
        // Built on Quick because BeginOnFoot replaces the rules only while they equal the default.
        // Starting from the default here would lose the walking speed that Put relies on.
        // AloneUpTime lets him get up by himself after 1.5 seconds.
        game.Rooms.Rules = Quick with { DrifterHealth = 8, AloneUpTime = 1.5f };
        BeginOnFoot();
        var notice = Hud.tw_NoticeNotOperationTween.Transform;
        BrokenMatchTests.StrikeDown();
        // Both conditions have to hold in the same frame: he is down, and the notice is fully
        // open. Otherwise the check for 0 at the end could pass without the notice ever having
        // appeared.
        Until(() => Self.chara.isWeakness && notice.LocalScale.Y == 1, "what becomes of him");
        Until(() => !Self.chara.isWeakness, "him on his feet");
        Wait(0.1f); // pages hear of it in the next frame
        Assert.Equal(0, notice.LocalScale.Y);
    }

    [Fact]
    public void WhoStepsOnAPlateStunnedIsCountedOnceHeHasRecovered()
    {
        BeginOnFoot();
        var chest = Find(GimmickIds.CrateForTwo).gimmickObject;
        Put(Self, Find(GimmickIds.Snare).gimmickObject._position);
        Until(() => Self.chara.isStuned, "the snare");
        // Moves him on the client alone, without the message that Put would send, because he has
        // to come to lie on the plate while he is still stunned.
        var plate = Self.chara._position = chest.GetAccessPoints()[0].transform.Position;
        Until(() => !Self.chara.isStuned, "his recovery");
        Put(Self, plate); // now the server believes that he is there
        Until(() => chest.GetAccessedCount() == 1, "him on the plate");
        Assert.False(Self.chara.isStuned);
        // Again only the client's position changes. The count has to fall because he has left the
        // plate, with no call to Put to help it along.
        Self.chara._position = plate + new Vector3(0, 0, 2);
        Until(() => chest.GetAccessedCount() == 0, "the free plate");
        // A late answer about the plate could count him once more, so the zero has to last a
        // second.
        Wait(1);
        Assert.Equal(0, chest.GetAccessedCount());
    }

    [Fact]
    public void NoMessageRunsOutOfItsPlate()
    {
        BeginOnFoot();

        // The player's task stands beside the points of the raft.
        float room = Hud.repairGauge.txt_Points.UITransform.RectIn(Hud.repairGauge.Transform).Max.X
            - Hud.ui_QuestStatus.txt_QuestProgress.UITransform.RectIn(Hud.repairGauge.Transform).Min.X - Styles.Width("1000 / 1000", Styles.Label) - 8;
        // The room runs from the left edge of the task to the right edge of the points, less the
        // width of "1000 / 1000" and 8 units between the two. The lower bound of 1 makes a text
        // without any width fail as well.
        for (int progress = 0; progress < (int)QuestProgress.SizeofQuestProgress; progress++)
            Assert.InRange(Styles.Width(StringContainer.GetText("QuestProgress", progress), Styles.Label), 1, room);

        for (var thing = GimmickContainer.instance.GetTop(); thing.isValid; thing.Next())
            AssertFits(Hud.txt_GimmickMessage, StringContainer.GetText("GimmickNotifyMessage", thing.container_key));
        // Rows up to and including PlaceIsTaken are messages. Twelve wide letters take the place
        // of {0}, so that a long insertion fits too.
        for (int row = 0; row <= MessageIds.PlaceIsTaken; row++)
            AssertFits(Hud.txt_NoticeNotOperationCause, StringContainer.GetText("ExceptionDisplayComment", row).Replace("{0}", "WWWWWWWWWWWW"));
        for (var food = ItemContainer.instance.GetTop(); food.isValid; food.Next())
        {
            if (!food.IsEatenBy(PlayerType.Drifters)) continue;
            // The key of the food serves as the row of the message, so foods and the numbered
            // messages above share one table.
            string meal = StringContainer.GetText("ExceptionDisplayComment", food.container_key);
            AssertFits(Hud.txt_NoticeNotOperationCause, meal);
            // The space before the number matters: without it, a text with "15 health" would pass
            // for a food that heals 5. Poison is exempt from naming a number.
            if (food.materialType != ItemMaterialType.PoisonFood) Assert.Contains($" {food.GetHealing()} health", meal);
        }
        // A weapon's name is measured in the slot of the weapon and any other name in the first
        // pocket, because the two places can differ in width.
        for (var item = ItemContainer.instance.GetTop(); item.isValid; item.Next())
            AssertFits((item.type == ItemType.Equip ? (SlotItemBase)Hud.ui_ItemSlotUI.equipmentSlot : Hud.ui_ItemSlotUI.slotItems[0]).txt_Name, item.name);
        foreach (string ghost in (string[])["EscapeFailedText", "PsychopathDeadText"]) AssertFits(Hud.txt_EscapeFailedStateText, Hud.GetString(ghost));

        // Writes the text into its real place and measures it there. It fits if it is no wider
        // than the place or, where the place wraps, no higher than two lines of a label. The place
        // keeps the last text, so nothing after this may count on the old one.
        static void AssertFits(TextEx place, string text)
        {
            place.Content = text;
            bool fits = place.PreferredWidth <= place.UITransform.Width || place.Wraps && place.PreferredHeight <= 2 * Styles.Label.Line;
            Assert.True(fits, $"\"{place.Content}\" takes {place.PreferredWidth} of {place.UITransform.Width}.");
        }
    }

    [Theory]
    [InlineData(GlobalEventType.HeavyRain)]
    [InlineData(GlobalEventType.Trunade)]
    public void WeatherTravelsWithThePlayerButDoesNotTurnWithHim(GlobalEventType type)
    {
        BeginOnFoot();
        // Hands the weather straight to the HUD, so the test doesn't depend on when the server
        // plans any.
        Hud.ExecNoticeGlobalEvent(new() { eventType = type, restTime = 60 });
        Until(() => Hud.cameraController.effectObject != null, "the weather");
        var weather = Hud.cameraController.effectObject.Transform;
        // Moves and turns the player three times and notes where the weather lies relative to him
        // and which way it faces. Distinct leaves a single entry only if all three agree. The yaws
        // 0, 90 and 180 also give the X positions 0, 1 and 2, and rounding to one decimal swallows
        // small lags.
        Assert.Single(new[] { 0, 90, 180 }.Select(yaw =>
        {
            Put(Self, new Vector3(yaw / 90, 0, 10));
            Self.chara._rotation = Rotation3.Euler(0, yaw, 0);
            Wait(0.1f);
            var place = weather.Position - Self.chara._position;
            return (MathF.Round(place.X, 1), MathF.Round(place.Z, 1), MathF.Round(weather.Forward.X, 1), MathF.Round(weather.Forward.Z, 1));
        }).Distinct());
    }

    [Fact]
    public void ANoticeInTheFirstSecondsWaitsUntilThePlayerHasReadHisRole()
    {
        // Begin instead of BeginOnFoot, which returns only after AwaitControls, while this test
        // has to catch the role as it is being shown.
        Begin();
        Until(static () => Hud.tw_NoticePlayerTypeTween.isPlaying, "his role");
        Hud.PreNoticeGlobalEvent(GlobalEventType.HeavyRain);
        var notice = Hud.tw_NoticeGlobalEventTween;
        // By now the notice would have shown itself if it did not wait, since his role is still on
        // the screen.
        Wait(1);
        Assert.False(notice.Owner.Active);
        Until(static () => !Hud.tw_NoticePlayerTypeTween.isPlaying, "the end of it");
        Wait(3);
        // It has to be active and at full height, so a notice that was merely dropped fails here.
        Assert.Equal((true, 1), (notice.Owner.Active, notice.Transform.LocalScale.Y));
    }

    [Fact]
    public void ABoltThatFallsNearClosesTheCraftMenu()
    {
        BeginOnFoot();
        Hud.ExecNoticeGlobalEvent(new() { eventType = GlobalEventType.HeavyRain, restTime = 60 });
        GameWorld.Tap(InGameTop.ToCraftEvent);
        GameWorld.Reach("CraftMenu");
        // The place of the blast goes in as two whole numbers, X before Z. The cast cuts off the
        // fraction, so 10.7 becomes 10 and the blast lies less than one unit from him on either
        // axis.
        var place = new Quoll.Collections.List<int>();
        place.Add((int)Self.chara._position.X);
        place.Add((int)Self.chara._position.Z);
        InGameManager.instance.globalSubEventData = new() { parameter_type = GlobalEventParameterType.Explosion, parameter = place };
        Hud.NoticeGlobalSubEvent();
        // Nobody taps anything here, so only the bolt can have brought the HUD back to the top.
        GameWorld.Reach("InGameTop");
    }

    [Fact]
    public void TakingSomethingUpSoundsOnce()
    {
        // Two logs and a bow lie apart from each other, so that each Put picks up one thing at
        // most.
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 2, 12), (ItemIds.Log, 5, 12), (ItemIds.Bow, -4, 12)] });
        BeginOnFoot(capsule: CapsuleIds.Tailwind);
        Assert.Equal(1, Sounds(() => Put(Self, new Vector3(2, 0, 12))));
        Assert.Equal(1, Sounds(() => Put(Self, new Vector3(5, 0, 12))));
        Assert.Equal(0, Sounds(() => Hud.SendEvent(HudEvents.UseCapsule, 0)));
        // A bow goes to the hand and not into the bag. It makes no sound of taking, but brings up
        // the hint on how to shoot.
        Assert.Equal(0, Sounds(() => Put(Self, new Vector3(-4, 0, 12))));
        Assert.Equal("Hold to shoot ahead. Stand still to aim.", Hud.txt_NoticeNotOperationCause.Content);
        Assert.Equal(0, Sounds(() => GameWorld.Tap(InGameTop.PutItemEvent, 0)));

        // Empties the log before the deed and counts only the sound of taking, so other clips
        // don't matter. The wait of 0.7 seconds lets a second, unwanted sound come in, which would
        // make the count 2.
        int Sounds(Action deed)
        {
            sounds.Heard.Clear();
            deed();
            Wait(0.7f);
            return sounds.Heard.Count(static name => name == "se_getitem");
        }
    }

    [Fact]
    public void WalkingOverAnotherWeaponLeavesTheOwnInTheHand()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Hammer, 2, 12), (ItemIds.Knife, 5, 12)] });
        BeginOnFoot();
        Put(Self, new Vector3(2, 0, 12));
        Until(() => Self.chara.equipmentId == ItemIds.Hammer, "the hammer in the hand");
        Put(Self, new Vector3(5, 0, 12));
        // Time enough for a wrong exchange to happen. The hammer was in the hand before, so an
        // immediate check would prove nothing.
        Wait(0.5f);
        Assert.Equal(ItemIds.Hammer, Self.chara.equipmentId);
        // Nothing but the key changes between the two checks, so the exchange has to come from F.
        Input.Press(Key.F);
        Wait(0.5f);
        Input.Release(Key.F);
        Until(() => Self.chara.equipmentId == ItemIds.Knife, "the knife in the hand");
    }

    [Fact]
    public void TheEdgeOfTheScreenTellsOfTheTimeLeftOnTheGround()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        // After 20 seconds on the ground the edge has to glow clearly, but not yet in full.
        Assert.InRange(Glow(0, PlayerStateMask.Weakness, seconds: 20), 0.6f, 0.8f);
        // With health back and no state set, the glow goes at once and he says that he is up.
        Assert.Equal(0, Glow(60, 0, seconds: 0.5f));
        Assert.Equal("Back on my feet!", Said);
        Assert.Equal(0, Glow(10, 0, seconds: 0.5f)); // he stands

        // Writes health and state into the player's own data, reports the change the way an update
        // would, and returns the opacity of the warning after the given time. The calls build on
        // each other: getting up at 60 health only means something after the fall before it.
        float Glow(int health, PlayerStateMask state, float seconds)
        {
            (Self.data.hp, Self.data.state) = (health, (uint)state);
            Self.OnUpdatePlayerData(Self.data, isMove: false);
            Wait(seconds);
            return Hud.playerStatus.img_lifeWarning.Color.A;
        }
    }

    [Theory]
    [InlineData(1334, 750)]
    [InlineData(800, 600)]
    public void AllPocketsLieBetweenTheWeaponAndTheActionButton(int width, int height)
    {
        // As many extra pockets as the bag can ever have, so that the longest possible row is
        // measured. Nobody walks here, so the default speed will do.
        game.Rooms.Rules = MatchRules.Default with { ExtraPockets = Inventory.itemSlotMax };
        Begin();
        AwaitControls();
        Screen.Resize(width, height);
        // The layout follows the new size only in a later frame.
        Wait(0.1f);
        var bag = Hud.ui_ItemSlotUI;
        Assert.All(bag.slotItems, static slot => Assert.True(slot.Owner.Active));
        // From left to right: the weapon, the pockets in their order, then the action button. The
        // loop below relies on this order.
        UITransform[] row = [bag.equipmentSlot.btn_ItemSlotItem.UITransform, .. bag.slotItems.Select(static slot => slot.rectTrans), (UITransform)Hud.Transform.FindDeep("Action")];
        // All rectangles are taken relative to the HUD, since parts with different parents could
        // not be compared otherwise.
        var places = Array.ConvertAll(row, part => part.RectIn(Hud.Transform));
        // Neighbours that merely touch fail too: a part that ends at 100 needs the next one to
        // start beyond 100.
        for (int i = 1; i < places.Length; i++) Assert.True(places[i - 1].XMax < places[i].XMin, $"{i - 1} {places[i - 1]} reaches {i} {places[i]}");
    }

    [Theory]
    [InlineData(1334, 750)]
    [InlineData(800, 600)]
    public void MarksAtTheEdgeDontCoverTheRole(int width, int height)
    {
        BeginOnFoot();
        Screen.Resize(width, height);
        Wait(0.1f);
        // Compares the whole root of the compass and not single marks, so the result doesn't
        // depend on where the marks happen to be.
        Assert.False(Hud.rt_CompassRoot.RectIn(Hud.Transform).Overlaps(Hud.img_NoticePlayerTypeBG.UITransform.RectIn(Hud.Transform)));
    }

    [Fact]
    public void NoOtherMarkHidesThatOfTheRaft()
    {
        // The plan stays as it is. Only the stage matters, because the spot below fits its raft
        // and chest.
        game.PlanIsland(static plan => plan, StageIds.LanternCrook);
        BeginOnFoot();
        Put(Self, new Vector3(24, 0, 4)); // a chest lies beyond the raft
        Assert.Equal(1, RaftMark.Get<CanvasGroup>().Alpha);
    }

    [Fact]
    public void FogGoesOnWhileOneIsAboardAndEndsInTime()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would put him ashore
        // Eight seconds is short enough to outlast in a test, yet long enough for the first two
        // changes of Board, each of which waits a second.
        var fog = new InGameManager.GlobalEventInfo { eventType = GlobalEventType.Fog, restTime = 8 };
        fog.parameterType.Add(GlobalEventParameterType.OffCompass);
        // A running bonus and then a falling gauge put icons and effects on the screen, which the
        // fog has to hide with the rest.
        InGameManager.instance.OnRecvFacilityBonusNotice(FacilityType.Raft, new(), 60);
        // The step from 9 down to 5 is what sets off the sign of damage. A single update would
        // have nothing to fall from.
        foreach (int rate in (int[])[9, 5]) Hud.repairGauge.OnGaugeUpdate(rate, rate * 10, isFromServer: true);
        Assert.True(Hud.repairGauge.go_shipDamage.Active);
        Hud.ExecNoticeGlobalEvent(fog);
        Assert.False(Hud.repairGauge.Owner.Active);
        Assert.True(Hud.txt_RepairGaugeHidden.Enabled); // instead of an empty place
        Assert.False(Hud.repairGauge.t_BonusIconGroup.Owner.Active);
        // An update in the fog must not play its animation, or it would give away what the fog
        // hides.
        Hud.repairGauge.OnGaugeUpdate(7, 70, isFromServer: true);
        Assert.False(Hud.repairGauge.twn_UpdateRepairGaugeTween.isPlaying);
        // On board he sees the gauge again, but no effect left over from before the fog.
        Board(PlayerEscapeState.Ready);
        Assert.True(Hud.repairGauge.Owner.Active);
        Assert.False(Hud.txt_RepairGaugeHidden.Enabled);
        Assert.False(Hud.repairGauge.go_shipDamage.Active || Hud.repairGauge.gaugeUpdateFx.Owner.Active); // all that was before
        Board(PlayerEscapeState.None);
        Assert.False(Hud.repairGauge.Owner.Active);
        Board(PlayerEscapeState.Ready);
        // Three changes of Board took a second each, so with these 6 seconds about 9 have passed
        // and the fog of 8 must be over, although he is aboard.
        Wait(6);
        Assert.True(fog.isEnd);

        // Sets how far he is with boarding, reports it like an update from the server, and gives
        // the HUD a second to follow.
        void Board(PlayerEscapeState state)
        {
            Self.data.escape_state = state;
            Self.OnUpdatePlayerData(Self.data, isMove: false);
            Wait(1);
        }
    }

    [Fact]
    public void SecondSightSeesTheIslandInAnyWeather()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would take the skill away
        Hud.ExecNoticeGlobalEvent(new() { eventType = GlobalEventType.Trunade, restTime = 60 });
        // The weather needs time to thicken. Without it, the low haze below could be that of a
        // clear sky.
        Wait(2);
        // Adds the bit to those already set, so his other states remain.
        Self.data.state |= (uint)PlayerStateMask.SecondSight;
        Hud.UpdatePlayerUI(Self.data);
        Wait(0.1f);
        var settings = InGameSettingsManager.instance.cameraController;
        // Measured as far off as height and distance of the skill's view together, where at most
        // 0.3 of haze may lie.
        Assert.InRange(RenderSettings.Current.HazeAt(settings.clairvoyanceHeight + settings.clairvoyanceDistance), 0, 0.3f);
    }

    [Fact]
    public void OnlyKillerAndVictimReadWhoItWasAndNobodyCanAccuseTheDead()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        var players = new Quoll.Collections.List<PlayerManager.PlayerInfo>();
        PlayerManager.instance.GetAllPlayer(players);
        // Everyone but the player himself. The test needs at least three of them: two who die and
        // one who lives.
        var crew = players.ToArray().Where(static player => player != Self).ToArray();

        Assert.Equal("", Die(crew[0], crew[1].id));
        Assert.Equal($"You struck down {Name(crew[1])}", Die(crew[1], Self.id));
        Hud.UpdatePlayerUI(Self.data);
        // The first two are dead and can't be accused any more, the third is alive.
        Assert.Equal([true, true, false], crew[..3].Select(static player => IsNamePale(player.id)));
        Assert.Equal($"{Name(crew[2])} struck you down", Die(Self, crew[2].id));
        // Cleared between his two deaths, after which the second has to write a text of its own.
        Self.showDeadCause = false;
        Assert.Equal("Somebody struck you down", Die(Self, 77, DamageCauseType.Arrow)); // on this client it has hit a tree

        // Names the attacker first and reports the death after that, because the text is made from
        // both. Returns the text that the HUD holds afterwards.
        static string Die(PlayerManager.PlayerInfo player, int killer, DamageCauseType cause = DamageCauseType.Player)
        {
            player.OnChangeLastAttacker(cause, killer);
            (player.data.hp, player.data.state) = (0, (uint)PlayerStateMask.Dead);
            player.OnUpdatePlayerData(player.data, isMove: false);
            return Hud.txt_DeadCause.Content;
        }

        static string Name(PlayerManager.PlayerInfo player) => RoomManager.instance.GetRoomMemberInfo(player.id).name;
    }

    /// <summary>A mate loses the connection, comes back, and gives up.</summary>
    [Fact]
    public void TheNameOfAMateWhoIsAwayIsPale()
    {
        using var mate = new ScriptedClient(2, game.Rooms.Stages[StageIds.MangroveCove]);
        // Without a poll in every frame the second client would not handle its messages. It has to
        // be in place before Begin, which already waits for him.
        everyFrame = mate.Poll;
        // The first step runs while the room gathers: he joins and reports himself ready. The
        // second answers the change to the scene of the match.
        Begin(() =>
        {
            Join(mate);
            Wait(0.5f);
            mate.Ask<PlayerMsgPackGen.Ready>();
        }, () => mate.Ask<PlayerMsgPackGen.ChangeScene>());
        AwaitControls();
        // The name must start out in full colour, or the waits for a pale one would end at once.
        Assert.False(IsNamePale(2));

        // Closes the connection without a word, unlike the request to leave at the end. Both have
        // to make the name pale.
        mate.Close();
        Until(static () => IsNamePale(2), "a pale name");
        Until(static () => Hud.txt_NoticeNotOperationCause.Content == "Wren has lost the connection.", "the news");
        Join(mate);
        Wait(1);
        // He shows that he is back by moving, and only after that is his name expected to regain
        // its colour.
        mate.Ask<PlayerMsgPackGen.Move>(static move => move.target.transform.pos = new Vector3(1, 0, 10));
        Until(static () => !IsNamePale(2), "his return");
        mate.Ask<PlayerMsgPackGen.IngameLeave>();
        Until(static () => IsNamePale(2), "his retreat");
    }

    private static bool IsNamePale(int id)
    {
        // The button of a stamp carries the id of its player. Single throws if a player has no
        // stamp or more than one.
        var name = Hud.ui_stampList.playerStamps.Single(stamp => stamp.btn.clickEventID == id);
        return name.text.Color == name.offTextColor;
    }
}
