/*
 * Keeps a separate frame counter for each list and writes the entry it points at to the object's
 * local transform. OnCreate fetches the transform, which Clear needs, and shows the first entries;
 * from then on OnLateFrame advances the counters. An empty list leaves its part of the transform
 * untouched.
 */
namespace Quoll;

/// <summary>Steps through lists of places, rotations and sizes, one a frame.</summary>
public partial class TransformFrameAnim : QuollComponent
{
    /// <summary>Local values; rotations are Euler angles. The lists go round each for itself.</summary>
    [Saved] public Vector3[] positionAnimDatas = [], rotationAnimDatas = [], scaleAnimDatas = [];

    private Transform _transform;
    private int positionFrame, rotationFrame, scaleFrame;

    public void Clear()
    {
        positionFrame = rotationFrame = scaleFrame = 0;
        UpdateAnim(isAdvance: false);
    }

    public void UpdateAnim(bool isAdvance)
    {
        if (UpdateAnim(positionAnimDatas, ref positionFrame, isAdvance)) _transform.LocalPosition = positionAnimDatas[positionFrame];
        if (UpdateAnim(rotationAnimDatas, ref rotationFrame, isAdvance)) _transform.LocalEuler = rotationAnimDatas[rotationFrame];
        if (UpdateAnim(scaleAnimDatas, ref scaleFrame, isAdvance)) _transform.LocalScale = scaleAnimDatas[scaleFrame];
    }

    protected override void OnCreate()
    {
        _transform = Transform;
        Clear();
    }

    protected override void OnLateFrame() => UpdateAnim(isAdvance: true);

    private static bool UpdateAnim(Vector3[] datas, ref int frame, bool isAdvance)
    {
        if (isAdvance) frame++;
        // Wraps at the end, so 3 entries run 0, 1, 2, 0, and also catches a list swapped for a
        // shorter one.
        if (frame >= datas.Length) frame = 0;
        return datas.Length > 0;
    }
}
