/*
 * Draws what a player gets after a match, and two windows that can follow: the offer of help for
 * beginners and the draw of a thing for the next match. Define registers the three and their ways
 * onward. Draw composes the main page from its wells, level row and film offers, while DrawSupport
 * and DrawLot build the windows. The methods put their widgets into the fields of the page
 * classes, which fill, show and animate them.
 */
using static Game.AdsRewardType;

namespace Game.Content;

/// <summary>The rewards of a match, those that can be added to them, and those of a new level.</summary>
public sealed class MatchRewardPage : Screens
{
    /// <summary>
    /// The size of one thing in the draw. Four of them with gaps of 16 take 4 * 240 + 3 * 16 =
    /// 1008, which just fits the row of 1024; the frame and the abilities are sized from it too.
    /// </summary>
    private const float CellWidth = 240, CellHeight = 300;

    protected override void Define()
    {
        Scene("Result");
        Page<InGameResultReward>("InGameResultReward", Draw).Films()
            .Restart(InGameResultReward.ToHomeEvent, "HomeTop").To(InGameResultReward.ToLvupEvent, "UserLevelUp")
            .To(InGameResultReward.ToBeginnerSupportEvent, "InGameResultBeginnerSupport")
            .To(InGameResultReward.ToHelpRewardDirectionEvent, "InGameHelpRewardDirection")
            .To(InGameResultReward.ToHelpNonSaveEvent, "Help").To(InGameResultReward.ToHelpEvent, "Help")
            .Text("STR_REWARD_UP", "Doubled!").Text("STR_REWARD_UPUP", "Four times!")
            .Text("STR_NextLevelUp", "Continue").Text("STR_NextHome", "Home")
            .Text("STR_DONT_ADS_PUSH", "Without the film?\n\nIt would bring you more experience for this match.").Text("Stay", "Stay");
        Window<InGameResultBeginnerSupport>("InGameResultBeginnerSupport", DrawSupport).Back().To(InGameResultBeginnerSupport.ToHelpNonSaveEvent, "Help");
        Window<InGameHelpRewardDirection>("InGameHelpRewardDirection", DrawLot).Back().To(InGameHelpRewardDirection.ToCharaStatusTipsEvent, "Help")
            .Text("Title", "{0} for your next match").Text("STR_Avater", "A character").Text("STR_Capsule", "A capsule")
            .Text("Drawing", "One of them is drawn for you.");
    }

    private static void Draw(Area page, InGameResultReward reward)
    {
        page.Dim(0.62f);
        (var middle, reward.itm_MonitorItem, var beside) = ResultPages.CardAndRoom(page);
        var panel = beside.Panel(0, 0, 854, 582, Pin.Fill);
        middle.Text("Your rewards", Styles.PageTitle, 48, 40, 600, pin: Pin.Left).Shadowed();
        reward.txt_ExpValue = Well(panel, 24, 395, "spark", "Experience", UIColors.Cream);
        // Starts 16 after the first well, which ends at 24 + 395 = 419, and ends at 830, which
        // leaves 24 to the panel's edge. The gems end there as well, and are added later to lie on
        // top.
        reward.txt_MoneyValue = Well(panel, 435, 395, "coin", "Coins", UIColors.Gold);
        reward.txt_RareMoneyValue = Well(panel, 698, 132, "gem", "Gems", UIColors.Foam); // hardly ever there, so it lies over the end of the coins' place
        // Comes after the wells, because its sparks and tag lie over the upper edge of the first
        // one.
        DrawMore(panel, reward);
        // Without an offer the level has the middle for itself.
        var below = panel.Add("Below", 0, 176, 854, 302, Pin.Across);
        // Centres what is shown. Level and offers take 116 + 24 + 96 = 236 of 302, with 33 above
        // and below; the level alone has 93.
        var column = below.Add<LayoutColumn>();
        (column.Spacing, column.Alignment) = (24, TextAnchor.MiddleCenter);
        // Has to come before the offers, since the column stacks its children in the order they
        // were added.
        DrawLevel(below.Add("Level", 0, 0, 854, 116, Pin.Across), reward);
        DrawOffers(page, below, reward);
        // The label is kept and not the button, because its words change: the page has "Continue"
        // and "Home" for it. The centring keeps either in the middle.
        reward.btn_ToHomeButtonText = (TextEx)panel.Button("Continue", InGameResultReward.ToHomeEvent, 520, 478, 310, size: ButtonSize.Large, pin: Pin.Right).Label();
        reward.btn_ToHomeButtonText.Alignment = TextAnchor.MiddleCenter;
    }

    /// <summary>
    /// Returns the number, which the caller stores for the page to fill. The icon is 44 wide, so
    /// taking 22 from the middle centres it: at a width of 132 it starts at 44.
    /// </summary>
    private static TextEx Well(Area panel, float x, float width, string icon, string label, Color color)
    {
        var well = panel.Well(x, 24, width, 152, Pin.Share);
        well.Icon(icon, width / 2 - 22, 18, 44, color);
        well.Text(label, Styles.Label, 0, 116, width, UIColors.Sand, TextAnchor.UpperCenter);
        return well.Text("0", Styles.PageTitle, 0, 68, width, align: TextAnchor.UpperCenter);
    }

    /// <summary>Marks the experience as increased.</summary>
    private static void DrawMore(Area panel, InGameResultReward reward)
    {
        var sparks = panel.Add("Sparks", 270, -12, 140, 72);
        for (int i = 0; i < 6; i++)
        {
            // Six sparks stand on an ellipse around the middle of the area, 62 wide and 28 high to
            // each side. Their sizes run 12, 16, 20 and start over. The delay isn't a wait: a
            // quarter of it is added to the pulse's last value, from 0.6 for the first to about
            // 0.91 for the last, so that they don't shine in step.
            float turn = i * MathF.Tau / 6 + 0.4f, size = 12 + i % 3 * 4, delay = i * 0.25f;
            var spark = sparks.Icon("spark", 70 + MathF.Cos(turn) * 62 - size / 2, 36 + MathF.Sin(turn) * 28 - size / 2, size, UIColors.Gold);
            Tweens.Group(spark.Owner, "Shine", Tweens.Pulse(spark, 0, 0.6f + delay / 4)).playOnCreate = true;
        }
        reward.ef_RewardUpFx = sparks.Add<EffectCtrl>();
        reward.ef_RewardUpFx.flags = EffectCtrl.Flag.IsLoop;
        // Switched off to begin with; the page reaches the sparks through the effect on the same
        // object.
        sparks.Object.ActiveSelf = false;
        // Root and text are stored apart, so that one tag can be shown or hidden and can say
        // either "Doubled!" or "Four times!".
        var more = panel.Tag("spark", "Four times!", 270, 12, UIColors.Gold);
        (reward.go_RewardUpRoot, reward.txt_RewardUpText) = (more.Object, more.Object.GetInChildren<TextEx>());
    }

    private static void DrawLevel(Area row, InGameResultReward reward)
    {
        var disc = row.Add("Disc", 46, 22, 72, 72, Pin.Left);
        disc.Fill(Art.Disc, UIColors.Gold);
        reward.txt_LevelValueText = disc.Text("1", Styles.PageTitle, 0, 12, 72, UIColors.Ink, TextAnchor.UpperCenter);
        row.Text("Level", Styles.Title, 158, 18, 200, pin: Pin.Left);
        reward.com_Beginner = row.Tag("flag", "Beginner", 712, 18, UIColors.Moss, pin: Pin.Right).Add<BeginnerMark>();

        // Rays around the number. The next page tells of the new level.
        var up = row.Add("LevelUp", 24, 0, 116, 116, Pin.Left);
        // Invisible until the tween below fades the group in. The area's middle, 24 + 58 = 82, is
        // also that of the disc, 46 + 36, so the rays surround the number.
        up.Add<CanvasGroup>().Alpha = 0;
        for (int i = 0; i < 16; i++)
        {
            // Long and short rays take turns. Half the length is added to 43, so that they all
            // begin 43 from the middle, 7 outside the disc, and the long ones end at 57, still
            // within the area.
            float length = i % 2 == 0 ? 14 : 8, turn = i * MathF.Tau / 16, away = 43 + length / 2;
            // Sine for x and minus cosine for y start at the top and go round clockwise. For i = 4
            // the turn is a quarter, which puts the middle of the ray at x 108 and y 58. The 2 and
            // half the length lead from there to its corner.
            var ray = up.Add("Ray", 58 + MathF.Sin(turn) * away - 2, 58 - MathF.Cos(turn) * away - length / 2, 4, length);
            ray.Fill(Art.Bar, UIColors.Gold);
            // Lays the ray along its direction. The sign is turned round because the rays are
            // counted clockwise; i = 4 gives -90 degrees.
            ray.Transform.LocalEuler = new Vector3(0, 0, -turn * 180 / MathF.PI);
        }
        reward.tw_LevelUpEffect = Tweens.Once(up.Object, "LevelUp", Tweens.Fade(0, 1, 0.2f));

        var bed = row.Add("Gauge", 158, 62, 672, 32, Pin.Across);
        bed.Fill(Art.GaugeBed(32), UIColors.Abyss.WithAlpha(0.62f));
        // Leaves 3 of the bed free all round: 672 - 6 = 666 and 32 - 6 = 26.
        var bar = bed.Add("Bar", 3, 3, 666, 26, Pin.Across);
        bar.Fill(Art.GaugeFill(32), UIColors.Gold);
        bar.Inside("Shine").Fill(Art.GaugeShine(32));
        reward.imp_Gauge = bed.Add<ImageProgress>();
        // The progress sits on the bed but works on the bar, so the shine inside goes along with
        // it.
        reward.imp_Gauge.image = bar.Transform;
    }

    private static void DrawOffers(Area page, Area below, InGameResultReward reward)
    {
        // Belongs to the page and not to the offers, so hiding go_Offers leaves it running.
        reward.adsManager = page.Add<AdsManager>();
        var offers = below.CardOpen(24, 0, 806, 96);
        reward.go_Offers = offers.Object;
        offers.Text("Watch a short film", Styles.Label, 24, 24, 240, pin: Pin.Left);
        offers.Text("and take more home", Styles.Body, 24, 48, 240, UIColors.Sand, pin: Pin.Left);
        // Those that are on offer stand side by side at the right.
        var films = offers.Add("Films", 270, 24, 512, 48, Pin.Right);
        // Places the buttons, which is why Offer gives them no position. The room of 512 holds two
        // offers and the help button: 228 + 12 + 212 + 12 + 48 = 512. More at once would not fit.
        var row = films.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (12, TextAnchor.MiddleRight);
        reward.btn_Rewardx2Button = Offer("Experience x2", 228);
        reward.btn_Rewardx4Button = Offer("Experience x4", 228);
        var capsule = Offer("A free capsule", 212);
        var character = Offer("A free character", 212);
        reward.btn_HelpButton = films.RoundButton("help", InGameResultReward.ToHelpNonSaveEvent, 464, 0, 48);
        // The offers raise the same event and carry no id, so this list is what ties a button to
        // its reward. A new offer needs an entry here as well.
        reward.adsButtonList =
        [
            new() { btn = reward.btn_Rewardx2Button, adsRewardType = InGameDoubleReward },
            new() { btn = reward.btn_Rewardx4Button, adsRewardType = InGameQuadrupleReward },
            new() { btn = capsule, adsRewardType = InGameHelpCapsule },
            new() { btn = character, adsRewardType = InGameHelpAvater },
        ];

        ButtonEx Offer(string label, float width) =>
            films.Button(label, InGameResultReward.ShowAdsEvent, 0, 0, width, ButtonKind.Secondary, ButtonSize.Small, icon: "video");
    }

    /// <summary>
    /// Both gifts and the refusal have events of their own. The owners of the two gift buttons are
    /// stored, so that the page can show or hide either.
    /// </summary>
    private static void DrawSupport(Area page, InGameResultBeginnerSupport support)
    {
        var box = page.Dialog("A hand for beginners", "gift", UIColors.Gold);
        box.Text("Take something along to help you in your next match.\nIt costs you nothing.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        var no = box.NoButton("Not now", InGameResultBeginnerSupport.ToBackEvent);
        var capsule = box.YesButton("A free capsule", InGameResultBeginnerSupport.InGameHelpCapsuleEvent);
        var character = box.YesButton("A free character", InGameResultBeginnerSupport.InGameHelpAvatarEvent);
        Dialogs.ChosenByArrows(no, [capsule, character]);
        (support.go_HelpCapsuleButton, support.go_HelpAvaterButton) = (capsule.Owner, character.Owner);
        box.RoundButton("help", InGameResultBeginnerSupport.ToHelpNonSaveEvent, 528, 16, 48);
    }

    /// <summary>The frame jumps from one thing to the next until it rests on the one that was drawn.</summary>
    private static void DrawLot(Area page, InGameHelpRewardDirection lot)
    {
        lot.loader = page.Add<AssetLoader>();
        var panel = page.Panel(131, 105, 1072, 540);
        lot.window = panel.Transform;
        lot.txt_Title = panel.Text("", Styles.Title, 24, 24, 1024, align: TextAnchor.UpperCenter, name: "Title");
        var row = panel.Add("Things", 24, 80, 1024, CellHeight);
        var layout = row.Add<LayoutRow>();
        (layout.Spacing, layout.Alignment) = (16, TextAnchor.MiddleCenter);
        // The number of things is fixed here; the layout centres them, with 8 left over at both
        // ends of the row.
        lot.items = [.. Enumerable.Range(0, 4).Select(i => Thing(row.Add("Thing" + i, 0, 0, CellWidth, CellHeight)))];

        // Lies on the panel and not in the row, where the layout would place it like a fifth
        // thing. Its transform is handed over so that it can be moved from thing to thing.
        var frame = panel.Add("Frame", 24, 80, CellWidth, CellHeight);
        (lot.t_Frame, lot.img_Frame) = (frame.Transform, frame.Fill(Art.CardFrame));
        lot.tw_Tween = Tweens.Once(frame.Object, "Draw", Tweens.Scale(1.05f, 1, 1.6f));

        lot.txt_CapsuleDetail = panel.Text("", Styles.Body, 264, 392, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        // Added after row and frame to lie above them. It is 16 wider and 8 higher than a thing
        // and starts 4 above the row, so it can cover one completely.
        DrawAbilities(panel.Panel(408, 76, CellWidth + 16, CellHeight + 8), lot);
        lot.go_End = panel.Button("Thank you", InGameHelpRewardDirection.ToBackEvent, 404, 452, 264).Owner;
    }

    /// <summary>They cover the thing beside the one that was drawn.</summary>
    private static void DrawAbilities(Area panel, InGameHelpRewardDirection lot)
    {
        // The chart and values come from the same method that the home pages have; the job
        // description and the help button are added below and beside them here.
        var detail = lot.cmp_CharaDetail = HomeCharacters.Abilities(panel, chartRadius: 50, new Vector2(128, 84), new Vector2(16, 150), Styles.Small);
        var words = panel.Add("JobDescription", 16, 246, 224, 48);
        (detail.go_JobDescriptRoot, detail.txt_JobDescript) = (words.Object, words.Text("", Styles.Body, 0, 0, 224, UIColors.Sand, lines: 2));
        panel.RoundButton("help", InGameHelpRewardDirection.ToCharaStatusTipsEvent, 194, 146, 48);
    }

    /// <summary>
    /// Holds both a capsule and a monitor for a character, so that the same cell can show either.
    /// The item gets references to both and to the name below.
    /// </summary>
    private static InGameHelpRewardDirectionItem Thing(Area cell)
    {
        var item = cell.Add<InGameHelpRewardDirectionItem>();
        cell.Fill(Art.Card);
        var (button, body) = cell.Pressable("Capsule", "", 64, 72, 112, 112, Art.CapsuleSlot);
        // The capsule is a button because CapsuleIcon has a field for one. Here it is just a
        // picture, so it catches no pointer.
        button.TargetGraphic.RaycastTarget = false;
        item.com_CapsuleIcon = button.Owner.Add<CapsuleIcon>();
        (item.com_CapsuleIcon.iconButton, item.com_CapsuleIcon.img_Icon) = (button, body.LoadedImage(20, 20, 72, 72));
        item.com_CapsuleIcon.img_Frame = body.Inside("Frame").Fill(Art.CapsuleFrame);
        var monitor = item.com_Monitor = cell.Add("Monitor", 4, 4, CellWidth - 8, 236).Add<Monitor>();
        monitor.RaycastTarget = false;
        // Without a background of its own the monitor lets the card show through around the
        // character.
        monitor.clearColor = Color.Clear;
        monitor.positionY = 0.62f;
        monitor.fieldOfView = 18;
        item.txt_NameText = cell.Text("", Styles.Name, 8, 248, CellWidth - 16, align: TextAnchor.UpperCenter, name: "Name");
        return item;
    }
}
