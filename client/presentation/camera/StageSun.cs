namespace Game;

/// <summary>Moves the sun of a wide stage along with the view, because shadows fall only in a square around it.</summary>
[HookOrder(101)]
public class StageSun : Component
{
    // The square as it was made covers a view from this distance. From further away it grows.
    private const float Near = 13, Furthest = 40;

    private Light sun;
    private float size;

    protected override void OnCreate()
    {
        sun = Get<Light>();
        size = sun.ShadowSize;
    }

    protected override void OnLateFrame()
    {
        var camera = Camera.Main;
        if (camera == null) return;
        Vector3 eye = camera.Transform.Position, way = camera.Transform.Forward;
        float toGround = way.Y < 0 ? eye.Y / -way.Y : float.PositiveInfinity;
        // A level camera looks at near things, although its view meets the ground far away or never.
        float length = toGround > Furthest ? Near : toGround;
        sun.ShadowSize = size * float.Max(length / Near, 1);
        Transform.Position = (eye + way * length) with { Y = 0 };
    }
}
