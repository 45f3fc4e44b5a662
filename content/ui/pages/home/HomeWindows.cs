namespace Game.Content;

/// <summary>The windows that open over the home screen.</summary>
public sealed class HomeWindows : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Window<CapsuleDetail>("CapsuleDetail", Capsule).Back()
            .Text("STR_SellCommentText", "Sell for").Text("HowToUse", "Press it in a match. It works once.")
            .Text("ComesLater", "You take another one to your next match.")
            .Text("SellQuestion", "Sell {0} for {1} coins?").Text("Sell", "Sell").Text("Keep", "Keep it");
        Window<PayPointDetail>("PayPointDetail", Points).Back()
            .Text("NumberFormat", "{0}")
            .Text("LossTextFormat", "{1} run out.\nDays left: {0:%d}");
        Window<MoneyDetail>("MoneyDetail", Money).Back()
            .Text("NO_DATA", "-");
    }

    private static void Capsule(Area page, CapsuleDetail capsule)
    {
        var box = page.Dialog("", "capsule", UIColors.Ink);
        var disc = box.Transform.FindChild("Sign").FindChild("Medallion");
        capsule.loader = page.Add<AssetLoader>();
        capsule.img_AnyCapsule = disc.FindChild("capsule").Get<ImageEx>();
        capsule.img_Icon = Area.Of(disc.Owner).LoadedImage(14, 14, 52, 52);
        capsule.txt_CapsuleName = (TextEx)box.Title();
        capsule.txt_DetailText = box.Text("", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 3);
        var row = box.Add("Buttons", 24, box.Height - 88, 544, 64, Pin.Bottom);
        var layout = row.Add<LayoutRow>();
        (layout.Spacing, layout.Alignment) = (16, TextAnchor.MiddleCenter);
        capsule.go_Close = row.Button("Close", CapsuleDetail.ToBackEvent, 0, 0, 112, ButtonKind.Secondary).Owner;
        var sell = row.Button("Sell for", CapsuleDetail.SellEvent, 0, 0, 208, ButtonKind.Secondary);
        capsule.txt_SellCommentText = (TextEx)sell.Label();
        capsule.txt_SellCommentText.UITransform.Fill(12, 4, 100, 0);
        var price = Area.Of(sell.TargetGraphic.Owner).Add("Price", 108, 10, 88, 40);
        price.Fill(Art.Plain(18), UIColors.Ink.WithAlpha(0.5f));
        price.Icon("coin", 12, 8, 24, UIColors.Gold);
        capsule.txt_SellValue = price.Text("", Styles.Name, 44, 4, 44);
        capsule.go_Take = row.Button("Take this one", CapsuleDetail.TakeEvent, 0, 0, 192).Owner;
        capsule.go_Keep = row.Button("Keep it", CapsuleDetail.ToBackEvent, 0, 0, 208).Owner;
    }

    private static void Points(Area page, PayPointDetail points)
    {
        points.loader = page.Add<AssetLoader>();
        var box = page.Dialog("Where gems come from", "gem", height: 576);
        Source(box, 0, "missions", "Daily and weekly missions", "Missions", HomeTop.ToMissionEvent);
        Source(box, 1, "island", "What you build on your island", "Island", HomeTop.ToMyIslandEvent);
        Source(box, 2, "trophy", "A good week in the ranking", "Ranking", HomeTop.ToRankingEvent);
        Source(box, 3, "video", "A short film at home, now and then");
        var owned = box.Well(24, 400, 544, 64);
        (points.img_FreePointIcon, points.txt_FreePointNum) = (owned.LoadedImage(16, 18, 28, 28), Owned(owned, 0, 181, "Your gems"));
        var bought = owned.Add("Bought", 181, 0, 199, 64);
        points.go_Bought = bought.Object;
        (points.img_PaidPointIcon, points.txt_PaidPointNum) = (bought.LoadedImage(16, 18, 28, 28), Owned(bought, 0, 199, "Gems you have bought"));
        var loss = owned.Add("Loss", 380, 0, 164, 64);
        points.go_LossPoints = loss.Object;
        points.img_LossPointIcon = loss.LoadedImage(0, 22, 20, 20);
        points.txt_LossPointText = loss.Text("", Styles.Small, 28, 16, 136, UIColors.Sand, lines: 2);
        box.OkButton("Close", PayPointDetail.ToBackEvent);
    }

    private static void Money(Area page, MoneyDetail money)
    {
        var box = page.Dialog("Where coins come from", "coin", UIColors.Gold, height: 576);
        Source(box, 0, "raft", "Every match, won or lost", "Set sail", HomeTop.RankMatchEvent);
        Source(box, 1, "missions", "Daily and weekly missions", "Missions", HomeTop.ToMissionEvent);
        Source(box, 2, "island", "What you build on your island", "Island", HomeTop.ToMyIslandEvent);
        Source(box, 3, "video", "A short film at home, now and then");
        var owned = box.Well(24, 400, 544, 64);
        owned.Icon("coin", 16, 18, 28, UIColors.Gold);
        money.txt_Money = Owned(owned, 0, 181, "Your coins");
        var gems = owned.Add("Gems", 181, 0, 363, 64);
        money.go_Bought = gems.Object;
        gems.Icon("gem", 16, 18, 28, UIColors.Foam);
        gems.Icon("gem", 197, 18, 28, UIColors.Foam);
        (money.txt_MoneyFreeValue, money.txt_MoneyPaidValue) = (Owned(gems, 0, 181, "Gems, won"), Owned(gems, 181, 182, "Gems, bought"));
        box.OkButton("Close", MoneyDetail.ToBackEvent);
    }

    /// <summary>A line that tells one way to get a currency, with a button that leads there if that is another page.</summary>
    private static void Source(Area box, int place, string icon, string text, string label = "", string sends = "")
    {
        var row = box.Card(24, 104 + place * 72, 544, 64);
        row.Icon(icon, 16, 18, 28, UIColors.Gold);
        row.Text(text, Styles.Label, 60, 20, sends == "" ? 468 : 340);
        if (sends != "") row.Button(label, sends, 408, 8, 128, ButtonKind.Secondary, ButtonSize.Small);
    }

    private static TextEx Owned(Area well, float x, float width, string name)
    {
        well.Text(name, Styles.Small, x + 56, 10, width - 56, UIColors.Sand);
        return well.Text("", Styles.Name, x + 56, 26, width - 56);
    }
}
