/*
 * Registers a sheet for FriendManagement and a window for ProfileComment in the scene "Home", and
 * builds what both show. Define hands over Draw and DrawComment as callbacks; each gets an area
 * and the component, draws into the area and stores the parts in the component's fields. The four
 * kinds of list rows share Person for the card and Button for what can be pressed on it. The sheet
 * leads to the window through ToProfileCommentEvent, which the button "My comment" sends.
 */
using Tab = Game.FriendManagement.Tab;

namespace Game.Content;

/// <summary>The pages of friends, of requests, and of the player's own comment.</summary>
public sealed class FriendPages : Screens
{
    protected override void Define()
    {
        Scene("Home");
        // The first four keys are "Empty" joined with the name of a Tab member, as in
        // "EmptyFriendList". Renaming a member therefore renames its key, and whoever looks the
        // text up must build the key the same way.
        Sheet<FriendManagement>("FriendManagement", Draw).Back().To(FriendManagement.ToProfileCommentEvent, "ProfileComment")
            .Text("Empty" + Tab.FriendList, Lists.Nothing("No friends yet", "Look for players by their name. They have to be in the same game as you."))
            .Text("Empty" + Tab.ReceiveFriendRequestList, Lists.Nothing("No requests", "Players who want to be your friends appear here."))
            .Text("Empty" + Tab.SendFriendRequestList, Lists.Nothing("No answers to wait for", "Players you have asked appear here until they answer."))
            .Text("Empty" + Tab.SearchFriend, Lists.Nothing("Who are you looking for?", "Write a name, or part of it. Players you have asked already are under \"Sent\"."))
            .Text("NotFound", Lists.Nothing("Nobody new found", "Write another name, or part of it. Friends and requests are under the other tabs."));
        Window<ProfileComment>("ProfileComment", DrawComment).Back();
    }

    private static void Draw(Area page, FriendManagement friends)
    {
        page = page.FullPage("Friends");
        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        var head = panel.Add("Head", 16, 16, 1206, 56, Pin.Top | Pin.Across);
        // The captions must follow the numeric order of Tab, because the next line uses
        // (int)Tab.ReceiveFriendRequestList as the index of the tab that carries the badge.
        friends.switcherGroup = head.Tabs(FriendManagement.TabEvent, 0, 0, 720, Pin.Share, "Friends", "Requests", "Sent", "Search");
        var (badge, number) = friends.switcherGroup.Count((int)Tab.ReceiveFriendRequestList);
        friends.requestBadge = new HomeTop.HomeBadge { root = badge, txt = number };
        var own = Content("Own");
        own.Button("My comment", FriendManagement.ToProfileCommentEvent, 290, 0, 196, ButtonKind.Secondary, ButtonSize.Small, icon: "pencil", pin: Pin.Right, height: 56);
        var search = Content("Search");
        friends.txt_SearchUserText = (TextEx)search.Input("Name", 16, 4, 312, 16, pin: Pin.Across).TextComponent;
        search.Button("Search", FriendManagement.SearchUserEvent, 340, 0, 146, size: ButtonSize.Small, icon: "search", pin: Pin.Right, height: 56);
        // One entry per tab, in the order of the captions. Requests and Sent have nothing beside
        // the tabs, so their entries are null and readers of the array must expect that.
        friends.tabContents = [own.Object.Get<CanvasGroup>(), null, null, search.Object.Get<CanvasGroup>()];

        var list = friends.dynamicElements = panel.Elements(15, 83, 1208, 481, Pin.Fill);
        list.Model<FriendListModel>(1206, 75, static (row, model) => (model.btn_Defriend, model.txt_DefriendText) = Button(Person(row, model), 1050));
        // Two buttons need more room, so the comment is 620 wide instead of 770: it ends at 264 +
        // 620 = 884, before the first button at 898. That one ends at 1042, 8 before the second.
        list.Model<ReceiveFriendRequestModel>(1206, 75, static (row, model) =>
        {
            var person = Person(row, model, 620);
            (model.btn_Deny, model.txt_DenyText) = Button(person, 898);
            (model.btn_Approve, model.txt_ApproveText) = Button(person, 1050);
        });
        list.Model<SendFriendRequestModel>(1206, 75, static (row, model) =>
            (model.btn_CancelFriendRequest, model.txt_CancelFriendRequestText) = Button(Person(row, model), 1050));
        list.Model<SearchFriendResultModel>(1206, 75, static (row, model) =>
            (model.btn_FriendRequest, model.txt_FriendRequestText) = Button(Person(row, model), 1050));
        friends.txt_Empty = panel.Nothing(83, 481);

        // The area right of the tabs
        Area Content(string name)
        {
            // Both areas made here lie on the same place right of the tabs (720 + 486 = 1206, the
            // width of the head), so they overlap while both are visible. Draw later fetches the
            // CanvasGroup added here for tabContents.
            var content = head.Add(name, 720, 0, 486, 56, Pin.Share);
            content.Add<CanvasGroup>();
            return content;
        }
    }

    private static Area Person(Area row, FriendListModelBase model, float comment = 770)
    {
        var card = row.Add("Card", 0, 0, 1206, 72, Pin.Fill);
        card.Fill(Art.CardOpen); // only its buttons can be pressed
        model.txt_Name = card.Text("", Styles.Name, 24, 20, 230, pin: Pin.TopLeft, name: "Name").Fitting();
        model.txt_Comment = card.Text("", Styles.Body, 264, 24, comment, UIColors.Sand, pin: Pin.Top | Pin.Across, name: "Comment");
        // Texts of players must not be read as rich text.
        model.txt_Name.RichText = model.txt_Comment.RichText = false;
        return card;
    }

    /// <summary>
    /// Every row button starts with the same caption; the label is returned beside the button so
    /// that each model holds its own and can change the words.
    /// </summary>
    private static (ButtonEx, TextEx) Button(Area card, float x)
    {
        var button = card.Button("Decline", "", x, 12, 144, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.TopRight);
        var label = (TextEx)button.Label();
        label.Alignment = TextAnchor.MiddleCenter;
        return (button, label);
    }

    private static void DrawComment(Area page, ProfileComment comment)
    {
        var box = page.Dialog("My comment", "pencil", height: 316);
        comment.inputField = box.Input("Tell others who you are", 24, 100, 544, lines: 4);
        // This is the text inside the input field, not a second label, so both fields of the
        // component refer to the same control.
        comment.txt_Comment = (TextEx)comment.inputField.TextComponent;
        box.NoButton("Back", ProfileComment.ToBackEvent);
        box.YesButton("Save", ProfileComment.SetCommentEvent);
    }
}
