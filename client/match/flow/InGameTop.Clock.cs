namespace Game;

// From the start of the battle to its last second.
public partial class InGameTop
{
    /// <summary>The last seconds are counted aloud.</summary>
    private const int countDownStartTime = 5;

    private float endTime;
    private int showStartDirectionState;

    /// <summary>The room has started the match, and the clock runs.</summary>
    public bool displayRemainingTime { get; private set; }

    /// <summary>The seconds left on the clock; -1 before it runs.</summary>
    public int ingametopRemainTime { get; set; } = -1;

    /// <summary>The remaining seconds that are announced.</summary>
    public enum RemainTimeDispType { Remain10 = 10, Remain30 = 30 }

    /// <summary>Called when the room has started the match.</summary>
    public void BattleStart(float remainSeconds)
    {
        InGameManager.instance.isDirectionStartCountDown = true;
        displayRemainingTime = true;
        SetClock(remainSeconds);
        if (isReturn) ingametopRemainTime = CalcRemainTime(); // earlier announcements aren't repeated
        UpdateRemainingTime();
        go_LoadingWait.ActiveSelf = false;
        InGameManager.instance.DestroyLoadingWall();
        UpdateQuestProgress(InGameManager.instance.questProgress);
        if (!isReturn) tw_NoticePlayerTypeTween.PlayTweens();
        BattleStartDirection();
        PlayOpening();
    }

    public void SetClock(float remainSeconds) => endTime = Time.Now + remainSeconds;

    /// <summary>Never 0, even if the time has run out while the client was loading: with 0 no clock would show.</summary>
    private static float GetRemainTime(RoomManager.ChangeSceneNoticeCL notice) => float.Max(0.1f, notice.remainningTime - (Time.Now - notice.receivedTime));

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

    private void UpdateRemainingTime()
    {
        var match = InGameManager.instance;
        if (!displayRemainingTime || match == null || match.isPlayClearEventScene || match.recvResultNotice is not null) return;
        int before = ingametopRemainTime, seconds = ingametopRemainTime = CalcRemainTime();
        if (!cmp_RemainTime.UpdateTime(this, seconds)) return;
        match.SetRemainTime(seconds);
        AnnounceRemainTime(before, seconds);
        if (seconds > countDownStartTime)
        {
            if (before is > 0 and <= countDownStartTime) countDownCloseTween.PlayTweens(); // the crew has got more time
            return;
        }
        if (seconds == countDownStartTime) countDownOpenTween.PlayTweens();
        else if (seconds == 0) countDownCloseTween.PlayTweens();
        txt_CountDown.Content = seconds.ToString();
        PlayTweenGroup(txt_CountDown.Owner, "Tick");
        GameUtility.PlaySE2D(seconds == 0 ? SOUND_ID.SE_CountDownBattleFinishEnd : SOUND_ID.SE_CountDown);
    }

    /// <summary>Announces half a minute and ten seconds whenever the clock passes them: the crew may have got more time in between.</summary>
    /// <param name="before">What the clock showed last; -1 if it starts now.</param>
    private void AnnounceRemainTime(int before, int seconds)
    {
        int passed = (int)(seconds > (int)RemainTimeDispType.Remain10 ? RemainTimeDispType.Remain30 : RemainTimeDispType.Remain10);
        if (seconds > passed || before >= 0 && before <= passed) return;
        txt_RemainTime.Content = GetString("RemainGameTime", passed.ToString());
        tw_NoticeRemainTimeTween.PlayTweens();
    }

    private int CalcRemainTime() => int.Max(0, (int)MathF.Floor(endTime - Time.Now));
}
