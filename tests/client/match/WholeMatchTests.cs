/*
 * Plays matches from the home screen to their end and checks what the client shows at each stage.
 * A test first sets the rules and the island plan on its GameWorld, then calls Begin, or Board if
 * it needs the time in which the match is still being built, and often AwaitControls before it
 * acts. Until and Wait advance the frames and run everyFrame after each one, so scripted players
 * act only while the test waits. Rooms run in the same process, which is why tests take the lock
 * on Servers.Program.Work before they reach into the server. The other parts of the class supply
 * these steps and the shortcuts to the HUD.
 */
using Servers.Matches;

namespace ClientTests.Match;

/// <summary>The whole game plays matches against its own room server: from the loading screen to the way home.</summary>
public sealed partial class WholeMatchTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for every test case, so each gets a GameWorld of
    /// its own, and Dispose ends it even when an assertion has failed.
    /// </summary>
    private readonly GameWorld game = new();

    /// <summary>The actions of other players.</summary>
    private Action everyFrame;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheCrewEscapes()
    {
        // The share is so small that a single log finishes the raft, and the departure follows
        // soon after. Tests that linger aboard use 60 instead of 2.
        game.Rooms.Rules = MatchRules.Default with { RaftShare = 0.001f, Departure = 2 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 12), (ItemIds.Sickle, 0, 12)] });
        Begin();
        AwaitControls();

        var items = ItemManager.instance.GetFieldItems().list;
        Until(() => items.count == 2, "the log and the weapon");
        Walk(new Vector3(0, 0, 12));
        for (int i = 0; i < items.count; i++) InGameManager.instance.SendGetItem(Self.id, false, items.datas[i].key);
        // The log goes into the inventory but the sickle becomes the equipment, so two items
        // picked up give a count of 1.
        Until(() => ItemManager.instance.GetInventoryCount() == 1 && Self.chara.equipmentId == ItemIds.Sickle, "both in the player's hands");
        Wait(0.1f);
        var slot = Hud.ui_ItemSlotUI.slotItems[0];
        Assert.Equal(("Log", true), (slot.txt_Name.Content, slot.img_frame.Enabled));

        // The key is held instead of calling Walk, because the end is a state of the match and not
        // a position.
        Input.Press(Key.W);
        Until(() => InGameManager.instance.questProgress == QuestProgress.StandbyEscape, "the finished raft");
        Input.Release(Key.W);
        Wait(1);
        Assert.Equal("raftkeel raftlog raftlogs rafthulled raftdeck1 raftdeck2 raftdeck3 raftmast raftyards raftstores raftlamp raftsail", RaftPieces);
        Assert.Equal(("Ready to sail", 100), (Hud.ui_QuestStatus.txt_QuestProgress.Content, Hud.repairGauge.progress));
        // The frame was lit while he carried the log, as checked above; it must go out once the
        // log is in the raft.
        Assert.False(slot.img_frame.Enabled);

        // The player who has brought the last piece need not walk up again.
        Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the controls of those aboard");
        Assert.False(Hud.go_InFieldPlayerButtonRoot.Active);
        Until(() => InGameManager.instance.recvResultNotice is not null, "the result");
        Assert.Equal(IngameResult.Win, InGameManager.instance.recvResultReward.result);

        GameWorld.Reach("EventScene");
        Wait(1);
        // Kept to be compared a second later: the raft sails towards greater z and has to carry
        // him more than one unit further.
        float way = Self.chara.Transform.Position.Z;
        Assert.True(Self.chara.Owner.Active);
        Assert.True(way > 20, $"aboard, not at {Self.chara.Transform.Position}");
        Assert.False(PlayerManager.instance.selfMark.Active);
        var hand = Self.chara.equipCtrl.attach;
        // The hand is measured against his own feet, so neither the height of the deck nor its
        // movement matters.
        Assert.True(hand.Position.Y > Self.chara.Transform.Position.Y + 0.6f, $"raised, not {hand.Position.Y - Self.chara.Transform.Position.Y} above the deck");
        Assert.Equal(0, Self.chara.equipmentId); // weapons are put away
        Assert.True(hand.FindChild("hammer").Owner.Active);
        Wait(1);
        Assert.True(Self.chara.Transform.Position.Z > way + 1);
        var psychopath = PlayerManager.instance.playerList.list.First(static entry => entry.value.data.type == PlayerType.Psychopath).value.chara;
        Assert.Equal(new Vector3(2.4f, 0, 16), psychopath.Transform.Position); // on the beach, where he is seen

        Assert.True(PageManager.instance.mainContext.FindPage<EventScene>().skipButton.Active);
        Press(Key.Enter);
        Until(() => GameWorld.TopPage != "EventScene", "the end of the scene");
        // The fade has to be complete by the time the scene is gone. If it were still playing, the
        // match would show through for some frames.
        Assert.True(UISystemManager.instance is { isFadeOut: true, isFadeAnimPlaying: false }); // nobody sees the match without its bars
        ComeHome();
    }

    [Fact]
    public void WhoWaitsAboardWatchesTheCrewAndMayGetOffAgain()
    {
        // One log is enough again, but 60 leaves time to change the view, get off and come back
        // twice before the raft sails.
        game.Rooms.Rules = MatchRules.Default with { RaftShare = 0.001f, Departure = 60 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 14.5f)] });
        Begin();
        AwaitControls();
        WalkAboard();
        Wait(0.1f);
        Assert.InRange(GetDistance(Self), 0, 40); // what he has said on the way hangs over him on deck

        GameWorld.Tap(InGameTop.DeadCameraRightEvent);
        Until(() => Hud.cameraController.target != Self.chara, "the view of somebody else");
        // The watched character is moved 20 units to the left of the raft, so the direction on the
        // compass is known: an angle of 0, give or take 5 degrees.
        Watched._position = FacilityManager.instance.GetFacilityObject(FacilityType.Raft).Transform.Position - new Vector3(20, 0, 0);
        Wait(0.5f);
        Assert.Equal(0, RaftMark.img_CompassDirection.Transform.LocalEuler.Z, 5f); // from there it lies to the right
        // Left undoes the step to the right and leads back to himself. The second step to the left
        // goes past him to another player, so the round is open in both directions.
        GameWorld.Tap(InGameTop.DeadCameraLeftEvent);
        Until(() => Hud.cameraController.target == Self.chara, "his own view of the raft");
        GameWorld.Tap(InGameTop.DeadCameraLeftEvent);
        Until(() => Hud.cameraController.target != Self.chara, "the view of yet another one");
        GameWorld.Tap(InGameTop.ClickGetOffEvent);
        Until(() => Hud.go_InFieldPlayerButtonRoot.Active, "the controls of those on the island");
        Assert.Equal(Self.chara, Hud.cameraController.target);

        // He stays ashore until he wants to go back.
        Wait(1);
        Assert.True(Hud.repairGauge.txt_gaugeMax.Enabled); // "Get aboard!"
        Assert.Equal(PlayerEscapeState.None, Self.data.escape_state);
        // Close to the raft again, but being near is not enough after he has got off: he remains
        // ashore until the Use key is pressed.
        Walk(new Vector3(0, 0, 15));
        Assert.Equal(PlayerEscapeState.None, Self.data.escape_state);
        var use = MatchKeys.Get(MatchAction.Use);
        Input.Press(use);
        Wait(0.1f);
        Input.Release(use);
        Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the way back aboard");

        // Along the shore he comes to its side.
        GameWorld.Tap(InGameTop.ClickGetOffEvent);
        Until(() => Hud.go_InFieldPlayerButtonRoot.Active, "the second time ashore");
        Wait(1);
        // Set down clear of the raft first and then at its side, 2.2 units from its middle in the
        // raft's own coordinates. No Use key is pressed this time.
        Put(Self, new Vector3(-4.5f, 0, 15));
        Put(Self, FacilityManager.instance.GetFacilityObject(FacilityType.Raft).Transform.ToWorld(new Vector3(2.2f, 0, 0)));
        Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the way aboard from the side");
    }

    [Fact]
    public void TheMatchOpensWithAFlightToThePlayer()
    {
        // atStart runs as soon as the scene is open and before the battle begins, the only moment
        // at which the camera is still far off.
        Begin(atStart: static () =>
        {
            Assert.InRange(Way(), 10, float.MaxValue);
            Assert.True(RenderManager.instance.disableTrackPlayer);
        });
        AwaitControls();
        // The flight must end where the normal camera takes over, within 0.2 units, or the view
        // would jump when tracking resumes.
        Assert.InRange(Way(), 0, 0.2f);
        Assert.False(RenderManager.instance.disableTrackPlayer);

        static float Way() => Vector3.Distance(RenderManager.instance.forTimeline.Position, RenderManager.instance.mainCameraTransform.Position);
    }

    /// <summary>The room's notice comes before the HUD is there.</summary>
    [Fact]
    public void WhoLoadsLongestSeesTheTimeThatIsLeft()
    {
        // Board returns while the match is still being built, so the notice can be given before
        // there is a HUD to show it.
        Board();
        Until(() => PlayerManager.isValid && Self is not null, "his character");
        Assert.True(Hud == null);
        RoomManager.instance.SetChangeSceneNotice(100, reconnect: false);
        Until(() => Hud != null && Hud.ingametopRemainTime >= 0, "the clock");
        // The clock has gone on during the rest of the loading, so less than 100 is right; the
        // lower limit allows for 50 seconds of it.
        Assert.InRange(Hud.ingametopRemainTime, 50, 100);
    }

    [Fact]
    public void APalmFallsAndItsWoodMakesTheRaftGrow()
    {
        var place = new Vector3(6.5f, 0, 12); // the way to it is open
        game.Rooms.Rules = MatchRules.Default with { RaftShare = 0.5f }; // a single log shows on the gauge
        Begin();
        AwaitControls();
        // The palm is found by its exact place, and First throws if the island has none there. Its
        // key is kept, since that still can be asked for after the palm is gone.
        int palm = GimmickManager.instance.All.list.First(pair => pair.value.gimmickObject.Transform.Position == place).key;

        // Out of the crowd first: wherever he starts, nobody stands in his way then.
        Walk(Self.chara._position with { Z = place.Z });
        // From the left, so that he looks at it
        Walk(place with { X = place.X - 2 });
        // Only x changes here, from 4.5 to 5.5, so his last steps lead to the right, towards the
        // palm at 6.5, and the blows go that way.
        Walk(place with { X = place.X - 1, Z = Self.chara._position.Z });
        var attack = MatchKeys.Get(MatchAction.Attack);
        Input.Press(attack);
        Until(() => !GimmickManager.instance.IsExists(palm), "the palm to fall");
        Input.Release(attack);
        Walk(place);
        Until(() => ItemManager.instance.GetInventoryCount() == 1, "its wood in the inventory");
        Assert.True(Hud.ui_ItemSlotUI.slotItems[0].img_Icon.Enabled); // at once, though it is the first
        // Read before the log is delivered, because the slot is emptied then and the text is
        // needed for the comparison below.
        string points = Hud.ui_ItemSlotUI.slotItems[0].txt_GetPoint.Content;

        // Back to the middle first and then straight up: Walk goes along one axis at a time, x
        // before z.
        Walk(new Vector3(0, 0, 12));
        Walk(new Vector3(0, 0, 15.8f));
        Until(() => InGameManager.instance.repairGaugeProgress > 0, "the raft to grow");
        Assert.Equal(0, ItemManager.instance.GetInventoryCount());
        // The slot's text appears unchanged beside the gauge. Without its first character it must
        // also be the number in front of " / 1000".
        Assert.Equal((points, points[1..] + " / 1000"), (Hud.txt_GetRepairPointTween.Content, Hud.repairGauge.txt_Points.Content));
        Assert.Equal(1, SceneObject.Find("RepairDirectionRoot").Transform.ChildCount); // its icon flies to the gauge
    }

    [Fact]
    public void ThePsychopathStrikesTheRaftAndThenPretendsToHelp()
    {
        // One log for the bot, who gives the raft points to lose, and one for the psychopath, who
        // needs something to bring later.
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 10), (ItemIds.Log, 4, 10)] });
        BeginOnFoot(isPsychopath: true);
        Put(Bot, new Vector3(0, 0, 10));
        Put(Bot, new Vector3(0, 0, 15));
        Until(() => InGameManager.instance.repairPoints > 0, "the raft to grow");
        Put(Bot, new Vector3(-8, 0, 10));
        Put(Self, new Vector3(4, 0, 10));
        Until(() => ItemManager.instance.GetInventoryCount() == 1, "the log in his pocket");
        // He drops the log so that he comes to the raft with empty pockets. Otherwise he would
        // bring it instead of only striking.
        Hud.SendEvent(InGameTop.PutItemEvent, 0);
        Until(() => ItemManager.instance.GetInventoryCount() == 0, "the log on the ground");
        Put(Self, new Vector3(0, 0, 14));
        // The last two units are walked, so that he faces the raft when he strikes.
        Walk(new Vector3(0, 0, 16));
        for (int blow = 0; blow < 3; blow++) // the last takes nothing
        {
            Press(MatchKeys.Get(MatchAction.Attack));
            Wait(1);
        }
        // The blows before have used up the points, and one more must not push them below zero.
        Assert.Equal(0, InGameManager.instance.repairPoints);
        Assert.Equal(0, SceneObject.Find("RepairDirectionRoot").Transform.ChildCount); // he has brought nothing
        // The log still lies where he dropped it, and standing there puts it back into his pocket.
        Put(Self, new Vector3(4, 0, 10));
        Walk(new Vector3(0, 0, 16));
        Until(() => ItemManager.instance.GetInventoryCount() == 0, "him to put it in");
        Assert.Equal("I only pretend to help", Said);
    }

    [Fact]
    public void ThePsychopathReapsWhoIsNear()
    {
        // With a single pair in the list the reaper is sure to be his first skill. Begin sets the
        // bots aside from x = -25 on, so the reach has to be wide.
        game.Rooms.Rules = MatchRules.Default with { Skills = [(SkillIds.Reaper, SkillIds.Mine)], ReaperReady = 2, ReaperLater = 0, ReaperReach = 30 };
        Begin(isPsychopath: true);
        AwaitControls();
        Until(() => Self.chara.GetSkillInfoByIndex(0).remainCoolTime == 0, "the reaper");
        Hud.SendEvent(HudEvents.UseSkill, 0);
        Until(() => Hud.txt_DeadCause.Content.StartsWith("You struck down "), "the word for it");
        Assert.Equal(0, Self.chara.GetSkillInfoByIndex(0).restUseCount);
        var players = new Quoll.Collections.List<PlayerManager.PlayerInfo>();
        PlayerManager.instance.GetAllPlayer(players);
        // Single fails for nobody as well as for two, so the skill must strike exactly one.
        Assert.Single(players, player => player.isDead);
    }

    [Theory]
    [InlineData(false, "be aboard", "All-rounder", null)]
    [InlineData(true, "nobody may sail", "All-rounder", "Reaper")]
    public void TheScreenTellsWhatThePlayerWantsAndCanDo(bool isPsychopath, string goal, string job, string skill)
    {
        game.Rooms.Rules = MatchRules.Default with { Skills = [(SkillIds.Reaper, SkillIds.Mine)] };
        Begin(isPsychopath: isPsychopath);
        AwaitControls();
        // He is given a capsule so that the page has one to describe: below, helpCapsule must be
        // shown, and neither the other panel nor the text for an empty pocket.
        ItemManager.instance.UpdateCapsuleNum(1, CapsuleContainer.instance.GetTop().container_key, 1);
        GameWorld.Tap(InGameTop.ToInGameHelpEvent);
        GameWorld.Reach("InGameHelp");
        var help = (InGameHelp)PageManager.instance.mainContext.FindPage("InGameHelp");
        Assert.Contains(goal, help.txt_Goal.Content);
        // The line break belongs to the check: the job's name has to be the whole first line, not
        // just the beginning of a longer one.
        Assert.StartsWith(job + "\n", help.jobSkill.jobSkillName.Content);
        Assert.Equal((skill is null, skill is not null), (help.activeSkill.emptyText.Active, help.activeSkill.skill_1.root.Active));
        if (skill is not null) Assert.Contains(skill, help.activeSkill.skill_1.description.Content);
        Assert.Equal((false, true, false), (help.capsule.capsule.root.Active, help.capsule.helpCapsule.root.Active, help.capsule.emptyText.Active));
        GameWorld.Tap(PageEvent.Back);
        GameWorld.Reach("InGameTop");
    }

    [Fact]
    public void TimeRunsOut()
    {
        game.Rooms.Rules = MatchRules.Default with { Length = 12 };
        Begin();
        Assert.True(InGameManager.instance.isDirectionStartCountDown);
        // Begin returns during the opening scene, so this wish to leave comes too early. Half a
        // second later no question may have opened.
        Hud.SendEvent(InGameTop.RetireEvent);
        Wait(0.5f);
        Assert.Equal("EventScene", GameWorld.TopPage); // not while it is counted down

        // A clock that starts below half a minute says so at once.
        Assert.Equal("30 seconds left", Hud.txt_RemainTime.Content);
        Until(() => Hud.ingametopRemainTime == 4, "the last seconds");
        // Three displays at 4 seconds: the clock, the large figure of the count-down, and the last
        // announcement, which remains from second 10.
        Assert.Equal(("00:04", "4", "10 seconds left"), (Time, Hud.txt_CountDown.Content, Hud.txt_RemainTime.Content));
        Until(() => Hud.ingametopRemainTime == 0, "the last second");
        // Only the client is told this; the room's own length of 12 stands. The clock must
        // therefore take a larger value than it had and drop its hurry colour.
        RoomManager.instance.SetChangeSceneNotice(32, reconnect: false); // the crew has got more time
        Until(() => Hud.ingametopRemainTime == 31, "the clock to go on");
        Assert.Equal("00:31", Time);
        Assert.NotEqual(Hud.cmp_RemainTime.hurryUpColor, Hud.cmp_RemainTime.txt_Time.Color);
        Until(() => Hud.ingametopRemainTime == 30, "the next second");
        // The announcement was already made at the start. It has to come again when the clock
        // passes 30 a second time.
        Assert.Equal("30 seconds left", Hud.txt_RemainTime.Content); // once more
        Until(() => Hud.drifterLoseImage.Enabled && Hud.tw_QuestFailedToResultTween.isPlaying, "the word for it");
        GameWorld.Tap(InGameTop.MissionListEvent);
        Assert.False(Hud.scoreListCanvasGroup.BlocksRaycasts); // below the picture, nothing can be pressed
        GameWorld.Reach("InGameResult");
        Assert.Equal("raftkeel raftwreck", RaftPieces);
        var bot = PlayerManager.instance.playerList.list.datas[0].value;
        // By now the result is on the screen, and an update that comes in after the end must not
        // give the character a name plate again.
        bot.OnUpdatePlayerData(bot.data, isMove: false); // a late report
        Assert.Null(bot.chara.GetInChildren<NamePlate>());
        ComeHome();
    }

    [Fact]
    public void WhoGivesUpGetsHome()
    {
        Begin();
        AwaitControls();
        // The back key asks the same question as the button for leaving. Answered with No, it must
        // bring back the HUD and leave the match running.
        Hud.SendEvent(PageManager.BACK_KEY_EVENT);
        GameWorld.Answer("SystemConfirm", PageEvent.No);
        GameWorld.Reach("InGameTop");
        // Remembered because his own result arrives while the others play on: the line about the
        // quest must still read the same afterwards.
        string progress = Hud.ui_QuestStatus.txt_QuestProgress.Content;
        Hud.SendEvent(InGameTop.RetireEvent);
        GameWorld.Answer("SystemConfirm", PageEvent.Yes);
        Until(() => InGameManager.instance.recvResultReward is not null, "the result");
        Assert.Equal(progress, Hud.ui_QuestStatus.txt_QuestProgress.Content); // the match isn't over for the others
        Assert.Equal(IngameResult.Retire, InGameManager.instance.recvResultReward.result);
        ComeHome();
    }

    /// <summary>The question whether to leave closes by itself.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoStillThinksAboutLeavingSeesTheEnd(bool isEscape)
    {
        // Two ways to reach an end without an answer: a raft that sails 3 after it is finished, or
        // a clock of 14 that runs out.
        game.Rooms.Rules = isEscape ? MatchRules.Default with { RaftShare = 0.001f, Departure = 3 } : MatchRules.Default with { Length = 14 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 12)] });
        Begin();
        AwaitControls();
        if (isEscape)
        {
            Walk(new Vector3(0, 0, 12));
            InGameManager.instance.SendGetItem(Self.id, false, ItemManager.instance.GetFieldItems().list.datas[0].key);
            Input.Press(Key.W);
            Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the controls of those aboard");
            Input.Release(Key.W);
        }
        Hud.SendEvent(InGameTop.RetireEvent);
        GameWorld.Reach("SystemConfirm");
        // Nobody answers the question, so the page can be reached only if the end of the match
        // closes it.
        GameWorld.Reach(isEscape ? "EventScene" : "InGameResult");
        // A question left open must not count as a Yes: he gets the result of the match, not that
        // of someone who gave up.
        Assert.NotEqual(IngameResult.Retire, InGameManager.instance.recvResultReward.result);
    }

    /// <summary>The ending waited until the player had closed it.</summary>
    [Theory]
    [InlineData(InGameTop.RetireEvent), InlineData(InGameTop.ToInGameHelpEvent), InlineData(InGameTop.ToCraftEvent)]
    public void WhatOpensJustAsTheMatchEndsClosesAgain(string asked)
    {
        Begin();
        AwaitControls();
        Hud.SendEvent(asked);
        // The notice has to arrive in the middle of the page change, when the new page is asked
        // for but not yet open.
        Until(() => PageManager.instance.isChanging, "the page change");
        InGameManager.instance.OnRecvQuestProgressNotice(QuestProgress.Failure);
        GameWorld.Reach("InGameTop");
    }

    [Theory]
    [InlineData("EventScene")] // the opening scene
    [InlineData("InGameTop")]
    [InlineData("InGameHelp")]
    public void AMatchThatIsCalledOffLeadsHome(string pageOnTop)
    {
        Begin();
        // Begin ends while the opening scene still plays, so that case goes on at once, and the
        // other two wait until it is over.
        if (pageOnTop != "EventScene") AwaitControls();
        if (pageOnTop == "InGameHelp") GameWorld.Tap(InGameTop.ToInGameHelpEvent);
        GameWorld.Reach(pageOnTop);
        CallOff();
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.ReachHome();
        // Nothing of the match may remain at home: its manager is gone and the mark of the
        // cancellation is taken back.
        Assert.False(InGameManager.isValid);
        Assert.False(RoomManager.instance.isNoContest);
    }

    [Fact]
    public void AMatchThatIsCalledOffWhileItIsBeingBuiltLeadsToTheTitle()
    {
        Board();
        // The earliest moment at which the match exists. Cancelled this early it leads to the
        // title, whereas a match that has begun leads home.
        Until(() => InGameManager.isValid, "the first of the match");
        CallOff();
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.Reach("TitleTop");
    }

    [Fact]
    public void WhoStillLoadsWhenTheHostClosesTheGameReadsThat()
    {
        Board();
        Until(() => RoomManager.instance.isRecvStartInGame, "the start of the match");
        // The lock keeps the server's own work out while the test closes its rooms.
        lock (global::Servers.Program.Work) game.Rooms.CloseDown();
        Until(() => GameWorld.TopPage == "SystemMessage", "the message");
        Assert.Equal("Its host has ended it.", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content);
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.Reach("TitleTop");
    }

    [Fact]
    public void WhoThinksAboutLeavingReadsAtOnceThatTheHostClosesTheGame()
    {
        Begin();
        AwaitControls();
        Hud.SendEvent(InGameTop.RetireEvent);
        GameWorld.Reach("SystemConfirm");
        lock (global::Servers.Program.Work) game.Rooms.CloseDown();
        // The message has to come up although the question is still open and unanswered.
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.Reach("TitleTop");
    }

    [Fact]
    public void WhoHasLostTheConnectionComesBackIntoTheMatch()
    {
        // Test frames run faster than files are read: much game time has passed when the player is back.
        game.Rooms.Rules = MatchRules.Default with { WeatherShift = 0, LongestAbsence = 280, Skills = [(SkillIds.Mine, SkillIds.Smoke)] };
        var storm = new StagePlan.Weather(GlobalEventType.Trunade, 1, 2, 280);
        game.PlanIsland(plan => plan with { Weathers = [storm] });
        Begin(isPsychopath: true);
        Wait(20);
        GameWorld.LoseConnection();
        GameWorld.Take(HomeTop.RankMatchEvent);

        GameWorld.Reach("InGameTop");
        Wait(0.1f);
        Assert.True(InGameManager.instance.isGameStart);
        // The clock must go on from the time that is left: neither run out nor back at 280.
        Assert.InRange(Hud.ingametopRemainTime, 1, 279);
        Assert.NotNull(Hud.cameraController.effectObject); // the storm is still around him
        AwaitControls();
        var before = Self.chara._position;
        Walk(before + new Vector3(0, 0, 1));
        // Walk shows that the keys work again. The position is checked afterwards too, since the
        // character could still be set back to where he was.
        Assert.True(Self.chara._position.Z > before.Z + 0.5f);
    }

    /// <summary>His friend has sailed without him.</summary>
    [Fact]
    public void WhoWasCutOffBeforeTheStartHasHisDeepPocketsAllTheSame()
    {
        game.Rooms.Rules = MatchRules.Default with { LongestAbsence = 280 };
        // The id 2 must be the one under which EnterRoomOf reserves the place, or the mate would
        // not be taken for the owner of the room.
        using var mate = new ScriptedClient(2, game.Rooms.Stages[StageIds.MangroveCove]);
        game.BeginAtHome(static player => player.User.capsuleid1 = CapsuleIds.DeepPockets);
        var room = EnterRoomOf(mate);
        // The connection is cut before the start, so the match is built without this client. What
        // his capsule gives him has to come from the server when he returns.
        GameWorld.LoseConnection();
        mate.Ask<PlayerMsgPackGen.StartOwner>();
        Until(() => room.State == IngameRoomState.Loading, "the start");
        // The mate alone reports that he is ready, and the room begins the battle without waiting
        // for the one who is missing.
        mate.Ask<PlayerMsgPackGen.ChangeScene>();
        Until(() => room.State == IngameRoomState.Ingame, "the battle");
        GameWorld.Take(HomeTop.RankMatchEvent);
        GameWorld.Reach("InGameTop");
        Until(static () => Self.status.inventory_slot == 6, "two more pockets");
    }

    [Fact]
    public void WhoIsHomeWhileHisMatchGoesOnReadsThatHeCanSellNoCapsule()
    {
        game.Rooms.Rules = MatchRules.Default with { LongestAbsence = 280 }; // test frames run faster than files are read
        Begin(change: static player => player.User.capsuleid1 = CapsuleIds.FirstAid);
        GameWorld.LoseConnection();
        GameWorld.Take(CapsuleListUI.ToCapsuleDetailEvent, 0);
        GameWorld.Reach("CapsuleDetail");
        GameWorld.Take(CapsuleDetail.SellEvent);
        GameWorld.Reach("SystemMessage");
        Assert.StartsWith("Your match is still on.", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content);
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.Reach("HomeTop");
        // The sale is refused with a message, and the capsule must still be in its place
        // afterwards.
        Assert.Equal(CapsuleIds.FirstAid, UserManager.instance.GetCapsuleID(0));
    }

    /// <summary>The client of somebody else has run the bots until he leaves.</summary>
    [Fact]
    public void WhoWatchesABotGoesOnWatchingItWhenItChangesHands()
    {
        game.Rooms.Rules = MatchRules.Default with { RaftShare = 0.001f, Departure = 60 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 14.5f)] });
        using var mate = new ScriptedClient(2, game.Rooms.Stages[StageIds.MangroveCove]);
        GameWorld.BeginAtHome();
        EnterRoomOf(mate);
        mate.Ask<PlayerMsgPackGen.StartOwner>();
        GameWorld.Reach("EventScene");
        mate.Ask<PlayerMsgPackGen.ChangeScene>();
        AwaitControls();
        WalkAboard();

        while (Watched.id != -1) Hud.SendEvent(InGameTop.DeadCameraRightEvent);
        var (bot, before) = (PlayerManager.instance.GetPlayer(-1), Watched._position);
        // No controller here means that the mate's client moves this bot, which is the condition
        // for the change of hands below.
        Assert.Null(bot.botCtrl);
        mate.Ask<PlayerMsgPackGen.IngameLeave>();
        // A controller alone is not enough: the bot must also move more than one unit from where
        // it stood, which shows that this client really runs it now.
        Until(() => bot.botCtrl != null && Vector3.Distance(bot.chara._position, before) > 1, "the bot's next steps");
        Assert.Equal(bot.chara, Watched);
    }

    /// <summary>Another player hunts this one. The test sends everything that he does.</summary>
    [Fact]
    public void WhoIsStruckDownWatchesTheOthersAsAGhost()
    {
        // AloneUpTime lies far beyond DownTime, so that being down ends in death after 2. The high
        // WalkSpeed leaves room for the hunter to reach him in a single move.
        game.Rooms.Rules = MatchRules.Default with { DownTime = 2, AloneUpTime = 99, WalkSpeed = 99 };
        using var hunter = new ScriptedClient(2, game.Rooms.Stages[StageIds.MangroveCove]);
        // Set before Begin, whose waits already run it; the hunter has to be polled while the
        // match is still loading.
        everyFrame = hunter.Poll;
        Begin(() =>
        {
            Join(hunter);
            Wait(0.5f);
            hunter.Ask<PlayerMsgPackGen.Ready>(ready => ready.psychopath_hope_flag = 1);
        }, () => hunter.Ask<PlayerMsgPackGen.ChangeScene>());
        AwaitControls();

        hunter.Ask<PlayerMsgPackGen.Move>(move => (move.target.transform.pos, move.state) = (Self.chara._position + Vector3.UnitX, 0));
        // The limit of 60 lets the test fail at the check for "Down" instead of going on for ever
        // if the blows have no effect.
        for (int blows = 0; blows < 60 && !Self.chara.isWeakness; blows++)
        {
            foreach (var state in new[] { PlayerAttackState.Ready, PlayerAttackState.Execute })
                hunter.Ask<PlayerMsgPackGen.UpdateAttackState>(attack => (attack.state, attack.bullet_transform.pos) = (state, Self.chara._position));
            hunter.Ask<PlayerMsgPackGen.AttackCharacter>(hit => (hit.target_id, hit.is_player) = (Self.id, true));
            Wait(1.1f);
        }
        Assert.Equal("Down", Hud.playerStatus.txt_StatusText.Content);
        Hud.SendEvent(HudEvents.UseCapsule, 0);
        Assert.Equal("You are too weak for that now.", Hud.txt_NoticeNotOperationCause.Content);
        // The fog takes the gauge away from the living player, so that its return further down
        // shows what death changes.
        var fog = new InGameManager.GlobalEventInfo { eventType = GlobalEventType.Fog, restTime = 60 };
        fog.parameterType.Add(GlobalEventParameterType.OffCompass);
        Hud.ExecNoticeGlobalEvent(fog);
        Assert.False(Hud.repairGauge.Owner.Active);
        Until(() => Self.isDead, "the end of the player");

        Assert.Equal("Wren struck you down", Hud.txt_DeadCause.Content);
        Assert.True(RenderManager.instance.disableTrackPlayer);
        Assert.False(Hud.rt_CompassRoot.Owner.Active);
        // Sent while the camera still rests on his end, where a change of view must have no
        // effect.
        Hud.SendEvent(InGameTop.DeadCameraRightEvent); // not before the last look is over
        Until(() => !RenderManager.instance.disableTrackPlayer, "the end of the last look");
        Assert.True(Hud.rt_CompassRoot.Owner.Active);
        Assert.All(Marks, static mark => Assert.InRange(mark.Alpha, 0, 0.5f)); // they fade in
        Assert.True(Hud.txt_EscapeFailedStateText.Enabled);
        Assert.True(Hud.go_DeadPlayerButtonRoot.Active);
        Assert.False(Hud.playerStatus.Owner.Active);
        Assert.True(Hud.repairGauge.Owner.Active); // ghosts see no fog
        // A full gauge is what tells the living to get aboard, so it is filled here to show that a
        // ghost is not told.
        Hud.repairGauge.OnGaugeUpdate(100, 0, isFromServer: true);
        Assert.False(Hud.repairGauge.txt_gaugeMax.Enabled); // nor are they told to get aboard
        Assert.False(Hud.ui_stampList.helpStamp.btn.Interactable); // and call nobody

        var places = new HashSet<float>();
        for (int i = 0; i < 4; i++)
        {
            Hud.SendEvent(InGameTop.DeadCameraRightEvent);
            Wait(0.2f);
            // Begin has set the bots one unit apart in x, so rounding to a tenth keeps their
            // places distinct while small shifts do not count as new ones. A ghost that stayed put
            // would leave a count of 1.
            places.Add(MathF.Round(Self.chara._position.X, 1));
        }
        Assert.Equal(4, places.Count); // the ghost has stood beside each of the others
    }
}
