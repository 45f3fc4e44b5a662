namespace Game;

// How a match ends. The server decides it and tells the client that players are aboard, that the raft leaves, or that all
// is lost, and at last who did how well.
public partial class InGameManager
{
    public void OnRecvQuestProgressNotice(QuestProgress progress)
    {
        PageManager.instance.SetNotifyFlags((ulong)Page.NotifyFlag.NoticeUpdateQuestProgress);
        questProgress = progress;
        noticeQuestProgress?.Invoke(progress);
    }

    /// <summary>A player has boarded the raft, or got off.</summary>
    public void OnRecvEscapeGimmickNotice(int userId, PlayerEscapeState state)
    {
        if (GetPlayer(userId) is not { } player) return;
        if (player.chara != null && !player.chara.isEscaped) SetEscapeState(player, state);
        if (userId != selfUserId) return;
        if (state == PlayerEscapeState.Ready) CloseInGameWindowPage();
        FacilityManager.instance?.HideAccessIcon();
        GimmickManager.instance?.HideAccessIcon();
    }

    /// <summary>The raft leaves with these players.</summary>
    public void OnRecvStartEscapeGimmickNotice(List<int> userIds)
    {
        if (isSendRetire) return;
        foreach (int userId in userIds)
            if (GetPlayer(userId) is { } player) SetEscapeState(player, PlayerEscapeState.Escape);
        // The scene looks far out over the sea.
        if (SceneObject.FindByTag("Water") is var water && water != null) water.Transform.LocalScale *= new Vector3(3, 3, 1);
        var page = InGameTop.current;
        if (page != null) page.FinishDeadCameraDirection();
        CloseInGameWindowPage();
        Run(PlayClearScene());
    }

    /// <summary>How far the raft lies from where the cutscenes have it.</summary>
    public static Vector3 GetRaftOffset() => GetFacility(FacilityType.Raft) is var raft && raft != null
        ? raft.Transform.Position - InGameSettingsManager.instance.gameSetting.goalReferencePosition : Vector3.Zero;

    /// <summary>Closes the craft menu or the help.</summary>
    public void CloseInGameWindowPage()
    {
        if (PageManager.instance?.mainContext is not { } pages) return;
        pages.DeliverEvent("CraftMenu", PageEvent.Back);
        pages.DeliverEvent("InGameHelp", PageEvent.Back);
    }

    public void OnRecvResultNotice(IngameMsgPackGen.ResultNotice notice)
    {
        recvResultReward = new ResultReward { before = { exp = beforeUserInfo.exp, level = beforeUserInfo.level } };
        var players = recvResultNotice = new List<ResultPlayerInfo>(notice.player_list.count);
        int best = 0;
        foreach (var data in notice.player_list)
        {
            var player = new ResultPlayerInfo { userID = data.userid, type = data.type, state = data.state, rank = data.rank };
            AddScores(player, data.score_list);
            players.Add(player);
            best = int.Max(best, player.totalScore);
            if (data.userid == selfUserId) recvResultReward.result = data.result;
            // Now everybody may know who the psychopath was. The closing scene shows him.
            if (GetPlayer(data.userid) is { data: not null } known) known.data.type = data.type;
        }
        if (best == 0 || players.count < 2) return;
        foreach (var player in players) player.isMvp = player.totalScore == best;
    }

    /// <summary>Waits until no page lies above the HUD, which then goes on to the result.</summary>
    private IEnumerator PlayClearScene()
    {
        var pages = PageManager.instance.mainContext;
        while (PageManager.instance.isChanging || pages.hierarchy.last?.page != HudEvents.hud) yield return null;
        UISystemManager.instance.faderCallback += OnFadeCallback;
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value.chara is var character && character != null) character.adjustModelAngle = false;
        var ev = PageEvent.Get(null, "", EventScene.Closing);
        ev.ints.Add(1);
        var offset = GetRaftOffset();
        for (int i = 0; i < 3; i++) ev.floats.Add(offset[i]);
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.FadeOut, true);
        pages.Change("EventScene", ev);
        PageEvent.Release(ref ev);
        isPlayClearEventScene = true;
    }

    /// <summary>The scene has a raft of its own, and no use for the HUD and the signs of the match.</summary>
    private void OnFadeCallback(bool isOut)
    {
        if (!isOut) return;
        UISystemManager.instance.faderCallback -= OnFadeCallback;
        GetRaftGimmick()?.HideRaft();
        if (GetFacility(FacilityType.Raft) is var raft && raft != null) raft.Owner.ActiveSelf = false;
        if (boatObject != null) boatObject.Owner.ActiveSelf = false;
        HideSigns();
        EnemyManager.instance?.characterRoot.Owner.ActiveSelf = false; // a bee would fly through the picture
        var page = InGameTop.current;
        if (page != null) page.OnEscapeFadeOut();
    }

    private void HideSigns()
    {
        PlayerManager.instance.ShowSelfMark(false);
        var gauges = new System.Collections.Generic.List<HPGauge>();
        Owner.GetAllInChildren(gauges);
        foreach (var gauge in gauges) gauge.Owner.ActiveSelf = false;
    }

    /// <summary>The finished raft, which players board; null before.</summary>
    private static RaftGimmick GetRaftGimmick() =>
        GetFacility(FacilityType.Raft) is var raft && raft != null ? GimmickManager.instance?.Get(raft.gimmickObjectUniqID) as RaftGimmick : null;

    private static void SetEscapeState(PlayerManager.PlayerInfo player, PlayerEscapeState state)
    {
        if (player.data is null) return;
        player.data.escape_state = state;
        player.OnUpdatePlayerData(player.data, isMove: false);
    }

    /// <summary>The lines of a player's score. Lines that the score table lacks don't count.</summary>
    private static void AddScores(ResultPlayerInfo player, List<IngameMsgPackGen.ResultScore> scores)
    {
        foreach (var line in scores)
        {
            int score = line.score;
            if (score == 0 || line.scoreid <= 0 || ScoreContainer.instance.Get(line.scoreid) is not { isValid: true } row) continue;
            player.scoreList.Add(new ScoreData
            {
                rank = row.rank, scoreName = row.score_comment, addPattern = row.score_pattern, addScore = score,
                count = row.score != 0 ? score / row.score : 0,
            });
            player.totalScore += score;
        }
    }
}
