namespace Game.Content;

/// <summary>The inside of a room: its members on the left, information and controls on the right.</summary>
public sealed class RoomPage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Page<MultRoom>("MultRoom", Draw).Back()
            .To(MultRoom.ToInGameEvent, "InGameTop").To(MultRoom.ToHelpEvent, "Help")
            .Text("STR_MATCHING", "Looking for a crew").Text("STR_ROOM_MEMBER", "Aboard")
            .Text("MEMBER_COUNT", "{0} of {1}. Bots fill in.").Text("MEMBERS_COMPLETE", "{0} of {1}").Text("BOTS_MAKE_WAY", "Bots make way for players.").Text("READY_COUNT", "Ready: {0} of {1}")
            .Text("SAIL_WAITS", "Waiting for {0}").Text("SAIL_WISHED", "{0} would like to sail now")
            .Text("HANGS", "Waiting for the connection…")
            .Text("WISH_LEVEL", "From level {0} on").Text("ABOARD", "{0} has come aboard")
            .Text("CREW_OF", "{0}'s crew").Text("OWNER_STARTS", "{0} starts the match").Text("OPEN_TO_ALL", "Anyone may join").Text("OPEN_BY_NUMBER", "Only with its number")
            .Text("START_ALREADY", "Start already?\n\nNot back yet: {0}.").Text("START_YES", "Start").Text("START_NO", "Wait")
            .Text("NonOwnerLeave", "The room is closed\n\n{0} has left.")
            .Text("YOUR_ROOM", "This is your room now").Text("YOU_START", "{0} is away. You start the match.")
            .Text("NEW_OWNER", "This is {0}'s room now").Text("OLD_OWNER_AWAY", "{0} is away.")
            .Text("JoinBotInvalid_Solo", "Not alone\n\nWait for somebody to join before you set sail.")
            .Text("JoinBotInvalid_Ready", "A moment\n\nNot everybody is ready yet.");
    }

    private static void Draw(Area page, MultRoom room)
    {
        room.loader = page.Add<AssetLoader>();
        var column = page.FullPage("Your crew");
        room.txt_RoomName = column.Object.Transform.FindChild("PageTitle").Owner.Get<TextEx>();
        column.IconButton("help", MultRoom.ToHelpEvent, 1222, 32, pin: Pin.TopRight);

        var panels = column.Add("Panels", 48, 121, 1238, 580, Pin.Fill);
        var members = panels.Panel(0, 0, 791, 580, Pin.Down | Pin.Share, "Members");
        room.txt_ListTitle = members.Heading("");
        room.txt_MemberNum = members.Text("", Styles.Name, 467, 24, 300, UIColors.Sand, TextAnchor.UpperRight, Pin.TopRight);
        room.btnAnim = members.Add("Pulse", 0, 0, 0, 0).Transform;
        var rows = members.Add("Rows", 16, 72, 760, 496, Pin.Top | Pin.Across);
        var order = rows.Add<LayoutColumn>();
        (order.Spacing, order.Alignment) = (8, TextAnchor.UpperCenter);
        room.userDataList = [.. Enumerable.Range(0, 5).Select(_ => RoomMemberRow.Draw(rows))];
        room.go_OpenPlaces = [.. Enumerable.Range(0, 5).Select(_ => OpenPlace(rows))];

        var side = panels.Panel(817, 0, 421, 580, Pin.Down | Pin.Share, "Room");
        DrawRoom(side, room);
        DrawMatching(side, room);
        DrawStart(panels, room);
    }

    private static SceneObject OpenPlace(Area rows)
    {
        var place = rows.CardOpen(0, 0, 760, 80, Pin.Across);
        place.Icon("bot", 22, 22, 36, UIColors.Mist, Pin.Left);
        place.Text("Open place", Styles.Body, 80, 28, 600, UIColors.Sand, pin: Pin.Left);
        return place.Object;
    }

    private static void DrawRoom(Area side, MultRoom room)
    {
        var part = side.Inside("Room");
        room.go_RoomMatchRoot = part.Object;
        part.Heading("This room");
        var number = part.Well(16, 72, 389, 88, Pin.Top | Pin.Across);
        room.go_PasswordRoot = number.Object;
        number.Text("Room number", Styles.Body, 24, 8, 200, UIColors.Sand, pin: Pin.Left);
        room.txt_Password = number.Text("", Styles.PageTitle, 24, 32, 240, pin: Pin.Left).Spaced(4);
        number.IconButton("copy", MultRoom.CopyNumberEvent, 318, 16, 56, pin: Pin.Right);

        var facts = part.Add("Facts", 24, 176, 381, 190, Pin.Top | Pin.Across);
        facts.Add<LayoutColumn>().Spacing = 16;
        room.go_Facts = facts.Object;
        (room.go_Entrance, room.txt_Entrance) = Fact(facts, "door");
        (room.go_Island, room.txt_Island) = Fact(facts, "island");
        Fact(facts, "mask", "5 minutes. One of you hunts.");
        (room.go_Comment, room.txt_Comment) = Fact(facts, "bubble", lines: 3);
        room.txt_Comment.RichText = false;

        // One of the two, or none in a friend's game
        var note = part.Well(16, 360, 389, 84, Pin.Bottom | Pin.Across);
        room.go_HostFirst = note.Object;
        note.Text("Friends can't come in yet: see \"Play with friends\" under Rooms.", Styles.Body, 16, 6, 357, UIColors.Sand, TextAnchor.MiddleCenter, Pin.Across, lines: 3);
        var invitation = part.Well(16, 368, 389, 76, Pin.Bottom | Pin.Across);
        room.go_Invitation = invitation.Object;
        invitation.Text("New friends join with", Styles.Body, 16, 12, 306, UIColors.Sand, pin: Pin.Left);
        room.txt_Invitation = invitation.Text("", Styles.Label, 16, 44, 357, pin: Pin.Left);
        invitation.IconButton("copy", MultRoom.CopyInvitationEvent, 341, 4, 40, pin: Pin.Right);

        room.txt_ReadyNum = part.Text("", Styles.Body, 0, 452, 421, UIColors.Sand, TextAnchor.UpperCenter, Pin.Bottom | Pin.Across);
        part.Button("Start", MultRoom.JoinBotEvent, 16, 484, 389, size: ButtonSize.Large, icon: "raft", pin: Pin.Bottom | Pin.Across);
        var waiting = part.CardOpen(16, 484, 389, 80, Pin.Bottom | Pin.Across);
        room.txt_OwnerStarts = waiting.Text("", Styles.Label, 16, 28, 357, UIColors.Sand, TextAnchor.UpperCenter, Pin.Across);
        room.txt_OwnerStarts.RichText = false;
        room.go_OwnerStarts = waiting.Object;
        var start = part.Object.Transform.FindChild("Start").Owner;
        room.go_JoinBot = start;
        var (blocker, look) = part.Pressable("NotYet", MultRoom.JoinBotInvalidEvent, 16, 484, 389, 80, Art.Button(ButtonKind.Primary, ButtonSize.Large, ButtonState.Disabled), pin: Pin.Bottom | Pin.Across);
        look.Icon("lock", 126, 20, 36, UIColors.OffText);
        look.Text("Start", Styles.Title, 174, 22, 100, UIColors.OffText);
        room.go_JoinBotButtonBlocker = blocker.Owner;
    }

    /// <summary>One line below the other. The page hides what it doesn't know.</summary>
    private static (SceneObject, TextEx) Fact(Area facts, string icon, string text = "", int lines = 1)
    {
        var fact = facts.Add(icon, 0, 0, 381, Styles.Label.Line * lines, Pin.Across);
        fact.Icon(icon, 0, -2, 28, UIColors.Mist, Pin.Left);
        return (fact.Object, fact.Text(text, Styles.Label, 40, 0, 341, pin: Pin.Across, lines: lines));
    }

    private static void DrawMatching(Area side, MultRoom room)
    {
        var part = side.Inside("Matching");
        room.go_RankMatchWaitRoot = part.Object;
        part.Text("The raft leaves in", Styles.Name, 0, 88, 421, UIColors.Sand, TextAnchor.UpperCenter);
        room.txt_Timer = part.Text("", Styles.Result, 0, 128, 421, align: TextAnchor.UpperCenter);
        room.txt_SailNow = part.Text("", Styles.Body, 24, 218, 373, UIColors.Gold, TextAnchor.UpperCenter, lines: 2);
        room.txt_SailNow.RichText = false;
        room.btn_SailNow = part.Button("Sail now", MultRoom.RankMatchReadyEvent, 16, 484, 389, size: ButtonSize.Large, icon: "raft", pin: Pin.Bottom | Pin.Across);

        var tip = part.Well(16, 298, 389, 170, Pin.Bottom | Pin.Across);
        var tips = tip.Add<Tips>();
        tip.Text("Did you know?", Styles.Label, 24, 16, 200, UIColors.Gold, pin: Pin.Left, name: "Title");
        tip.RoundButton("left", Tips.LeftEvent, 293, 8, 40, pin: Pin.Right);
        tip.RoundButton("right", Tips.RightEvent, 341, 8, 40, pin: Pin.Right);
        tips.txt_TipsInfo = tip.Writing(Styles.Body, 24, 54, 341, UIColors.Cream, lines: 4, name: "Tip", pin: Pin.Across);
        tips.tipsUpdateInterval = 8;
    }

    /// <summary>The sign that the match begins. It doesn't cover the members, whose rows now show their characters.</summary>
    private static void DrawStart(Area panels, MultRoom room)
    {
        var start = panels.Inside("Start");
        start.Inside("Blocker", -160).Fill(null, Color.Clear, takesPointers: true); // the buttons above the panels, too
        var title = start.Panel(817, 0, 421, 580, Pin.Down | Pin.Share, "Title");
        title.Icon("raft", 154, 150, 112, UIColors.Gold);
        title.Text("Set sail!", Styles.Result, 0, 282, 421, UIColors.Gold, TextAnchor.UpperCenter);
        start.Heading("All aboard");
        room.go_BattleStartTitle = start.Object;
        start.Object.ActiveSelf = false;
        room.battleStartDirectionTime = 2;
    }
}
