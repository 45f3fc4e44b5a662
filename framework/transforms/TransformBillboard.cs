/*
 * Takes up a camera on a late frame when it has none, then turns its object toward it or against
 * its view direction until ResetTransform clears the local rotation.
 */
namespace Quoll;

/// <summary>Turns its object toward the camera, or parallel to the screen.</summary>
[HookOrder(CameraFollowers.HookOrder)]
public partial class TransformBillboard : TransformCameraBasedModifierBase
{
    [Saved] public LookAtTarget lookAtTarget;
    [Saved] public Type type;

    public enum LookAtTarget { Screen, Camera }

    /// <summary>With AxisY it stays upright.</summary>
    public enum Type { Normal, AxisY = 20 }

    public override void ResetTransform()
    {
        if (!hasCamera) return;
        _transform.LocalRotation = Quaternion.Identity;
        // A camera waiting in targetCamera is taken up only once the current one is dropped.
        ForgetCamera();
    }

    protected override void OnLateFrame()
    {
        SetupTargetCamera();
        if (!hasCamera) return;
        var direction = lookAtTarget == LookAtTarget.Camera ? targetCameraTransform.Position - _transform.Position : -targetCameraTransform.Forward;
        if (type == Type.AxisY) direction.Y = 0;
        // With AxisY a camera straight above leaves (0, 0, 0), so the last rotation stays.
        if (Vectors.Normalize(direction) != Vector3.Zero) _transform.Rotation = Rotation3.Look(direction);
    }
}
