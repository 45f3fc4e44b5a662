/*
 * Plays short matches to the end and compares the pages that follow with what the server has
 * stored for the player. One test goes through the result, the help, the films and the rise in
 * level; the other has two more clients play along and accepts a friend. The pages come in a fixed
 * order, so each Reach has to succeed before FindPage is asked for the page. Because the server
 * runs in the same process, the tests read its records directly, and take its lock where they
 * change them during play.
 */
using Servers.Matches;
using Servers.Players;

namespace ClientTests.Match;

// After the match: the screens show the servers' numbers.
public partial class WholeMatchTests
{
    /// <summary>
    /// The server's own record, looked up anew at each use, so it shows what is stored at that
    /// moment and not what the client believes.
    /// </summary>
    private Player Player => game.World.Players.Look(UserManager.instance.userId);

    [Fact]
    public void ABeginnerGetsHelpAndFilmsBringMoreExperience()
    {
        const int before = 199; // one short of level 2
        game.Rooms.Rules = MatchRules.Default with { Length = 12 };
        Begin(change: static player =>
        {
            player.User.tutorial_flg |= (uint)UserTutorialTypeMask.FirstBattleRun; // the first match of all brings no offers
            player.Wins.Add(false); // help comes with the second loss
            player.User.exp = before; // and films with a new level
        });
        // Noted before the result, as the sum at the end is reckoned from here.
        long money = Player.User.money;
        GameWorld.Reach("InGameResult");
        var result = FindPage<InGameResult>();
        Assert.Equal((false, true), (result.txt_ResultTextWin.Enabled, result.txt_ResultTextLose.Enabled));
        Assert.DoesNotContain(result.btn_FriendRequests, static button => button.Owner.ActiveSelf); // nobody but bots
        var best = InGameResultManager.instance.GetPlayerData(0);
        GameWorld.Tap(InGameResult.ToDetailEvent, best.userID);
        GameWorld.Reach("InGameResultDetail");
        var lines = FindPage<InGameResultDetail>().go_ScoreItem.Transform.Parent;
        // The third text of each line holds its points, and together they must give the score in
        // the list.
        Assert.Equal(best.score, Enumerable.Range(0, lines.ChildCount).Sum(i => int.Parse(Texts(lines.Child(i))[2].Content)));
        GameWorld.Take(Page.ToBackEvent);
        GameWorld.Reach("InGameResult");
        GameWorld.Take(InGameResult.ToNextEvent);

        GameWorld.Reach("InGameResultBeginnerSupport");
        Wait(3);
        Assert.Equal("1", FindPage<InGameResultReward>().txt_LevelValueText.Content); // he is to see it rise
        Press(Key.Left);
        Press(Key.Enter); // not now
        GameWorld.Reach("InGameResultReward");
        // Goes to the help by its event, since the question has already been answered.
        FindPage<InGameResultReward>().PostEvent(InGameResultReward.ToBeginnerSupportEvent); // players are asked once
        GameWorld.Reach("InGameResultBeginnerSupport");
        GameWorld.Take(InGameResultBeginnerSupport.InGameHelpCapsuleEvent);
        GameWorld.Reach("InGameHelpRewardDirection");
        var lot = FindPage<InGameHelpRewardDirection>();
        Until(() => lot.go_End.ActiveSelf, "the end of the draw");
        var capsule = CapsuleContainer.instance.Get(Player.User.help_capsuleid);
        // The draw must have come to rest with exactly one visible item within 0.1 of the frame.
        // It has to be the capsule that the server has stored for him.
        var drawn = lot.items.Single(item => item.Owner.ActiveSelf && Vector3.Distance(item.Transform.Position, lot.t_Frame.Position) < 0.1f);
        Assert.Equal((capsule.name, capsule.description), (drawn.txt_NameText.Content, lot.txt_CapsuleDetail.Content));
        GameWorld.Take(Page.ToBackEvent);
        GameWorld.Reach("InGameResultReward");

        // A character can be drawn as well.
        var reward = FindPage<InGameResultReward>();
        // Puts a draw of the test's own in place of the server's, because the server drew a
        // capsule here.
        InGameResultManager.instance.SetHelpRewardDirectionData("InGameHelpAvater", new() { reward = [new() { type = RewardType.CharModel, id = CharModelIds.Vane }] });
        reward.PostEvent(InGameResultReward.ToHelpRewardDirectionEvent);
        GameWorld.Reach("InGameHelpRewardDirection");
        lot = FindPage<InGameHelpRewardDirection>();
        Until(() => lot.go_End.ActiveSelf, "the end of the draw");
        Assert.Equal(("Medic", true), (lot.cmp_CharaDetail.txt_JobName.Content, lot.cmp_CharaDetail.isOpened));
        GameWorld.Take(Page.ToBackEvent);
        GameWorld.Reach("InGameResultReward");

        Assert.False(reward.btn_HelpButton.Owner.ActiveSelf);
        // What the match alone brought, taken before any film multiplies it.
        long exp = Player.User.exp - before;
        Assert.True(exp > 0);
        // The first round sees no film, and each film doubles the experience. With 50 from the
        // match the page shows 50, 100 and 200, and the server ends at 199 + 200 = 399.
        foreach (int times in new[] { 1, 2, 4 })
        {
            if (times == 2)
            {
                // A player who leaves is reminded of the film first, and may stay for it.
                GameWorld.Take(InGameResultReward.ToHomeEvent);
                GameWorld.Answer("SystemYesNo", PageEvent.No);
                GameWorld.Reach("InGameResultReward");
            }
            if (times > 1) GameWorld.Take(AdCallPage.ShowAdsEvent);
            Until(() => reward.txt_ExpValue.Content == (exp * times).ToString(), $"{times} times the experience");
            Assert.Equal(before + exp * times, Player.User.exp);
            // The level on the page climbs step by step, so it is read only after it has had time
            // to arrive.
            Wait(2.5f);
            Assert.Equal(Player.User.level.ToString(), reward.txt_LevelValueText.Content);
        }
        Assert.False(reward.go_Offers.ActiveSelf);

        Assert.Equal("Continue", reward.btn_ToHomeButtonText.Content);
        GameWorld.Take(InGameResultReward.ToHomeEvent);
        GameWorld.Reach("UserLevelUp");
        var levelUp = FindPage<UserLevelUp>();
        Assert.Equal(("1", Player.User.level.ToString()), (levelUp.txt_LvBefore.Content, levelUp.txt_LvAfter.Content));
        // The reward shown on the page and every reward for the new levels together must explain
        // all the money that was added.
        long earned = long.Parse(reward.txt_MoneyValue.Content);
        for (int i = 0; i < InGameResultManager.instance.GetLevelUpReward().count; i++) earned += levelUp.GetRewardValue(i);
        Assert.Equal(money + earned, Player.User.money);
        GameWorld.Take(UserLevelUp.ToLevelupRewardEvent);
        GameWorld.Reach("LevelupReward");
        var cells = new List<LevelupRewardItem>();
        FindPage<LevelupReward>().Owner.GetAllInChildren(cells);
        // The first level brings nothing, so at level 5 four rewards have been received.
        Assert.Equal(Player.User.level - 1, cells.Count(static cell => cell.recvedRoot.ActiveSelf));
        Assert.Contains("8 gems", cells.Select(static cell => cell.description.Content)); // for level 5
        GameWorld.Take(Page.ToBackEvent);
        GameWorld.Reach("UserLevelUp");
        GameWorld.Take(Page.ToBackEvent);
        GameWorld.ReachHome();
        Assert.False(InGameManager.isValid);
    }

    [Fact]
    public void WhoHasPlayedAlongCanBeAskedToBeAFriend()
    {
        const int friend = 3;
        int other;
        // The server works on the same players in the meantime, so they may only be changed under
        // its lock.
        lock (global::Servers.Program.Work) other = game.World.Players.Add().Id;
        game.Rooms.Rules = MatchRules.Default with { Length = 12 };
        using var client = new ScriptedClient(other, game.Rooms.Stages[StageIds.MangroveCove]);
        using var friendsClient = new ScriptedClient(friend, game.Rooms.Stages[StageIds.MangroveCove]);
        everyFrame = () =>
        {
            client.Poll();
            friendsClient.Poll();
        };
        Begin(() =>
        {
            lock (global::Servers.Program.Work)
            {
                Player.Friends[friend] = default;
                // Only she has him among her friends so far, which makes it an open request from
                // her. That is why the button offers to accept and not to ask. Tobias is entered
                // on the player's own side.
                var ines = game.World.Players[other];
                (ines.User.name, ines.Friends[Player.Id]) = ("Inés", default);
            }
            Join(client, "Inés");
            Join(friendsClient, "Tobias");
            Wait(0.5f);
            client.Ask<PlayerMsgPackGen.Ready>();
            friendsClient.Ask<PlayerMsgPackGen.Ready>();
        }, () =>
        {
            client.Ask<PlayerMsgPackGen.ChangeScene>();
            friendsClient.Ask<PlayerMsgPackGen.ChangeScene>();
        });
        Until(() => GameWorld.TopPage == "InGameResult" && PageSystemManager.isStable, "the result");
        var buttons = FindPage<InGameResult>().btn_FriendRequests;
        Until(() => buttons.Any(static button => button.Owner.ActiveSelf), "the player's friends");
        // Exactly one button may show: none for the bots, and none for Tobias, who is a friend
        // already.
        var button = buttons.Single(static button => button.Owner.ActiveSelf);
        Assert.Equal("Accept as friend", button.GetInChildren<TextEx>().Content);
        GameWorld.Tap(InGameResult.SendFriendRequestEvent, other);
        Until(() => !button.Owner.ActiveSelf, "the answer");
        Assert.Contains(other, Player.Friends.Keys);
        Wait(200); // while he reads his result, their next room waits for him
        // The list is read as Inés sees it, and the comment has to tell her that he is still
        // coming.
        lock (global::Servers.Program.Work) Assert.Equal($"{Player.User.name} is on the way.", game.World.Lobby.List(other, StageIds.MangroveCove)[0].comment);
        ComeHome();
    }

    /// <summary>By the result and its rewards.</summary>
    private static void ComeHome()
    {
        GameWorld.Reach("InGameResult");
        GameWorld.Take(InGameResult.ToNextEvent);
        GameWorld.ReachHome();
        Assert.False(InGameManager.isValid);
    }

    private static T FindPage<T>() where T : PageBase => PageManager.instance.mainContext.FindPage<T>();

    /// <summary>
    /// Collects the texts below a row in the order of the hierarchy, so an index into them depends
    /// on how the row is built.
    /// </summary>
    private static List<TextEx> Texts(Transform row)
    {
        var texts = new List<TextEx>();
        row.Owner.GetAllInChildren(texts);
        return texts;
    }
}
