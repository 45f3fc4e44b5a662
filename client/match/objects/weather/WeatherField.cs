namespace Game;

/// <summary>Keeps the particles of a weather around what the camera sees, and in its own wind, however the player turns.</summary>
[HookOrder(HookOrders.FacesCamera)]
public class WeatherField : Component
{
    // From the camera to the player, and how long the last particles may still be seen.
    private const float ahead = 8, rest = 2;

    private ParticleSystem particles;
    private Vector3 place;
    private Quaternion turn;
    private bool hasEnded;

    /// <summary>Lets the particles run out, and takes their object away.</summary>
    public static void End(ParticleSystem particles)
    {
        var field = particles == null ? null : particles.Get<WeatherField>();
        if (field == null) return;
        particles.Stop();
        particles.SimulationSpeed = float.Max(particles.Lifetime.To / rest, 1);
        field.hasEnded = true;
    }

    protected override void OnCreate()
    {
        particles = Get<ParticleSystem>();
        (place, turn) = (Transform.LocalPosition, Transform.LocalRotation);
    }

    protected override void OnLateFrame()
    {
        if (hasEnded && !particles.IsAlive())
        {
            Destroy(Owner);
            return;
        }
        if (!RenderManager.isValid) return;
        var eye = RenderManager.instance.mainCameraTransform;
        Transform.Position = (eye.Position + eye.Forward * ahead) with { Y = 0 } + place;
        Transform.Rotation = turn;
    }
}
