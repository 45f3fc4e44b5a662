/*
 * Pairs a clock that turns time steps into a fraction with a start and an end that turn the
 * fraction into the current value. Initialize sets up both, and each Update moves the clock first,
 * because the value depends on its result.
 */
namespace Quoll;

/// <summary>A number that moves over time.</summary>
public struct FloatInterpolator
{
    public InterpolatorValue x;
    public InterpolatorTime t;

    public FloatInterpolator(float start, float end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start, end, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly float value => x.nowValue;

    public void Initialize(float start, float end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        x.Initialize(start, end);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        // Checked before the clock moves, so the step that ends the movement still returns true
        // and its value can be applied.
        if (!t.isInterpolating) return false;
        float fraction = t.Update(dt);
        x.Update(fraction);
        return true;
    }
}
