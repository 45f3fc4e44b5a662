using LoopType = Quoll.InterpolatorTime.LoopType;

namespace Quoll;

/// <summary>Three vectors that move together. To start again, assign a new one.</summary>
public struct Float9Interpolator(Vector3 start0, Vector3 end0, Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2,
    float time, Curve curve = null, LoopType loopType = LoopType.Once, float delay = 0)
{
    private Vector3Interpolator v0 = new(start0, end0, time, curve, loopType, delay), v1 = new(start1, end1, time, curve, loopType, delay);
    private Vector3Interpolator v2 = new(start2, end2, time, curve, loopType, delay);

    public readonly bool isInterpolating => v0.isInterpolating;
    public readonly Vector3 value0 => v0.value;
    public readonly Vector3 value1 => v1.value;
    public readonly Vector3 value2 => v2.value;

    /// <summary>False, and nothing changes, once it has finished.</summary>
    public bool Update(float dt) => v0.Update(dt) & v1.Update(dt) & v2.Update(dt);
}
