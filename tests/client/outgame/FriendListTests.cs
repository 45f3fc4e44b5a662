/*
 * Plays through the friend screen on a client whose servers run in the same test. Taps, keys and
 * waits come from GameWorld, while Ask and the social methods act as other players directly on the
 * server's world. Each test gets its own world and disposes of it. What the screen shows is read
 * through Rows and compared from top to bottom.
 */
using static Harness.GameWorld;
using Tab = Game.FriendManagement.Tab;

namespace ClientTests.OutGame;

/// <summary>The screen of the player's friends, by his taps and keys.</summary>
public sealed class FriendListTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static FriendManagement Page => PageManager.instance.normalContext.FindPage<FriendManagement>();

    /// <summary>The home screen counts requests, and so does their tab. Bots take a moment to answer one.</summary>
    [Fact]
    public void FriendsAreAcceptedFoundAndLeft()
    {
        var now = game.World.Now;
        // The lambda reads the variable, so the server's time stands still until the test assigns
        // a later one to it.
        game.World.Clock = () => now;
        BeginAtHome();
        Open();
        Assert.Contains("No friends yet", Page.txt_Empty.Content);
        int ben = Ask("Ben");
        Ask("Carla");
        Take(Game.Page.ToBackEvent);
        Reach("HomeTop");
        Assert.Equal("2", PageManager.instance.normalContext.FindPage<HomeTop>().friendBadge.txt.Content);
        Open();
        Assert.Equal((Tab.FriendList, "2"), (Page.currentTab, Page.requestBadge.txt.Content));
        Choose(Tab.ReceiveFriendRequestList);

        Assert.Equal(["Ben: ", "Carla: "], Rows());
        game.WaitsForAnswers = true; // before the second click
        // Row 0 is Ben. Once he is accepted, Carla moves up to row 0, and the second tap must not
        // accept her as well.
        DoubleTap(FriendManagement.APPROVE_FRIEND_REQUEST_EVENT_NAME, 0);
        Await("Carla: ");
        Take(FriendManagement.DENY_FRIEND_REQUEST_EVENT_NAME, 0);
        // Without arguments this waits for an empty list.
        Await();
        Assert.False(Page.requestBadge.root.ActiveSelf);

        Choose(Tab.SearchFriend);
        Ask("Dora"); // while the page is open
        // Dora has already sent a request, so the search doesn't offer her as somebody new.
        Search("Dora");
        Until(static () => Page.txt_Empty.Content.Contains("Nobody new found"), "the answer");
        Choose(Tab.ReceiveFriendRequestList);
        Await("Dora: ");
        Choose(Tab.SearchFriend);
        // Part of a name is enough, in capitals or not: this finds Wren.
        Search("wRe");
        Await("Wren: A bot. Stone first, questions later.");
        Take(FriendManagement.FRIEND_REQUEST_EVENT_NAME, 0);
        Await();
        Choose(Tab.SendFriendRequestList);
        Await("Wren: A bot. Stone first, questions later.");

        // Gives the bot time to accept. Ben is then seen at the new time, which makes his row say
        // that he is online.
        now = now.AddMinutes(1);
        game.World.See(ben);
        Take(Game.Page.ToBackEvent);
        Reach("HomeTop");
        Open();
        // Carla was denied and Dora's request is still open, so neither is a friend.
        Assert.Equal(["Ben: Online. ", "Wren: A bot. Stone first, questions later."], Rows());
        Take(FriendManagement.DEFRIEND_EVENT_NAME, 0);
        Answer("SystemConfirm", PageEvent.No);
        Reach("FriendManagement");
        // The answer No has left both friends in place, so row 0 is still Ben for the second try.
        Assert.Equal(2, Rows().Length);
        Take(FriendManagement.DEFRIEND_EVENT_NAME, 0);
        Answer("SystemConfirm", PageEvent.Yes);
        Await("Wren: A bot. Stone first, questions later.");
    }

    /// <summary>It stands in the field when the player comes back to it, and others read it beside his name.</summary>
    [Fact]
    public void TheCommentIsWrittenForOthers()
    {
        BeginAtHome();
        Open();
        Write("Bring rope!");
        // The second text must replace the first and not follow it, and its tags must come through
        // as plain characters.
        Write("Bring <b>two</b> ropes!");
        Take(FriendManagement.ToProfileCommentEvent);
        Reach("ProfileComment");
        Assert.Equal("Bring <b>two</b> ropes!", PageManager.instance.normalContext.FindPage<ProfileComment>().inputField.Text);

        lock (global::Servers.Program.Work)
        {
            // A newly added player does the search, so the comment is read from the server as
            // somebody else gets it, not from the client that wrote it.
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
    private int Ask(string name)
    {
        // The request goes straight to the server's methods, under the lock that guards its work.
        // The id is returned so that the caller can act for this player later.
        lock (global::Servers.Program.Work)
        {
            var other = game.World.Players.Add();
            other.User.name = name;
            var social = new global::Servers.Social.SocialMethods(game.World, other, global::Servers.Caller.Own);
            social.Answer(new proto.RequestFriendSendData { userid = UserManager.instance.userId });
            return other.Id;
        }
    }

    private static void Open()
    {
        Take(HomeTop.ToFriendEvent);
        Reach("FriendManagement");
    }

    /// <summary>The field is ready, with the last name selected.</summary>
    private static void Search(string name)
    {
        // The text needs a frame to arrive in the field before the button sends it.
        Input.Type(name);
        Frame();
        Take(FriendManagement.SearchUserEvent);
    }

    private static void Choose(Tab tab)
    {
        Take(Game.Page.TabEvent, (int)tab);
        Frame();
    }

    /// <summary>
    /// Compares all rows in their order, so one row too many keeps it waiting just as a missing one
    /// does.
    /// </summary>
    private static void Await(params string[] rows) => Until(() => Rows().SequenceEqual(rows), $"the list [{string.Join(", ", rows)}]");

    /// <summary>
    /// Gives each row as "name: comment", from the top down. A player without a comment leaves a
    /// space at the end, as in "Ben: ".
    /// </summary>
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
