/*
 * Takes RoomManager through entering, waiting, starting and leaving against servers that run
 * within the test. The constructor logs in behind the title page, so each test begins logged in
 * with "TitleTop" still open. Entries answer by callback while frames pass: Enter wraps one that
 * must succeed, and the local Fail one that must be refused. Some tests also reach into game.World
 * or game.Rooms to set up what another player or a broken line would cause.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace ClientTests.App;

/// <summary>The game's way into a room, to the start of a match and out again, with the servers that it brings.</summary>
public sealed class RoomManagerTests : IDisposable
{
    private readonly GameWorld game = new();

    /// <summary>
    /// Read anew at each use, because a restart of the game brings another instance.
    /// </summary>
    private static RoomManager Room => RoomManager.instance;
    private static int Self => UserManager.instance.userId;

    public RoomManagerTests()
    {
        GameWorld.Reach("TitleTop");
        bool isIn = false;
        // SendEnableDiff may only follow a finished log-in, so it is called from the callback, and
        // its own callback ends the wait.
        UserManager.instance.Login(_ => UserManager.instance.SendEnableDiff(() => isIn = true), null);
        GameWorld.Until(() => isIn, "the log-in");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnOwnerFillsHisRoomAndStartsTheMatch()
    {
        // Collects the notices in their order. The string is compared whole, so a join notice too
        // many would fail the test as well.
        string events = "";
        Room.recvJoinNoticeCallback += () => events += "join ";
        Room.recvReadyCallback += () => events += "ready ";
        Room.recvInGameStartCallback += () => events += "start ";
        Enter(done => Room.CreateRoom(RoomEntranceType.Free, "Mine", "", done, null));
        // The test lets nobody else in: the other four places are filled by the server.
        GameWorld.Until(() => Room.roomMemeber.count == 5, "the members");
        Assert.Equal((Self, 0.0, true), ((int)Room.joinRoomOwnerID, Room.matchingRemainTime, Room.isReadyOkAllMember));
        Assert.InRange(Room.roomPassword, 10000, 99999);
        Assert.Equal(-1, Room.GetRoomMemberStampIndex(77));
        var stamps = StampContainer.instance;
        Assert.Equal((5, 1), (stamps.GetTypeCount(StampType.Name), stamps.GetTypeCount(StampType.Search)));

        Room.CancelReadiness();
        GameWorld.Until(() => events == "join ready ", "the answer");
        Assert.True(Room.isReadyOkAllMember); // the owner stays ready
        Room.StartOwner();
        GameWorld.Until(() => Room.isRecvStartInGame, "the start");
        Assert.Equal("join ready start ", events);

        var start = Room.startData;
        GameWorld.Frame(); // the client has answered the packet
        Assert.Equal((5, Self, true), (start.playerData.count, Room.selfStartData.userid, start.isBotManager));
        Assert.True(start.gimmickLocations.count > 0);
        Assert.True(start.facility_location.count > 0);
        Assert.True(start.playerStatus.hp > 0);
        // The two lists needn't have the same order, so both are sorted before they are compared.
        Assert.Equal(start.playerData.Select(player => player.name).Order(), Room.memberNames.list.Select(member => member.value).Order());

        Room.LeaveRoom();
        // No frame has passed since LeaveRoom: the connection and the room must be gone at once.
        Assert.False(NetworkManager.isConnectedAct);
        Assert.Null(Room.roomInfo);
    }

    /// <summary>A sound tells of each arrival.</summary>
    [Fact]
    public void AFriendWhoseLineBreaksDoesNotArriveOnceMore()
    {
        const int friendId = 4;
        Enter(done => Room.CreateRoom(RoomEntranceType.Free, "Mine", "", done, null));
        GameWorld.Until(() => Room.roomMemeber.count == 5, "the members");
        int arrivals = 0;
        Room.recvJoinNoticeCallback += () => arrivals++;
        using var friend = new ScriptedClient(friendId, game.Rooms.Stages[StageIds.MangroveCove]);
        // The count goes from 0 to 1 here, stays at 1 when the line breaks, and reaches 2 only
        // when he joins again.
        Join();
        friend.Close();
        // A member whose line is broken stays in the list, marked as ready and with AwayTitle in
        // place of his title.
        GameWorld.Until(() => Room.GetRoomMemberInfo(friendId) is { readyFlag: true, titleid: Servers.Rooms.Member.AwayTitle }, "the news");
        Assert.Equal(1, arrivals);
        Join();
        Assert.Equal(2, arrivals);

        void Join()
        {
            // Finding the room, reserving a place and joining happen under the lock that guards
            // the servers' state, so that none of their work comes in between.
            lock (Servers.Program.Work)
            {
                var room = game.World.Lobby.Find(friendId, Room.roomInfo.roomid).Room;
                friend.Join(room, room.Reserve(new proto.UserRoomSvInfo { userid = friendId, name = "Wren", modelid = CharModelIds.Perry }));
            }
            // Waits outside the lock, or the servers couldn't go on with their work. The flag
            // tells a return from the absence before it, in which it is true.
            GameWorld.Until(() => Room.GetRoomMemberInfo(friendId) is { readyFlag: false }, "the friend");
        }
    }

    [Fact]
    public void RoomsOfOthersAreListedAndEntered()
    {
        bool isListed = false;
        Room.GetRoomList(() => isListed = true);
        GameWorld.Until(() => isListed, "the list");
        var info = Room.GetRoomInfo(0);
        // Only one room is listed, and an index beyond the list gives null.
        Assert.Null(Room.GetRoomInfo(1));

        Enter(done => Room.EnterRoom(info.id, info.ownerID, false, done, null));
        GameWorld.Until(() => Room.roomMemeber.count == 5, "the members");
        // The entry from the list is kept as the same object, not looked up or built again.
        Assert.Same(info, Room.GetEnteringRoomInfo());
        Assert.False(Room.isGameStartState);
        Assert.Equal(info.ownerName, Room.GetRoomMemberInfo(-1).name);
        // Noted before Clear, for the way back into the same room by its number alone.
        int number = Room.roomPassword;
        Room.Clear();

        Enter(done => Room.EnterPasswordRoom(number, done, null));
        Assert.Equal(info.ownerID, Room.joinRoomOwnerID);
        Room.LeaveRoom();
    }

    [Theory]
    [InlineData(1, true, 6, 8)] // beginners sail with bots, who only let them read
    [InlineData(2, false, 6, 8)] // nobody is there who could come
    [InlineData(2, true, 10, 16)]
    public void ARankMatchTellsHowLongItWaits(short level, bool isSomebodyHere, double least, double most)
    {
        if (isSomebodyHere) game.World.See(Self + 1);
        // The level is changed at the server, and before the entry, since the length of the wait
        // depends on it.
        game.World.Players.Look(UserManager.instance.userId).User.level = level;
        // This entry has a single callback that also tells of failure, so success is asserted
        // before the wait is ended.
        Enter(done => Room.JoinRankMatch(isIn =>
        {
            Assert.True(isIn);
            done();
        }));
        GameWorld.Until(() => Room.matchingRemainTime > 0, "the time");
        Assert.True(Room.isJoinRankMatch);
        // Taken only once a time has arrived; until then the property holds nothing to count down
        // from.
        double first = Room.matchingRemainTime;
        Assert.InRange(first, least, most);
        for (int i = 0; i < 30; i++) GameWorld.Frame();
        Assert.InRange(Room.matchingRemainTime, first - 2, first - 0.5); // also without news from the room
        GameWorld.Until(() => Room.isRecvStartInGame, "the start");
        Assert.Equal(5, Room.roomMemeber.count);
    }

    /// <summary>A page that waits for a room is told of every failure, after the player has closed the message about it.</summary>
    [Fact]
    public void EveryFailureIsToldToThePlayerAndThenToThePage()
    {
        // Number 1 fits no room, as numbers have five digits.
        Fail(failed => Room.EnterPasswordRoom(1, null, failed), RoomTextIds.CannotJoin);
        // The request fails as above, but the error code is exchanged on its way to the client,
        // which spares the test the many tries.
        Fail(failed => Room.EnterPasswordRoom(1, null, failed), RoomTextIds.TooManyTries,
            static answer => answer.Replace($"{(int)SvErr.RoomNotFound}", $"{(int)SvErr.RoomMatchingRetry}"));
        Fail(failed => Room.EnterRoom(999, 1, false, null, failed), RoomTextIds.CannotJoin);
        // Refusals that come with an error of the server have their texts under its negative
        // number.
        Fail(failed => Room.CreateRoom(RoomEntranceType.Free, "admin", "", null, failed), -(int)SvErr.RoomNameNgString);
        // The server grants the room, but the answer names port 1, so it is the connection to the
        // room that fails.
        Fail(failed => Room.CreateRoom(RoomEntranceType.Free, "Mine", "", null, failed), RoomTextIds.NoAnswer, WithDeadPort);
        // The callback is the same for both outcomes, so failed is called whatever isIn says.
        Fail(failed => Room.JoinRankMatch(isIn => failed()), RoomTextIds.NoAnswer, WithDeadPort);
        Assert.Null(Room.roomInfo);

        static string WithDeadPort(string answer) => Regex.Replace(answer, "\"port\":[0-9]+", "\"port\":1");

        // Runs one entry that must fail: the message comes first, and the callback only after the
        // player's tap. Each call sets Spoil anew, so nothing is left of the spoiling before it.
        // It ends on the title, ready for the next entry.
        void Fail(Action<Action> enter, int row, Func<string, string> spoil = null)
        {
            bool hasFailed = false;
            game.Faults.Spoil = method => spoil is null ? null
                : (http, answer) => http.Response.Body.WriteAsync(Encoding.UTF8.GetBytes(spoil(Encoding.UTF8.GetString(answer)))).AsTask();
            enter(() => hasFailed = true);
            GameWorld.Reach("SystemMessage");
            Assert.False(hasFailed);
            var texts = new System.Collections.Generic.List<Text>();
            SceneObject.Find("Canvases").GetAllInChildren(texts);
            // Only the part after the last blank line is looked for, or the whole text if it has
            // none.
            Assert.Contains(StringContainer.GetText("RoomErr", row).Split("\n\n")[^1], texts.Select(static text => text.Content));
            GameWorld.Tap(PageEvent.Ok);
            GameWorld.Until(() => hasFailed, "the end of the entry");
            GameWorld.Reach("TitleTop");
        }
    }

    [Fact]
    public void WhenTheLineBreaksTheGameStartsAnew()
    {
        Enter(done => Room.CreateRoom(RoomEntranceType.Free, "Mine", "", done, null));
        game.Rooms.Dispose();
        GameWorld.Reach("SystemMessage");
        // Held on to before the tap, because Room would lead to the new game's instance
        // afterwards.
        var lost = Room;
        GameWorld.Tap(PageEvent.Ok);
        // The variable isn't assigned again: a destroyed engine object compares equal to null.
        GameWorld.Until(() => lost == null, "the end of the old game");
        GameWorld.Reach("TitleTop");
    }

    /// <summary>
    /// Starts an entry and lets frames pass until its success callback has run. The tests give no
    /// failure callback here, so a refused entry shows itself as a wait that doesn't end well.
    /// </summary>
    private static void Enter(Action<Action> enter)
    {
        bool isIn = false;
        enter(() => isIn = true);
        GameWorld.Until(() => isIn, "the room");
    }
}
