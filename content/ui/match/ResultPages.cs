namespace Game.Content;

/// <summary>How a match has ended: everybody side by side, the score of each, and what it has earned the player.</summary>
public sealed class ResultPages : Screens
{
    private const float CardWidth = 232, CardStep = 248;

    protected override void Define()
    {
        Scene("Result");
        Page<InGameResult>("InGameResult", DrawResult)
            .To("ToDetail", "InGameResultDetail").To("ToNext", "InGameResultReward")
            .Text("PlayerType_Drifters", "Drifter").Text("PlayerType_Psychopath", "Psychopath")
            .With(static page => page.clearHistory = true);
        Page<InGameResultDetail>("InGameResultDetail", DrawDetail).Back()
            .Text("STR_Star", "★").Text("STR_BlackStar", "<color=#47757F>★</color>").Text("STR_Rank", "{0}{1}");
        Page<InGameResultReward>("InGameResultReward", DrawReward)
            .Restart("ToHome", "HomeTop").Restart("ToLvup", "HomeTop")
            .Text("STR_REWARD_UP", "Doubled!").Text("STR_REWARD_UPUP", "Four times!")
            .Text("STR_NextLevelUp", "Home").Text("STR_NextHome", "Home")
            .Text("STR_DONT_ADS_PUSH", "Go home already?\n\nThere is more experience to be had for a short film.");
    }

    private static void DrawResult(Area page, InGameResult result)
    {
        page.Dim(0.62f);
        result.txt_ResultTextWin = page.Text("Escaped!", Styles.Result, 56, 24, 700, UIColors.Gold, pin: Pin.TopLeft).Shadowed();
        result.txt_ResultTextLose = page.Text("Stranded", Styles.Result, 56, 24, 700, UIColors.Mist, pin: Pin.TopLeft).Shadowed();
        result.img_PlayerTypeIcon = page.Icon("friends", 1080, 52, 28, pin: Pin.TopRight);
        result.txt_PlayerTypeText = page.Text("", Styles.Name, 1118, 50, 160, pin: Pin.TopRight);
        result.monitors = [.. Enumerable.Range(0, 5).Select(i => DrawPlayer(page.Add("Player" + i, 55 + i * CardStep, 120, CardWidth, 420), 232, "ToDetail"))];

        result.txt_ShareRewardText = page.Text("Tell others for a reward", Styles.Label, 55, 590, 400, UIColors.Sand, pin: Pin.Bottom);
        page.QuietButton("Share a picture", "Tweet", 55, 624, pin: Pin.Bottom);
        page.QuietButton("Tell a friend", "Line", 265, 624, pin: Pin.Bottom);
        page.Button("Continue", "ToNext", 1007, 606, 272, pin: Pin.Bottom);
    }

    private static void DrawDetail(Area page, InGameResultDetail detail)
    {
        page.Dim(0.62f);
        page.Header("Score");
        detail.itm_MonitorItem = DrawPlayer(page.Add("Player", 48, 120, 360, 582), 414, "");
        var panel = page.Panel(432, 120, 854, 582);
        var rows = panel.Add("Rows", 16, 17, 822, 548);
        var column = rows.Add<LayoutColumn>();
        column.Spacing = 5;
        var row = rows.Add("Score", 0, 0, 822, 64);
        row.Fill(Art.Card);
        row.Text("", Styles.Name, 24, 16, 90, UIColors.Gold, name: "Stars");
        row.Text("", Styles.Name, 124, 16, 560, name: "Words");
        row.Text("", Styles.ButtonMiddle, 640, 16, 158, align: TextAnchor.UpperRight, name: "Points");
        detail.go_ScoreItem = row.Object;
        detail.txt_ScoreEmpty = panel.Text("Nothing this time", Styles.Name, 0, 270, 854, UIColors.Mist, TextAnchor.UpperCenter);
    }

    private static void DrawReward(Area page, InGameResultReward reward)
    {
        page.Dim(0.62f);
        page.Text("Your rewards", Styles.PageTitle, 48, 40, 600, pin: Pin.TopLeft).Shadowed();
        reward.itm_MonitorItem = DrawPlayer(page.Add("Player", 48, 120, 360, 582), 414, "");
        var panel = page.Panel(432, 120, 854, 582);
        reward.txt_ExpValue = Well(panel, 0, "spark", "Experience", UIColors.Cream);
        reward.txt_RareMoneyValue = Well(panel, 1, "gem", "Points", UIColors.Foam);
        reward.txt_MoneyValue = Well(panel, 2, "coin", "Coins", UIColors.Gold);
        var more = panel.Badge("Doubled!", 180, 10, isGold: true);
        (reward.go_RewardUpRoot, reward.txt_RewardUpText) = (more.Object, more.Object.GetInChildren<TextEx>());
        DrawLevel(panel, reward);
        DrawOffers(page, panel, reward);
        var home = panel.Button("Home", "ToHome", 520, 478, 310);
        reward.btn_ToHomeButtonText = home.Owner.GetInChildren<TextEx>();
    }

    private static TextEx Well(Area panel, int index, string icon, string label, Color color)
    {
        var well = panel.Well(24 + index * 274, 24, 258, 152);
        well.Icon(icon, 107, 16, 44, color);
        well.Text(label, Styles.Label, 0, 116, 258, UIColors.Sand, TextAnchor.UpperCenter);
        return well.Text("0", Styles.PageTitle, 0, 66, 258, align: TextAnchor.UpperCenter);
    }

    private static void DrawLevel(Area panel, InGameResultReward reward)
    {
        var disc = panel.Medallion("star", 46, 216, 72, 1, UIColors.Gold);
        reward.txt_LevelValueText = disc.Text("1", Styles.PageTitle, 0, 12, 72, UIColors.Ink, TextAnchor.UpperCenter);
        panel.Text("Level", Styles.Title, 158, 212, 200);
        var up = panel.Add("LevelUp", 240, 212, 200, 32);
        up.Text("up!", Styles.Title, 0, 0, 200, UIColors.Gold);
        reward.tw_LevelUpEffect = Tweens.Notice(up, "LevelUp", 1.2f);
        var beginner = panel.Badge("Beginner", 730, 212);
        reward.com_Beginner = beginner.Add<BeginnerMark>();

        var bed = panel.Add("Gauge", 158, 256, 672, 32);
        bed.Fill(Art.Well);
        var bar = bed.Add("Bar", 3, 3, 666, 26);
        bar.Fill(Art.GaugeFill(32), UIColors.Gold);
        reward.imp_Gauge = bed.Add<ImageProgress>();
        reward.imp_Gauge.image = bar.Transform;
    }

    private static void DrawOffers(Area page, Area panel, InGameResultReward reward)
    {
        reward.adsManager = page.Add<AdsManager>();
        reward.btn_Rewardx2Button = panel.QuietButton("Experience x 2", "ShowAds", 294, 360);
        reward.btn_Rewardx4Button = panel.QuietButton("Experience x 4", "ShowAds", 294, 360);
        var capsule = panel.QuietButton("A free capsule", "ShowAds", 534, 360);
        var character = panel.QuietButton("A free character", "ShowAds", 534, 360);
        reward.btn_HelpButton = panel.RoundButton("help", "ToHelpNonSave", 770, 360, 48);
        reward.adsButtonList =
        [
            new() { btn = reward.btn_Rewardx2Button, adsRewardType = AdCallPage.AdsRewardType.InGameDoubleReward },
            new() { btn = reward.btn_Rewardx4Button, adsRewardType = AdCallPage.AdsRewardType.InGameQuadrupleReward },
            new() { btn = capsule, adsRewardType = AdCallPage.AdsRewardType.InGameHelpCapsule },
            new() { btn = character, adsRewardType = AdCallPage.AdsRewardType.InGameHelpAvater },
        ];
    }

    /// <summary>A card with the live player above and what is known of him below.</summary>
    /// <param name="height">Of the picture.</param>
    private static InGamePlayerMonitorItem DrawPlayer(Area place, float height, string sends)
    {
        var item = place.Add<InGamePlayerMonitorItem>();
        var root = place.Inside("Card");
        item.go_UIRoot = root.Object;
        root.Fill(Art.Card);
        item.img_SelfBG = root.Inside("Own").Fill(Art.CardSelected);
        var best = root.Inside("Best");
        item.img_MVP = best.Fill(Art.Today);
        var glow = root.Add("Glow", 0, 10, place.Width, height);
        glow.Fill(Art.Glow, UIColors.Gold.WithAlpha(0.4f));
        item.mvpFx = glow.Add<EffectCtrl>();
        item.mvpFx.flags = EffectCtrl.Flag.IsLoop;

        var monitor = item.mnt_Monitor = root.Add("Monitor", 3, 3, place.Width - 6, height).Add<Monitor>();
        (monitor.RaycastTarget, monitor.clearColor, monitor.positionY) = (false, Color.Clear, 0.95f);
        var foot = root.Add("Foot", 3, height, place.Width - 6, place.Height - height - 3);
        foot.Fill(null, UIColors.Ink.WithAlpha(0.82f));
        float middle = place.Width / 2;
        item.com_UserRankColor = foot.RankSign(14, 10, 36);
        item.txt_NamePlateText = foot.Text("", Styles.Name, 56, 12, place.Width - 70);
        item.txt_NamePlateText.RichText = false;
        item.com_UserTitle = foot.TitleSign(middle - 73, 56);
        item.txt_Score = foot.Text("0", Styles.PageTitle, 0, 96, place.Width - 6, align: TextAnchor.UpperCenter);

        // Of these marks one shows as a rule.
        best.Badge("MVP", 12, 12, Pin.TopLeft, isGold: true);
        item.go_SelfTag = root.Badge("You", 12, 12, Pin.TopLeft).Object;
        item.go_PsychopassTag = root.Badge("Psychopath", 12, 46, Pin.TopLeft).Object;
        var fallen = root.Add("Fallen", 0, 0, place.Width, height);
        item.img_Skull = fallen.Fill(null, Color.Clear);
        fallen.Icon("skull", place.Width - 44, 12, 28, UIColors.Mist, Pin.TopRight);

        var (button, body) = root.Pressable("Detail", sends, 0, 0, place.Width, place.Height, null, Color.Clear);
        (item.btn_ToDetail, item.img_ToDetailImage) = (button, body.Icon("search", place.Width - 36, height - 36, 24, UIColors.Cream.WithAlpha(0.7f)));
        return item;
    }
}
