using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>Rooms as those see them who wait in them for a match.</summary>
public sealed class RoomTests : IDisposable
{
    // Another player
    private const int Stranger = 4;

    private readonly GameWorld game = new();

    public RoomTests() => game.BeginAtHome(static player => player.User.level = 30);

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheHelpGoesWithTheRoomThatIsClosed()
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.JoinEvent, 0);
        Reach("MultRoom");
        OpenHelp();
        RoomManager.instance.recvLeaveNoticeCallback(true);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("MultTop");
    }

    [Fact]
    public void TheMatchWaitsForNobodyWhoStillReads()
    {
        Take(HomeTop.RankMatchEvent);
        Reach("MultRoom");
        OpenHelp();
        PageManager.instance.OpenSystemMessage("Read this first");
        Reach("InGameTop");
    }

    [Fact]
    public void TheCrewReadsWhoWouldLikeToSailNow()
    {
        Take(HomeTop.RankMatchEvent);
        Reach("MultRoom");
        var page = PageManager.instance.normalContext.FindPage<MultRoom>();
        Assert.Equal("", page.txt_SailNow.Content); // the player is alone
        var other = new RoomManager.RoomMember(new ActionsvUserMsgPackGen.UserActionsvInfo { userid = 99, name = "Ada" }) { readyFlag = true };
        RoomManager.instance.roomMemeber.Add(other);
        page.UpdateUI();
        Assert.Equal("Ada would like to sail now", page.txt_SailNow.Content);
        other.readyFlag = false;
        Take(MultRoom.RankMatchReadyEvent);
        Until(() => page.txt_SailNow.Content == "Waiting for Ada", "the player's own wish");
    }

    /// <summary>Before that, players see from which level on they may have the wish.</summary>
    [Theory]
    [InlineData(2, false, "From level 3 on"), InlineData(3, true, "")]
    public void TheWishToBeThePsychopathIsEarned(int level, bool isFree, string hint)
    {
        UserManager.instance.userInfo.level = (short)level;
        OpenRoom();
        var row = PageManager.instance.normalContext.FindPage<MultRoom>().userDataList[0];
        Assert.Equal((isFree, hint), (row.tgl_On.IsInteractable(), row.txt_WishLevel.Content));
    }

    /// <summary>The room that he has left empty is closed, but still there.</summary>
    [Fact]
    public void WhoTurnsBackCanSetSailAgain()
    {
        for (int i = 0; i < 2; i++)
        {
            Take(HomeTop.RankMatchEvent);
            Reach("MultRoom");
            Take(Page.ToBackEvent);
            Reach("HomeTop");
        }
    }

    /// <summary>Before the match players don't know each other's characters.</summary>
    [Fact]
    public void TheCrewShowsWhomEverybodyPlaysWhenItSetsSail()
    {
        Take(HomeTop.RankMatchEvent);
        Reach("MultRoom");
        var rows = PageManager.instance.normalContext.FindPage<MultRoom>().userDataList;
        Until(() => RoomManager.instance.roomMemeber.count == 5, "the bots");
        Frame();
        Assert.Equal([false, true, true, true, true], rows.Select(static row => row.go_Bot.ActiveSelf));
        Assert.DoesNotContain(rows, static row => row.go_Character.ActiveSelf);
        Until(() => rows[0].go_Character.ActiveSelf, "the start");
        var players = RoomManager.instance.startData.playerData.datas.Take(5).ToDictionary(static player => player.userid, static player => player.modelid);
        var models = RoomManager.instance.roomMemeber.datas.Take(5).Select(member => CharModelContainer.instance.Get(players[member.userid]).name);
        Assert.Equal(models, rows.Select(static row => row.txt_Character.Content));
    }

    /// <summary>Bots stand on the open places, but friends can still come.</summary>
    [Fact]
    public void OnlyPeopleCountAsMembers()
    {
        OpenRoom();
        Until(() => RoomManager.instance.roomMemeber.count == 5, "the bots");
        Frame();
        var page = PageManager.instance.normalContext.FindPage<MultRoom>();
        Assert.Equal(("Bots make way for players.", ""), (page.txt_MemberNum.Content, page.txt_ReadyNum.Content));
        RoomManager.instance.roomMemeber.datas[1].userid = Stranger;
        page.UpdateUI();
        Assert.EndsWith("of 2", page.txt_ReadyNum.Content);
    }

    [Fact]
    public void WhenTheHostClosesTheGameAllReadItAtOnce()
    {
        OpenRoom();
        lock (global::Servers.Program.Work) game.Rooms.CloseDown();
        Reach("SystemMessage");
        Assert.Equal("The game is closed", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Title.Content);
    }

    [Fact]
    public void TheListOfRoomsRenewsItself()
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        var rooms = RoomManager.instance.roomList;
        Assert.NotEqual(0, rooms.count);
        rooms.Clear();
        Until(() => RoomManager.instance.roomList.count > 0, "the rooms again");
    }

    /// <summary>The field is ready at once, waits for all digits, and one Enter is enough.</summary>
    [Fact]
    public void ANumberIsEnteredByKeysAlone()
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.ToInputPasswordEvent);
        Reach("MultInputPassword");
        var input = PageManager.instance.normalContext.FindPage<MultInputPassword>().cmp_RoomPasswordInputField;
        Assert.True(input.IsFocused);
        Input.Type("123");
        Press(Key.Enter);
        Assert.True(input.IsFocused);
        Input.Type("45");
        Frame();
        Assert.Equal("12345", input.Text);
        Press(Key.Enter);
        Answer("SystemMessage", PageEvent.Ok); // there is no such room
        Reach("MultInputPassword");
        Assert.True(input.IsFocused);

        static void Press(Key key)
        {
            Input.Press(key);
            Frame();
            Frame();
            Input.Release(key);
            Frame();
        }
    }

    /// <summary>The list doesn't show it to anybody else.</summary>
    [Fact]
    public void ARoomWithANumberIsOpenedForThoseWhoKnowIt()
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.ToCreateRoomEvent);
        Reach("MultCreateRoom");
        var page = PageManager.instance.normalContext.FindPage<MultCreateRoom>();
        Assert.False(page.txt_PassDescriptionText.Enabled);
        page.cmp_RoomEntranceType.Value = 1;
        Assert.True(page.txt_PassDescriptionText.Enabled);
        Take(MultCreateRoom.ToCreateEvent);
        Reach("MultRoom");
        int number = int.Parse(Number);
        lock (global::Servers.Program.Work)
        {
            Assert.Equal(UserManager.instance.userId, game.World.Lobby.FindByNumber(Stranger, number, caller: null).Info.owner_userid);
            Assert.DoesNotContain(game.World.Lobby.List(Stranger, StageIds.MangroveCove), room => room.offerid == number);
        }
    }

    [Fact]
    public void WhoKnowsTheNumberComesIn()
    {
        var order = new proto.RoomSvForkRequest
        {
            userid = Stranger, user_name = "Wren", room_name = "Behind the rocks", room_comment = "", content_id = StageIds.MangroveCove,
            worker_type = WorkerType.FreePlay, entrance_type = RoomEntranceType.Friend,
        };
        long id;
        lock (global::Servers.Program.Work) id = game.World.Lobby.Open(order).Id;
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.ToInputPasswordEvent);
        Reach("MultInputPassword");
        Input.Type($"{order.offerid}");
        Frame();
        Take(MultInputPassword.ToSendEvent);
        Reach("MultRoom");
        Until(() => RoomManager.instance.roomMemeber.count > 0, "the player himself");
        Assert.Equal((id, $"{order.offerid}"), (RoomManager.instance.roomInfo.roomid, Number));
        Assert.Equal("Mangrove Cove", PageManager.instance.normalContext.FindPage<MultRoom>().txt_Island.Content);
    }

    /// <summary>He still reads his rewards.</summary>
    [Fact]
    public void TheOwnerIsAskedBeforeHeSailsWithoutAFriend()
    {
        Gather(UserManager.instance.userId, Stranger);
        ComeHome("SystemYesNo");
        Answer("SystemYesNo", PageEvent.Yes);
        Reach("MultRoom");
        Until(() => RoomManager.instance.roomMemeber.count == 5, "the crew");
        Take(MultRoom.JoinBotEvent);
        Reach("SystemYesNo");
        Assert.EndsWith("Wren.", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content);
        Answer("SystemYesNo", PageEvent.No);
        Reach("MultRoom");
        Take(MultRoom.JoinBotEvent);
        Answer("SystemYesNo", PageEvent.Yes);
        Reach("InGameTop");
    }

    /// <summary>He may shop first. Home then shows who waits for him, and leads him there.</summary>
    [Fact]
    public void WhoStaysAtHomeFindsTheWayBackToHisCrew()
    {
        var room = Gather(Stranger, UserManager.instance.userId);
        ComeHome("SystemYesNo");
        (Settings.IsHost, Settings.Invitation) = (true, "10.0.0.2/ABCDEFGHJK");
        Answer("SystemYesNo", PageEvent.No);
        var home = PageManager.instance.normalContext.FindPage<HomeTop>();
        Until(() => Crew(home) == "Nobody is there yet: Back to your crew", "the way back");
        Take(HomeTop.ToMissionEvent);
        Reach("MissionTop");
        using var friend = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        lock (global::Servers.Program.Work) friend.Join(room, room.Reserve(Member(Stranger).User));
        Until(() => room.PeopleCount == 1, "the friend");
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        Until(() => Crew(home) == "Wren waits for you: Back to your crew", "the friend");
        Take(HomeTop.JoinCrewEvent);
        Reach("MultRoom");
        Assert.Equal(room.Id, RoomManager.instance.roomInfo.roomid);
    }

    [Fact]
    public void HomeLeadsToAFriendWhoHasOpenedARoom()
    {
        (Settings.IsHost, Settings.Invitation) = (true, "10.0.0.2/ABCDEFGHJK");
        var home = PageManager.instance.normalContext.FindPage<HomeTop>();
        for (int i = 0; i < 10 * Runtime.FramesPerSecond; i++) Frame();
        Assert.False(home.btn_Crew.Owner.Active); // there are only bots
        using var friend = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        global::Servers.Rooms.Room room;
        lock (global::Servers.Program.Work)
        {
            room = game.World.Lobby.Open(new proto.RoomSvForkRequest
            {
                userid = Stranger, user_name = "Wren", room_name = "Wren", room_comment = "", content_id = StageIds.MangroveCove, worker_type = WorkerType.FreePlay,
            });
            friend.Join(room, room.Reserve(Member(Stranger).User));
        }
        Until(() => Crew(home) == "A room is open: Join Wren", "the friend's room");
        Take(HomeTop.JoinCrewEvent);
        Reach("MultRoom");
        Assert.Equal(room.Id, RoomManager.instance.roomInfo.roomid);
    }

    [Fact]
    public void WhoWaitsForAnOwnerWhoStaysAtHomeStartsTheMatchHimself()
    {
        var room = Gather(Stranger, UserManager.instance.userId);
        ComeHome("SystemYesNo");
        Answer("SystemYesNo", PageEvent.Yes);
        Reach("MultRoom");
        Until(() => RoomManager.instance.roomMemeber.count == 5, "the crew");
        var page = PageManager.instance.normalContext.FindPage<MultRoom>();
        Assert.Equal((true, "Wren starts the match", "Wren's crew"), (page.go_OwnerStarts.Active, page.txt_OwnerStarts.Content, page.txt_RoomName.Content));
        lock (global::Servers.Program.Work) game.World.Lobby.Postpone(Stranger, room.Id);
        Until(() => page.go_JoinBot.Active, "the button");
        Assert.Equal((false, "Marisol's crew"), (page.go_OwnerStarts.ActiveSelf, page.txt_RoomName.Content));
        Take(MultRoom.JoinBotEvent);
        Answer("SystemYesNo", PageEvent.Yes); // he may still come
        Reach("InGameTop");
    }

    [Fact]
    public void WhoComesTooLateReadsThatHisCrewHasSailed()
    {
        var room = Gather(Stranger, UserManager.instance.userId);
        using var owner = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        lock (global::Servers.Program.Work) owner.Join(room, room.Reserve(Member(Stranger).User));
        Until(() => room.PeopleCount == 1, "the owner");
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        Until(() => room.State != IngameRoomState.Lobby, "the start");
        ComeHome("SystemMessage");
        Assert.Equal("Wren has set sail", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Title.Content);
    }

    /// <summary>The room of a crew that has just played together, before anybody is back.</summary>
    private global::Servers.Rooms.Room Gather(int owner, int guest)
    {
        lock (global::Servers.Program.Work)
        {
            var room = game.World.Lobby.Open(new proto.RoomSvForkRequest
            {
                userid = owner, user_name = Member(owner).User.name, room_name = Member(owner).User.name, room_comment = "", content_id = StageIds.MangroveCove, worker_type = WorkerType.FreePlay,
            });
            room.Invite([Member(owner), Member(guest)]);
            return room;
        }
    }

    private static global::Servers.Rooms.Member Member(int id) =>
        new(new proto.UserRoomSvInfo { userid = id, name = id == Stranger ? "Wren" : UserManager.instance.userName, modelid = CharModelIds.Perry, level = 3 });

    private static string Crew(HomeTop home) => home.btn_Crew.Owner.Active ? $"{home.txt_CrewNews.Content}: {home.txt_CrewWay.Content}" : "";

    private void ComeHome(string dialog)
    {
        game.Start();
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        ReachNewsOfCrew(dialog);
    }

    private static string Number => PageManager.instance.normalContext.FindPage<MultRoom>().txt_Password.Content;

    /// <summary>Turns the help to the page about the psychopath. A player who practised from there would keep his seat.</summary>
    private static void OpenHelp()
    {
        Take(Page.ToHelpEvent);
        Reach("Help");
        var help = PageManager.instance.normalContext.FindPage<Help>();
        int page = help.tipsIDList[(int)Help.TipsType.Psychopath].ids[0];
        for (int i = 0; i < help.pageMax && help.GetImageID(int.Parse(help.txt_L.Content) - 1) != page; i++) Tap(Help.RightEvent);
        Assert.Equal(page, help.GetImageID(int.Parse(help.txt_L.Content) - 1));
        Assert.False(help.btn_ToPractice.ActiveAndEnabled);
    }
}
