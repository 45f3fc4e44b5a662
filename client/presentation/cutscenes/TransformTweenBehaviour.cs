/*
 * Moves a target along the paths of a track's clips. Each clip has a TransformTweenBehaviour,
 * which holds its path and turns the share of time passed into progress.
 * TransformTweenMixerBehaviour reads these, weights their positions and rotations, and alone
 * writes to the target. The start of a path comes from OnPrepareFrame, except that the mixer's
 * first frame puts the target's present place there.
 */
namespace CustomTimeline;

/// <summary>Moves the target of one clip along its path.</summary>
public sealed class TransformTweenBehaviour : TimelineBehaviour
{
    /// <summary>
    /// Serves as a slope, not as an angle: the deceleration curve leaves (0, 0) at about 1.57,
    /// steeper than the 1 of the straight line.
    /// </summary>
    private const float k_RightAngleInRads = float.Pi / 2;

    private static readonly Curve
        linearCurve = Curve.Line(0, 0, 1, 1),
        decelerationCurve = new(new CurveKey(0, 0, -k_RightAngleInRads, k_RightAngleInRads), new CurveKey(1, 1)),
        harmonicCurve = Curve.Ease(0, 0, 1, 1);

    public SerializedLocationNode startPath, endPath;
    public bool tweenPosition = true, tweenRotation = true;
    public TweenType tweenType;
    public Curve customCurve = linearCurve;
    public Vector3 startingPosition;
    public Quaternion startingRotation = Quaternion.Identity;

    public enum TweenType { Linear, Deceleration, Harmonic, Custom }

    public override void OnPrepareFrame()
    {
        startingPosition = startPath.location.localPosition;
        startingRotation = Rotation3.Euler(startPath.location.localEulerAngles);
    }

    public float EvaluateCurrentCurve(float t)
    {
        if (tweenType != TweenType.Custom)
            return (tweenType switch { TweenType.Deceleration => decelerationCurve, TweenType.Harmonic => harmonicCurve, _ => linearCurve }).At(t);
        // Only the first and last keys are checked, and fewer than two keys fail. A failing curve
        // yields 0, which holds the target at the start of its path.
        if (IsCustomCurveNormalised()) return customCurve.At(t);
        Log.Error("Custom Curve is not normalised.  Curve must start at 0,0 and end at 1,1.");
        return 0;
    }

    private bool IsCustomCurveNormalised() =>
        customCurve.Keys is [var first, .., var last] && IsNear(first.Time, 0) && IsNear(first.Value, 0) && IsNear(last.Time, 1) && IsNear(last.Value, 1);

    private static bool IsNear(float a, float b) => float.Abs(a - b) < 1e-5f;
}

/// <summary>Combines the clips of a track. Where no clip sets a value, the target keeps its own.</summary>
public sealed class TransformTweenMixerBehaviour : TimelineBehaviour
{
    private bool firstFrameHappened;

    public override void OnMixFrame(in MixFrame frame)
    {
        var target = frame.Target switch
        {
            SceneObject owner => owner.Transform,
            Component component => component.Transform,
            _ => null,
        };
        if (target == null) return;
        var (position, rotation) = (target.Position, target.Rotation);
        var positions = Vector3.Zero;
        var rotations = default(Quaternion);
        float moved = 0, turned = 0; // the sums of the weights
        foreach (var input in frame.Inputs)
        {
            if (input.Behaviour is not TransformTweenBehaviour way) continue;
            // Comes before the weight test, so that clips without weight get this start as well.
            if (!firstFrameHappened) (way.startingPosition, way.startingRotation) = (position, rotation);
            if (input.Weight <= 0) continue;
            float t = way.EvaluateCurrentCurve(input.Time / input.Duration);
            if (way.tweenPosition)
            {
                moved += input.Weight;
                positions += input.Weight * Vector3.Lerp(way.startingPosition, way.endPath.location.localPosition, t);
            }
            if (!way.tweenRotation) continue;
            turned += input.Weight;
            var turn = Quaternion.Lerp(way.startingRotation, Rotation3.Euler(way.endPath.location.localEulerAngles), t);
            // A quaternion and its negative are the same rotation, but with opposite signs they
            // would cancel out in the sum.
            if (Quaternion.Dot(rotations, turn) < 0) turn = -turn;
            rotations += turn * input.Weight;
        }
        // The target's own place fills up the missing weight: a clip of weight 0.25 at x = 8 and a
        // target at x = 4 give 2 + 3 = 5.
        target.LocalPosition = positions + position * (1 - moved);
        target.LocalRotation = rotations + rotation * (1 - turned);
        firstFrameHappened = true;
    }

    public override void OnMixerRemove() => firstFrameHappened = false;
}
