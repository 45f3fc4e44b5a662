namespace Quoll;

/// <summary>Points the particles beside it along their way.</summary>
public partial class ParticleLookAtVelocity : QuollComponent
{
    /// <summary>Where their tops point; zero for the object's own up.</summary>
    [Saved] public Vector3 upwards = Vector3.UnitY;

    /// <summary>Those that spin turn on like a screw.</summary>
    [Saved] public bool screwRotation;

    private Transform _transform;
    private ParticleSystem ps;

    protected override void OnCreate() => (_transform, ps) = (Transform, Get<ParticleSystem>());

    protected override void OnLateFrame()
    {
        if (ps == null) return;
        var up = upwards != Vector3.Zero ? upwards : _transform.Up;
        bool isSpinning = ps.SpinsOverLife && !ps.SpinsPerAxis;
        foreach (ref var particle in ps.Particles)
        {
            if (particle.Velocity == Vector3.Zero) continue;
            var turn = Rotation3.Look(particle.Velocity, up);
            if (isSpinning) turn *= Rotation3.Euler(0, 0, particle.Spin.Z * (screwRotation ? particle.Remaining + 1 : 1));
            particle.Rotation = Rotation3.ToEuler(turn);
        }
    }
}
