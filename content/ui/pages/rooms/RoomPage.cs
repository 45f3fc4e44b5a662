/*
 * Lays out the room page and hands its changeable parts to MultRoom. Draw puts the members on the
 * left; on the right, DrawRoom and DrawMatching each fill the same panel with a full set of
 * contents, one for an open room and one for the wait before a rank match. The root of each set
 * goes into a field of its own, so that one can be shown without the other. DrawStart comes last
 * and lies over everything. Apart from that sign, nothing is hidden here: MultRoom gets the
 * objects and with them the choice.
 */
namespace Game.Content;

/// <summary>The inside of a room: its members on the left, information and controls on the right.</summary>
public sealed class RoomPage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Sheet<MultRoom>("MultRoom", Draw).Back()
            .To(MultRoom.ToInGameEvent, "InGameTop").To(MultRoom.ToHelpEvent, "Help")
            .Text("STR_MATCHING", "Looking for a crew").Text("STR_ROOM_MEMBER", "Aboard")
            .Text("NonOwnerLeave", "The room is closed\n\nIts owner has left.")
            .Text("JoinBotInvalid_Solo", "Not alone\n\nWait for somebody to join before you set sail.")
            .Text("JoinBotInvalid_Ready", "A moment\n\nNot everybody is ready yet.");
    }

    private static void Draw(Area page, MultRoom room)
    {
        var column = page.FullPage("Your crew");
        column.IconButton("help", MultRoom.ToHelpEvent, 1222, 32, pin: Pin.TopRight);
        HudNotices.Connection(column.Add("Notice", 447, 32, 440, 64, Pin.Top));

        // The coordinates of both panels count from this area: the members take 0 to 791, the side
        // panel 817 to 1238, which is the full width.
        var panels = column.Add("Panels", 48, 121, 1238, 580, Pin.Fill);
        var members = panels.Panel(0, 0, 791, 580, Pin.Down | Pin.Share, "Members");
        room.txt_ListTitle = members.Heading("");
        // An object without size or picture. Only its scale moves, between 1 and 1.12, and
        // MultRoom gets the transform to read the beat from.
        room.btnAnim = members.Add("Pulse", 0, 0, 0, 0).Transform;
        Tweens.Group(room.btnAnim.Owner, "Pulse", Tweens.Swing(TweenAction.ActionType.LocalScale, Vector3.One, new Vector3(1.12f), 0.8f)).playOnCreate = true;
        // Open places lie below the rows.
        var rows = Rows(members);
        // The cards have the size of a member's row and stand in a column of the same shape, so
        // each row covers exactly one card. All are added at 0, 0, because the column arranges
        // them.
        for (int i = 0; i < 5; i++) rows.CardOpen(0, 0, RoomMemberRow.Width, RoomMemberRow.Height, Pin.Across);
        // A second column in the same place. With cards and rows in one column, the rows would
        // line up after the cards instead of covering them.
        rows = Rows(members);
        // The list is filled at once, so the rows go into the second column, which the variable
        // holds by now. The 5 has to agree with the loop above and with the height in Rows.
        room.userDataList = [.. Enumerable.Range(0, 5).Select(_ => RoomMemberRow.Draw(rows))];

        var side = panels.Panel(817, 0, 421, 580, Pin.Down | Pin.Share, "Room");
        DrawRoom(side, room);
        DrawMatching(side, room);
        // Has to stay the last call, since its blocker stops the pointer only for what was drawn
        // before it.
        DrawStart(panels, room);
    }

    private static Area Rows(Area members)
    {
        // The height fits five rows exactly: 5 * 92 + 4 * 9 = 496. Another number of members, or
        // another height or gap in RoomMemberRow, needs a new height here.
        var rows = members.Add("Rows", 16, 72, RoomMemberRow.Width, 496, Pin.Top | Pin.Across);
        var order = rows.Add<LayoutColumn>();
        (order.Spacing, order.Alignment) = (RoomMemberRow.Gap, TextAnchor.UpperCenter);
        return rows;
    }

    private static void DrawRoom(Area side, MultRoom room)
    {
        var part = side.Inside("Room");
        room.go_RoomMatchRoot = part.Object;
        part.Heading("This room");
        var number = part.Well(16, 72, 389, 88, Pin.Top | Pin.Across);
        // The whole well is handed over, so the number, its caption and the copy button appear and
        // vanish together.
        room.go_PasswordRoot = number.Object;
        number.Text("Room number", Styles.Body, 24, 8, 200, UIColors.Sand, pin: Pin.Left);
        room.txt_Password = number.Text("", Styles.PageTitle, 24, 32, 240, pin: Pin.Left).Spaced(4);
        number.IconButton("copy", MultRoom.CopyNumberEvent, 318, 16, 56, pin: Pin.Right);

        // The length is divided by 60 to be told in minutes: 600 would read "10 minutes". The text
        // follows the limit without being edited.
        Fact(part, 192, "mask", $"{Limits.MatchLength / 60} minutes. One of you hunts.");
        Fact(part, 236, "bot", "Bots make way for players.");
        Fact(part, 280, "raft", "The owner starts the match.");

        // One of the two, or none in a friend's game
        var note = part.Well(16, 360, 389, 84, Pin.Bottom | Pin.Across);
        room.go_HostFirst = note.Object;
        note.Text("Friends can't come in yet: see \"Play with friends\" under Rooms.", Styles.Body, 16, 6, 357, UIColors.Sand, TextAnchor.MiddleCenter, Pin.Across, lines: 3);
        // Ends at 444 like the note before it (368 + 76 and 360 + 84), so either one keeps the
        // same distance of 40 to the button at 484.
        var invitation = part.Well(16, 368, 389, 76, Pin.Bottom | Pin.Across);
        room.go_Invitation = invitation.Object;
        invitation.Text("New friends join with", Styles.Body, 16, 12, 306, UIColors.Sand, pin: Pin.Left);
        room.txt_Invitation = invitation.Text("", Styles.Label, 16, 44, 357, pin: Pin.Left);
        invitation.IconButton("copy", MultRoom.CopyInvitationEvent, 341, 4, 40, pin: Pin.Right);

        // The button covers it for the one who starts the match.
        part.Text("Waiting for the start", Styles.Label, 32, 512, 357, UIColors.Sand, TextAnchor.UpperCenter, Pin.Bottom | Pin.Across);
        part.Button("Start", MultRoom.JoinBotEvent, 16, 484, 389, size: ButtonSize.Large, icon: "raft", pin: Pin.Bottom | Pin.Across);
        // Finds the button among the direct children by its name, which comes from its text.
        // Whoever renames the button has to change this lookup too.
        var start = part.Object.Transform.FindChild("Start").Owner;
        room.go_JoinBot = start;
        // Has the same place as the start button and is added after it, so while it is shown it
        // takes the presses and sends an event of its own. A change to the button's place or size
        // must be made here as well.
        var (blocker, look) = part.Pressable("NotYet", MultRoom.JoinBotInvalidEvent, 16, 484, 389, 80,
            Art.Button(ButtonKind.Primary, ButtonSize.Large, ButtonState.Disabled), pin: Pin.Bottom | Pin.Across);
        look.Icon("lock", 126, 20, 36, UIColors.OffText);
        look.Text("Start", Styles.Title, 174, 22, 100, UIColors.OffText);
        room.go_JoinBotButtonBlocker = blocker.Owner;
    }

    private static void Fact(Area part, float y, string icon, string text)
    {
        part.Icon(icon, 24, y - 2, 28, UIColors.Mist, Pin.TopLeft);
        part.Text(text, Styles.Label, 64, y, 341, pin: Pin.Top | Pin.Across);
    }

    private static void DrawMatching(Area side, MultRoom room)
    {
        var part = side.Inside("Matching");
        room.go_RankMatchWaitRoot = part.Object;
        part.Text("The raft leaves in", Styles.Name, 0, 88, 421, UIColors.Sand, TextAnchor.UpperCenter);
        room.txt_Timer = part.Text("", Styles.Result, 0, 128, 421, align: TextAnchor.UpperCenter);
        part.Text("or as soon as everybody wants to.", Styles.Body, 24, 218, 373, UIColors.Sand, TextAnchor.UpperCenter);
        part.Button("Sail now", MultRoom.RankMatchReadyEvent, 16, 484, 389, size: ButtonSize.Large, icon: "raft", pin: Pin.Bottom | Pin.Across);

        var tip = part.Well(16, 298, 389, 170, Pin.Bottom | Pin.Across);
        var tips = tip.Add<Tips>();
        tip.Text("Did you know?", Styles.Label, 24, 16, 200, UIColors.Gold, pin: Pin.Left, name: "Title");
        tip.RoundButton("left", Tips.LeftEvent, 293, 8, 40, pin: Pin.Right);
        tip.RoundButton("right", Tips.RightEvent, 341, 8, 40, pin: Pin.Right);
        tips.txt_TipsInfo = tip.Writing(Styles.Body, 24, 54, 341, UIColors.Cream, lines: 4, name: "Tip", pin: Pin.Across);
        tips.tipsUpdateInterval = 8;
    }

    /// <summary>The sign that the match begins. It doesn't cover the members.</summary>
    private static void DrawStart(Area panels, MultRoom room)
    {
        var start = panels.Inside("Start");
        start.Inside("Blocker", -160).Fill(null, Color.Clear, takesPointers: true); // the buttons above the panels, too
        // Takes the same place as the side panel in Draw, so it hides that panel alone.
        var title = start.Panel(817, 0, 421, 580, Pin.Down | Pin.Share, "Title");
        title.Icon("raft", 154, 150, 112, UIColors.Gold);
        title.Text("Set sail!", Styles.Result, 0, 282, 421, UIColors.Gold, TextAnchor.UpperCenter);
        start.Heading("All aboard");
        room.go_BattleStartTitle = start.Object;
        start.Object.ActiveSelf = false;
        room.battleStartDirectionTime = 2;
    }
}
