using static Harness.GameWorld;
using Tab = Game.FriendManagement.Tab;

namespace ClientTests.OutGame;

/// <summary>The screen of the player's friends, by his taps and keys.</summary>
public sealed class FriendListTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static FriendManagement Page => PageManager.instance.normalContext.FindPage<FriendManagement>();

    /// <summary>The home screen leads to the requests that it counts. Bots take a moment to answer one.</summary>
    [Fact]
    public void FriendsAreAcceptedFoundAndLeft()
    {
        var now = game.World.Now;
        game.World.Clock = () => now;
        BeginAtHome();
        Open();
        Assert.Contains("No friends yet", Page.txt_Empty.Content);
        Ask("Ben");
        Ask("Carla");
        Take(Game.Page.ToBackEvent);
        Reach("HomeTop");
        var home = PageManager.instance.normalContext.FindPage<HomeTop>();
        Until(() => home.friendBadge.root.ActiveSelf, "the requests");
        Open();
        Assert.Equal((Tab.ReceiveFriendRequestList, "2"), (Page.currentTab, Page.requestBadge.txt.Content));

        Assert.Equal(["Ben: ", "Carla: "], Rows());
        Take(FriendManagement.APPROVE_FRIEND_REQUEST_EVENT_NAME, 0);
        Await("Carla: ");
        Take(FriendManagement.DENY_FRIEND_REQUEST_EVENT_NAME, 0);
        Await();
        Assert.False(Page.requestBadge.root.ActiveSelf);

        Choose(Tab.SearchFriend);
        Input.Type("wRe");
        Frame();
        Take(FriendManagement.SearchUserEvent);
        Await("Wren: A bot. Stone first, questions later.");
        Take(FriendManagement.FRIEND_REQUEST_EVENT_NAME, 0);
        Await();
        Choose(Tab.SendFriendRequestList);
        Await("Wren: A bot. Stone first, questions later.");

        now = now.AddMinutes(1);
        Take(Game.Page.ToBackEvent);
        Reach("HomeTop");
        Open();
        Assert.Equal(["Wren: A bot. Stone first, questions later.", "Ben: "], Rows());
        Take(FriendManagement.DEFRIEND_EVENT_NAME, 1);
        Answer("SystemConfirm", PageEvent.No);
        Reach("FriendManagement");
        Assert.Equal(2, Rows().Length);
        Take(FriendManagement.DEFRIEND_EVENT_NAME, 1);
        Answer("SystemConfirm", PageEvent.Yes);
        Await("Wren: A bot. Stone first, questions later.");
    }

    [Fact]
    public void ARequestAppearsWhileThePlayerWaitsForIt()
    {
        BeginAtHome();
        Open();
        Choose(Tab.ReceiveFriendRequestList);
        Ask("Ben");
        Await("Ben: ");
    }

    /// <summary>The first bot always has a room open. The player comes back to his friends from there.</summary>
    [Fact]
    public void AFriendIsJoinedInHisRoom()
    {
        BeginAtHome();
        lock (global::Servers.Program.Work)
            foreach (int friend in (int[])[1, 2]) game.World.Players[UserManager.instance.userId].Friends[friend] = default;
        Open();
        Until(() => Joinable() == "Marlow", "the room");
        Take(FriendManagement.JoinEvent, 0);
        Reach("MultRoom");
        Assert.Equal("Marlow", RoomManager.instance.enteredRoom.ownerName);
        Take(Game.Page.ToBackEvent);
        Reach("FriendManagement");
        Take(Game.Page.ToBackEvent);
        Reach("HomeTop");

        static string Joinable()
        {
            var rows = new System.Collections.Generic.List<FriendListModel>();
            Page.dynamicElements.Owner.GetAllInChildren(rows);
            return string.Join(", ", rows.Where(static row => row.btn_Join.Owner.Active && row.Transform.LocalPosition.X <= Screen.Width).Select(static row => row.txt_Name.Content));
        }
    }

    [Fact]
    public void AFriendInTheGameIsSeenThere()
    {
        BeginAtHome();
        Ask("Ben");
        lock (global::Servers.Program.Work)
        {
            var ben = game.World.Players.All.Single(static player => player.User.name == "Ben");
            game.World.Players[UserManager.instance.userId].Friends[ben.Id] = default;
            game.World.See(ben.Id);
        }
        Open();
        var rows = new System.Collections.Generic.List<FriendListModel>();
        Page.dynamicElements.Owner.GetAllInChildren(rows);
        Assert.Equal("Online", rows.Single(static row => row.txt_Name.Content == "Ben").txt_Presence.Content);
    }

    /// <summary>It stands in the field when the player comes back to it, and others read it beside his name.</summary>
    [Fact]
    public void TheCommentIsWrittenForOthers()
    {
        BeginAtHome();
        Open();
        Write("Bring rope!");
        Write("Bring <b>two</b> ropes!");
        Take(FriendManagement.ToProfileCommentEvent);
        Reach("ProfileComment");
        Assert.Equal("Bring <b>two</b> ropes!", PageManager.instance.normalContext.FindPage<ProfileComment>().inputField.Text);

        lock (global::Servers.Program.Work)
        {
            var reader = new global::Servers.Social.SocialMethods(game.World, game.World.Players.Add(), global::Servers.Caller.Own);
            var found = reader.Answer(new proto.SearchUserSendData { name = "Marisol" }).search_list;
            Assert.Equal("Bring <b>two</b> ropes!", Assert.Single(found).comment);
        }

        // The field is ready, with the old text selected.
        static void Write(string text)
        {
            Take(FriendManagement.ToProfileCommentEvent);
            Reach("ProfileComment");
            Input.Type(text);
            Frame();
            Take(ProfileComment.SetCommentEvent);
            Reach("FriendManagement");
        }
    }

    /// <summary>Another player wants to be a friend.</summary>
    private void Ask(string name)
    {
        lock (global::Servers.Program.Work)
        {
            var other = game.World.Players.Add();
            other.User.name = name;
            new global::Servers.Social.SocialMethods(game.World, other, global::Servers.Caller.Own).Answer(new proto.RequestFriendSendData { userid = UserManager.instance.userId });
        }
    }

    private static void Open()
    {
        Take(HomeTop.ToFriendEvent);
        Reach("FriendManagement");
    }

    private static void Choose(Tab tab)
    {
        Take(Game.Page.TabEvent, (int)tab);
        Frame();
    }

    private static void Await(params string[] rows) => Until(() => Rows().SequenceEqual(rows), $"the list [{string.Join(", ", rows)}]");

    private static string[] Rows()
    {
        var rows = new System.Collections.Generic.List<FriendListModelBase>();
        Page.dynamicElements.Owner.GetAllInChildren(rows);
        return
        [
            .. rows.Where(static row => row.Transform.LocalPosition.X <= Screen.Width) // rows beyond the screen are not in use
                .OrderByDescending(static row => row.Transform.Position.Y).Select(static row => $"{row.txt_Name.Content}: {row.txt_Comment.Content}"),
        ];
    }
}
