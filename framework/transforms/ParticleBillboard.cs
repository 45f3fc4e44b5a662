namespace Quoll;

/// <summary>Turns the particles beside it toward each camera that draws them.</summary>
public partial class ParticleBillboard : QuollComponent
{
    /// <summary>They keep their own turn about the axis toward the viewer.</summary>
    [Saved] public bool enableRotateZ;

    private ParticleSystem ps;

    protected override void OnCreate() => ps = Get<ParticleSystem>();

    protected override void OnBeforeRender(Camera camera)
    {
        if (ps == null) return;
        var turn = Rotation3.Look(-camera.Transform.Forward, camera.Transform.Up);
        var euler = Rotation3.ToEuler(turn);
        foreach (ref var particle in ps.Particles)
            particle.Rotation = enableRotateZ ? Rotation3.ToEuler(turn * Rotation3.Euler(0, 0, particle.Rotation.Z)) : euler;
    }
}
