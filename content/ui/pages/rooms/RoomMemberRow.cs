namespace Game.Content;

/// <summary>
/// A member's row: his profile and whether he is ready, and in the player's own his answers. In a rank match there is a look that tells
/// only that somebody has come.
/// </summary>
internal static class RoomMemberRow
{
    public const float Width = 760, Height = 92, Gap = 9;

    // The left edge of names, and of all that says whether a member is ready
    private const float Names = 80, Ready = 568;

    public static MultUserData Draw(Area members)
    {
        var row = members.Add("Member", 0, 0, Width, Height, Pin.Across);
        Tweens.Group(row.Object, "Come", Tweens.Scale(0.92f, 1, 0.22f, Tweens.Overshoot)).playOnCreate = true;
        var data = row.Add<MultUserData>();
        data.img_BGother = row.Inside("Other").Fill(Art.Card);
        data.img_BGself = row.Inside("Own").Fill(Art.CardSelected);

        var known = row.Inside("Known");
        data.cg_ReadyInvisible = known.Add<CanvasGroup>();
        data.com_UserRankColor = Rank(known);
        // A name without the wish below it stands in the middle.
        var lines = known.Add("Lines", Names, 0, Ready - Names - 8, Height, Pin.Left);
        var column = lines.Add<LayoutColumn>();
        (column.Spacing, column.Alignment) = (2, TextAnchor.MiddleLeft);
        var profile = lines.Add("Profile", 0, 0, 480, 36);
        data.lbl_NameText = profile.Text("", Styles.Name, 0, 2, 220).Fitting();
        data.lbl_NameText.RichText = false;
        data.com_UserTitle = profile.TitleSign(228, 2);
        DrawWish(lines, data);
        DrawReadiness(known, data);

        var unknown = row.Inside("Unknown");
        data.cg_ReadyVisible = unknown.Add<CanvasGroup>();
        data.cg_ReadyVisible.BlocksRaycasts = false;
        data.com_ReadyInvisibleUserRankColor = Rank(unknown);
        unknown.Text("A castaway has come aboard", Styles.Name, Names, 30, 500, UIColors.Sand, pin: Pin.Left);
        return data;
    }

    // Without the word below it, the letter could be the first one of a name.
    private static UserRankColor Rank(Area row)
    {
        const float height = 44, margin = 20;
        var sign = row.RankSign(20, 12, height, Pin.Left);
        var plate = Area.Of(sign.Owner);
        plate.Text("Rank", Styles.Small, -margin, height + 2, plate.Width + margin * 2, UIColors.Sand, TextAnchor.UpperCenter);
        return sign;
    }

    private static void DrawReadiness(Area row, MultUserData data)
    {
        // Gold until the player says that he is ready. Then it shows the same as in the rows of others.
        var (button, body) = row.Pressable("Ready", MultRoom.ReadinessEvent, Ready, 18, 176, 56, null, Color.Clear, pin: Pin.Right);
        data.btn_ReadyBtn = button;
        var say = body.Inside("Say");
        data.img_ReadyImgSelf = say.Fill(Art.Button(ButtonKind.Primary, ButtonSize.Middle, ButtonState.Normal), takesPointers: true);
        data.img_ReadyImgSelf.PressedByEnter(); // not the button itself: a second press would take the answer back
        say.Icon("check", 18, 12, 28, UIColors.Ink);
        data.go_ReadySubText = say.Text("I'm ready", Styles.ButtonMiddle, 56, 10, 120, UIColors.Ink).Owner;
        data.img_ReadyImgOther = State(body, "clock", "Not ready", UIColors.Ink.WithAlpha(0.6f), UIColors.Sand, UIColors.Sand);
        data.img_OnTheWay = State(body, "clock", "On the way", UIColors.Ink.WithAlpha(0.6f), UIColors.Sand, UIColors.Sand);
        data.img_StandbyImg = State(body, "check", "Ready", UIColors.Moss, UIColors.Ink, UIColors.MossLight);
        data.standbyImageRectTransform = data.img_StandbyImg.Transform.Child(0); // without the word, which would blur
        say.Object.ActiveSelf = false;
    }

    private static Graphic State(Area body, string icon, string text, Color disc, Color sign, Color color)
    {
        var state = body.Inside(text);
        state.Medallion(icon, 28, 10, 36, 24, disc, sign);
        state.Text(text, Styles.Label, 76, 16, 100, color);
        state.Object.ActiveSelf = false;
        return state.Fill(null, Color.Clear);
    }

    private static void DrawWish(Area lines, MultUserData data)
    {
        var toggle = lines.Toggle(0, 0);
        data.tgl_psychopathHope = toggle;
        data.tgl_psychopathNotHope = toggle;
        data.tgl_On = toggle;
        data.tgl_Off = toggle;
        var label = Area.Of(toggle.Owner);
        label.Text("I'd like to be the psychopath", Styles.Body, 84, 8);
        data.go_WishLevel = label.Text("(from level 3 on)", Styles.Body, 332, 8).Owner;
    }
}
