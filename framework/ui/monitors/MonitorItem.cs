namespace Quoll;

/// <summary>The small scene behind a <see cref="Monitor"/>: put the models to show under the root, beside the camera.</summary>
public struct MonitorItem
{
    /// <summary>0 to 63, or -1 once it was given back.</summary>
    public int id;

    public Monitor monitor;
    public SceneObject rootObject;
    public Transform rootTransform;
    public SceneObject cameraObject;
    public Camera camera;
    public Transform cameraTransform;

    public readonly bool isValid => monitor != null;

    public readonly void SetCameraParamsFromMonitor()
    {
        if (camera == null || monitor == null) return;
        camera.ClearMode = monitor.clearFlags;
        camera.Background = monitor.clearColor;
        camera.NarrowestAspect = monitor.narrowestAspect;
        SetCameraParams(
            monitor.fieldOfView, monitor.nearClipPlane, monitor.farClipPlane, monitor.positionY, monitor.positionZ, monitor.rotationX, monitor.rotationZ);
    }

    public readonly void SetCameraParams(float fov, float near, float far, float posY, float posZ, float rotX, float rotZ)
    {
        if (camera == null) return;
        camera.FieldOfView = fov;
        camera.Near = near;
        camera.Far = far;
        cameraTransform.LocalPosition = new Vector3(0, posY, posZ);
        cameraTransform.LocalEuler = new Vector3(rotX, 0, rotZ);
    }

    /// <summary>Lets the camera see all that lies under the root. To be called after something was put there.</summary>
    public readonly void SetLayerChildren()
    {
        if (camera == null || rootTransform == null || cameraTransform == null) return;
        for (int i = 0; i < rootTransform.ChildCount; i++)
        {
            var child = rootTransform.Child(i);
            if (child != cameraTransform) child.SetLayerDeep(cameraObject.Layer);
        }
    }
}
