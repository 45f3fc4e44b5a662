namespace Game.Content;

/// <summary>Where the player chooses the title that others see.</summary>
public sealed class TitleChoicePage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Page<UserTitleTop>("UserTitleTop", Draw).Back().To(UserTitleTop.ToMissionEvent, "MissionTop")
            .Text("WON", Styles.Gold("Yours! It waits under \"Missions\"."))
            .Text("FIRST_WON", Lists.Nothing("Your first title", "It waits for you under \"Missions\". Others see it beside your name."));
    }

    private static void Draw(Area page, UserTitleTop titles)
    {
        page = page.FullPage("Your title");
        titles.go_ToMissions = page.Button("To the missions", UserTitleTop.ToMissionEvent, 1006, 36, 280, icon: "missions", pin: Pin.TopRight, height: 56).Owner;
        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        titles.d_List = panel.List(12, 16, 1214, 548, Cell(), inRow: 2, pin: Pin.Fill);
        titles.txt_Empty = panel.Nothing(16, 548, Lists.Nothing("No title yet", "The week's ranking, missions and your island bring some. Others see it beside your name."));
        panel.EndsWithRows(titles.d_List, rowGap: 8);
    }

    private static Area Cell()
    {
        var cell = Area.Piece("Title", 607, 92);
        var item = cell.Add<UserTitleListItem>();
        var (button, body) = cell.Pressable("Choose", UserTitleTop.SetTitleEvent, 4, 0, 599, 84, Art.Card, pin: Pin.Fill);
        item.btn_Blocker = button;
        item.img_Frame = body.Inside("Chosen").Fill(Art.CardSelected);
        var sign = body.Inside("Sign");
        item.sign = sign.Add<CanvasGroup>();
        item.com_UserTitle = sign.LargeTitleSign(14, 22, Pin.Left);
        item.txt_Source = body.Text("", Styles.Body, 238, 18, 347, UIColors.Sand, TextAnchor.MiddleRight, Pin.Across, "Source", lines: 2);
        return cell;
    }
}
