namespace Game;

/// <summary>Moves the sun of a wide stage along with the view, because shadows fall only in a square around it.</summary>
[HookOrder(101)]
public class StageSun : Component
{
    // The greatest distance from the camera at which shadows are drawn.
    private const float Furthest = 13;

    protected override void OnLateFrame()
    {
        var camera = Camera.Main;
        if (camera == null) return;
        Vector3 eye = camera.Transform.Position, way = camera.Transform.Forward;
        float length = way.Y < 0 ? float.Min(eye.Y / -way.Y, Furthest) : Furthest;
        var middle = eye + way * length;
        Transform.Position = middle with { Y = 0 };
    }
}
