/*
 * Follows presents from the server's record of a player to the rows of the present box, and checks
 * how they are named, sorted, received, refused and kept in the history. The instance method Open
 * fills the record first and opens the page afterwards, so that the client fetches a list that is
 * complete. The tests then press buttons by page events and compare Names, which reads the rows
 * off the screen, with Player, which is the server's side. Player needs the id of the user, so
 * BeginAtHome has to come before it. The receipts are tested without the box, on pages built by
 * hand.
 */
using cache;
using Servers.Players;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The present box, from what the servers put into it to the history.</summary>
public sealed class PresentTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static PresentBox Page => PageManager.instance.normalContext.FindPage<PresentBox>();
    private Player Player => game.World.Players[UserManager.instance.userId];

    private static string[] Names()
    {
        var rows = new System.Collections.Generic.List<PresentBoxElement>();
        Page.dynamicElements.Owner.GetAllInChildren(rows);
        // The list keeps spare rows beyond the right edge of the screen. They would otherwise be
        // read as presents.
        rows.RemoveAll(static row => row.Transform.LocalPosition.X > Screen.Width); // not in use
        // The order among the children says nothing about the order on the screen, so the rows are
        // sorted by height, topmost first. A title is shown in a field of its own, everything else
        // in itemName.
        return [.. rows.OrderByDescending(static row => row.Transform.Position.Y).Select(static row =>
            row.userTitleRoot.ActiveSelf ? row.userTitle.txt_UserTitleText.Content : row.itemName.Content)];
    }

    /// <summary>Opens a box that holds only these.</summary>
    private void Open(params (RewardCommon Reward, int DaysAgo, int DaysLeft)[] presents)
    {
        BeginAtHome();
        // The record is cleared and filled under the servers' lock, so that no request handled
        // under it meets a half-filled list.
        lock (global::Servers.Program.Work)
        {
            var now = game.World.Now;
            // With all flags set, no tutorial comes between home and the box.
            Player.User.tutorial_flg = uint.MaxValue;
            Player.Presents.Clear();
            foreach (var (reward, ago, left) in presents)
            {
                // Zero days left means no limit at all, stored as 0. Otherwise the limit lies five
                // minutes short of full days: 2 gives one day, 23 hours and 55 minutes. The ids
                // rise in the order of the arguments, and now is read once, so equal DaysAgo give
                // the same second.
                Player.Presents.Add(new()
                {
                    presentid = ++Player.LastPresentId, reward = reward, comment = "Here you are",
                    get_tm = global::Servers.World.Unix(now.AddDays(-ago)), limit_tm = left == 0 ? 0 : global::Servers.World.Unix(now.AddDays(left).AddMinutes(-5)),
                });
            }
        }
        Take(HomeTop.ToPresentBoxEvent);
        Reach("PresentBox");
    }

    private static void SortBy(PresentBoxSort.SortContent content)
    {
        // Sets only what is sorted by. The direction stays as it was.
        Take(PresentBox.ToSortEvent);
        Reach("PresentBoxSort");
        Tap(PresentBoxSort.SortContentEvent, (int)content);
        Take(PageEvent.Ok);
        Reach("PresentBox");
    }

    [Fact]
    public void PresentsAreReceivedOnceAndThenInTheHistory()
    {
        Open((Money(100), 3, 2), (new() { type = RewardType.Title, id = TitleIds.StormRunner, num = 1 }, 2, 9),
            (new() { type = RewardType.CharModel, id = CharModelIds.Tobb, num = 1 }, 1, 1), (Money(300), 0, 0));
        // Three presents have a limit and fill the first tab, newest first: they came 1, 2 and 3
        // days ago. The 300 coins have none and are counted by the second badge.
        Assert.Equal(["Tobb joins you", "Storm runner", "Coins x 100"], Names());
        Assert.Equal(("3", "1"), (Page.badges[0].num.Content, Page.badges[1].num.Content));

        // By what runs out first
        Take(PresentBox.ToSortEvent);
        Reach("PresentBoxSort");
        Tap(PresentBoxSort.SortContentEvent, 0);
        Tap(PresentBoxSort.SortTypeEvent, 0);
        Take(PageEvent.Ok);
        Reach("PresentBox");
        Assert.Equal(["Tobb joins you", "Coins x 100", "Storm runner"], Names());

        int money = Player.User.money;
        // The index is the place in the list as it is sorted now, so 0 is Tobb, who has one day
        // left.
        Take(PresentBox.GetEvent, 0);
        Confirm();
        Assert.True(UserManager.instance.IsUnlockModel(CharModelIds.Tobb));
        Take(PresentBox.GetAllEvent);
        Confirm();
        // Receiving all means all of this tab: 100 coins have come, while the 300 of the other tab
        // are still waiting.
        Assert.Equal((money + 100, 1f, 1f), (Player.User.money, Page.getAllGroup.Alpha, Page.nothingTextCanvesGroup.Alpha));
        Take(PresentBox.TabEvent, 1);
        Take(PresentBox.GetAllEvent);
        Confirm();
        Assert.Equal(money + 400, Player.User.money);
        Take(PresentBox.TabEvent, 2);
        Assert.Equal(4, Names().Length);
        Assert.False(Page.getAllGroup.Owner.Active);

        // The history has only one date, which the window names in place of the choice.
        Take(PresentBox.ToSortEvent);
        Reach("PresentBoxSort");
        var sort = PageManager.instance.normalContext.FindPage<PresentBoxSort>();
        Assert.Equal((false, true), (sort.sortContentGroupGo.Active, sort.historySortContentGroupGo.Active));
        Take(PageEvent.Ok);
        Reach("PresentBox");
        Page.SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("HomeTop");
        Assert.False(PageManager.instance.normalContext.FindPage<HomeTop>().presentBadge.root.ActiveSelf);

        static void Confirm()
        {
            Reach("PresentRewardConfirm");
            Take(PageEvent.Ok);
            Reach("PresentBox");
        }
    }

    /// <summary>A player who was away when the match ended reads there how.</summary>
    [Fact]
    public void WhatAMatchHasBroughtWaitsForWhoHasNotSeenItsResult()
    {
        Open();
        var (money, exp) = (Player.User.money, Player.User.exp);
        var me = new proto.PlayerResultInfo { userid = Player.Id, leave_time = 60, score = 40, money = 4 };
        lock (global::Servers.Program.Work)
            game.World.Settle(new proto.IngameResult { drifter = [me, new() { userid = -1, is_escape = 1 }], psychopath = { userid = -2 } }, me);
        // The page holds the list it was opened with. Going home and coming back makes it fetch
        // what the match has added.
        Page.SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("HomeTop");
        Take(HomeTop.ToPresentBoxEvent);
        Reach("PresentBox");
        Take(PresentBox.TabEvent, 1);
        Assert.Equal(["Coins x 24"], Names());
        Assert.Equal("Match lost: 1 of 2 escaped. +40 experience", Page.Owner.GetInChildren<PresentBoxElement>().description.Content);
        // Experience is credited at once, but the coins only when the present is received. That is
        // why money is still the old sum here and 24 higher at the end.
        Assert.Equal((money, exp + 40), (Player.User.money, Player.User.exp));
        Take(PresentBox.GetAllEvent);
        Reach("PresentRewardConfirm");
        Assert.Equal(money + 24, Player.User.money);
    }

    [Fact]
    public void WhatFindsNoRoomStaysInTheBox()
    {
        Open([.. Enumerable.Repeat((new RewardCommon { type = RewardType.Capsule, id = CapsuleIds.Tailwind, num = 1 }, 1, 0), 5)]);
        Assert.Equal(PresentBox.Tab.LessTimeLimitation, Page.currentTab); // not the empty first one
        Take(PresentBox.GetAllEvent);
        Reach("PresentRewardConfirm");
        Assert.NotEqual("", PageManager.instance.normalContext.FindPage<CommonRewardConfirm>().txt_Message.Content);
        Take(PageEvent.Ok);
        Reach("PresentBox");
        // Four of the five capsules have found room. The fifth is refused again when asked for
        // alone, and must then still be there on the client and on the server.
        Assert.Single(Names());
        Take(PresentBox.GetEvent, 0);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("PresentBox");
        Assert.Equal(("1", 1), (Page.badges[1].num.Content, Player.Presents.Count));
    }

    [Fact]
    public void PresentsOfTheSameSecondKeepTheirOrder()
    {
        Open([.. Enumerable.Range(1, 30).Select(static num => (Money(num), 1, 1 + num % 5))]);
        SortBy(PresentBoxSort.SortContent.ReceiveLimit);
        // Days left are 1 + num % 5, so 29, 24 and 19 are among those with the most, 5. Within the
        // same limit the later id comes first. By date all thirty are equal, and the ids alone
        // decide: 30, 29, 28.
        Assert.Equal(["Coins x 29", "Coins x 24", "Coins x 19"], Names()[..3]);
        SortBy(PresentBoxSort.SortContent.GetDate);
        Assert.Equal(["Coins x 30", "Coins x 29", "Coins x 28"], Names()[..3]);
        Take(PresentBox.GetEvent, 0);
        Reach("PresentRewardConfirm");
        Take(PageEvent.Ok);
        Reach("PresentBox");
        // Receiving the first present refreshes the list, which must keep the chosen order.
        Assert.Equal(["Coins x 29", "Coins x 28", "Coins x 27"], Names()[..3]);
    }

    [Fact]
    public void PresentsWithoutALimitStayInTheOrderOfTheirArrival()
    {
        // The 9 coins have a limit, so the first tab isn't empty and the sorting is chosen there.
        // It must hold for the second tab too, where all limits are equal and the latest arrival
        // leads.
        Open((Money(9), 3, 2), (Money(1), 3, 0), (Money(2), 2, 0), (Money(3), 1, 0));
        SortBy(PresentBoxSort.SortContent.ReceiveLimit);
        Take(PresentBox.TabEvent, 1);
        Assert.Equal(["Coins x 3", "Coins x 2", "Coins x 1"], Names());
    }

    [Fact]
    public void ATabHasRoomForTheNumberOfManyPresents()
    {
        Open([.. Enumerable.Repeat((Money(1), 1, 0), 100)]);
        var badge = Page.badges[1];
        Assert.Equal("100", badge.num.Content);
        // The lower bound of 1 keeps a text without any width from passing as one that fits.
        Assert.InRange(badge.num.PreferredWidth, 1, badge.root.Get<UITransform>().Rect.Width);
    }

    [Fact]
    public void WhatHasRunOutCantBeReceived()
    {
        Open((Money(100), 3, 1));
        // Only the client's copy runs out; on the server the present has almost a day left. The
        // value must not be 0, which would mean no limit.
        PresentList.instance.withLimitationPresents[0].limit_tm = 1;
        Page.dynamicElements.RefreshAllInstance();
        var row = Page.Owner.GetInChildren<PresentBoxElement>();
        Assert.Equal(("0 min", false, true), (row.receiveLimit.Content, row.getButton.IsInteractable(), row.getButtonBlocker.Enabled));
        Take(PresentBox.GetAllEvent);
        Answer("SystemMessage", PageEvent.Ok);
        // After the message the list is fetched again with the server's limit, which frees the
        // button. The present itself has not been touched.
        Until(() => row.getButton.IsInteractable(), "the list anew");
        Assert.Single(Player.Presents);
    }

    [Fact]
    public void ARefusalBlocksNothing()
    {
        BeginAtHome();
        // The function is asked with the name of a method: Refuse turns the call down, null lets
        // it pass. So only calls about presents fail, and the way to the page stays open.
        game.Faults.Spoil = static method => method.Contains("Present") ? Refuse : null;
        Take(HomeTop.ToPresentBoxEvent);
        Reach("PresentBox");
        Assert.Equal((0, 1f), (Names().Length, Page.nothingTextCanvesGroup.Alpha));
        game.Faults.Spoil = null;
        // The tabs and the back key must still answer after the refusal, or the player would be
        // caught on this page.
        Take(PresentBox.TabEvent, 1);
        Take(PresentBox.TabEvent, 0);
        Page.SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("HomeTop");
    }

    private static RewardCommon Money(int num) => new() { type = RewardType.Money, num = num };

    [Fact]
    public void ReceiptsNameAllThatHasCome()
    {
        BeginAtHome();
        var presents = new SceneObject("Receipt", new UITransform()).Add<PresentReceipt>();
        presents.text = presents.Add<TextEx>();
        Open(presents, 0, new proto.GetPresentReceiveData
        {
            not_get = 1,
            results = [new() { type = PresentBoxReceiveRewardType.Money, num = 300 }, new() { type = PresentBoxReceiveRewardType.Title, reward_type_id = TitleIds.StormRunner }],
        });
        // The first line stands for what was not received. The title comes without a number and is
        // still counted as 1.
        Assert.Equal($"MESSAGE_NOT_GET\n{Named(PresentBoxReceiveRewardType.Money)} 300\n{Named(PresentBoxReceiveRewardType.Title)} 1", presents.text.Content);

        MissionList.Create();
        MissionList.instance.AddRecvReward(RewardType.Money, 0, 20, 0, 0, 0);
        var missions = new SceneObject("Receipt", new UITransform()).Add<MissionReceipt>();
        missions.text = missions.Add<TextEx>();
        Open(missions, 0);
        Assert.Equal(GameUtility.GetRewardName(RewardType.Money, 0, 20) + "\n", missions.text.Content);
        // The id -1 marks the missions as expired, which adds a line after the rewards.
        Open(missions, -1);
        Assert.EndsWith("\n\nMissionExpired", missions.text.Content);

        static string Named(PresentBoxReceiveRewardType type) => StringContainer.GetText("PresentBoxReceiveItemName", (int)type);

        static void Open(Page page, int id, params object[] objects)
        {
            // Does by hand what opening a page would do: the id and the data travel in the event,
            // and OnInitialize builds the text from them.
            var ev = PageEvent.Get(null, "Open", id);
            foreach (object one in objects) ev.objects.Add(one);
            page.OnInitialize(ev);
        }
    }

    // Their texts come with a layout, which shows the key here.
    private sealed class PresentReceipt : PresentReceiveConfirm
    {
        /// <summary>
        /// Joins the first two arguments, so that the test can see which name and number the page
        /// has handed over.
        /// </summary>
        public override string GetString(string key, string first = null, string second = null, string third = null) => first is null ? key : $"{first} {second}";
    }

    private sealed class MissionReceipt : MissionRewardConfirm
    {
        public override string GetString(string key, string first = null, string second = null, string third = null) => first ?? key;
    }
}
