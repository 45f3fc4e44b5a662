/*
 * Takes the client through the rooms where players wait for a match, while the tests play the
 * server and the other people. Rooms are opened directly in the lobby of game.World under the
 * servers' lock, and a ScriptedClient joins with a seat reserved for it. Such a client acts only
 * when it is polled, so the tests hang its Poll on game.BeforeFrame before they let frames pass.
 * EnterRoomOf bundles these steps up to the full crew. What happens is then checked on the
 * client's pages, in the server's room or in what the scripted client sees.
 */
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>Rooms as those see them who wait in them for a match.</summary>
public sealed class RoomTests : IDisposable
{
    // Another player
    private const int Stranger = 4;

    private readonly GameWorld game = new();

    /// <summary>
    /// Runs before each test, so they all start on the home page. The level is high enough for the
    /// practice, which matters to OpenHelp.
    /// </summary>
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
        // Calls the handler as if the notice of the closed room had just come. The help lies over
        // the room at that moment and must go with it, so that the list of rooms is reached.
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
        // Nobody answers this message. Together with the open help it must not hold up the start
        // of the match.
        PageManager.instance.OpenSystemMessage("Read this first");
        Reach("InGameTop");
    }

    [Fact]
    public void EachTipFitsIntoItsPlace()
    {
        Take(HomeTop.RankMatchEvent);
        Reach("MultRoom");
        var place = (RichText)PageManager.instance.normalContext.FindPage<MultRoom>().GetInChildren<Tips>().txt_TipsInfo;
        // Gathers the tips that are too high for their field and compares them with an empty list,
        // so that a failure names the texts. Tips are numbered from 1.
        Assert.Equal([], Enumerable.Range(1, new TipsCursor().maxCount).Select(static tip => StringContainer.GetText("Tips", tip)).Where(tip =>
        {
            place.Content = tip;
            // The text is measured without a frame in between, so it has to be shown as a whole
            // first.
            place.ShowImmediately();
            return place.PreferredHeight > place.UITransform.Rect.Height;
        }));
    }

    /// <summary>The room that he has left empty is closed, but still there.</summary>
    [Fact]
    public void WhoTurnsBackCanSetSailAgain()
    {
        // The second round is the one that counts: the room left in the first must not stand in
        // the way of a new search.
        for (int i = 0; i < 2; i++)
        {
            Take(HomeTop.RankMatchEvent);
            Reach("MultRoom");
            Take(Page.ToBackEvent);
            Reach("HomeTop");
        }
    }

    /// <summary>Right after a refresh the server isn't asked again.</summary>
    [Fact]
    public void TheListOfRoomsIsFetchedWhenThePlayerAsks()
    {
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        // Lets the fetch made on opening the list grow old, as a recent one would hold back the
        // next. Clearing the requests afterwards makes the count start at the double tap, whose
        // two presses may ask only once.
        for (int i = 0; i < 7 * Runtime.FramesPerSecond; i++) Frame();
        game.Faults.Requests.Clear();
        game.WaitsForAnswers = true; // on a busy machine the first answer could take the half second
        DoubleTap(MultTop.UpdateListEvent);
        Until(static () => NetworkManager.isoc is { isBusy: false }, "the rooms");
        Assert.Single(game.Faults.Requests);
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
        // Three digits are too few, so Enter must neither send them nor take the focus. The next
        // two digits go on behind them.
        Press(Key.Enter);
        Assert.True(input.IsFocused);
        Input.Type("45");
        Frame();
        Assert.Equal("12345", input.Text);
        Press(Key.Enter);
        Answer("SystemMessage", PageEvent.Ok); // there is no such room
        Reach("MultInputPassword");
        // After the refusal the field must be ready again without a click.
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
        // The text about the number belongs to this kind of entrance, so it must appear as soon as
        // the choice changes.
        page.cmp_RoomEntranceType.Value = 1;
        Assert.True(page.txt_PassDescriptionText.Enabled);
        Take(MultCreateRoom.ToCreateEvent);
        Reach("MultRoom");
        int number = int.Parse(Number);
        lock (global::Servers.Program.Work)
        {
            // Asked for on behalf of another player, since the owner's own view would prove
            // nothing: the number finds the room, the public list leaves it out.
            Assert.Equal(UserManager.instance.userId, game.World.Lobby.FindByNumber(Stranger, number, caller: null).Info.owner_userid);
            Assert.DoesNotContain(game.World.Lobby.List(Stranger, StageIds.MangroveCove), room => room.offerid == number);
        }
    }

    /// <summary>If he could go back meanwhile, he would take his seat without seeing it, and the crew would wait for him.</summary>
    [Fact]
    public void WhoKnowsTheNumberComesIn()
    {
        var order = Order(RoomEntranceType.Friend);
        long id;
        // Order leaves offerid unset. The number typed below is therefore read from the order only
        // after the room has been opened.
        lock (global::Servers.Program.Work) id = game.World.Lobby.Open(order).Id;
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.ToInputPasswordEvent);
        Reach("MultInputPassword");
        Input.Type($"{order.offerid}");
        Frame();
        // Holds back the answers for 0.3 seconds, so that Escape is pressed while the request is
        // still under way.
        game.Faults.Spoil = static _ => Faults.Delay(TimeSpan.FromSeconds(0.3));
        Take(MultInputPassword.ToSendEvent);
        Input.Press(Key.Escape);
        Frame();
        Input.Release(Key.Escape);
        Reach("MultRoom");
        Until(() => RoomManager.instance.roomMemeber.count > 0, "the player himself");
        Assert.Equal((id, $"{order.offerid}"), (RoomManager.instance.roomInfo.roomid, Number));
    }

    /// <summary>Friends who have just played together find their room first in the list. It ends with its owner.</summary>
    [Fact]
    public void ACrewGathersAgainInItsRoom()
    {
        using var owner = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        // Without this the owner's connection would stand still while the game runs.
        game.BeforeFrame = owner.Poll;
        global::Servers.Rooms.Room room;
        lock (global::Servers.Program.Work)
        {
            room = game.World.Lobby.Open(Order(RoomEntranceType.Friend));
            // Both get an invitation, but the owner isn't in the room yet. That is what puts it
            // first in the list with the comment checked below.
            room.Invite([Member(Stranger), Member(UserManager.instance.userId)]);
        }
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Assert.Equal("Wren is on the way.", RoomManager.instance.GetRoomInfo(0).comment);
        Take(MultTop.JoinEvent, 0);
        Reach("MultRoom");
        Until(static () => RoomManager.instance.roomMemeber.count == 5, "the crew");
        // The crew counts five although the owner is missing: his seat is kept, and his row shows
        // that he is on the way.
        Assert.Equal((false, true), (IsOwnerReady, IsOnTheWay()));
        lock (global::Servers.Program.Work) owner.Join(room, room.Reserve(Member(Stranger).User));
        Until(static () => IsOwnerReady, "the owner");
        Assert.False(IsOnTheWay());

        // The room closes with its owner. The player is told so, goes back to the list, and no
        // longer finds it in first place.
        owner.Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("MultTop");
        Assert.NotEqual("Wren", RoomManager.instance.GetRoomInfo(0).name);

        static bool IsOnTheWay() => PageManager.instance.normalContext.FindPage<MultRoom>().userDataList[0].img_OnTheWay.Owner.Active;
    }

    [Fact]
    public void WhoComesAsTheOwnerLeavesIsToldSo()
    {
        using var owner = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        lock (global::Servers.Program.Work)
        {
            var room = game.World.Lobby.Open(Order(RoomEntranceType.Free));
            owner.Join(room, room.Reserve(Member(Stranger).User));
        }
        bool isHere = true;
        game.BeforeFrame = () =>
        {
            owner.Poll();
            // Waits for the first frame in which the client knows of any members, and lets the
            // owner leave right then, while the player is still coming in. The flag makes him
            // leave only once.
            if (!isHere || RoomManager.instance.roomMemeber.count == 0) return;
            owner.Ask<ActionsvUserMsgPackGen.Leave>(owner: PacketOwnerType.User);
            isHere = false;
        };
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Take(MultTop.JoinEvent, 0);
        // The room page isn't waited for, as the message may come before it is ready.
        Answer("SystemMessage", PageEvent.Ok);
        Reach("MultTop");
    }

    /// <summary>The rows move up when a friend takes the seat of a bot.</summary>
    [Fact]
    public void WhoWouldLikeToBeThePsychopathStillDoesWhenAnotherFriendComes()
    {
        using var owner = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        using var friend = new ScriptedClient(Stranger + 1, game.Rooms.Stages[StageIds.MangroveCove]);
        // There is one hook for the frame, so both clients are polled in it.
        game.BeforeFrame = () =>
        {
            owner.Poll();
            friend.Poll();
        };
        var room = EnterRoomOf(owner);
        WishPsychopath();
        lock (global::Servers.Program.Work) friend.Join(room, room.Reserve(Member(Stranger + 1).User));
        Until(static () => RoomManager.instance.GetRoomMemberInfo(Stranger + 1) is not null, "the friend");
        // The switch is active only in the player's own row. It is looked up after the friend has
        // come, because that row may now be another one.
        var row = PageManager.instance.normalContext.FindPage<MultRoom>().userDataList.Single(static row => row.tgl_psychopathHope.Owner.Active);
        Assert.True(row.getToggleIsOn);
    }

    [Fact]
    public void AWishThatChangesBeforeTheAnswerIsHeard()
    {
        using var owner = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        game.BeforeFrame = owner.Poll;
        var room = EnterRoomOf(owner);
        PageManager.instance.normalContext.FindPage<MultRoom>().SendEvent(MultRoom.ReadinessEvent);
        // No answer is awaited between the two, so the wish changes while the readiness is still
        // on its way. The server must end up with both.
        WishPsychopath();
        Until(() => room.People.Exists(static member => member is { IsReady: true, WishesPsychopath: true }), "his wish");
    }

    /// <summary>Whatever has led him in again, he must not stand still for the others.</summary>
    [Fact]
    public void WhoEntersARoomTwiceIsSeenWalkingInItsMatch()
    {
        using var owner = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        game.BeforeFrame = owner.Poll;
        var room = EnterRoomOf(owner);
        bool isIn = false;
        // Enters the same room a second time past the pages. The match may start only after the
        // callback has come and the crew is complete again.
        RoomManager.instance.EnterRoom(room.Id, Stranger, isBot: false, () => isIn = true, null);
        Until(() => isIn && RoomManager.instance.roomMemeber.count == 5, "the crew again");
        Take(MultRoom.ReadinessEvent);
        Until(static () => RoomManager.instance.isReadyOkAllMember, "a ready crew");
        // The owner decides on the start, so these two calls come from the scripted client, and
        // only once all are ready.
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        owner.Ask<PlayerMsgPackGen.ChangeScene>();
        Until(static () => InGameManager.instance is { isGameStart: true, isDirectionStartCountDown: false }, "the match");
        int self = UserManager.instance.userId;
        // Taken from the owner's view and not from the player's own game, because the test is
        // about what the others see. Two seconds of walking must bring more than 2 along Z.
        float start = owner.View.Players[self].transform.pos.Z;
        Input.Press(Key.W);
        for (int i = 0; i < 2 * Runtime.FramesPerSecond; i++) Frame();
        Assert.True(owner.View.Players[self].transform.pos.Z > start + 2);
    }

    /// <summary>The others may let him wait.</summary>
    [Fact]
    public void WhoWantsToSailNowSeesThatItWasHeard()
    {
        using var other = new ScriptedClient(Stranger, game.Rooms.Stages[StageIds.MangroveCove]);
        game.BeforeFrame = other.Poll;
        lock (global::Servers.Program.Work)
        {
            game.World.See(Stranger);
            // The stranger is put into a waiting match first, so that the player's own search
            // leads into the same room and finds him there.
            var room = game.World.Lobby.FindMatch(Stranger, StageIds.MangroveCove, withBotsAlone: false, caller: null);
            other.Join(room, room.Reserve(Member(Stranger).User));
        }
        Take(HomeTop.RankMatchEvent);
        Reach("MultRoom");
        Until(static () => RoomManager.instance.roomMemeber.count == 2, "both");
        Assert.False(IsReady());
        Take(MultRoom.RankMatchReadyEvent);
        Until(IsReady, "the answer");

        // The second row is the player's, as the stranger was there before him. The image must be
        // off until he has pressed the button.
        static bool IsReady() => PageManager.instance.normalContext.FindPage<MultRoom>().userDataList[1].img_StandbyImg.ActiveAndEnabled;
    }

    /// <summary>At home a second message would tell him the same.</summary>
    [Fact]
    public void WhoseHostClosesTheGameReadsItOnce()
    {
        OpenRoom();
        lock (global::Servers.Program.Work) game.Rooms.CloseDown();
        // One message is answered and no more. The title must follow directly.
        Answer("SystemMessage", PageEvent.Ok);
        Reach("TitleTop");
    }

    /// <summary>Neither news nor questions are in his way.</summary>
    [Fact]
    public void WhoWasCutOffSailsBackIntoHisMatch()
    {
        game.Rooms.Rules = global::Servers.Matches.MatchRules.Default with { LongestAbsence = 280 }; // test frames run faster than files are read
        Take(HomeTop.RankMatchEvent);
        Until(static () => InGameManager.isValid && InGameManager.instance.isGameStart, "the match");
        // Remembered before the connection is lost, to prove that the same button leads back into
        // this room and not into a new one.
        long room = RoomManager.instance.roomInfo.roomid;
        Assert.DoesNotContain("NoticeWebView", LoseConnection());
        Take(HomeTop.RankMatchEvent);
        Until(static () => InGameTop.current is { isReady: true }, "the match again");
        Assert.Equal(room, RoomManager.instance.roomInfo.roomid);
    }

    /// <summary>Another player has opened this room and is in it.</summary>
    private global::Servers.Rooms.Room EnterRoomOf(ScriptedClient owner)
    {
        global::Servers.Rooms.Room room;
        // The room is opened and its owner seated under one lock, so that it can't be listed
        // without him. The caller has to set game.BeforeFrame before this, since many frames pass
        // until the crew is complete.
        lock (global::Servers.Program.Work)
        {
            room = game.World.Lobby.Open(Order(RoomEntranceType.Free));
            owner.Join(room, room.Reserve(Member(Stranger).User));
        }
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        // Takes the first room of the list, which is the one just opened.
        Take(MultTop.JoinEvent, 0);
        Reach("MultRoom");
        Until(static () => RoomManager.instance.roomMemeber.count == 5, "the crew");
        return room;
    }

    private static proto.RoomSvForkRequest Order(RoomEntranceType entrance) => new()
    {
        userid = Stranger, user_name = "Wren", room_name = "Wren", room_comment = "", content_id = StageIds.MangroveCove,
        worker_type = WorkerType.FreePlay, entrance_type = entrance,
    };

    /// <summary>
    /// Any id but the stranger's gets the name of the player himself. Such members are told apart
    /// by their id alone.
    /// </summary>
    private static global::Servers.Rooms.Member Member(int id) =>
        new(new proto.UserRoomSvInfo { userid = id, name = id == Stranger ? "Wren" : UserManager.instance.userName, modelid = CharModelIds.Perry, level = 3 });

    private static bool IsOwnerReady => RoomManager.instance.GetRoomMemberInfo(Stranger).readyFlag;
    private static string Number => PageManager.instance.normalContext.FindPage<MultRoom>().txt_Password.Content;

    /// <summary>Turns the help to the page about the psychopath. A player who practised from there would keep his seat.</summary>
    private static void OpenHelp()
    {
        Take(Page.ToHelpEvent);
        Reach("Help");
        var help = PageManager.instance.normalContext.FindPage<Help>();
        int page = help.tipsIDList[(int)Help.TipsType.Psychopath].ids[0];
        // The label counts pages from 1 and GetImageID from 0, hence the minus 1. The bound of
        // pageMax ends the search if the page is missing, and the next line then fails instead of
        // the test running on forever.
        for (int i = 0; i < help.pageMax && help.GetImageID(int.Parse(help.txt_L.Content) - 1) != page; i++) Tap(Help.RightEvent);
        Assert.Equal(page, help.GetImageID(int.Parse(help.txt_L.Content) - 1));
        // The level would allow the practice, so it is the room that hides the button.
        Assert.False(help.btn_ToPractice.ActiveAndEnabled);
    }
}
