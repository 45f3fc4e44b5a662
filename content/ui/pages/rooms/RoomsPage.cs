/*
 * Registers and draws the list of open rooms and the two small windows for opening a room and for
 * entering a number. All three pages send a join event of their own, but only the list leads on to
 * the room: the windows go back to the list first. Row draws the pattern of one line, which the
 * list in Draw takes over. The input fields and buttons are put into fields of the page classes,
 * which fill and read them.
 */
namespace Game.Content;

/// <summary>The list of open rooms, and the two windows through which a player opens one or enters it by its number.</summary>
public sealed class RoomsPage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        // The target "MultRoom" stands only here. Both windows below depend on it, because their
        // own join events just lead back to this page.
        Sheet<MultTop>("MultTop", Draw).Back()
            .To(MultTop.ToJoinEvent, "MultRoom").To(MultTop.ToCreateRoomEvent, "MultCreateRoom").To(MultTop.ToInputPasswordEvent, "MultInputPassword")
            .To(MultTop.ToTogetherEvent, "Together")
            .Text("RoomNameLabel", "").Text("RoomOwnerNameLabel", "Owner").Text("RoomMemberNumLabel", "Crew").Text("RoomStateLabel", "State")
            .Text("STR_Robby", Styles.Colored("Waiting", UIColors.MossLight)).Text("STR_Battle", Styles.Colored("At sea", Color.Hex("#F4A07E")));
        Window<MultCreateRoom>("MultCreateRoom", DrawCreate).Back()
            .To(MultCreateRoom.ToJoinEvent, PageEvent.Back) // the list goes on to the room
            .Text("DEFAULT_ROOM_COMMENT", "New players welcome");
        Window<MultInputPassword>("MultInputPassword", DrawNumber).Back()
            .To(MultInputPassword.ToJoinEvent, PageEvent.Back) // the list goes on to the room
            .Text("INVALID_PASSWORD", "Five digits, please\n\nThe number of a room has five digits.");
    }

    private static void Draw(Area page, MultTop rooms)
    {
        page = page.FullPage("Rooms");
        // The four buttons stand 12 apart and end at 1286, the right edge of the panel below (48 +
        // 1238). Each starts where the one before it ends: 458 + 268 + 12 = 738. A wider button
        // therefore moves all those to its left.
        rooms.go_Friends = page.Button("Play with friends", MultTop.ToTogetherEvent, 458, 36, 268, ButtonKind.Secondary, ButtonSize.Small,
            icon: "friends", pin: Pin.TopRight, height: 56).Owner;
        page.Button("", MultTop.UpdateListEvent, 738, 36, 60, ButtonKind.Secondary, icon: "refresh", pin: Pin.TopRight, height: 56);
        page.Button("Enter a number", MultTop.ToInputPasswordEvent, 810, 36, 228, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.TopRight, height: 56);
        page.Button("Open a room", MultTop.ToCreateRoomEvent, 1050, 36, 236, icon: "door", pin: Pin.TopRight, height: 56);

        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        rooms.list_DList = panel.List(16, 16, 1206, 548, Row(), pin: Pin.Fill);
        var tween = rooms.list_DList.Owner;
        // The fade works on the opacity of a canvas group, so the list needs one before the tween
        // is made.
        tween.Add<CanvasGroup>();
        // Isn't set to play on creation, as the pulse in the room page is. It is kept in a field
        // so that MultTop can start it when the list changes.
        rooms.listUpdateTween = Tweens.Group(tween, "Update", Tweens.Fade(0, 1, 0.16f));
        rooms.lbl_STR_EMPTY = panel.Nothing(16, 548, Lists.Nothing("No room is open", "Open one, and others can join you."));
    }

    /// <summary>
    /// Draws one cell that belongs to no page yet. The room's name, its comment and the owner's
    /// name have rich text switched off. The state must not join them: its texts "Waiting" and "At
    /// sea" carry their colour as markup and would show it as plain letters.
    /// </summary>
    private static Area Row()
    {
        var cell = Area.Piece("Room", 1206, 92);
        var room = cell.Add<RoomData>();
        // The card is 84 high in a cell of 92. The 8 that remain are the gap between two rooms.
        var (button, row) = cell.Pressable("Row", MultTop.JoinEvent, 0, 0, 1206, 84, Art.Card, pin: Pin.Fill);
        room.btn_BG = button;
        row.Image(Art.Bar, 12, 14, 6, 56, UIColors.Cream, Pin.Left, "Bar");
        // Lies exactly on the plain bar drawn before it, which shows through wherever this picture
        // is transparent or absent.
        room.img_Frame = row.Image(Art.RoomState, 12, 14, 6, 56, pin: Pin.Left, name: "State");
        room.txt_RoomNameLabel = row.Text("", Styles.Small, 34, 0, 100, pin: Pin.Left);
        room.txt_RoomNameText = row.Text("", Styles.Name, 34, 10, 540, pin: Pin.Share);
        room.txt_RoomCommentText = row.Text("", Styles.Body, 34, 44, 540, UIColors.Sand, pin: Pin.Share);
        (room.txt_RoomOwnerNameLabel, room.txt_RoomOwnerNameText) = Value(576, 216);
        (room.txt_RoomMemberNumLabel, room.txt_RoomMemberNumText) = Value(808, 110);
        (room.txt_RoomStateLabel, room.txt_RoomStateText) = Value(928, 200);
        row.Icon("right", 1144, 24, 36, pin: Pin.Right);
        // What players wrote is shown as it is.
        foreach (var text in (Text[])[room.txt_RoomNameText, room.txt_RoomCommentText, room.txt_RoomOwnerNameText]) text.RichText = false;
        return cell;

        (TextEx, TextEx) Value(float x, float width) =>
            (row.Text("", Styles.Body, x, 16, width, UIColors.Sand, pin: Pin.Share), row.Text("", Styles.Label, x, 44, width, pin: Pin.Share));
    }

    private static void DrawCreate(Area page, MultCreateRoom room)
    {
        var box = page.Dialog("Open a room", "door", height: 484, lower: 20);
        box.Text("Name of the room", Styles.Body, 24, 98, 300, UIColors.Sand);
        room.cmp_RoomNameInputField = box.Input("Name", 24, 126, 544, 16);
        // The text belongs to the input field, so the field has to be made first. The same goes
        // for the comment.
        room.txt_RoomName = room.cmp_RoomNameInputField.TextComponent;
        box.Text("Comment", Styles.Body, 24, 180, 300, UIColors.Sand);
        room.cmp_RoomCommentInputField = box.Input("What others should know", 24, 208, 544, 64);
        room.txt_RoomComment = room.cmp_RoomCommentInputField.TextComponent;
        room.txt_PassDescriptionText = box.Text("Only those who know its number will find the room.", Styles.Body, 24, 348, 544, UIColors.Sand);
        box.NoButton("Back", MultCreateRoom.ToBackEvent);
        box.YesButton("Open", MultCreateRoom.ToCreateEvent);
        // Its list covers the controls below.
        box.Text("Who may join", Styles.Body, 24, 262, 300, UIColors.Sand);
        // Made last although it stands above the description at 348: the numbers give its place,
        // and the order of the calls decides what it covers. Moved up to where one reads it, its
        // open list would lie behind the text and both buttons.
        room.cmp_RoomEntranceType = box.Dropdown(24, 290, 544, Pin.Middle, "", "");
    }

    private static void DrawNumber(Area page, MultInputPassword number)
    {
        var box = page.Dialog("Room number", "door", height: 304);
        box.Text("It has five digits. Ask somebody who is in the room.", Styles.Body, 24, 96, 544, UIColors.Sand, TextAnchor.UpperCenter);
        // The 5 goes with the "five digits" in the line above and in INVALID_PASSWORD. The field
        // is centred: 164 + 264 + 164 makes the box's width of 592.
        number.cmp_RoomPasswordInputField = box.NumberInput(164, 132, 264, 5);
        number.btn_SendButton = box.YesButton("Join", MultInputPassword.ToSendEvent);
        // Covers the join button with a greyed copy and sends no event of its own. It is placed
        // from the lower edge: in a box 304 high its top is at 304 - 88 = 216 and 24 remain below
        // it. Its word "Join" is drawn separately, so a new caption has to be written twice.
        var (blocker, _) = box.Pressable("Blocker", "", 304, box.Height - 88, 264, 64, Art.Button(ButtonKind.Primary, ButtonSize.Middle, ButtonState.Disabled), pin: Pin.Bottom);
        Area.Of(blocker.Owner).Text("Join", Styles.ButtonMiddle, 0, 14, 264, UIColors.OffText, TextAnchor.UpperCenter);
        number.blk_SendButtonBlocker = blocker;
        box.NoButton("Back", MultInputPassword.ToBackEvent);
    }
}
