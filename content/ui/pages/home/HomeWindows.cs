namespace Game.Content;

/// <summary>The windows that open over the home screen.</summary>
public sealed class HomeWindows : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Window<CapsuleDetail>("CapsuleDetail", Capsule).Back()
            .Text("STR_SellCommentText", "Sell for").Text("HowToUse", "Press it in a match. It works once.")
            .Text("SellQuestion", "Sell {0} for {1} coins?").Text("Sell", "Sell").Text("Keep", "Keep it");
        Window<PayPointDetail>("PayPointDetail", Points).Back()
            .Text("NumberFormat", "{0}")
            .Text("LossTextFormat", "{1} of them run out in {0:%d} days");
        Window<MoneyDetail>("MoneyDetail", Money).Back()
            .Text("NO_DATA", "-");
    }

    private static void Capsule(Area page, CapsuleDetail capsule)
    {
        var box = page.Dialog("", "capsule");
        capsule.txt_CapsuleName = (TextEx)box.Title();
        capsule.txt_DetailText = box.Text("", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 3);
        var sell = box.NoButton("Sell for", CapsuleDetail.SellEvent);
        capsule.txt_SellCommentText = (TextEx)sell.Label();
        capsule.txt_SellCommentText.UITransform.Fill(40, 4, 124, 0);
        var price = Area.Of(sell.TargetGraphic.Owner).Add("Price", 148, 10, 92, 40);
        price.Fill(Art.Plain(18), UIColors.Ink.WithAlpha(0.5f));
        price.Icon("coin", 12, 8, 24, UIColors.Gold);
        capsule.txt_SellValue = price.Text("", Styles.Name, 44, 4, 44);
        box.YesButton("Keep it", CapsuleDetail.ToBackEvent);
    }

    private static void Points(Area page, PayPointDetail points)
    {
        points.loader = page.Add<AssetLoader>();
        var box = page.Dialog("Your points", "gem", height: 336);
        var (bought, found) = (Row(box, 104, "Bought"), Row(box, 160, "Found and won"));
        (points.img_PaidPointIcon, points.txt_PaidPointNum) = (bought.LoadedImage(16, 10, 28, 28), Number(bought));
        (points.img_FreePointIcon, points.txt_FreePointNum) = (found.LoadedImage(16, 10, 28, 28), Number(found));
        var loss = box.Add("Loss", 24, 216, 544, 24);
        points.go_LossPoints = loss.Object;
        points.img_LossPointIcon = loss.LoadedImage(16, 0, 24, 24);
        points.txt_LossPointText = loss.Text("", Styles.Body, 56, 0, 470, UIColors.Sand);
        box.OkButton(sends: PayPointDetail.ToBackEvent);
    }

    private static void Money(Area page, MoneyDetail money)
    {
        var box = page.Dialog("Coins and points", "coin", UIColors.Gold, height: 376);
        box.Text("You earn coins in matches and with missions.\nPoints buy what coins can't:", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        var (bought, found) = (Row(box, 164, "Bought"), Row(box, 220, "Found and won"));
        bought.Icon("gem", 16, 10, 28, UIColors.Foam);
        found.Icon("gem", 16, 10, 28, UIColors.Foam);
        (money.txt_MoneyPaidValue, money.txt_MoneyFreeValue) = (Number(bought), Number(found));
        box.OkButton(sends: MoneyDetail.ToBackEvent);
    }

    private static Area Row(Area box, float y, string name)
    {
        var row = box.Card(24, y, 544, 48);
        row.Text(name, Styles.Label, 56, 12, 300);
        return row;
    }

    private static TextEx Number(Area row) => row.Text("", Styles.Name, 380, 8, 144, align: TextAnchor.UpperRight);
}
