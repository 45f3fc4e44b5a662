/*
 * Computes each shift from a recorded base position, not from the current one, so repeated calls
 * don't add up. The base is recorded once a camera is found and stays valid until ResetTransform
 * puts it back.
 */
namespace Quoll;

/// <summary>Brings its object nearer to the camera, out of what would hide it.</summary>
public partial class TransformZShift : TransformCameraBasedModifierBase
{
    [Saved] public ShiftTarget shiftTarget;
    [Saved] public float shiftDistance = 0.25f;

    private Vector3 basePosition;
    private bool enableBasePosition;

    public enum ShiftTarget { Camera, Screen }

    public override void ResetTransform()
    {
        if (enableBasePosition) _transform.LocalPosition = basePosition;
        enableBasePosition = false;
        ForgetCamera();
    }

    protected override void OnEnabled() => Shift();

    protected override void OnFrame() => Shift();

    private void Shift()
    {
        // The camera lookup stands first in the condition so that it runs on every call, even when
        // the base is already recorded.
        if (SetupTargetCamera() && !enableBasePosition) (basePosition, enableBasePosition) = (_transform.LocalPosition, true);
        if (!hasCamera) return;
        var direction = -targetCameraTransform.Forward;
        if (shiftTarget == ShiftTarget.Camera)
        {
            // Undoes the last shift before the world position is read, so the direction is
            // measured from the unshifted place.
            _transform.LocalPosition = basePosition;
            direction = Math.Normalize(targetCameraTransform.Position - _transform.Position);
        }
        _transform.LocalPosition = basePosition + _transform.DirectionToLocal(direction) * shiftDistance;
    }
}
