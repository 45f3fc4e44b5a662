/*
 * Registers three windows in the scene "Home": one to keep or sell a capsule, and two that show
 * what the player owns. Each is drawn by its own method, which builds a dialog and stores the
 * texts, icons and objects that change in the fields of its component. Points and Money both use
 * Owned for an amount under its caption. HomePage opens the windows by the names given here.
 */
namespace Game.Content;

/// <summary>The windows that open over the home screen.</summary>
public sealed class HomeWindows : Screens
{
    protected override void Define()
    {
        Scene("Home");
        // The sentence ends open, because the coin and the price follow it in the row that Capsule
        // draws.
        Window<CapsuleDetail>("CapsuleDetail", Capsule).Back()
            .Text("STR_SellCommentText", "If you sell it, it is gone. You get");
        // In LossTextFormat the amount is argument 1 and the time left argument 0. %d gives the
        // whole days of a TimeSpan, so 3 days and 5 hours become "3"; without the percent sign a
        // lone d is no valid TimeSpan format and throws.
        Window<PayPointDetail>("PayPointDetail", Points).Back()
            .Text("NumberFormat", "{0}")
            .Text("LossTextFormat", "{1} run out.\nDays left: {0:%d}");
        Window<MoneyDetail>("MoneyDetail", Money).Back()
            .Text("NO_DATA", "-");
    }

    /// <summary>Selling is asked here, and nowhere else: what keeps the capsule is the large button, and on Enter.</summary>
    private static void Capsule(Area page, CapsuleDetail capsule)
    {
        // The title is empty here, and its text is kept on the next line to take the capsule's
        // name.
        var box = page.Dialog("", "capsule", UIColors.Ink, height: 340);
        capsule.txt_CapsuleName = (TextEx)box.Title();
        capsule.txt_DetailText = box.Text("", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        box.Text("Your first capsule comes along to a match. It works once.", Styles.Body, 24, 152, 544, UIColors.Sand, TextAnchor.UpperCenter);
        var price = box.Add("Price", 24, 196, 544, 32);
        // The row sets the parts side by side in the order they are added: sentence, coin, price.
        // Another order of these calls changes how the line reads.
        var line = price.Add<LayoutRow>();
        (line.Spacing, line.Alignment) = (8, TextAnchor.MiddleCenter);
        capsule.txt_SellCommentText = price.Text("", Styles.Body, 0, 0, 40, UIColors.Sand);
        capsule.txt_SellCommentText.Owner.Add<TextWidth>();
        price.Icon("coin", 0, 0, 24, UIColors.Gold);
        capsule.txt_SellValue = price.Text("", Styles.Name, 0, 0, 40);
        capsule.txt_SellValue.Owner.Add<TextWidth>();
        // With a height of 340 the row starts at 252 and leaves 24 below. Its three buttons and
        // two gaps take 96 + 192 + 208 + 32 = 528 of the 544.
        var row = box.Add("Buttons", 24, box.Height - 88, 544, 64, Pin.Bottom);
        var layout = row.Add<LayoutRow>();
        (layout.Spacing, layout.Alignment) = (16, TextAnchor.MiddleCenter);
        row.Button("Sell", CapsuleDetail.SellEvent, 0, 0, 96, ButtonKind.Danger);
        capsule.go_Take = row.Button("Take this one", CapsuleDetail.TakeEvent, 0, 0, 192, ButtonKind.Secondary).Owner;
        row.Button("Keep it", CapsuleDetail.ToBackEvent, 0, 0, 208);
    }

    private static void Points(Area page, PayPointDetail points)
    {
        points.loader = page.Add<AssetLoader>();
        var box = page.Dialog("Your gems", "gem", height: 340);
        box.Text("Missions, your island, the ranking and films bring more.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter);
        // The area inside the well holds the three parts, so the layout row arranges these and
        // nothing else. Their widths, 181 + 181 + 182, fill the 544 exactly.
        var owned = box.Well(24, 148, 544, 64).Inside("Row");
        owned.Add<LayoutRow>().Alignment = TextAnchor.MiddleCenter;
        var (won, bought, loss) = (owned.Add("Won", 0, 0, 181, 64), owned.Add("Bought", 0, 0, 181, 64), owned.Add("Loss", 0, 0, 182, 64));
        (points.img_FreePointIcon, points.txt_FreePointNum) = (won.LoadedImage(16, 18, 28, 28), Owned(won, 0, "You have"));
        (points.img_PaidPointIcon, points.txt_PaidPointNum) = (bought.LoadedImage(16, 18, 28, 28), Owned(bought, 0, "Bought"));
        bought.Object.ActiveSelf = false; // nothing costs money
        points.go_LossPoints = loss.Object;
        points.img_LossPointIcon = loss.LoadedImage(8, 18, 28, 28);
        points.txt_LossPointText = loss.Text("", Styles.Small, 46, 16, 136, UIColors.Sand, lines: 2);
        box.OkButton("Close", PayPointDetail.ToBackEvent);
    }

    private static void Money(Area page, MoneyDetail money)
    {
        var box = page.Dialog("Coins and gems", "coin", UIColors.Gold, height: 340);
        box.Text("Coins come from every match, won or lost, and from missions.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter);
        var owned = box.Well(24, 148, 544, 64);
        owned.Icon("coin", 112, 18, 28, UIColors.Gold);
        money.txt_Money = Owned(owned, 96, "Coins");
        owned.Icon("gem", 328, 18, 28, UIColors.Foam);
        money.txt_MoneyFreeValue = Owned(owned, 312, "Gems");
        // Hidden at once, but its text is still created and stored, so that writing to
        // txt_MoneyPaidValue finds an object.
        var bought = owned.Add("Bought", 0, 0, 181, 64);
        money.txt_MoneyPaidValue = Owned(bought, 0, "Gems, bought");
        bought.Object.ActiveSelf = false;
        box.OkButton("Close", MoneyDetail.ToBackEvent);
    }

    /// <summary>
    /// Writes the caption and returns the empty text under it for the amount. x is the left edge of
    /// the part; the texts begin 56 further in, past an icon that stands at 16 and is 28 wide.
    /// </summary>
    private static TextEx Owned(Area well, float x, string name)
    {
        well.Text(name, Styles.Small, x + 56, 10, 124, UIColors.Sand);
        return well.Text("", Styles.Name, x + 56, 26, 124);
    }
}
