namespace Game.Content;

/// <summary>The inside of a room: its members on the left, information and controls on the right.</summary>
public sealed class RoomPage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Page<MultRoom>("MultRoom", Draw).Back()
            .To(MultRoom.ToInGameEvent, "InGameTop").To(MultRoom.ToHelpEvent, "Help")
            .Text("STR_MATCHING", "Looking for a crew").Text("STR_ROOM_MEMBER", "Room members")
            .Text("MEMBER_COUNT", "{0} of {1}").Text("READY_COUNT", "{0} of {1} are ready")
            .Text("WISH_LEVEL", "From level {0} on")
            .Text("CREW_OF", "{0}'s crew").Text("OWNER_STARTS", "{0} starts when all are ready").Text("OPEN_TO_ALL", "Anyone may join").Text("OPEN_BY_NUMBER", "Whoever knows the number may join")
            .Text("NonOwnerLeave", "The room is closed\n\nIts owner has left.")
            .Text("JoinBotInvalid_Solo", "Not alone\n\nWait for somebody to join before you set sail.")
            .Text("JoinBotInvalid_Ready", "A moment\n\nNot everybody is ready yet.");
    }

    private static void Draw(Area page, MultRoom room)
    {
        room.loader = page.Add<AssetLoader>();
        var column = page.FullPage("Your crew");
        room.txt_RoomName = column.Object.Transform.FindChild("PageTitle").Owner.Get<TextEx>();
        column.IconButton("help", MultRoom.ToHelpEvent, 1222, 32, pin: Pin.TopRight);

        var members = column.Panel(48, 121, 791, 580, Pin.Down, "Members");
        room.txt_ListTitle = members.Text("", Styles.Title, 24, 23, 500, pin: Pin.Top);
        room.txt_MemberNum = members.Text("", Styles.Name, 567, 23, 200, UIColors.Sand, TextAnchor.UpperRight, Pin.Top);
        room.btnAnim = members.Add("Pulse", 0, 0, 0, 0).Transform;
        var rows = members.Add("Rows", 16, 72, 760, 496, Pin.Top);
        var order = rows.Add<LayoutColumn>();
        (order.Spacing, order.Alignment) = (8, TextAnchor.UpperCenter);
        room.userDataList = [.. Enumerable.Range(0, 5).Select(_ => RoomMemberRow.Draw(rows))];
        room.go_OpenPlaces = [.. Enumerable.Range(0, 5).Select(_ => OpenPlace(rows))];

        var side = column.Panel(865, 121, 421, 580, Pin.Down, "Room");
        DrawRoom(side, room);
        DrawMatching(side, room);
        DrawStart(page, room);
    }

    private static SceneObject OpenPlace(Area rows)
    {
        var place = rows.CardOpen(0, 0, 760, 80);
        place.Icon("bot", 22, 22, 36, UIColors.Mist);
        place.Text("Open place. A bot takes it when the match starts.", Styles.Body, 80, 28, 600, UIColors.Sand);
        return place.Object;
    }

    private static void DrawRoom(Area side, MultRoom room)
    {
        var part = side.Inside("Room");
        room.go_RoomMatchRoot = part.Object;
        part.Text("This room", Styles.Title, 24, 23, 300, pin: Pin.Top);
        var number = part.Well(16, 72, 389, 88, Pin.Top);
        room.go_PasswordRoot = number.Object;
        number.Text("Room number", Styles.Body, 24, 8, 200, UIColors.Sand);
        room.txt_Password = number.Text("", Styles.PageTitle, 24, 32, 240).Spaced(4);
        number.IconButton("copy", MultRoom.CopyNumberEvent, 318, 16, 56);

        var facts = part.Add("Facts", 24, 176, 381, 190, Pin.Top);
        facts.Add<LayoutColumn>().Spacing = 16;
        room.go_Facts = facts.Object;
        (_, room.txt_Entrance) = Fact(facts, "door");
        (room.go_Island, room.txt_Island) = Fact(facts, "island");
        Fact(facts, "mask", "5 minutes. One of you hunts the rest.");
        (room.go_Comment, room.txt_Comment) = Fact(facts, "bubble", lines: 2);
        room.txt_Comment.RichText = false;

        var invitation = part.Well(16, 368, 389, 76, Pin.Bottom);
        room.go_Invitation = invitation.Object;
        invitation.Text("Your friends join with", Styles.Body, 16, 12, 306, UIColors.Sand);
        room.txt_Invitation = invitation.Text("", Styles.Label, 16, 44, 357);
        invitation.IconButton("copy", MultRoom.CopyInvitationEvent, 341, 4, 40);

        room.txt_ReadyNum = part.Text("", Styles.Body, 0, 452, 421, UIColors.Sand, TextAnchor.UpperCenter, Pin.Bottom);
        part.Button("Start", MultRoom.JoinBotEvent, 16, 484, 389, size: ButtonSize.Large, icon: "raft", pin: Pin.Bottom);
        var waiting = part.CardOpen(16, 484, 389, 80, Pin.Bottom);
        room.txt_OwnerStarts = waiting.Text("", Styles.Label, 16, 28, 357, UIColors.Sand, TextAnchor.UpperCenter);
        room.txt_OwnerStarts.RichText = false;
        room.go_OwnerStarts = waiting.Object;
        var start = part.Object.Transform.FindChild("Start").Owner;
        room.go_JoinBot = start;
        var (blocker, look) = part.Pressable("NotYet", MultRoom.JoinBotInvalidEvent, 16, 484, 389, 80, Art.Button(ButtonKind.Primary, ButtonSize.Large, ButtonState.Disabled), pin: Pin.Bottom);
        look.Icon("lock", 126, 20, 36, UIColors.OffText);
        look.Text("Start", Styles.Title, 174, 22, 100, UIColors.OffText);
        room.go_JoinBotButtonBlocker = blocker.Owner;
    }

    /// <summary>One line below the other. The page hides what it doesn't know.</summary>
    private static (SceneObject, TextEx) Fact(Area facts, string icon, string text = "", int lines = 1)
    {
        var fact = facts.Add(icon, 0, 0, 381, Styles.Label.Line * lines);
        fact.Icon(icon, 0, -2, 28, UIColors.Mist);
        return (fact.Object, fact.Text(text, Styles.Label, 40, 0, 341, lines: lines));
    }

    private static void DrawMatching(Area side, MultRoom room)
    {
        var part = side.Inside("Matching");
        room.go_RankMatchWaitRoot = part.Object;
        part.Text("The raft leaves in", Styles.Name, 0, 170, 421, UIColors.Sand, TextAnchor.UpperCenter);
        room.txt_Timer = part.Text("", Styles.Result, 0, 210, 421, align: TextAnchor.UpperCenter);
        part.Text("Bots take the places that stay open.", Styles.Body, 0, 310, 421, UIColors.Sand, TextAnchor.UpperCenter);

        var tips = part.Well(16, 410, 389, 154, Pin.Bottom).Add<Tips>();
        var tip = Area.Of(tips.Owner);
        tip.Text("Did you know?", Styles.Label, 24, 16, 200, UIColors.Gold, name: "Title");
        tip.RoundButton("left", Tips.LeftEvent, 293, 8, 40);
        tip.RoundButton("right", Tips.RightEvent, 341, 8, 40);
        tips.txt_TipsInfo = tip.Writing(Styles.Body, 24, 56, 341, UIColors.Cream, lines: 3, name: "Tip");
        tips.tipsUpdateInterval = 8;
    }

    /// <summary>The sign that the match begins. It doesn't cover the members, whose rows now show their characters.</summary>
    private static void DrawStart(Area page, MultRoom room)
    {
        var start = page.Inside("Start", -8);
        start.Fill(null, Color.Clear, takesPointers: true);
        var title = start.Panel(873, 129, 421, 580, Pin.Down, "Title");
        title.Icon("raft", 154, 150, 112, UIColors.Gold);
        title.Text("Set sail!", Styles.Result, 0, 282, 421, UIColors.Gold, TextAnchor.UpperCenter);
        room.go_BattleStartTitle = start.Object;
        start.Object.ActiveSelf = false;
        room.battleStartDirectionTime = 2;
    }
}
