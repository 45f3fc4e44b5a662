namespace Game.Content;

/// <summary>
/// A member's row: his profile and whether he is ready. The player's own is higher and has room for his answers;
/// in a rank match there is a look that tells only his name and rank.
/// </summary>
internal static class RoomMemberRow
{
    private const float Width = 760, Height = 80, OwnHeight = 144;

    public static MultUserData Draw(Area members)
    {
        var row = members.Add("Member", 0, 0, Width, Height, Pin.Across);
        var data = row.Add<MultUserData>();
        (data.height, data.ownHeight) = (Height, OwnHeight);
        data.img_BGother = row.Inside("Other").Fill(Art.Card);
        data.img_BGself = row.Inside("Own").Fill(Art.CardSelected);

        var known = row.Inside("Known");
        data.cg_ReadyInvisible = known.Add<CanvasGroup>();
        data.com_UserRankColor = Rank(known, Pin.TopLeft);
        data.go_Bot = known.Medallion("bot", 18, 18, 44, 28, UIColors.Ink.WithAlpha(0.6f), UIColors.Mist, Pin.TopLeft).Object;
        data.lbl_NameText = known.Text("", Styles.Name, 80, 24, 124, pin: Pin.TopLeft).Fitting();
        data.lbl_NameText.RichText = false;
        data.com_UserTitle = known.TitleSign(208, 24, pin: Pin.TopLeft);
        data.go_Owner = known.Icon("crown", 54, 0, 24, UIColors.Gold, Pin.TopLeft).Owner;
        DrawReadiness(known, data);
        DrawWish(known, data);
        DrawCharacter(known, data);

        var unknown = row.Inside("Unknown");
        data.cg_ReadyVisible = unknown.Add<CanvasGroup>();
        data.cg_ReadyVisible.BlocksRaycasts = false;
        data.com_ReadyInvisibleUserRankColor = Rank(unknown, Pin.Left);
        data.txt_Aboard = unknown.Text("", Styles.Name, 80, 24, 500, UIColors.Sand, pin: Pin.Left);
        data.txt_Aboard.RichText = false;
        return data;
    }

    // Without the word below it, the letter could be the first one of a name.
    private static UserRankColor Rank(Area row, Pin pin)
    {
        const float height = 44, margin = 20;
        var sign = row.RankSign(20, 8, height, pin);
        var plate = Area.Of(sign.Owner);
        plate.Text("Rank", Styles.Small, -margin, height + 2, plate.Width + margin * 2, UIColors.Sand, TextAnchor.UpperCenter);
        return sign;
    }

    private static void DrawReadiness(Area row, MultUserData data)
    {
        // Gold until the player says that he is ready. Then it shows the same as in the rows of others.
        var (button, body) = row.Pressable("Ready", MultRoom.ReadinessEvent, 568, 12, 176, 56, null, Color.Clear, pin: Pin.TopRight);
        data.btn_ReadyBtn = button;
        var say = body.Inside("Say");
        data.img_ReadyImgSelf = say.Fill(Art.Button(ButtonKind.Primary, ButtonSize.Middle, ButtonState.Normal), takesPointers: true);
        data.img_ReadyImgSelf.PressedByEnter(); // not the button itself: a second press would take the answer back
        say.Icon("check", 18, 12, 28, UIColors.Ink);
        say.Text("I'm ready", Styles.ButtonMiddle, 56, 10, 120, UIColors.Ink);
        data.img_ReadyImgOther = State(body, "clock", "Not ready", UIColors.Ink.WithAlpha(0.6f), UIColors.Sand, UIColors.Sand);
        data.img_StandbyImg = State(body, "check", "Ready", UIColors.Moss, UIColors.Ink, UIColors.MossLight);
        data.standbyImageRectTransform = data.img_StandbyImg.Transform;
        data.img_LostImg = State(body, "warning", "Away", UIColors.Ink.WithAlpha(0.6f), UIColors.Gold, UIColors.Gold);
        say.Object.ActiveSelf = false;
    }

    private static void DrawCharacter(Area row, MultUserData data)
    {
        var character = row.Add("Character", 576, 8, 168, 64, Pin.TopRight);
        data.go_Character = character.Object;
        data.img_Character = character.Well(0, 0, 64, 64).LoadedImage(4, 4, 56, 56);
        data.txt_Character = character.Text("", Styles.Label, 76, 20, 92).Fitting();
        character.Object.ActiveSelf = false;
    }

    private static Graphic State(Area body, string icon, string text, Color disc, Color sign, Color color)
    {
        var state = body.Inside(text);
        state.Medallion(icon, 40, 10, 36, 24, disc, sign);
        state.Text(text, Styles.Label, 88, 16, 90, color);
        state.Object.ActiveSelf = false;
        return state.Fill(null, Color.Clear);
    }

    private static void DrawWish(Area row, MultUserData data)
    {
        var wish = row.Add("Wish", 16, 22, 728, 44, Pin.Bottom | Pin.Across);
        var toggle = wish.Toggle(0, 2, pin: Pin.Left);
        data.tgl_psychopathHope = toggle;
        data.tgl_psychopathNotHope = toggle;
        data.tgl_On = toggle;
        data.tgl_Off = toggle;
        data.go_ReadySubText = wish.Text("Not ready yet", Styles.Body, 430, 10, 298, UIColors.Sand, TextAnchor.UpperRight, Pin.Right).Owner;
        Area.Of(toggle.Owner).Text("I'd like to be the psychopath", Styles.Label, 88, 8);
        data.txt_WishLevel = wish.Text("", Styles.Body, 356, 10, 150, UIColors.Sand, pin: Pin.Left);
    }
}
