/*
 * Moves two or three vectors over the same time by keeping one interpolator for each and giving
 * them all the same time, curve, loop type and delay. Each has its own clock, and they stay in
 * step only because Update passes the same dt to them all. Update joins the results with & rather
 * than &&, so that a part that returns false doesn't keep the next from advancing. The number in a
 * struct's name counts its floats: 5 is a vector of three and one of two. These are mutable
 * structs, so updating a copy leaves the stored one where it was.
 */
using LoopType = Quoll.InterpolatorTime.LoopType;

namespace Quoll;

// Several vectors that move together.

/// <summary>A vector of three and one of two.</summary>
public struct Float5Interpolator(Vector3 start0, Vector3 end0, Vector2 start1, Vector2 end1,
    float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
{
    private Vector3Interpolator v0 = new(start0, end0, time, curve, loopType, delay);
    private Vector2Interpolator v1 = new(start1, end1, time, curve, loopType, delay);

    /// <summary>
    /// One part can answer for the group, since both get the same settings and steps.
    /// </summary>
    public readonly bool isInterpolating => v0.isInterpolating;
    public readonly Vector3 value0 => v0.value;
    public readonly Vector2 value1 => v1.value;

    /// <summary>
    /// Replaces the whole struct, so a movement still under way is dropped and the new one begins
    /// with its own delay.
    /// </summary>
    public void Initialize(Vector3 start0, Vector3 end0, Vector2 start1, Vector2 end1,
        float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0) =>
        this = new Float5Interpolator(start0, end0, start1, end1, time, curve, loopType, delay);

    /// <summary>
    /// The out parameters hide the properties of the same names, hence the explicit this on the
    /// right.
    /// </summary>
    public readonly void GetValue(out Vector3 value0, out Vector2 value1) => (value0, value1) = (this.value0, this.value1);

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt) => v0.Update(dt) & v1.Update(dt);
}

/// <summary>Two vectors of three.</summary>
public struct Float6Interpolator(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1,
    float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
{
    /// <summary>
    /// The two parts differ only in their start and end. A setting passed to just one of them would
    /// let their clocks drift apart, and isInterpolating, which asks only v0, would no longer speak
    /// for both.
    /// </summary>
    private Vector3Interpolator v0 = new(start0, end0, time, curve, loopType, delay), v1 = new(start1, end1, time, curve, loopType, delay);

    public readonly bool isInterpolating => v0.isInterpolating;
    public readonly Vector3 value0 => v0.value;
    public readonly Vector3 value1 => v1.value;

    /// <summary>
    /// The order is start and end of the first vector, then start and end of the second. All four
    /// have the same type, so the compiler doesn't notice when they are mixed up.
    /// </summary>
    public void Initialize(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1,
        float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0) =>
        this = new Float6Interpolator(start0, end0, start1, end1, time, curve, loopType, delay);

    public readonly void GetValue(out Vector3 value0, out Vector3 value1) => (value0, value1) = (this.value0, this.value1);

    /// <inheritdoc cref="Float5Interpolator.Update"/>
    public bool Update(float dt) => v0.Update(dt) & v1.Update(dt);
}

/// <summary>A vector of four and one of three.</summary>
public struct Float7Interpolator(Vector4 start0, Vector4 end0, Vector3 start1, Vector3 end1,
    float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
{
    private Vector4Interpolator v0 = new(start0, end0, time, curve, loopType, delay);
    private Vector3Interpolator v1 = new(start1, end1, time, curve, loopType, delay);

    public readonly bool isInterpolating => v0.isInterpolating;
    public readonly Vector4 value0 => v0.value;
    public readonly Vector3 value1 => v1.value;

    /// <summary>
    /// Also works on a default value of the struct, for which the field initializers have not run,
    /// because it assigns all of it.
    /// </summary>
    public void Initialize(Vector4 start0, Vector4 end0, Vector3 start1, Vector3 end1,
        float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0) =>
        this = new Float7Interpolator(start0, end0, start1, end1, time, curve, loopType, delay);

    /// <summary>
    /// Reading doesn't advance anything, so repeated calls between two updates give the same
    /// vectors.
    /// </summary>
    public readonly void GetValue(out Vector4 value0, out Vector3 value1) => (value0, value1) = (this.value0, this.value1);

    /// <inheritdoc cref="Float5Interpolator.Update"/>
    public bool Update(float dt) => v0.Update(dt) & v1.Update(dt);
}

/// <summary>Two vectors of four.</summary>
public struct Float8Interpolator(Vector4 start0, Vector4 end0, Vector4 start1, Vector4 end1,
    float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
{
    private Vector4Interpolator v0 = new(start0, end0, time, curve, loopType, delay), v1 = new(start1, end1, time, curve, loopType, delay);

    /// <summary>
    /// Read this after Update to learn whether another step is due; Update's own result tells
    /// whether the step just made changed anything.
    /// </summary>
    public readonly bool isInterpolating => v0.isInterpolating;
    public readonly Vector4 value0 => v0.value;
    public readonly Vector4 value1 => v1.value;

    public void Initialize(Vector4 start0, Vector4 end0, Vector4 start1, Vector4 end1,
        float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0) =>
        this = new Float8Interpolator(start0, end0, start1, end1, time, curve, loopType, delay);

    public readonly void GetValue(out Vector4 value0, out Vector4 value1) => (value0, value1) = (this.value0, this.value1);

    /// <inheritdoc cref="Float5Interpolator.Update"/>
    public bool Update(float dt) => v0.Update(dt) & v1.Update(dt);
}

/// <summary>Three vectors of three.</summary>
public struct Float9Interpolator(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2,
    float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
{
    private Vector3Interpolator v0 = new(start0, end0, time, curve, loopType, delay), v1 = new(start1, end1, time, curve, loopType, delay);
    /// <summary>
    /// A further part has to get the same settings here and its own call in Update, or it would
    /// stay at its start while the others move.
    /// </summary>
    private Vector3Interpolator v2 = new(start2, end2, time, curve, loopType, delay);

    public readonly bool isInterpolating => v0.isInterpolating;
    public readonly Vector3 value0 => v0.value;
    public readonly Vector3 value1 => v1.value;
    public readonly Vector3 value2 => v2.value;

    public void Initialize(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2,
        float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0) =>
        this = new Float9Interpolator(start0, end0, start1, end1, start2, end2, time, curve, loopType, delay);

    /// <summary>
    /// Gives the three vectors as of the same step, because Update moves all the parts before it
    /// returns.
    /// </summary>
    public readonly void GetValue(out Vector3 value0, out Vector3 value1, out Vector3 value2) => (value0, value1, value2) = (this.value0, this.value1, this.value2);

    /// <inheritdoc cref="Float5Interpolator.Update"/>
    public bool Update(float dt) => v0.Update(dt) & v1.Update(dt) & v2.Update(dt);
}
