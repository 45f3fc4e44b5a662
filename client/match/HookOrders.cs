namespace Game;

/// <summary>The order of the hooks of a frame where it matters. All others come first, by age.</summary>
public static class HookOrders
{
    /// <summary>After the controllers, whose decisions they carry out.</summary>
    public const int ActionObjects = 10;

    /// <summary>Finds the camera's place after the player has moved.</summary>
    public const int CameraController = 90;

    /// <summary>The camera itself.</summary>
    public const int RenderManager = 100;

    /// <summary>Objects that face the camera, or follow things on the screen.</summary>
    public const int FacesCamera = CameraFollowers.HookOrder;

    /// <summary>Names over players make room once all other signs have their places.</summary>
    public const int ReadableNames = 210;
}
