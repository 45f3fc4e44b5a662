namespace Quoll;

/// <summary>
/// Turns elapsed time into an eased fraction: once or again and again, after a delay. The owner advances it every frame.
/// </summary>
public struct InterpolatorTime
{
    public enum LoopType
    {
        Once,

        /// <summary>Stops on each end for a step, then starts again from the other.</summary>
        SnapLoop,

        /// <summary>Stops on each end for a step, then turns.</summary>
        SnapPingPong,

        /// <summary>Restarts from the beginning, keeping the rest of the step.</summary>
        NonSnapLoop,

        /// <summary>Reverses at the ends, keeping the rest of the step.</summary>
        NonSnapPingPong,
    }

    public float delayTime;

    /// <summary>How long one pass takes, without the delay.</summary>
    public float endTime;

    /// <summary>May be null: then the fraction is linear.</summary>
    public Curve curve;

    public LoopType loopType;

    /// <summary>Counted from the beginning of the delay.</summary>
    public float nowTime;

    /// <summary>The last fraction; not a number before the first step, -1 during the delay.</summary>
    public float normalizedTime;

    public bool isReverse;

    public InterpolatorTime(float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0) =>
        Initialize(time, curve, loopType, delay);

    public readonly bool isInterpolating => float.IsNaN(normalizedTime) || loopType != LoopType.Once
        || (isReverse ? nowTime > delayTime : nowTime < delayTime + endTime);

    public void Initialize(float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
    {
        delayTime = delay;
        endTime = time;
        this.curve = curve;
        this.loopType = loopType;
        nowTime = 0;
        normalizedTime = float.NaN;
        isReverse = false;
    }

    /// <summary>Advances the time and gives the fraction.</summary>
    public float Update(float dt)
    {
        if (!isInterpolating) return normalizedTime;
        float start = delayTime, end = delayTime + endTime;
        if (endTime > 0) LeaveEnd(start, end);

        nowTime += isReverse ? -dt : dt;
        if (!isReverse && nowTime < start) return normalizedTime = -1;
        if (endTime <= 0)
        {
            // Without length there is only the end, reached as soon as the delay is over.
            nowTime = float.Max(start, end);
            return normalizedTime = 1;
        }
        if (nowTime > end && !isReverse || nowTime < start && isReverse) PassEnd(start, end);

        float fraction = nowTime == end ? 1 : (nowTime - start) / endTime; // after a delay the division may miss 1
        return normalizedTime = curve is null ? fraction : curve.At(fraction);
    }

    // The snapping loops stayed at an end for one step. Now they turn, or start again from the other end.
    private void LeaveEnd(float start, float end)
    {
        bool atEnd = nowTime == (isReverse ? start : end);
        if (!atEnd) return;
        if (loopType == LoopType.SnapPingPong) isReverse = !isReverse;
        if (loopType == LoopType.SnapLoop) nowTime = isReverse ? end : start;
    }

    private void PassEnd(float start, float end)
    {
        float rest = (nowTime - start) % endTime;
        float passed = isReverse ? start : end, other = isReverse ? end : start;
        switch (loopType)
        {
            case LoopType.NonSnapLoop:
                nowTime = other + rest;
                break;
            case LoopType.NonSnapPingPong:
                nowTime = passed - rest;
                isReverse = !isReverse;
                break;
            default:
                nowTime = passed;
                break;
        }
    }
}
