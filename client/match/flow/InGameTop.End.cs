namespace Game;

// The ends of a match. All wait for the server's result, unless the server calls the match off.
public partial class InGameTop
{
    public void UpdateQuestProgress(QuestProgress progress)
    {
        if (!InGameManager.instance.isSendRetire) ui_QuestStatus.OnUpdateQuest(progress); // the others play on
        UpdateCompass();
        if (progress > QuestProgress.StandbyEscape)
        {
            repairGauge.UpdateGaugeTopText();
            CloseRetireQuestion();
            Owner.GetOrAdd<CanvasGroup>().BlocksRaycasts = false; // its controls do nothing any more
        }
        switch (progress)
        {
            case QuestProgress.StandbyEscape:
                GameUtility.PlaySE2D(SOUND_ID.SE_CompleteShipRepair);
                GameUtility.PlayBGM(SOUND_ID.BGM_InGameHurryUp);
                break;
            // A player who has given up goes to the result without the farewell.
            case QuestProgress.Escape when InGameManager.instance.isSendRetire:
                Run(ToResult());
                break;
            case QuestProgress.Escape:
                OnGameClear();
                GameUtility.PlayBGM(SOUND_ID.BGM_InGameHurryUp);
                break;
            case QuestProgress.Failure:
                InGameManager.instance.CloseInGameWindowPage();
                Run(ToResultTween());
                break;
        }
    }

    /// <summary>
    /// The server has called the match off. Players who are late, because they are still loading, may hear it also when the match begins without them.
    /// </summary>
    public void ShowNoContest(bool isLate)
    {
        CloseRetireQuestion();
        PageManager.instance.OpenErrorMessage(GetString(isLate ? "NO_CONTEST_LATE" : "NO_CONTEST"), () =>
        {
            if (NetworkManager.iact is { } connection) connection.onCatchException = null;
            ButtonEx.ClearDown();
            RoomManager.instance.LeaveRoom();
            if (isLate)
            {
                Scenes.Load("Reset");
                return;
            }
            if (PageManager.instance.mainContext.FindPage<EventScene>() is var scene && scene != null) scene.PostEvent(EventScene.NoContestSkipEvent);
            PostEvent(ToNoContestEvent);
        });
    }

    private void Retire()
    {
        var match = InGameManager.instance;
        if (match.questProgress > QuestProgress.StandbyEscape) return;
        PageManager.instance.OpenSystemConfirm(TextIds.AskLeaveMatch.text, TextIds.LeaveMatch.text, TextIds.StayInMatch.text, isYes =>
        {
            // The raft may have left meanwhile. Then the player stays until the end.
            if (!isYes || !match.SendRetire()) return;
            match.SetSendRetire(true);
            go_DeadPlayerButtonLayout.ActiveSelf = false;
        });
    }

    /// <summary>Once the match is over, nobody can leave it any more. Messages wait until the question is closed.</summary>
    public static void CloseRetireQuestion() => PageManager.instance.systemContext.DeliverEvent("SystemConfirm", PageEvent.No);

    private void OnGameClear()
    {
        InGameManager.instance.isInGameTopPageStart = false;
        PlayerManager.instance.StopAllBot();
        GimmickManager.instance.OnGameClear();
        go_NotifyGroup.ActiveSelf = false;
    }

    /// <summary>The raft leaves, and the match needs no controls any more.</summary>
    public void OnEscapeFadeOut()
    {
        ForceEndGlobalEvent(); // nobody would see the raft in fog
        playerStatus.HideLifeWarning();
        StampScreenManager.instance.stampScreen.Close();
        Owner.GetOrAdd<CanvasGroup>().Alpha = 0;
    }

    /// <summary>Says who has won, and clears the stage.</summary>
    private IEnumerator ToResultTween()
    {
        PlayerManager.instance.StopAllBot();
        bool stays = !InGameManager.instance.isSendRetire, isPsychopath = InGameManager.instance.selfPlayerType == PlayerType.Psychopath;
        drifterLoseImage.Enabled = stays && !isPsychopath;
        psychopathWinImage.Enabled = stays && isPsychopath;
        if (stays) tw_QuestFailedToResultTween.PlayTweens();
        while (tw_QuestFailedToResultTween.isPlaying) yield return null;

        var players = new List<PlayerManager.PlayerInfo>(5);
        PlayerManager.instance.GetAllPlayer(players);
        foreach (var player in players) HideSigns(player);
        PlayerManager.instance.ShowSelfMark(false);
        yield return ToResult();
    }

    private static void HideSigns(PlayerManager.PlayerInfo player)
    {
        if (player.controller != null)
        {
            player.controller.ShowNamePlate(false);
            // The next data of the player would show the plate again.
            player.controller.SetNamePlate(null);
        }
        player.ClearBuff();
        var character = player.chara;
        if (character == null) return;
        character.StopFootPrints(isClear: true);
        character.ShowHPGauge(false);
        if (character.deadGauge != null) character.deadGauge.Hide();
        character.InvincibleEnd();
        if (character.equipCtrl != null) character.equipCtrl.ShowAttachEffect(false);
    }

    private IEnumerator ToResult()
    {
        while (InGameManager.instance.recvResultNotice is null) yield return null;
        PostEvent(ToResultEvent);
    }
}
