/*
 * Defines the page of the draws: where its events lead, its texts and its layout. Draw builds the
 * controls and stores them in the fields of GachaTop, the component that the page belongs to. The
 * carousel comes first, then head, player info and capsules, and at the lower right the two draws
 * for coins and gems. Both draws get their large button from DrawButton and add a small one for
 * the rates.
 */
namespace Game.Content;

/// <summary>The draws: a carousel of banners, and below it what a draw costs.</summary>
public sealed class GachaPage : Screens
{
    /// <summary>
    /// The cell is as high as the banner but 24 wider, which keeps neighbouring pictures apart.
    /// </summary>
    private const float CellWidth = 888, CellHeight = 372;

    protected override void Define()
    {
        Scene("Home");
        // The numbers in braces follow the order of the arguments and not that of the sentence:
        // the amount is {1} and what is paid with is {0}. Texts under one key must keep the same
        // numbers when they are reworded.
        Page<GachaTop>("GachaTop", Draw).Back()
            .To(GachaTop.ToGachaResultEvent, "GachaResult").To(GachaTop.ToGachaSelectEvent, "GachaSelectWindow")
            .To(GachaTop.ToOfferRatioEvent, "GachaOfferRatioWindow")
            .To(CapsuleListUI.ToCapsuleDetailEvent, "CapsuleDetail").To(GachaTop.ToHelpEvent, "Help")
            .Text("NormalGachaName", "Coin draw").Text("SpecialGachaName", "Gem draw").Text("PaidOnlyGachaName", "Bought gems")
            .Text("AdGacha", Styles.Colored("A film pays for it", UIColors.MossLight)).Text("RemainToAdGacha", "{0} more, then free")
            .Text("CONFIRM_GACHA", "Spend {1} {0} on a draw?")
            .Text("CONFIRM_GACHA_OVERFLOW_CAPSULE", "Spend {1} {0} on a draw?\nYour slots are full. If a capsule comes,\n\"{2}\" is sold to make room for it.")
            .Text("Draw", "Draw").Text("NotNow", "Not now")
            .Text("GachaPayType_Paypoint", "gems").Text("GachaPayType_Money", "coins").Text("GachaPayType_PaypointPaid", "bought gems")
            .Text("STR_PickupAvatar", "Who are they?")
            .Text("NotEnoughMoney", "Not enough coins\n\nMatches and missions bring more.")
            .Text("NotEnoughPaypoint", "Not enough gems\n\nMissions, your island and films bring more.");
    }

    private static void Draw(Area page, GachaTop gacha)
    {
        gacha.loader = page.Add<AssetLoader>();
        page.Dim();
        DrawCarousel(page, gacha);
        // Reaches 130 down and so covers the first 10 units of the carousel, which begins at 120.
        page.Shade(130, UIColors.Ink.WithAlpha(0.42f), atTop: true);
        page.Add("Head", 0, 0, page.Width, 120, Pin.TopLeft).Header("Gacha");
        gacha.userInfoUI = PlayerInfo.DrawInRow(page);
        (gacha.capsuleListUI, gacha.go_HelpCapsule, gacha.cmp_HelpCapsuleIcon) = page.Capsules(48, 646);
        // 636 is room for two groups of 310 and the gap of 16. The row keeps to the lower right,
        // so anything narrower stays at that edge.
        var draws = page.Add("Draws", 650, 546, 636, 156, Pin.BottomRight);
        var row = draws.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (16, TextAnchor.LowerRight);
        DrawNormal(draws, gacha);
        DrawSpecial(draws, gacha);
    }

    private static void DrawCarousel(Area page, GachaTop gacha)
    {
        // Centres one cell on the page. Banner() makes the cell that the list is given as its
        // pattern.
        var list = gacha.lst_GachaGroupList = page.Carousel<GachaGroupList>((page.Width - CellWidth) / 2, 120, CellWidth, CellHeight, Banner());
        list.snapType = DynamicList.SnapType.Cell; // a flick turns the carousel by one banner
        page.SideShade(235, UIColors.Ink.WithAlpha(0.86f), isLeft: true);
        page.SideShade(235, UIColors.Ink.WithAlpha(0.86f), isLeft: false);
        // The centre of the button is at 274 + 32 = 306, the middle of the carousel, which runs
        // from 120 to 492. The two buttons stand 888 apart, one cell's width, so each sits on an
        // edge of the middle banner.
        gacha.btn_GachaListLeft = page.RoundButton("left", GachaTop.GachaSelectLeftEvent, 191, 274, 64);
        gacha.btn_GachaListRight = page.RoundButton("right", GachaTop.GachaSelectRightEvent, 1079, 274, 64);
        // The arrow keys do the same as the two round buttons.
        gacha.btn_GachaListLeft.Add<KeyPress>().Key = Key.Left;
        gacha.btn_GachaListRight.Add<KeyPress>().Key = Key.Right;
    }

    private static Area Banner()
    {
        var cell = Area.Piece("Banner", CellWidth, CellHeight);
        var item = cell.Add<GachaGroupItem>();
        // Starts without a sprite. The 12 on the left is half of what the cell is wider than the
        // picture.
        item.img_Banner = cell.Add("Picture", 12, 0, GachaBanners.Width, GachaBanners.Height).Fill(null);
        // Stands below the words painted into the picture, whose last baseline is 268 at most, and
        // nearly in line with their left edge at 12 + 31 = 43. A longer banner text would run into
        // it.
        item.btn_PickupAvatarButton = cell.Button("Who are they?", GachaTop.PickupAvatarEvent, 44, 292, 176, ButtonKind.Secondary, ButtonSize.Small);
        return cell;
    }

    private static void DrawNormal(Area draws, GachaTop gacha)
    {
        var group = draws.Add("Coins", 0, 0, 310, 156);
        // The group holds the draw button and its rates button, so switching this object off hides
        // both.
        gacha.go_NormalGacha = group.Object;
        (gacha.btn_NormalGachaButton, gacha.cmp_NormalGachaButton) = DrawButton(group, "NormalGachaButton", GachaTop.NormalGachaEvent, ButtonKind.Secondary, "coin", UIColors.Gold);
        gacha.btn_NormalOfferRatioButton = group.Button("Rates", GachaTop.NormalOfferRatioEvent, 216, 0, 94, ButtonKind.Secondary, ButtonSize.Small);
    }

    private static void DrawSpecial(Area draws, GachaTop gacha)
    {
        var group = draws.Add("Gems", 326, 0, 310, 156);
        gacha.go_SpecialGacha = group.Object;
        // The tutorial finds this button by its name.
        (gacha.btn_SpecialGachaButton, gacha.cmp_SpecialGachaButton) =
            DrawButton(group, "SpecialGachaButton", GachaTop.SpecialGachaEvent, ButtonKind.Primary, "gem", Color.Hex("#1F5F66"));
        // Get relies on the KeyPress that the button already carries, so this must come after
        // DrawButton.
        gacha.btn_SpecialGachaButton.Get<KeyPress>().Enabled = false; // one press too many must not spend gems
        gacha.btn_SpecialOfferRatioButton = group.Button("Rates", GachaTop.SpecialOfferRatioEvent, 216, 0, 94, ButtonKind.Secondary, ButtonSize.Small);
        var info = group.Add("Info", 8, 0, 200, 48);
        // Ends at 208, just left of the rates button at 216. The text is empty until it is set
        // from elsewhere.
        gacha.go_Info = info.Object;
        info.Icon("video", 2, 14, 20, UIColors.MossLight);
        gacha.txt_AdGachaInfo = info.Text("", Styles.Label, 32, 12, 170, UIColors.Sand);
    }

    /// <summary>Name and price stand side by side, together in the middle.</summary>
    private static (ButtonEx, GachaButton) DrawButton(Area group, string name, string sends, ButtonKind kind, string icon, Color iconColor)
    {
        // The button's own label stays empty, because name and price are two texts in a row of
        // their own inside "Body".
        var button = group.Button("", sends, 0, 60, 310, kind, ButtonSize.Large, height: 96);
        // Renames the object itself, by which it can be found; the player sees txt_GachaName
        // instead.
        button.Owner.Name = name;
        var body = Area.Of(button.UITransform.FindChild("Body").Owner);
        var label = button.Add<GachaButton>();
        var line = body.Inside("Line");
        var row = line.Add<LayoutRow>();
        row.Spacing = 12;
        row.Alignment = TextAnchor.MiddleCenter;
        row.Padding = new Vector4(0, 4, 0, 0);
        label.txt_GachaName = line.Text("", Styles.Title, 0, 0, 140, kind == ButtonKind.Primary ? UIColors.Ink : UIColors.Cream, name: "Name");
        // Both texts get a TextWidth, since their content is filled in later and the 140 and 60
        // given here are only first widths.
        label.txt_GachaName.Owner.Add<TextWidth>();
        var price = line.Add("Price", 0, 0, 114, 48);
        // The plate is fainter on a primary button, where the writing is dark, and stronger on the
        // others, where it is light.
        price.Fill(Art.Plain(24), UIColors.Ink.WithAlpha(kind == ButtonKind.Primary ? 0.16f : 0.42f));
        // The variable is used again: from here on it means the row inside the price, and the
        // settings of the outer row are finished.
        row = price.Add<LayoutRow>();
        row.Spacing = 8;
        row.Alignment = TextAnchor.MiddleLeft;
        row.Padding = new Vector4(12, 0, 16, 0);
        row.FitsContent = true;
        price.Icon(icon, 0, 0, 28, iconColor);
        label.txt_PayValue = price.Text("", Styles.ButtonMiddle, 0, 0, 60, kind == ButtonKind.Primary ? UIColors.Ink : UIColors.Cream);
        label.txt_PayValue.Owner.Add<TextWidth>();
        return (button, label);
    }
}
