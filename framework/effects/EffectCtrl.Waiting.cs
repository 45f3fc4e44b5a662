/*
 * Holds an effect back from ending while a part its flags name is still busy. OnUpdate asks
 * IsWaiting after moving progressTime, except for a loop that still plays. A false answer ends the
 * effect, or, if it was playing and has particles, first stops those and asks again next step.
 * InitializeAlphaFade prepares tweenAlphaFade on each enabling; IsTweenBusy advances it.
 */
namespace Quoll;

// Finds out whether an effect still has running parts.
public partial class EffectCtrl
{
    /// <summary>
    /// Tweens come last because IsTweenBusy also moves the fade: it advances only in steps where
    /// nothing before it waits.
    /// </summary>
    private bool IsWaiting(float dt) =>
        Has(Flag.WaitTime) && isPlaying && progressTime < time
        || Has(Flag.WaitAnimator) && IsAnimatorBusy()
        || Has(Flag.WaitParticle) && IsParticleBusy()
        || Has(Flag.WaitTween) && IsTweenBusy(dt);

    private bool IsAnimatorBusy()
    {
        if (animator == null || !animator.ActiveAndEnabled) return false;
        var motion = animator.Current();
        // A looping state never holds the effect, as it would have no end; a cross-fade does.
        return animator.IsFading() || motion.NameHash != 0 && !motion.Loops && motion.Passes < 1;
    }

    private bool IsParticleBusy()
    {
        foreach (var particle in particles)
        {
            if (particle == null) continue;
            // In an effect that doesn't loop, a looping particle system plays one round and is then stopped.
            bool hasRound = particle.Loops && particle.IsPlaying && isPlaying && !isLoop;
            if (hasRound ? progressTime < particle.StartDelay + particle.Duration : particle.IsAlive(withChildren: false)) return true;
        }
        return false;
    }

    private bool IsTweenBusy(float dt)
    {
        if (tweenAlphaFade.speed > 0) tweenAlphaFade.Update(dt);
        foreach (var tween in tweens)
            if (tween != null && tween.ActiveAndEnabled && CheckTweenWait(tween.tween)) return true;
        foreach (var group in tweenGroups)
        {
            if (group == null || !group.ActiveAndEnabled) continue;
            foreach (var tween in group.tweenArray)
                if (CheckTweenWait(tween)) return true;
        }
        return false;
    }

    private bool CheckTweenWait(TweenAction tween)
    {
        if (!tween.active) return false;
        if (tween.animType == Tween.AnimType.Once) return tween.isPlaying;
        // One round of a repeating tween counts: delay 0.2 and duration 0.5 hold until 0.7.
        if (isPlaying && !isLoop) return progressTime < tween.delay + tween.duration;
        return tweenAlphaFade.isMoving;
    }

    private void InitializeAlphaFade()
    {
        // Back to a constant 1, or a reused effect would start with the faded alpha of its last
        // run.
        tweenAlphaFade = new MoveFloat(1, 1, 0);
        if (!isLoop || !Has(Flag.WaitTween) || loopEndTweenAlphaFadeOutTime <= 0) return;
        bool isFading = false;
        // SetProcessor has to run for every tween, so the results are joined with |=, which
        // doesn't short-circuit.
        foreach (var tween in tweens) isFading |= SetProcessor(tween.tween);
        foreach (var group in tweenGroups)
            foreach (var tween in group.tweenArray) isFading |= SetProcessor(tween);
        // From 1 to 0: a fade time of 0.5 gives a speed of 2 a second.
        if (isFading) tweenAlphaFade = new MoveFloat(1, 0, 1 / loopEndTweenAlphaFadeOutTime);
    }

    /// <summary>True for tweens that change the alpha. The effect fades repeating ones when its loop ends.</summary>
    private bool SetProcessor(TweenAction tween)
    {
        if (!tween.actionType.IsAlpha()) return false;
        bool repeats = tween.animType != Tween.AnimType.Once;
        tween.alphaProcessor = repeats ? this : null;
        return repeats;
    }
}
