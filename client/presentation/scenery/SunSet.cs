namespace Game;

/// <summary>Turns a light slowly, as the sun wanders.</summary>
public partial class SunSet : Component
{
    /// <summary>Degrees a frame.</summary>
    [Saved] public float speed = 0.01f;

    protected override void OnFrame() => Transform.Rotation *= Rotation3.Euler(-speed, 0, 0);
}
