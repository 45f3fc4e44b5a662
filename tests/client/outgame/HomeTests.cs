/*
 * Tests the home screen and the pages that are reached from it, with the client and its servers in
 * one process. A test prepares the player on the server through BeginAtHome, acts by taps and
 * keys, and compares what Home shows with what Player holds. The client learns of changes made
 * directly on the server only when it asks again, so several tests leave the home screen and come
 * back. Waits run frames until a condition holds. Extra frames after them give unwanted events the
 * time to happen.
 */
using proto;
using Servers.Players;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The home screen of a player, with his servers behind it.</summary>
public sealed class HomeTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static HomeTop Home => PageManager.instance.normalContext.FindPage<HomeTop>();
    /// <summary>
    /// The server's side of the player. Changing it doesn't tell the client anything by itself.
    /// </summary>
    private Player Player => game.World.Players[UserManager.instance.userId];

    [Fact]
    public void ANewPlayerComesHomeAndOpensARoom()
    {
        BeginAtHome();
        OpenRoom();
        BeRefusedAndAskAgain();
        Take(Page.ToBackEvent);
        Reach("MultTop");
        Take(Page.ToBackEvent);
        Reach("HomeTop");

        static void BeRefusedAndAskAgain()
        {
            // Each call really presses the button. The first sends the request, and until it is
            // answered the next ones are ignored.
            Assert.False(IsIgnored());
            Assert.True(IsIgnored()); // until the answer is there
            Receive(PlayerMsgPackGen.ReadyNotice.INDEX, new PlayerMsgPackGen.ReadyNotice { userid = -1 });
            Assert.True(IsIgnored()); // others don't answer for him
            // An error counts as an answer too, otherwise the button would stay dead after a
            // refusal.
            Receive(PlayerMsgPackGen.ReadyRes.INDEX, new PlayerMsgPackGen.ReadyRes { res = { code = (int)SvErr.Generic } });
            Assert.False(IsIgnored());
        }

        // Puts a packet into the client's hub as if the server had sent it, addressed by owner
        // type and id to the handler of the player in the room.
        static void Receive(uint index, Kyv.IPacketData data)
        {
            var packet = Kyv.Packet.Get();
            var handler = RoomManager.instance.playerHandler;
            packet.Header.index = index;
            packet.Header.owner_type = handler.OwnerType;
            packet.Header.owner_id = handler.OwnerId;
            packet.Data = data;
            NetworkManager.iact.Hub.RecvPacket(ref packet);
            NetworkManager.iact.Hub.Poll();
        }

        static bool IsIgnored() => PageManager.instance.normalContext.FindPage<MultRoom>().OnEvent(PageEvent.Get(null, "Readiness"));
    }

    /// <summary>After the first match the home screen guides the player to his first draw. He can still press everything else.</summary>
    [Fact]
    public void TheFirstMatchLeadsToTheFirstDraw()
    {
        // A match of 12 seconds keeps the test short. The rules must be set before the room is
        // opened.
        game.Rooms.Rules = Servers.Matches.MatchRules.Default with { Length = 12 };
        BeginAtHome();
        OpenRoom();
        StartMatch();
        Reach("InGameResult");
        Take(InGameResult.ToNextEvent);
        Reach("InGameResultReward");
        Take(InGameResultReward.ToHomeEvent);
        Reach("TutorialMessage");
        Answer("TutorialMessage", PageEvent.Ok);
        Until(static () => Home.isShowTutorialMask, "the way to the draws");
        // The mask must let presses on other buttons through, and it must still be there when the
        // player comes back.
        Tap(Home.img_RoomAccessButtonImages[0].UITransform);
        Reach("MultTop");
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        Assert.True(Home.isShowTutorialMask);
        LookAndPress(Key.Enter); // and not the gold button, which is dark
        Reach("TutorialMessage");
        Assert.False(Home.isShowTutorialMask);
    }

    /// <summary>The character in the middle of the home screen is the one that plays, if the player has it.</summary>
    [Fact]
    public void WhoStandsInTheMiddlePlays()
    {
        game.BeginAtHome(static player => player.GiveModel(CharModelIds.Tobb));
        // A new player stands there as Perry, and this is also what the server has stored.
        Assert.Equal(("Perry", CharModelIds.Perry), (Home.txt_CharaName.Content, Player.User.modelid));
        // His name, his job and what he can do change together.
        Tap(HomeTop.CharaSelectRightEvent);
        // All three are checked right after the tap, without waiting, because they must not change
        // one after the other.
        Assert.Equal(("Tobb", "Adventurer", true), (Home.txt_CharaName.Content, Home.cmp_CharaDetail.txt_JobName.Content, Home.cmp_CharaDetail.isOpened));
        // Leaving the home screen is what brings the choice to the server.
        Take(HomeTop.ToMultEvent);
        Reach("MultTop");
        Assert.Equal(CharModelIds.Tobb, Player.User.modelid);
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        Until(() => Home.cmp_CharaDetail.isOpened, "what he can do");

        // A character that he doesn't have changes nothing.
        Tap(HomeTop.CharaSelectRightEvent);
        // A character that the player doesn't have shows "?" as its name. It can stand in the
        // middle, but the match must be entered with Tobb.
        Until(() => Home.txt_CharaName.Content == "?", "a stranger");
        Take(HomeTop.RankMatchEvent);
        Reach("MultRoom");
        Assert.Equal(CharModelIds.Tobb, Player.User.modelid);
    }

    /// <summary>Behind those that he doesn't have yet nobody would look for them.</summary>
    [Theory, InlineData(HomeTop.ToPresentBoxEvent, "PresentBox"), InlineData(HomeTop.ToGachaEvent, "GachaTop")]
    public void WhoIsNewStandsBesideThePlayersOthers(string sends, string page)
    {
        // Marks all tutorials as done, so that no message gets in the way of either page.
        game.BeginAtHome(static player => player.User.tutorial_flg = uint.MaxValue);
        Take(sends);
        Reach(page);
        // The character arrives on the server while another page covers the home screen, which
        // must take it in on the way back.
        Player.GiveModel(CharModelIds.Tobb);
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        // Perry is at 0, so the new one must come right after him and before all that the player
        // lacks.
        Assert.Equal(1, Home.GetCharModelIndex(CharModelContainer.instance.Get(CharModelIds.Tobb)));
    }

    /// <summary>The home screen stays below the page on which the player gets the character once more.</summary>
    [Fact]
    public void ACharacterBeginsToGlitterAtHome()
    {
        game.BeginAtHome(static player => player.GiveModel(CharModelIds.Perry));
        // One gift of Perry isn't enough for the effect. The second, below, is.
        Assert.False(DoesAnybodyGlitter());
        Take(HomeTop.ToPresentBoxEvent);
        Reach("PresentBox");
        Player.GiveModel(CharModelIds.Perry);
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        Until(DoesAnybodyGlitter, "the glitter");

        static bool DoesAnybodyGlitter()
        {
            var ring = new System.Collections.Generic.List<CharacterSelectListItem>();
            // Places that are switched off are searched as well, so an effect outside the visible
            // part of the ring is found too.
            Home.Owner.GetAllInChildren(ring, inactiveToo: true);
            return ring.Exists(static place => place.monitor.GetMonitorItem().rootObject.GetInChildren<EffectCtrl>() != null);
        }
    }

    /// <summary>Quick presses add up, also across the ends of the list. The name is that of the character who comes to the middle.</summary>
    [Theory]
    [InlineData(HomeTop.CharaSelectRightEvent, 2)]
    [InlineData(HomeTop.CharaSelectLeftEvent, -2)]
    public void TheRingTurnsAsOftenAsThePlayerPresses(string sends, int steps)
    {
        BeginAtHome();
        int count = Home.charaSelectList.settings.itemCount;
        HashSet<int> seen = [];
        // The second tap comes five frames after the first, so that the ring has to add it to a
        // turn that has only just begun.
        Tap(sends);
        Turn(5);
        Tap(sends);
        Turn(30);
        // Wraps a negative target round: with ten places, two steps left from 0 end at 8.
        int wanted = (steps + count) % count;
        Assert.Equal(wanted, Home.charaSelectList.GetShowCenterIndex(0, 0));
        // As many rarity icons must be lit as the rarity of the character in the middle says.
        Assert.Equal(Home.GetCharModelData(wanted).rarity, (Rarity)Home.cmp_Rarity.icons.Count(static icon => icon.Owner.ActiveSelf));
        // Start, next and target: the ring goes through the place in between and neither jumps nor
        // turns too far.
        Assert.Equal(3, seen.Count);

        void Turn(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                seen.Add(Home.charaSelectList.GetShowCenterIndex(0, 0));
                Frame();
            }
        }
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void APressBesideTheMiddleTurnsTheRing(int side)
    {
        BeginAtHome();
        // Adding the count before the remainder keeps the index from going below zero when the
        // ring turns left from 0.
        int wanted = (Home.GetSelectCharIndex() + side + Home.charaSelectList.settings.itemCount) % Home.charaSelectList.settings.itemCount;
        // The areas beside the middle are children of the list and are pressed by their place, not
        // by an event name.
        Tap((UITransform)Home.charaSelectList.Transform.FindChild(side < 0 ? "ToLeft" : "ToRight"));
        Until(() => Home.charaSelectList.GetShowCenterIndex(0, 0) == wanted, "the character");
    }

    [Fact]
    public void APressOnTheMiddleShowsAndHidesWhatTheCharacterCanDo()
    {
        BeginAtHome();
        Until(static () => Home.cmp_CharaDetail.isOpened, "what he can do");
        // The details are open at the start, so the first press hides them and the second brings
        // them back.
        foreach (bool isShown in (bool[])[false, true])
        {
            Tap(HomeTop.TapCharaEvent, Home.GetSelectCharIndex());
            Assert.Equal(isShown, Home.cmp_CharaDetail.isOpened);
        }
    }

    /// <summary>
    /// BeginAtHome returns the pages met on the way home. With the unlock flag set, the help page
    /// must be among them.
    /// </summary>
    [Fact]
    public void APlayerIsToldThatHeMayNowBeThePsychopath() =>
        Assert.Contains("Help", game.BeginAtHome(static player => player.User.unlock_flg |= (uint)UserUnlockStateMask.PsychopathSelect));

    [Fact]
    public void APressBesideTheMenuClosesIt()
    {
        BeginAtHome("Marisol");
        Take(HomeTop.MenuEvent);
        Until(() => Home.go_PopUpMenu.Active, "the menu");
        // A press counts only with its release, so both are sent to the middle of the screen, with
        // a frame between them.
        Input.Press(0, Screen.Size / 2);
        Frame();
        Input.Release(0, Screen.Size / 2);
        Until(() => !Home.go_PopUpMenu.Active, "the closed menu");
    }

    /// <summary>The old name is selected, so that the first key replaces it.</summary>
    [Fact]
    public void ThePlayerTakesAnotherNameButNotAtOnceAgain()
    {
        BeginAtHome("Marisol");
        Take(HomeTop.MenuEvent);
        Until(() => Home.go_PopUpMenu.Active, "the menu"); // it stays open
        // This name is refused with a message, and the old one must stay on the screen.
        Enter("Admin");
        Answer("SystemMessage", PageEvent.Ok);
        Reach("HomeTop");
        Assert.Equal("Marisol", Home.userInfoUI.txt_UserNameText.Content);

        Enter("Coral");
        Reach("HomeTop");
        Assert.Equal(("Coral", "Coral"), (Home.userInfoUI.txt_UserNameText.Content, Player.User.name));

        // The second change is refused before the page for the name opens. That's why Enter isn't
        // used here.
        Take(HomeTop.ToChangeNameEvent);
        Until(() => TopPage == "SystemMessage", "the refusal");
        Answer("SystemMessage", PageEvent.Ok);
        Reach("HomeTop");

        // Works from the open menu and stops after sending, because a refused name and an accepted
        // one lead to different pages.
        static void Enter(string name)
        {
            Take(HomeTop.ToChangeNameEvent);
            Reach("CreateUser");
            Input.Type(name);
            Frame();
            Take(CreateUser.ChangeNameEvent);
        }
    }

    [Fact]
    public void ALentCharacterIsGivenBackOnlyAfterAQuestion()
    {
        game.BeginAtHome(static player =>
        {
            // Nell is given and chosen in one go. This must come before the loan, as she is the
            // one to whom the player returns.
            player.GiveModel(player.User.modelid = CharModelIds.Nell);
            player.Lend(CharModelIds.Barnaby);
        });
        Assert.Equal("Old Barnaby", Home.txt_CharaName.Content);
        Tap(HomeTop.CharaSelectLeftEvent);
        // Turning away from a lent character is already the attempt to give him back. No must turn
        // the ring back to him.
        Answer("SystemYesNo", PageEvent.No);
        Until(() => TopPage == "HomeTop" && Home.txt_CharaName.Content == "Old Barnaby", "the lent one again");
        // The ring's way back must not count as another turn and ask the question again.
        for (int i = 0; i < 30; i++) Frame();
        Assert.Equal("HomeTop", TopPage);

        Tap(HomeTop.CharaSelectLeftEvent);
        Answer("SystemYesNo", PageEvent.Yes);
        // After Yes the middle goes to Nell, whom he played before, and not simply to the
        // neighbour on the left.
        Until(() => Player.User.modelid == CharModelIds.Nell && Home.txt_CharaName.Content == "Nell", "the one whom he played before");
        // Barnaby's row must go as well. Rows that aren't valid are passed over, since their key
        // means nothing.
        Until(() => !Enumerable.Range(0, 20).Select(Home.GetCharModelData).Any(static row => row.isValid && row.container_key == CharModelIds.Barnaby), "his leaving");
        Assert.Equal("HomeTop", TopPage);
    }

    /// <summary>The player has lost his connection and come home, where he waits.</summary>
    [Fact]
    public void ALentCharacterGoesWithTheMatchThatEndsWithoutThePlayer()
    {
        game.BeginAtHome(static player =>
        {
            player.GiveModel(player.User.modelid = CharModelIds.Nell);
            player.Lend(CharModelIds.Barnaby);
        });
        var me = new PlayerResultInfo { userid = Player.Id, leave_time = 60 };
        // The match is settled on the server alone, as for a player who left it after 60 seconds.
        // The client isn't told.
        lock (Servers.Program.Work) game.World.Settle(new proto.IngameResult { drifter = [me], psychopath = { userid = -1 } }, me);
        // Going to any other page and back makes the home screen ask for the current state.
        Take(HomeTop.ToMissionEvent);
        Reach("MissionTop");
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        Assert.Equal("Nell", Home.txt_CharaName.Content);
    }

    [Fact]
    public void CapsulesAreShownAndBoughtBack()
    {
        game.BeginAtHome(static player => player.TryGiveCapsule(CapsuleIds.FirstAid));
        var icons = Home.capsuleListUI.capsuleIcons;
        // The picture is loaded after the page is there, so it has to be waited for. The frame is
        // checked once it has come.
        Until(() => icons[0].img_Icon.Enabled, "the picture");
        Assert.Equal([true, false, false, false], icons.Select(static icon => icon.img_Frame.Enabled));
        // Must open nothing. Otherwise the next tap would not lead to the details of the first
        // capsule.
        Tap(CapsuleListUI.ToCapsuleDetailEvent, 1); // empty

        long money = Player.User.money;
        Tap(CapsuleListUI.ToCapsuleDetailEvent, 0);
        Reach("CapsuleDetail");
        Assert.Equal("First aid", PageManager.instance.normalContext.FindPage<CapsuleDetail>().txt_CapsuleName.Content);
        Take(CapsuleDetail.SellEvent);
        Reach("HomeTop");
        Until(() => !icons[0].img_Icon.Enabled, "an empty slot");
        // The slot is empty on the server, and the money has grown by the price in the constants
        // that the client got from it.
        Assert.Equal((0, money + UserManager.instance.serverConstInfo.gacha_alt_money_item_full), (Player.User.capsuleid1, Player.User.money));
    }

    /// <summary>Behind both there is only the beach.</summary>
    [Fact]
    public void HomeOrTheListOverItIsAlwaysSeen()
    {
        BeginAtHome();
        var home = UIUtility.GetParentCanvas(Home);
        TakeAndWatch(HomeTop.ToPresentBoxEvent, "PresentBox");
        // Makes sure that the home screen really is switched off below the list. If it were always
        // drawn, the way back would prove nothing.
        Until(() => !home.Enabled, "nothing to draw below the list");
        TakeAndWatch(Page.ToBackEvent, "HomeTop");

        void TakeAndWatch(string ev, string page)
        {
            Take(ev);
            Until(() =>
            {
                var list = PageManager.instance.normalContext.FindPage<PresentBox>();
                // Runs inside the wait, so it is checked each time the wait looks and not just at
                // the end. The list is null until its page has been loaded.
                Assert.True(home.Enabled || list != null && UIUtility.GetParentCanvas(list).Enabled);
                return TopPage == page && !UISystemManager.instance.isSystemBlocking;
            }, page);
        }
    }

    /// <summary>
    /// A press that follows the closing of a notice too closely must be dropped, or Enter would
    /// start a match right away.
    /// </summary>
    [Fact]
    public void OnePressTooManyAtANoticeStartsNoMatch()
    {
        BeginAtHome();
        PageManager.instance.OpenSystemMessage("The last notice", null);
        Until(static () => TopPage == "SystemMessage", "the notice");
        LookAndPress(Key.Enter);
        Until(static () => TopPage == "HomeTop" && PageSystemManager.isStable, "home");
        // Comes as soon as the home screen is stable, and must have no effect within the next
        // second.
        Press(Key.Enter);
        for (float end = Time.Now + 1; Time.Now < end;) Frame();
        Assert.Equal("HomeTop", TopPage);
        // The same key works after that second, so the press before was dropped for its timing
        // alone.
        Press(Key.Enter);
        Reach("MultRoom");
    }

    [Fact]
    public void APlayerChoosesTheCapsuleThatComesAlong()
    {
        game.BeginAtHome(static player =>
            (player.User.capsuleid2, player.User.capsuleid3, player.User.capsuleid4) = (CapsuleIds.FirstAid, CapsuleIds.Mist, CapsuleIds.Tailwind));
        // The first slot is empty, so the mark is on the first one that holds a capsule.
        Assert.Equal([false, true, false, false], Marks());

        // The second slot is already the marked one, so the page has nothing to offer and Enter
        // merely closes it.
        Look(1);
        Assert.False(IsOffered());
        Press(Key.Enter); // keeps it
        Reach("HomeTop");
        Look(3);
        Assert.True(IsOffered());
        // Here taking is offered, but Enter still only closes the page. The order on the server
        // stays as it was.
        Press(Key.Enter);
        Reach("HomeTop");
        Assert.Equal([0, CapsuleIds.FirstAid, CapsuleIds.Mist, CapsuleIds.Tailwind], Capsules());

        Look(3);
        Take(CapsuleDetail.TakeEvent);
        Reach("HomeTop");
        // Taking swaps the chosen slot with the first: Tailwind goes from the fourth to the first,
        // and the empty place goes to the fourth.
        Assert.Equal([CapsuleIds.Tailwind, CapsuleIds.FirstAid, CapsuleIds.Mist, 0], Capsules());
        Until(() => Capsules().SequenceEqual(Home.capsuleListUI.capsuleIcons.Select(static icon => icon.capsuleId)), "the new order");
        Assert.Equal([true, false, false, false], Marks());

        // The server refuses what the player no longer has.
        Look(1);
        // The capsule vanishes while its page is open, so the client still offers what the server
        // no longer has.
        lock (Servers.Program.Work) Player.User.capsuleid2 = 0;
        Take(CapsuleDetail.TakeEvent);
        Reach("HomeTop");
        Assert.Equal([true, false, false, false], Marks());
        Assert.Equal(CapsuleIds.Tailwind, Player.User.capsuleid1);

        static void Look(int slot)
        {
            Tap(CapsuleListUI.ToCapsuleDetailEvent, slot);
            Reach("CapsuleDetail");
        }

        // Hides the method of the same name in the class and runs no frame after the release. The
        // callers' next wait does that.
        static void Press(Key key)
        {
            Input.Press(key);
            Frame();
            Input.Release(key);
        }

        static bool IsOffered() => PageManager.instance.normalContext.FindPage<CapsuleDetail>().go_Take.ActiveSelf;
        static IEnumerable<bool> Marks() => Home.capsuleListUI.nextSigns.Select(static sign => sign.ActiveSelf);
        // The four slots as the server has them, with 0 for an empty one.
        int[] Capsules() => [Player.User.capsuleid1, Player.User.capsuleid2, Player.User.capsuleid3, Player.User.capsuleid4];
    }

    [Fact]
    public void NewsOpenAfterEachStart()
    {
        BeginAtHome();
        // Two rounds show that the news aren't limited to the first start.
        for (int i = 0; i < 2; i++)
        {
            game.Start();
            Reach("TitleTop");
            Tap(TitleTop.AutoLoginEvent);
            Assert.Contains("NoticeWebView", ReachHome());
        }
    }

    [Fact]
    public void AChosenTitleIsKeptByTheBackButtonAndTheBackKey()
    {
        game.BeginAtHome(static player => player.Give(new cache.RewardCommon { type = RewardType.Title, id = TitleIds.StormRunner }, now: 0));
        // The badge says that there is a title the player hasn't looked at. It must be gone after
        // the visit.
        Assert.True(Home.userInfoUI.go_UserTitleBadge.ActiveSelf);
        Choose(TitleIds.StormRunner);
        // The choice has only been tapped so far. Leaving the page must store it, here by the key
        // and below by the button.
        PageManager.instance.normalContext.FindPage<UserTitleTop>().SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("HomeTop");
        Assert.Equal((TitleIds.StormRunner, "Storm runner", false),
            (Player.User.titleid, Home.userInfoUI.com_UserTitle.txt_UserTitleText.Content, Home.userInfoUI.go_UserTitleBadge.ActiveSelf));

        Choose(UserTitleTop.REMOVE_USER_TITLE_ID);
        Take(Page.ToBackEvent);
        Reach("HomeTop");
        // The entry for removal is stored as 0, which is also the id under which "No title" is
        // marked.
        Assert.Equal(0, Player.User.titleid);
        Take(HomeTop.ToUserTitleEvent);
        Reach("UserTitleTop");
        Assert.True(PageManager.instance.normalContext.FindPage<UserTitleTop>().IsSelect(0)); // "No title" is marked

        static void Choose(int title)
        {
            Take(HomeTop.ToUserTitleEvent);
            Reach("UserTitleTop");
            Tap(UserTitleTop.SetTitleEvent, title);
        }
    }

    /// <summary>A video gives its reward once, and only when it was seen to its end. However it ends, the next one works.</summary>
    [Theory]
    [InlineData(AdSupply.Videos, true, 0), InlineData(AdSupply.Broken, false, 0), InlineData(AdSupply.Nothing, false, 0), InlineData(AdSupply.Videos, false, 300)]
    public void VideosGiveTheirRewardOnce(AdSupply supply, bool isSkipped, int reward)
    {
        BeginAtHome();
        Ads.Supply = supply;
        long money = Player.User.money;
        Tap(AdCallPage.ShowAdsEvent, 0);
        // The second tap comes while the first video is still on its way. It must not lead to a
        // second reward.
        Tap(AdCallPage.ShowAdsEvent, 0);
        if (isSkipped) LookAndPress(Key.Escape);
        // Skipped, broken and missing videos all end at home without money. Then a working one is
        // started, so that every case goes on to the reward below.
        if (reward == 0)
        {
            Until(() => !Home.isShowingAd && PageSystemManager.isStable, "the end of the video");
            Assert.Equal(("HomeTop", money), (TopPage, Player.User.money));
            Ads.Supply = AdSupply.Videos;
            Tap(AdCallPage.ShowAdsEvent, 0);
        }
        Until(() => TopPage == "SystemEffectMessage", "the reward");
        Answer("SystemEffectMessage", PageEvent.Ok);
        Until(() => !Home.isShowingAd && PageSystemManager.isStable, "the end of the video");
        // All four cases end with exactly one reward of 300, whatever came before it.
        Assert.Equal(money + 300, Player.User.money);
        // Once the reward is taken, the video is no longer offered and the place for the banner is
        // shown.
        Assert.Equal((false, true), (Home.IsShowAds(AdsRewardType.HomeBonus), Home.go_BannerPosition.Active));
    }

    /// <summary>
    /// Runs as many frames as make a second before the key. A press right after a page has changed
    /// may be dropped.
    /// </summary>
    private static void LookAndPress(Key key)
    {
        for (int i = 0; i < Runtime.FramesPerSecond; i++) Frame();
        Press(key);
    }

    /// <summary>
    /// The key stays down for a frame so that it is noticed, and another frame lets the release
    /// through.
    /// </summary>
    private static void Press(Key key)
    {
        Input.Press(key);
        Frame();
        Input.Release(key);
        Frame();
    }

    [Fact]
    public void LoginBonusesFollowEachOther()
    {
        BeginAtHome();
        var answer = new InHomeReceiveData
        {
            login_bonus =
            [
                Bonus("Empty", 0, 1, 1, ""),
                Bonus("Second week", 14, 9, 16, "2026/12/31 23:59:59"),
                Bonus("Short", 4, 1, 1, "1970/01/01 00:00:00"),
            ],
        };
        var ev = PageEvent.Get();
        ev.objects.Add(answer);
        // Opens the page with a made-up answer, so the dates and days don't depend on the server's
        // calendar.
        PageManager.instance.normalContext.Change("HomeLoginBonus", ev);
        Reach("HomeLoginBonus");
        var page = PageManager.instance.normalContext.FindPage<HomeLoginBonus>();
        // The bonus without days is passed over, and the second is shown at once. Its end is cut
        // to the minute.
        Assert.Equal(("Second week", "2026/12/31 23:59", 550f), (page.txt_BonusTitle.Content, page.txt_TimeLimit.Content, page.bg_panel.SizeDelta.Y));
        var days = Days();
        // Today is day 9 of this bonus and the player's 16th login, so labels are seven ahead: the
        // second week, days 8 to 14, reads 15 to 21.
        Assert.Equal(["Day 15", "Day 16", "Day 17", "Day 18", "Day 19", "Day 20", "Day 21"], days.Select(static day => day.txt_Day.Content));
        // Days 8 and 9 have been reached, so two are ticked and the second has the frame for
        // today.
        Assert.Equal([true, true, false, false, false, false, false], days.Select(static day => day.go_CheckMark.ActiveSelf));
        Assert.Equal(1, Array.FindIndex(days, static day => day.img_TodayFrame.Enabled));
        Assert.Equal("x8", days[0].txt_Num.Content); // the eighth day in all
        Assert.All(days, static day => Assert.True(day.img_ItemIcon.Enabled));

        // Back leads to the next bonus as long as there is one, and home only after the last.
        Take(Page.ToBackEvent);
        Until(() => page.txt_BonusTitle.Content == "Short", "the next bonus");
        Frame();
        // Four days need a lower panel than a full week, and an end at the start of 1970 means
        // that no limit is shown.
        Assert.Equal((4, 300f, false), (Days().Length, page.bg_panel.SizeDelta.Y, page.go_TimeLimit.ActiveSelf));
        // The page works on this same object, so the change reaches it without opening it again.
        // Index 3 is day 4, the number sent with the tap.
        answer.login_bonus[2].rewards[3].rewards = [new() { type = RewardType.CharModel, id = CharModelIds.Juno, num = 1 }];
        Tap(HomeLoginBonus.ShowRewardEvent, 4);
        Reach("SystemMessage");
        Assert.Equal("Juno", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("HomeLoginBonus");
        Take(Page.ToBackEvent);
        Reach("HomeTop");

        LoginBonusReward[] Days()
        {
            var found = new System.Collections.Generic.List<LoginBonusReward>();
            page.Owner.GetAllInChildren(found);
            return [.. found];
        }

        // Each day brings as much money as its number, so the amount on the screen tells which day
        // is shown.
        static LoginBonusInfo Bonus(string name, int days, int today, int total, string end) => new()
        {
            name = name, login_day = today, total_login_day = total, end_time = end,
            rewards = [.. Enumerable.Range(1, days).Select(static day => new LoginBonusRewardInfo { day = day, rewards = [new() { type = RewardType.Money, num = day }] })],
        };
    }

    /// <summary>The island behind the beach, which only its own screen looks at.</summary>
    [Fact]
    public void TheIslandShowsWhatHasBeenBuilt()
    {
        game.BeginAtHome(static player => player.Renovations.Find(static mission => mission.renovationid == 1).state = RenovationMissionState.RewardReceived);
        var island = MyIsland.instance;
        Until(() => !island.isDirection, "the island");
        // Only the first place has been built. The order is that of the placement points, and
        // index 1 is where the well belongs.
        Assert.Equal(["campfire_1", "trees_2", "trees_3", "trees_1", "trees_2", "trees_3"], Shown());

        var render = RenderManager.instance;
        // Taken before the building starts, as the camera must come back to exactly this position.
        var home = render.mainCameraTransform.Position;
        island.StartBuild(AreaItem.Well);
        island.Setup();
        Assert.True(island.isDirection);
        // The camera has to be seen leaving first. Otherwise its position at the end would also
        // fit if it had never moved.
        Until(() => render.mainCameraTransform.Position != home, "the flight to the building site");
        Until(() => !island.isDirection, "the building site");
        Assert.Equal(("site", home), (Shown()[1], render.mainCameraTransform.Position));

        // Names the first child of each place, without the suffix that a copy gets when it is
        // instantiated.
        string[] Shown() => [.. island.placementPoints.Select(static area => area.Child(0).Name.Replace("(Clone)", ""))];
    }
}
