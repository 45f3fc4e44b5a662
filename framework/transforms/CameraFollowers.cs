namespace Quoll;

/// <summary>Components that follow the camera do so after it has moved.</summary>
public static class CameraFollowers
{
    public const int HookOrder = 200;
}
