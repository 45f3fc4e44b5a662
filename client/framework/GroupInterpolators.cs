/*
 * Moves groups of five to nine floats from start to end values and hands them out as two or three
 * vectors. A constructor or Initialize splits the vectors into one InterpolatorValue per component
 * and sets up a single InterpolatorTime. The owner then calls Update with the time passed: the
 * clock turns it into one fraction, which goes to the components, and the value properties
 * reassemble the vectors from their nowValue. The types are mutable structs, so a copy goes its
 * own way, and Update must be called on the stored variable itself, not on a copy from a property
 * or readonly field.
 */
namespace Quoll;

// Several vectors that share one clock.

/// <summary>A vector of three and one of two.</summary>
public struct Float5Interpolator
{
    /// <summary>
    /// The slots follow the order of the constructor's vectors: v0 to v2 are X, Y and Z of the
    /// first, v3 and v4 are X and Y of the second. Initialize and the value properties must agree
    /// on this.
    /// </summary>
    public InterpolatorValue v0, v1, v2, v3, v4;
    /// <summary>
    /// Holds time, curve, loop type and delay for the whole group, so the components can't have
    /// different timing.
    /// </summary>
    public InterpolatorTime t;

    /// <summary>
    /// Only forwards to Initialize, so a new instance and a restarted one are set up by the same
    /// code.
    /// </summary>
    public Float5Interpolator(Vector3 start0, Vector3 end0, Vector2 start1, Vector2 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start0, end0, start1, end1, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    /// <summary>
    /// Built anew on every read from the state that the last Update or Initialize left; reading
    /// moves nothing on.
    /// </summary>
    public readonly Vector3 value0 => new(v0.nowValue, v1.nowValue, v2.nowValue);
    public readonly Vector2 value1 => new(v3.nowValue, v4.nowValue);

    /// <summary>
    /// Can also be called on an instance in use, to give it other targets without making a new one;
    /// it replaces the ends of all components as well as the timing. With start1 = (10, 20) and
    /// end1 = (30, 20), v3 gets 10 and 30, v4 gets 20 and 20.
    /// </summary>
    public void Initialize(Vector3 start0, Vector3 end0, Vector2 start1, Vector2 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        v0.Initialize(start0.X, end0.X);
        v1.Initialize(start0.Y, end0.Y);
        v2.Initialize(start0.Z, end0.Z);
        v3.Initialize(start1.X, end1.X);
        v4.Initialize(start1.Y, end1.Y);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        // Asked before the clock moves, so the step in which the clock stops still writes its
        // values and returns true. Only the call after it returns false, and the last values stay
        // readable.
        if (!t.isInterpolating) return false;
        // The clock is moved once per call and its result kept. Calling t.Update for each
        // component would let time run several times too fast and pull the components apart.
        float fraction = t.Update(dt);
        v0.Update(fraction);
        v1.Update(fraction);
        v2.Update(fraction);
        v3.Update(fraction);
        v4.Update(fraction);
        return true;
    }
}

/// <summary>Two vectors of three.</summary>
public struct Float6Interpolator
{
    /// <summary>
    /// v0 to v2 belong to value0, v3 to v5 to value1.
    /// </summary>
    public InterpolatorValue v0, v1, v2, v3, v4, v5;
    public InterpolatorTime t;

    public Float6Interpolator(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start0, end0, start1, end1, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector3 value0 => new(v0.nowValue, v1.nowValue, v2.nowValue);
    public readonly Vector3 value1 => new(v3.nowValue, v4.nowValue, v5.nowValue);

    /// <summary>
    /// The two vectors may have unrelated ranges, but they share time, curve, loop type and delay;
    /// movements that need different timing need separate interpolators.
    /// </summary>
    public void Initialize(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        v0.Initialize(start0.X, end0.X);
        v1.Initialize(start0.Y, end0.Y);
        v2.Initialize(start0.Z, end0.Z);
        v3.Initialize(start1.X, end1.X);
        v4.Initialize(start1.Y, end1.Y);
        v5.Initialize(start1.Z, end1.Z);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        // A caller that must act at the end can wait for false here or read isInterpolating after
        // the step.
        if (!t.isInterpolating) return false;
        float fraction = t.Update(dt);
        v0.Update(fraction);
        v1.Update(fraction);
        v2.Update(fraction);
        v3.Update(fraction);
        v4.Update(fraction);
        v5.Update(fraction);
        return true;
    }
}

/// <summary>A vector of four and one of three.</summary>
public struct Float7Interpolator
{
    /// <summary>
    /// The vector of four comes first, so the second vector starts at v4 and not at v3 as in the
    /// smaller groups.
    /// </summary>
    public InterpolatorValue v0, v1, v2, v3, v4, v5, v6;
    public InterpolatorTime t;

    public Float7Interpolator(Vector4 start0, Vector4 end0, Vector3 start1, Vector3 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start0, end0, start1, end1, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector4 value0 => new(v0.nowValue, v1.nowValue, v2.nowValue, v3.nowValue);
    public readonly Vector3 value1 => new(v4.nowValue, v5.nowValue, v6.nowValue);

    /// <summary>
    /// W of the first vector goes to v3, between its Z and the X of the second. Swapping slots here
    /// without changing value0 and value1 would mix up components without a compile error, as all
    /// are floats.
    /// </summary>
    public void Initialize(Vector4 start0, Vector4 end0, Vector3 start1, Vector3 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        v0.Initialize(start0.X, end0.X);
        v1.Initialize(start0.Y, end0.Y);
        v2.Initialize(start0.Z, end0.Z);
        v3.Initialize(start0.W, end0.W);
        v4.Initialize(start1.X, end1.X);
        v5.Initialize(start1.Y, end1.Y);
        v6.Initialize(start1.Z, end1.Z);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        // Leaves before touching the components, so a finished group costs one check per call.
        if (!t.isInterpolating) return false;
        float fraction = t.Update(dt);
        v0.Update(fraction);
        v1.Update(fraction);
        v2.Update(fraction);
        v3.Update(fraction);
        v4.Update(fraction);
        v5.Update(fraction);
        v6.Update(fraction);
        return true;
    }
}

/// <summary>Two vectors of four.</summary>
public struct Float8Interpolator
{
    /// <summary>
    /// Two blocks of four: v0 to v3 for value0, v4 to v7 for value1, each in the order X, Y, Z, W.
    /// </summary>
    public InterpolatorValue v0, v1, v2, v3, v4, v5, v6, v7;
    public InterpolatorTime t;

    public Float8Interpolator(Vector4 start0, Vector4 end0, Vector4 start1, Vector4 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start0, end0, start1, end1, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector4 value0 => new(v0.nowValue, v1.nowValue, v2.nowValue, v3.nowValue);
    public readonly Vector4 value1 => new(v4.nowValue, v5.nowValue, v6.nowValue, v7.nowValue);

    /// <summary>
    /// The components are interpolated one by one and nothing is normalised, so in-between values
    /// of a unit vector or rotation need not have length one.
    /// </summary>
    public void Initialize(Vector4 start0, Vector4 end0, Vector4 start1, Vector4 end1, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        v0.Initialize(start0.X, end0.X);
        v1.Initialize(start0.Y, end0.Y);
        v2.Initialize(start0.Z, end0.Z);
        v3.Initialize(start0.W, end0.W);
        v4.Initialize(start1.X, end1.X);
        v5.Initialize(start1.Y, end1.Y);
        v6.Initialize(start1.Z, end1.Z);
        v7.Initialize(start1.W, end1.W);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        if (!t.isInterpolating) return false;
        // dt is passed on unchecked and must be in the same unit as the time and delay given to
        // Initialize.
        float fraction = t.Update(dt);
        v0.Update(fraction);
        v1.Update(fraction);
        v2.Update(fraction);
        v3.Update(fraction);
        v4.Update(fraction);
        v5.Update(fraction);
        v6.Update(fraction);
        v7.Update(fraction);
        return true;
    }
}

/// <summary>Three vectors of three.</summary>
public struct Float9Interpolator
{
    /// <summary>
    /// Three blocks of three: component c of vector n lies in slot 3n + c, so Y of the third vector
    /// (n = 2, c = 1) is v7.
    /// </summary>
    public InterpolatorValue v0, v1, v2, v3, v4, v5, v6, v7, v8;
    public InterpolatorTime t;

    public Float9Interpolator(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0) =>
        Initialize(start0, end0, start1, end1, start2, end2, time, curve, loopType, delay);

    public readonly bool isInterpolating => t.isInterpolating;
    public readonly Vector3 value0 => new(v0.nowValue, v1.nowValue, v2.nowValue);
    public readonly Vector3 value1 => new(v3.nowValue, v4.nowValue, v5.nowValue);
    public readonly Vector3 value2 => new(v6.nowValue, v7.nowValue, v8.nowValue);

    public void Initialize(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2, float time, Curve curve = null,
        InterpolatorTime.LoopType loopType = InterpolatorTime.LoopType.Once, float delay = 0)
    {
        v0.Initialize(start0.X, end0.X);
        v1.Initialize(start0.Y, end0.Y);
        v2.Initialize(start0.Z, end0.Z);
        v3.Initialize(start1.X, end1.X);
        v4.Initialize(start1.Y, end1.Y);
        v5.Initialize(start1.Z, end1.Z);
        v6.Initialize(start2.X, end2.X);
        v7.Initialize(start2.Y, end2.Y);
        v8.Initialize(start2.Z, end2.Z);
        t.Initialize(time, curve, loopType, delay);
    }

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt)
    {
        if (!t.isInterpolating) return false;
        // All nine components get this same fraction, which keeps the three vectors in step even
        // after an uneven dt.
        float fraction = t.Update(dt);
        v0.Update(fraction);
        v1.Update(fraction);
        v2.Update(fraction);
        v3.Update(fraction);
        v4.Update(fraction);
        v5.Update(fraction);
        v6.Update(fraction);
        v7.Update(fraction);
        v8.Update(fraction);
        return true;
    }
}
