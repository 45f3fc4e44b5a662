namespace Quoll;

/// <summary>A modifier that goes by a camera: the main one, unless it is given another.</summary>
public abstract partial class TransformCameraBasedModifierBase : TransformModifierBase
{
    /// <summary>Finds the camera of a modifier that was given none.</summary>
    public static Func<TransformCameraBasedModifierBase, Camera> GetTargetCamera = DefaultGetTargetCamera;

    // ResetTransform runs for a new camera. If it sets a camera itself, that one counts at once.
    private static bool isTargetCameraChange;

    protected Transform targetCameraTransform;
    private Camera _targetCamera, changeCamera;

    public Camera targetCamera
    {
        get => changeCamera != null ? changeCamera : _targetCamera;
        set
        {
            if (value == _targetCamera) return;
            if (isTargetCameraChange)
            {
                _targetCamera = value;
                return;
            }
            isTargetCameraChange = true;
            ResetTransform();
            changeCamera = value;
            isTargetCameraChange = false;
        }
    }

    public static Camera DefaultGetTargetCamera(TransformCameraBasedModifierBase modifier) => Camera.Main;

    /// <summary>True when this call has found the camera, false when there was one or there is none.</summary>
    protected bool SetupTargetCamera()
    {
        if (_targetCamera != null) return false;
        _targetCamera = changeCamera != null ? changeCamera : GetTargetCamera?.Invoke(this);
        changeCamera = null;
        if (_targetCamera == null) return false;
        targetCameraTransform = _targetCamera.Transform;
        return true;
    }

    protected bool hasCamera => _targetCamera != null;

    protected void ForgetCamera() => _targetCamera = null;
}
