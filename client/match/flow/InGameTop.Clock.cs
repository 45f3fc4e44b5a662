using SOUND_ID = Game.TZKSoundManager.SOUND_ID;

namespace Game;

// From the start of the battle to its last second.
public partial class InGameTop
{
    /// <summary>Each of the last seconds stands beside the notices, and has a sound.</summary>
    private const int countDownStartTime = 5;

    // Seconds from one call to get aboard to the next
    private const int raftCallInterval = 5;

    private float startTime, endTime;

    /// <summary>Seconds that a late crew has got to board. The story of the match doesn't count them.</summary>
    private float overtime;

    private bool displayRemainingTime;
    private int shownCount = -1;
    private RemainTimeDispType remainTimeDispType = RemainTimeDispType.Remain30;
    private int showStartDirectionState;

    /// <summary>The seconds left on the clock; -1 before it runs.</summary>
    public int ingametopRemainTime { get; set; } = -1;

    /// <summary>The next announcement of the remaining time.</summary>
    public enum RemainTimeDispType { None = -1, Remain10 = 10, Remain30 = 30 }

    /// <summary>Called when the room has started the match.</summary>
    public void BattleStart(float remainSeconds)
    {
        InGameManager.instance.isDirectionStartCountDown = true;
        displayRemainingTime = true;
        (startTime, endTime) = (Time.Now, remainSeconds);
        // Skips the announcements that came before the player returned.
        while (isReturn && (int)remainTimeDispType > remainSeconds) remainTimeDispType = NextRemainTimeDispType(remainTimeDispType);
        UpdateRemainingTime();
        txt_LoadingWait.Content = GetString("ConnectionHangs"); // from now on it shows for nothing else
        InGameManager.instance.DestroyLoadingWall();
        UpdateQuestProgress(InGameManager.instance.questProgress);
        if (!isReturn) tw_NoticePlayerTypeTween.PlayTweens();
        BattleStartDirection();
        PlayOpening();
    }

    private static float GetRemainTime(RoomManager.ChangeSceneNoticeCL notice) => float.Max(0, notice.remainningTime - (Time.Now - notice.receivedTime));

    /// <summary>
    /// Shows the controls and counts down: 3, 2, 1, go. The second tween of the group runs from 0 to 1, a quarter for each. A
    /// player who returns can act at once.
    /// </summary>
    private void BattleStartDirection()
    {
        showStartDirectionState = -1;
        tw_StartDirectionTween.ResetTweens();
        tw_StartDirectionTween.onComplete = InGameManager.instance.FinishSrartDirection;
        if (tw_StartDirectionTween.tweenArray is [_, var count, ..]) count.onUpdate = isReturn ? null : () => UpdateStartDirection(count.value.x);
        tw_StartDirectionTween.PlayTweens();
        if (isReturn) InGameManager.instance.FinishSrartDirection();
    }

    private void UpdateStartDirection(float progress)
    {
        int state = int.Clamp((int)(progress * 4), 0, 3);
        if (state == showStartDirectionState) return;
        showStartDirectionState = state;
        if (state == 3) InGameManager.instance.FinishSrartDirection();
        GameUtility.PlaySE2D(state == 3 ? SOUND_ID.SE_CountDownBattleStartEnd : SOUND_ID.SE_CountDown);
        var color = noticePlayerTypeColors[(int)InGameManager.instance.selfPlayerType];
        for (int i = 0; i < txt_StartDirectionTexts.Length; i++)
        {
            var text = txt_StartDirectionTexts[i];
            text.Owner.ActiveSelf = i == state;
            text.Color = color;
        }
    }

    /// <summary>A crew that finishes the raft late gets more time to board it.</summary>
    private void GiveTimeToBoard() => MoveEnd(Time.Now - startTime + Limits.RaftDeparture);

    /// <summary>A crew that has defeated the psychopath for good gets more time to repair the raft.</summary>
    private void GiveTimeForVictory() => MoveEnd(endTime + Limits.VictoryTime);

    /// <summary>No packet tells of more time, so the clock is set here.</summary>
    private void MoveEnd(float end)
    {
        if (end <= endTime) return;
        (overtime, endTime) = (overtime + end - endTime, end);
        cmp_RemainTime.Restart();
    }

    private void UpdateRemainingTime()
    {
        var match = InGameManager.instance;
        if (endTime == 0 || !displayRemainingTime || match == null || match.isPlayClearEventScene || match.recvResultNotice is not null) return;
        int seconds = ingametopRemainTime = CalcRemainTime();
        if (!cmp_RemainTime.UpdateTime(this, seconds)) return;
        match.SetRemainTime(int.Max(seconds - (int)MathF.Ceiling(overtime), 0));
        AnnounceRemainTime(seconds);
    }

    /// <summary>Counts until the raft sails or the time is up. Other notices may hide the one that tells the same.</summary>
    private void UpdateCountDown()
    {
        int seconds = shownDeparture >= 0 ? shownDeparture : ingametopRemainTime <= countDownStartTime ? ingametopRemainTime : -1;
        if (InGameManager.instance.questProgress > QuestProgress.StandbyEscape) seconds = -1;
        if (seconds == shownCount) return;
        bool wasShown = shownCount > 0;
        shownCount = seconds;
        CallAboard(seconds, isFirst: !wasShown);
        if (seconds > 0 && !wasShown) countDownOpenTween.PlayTweens();
        else if (seconds <= 0 && wasShown) countDownCloseTween.PlayTweens();
        if (seconds < 0 || seconds == 0 && !wasShown) return; // a player who returns doesn't know when the raft sails
        txt_CountDown.Content = seconds.ToString();
        PlayTweenGroup(txt_CountDown.Owner, "Tick");
        GameUtility.PlaySE2D(seconds == 0 ? SOUND_ID.SE_CountDownBattleFinishEnd : SOUND_ID.SE_CountDown);
    }

    /// <summary>For players ashore, whatever they are at. They don't hear the ticks among blows at wood and the music of the finished raft.</summary>
    private void CallAboard(int seconds, bool isFirst)
    {
        if (shownDeparture < 0 || !RaftCall.isPlayerAshore) seconds = -1;
        ui_RaftCall.Count(seconds, isFirst);
        // The finished raft has a call of its own.
        if (seconds > 0 && seconds % raftCallInterval == 0 && !tw_NoticeCompleteRepair.isPlaying) GameUtility.PlaySE2D(SOUND_ID.SE_MultiRoomStart);
    }

    /// <summary>Announces half a minute and ten seconds, once each.</summary>
    private void AnnounceRemainTime(int seconds)
    {
        if (seconds > (int)remainTimeDispType) return;
        txt_RemainTime.Content = GetString("RemainGameTime", ((int)remainTimeDispType).ToString());
        if (shownDeparture < 0) tw_NoticeRemainTimeTween.PlayTweens(); // it would hide when the raft sails
        remainTimeDispType = NextRemainTimeDispType(remainTimeDispType);
    }

    private int CalcRemainTime() => int.Max(0, (int)MathF.Floor(endTime - (Time.Now - startTime)));

    private static RemainTimeDispType NextRemainTimeDispType(RemainTimeDispType type) =>
        type == RemainTimeDispType.Remain30 ? RemainTimeDispType.Remain10 : RemainTimeDispType.None;
}
