namespace Game.Content;

/// <summary>Where the player chooses the title that others see.</summary>
public sealed class TitleChoicePage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Sheet<UserTitleTop>("UserTitleTop", Draw).Back();
    }

    private static void Draw(Area page, UserTitleTop titles)
    {
        page = page.FullPage("Your title");
        var panel = page.Panel(48, 121, 1238, 580, Pin.Fill);
        titles.d_List = panel.List(12, 16, 1214, 508, Cell(), inRow: 2, pin: Pin.Fill);
        titles.txt_Empty = panel.Nothing(16, 508, Lists.Nothing("No title yet", "Others will see it beside your name."));
        panel.Text("The week's ranking, missions and your island bring titles.", Styles.Body, 16, 540, 1206, UIColors.Sand, TextAnchor.UpperCenter, Pin.Bottom | Pin.Across);
    }

    private static Area Cell()
    {
        var cell = Area.Piece("Title", 607, 92);
        var item = cell.Add<UserTitleListItem>();
        var (button, body) = cell.Pressable("Choose", UserTitleTop.SetTitleEvent, 4, 0, 599, 84, Art.Card, pin: Pin.Fill);
        item.btn_Blocker = button;
        item.img_Frame = body.Inside("Chosen").Fill(Art.CardSelected);
        item.com_UserTitle = body.LargeTitleSign(14, 22, Pin.Left);
        return cell;
    }
}
