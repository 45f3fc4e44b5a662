/*
 * Settles matches directly in the server's world and reads the progress and rewards off the
 * client's mission page. A test begins at the home screen, prepares the missions through Play or
 * by setting their state, and then calls Open to see them in the list. Rows returns that list from
 * top to bottom, and Confirm checks a reward and comes back to the page. Where a deadline matters,
 * the server's clock is put one day ahead while the page is already open.
 */
using proto;
using Servers.Players;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The missions, from a match that feeds them to the rewards in the player's hands.</summary>
public sealed class MissionTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static MissionTop Page => PageManager.instance.normalContext.FindPage<MissionTop>();
    private Player Player => game.World.Players[UserManager.instance.userId];

    /// <summary>
    /// Y grows upwards, so the descending order puts the top row at index 0 and the bottom row at
    /// ^1. The result is a snapshot: after a reward the rows move, and it has to be fetched again.
    /// </summary>
    private static System.Collections.Generic.List<MissionElement> Rows()
    {
        var rows = new System.Collections.Generic.List<MissionElement>();
        Page.dynamicElements.Owner.GetAllInChildren(rows);
        rows.RemoveAll(static row => row.Transform.LocalPosition.X > Screen.Width); // not in use
        rows.Sort(static (a, b) => b.Transform.Position.Y.CompareTo(a.Transform.Position.Y));
        return rows;
    }

    /// <summary>The player has escaped from an island once, and had his first draw.</summary>
    private void Play()
    {
        Player.User.tutorial_flg |= (uint)UserTutorialTypeMask.Gacha;
        // The same entry goes to Settle twice, as one of the drifters and as the player whose
        // missions are to count. The ids -1 and -2 keep the others apart from him.
        var me = new PlayerResultInfo { userid = UserManager.instance.userId, is_escape = 1, score = 10 };
        lock (global::Servers.Program.Work)
            game.World.Settle(new proto.IngameResult { drifter = [me, new() { userid = -1 }], psychopath = { userid = -2 } }, me);
    }

    /// <summary>The home screen's answers still come in for a moment and fill the list again, under a finger that is pressing.</summary>
    private static void Open()
    {
        Take(HomeTop.ToMissionEvent);
        Reach("MissionTop");
        for (int i = 0; i < 30; i++) Frame();
    }

    /// <summary>
    /// The names are joined into one text, so a reward too many fails just like a wrong one. It
    /// ends on the mission page, where the next reward can be taken.
    /// </summary>
    private static void Confirm(string text)
    {
        Reach("MissionRewardConfirm");
        var rows = new System.Collections.Generic.List<RewardListIconItem>();
        PageManager.instance.normalContext.FindPage<CommonRewardConfirm>().Owner.GetAllInChildren(rows);
        Assert.Equal(text, string.Join(", ", rows.Select(static row => row.txt_ItemName.Content)));
        Take(PageEvent.Ok);
        Reach("MissionTop");
    }

    /// <summary>Each mission is named as often as the match counts. All others are for playing at all.</summary>
    [Fact]
    public void AMatchCountsForTheMissionsOfTheRole()
    {
        BeginAtHome();
        // The player beats the psychopath but doesn't escape, and none of the missions looked at
        // here counts.
        Assert.Equal([], Counted(isPsychopath: false, escaped: 0, beatenBy: 1));
        Assert.Equal([10201, 20201, 30201, 30202], Counted(isPsychopath: false, escaped: 1, beatenBy: 0));
        // 20501 counts although drifter 2, and not the player, has beaten the psychopath.
        Assert.Equal([10201, 20201, 20501, 30201, 30202], Counted(isPsychopath: false, escaped: 1, beatenBy: 2));
        Assert.Equal([10201, 20201, 20501, 30201, 30202, 30601], Counted(isPsychopath: false, escaped: 4, beatenBy: 1));
        // One of the four drifters has escaped, so 20701 counts the other three. With nobody
        // escaped it counts four and 30801 joins it, even though the psychopath was beaten.
        Assert.Equal([20701, 20701, 20701], Counted(isPsychopath: true, escaped: 1, beatenBy: 0));
        Assert.Equal([20701, 20701, 20701, 20701, 30801], Counted(isPsychopath: true, escaped: 0, beatenBy: 2));

        IEnumerable<int> Counted(bool isPsychopath, int escaped, int beatenBy) // by which drifter: 1 is the player
        {
            // Without this reset the counts of the previous match would be added to those of the
            // next, and finished missions might not count again.
            foreach (var mission in Player.Missions) (mission.state, mission.progress_count1) = (MissionState.Receive, 0);
            // Drifters 1 up to escaped get away. Nobody has the number 0, so beatenBy 0 means that
            // the psychopath was not beaten.
            PlayerResultInfo[] drifters = [.. Enumerable.Range(1, 4).Select(i =>
                new PlayerResultInfo { is_escape = (sbyte)(i <= escaped ? 1 : 0), is_kill_psychopath = (sbyte)(i == beatenBy ? 1 : 0) })];
            var psychopath = new PlayerResultInfo();
            // This is the same object that the result holds, so the userid set on it also marks
            // the player's entry there.
            var me = isPsychopath ? psychopath : drifters[0];
            me.userid = UserManager.instance.userId;
            lock (global::Servers.Program.Work) game.World.Settle(new proto.IngameResult { drifter = drifters, psychopath = psychopath }, me);
            // Leaves out the missions that count for playing at all and repeats each other id by
            // its count, so a count of 3 gives the id three times. The query runs only when
            // Assert.Equal goes through it, which is before the next call resets the counts.
            return Player.Missions.Where(static mission => mission.missionid is not (10101 or 10102 or 20101 or (>= 30100 and <= 30102)))
                .SelectMany(static mission => Enumerable.Repeat((int)mission.missionid, (int)mission.progress_count1)).Order();
        }
    }

    [Fact]
    public void AMatchFeedsMissionsAndTheirRewardsAreGivenOnce()
    {
        BeginAtHome();
        Play();
        int money = UserManager.instance.userInfo.money;
        Open();
        var rows = Rows();
        // What can be collected comes first, then the video.
        Assert.Equal(["Play a match", "Escape from an island", "Watch a short film", "Complete all daily missions"], rows.Take(4).Select(static row => row.itemName.Content));
        Assert.Equal([("1", "1"), ("1", "3")], rows.Where(static row => row.itemName.Content.StartsWith("Play"))
            .Select(static row => (row.progressNow.Content, row.progressMax.Content)));
        // Two buttons can be pressed, and the badge has to show the same number.
        Assert.Equal([true, true, false, false], rows.Take(4).Select(static row => row.getButton.IsInteractable()));
        Assert.EndsWith("left", rows[0].limitTime.Content);
        Assert.Equal(("2", false), (Page.badges[0].num.Content, Page.badges[1].root.ActiveSelf));

        // The index is that of the row, so this collects "Play a match". The escape then moves up
        // to the top and is left for the button that collects everything.
        Take(MissionTop.GetEvent, 0);
        Confirm("Coins x 200");
        Assert.Equal(money + 200, UserManager.instance.userInfo.money);
        Assert.Equal("Escape from an island", Rows()[0].itemName.Content);
        Take(MissionTop.GetAllEvent);
        Confirm("Coins x 200");
        Assert.Equal((money + 400, 1f, false), (UserManager.instance.userInfo.money, Page.getAllGroup.Alpha, Page.badges[0].root.ActiveSelf));

        // Nothing is left to ask for.
        Tap(MissionTop.GetAllEvent);
        for (int i = 0; i < 10; i++) Frame();
        Assert.Equal("MissionTop", TopPage);
        Page.SendEvent(PageManager.BACK_KEY_EVENT);
        Reach("HomeTop");
        Assert.False(PageManager.instance.normalContext.FindPage<HomeTop>().missionBadge.root.ActiveSelf);
    }

    [Fact]
    public void ACapsuleWithoutASlotWaitsAmongThePresents()
    {
        game.BeginAtHome(static player =>
        {
            player.User.tutorial_flg = uint.MaxValue;
            // The call in the condition does the work: it gives capsules until one is refused, and
            // then no slot is free for the reward.
            while (player.TryGiveCapsule(CapsuleIds.Coral)) { }
            player.Missions.Find(static mission => RewardFixIds.WeeklyLarge == MissionContainer.instance.Get(mission.missionid).reward_id).state = MissionState.Clear;
        });
        Open();
        Take(MissionTop.GetAllEvent);
        Reach("MissionRewardConfirm");
        Assert.Contains(Player.Presents, static present => present.reward.type == RewardType.Capsule);
    }

    [Fact]
    public void AVideoClearsItsOwnMission()
    {
        BeginAtHome();
        Open();
        Take(AdCallPage.ShowAdsEvent);
        // A video that is broken off must not clear the mission. The second one runs to its end,
        // and only then does the badge appear.
        Ads.Skip();
        Until(() => !Page.isShowingAd && PageSystemManager.isStable, "the end of the video");
        Assert.Equal(0, MissionList.instance.GetClearedMissionCount(MissionTop.Tab.Daily));
        Take(AdCallPage.ShowAdsEvent);
        Until(() => Page.badges[0].root.ActiveSelf, "the reward");
        Take(MissionTop.GetEvent, 0);
        Confirm("Coins x 300");

        // A second one has a button of its own.
        var buttons = new[] { new SceneObject("One").Add<ButtonEx>(), new SceneObject("Two").Add<ButtonEx>() };
        // The buttons are numbered in the order in which they are set: mission 10002 gets 0 and
        // 10101 gets 1.
        Page.SetAdMission(10002, buttons[0]);
        Page.SetAdMission(10101, buttons[1]);
        Assert.Equal([0, 1], buttons.Select(static button => button.clickEventID));
    }

    /// <summary>At midnight the missions of the day start again. Rewards that were not collected are lost.</summary>
    [Fact]
    public void WhoComesTooLateIsTold()
    {
        BeginAtHome();
        Play();
        Open();
        // Worked out once, outside the lambda, so the server's time then stands still one day
        // ahead. The open page still offers yesterday's reward, and asking for it brings a message
        // instead of money.
        var tomorrow = game.World.Now.AddDays(1);
        game.World.Clock = () => tomorrow;
        int money = UserManager.instance.userInfo.money;
        Take(MissionTop.GetEvent, 0);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("MissionTop");
        Assert.Equal((money, false, "0"), (UserManager.instance.userInfo.money, Page.badges[0].root.ActiveSelf, Rows()[^1].progressNow.Content));
        Assert.DoesNotContain("2 d", Rows()[0].limitTime.Content);
    }

    [Fact]
    public void OfSeveralRewardsThoseInTimeAreGiven()
    {
        const int ofTheDay = 10101, ofAlways = 30101;
        game.BeginAtHome(static player =>
        {
            // Both missions are cleared today, but only 30101 outlives the change of day. So the
            // confirmation has a reward to show and also has to say that something has ended.
            foreach (var mission in player.Missions.FindAll(static mission => mission.missionid is ofTheDay or ofAlways))
                (mission.state, mission.progress_count1) = (MissionState.Clear, 10);
        });
        Open();
        var tomorrow = game.World.Now.AddDays(1);
        game.World.Clock = () => tomorrow;
        Take(MissionTop.GetAllEvent);
        Reach("MissionRewardConfirm");
        var message = PageManager.instance.normalContext.FindPage<CommonRewardConfirm>().txt_Message;
        Assert.Contains("have ended", message.Content);
        // The lower limit rules out a text without height, the upper one a text that is too tall
        // for its box.
        Assert.InRange(message.PreferredHeight, 1, message.UITransform.Rect.Height);
    }

    /// <summary>
    /// The first case gives no capsule and expects no text, which shows that the hint doesn't
    /// appear with every reward.
    /// </summary>
    [Theory]
    [InlineData(10101, "")]
    [InlineData(20001, "While all your slots are full, capsules go to your presents.")]
    public void WhoGetsACapsuleReadsWhereItMayGo(int id, string text)
    {
        game.BeginAtHome(player =>
        {
            foreach (var mission in player.Missions.FindAll(mission => mission.missionid == id))
                (mission.state, mission.progress_count1) = (MissionState.Clear, 10);
        });
        Open();
        Take(MissionTop.GetAllEvent);
        Reach("MissionRewardConfirm");
        Assert.Equal(text, PageManager.instance.normalContext.FindPage<CommonRewardConfirm>().txt_Message.Content);
    }

    /// <summary>The page opens without the servers' time, and a refused reward leads back.</summary>
    [Fact]
    public void ARefusalBlocksNothing()
    {
        BeginAtHome();
        Play();
        // Set only after the start and the match, so both go through undisturbed. Calls whose name
        // starts with "Mission" are refused, and null lets the others pass.
        game.Faults.Spoil = static method => method.StartsWith("Mission") ? Refuse : null;
        Open();
        // Without an answer the row shows the end as a date at midnight, where it otherwise shows
        // the time left.
        Assert.Matches(@"^\d{4}/\d\d/\d\d 00:00$", Rows()[0].limitTime.Content);
        Take(MissionTop.GetAllEvent);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("HomeTop");
    }
}
