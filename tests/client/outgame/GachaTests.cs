/*
 * Drives the draw pages of the client against a server world in the same process. Begin skips the
 * tutorial and opens the page, Turn brings a group to the middle, and the tests then tap, answer
 * questions and wait for the presentation to end. Prices and pictures are read from the pages,
 * money and points mostly from the server's Player, so that both sides are checked. Two tests open
 * the result page with made-up rewards and no draw.
 */
using proto;
using Servers.Players;
using Servers.Social;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The draws, from the home screen to what they have brought.</summary>
public sealed class GachaTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static GachaTop Page => PageManager.instance.normalContext.FindPage<GachaTop>();
    private static GachaResult Result => PageManager.instance.normalContext.FindPage<GachaResult>();
    /// <summary>
    /// The server's record, looked up anew at each use by the id of the player who is logged in.
    /// </summary>
    private Player Player => game.World.Players[UserManager.instance.userId];

    /// <summary>A player who has had his first draw, before the carousel.</summary>
    private void Begin(Action<Player> change = null)
    {
        game.BeginAtHome(player =>
        {
            // All bits set means that no tutorial message stands between home and the draws. The
            // caller's change runs afterwards and can still overrule this.
            player.User.tutorial_flg = uint.MaxValue;
            change?.Invoke(player);
        });
        Take(HomeTop.ToGachaEvent);
        Reach("GachaTop");
    }

    /// <summary>
    /// Presses the right arrow until the group is in the middle, five times at most. It doesn't go
    /// left and doesn't report a group that it never reached: the steps after it would fail
    /// instead.
    /// </summary>
    private static void Turn(int to)
    {
        for (int i = 0; i < 5 && Page.GetGachaGroupFromIndex(Page.lst_GachaGroupList.GetShowCenterIndex(0, 0)).groupId != to; i++)
        {
            Tap(GachaTop.GachaSelectRightEvent);
            Frame();
        }
        Frame();
    }

    [Fact]
    public void TheFirstDrawIsFreeAndWhoComesOutCanPlayAtOnce()
    {
        BeginAtHome();
        // Remembered to show at the end that the free draw took no points.
        int points = UserManager.instance.payPointAll;
        Take(HomeTop.ToGachaEvent);
        Reach("TutorialMessage");
        Answer("TutorialMessage", PageEvent.Ok);
        Until(() => Page.isShowTutorialMask, "the way to the button");
        Assert.Equal("0", Page.cmp_SpecialGachaButton.txt_PayValue.Content);
        Take(GachaTop.SpecialGachaEvent);
        Reach("GachaResult");
        Tap(GachaResult.FinishEvent); // skips
        // The welcome comes before the button that puts the new character on the home screen,
        // which is why that button must still be hidden here.
        Until(static () => TopPage == "TutorialMessage2", "the welcome");
        Assert.True(Result.img_New.Owner.Active);
        Assert.False(Result.go_SetAvatarRoot.Active);
        string drawn = Result.txt_RewardName.Content;
        Answer("TutorialMessage2", PageEvent.Ok);
        Take(GachaResult.SetAvatarEvent);
        ReachHome();
        Assert.Equal((drawn, points), (PageManager.instance.normalContext.FindPage<HomeTop>().txt_CharaName.Content, UserManager.instance.payPointAll));

        // A new start loads everything from the server again, so the name can only match if the
        // choice was stored there.
        game.Start();
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        ReachHome();
        Assert.Equal(drawn, PageManager.instance.normalContext.FindPage<HomeTop>().txt_CharaName.Content);
    }

    /// <summary>
    /// Follows the money through four attempts at a price of 200: 500 stays after No, becomes 300,
    /// then 150, and stays 150 when it is too little.
    /// </summary>
    [Fact]
    public void APriceIsAskedBeforeItIsPaid()
    {
        Begin(static player =>
        {
            player.User.money = 200; // and 300 for his first day
            // Three slots are filled, so the first draw goes into the fourth and nothing has to be
            // sold yet.
            player.User.capsuleid1 = CapsuleIds.Tailwind;
            player.User.capsuleid2 = CapsuleIds.Tailwind;
            player.User.capsuleid3 = CapsuleIds.Tailwind;
        });
        Take(GachaTop.NormalGachaEvent);
        Answer("SystemYesNo", PageEvent.No);
        Reach("GachaTop");
        Assert.Equal(500, Player.User.money);

        Take(GachaTop.NormalGachaEvent);
        Answer("SystemYesNo", PageEvent.Yes);
        Reach("GachaResult");
        Assert.Equal(300, Player.User.money);
        // The button reads "Close" once the presentation is over. Before that, a press on it only
        // skips.
        Until(() => Result.txt_Finish.Content == "Close", "the end of the presentation");
        Assert.True(Result.rewardCapsuleIcon.Owner.Active);
        Result.SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("GachaTop");
        // Index 3 is the fourth slot, the one that the draw has just filled.
        Assert.True(Page.capsuleListUI.capsuleIcons[3].img_Frame.Enabled);

        // All slots are full by now: the last one makes room, and its name is in the question.
        int last = Player.User.capsuleid4;
        Take(GachaTop.NormalGachaEvent);
        Until(() => TopPage == "SystemYesNo", "the question");
        Assert.Contains(CapsuleContainer.instance.Get(last).name, PageManager.instance.systemContext.FindPage<CommonDialogBase>().txt_Message.Content);
        Answer("SystemYesNo", PageEvent.Yes);
        Reach("GachaResult");
        // The price of 200 leaves 100, and the capsule that made room brings 50 back.
        Assert.Equal(150, Player.User.money);
        Until(() => Result.go_Notify.Active, "the notice");
        // The notice must name the capsule that was there before the draw, hence the id kept in
        // last.
        Assert.StartsWith(CapsuleContainer.instance.Get(last).name, Result.txt_NotifyText.Content);
        Until(() => Result.txt_Finish.Content == "Close", "the end of the presentation");
        Take(GachaResult.FinishEvent);
        Reach("GachaTop");

        Take(GachaTop.NormalGachaEvent);
        Answer("SystemYesNo", PageEvent.Yes);
        // The question is still asked when the money doesn't suffice. The refusal comes only after
        // Yes.
        Answer("SystemMessage", PageEvent.Ok); // too little money
        Reach("GachaTop");
        Assert.Equal(150, Player.User.money);

        Page.SendEvent(PageManager.BACK_KEY_EVENT);
        ReachHome();
        // The home screen must show the capsule from the latest paid draw, not the one that was
        // sold for it.
        Assert.Equal(Player.User.capsuleid4, PageManager.instance.normalContext.FindPage<HomeTop>().capsuleListUI.capsuleIcons[3].capsuleId);
    }

    [Fact]
    public void OnlyADrawThatBringsCapsulesWarnsThatOneMayBeSold()
    {
        Begin(static player =>
        {
            // With every slot taken, any capsule that comes out would push one out.
            for (int slot = 0; slot < Rewards.CapsuleSlots; slot++) player.Capsule(slot) = CapsuleIds.Bravery;
        });
        Turn(Gacha.Pickup);
        Take(GachaTop.SpecialGachaEvent);
        Reach("GachaSelectWindow");
        Assert.Contains("Bravery", PageManager.instance.normalContext.FindPage<GachaSelectWindow>().txt_Warning.Content);
        Take(GachaSelectWindow.ToBackEvent);
        Reach("GachaTop");
        Assert.Contains("Bravery", Ask(GachaTop.NormalGachaEvent));
        // Both draws of this group must ask without a warning, although the slots are as full as
        // before.
        Turn(3);
        Assert.DoesNotContain("Bravery", Ask(GachaTop.NormalGachaEvent));
        Assert.DoesNotContain("Bravery", Ask(GachaTop.SpecialGachaEvent));

        // Reads the question and declines it, so nothing is drawn and the next call finds the same
        // slots and money.
        static string Ask(string draw)
        {
            Take(draw);
            Until(() => TopPage == "SystemYesNo", "the question");
            string question = PageManager.instance.systemContext.FindPage<CommonDialogBase>().txt_Message.Content;
            Answer("SystemYesNo", PageEvent.No);
            Reach("GachaTop");
            return question;
        }
    }

    /// <summary>A player who breaks a video off may choose again. One who sees it to its end draws once.</summary>
    [Fact]
    public void AVideoPaysForADraw()
    {
        Begin();
        int points = Player.Points.free_point;
        Turn(Gacha.Pickup);
        Assert.Equal("0", Page.cmp_SpecialGachaButton.txt_PayValue.Content);
        Take(GachaTop.SpecialGachaEvent);
        Reach("GachaSelectWindow");
        Take(GachaSelectWindow.AdGachaEvent);
        Ads.Skip();
        Until(() => Ads.Showing == "" && PageSystemManager.isStable, "the end of the video");
        // Gives a draw that was started by mistake the time to change the page before the check.
        for (int i = 0; i < 10; i++) Frame();
        Assert.Equal("GachaSelectWindow", TopPage);
        // This video is not skipped, so it runs to its end and leads to the draw.
        Take(GachaSelectWindow.AdGachaEvent);
        Reach("GachaResult");
        // One tap skips the presentation. The second comes at once and must not upset the page or
        // draw again.
        DoubleTap(GachaResult.FinishEvent);
        // The prize isn't known beforehand, and the end looks different by prize: either the
        // finish button reads "Close", or the choice to play the new character appears.
        Until(() => Result.go_Finish.Active ? Result.txt_Finish.Content == "Close" : Result.go_SetAvatarRoot.Active, "the end of the presentation");
        Take(GachaResult.FinishEvent);
        Reach("GachaTop");
        // The next draw costs 5 again, and the points are untouched because the video has paid.
        Assert.Equal(("5", "3 more, then free", points), (Page.cmp_SpecialGachaButton.txt_PayValue.Content, Page.txt_AdGachaInfo.Content, Player.Points.free_point));
    }

    [Fact]
    public void AFilmStillPaysForTheDrawThatABrokenConnectionPrevented()
    {
        // The server is told of a watched video, and no draw follows. That is the state which a
        // lost connection leaves behind.
        Begin(player => new SocialMethods(game.World, player, global::Servers.Caller.Own).Answer(new AdsWatchedSendData { placementid = "GachaFree" }));
        int points = Player.Points.free_point;
        Turn(Gacha.Pickup);
        Assert.Equal("0", Page.cmp_SpecialGachaButton.txt_PayValue.Content);
        Take(GachaTop.SpecialGachaEvent);
        // A plain question comes here instead of the window that offers a video, since one has
        // been watched already.
        Answer("SystemYesNo", PageEvent.Yes);
        Reach("GachaResult");
        Tap(GachaResult.FinishEvent);
        Until(() => Result.go_Finish.Active ? Result.txt_Finish.Content == "Close" : Result.go_SetAvatarRoot.Active, "the end of the presentation");
        Take(GachaResult.FinishEvent);
        Reach("GachaTop");
        Assert.Equal(("5", points), (Page.cmp_SpecialGachaButton.txt_PayValue.Content, Player.Points.free_point));
    }

    [Fact]
    public void TheRatesShownAreThoseThatAreDrawn()
    {
        Begin();
        Turn(Gacha.Pickup);
        Take(GachaTop.SpecialOfferRatioEvent);
        Reach("GachaOfferRatioWindow");
        var window = PageManager.instance.normalContext.FindPage<GachaOfferRatioWindow>();
        // The four shares make 100%. The three characters below, at 1% each, are the 3% of the
        // first.
        Assert.Equal(["3%", "17%", "40%", "40%"], window.rewardRarityUIs.Select(static ui => ui.text.Content));
        var rows = new System.Collections.Generic.List<GachaRateDetailItem>();
        window.details[0].Owner.GetAllInChildren(rows);
        Assert.Equal([("Saffi", "1%"), ("Grint", "1%"), ("Orla", "1%")], rows.Select(static row => (row.txt_Name.Content, row.txt_Rate.Content)));
        window.SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("GachaTop");

        // Of all numbers that can be drawn, each prize has as many as its rate says.
        var lineup = Gacha.Find(202).Lineup();
        // Prizes lie end to end on the number line. With rates of 3 and 2, the first would own 0
        // to 2 and the second 3 and 4. Checking both ends of each range finds a gap or an overlap,
        // and a prize with a rate of zero would fail too.
        long from = 0;
        foreach (var prize in lineup)
        {
            Assert.Equal((prize, prize), (Gacha.Draw(lineup, from), Gacha.Draw(lineup, from + prize.rate - 1)));
            from += prize.rate;
        }
        // The rates must fill the whole range, or some numbers would have no prize.
        Assert.Equal(Gacha.One, from);
    }

    /// <summary>
    /// Three groups in a row that doesn't close to a ring: at each end one arrow is hidden and only
    /// two groups are in sight.
    /// </summary>
    [Fact]
    public void TheCarouselEndsWhereItsArrowsDo()
    {
        Begin();
        var list = Page.lst_GachaGroupList;
        var cells = new System.Collections.Generic.List<GachaGroupItem>();
        Assert.Equal("1 2", Seen());
        Assert.Equal((false, true), (Page.btn_GachaListLeft.Owner.Active, Page.btn_GachaListRight.Owner.Active));
        Tap(GachaTop.GachaSelectRightEvent);
        Frame();
        Assert.Equal("1 2 3", Seen());
        Tap(GachaTop.GachaSelectRightEvent);
        Frame();
        Assert.Equal("2 3", Seen());
        Assert.Equal((true, false), (Page.btn_GachaListLeft.Owner.Active, Page.btn_GachaListRight.Owner.Active));

        string Seen()
        {
            // Cells still move while the page is unstable, and their order by position would be
            // that of a moment in between.
            Until(() => PageSystemManager.isStable, "a quiet moment");
            list.Owner.GetAllInChildren(cells);
            var seen = cells.OrderBy(static cell => cell.Transform.Position.X).Select(static cell => Page.GetGachaGroupFromIndex(cell.nowIndex).groupId);
            return string.Join(" ", seen);
        }
    }

    /// <summary>Whatever a server gives, the page shows it or closes.</summary>
    [Fact]
    public void RewardsWithoutARarityAreShownToo()
    {
        Begin();
        // The lineup entry has a reward but no rarity, which the page must survive.
        Open(new GachaResultInfo { gacha_result_rewards = [new() { out_lineup = { reward = { type = RewardType.Item, id = ItemIds.Stone, num = 3 } } }] });
        Reach("GachaResult");
        Until(() => Result.txt_Finish.Content == "Close", "the end of the presentation");
        Assert.Equal((GameUtility.GetRewardName(RewardType.Item, ItemIds.Stone, 3), true), (Result.txt_RewardName.Content, Result.rewardCapsuleIcon.img_Icon.Enabled));
        Take(GachaResult.FinishEvent);
        Reach("GachaTop");
        Open(new GachaResultInfo { gacha_result_rewards = [] });
        // An empty result opens the page, which then closes by itself without a tap.
        Until(() => TopPage == "GachaResult", "the empty page");
        Reach("GachaTop");
    }

    [Fact]
    public void WhoIsDrawnShowsAllHisStarsAndTakesThePlaceOfALentOne()
    {
        Begin(static player =>
        {
            player.GiveModel(CharModelIds.Saffi);
            player.Lend(CharModelIds.Barnaby);
        });
        Open(new GachaResultInfo { gacha_result_rewards = [new() { out_lineup = { reward = { type = RewardType.CharModel, id = CharModelIds.Saffi, num = 1 } } }] });
        Reach("GachaResult");
        // Waits until the third set of stars has been switched on and has stopped moving. Only
        // then must each star have its full size.
        Until(() => Result.tweenRarities[2] is { ActiveAndEnabled: true, isPlaying: false }, "the stars");
        Assert.All(Result.tweenRarities[2].tweenArray, static star => Assert.Equal(Vector3.One, ((Transform)star.targetObject).LocalScale));

        Take(GachaResult.SetAvatarEvent);
        // Barnaby is lent, and taking another character gives him back, so the player is asked
        // first.
        Answer("SystemYesNo", PageEvent.Yes);
        ReachHome();
        var home = PageManager.instance.normalContext.FindPage<HomeTop>();
        Assert.Equal("Saffi", home.txt_CharaName.Content);
        Tap(HomeTop.CharaSelectRightEvent);
        // Turning away from Saffi must raise no question now. The frames after it leave time for
        // one to appear.
        Until(() => home.txt_CharaName.Content != "Saffi", "the next character");
        for (int i = 0; i < 10; i++) Frame();
        Assert.Equal(("HomeTop", CharModelIds.Saffi), (TopPage, Player.User.modelid)); // the lent one is gone
    }

    /// <summary>
    /// Hands the result to the page in the way of an event, without the server, so nothing is paid
    /// or given.
    /// </summary>
    private static void Open(GachaResultInfo result)
    {
        var ev = PageEvent.Get();
        ev.objects.Add(result);
        PageManager.instance.normalContext.Change("GachaResult", ev);
    }

    /// <summary>Without groups there is nothing to draw, but the player can go back.</summary>
    [Fact]
    public void ARefusalLeavesThePageUsable()
    {
        BeginAtHome();
        // Only the request for the groups is refused. Null lets all other methods answer as usual.
        game.Faults.Spoil = static method => method.Contains("GachaList") ? Refuse : null;
        Take(HomeTop.ToGachaEvent);
        // Either page ends the wait, so an unwanted message fails the check below at once and not
        // by running out of time.
        Until(() => TopPage is "GachaTop" or "SystemMessage", "the draws");
        Assert.Equal("GachaTop", TopPage);
    }
}
