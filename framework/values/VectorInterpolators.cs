/*
 * Moves vectors of two, three or four components from a start to an end by joining one clock to
 * one number interpolator per component. Initialize sets the ends and restarts the clock; the
 * owner then calls Update with the time passed and reads the value. Each step asks the clock for a
 * single fraction and gives it to every component, so they stay in step along a straight line.
 * These are mutable structs: updating a copy leaves the stored one where it was.
 */
namespace Quoll;

/// <summary>A vector of two that moves over time.</summary>
public struct Vector2Interpolator
{
    public InterpolatorValue x, y;
    public InterpolatorTime t;

    public Vector2Interpolator(Vector2 start, Vector2 end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start, end, time, curve, loopType, delay);

    /// <summary>
    /// Stays true for the looping types, so a caller waiting for the end needs Once. A default
    /// struct counts as finished, with a zero value.
    /// </summary>
    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector2 value => new(x.nowValue, y.nowValue);

    public readonly void GetValue(out Vector2 v) => v = value;

    public void Initialize(Vector2 start, Vector2 end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        x.Initialize(start.X, end.X);
        y.Initialize(start.Y, end.Y);
        // Resets the clock's last fraction to NaN, so even a time of 0 gets one Update, which
        // jumps to the end if there is no delay.
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        if (!t.isInterpolating) return false;
        // Called once per step, since each call advances the clock. The delay gives -1, which the
        // components clamp to the start.
        float fraction = t.Update(dt);
        x.Update(fraction);
        y.Update(fraction);
        return true;
    }
}

/// <summary>A vector of three that moves over time.</summary>
public struct Vector3Interpolator
{
    public InterpolatorValue x, y, z;
    public InterpolatorTime t;

    public Vector3Interpolator(Vector3 start, Vector3 end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start, end, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector3 value => new(x.nowValue, y.nowValue, z.nowValue);

    public readonly void GetValue(out Vector3 v) => v = value;

    public void Initialize(Vector3 start, Vector3 end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        x.Initialize(start.X, end.X);
        y.Initialize(start.Y, end.Y);
        z.Initialize(start.Z, end.Z);
        // From 0 to 10 in time 2 after delay 1, without a curve, steps of 0.5 give 0, 0, 2.5, 5,
        // 7.5, 10.
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        // The step that arrives at the end still returns true; the one after it returns false.
        if (!t.isInterpolating) return false;
        float fraction = t.Update(dt);
        x.Update(fraction);
        y.Update(fraction);
        z.Update(fraction);
        return true;
    }
}

/// <summary>A vector of four that moves over time.</summary>
public struct Vector4Interpolator
{
    public InterpolatorValue x, y, z, w;
    public InterpolatorTime t;

    public Vector4Interpolator(Vector4 start, Vector4 end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start, end, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector4 value => new(x.nowValue, y.nowValue, z.nowValue, w.nowValue);

    public readonly void GetValue(out Vector4 v) => v = value;
    /// <summary>
    /// With two overloads the caller must name the out type, as "out var" would be ambiguous.
    /// </summary>
    public readonly void GetValue(out Float4 v) => v = value;

    public void Initialize(Vector4 start, Vector4 end, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        x.Initialize(start.X, end.X);
        y.Initialize(start.Y, end.Y);
        z.Initialize(start.Z, end.Z);
        w.Initialize(start.W, end.W);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        if (!t.isInterpolating) return false;
        // A curve's result outside 0 to 1 is clamped by the components, so overshoot doesn't show.
        float fraction = t.Update(dt);
        x.Update(fraction);
        y.Update(fraction);
        z.Update(fraction);
        w.Update(fraction);
        return true;
    }
}
