/*
 * Saves its object's local place, rotation and size on the first late frame, then on each one
 * writes the enabled axes over the current values. ResetTransform puts the saved values back, and
 * the next late frame saves anew. Position and rotation are offsets added to the traced object's,
 * while scale is a factor of its size.
 */
namespace Quoll;

/// <summary>Holds chosen axes of its object's place, rotation and size at values in the world, or relative to another object.</summary>
[HookOrder(CameraFollowers.HookOrder)]
public partial class TransformConstraint : TransformModifierBase
{
    [Saved] public VectorKeepParam position, rotation;
    /// <summary>
    /// Ones rather than zeros, so that an axis that is merely enabled isn't shrunk to nothing.
    /// </summary>
    [Saved] public VectorKeepParam scale = new() { x = 1, y = 1, z = 1 };

    /// <summary>What the values are counted from; none for the world.</summary>
    [Saved] public Transform traceTransform;

    private Vector3 beforePosition, beforeScale;
    private Quaternion beforeRotation;
    /// <summary>
    /// True while the three fields above hold values to put back.
    /// </summary>
    private bool isSetuped;

    public override void ResetTransform()
    {
        if (!isSetuped) return;
        _transform.LocalPosition = beforePosition;
        _transform.LocalRotation = beforeRotation;
        _transform.LocalScale = beforeScale;
        isSetuped = false;
    }

    protected override void OnParentChanged() => ResetTransform();

    protected override void OnLateFrame()
    {
        // Must come before the first write below, or the held values would be saved in place of
        // the object's own.
        if (!isSetuped)
        {
            beforePosition = _transform.LocalPosition;
            beforeRotation = _transform.LocalRotation;
            beforeScale = _transform.LocalScale;
            isSetuped = true;
        }
        bool traces = traceTransform != null;
        if (position.enableSome)
        {
            var kept = position.Apply(_transform.Position, traces ? traceTransform.Position : Vector3.Zero);
            // Written only when a held axis has drifted, so an object already in place is left
            // alone.
            if (kept != _transform.Position) _transform.Position = kept;
        }
        if (rotation.enableSome)
        {
            var now = _transform.Euler;
            var kept = rotation.Apply(now, traces ? traceTransform.Euler : Vector3.Zero);
            if (kept != now) _transform.Euler = kept;
        }
        if (scale.enableSome)
        {
            var kept = GetScale(traces ? traceTransform.WorldScale : Vector3.One);
            if (kept != _transform.LocalScale) _transform.LocalScale = kept;
        }
    }

    // A parent of no size on an axis leaves nothing to hold there.
    private Vector3 GetScale(Vector3 traced)
    {
        var kept = _transform.LocalScale;
        var above = _transform.Parent != null ? _transform.Parent.WorldScale : Vector3.One;
        // Dividing by the parent's size turns a world size into a local one: 2 held, a parent of 4
        // and a traced size of 3 give 2 / 4 * 3 = 1.5, which the parent scales to 6.
        if (scale.enableX && above.X != 0) kept.X = scale.x / above.X * traced.X;
        if (scale.enableY && above.Y != 0) kept.Y = scale.y / above.Y * traced.Y;
        if (scale.enableZ && above.Z != 0) kept.Z = scale.z / above.Z * traced.Z;
        return kept;
    }

    /// <summary>Axes that are held, and their values.</summary>
    [Saved]
    public partial struct VectorKeepParam
    {
        public bool enableX;
        public float x;
        public bool enableY;
        public float y;
        public bool enableZ;
        public float z;

        public readonly bool enableSome => enableX || enableY || enableZ;

        /// <summary>
        /// An axis that isn't enabled passes its current value through: with only x held at 2 and a
        /// traced x of 10, (5, 6, 7) becomes (12, 6, 7).
        /// </summary>
        internal readonly Vector3 Apply(Vector3 now, Vector3 from) =>
            new(enableX ? from.X + x : now.X, enableY ? from.Y + y : now.Y, enableZ ? from.Z + z : now.Z);
    }
}
