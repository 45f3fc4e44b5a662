using Game.Content;
using Servers.Matches;

namespace ClientTests.Match;

// The messages of the HUD during a match, and when they end.
public partial class WholeMatchTests
{
    [Theory]
    [InlineData("")]
    [InlineData(InGameTop.ToInGameHelpEvent)]
    [InlineData(InGameTop.ToCraftEvent)]
    public void WhatGoesAwayBelowAWindowTakesItsMessageAlong(string window)
    {
        BeginOnFoot();
        var chest = Find(GimmickIds.CrateForTwo);
        Put(Self, chest.gimmickObject._position - new Vector3(0, 0, 2.2f));
        var message = Hud.go_NoticeGimmickMessageTween.Get<CanvasGroup>();
        Until(() => message.Alpha == 1, "the message of the chest");
        if (window != "")
        {
            GameWorld.Tap(window);
            GameWorld.Reach(window == "ToCraft" ? "CraftMenu" : "InGameHelp");
        }
        GimmickManager.instance.DestroyGimmick(chest.id, isTimeOver: true);
        Until(() => message.Alpha == 0, "the end of the message");
    }

    [Fact]
    public void TheSameKeyOpensAndClosesTheMissions()
    {
        BeginOnFoot();
        foreach (int alpha in new[] { 1, 0, 1, 0 })
        {
            Press(Key.M);
            Assert.Equal(alpha, Hud.scoreListCanvasGroup.Alpha);
        }
    }

    [Fact]
    public void OfTwoMessagesOfAChestOnlyTheNewerShows()
    {
        BeginOnFoot();
        Put(Self, Find(GimmickIds.CrateForTwo).gimmickObject.GetAccessPoints()[0].transform.Position);
        Until(() => Hud.txt_CoopText.Owner.Active, "its call for another player");
        Wait(1);
        Assert.Equal((1, 0), (Seen(Hud.go_NoticeCoopTween), Seen(Hud.go_NoticeGimmickMessageTween)));
        Put(Self, Find(GimmickIds.CrateForTwo).gimmickObject._position - new Vector3(0, 0, 2.2f));
        Until(() => !Hud.go_NoticeCoopTween.ActiveSelf, "the end of the waiting");
        Wait(0.1f);
        Assert.Equal(1, Seen(Hud.go_NoticeGimmickMessageTween));

        static float Seen(SceneObject notice) => notice.Get<CanvasGroup>().Alpha * notice.Transform.Parent.Owner.Get<CanvasGroup>().Alpha;
    }

    [Fact]
    public void TheHudSaysWhatNobodyCouldGuess()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Parcel, 2, 12), (ItemIds.Water, 5, 12)] });
        BeginOnFoot();

        // He eats a salve: the news of his health comes first, then that of his bag.
        Self.data.hp = 60;
        ItemManager.instance.UpdateItemNum(0, ItemIds.Salve, 1, 0);
        Self.data.hp = 110;
        ItemManager.instance.UpdateItemNum(1, ItemIds.Log, 1, 0);
        ItemManager.instance.UpdateItemNum(0, 0, 0, 0);
        Wait(2);
        Assert.DoesNotContain("Salve", Hud.txt_NoticeNotOperationCause.Content);

        Put(Self, new Vector3(5, 0, 12));
        Wait(0.5f);
        Assert.Equal(1, ItemManager.instance.GetInventoryCount()); // he runs past
        Press(Key.F);
        Until(() => Hud.txt_NoticeNotOperationCause.Content == "It heals you once you lose 30 health.", "how to drink");
        Put(Self, new Vector3(2, 0, 12));
        Until(() => Hud.txt_NoticeNotOperationCause.Content == "There is cloth in it: open it under Craft.", "what a parcel is for");
        Press(Key.Digit2);
        Until(() => Hud.txt_NoticeNotOperationCause.Content == "You put it down: open it under Craft.", "where the parcel has gone");
        Put(Self, new Vector3(-8, 0, 5.5f));
        Until(() => Hud.txt_NoticeNotOperationCause.Content == "A rabbit lives here. It has a herb.", "what the burrow is");

        const int arrow = 77;
        var shot = FieldMsgPackGen.GenerateBulletNotice.Get();
        (shot.info.uniqid, shot.info.userid, shot.info.itemid) = (arrow, Self.id, ItemIds.Bow);
        InGameManager.instance.RecvBulletNotice(shot);
        shot.Release();
        var mate = PlayerManager.instance.GetPlayer(-1);
        PlayerManager.instance.OnRecvPlayerDamage(new() { botID = mate.id, hp = mate.data.hp - 5, damage = 5, causeType = DamageCauseType.Arrow, causeId = arrow });
        Assert.Equal($"Your arrow hit {RoomManager.instance.GetRoomMemberInfo(mate.id).name}.", Hud.txt_NoticeNotOperationCause.Content);
        AssertWhomBlowsHit(mate, PlayerManager.instance.GetPlayer(-2));

        // The player's task stands beside the points of the raft.
        float room = Hud.repairGauge.txt_Points.UITransform.RectIn(Hud.repairGauge.Transform).Max.X
            - Hud.ui_QuestStatus.txt_QuestProgress.UITransform.RectIn(Hud.repairGauge.Transform).Min.X - Styles.Width("1000 / 1000", Styles.Label) - 8;
        foreach (string list in (string[])["QuestProgress", "QuestProgressPsychopath"])
            for (int progress = 0; progress < (int)QuestProgress.SizeofQuestProgress; progress++)
                Assert.InRange(Styles.Width(StringContainer.GetText(list, progress), Styles.Label), 1, room);

        // No message runs out of its plate.
        for (var thing = GimmickContainer.instance.GetTop(); thing.isValid; thing.Next()) AssertFits(Hud.txt_GimmickMessage, StringContainer.GetText("GimmickNotifyMessage", thing.container_key));
        foreach (int row in (int[])[MessageIds.LastCall, MessageIds.CrewIsDown, MessageIds.RaftIsLost, MessageIds.PsychopathIsDeadInTime]) AssertFits(Hud.txt_End, StringContainer.GetText("ExceptionDisplayComment", row));
        foreach (string hint in (string[])["ReapedHint", "PsychopathDeadHint"]) AssertFits(Hud.txt_DeadHint, Hud.GetString(hint, "20"));
        for (int row = 0; row <= 42; row++) AssertFits(Hud.txt_NoticeNotOperationCause, StringContainer.GetText("ExceptionDisplayComment", row));
        for (var food = ItemContainer.instance.GetTop(); food.isValid; food.Next())
        {
            if (!food.IsEatenBy(PlayerType.Drifters)) continue;
            string meal = StringContainer.GetText("ExceptionDisplayComment", food.container_key);
            AssertFits(Hud.txt_NoticeNotOperationCause, meal);
            if (food.materialType != ItemMaterialType.PoisonFood) Assert.Contains($" {food.GetHealing()} health", meal);
        }
        foreach (string lying in (string[])["GetsUp", "GetsUpOnce", "NeedsHelp", "Rests", "HasRested", "Alone", "Accuse", "Shot", "Lightning"]) AssertFits(Hud.txt_LyingHint, Hud.GetString($"Lying{lying}Hint"));

        foreach (string reader in (string[])["Drifters", "Psychopath", "Aboard", "Ghosts"]) AssertFits(Hud.txt_CompleteRepair, Hud.GetString("RaftReady_" + reader));
        foreach (string time in (string[])["TimeToBoard", "RaftWaits"]) AssertFits(Hud.txt_TimeToBoard, Hud.GetString(time, "15"));
        foreach (string reader in (string[])["Sails", "SailsWithYou", "SailsPsychopath", "Calls", "Takes", "TakesNow"]) AssertFits(Hud.txt_Departure, Hud.GetString("Raft" + reader, "15"));
        AssertFits(Hud.txt_Departure, Hud.GetString("RaftLeavesMate", "15", "Marina"));
        foreach (string ghost in (string[])["", "Psychopath"]) AssertFits(Hud.txt_EscapeFailedStateText, Hud.GetString("EscapeFailedText" + ghost));

        static void AssertFits(TextEx place, string text)
        {
            place.Content = text;
            Assert.True(place.PreferredWidth <= place.UITransform.Width, $"\"{place.Content}\" takes {place.PreferredWidth} of {place.UITransform.Width}.");
        }
    }

    /// <summary>He may strike each of them once a second, and reads it only now and then.</summary>
    private void AssertWhomBlowsHit(PlayerManager.PlayerInfo mate, PlayerManager.PlayerInfo foe)
    {
        Assert.Equal($"You hit {mate.data.name}.", Strike(Self, mate));
        Assert.Equal("", Strike(Self, foe));
        Wait(2.1f);
        Assert.Equal("", Strike(Self, mate));
        Assert.Equal($"You hit {foe.data.name}.", Strike(Self, foe));
        Wait(5.1f);
        for (int i = 0; i < 2; i++) Strike(foe, Self);
        Assert.Equal("", Strike(Self, foe)); // he knows him by now
        Assert.Equal($"You hit {mate.data.name}.", Strike(Self, mate));

        string Strike(PlayerManager.PlayerInfo striker, PlayerManager.PlayerInfo victim)
        {
            Hud.txt_NoticeNotOperationCause.Content = "";
            PlayerManager.instance.OnRecvPlayerDamage(new() { selfID = victim.id, hp = victim.data.hp - 1, damage = 1, causeType = DamageCauseType.Player, causeId = striker.id });
            return Hud.txt_NoticeNotOperationCause.Content;
        }
    }

    [Fact]
    public void TheHudSaysWhenThereIsWaterAndThatTheRaftIsStruck()
    {
        game.Rooms.Rules = MatchRules.Default with { SafeAtFirst = 60 };
        BeginOnFoot();
        Put(Self, new Vector3(4.4f, 0, 12.2f)); // at the still
        Until(static () => Hud.txt_GimmickMessage.Content.StartsWith("Water in "), "how long it takes");
        float due = Engine.Time.Now + int.Parse(Hud.txt_GimmickMessage.Content.Split(' ')[2]);
        Until(static () => Hud.txt_GimmickMessage.Content == "The water is ready: pick it up.", "the water");
        Assert.InRange(Engine.Time.Now, due - 1.5f, due + 1.5f);

        InGameManager.instance.noticeDamageFacility(new() { damage = 2, causeType = DamageCauseType.Player, causeId = -1 });
        Assert.True(Hud.tw_NoticeRaftStruck.isPlaying);
    }

    [Fact]
    public void ASkillForTheFallenSaysSo()
    {
        game.Rooms.Rules = Quick with { Skills = [(SkillIds.Disguise, SkillIds.LastBreath)] };
        BeginOnFoot(wish: 1);
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        Self.chara.GetSkillInfoByIndex(1).remainCoolTime = 0;
        Hud.SendEvent(HudEvents.UseSkill, 1);
        Assert.Equal("This skill works only while you lie down.", Hud.txt_NoticeNotOperationCause.Content);
        (Self.data.hp, Self.data.state) = (0, (uint)PlayerStateMask.Weakness);
        Self.OnUpdatePlayerData(Self.data, isMove: false);
        Wait(0.1f);
        Assert.Contains("Last breath gets you up now", Hud.txt_LyingHint.Content);
    }

    /// <summary>In fog and smoke he has seen nothing of it.</summary>
    [Fact]
    public void WhoFallsReadsWhatStruckHim()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers();
        Assert.Equal("What struck you: Buried mine", Fall(DamageCauseType.Gimmick, GimmickIds.Mine));
        Assert.Equal("You were struck by lightning", Fall(DamageCauseType.ThunderBolt, 0));
        Assert.Equal("Press a name to say who it was", Fall(DamageCauseType.Player, -1));
        Assert.Equal("An arrow: press a name to say whose", Fall(DamageCauseType.Arrow, 0));

        string Fall(DamageCauseType cause, int id)
        {
            foreach (var state in (PlayerStateMask[])[0, PlayerStateMask.Weakness])
            {
                if (state != 0) PlayerManager.instance.OnRecvPlayerDamage(new() { selfID = Self.id, hp = 0, damage = 1, causeType = cause, causeId = id });
                Self.data.state = (uint)state;
                Self.OnUpdatePlayerData(Self.data, isMove: false);
                Wait(0.1f);
            }
            return Hud.txt_LyingHint.Content;
        }
    }

    [Fact]
    public void ABoltThatFallsNearClosesTheCraftMenu()
    {
        BeginOnFoot();
        Hud.ExecNoticeGlobalEvent(new() { eventType = GlobalEventType.HeavyRain, restTime = 60 });
        GameWorld.Tap(InGameTop.ToCraftEvent);
        GameWorld.Reach("CraftMenu");
        var place = new Quoll.Collections.List<int>();
        place.Add((int)Self.chara._position.X);
        place.Add((int)Self.chara._position.Z);
        InGameManager.instance.globalSubEventData = new() { parameter_type = GlobalEventParameterType.Explosion, parameter = place };
        Hud.NoticeGlobalSubEvent();
        GameWorld.Reach("InGameTop");
    }

    [Fact]
    public void TakingSomethingUpSoundsOnce()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 2, 12), (ItemIds.Log, 5, 12), (ItemIds.Bow, -4, 12)] });
        BeginOnFoot(capsule: 1);
        Assert.Equal(1, Sounds(() => Put(Self, new Vector3(2, 0, 12))));
        Assert.Equal(1, Sounds(() => Put(Self, new Vector3(5, 0, 12))));
        Assert.Equal(0, Sounds(() => Hud.SendEvent(HudEvents.UseCapsule, 0)));
        Assert.Equal(0, Sounds(() => Put(Self, new Vector3(-4, 0, 12))));
        Assert.Equal("Hold the button to shoot ahead.", Hud.txt_NoticeNotOperationCause.Content);
        Assert.Equal(0, Sounds(() => GameWorld.Tap(InGameTop.PutItemEvent, 0)));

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
        Wait(0.5f);
        Assert.Equal(ItemIds.Hammer, Self.chara.equipmentId);
        Input.Press(Key.F);
        Wait(0.5f);
        Input.Release(Key.F);
        Until(() => Self.chara.equipmentId == ItemIds.Knife, "the knife in the hand");
    }

    [Fact]
    public void OnlyThosePlayersSayThanksWhomSomebodyHasHelpedUp()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        Assert.NotEqual("Thank you!", GetUp(PlayerStateMask.Weakness));
        Assert.Equal("Thank you!", GetUp(PlayerStateMask.Weakness | PlayerStateMask.RecoverWeakness));

        string GetUp(PlayerStateMask from)
        {
            foreach (var state in (PlayerStateMask[])[from, 0])
            {
                (Self.data.hp, Self.data.state) = (state == 0 ? 60 : 0, (uint)state);
                Self.OnUpdatePlayerData(Self.data, isMove: false);
                Wait(0.3f);
            }
            return ((IStampDictionary)StampScreenManager.instance.stampManager).GetStamp(Self.id)?.displayText;
        }
    }

    [Fact]
    public void WhoIsAboardReadsWhoLiesAshoreAndCouldStillBeHelped()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        InGameManager.instance.questProgress = QuestProgress.StandbyEscape;
        var mate = PlayerManager.instance.playerList.list.First(static player => player.value != Self).value;
        mate.chara.OnWarp(Self.chara._position + Vector3.UnitX * 3);
        Self.data.escape_state = PlayerEscapeState.Ready;
        Self.OnUpdatePlayerData(Self.data, isMove: false);
        Assert.StartsWith("You are aboard.", Read(PlayerStateMask.Walk));
        Assert.StartsWith(mate.data.name + " lies ashore!", Read(PlayerStateMask.Weakness));

        string Read(PlayerStateMask state)
        {
            mate.data.state = (uint)state;
            mate.OnUpdatePlayerData(mate.data, isMove: false);
            Wait(1.1f);
            return Hud.txt_Departure.Content;
        }
    }

    [Fact]
    public void TheEdgeOfTheScreenTellsOfLowHealthAndOfTheTimeLeftOnTheGround()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        Assert.Equal(0.4f, Glow(10, 0), 0.01f);
        Assert.InRange(Glow(0, PlayerStateMask.Weakness, seconds: 20), 0.6f, 0.8f);
        Assert.Equal(0, Glow(60, 0));
        Assert.Equal(0.4f, Glow(10, 0), 0.01f);

        float Glow(int health, PlayerStateMask state, float seconds = 0.5f)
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
        game.Rooms.Rules = MatchRules.Default with { ExtraPockets = Inventory.itemSlotMax };
        Begin();
        AwaitControls();
        Screen.Resize(width, height);
        Wait(0.1f);
        var bag = Hud.ui_ItemSlotUI;
        Assert.All(bag.slotItems, static slot => Assert.True(slot.Owner.Active));
        UITransform[] row = [bag.equipmentSlot.btn_ItemSlotItem.UITransform, .. bag.slotItems.Select(static slot => slot.rectTrans), (UITransform)Hud.Transform.FindDeep("Action")];
        var places = Array.ConvertAll(row, part => part.RectIn(Hud.Transform));
        for (int i = 1; i < places.Length; i++) Assert.True(places[i - 1].XMax < places[i].XMin, $"{i - 1} {places[i - 1]} reaches {i} {places[i]}");
    }

    [Fact]
    public void FogGoesOnWhileOneIsAboardAndEndsInTime()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would put him ashore
        var fog = new InGameManager.GlobalEventInfo { eventType = GlobalEventType.Fog, restTime = 8 };
        fog.parameterType.Add(GlobalEventParameterType.OffCompass);
        Hud.ExecNoticeGlobalEvent(fog);
        Assert.Equal((false, true), (Hud.repairGauge.Owner.Active, Hud.go_RaftUnseen.Active));
        Board(PlayerEscapeState.Ready);
        Assert.True(Hud.repairGauge.Owner.Active);
        Board(PlayerEscapeState.None);
        Assert.False(Hud.repairGauge.Owner.Active);
        Board(PlayerEscapeState.Ready);
        Wait(6);
        Assert.True(fog.isEnd);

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
        Wait(2);
        Self.data.state |= (uint)PlayerStateMask.SecondSight;
        Hud.UpdatePlayerUI(Self.data);
        Wait(0.1f);
        var settings = InGameSettingsManager.instance.cameraController;
        Assert.InRange(RenderSettings.Current.HazeAt(settings.clairvoyanceHeight + settings.clairvoyanceDistance), 0, 0.3f);
    }

    [Fact]
    public void EverybodyHearsWhoHasFallenButOnlyTheKillerByWhom()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would say otherwise
        var players = new Quoll.Collections.List<PlayerManager.PlayerInfo>();
        PlayerManager.instance.GetAllPlayer(players);
        var crew = players.ToArray().Where(static player => player != Self).ToArray();

        Fall(crew[0], crew[1].id);
        Assert.Equal($"{Name(crew[0])} has died", Notice());
        Fall(crew[1], Self.id);
        Assert.Equal($"You struck down {Name(crew[1])}", Notice());
        Fall(Self, crew[2].id);
        Assert.Equal($"Struck down by {Name(crew[2])}", Notice());
        InGameManager.instance.noticeRecvDeathSkill(); // the skill is told in a packet of its own
        Assert.Equal($"Killed at once by {Name(crew[2])}'s reaper", Notice());

        static void Fall(PlayerManager.PlayerInfo player, int killer)
        {
            player.OnChangeLastAttacker(DamageCauseType.Player, killer);
            (player.data.hp, player.data.state) = (0, (uint)PlayerStateMask.Dead);
            player.OnUpdatePlayerData(player.data, isMove: false);
        }

        string Notice()
        {
            Wait(0.5f);
            return new[] { Hud.txt_Presence, Hud.txt_DeadCause }.Single(IsSeen).Content;
        }

        static bool IsSeen(TextEx text)
        {
            var notice = text.GetInParents<CanvasGroup>();
            return notice.Alpha * notice.Transform.Parent.Owner.Get<CanvasGroup>().Alpha > 0;
        }

        static string Name(PlayerManager.PlayerInfo player) => RoomManager.instance.GetRoomMemberInfo(player.id).name;
    }

    [Fact]
    public void TheClockGivesTheCrewMoreTimeOnceThePsychopathIsDead()
    {
        BeginOnFoot();
        int left = Hud.ingametopRemainTime;
        Hud.NoticeMessage(42);
        Wait(0.5f);
        Assert.InRange(Hud.ingametopRemainTime, left + 19, left + 20);
    }

    [Fact]
    public void TheClockGivesTimeToBoardARaftThatIsFinishedLate()
    {
        game.Rooms.Rules = Quick with { FacilityShare = 0.001f, Length = 20, Departure = 15 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 12)] });
        BeginOnFoot();
        Put(Self, new Vector3(0, 0, 12));
        InGameManager.instance.SendGetItem(Self.id, false, ItemManager.instance.GetFieldItems().list.datas[0].key);
        Until(() => Hud.ingametopRemainTime == 0, "the last second");
        Input.Press(Key.W);
        Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the controls of those aboard");
        Input.Release(Key.W);
        Assert.InRange(Hud.ingametopRemainTime, 13, 15);
        Assert.Equal("More time on the clock: 15 s to board", Hud.txt_TimeToBoard.Content);
        Assert.Equal($"00:{Hud.ingametopRemainTime}", Time);
        GameWorld.Tap(InGameTop.ClickGetOffEvent);
        Until(() => Hud.txt_Departure.Content.StartsWith("Stay in the ring! It sails in"), "the advice");
    }

    [Fact]
    public void WhatGlittersNearAPlayerIsExplained()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Knife, 2, 12)] });
        BeginOnFoot();
        var golden = PlayerManager.instance.GetPlayer(-1).chara;
        golden.SetupModelInfo(golden.modelId, isKira: true, isOriginal: false);
        Put(Self, new Vector3(2, 0, 12));
        Until(() => Hud.txt_NoticeNotOperationCause.Content == "A weapon that glitters strikes faster.", "the weapon of his job");
        Wait(5);
        Assert.False(Hud.tw_NoticeNotOperationTween.isPlaying);
        golden._position = Self.chara._position + new Vector3(2, 0, 0);
        Until(() => Hud.txt_NoticeNotOperationCause.Content == "Golden glitter is only for looks.", "the character");
        Wait(5);
        Assert.False(Hud.tw_NoticeNotOperationTween.isPlaying); // once is enough
    }

    [Fact]
    public void WhoIsAshoreCannotMissThatTheRaftSails()
    {
        game.Rooms.Rules = Quick with { FacilityShare = 0.001f };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 14)] });
        BeginOnFoot();
        Put(Self, new Vector3(1, 0, 12.4f)); // just outside the ring
        var mate = PlayerManager.instance.playerList.list.Select(static pair => pair.value).First(static player => player != Self && player.data.type == PlayerType.Drifters);
        Put(mate, new Vector3(0, 0, 14));
        InGameManager.instance.SendGetItem(mate.id, true, ItemManager.instance.GetFieldItems().list.datas[0].key);
        Wait(0.5f);
        InGameManager.instance.SendRepairFacility(mate.id, true);
        Until(() => InGameManager.instance.questProgress == QuestProgress.StandbyEscape, "the finished raft");
        Wait(5); // until it has called

        sounds.Heard.Clear();
        var seen = new List<string>();
        var call = Hud.ui_RaftCall;
        everyFrame = () =>
        {
            if (call.Owner.Active && !seen.Contains(call.txt_Seconds.Content)) seen.Add(call.txt_Seconds.Content);
        };
        InGameManager.instance.SendOperationEscapeGimick(mate.id, true, isReady: true);
        Until(() => Hud.txt_CountDown.Content == "2", "the last seconds");
        Assert.Equal(["15", "14", "13", "5", "4", "3", "2"], seen);
        Assert.Equal(3, sounds.Heard.Count(static name => name == "se_multiroomstart"));
        InGameManager.instance.SendOperationEscapeGimick(Self.id, false, isReady: true);
        Until(() => Self.isAboard, "himself aboard");
        Wait(0.05f);
        Assert.False(call.Owner.Active);
    }

    /// <summary>Somebody else is aboard first, loses the connection, or gives up.</summary>
    [Fact]
    public void PlayersHearWhoIsAwayAndWhenTheRaftSails()
    {
        game.Rooms.Rules = Quick with { FacilityShare = 0.001f, Departure = 15 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 14)] });
        using var mate = new ScriptedClient(2, game.Rooms.Stages[1]);
        everyFrame = mate.Poll;
        Servers.Rooms.Room room = null;
        Begin(() =>
        {
            room = game.World.Lobby.Find(2, RoomManager.instance.roomInfo.roomid).Room;
            Join();
            Wait(0.5f);
            mate.Ask<PlayerMsgPackGen.Ready>();
        }, () => mate.Ask<PlayerMsgPackGen.ChangeScene>());
        AwaitControls();

        Walk(new Vector3(0, 0, 14));
        InGameManager.instance.SendGetItem(Self.id, false, ItemManager.instance.GetFieldItems().list.datas[0].key);
        Input.Press(Key.W);
        Until(() => Hud.go_DeadPlayerButtonRoot.Active, "the controls of those aboard");
        Input.Release(Key.W);
        Wait(1.5f);
        Assert.Equal("You are aboard. It sails in <color=#F6BD4B>14</color> seconds", Hud.txt_Departure.Content);
        GameWorld.Tap(InGameTop.ClickGetOffEvent);
        Until(() => Hud.go_DepartureTween.Get<CanvasGroup>().Alpha == 0, "the end of the count-down");

        mate.Close();
        Until(() => Hud.txt_Presence.Content == "Wren has lost the connection", "the news");
        Join();
        Wait(1);
        mate.Ask<PlayerMsgPackGen.Move>(static move => move.target.transform.pos = new Vector3(1, 0, 10));
        Until(() => Hud.txt_Presence.Content == "Wren is back", "his return");
        mate.Ask<PlayerMsgPackGen.IngameLeave>();
        Until(() => Hud.txt_Presence.Content == "Wren has left the match", "his retreat");

        void Join() => mate.Join(room, room.Reserve(new proto.UserRoomSvInfo { userid = 2, name = "Wren", modelid = 1, level = 9 }));
    }
}
