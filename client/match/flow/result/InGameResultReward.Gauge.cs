/*
 * Animates the experience gauge of the reward page. StartExpDirection ends a running animation and
 * starts FillGauge from the state before the current reward step; FillGauge calls UpdateLevelUI at
 * each level reached. FinishExpDirection has to run when the page goes, because a stopped
 * FillGauge no longer silences its own looping sound.
 */
namespace Game;

// The gauge of experience fills with all that was earned in two seconds, over as many levels as that takes.
public partial class InGameResultReward
{
    private const float fillTime = 2;

    [Saved] public ImageProgress imp_Gauge;

    private long memGetExp;
    private bool isExpDirection;
    private StepFunction expDirectionStep;
    private SoundPlayer gaugeSE;

    /// <summary>Help for beginners, its draw and the tips about it open above the page by themselves.</summary>
    private bool isInSight => PageManager.instance.isQuiet && PageManager.instance.mainContext.hierarchy.last?.page == this;

    private void StartExpDirection()
    {
        FinishExpDirection();
        var before = results.GetDirectionBeforeInfo();
        expDirectionStep = Run(FillGauge(results.GetNowResultExp(), before.exp, before.level));
    }

    private void FinishExpDirection()
    {
        expDirectionStep?.Stop();
        expDirectionStep = null;
        gaugeSE?.Stop(true);
        gaugeSE = null;
    }

    private IEnumerator FillGauge(long gain, long exp, int level)
    {
        isExpDirection = true;
        if (gain <= 0 || level >= UserManager.instance.serverConstInfo?.user_level_max) yield break;
        while (!isInSight) yield return null;
        // Time is shared out by points: of 400 points each takes 0.005 seconds, so 150 of them run
        // for 0.75 seconds.
        float secondsPerPoint = fillTime / gain;
        gaugeSE = TZKSoundManager.instance == null ? null : TZKSoundManager.instance.PlaySE2DLoop(SOUND_ID.SE_ExpGauge);
        while (gain > 0)
        {
            GameUtility.GetNextLevelNeedExp(exp, level, out long need, out float start);
            // Without this exit a need of 0 would leave gain unchanged and the loop endless.
            if (need <= 0) break;
            long use = long.Min(need, gain);
            for (float time = 0, length = use * secondsPerPoint; time < length; time += Time.Delta)
            {
                // With a start of 0.25, 200 points needed and 100 left to give, the gauge heads
                // for 0.625, halfway from 0.25 to 1.
                imp_Gauge.progress = start + (1 - start) * (time / length * use / need);
                yield return null;
            }
            gain -= use;
            exp += use;
            // exp already includes the points used, so the gauge is placed within the new level.
            // If no level is reached, the exact end is set below, since the loop stops short of
            // it.
            if (use == need) UpdateLevelUI(exp, ++level, isLevelUp: true);
            else imp_Gauge.progress = start + (1 - start) * use / need;
        }
        gaugeSE?.Stop(true);
        gaugeSE = null;
    }

    private void UpdateLevelUI(long exp, int level, bool isLevelUp)
    {
        GameUtility.GetNextLevelNeedExp(exp, level, out _, out float progress);
        txt_LevelValueText.Content = level.ToString();
        imp_Gauge.progress = progress;
        tw_LevelUpEffect.Owner.ActiveSelf = isLevelUp;
        com_Beginner.Initialize(level);
        if (!isLevelUp) return;
        tw_LevelUpEffect.ResetTweens();
        tw_LevelUpEffect.PlayTweens();
        GameUtility.PlaySE2D(SOUND_ID.SE_ResultLvUpEffect);
    }
}
