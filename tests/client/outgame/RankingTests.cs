/*
 * Follows the weekly ranking over two weeks: points from a match give a place, the place is
 * rewarded at the first login of the next week, and the list then shows it as last week's. Score
 * settles a match directly on the server, Open goes from home to the page, and Names reads the
 * rows off the screen. The tests set the server's clock before BeginAtHome, so that everything
 * falls into a known week. The second test keeps that clock and moves the player to another time
 * zone.
 */
using proto;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The weekly ranking, from the points of a match to the reward for the week.</summary>
public sealed class RankingTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static RankingTop Page => PageManager.instance.normalContext.FindPage<RankingTop>();

    [Fact]
    public void APlaceOfThisWeekIsRewardedInTheNext()
    {
        var now = new DateTime(2026, 3, 4, 12, 0, 0); // a Wednesday
        // The function reads the variable anew at each call, so changing now further down moves
        // the server on as well.
        game.World.Clock = () => now;
        BeginAtHome();
        Open();
        Assert.Equal((true, false), (Page.go_NotEntry.ActiveSelf, Page.go_SelfDataRoot.ActiveSelf));
        Assert.DoesNotContain("Marisol", Names());
        Assert.False(Page.btn_LastButton.Owner.ActiveSelf);
        Take(Game.Page.ToBackEvent);
        Reach("HomeTop");

        Score(1_000_000);
        Open();
        Assert.Equal(("Marisol", "1000000"), (Names()[0], Page.txt_SelfPointValue.Content));
        // Single also makes sure that exactly one of the rating texts is shown.
        Assert.Equal(("1", "A"), (Page.txt_SelfRankValue.Content, Page.txt_SelfRatingValue.Single(static text => text.Owner.Active).Content));
        Take(RankingTop.ToRankingRewardEvent);
        Reach("RankingRewardConfirm");
        var classes = PageManager.instance.normalContext.FindPage<RankingRewardConfirm>().rewardUI;
        Assert.Equal(["Prize A", "Prize B", "Prize C"], classes.Select(static row => row.rank.Content));
        // Kept until the next week, when the reward that arrives must be the one promised here.
        string promised = classes[0].reward.txt_Amount.Content;
        Assert.Matches(@"^x\d+$", promised);

        now = now.AddDays(7);
        // The game starts again because the reward is announced after a login, behind the login
        // bonus.
        game.Start();
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        Reach("HomeLoginBonus");
        Take(Game.Page.ToBackEvent);
        Reach("RecvRankingReward");
        var received = PageManager.instance.normalContext.FindPage<RecvRankingReward>();
        Assert.Equal(("You have won prize A", promised), (received.rank.Content, received.reward.txt_Amount.Content));
        Take(Game.Page.ToBackEvent);
        ReachHome();
        Open();
        Assert.DoesNotContain("Marisol", Names());
        Take(RankingTop.LastEvent);
        Assert.Equal(("Last week", "Marisol"), (Page.txt_Title.Content, Names()[0]));
    }

    [Fact]
    public void AFriendReadsWhenTheWeekEndsWhereHeIs()
    {
        GameWorld.MoveTo("Pacific/Kiritimati");
        game.World.Clock = static () => new DateTime(2026, 12, 31, 12, 0, 0);
        BeginAtHome();
        Open();
        Assert.Equal(("Updated 31 Dec, 12:00", "End: 4 Jan, 00:00"), (Page.txt_UpdateTime.Content, Page.txt_EndTime.Content));
        GameWorld.MoveTo("Pacific/Pago_Pago");
        Page.UpdateUI();
        // The zones are UTC+14 and UTC-11, 25 hours apart. Both times therefore go back by a day
        // and an hour: 4 Jan, 00:00 becomes 2 Jan, 23:00.
        Assert.Equal(("Updated 30 Dec, 11:00", "End: 2 Jan, 23:00"), (Page.txt_UpdateTime.Content, Page.txt_EndTime.Content));
    }

    /// <summary>The player has had his first draw, to which a first match would lead him.</summary>
    private void Score(int points)
    {
        var me = new PlayerResultInfo { userid = UserManager.instance.userId, score = points };
        lock (global::Servers.Program.Work)
        {
            game.World.Players[me.userid].User.tutorial_flg |= (uint)UserTutorialTypeMask.Gacha;
            game.World.Settle(new proto.IngameResult { drifter = [me, new() { userid = -1 }], psychopath = { userid = -2 } }, me);
        }
    }

    private static void Open()
    {
        Take(HomeTop.ToRankingEvent);
        Reach("RankingTop");
    }

    private static string[] Names()
    {
        // A frame lets the list place its rows after a change of page or tab, since they are
        // sorted by where they stand.
        Frame();
        var rows = new System.Collections.Generic.List<RankingItem>();
        Page.d_List.Owner.GetAllInChildren(rows);
        return [.. rows.Where(static row => row.Owner.Active).OrderByDescending(static row => row.Transform.Position.Y).Select(static row => row.txt_UserName.Content)];
    }
}
