/*
 * Feeds server notices straight into an InGameManager and reads the state that it keeps from them:
 * announced missions, own hits, the result list and the current weather. No match runs here, so
 * each test calls the handlers itself and their order is the order of the match. Only the result
 * test loads game data, because scores get their names and values from the master tables. Receive
 * builds the result notice from short tuples.
 */
using Game.Content;
using Servers;

namespace ClientTests.Match;

/// <summary>What <see cref="InGameManager"/> keeps for the HUD and the result screens.</summary>
public sealed class InGameManagerTests : IDisposable
{
    /// <summary>
    /// Initialisers run from top to bottom, so the world exists before the scene object below is
    /// made.
    /// </summary>
    private readonly AssetWorld world = new();
    private readonly InGameManager match = new SceneObject("Match").Add<InGameManager>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EachMissionIsAnnouncedOnce()
    {
        int notices = 0;
        match.noticeMission = () => notices++;
        match.RecvNoticeMission(Many<long>(7, 8, 7));
        // The 7 that comes twice in one notice is queued once.
        Assert.Equal([7, 8], match.directionScorePool);

        // This takes 7 out of the queue but not out of getScoreList, which is why the next notice
        // can't announce it again and adds 9 alone.
        match.EndDirectionScore(7);
        match.RecvNoticeMission(Many<long>(7, 9));
        Assert.Equal([8, 9], match.directionScorePool);
        Assert.Equal([7, 8, 9], match.getScoreList);

        // Known from before a return into the match: nothing to announce.
        match.AddRecvScoreID(5, isDirection: false, isCallback: true);
        match.SetDirectedScoreID(5);
        Assert.Equal([8, 9], match.directionScorePool);
        // One notice each for 7, 8 and 9, and none for the 5.
        Assert.Equal(3, notices);
    }

    [Fact]
    public void OnlyOwnHitsShowTheirDamageAndOnlyOnce()
    {
        // Adding the same id twice still leaves one entry: after a single removal the last
        // question gets a no.
        match.AddShowDamageObj(3);
        match.AddShowDamageObj(3);
        Assert.False(match.IsShowDamage(4, remove: true));
        Assert.True(match.IsShowDamage(3, remove: false));
        Assert.True(match.IsShowDamage(3, remove: true));
        Assert.False(match.IsShowDamage(3, remove: true));
    }

    [Fact]
    public void TheResultListsWhatEarnedPointsAndNamesTheBest()
    {
        // The packed tables must be loaded before ScoreContainer has rows to walk through.
        world.Pack(new MasterData().Build);
        ServerTables.Load(world.Server.Folder);
        var row = ScoreContainer.instance.GetTop();
        while (row.score is 0 or 1) row.Next();

        // Player 1 gets one good entry, one without points and two whose ids aren't in the table.
        // Only the good one is listed, with count 3, as its points are three times the row's
        // value. The 2 x 50 points of the other ids don't count for the best player either, or he
        // would beat player 3, who is just one point ahead.
        Receive(
            (1, [(row.container_key, row.score * 3), (row.container_key, 0), (-1, 50), (123456, 50)]),
            (2, [(row.container_key, row.score)]),
            (3, [(row.container_key, row.score * 3 + 1)]));
        var line = Assert.Single(match.recvResultNotice.datas[0].scoreList);
        Assert.Equal((row.score_comment, 3, row.score * 3), (line.scoreName, line.count, line.addScore));
        Assert.Equal([false, false, true], match.recvResultNotice.Select(player => player.isMvp));

        // With equal points, both are the best.
        Receive((1, [(row.container_key, row.score)]), (2, [(row.container_key, row.score)]));
        Assert.Equal([true, true], match.recvResultNotice.Select(player => player.isMvp));

        // Nobody is named the best player when he is alone or has no points.
        Receive((1, [(row.container_key, row.score)]));
        Assert.False(match.recvResultNotice.datas[0].isMvp);
        Receive((1, []), (2, []));
        Assert.DoesNotContain(match.recvResultNotice, player => player.isMvp);

        // An empty notice also clears the list that the earlier notices left behind.
        Receive();
        Assert.Empty(match.recvResultNotice);
        Assert.Equal(IngameResult.None, match.recvResultReward.result);
    }

    [Fact]
    public void WeatherWithoutAKindChangesNothing()
    {
        var told = new List<GlobalEventType>();
        match.noticeStartGlobalEvent = info => told.Add(info.eventType);
        var info = new FieldMsgPackGen.GlobalEventInfo { event_type = GlobalEventType.Fog, rest_time = 20, parameter = new() };
        info.parameter.Add(new FieldMsgPackGen.GlobalEventParameterInfo { type = GlobalEventParameterType.OffCompass });
        match.OnRecvGlobalEventNotice(GlobalEventNoticeType.Occur, info);
        // This notice leaves its event type at the default. It must neither be told nor replace
        // the fog, whose parameter is still found below.
        match.OnRecvGlobalEventNotice(GlobalEventNoticeType.Occur, new FieldMsgPackGen.GlobalEventInfo());
        Assert.Equal([GlobalEventType.Fog], told);
        Assert.True(match.globalEventData.IsIncludeParam(GlobalEventParameterType.OffCompass));
        // The parameter stays in the data, but an ended event no longer answers for it.
        match.globalEventData.isEnd = true;
        Assert.False(match.globalEventData.IsIncludeParam(GlobalEventParameterType.OffCompass));
    }

    /// <summary>
    /// Each player is a user id with pairs of score id and points; an empty array stands for a
    /// player who earned nothing.
    /// </summary>
    private void Receive(params (int UserId, (int Id, int Score)[] Scores)[] players)
    {
        var notice = new IngameMsgPackGen.ResultNotice { player_list = new() };
        foreach (var (userId, scores) in players)
        {
            var player = new IngameMsgPackGen.ResultPlayerData { userid = userId, score_list = new() };
            foreach (var (id, score) in scores) player.score_list.Add(new IngameMsgPackGen.ResultScore { scoreid = id, score = score });
            notice.player_list.Add(player);
        }
        match.OnRecvResultNotice(notice);
    }

    private static Quoll.Collections.List<T> Many<T>(params T[] items) => new(items);
}
